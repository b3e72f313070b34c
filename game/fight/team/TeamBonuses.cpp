/*
 * Takes one percentage of each kind from the bonus records of the team's ships and pets, then
 * registers callbacks that add gold, score and pet experience to the run's collectionInfo. The
 * percentages are worked out once, during Install, and captured by value, while the basic amounts
 * are read when a callback runs. So the records must be filled before Install; later changes to
 * them don't reach these callbacks.
 */
#include "game/fight/team/TeamBonuses.h"

#include <numeric>

#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/PlayerManager.h"
#include "game/fight/team/SquadController.h"
#include "game/player/progress/events/EventInGameData.h"
#include "game/player/save/PlayerData.h"

namespace game {

// Upwards, where five decimals still show a difference.
static int PercentOf(float percent, int of) {
    // Rounding to five decimals first drops float noise that would cost a whole unit: 2.2f percent
    // of 500 is about 11.0000002, which gives 11 and not 12. A true 1.25 still becomes 2.
    const double exact = static_cast<double>(percent) * of / 100;
    return static_cast<int>(std::ceil(std::round(exact * 1e5) / 1e5));
}

void TeamBonuses::Install(const PlayerManager& team) {
    GamePlayManager& run = *GamePlayManager::Current();
    std::vector<const CharactorParameterBonus*> members;
    for (const auto& ship : team.squad->listMountInterChange) members.push_back(ship->parameterBonus.get());
    for (const auto& pet : team.petControllers) members.push_back(pet->parameterBonus.get());
    // Bonuses of 10 and 15 give 15 where canSetInterChange is set and 25 elsewhere. As best starts
    // at 0, a negative bonus can't pull it below that.
    const auto total = [&](float CharactorParameterBonus::* bonus) {
        float sum = 0, best = 0;
        for (const CharactorParameterBonus* member : members) {
            sum += member->*bonus;
            best = std::max(best, member->*bonus);
        }
        return run.Rules().canSetInterChange ? best : sum;
    };

    const float gold = total(&CharactorParameterBonus::percentGoldCollectedBonus);
    run.callbackManager.callbackBonusGold.Add(&team, [gold] {
        CollectionInfo& info = GamePlayManager::Current()->collectionInfo;
        // Both extras are shares of basicGold, so neither compounds the other. With 105 basic gold
        // the perk is 31, as the cast cuts off the half.
        info.equipmentBonusGold = PercentOf(gold, info.basicGold);
        const bool hasPerk = GamePlayManager::Plays(GamePlayMode::Endless) && Player().hasGoldSeasonPerk;
        const int perk = hasPerk ? static_cast<int>(0.3f * static_cast<float>(info.basicGold)) : 0;
        info.SetGold(info.Gold() + info.equipmentBonusGold + perk);
    });

    const float score = total(&CharactorParameterBonus::percentScoreCollectedBonus);
    run.callbackManager.callbackBonusScore.Add(&team, [score] {
        CollectionInfo& info = GamePlayManager::Current()->collectionInfo;
        info.bonusScore += PercentOf(score, info.basicScore);
    });

    // This comes from the current ship's pet record, not from the members above. A negative event
    // bonus counts as 0.
    const float exp = (run.Ship() ? run.Ship()->petParameterBonus.percentExpBonus : 0) +
                      (run.plan.event ? std::max(run.plan.event->percentPetExpBonus, 0.0f) : 0);
    run.callbackManager.callbackBonusExpToPet.Add(&team, [exp] {
        CollectionInfo& info = GamePlayManager::Current()->collectionInfo;
        info.exp += PercentOf(exp, info.basicExp);
    });

    if (!run.waveManager) return;
    run.waveManager->percentDecreaseMagicalChestCountdown =
        total(&CharactorParameterBonus::percentDecreaseMagicalChestCountdown);
    run.waveManager->percentValueDropEggEarly = total(&CharactorParameterBonus::percentValueDropEggEarly);
}

}  // namespace game
