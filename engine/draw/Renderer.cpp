/*
 * Gathers the quads of one picture in memory and turns them into calls to the graphics driver at
 * its end. Sprites, sectors and sliced pictures all come down to Quads(), which takes room through
 * Add() and colours the corners; the caller then fills in place and uv. What SetWithin() was last
 * given goes partly into those colours and partly into a numbered state, so it has to be set
 * before the quads it is meant for. Between BeginMask() and EndMask() quads go to the mask's own
 * list. Finish() draws the masks' shapes before the picture and then starts the next one, for
 * which earlier mask numbers no longer hold.
 */
#include "engine/draw/Renderer.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/draw/Graphics.h"
#include "engine/draw/RenderLists.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/input/Window.h"

namespace engine {

namespace {

Renderer* current = nullptr;
uint32_t picturesMade = 0;  // by any renderer: textures remember the number

// Packs the order into one number, most important part highest: layer from bit 58, camera 56,
// order 40, depth 20, together 8, part 0. Negative values are shifted up from their lowest, so
// that they compare correctly without a sign: an order of -32768 becomes 0, and 0 becomes 32768.
// Depth is negated, so what is farther has the smaller key, in steps of 1/512: a depth of 2 gives
// -1024, stored as 523264.
uint64_t KeyOf(Renderer::Camera camera, const DrawOrder& order) {
    const auto bits = [](int value, int from, int to) {
        return static_cast<uint64_t>(std::clamp(value, from, to) - from);
    };
    constexpr float depthSteps = 512, farthest = 1023;
    const int depth = static_cast<int>(-std::clamp(order.depth, -farthest, farthest) * depthSteps);
    return uint64_t{static_cast<uint8_t>(order.layer)} << 58 | uint64_t{camera} << 56 |
           bits(order.order, -32768, 32767) << 40 | bits(depth, -(1 << 19), (1 << 19) - 1) << 20 |
           uint64_t{order.together & 0xfffu} << 8 | bits(order.part, -128, 127);
}

uint32_t Pack(float r, float g, float b, float a) {
    const auto byte = [](float v) { return static_cast<uint32_t>(std::clamp(v, 0.0f, 1.0f) * 255 + 0.5f); };
    return byte(r) | byte(g) << 8 | byte(b) << 16 | byte(a) << 24;
}

}  // namespace

Renderer::Renderer(Window& window_)
    : views{battleView, View{.size = battleView.size, .insideSafeArea = true}},
      window(window_),
      lists(std::make_unique<Lists>()),
      graphics(std::make_unique<Graphics>(window_)),
      number(++picturesMade) {
    current = this;
    Fit();
    SetWithin({});
}

// Defined here, where Lists and Graphics are complete: their unique_ptrs could not delete them
// from the header.
Renderer::~Renderer() { current = nullptr; }

Renderer* Renderer::Current() { return current; }

void Renderer::Fit() {
    screenSize = window.Size();
    for (View& view : views) view.screen = view.insideSafeArea ? window.SafeArea() : Rect{{}, screenSize};
}

// Equal settings share one number, so quads drawn before and after a change and its return can
// still be joined. Opacity, grey and flash are left out of the state because they go into the
// corners' colours and need no call of their own.
void Renderer::SetWithin(const Within& to) {
    within = to;
    const State state{within.camera, within.outsideMask, within.mask, within.clip};
    const auto found = std::ranges::find(lists->states, state);
    // Taken before push_back, which may move the states and leave `found` invalid. When nothing
    // was found this is already the place of the new one.
    lists->state = static_cast<uint16_t>(found - lists->states.begin());
    if (found == lists->states.end()) lists->states.push_back(state);
}

// The colour is multiplied by its alpha in advance. `additive` lowers only the stored alpha: at 1
// it is 0 while the colour keeps its strength. The group's grey and flash are not in here but in
// `mix`, which Quads() has already set.
uint32_t Renderer::Tint(const Color& c, float additive) const {
    const float alpha = c.a * within.opacity;
    return Pack(c.r * alpha, c.g * alpha, c.b * alpha, alpha * (1 - additive));
}

Vertex* Renderer::Add(Texture& texture, size_t count, const DrawOrder& order) {
    // The first use in this picture gives the texture its place in the list. The list keeps its
    // address, so it has to live until Finish() is through.
    if (texture.frame != number) {
        texture.frame = number;
        texture.number = static_cast<uint32_t>(lists->textures.size());
        lists->textures.push_back(&texture);
    }
    // The vector is only a store that at least doubles when it is too small; vertexCount says how
    // much of it is in use. Growing may move it, which is why corners from an earlier call must
    // not be written after this one.
    const size_t first = lists->vertexCount;
    lists->vertexCount += count * 4;
    if (lists->vertexCount > lists->vertices.size())
        lists->vertices.resize(std::max(lists->vertexCount, lists->vertices.size() * 2));

    const Item item{KeyOf(within.camera, order), static_cast<uint32_t>(first / 4),
                    static_cast<uint32_t>(count), lists->state, static_cast<uint16_t>(texture.number)};
    auto& items =
        lists->openMask ? lists->masks[static_cast<size_t>(lists->openMask - 1)].items : lists->items;
    // Three quads from number 10 followed by two from 13 become one item of five, if key, state
    // and texture agree. Quads put into a mask in between break the row, as they take numbers from
    // the same store.
    if (!items.empty() && item.Continues(items.back()))
        items.back().count += item.count;
    else
        items.push_back(item);
    return &lists->vertices[first];
}

std::span<Vertex> Renderer::Quads(Texture& texture, size_t count, const DrawOrder& order,
                                  const Shade& shade) {
    // Leaves before Add(), so the texture is not listed for a picture that doesn't use it.
    if (count == 0) return {};
    Vertex* vertices = Add(texture, count, order);
    // The flash takes its share of the alpha from the picture's own colour: with an alpha of 0.8
    // and a flash of 0.25, `own` is 0.6 and `mixed` 0.2. The fourth byte of `mix` carries the
    // grey, the stronger of picture and group.
    const Color& flash = within.flash.a > 0 ? within.flash : shade.flash;
    const float alpha = shade.color.a * within.opacity, own = alpha * (1 - flash.a), mixed = alpha * flash.a;
    const uint32_t color =
        Pack(shade.color.r * own, shade.color.g * own, shade.color.b * own, alpha * (1 - shade.additive));
    const uint32_t mix =
        Pack(flash.r * mixed, flash.g * mixed, flash.b * mixed, std::max(shade.grey, within.grey));
    for (size_t i = 0; i < count * 4; ++i) {
        vertices[i].color = color;
        vertices[i].mix = mix;
    }
    return {vertices, count * 4};
}

void Renderer::Quad(Texture& texture, const Rect& frame, const Rect& uv, const Affine& place,
                    const DrawOrder& order, const Shade& shade) {
    Vertex* v = Quads(texture, 1, order, shade).data();
    const Vec2 size = frame.Size(), corner = place * frame.min;
    const Vec2 right = place.Turn({size.x, 0}), up = place.Turn({0, size.y});
    v[0].place = corner;
    v[1].place = corner + right;
    v[2].place = corner + right + up;
    v[3].place = corner + up;
    v[0].uv = uv.min;
    v[1].uv = {uv.max.x, uv.min.y};
    v[2].uv = uv.max;
    v[3].uv = {uv.min.x, uv.max.y};
}

void Renderer::Sprite(const Picture& picture, const Affine& place, const DrawOrder& order,
                      const Shade& shade) {
    if (picture.texture) Quad(*picture.texture, picture.frame, picture.uv, place, order, shade);
}

// The same shares cut frame and uv, so the part stays where it lies in the whole picture and isn't
// stretched.
void Renderer::SpritePart(const Picture& picture, const Rect& part, const Affine& place,
                          const DrawOrder& order, const Shade& shade) {
    const auto partOf = [&](const Rect& whole) {
        return Rect{whole.min + whole.Size() * part.min, whole.min + whole.Size() * part.max};
    };
    if (picture.texture)
        Quad(*picture.texture, partOf(picture.frame), partOf(picture.uv), place, order, shade);
}

void Renderer::Sector(const Picture& picture, float share, const Affine& place, const DrawOrder& order,
                      const Shade& shade) {
    if (!picture.texture || share == 0) return;
    // The hand's tip runs along the rim of a square from -1 to 1, an eighth of a turn to each corner or
    // middle of a side.
    const float turn = std::min(std::abs(share), 1.0f) * 8, side = share < 0 ? -1 : 1;
    // Whole eighths come from the table, exact to the corner; its ninth entry closes a full turn.
    // In between, dividing by the longer side of the hand pushes its tip out to the square's rim.
    const auto tipAt = [&](float eighths) {
        constexpr Vec2 corners[] = {{0, 1},   {1, 1},  {1, 0},  {1, -1}, {0, -1},
                                    {-1, -1}, {-1, 0}, {-1, 1}, {0, 1}};
        const auto before = static_cast<size_t>(eighths);
        if (static_cast<float>(before) == eighths) return corners[before];
        const Vec2 hand = Direction(-eighths * 45);
        return hand / std::max(std::abs(hand.x), std::abs(hand.y));
    };
    // A share of 0.3 is 2.4 eighths and makes three pieces, ending at 1, 2 and 2.4. As no piece
    // passes a corner of the square, its outer edge is straight.
    const auto pieces = static_cast<size_t>(std::ceil(turn));
    Vertex* v = Quads(*picture.texture, pieces, order, shade).data();
    for (size_t i = 0; i < pieces; ++i) {
        const Vec2 from = tipAt(static_cast<float>(i)), to = tipAt(std::min(static_cast<float>(i + 1), turn));
        // Each piece is a triangle from the middle, made a quad by giving its last corner twice.
        for (const Vec2 tip : {Vec2(), from, to, to}) {
            // From -1 to 1 into 0 to 1. Mirroring the tip changes place and uv alike, so the sweep
            // turns round but the picture doesn't.
            const Vec2 part = (Vec2(tip.x * side, tip.y) + Vec2(1, 1)) / 2;
            v->place = place * (picture.frame.min + picture.frame.Size() * part);
            v->uv = picture.uv.min + picture.uv.Size() * part;
            ++v;
        }
    }
}

void Renderer::Sliced(const Picture& picture, const Rect& area, const Affine& place, const DrawOrder& order,
                      const Shade& shade, float borderScale) {
    if (!picture.texture) return;
    const Picture::Border& border = picture.border;
    const Vec2 whole = picture.frame.Size(), size = area.Size();
    // The lines that cut it, in the area and on the texture. Borders that do not fit shrink together.
    const auto cuts = [&](float low, float high, float from, float to, float uvFrom, float uvTo, float length,
                          auto& at, auto& uv) {
        // Borders of 1 and 3 on a width of 2 are halved: the cuts lie at 0, 0.5, 0.5 and 2, and
        // the middle vanishes. The tiny least value avoids dividing by zero without borders. The
        // uv cuts ignore the scale, so the whole border is still shown.
        const float fits =
            std::min(1.0f, (to - from) / std::max((low + high) * borderScale, 1e-6f)) * borderScale;
        at = {from, from + low * fits, to - high * fits, to};
        uv = {uvFrom, Lerp(uvFrom, uvTo, low / length), Lerp(uvTo, uvFrom, high / length), uvTo};
    };
    if (size.x <= 0 || size.y <= 0 || whole.x <= 0 || whole.y <= 0) return;
    std::array<float, 4> x, y, u, w;
    cuts(border.left, border.right, area.min.x, area.max.x, picture.uv.min.x, picture.uv.max.x, whole.x, x,
         u);
    cuts(border.bottom, border.top, area.min.y, area.max.y, picture.uv.min.y, picture.uv.max.y, whole.y, y,
         w);

    // Runs twice, to count and then to fill, so both passes must skip the same empty parts.
    // Without borders just the middle one is left.
    const auto forEachPart = [&](auto&& draw) {
        for (size_t row = 0; row < 3; ++row)
            for (size_t column = 0; column < 3; ++column)
                if (x[column + 1] > x[column] && y[row + 1] > y[row]) draw(column, row);
    };
    size_t count = 0;
    forEachPart([&](size_t, size_t) { ++count; });
    Vertex* v = Quads(*picture.texture, count, order, shade).data();
    forEachPart([&](size_t column, size_t row) {
        constexpr size_t corners[4][2] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
        for (const auto& [right, up] : corners) {
            v->place = place * Vec2(x[column + right], y[row + up]);
            v->uv = {u[column + right], w[row + up]};
            ++v;
        }
    });
}

// Only one mask is open at a time; nesting is told by `insideMask`, a number from an earlier call
// in this picture. Places from former pictures are used again, along with the memory of their
// lists.
int Renderer::BeginMask(int insideMask) {
    const auto place = static_cast<size_t>(lists->maskCount++);
    if (place == lists->masks.size()) lists->masks.emplace_back();
    Lists::Mask& mask = lists->masks[place];
    mask.inside = insideMask;
    mask.items.clear();
    mask.isUsed = mask.isUsedOutside = false;
    return lists->openMask = lists->maskCount;
}

void Renderer::EndMask() { lists->openMask = 0; }

void Renderer::Finish() {
    Lists& l = *lists;
    Fit();
    Texture::BringExpected();
    // Asked only after BringExpected() has had its turn, and before the batches are made, since it
    // leaves out quads whose textures are still to be read.
    if (!std::ranges::all_of(l.textures, &Texture::IsHere)) l.ExpectTextures(views, screenSize);
    l.Finish(views, screenSize);
    const auto callOf = [&](const Lists::Batch& batch) {
        const State& drawn = l.states[batch.state];
        Graphics::Call call{.toScreen = views[drawn.camera].ToScreen(),
                            .textures = {batch.textures.data(), batch.textureCount},
                            .firstIndex = batch.firstIndex,
                            .count = batch.count};
        // The corners are sorted again because the way to the screen may turn an axis over.
        if (drawn.clip) {
            const Vec2 a = call.toScreen * drawn.clip->min, b = call.toScreen * drawn.clip->max;
            call.clip = {{std::min(a.x, b.x), std::min(a.y, b.y)}, {std::max(a.x, b.x), std::max(a.y, b.y)}};
        }
        return call;
    };

    graphics->Begin(screenSize, {l.vertices.data(), l.vertexCount}, l.indices);
    if (l.maskCount > 0) graphics->BeginSheet(l.sheet);
    for (int number = 1; number <= l.maskCount; ++number) {
        const Lists::Mask& mask = l.MaskAt(number);
        if (!mask.isUsed && !mask.isUsedOutside) continue;
        // If mask 3 lies in mask 1, the shapes of 3 and then of 1 are drawn with the cut of 3,
        // each with the depth of its own mask.
        for (int shape = number; shape; shape = l.MaskAt(shape).inside)  // and those that it lies in
            for (const Lists::Batch& batch : l.MaskAt(shape).batches)
                graphics->DrawShape(callOf(batch), mask.cut, l.MaskAt(shape).cut.depth);
    }
    graphics->BeginPicture(background);
    for (const Lists::Batch& batch : l.batches) {
        const State& drawn = l.states[batch.state];
        Cut cut = drawn.mask ? l.MaskAt(drawn.mask).cut : Cut();
        cut.outside = drawn.outsideMask;
        graphics->Draw(callOf(batch), cut);
    }
    graphics->End();

    // Read before the lists are cleared. Quads count those of masks too, batches only those of the
    // picture itself.
    last = {l.vertexCount / 4, l.batches.size()};
    l.Clear();
    // A new number makes each texture enter the emptied list again at its next use; with the old
    // one it would keep a place that no longer holds.
    number = ++picturesMade;
    SetWithin({});
}

Image Renderer::Read() const { return graphics->Read(screenSize); }

}  // namespace engine
