#pragma once
// A letter of the event's word on its line: how many the player has of it, and pale while there is none. Its
// template is ui/menu/events/letter.

#include <string_view>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class ImageView;
class Label;
}  // namespace engine

namespace game {

class EventLetter final : public Component {
    COMPONENT(EventLetter, Component)

  public:
    void SetData(std::string_view content, int quantity);
    void SetQuantityInfo(int quantity);

  private:
    Color colorWordA, colorWordB;  // of one that was found, and of one that is missing
    Ref<ImageView> imgWord;
    Ref<Label> letter, txtQuantity;
};

}  // namespace game
