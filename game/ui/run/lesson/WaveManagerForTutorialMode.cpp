/*
 * Sets the strength and the gun drops of the lesson's run, then fills the pools for its waves and
 * companions before Install's routine ends.
 */
#include "game/ui/run/lesson/WaveManagerForTutorialMode.h"

#include "engine/base/Log.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/TeamPower.h"
#include "game/fight/run/waves/PoolNeeds.h"
#include "game/ui/run/lesson/GamePlayTutorialController.h"

namespace game {

DESCRIBE(WaveManagerForTutorialMode) { AUTHORED(lesson); }

Routine WaveManagerForTutorialMode::Prepare() {
    GamePlayManager& run = *GamePlayManager::Current();
    totalTeamPower = TeamPower::Total(run);
    SetLevels(0);
    // Without a configuration the chests keep the drops they have.
    if (const GunItemDrops* drops = Rules().GetDropRateConfig(0)) run.magicChests.gunItems = *drops;

    const auto waves = lesson->Waves();
    // An empty lesson is only logged; the companions are still made.
    if (waves.empty()) LogError("the lesson has no waves");
    PoolNeeds needs;
    for (const WavePatternInfo* wave : waves) needs.AddPattern(*wave);
    needs.AddCompanions();
    co_await needs.Fill();
}

}  // namespace game
