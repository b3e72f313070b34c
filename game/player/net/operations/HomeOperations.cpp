// What the service answers about eggs in their nests, and about more gold, diamonds and stamina.

#include <algorithm>

#include "game/catalogue/offers/CashShop.h"
#include "game/core/Names.h"
#include "game/core/RandomProvider.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/GrowthReplies.h"
#include "game/player/progress/rewards/CreateReward.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/inventory/InventoryData.h"

namespace game {

namespace {

// Turns a condition into a reply: an empty record for yes, serverError for no. The operations
// below that use it only judge; they don't change nests, packs or counts themselves.
WebserviceHelper::Agreement AgreeIf(bool isPossible) {
    if (!isPossible) return WSError{ErrorCode::serverError};
    return WSBaseDataResponse();
}

// Each nest has a sequence of its own, so that starting the game again never changes what an egg holds.
WSReply<WSOpenHatchedEggResponse> LookInto(int index) {
    // The order ties nests to sequences: index 0 draws from hatchEggSlot1 and index 3 from
    // hatchEggSlot4. Swapping entries would change what the eggs hold, and an index outside 0 to 3
    // has no sequence.
    static constexpr const char* sequences[] = {RandomProvider::hatchEggSlot1, RandomProvider::hatchEggSlot2,
                                                RandomProvider::hatchEggSlot3, RandomProvider::hatchEggSlot4};
    const EggSlotData& nest = Nests().Nest(index);
    // Comes before the sequence is fetched, so asking about an empty nest doesn't use up a draw.
    if (nest.status == EggStatus::Empty) return WSError{ErrorCode::serverError};
    SeededRandom& sequence = DataManager::Instance().randomProvider->Get(sequences[index]);
    // The last argument is true until a pet has been hatched, so the first one can be treated
    // differently.
    return WSOpenHatchedEggResponse{
        .rewards = CreateRewardsWhenOpenEgg(nest.egg, nest.mountType, sequence, !Nests().hasHatchedPet)};
}

}  // namespace

// Both must hold: the egg in this nest is still new, and the nests as a whole allow another
// hatching.
WebserviceHelper::Agreement WebserviceHelper::HatchEgg(int slotIndex) {
    return AgreeIf(Nests().Nest(slotIndex).status == EggStatus::NewEgg && Nests().CanHatchEgg());
}
Request<WSReply<WSOpenHatchedEggResponse>> WebserviceHelper::OpenEgg(int slotIndex) {
    return LookInto(slotIndex);
}
// Gives the same answer as OpenEgg. Whether the egg is ready, or what opening it early costs,
// isn't checked in either.
Request<WSReply<WSOpenHatchedEggResponse>> WebserviceHelper::OpenEggNow(int slotIndex) {
    return LookInto(slotIndex);
}
// An egg in any state may go; only an empty nest is refused.
WebserviceHelper::Agreement WebserviceHelper::RemoveEgg(int slotIndex) {
    return AgreeIf(Nests().Nest(slotIndex).status != EggStatus::Empty);
}

// ---- gold, diamonds, stamina

template <class Pack>
static WebserviceHelper::Agreement Sell(const std::vector<Pack>& packs, int packageId) {
    // Works for any kind of pack that has a packageId. An unknown id or an empty list gives
    // serverError; whether the player can pay isn't looked at.
    return AgreeIf(std::ranges::find(packs, packageId, &Pack::packageId) != packs.end());
}

WebserviceHelper::Agreement WebserviceHelper::ExchangeDiamondToGold(int packageId) {
    return Sell(WSCashShopInfo::Instance().goldPacks, packageId);
}
WebserviceHelper::Agreement WebserviceHelper::ExchangeDiamondToWing(int packageId) {
    return Sell(WSCashShopInfo::Instance().wingPacks, packageId);
}
WebserviceHelper::Agreement WebserviceHelper::UseRefillStaminaPack() {
    // One pack must be left. The count isn't lowered here.
    return AgreeIf(Player().staminaPackCount > 0);
}
// Agrees for each resource alike, which is why the parameter has no name.
WebserviceHelper::Agreement WebserviceHelper::WatchVideoForResource(ResourceType) {
    return WSBaseDataResponse();
}

// ---- the daily shop and the lucky wheel

WebserviceHelper::Agreement WebserviceHelper::BuyDailyShop(size_t) { return WSBaseDataResponse(); }
// Like its neighbours, this agrees without a condition and changes nothing.
WebserviceHelper::Agreement WebserviceHelper::RefreshDailyShop() { return WSBaseDataResponse(); }
WebserviceHelper::Agreement WebserviceHelper::RollRoulet() { return WSBaseDataResponse(); }
WebserviceHelper::Agreement WebserviceHelper::RefreshLuckyWheel() { return WSBaseDataResponse(); }

}  // namespace game
