#include "engine/draw/text/LetterSheet.h"

#include <cstring>

#include "engine/base/Log.h"
#include "engine/draw/pictures/Texture.h"

namespace engine {

namespace {

// Averages each pixel with its neighbours, `reach` to both sides along one axis.
void Smear(std::vector<uint8_t>& pixels, int count, int lineStep, int length, int step, int reach) {
    std::vector<int> line(static_cast<size_t>(length));
    const int wide = reach * 2 + 1;
    for (int i = 0; i < count; ++i) {
        uint8_t* first = pixels.data() + static_cast<ptrdiff_t>(i) * lineStep;
        const auto at = [&](int k) -> uint8_t& { return first[static_cast<ptrdiff_t>(k) * step]; };
        int sum = 0;
        for (int k = 0; k < std::min(reach, length); ++k) sum += at(k);
        for (int k = 0; k < length; ++k) {
            if (k + reach < length) sum += at(k + reach);
            if (k - reach - 1 >= 0) sum -= at(k - reach - 1);
            line[static_cast<size_t>(k)] = (sum + wide / 2) / wide;
        }
        for (int k = 0; k < length; ++k) at(k) = static_cast<uint8_t>(line[static_cast<size_t>(k)]);
    }
}

// A blurred letter needs fewer pixels: each stands for `shrink` x `shrink` of the sharp one.
LetterShape Blurred(const LetterShape& sharp, float blur, int shrink) {
    const float deviation = blur / static_cast<float>(shrink);
    // Three averages in a row look like the bell curve of that deviation.
    const int reach =
        std::max(1, static_cast<int>(std::lround((std::sqrt(4 * deviation * deviation + 1) - 1) / 2)));
    const int edge = reach * 3;
    const auto downTo = [&](int v) {
        return static_cast<int>(std::floor(static_cast<float>(v) / static_cast<float>(shrink)));
    };
    const int left = downTo(sharp.left), right = downTo(sharp.left + sharp.width) + 1;
    const int bottom = downTo(sharp.top - sharp.height), top = downTo(sharp.top) + 1;

    LetterShape soft{left - edge, top + edge, right - left + edge * 2, top - bottom + edge * 2, {}};
    std::vector<int> sums(static_cast<size_t>(soft.width) * static_cast<size_t>(soft.height));
    for (int row = 0; row < sharp.height; ++row)
        for (int column = 0; column < sharp.width; ++column) {
            const int x = downTo(sharp.left + column) - soft.left,
                      y = soft.top - 1 - downTo(sharp.top - 1 - row);
            sums[static_cast<size_t>(y * soft.width + x)] +=
                sharp.coverage[static_cast<size_t>(row * sharp.width + column)];
        }
    soft.coverage.resize(sums.size());
    for (size_t i = 0; i < sums.size(); ++i)
        soft.coverage[i] = static_cast<uint8_t>(sums[i] / (shrink * shrink));
    for (int pass = 0; pass < 3; ++pass) {
        Smear(soft.coverage, soft.height, soft.width, soft.width, 1, reach);
        Smear(soft.coverage, soft.width, 1, soft.height, soft.width, reach);
    }
    return soft;
}

}  // namespace

LetterSheet& LetterSheet::Get() {
    static LetterSheet sheet;
    return sheet;
}

LetterSheet::LetterSheet()
    : coverage(size_t{side} * side), texture(std::make_unique<Texture>(side, side, coverage.data())) {}
LetterSheet::~LetterSheet() = default;

void LetterSheet::Clear() {
    places.clear();
    std::ranges::fill(coverage, uint8_t{0});
    texture->RowsChanged(0, side);
    x = y = rowHeight = 0;
    full = false;
}

void LetterSheet::BeginPicture(uint32_t number) {
    if (number == picture) return;
    picture = number;
    constexpr uint32_t leastPictures = 60;  // a screen that needs it all would have it drawn anew every time
    if ((full || y > side * 7 / 8) && picture - clearedAt > leastPictures) {
        Clear();
        clearedAt = picture;
    }
}

const LetterSheet::Place& LetterSheet::Find(uint16_t face, uint32_t glyph, int pixels, float blur) {
    constexpr float blurSteps = 8;
    const Key key{glyph, face, static_cast<uint16_t>(pixels),
                  static_cast<uint16_t>(std::lround(blur * blurSteps))};
    const auto [found, isNew] = places.try_emplace(key);
    if (!isNew) return found->second;
    const LetterShape sharp = Fonts::Get().Draw(face, glyph, static_cast<float>(pixels));
    if (sharp.coverage.empty()) return found->second;
    if (key.blur == 0) return found->second = Put(sharp, 1);
    const int shrink = std::max(1, static_cast<int>(blur / 1.5f));
    return found->second = Put(Blurred(sharp, blur, shrink), static_cast<float>(shrink));
}

LetterSheet::Place LetterSheet::Put(const LetterShape& shape, float shrunk) {
    constexpr int gap = 1;  // so that neighbours do not shine through
    const int width = shape.width + gap * 2, height = shape.height + gap * 2;
    if (x + width > side) {
        x = 0;
        y += rowHeight;
        rowHeight = 0;
    }
    if (width > side || y + height > side) {
        if (!full) LogWarning("the sheet of letters is full; some are missing in this picture");
        full = true;
        return {};
    }
    for (int row = 0; row < shape.height; ++row)
        std::memcpy(&coverage[static_cast<size_t>((y + gap + row) * side + x + gap)],
                    &shape.coverage[static_cast<size_t>(row * shape.width)],
                    static_cast<size_t>(shape.width));
    texture->RowsChanged(y, y + height);

    // One transparent pixel around it is drawn too, so that turned letters have smooth edges.
    const Vec2 corner(static_cast<float>(shape.left - gap),
                      static_cast<float>(shape.top - shape.height - gap));
    const Vec2 size(static_cast<float>(width), static_cast<float>(height)),
        at(static_cast<float>(x), static_cast<float>(y));
    const Place place{{corner * shrunk, (corner + size) * shrunk},
                      {Vec2(at.x, at.y + size.y) / side, Vec2(at.x + size.x, at.y) / side}};
    x += width;
    rowHeight = std::max(rowHeight, height);
    return place;
}

}  // namespace engine
