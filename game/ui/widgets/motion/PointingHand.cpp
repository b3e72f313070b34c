/*
 * Keeps a list of the enabled hands in the World and shows the most urgent by opacity alone, so
 * that a hidden hand stays enabled and can take over in a later frame. OnDisabled must take a hand
 * out, as the list holds plain pointers.
 */
#include "game/ui/widgets/motion/PointingHand.h"

#include <algorithm>
#include <vector>

#include "engine/scene/World.h"
#include "engine/ui/Group.h"
#include "game/shell/dialogues/DialogueManager.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

DESCRIBE(PointingHand) { AUTHORED(urgency); }

namespace {

struct Hands : Module {
    explicit Hands(World&) {}
    std::vector<PointingHand*> shown;
};

std::vector<PointingHand*>& Shown() { return World::Current().Get<Hands>().shown; }

}  // namespace

void PointingHand::OnEnabled() {
    Shown().push_back(this);
    GetObject().Get<Group>().opacity = 0;  // until all that are there have come
}

void PointingHand::OnDisabled() { std::erase(Shown(), this); }

void PointingHand::OnLateFrame() {
    // The first of equals wins: of urgencies 1, 3 and 3 the second hand points. The list holds at
    // least this hand since OnEnabled, so there is something to dereference.
    const PointingHand* const first = *std::ranges::max_element(Shown(), {}, &PointingHand::urgency);
    const bool isCovered =
        DialogueManager::Instance().IsShowing() || !PopupManager::Instance().PopupsActive().empty();
    GetObject().Get<Group>().opacity = first == this && !isCovered ? 1.0f : 0.0f;
}

}  // namespace game
