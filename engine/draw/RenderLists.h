#pragma once
// What the renderer was given for one picture, and what becomes of it: batches, each one call to the graphics
// driver, in the order in which they are drawn. Only the renderer uses it.

#include <array>
#include <optional>
#include <vector>

#include "engine/draw/Graphics.h"
#include "engine/draw/Renderer.h"

namespace engine {

// Quads of one place, one state and one texture that follow each other.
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
    struct Batch {
        uint16_t state;
        uint16_t textureCount = 0;
        uint32_t firstIndex, count = 0;
        std::array<Texture*, Graphics::texturesAtOnce> textures = {};
        float pixels = 0;
    };
    struct Mask {
        int inside;  // the number of another; 0 for none
        std::vector<Item> items;
        std::vector<Batch> batches;
        bool isUsed = false, isUsedOutside = false;
        Cut cut;
    };

    std::vector<Vertex> vertices;
    size_t vertexCount = 0;
    std::vector<Item> items;
    std::vector<State> states;
    std::vector<Texture*> textures;
    std::vector<Mask> masks;  // the number of a mask is its place here, plus one
    int maskCount = 0, openMask = 0;
    uint16_t state = 0;  // the present one

    // Made of the above.
    std::vector<uint32_t> indices;
    std::vector<Batch> batches;
    Graphics::Sheet sheet;

    // Those that are still to be read. What would be drawn with them is left out while nobody could see it.
    void ExpectTextures(const View* views, Vec2 screen);

    Mask& MaskAt(int number) { return masks[static_cast<size_t>(number - 1)]; }
    void Finish(const View* views, Vec2 screen);
    void Clear();

  private:
    bool IsSeen(const Item& item, const View* views, Vec2 screen) const;
    Rect BoundsOf(const Item& item, const Affine& toScreen) const;  // pixels of the screen
    // Home's sky behind a page, say: a phone would fill these pixels for nobody.
    void LeaveOutHidden(const View* views, Vec2 screen);
    bool IsOpaque(const Item& item, const Vertex* quad) const;
    bool IsRound(const Texture& texture, const Vertex* quad) const;
    void AddWithoutCorners(const Vertex* quad);
    void Add(const Item& item, std::vector<Batch>& to, const View* views);
    void PlaceMask(int number, const View* views, Vec2 screen);
    bool FitMasks();

    std::vector<Item> spare;
};

}  // namespace engine
