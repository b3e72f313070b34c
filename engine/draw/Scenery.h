#pragma once
// Draws what the scene holds: every enabled Drawn, group by group, cut by the sprite masks. Of two in the
// same place, the one that was enabled later is on top.

#include <cstdint>
#include <vector>

#include "engine/scene/World.h"

namespace engine {

class Camera;
class DrawGroup;
class Drawn;
class Renderer;
class SpriteMask;
struct DrawOrder;

class Scenery final : public Module {
  public:
    explicit Scenery(World& world);

    void Add(Drawn& drawn);
    void Remove(Drawn& drawn);
    void Add(SpriteMask& mask) { masks.push_back(&mask); }
    void Remove(SpriteMask& mask) { std::erase(masks, &mask); }

    Ref<Camera> camera;  // the one enabled last

    void GroupsChanged() { ++groupsVersion; }  // everybody looks for theirs again

    // The mask made of all sprite masks that reach there; 0 for none. For sprites that are cut by them.
    int MaskAt(Renderer& renderer, const DrawOrder& order);

  private:
    void Draw(Renderer& renderer);
    DrawGroup* GroupOf(Drawn& drawn) const;
    void Prepare(DrawGroup& group, Renderer& renderer);

    std::vector<Drawn*> all;  // null where one left
    std::vector<SpriteMask*> masks;
    struct Union {
        uint64_t members;  // a bit for each of the masks
        int outer;         // the mask that it lies in
        int mask;
    };
    std::vector<Union> unions;  // of this picture
    uint16_t groupsTogether = 0;
    uint32_t groupsVersion = 1;
};

}  // namespace engine
