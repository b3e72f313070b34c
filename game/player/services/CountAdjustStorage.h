#pragma once
// How often the player did what makers of games like to hear of, since the game was installed: watched a
// video, flew without an end, opened an egg. The counts have a file of their own, so that a milestone is told
// once, whatever becomes of the save.
//
//     CountAdjustStorage::Current().Count(&CountAdjustEventData::countLoginReward, "login_reward");

#include <string_view>

#include "game/player/save/side/BaseUserStorage.h"

namespace game {

struct CountAdjustEventData {
    int countIAPTransaction = 0;
    int countAdComplete = 0;
    int countAdInterstitialShow = 0;
    int countLeagueGameStart = 0;
    int countLoginReward = 0;
    int countGachaDrone = 0;
    int countGachaEquipment = 0;
    int countAdClick = 0;
    int countLuckyWheelSpin = 0;
    int countPresentOffer = 0;
    int countEggHatching = 0;
    int countRwShow = 0, countRwClose = 0, countRwFail = 0, countRwReward = 0;  // rewarded videos
    int countInterstitialShow = 0, countInterstitialClose = 0, countInterstitialFail = 0;
    FIELDS(CountAdjustEventData, countIAPTransaction, countAdComplete, countAdInterstitialShow,
           countLeagueGameStart, countLoginReward, countGachaDrone, countGachaEquipment, countAdClick,
           countLuckyWheelSpin, countPresentOffer, countEggHatching, countRwShow, countRwClose, countRwFail,
           countRwReward, countInterstitialShow, countInterstitialClose, countInterstitialFail)
};

class CountAdjustStorage final : public UserStorage<CountAdjustEventData> {
  public:
    explicit CountAdjustStorage(World&);
    static CountAdjustStorage& Current() { return World::Current().Get<CountAdjustStorage>(); }

    // One more; with its milestone, when this makes one. Answers how many there are now.
    int Count(int CountAdjustEventData::* what, std::string_view milestone = {});

    void ResetToDefaultValue() override;  // what ads count stays: it belongs to the device
};

}  // namespace game
