#include "game/ui/menu/ships/ShipInView.h"

#include "engine/scene/World.h"
#include "game/ui/menu/MenuScreen.h"

namespace game {

namespace {

struct InView : Module {
    explicit InView(World&) {}
    std::shared_ptr<MountDetail> ship;
    Ref<MenuScreen> room;  // that showed it last
};

}  // namespace

std::shared_ptr<MountDetail> ShipInView::Get() {
    const InView& now = World::Current().Get<InView>();
    return now.room ? now.ship : nullptr;
}

void ShipInView::Set(MenuScreen& room, const std::shared_ptr<MountDetail>& ship) {
    auto& now = World::Current().Get<InView>();
    now.ship = ship;
    now.room = &room;
}

}  // namespace game
