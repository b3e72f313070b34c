/*
 * Closes a run's books in steps that share run.collectionInfo. SetDataEndGame splits score and
 * gold into basic values and bonuses; HandleAfterSubmitScore pays them once the score is answered
 * and passes on to the mode's own handler, which keeps the result. TakeAlong adds gold found after
 * the record was completed, and can come before or after the answer: it compares the run with the
 * kept copy and pays just the difference. A demo ship's run ends in FinishTrial instead, without
 * gold or rewards.
 */
#include "game/fight/run/end/UtilitiesForGamePlayManager.h"

#include <algorithm>
#include <cmath>

#include "game/catalogue/GameInformation.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/RunProgress.h"
#include "game/fight/run/end/EndlessResults.h"
#include "game/fight/run/end/MapResults.h"
#include "game/fight/run/end/RunResults.h"
#include "game/fight/team/IMountCallbackManager.h"
#include "game/fight/team/PlayerManager.h"
#include "game/fight/team/SquadController.h"
#include "game/player/progress/events/EventsInGame.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"

namespace game {

// Grows ever slower: a thousand points are worth a thousand, a million thirty times as much.
static int BasicExpOf(int score) {
    // The root of 10 * 1000 is 100, times 10 gives 1000; a million gives 31623. The product is
    // made in 64 bits, as ten times a score above 214 million would overflow an int.
    return static_cast<int>(std::ceil(std::sqrt(static_cast<float>(int64_t{10} * score)) * 10));
}

// What was found, and what team and perks add to it.
static void CountGold(GamePlayManager& run, int found) {
    if (found < 1) return;
    // The basic gold is set before the callback, so that bonuses start from the new sum. TakeAlong
    // comes here again for the same run, so the callback must bear being raised more than once.
    run.collectionInfo.basicGold = found;
    run.collectionInfo.SetGold(found);
    run.callbackManager.callbackBonusGold();
}

static void TeachPets(const GamePlayManager& run) {
    // The perk counts in Endless alone; in other modes the pets learn the plain exp.
    const bool hasPerk = run.plan.mode == GamePlayMode::Endless && Player().hasDoublePetEXPPerk;
    const float multiplier = hasPerk ? GameInformation::Instance().petEXPIncreaseMultiplier : 1;
    // The fraction is dropped: with a multiplier of 1.5, 1001 exp become 1501.
    const auto exp = static_cast<int64_t>(multiplier * static_cast<float>(run.collectionInfo.exp));
    for (const auto& pet : {OwnPets().CurrentPetOnLeftDetail(), OwnPets().CurrentPetOnRightDetail()})
        if (pet) pet->AddExp(exp);
}

void UtilitiesForGamePlayManager::SetDataEndGame(GamePlayManager& run) {
    CollectionInfo& info = run.collectionInfo;
    CallbackInGamePlay& callbacks = run.callbackManager;
    const GamePlayModeInfo& rules = run.Rules();

    // Noted before TeachPets can raise them, for reports that tell the pets as they entered the
    // run.
    if (rules.canSummonMyPets && !run.playerManager->formation.empty()) {
        const SquadData& first = run.playerManager->formation[0];
        if (first.leftPet.detail) info.petOnLeft = {first.leftPet.detail->level, first.leftPet.detail->exp};
        if (first.rightPet.detail)
            info.petOnRight = {first.rightPet.detail->level, first.rightPet.detail->exp};
    }
    if (info.Score() > 0) {
        // The basic score is kept apart first, and exp is reckoned from it, so the team's score
        // bonus brings no exp through BasicExpOf. The bonus is read after the callback, which has
        // its chance to fill it: 1000 and a bonus of 200 make 1200.
        info.basicScore = info.Score();
        info.exp = info.basicExp = BasicExpOf(info.Score());
        RaiseOnce(callbacks.callbackBonusScore);
        info.isScoreFinal = false;  // what the team adds counts wherever the score does
        info.SetScore(info.basicScore + info.bonusScore);
        info.isScoreFinal = true;
        if (rules.canAddExpToPets) RaiseOnce(callbacks.callbackBonusExpToPet);
    }
    CountGold(run, info.Gold());
    info.isFullEgg = !Nests().CanAddEgg();
    const auto& partner = run.playerManager->squad->partnerInfo;
    if (rules.canSummonPartner && partner) info.requestFriend = partner->fbID;
    if (rules.canAddMissionStatitics) info.typeMonstersKilled = GenerateListMonsterKilled(run);
}

std::vector<TypeEnemy> UtilitiesForGamePlayManager::GenerateListMonsterKilled(const GamePlayManager& run) {
    std::vector<TypeEnemy> kinds;
    // Both ends of the range count, and a kind with a count of zero is left out.
    for (const auto& [kind, count] : run.collectionInfo.numKilledOfType)
        if (count > 0 && kind >= Monster(1) && kind <= Monster(51)) kinds.push_back(kind);
    return kinds;
}

// Nothing of it is the player's but what the pets have learnt, and the offer of that ship.
static void FinishTrial(GamePlayManager& run, const WSPostScoreResponse& response) {
    DataManager& save = DataManager::Instance();
    if (run.Rules().canAddExpToPets && run.collectionInfo.exp > 0) TeachPets(run);
    // Taken whether the trial was won or lost, unlike in the story.
    save.promptIap = response.promptIap;
    RunResults::Keep(run, response);
    // Saved here because HandleAfterSubmitScore returns with this call and does not reach its own
    // save.
    DataManager::Save();
}

void UtilitiesForGamePlayManager::HandleAfterSubmitScore(GamePlayManager& run,
                                                         const WSPostScoreResponse& response) {
    DataManager& save = DataManager::Instance();
    CollectionInfo& info = run.collectionInfo;
    // Stands before the way out for demo ships, so trials count among today's runs too.
    ++save.todayGamePlayCount;
    if (run.plan.isDemoShip) return FinishTrial(run, response);
    if (run.Rules().canAddExpToPets && info.exp > 0) TeachPets(run);
    if (const auto& word = save.lettersEvent;
        word && run.plan.event && run.plan.event->HaveEventCollectWord())
        word->SetWordItemCollected(info.wordEventCollected);
    // Set before the mode's handler runs, so that the copy it keeps has them. Only a higher score
    // is a best one: 5000 against 5000 is not.
    info.highScore = response.highScore;
    info.hasBestScore = response.highScore < info.Score() && !response.isDayEnded;
    if (info.Score() > 0) ReceiveReward({{ItemID::goldCollected, info.Gold()}});
    switch (run.plan.mode) {
        case GamePlayMode::Endless:
        case GamePlayMode::Tutorial:
            HandleAfterSubmitScoreOnEndlessMode(run, response);
            break;
        case GamePlayMode::StoryMode:
            HandleAfterSubmitScoreOnStoryMode(run, response);
            break;
        case GamePlayMode::TowerOfTrials:
            HandleAfterSubmitScoreOnDungeonTowerOfTrials(run, response);
            break;
        case GamePlayMode::ShipDungeon:
            HandleAfterSubmitScoreOnDungeonMode(run, response);
            break;
        // Every mode not named above is handled as a dungeon event.
        default:
            HandleAfterSubmitScoreOnDungeonEvent(run, response);
    }
    CountRun(run);
    // Comes last, so that pets, gold, progress and counts reach the save together.
    DataManager::Save();
}

void UtilitiesForGamePlayManager::TakeAlong(GamePlayManager& run, int goldBefore) {
    CollectionInfo& info = run.collectionInfo;
    // Bonuses are reckoned anew on the basic gold plus the find. With a basic 100, a total of 120
    // when the record was completed and 125 now, the sum is 100 + 125 - 120 = 105, so the old
    // bonus of 20 earns no bonus itself.
    CountGold(run, info.basicGold + info.Gold() - goldBefore);
    const auto result = RunResults::Last();
    if (!result || run.plan.isDemoShip) return;  // the answer is still to come, and brings all of it
    CollectionInfo& paid = result->gamePlayCollectInfo;
    if (const int more = info.Gold() - paid.Gold(); more > 0 && info.Score() > 0)
        ReceiveReward({{ItemID::goldCollected, more}});
    // The letters must only ever grow at the end: with "AB" paid and "ABC" now, "C" is handed
    // over.
    if (const auto& word = DataManager::Instance().lettersEvent;
        word && run.plan.event && run.plan.event->HaveEventCollectWord())
        word->SetWordItemCollected(info.wordEventCollected.substr(paid.wordEventCollected.size()));
    // From here on all of it counts as paid, so another call would pay only what is newer.
    paid = info;
}

}  // namespace game
