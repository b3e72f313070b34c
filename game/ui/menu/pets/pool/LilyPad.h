#pragma once
// One of the pads before a pet: a skill that it has learned, or the bud of the next one, which opens with its
// next star. Its template is ui/menu/pets/pad.

#include <string>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Button;
class ImageView;
class Label;
}  // namespace engine

namespace game {

struct PassiveSkillDetail;

class LilyPad final : public Component {
    COMPONENT(LilyPad, Component)

  public:
    void Show(const PassiveSkillDetail& skill);
    void SetGrows(bool canBeTaught) { grows->SetActive(canBeTaught); }
    void ShowBud(int stars);                           // with which it opens
    void Lie(size_t index, size_t count, bool isHot);  // a stone among embers
    Button& GetButton() const { return *button; }

  private:
    Ref<ImageView> icon, leaf;
    Ref<Object> star, grows;
    Ref<Label> text;
    Ref<Button> button;
};

}  // namespace game
