/*
 * Takes a picture of one object with a transparent background, using the game's own renderer. The
 * object is drawn twice through a borrowed view, before black and before white; the two are
 * compared to find how opaque each pixel is, and the result is scaled to the wanted size. A
 * template is first made into a temporary object and then takes the same way.
 */
#include "game/app/developer/capture/ObjectImageSnapshot.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/draw/DrawGroup.h"
#include "engine/draw/Drawn.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/World.h"
#include "game/app/developer/capture/CaptureFiles.h"

namespace game {

namespace {

// What the renderer shows, until the picture is taken.
class OwnView {
  public:
    // The old view and background are copied before the body changes anything; the destructor puts
    // them back, also when drawing throws.
    OwnView(Renderer& r, Vec2 centre, float units)
        : renderer(r), view(r.views[Renderer::World]), color(r.background) {
        View& own = renderer.views[Renderer::World];
        own = Renderer::battleView;
        own.size = {units, units};
        own.centre = centre;
        // The view covers the whole screen, and Middle later cuts out the square that is wanted.
        own.screen = {{}, renderer.ScreenSize()};
    }
    ~OwnView() {
        renderer.views[Renderer::World] = view;
        renderer.background = color;
    }
    OwnView(const OwnView&) = delete;

  private:
    Renderer& renderer;
    const View view;
    const Color color;
};

Image DrawOn(Color background, Renderer& renderer, const Object& object) {
    renderer.background = background;
    renderer.SetWithin({});
    std::vector<const DrawGroup*> together;
    // Its parts lie on each other as they do in the game.
    const auto orderOf = [&together](const Drawn& drawn) -> DrawOrder {
        const DrawGroup* group = drawn.GetObject().FindAbove<DrawGroup>();
        if (!group || !group->together) return {drawn.layer, drawn.order};
        // Parts of one group share its layer and order and are told apart by their own order. The
        // group's number, 1 for the first one met, keeps two groups of equal layer and order from
        // mixing. A group is compared with the last one met only, so its parts are expected one
        // after another.
        if (together.empty() || together.back() != group) together.push_back(group);
        return {group->layer, group->order, 0, static_cast<uint16_t>(together.size()), drawn.order};
    };
    object.ForEachBelow<Drawn>([&](Drawn& drawn) {
        if (!drawn.IsEnabled()) return;
        Guarded("drawing", [&] { drawn.Draw(renderer, orderOf(drawn)); });
    });
    // The drawing has to be finished before the pixels are read back.
    renderer.Finish();
    return renderer.Read();
}

// The square in the middle, as large as the screen allows.
Image Middle(const Image& screen) {
    // A screen of 1920 by 1080 gives a square of 1080 that begins 420 pixels from the left and 0
    // from the top.
    const int side = std::min(screen.width, screen.height);
    Image middle(side, side);
    for (int y = 0; y < side; ++y)
        std::copy_n(screen.At((screen.width - side) / 2, (screen.height - side) / 2 + y), side * 4,
                    middle.At(0, y));
    return middle;
}

// A screen is never transparent: what a thing lets through is what differs before black and before white.
Image WithoutBackground(const Image& onBlack, const Image& onWhite) {
    Image alone = onBlack;
    for (size_t i = 0; i < alone.pixels.size(); i += 4) {
        // Green stands for all three colours. Where nothing was drawn it is 0 and 255, so alpha
        // becomes 0; where a thing covers fully both are equal, and alpha is 255; a difference of
        // 100 gives 155. The colours stay as they were before black.
        const int through = onWhite.pixels[i + 1] - onBlack.pixels[i + 1];
        alone.pixels[i + 3] = static_cast<uint8_t>(std::clamp(255 - through, 0, 255));
    }
    return alone;
}

}  // namespace

Image ObjectImageSnapshot::TakeObjectSnapshot(const Object& object) const {
    Renderer* renderer = Renderer::Current();
    if (!renderer) throw std::runtime_error("nothing is drawn here, so there are no pictures of it");
    // The view moves the opposite way to the wanted offset: a thing at x = 5 with an offset of 1
    // is seen from x = 4, and so lies one unit right of the middle.
    const OwnView view(*renderer, object.Position() - defaultPosition, unitsAcross);
    const Image onBlack = Middle(DrawOn({0, 0, 0, 1}, *renderer, object));
    const Image onWhite = Middle(DrawOn({1, 1, 1, 1}, *renderer, object));
    // Sizes outside 32 to 2048 are brought to the nearer limit and not refused.
    const auto within = [](int size) { return std::clamp(size, 32, 2048); };
    return Scaled(WithoutBackground(onBlack, onWhite), within(snapshotTextureWidth),
                  within(snapshotTextureHeight));
}

Image ObjectImageSnapshot::TakeTemplateSnapshot(const Template& what, Vec2 position, float rotation,
                                                Vec2 scale) const {
    // The object is destroyed on leaving, also when TakeObjectSnapshot throws because there is no
    // renderer.
    struct Made {
        Object& object;
        ~Made() { object.Destroy(); }
    } made{what.CreateLooks(&World::Current().Scene())};
    made.object.SetPosition(position);
    made.object.SetLocalAngle(rotation);
    made.object.SetLocalScale(scale);
    ObjectImageSnapshot there = *this;
    // The position counts as the offset too, so the two cancel out and the view stays on the
    // origin. A position of x = 0.5 shows the thing half a unit right of the middle.
    there.defaultPosition = position;
    return there.TakeObjectSnapshot(made.object);
}

bool SaveAsPng(const Image& texture, std::string fileName, const std::string& folder) {
    if (fileName.empty()) fileName = "Object Snapshot";
    if (!SaveAs(texture, folder, fileName)) return false;
    LogInfo("Object Snapshot saved to " + GetFullPath(folder) + "/" + fileName + ".png");
    return true;
}

}  // namespace game
