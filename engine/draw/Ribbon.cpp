#include "engine/draw/Ribbon.h"

#include "engine/draw/Pictures.h"

namespace engine {

namespace {

struct Cut {  // across the ribbon
    Vec2 left, right;
    Color color;
    float along;  // in tiles

    static Cut Between(const Cut& a, const Cut& b, float share) {
        return {Lerp(a.left, b.left, share), Lerp(a.right, b.right, share), Lerp(a.color, b.color, share),
                Lerp(a.along, b.along, share)};
    }
};

Cut CutAt(std::span<const RibbonPoint> points, size_t i, float along) {
    const Vec2 before = i > 0 ? (points[i].place - points[i - 1].place).Normalized() : Vec2();
    const Vec2 after = i + 1 < points.size() ? (points[i + 1].place - points[i].place).Normalized() : Vec2();
    const Vec2 middle = (before + after).Normalized();
    // In a bend the cut is longer than the ribbon is wide, up to a limit for sharp ones.
    constexpr float leastCosine = 0.4f;
    const float cosine = std::max(leastCosine, Dot(middle, after == Vec2() ? before : after));
    const Vec2 half = Vec2(-middle.y, middle.x) * (points[i].width / 2 / cosine);
    return {points[i].place + half, points[i].place - half, points[i].color, along};
}

}  // namespace

void DrawRibbon(Renderer& renderer, std::span<const RibbonPoint> points, const DrawOrder& order,
                const RibbonLooks& looks) {
    const Picture& picture = looks.picture ? *looks.picture : Pictures::Band();
    if (points.size() < 2 || !picture.texture) return;
    float length = 0;
    for (size_t i = 1; i < points.size(); ++i) length += Distance(points[i - 1].place, points[i].place);
    const float tile = looks.tile > 0 ? looks.tile : length;
    if (tile <= 0) return;

    // A page of the atlas can't repeat a picture by itself, so the ribbon is cut where the picture begins
    // anew.
    const auto draw = [&](const Cut& from, const Cut& to, float start) {
        Vertex* v = renderer.Quads(*picture.texture, 1, order).data();
        const auto corner = [&](Vec2 place, const Cut& cut, float across) {
            v->place = place;
            v->uv = picture.uv.min + picture.uv.Size() * Vec2(Clamp01(cut.along - start), across);
            v->color = renderer.Tint(cut.color, looks.additive);
            ++v;
        };
        corner(from.right, from, 0);
        corner(to.right, to, 0);
        corner(to.left, to, 1);
        corner(from.left, from, 1);
    };
    constexpr int mostTiles = 1000;
    int tiles = 0;
    const bool repeats = looks.tile > 0;
    Cut last = CutAt(points, 0, repeats ? -looks.scroll : 0);
    for (size_t i = 1; i < points.size(); ++i) {
        const Cut next = CutAt(points, i, last.along + Distance(points[i - 1].place, points[i].place) / tile);
        while (repeats && std::floor(last.along) + 1 < next.along && ++tiles < mostTiles) {
            const float end = std::floor(last.along) + 1;
            const Cut cut = Cut::Between(last, next, (end - last.along) / (next.along - last.along));
            draw(last, cut, end - 1);
            last = cut;
            last.along = end;
        }
        draw(last, next, repeats ? std::floor(last.along) : 0);
        last = next;
    }
}

}  // namespace engine
