#pragma once
// The quay below the ship: all ships of the game lie along it, those that the player owns and those still to
// come. It is a ring that turns under the finger or by itself, until the one that is shown is in the middle.

#include <memory>
#include <vector>

#include "engine/base/Event.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Template.h"
#include "engine/ui/Touchable.h"
#include "game/Game.h"

namespace game {

class ShipBerth;
struct MountDetail;

class UIMountDetailShipListController final : public Touchable {
    COMPONENT(UIMountDetailShipListController, Touchable)

  public:
    using Ship = std::shared_ptr<MountDetail>;
    Event<const Ship&> callbackOnShowShip;  // by a tap or a turn

    void Show(std::vector<Ship> all, const Ship& inMiddle);  // as they are now; turns there
    Ship Neighbour(int steps) const;                         // of the one in the middle, all around
    // Whether one can be summoned or gain a star that lies out of sight in this direction, -1 or 1.
    bool CanSummonOrEvolve(int direction) const;

    uint8_t TakesTouches() const override { return Presses | Drags; }
    void OnDragStart(const Touch& touch) override;
    void OnDrag(const Touch& touch) override;
    void OnDragEnd(const Touch& touch) override;

  private:
    static constexpr int inSight = 4;  // to each side
    struct Place {
        Ref<ShipBerth> berth;
        int shown = -1;  // which place of the ring it has now, going round and round
    };

    int Ships() const { return static_cast<int>(ships.size()); }
    size_t IndexAt(int place) const;
    void TurnTo(int place);
    void LayOut();

    TemplateRef berth;
    Ref<Object> berths;  // what they lie in

    std::vector<Ship> ships;
    std::vector<Place> places;
    int middle = 0;    // the place that is shown; any whole number, since it goes round
    float turned = 0;  // where the ring is now
    bool isStale = true;
    Tween turning;
};

}  // namespace game
