/*
 * Keeps the list of shop sections, which enter themselves when constructed and leave when
 * destroyed. All hands out a sorted copy, so callers may keep it without touching the list.
 */
#include "game/ui/menu/shop/ShopTabController.h"

#include <algorithm>

#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/ShopConfig.h"

namespace game {

DESCRIBE(ShopTabController) {}

// Made at first use, so that static sections in other source files can enter whichever is
// initialised first.
static auto& Sections() {
    static std::vector<const ShopSection*> sections;
    return sections;
}

ShopSection::ShopSection(ShopTabId itsTab, const char* itsTemplate, WayToSection itsWay)
    : tab(itsTab), path(itsTemplate), way(itsWay) {
    Sections().push_back(this);
}

ShopSection::~ShopSection() { std::erase(Sections(), this); }

static int PlaceOf(ShopTabId tab) {
    static constexpr ShopTabId order[] = {ShopTabId::Daily,   ShopTabId::Gacha, ShopTabId::ChapterPack,
                                          ShopTabId::Diamond, ShopTabId::Gold,  ShopTabId::Decoration};
    // Before Daily, which is 0.
    if (tab == ShopTabId::Diamond && RemoteConfig::Get<ShopConfig>().diamondsComeFirst) return -1;
    return static_cast<int>(std::ranges::find(order, tab) - std::begin(order));
}

std::vector<const ShopSection*> ShopSection::All() {
    std::vector<const ShopSection*> sections = Sections();
    std::ranges::sort(sections, {}, [](const ShopSection* one) {
        // Paths are compared as text, so the order doesn't hang on which section was entered
        // first.
        return std::tuple(PlaceOf(one->tab), one->way.place, std::string_view(one->path));
    });
    return sections;
}

}  // namespace game
