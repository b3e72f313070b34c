// Piggy banks are opened with money: the diamonds in them are the player's, and they are gone.

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/base/Log.h"
#include "game/catalogue/offers/Products.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/progress/events/PiggyBanks.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"
#include "game/services/Product.h"

namespace game {

// Goes by the id alone: the two tests pick the names for the two products below.
static Product::Names BankNames(bool ofNewPlayers) {
    Product::Names names;
    for (const std::string_view name : ProductNames())
        if (ofNewPlayers ? IsPiggyBankStagePackId(name) : IsPiggyBankPackId(name)) names.emplace_back(name);
    return names;
}

// Cuts off fractions, so 149.9 gives 149 diamonds and 0.9 gives none; entries for nothing are left
// out. The bonus comes last because it is handed the whole list, VIP points included.
static Parcel Broken(float diamonds, int vipPoints) {
    Parcel parcel;
    if (diamonds >= 1) parcel.rewards.emplace_back(ItemID::diamond, static_cast<int>(diamonds));
    if (vipPoints > 0) parcel.rewards.emplace_back(ItemID::vipPoint, vipPoints);
    parcel.rewards = WithVipBonus(std::move(parcel.rewards));
    return parcel;
}

static const Product bank([] { return BankNames(false); },
                          [](const std::string& name) {
                              // The check stands before the payout, so a refused delivery empties
                              // nothing and reports no purchase.
                              PlayerData& player = *DataManager::Instance().playerData;
                              // Delivered late, when another event had emptied it. Nobody pays for that.
                              if (player.InPiggyBank().piggySpent < 1)
                                  throw std::runtime_error("the piggy bank " + name + " is empty");
                              LogInfo("[PiggyBank] didBuyPiggyBank!");
                              const auto& event = DataManager::Instance().piggyBankEvent;
                              // An event that is gone, or has no such level, costs the VIP points
                              // but not the diamonds.
                              const PiggyConfigData* level =
                                  event ? event->At(player.piggyLevelIndex) : nullptr;
                              // Reads and empties in one step, so a second delivery finds less
                              // than 1 and throws. The parcel is made before
                              // OnPurchasePiggyBankSuccess and so doesn't hang on what that
                              // changes.
                              const float diamonds = std::exchange(player.InPiggyBank().piggySpent, 0.0f);
                              const Parcel parcel = Broken(diamonds, level ? level->vipPoint : 0);
                              player.OnPurchasePiggyBankSuccess();
                              EventSystemServiceStatic::DispatchAll(GameEvent::EndPiggyBank);
                              return parcel;
                          });

static const Product bankOfNewPlayers([] { return BankNames(true); },
                                      [](const std::string& name) {
                                          const auto& banks = DataManager::Instance().stagePiggyBanks;
                                          // A bank may carry the full product id or the bare name,
                                          // so both are tried; the first unsold match is taken.
                                          const auto sold = std::ranges::find_if(banks, [&](const auto& one) {
                                              return one && !one->bought &&
                                                     (one->iapPackId == ProductId(name) ||
                                                      one->iapPackId == name);
                                          });
                                          if (sold == banks.end())
                                              throw std::runtime_error("the piggy bank " + name + " is gone");
                                          (*sold)->bought = true;
                                          // diamondAdded isn't emptied here; bought alone keeps
                                          // the same bank from paying out twice, since the search
                                          // above skips it.
                                          return Broken((*sold)->diamondAdded, (*sold)->vipPoint);
                                      });

}  // namespace game
