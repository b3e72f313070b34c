#pragma once
// A picture in the scene. Its object's place moves, turns, scales and, with a negative scale, mirrors it.

#include "engine/draw/Drawn.h"
#include "engine/draw/pictures/Picture.h"

namespace engine {

class Sprite : public Drawn {
    COMPONENT(Sprite, Drawn)

  public:
    enum class Fill : uint8_t {
        Right,
        Up,
        Round
    };  // which way a part of it grows: from the left, from below, clockwise
    MEMBER_ENUM_NAMES(Fill, Right, Up, Round)
    enum class Masked : uint8_t {
        No,
        Inside,
        Outside
    };  // where it is seen: everywhere, or as the sprite masks say
    MEMBER_ENUM_NAMES(Masked, No, Inside, Outside)

    const Picture* picture = nullptr;
    Color color;
    Color flash{1, 1, 1, 0};  // mixed in, as much as its alpha says
    float grey = 0;
    float additive = 0;  // 1: light on top of what lies below
    float progress = 1;  // how much of it is seen
    Fill fill = Fill::Right;
    Masked masked = Masked::No;
    Vec2 stretched;  // its size in world units, the borders kept as they are; 0: as it was drawn

    void Draw(Renderer& renderer, const DrawOrder& at) override;

  private:
    void DrawPicture(Renderer& renderer, const DrawOrder& at) const;
};

}  // namespace engine
