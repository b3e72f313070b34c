#include "engine/draw/Ribbon.h"

#include "engine/draw/pictures/Pictures.h"

namespace engine {

namespace {

struct Cut {  // across the ribbon
    Vec2 middle, half;
    Color color;
    float along;  // of the picture, in tiles

    static Cut Between(const Cut& a, const Cut& b, float share) {
        return {Lerp(a.middle, b.middle, share), Lerp(a.half, b.half, share), Lerp(a.color, b.color, share),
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
    return {points[i].place, Vec2(-middle.y, middle.x) * (points[i].width / 2 / cosine), points[i].color,
            along};
}

}  // namespace

void DrawRibbon(Renderer& renderer, std::span<const RibbonPoint> points, const DrawOrder& order,
                const RibbonLooks& looks) {
    const Picture& picture = looks.picture ? *looks.picture : Pictures::Band();
    if (points.size() < 2 || !picture.texture) return;
    float length = 0;
    for (size_t i = 1; i < points.size(); ++i) length += Distance(points[i - 1].place, points[i].place);
    const bool repeats = looks.tile > 0;
    const float tile = repeats ? looks.tile : length;
    if (tile <= 0) return;

    // In two halves: over a whole quad that runs to a point, the picture would bend.
    const auto draw = [&](const Cut& from, const Cut& to, float start) {
        Vertex* v = renderer.Quads(*picture.texture, 2, order).data();
        const auto corner = [&](const Cut& cut, float side) {
            v->place = cut.middle + cut.half * side;
            v->uv = picture.uv.min + picture.uv.Size() * Vec2(Clamp01(cut.along - start), (side + 1) / 2);
            v->color = renderer.Tint(cut.color, looks.additive);
            ++v;
        };
        for (const float side : {-1.0f, 0.0f})
            corner(from, side), corner(to, side), corner(to, side + 1), corner(from, side + 1);
    };

    // The picture's borders are the ribbon's ends, which reach beyond its first and last point.
    const Picture::Border& border = picture.border;
    const float first = repeats ? -looks.scroll : border.left / picture.size.x;
    const float shown = repeats ? 1 : 1 - (border.left + border.right) / picture.size.x;
    const auto drawEnd = [&](const Cut& end, Vec2 outwards, float borderWidth, float along) {
        const float width = end.half.Length() * 2;
        if (repeats || borderWidth * width == 0) return;
        Cut beyond = end;
        beyond.middle += outwards.Normalized() * (width * borderWidth / picture.size.y);
        beyond.along = along;
        along == 0 ? draw(beyond, end, 0) : draw(end, beyond, 0);
    };

    constexpr int mostTiles = 1000;
    int tiles = 0;
    Cut last = CutAt(points, 0, first);
    drawEnd(last, points[0].place - points[1].place, border.left, 0);
    for (size_t i = 1; i < points.size(); ++i) {
        const float step = Distance(points[i - 1].place, points[i].place) / tile;
        const Cut next = CutAt(points, i, last.along + step * shown);
        // A page of the atlas can't repeat a picture by itself, so the ribbon is cut where it begins anew.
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
    drawEnd(last, points.back().place - points[points.size() - 2].place, border.right, 1);
}

}  // namespace engine
