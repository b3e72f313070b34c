#include "tools/bake/Atlas.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <map>
#include <span>
#include <stdexcept>

#define STB_RECT_PACK_IMPLEMENTATION
#include <stb/stb_rect_pack.h>

#include "engine/draw/pictures/Page.h"
#include "engine/draw/pictures/Texture.h"

namespace bake {

using engine::AtlasFile;
using engine::Image;
using engine::Vec2;

namespace {

constexpr int padding =
    2;  // texels around each picture that repeat its edge, so that none shows at another's

using Set = std::vector<Cut*>;  // what stays together, unless it is too much for one page

// What is drawn together lies together. A page is named after its drawing, when that is large enough to be
// worth reading alone: a monster, a pet, a boss. Smaller ones share the page of their folder, and so does a
// whole sky. The player's first picture has a page of its own, since nobody likes to wait for it.
std::string PageOf(const std::string& drawing, size_t texels) {
    constexpr std::string_view first[] = {"backgrounds/cloud", "backgrounds/dusk", "backgrounds/island",
                                          "backgrounds/moon",  "items/lantern",    "ui/bar",
                                          "ui/bar-progress",   "ui/logo"};
    if (std::ranges::count(first, drawing)) return "first";
    const std::string folder = drawing.substr(0, drawing.rfind('/'));
    constexpr size_t worthReadingAlone = 256 * 256, ofFurniture = 3 * worthReadingAlone;
    const bool isAlone =
        !folder.starts_with("backgrounds/") && texels >= (folder == "ui" ? ofFurniture : worthReadingAlone);
    return isAlone ? drawing : folder;
}

size_t TexelsOf(const Set& set) {
    size_t texels = 0;
    for (const Cut* cut : set) texels += cut->image.pixels.size() / 4;
    return texels;
}

// Finds places for all of them on one page that is not wider, or for none.
bool Place(std::span<const Set> sets, std::vector<stbrp_rect>& rects, int width = pageSize) {
    rects.clear();
    for (const Set& set : sets)
        for (const Cut* cut : set)
            rects.push_back({0, cut->image.width + 2 * padding, cut->image.height + 2 * padding, 0, 0, 0});
    std::vector<stbrp_node> nodes(static_cast<size_t>(width));
    stbrp_context context;
    stbrp_init_target(&context, width, pageSize, nodes.data(), width);
    return stbrp_pack_rects(&context, rects.data(), static_cast<int>(rects.size()));
}

// So that its smaller copies are exactly half as large.
int Rounded(int side) {
    constexpr int step = 1 << engine::Page::copies;
    return (side + step - 1) / step * step;
}

// The smallest page on which they have places.
Image SmallestFor(std::span<const Set> sets, std::vector<stbrp_rect>& rects) {
    int width = pageSize, height = pageSize;
    std::vector<stbrp_rect> tried;
    constexpr int step = 32;
    for (int target = step; target <= pageSize; target += step) {
        if (!Place(sets, tried, target)) continue;
        int right = 0, bottom = 0;
        for (const stbrp_rect& rect : tried)
            right = std::max(right, rect.x + rect.w), bottom = std::max(bottom, rect.y + rect.h);
        right = Rounded(right), bottom = Rounded(bottom);
        if (right * bottom >= width * height && !rects.empty()) continue;
        width = right, height = bottom;
        rects = tried;
    }
    return {width, height};
}

void Copy(const Image& from, Image& page, int left, int top) {
    for (int y = -padding; y < from.height + padding; ++y)
        for (int x = -padding; x < from.width + padding; ++x)
            std::memcpy(page.At(left + x, top + y),
                        from.At(std::clamp(x, 0, from.width - 1), std::clamp(y, 0, from.height - 1)), 4);
}

// A texel is seen as far as its neighbours.
engine::Outline OutlineOf(const Image& image) {
    bool isFull = true, isRound = true;
    for (int y = 0; y < image.height; ++y)
        for (int x = 0; x < image.width; ++x) {
            const uint8_t alpha = image.At(x, y)[3];
            const auto fromSide = [](int at, int length) {
                return static_cast<float>(std::min(at, length - 1 - at) - 1) / static_cast<float>(length);
            };
            isFull = isFull && alpha == 255;
            isRound = isRound && (alpha == 0 || fromSide(x, image.width) + fromSide(y, image.height) >
                                                    engine::Texture::emptyCorner);
        }
    return isFull ? engine::Outline::Full : isRound ? engine::Outline::Round : engine::Outline::Any;
}

void AddFitting(const Set& set, std::vector<Set>& sets) {
    std::vector<stbrp_rect> rects;
    if (Place({&set, 1}, rects)) return sets.push_back(set);
    if (set.size() == 1)
        throw std::runtime_error(set[0]->entry.name + " is larger than a page: lower its data-texels");
    const auto middle = set.begin() + static_cast<std::ptrdiff_t>(set.size() / 2);
    AddFitting({set.begin(), middle}, sets);
    AddFitting({middle, set.end()}, sets);
}

// The first of them, as many as fit on a page. They leave the list.
Image FillPage(std::span<const Set>& left, uint16_t page) {
    std::vector<stbrp_rect> rects;
    size_t fitting = 1, tooMany = left.size() + 1;
    while (tooMany - fitting > 1) {
        const size_t tried = (fitting + tooMany) / 2;
        (Place(left.first(tried), rects) ? fitting : tooMany) = tried;
    }
    rects.clear();
    Image image = SmallestFor(left.first(fitting), rects);
    auto rect = rects.begin();
    for (const Set& set : left.first(fitting))
        for (Cut* cut : set) {
            engine::PictureEntry& entry = cut->entry;
            entry.page = page;
            entry.x = static_cast<uint16_t>(rect->x + padding);
            entry.y = static_cast<uint16_t>(rect->y + padding);
            entry.width = static_cast<uint16_t>(cut->image.width);
            entry.height = static_cast<uint16_t>(cut->image.height);
            entry.outline = OutlineOf(cut->image);
            Copy(cut->image, image, entry.x, entry.y);
            ++rect;
        }
    left = left.subspan(fitting);
    return image;
}

// A soft white shape of a part, a little larger than it: drawn behind foes, in the colour of what holds them.
// None for small parts, which lie on others, and for those that are light themselves.
Cut RimOf(const Cut& part) {
    constexpr float unitsToTexel = 2;
    constexpr int margin = 5;
    Cut rim;
    rim.entry = part.entry;
    rim.entry.name += engine::AtlasFile::rim;
    rim.entry.border = {};
    const Vec2 size = part.entry.frame.Size();
    if (part.image.pixels.empty() || std::max(size.x, size.y) < 34) return rim;

    const float step = unitsToTexel * static_cast<float>(part.image.width) / size.x;
    const int width = static_cast<int>(std::ceil(size.x / unitsToTexel)) + 2 * margin,
              height = static_cast<int>(std::ceil(size.y / unitsToTexel)) + 2 * margin;
    std::vector<float> shape(static_cast<size_t>(width * height));
    const auto at = [&](int x, int y) -> float& { return shape[static_cast<size_t>(y * width + x)]; };
    float solid = 0, seen = 0;
    for (int y = 0; y < part.image.height; ++y)
        for (int x = 0; x < part.image.width; ++x) {
            const float alpha = static_cast<float>(part.image.At(x, y)[3]) / 255;
            at(margin + static_cast<int>(static_cast<float>(x) / step),
               margin + static_cast<int>(static_cast<float>(y) / step)) += alpha / (step * step);
            solid += alpha > 0.8f, seen += alpha > 0.05f;
        }
    if (solid < seen / 2) return rim;

    const auto blur = [&](int count, int length, int stride, int along) {
        std::vector<float> line(static_cast<size_t>(length));
        for (int i = 0; i < count; ++i) {
            float* const start = &shape[static_cast<size_t>(i * stride)];
            for (int j = 0; j < length; ++j) line[static_cast<size_t>(j)] = start[j * along];
            for (int j = 2; j < length - 2; ++j) {
                const float* const l = &line[static_cast<size_t>(j)];
                start[j * along] = (l[-2] + l[2] + 4 * (l[-1] + l[1]) + 6 * l[0]) / 16;
            }
        }
    };
    for (int pass = 0; pass < 3; ++pass) {
        blur(height, width, width, 1);
        blur(width, height, 1, width);
    }
    rim.image = Image(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            std::memset(rim.image.At(x, y), static_cast<int>(std::min(at(x, y) * 2, 1.0f) * 255), 4);
    const Vec2 corner = Vec2(part.entry.frame.min.x, part.entry.frame.max.y) +
                        Vec2(-1, 1) * (static_cast<float>(margin) * unitsToTexel);
    rim.entry.frame = {corner - Vec2(0, static_cast<float>(height) * unitsToTexel),
                       corner + Vec2(static_cast<float>(width) * unitsToTexel, 0)};
    return rim;
}

void AddRims(std::vector<Baked>& drawings) {
    for (Baked& drawing : drawings) {
        constexpr std::string_view foes[] = {"monsters", "minibosses", "bosses"};
        const std::string& name = drawing.figure.name;
        if (!std::ranges::count(foes, name.substr(0, name.find('/')))) continue;
        for (size_t i = 0, count = drawing.parts.size(); i < count; ++i)
            if (Cut rim = RimOf(drawing.parts[i]); !rim.image.pixels.empty())
                drawing.parts.push_back(std::move(rim));
    }
}

// Windows and stamps of the menu show a land from far away, and would read its whole sky for that: each of
// its pictures has a copy of half its size, on a page of their own.
void AddFarViews(std::vector<Baked>& drawings) {
    for (size_t i = 0, count = drawings.size(); i < count; ++i) {
        const Cut& near = drawings[i].whole;
        std::string name = near.entry.name;
        constexpr std::string_view skies = "backgrounds/";
        if (!name.starts_with(skies) || name.find('/', skies.size()) == name.npos ||
            near.image.pixels.empty())
            continue;
        name.insert(name.rfind('/') + 1, engine::AtlasFile::far);
        const engine::Page halved = engine::Page(near.image).WithCopies();
        Cut far{near.entry, Image(halved.Width(1), halved.Height(1))};
        std::ranges::copy(halved.Level(1), far.image.pixels.begin());
        far.entry.name = name;
        engine::Rect& frame = far.entry.frame;  // without the last texel of an odd side
        const Vec2 size = frame.Size();
        frame.max.x = frame.min.x +
                      size.x * static_cast<float>(2 * far.image.width) / static_cast<float>(near.image.width);
        frame.min.y = frame.max.y - size.y * static_cast<float>(2 * far.image.height) /
                                        static_cast<float>(near.image.height);
        drawings.push_back({std::move(far), {}, {name, {}}});
    }
}

}  // namespace

Atlas LayOut(std::vector<Baked> drawings) {
    AddRims(drawings);
    AddFarViews(drawings);
    std::map<std::string, Set> sets;  // by drawing; whole figures, which menus show, by "whole/"
    std::vector<std::pair<const Cut*, Cut*>> twins;  // the second looks like the first and shares its place
    const auto add = [&](const std::string& name, Cut& cut) {
        if (cut.image.pixels.empty()) return;  // nothing to see, but known by name
        Set& set = sets[name];
        const auto twin = std::ranges::find_if(set, [&](const Cut* other) {
            return other->image.width == cut.image.width && other->image.pixels == cut.image.pixels;
        });
        if (twin == set.end())
            set.push_back(&cut);
        else
            twins.emplace_back(*twin, &cut);
    };
    for (Baked& drawing : drawings) {
        const std::string name = drawing.figure.name.substr(0, drawing.figure.name.find('@'));
        add(drawing.parts.empty() ? name : "whole/" + name, drawing.whole);
        for (Cut& part : drawing.parts) add(name, part);
    }

    std::map<std::string, std::vector<Set>> pages;
    for (const auto& [name, set] : sets) AddFitting(set, pages[PageOf(name, TexelsOf(set))]);
    Atlas atlas;
    for (const auto& [name, together] : pages) {
        int number = 0;
        for (std::span<const Set> left(together); !left.empty();) {
            const Image& page =
                atlas.pages.emplace_back(FillPage(left, static_cast<uint16_t>(atlas.pages.size())));
            const std::string more = number++ > 0 ? "-" + std::to_string(number) : "";
            atlas.file.pages.push_back({"art/" + name + more + ".page", static_cast<uint16_t>(page.width),
                                        static_cast<uint16_t>(page.height)});
        }
    }
    for (const auto& [first, twin] : twins) {
        const engine::PictureEntry& place = first->entry;
        engine::PictureEntry& entry = twin->entry;
        entry.page = place.page;
        entry.x = place.x, entry.y = place.y, entry.width = place.width, entry.height = place.height;
        entry.outline = place.outline;
    }
    for (Baked& drawing : drawings) {
        atlas.file.pictures.push_back(std::move(drawing.whole.entry));
        for (Cut& part : drawing.parts) atlas.file.pictures.push_back(std::move(part.entry));
        if (!drawing.parts.empty()) atlas.file.figures.push_back(std::move(drawing.figure));
    }
    return atlas;
}

int BlockFor(std::string_view file) {
    // Soft skies show rings in larger ones, fine frames lose their edge, and ships and pets are admired at
    // home at twice their size. Foes are smaller, and fly.
    constexpr std::string_view finest[] = {"first",  "backgrounds", "ui",    "icons", "items",
                                           "skills", "equipment",   "ships", "pets",  "wardrobe"};
    const std::string_view name = file.substr(file.find('/') + 1);
    return std::ranges::any_of(finest, [&](std::string_view folder) { return name.starts_with(folder); }) ? 4
                                                                                                          : 5;
}

}  // namespace bake
