#pragma once
// What can be seen in an interface and fills its element's box: images and labels. The interface draws them
// in the order of their tree, together with whatever else lies in a canvas: sprites, particles, whole
// figures.

#include "engine/draw/Drawn.h"
#include "engine/ui/Box.h"

namespace engine {

class Graphic : public Drawn {
    COMPONENT(Graphic, Drawn)

  public:
    // The size that it has by itself, for groups that arrange it.
    virtual Needs AsksFor(Axis) const {
        return {LayoutSource::noWish, LayoutSource::noWish, LayoutSource::noWish};
    }
    void OnEnabled() override;
    void OnDisabled() override;

    Color color;
    bool catchesTouches = false;  // fingers do not reach what lies below it

  protected:
    Box& GetBox() const { return GetObject().Get<Box>(); }
    void SizeChanged() const;
};

}  // namespace engine
