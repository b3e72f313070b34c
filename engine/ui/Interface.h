#pragma once
// The part of the engine that keeps interfaces in order: it lays out what has changed before each picture, draws the
// elements in the order of their tree, and leads fingers to them.

#include <vector>

#include "engine/scene/World.h"
#include "engine/ui/Box.h"
#include "engine/ui/Touches.h"

namespace engine {

class Canvas;

class Interface final : public Module {
  public:
    explicit Interface(World& world);

    void Add(Canvas& canvas);
    // For whoever needs the sizes that a change just made will give.
    static void LayOutNow(Box& anyBox);

    // The uppermost element that fingers meet at a place of the world; null for none.
    Object* Under(Vec2 place) const;

    Touches touches;
    Vec2 screenSize = {768, 1365};  // in design pixels, as the canvases see it
    Rect safeArea;                  // the part of it that nothing covers; empty for all
    Event<> safeAreaChanged;
    void SetScreen(Vec2 size, Rect safe);

  private:
    void LayOut();
    std::vector<Ref<Canvas>> canvases;  // lowest first
};

}  // namespace engine
