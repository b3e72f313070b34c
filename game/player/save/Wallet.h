#pragma once
// What the player is given and what the player pays goes through here, and nobody else changes a balance.
// Whoever shows balances listens to GameEvent::OnBalanceChanged.
//
//     if (!ConsumeCash(price)) return AskForMore(price);
//     for (const WSRewardData& reward : ReceiveReward(today.rewards, today.isTaken))
//         co_await PopupManager::Instance().CreatePopupReward(reward);

#include <functional>
#include <vector>

#include "game/catalogue/PriceInfo.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/rewards/OpenReward.h"

namespace game {

// ---- paying

inline PriceInfo Gold(int amount) { return {.price = amount}; }
inline PriceInfo Diamonds(int amount) { return {.price = amount, .currency = PriceInfo::Currency::diamond}; }

int BalanceOf(PriceInfo::Currency currency);
bool IsFromBalance(PriceInfo::Currency currency);  // not paid by a video, with money or not at all
// Whoever sells for a video, for money or for nothing sees to that: of a balance it costs nothing.
bool CanBuyWithPrice(const PriceInfo& price);
// False, and nothing is taken, when there is not enough by now.
bool ConsumeCash(const PriceInfo& price);

// ---- being given something

// What came out of it all, to be shown one after the other.
struct Received : std::vector<WSRewardData> {
    enum class Answer { Given, TakenBefore, Empty };  // empty: there was nothing that can be given
    Answer answer = Answer::Given;
};

// Marks a gift as taken where it comes from; false when it was taken before, or can't be paid for.
using Taking = std::function<bool()>;

// Gives the player all of them and marks them as taken, in one save, before anybody shows them. Whatever a
// table can name is given here: eggs, trunks, chests and parcels are opened, perks unlocked, ships summoned,
// season points and soul stones counted. What can't be given is left out, with an error in the log; when that
// is all there was, nothing is taken.
Received ReceiveReward(const std::vector<WSRewardData>& rewards, const Taking& take = {},
                       Source from = Source::Gift);
Received ReceiveReward(const std::vector<WSRewardData>& rewards, bool& isTaken);

// By mail, where it waits for 99 days.
void SendReward(const WSRewardData& reward, MailDetail::MailType kind);
// The same with a letter for each egg, pet and piece of equipment.
void SendOneByOne(WSRewardData reward, MailDetail::MailType kind);

// What is in a pack of the shop: some of it at once, the rest by mail, with a letter for each egg, pet and
// piece of equipment.
struct Parcel {
    std::vector<WSRewardData> rewards, letters;
    int CountOf(ItemID item) const;  // in both
};
Received ReceiveParcel(const Parcel& parcel, const Taking& take = {});

}  // namespace game
