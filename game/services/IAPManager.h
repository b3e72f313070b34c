#pragma once
// Buys what the shop of the device sells for real money. What was paid for is in the save before that shop
// hears that it has arrived, once, whatever screen is open by then.
//
//     if (co_await IAPManager::Instance().InitiatePurchase(ProductId("pack3"))) ...

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Request.h"
#include "engine/scene/World.h"
#include "game/catalogue/rewards/WSRewardData.h"

namespace game {

struct WSDiamondPack;

class IAPManager : public Module {
  public:
    explicit IAPManager(World& ofWorld) : world(ofWorld) {}
    static IAPManager& Instance() { return World::Current().Get<IAPManager>(); }

    Event<std::string> onPurchaseSuccess;  // the product; the player has it

    // As it is written where the player lives; empty for what the shop doesn't sell.
    static std::string LocalizedPriceStringForProduct(const std::string& productId);

    // Why it was not bought; empty: it was. A prompt that opens by itself says so, for those who count.
    struct Outcome {
        std::string failure = "Unknown";
        explicit operator bool() const { return failure.empty(); }
    };
    Request<Outcome> InitiatePurchase(const std::string& productId, bool isPrompted = false);

    // With what events add to it today.
    static int DiamondsIn(const WSDiamondPack& pack);

  private:
    Routine Buy(std::string productId, bool isPrompted, Answer<Outcome> answer);
    static std::vector<WSRewardData> ApplyIAPPackage(const std::string& productId,
                                                     const std::string& transaction);

    World& world;
};

}  // namespace game
