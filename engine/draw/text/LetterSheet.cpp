/*
 * Keeps pictures of letters in one texture and draws each the first time it is asked for. Find
 * looks a letter up by glyph, face, size and blur; a new one is drawn by Fonts, blurred if wanted,
 * and packed by Put into the part being filled. When that part is full, BeginPart moves on to
 * another, wiping it if necessary. Parts remember the last picture in which they were used, so
 * pixels that the current picture needs aren't overwritten; this works only if BeginPicture comes
 * before the picture's first Find.
 */
#include "engine/draw/text/LetterSheet.h"

#include <algorithm>
#include <cstring>

#include "engine/base/Log.h"
#include "engine/draw/pictures/Texture.h"

namespace engine {

namespace {

// Averages each pixel with its neighbours, `reach` to both sides along one axis.
void Smear(std::vector<uint8_t>& pixels, int count, int lineStep, int length, int step, int reach) {
    // The results wait here, because the sliding sum still has to subtract old values that lie
    // behind the current pixel.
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
    // The deviation is in shrunken pixels: a blur of 6 with a shrink of 4 gives 1.5, and from that
    // a reach of 1.
    const float deviation = blur / static_cast<float>(shrink);
    // Three averages in a row look like the bell curve of that deviation.
    const int reach =
        std::max(1, static_cast<int>(std::lround((std::sqrt(4 * deviation * deviation + 1) - 1) / 2)));
    // Each of the three averages spreads the letter by `reach`, so a smaller edge would cut the
    // halo off.
    const int edge = reach * 3;
    // Rounds down below zero too: with a shrink of 4, -1 belongs to cell -1, where plain division
    // would give 0. The cells are thus counted from the letter's foot, and halo and letter stay
    // aligned.
    const auto downTo = [&](int v) {
        return static_cast<int>(std::floor(static_cast<float>(v) / static_cast<float>(shrink)));
    };
    const int left = downTo(sharp.left), right = downTo(sharp.left + sharp.width) + 1;
    const int bottom = downTo(sharp.top - sharp.height), top = downTo(sharp.top) + 1;

    LetterShape soft{left - edge, top + edge, right - left + edge * 2, top - bottom + edge * 2, {}};
    std::vector<int> sums(static_cast<size_t>(soft.width) * static_cast<size_t>(soft.height));
    for (int row = 0; row < sharp.height; ++row)
        for (int column = 0; column < sharp.width; ++column) {
            // Rows run downwards but `top` counts upwards. With a top of 20, a shrink of 4 and an
            // edge of 3, soft.top is 9 and the first sharp row goes to row 9 - 1 - 4 = 4.
            const int x = downTo(sharp.left + column) - soft.left,
                      y = soft.top - 1 - downTo(sharp.top - 1 - row);
            sums[static_cast<size_t>(y * soft.width + x)] +=
                sharp.coverage[static_cast<size_t>(row * sharp.width + column)];
        }
    soft.coverage.resize(sums.size());
    for (size_t i = 0; i < sums.size(); ++i)
        soft.coverage[i] = static_cast<uint8_t>(sums[i] / (shrink * shrink));
    for (int pass = 0; pass < 3; ++pass) {
        // First along the rows, then along the columns, where the next pixel is a whole width
        // away.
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
    : coverage(size_t{side} * side), texture(std::make_unique<Texture>(side, side, coverage.data())) {
    // `filling` starts at part 0, so that part must not count as empty.
    parts[0].begun = partsBegun;
}
LetterSheet::~LetterSheet() = default;

void LetterSheet::Wipe(int part) {
    // Letters without pixels belong to no part and stay known.
    std::erase_if(letters, [part](const auto& letter) { return letter.second.part == part; });
    constexpr size_t size = size_t{partHeight} * side;
    std::fill_n(coverage.begin() + static_cast<ptrdiff_t>(size) * part, size, uint8_t{0});
    parts[static_cast<size_t>(part)] = {};
}

void LetterSheet::BeginPicture(uint32_t number) {
    // Each text calls this, but only the first call in a picture does anything. It leaves at least
    // one part empty, by wiping the one begun first if need be, before any letter of the picture
    // has been found.
    if (number == picture) return;
    picture = number;
    isFull = false;
    // Letters that are seen all the time would keep every part from being wiped in the midst of a picture.
    if (std::ranges::none_of(parts, [](const Part& part) { return part.begun == 0; }))
        Wipe(static_cast<int>(std::ranges::min_element(parts, {}, &Part::begun) - parts.begin()));
}

// An empty part, or the one that hasn't been seen for longest.
bool LetterSheet::BeginPart() {
    // Empty parts sort as 0 and all others from 1 up; the wider type keeps the + 1 from wrapping
    // round.
    const auto next = std::ranges::min_element(
        parts, {}, [](const Part& part) { return part.begun == 0 ? 0 : uint64_t{part.seen} + 1; });
    // Quads of this picture already point into that part.
    if (next->begun != 0 && next->seen == picture) return false;
    const auto number = static_cast<int>(next - parts.begin());
    if (next->begun != 0) Wipe(number);
    next->begun = ++partsBegun;
    filling = number;
    return true;
}

const LetterSheet::Place& LetterSheet::Find(uint16_t face, uint32_t glyph, int pixels, float blur) {
    constexpr float blurSteps = 8;
    // Blur is kept in eighths of a pixel: 6 becomes 48, and less than a sixteenth becomes 0, the
    // sharp letter.
    const Key key{glyph, face, static_cast<uint16_t>(pixels),
                  static_cast<uint16_t>(std::lround(blur * blurSteps))};
    const auto [found, isNew] = letters.try_emplace(key);
    Letter& letter = found->second;
    if (isNew) {
        LetterShape shape = Fonts::Get().Draw(face, glyph, static_cast<float>(pixels));
        // The entry stays with an empty place, so a space isn't drawn again each time.
        if (shape.coverage.empty()) return letter.place;
        // Larger blurs are stored smaller: 6 pixels give a shrink of 4, anything under 3 gives 1.
        const int shrink = key.blur == 0 ? 1 : std::max(1, static_cast<int>(blur / 1.5f));
        if (key.blur != 0) shape = Blurred(shape, blur, shrink);
        if (!Put(shape, static_cast<float>(shrink), letter)) {
            if (!isFull) LogWarning("the sheet of letters is full; some are missing in this picture");
            isFull = true;
            // Forgotten, so that the next picture tries again. `found` is still good even if Put
            // wiped a part, since the new letter belonged to none yet.
            letters.erase(found);
            static const Place none;
            return none;
        }
    }
    if (letter.part != nowhere) parts[static_cast<size_t>(letter.part)].seen = picture;
    return letter.place;
}

bool LetterSheet::Put(const LetterShape& shape, float shrunk, Letter& letter) {
    constexpr int gap = 1;  // so that neighbours do not shine through
    const int width = shape.width + gap * 2, height = shape.height + gap * 2;
    // Checked before anything is wiped: what passes here is sure to fit into an empty part.
    if (width > side || height > partHeight) return false;
    // Moves on to a new row when this one has no room to the right, even if the letter then turns
    // out not to fit below.
    const auto fits = [&] {
        Part& part = parts[static_cast<size_t>(filling)];
        if (part.x + width > side) {
            part.x = 0;
            part.y += part.rowHeight;
            part.rowHeight = 0;
        }
        return part.y + height <= partHeight;
    };
    if (!fits() && !(BeginPart() && fits())) return false;

    // Looked up again because BeginPart may have changed `filling`.
    Part& part = parts[static_cast<size_t>(filling)];
    // Part 2 with its row at 100 gives 2 * 512 + 100 = 1124 on the sheet.
    const int x = part.x, y = filling * partHeight + part.y;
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
    // The area goes back to the size of the sharp letter. Its y runs upwards while the sheet's
    // rows run downwards, so its lower edge takes the larger v.
    letter = {{{corner * shrunk, (corner + size) * shrunk},
               {Vec2(at.x, at.y + size.y) / side, Vec2(at.x + size.x, at.y) / side}},
              filling};
    part.x += width;
    part.rowHeight = std::max(part.rowHeight, height);
    return true;
}

}  // namespace engine
