#pragma once
// Where goods of one kind fly to once the player has them: the pills of gold, diamonds and stamina. Each
// shows the old balance until they arrive, then swells and says how many there were.
//
//     const Hold unseen = GoodsCounter::KeepBack(ItemID::gold, 1500);  // they are still on their way

#include "engine/base/Hold.h"
#include "engine/scene/Component.h"
#include "game/core/ItemID.h"

namespace engine {
class Label;
}

namespace game {

class GoodsCounter : public Component {
    COMPONENT(GoodsCounter, Component)

  public:
    // The player has it already, but is still to see it: until the hold ends nothing counts it.
    static Hold KeepBack(ItemID item, int amount);
    static GoodsCounter* InView(ItemID item);  // null for none

    Vec2 IconPlace() const { return icon->Position(); }
    void Swell();           // one has arrived
    void Tell(int amount);  // "+27"

    void OnEnabled() override;

  protected:
    virtual ItemID Counted() const { return ItemID::none; }
    virtual void Refresh() {}
    int Unseen() const;

  private:
    Ref<Object> icon;
    Ref<Label> gain;
};

}  // namespace game
