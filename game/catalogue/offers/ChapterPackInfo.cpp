/*
 * Makes the pack of each chapter out of the first one, and tells whether a product is such a pack.
 */
#include "game/catalogue/offers/ChapterPackInfo.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "game/catalogue/offers/Products.h"

namespace game {

static const TablesAt<ChapterPackInfoList> table("offers/chapterPacks");
const ChapterPackInfoList& ChapterPackInfoList::Instance() {
    return Table<ChapterPackInfoList>("offers/chapterPacks");
}

std::string ChapterPackInfo::ChapterName() const { return Texts::Fill("Offer/ChapterPack_Name", chapter); }
std::string ChapterPackInfo::FullPackId() const { return ProductId("chapterpack" + std::to_string(chapter)); }

std::vector<ChapterPackInfo> ChapterPackInfoList::ChapterPackInfos() const {
    std::vector<ChapterPackInfo> packs;
    for (int times = 1; times <= chapters; ++times) {
        const auto place = static_cast<size_t>(times) - 1;
        ChapterPackInfo& pack = packs.emplace_back(firstPack);
        pack.chapter = times;
        // Quantities are multiplied before the special is added, so that one keeps its own amount.
        // In chapter 3 they are tripled.
        for (WSRewardData& reward : pack.rewards)
            if (reward.item) reward.item->quantity *= times;
        // With fewer specials than chapters, the later packs go without one.
        if (place < specials.size()) pack.rewards.push_back(specials[place]);
    }
    return packs;
}

// Builds all packs anew on each call. The id must be the full one, with the package in front.
bool ChapterPackInfoList::IsChapterPack(std::string_view fullPackId) const {
    return std::ranges::any_of(ChapterPackInfos(),
                               [&](const ChapterPackInfo& pack) { return pack.FullPackId() == fullPackId; });
}

}  // namespace game
