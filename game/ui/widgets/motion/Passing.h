#pragma once
// Things that pass by a finger one after the other, and come to rest with one of them in the middle: floors
// of a tower, carts on rails. It only knows where they are; whoever has one places them.
//
//     passing->moved.Add(this, [this](float at) { Arrange(at); });
//     passing->Show(floors, present);

#include <optional>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Box;
class ScrollView;
}  // namespace engine

namespace game {

class Passing final : public Component {
    COMPONENT(Passing, Component)

  public:
    Event<float> moved;  // between which of them it is now, from 0; before the picture
    Event<int> chosen;   // the one in the middle, once it is another

    void Show(int newCount, int at);
    void GoTo(int index);  // glides there
    int Chosen() const { return present; }

    void OnLateFrame() override;
    void OnReturned() override { moved.EndLife(), chosen.EndLife(); }

  private:
    float Longest() const { return pitch * static_cast<float>(count > 0 ? count - 1 : 0); }
    float At() const;
    void Put(float at) const;

    Ref<ScrollView> scroll;
    Ref<Box> way;       // the content of it, which has nothing in it
    float pitch = 180;  // design pixels that a finger pulls for one of them
    int count = 0, present = 0;
    std::optional<int> goal;
    float shown = -1;
    Vec2 room;
};

}  // namespace game
