/*
 * Moves the pieces of the one sky, and the canvas they lie on. At creation each piece's place over
 * home is noted; TravelTo then slides, resizes and fades the pieces toward what a destination
 * wishes, or back to what was noted. CoverHome changes only the depth, so the two calls don't
 * depend on each other.
 */
#include "game/ui/menu/frame/MenuSky.h"

#include "engine/motion/Looks.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "game/ui/menu/frame/MenuScreen.h"

namespace game {

DESCRIBE(MenuSky) {}

static Ref<MenuSky> instance;

static constexpr Property<Box, Vec2> size{[](const Box& box) { return box.Extra(); },
                                          [](Box& box, Vec2 to) { box.SetExtra(to); }};

MenuSky* MenuSky::Instance() { return instance.Get(); }

void MenuSky::OnCreated() {
    instance = this;
    const Object& sky = *GetObject().FindChild("sky");
    for (size_t i = 0; i < sky.ChildCount(); ++i) {
        Object& piece = sky.Child(i);
        const Box& box = piece.Get<Box>();
        // A piece whose anchors differ stretches with its parent and has no single place to slide
        // from, so it is never noted and TravelTo leaves it alone.
        if (box.GetAnchors().min != box.GetAnchors().max) continue;  // the air is everywhere
        pieces.push_back({&piece, box.Offset(), box.Extra(), piece.IsSwitchedOn()});
    }
}

void MenuSky::TravelTo(const Object* wishes) {
    constexpr float seconds = 0.5f;
    for (const Piece& piece : pieces) {
        const Object* const wish = wishes ? wishes->FindChild(piece.object->name) : nullptr;
        // A wish without a Box changes only whether the piece is seen; its place and size stay
        // those over home.
        const Box* const place = wish ? wish->Find<Box>() : nullptr;
        auto& box = piece.object->Get<Box>();
        SlideTo(box, place ? place->Offset() : piece.offset, seconds).Ease(Ease::InOutCubic).RealTime();
        ChangeTo(box, size, place ? place->Extra() : piece.size, seconds).Ease(Ease::InOutCubic).RealTime();
        Group* group = piece.object->Find<Group>();
        if (!group) group = &piece.object->Add<Group>();
        FadeTo(*group, (wish ? wish->IsSwitchedOn() : piece.isThere) ? 1 : 0, seconds).RealTime();
    }
}

void MenuSky::CoverHome(bool covers) {
    constexpr int behindHome = -10;
    auto& canvas = GetObject().Get<Canvas>();
    // While covering it is 10 - 1 = 9: above home, and just below the full screens.
    const int order = covers ? MenuScreen::order - 1 : behindHome;
    if (canvas.order != order) canvas.MoveTo(order);
}

}  // namespace game
