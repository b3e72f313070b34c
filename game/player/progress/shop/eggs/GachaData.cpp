#include "game/player/progress/shop/eggs/GachaData.h"

#include <algorithm>

#include "engine/scene/World.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/save/DataManager.h"

namespace game {

// ---- one banner

static float SecondsSinceStart() { return DateTimeHelper::Instance().SecondsSinceStart(); }

static DateTime InternetDateTime(const BannerData& banner) {
    // One that was installed by an earlier run of the game stands still until the time is known again.
    const float since = std::max(SecondsSinceStart() - banner.logInSecond, 0.0f);
    return banner.logInInternetTime + TimeSpan::Seconds(since);
}

TimeSpan BannerData::CountDownTime() const {
    return startTime + TimeSpan::Days(expiredDays) - InternetDateTime(*this);
}

bool BannerData::IsActive() const {
    return startTime <= InternetDateTime(*this) && CountDownTime() >= TimeSpan();
}

// ---- all of them

namespace {
struct Told final : Module {
    explicit Told(World&) {}
    Event<> event;
};
}  // namespace
Event<>& GachaData::OnTold() { return World::Current().Get<Told>().event; }

void GachaData::GachaDataInit(std::vector<BannerData> banners) {
    if (banners.empty() && Gacha().listAllBanner.empty()) return;
    auto install = [banners](DateTime internetTime, bool) mutable {
        auto& installed = Gacha().listAllBanner;
        for (BannerData& banner : banners) {
            const auto before = std::ranges::find(installed, banner.bannerId, &BannerData::bannerId);
            if (before != installed.end()) banner.currentPityPoint = before->currentPityPoint;
        }
        // One that the player has drawn from in vain is kept, for it may come back. Until then it isn't on
        // sale, unless nothing was told at all.
        const bool areOthersTold = !banners.empty();
        for (BannerData& before : installed)
            if (before.currentPityPoint > 0 &&
                !std::ranges::count(banners, before.bannerId, &BannerData::bannerId)) {
                if (areOthersTold) before.expiredDays = -1;  // over before it began
                banners.push_back(std::move(before));
            }
        // Those as well: for one from an earlier run of the game time would stand still, and it never ended.
        for (BannerData& banner : banners) {
            banner.logInSecond = SecondsSinceStart();
            banner.logInInternetTime = internetTime;
        }
        installed = std::move(banners);
        DataManager::MarkChanged();
        OnTold()();
    };
    DateTimeHelper::Instance().GetInternetTimeNowAsync(DataManager::Life(), install);
}

std::vector<BannerData*> GachaData::GetListActivatingBanner() {
    std::vector<BannerData*> active;
    for (BannerData& banner : listAllBanner)
        if (banner.IsActive()) active.push_back(&banner);
    return active;
}

BannerData* GachaData::GetBannerDataByID(std::string_view bannerId) {
    const auto found = std::ranges::find(listAllBanner, bannerId, &BannerData::bannerId);
    return found == listAllBanner.end() ? nullptr : &*found;
}

// ---- draws in vain

BannerData* GachaData::FindActive(std::string_view bannerId) {
    for (BannerData& banner : listAllBanner)
        if (banner.bannerId == bannerId && banner.IsActive()) return &banner;
    return nullptr;
}

int GachaData::GetPlayerPityPointForBanner(std::string_view bannerId) {
    const BannerData* banner = FindActive(bannerId);
    return banner ? banner->currentPityPoint : 0;
}

bool GachaData::ResetPlayerPityPointForBanner(std::string_view bannerId) {
    BannerData* banner = FindActive(bannerId);
    if (!banner) return false;
    banner->currentPityPoint = 0;
    DataManager::MarkChanged();
    return true;
}

bool GachaData::UpdatePlayerPityPointForBanner(std::string_view bannerId, int more) {
    BannerData* banner = FindActive(bannerId);
    if (!banner) return false;
    banner->currentPityPoint += more;
    DataManager::MarkChanged();
    return true;
}

}  // namespace game
