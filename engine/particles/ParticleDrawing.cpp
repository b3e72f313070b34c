// How an emitter's particles look: which picture each shows, how large it is, and whether anybody sees them.

#include "engine/draw/Renderer.h"
#include "engine/draw/Ribbon.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/scene/World.h"

namespace engine {

// Without flips the id chooses, not the index, so a particle keeps its picture when others are
// removed and it moves up in the list.
const Picture* ParticleEmitter::PictureOf(size_t i) const {
    if (pictures.empty()) return picture;
    const size_t count = pictures.size();
    if (flips <= 0) return pictures[list.id[i] % count];
    const float share = Clamp01(1 - list.life[i] / list.fullLife[i]);
    // With 4 pictures and 2 flips, a share of 0.3 gives 2.4 and so picture 2, and 0.6 gives 4.8,
    // picture 0 of the second round. The remainder also catches a share of 1, which would be one
    // too far.
    return pictures[static_cast<size_t>(share * flips * static_cast<float>(count)) % count];
}

// The particle's size is that of its longer side: a picture of 64 by 32 at size 2 is seen as 2 by
// 1, before proportions. The tiny lower bound avoids dividing by zero.
Vec2 ParticleEmitter::SeenSize(size_t i) const {
    const float longest = list.size[i] * overLife.At(1 - list.life[i] / list.fullLife[i]).size;
    const Picture* shown = PictureOf(i);
    if (!shown) return proportions * longest;
    return proportions * shown->size * (longest / std::max({shown->size.x, shown->size.y, 1e-6f}));
}

void ParticleEmitter::LookWhetherSeen(const Rect& view) {
    if (onSeen.Empty() && !playsWhenSeen) return;
    // With playsWhenSeen only the emitter's own place counts, and its particles are not looked at.
    bool now = view.Contains(Position());
    for (size_t i = 0; i < list.Count() && !now && !playsWhenSeen; ++i)
        now = view.Overlaps(Rect::Around(ToWorld(list.position[i]), SeenSize(i)));
    // Remembers the new state in any case, and goes on only when it has just come into view.
    if (std::exchange(seen, now) || !now) return;
    if (playsWhenSeen) {
        // Stopped first, because Play leaves alone whatever is already playing and would not begin
        // again.
        Stop();
        Clear();
        Play();
    }
    onSeen();
}

// Between the last two steps, as everything that moves in them.
void ParticleEmitter::Draw(Renderer& renderer, const DrawOrder& at) {
    const size_t count = list.Count();
    const float fraction = realTime ? 1 : World::Current().time.stepFraction;
    // DrawTrails uses one index for particles and trails, so each particle must have its trail.
    if (list.trail.size() == count) DrawTrails(renderer, at, fraction);
    // Neighbours with the same picture go out together while the order of the list is kept: A A B
    // A makes three calls. Those without a picture or texture are skipped.
    for (size_t from = 0, end = 0; from < count; from = end) {
        const Picture* shown = PictureOf(from);
        while (++end < count && PictureOf(end) == shown) continue;
        if (shown && shown->texture) DrawAll(renderer, at, *shown, from, end, fraction);
    }
}

// Those from one to another, which show the same.
void ParticleEmitter::DrawAll(Renderer& renderer, const DrawOrder& at, const Picture& shown, size_t from,
                              size_t end, float fraction) const {
    // The loop below has to fill four corners for each quad asked for here.
    Vertex* corner = renderer.Quads(*shown.texture, end - from, at).data();
    // Local particles are kept in the object's space, the others in the world's, which needs no
    // change.
    const Affine space = local ? GetObject().Place() : Affine();
    const Rect &frame = shown.frame, &uv = shown.uv;
    const Vec2 uvs[] = {uv.min, {uv.max.x, uv.min.y}, uv.max, {uv.min.x, uv.max.y}};
    const float longest = std::max({shown.size.x, shown.size.y, 1e-6f});
    for (size_t i = from; i < end; ++i) {
        const auto& moment = overLife.At(1 - list.life[i] / list.fullLife[i]);
        const uint32_t color = renderer.Tint(list.color[i] * moment.color, additive);
        const float angle = list.angle[i] + (facesFlight ? AngleOf(list.velocity[i]) : 0);
        const Affine place = space * Affine::Of(Lerp(list.before[i], list.position[i], fraction), angle,
                                                proportions * (list.size[i] * moment.size / longest));
        // One corner and two turned sides give all four corners, in the same order as uvs.
        const Vec2 start = place * frame.min;
        const Vec2 right = place.Turn({frame.Size().x, 0}), up = place.Turn({0, frame.Size().y});
        const Vec2 corners[] = {start, start + right, start + right + up, start + up};
        for (int c = 0; c < 4; ++c, ++corner) {
            corner->place = corners[c];
            corner->uv = uvs[c];
            corner->color = color;
        }
    }
}

void ParticleEmitter::DrawTrails(Renderer& renderer, DrawOrder at, float fraction) const {
    // The order was passed by value, so the particles drawn afterwards keep theirs.
    --at.part;  // below all particles
    const Affine space = local ? GetObject().Place() : Affine();
    Picture band = Pictures::Soft();  // soft at both sides, even along the way
    band.uv.min.x = band.uv.max.x = band.uv.Centre().x;
    // One more than the trail holds: the first point is where the particle is drawn now.
    std::array<RibbonPoint, ParticleList::trailLength + 1> points;
    for (size_t i = 0; i < list.Count(); ++i) {
        const Color own = list.color[i] * overLife.At(1 - list.life[i] / list.fullLife[i]).color;
        const float width = SeenSize(i).x * trailWidth;
        // A trail is filled with the birthplace b at first. With five points p, q, b, b, b the
        // length falls to 3, so that the band reaches its end at the first b and has no width
        // beyond it.
        size_t length = ParticleList::trailLength;  // a young one's ends where it was born
        while (length > 1 && list.trail[i][length - 2] == list.trail[i].back()) --length;
        for (size_t k = 0; k < points.size(); ++k) {
            const Vec2 there =
                k == 0 ? Lerp(list.before[i], list.position[i], fraction) : list.trail[i][k - 1];
            const float along = std::min(static_cast<float>(k) / static_cast<float>(length), 1.0f);
            points[k] = {space * there, width * (1 - along), own * trailColor.At(along)};
            // It begins softly, over twice its width, not with an edge across its way.
            const float from = Distance(points[k].place, points[0].place);
            // At a width of 0.5, a point 0.5 away from the particle gets half its alpha, and from
            // 1 on all of it. Without a width there is nothing to divide by.
            points[k].color.a *= width > 0 ? Clamp01(from / (2 * width)) : 0;
        }
        DrawRibbon(renderer, points, at, {.picture = &band, .additive = additive});
    }
}

}  // namespace engine
