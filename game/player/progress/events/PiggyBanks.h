#pragma once
// Banks that fill with diamonds and are opened with money, and the first diamond packs, which count double.

#include <algorithm>
#include <string_view>
#include <vector>

#include "engine/scene/World.h"
#include "game/player/progress/events/IEventData.h"
#include "game/player/save/PlayerData.h"

namespace game {

struct PiggyConfigData {
    int level = 0;
    int diamondLimit = 0;
    int percentOfDiamondSaved = 0;  // of those that the player spends
    float multiplyValue = 0;        // how much more than usual they are worth
    std::string iapPackId;
    int vipPoint = 0;
    FIELDS(PiggyConfigData, level, diamondLimit, percentOfDiamondSaved, multiplyValue, iapPackId, vipPoint)
};

// A share of every diamond that is spent goes in. What is in it stands in the profile, by its level; while
// another one is in its place, here.
struct PiggyBankEvent : IEventData {
    bool didBuyPiggyBank = false;  // the last one
    float diamondSaved = 0;
    std::vector<PiggyConfigData> listConfigs;  // by level
    int levelIndex = 0;
    std::vector<PiggySpentTracker> spent;
    MORE_FIELDS(PiggyBankEvent, IEventData, didBuyPiggyBank, diamondSaved, listConfigs, levelIndex, spent)
    const engine::Type& RuntimeType() const override { return TypeOf<PiggyBankEvent>(); }

    const PiggyConfigData* At(int level) const {  // null beyond the last one
        return level >= 0 && static_cast<size_t>(level) < listConfigs.size() ? &listConfigs[level] : nullptr;
    }
    bool IsEventFinished() const;  // the player has bought all of them
    // VIP points that come with one; beyond the last: the last one's; -1: none.
    static int GetVippoinPiggyBank(int level);

  protected:
    void InitDataFromJsonString() override;
};

// For new players: filled by runs of the story, there for some days.
struct StagePiggyBank : IEventData {
    int winScore = 0, loseScore = 0;  // diamonds of a run
    int diamondLimit = 0;
    int unlockAtStage = 0;
    float multiplyValue = 0;
    std::string iapPackId;
    int vipPoint = 0;
    int64_t showAfterSeconds = 0, hideAfterSeconds = 0;
    float diamondAdded = 0;
    bool bought = false;
    bool startedCounterShow = false;  // the two times are fixed
    DateTime showTimeDate, hideTimeDate;
    bool hadShowed = false;
    MORE_FIELDS(StagePiggyBank, IEventData, winScore, loseScore, diamondLimit, unlockAtStage, multiplyValue,
                iapPackId, vipPoint, showAfterSeconds, hideAfterSeconds, diamondAdded, bought,
                startedCounterShow, showTimeDate, hideTimeDate, hadShowed)
    const engine::Type& RuntimeType() const override { return TypeOf<StagePiggyBank>(); }

    bool IsStillActive() const override;
    void InitData(const WSEventData& event) override;
    void ValidateData() override;  // its two times begin with the first look at it

    bool CanShow() const;  // one is offered after the other, until one was bought
    void Add(int diamonds);
    bool IsFull() const { return diamondAdded >= static_cast<float>(diamondLimit); }
    bool OnWatchedAds();  // a video fills it, too; false when there were enough today
};

// Money may be paid for a bank and reach the game when its event has gone, and the bank with it. Whoever asks
// the shop to open one says so here first: then the player gets what was in it at that moment.
void WillOpenPiggyBank(const IEventData& event, const std::string& packId, int diamonds, int vipPoints);

// One has just become full: the menu shows it by itself, once for each.
struct FullPiggyBank : Module {
    bool willShow = false;
    explicit FullPiggyBank(World&) {}
};

struct FirstDiamondsEvent : IEventData {
    std::vector<std::string> boughtPack;
    MORE_FIELDS(FirstDiamondsEvent, IEventData, boughtPack)
    const engine::Type& RuntimeType() const override { return TypeOf<FirstDiamondsEvent>(); }

    bool HasStarted() const override { return true; }  // and it lasts until another one comes
    bool IsStillActive() const override { return true; }
    bool CanBuyX2(std::string_view packId) const { return std::ranges::count(boughtPack, packId) == 0; }
    void BoughtPack(const std::string& packId) {
        if (CanBuyX2(packId)) boughtPack.push_back(packId);
    }
};

}  // namespace game
