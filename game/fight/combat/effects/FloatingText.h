#pragma once
// A short text that pops up where something happened and drifts away. The points of kills are such texts,
// too: those of a group become one number that counts up beside it.

#include <string>

#include "engine/draw/text/TextMesh.h"
#include "game/Game.h"

namespace game {

class FloatingText : public Component {
    COMPONENT(FloatingText, Component)
  public:
    static void Create(Vec2 position, std::string content, float seconds);  // seen in full for so long
    static void AddPoints(Vec2 killed, int points, int factor);             // worth so many times as much

    void OnFrame() override;
    void OnReturned() override;

  private:
    static FloatingText* Take(Vec2 position);
    void Show(std::string content);
    void Count(int added, int itsFactor);
    void Leave(float delay);

    Ref<TextMesh> text;

    // ---- of points
    Vec2 firstKill;
    int points = 0, shownPoints = 0;
    int factor = 1;  // the same for all of them, or 1 once it is part of the points
    float secondsLeft = 0;
};

}  // namespace game
