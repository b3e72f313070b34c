/*
 * Checks the ship dungeon's daily draw: when a new day begins, how many attempts it grants and
 * what the drawn list holds. The tests move the game's clock through LookAt, which then runs the
 * refresh check on the stored data, so the date of each look is fixed. The drawn list is compared
 * as JSON text, or walked by raising the current dungeon and stage indexes, which the data's own
 * lookups read.
 */
#include "game/catalogue/maps/DOShipDungeonV2Info.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

class ShipDungeonTest : public ProfileTest {
  protected:
    ShipDungeonV2Data& Data() { return ShipDungeonV2Storage::Current().data; }
    // By the game's clock.
    void LookAt(DateTime now) {
        // The clock must be set before the check, which compares its date with the last refresh.
        Clock::Set(DateTimeHelper::ToUtc(now));
        Data().CheckForRefreshDungeonOnNewDay();
    }
    std::string Drawn() { return ToJson(Data().listDungeon); }
};

TEST_F(ShipDungeonTest, EachDayBeginsWithTheFirstLook) {
    const int total = DOShipDungeonV2Info::Instance().dailyPermission;
    ASSERT_GT(total, 1);
    EXPECT_EQ(Data().TodayAttempt(), total);
    const struct {
        DateTime last, now;
        bool isNewDay;
    } cases[] = {
        {DateTime(), {2026, 6, 15, 12}, true},
        {{2026, 6, 15, 0}, {2026, 6, 15, 23, 59}, false},
        {{2026, 6, 15, 23, 59}, {2026, 6, 16, 0, 1}, true},
        {{2027, 6, 15}, {2026, 6, 15, 12}, true},  // a clock that was wrong
    };
    // The attempts are put to 0 before each look, so a full count afterwards can only come from a
    // new day. The next refresh is the midnight after the look: 15 June 23:59 leads to 16 June
    // 0:00.
    for (const auto& c : cases) {
        Data().lastRefresh = c.last == DateTime() ? "" : ValueText<DateTime>::ToText(c.last);
        Data().SetTodayAttempt(0);
        LookAt(c.now);
        EXPECT_EQ(Data().TodayAttempt(), c.isNewDay ? total : 0) << ValueText<DateTime>::ToText(c.now);
        EXPECT_EQ(Data().NextRefresh(), c.now.Date() + TimeSpan::Days(1));
    }
    const LogCapture log;
    // A text that cannot be read is logged and treated as if a new day had begun. The look at 1:00
    // leaves midnight of that day as the last refresh.
    Data().lastRefresh = "31.12.2025 23:59";
    LookAt({2026, 6, 16, 1});
    EXPECT_TRUE(log.Has("is no date"));
    EXPECT_EQ(Data().LastRefresh(), DateTime(2026, 6, 16));

    Data().SetTodayAttempt(99);
    EXPECT_EQ(Data().TodayAttempt(), total);
    Data().SetTodayAttempt(1);
    // The bonus of the highest VIP level raises what is left and the total alike, so attempts
    // already used stay used.
    Player().vipData.AddPoints(VipInfo::Instance().levels.back().vipPoint);
    const int more = VipInfo::Instance().levels.back().shipDungeonV2LimitBonus;
    ASSERT_GT(more, 0);
    EXPECT_EQ(Data().TodayAttempt(), 1 + more);
    EXPECT_EQ(Data().TotalAttempt(), total + more);
}

TEST_F(ShipDungeonTest, WhoComesAndWhatIsWonLastsForADay) {
    Chance() = Random(1);
    LookAt({2026, 6, 15, 1});
    const std::string today = Drawn();
    // Both looks start from the same seed. Equal shares afterwards show that both leave Chance()
    // in the same state.
    const float chance = Chance().Share();
    Chance() = Random(1);
    LookAt({2026, 6, 15, 20});
    EXPECT_EQ(Drawn(), today);
    EXPECT_EQ(Chance().Share(), chance) << "nobody can tell from the date what an egg will hold";
    LookAt({2026, 6, 16, 1});
    EXPECT_NE(Drawn(), today);

    const auto& dungeons = DOShipDungeonV2Info::Instance().listDungeonTypeInfo;
    ASSERT_EQ(Data().listDungeon.size(), dungeons.size());
    // The loops count with the data's own indexes, because the lookups below depend on them; a
    // null result past the last entry ends each loop.
    for (Data().currentDungeonIndex = 0; const auto* dungeon = Data().CurrentDungeonInfo();
         ++Data().currentDungeonIndex)
        for (Data().currentDungeonStageIndex = 0; const auto* stage = Data().CurrentStageDetail();
             ++Data().currentDungeonStageIndex) {
            const auto& drawn = *Data().CurrentShipDungeonV2DungeonStageData();
            ASSERT_EQ(drawn.listRewardIndexGenerated.size(), dungeon->listReward.size());
            for (size_t i = 0; i < drawn.listRewardIndexGenerated.size(); ++i)
                EXPECT_LT(drawn.listRewardIndexGenerated[i], dungeon->listReward[i].rewardPool.size());
            const auto& groups = stage->mapDetail.listStagesInfo[0].listWaveTypeInfo;
            ASSERT_EQ(drawn.listMonsterTypeIndexGenerated.size(), groups.size());
            // A group draws as many types as it lists, but no more than its maximum: five listed
            // with a maximum of three give three.
            for (size_t i = 0; i < groups.size(); ++i)
                EXPECT_EQ(drawn.listMonsterTypeIndexGenerated[i].size(),
                          std::min(groups[i].listMonsterTypeInfo.size(),
                                   static_cast<size_t>(groups[i].numTypesCanBeCreated.max)));
        }
    EXPECT_FALSE(Data().CurrentShipDungeonV2DungeonStageData());
}

TEST_F(ShipDungeonTest, StagesThatCameWithAnUpdateJoinTheOthers) {
    LookAt({2026, 6, 15, 1});
    const size_t dungeons = Data().listDungeon.size(), stages = Data().listDungeon[0].listStage.size();
    // The save is cut to one dungeon with two stages. The second look falls on the same day, so
    // the gaps are filled without a new day, and the three stars must survive.
    Data().listDungeon.resize(1);
    Data().listDungeon[0].listStage.resize(2);
    Data().listDungeon[0].listStage[1].star = 3;
    LookAt({2026, 6, 15, 2});
    EXPECT_EQ(Data().listDungeon.size(), dungeons);
    EXPECT_EQ(Data().listDungeon[0].listStage.size(), stages);
    EXPECT_EQ(Data().listDungeon[0].listStage[1].star, 3);
}

}  // namespace
}  // namespace game
