#pragma once
// A picture with words in it, which players of Vietnamese see in their language and all others in English. It
// stands beside the image, whose element takes the size of what it shows.

#include "engine/draw/pictures/Picture.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class SpriteLocalize : public Component {
    COMPONENT(SpriteLocalize, Component)
  public:
    void OnCreated() override;
    void OnEnabled() override { Show(); }

  private:
    void Show();

    const Picture* spriteEnglish = nullptr;
    const Picture* spriteVietnamese = nullptr;
};

}  // namespace game
