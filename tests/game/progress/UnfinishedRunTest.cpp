// A flight that ended with the game: what was found on the way is paid at the next start.

#include "game/progress/runs/UnfinishedRun.h"

#include "game/catalogue/rewards/WSRewardData.h"
#include "game/progress/runs/CollectionInfo.h"
#include "tests/game/save/ProfileTest.h"

namespace game {
namespace {

using UnfinishedRunTest = ProfileTest;

TEST_F(UnfinishedRunTest, ItsGoldIsPaidOnceAndToldAsGold) {
    CollectionInfo run;
    run.SetScore(5000);
    run.SetGold(120);
    UnfinishedRun::Keep(run, "cut short");
    const int gold = Player().gold;

    const std::vector<WSRewardData> brought = UnfinishedRun::Pay().TakeAnswer();
    ASSERT_FALSE(brought.empty());
    EXPECT_EQ(brought[0].item->infoId, ItemID::gold) << "it has a name and a picture";
    EXPECT_EQ(brought[0].item->quantity, 120);
    EXPECT_EQ(Player().gold, gold + 120);

    EXPECT_TRUE(UnfinishedRun::Pay().TakeAnswer().empty());
    EXPECT_EQ(Player().gold, gold + 120);
}

}  // namespace
}  // namespace game
