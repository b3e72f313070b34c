/*
 * Fires the present volley through the gun's emitters and shares one strength among its shots.
 * Present picks the volley by state and level, SetBulletInfo turns its power and weights into a
 * damage ratio for each emitter, and Fire aims and triggers the emitters shot by shot. The ratios
 * belong to one volley, so they must be worked out again when it changes.
 */
#include "game/guns/particles/VolleyGunController.h"

#include "engine/draw/pictures/Pictures.h"
#include "game/catalogue/Terms.h"

namespace game {

DESCRIBE(VolleyGunController) {
    AUTHORED(levels, superVolley, secondsOfSuperLevel, weights, volleysPerSecond, dualGap);
}

const VolleyGunController::Volley& VolleyGunController::Present() const {
    // Without levels there is no valid range to clamp to, so the gun gets a volley without shots.
    static const Volley none;
    if (shotState == ShotState::SUPER_LEVEL) return superVolley;
    return levels.empty() ? none : levels[std::clamp(currentLevel, 0, TotalNormalLevel() - 1)];
}

float VolleyGunController::SetUpSuperLevel() {
    SetInfoAgain();
    return secondsOfSuperLevel;
}

void VolleyGunController::Fire() {
    const auto fire = [this](const Shot& shot, float side) {
        const auto& barrels = Barrels();
        ParticleEmitter& kind =
            barrels[std::clamp(shot.kind, 0, static_cast<int>(barrels.size()) - 1)]->Emitter();
        // Shots of one kind share an emitter, so its angle and position are set again before it
        // emits.
        kind.GetObject().SetLocalAngle(shot.angle * side);
        for (const float beside : {-0.5f, 0.5f}) {
            // A dualGap of 0.2 puts the pair at -0.1 and 0.1.
            const float away = isDual ? beside * dualGap : 0;
            kind.GetObject().SetLocalPosition({shot.at.x * side + away, shot.at.y});
            kind.Emit();
            if (!isDual) break;
        }
    };
    for (const Shot& shot : Present().shots) {
        fire(shot, 1);
        if (shot.mirrored) fire(shot, -1);
    }
}

// ---- strength

float VolleyGunController::SecondsBetweenShots() const {
    // With a rhythm of 4 and an attack speed of 2, the delay is halved; inRhythm in SetBulletInfo
    // then halves the damage, which keeps the strength over time.
    const float faster =
        volleysPerSecond > 0 ? volleysPerSecond / std::max(Basic(GunValue::attackSpeed), 0.01f) : 1;
    return TimeDelayToShot() / faster;
}

float VolleyGunController::WeightOf(const Shot& shot) const {
    const auto kind = static_cast<size_t>(std::max(shot.kind, 0));
    return (kind < weights.size() ? weights[kind] : 1) * (shot.mirrored ? 2 : 1);
}

void VolleyGunController::SetBulletInfo() {
    GunParticleController::SetBulletInfo();
    float total = 0;
    for (const Shot& shot : Present().shots) total += WeightOf(shot);
    const float inRhythm = volleysPerSecond > 0 ? Basic(GunValue::attackSpeed) / volleysPerSecond : 1;
    shotOfKind.resize(Barrels().size());
    for (size_t kind = 0; kind < shotOfKind.size(); ++kind) {
        Barrels()[kind]->gunIndex = static_cast<int>(kind);
        shotOfKind[kind].Init(myBulletInfo);
        // This weight is for one particle, while total counts mirrored shots twice. With weights 1
        // and 3, a mirrored shot of kind 0 and a plain one of kind 1 make 5: the ratios are 0.2
        // and 0.6, and 0.2 * 2 + 0.6 is the whole power.
        shotOfKind[kind].SetRatioDamage(Present().power * inRhythm *
                                        WeightOf({.kind = static_cast<int>(kind)}) / std::max(total, 0.01f));
    }
}

// ---- looks

// Its kinds of shots keep their pictures, drawn in the element that they have now.
void VolleyGunController::RefreshCurrentBullet() {
    const std::string element = NameOf(CurrentElementOfBullet());
    for (const auto& barrel : Barrels()) {
        ParticleEmitter& emitter = barrel->Emitter();
        emitter.size = SizeOfBullet();
        emitter.trailColor = Looks().trail;
        if (Looks().effectHit) barrel->effects.effectHit = Looks().effectHit;
        if (!emitter.picture) continue;
        // Cuts off the former element, if there is one, so that names don't pile up as "a@b@c".
        const std::string drawing = emitter.picture->name.substr(0, emitter.picture->name.find('@'));
        const Picture* inElement = Pictures::Get().Find(drawing + "@" + element);
        emitter.picture = inElement ? inElement : Pictures::Get().Find(drawing);
    }
}

}  // namespace game
