/*
 * Lays a chain of beams in one shot: the locked target comes first, then the enemies found around
 * it, and each beam starts from whoever the one before it ended at.
 */
#include "game/fight/guns/lightning/ChainLightningController.h"

#include "game/fight/guns/lightning/LightningBeamController.h"
#include "game/fight/team/CharactorParameterBonus.h"

namespace game {

DESCRIBE(ChainLightningController) { AUTHORED(numNextTarget, radiusFindNextTarget); }

static void StrengthenLink(IBulletInfo& shot, int link) {
    const CharactorParameterBonus* host = shot.parameterBonusFromHost.get();
    if (!host || link == 0) return;
    // A bonus grows with the link, and a negative one counts as zero: a critical bonus of 5 adds 5
    // at link 1 and 10 at link 2.
    const auto grown = [link](float bonus) { return std::max(bonus, 0.0f) * static_cast<float>(link); };
    shot.SetRatioDamage(1 + grown(host->percentDamageBonusToNextTarget) / 100);
    shot.valueDetail.criticalChance += grown(host->criticalChanceBonusToNextTarget);
}

void ChainLightningController::FireBullet(int, int) {
    if (!HasTarget()) return;
    std::vector<Spawned<Object>> struck{targetLocked};
    std::vector<Object*> chain = FindTargetController::FindListEnemiesInArea(
        targetLocked->Position(), numNextTarget, radiusFindNextTarget, struck);
    // The search was told that the target is already struck, so it is put in front by hand to be
    // link 0.
    chain.insert(chain.begin(), targetLocked.Get());
    Object* last = &GetObject();
    for (int link = 0; Object * next : chain) {
        const Vec2 way = next->Position() - last->Position();
        LightningBeamController& beam =
            CreateBeam(last->Position(), AngleOf(way), way.Length(), parentOfBullet.Get());
        StrengthenLink(beam.bulletInfo, link++);
        beam.SetUpLightning(last, next);
        last = next;
    }
}

}  // namespace game
