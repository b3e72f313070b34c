#include "tools/bake/Atlas.h"

#include <algorithm>
#include <cstring>
#include <future>
#include <stdexcept>

#define STB_RECT_PACK_IMPLEMENTATION
#include <stb/stb_rect_pack.h>

namespace bake {

using engine::AtlasFile;
using engine::Image;

namespace {

constexpr int gap = 2;  // texels between pictures, so that none shows at another's edge

// Pictures of one group share pages. Menus show creatures whole, fights in parts.
enum class Group { Fight, Bosses, Backgrounds, Interface };

Group GroupOf(std::string_view name, bool isWholeFigure) {
    const std::string_view folder = name.substr(0, name.find('/'));
    if (folder == "backgrounds") return Group::Backgrounds;
    if (isWholeFigure || folder == "ui" || folder == "icons") return Group::Interface;
    return folder == "bosses" || folder == "minibosses" ? Group::Bosses : Group::Fight;
}

struct Placing {
    Cut* cut;
    Group group;
};

// As many of them as fit on one page; those leave the list.
Image FillPage(std::vector<Placing>& left, uint16_t page, AtlasFile& atlas) {
    std::vector<stbrp_rect> rects;
    for (size_t i = 0; i < left.size() && left[i].group == left.front().group; ++i)
        rects.push_back(
            {static_cast<int>(i), left[i].cut->image.width + gap, left[i].cut->image.height + gap, 0, 0, 0});
    std::vector<stbrp_node> nodes(pageSize);
    stbrp_context context;
    stbrp_init_target(&context, pageSize - gap, pageSize - gap, nodes.data(), pageSize);
    stbrp_pack_rects(&context, rects.data(), static_cast<int>(rects.size()));

    int width = 0, height = 0;
    for (const stbrp_rect& rect : rects)
        if (rect.was_packed)
            width = std::max(width, rect.x + rect.w), height = std::max(height, rect.y + rect.h);
    Image image(width + gap, height + gap);
    for (const stbrp_rect& rect : rects) {
        if (!rect.was_packed) continue;
        Cut& cut = *left[static_cast<size_t>(rect.id)].cut;
        const int x = rect.x + gap, y = rect.y + gap;
        for (int row = 0; row < cut.image.height; ++row)
            std::memcpy(image.At(x, y + row), cut.image.At(0, row), static_cast<size_t>(cut.image.width) * 4);
        cut.entry.page = page;
        cut.entry.x = static_cast<uint16_t>(x), cut.entry.y = static_cast<uint16_t>(y);
        cut.entry.width = static_cast<uint16_t>(cut.image.width),
        cut.entry.height = static_cast<uint16_t>(cut.image.height);
        atlas.pictures.push_back(cut.entry);
        left[static_cast<size_t>(rect.id)].cut = nullptr;
    }
    std::erase_if(left, [](const Placing& placing) { return !placing.cut; });
    return image;
}

}  // namespace

Atlas LayOut(std::vector<Baked> drawings) {
    Atlas result;
    AtlasFile& atlas = result.file;
    std::vector<Placing> left;
    for (Baked& drawing : drawings) {
        for (Cut& cut : drawing.cuts) {
            if (std::max(cut.image.width, cut.image.height) > pageSize - 2 * gap)
                throw std::runtime_error(
                    cut.entry.name + " is larger than a page: lower its data-texels, or cut it into parts");
            const bool whole =
                std::ranges::count(drawing.figures, cut.entry.name, &engine::FigureEntry::name);
            if (cut.image.pixels.empty())
                atlas.pictures.push_back(cut.entry);  // nothing to see, but known by name
            else
                left.push_back({&cut, GroupOf(cut.entry.name, whole)});
        }
        for (engine::FigureEntry& figure : drawing.figures) atlas.figures.push_back(std::move(figure));
    }
    std::ranges::sort(
        left, {}, [](const Placing& placing) { return std::pair(placing.group, placing.cut->entry.name); });

    std::vector<std::future<std::string>> pages;
    while (!left.empty()) {
        Image page = FillPage(left, static_cast<uint16_t>(pages.size()), atlas);
        atlas.pages.push_back({"art/" + std::to_string(pages.size()) + ".page",
                               static_cast<uint16_t>(page.width), static_cast<uint16_t>(page.height)});
        pages.push_back(
            std::async(std::launch::async, [page = std::move(page)] { return AtlasFile::Pack(page); }));
    }
    for (auto& page : pages) result.pages.push_back(page.get());
    std::ranges::sort(atlas.pictures, {}, &engine::PictureEntry::name);
    std::ranges::sort(atlas.figures, {}, &engine::FigureEntry::name);
    return result;
}

}  // namespace bake
