// What a chapter's pack holds is the player's with the purchase, and the pack is sold once.

#include <algorithm>

#include "game/catalogue/offers/ChapterPackInfo.h"
#include "game/catalogue/offers/Products.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/services/Product.h"

namespace game {

// The short name, without what ProductId puts in front. PackOf searches by the same function, so
// both have to agree.
static std::string NameOf(const ChapterPackInfo& pack) {
    return pack.FullPackId().substr(ProductId("").size());
}

// Takes only names that come from the list, as the search has no answer for others.
static ChapterPackInfo PackOf(const std::string& name) {
    const auto packs = ChapterPackInfoList::Instance().ChapterPackInfos();
    return *std::ranges::find(packs, name, NameOf);
}

static const Product chapterPacks(
    [] {
        Product::Names names;
        for (const ChapterPackInfo& pack : ChapterPackInfoList::Instance().ChapterPackInfos())
            names.push_back(NameOf(pack));
        return names;
    },
    [](const std::string& name) { return PackOf(name).rewards; },
    [](const std::string& name, const Product::Rewards& shown) -> Parcel {
        // Noted by chapter, and the last function below reads the same note, so the pack counts as
        // bought from here on.
        Shop().AddBoughtChapterPack(PackOf(name).chapter);
        Parcel parcel{.rewards = shown};
        auto& rewards = parcel.rewards;
        const auto chest = std::ranges::find_if(rewards, [](const WSRewardData& reward) {
            return reward.item && IsShipShardChest(reward.item->infoId);
        });
        // The others keep their order: gold, diamonds, chest becomes chest, gold, diamonds.
        if (chest != rewards.end()) std::rotate(rewards.begin(), chest, chest + 1);  // it comes first
        return parcel;
    },
    [](const std::string& name) { return Shop().BoughtChapterPack(PackOf(name).chapter); });

}  // namespace game
