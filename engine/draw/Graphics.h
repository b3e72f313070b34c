#pragma once
// The renderer's side of OpenGL: a few small programs, one buffer of corners, and the sheet on which the
// shapes of masks lie. Everything in it is made again when the phone has taken the context away.

#include <array>
#include <cstdint>
#include <optional>
#include <span>

#include "engine/draw/pictures/Image.h"

namespace engine {

class Texture;
class Window;
struct Vertex;

// How something is cut by the shapes of masks that lie in each other. Before the picture they are drawn onto
// a part of the sheet, each into a colour channel of its own, and there whatever they cut looks them up.
struct Cut {
    static constexpr int deepest = 4;
    Rect screen;           // the pixels that the shapes are known for: beyond, they are nowhere
    Vec2 sheet;            // where the lower left of them lies on the sheet
    int depth = 0;         // how many shapes; 0: it is not cut
    bool outside = false;  // of the innermost, but inside the others
};

class Graphics {
  public:
    static constexpr size_t texturesAtOnce = 8;  // every device has 16 or more
    static constexpr int largestSheet = 2048;
    struct Sheet {
        int side = 256;
        float scale = 1;  // pixels on it for each on the screen
    };
    struct Call {
        Affine toScreen;
        std::optional<Rect> clip;  // pixels of the screen
        std::span<Texture* const> textures;
        uint32_t firstIndex, count;
    };

    explicit Graphics(Window& ofWindow) : window(ofWindow) {}

    void Begin(Vec2 screenSize, std::span<const Vertex> vertices, std::span<const uint32_t> indices);
    // First the shapes of masks, if there are any: the innermost of a cut, or one of those around it.
    void BeginSheet(const Sheet& used);
    void DrawShape(const Call& call, const Cut& cut, int depth);
    void BeginPicture(Color background);
    void Draw(const Call& call, const Cut& cut);
    void End();
    Image Read(Vec2 screenSize) const;

  private:
    enum class Kind : uint8_t { Plain, Cut, Shape };
    struct Program {
        unsigned name = 0;
        int toClip = -1, toSheet = -1, known = -1, times = -1, plus = -1;
    };
    static std::string FragmentShader(size_t textureCount, Kind kind);
    const Program& Use(size_t textureCount, Kind kind);
    void MakeAgain();
    // A program takes a device some milliseconds: the first pictures make one each, before any is needed.
    void MakeOneMore();
    // With `toTarget` from pixels of the screen to those of what is drawn on.
    void Draw(const Program& program, const Call& call, const Affine& toTarget, Vec2 targetSize);

    Window& window;
    int contextNumber = 0;
    std::array<std::array<Program, texturesAtOnce + 1>, 3> programs;  // by kind and number of textures
    size_t made = 0;
    unsigned array = 0, vertexBuffer = 0, indexBuffer = 0;
    unsigned sheetBuffer = 0, sheetTexture = 0;
    int sheetSide = 0;  // of the texture
    int screenBuffer = 0;
    Sheet sheet;
    Vec2 screen;
};

}  // namespace engine
