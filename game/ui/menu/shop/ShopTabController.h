#pragma once
// A section of the shop: an island on its one long page. Whoever makes one says so in the same file, with
// what is free there:
//
//     static const ShopSection gold(ShopTabId::Gold, "ui/menu/shop/gold", {.waits = [] { return 1; }});
//
// Its template begins with ui/menu/shop/island, which says how high it is. Several sections may share a sign:
// they lie below each other in the order of their `place`.

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

enum class ShopTabId : int32_t { None = -1, Daily, Gacha, Decoration, Diamond, Gold, ChapterPack };
ENUM_NAMES(ShopTabId, None, Daily, Gacha, Decoration, Diamond, Gold, ChapterPack)

class ShopTabController : public Component {
    COMPONENT(ShopTabController, Component)

  public:
    // Shows what there is now. Called before it is first seen, whenever the player comes back to the shop,
    // and in the frame after balances have changed, a video was loaded or a new day has begun.
    virtual void Refresh() {}

    // Something free is there now, or was taken: the shop counts again, and refreshes its sections.
    Event<> onFreeStatusChanged;
};

struct WayToSection {
    bool (*isThere)() = nullptr;  // null: always
    int (*waits)() = nullptr;     // how much is free there now
    int place = 0;                // among those that share its sign
};

class ShopSection {
  public:
    ShopSection(ShopTabId itsTab, const char* itsTemplate, WayToSection itsWay = {});
    ~ShopSection();
    ShopSection(const ShopSection&) = delete;

    static std::vector<const ShopSection*> All();  // from top to bottom
    bool IsThere() const { return !way.isThere || way.isThere(); }
    int Waiting() const { return IsThere() && way.waits ? way.waits() : 0; }

    const ShopTabId tab;
    const char* const path;

  private:
    const WayToSection way;
};

}  // namespace game
