/*
 * Checks the signs that announce a danger: the line where a meteor will fall, the sign for
 * monsters and the banner for a boss. The fixture takes meteor warnings from the pool and counts
 * how often they call back, which shows whether a meteor would have been released. Most tests let
 * game time pass between checks, while the one about a paused game has to step by real time.
 */
#include "engine/draw/Line.h"
#include "engine/ui/Canvas.h"
#include "game/catalogue/waves/WavePattern.h"
#include "game/fight/bosses/interface/BossWarning.h"
#include "game/fight/bosses/warnings/MeteorWarningController.h"
#include "game/fight/bosses/warnings/MonsterWarning.h"
#include "game/fight/enemies/monsters/MeteorController.h"
#include "tests/game/fight/enemies/Enemies.h"

namespace game {

class Warnings : public Enemies {
  protected:
    using Type = MeteorWarningController::TypeMeteor;
    int meteors = 0;

    MeteorWarningController& Warn(Type type, int index = 0, float x = 1.5f) {
        auto& warning = Pool::Named(PoolName::effectOfEnemy)
                            .Take(Template::Load("bosses/warnings/meteor"), {0, 10})
                            .Get<MeteorWarningController>();
        warning.Install(type, 1, index, {x, 7}, [this](MeteorWarningController&) { ++meteors; });
        return warning;
    }
};

TEST_F(Warnings, StandWhereTheMeteorWillFall) {
    run.ship->SetPosition({-2, 4.3f});
    const struct {
        Type type;
        float at, after;  // half a second
    } cases[] = {
        {Type::Custom, 1.5f, 1.5f}, {Type::Orientate, -2, -2}, {Type::OrientateAndPursue, -2, -0.5f}};
    for (const auto& one : cases) {
        MeteorWarningController& warning = Warn(one.type, 2);
        EXPECT_TRUE(warning.Move());
        EXPECT_FALSE(warning.Move()) << "it has begun";
        EXPECT_FLOAT_EQ(warning.Position().x, one.at);
        EXPECT_FLOAT_EQ(warning.GetObject().Depth(), -0.2f);
        run.ship->SetPosition({2, 4.3f});
        Pass(0.5);
        EXPECT_NEAR(warning.Position().x, one.after, 0.1);
        EXPECT_FLOAT_EQ(warning.GetObject().FindBelow<Line>()->points[1].x, warning.Position().x);
        // Puts the ship back where the next case expects its warning to begin.
        run.ship->SetPosition({-2, 4.3f});
        Pass(1);
        EXPECT_FALSE(warning.IsActive());
    }
    EXPECT_EQ(meteors, 3);
    // Without a ship to aim at, the warning has to stand at 0 and not where an earlier use left
    // it.
    run.ship->GetObject().SetActive(false);
    MeteorWarningController& alone = Warn(Type::Orientate);
    EXPECT_TRUE(alone.Move()) << "from its pool, as new";
    EXPECT_EQ(alone.Position().x, 0);
}

TEST_F(Warnings, NothingFallsAfterARetreat) {
    MeteorWarningController& warning = Warn(Type::Random);
    warning.Move();
    Pass(0.5);
    warning.StopAllCoroutineAndSelfDestruction();
    // Together with the half second above this makes 1.5 seconds, the time in which the warnings
    // of the test before ended and called back. A count of 0 thus means that the callback was
    // dropped, not that it is still to come.
    Pass(1);
    EXPECT_EQ(meteors, 0);
    EXPECT_FALSE(warning.IsActive());
}

TEST_F(Warnings, MeteorsWaitForThem) {
    const char* xml =
        R"(<object name="m"><MeteorController baseHp="1" warning="bosses/warnings/meteor" timeDelayToSpawnMeteor="1"/></object>)";
    auto& meteor = Send<MeteorController>(xml, {1, 6});
    // The delay is 1 second, so 0.9 is just before the fall and 1.3 well into it. Until then the
    // meteor waits above 10, although it was sent to height 6.
    Pass(0.9);
    EXPECT_GT(meteor.Position().y, 10);
    Pass(0.4);
    EXPECT_FLOAT_EQ(meteor.Position().x, 1);
    EXPECT_LT(meteor.Position().y, 6);

    auto& late = Send<MeteorController>(xml, {1, 6});
    // Half the delay, so the retreat comes while the meteor still waits for its warning.
    Pass(0.5);
    late.Retreat();
    Pass(2);
    EXPECT_FALSE(late.IsActive());
}

TEST_F(Warnings, OfMonstersAlsoCountWhileTheGameIsPaused) {
    auto& warning = Make<MonsterWarning>(
        R"(<object name="m"><MonsterWarning startDelay="0.5" warningTime="1"/><object name="anim holder"/></object>)");
    const Object& sign = *warning.GetObject().FindChild("anim holder");
    world.time.scale = 0;
    // The waits add up to 0.25, 0.75, 1.25 and 1.75 seconds. With a delay of 0.5 and a warning of
    // 1, the sign is shown from 0.5 to 1.5, which covers the two in the middle.
    for (const auto& [seconds, isShown] : {std::pair{0.25, false}, {0.5, true}, {0.5, true}, {0.5, false}}) {
        // Game time stands still at a scale of 0, so a loop that waited for it would never end.
        for (const double end = world.time.realNow + seconds; world.time.realNow < end;) world.Frame(false);
        EXPECT_EQ(sign.IsActive(), isShown) << world.time.realNow;
    }
    warning.GetObject().SetActive(false);
    warning.GetObject().SetActive(true);
    EXPECT_FALSE(sign.IsActive()) << "it starts over";
}

TEST_F(Warnings, OfBossesComeAndGoWithTheBoss) {
    Object& screen = Object::Create("screen");
    screen.Add<Box>();
    screen.Add<Canvas>();
    auto& banner = *Template::Load("bosses/warning")->Create(&screen).FindBelow<BossWarning>();
    // A reference, so that each later check reads the current opacity.
    const float& opacity = banner.GetObject().Get<Group>().opacity;
    const WavePattern wave{.monsters = {{.defaultPrefab = Template::Load("bosses/candleking")}}};
    EXPECT_EQ(opacity, 0);
    run.callbackManager.onBossComes(wave, 12);
    Pass(1.2);
    EXPECT_EQ(opacity, 1);
    EXPECT_EQ(banner.GetObject().FindDescendant("txt name")->Get<Label>().Text(), "Candle King");
    EXPECT_EQ(banner.GetObject().FindDescendant("txt level")->Get<Label>().Text(), "Level 12");

    // Its columns of words have no gap, however long they run.
    const Object& column = *banner.GetObject().FindDescendant("text warning on left");
    Pass(5);
    std::vector<float> places;
    for (size_t i = 0; i < column.ChildCount(); ++i) places.push_back(column.Child(i).Position().y);
    // Sorted by height, because the order of the children need not be their order on screen once
    // the column has been running. Three words at -3.5, 0.03 and 3.56 would pass: they reach both
    // edges in steps of 3.53.
    std::ranges::sort(places);
    EXPECT_LE(places.front(), -3.4f);
    EXPECT_GE(places.back(), 3.3f);
    for (size_t i = 1; i < places.size(); ++i) EXPECT_NEAR(places[i] - places[i - 1], 3.53f, 0.01f);

    // The handle is true while the banner is still leaving: at 0.3 seconds it is, at 0.7 no
    // longer.
    const Routine leaving = banner.Hide();
    Pass(0.3);
    EXPECT_TRUE(leaving) << "nobody fights before it has gone";
    Pass(0.4);
    EXPECT_FALSE(leaving);
    EXPECT_EQ(opacity, 0);
    EXPECT_FALSE(banner.Hide()) << "gone at once when it can't be seen";
}

}  // namespace game
