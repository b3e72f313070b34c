/*
 * Keeps one generator for each id and seeds it from the device, the id and the day the player
 * began. The same three give the same sequence, so it doesn't matter when a generator is first
 * asked for.
 */
#include "game/core/RandomProvider.h"

#include "engine/base/Date.h"
#include "engine/base/Log.h"
#include "platform/Device.h"

namespace game {

void RandomProvider::InitData() {
    // Must come before the loop, since each seed made there includes the day.
    dayOfYear = Clock::Local().DayOfYear();
    for (const char* id :
         {shopEgg, shopEquipment, hatchEggSlot1, hatchEggSlot2, hatchEggSlot3, hatchEggSlot4, dailyShop,
          mailBoxNormalEgg, mailBoxLegendaryEgg, mailBoxNormalChest, mailBoxLegendaryChest, shopSuperBonus})
        Get(id);
}

SeededRandom& RandomProvider::Get(std::string_view id) {
    // The sum wraps around; without a device identity its part is 0.
    const auto seed = [&] {
        // Added as unsigned numbers, where overflow is well defined; signed addition would not be.
        const std::string device = platform::DeviceId();
        const uint32_t deviceSeed = device.empty() ? 0 : static_cast<uint32_t>(SeedHash(device));
        return static_cast<int32_t>(deviceSeed + static_cast<uint32_t>(SeedHash(id)) +
                                    static_cast<uint32_t>(dayOfYear));
    };
    for (auto& known : randomAndIds)
        if (known.id == id) {
            // Seeded in place, so the entry keeps its id and its position, but the sequence starts
            // over.
            if (!known.random.IsSound()) {
                LogWarning("the saved generator " + known.id + " is damaged and begins anew");
                known.random.Seed(seed());
            }
            return known.random;
        }
    return randomAndIds.emplace_back(std::string(id), SeededRandom(seed())).random;
}

}  // namespace game
