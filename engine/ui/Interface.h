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

class Renderer;
struct Finger;

class Interface final : public Module {
  public:
    explicit Interface(World& world);
    static Interface& Current() { return World::Current().Get<Interface>(); }

    void Add(Canvas& canvas);
    // For whoever needs the sizes that a change just made will give.
    static void LayOutNow(Box& anyBox);

    static Vec2 PlaceOf(const Finger& finger);  // in the world, where elements have theirs

    // The uppermost element that fingers meet at a place of the world; null for none.
    Object* Under(Vec2 place) const;
    // The fingers that no element took are the game's.
    bool IsTaken(int finger) const { return touches.Holds(finger); }
    Touches touches;

    // The whole screen and the part of it that nothing covers, in design pixels from the middle of the
    // latter.
    const Rect& Screen() const { return screen; }
    const Rect& SafeArea() const { return safeArea; }
    void SetScreen(const Rect& whole, const Rect& safe);
    Event<> safeAreaChanged;

  private:
    friend class Canvas;
    void TakeFingers();
    void LayOut();
    void Fit(Canvas& canvas);
    void Draw(Renderer& renderer);

    std::vector<Ref<Canvas>> canvases;  // lowest first
    Rect screen, safeArea;
    uint32_t texts = 0;  // the version that its labels show
};

}  // namespace engine
