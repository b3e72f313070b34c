#pragma once
// Draws the whole game. Sprites, particles, interface and letters hand it their quads at any time during a
// frame, in any order; Finish() sorts them and draws them in a few calls. No allocation once it is warm.
//
//     renderer.Sprite(*picture, Picture::PlaceFor(object.Place()), {DrawLayer::Enemy, 3}, {.grey = 1});
//
// What whole groups share, such as their opacity, is set before they are drawn: see Within.

#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/draw/DrawOrder.h"
#include "engine/draw/View.h"
#include "engine/draw/pictures/Image.h"
#include "engine/draw/pictures/Picture.h"

namespace engine {

class Graphics;
class Window;

// How the colours of a picture are changed.
struct Shade {
    Color color;              // multiplies
    Color flash{1, 1, 1, 0};  // mixed in, as much as its alpha says
    float grey = 0;           // 1: in dusk, without its own colours
    float additive = 0;       // 1: light on top of what lies below
};

// A corner of a quad. Four make one, in the order lower left, lower right, upper right, upper left.
struct Vertex {
    Vec2 place;  // in the units of the view
    Vec2 uv;
    uint32_t color;  // see Renderer::Tint
    uint32_t mix;
    uint32_t texture;  // the renderer's
};

class Renderer {
  public:
    explicit Renderer(Window& window);
    ~Renderer();
    Renderer(const Renderer&) = delete;
    static Renderer* Current();  // null where nothing is drawn

    // Both show 5.76 x 10.24 units: the battle on the whole screen, the interface inside the safe area, drawn
    // above it.
    enum Camera : uint8_t { World, Interface, cameraCount };
    View views[cameraCount];
    static constexpr View battleView{.size = {5.76f, 10.24f}, .screen = {{}, {9, 16}}};
    Color background{0.055f, 0.047f, 0.22f, 1};

    // What a group of things shares: a canvas, a faded group, a scroll view, a mask.
    struct Within {
        Camera camera = World;
        float opacity = 1;
        float grey = 0;
        Color flash{1, 1, 1, 0};        // in place of what its pictures say, when its alpha is above 0
        std::optional<Rect> clip = {};  // in units of the camera; nothing is drawn outside
        int mask = 0;                   // from BeginMask(); 0 for none
        bool outsideMask = false;
    };
    void SetWithin(const Within& within);
    const Within& GetWithin() const { return within; }

    // ---- drawing
    // `place` leads from drawing units, seen from the pivot, to units of the view.
    void Sprite(const Picture& picture, const Affine& place, const DrawOrder& order, const Shade& shade = {});
    // The same for a part of the picture: 0 to 1 from its lower left.
    void SpritePart(const Picture& picture, const Rect& part, const Affine& place, const DrawOrder& order,
                    const Shade& shade = {});
    // The part that a hand sweeps over, from the top around the middle: `share` of a turn, clockwise when it
    // is positive.
    void Sector(const Picture& picture, float share, const Affine& place, const DrawOrder& order,
                const Shade& shade = {});
    // Stretched over `area`, its borders as wide as `borderScale` says. Without borders it is simply
    // stretched.
    void Sliced(const Picture& picture, const Rect& area, const Affine& place, const DrawOrder& order,
                const Shade& shade = {}, float borderScale = 1);
    // A rectangle of any texture.
    void Quad(Texture& texture, const Rect& frame, const Rect& uv, const Affine& place,
              const DrawOrder& order, const Shade& shade = {});
    // Room for `count` quads, for hot loops, ribbons and shapes of one's own. Colours are set to the shade;
    // place and uv are to be filled in before the next call.
    std::span<Vertex> Quads(Texture& texture, size_t count, const DrawOrder& order, const Shade& shade = {});
    // The packed colour of a vertex, for quads whose corners differ: the group's opacity included.
    uint32_t Tint(const Color& color, float additive = 0) const;

    // A mask is the shape of whatever is drawn between the two calls, as opaque as that is. Within another
    // mask, it is cut by that one; up to four lie in each other. Valid for this frame only.
    int BeginMask(int insideMask = 0);
    void EndMask();

    // ---- the picture
    void Finish();       // draws everything into the window; then Window::Show()
    Image Read() const;  // what Finish() has drawn
    Vec2 ScreenSize() const { return screenSize; }
    uint32_t Number() const { return number; }  // of the picture that is being made

    struct Statistics {
        size_t quads = 0, batches = 0;
    };
    Statistics last;

  private:
    struct Item;
    struct State;
    struct Lists;

    Vertex* Add(Texture& texture, size_t count, const DrawOrder& order);
    void Fit();

    Window& window;
    Vec2 screenSize;
    Within within;
    std::unique_ptr<Lists> lists;
    std::unique_ptr<Graphics> graphics;
    uint32_t number;
};

}  // namespace engine
