/*
 * Keeps a snapshot of an endless run in the save and pays it out later if the run was never
 * finished. Keep fills the single slot unfinishedRun, and a run that is over moves from there to
 * the list unpaidRuns. Pay posts the first of that list, and Receive gives the player what it
 * earned once the answer is there. The gameId ties a snapshot, its post and its answer together.
 */
#include "game/player/progress/runs/UnfinishedRun.h"

#include <algorithm>
#include <utility>

#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/events/EventsInGame.h"
#include "game/player/progress/league/BestTeam.h"
#include "game/player/progress/runs/PostedRun.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Wallet.h"

namespace game {

// The present one is over: it waits with the others.
static void PutWithTheOthers() {
    // The exchange leaves an empty record in the slot. A run with score 0 is dropped, which also
    // disposes of a slot that was empty already.
    UnfinishedRun last = std::exchange(GiftBoxes().unfinishedRun, {});
    if (last.score > 0) GiftBoxes().unpaidRuns.push_back(std::move(last));
}

void UnfinishedRun::Keep(const CollectionInfo& run, const std::string& gameId) {
    // Another id means that a new run has begun, so the old one is queued before the slot is
    // overwritten. The same id just replaces its earlier snapshot.
    if (GiftBoxes().unfinishedRun.gameId != gameId) PutWithTheOthers();
    GiftBoxes().unfinishedRun = {gameId,          run.Score(),           run.Gold(),
                                 run.numberOfEgg, run.numMonstersKilled, run.wordEventCollected};
    DataManager::MarkChanged();
}

void UnfinishedRun::Forget(const std::string& gameId) {
    // The run may be in the slot or already in the list, so both are cleared.
    if (GiftBoxes().unfinishedRun.gameId == gameId) GiftBoxes().unfinishedRun = {};
    std::erase_if(GiftBoxes().unpaidRuns,
                  [&gameId](const UnfinishedRun& run) { return run.gameId == gameId; });
}

static std::vector<WSRewardData> Receive(const std::string& gameId, const WSPostScoreResponse& answer) {
    DataManager& save = DataManager::Instance();
    const auto asked = std::ranges::find(GiftBoxes().unpaidRuns, gameId, &UnfinishedRun::gameId);
    if (asked == GiftBoxes().unpaidRuns.end()) return {};  // it was asked for twice
    // A copy, because Forget erases the element that was found. Forgetting it before anything is
    // given makes a second answer for the same id find nothing.
    const UnfinishedRun run = *asked;
    UnfinishedRun::Forget(gameId);
    std::vector<WSRewardData> found;
    if (run.gold > 0) found.emplace_back(ItemID::goldCollected, run.gold);
    if (answer.egg != ItemID::none) found.emplace_back(answer.egg, 1);
    std::vector<WSRewardData> brought = ReceiveReward(found);
    // This has to follow ReceiveReward, which must still see the gold as goldCollected.
    for (WSRewardData& reward : brought)  // whoever is shown it knows one kind of gold only
        if (reward.item && reward.item->infoId == ItemID::goldCollected) reward.item->infoId = ItemID::gold;
    if (save.lettersEvent) save.lettersEvent->SetWordItemCollected(run.letters);
    const auto ofBox = GiftBoxes().Count(run.beaten).rewards;
    brought.insert(brought.end(), ofBox.begin(), ofBox.end());
    save.bestScoreInWeek2 = std::max(save.bestScoreInWeek2, run.score);
    KeepBestTeam(run.score);
    DataManager::Save();
    return brought;
}

// Settles one run for each call: with three waiting, three successful calls are needed. The slot
// is queued first, so this belongs where no run is going on. After a failed reply the run stays in
// the list for the next call.
Request<std::vector<WSRewardData>> UnfinishedRun::Pay() {
    PutWithTheOthers();
    if (GiftBoxes().unpaidRuns.empty()) return std::vector<WSRewardData>();
    const UnfinishedRun& first = GiftBoxes().unpaidRuns.front();
    PostedRun run{.gameId = first.gameId};
    // The mode stays at its default, Endless. Letters and beaten monsters aren't posted, as
    // Receive takes them from the saved record.
    run.collectionInGame.SetScore(first.score);
    run.collectionInGame.SetGold(first.gold);
    run.collectionInGame.numberOfEgg = first.eggs;
    // The id is copied into the callback, since the list may have changed by the time the reply
    // comes.
    return WebserviceHelper::Current().postScore(run).Then(
        DataManager::Life(), [id = first.gameId](const WSReply<WSPostScoreResponse>& reply) {
            return reply ? Receive(id, reply.record) : std::vector<WSRewardData>();
        });
}

}  // namespace game
