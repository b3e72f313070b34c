/*
 * Keeps the rules by which the profile changes: experience, stamina, perks, the piggy bank and VIP
 * levels. Spending diamonds through SetDiamond leads on to UpdatePiggyBalance, which fills the
 * bank of the present level and announces it when full. Stamina is not counted by a timer;
 * RecalculateStamina works it out from timeToRegainStamina whenever it is called. Level and VIP
 * bonuses both enter MaxStamina, so a rise in either makes room for more points.
 */
#include "game/player/save/PlayerData.h"

#include <algorithm>

#include "engine/base/Strings.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/catalogue/progress/LevelUpInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/LogEvent.h"
#include "game/core/Names.h"
#include "game/player/account/GuestManager.h"
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/player/progress/events/PiggyBanks.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Session.h"
#include "game/player/save/SetAside.h"
#include "game/player/services/TokenAdjust.h"
#include "game/shell/popups/InGameNotiController.h"

namespace game {

namespace {

// UnlockPerk, HasPerk and ResetAllPerks all go through this table, so a perk without a row here is
// never owned.
constexpr struct {
    ItemID item;
    bool PlayerData::* owned;
} perks[] = {
    {ItemID::GoldPerk, &PlayerData::hasGoldSeasonPerk},
    {ItemID::RevivePerk, &PlayerData::hasReviveSeasonPerk},
    {ItemID::EggHatchPerk, &PlayerData::hasEggHatchSeasonPerk},
    {ItemID::EggChangeDropRatePerk, &PlayerData::hasEggChangeDropRateSeasonPerk},
    {ItemID::DoublePetEXPPerk, &PlayerData::hasDoublePetEXPPerk},
    {ItemID::FreeDailyShopRefreshPerk, &PlayerData::hasFreeDailyShopRefreshPerk},
    {ItemID::IncreaseUpgradeEquipmentSuccessRatePerk, &PlayerData::hasIncreaseEquipmentUpgradeRatePerk},
};

const LevelUpInfo& Levels() { return LevelUpInfo::Instance(); }

// The bank of a level, while its event is on; null otherwise.
const PiggyConfigData* PiggyBank(int level) {
    if (!DataManager::IsInited()) return nullptr;
    const auto& event = DataManager::Instance().piggyBankEvent;
    return event && event->IsStillActive() ? event->At(level) : nullptr;
}

// At least one second, because RecalculateStamina divides by it.
TimeSpan OneStamina() { return TimeSpan::Seconds(std::max(Levels().timeFor1Stamina, 1)); }

}  // namespace

// ---- set-up and repair

void PlayerData::InitData() {
    // The level is set before stamina is calculated, since MaxStamina depends on it.
    level = 1;
    exp = 50;
    RecalculateStamina();
}

void PlayerData::ValidateData() {
    level = Within(1, level, std::max(Levels().MaxLevel(), 1), "level");
    vipData.vipLevel = std::max(vipData.vipLevel, 0);
    // The wait can never exceed one full delay from now, even if the clock was ahead when it was
    // set.
    nextEggHatchPerkTime =
        std::min(nextEggHatchPerkTime, DateTimeHelper::GetTimeNow() +
                                           TimeSpan::Seconds(GameInformation::Instance().eggHatchPerkDelay));
    if (!settedFirstLoginTime) firstLoginTime = DateTimeHelper::GetTimeNow();
    settedFirstLoginTime = true;
    // The old single balance becomes an entry for level 0 and is then cleared, so that the next
    // load does not add it again.
    if (piggyBank > 0) listPiggySpent.push_back({.levelIdx = 0, .piggySpent = piggyBank});
    piggyBank = 0;
    // Rewards of older seasons named the shards of a pet that is another one now.
    constexpr ItemID gone{2048}, shards{2046};
    for (SeasonPassReward& step : seasonPassData.rewards)
        for (auto* reward : {&step.freeReward, &step.premiumReward})
            if (*reward && (*reward)->reward == gone) (*reward)->reward = shards;
}

std::string PlayerData::UserId() const { return socialId.empty() ? GuestManager::PublicId() : socialId; }

void PlayerData::SetDiamond(Balance amount) {
    // Taken before diamond is overwritten. Going from 500 to 300 with 10 percent saved puts 20
    // into the bank; a rise or an equal amount ends here.
    const int64_t spent = int64_t{diamond} - amount;
    diamond = amount;
    if (spent <= 0) return;
    justBoughtIAPPackage = false;
    if (const PiggyConfigData* bank = PiggyBank(piggyLevelIndex))
        UpdatePiggyBalance(static_cast<float>(spent) * static_cast<float>(bank->percentOfDiamondSaved) / 100);
}

void PlayerData::AddExp(int64_t more) {
    exp += more;
    level = std::max(level, 1);
    // Each level's cost is taken off and the rest carries on. If levels 1 and 2 cost 100 and 150,
    // 80 held plus 200 gained gives 280, which reaches level 3 with 30 left.
    while (!Levels().IsLevelMaxed(level)) {
        const int needed = Levels().GetExpForLevel(level);
        if (exp < needed) return;
        exp -= needed;
        ++level;
        TokenAdjust::Current().Reach("level_up", level);
        LogEvent("level_up", {{"level_id", level}});
        Hunt().OnLevelReached();
    }
    // Reached only at the highest level, where no experience is gathered.
    exp = 0;
}

// ---- stamina

int PlayerData::MaxStamina() const {
    return Levels().maxStamina + vipData.GetCurrentLevelInfo().staminaLimitBonus +
           Levels().maxStaminaIncreasePerLevel * (level - 1);
}

void PlayerData::RecalculateStamina() {
    const DateTime now = DateTimeHelper::GetTimeNow();
    const TimeSpan period = OneStamina();
    // Stamina below 0 makes this larger than the maximum, so the debt is regained point by point
    // too.
    const int64_t missing = int64_t{MaxStamina()} - staminaInfo.stamina;
    if (missing <= 0) {
        timeToRegainStamina = zeroTime;
    } else if (timeToRegainStamina == zeroTime || timeToRegainStamina - now > period) {
        timeToRegainStamina = now + period;  // the first point that is missing, or a clock that went back
    } else if (now > timeToRegainStamina) {
        // Rounded up, since the first point was due at timeToRegainStamina itself. With a period
        // of 300 s and 650 s gone by, points fell due at 0, 300 and 600: three of them, and the
        // next comes at 900, 250 s from now.
        const int64_t due = ((now - timeToRegainStamina).ticks + period.ticks - 1) / period.ticks;
        const int64_t regained = std::min(due, missing);
        staminaInfo.stamina += regained;
        timeToRegainStamina =
            regained == missing ? zeroTime : timeToRegainStamina + TimeSpan{period.ticks * regained};
    }
}

void PlayerData::ConsumeStamina(int quantity) {
    staminaInfo.stamina -= quantity;
    // A wait already running is kept, so spending again does not delay the next point. If stamina
    // is still at its maximum or above, RecalculateStamina clears the time again.
    if (timeToRegainStamina == zeroTime) timeToRegainStamina = DateTimeHelper::GetTimeNow() + OneStamina();
}

void PlayerData::ResetStaminaInfo() {
    timeToRegainStamina = zeroTime;
    staminaInfo.stamina = MaxStamina();
}

// ---- perks

void PlayerData::UnlockPerk(ItemID perk) {
    for (const auto& [item, owned] : perks)
        if (item == perk) this->*owned = true;
    if (perk == ItemID::EggHatchPerk) {
        ResetEggHatchPerk();
        // ResetEggHatchPerk leaves the time alone, so it is cleared here to make a new perk usable
        // at once.
        nextEggHatchPerkTime = {};
    }
    if (perk == ItemID::FreeDailyShopRefreshPerk) ResetFreeDailyRefreshPerk();
    DataManager::Save();
}

bool PlayerData::HasPerk(ItemID perk) const {
    for (const auto& [item, owned] : perks)
        if (item == perk) return this->*owned;
    return false;
}

void PlayerData::ResetAllPerks() {
    for (const auto& perk : perks) this->*perk.owned = false;
}

bool PlayerData::UseFreeDailyRefresh() {
    if (!CanUseDailyRefreshPerk()) return false;
    --freeDailyRefreshUseCount;
    return true;
}

void PlayerData::ResetFreeDailyRefreshPerk() {
    freeDailyRefreshUseCount = GameInformation::Instance().dailyShopFreeRefreshCount;
}

bool PlayerData::CanUseDailyEggHatch() const {
    // The end of the wait is not enough by itself: once the uses are spent, ResetEggHatchPerk must
    // also set the count back.
    return hasEggHatchSeasonPerk && !IsUsedDailyEggHatch() && IsNextEggHatchPerkAvailable();
}

bool PlayerData::UseDailyEggHatch() {
    if (!CanUseDailyEggHatch()) return false;
    ++dailyEggHatchUsed;
    hasUsedDailyEggHatch = true;
    // The wait begins only with the last permitted use; the ones before it can follow each other
    // directly.
    if (IsUsedDailyEggHatch())
        nextEggHatchPerkTime =
            DateTimeHelper::GetTimeNow() + TimeSpan::Seconds(GameInformation::Instance().eggHatchPerkDelay);
    return true;
}

bool PlayerData::IsUsedDailyEggHatch() const {
    return dailyEggHatchUsed >= GameInformation::Instance().maxTimeInstanceOpenChestPerk;
}

bool PlayerData::IsNextEggHatchPerkAvailable() const {
    return DateTimeHelper::GetTimeNow() > nextEggHatchPerkTime;
}
TimeSpan PlayerData::GetNextEggHatchPerkTime() const {
    return nextEggHatchPerkTime - DateTimeHelper::GetTimeNow();
}

void PlayerData::ResetEggHatchPerk() {
    dailyEggHatchUsed = 0;
    hasUsedDailyEggHatch = false;
}

void PlayerData::AddPurchaseIap(const std::string& iapId, const std::string& gameVersion) {
    listPurchasedIAP.push_back(
        {iapId, Clock::Local(), gameVersion.empty() ? std::to_string(versionCode) : gameVersion});
}

// ---- the piggy bank

PiggySpentTracker& PlayerData::InPiggyBank() {
    for (PiggySpentTracker& level : listPiggySpent)
        if (level.levelIdx == piggyLevelIndex) return level;
    // Adds an entry on first use, which is why even IsPiggyBankFull is not const. The reference
    // points into the vector and holds only until another entry is added.
    return listPiggySpent.emplace_back(PiggySpentTracker{.levelIdx = piggyLevelIndex});
}

bool PlayerData::IsPiggyBankActive() const { return PiggyBank(piggyLevelIndex) != nullptr; }

bool PlayerData::IsPiggyBankFull() {
    const PiggyConfigData* bank = PiggyBank(piggyLevelIndex);
    return bank && InPiggyBank().piggySpent >= static_cast<float>(bank->diamondLimit);
}

void PlayerData::UpdatePiggyBalance(float diamonds) {
    const PiggyConfigData* bank = PiggyBank(piggyLevelIndex);
    if (!bank) return;
    PiggySpentTracker& level = InPiggyBank();
    // A negative amount counts as 0, and the limit caps the sum: 495 and 20 more with a limit of
    // 500 gives 500.
    level.piggySpent =
        std::min(level.piggySpent + std::max(diamonds, 0.0f), static_cast<float>(bank->diamondLimit));
    InGameNotiController::SpawnView({.type = IN_GAME_NOTI::PIGGY,
                                     .progress = RoundToInt(level.piggySpent),
                                     .target = static_cast<int>(bank->diamondLimit)});
    if (!IsPiggyBankFull()) return;
    Session::Current().hasReadPiggyBank = false;
    // The mark stays with this level's entry, so the popup is requested once, though later
    // spending still sets the bank to unread.
    if (!std::exchange(level.markedFullNoti, true)) World::Current().Get<FullPiggyBank>().willShow = true;
}

// ---- VIP

int VipData::Level() const {
    // Kept inside the table, which may have fewer levels than the save has reached; an empty table
    // gives 0.
    return std::clamp(vipLevel, 0, std::max(static_cast<int>(VipInfo::Instance().levels.size()) - 1, 0));
}

const VipLevelInfo& VipData::GetCurrentLevelInfo() const {
    // Stands in when the table has no such level, so callers get a lasting reference and need no
    // check for null.
    static const VipLevelInfo none;
    const VipLevelInfo* info = VipInfo::Instance().GetVipInfoForLevel(Level());
    return info ? *info : none;
}

void VipData::AddPoints(int64_t points) {
    vipPoint += points;
    const VipInfo& table = VipInfo::Instance();
    // Unlike experience, points are not used up by a level. With thresholds of 100 and 300, a
    // total of 350 passes both and stays 350.
    while (!table.IsVipLevelMaxed(vipLevel)) {
        const VipLevelInfo* next = table.GetVipInfoForLevel(vipLevel + 1);
        if (!next || vipPoint < next->vipPoint) return;
        // Worked out before vipLevel rises, because GetCurrentLevelInfo reads the present level.
        // Going from a bonus of 2 to one of 5 adds 3 attempts right away.
        const int attempts = next->shipDungeonV2LimitBonus - GetCurrentLevelInfo().shipDungeonV2LimitBonus;
        ++vipLevel;
        if (attempts > 0) ShipDungeonV2Storage::Current().AddAttempts(attempts);
    }
}

}  // namespace game
