/*
 * Prepares the tutorial's run from its authored lesson instead of drawing waves from a stage, and
 * has the pools filled before preparation ends.
 */
#include "game/run/lesson/WaveManagerForTutorialMode.h"

#include "engine/base/Log.h"
#include "game/run/GamePlayManager.h"
#include "game/run/TeamPower.h"
#include "game/run/lesson/GamePlayTutorialController.h"
#include "game/run/waves/PoolNeeds.h"

namespace game {

DESCRIBE(WaveManagerForTutorialMode) { AUTHORED(lesson); }

Routine WaveManagerForTutorialMode::Prepare() {
    GamePlayManager& run = *GamePlayManager::Current();
    totalTeamPower = TeamPower::Total(run);
    SetLevels(0);
    if (const GunItemDrops* drops = Rules().GetDropRateConfig(0)) run.magicChests.gunItems = *drops;

    const auto waves = lesson->Waves();
    // An empty lesson is only logged; the companions are still prepared.
    if (waves.empty()) LogError("the lesson has no waves");
    PoolNeeds needs;
    // All waves are gathered first, so that a single filling covers the whole lesson.
    for (const WavePatternInfo* wave : waves) needs.AddPattern(*wave);
    needs.AddCompanions();
    co_await needs.Fill();
}

}  // namespace game
