#pragma once
// Light around an enemy, behind all of its parts, in the colour of what slows, burns or poisons it: its face
// stays as it is. An enemy adds one to its figure; while it has no colour it costs nothing.

#include <vector>

#include "engine/draw/Drawn.h"
#include "game/Game.h"

namespace engine {
struct Picture;
}

namespace game {

class Rim : public Drawn {
    COMPONENT(Rim, Drawn)
  public:
    void Show(const Color& in);
    void Hide() { SetEnabled(false); }

    void Draw(Renderer& renderer, const DrawOrder& at) override;

  private:
    struct Part {
        Ref<Object> object;
        const Picture* shape;
    };
    void FindParts();

    std::vector<Part> parts;
    bool areFound = false;
    Color color;
};

}  // namespace game
