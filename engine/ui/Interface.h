#pragma once
// The part of the engine that keeps interfaces in order: it lays out what has changed before each picture.
// Touches and drawing of the elements go through it too.

#include "engine/scene/World.h"
#include "engine/ui/Box.h"

namespace engine {

class Interface final : public Module {
  public:
    explicit Interface(World& world);

    // The outermost boxes: each is a canvas of its own.
    void Add(Box& root) { roots.push_back(&root); }
    // For whoever needs the sizes that a change just made will give.
    static void LayOutNow(Box& anyBox);

  private:
    void LayOut();
    std::vector<Ref<Box>> roots;
};

}  // namespace engine
