#pragma once
// The part of the engine that keeps interfaces in order: it lays out what has changed before each picture,
// draws the elements in the order of their tree, and leads fingers to them.

#include <vector>

#include "engine/base/Event.h"

#include "engine/scene/World.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Touches.h"

namespace engine {

class Interface final : public Module {
  public:
    explicit Interface(World& world);

    void Add(Canvas& canvas);
    // For whoever needs the sizes that a change just made will give.
    static void LayOutNow(Box& anyBox);

    // The uppermost element that fingers meet at a place of the world; null for none.
    Object* Under(Vec2 place) const;

    Touches touches;

    // The screen and the part of it that nothing covers, in design pixels from its lower left.
    void SetScreen(Vec2 size, Rect safe);
    Vec2 ScreenSize() const { return screenSize; }
    Rect SafeArea() const { return safeArea; }
    Event<> safeAreaChanged;

  private:
    void LayOut();
    void Fit(Canvas& canvas);

    Vec2 screenSize;
    Rect safeArea;
    std::vector<Ref<Canvas>> canvases;  // lowest first
};

}  // namespace engine
