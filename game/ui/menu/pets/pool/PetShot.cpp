/*
 * Fires a pet's shots in an endless routine for as long as that pet is shown. Show stops the old
 * routine, clears the shots and starts anew if the pet has a sprite.
 */
#include "game/ui/menu/pets/pool/PetShot.h"

#include <algorithm>

#include "engine/motion/Looks.h"
#include "engine/ui/Box.h"
#include "engine/ui/ImageView.h"
#include "game/catalogue/pets/IPetInfo.h"

namespace game {

DESCRIBE(PetShot) { AUTHORED(shots, resting); }

void PetShot::Show(const IPetInfo* pet) {
    // The same pet again, as after a refresh, doesn't interrupt its firing.
    if (pet == shown && (firing || !pet)) return;
    shown = pet;
    // Fire reads shown, which may now be null, so it must end here.
    firing.Stop();
    for (const auto& shot : shots) {
        KillTweens(*shot);
        shot->color.a = 0;
        shot->Show(pet ? pet->basicAttackSprite : nullptr);
    }
    if (pet && pet->basicAttackSprite) firing = StartRoutine(Fire());
}

Routine PetShot::Fire() {
    constexpr float way = 270, spread = 11;
    for (;;) {
        co_await Seconds(resting);
        const size_t count =
            std::clamp<size_t>(static_cast<size_t>(shown->mainStat.numerOfBulletEachShot), 1, shots.size());
        for (size_t i = 0; i < count; ++i) {
            // Fanned evenly around straight up: three shots get 11, 0 and -11 degrees.
            const float angle = spread * (static_cast<float>(count - 1) / 2 - static_cast<float>(i));
            Box& box = shots[i]->GetObject().Get<Box>();
            box.SetOffset({});
            shots[i]->GetObject().SetLocalAngle(angle);
            shots[i]->color.a = 1;
            SlideTo(box, Direction(angle) * way, 0.6f).Ease(Ease::Linear);
            // The fade ends with the flight, at 0.6 seconds.
            FadeTo(*shots[i], 0, 0.2f).Delay(0.4f);
        }
    }
}

}  // namespace game
