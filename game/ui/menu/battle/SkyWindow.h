#pragma once
// A window to the sky of a place: its moon, its islands, its clouds drifting by. The chooser of battles
// shows where the next flight leads through a round one, ui/menu/battle/sky-window.

#include <string_view>
#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class ImageView;
struct Picture;
}  // namespace engine

namespace game {

struct StyleBackGround;

class SkyWindow final : public Component {
    COMPONENT(SkyWindow, Component)

  public:
    // A table of assets/tables/backgrounds, and what stands in the middle; null for one of its islands.
    void Show(std::string_view sky, const Picture* landmark);
    void Show(const StyleBackGround& sky, const Picture* landmark);

    // The same picture of a land, half as large: a window or a stamp doesn't have to read the whole sky.
    static const Picture* FromAfar(const Picture* near);

  private:
    bool isFar = false;  // small enough for what is seen from afar
    Ref<ImageView> air, moon, landmark;
    std::vector<Ref<ImageView>> far, islands, near;
};

}  // namespace game
