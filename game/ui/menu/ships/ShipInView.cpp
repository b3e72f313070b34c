/*
 * Remembers one ship for the world, along with the room that set it last; once that room is gone,
 * the ship no longer counts.
 */
#include "game/ui/menu/ships/ShipInView.h"

#include "engine/scene/World.h"
#include "game/ui/menu/frame/MenuScreen.h"

namespace game {

namespace {

struct InView : Module {
    explicit InView(World&) {}
    std::shared_ptr<MountDetail> ship;
    Ref<const MenuScreen> room;  // that showed it last
};

}  // namespace

static InView& Now() { return World::Current().Get<InView>(); }

void ShipInView::Set(const MenuScreen& room, const std::shared_ptr<MountDetail>& ship) {
    Now().ship = ship;
    Now().room = &room;
}

std::shared_ptr<MountDetail> ShipInView::Share(const MenuScreen& room,
                                               const std::shared_ptr<MountDetail>& own) {
    // Another room's ship wins once: the caller is then noted as the last room, so its next call
    // keeps its own choice.
    const bool isOthers = Now().room && Now().room.Get() != &room;
    Set(room, isOthers ? Now().ship : own);
    return Now().ship;
}

std::shared_ptr<MountDetail> ShipInView::Get() { return Now().room ? Now().ship : nullptr; }

}  // namespace game
