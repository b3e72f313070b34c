/*
 * Switches its object off when a finger goes down outside it, and listens only while enabled.
 */
#include "game/ui/widgets/ClickOutSideUnActive.h"

#include "engine/input/Input.h"
#include "engine/ui/Interface.h"

namespace game {

DESCRIBE(ClickOutSideUnActive) {}

void ClickOutSideUnActive::OnEnabled() {
    World::Current().Get<Input>().fingerDown.Add(this, [this](const Finger& finger) {
        // Where there is nothing under the finger, that counts as outside too.
        const Object* touched = Interface::Current().Under(Interface::PlaceOf(finger));
        if (!touched || !touched->IsWithin(GetObject())) GetObject().SetActive(false);
    });
}

void ClickOutSideUnActive::OnDisabled() { World::Current().Get<Input>().fingerDown.Remove(this); }

}  // namespace game
