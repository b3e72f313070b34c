#pragma once
// A window onto something larger. It follows the finger, glides on, and stretches a little past its ends,
// which can be asked for (pull to refresh). Its content is its child "content".
//
// One that scrolls up and down inside one that scrolls across, such as a list on one of several pages, shares
// each drag with it: both follow the finger until it has gone far enough in one direction, and from then on
// the one that scrolls that way has it alone. One that isn't `usable` follows none, and is moved by code
// only.

#include "engine/base/Event.h"
#include "engine/ui/Touchable.h"

namespace engine {

class Box;

class ScrollView : public Touchable {
    COMPONENT(ScrollView, Touchable)

  public:
    Event<> moved;
    Event<Vec2> pulledPastEnd;  // let go so many design pixels past the first (negative) or last end

    // 0 at the left and bottom, 1 at the right and top, as far as there is anything to scroll.
    Vec2 Normalised() const;
    void SetNormalised(Vec2 to);
    Vec2 Scrolled() const;  // design pixels from the content's left and top
    void Scroll(Vec2 to);
    // Brings something in the content to the top of the window, so many design pixels below it.
    void ShowAtTop(Box& inContent, float below = 0);
    void Stop() { speed = {}; }
    bool IsGliding() const { return speed != Vec2() || held; }
    Vec2 PastEnd() const;  // how far it is stretched now

    uint8_t TakesTouches() const override { return Presses | Drags; }
    void OnPress(const Touch&) override { Stop(); }
    // Elements in it that take drags themselves may hand them on.
    void OnDragStart(const Touch& touch) override;
    void OnDrag(const Touch& touch) override;
    void OnDragEnd(const Touch& touch) override;
    void OnFrame() override;
    void OnDisabled() override;
    void OnReturned() override { moved.EndLife(), pulledPastEnd.EndLife(); }

    bool across = false, up = true;
    bool elastic = true;
    float room = 0;     // design pixels above the content, in sight while something is shown there
    float shares = 50;  // design pixels that a finger goes before only one of two views follows it

  protected:
    virtual void BeginDrag();
    void Follow(const Touch& touch);
    virtual void EndDrag();
    virtual void Abandon();  // the finger means another view, or there is nothing to drag any more

    Ref<Box> content;
    Vec2 speed;  // design pixels a second
    bool held = false;

  private:
    struct Ends {
        Vec2 lowest, highest;  // of the content's offset
    };
    Ends Limits() const;
    void Place(Vec2 offset);
    ScrollView* ViewAround() const;
    void DecideBetween(const Touch& touch);

    Ref<ScrollView> around;  // follows the same finger
    bool isDecided = false;
};

}  // namespace engine
