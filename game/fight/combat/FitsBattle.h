#pragma once
// Makes the sprite or the particles beside it as wide and as high as what is seen of the battle, and puts
// them where they belong in it: scenery that must reach to every edge, on whatever screen there is.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class FitsBattle : public Component {
    COMPONENT(FitsBattle, Component)
  public:
    void OnCreated() override { Fit(); }
    void OnFrame() override { Fit(); }

  private:
    void Fit();

    Vec2 share{1, 1};  // of the view's width and height; 0: as authored
    Vec2 more;         // units beyond that; the camera may tremble
    Vec2 at;           // 0,1 is the middle of the upper edge, -1,0 that of the left one
    Vec2 from;         // its place seen from there

    Rect known;
};

}  // namespace game
