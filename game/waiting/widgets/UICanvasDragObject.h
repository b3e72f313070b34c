#pragma once
// The layer above a screen on which a picture goes along with the finger that picked it up: an item or pet
// that is held for a moment. It is only seen; nothing can be dropped.
//
//     cell->longPressed.Set(this, [this] { UICanvasDragObject::PickUp(*icon); });

#include "engine/input/Input.h"
#include "engine/ui/ImageView.h"
#include "game/Game.h"

namespace game {

class UICanvasDragObject : public Component {
    COMPONENT(UICanvasDragObject, Component)
  public:
    static UICanvasDragObject* Instance();  // of the present scene; null where it has none
    static void PickUp(const ImageView& picture);

    // Where a finger is, in design pixels from the layer's middle.
    Vec2 GetPositionFromScreen(const Finger& finger) const;

    void OnCreated() override { picture->GetObject().SetActive(false); }
    void OnFrame() override;
    void OnDisabled() override { Drop(); }

  private:
    void Carry(const ImageView& shown);
    void Drop();

    Ref<ImageView> picture;
    int finger = -1;  // none
};

}  // namespace game
