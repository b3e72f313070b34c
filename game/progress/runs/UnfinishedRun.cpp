/*
 * Keeps the result of a run in the save until the server has answered for it, then pays it out.
 * Keep writes it down, Pay posts it, and Receive hands out gold, the egg of the answer and the
 * gift boxes once a good reply is there. A score of 0 or less means that nothing waits to be paid.
 */
#include "game/progress/runs/UnfinishedRun.h"

#include <algorithm>
#include <utility>

#include "game/net/WebserviceHelper.h"
#include "game/progress/DailyRewards.h"
#include "game/progress/league/BestTeam.h"
#include "game/progress/runs/PostedRun.h"
#include "game/save/DataManager.h"
#include "game/save/Wallet.h"

namespace game {

static UnfinishedRun& Kept() { return DataManager::Instance().endlessModeRewardData->unfinishedRun; }

void UnfinishedRun::Keep(const CollectionInfo& run, const std::string& gameId) {
    // The values go in by position, so their order must match the fields of UnfinishedRun.
    Kept() = {gameId, run.Score(), run.Gold(), run.numberOfEgg, run.numMonstersKilled};
    DataManager::MarkChanged();
}

void UnfinishedRun::Forget() { Kept() = {}; }

static std::vector<WSRewardData> Receive(const WSPostScoreResponse& answer) {
    DataManager& save = DataManager::Instance();
    // Takes the run out of the save before anything is paid, so its gold cannot be paid a second
    // time. The Save at the end covers both the payment and the emptied place.
    const UnfinishedRun run = std::exchange(Kept(), {});
    std::vector<WSRewardData> found;
    if (run.gold > 0) found.emplace_back(ItemID::goldCollected, run.gold);
    if (answer.egg != ItemID::none) found.emplace_back(answer.egg, 1);
    std::vector<WSRewardData> brought = ReceiveReward(found);
    for (WSRewardData& reward : brought)  // whoever is shown it knows one kind of gold only
        if (reward.item && reward.item->infoId == ItemID::goldCollected) reward.item->infoId = ItemID::gold;
    // Added after the loop above, so the contents of the boxes keep their kinds.
    const auto ofBox = save.endlessModeRewardData->Count(run.beaten).rewards;
    brought.insert(brought.end(), ofBox.begin(), ofBox.end());
    save.bestScoreInWeek2 = std::max(save.bestScoreInWeek2, run.score);
    KeepBestTeam(run.score);
    DataManager::Save();
    return brought;
}

Request<std::vector<WSRewardData>> UnfinishedRun::Pay() {
    const UnfinishedRun& last = Kept();
    if (last.score <= 0) return std::vector<WSRewardData>();
    PostedRun run{.gameId = last.gameId};
    run.collectionInGame.SetScore(last.score);
    run.collectionInGame.SetGold(last.gold);
    run.collectionInGame.numberOfEgg = last.eggs;
    return WebserviceHelper::Current().postScore(run).Then(
        nullptr, [](const WSReply<WSPostScoreResponse>& reply) {
            // A failed reply leaves the run where it is, so that Pay can be called for it again.
            return reply ? Receive(reply.record) : std::vector<WSRewardData>();
        });
}

}  // namespace game
