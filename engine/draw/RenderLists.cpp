/*
 * Turns what was recorded for a picture into batches, each of which becomes one draw call.
 * Finish() sorts the items, leaves out what is covered, joins neighbours into batches, and then
 * places the masks that the batches need on the sheet. Items refer to corners, states and textures
 * by number, so all of these must stay as they are until the picture is drawn. Steps build on each
 * other: hiding relies on the sorted order, and masks are placed only once it is known how they
 * are used.
 */
#include "engine/draw/RenderLists.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/draw/pictures/Texture.h"

namespace engine {

namespace {

// Sorts by key and keeps the order of equals: one pass for each byte in which the keys differ.
template <class Item>
void SortByKey(std::vector<Item>& items, std::vector<Item>& spare) {
    // All eight bytes are counted in one go, which works because sorting changes the order of the
    // items but not how often a byte occurs.
    std::array<std::array<uint32_t, 256>, 8> counts{};
    for (const Item& item : items)
        for (size_t byte = 0; byte < 8; ++byte) ++counts[byte][item.key >> byte * 8 & 0xff];
    spare.resize(items.size());
    for (size_t byte = 0; byte < 8; ++byte) {
        auto& count = counts[byte];
        // A byte that is the same everywhere would move nothing, so its pass is skipped.
        if (items.empty() || count[items[0].key >> byte * 8 & 0xff] == items.size()) continue;
        uint32_t start = 0;
        // Turns counts into the places where each value begins: 3, 0, 2 becomes 0, 3, 3.
        for (uint32_t& c : count) start += std::exchange(c, start);
        for (const Item& item : items) spare[count[item.key >> byte * 8 & 0xff]++] = item;
        items.swap(spare);
    }
}

Rect Shared(const Rect& a, const Rect& b) {
    const Vec2 min{std::max(a.min.x, b.min.x), std::max(a.min.y, b.min.y)};
    // Rectangles that don't meet give one of size 0, never a negative one: 0 to 10 and 20 to 30
    // give 20 to 20.
    return {min, {std::max(min.x, std::min(a.max.x, b.max.x)), std::max(min.y, std::min(a.max.y, b.max.y))}};
}

}  // namespace

void Renderer::Lists::Clear() {
    // Only the count goes back; the corners' memory is kept for the next picture.
    vertexCount = 0;
    items.clear();
    states.clear();
    textures.clear();
    maskCount = openMask = 0;
}

void Renderer::Lists::Finish(const View* views, Vec2 screen) {
    indices.clear();
    batches.clear();
    SortByKey(items, spare);
    LeaveOutHidden(views, screen);
    for (const Item& item : items) Add(item, batches, views);

    // Done after hiding, so a mask whose contents are all covered takes no room on the sheet.
    // PlaceMask() needs to know already whether the mask is used from outside.
    for (const Batch& batch : batches) {
        const State& drawn = states[batch.state];
        if (drawn.mask)
            (drawn.outsideMask ? MaskAt(drawn.mask).isUsedOutside : MaskAt(drawn.mask).isUsed) = true;
    }
    // By rising number, as PlaceMask() reads the cut of the mask around: that one must have the
    // smaller number.
    for (int mask = 1; mask <= maskCount; ++mask) {
        MaskAt(mask).batches.clear();
        for (const Item& item : MaskAt(mask).items) Add(item, MaskAt(mask).batches, views);
        PlaceMask(mask, views, screen);
    }
    sheet = {};
    // The sheet grows from 256 to 512, 1024 and 2048 at full sharpness; only then are the shapes
    // drawn smaller, by half each time.
    while (!FitMasks())
        if (sheet.side < Graphics::largestSheet)
            sheet.side *= 2;
        else
            sheet.scale /= 2;
}

bool Renderer::Lists::IsOpaque(const Item& item, const Vertex* quad) const {
    const State& state = states[item.state];
    // A clip or mask may cut holes, so such an item never counts as covering.
    if (state.clip || state.mask) return false;
    // The top byte is alpha. Flash and grey needn't be looked at, since they don't change how
    // opaque the result is.
    for (int i = 0; i < 4; ++i)
        if (quad[i].color >> 24 != 255) return false;
    return std::ranges::any_of(textures[item.texture]->opaque, [&](const Rect& part) {  // whose y points down
        return quad[0].uv.x >= part.min.x && quad[2].uv.x <= part.max.x && quad[0].uv.y <= part.min.y &&
               quad[2].uv.y >= part.max.y;
    });
}

// What is covered of an upright picture isn't drawn either, but for a pixel: no seam may open there. Its edge
// of two corners goes a share of the way to the opposite one.
static void MoveEdge(Vertex& left, Vertex& right, const Vertex& opposite, float share) {
    // Where v differs along the edge, the picture lies turned in its texture, and moving v would
    // pull it out of place. Otherwise place and v move by the same share, so the picture is cut
    // and not squeezed.
    if (share <= 0 || left.uv.y != right.uv.y) return;
    for (Vertex* corner : {&left, &right}) {
        corner->place.y += (opposite.place.y - corner->place.y) * share;
        corner->uv.y += (opposite.uv.y - corner->uv.y) * share;
    }
}

void Renderer::Lists::LeaveOutHidden(const View* views, Vec2 screen) {
    float bottom = 0, top = 0;  // of what is covered from one side of the screen to the other, in pixels
    // From the front to the back, so that the band holds only what lies on top of the current
    // item. Just one band is kept, across the full width of the screen.
    for (size_t i = items.size(); i-- > 0;) {
        Item& item = items[i];
        const bool mayCover = !textures[item.texture]->opaque.empty();
        // Nothing is covered yet and this item can't cover anything either, so the look at its
        // corners is saved.
        if (top <= bottom && !mayCover) continue;
        const Affine toScreen = views[states[item.state].camera].ToScreen();
        bool isSeen = false;
        for (uint32_t quad = item.firstQuad; quad < item.firstQuad + item.count; ++quad) {
            Vertex* const v = &vertices[quad * size_t{4}];
            const Vec2 low = toScreen * v[0].place, high = toScreen * v[2].place;
            // Turned or slanted quads, and those upside down, count as seen and cover nothing, as
            // the comparison below is of heights only.
            const bool isUpright = toScreen.b == 0 && low.y < high.y && v[0].place.y == v[1].place.y &&
                                   v[2].place.y == v[3].place.y && v[0].place.x == v[3].place.x &&
                                   v[1].place.x == v[2].place.x;
            if (!isUpright) {
                isSeen = true;
                continue;
            }
            const float from = std::max(low.y, 0.0f), to = std::min(high.y, screen.y);
            if (from >= bottom && to <= top) continue;
            isSeen = true;
            // Kept before the band grows, or a quad would be cut away by itself.
            const float coveredFrom = bottom, coveredTo = top;  // by others
            if (mayCover && std::min(low.x, high.x) <= 0 && std::max(low.x, high.x) >= screen.x &&
                IsOpaque(item, v)) {
                constexpr float touching = 0.01f;
                // A quad that touches the band extends it: 0 to 100 and 100 to 250 give 0 to 250.
                // One apart from it replaces it only when taller, as two bands can't be
                // remembered.
                if (from <= top + touching && to >= bottom - touching && top > bottom)
                    bottom = std::min(bottom, from), top = std::max(top, to);
                else if (to - from > top - bottom)
                    bottom = from, top = to;
            }
            // With a quad from 50 to 250 and a cover up to 150.6, its lower edge goes to 149, a
            // share of 99 / 200. A cover across its middle cuts nothing, since the quad would fall
            // into two.
            if (from >= coveredFrom && from < coveredTo)
                MoveEdge(v[0], v[1], v[2], (std::floor(coveredTo) - 1 - low.y) / (high.y - low.y));
            else if (to <= coveredTo && to > coveredFrom)
                MoveEdge(v[2], v[3], v[0], (high.y - std::ceil(coveredFrom) - 1) / (high.y - low.y));
        }
        // Marked now and erased together after the loop, which still goes by index. An item stays
        // whole when even one of its quads is seen.
        if (!isSeen) item.count = 0;
    }
    std::erase_if(items, [](const Item& item) { return item.count == 0; });
}

void Renderer::Lists::ExpectTextures(const View* views, Vec2 screen) {
    std::vector<bool> isSeen(textures.size());
    for (size_t i = 0; i < textures.size(); ++i) {
        textures[i]->Expect();  // several at once, while the first that is seen is waited for
        isSeen[i] = textures[i]->IsHere();
    }
    // Items are dropped only if their texture isn't here yet and no item using it can be seen, so
    // nothing waits for a picture that wouldn't show.
    for (const Item& item : items)
        if (!isSeen[item.texture]) isSeen[item.texture] = IsSeen(item, views, screen);
    std::erase_if(items, [&](const Item& item) { return !isSeen[item.texture]; });
}

bool Renderer::Lists::IsSeen(const Item& item, const View* views, Vec2 screen) const {
    const std::span quads(&vertices[item.firstQuad * size_t{4}], item.count * size_t{4});
    // The shift drops the top byte of `mix`, the grey, which shows nothing by itself. Colour and
    // flash both at 0 add nothing and cover nothing.
    if (std::ranges::all_of(quads, [](const Vertex& v) { return v.color == 0 && v.mix << 8 == 0; }))
        return false;
    const State& state = states[item.state];
    const Affine toScreen = views[state.camera].ToScreen();
    const Rect bounds = BoundsOf(item, toScreen);
    if (!bounds.Overlaps({{}, screen})) return false;
    if (!state.clip) return true;
    // A view may mirror, so the corners are sorted again after the transform.
    const Vec2 a = toScreen * state.clip->min, b = toScreen * state.clip->max;
    return bounds.Overlaps(
        {{std::min(a.x, b.x), std::min(a.y, b.y)}, {std::max(a.x, b.x), std::max(a.y, b.y)}});
}

Rect Renderer::Lists::BoundsOf(const Item& item, const Affine& toScreen) const {
    constexpr float nowhere = 1e9f;
    // Starts inside out, so the first corner sets both ends.
    Rect bounds{{nowhere, nowhere}, {-nowhere, -nowhere}};
    for (uint32_t i = item.firstQuad * 4; i < (item.firstQuad + item.count) * 4; ++i) {
        const Vec2 place = toScreen * vertices[i].place;
        bounds.min = {std::min(bounds.min.x, place.x), std::min(bounds.min.y, place.y)};
        bounds.max = {std::max(bounds.max.x, place.x), std::max(bounds.max.y, place.y)};
    }
    return bounds;
}

bool Renderer::Lists::IsRound(const Texture& texture, const Vertex* quad) const {
    return std::ranges::any_of(texture.round, [quad](const Rect& part) {
        // Only the whole round part will do, since the corners are cut at fixed shares of the
        // quad. The colours must agree because AddWithoutCorners() copies them instead of
        // blending.
        return quad[0].uv == part.min && quad[2].uv == part.max && quad[0].color == quad[2].color;
    });
}

// An eighth of the pixels of light and moons would be filled with nothing.
void Renderer::Lists::AddWithoutCorners(const Vertex* quad) {
    // A copy, because `quad` points into `vertices`, which may move when it is enlarged below.
    const std::array<Vertex, 4> whole{quad[0], quad[1], quad[2], quad[3]};
    const auto first = static_cast<uint32_t>(vertexCount);
    vertexCount += 8;
    if (vertexCount > vertices.size()) vertices.resize(vertexCount * 2);
    // Two corners on each edge, near either end of it: 0 and 1 lie between the old corners 0 and
    // 1, then 2 and 3 between 1 and 2. They inherit the texture's slot, which Add() has set
    // before.
    for (uint32_t i = 0; i < 8; ++i) {
        const Vertex &from = whole[i / 2], &to = whole[(i / 2 + 1) % 4];
        const float share = i % 2 ? 1 - Texture::emptyCorner : Texture::emptyCorner;
        Vertex& corner = vertices[first + i] = from;
        corner.place = Lerp(from.place, to.place, share);
        corner.uv = Lerp(from.uv, to.uv, share);
    }
    // A fan of six triangles around the first corner, 18 indices instead of 6.
    for (uint32_t i = 2; i < 8; ++i)
        for (const uint32_t corner : {0u, i - 1, i}) indices.push_back(first + corner);
}

void Renderer::Lists::Add(const Item& item, std::vector<Batch>& to, const View* views) {
    // Each further texture is looked up for every pixel of a batch, which only pays while that costs less
    // than another call.
    constexpr float pixelsWorthACall = 40000;
    Texture* texture = textures[item.texture];
    // Only the last batch may be joined: going further back would change what lies on top, and the
    // batch's indices would no longer be in one piece.
    Batch* batch = to.empty() || to.back().state != item.state ? nullptr : &to.back();
    uint32_t slot = 0;
    if (batch) {
        while (slot < batch->textureCount && batch->textures[slot] != texture) ++slot;
        // A texture already in the batch always joins it. A new one joins a batch of 30000 pixels,
        // but after 40000 or with eight textures it begins another.
        if (slot == batch->textureCount &&
            (slot == Graphics::texturesAtOnce || batch->pixels >= pixelsWorthACall))
            batch = nullptr;
    }
    if (!batch) {
        batch =
            &to.emplace_back(Batch{.state = item.state, .firstIndex = static_cast<uint32_t>(indices.size())});
        slot = 0;
    }
    if (slot == batch->textureCount) batch->textures[batch->textureCount++] = texture;

    constexpr float pixelsWorthCorners = 10000;
    const float pixelsPerUnit = views[states[item.state].camera].PixelsPerUnit();
    const size_t start = indices.size();
    for (uint32_t first = item.firstQuad * 4, end = first + item.count * 4; first < end; first += 4) {
        // Fetched anew for each quad, since AddWithoutCorners() may have moved the corners in
        // memory.
        Vertex* v = &vertices[first];
        for (int i = 0; i < 4; ++i) v[i].texture = slot;
        // Half the cross product of the diagonals holds for turned quads too: 2 by 3 gives 12 / 2
        // = 6.
        const float area = std::abs(Cross(v[2].place - v[0].place, v[3].place - v[1].place)) / 2,
                    pixels = area * pixelsPerUnit * pixelsPerUnit;
        batch->pixels += pixels;
        if (pixels > pixelsWorthCorners && IsRound(*texture, v))
            AddWithoutCorners(v);
        else
            for (const uint32_t corner : {0u, 1u, 2u, 2u, 3u, 0u}) indices.push_back(first + corner);
    }
    // Taken from the difference, as quads may add 6 or 18 indices.
    batch->count += static_cast<uint32_t>(indices.size() - start);
}

// Where a mask's shape is on the screen, and those that it lies in are as well.
void Renderer::Lists::PlaceMask(int number, const View* views, Vec2 screen) {
    Mask& mask = MaskAt(number);
    constexpr float nowhere = 1e9f;
    Rect bounds{{nowhere, nowhere}, {-nowhere, -nowhere}};
    for (const Item& item : mask.items) {
        const Rect part = BoundsOf(item, views[states[item.state].camera].ToScreen());
        bounds.min = {std::min(bounds.min.x, part.min.x), std::min(bounds.min.y, part.min.y)};
        bounds.max = {std::max(bounds.max.x, part.max.x), std::max(bounds.max.y, part.max.y)};
    }
    // Whole pixels, with one around the shape where it is nowhere any more.
    bounds = {{std::floor(bounds.min.x) - 1, std::floor(bounds.min.y) - 1},
              {std::ceil(bounds.max.x) + 1, std::ceil(bounds.max.y) + 1}};
    // Mask numbers begin at 1, so 0 means that there is none around.
    const Cut* around = mask.inside ? &MaskAt(mask.inside).cut : nullptr;
    const Rect room = around ? around->screen : Rect{{}, screen};
    // Beyond the known pixels every shape reads as 0. Outside a lone mask that is right, but
    // inside another one the outer shape would read as 0 as well and hide everything, so the whole
    // room of the outer one is needed.
    mask.cut = {.screen = around && mask.isUsedOutside ? room : Shared(bounds, room),
                .depth = around ? around->depth + 1 : 1};
}

// Side by side on the sheet; false when it is too small.
bool Renderer::Lists::FitMasks() {
    Vec2 next;
    float rowHeight = 0;
    const auto side = static_cast<float>(sheet.side);
    for (int number = 1; number <= maskCount; ++number) {
        Mask& mask = MaskAt(number);
        if (!mask.isUsed && !mask.isUsedOutside) continue;
        // One pixel more in each direction makes up for rounding the place up below.
        const Vec2 size = mask.cut.screen.Size() * sheet.scale + Vec2(1, 1);
        // Starts a new row above the tallest of this one. On a side of 256, two masks of 120 by 80
        // stand at 0 and 121, and a third goes to the next row at 82.
        if (next.x + size.x > side) next = {0, next.y + std::exchange(rowHeight, 0.0f)};
        if (size.x > side || next.y + size.y > side) return false;
        mask.cut.sheet = {std::ceil(next.x), std::ceil(next.y)};
        next.x = mask.cut.sheet.x + size.x;
        rowHeight = std::max(rowHeight, size.y + 1);
    }
    return true;
}

}  // namespace engine
