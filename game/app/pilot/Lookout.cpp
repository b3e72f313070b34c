/*
 * Turns the fight into three lists of moving boxes, as somebody with slow eyes would know them.
 * Each look adds a view to a queue, filled from colliders and then from particles, and publishes
 * the oldest view still kept, with its boxes moved on by the time that has passed. Whole colliders
 * get their speed from the view before, so looks have to follow one another closely; particles
 * bring their own.
 */
#include "game/app/pilot/Lookout.h"

#include <array>

#include "engine/contact/Collider.h"
#include "engine/contact/Contacts.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/particles/Particles.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/items/ItemController.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

void Lookout::Look() {
    const double now = World::Current().time.now;
    // After more than a second without a look, the old views say nothing of the present. The delay
    // then builds up anew, and the first look is published as it is.
    if (!views.empty() && now - views.back().time > 1) views.clear();
    View& view = views.emplace_back();
    view.time = now;
    SeeColliders(view);
    SeeParticles(view);
    while (views.size() > 1 && views[1].time <= now - static_cast<double>(reaction)) views.pop_front();

    // The front is now the latest view at least as old as the reaction, or else the first there
    // is. With looks at 0, 0.1, 0.2 and so on and a reaction of 0.35, the look at 0.5 publishes
    // the view of 0.1, moved on by 0.4 seconds.
    const auto passed = static_cast<float>(now - views.front().time);
    const auto movedOn = [passed](std::vector<Sight> seen) {
        for (Sight& one : seen) one.area = one.After(passed);
        return seen;
    };
    threats = movedOn(views.front().threats);
    items = movedOn(views.front().items);
    targets = movedOn(views.front().targets);
}

bool Lookout::Overlooks(uint32_t id) const {
    return overlooked > 0 && Random(id).Share() < overlooked;  // the same one each time
}

// What whirls around its middle while it flies is as large as its whirl, and goes where its middle goes.
static Rect WithItsWhirl(const Collider& part, const Rect& area) {
    constexpr float widest = 0.6f;
    const BulletController* shot = part.GetObject().FindAbove<BulletController>();
    if (!shot || &shot->GetObject() == &part.GetObject()) return area;
    const float reach = Distance(area.Centre(), shot->Position()) + area.Size().x / 2;
    // A part 0.3 wide whose centre is 0.4 from the shot's has a reach of 0.55 and becomes a square
    // of 1.1 around the shot.
    return reach > widest ? area : Rect::Around(shot->Position(), Vec2(2, 2) * reach);
}

// How fast it is tells a comparison with the look before.
void Lookout::SeeColliders(View& view) const {
    // The view being filled is already the last in the queue, so the one before it is the second
    // from the end.
    const View* before = views.size() > 1 ? &views[views.size() - 2] : nullptr;
    const auto velocityOf = [&](const std::vector<Sight> View::* list, uint32_t id, const Rect& area) {
        // Two looks at the same game time would divide by zero.
        if (!before || view.time <= before->time) return Vec2();
        const auto known = std::ranges::find(before->*list, id, &Sight::id);
        if (known == (before->*list).end()) return Vec2();
        return (area.Centre() - known->area.Centre()) / static_cast<float>(view.time - before->time);
    };
    static const uint8_t enemy = Layers::Named("Enemy"), bullet = Layers::Named("BulletOfEnemy"),
                         mark = Layers::Named("Mark");
    static std::array<Collider*, 1000> found;
    const Rect seen = BattleArea().Grown(0.5f);
    const size_t count = World::Current().Get<Contacts>().Overlapping(
        Shape::Box(seen.Centre(), seen.Size()),
        LayerMask::Only(enemy) | LayerMask::Only(bullet) | LayerMask::Only(mark), found);
    for (Collider* one : std::span(found).first(std::min(count, found.size()))) {
        const uint32_t id = one->Serial();
        const Shape shape = one->WorldShape();
        const bool isMark = one->Layer() == mark;
        // The bounds of a thin line that is aslant would fill a large box, so it goes in as
        // pieces. Such a line never becomes a target, not even on the enemy layer.
        if (shape.count == 2 && shape.rounding < 0.1f) {
            if (!Overlooks(id)) SeeLine(view, id, shape.corners[0], shape.corners[1], isMark);
            continue;
        }
        const Rect area = WithItsWhirl(*one, shape.Bounds());
        // A target is listed even when the same enemy is overlooked as a threat.
        if (one->Layer() == enemy) view.targets.push_back({id, area, velocityOf(&View::targets, id, area)});
        if (!Overlooks(id)) view.threats.push_back({id, area, velocityOf(&View::threats, id, area), isMark});
    }

    GamePlayManager& run = *GamePlayManager::Current();
    for (const ItemContainerController* items :
         {&run.itemGoldContainer, &run.powerUpContainer, &run.itemContainer})
        for (const auto& item : items->items)
            if (item && item->canBeCollected) view.items.push_back({0, item->Area(), {0, -1.5f}});
}

// Piece by piece: one that is aslant leaves room on both sides.
void Lookout::SeeLine(View& view, uint32_t id, Vec2 from, Vec2 to, bool isMark) const {
    constexpr float piece = 0.3f;
    const int count = 1 + static_cast<int>(Distance(from, to) / piece);
    for (int i = 0; i <= count; ++i)
        view.threats.push_back(
            {id,
             Rect::Around(Lerp(from, to, static_cast<float>(i) / static_cast<float>(count)), {piece, piece}),
             {},
             isMark});
}

void Lookout::SeeParticles(View& view) const {
    static const uint8_t player = Layers::Named("Player");
    const Rect seen = BattleArea().Grown(0.5f);
    for (ParticleEmitter* emitter : World::Current().Get<Particles>().Emitters()) {
        if (!emitter || !emitter->hits.Has(player)) continue;
        for (size_t i = 0; i < emitter->Count(); ++i) {
            const Particle bullet = (*emitter)[i];
            const Vec2 place = emitter->WorldPosition(bullet);
            const Vec2 size = emitter->hitSize.x > 0 ? emitter->hitSize : Vec2(1, 1) * (bullet.size * 0.8f);
            // The particle's own velocity is used, so no later look has to find it again and the
            // id can stay 0.
            if (!bullet.ended && seen.Contains(place) && !Overlooks(bullet.id))
                view.threats.push_back({0, Rect::Around(place, size), bullet.velocity});
        }
    }
}

}  // namespace game
