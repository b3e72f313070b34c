#include "engine/draw/Renderer.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/draw/Graphics.h"
#include "engine/draw/Texture.h"
#include "engine/input/Window.h"

namespace engine {

namespace {

Renderer* current = nullptr;
uint32_t picturesMade = 0;  // by any renderer: textures remember the number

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

// Sorts by key and keeps the order of equals: one pass for each byte in which the keys differ.
template <class Item>
void SortByKey(std::vector<Item>& items, std::vector<Item>& spare) {
    std::array<std::array<uint32_t, 256>, 8> counts{};
    for (const Item& item : items)
        for (size_t byte = 0; byte < 8; ++byte) ++counts[byte][item.key >> byte * 8 & 0xff];
    spare.resize(items.size());
    for (size_t byte = 0; byte < 8; ++byte) {
        auto& count = counts[byte];
        if (items.empty() || count[items[0].key >> byte * 8 & 0xff] == items.size()) continue;
        uint32_t start = 0;
        for (uint32_t& c : count) start += std::exchange(c, start);
        for (const Item& item : items) spare[count[item.key >> byte * 8 & 0xff]++] = item;
        items.swap(spare);
    }
}

}  // namespace

// Quads of one place, one state and one set of textures that follow each other.
struct Renderer::Item {
    uint64_t key;
    uint32_t firstQuad, count;
    uint16_t state, texture;

    bool Continues(const Item& other) const {
        return key == other.key && state == other.state && texture == other.texture &&
               firstQuad == other.firstQuad + other.count;
    }
};

struct Renderer::State {
    Camera camera;
    bool outsideMask;
    int mask;
    std::optional<Rect> clip;
    bool operator==(const State&) const = default;
};

struct Renderer::Lists {
    struct Mask {
        int inside;
        std::vector<Item> items;
    };
    std::vector<Vertex> vertices;
    size_t vertexCount = 0;
    std::vector<Item> items, spare;
    std::vector<State> states;
    std::vector<Texture*> textures;
    std::vector<Mask> masks;  // the number of a mask is its place here, plus one
    int maskCount = 0, openMask = 0;
    std::vector<uint32_t> indices;
    uint16_t state = 0;

    struct Batch {
        uint16_t state;
        uint16_t textureCount = 0;
        int mask;  // 0, or the mask that it is the shape of
        uint32_t firstIndex, count = 0;
        std::array<Texture*, Graphics::texturesAtOnce> textures = {};
        float pixels = 0;
    };
    std::vector<Batch> batches;

    // Whether a further texture may join a batch. Each one is looked up for every pixel of it, which only
    // pays while that costs less than another call.
    static bool TakesTexture(const Batch& batch) {
        constexpr float pixelsWorthACall = 40000;
        return batch.textureCount < Graphics::texturesAtOnce && batch.pixels < pixelsWorthACall;
    }

