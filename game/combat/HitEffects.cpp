#include "game/combat/HitEffects.h"

#include "engine/particles/Particles.h"
#include "game/combat/EffectManager.h"
#include "game/combat/ExplosionController.h"
#include "game/core/AudioManager.h"

namespace game {

// More flashes than that in one frame nobody can tell apart.
struct Flashes : Module {
    explicit Flashes(World&) {}
    static constexpr int most = 4;
    uint64_t frame = 0;
    int shown = 0;

    bool HasRoom() {
        const uint64_t now = World::Current().time.frame;
        if (std::exchange(frame, now) != now) shown = 0;
        return ++shown <= most;
    }
};

static void Show(TemplateRef effect, const char* sound, const Object* target, Vec2 posOfHit, float scatter) {
    if (!effect || (!target && IsNoHit(posOfHit)) || !World::Current().Get<Flashes>().HasRoom()) return;
    Random& random = World::Current().Get<Particles>().random;
    const Vec2 offset{random.Between(-scatter, scatter), random.Between(-scatter, scatter)};
    AudioManager::PlaySound(sound);
    EffectManager::CreateEffect(effect, (target ? target->Position() : posOfHit) + offset);
}

void HitEffects::Hit(const Object* target, Vec2 posOfHit) const {
    Show(effectHit, "hit", target, posOfHit, 0.1f);
}
void HitEffects::Critical(const Object* target, Vec2 posOfHit) const {
    Show(effectCritical, "critical", target, posOfHit, 0);
}

void HitEffects::Explode(IBulletInfo& shot, Object* target, Vec2 posOfHit) const {
    shot.SetCritical();
    if (IsNoHit(posOfHit)) return;
    ExplosionController* explosion = ExplosionManager::CreateExplosion(explosionBonus, posOfHit, &shot);
    if (explosion && target && explosion->CanFollowTarget()) explosion->SetUpFollow(*target);
}

}  // namespace game
