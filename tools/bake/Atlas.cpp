#include "tools/bake/Atlas.h"

#include <algorithm>
#include <cstring>
#include <future>
#include <span>
#include <stdexcept>

#define STB_RECT_PACK_IMPLEMENTATION
#include <stb/stb_rect_pack.h>

namespace bake {

using engine::AtlasFile;
using engine::Image;

namespace {

constexpr int padding =
    2;  // texels around each picture that repeat its edge, so that none shows at another's

// What is drawn together shares pages: first what is always there, in menus and in fights, then what only
// some fights need, and last the whole figures, which only menus show.
enum class Group { Interface, Fight, Monsters, Bosses, Backgrounds, Album };

Group GroupOf(std::string_view drawing) {
    constexpr std::pair<std::string_view, Group> folders[] = {
        {"ui", Group::Interface},           {"icons", Group::Interface},   {"items", Group::Interface},
        {"monsters", Group::Monsters},      {"minibosses", Group::Bosses}, {"bosses", Group::Bosses},
        {"backgrounds", Group::Backgrounds}};
    const auto found = std::ranges::find(folders, drawing.substr(0, drawing.find('/')),
                                         &std::pair<std::string_view, Group>::first);
    return found == std::end(folders) ? Group::Fight : found->second;
}

// What must not be torn apart: the parts of a figure, or a single picture.
struct Set {
    Group group;
    std::string name;
    std::vector<Cut*> cuts;
};

// Finds places for all of them on one page, or for none.
bool Place(std::span<const Set> sets, std::vector<stbrp_rect>& rects) {
    rects.clear();
    for (const Set& set : sets)
        for (const Cut* cut : set.cuts)
            rects.push_back({0, cut->image.width + 2 * padding, cut->image.height + 2 * padding, 0, 0, 0});
    std::vector<stbrp_node> nodes(pageSize);
    stbrp_context context;
    stbrp_init_target(&context, pageSize, pageSize, nodes.data(), pageSize);
    return stbrp_pack_rects(&context, rects.data(), static_cast<int>(rects.size()));
}

void Copy(const Image& from, Image& page, int left, int top) {
    for (int y = -padding; y < from.height + padding; ++y)
        for (int x = -padding; x < from.width + padding; ++x)
            std::memcpy(page.At(left + x, top + y),
                        from.At(std::clamp(x, 0, from.width - 1), std::clamp(y, 0, from.height - 1)), 4);
}

// The first of them, as many as fit on a page. They leave the list.
Image FillPage(std::span<Set>& left, uint16_t page, AtlasFile& atlas) {
    const auto inGroup = std::ranges::count(left, left[0].group, &Set::group);
    std::vector<stbrp_rect> rects;
    size_t fitting = 0, tooMany = static_cast<size_t>(inGroup) + 1;
    while (tooMany - fitting > 1) {
        const size_t tried = (fitting + tooMany) / 2;
        (Place(left.first(tried), rects) ? fitting : tooMany) = tried;
    }
    if (fitting == 0)
        throw std::runtime_error(left[0].name + " does not fit on a page: lower its data-texels");
    Place(left.first(fitting), rects);

    int width = 0, height = 0;
    for (const stbrp_rect& rect : rects)
        width = std::max(width, rect.x + rect.w), height = std::max(height, rect.y + rect.h);
    Image image(width, height);
    auto rect = rects.begin();
    for (const Set& set : left.first(fitting))
        for (Cut* cut : set.cuts) {
            engine::PictureEntry& entry = cut->entry;
            entry.page = page;
            entry.x = static_cast<uint16_t>(rect->x + padding);
            entry.y = static_cast<uint16_t>(rect->y + padding);
            entry.width = static_cast<uint16_t>(cut->image.width);
            entry.height = static_cast<uint16_t>(cut->image.height);
            Copy(cut->image, image, entry.x, entry.y);
            atlas.pictures.push_back(entry);
            ++rect;
        }
    left = left.subspan(fitting);
    return image;
}

}  // namespace

Atlas LayOut(std::vector<Baked> drawings) {
    Atlas atlas;
    std::vector<Set> sets;
    const auto add = [&](Group group, const std::string& name, std::span<Cut> cuts) {
        Set set{group, name, {}};
        for (Cut& cut : cuts)
            if (cut.image.pixels.empty())
                atlas.file.pictures.push_back(cut.entry);  // nothing to see, but known by name
            else
                set.cuts.push_back(&cut);
        if (!set.cuts.empty()) sets.push_back(std::move(set));
    };
    for (Baked& drawing : drawings) {
        const std::string& name = drawing.figure.name;
        add(drawing.parts.empty() ? GroupOf(name) : Group::Album, name, {&drawing.whole, 1});
        add(GroupOf(name), name, drawing.parts);
        if (!drawing.parts.empty()) atlas.file.figures.push_back(std::move(drawing.figure));
    }
    std::ranges::sort(sets, {},
                      [](const Set& set) { return std::pair(set.group, std::string_view(set.name)); });

    std::vector<std::future<std::string>> pages;
    for (std::span left(sets); !left.empty();) {
        Image page = FillPage(left, static_cast<uint16_t>(pages.size()), atlas.file);
        atlas.file.pages.push_back({"art/" + std::to_string(pages.size()) + ".page",
                                    static_cast<uint16_t>(page.width), static_cast<uint16_t>(page.height)});
        pages.push_back(
            std::async(std::launch::async, [page = std::move(page)] { return AtlasFile::Pack(page); }));
    }
    for (auto& page : pages) atlas.pages.push_back(page.get());
    std::ranges::sort(atlas.file.pictures, {}, &engine::PictureEntry::name);
    std::ranges::sort(atlas.file.figures, {}, &engine::FigureEntry::name);
    return atlas;
}

}  // namespace bake
