#pragma once
// The card of something that a ship or pet can do: its picture, what it is called, what it does, and how far
// it is learned. Its template is ui/cards/skill-card; it grows with its text.

#include <string>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class ImageView;
class Label;
struct Picture;
}  // namespace engine

namespace game {

class SkillCard final : public Component {
    COMPONENT(SkillCard, Component)

  public:
    void SetData(const Picture* icon, const std::string& name, const std::string& description,
                 int level = 0);  // 0 for what has no levels

  private:
    Ref<ImageView> imageIcon;
    Ref<Label> textName, textDescription, textLevel;
};

}  // namespace game
