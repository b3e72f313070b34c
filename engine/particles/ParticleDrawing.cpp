#include "engine/draw/Renderer.h"
#include "engine/draw/Texture.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/scene/World.h"

namespace engine {

Vec2 ParticleEmitter::SeenSize(size_t i) const {
    const float longest = list.size[i] * overLife.At(1 - list.life[i] / list.fullLife[i]).size;
    if (!picture) return proportions * longest;
    return proportions * picture->size * (longest / std::max({picture->size.x, picture->size.y, 1e-6f}));
}

void ParticleEmitter::LookWhetherSeen(const Rect& view) {
    if (onSeen.Empty()) return;
    bool now = view.Contains(Position());
    for (size_t i = 0; i < list.Count() && !now; ++i)
        now = view.Overlaps(Rect::Around(ToWorld(list.position[i]), SeenSize(i)));
    if (now && !std::exchange(seen, now)) onSeen();
    seen = now;
}

// Between the last two steps, as everything that moves in them.
void ParticleEmitter::Draw(Renderer& renderer) const {
    const size_t count = list.Count();
    if (count == 0 || !picture || !picture->texture) return;
    const float fraction = realTime ? 1 : World::Current().time.stepFraction;
    if (list.trail.size() == count) DrawTrails(renderer, fraction);

    Vertex* corner = renderer.Quads(*picture->texture, count, {layer, order, GetObject().Depth()}).data();
    const Affine space = local ? GetObject().Place() : Affine();
    const Rect &frame = picture->frame, &uv = picture->uv;
    const float longest = std::max({picture->size.x, picture->size.y, 1e-6f});
    for (size_t i = 0; i < count; ++i) {
        const auto& moment = overLife.At(1 - list.life[i] / list.fullLife[i]);
        const uint32_t color = renderer.Tint(list.color[i] * moment.color, additive);
        const float angle = list.angle[i] + (facesFlight ? AngleOf(list.velocity[i]) : 0);
        const Affine place = space * Affine::Of(Lerp(list.before[i], list.position[i], fraction), angle,
                                                proportions * (list.size[i] * moment.size / longest));
        const Vec2 start = place * frame.min, right = place.Turn({frame.Size().x, 0}),
                   up = place.Turn({0, frame.Size().y});
        const Vec2 corners[] = {start, start + right, start + right + up, start + up};
        const Vec2 uvs[] = {uv.min, {uv.max.x, uv.min.y}, uv.max, {uv.min.x, uv.max.y}};
        for (int c = 0; c < 4; ++c, ++corner) {
            corner->place = corners[c];
            corner->uv = uvs[c];
            corner->color = color;
        }
    }
}

// A ribbon for each, from the particle back along its way; across it runs the middle row of the picture.
void ParticleEmitter::DrawTrails(Renderer& renderer, float fraction) const {
    constexpr size_t length = ParticleList::trailLength;
    const Affine space = local ? GetObject().Place() : Affine();
    std::array<uint32_t, length + 1> colors;
    Vertex* corner =
        renderer.Quads(*picture->texture, list.Count() * length, {layer, order, GetObject().Depth(), 0, -1})
            .data();
    const float middle = picture->uv.Centre().y;
    for (size_t i = 0; i < list.Count(); ++i) {
        const Color own = list.color[i] * overLife.At(1 - list.life[i] / list.fullLife[i]).color;
        for (size_t k = 0; k <= length; ++k)
            colors[k] = renderer.Tint(own * trailColor.At(static_cast<float>(k) / length), additive);
        const float halfWidth = SeenSize(i).x * trailWidth / 2;
        Vec2 head = Lerp(list.before[i], list.position[i], fraction), side;
        for (size_t k = 0; k < length; ++k) {
            const Vec2 tail = list.trail[i][k], way = (head - tail).Normalized() * halfWidth;
            const Vec2 tailSide = way == Vec2() ? side : Vec2(-way.y, way.x);
            if (k == 0) side = tailSide;
            const Vec2 corners[] = {tail + tailSide, tail - tailSide, head - side, head + side};
            for (size_t c = 0; c < 4; ++c, ++corner) {
                corner->place = space * corners[c];
                corner->uv = {c == 0 || c == 3 ? picture->uv.min.x : picture->uv.max.x, middle};
                corner->color = colors[k + (c < 2)];
            }
            head = tail;
            side = tailSide;
        }
    }
}

}  // namespace engine
