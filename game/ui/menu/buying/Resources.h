#pragma once
// The ways to more gold, diamonds and stamina that cost no money: for diamonds, for a video, or from the
// stock of refills. Each asks the service, takes its price, gives and saves, then shows what there is more
// of. True when the player got it; otherwise the player was told why not.
//
//     Resources::UseRefill().Then(this, [this](bool used) { if (used) Refresh(); });

#include "engine/base/Request.h"
#include "game/catalogue/ResourceType.h"
#include "game/catalogue/offers/CashShop.h"

namespace game::Resources {

int GoldIn(const WSGoldPack& pack);  // with what events add to it today

// For so much gold as the player was told: events may have begun or ended since.
Request<bool> Exchange(const WSGoldPack& pack, int gold);
Request<bool> Exchange(const WSWingPack& pack);
Request<bool> UseRefill();

// What a video brings, for who has just watched one.
StackableItemData ForVideo(ResourceType resource);
Request<bool> GiveForVideo(ResourceType resource);
// The same without a video, so often a day.
bool IsFreeToday(ResourceType resource);
Request<bool> GiveForFree(ResourceType resource);

}  // namespace game::Resources
