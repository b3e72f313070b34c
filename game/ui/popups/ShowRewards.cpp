/*
 * Presents a list of rewards, best first, until none is left. ShowRewards turns them into
 * PresentedRewards and gives them to HandOver, which opens a feast table for several and the
 * detail panel for a single one, each after the last is closed.
 */
#include "game/ui/popups/ShowRewards.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/GoodsCounter.h"
#include "game/ui/popups/FeastController.h"
#include "game/ui/popups/RewardDetailPanelController.h"

namespace game {

namespace {

using Rewards = std::vector<PresentedReward>;

std::vector<Hold> KeepBack(const Rewards& rewards) {
    std::vector<Hold> unseen;
    for (const PresentedReward& one : rewards)
        unseen.push_back(GoodsCounter::KeepBack(one.item, std::max(one.quantity, 1)));
    return unseen;
}

// The best of them comes first.
Routine HandOver(Rewards rewards, HandedOver by) {
    PopupManager& popups = PopupManager::Instance();
    while (!rewards.empty()) {
        // What hasn't been presented is held back while other popups finish, and let go just
        // before its own popup opens.
        std::vector<Hold> waiting = KeepBack(rewards);
        co_await popups.UntilCalm();
        waiting.clear();
        if (rewards.size() == 1) {
            auto& popup = popups.Open<RewardDetailPanelController>("ui/reward", rewards.front());
            co_await popup.UntilClosed();
            co_return;
        }
        const auto end =
            rewards.begin() + static_cast<ptrdiff_t>(std::min(rewards.size(), FeastController::most));
        auto& table = popups.Open<FeastController>("ui/feast", Rewards(rewards.begin(), end), by);
        rewards.erase(rewards.begin(), end);
        // The table has taken its share; the rest stays held back while it is open. One reward
        // more than fits makes a full table, then a single panel.
        waiting = KeepBack(rewards);
        co_await table.UntilClosed();
        by.letter.reset();
    }
}

}  // namespace

Routine ShowRewards(std::vector<WSRewardData> rewards, HandedOver by) {
    Rewards said;
    for (const WSRewardData& reward : Together(rewards)) {
        if (reward.Kind() == WSRewardData::RewardType::none) {
            LogError("a reward without anything in it can't be shown");
            continue;
        }
        said.push_back(PresentedReward::Of(reward, by.words));
        said.back().isHatched = by.isHatched;
    }
    PutBestFirst(said);
    // Runs on the PopupManager, so the presentation doesn't depend on the routine that awaits it.
    co_await PopupManager::Instance().StartRoutine(HandOver(std::move(said), std::move(by)));
}

Routine PopupManager::CreatePopupRewards(std::vector<WSRewardData> rewards) {
    return StartRoutine(ShowRewards(std::move(rewards)));
}

}  // namespace game
