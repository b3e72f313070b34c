/*
 * Turns a change of view into a set of tweens in real time, none longer than `coming`. Begin and
 * Carry first finish the moves that still run, so that every offset read afterwards is one at
 * rest. Glide then sets models that both views show to where they were and lets them slide home,
 * and BringIn moves the other parts in. The moves and the gliding objects are kept until the next
 * journey finishes them, and a guest left by Invite is used up by the next Glide.
 */
#include "game/ui/menu/frame/Journey.h"

#include <algorithm>

#include "engine/motion/Looks.h"
#include "engine/ui/Group.h"
#include "engine/ui/Interface.h"
#include "game/shell/ScreenOverlayCanvasManager.h"
#include "game/ui/cards/squads/ModelLook.h"

namespace game {

static constexpr float leaving = 0.16f, coming = 0.34f;  // seconds

static Group& GroupOf(Object& object) {
    Group* const group = object.Find<Group>();
    return group ? *group : object.Add<Group>();
}

static Routine KeepStill() {
    // Held by this routine's frame, so it is let go when the wait is over and the routine ends.
    const Hold transition = ScreenOverlayCanvasManager::Raise();
    co_await RealSeconds(coming);
}

void Journey::Begin(Object& from, Object& to, Object* place, std::function<void()> then) {
    auto& self = World::Current().Get<Journey>();
    self.FinishLast();
    World::Current().routines.Start(KeepStill());

    Group &left = GroupOf(from), &seen = GroupOf(to);
    left.blocksTouches = false;  // it stays where it is, below the other one
    seen.blocksTouches = true;
    if (Box* box = to.Find<Box>()) Interface::LayOutNow(*box);  // so that all know where they are
    // Has to come before BringIn, which leaves alone each part that holds something gliding.
    self.Glide(from, to);
    if (place) {
        // An earlier journey away from this view has faded its group to 0.
        seen.opacity = 1;
        for (size_t i = 0; i < place->ChildCount(); ++i) self.BringIn(place->Child(i));
    } else {
        self.moves.push_back(FadeTo(seen, 1, coming).RealTime());
    }
    // Fades for 0.16 s and rests for 0.18 s, so `then` runs at 0.34 s, when the arrivals are in
    // place too.
    const Tween fading = Sequence({FadeTo(left, 0, leaving), Rest(coming - leaving)}).RealTime();
    self.moves.push_back(then ? fading.Then(std::move(then)) : fading);
}

void Journey::Carry(const Object& from, const Object& to) {
    auto& self = World::Current().Get<Journey>();
    self.FinishLast();
    if (Box* box = to.Find<Box>()) Interface::LayOutNow(*box);
    self.Glide(from, to);
}

void Journey::Invite(Vec2 from, float size) { World::Current().Get<Journey>().guest = Guest{from, size}; }

void Journey::FinishLast() {
    // The list is emptied before its moves are finished, so a move added meanwhile goes to a new
    // list and not into the one being walked.
    for (const Tween& move : std::exchange(moves, {})) move.Finish();
    gliding.clear();
}

// ---- who is seen in both places

void Journey::Glide(const Object& from, const Object& to) {
    std::vector<const ModelLook*> before;
    from.ForEachBelow<ModelLook>([&before](const ModelLook& look) {
        if (look.IsActive() && !look.IsEmpty()) before.push_back(&look);
    });
    // Taken out here whether or not a model needs it, so a guest can't turn up in a later journey.
    std::optional<Guest> invited = std::exchange(guest, {});
    to.ForEachBelow<ModelLook>([&](const ModelLook& look) {
        if (!look.IsActive() || look.IsEmpty()) return;
        const Affine end = look.Place().Place();
        Affine start;
        // Models pair up by what they show. Each is struck off once used, so two alike in the new
        // view don't both start from the same old one.
        if (const auto same = std::ranges::find(before, look.Shown(), &ModelLook::Shown);
            same != before.end()) {
            start = (*same)->Place().Place();
            before.erase(same);
        } else if (invited) {
            start = Affine::Of(invited->from, 0, end.Scale() * invited->size);
            invited.reset();
        } else {
            return;
        }
        // A place scaled to nothing can't be divided by or turned back below.
        if (start.Determinant() == 0 || end.Determinant() == 0) return;
        // Clips move the model itself: what glides is the box around it.
        Object& flier = look.Place().Find<Box>() ? look.Place() : *look.Place().Parent();
        Box* const box = flier.Find<Box>();
        if (!box) return;
        const Vec2 rest = box->Offset(), size = flier.LocalScale();
        const Vec2 way = start.Position() - end.Position();
        // The way is measured in the world but offsets count in the parent's space. Under an
        // unscaled, unturned parent, a model that goes from x 100 to x 300 starts 200 left of its
        // rest.
        box->SetOffset(rest + flier.Parent()->Place().Inverse().Turn(way));
        flier.SetLocalScale(size * (start.Scale() / end.Scale()));
        moves.push_back(SlideTo(*box, rest, coming).Ease(Ease::InOutCubic).RealTime());
        moves.push_back(ScaleTo(flier, size, coming).Ease(Ease::InOutCubic).RealTime());
        gliding.emplace_back(&flier);
    });
}

bool Journey::Glides(const Object& part) const {
    return std::ranges::any_of(gliding, [&part](const auto& one) { return one->IsWithin(part); });
}

// ---- all else

// Where it comes from, by what it hangs on. Nowhere: it lies in the middle, or fills the place.
static Vec2 WayOf(const Box& box) {
    const Anchors& anchors = box.GetAnchors();
    const Vec2 at = (anchors.min + anchors.max) / 2;
    // Height is asked first, so a part in an upper corner, anchored at (1, 1), comes from above
    // and not from the side.
    if (at.y > 0.75f) return {0, 260};
    if (at.y < 0.25f) return {0, -420};
    if (at.x > 0.75f) return {260, 0};
    return at.x < 0.25f ? Vec2(-260, 0) : Vec2();
}

void Journey::BringIn(Object& part) {
    Box* const box = part.Find<Box>();
    if (!box || !part.IsActive() || Glides(part)) return;
    const Vec2 way = WayOf(*box), rest = box->Offset();
    const bool hangs = way != Vec2();
    if (hangs) {
        box->SetOffset(rest + way);
        moves.push_back(SlideTo(*box, rest, coming).Ease(Ease::OutCubic).RealTime());
    }
    Group& group = GroupOf(part);
    // Fades back to the opacity it had, so a part that is half transparent ends up half
    // transparent again.
    const float opacity = std::exchange(group.opacity, 0.0f);
    moves.push_back(FadeTo(group, opacity, hangs ? leaving : coming).RealTime());
}

}  // namespace game
