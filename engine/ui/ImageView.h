#pragma once
// A picture that fills its element: stretched, with borders that keep their width, tiled, or filled up to an
// amount.

#include <string_view>

#include "engine/draw/pictures/Picture.h"
#include "engine/ui/Graphic.h"

namespace engine {

class ImageView final : public Graphic {
    COMPONENT(ImageView, Graphic)

  public:
    enum class Fill : uint8_t { Whole, Right, Left, Up, Down, Round };
    MEMBER_ENUM_NAMES(Fill, Whole, Right, Left, Up, Down, Round)

    static constexpr float drawingUnit = 768.0f / 720;  // in design pixels

    ImageView() { catchesTouches = true; }
    Needs AsksFor(Axis axis) const override;
    void Draw(Renderer& renderer, const DrawOrder& at) override;

    const Picture* Shown() const { return picture; }
    void Show(const Picture* to);
    void Show(std::string_view name);
    void TakeNaturalSize();  // its box becomes as large as it was drawn

    Fill fill = Fill::Whole;
    float amount = 1;         // of a filled one
    bool keepsShape = false;  // as large as fits, instead of stretched
    bool tiled = false;
    bool mirrored = false;  // a landscape: beyond its sides it goes on as its mirror image
    Vec2 drift;  // of tiles: design pixels a second in which they pass, also while the game is paused
    float borderScale = 1;
    float grey = 0, additive = 0;
    Color flash{1, 1, 1, 0};

  private:
    const Picture* picture = nullptr;
};

}  // namespace engine
