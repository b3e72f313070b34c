/*
 * Flashes, shakes and scales a ship through the DrawGroups below its object. Flash sets a colour
 * at once and lets it fade to a resting one: clear light, or the shadow tint for a ship shown as a
 * shadow. Grow, Glow and Rise build on it, and Rise calls show between its last beat and the
 * closing burst.
 */
#include "game/ui/menu/ships/harbour/ShipEffects.h"

#include "engine/draw/DrawGroup.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "game/core/AudioManager.h"
#include "game/core/Names.h"

namespace game {

DESCRIBE(ShipEffects) { AUTHORED(grown, risen); }

void ShipEffects::Play(const char* clip) {
    GetObject().ForEachBelow<Animator>([clip](Animator& animator) {
        if (animator.GetObject().tag == Symbol("Player")) animator.Play(clip);
    });
}

static constexpr Color light{1, 0.98f, 0.85f, 1}, shadow{0.3f, 0.22f, 0.62f, 0.84f};

void ShipEffects::ShowAsShadow(const Object& above, bool isShadow) {
    above.ForEachBelow<DrawGroup>(
        [isShadow](DrawGroup& look) { look.flash = isShadow ? shadow : light.WithAlpha(0); });
}

void ShipEffects::Flash(float strength, float seconds, bool isShadow) {
    const Color rest = isShadow ? shadow : light.WithAlpha(0);
    GetObject().ForEachBelow<DrawGroup>([&](DrawGroup& look) {
        look.flash = Lerp(rest, light, strength);
        ChangeTo(look, member<&DrawGroup::flash>, rest, seconds).RealTime();
    });
}

void ShipEffects::Grow() {
    grown->Create(&GetObject()).SetLocalPosition({});
    Flash(0.7f, 0.4f);
}

void ShipEffects::Glow() {
    Flash(0.9f, 0.5f);
    PunchScale(*this, {0.18f, 0.18f}, 0.4f, 1, 0);
}

Routine ShipEffects::Rise(std::function<void()> show, bool isShadow) {
    constexpr int beats = 10;
    Object& light = risen->Create(&GetObject());
    light.SetLocalPosition({});
    // Index 0 also pushes the former first child to index 1, which the beats below shake.
    light.SetSiblingIndex(0);  // behind the ship
    for (int beat = 1; beat <= beats; ++beat) {
        const float strength = static_cast<float>(beat) / beats;
        AudioManager::PlaySound("soundGiftBoxCharge");
        ShakeMove(GetObject().Child(1), Vec2(5, 5) * strength, 0.2f);
        // The square makes the light gather late: beat 5 of 10 gives 0.25, beat 10 gives 1.
        Flash(strength * strength, 0.3f, isShadow);
        co_await Seconds(0.2);
    }
    AudioManager::PlaySound("sfxMountEvolution");
    show();
    Grow();
    // Without isShadow this fades to clear light, so the ship leaves its shadow here.
    Flash(1, 0.6f);
    Play("takeOff");
    co_await Seconds(0.2);
}

}  // namespace game
