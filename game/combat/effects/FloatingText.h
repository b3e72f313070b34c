#pragma once
// A short text that pops up where something happened and drifts away: the score of a kill.

#include <string>

#include "engine/draw/text/TextMesh.h"
#include "game/Game.h"

namespace game {

class FloatingText : public Component {
    COMPONENT(FloatingText, Component)
  public:
    static void Create(Vec2 position, std::string content, float seconds);  // seen in full for so long

  private:
    void Show(std::string content, float seconds);
    Ref<TextMesh> text;
};

}  // namespace game
