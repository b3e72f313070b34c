/*
 * Answers a strike with a flash and its sound, or with a burst, and thins out the flashes when
 * many come together. Hit and Critical both go through Show, which asks the Flashes of the current
 * world for room; when that refuses, there is neither flash nor sound. Explode doesn't ask: it
 * marks the shot as critical and has a burst made from it.
 */
#include "game/fight/combat/effects/HitEffects.h"

#include <array>

#include "engine/particles/Particles.h"
#include "game/core/AudioManager.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/combat/effects/ExplosionController.h"

namespace game {

// Where a flash has just flared up, another one would only hide whom it strikes. Critical ones outshine the
// others. And more than `most` at once, or `mostSeen` in all, nobody can tell apart.
class Flashes : public Module {
  public:
    static constexpr size_t mostSeen = 24;

    explicit Flashes(World&) {}

    bool HasRoom(Vec2 at, bool isCritical) {
        constexpr float apart = 0.35f;
        constexpr int most = 4;
        constexpr double lasting = 0.25;
        int atOnce = 0;
        const double pause = isCritical ? 0.2 : 0.1, now = World::Current().time.now;
        // The slot to be written next holds the oldest flash. If even that one is younger than
        // 0.25 seconds, all 24 are still lit. Unused slots start at -1 and so never count.
        if (now < latest[next % mostSeen].at + lasting) return false;
        for (const Flash& flash : latest) {
            const bool isNear = Distance(flash.position, at) < apart;
            // A plain flash never holds back a critical one. After a critical one at 1.00, a plain
            // one nearby is refused at 1.05 but not at 1.12, and another critical one has to wait
            // until 1.20.
            if (isNear && now < flash.at + pause && flash.isCritical >= isCritical) return false;
            if (flash.at == now && ++atOnce == most) return false;
        }
        latest[next++ % mostSeen] = {at, now, isCritical};
        return true;
    }

  private:
    struct Flash {
        Vec2 position;
        double at = -1;
        bool isCritical = false;
    };
    std::array<Flash, mostSeen> latest;
    size_t next = 0;
};

static void Show(TemplateRef effect, bool isCritical, const Object* target, Vec2 posOfHit) {
    if (!effect || (!target && IsNoHit(posOfHit))) return;
    Vec2 place = target ? target->Position() : posOfHit;
    if (!World::Current().Get<Flashes>().HasRoom(place, isCritical)) return;
    Random& random = World::Current().Get<Particles>().random;
    // Scattered only after HasRoom has noted the place, so distances are measured between the hits
    // themselves.
    if (!isCritical) place += Vec2(random.Between(-0.1f, 0.1f), random.Between(-0.1f, 0.1f));
    AudioManager::PlaySound(isCritical ? "critical" : "hit");
    EffectManager::CreateEffect(effect, place);
}

void HitEffects::Preload() const {
    for (const TemplateRef flash : {effectHit, effectCritical})
        EffectManager::PreloadEffect(flash, Flashes::mostSeen);
}

void HitEffects::Hit(const Object* target, Vec2 posOfHit) const { Show(effectHit, false, target, posOfHit); }
void HitEffects::Critical(const Object* target, Vec2 posOfHit) const {
    Show(effectCritical, true, target, posOfHit);
}

void HitEffects::Explode(IBulletInfo& shot, Object* target, Vec2 posOfHit) const {
    // Before the burst is made, so that its copy of the shot is critical too, and even where
    // nothing bursts.
    shot.SetCritical();
    if (IsNoHit(posOfHit)) return;
    ExplosionController* explosion = ExplosionManager::CreateExplosion(explosionBonus, posOfHit, &shot);
    if (explosion && target && explosion->CanFollowTarget()) explosion->SetUpFollow(*target);
}

}  // namespace game
