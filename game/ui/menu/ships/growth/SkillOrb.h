#pragma once
// One of the bubbles that circle a ship: a skill, or something that it gives to all others. Its template is
// ui/menu/ships/orb.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Group;
class ImageView;
class Label;
struct Picture;
}  // namespace engine

namespace game {

class SkillOrb final : public Component {
    COMPONENT(SkillOrb, Component)

  public:
    void Show(const Picture* icon, const std::string& level);
    void ShowLocked(const Picture* icon, int stars);  // with which it will be there
    void SetSelected(bool on);
    void SetGrows(bool canBeLearned) { grows->SetActive(canBeLearned); }

  private:
    Ref<ImageView> bubble, chosen, icon;
    Ref<Object> lock, grows;
    Ref<Label> textLevel, textStars;
};

}  // namespace game
