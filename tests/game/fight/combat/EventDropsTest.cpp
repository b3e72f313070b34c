// What enemies leave behind while live events are on.

#include "engine/scene/Pool.h"
#include "game/core/Names.h"
#include "game/fight/combat/items/ItemManager.h"
#include "game/fight/combat/items/events/EventDrops.h"
#include "game/fight/combat/items/events/ItemWordEventController.h"
#include "game/fight/enemies/monsters/MagicChestController.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/player/progress/events/EventInGameData.h"
#include "tests/game/fight/team/Flight.h"

namespace game {

struct EventDropsTest : Flight {
    std::shared_ptr<EventInGameData> event = std::make_shared<EventInGameData>();
    // The plan and the fixture share one event object, so a test can still change the event after
    // this and the run sees it.
    EventDropsTest() { run.plan.event = event; }

    static size_t Dropped(const char* item) {
        // Counts every copy the pool has made, those lying idle included.
        return Pool::Named(PoolName::item).Count(Template::Load(item));
    }
    static size_t Letters() { return Dropped("items/events/letter"); }
};

TEST_F(EventDropsTest, TheShipCollectsTheLettersOfTheWord) {
    // The word mixes lower case, a space and a letter outside ASCII. Letters are collected in
    // upper case, and the space must never be among them.
    event->wordEvent = "ab é";
    event->percentDropRateWordEventFromBoss = 100;
    TakeOff();
    // Dropped 1.5 above the ship, so that they fall onto it in the 4 seconds below. Sixty of them
    // leave plenty of room for both A and B to turn up.
    for (int i = 0; i < 60; ++i) EventDrops::CreateItemWordEvent(Flying().Position() + Vec2(0, 1.5f), true);
    EXPECT_EQ(Letters(), 60u);
    // The flag says whether a boss drops it. Only the rate for bosses was set, so a chest adds
    // nothing.
    EventDrops::CreateItemWordEvent({}, false);
    EXPECT_EQ(Letters(), 60u) << "chests have none in this event";
    Pass(4);
    const std::string& found = run.collectionInfo.wordEventCollected;
    EXPECT_NE(found.find('A'), std::string::npos);
    EXPECT_NE(found.find('B'), std::string::npos);
    EXPECT_EQ(found.find(' '), std::string::npos);
    EXPECT_EQ(found.find('a'), std::string::npos);
}

TEST_F(EventDropsTest, ChestsDropLettersOnlyBesideTheirOrdinaryContents) {
    event->wordEvent = "A";
    event->percentDropRateWordEventFromMagicChest = 100;
    const Template& egg = Template::Define("event egg", "<object name='egg'><ItemController/></object>");
    const Template& chest =
        Template::Define("event chest",
                         "<object name='chest'><MagicChestController typeEnemy='Monster_MagicChest' "
                         "baseHp='10'/><PathFollower/></object>");
    auto& director = Make<WaveManager>("<object name='director'><WaveManager/></object>");
    director.Install();
    // Counted from 0, so the first chest has its ordinary contents and a letter, and the second
    // has the egg. The number of letters therefore has to stay at 1 after both.
    run.magicChests.chestWithEgg = 1;
    run.magicChests.eggItem = &egg;
    for (int i = 0; i < 2; ++i) {
        auto& one = Pool::Named(PoolName::monster).Take(&chest, {0, 2}).Get<MagicChestController>();
        one.Install(0, 100, 0);
        one.Run();
        one.SetUpDie();
        Pass(1);
        EXPECT_EQ(Letters(), 1u) << (i == 0 ? "with what it always has" : "not with the egg");
    }
}

TEST_F(EventDropsTest, AShipOpensBubblesByStayingClose) {
    TakeOff();
    const TemplateRef lantern = Template::Load("items/events/lantern");
    auto* item = ItemManager::CreateItem(lantern, Flying().Position() + Vec2(0, 0.5f), {}, 1);
    // Holds the bubble half a unit from the ship, so that only the time spent close to it matters:
    // 1 second is too short, 2.5 are enough.
    item->StopFalling();
    Pass(1);
    EXPECT_EQ(run.collectionInfo.totalEventItemCollected, 0);
    Pass(1.5);
    EXPECT_EQ(run.collectionInfo.totalEventItemCollected, 1);
    EXPECT_EQ(Pool::Named(PoolName::item).IdleCount(lantern), 1u) << "its clip gives it back";
}

}  // namespace game
