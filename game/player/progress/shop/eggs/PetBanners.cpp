/*
 * Draws pets from a banner in two stages: Draw checks that the banner is on, that five stars can
 * be drawn and that the price can be paid, and only then does DrawOne run once for each pet.
 * DrawOne works on the banner in Gacha() itself, so within ten draws the later ones build on the
 * counters the earlier ones have left. The pets are gathered first and then go to ReceiveReward
 * together with the payment. What is logged is read from the same counters, so the place of each
 * log call among the changes matters.
 */
#include "game/player/progress/shop/eggs/PetBanners.h"

#include <algorithm>

#include "game/core/LogEvent.h"
#include "game/core/RandomProvider.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/rewards/CreateReward.h"
#include "game/player/progress/shop/eggs/GachaData.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"

namespace game::PetBanners {

static constexpr int best = 5;  // stars

// Quantity has to be 1 or 10: any other number gets the price of a single draw.
PriceInfo PriceOf(const BannerData& banner, int quantity) {
    return Diamonds(quantity == 10 ? banner.priceX10 : banner.price);
}

// Counts the draw to come: with a maximum of 50 and 49 in vain, 1 is left and the next is certain.
// The lower bound matters where the points exceed the maximum: 50 - 60 still gives 1.
int CertainWithin(const BannerData& banner) {
    return std::max(banner.maxPityPoint - banner.currentPityPoint, 1);
}

PetGacha ChancesOf(const BannerData& banner) {
    // A copy, so the weights set below leave the egg's own table as it is.
    std::vector<RewardPetCollectInfo> pool = RewardCollectInfo::Of(ItemID::petEgg2).poolRewardPet;
    for (const BannerDroneData& pet : banner.listDronesBanner) {
        // A pet the egg holds already keeps its entry and only gets the banner's weight; another
        // is added with just its type and weight. If a banner lists a pet twice, the later weight
        // counts.
        const auto known = std::ranges::find(pool, pet.droneId, &RewardPetCollectInfo::petType);
        (known == pool.end() ? pool.emplace_back(RewardPetCollectInfo{.petType = pet.droneId}) : *known)
            .weight = pet.customWeight;
    }
    return {
        pool,
        {banner.rateRarity1, banner.rateRarity2, banner.rateRarity3, banner.rateRarity4, banner.rateRarity5}};
}

// ---- for those who count

static int InTens(int pity) { return (pity + 9) / 10 * 10; }

// Parts of a day are cut off first: up to 7 whole days give 1, 8 to 14 give 2, 15 to 21 give 3,
// and more give 4.
static int TimeLeft(const BannerData& banner) {  // in steps of a week
    const int days = static_cast<int>(banner.CountDownTime().TotalDays());
    return days > 21 ? 4 : days > 14 ? 3 : days < 8 ? 1 : 2;
}

// Goes by the list of pets that are shown, not by the one that sets the weights: a pet with a
// weight of its own is still off rate unless it is shown with five stars.
static bool IsFeatured(const BannerData& banner, PetType pet) {
    return std::ranges::any_of(banner.listDronesBannerWillShow, [pet](const BannerDroneData& shown) {
        return shown.droneId == pet && shown.rarity == best;
    });
}

static void TellOfDraw(const BannerData& banner) {
    const auto& collected = banner.list5StarDroneCollected;
    // Five-star pets on show that this banner has not given yet: with three on show and one of
    // them collected, 2.
    const auto lacking =
        std::ranges::count_if(banner.listDronesBannerWillShow, [&](const BannerDroneData& shown) {
            return shown.rarity == best && !std::ranges::count(collected, shown.droneId);
        });
    // The pity count is rounded up to tens: 0 stays 0, 1 to 10 become 10, and 11 becomes 20.
    LogEvent("banner_drone_buy", {{"banner_id", banner.bannerId},
                                  {"first_acquire", static_cast<int>(lacking)},
                                  {"banner_time_left", TimeLeft(banner)},
                                  {"banner_pity_count", InTens(banner.currentPityPoint)}});
}

static void TellOfBest(const BannerData& banner, PetType pet, bool wasCertain) {
    LogEvent("banner_drone_got_5stars",
             {{"banner_id", banner.bannerId},
              {"off_rate", static_cast<int>(!IsFeatured(banner, pet))},
              {"at_max_pity", static_cast<int>(wasCertain)},
              {"number_of_tries", banner.numberOfTries},
              {"total_5_stars_earned", static_cast<int>(banner.list5StarDroneCollected.size())}});
}

// ---- drawing

static std::optional<WSRewardData> DrawOne(BannerData& banner, const PetGacha& chances) {
    ++banner.numberOfTries;
    TellOfDraw(banner);
    // Has to be asked before the points change below, as it depends on them.
    const bool isCertain = CertainWithin(banner) <= 1;
    const auto pet = isCertain ? chances.DrawWithStars(best) : chances.Draw();
    // Without a pet the points stay as they were, though the try has been counted.
    if (!pet) return std::nullopt;
    // Five stars by luck start the count anew just as certain ones do.
    if (pet->levelEvolution >= best) {
        // Comes before the pet joins the list: the total that is told covers the earlier five-star
        // pets, while the number of tries includes this draw.
        TellOfBest(banner, pet->petType, isCertain);
        banner.currentPityPoint = 0;
        banner.list5StarDroneCollected.push_back(pet->petType);
    } else {
        ++banner.currentPityPoint;
    }
    return CreateRewardPet(pet->petType, pet->levelEvolution);
}

Drawn Draw(std::string_view bannerId, int quantity) {
    GachaData& gacha = Gacha();
    if (gacha.GetListActivatingBanner().empty()) return {Status::NoneOn};
    // Points into the list that Gacha() holds, so DrawOne changes the player's real counters. It
    // is good only until that list is replaced.
    BannerData* const banner = gacha.GetBannerDataByID(bannerId);
    if (!banner || !banner->IsActive()) return {Status::Over};
    // Worked out once for all draws, since the points in vain have no part in the weights or
    // rates.
    const PetGacha chances = ChancesOf(*banner);
    // Before anybody pays: what was promised has to be there.
    if (std::ranges::none_of(chances.groups, [](const auto& group) { return group.star == best; }))
        return {Status::NotThere};
    const PriceInfo price = PriceOf(*banner, quantity);
    if (!CanBuyWithPrice(price)) return {Status::NotEnoughMoney};

    const PlayerData& player = Player();
    if (player.justBoughtIAPPackage)
        LogEvent("iap_to_gacha_drone_banner", {{"banner_id", banner->bannerId},
                                               {"iap_id", player.idIAPPackageBoughtRecent},
                                               {"banner_time_left", TimeLeft(*banner)},
                                               {"banner_pity_count", InTens(banner->currentPityPoint)},
                                               {"player_lv", player.level}});
    std::vector<WSRewardData> pets;
    for (int i = 0; i < quantity; ++i)
        if (auto pet = DrawOne(*banner, chances)) pets.push_back(std::move(*pet));
    // The payment is passed along as a function, after all pets are drawn, and takes the price
    // worked out before the first draw.
    Received given = ReceiveReward(pets, [&price] { return ConsumeCash(price); });
    ProgressReports::Current().onMissionValue(MissionValueType::BuyPet, quantity);
    return {Status::Successful, std::move(given)};
}

}  // namespace game::PetBanners
