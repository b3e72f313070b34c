#pragma once
// What live events give: rewards for points or for the letters of a word, and eggs of their own for diamonds.
// Whoever trades has everything, paid, counted and saved, when the call returns; who is refused has lost
// nothing.
//
//     const auto traded = EventTrades::Exchange(*word);
//     if (traded.status == EventTrades::Status::Successful) co_await ShowRewards(traded.rewards);

#include <vector>

#include "game/catalogue/PriceInfo.h"
#include "game/catalogue/rewards/WSRewardData.h"

namespace game {
struct LettersEvent;
struct IEventData;
struct EggPointsEvent;
struct PetEggEvent;
struct EquipmentEggEvent;
struct ChancesOfStars;
}  // namespace game

namespace game::EventTrades {

enum class Status { Successful, Over, NoneLeft, NotEnough };
struct Traded {
    Status status{};
    std::vector<WSRewardData> rewards{};  // opened; those that come by letter are the last
};

// ---- as often as the event allows
Status CanExchange(const EggPointsEvent& points);
Status CanExchange(const LettersEvent& word);
Traded Exchange(EggPointsEvent& points);  // eggs and trunks come by letter
Traded Exchange(LettersEvent& word);      // one letter for each of its places

// ---- an egg with the pets, or a trunk with the equipment of the event
PriceInfo PriceOfEgg(const IEventData& sale);
int MostEggs(const IEventData& sale);  // that anybody can buy while it is on
Traded BuyEgg(PetEggEvent& sale);
Traded BuyEgg(EquipmentEggEvent& sale);
std::vector<ChancesOfStars> ChancesOfEgg(PetEggEvent& sale);  // of the next one
std::vector<ChancesOfStars> ChancesOfEgg(EquipmentEggEvent& sale);

}  // namespace game::EventTrades
