/*
 * Fades a fog sprite in or out over a cloud emitter, on an object that stays inactive until the
 * first Show.
 */
#include "game/combat/sky/CloudController.h"

#include "engine/motion/Looks.h"

namespace game {

DESCRIBE(CloudController) { AUTHORED(cloud, fog); }

void CloudController::OnCreated() { GetObject().SetActive(false); }

Routine CloudController::Show() {
    GetObject().SetActive(true);
    cloud->rate = cloudsPerSecond;
    fog->color.a = 0;
    co_await FadeTo(*fog, 1, seconds).Ease(Ease::Linear);
}

Routine CloudController::Hide() {
    // Only the emission stops here; the object stays active after the fade.
    cloud->rate = 0;
    fog->color.a = 1;
    co_await FadeTo(*fog, 0, seconds).Ease(Ease::Linear);
}

}  // namespace game
