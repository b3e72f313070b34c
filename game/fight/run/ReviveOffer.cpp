/*
 * Works out whether the next revival is free and, if not, its price in diamonds. Both answers
 * depend on the mode that is played, since an event has its own prices and rules out free
 * revivals. The free ones are counted in the player's save, the paid ones in the offer.
 */
#include "game/fight/run/ReviveOffer.h"

#include <algorithm>

#include "game/catalogue/GameInformation.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/core/GameSetting.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"

namespace game {

DESCRIBE(ReviveOffer) {}

// The prices of the event that is played; null in all other runs.
static const std::vector<int>* PricesOfEvent() {
    const auto plays = [](std::initializer_list<GamePlayMode> modes) {
        return std::ranges::any_of(modes, &GamePlayManager::Plays);
    };
    // Stands in for an event mode without event data: the result isn't null, so the run still
    // counts as an event.
    static const std::vector<int> none;
    using enum GamePlayMode;
    if (plays({TowerOfTrials})) return &TowerOfTrials::Current()->diamondForRevive;
    if (!plays({InterChange, ElementalLand, SurvivalDodging, TourDeSky})) return nullptr;
    const auto& event = DataManager::Instance().currentDungeonEventData;
    return event ? &event->diamondForRevive : &none;
}

bool ReviveOffer::IsInEvent() { return PricesOfEvent(); }

bool ReviveOffer::CanReviveFree() const {
    if (IsInEvent()) return false;
    const PlayerData& player = Player();
    const int perDay = GameInformation::Instance().endlessModeInfo.limitNumberOfFreeRevive +
                       player.vipData.GetCurrentLevelInfo().freeReviveBonus + player.hasReviveSeasonPerk;
    return player.usedFreeReviveCount < perDay;
}

int ReviveOffer::DiamondNeedToRevive() const {
    if (CanReviveFree()) return 0;
    // A copy, so the prices of an event replace the list for this one question only.
    EndlessModeInfo rules = GameInformation::Instance().endlessModeInfo;  // of all runs
    if (const auto* prices = PricesOfEvent()) rules.diamondNeedToRevive = *prices;
    return rules.DiamondToRevive(timeUsedDiamondRevive);
}

void ReviveOffer::CountDiamondRevive() {
    // CanReviveFree is asked before either count changes, so the last free revival of a day still
    // raises the saved count.
    ++(CanReviveFree() ? Player().usedFreeReviveCount : timeUsedDiamondRevive);
    DataManager::MarkChanged();
}

}  // namespace game
