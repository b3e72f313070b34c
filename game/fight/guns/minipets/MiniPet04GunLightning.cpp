/*
 * Keeps lightning stretched between two moving objects and strikes the enemies that it touches.
 * Install hands over the shot and the two ends. From then on each step redraws the strands between
 * the ends' present positions and, if it may, casts along the same segment for enemies. A memory
 * of who was struck, and when, limits how often one enemy is hurt. Once either end is gone or
 * inactive, the object returns itself.
 */
#include "game/fight/guns/minipets/MiniPet04GunLightning.h"

#include "engine/contact/Contacts.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/guns/lightning/LightningController.h"
#include "game/fight/run/CheckLogicGamePlay.h"

namespace game {

DESCRIBE(MiniPet04GunLightning) { AUTHORED(effects, numberOfVextrex, rangeRandom, secondsBetweenStrikes); }

void MiniPet04GunLightning::Install(const IBulletInfo& shot, Object& from, Object& to) {
    bulletInfo.Init(shot, this);
    bulletInfo.canPenetrated = true;
    start = &from;
    end = &to;
}

void MiniPet04GunLightning::OnStep() {
    if (!start || !end || !start->IsActive() || !end->IsActive()) return GetObject().Return();
    const bool lasts = secondsBetweenStrikes > 0;
    const Vec2 from = start->Position(), to = end->Position();
    constexpr float fullyJagged = 3;  // units long
    // With rangeRandom 0.22, ends 1.5 units apart give a stray of 0.11; from 3 units on it is the
    // full 0.22.
    const float stray = rangeRandom * Clamp01(Distance(from, to) / fullyJagged);
    GetObject().ForEachBelow<Line>(
        [&](Line& strand) { LayLightning(strand, from, to, numberOfVextrex, stray); });
    // One that lasts rests while its gun does; others are on their way, as any shot.
    if (!lasts || (bulletInfo.whichGun && CheckLogicGamePlay::CanAttack(*bulletInfo.whichGun))) Strike();
}

void MiniPet04GunLightning::Strike() {
    static const LayerMask enemies = LayerMask::Only(Layers::Named("Enemy"));
    // One cast yields 16 hits at most, and only the first `count` entries are filled.
    std::array<Contacts::Hit, 16> found;
    const double now = World::Current().time.now;
    const size_t count =
        World::Current().Get<Contacts>().CastAll(start->Position(), end->Position(), enemies, found);
    for (const Contacts::Hit& hit : std::span(found).first(count)) {
        auto* enemy = hit.collider->FindOwner<IEnemyController>();
        if (!enemy || !enemy->canBeDamaged) continue;
        auto last = std::ranges::find_if(
            hitMemory, [&](const Memory& one) { return one.struck == &enemy->GetObject(); });
        // With secondsBetweenStrikes at 0.5, an enemy struck at 10.0 is passed over at 10.3 and
        // struck again at 10.5, which becomes its new time. With 0, one entry spares it until the
        // memory is cleared.
        if (last == hitMemory.end())
            hitMemory.push_back({&enemy->GetObject(), now});
        else if (secondsBetweenStrikes <= 0 || now - last->at < secondsBetweenStrikes)
            continue;
        else
            last->at = now;
        IBulletInfo strike = bulletInfo;  // each rolls for itself, and isn't stronger for those before it
        enemy->SetUpHit(strike, hit.point);
        if (!start || !end) return;  // the hit has ended it
    }
}

void MiniPet04GunLightning::OnReturned() {
    // The object is used again, and enemies remembered from this flight would be spared in the
    // next.
    hitMemory.clear();
    GetObject().ForEachBelow<Line>([](Line& strand) { strand.points.clear(); });
    bulletInfo.ResetData();
}

}  // namespace game
