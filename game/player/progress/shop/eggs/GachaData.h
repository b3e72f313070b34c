#pragma once
// Banners that sell pets for a while. Each counts how often the player drew in vain: after so many times the
// next pet has five stars.

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Date.h"
#include "engine/base/Event.h"
#include "game/core/Kinds.h"

namespace game {

struct BannerDroneData {
    PetType droneId{};
    float customWeight = 0;
    int rarity = 0;
    bool showOnBanner = false;
    FIELDS(BannerDroneData, Key(droneId, "drone_id"), Key(customWeight, "custom_weight"), rarity,
           Key(showOnBanner, "show_on_banner"))
};

struct BannerData {
    float logInSecond = 0;       // since the start of the game, when the time of the internet was
    DateTime logInInternetTime;  // this
    int currentPityPoint = 0;
    std::string bannerId;
    std::vector<BannerDroneData> listDronesBanner, listDronesBannerWillShow;
    std::vector<PetType> list5StarDroneCollected;
    DateTime startTime;
    int expiredDays = 0;
    std::string bannerPath;
    int maxPityPoint = 0;
    int price = 0, priceX10 = 0;  // in diamonds
    float rateRarity1 = 0, rateRarity2 = 0, rateRarity3 = 0, rateRarity4 = 0, rateRarity5 = 0;
    int numberOfTries = 0;
    FIELDS(BannerData, Key(logInSecond, "LogInSecond"), Key(logInInternetTime, "LogInInternetTime"),
           Key(currentPityPoint, "CurrentPityPoint"), Key(bannerId, "BannerID"),
           Key(listDronesBanner, "ListDronesBanner"),
           Key(listDronesBannerWillShow, "ListDronesBannerWillShow"),
           Key(list5StarDroneCollected, "List5StarDroneCollected"), Key(startTime, "_startTime"),
           Key(expiredDays, "_expiredDays"), Key(bannerPath, "_bannerPath"),
           Key(maxPityPoint, "_maxPityPoint"), Key(price, "_price"), Key(priceX10, "_priceX10"),
           Key(rateRarity1, "_rateRarity1"), Key(rateRarity2, "_rateRarity2"),
           Key(rateRarity3, "_rateRarity3"), Key(rateRarity4, "_rateRarity4"),
           Key(rateRarity5, "_rateRarity5"), Key(numberOfTries, "_numberOfTries"))

    // By the time of the internet: a device's clock changes nothing.
    TimeSpan CountDownTime() const;  // below 0 once it is over
    bool IsActive() const;
};

struct GachaData {
    std::vector<BannerData> listAllBanner;
    FIELDS(GachaData, Key(listAllBanner, "_listAllBanner"))

    // These are sold from now on, once the time is known. Who has drawn in vain from one of them before has
    // not done so for nothing.
    static void GachaDataInit(std::vector<BannerData> banners);
    static Event<>& OnTold();  // others are on sale now
    std::vector<BannerData*> GetListActivatingBanner();
    BannerData* GetBannerDataByID(std::string_view bannerId);  // also one that is over; null for none

    // ---- draws in vain, of a banner that is on
    int GetPlayerPityPointForBanner(std::string_view bannerId);
    bool ResetPlayerPityPointForBanner(std::string_view bannerId);
    bool UpdatePlayerPityPointForBanner(std::string_view bannerId, int more);

  private:
    BannerData* FindActive(std::string_view bannerId);
};
GachaData& Gacha();

}  // namespace game