    void AddToBatches(const Item& item, int mask, float pixelsPerUnit) {
        Texture* texture = textures[item.texture];
        Batch* batch = batches.empty() ? nullptr : &batches.back();
        if (batch && (batch->state != item.state || batch->mask != mask)) batch = nullptr;
        uint32_t slot = 0;
        if (batch) {
            while (slot < batch->textureCount && batch->textures[slot] != texture) ++slot;
            if (slot == batch->textureCount && !TakesTexture(*batch)) batch = nullptr;
        }
        if (!batch) {
            batches.push_back(
                {.state = item.state, .mask = mask, .firstIndex = static_cast<uint32_t>(indices.size())});
            batch = &batches.back();
            slot = 0;
        }
        if (slot == batch->textureCount) batch->textures[batch->textureCount++] = texture;

        const size_t start = indices.size();
        indices.resize(start + item.count * size_t{6});
        uint32_t* index = &indices[start];
        float area = 0;
        for (uint32_t first = item.firstQuad * 4, end = first + item.count * 4; first < end; first += 4) {
            for (const uint32_t corner : {0u, 1u, 2u, 2u, 3u, 0u}) *index++ = first + corner;
            Vertex* v = &vertices[first];
            for (int i = 0; i < 4; ++i) v[i].texture = slot;
            area += std::abs(Cross(v[2].place - v[0].place, v[3].place - v[1].place)) / 2;
        }
        batch->pixels += area * pixelsPerUnit * pixelsPerUnit;
        batch->count += item.count * 6;
    }
};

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

Renderer::~Renderer() { current = nullptr; }

Renderer* Renderer::Current() { return current; }

void Renderer::Fit() {
    screenSize = window.Size();
    for (View& view : views) view.screen = view.insideSafeArea ? window.SafeArea() : Rect{{}, screenSize};
}

void Renderer::SetWithin(const Within& to) {
    within = to;
    const State state{within.camera, within.outsideMask, within.mask, within.clip};
    const auto found = std::ranges::find(lists->states, state);
    lists->state = static_cast<uint16_t>(found - lists->states.begin());
    if (found == lists->states.end()) lists->states.push_back(state);
}

uint32_t Renderer::Tint(const Color& c, float additive) const {
    const float alpha = c.a * within.opacity;
    return Pack(c.r * alpha, c.g * alpha, c.b * alpha, alpha * (1 - additive));
}

Vertex* Renderer::Add(Texture& texture, size_t count, const DrawOrder& order) {
    if (texture.frame != number) {
        texture.frame = number;
        texture.number = static_cast<uint32_t>(lists->textures.size());
        lists->textures.push_back(&texture);
    }
    const size_t first = lists->vertexCount;
    lists->vertexCount += count * 4;
    if (lists->vertexCount > lists->vertices.size())
        lists->vertices.resize(std::max(lists->vertexCount, lists->vertices.size() * 2));

    const Item item{KeyOf(within.camera, order), static_cast<uint32_t>(first / 4),
                    static_cast<uint32_t>(count), lists->state, static_cast<uint16_t>(texture.number)};
    auto& items =
        lists->openMask ? lists->masks[static_cast<size_t>(lists->openMask - 1)].items : lists->items;
    if (!items.empty() && item.Continues(items.back()))
        items.back().count += item.count;
    else
        items.push_back(item);
    return &lists->vertices[first];
}

std::span<Vertex> Renderer::Quads(Texture& texture, size_t count, const DrawOrder& order,
                                  const Shade& shade) {
    if (count == 0) return {};
    Vertex* vertices = Add(texture, count, order);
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
    const auto tipAt = [&](float eighths) {
        constexpr Vec2 corners[] = {{0, 1},   {1, 1},  {1, 0},  {1, -1}, {0, -1},
                                    {-1, -1}, {-1, 0}, {-1, 1}, {0, 1}};
        const auto before = static_cast<size_t>(eighths);
        if (static_cast<float>(before) == eighths) return corners[before];
        const Vec2 hand = Direction(-eighths * 45);
        return hand / std::max(std::abs(hand.x), std::abs(hand.y));
    };
    const auto pieces = static_cast<size_t>(std::ceil(turn));
    Vertex* v = Quads(*picture.texture, pieces, order, shade).data();
    for (size_t i = 0; i < pieces; ++i) {
        const Vec2 from = tipAt(static_cast<float>(i)), to = tipAt(std::min(static_cast<float>(i + 1), turn));
        for (const Vec2 tip : {Vec2(), from, to, to}) {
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

int Renderer::BeginMask(int insideMask) {
    const auto number = static_cast<size_t>(lists->maskCount++);
    if (number == lists->masks.size()) lists->masks.emplace_back();
    lists->masks[number].inside = insideMask;
    lists->masks[number].items.clear();
    return lists->openMask = lists->maskCount;
}

void Renderer::EndMask() { lists->openMask = 0; }

void Renderer::Finish() {
    Lists& l = *lists;
    SortByKey(l.items, l.spare);
    l.indices.clear();
    l.batches.clear();
    Fit();
    const auto add = [&](const Item& item, int mask) {
        l.AddToBatches(item, mask, views[l.states[item.state].camera].PixelsPerUnit());
    };
    for (int mask = 1; mask <= l.maskCount; ++mask)
        for (const Item& item : l.masks[static_cast<size_t>(mask - 1)].items) add(item, mask);
    const size_t maskBatches = l.batches.size();
    for (const Item& item : l.items) add(item, 0);

    graphics->Begin(screenSize, background, {l.vertices.data(), l.vertexCount}, l.indices);
    const auto draw = [&](const Lists::Batch& batch, int maskLevel) {
        const State& state = l.states[batch.state];
        std::optional<Rect> clip;
        const Affine toScreen = views[state.camera].ToScreen();
        if (state.clip) {
            const Vec2 a = toScreen * state.clip->min, b = toScreen * state.clip->max;
            clip = {{std::min(a.x, b.x), std::min(a.y, b.y)}, {std::max(a.x, b.x), std::max(a.y, b.y)}};
        }
        graphics->Draw(toScreen, clip, {batch.textures.data(), batch.textureCount}, batch.firstIndex,
                       batch.count, maskLevel);
    };

    int drawnMask = 0;
    // Draws the shape of a mask, and of those that it lies in, into the stencil; answers how many there are.
    const auto drawMask = [&](auto&& self, int mask) -> int {
        if (mask == 0) {
            graphics->ClearMasks();
            return 0;
        }
        const int level = self(self, l.masks[static_cast<size_t>(mask - 1)].inside) + 1;
        for (size_t i = 0; i < maskBatches; ++i)
            if (l.batches[i].mask == mask) draw(l.batches[i], level);
        return level;
    };
    int level = 0;
    for (size_t i = maskBatches; i < l.batches.size(); ++i) {
        const State& state = l.states[l.batches[i].state];
        if (state.mask != 0 && state.mask != drawnMask) {
            level = drawMask(drawMask, state.mask);
            drawnMask = state.mask;
        }
        graphics->Test(state.mask == 0 ? Graphics::everywhere : state.outsideMask ? level - 1 : level);
        draw(l.batches[i], 0);
    }
    graphics->End();

    last = {l.vertexCount / 4, l.batches.size()};
    l.vertexCount = 0;
    l.items.clear();
    l.states.clear();
    l.textures.clear();
    l.maskCount = l.openMask = 0;
    number = ++picturesMade;
    SetWithin({});
}

Image Renderer::Read() const { return graphics->Read(screenSize); }

}  // namespace engine
