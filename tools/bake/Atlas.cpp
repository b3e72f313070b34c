#include "tools/bake/Atlas.h"

#include <algorithm>
#include <cstring>
#include <future>
#include <map>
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

// What must not be torn apart: all parts of a figure, in every element. Those that look the same in each
// share their place.
struct Set {
    std::vector<Cut*> cuts;
    std::vector<std::pair<Cut*, Cut*>> twins;  // the second looks like the first

    void Add(Cut& cut) {
        const auto twin = std::ranges::find_if(cuts, [&](const Cut* other) {
            return other->image.width == cut.image.width && other->image.pixels == cut.image.pixels;
        });
        if (twin == cuts.end())
            cuts.push_back(&cut);
        else
            twins.emplace_back(*twin, &cut);
    }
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
Image FillPage(std::span<const Set>& left, uint16_t page, AtlasFile& atlas) {
    std::vector<stbrp_rect> rects;
    size_t fitting = 0, tooMany = left.size() + 1;
    while (tooMany - fitting > 1) {
        const size_t tried = (fitting + tooMany) / 2;
        (Place(left.first(tried), rects) ? fitting : tooMany) = tried;
    }
    if (fitting == 0)
        throw std::runtime_error(left[0].cuts[0]->entry.name +
                                 " and what belongs to it do not fit on a page: lower its data-texels");
    Place(left.first(fitting), rects);

    int width = 0, height = 0;
    for (const stbrp_rect& rect : rects)
        width = std::max(width, rect.x + rect.w), height = std::max(height, rect.y + rect.h);
    Image image(width, height);
    const auto add = [&](engine::PictureEntry& entry, int x, int y, const Image& pixels) {
        entry.page = page;
        entry.x = static_cast<uint16_t>(x), entry.y = static_cast<uint16_t>(y);
        entry.width = static_cast<uint16_t>(pixels.width),
        entry.height = static_cast<uint16_t>(pixels.height);
        atlas.pictures.push_back(entry);
    };
    auto rect = rects.begin();
    for (const Set& set : left.first(fitting)) {
        for (Cut* cut : set.cuts) {
            add(cut->entry, rect->x + padding, rect->y + padding, cut->image);
            Copy(cut->image, image, cut->entry.x, cut->entry.y);
            ++rect;
        }
        for (const auto& [first, twin] : set.twins)
            add(twin->entry, first->entry.x, first->entry.y, first->image);
    }
    left = left.subspan(fitting);
    return image;
}

}  // namespace

Atlas LayOut(std::vector<Baked> drawings) {
    Atlas atlas;
    std::map<Group, std::map<std::string, Set>> groups;
    const auto add = [&](Group group, const std::string& name, Cut& cut) {
        if (cut.image.pixels.empty())
            atlas.file.pictures.push_back(cut.entry);  // nothing to see, but known by name
        else
            groups[group][name.substr(0, name.find('@'))].Add(cut);
    };
    for (Baked& drawing : drawings) {
        const std::string& name = drawing.figure.name;
        add(drawing.parts.empty() ? GroupOf(name) : Group::Album, name, drawing.whole);
        for (Cut& part : drawing.parts) add(GroupOf(name), name, part);
        if (!drawing.parts.empty()) atlas.file.figures.push_back(std::move(drawing.figure));
    }

    std::vector<std::future<std::string>> pages;
    for (const auto& [group, named] : groups) {
        std::vector<Set> sets;
        for (const auto& [name, set] : named) sets.push_back(set);
        for (std::span<const Set> left(sets); !left.empty();) {
            Image page = FillPage(left, static_cast<uint16_t>(pages.size()), atlas.file);
            atlas.file.pages.push_back({"art/" + std::to_string(pages.size()) + ".page",
                                        static_cast<uint16_t>(page.width),
                                        static_cast<uint16_t>(page.height)});
            pages.push_back(
                std::async(std::launch::async, [page = std::move(page)] { return AtlasFile::Pack(page); }));
        }
    }
    for (auto& page : pages) atlas.pages.push_back(page.get());
    std::ranges::sort(atlas.file.pictures, {}, &engine::PictureEntry::name);
    std::ranges::sort(atlas.file.figures, {}, &engine::FigureEntry::name);
    return atlas;
}

}  // namespace bake
