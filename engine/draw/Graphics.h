#pragma once
// The renderer's side of OpenGL: one program, one buffer of corners, the stencil for masks. Everything in it
// is made again when the phone has taken the context away.

#include <array>
#include <cstdint>
#include <optional>
#include <span>

#include "engine/draw/Image.h"

namespace engine {

class Texture;
class Window;
struct Vertex;

class Graphics {
  public:
    static constexpr size_t texturesAtOnce = 8;  // every device has 16 or more
    static constexpr int everywhere = -1;

    explicit Graphics(Window& ofWindow) : window(ofWindow) {}

    void Begin(Vec2 screenSize, Color background, std::span<const Vertex> vertices,
               std::span<const uint32_t> indices);
    void ClearMasks();
    void Test(int maskLevel);  // what follows is drawn only there
    // With a mask level of 1 or more it is not seen, but raises the stencil to that level.
    void Draw(const Affine& toScreen, const std::optional<Rect>& clip, std::span<Texture* const> textures,
              uint32_t firstIndex, uint32_t count, int maskLevel);
    void End();
    Image Read(Vec2 screenSize) const;

  private:
    struct Program {
        unsigned name = 0;
        int toClip = -1;
    };
    const Program& Use(size_t textureCount, bool mask);
    void MakeAgain();

    Window& window;
    int contextNumber = 0;
    std::array<std::array<Program, texturesAtOnce + 1>, 2>
        programs;  // for masks or not, by number of textures
    unsigned array = 0, vertexBuffer = 0, indexBuffer = 0;
    Vec2 screen;
    int tested = everywhere;
};

}  // namespace engine
