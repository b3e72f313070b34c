/*
 * Shows the flash and plays the sound of a hit, and makes a shot critical with an explosion of its
 * own. Both kinds of flash pass through Show(), which first asks the world's Flashes for room, so
 * a crowded spot gets neither picture nor sound.
 */
#include "game/combat/HitEffects.h"

#include <array>

#include "engine/particles/Particles.h"
#include "game/combat/EffectManager.h"
#include "game/combat/ExplosionController.h"
#include "game/core/AudioManager.h"

namespace game {

// Where a flash has just flared up, another one would only hide whom it strikes.
class Flashes : public Module {
  public:
    explicit Flashes(World&) {}

    // Asks and books in one: when it returns true, the place is already taken, so call it only for
    // a flash that will be shown.
    bool HasRoom(Vec2 at) {
        constexpr float apart = 0.35f;
        constexpr double pause = 0.1;
        const double now = World::Current().time.now;
        for (const Flash& flash : latest)
            if (now < flash.at + pause && Distance(flash.position, at) < apart) return false;
        // Overwrites the oldest entry: the 25th flash lands in slot 24 % 24 = 0. More than 24
        // within the pause would push out some that still count.
        latest[next++ % latest.size()] = {at, now};
        return true;
    }

  private:
    struct Flash {
        Vec2 position;
        // Before any time of the world, so an unused slot never blocks: at time 0, 0 < -1 + 0.1 is
        // false.
        double at = -1;
    };
    std::array<Flash, 24> latest;
    size_t next = 0;
};

static void Show(TemplateRef effect, const char* sound, const Object* target, Vec2 posOfHit, float scatter) {
    if (!effect || (!target && IsNoHit(posOfHit))) return;
    // The target's own position goes before the point of the hit, which is needed only without a
    // target.
    const Vec2 place = target ? target->Position() : posOfHit;
    if (!World::Current().Get<Flashes>().HasRoom(place)) return;
    Random& random = World::Current().Get<Particles>().random;
    const Vec2 offset{random.Between(-scatter, scatter), random.Between(-scatter, scatter)};
    AudioManager::PlaySound(sound);
    EffectManager::CreateEffect(effect, place + offset);
}

void HitEffects::Hit(const Object* target, Vec2 posOfHit) const {
    Show(effectHit, "hit", target, posOfHit, 0.1f);
}
void HitEffects::Critical(const Object* target, Vec2 posOfHit) const {
    Show(effectCritical, "critical", target, posOfHit, 0);
}

void HitEffects::Explode(IBulletInfo& shot, Object* target, Vec2 posOfHit) const {
    // Must precede the explosion, which takes its data from this shot. It also applies when there
    // is no point of hit and thus no explosion.
    shot.SetCritical();
    if (IsNoHit(posOfHit)) return;
    ExplosionController* explosion = ExplosionManager::CreateExplosion(explosionBonus, posOfHit, &shot);
    if (explosion && target && explosion->CanFollowTarget()) explosion->SetUpFollow(*target);
}

}  // namespace game
