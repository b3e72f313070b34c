/*
 * Picks the tutorial's gun from the first row of the drop table by a configured index.
 */
#include "game/fight/combat/items/ItemGunTutorial.h"

#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/RunConfig.h"

namespace game {

TemplateRef ItemGunTutorial(const GunItemDrops& drops) {
    if (drops.listDropRatePerGunLevel.empty()) return {};
    const std::vector<TemplateRef>& guns = drops.listDropRatePerGunLevel.front().listItemGun;
    // A negative index turns into a huge one here, so the single test below refuses it too.
    const auto first = static_cast<size_t>(RemoteConfig::Get<RunConfig>().firstGunOfTutorial);
    return first < guns.size() ? guns[first] : TemplateRef();
}

}  // namespace game
