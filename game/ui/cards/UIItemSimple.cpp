/*
 * Shows a reward or plain picture in a tile of the given size, and dims it once received.
 */
#include "game/ui/cards/UIItemSimple.h"

#include "engine/ui/Box.h"
#include "engine/ui/Group.h"

namespace game {

DESCRIBE(UIItemSimple) { AUTHORED(face, receivedObject); }

void UIItemSimple::SetValue(const Picture* reward, int quantity, Vec2 size, const char* frame,
                            int starCount) {
    // Drops the old explanation, so SetInfomationToPopup must come after this call.
    shown = {};
    // The type only gives a framed picture the narrow margin; the frame itself is the caller's
    // choice.
    Show({.picture = reward,
          .iconType = IconType::PetFire,
          .frame = frame,
          .quantity = quantity,
          .stars = starCount},
         false);
    GetObject().Get<Box>().SetSize(size);
}

void UIItemSimple::SetReceived(bool received) {
    face->grey = received ? 0.8f : 0;
    face->opacity = received ? 0.7f : 1;
    receivedObject->SetActive(received);
}

}  // namespace game
