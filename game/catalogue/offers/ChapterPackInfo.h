#pragma once
// After each chapter of the story the shop has a pack: that of the first chapter, as many times as there were
// chapters, and something that only this one has. The table is assets/tables/offers/chapterPacks.json.

#include <string>
#include <string_view>
#include <vector>

#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/Table.h"

namespace game {

struct ChapterPackInfo {
    int chapter = 1;
    float salePercent = 0;                      // at most: less is told where the shop's prices say so
    ItemID rateUpShipShardType = ItemID::none;  // hearts of a ship that its chest has more of
    std::vector<WSRewardData> rewards;
    FIELDS(ChapterPackInfo, chapter, salePercent, rateUpShipShardType, rewards)

    std::string ChapterName() const;
    std::string FullPackId() const;
};

struct ChapterPackInfoList {
    ChapterPackInfo firstPack;
    int chapters = 0;
    std::vector<WSRewardData> specials;  // of each chapter, the first one first
    FIELDS(ChapterPackInfoList, firstPack, chapters, specials)

    static const ChapterPackInfoList& Instance();
    std::vector<ChapterPackInfo> ChapterPackInfos() const;
    bool IsChapterPack(std::string_view fullPackId) const;
};

}  // namespace game
