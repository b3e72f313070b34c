// What the details of a map tell, and what its buttons do.

#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/maps/MapTowerOfTrialsInfo.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/story/UIPanelStoryMapDetail.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

// Drives the detail panel of a story map in a small screen of its own and compares what it shows
// with the catalogue and the save. The fixture builds the panel from its template, and its three
// click events append words to one string, so a test can read both which events fired and in what
// order. Tests show a map, let simulated frames pass, then look up parts by name to read or tap
// them. The progress, stamina or tower floor that a test relies on has to be set before the panel
// is shown or tapped.
class StageDetailsTest : public ProfileTest {
  protected:
    void SetUp() override {
        Save().mountData->BeginWith(MountType::Tamblet_00);
        detail.OnClickStart.Add(&detail, [this] { told += "start "; });
        detail.OnClickShip.Add(&detail, [this] { told += "ship "; });
        detail.OnClickDrone.Add(&detail, [this] { told += "pet "; });
    }
    // The end is fixed from the world's own clock, so whole frames run until at least that much
    // simulated time has gone by.
    void Play(double seconds) {
        for (double end = world.time.realNow + seconds; world.time.realNow < end;) world.Frame(false);
    }
    // The result is dereferenced without a check, so the name has to exist in the template of the
    // panel.
    const Object& Part(const char* name) const { return *detail.GetObject().FindDescendant(name); }
    // Half a second follows the tap, so that what it sets off, such as the panel closing, can be
    // checked right afterwards.
    void Tap(const char* name) {
        Part(name).Get<Button>().Tap();
        Play(0.5);
    }
    // The cells of a row that are seen, and how many of them are marked as received.
    std::pair<int, int> Cells(const char* row) const {
        // Both counts start at zero, since the default constructor of a pair value-initialises its
        // members.
        std::pair<int, int> count;
        for (size_t i = 0; i < Part(row).ChildCount(); ++i) {
            const Object& cell = Part(row).Child(i);
            count.first += cell.IsActive();
            // The mark is looked up only in cells that are active. A mark in a hidden cell left
            // from another map therefore doesn't count, and a row with 3 active cells, 2 of them
            // marked, gives (3, 2).
            count.second += cell.IsActive() && cell.FindDescendant("received object")->IsActive();
        }
        return count;
    }
    // Expected counts come from the catalogue, so the tests still hold when the rewards of a map
    // change.
    static int RewardsOf(int stage, int map, StoryDifficulty difficulty) {
        return static_cast<int>(
            StoryModeData::GetListMapInfo(stage, difficulty)[static_cast<size_t>(map)]->rewards.size());
    }

    // Has to stay above the panel: members are initialised in the order of their declaration, and
    // the panel is created below this object.
    Object& screen =
        Template::Define("test/screen", R"(<object name="screen"><Canvas/><Box/></object>)").Create();
    UIPanelStoryMapDetail& detail =
        Template::Load("ui/menu/story/detail")->Create(&screen).Get<UIPanelStoryMapDetail>();
    std::string told;
};

TEST_F(StageDetailsTest, FirstVictoriesAreMarkedForEachDifficulty) {
    using enum StoryDifficulty;
    // One star on the map with index 3 stands for a victory on Easy alone, so the loop expects
    // every reward marked there and none on Normal or Hard.
    Save().storyModeData->stars[3] = 1;
    for (const auto difficulty : {Easy, Normal, Hard}) {
        detail.Show(0, 3, difficulty);
        Play(0.5);
        const int rewards = RewardsOf(0, 3, difficulty);
        EXPECT_EQ(Cells("rewards"), std::pair(rewards, difficulty == Easy ? rewards : 0));
    }
    // Stage and map count from 0 in the code and from 1 in the title: (0, 3) becomes 1-4.
    EXPECT_EQ(Part("txt stage title").Get<Label>().Text(), "STAGE 1-4");

    // Fewer than before leave nothing behind.
    const auto many = StoryModeData::GetListMapInfo(0, Easy);
    // The start values lie beyond what is expected of the data, so the first map replaces both.
    int most = 0, fewest = 99;
    for (int map = 0; map < static_cast<int>(many.size()); ++map) {
        most = std::max(most, RewardsOf(0, map, Easy));
        fewest = std::min(fewest, RewardsOf(0, map, Easy));
    }
    // Guards the loop below: if all maps had equally many rewards, cells left over from a longer
    // row could not be noticed.
    EXPECT_LT(fewest, most);
    for (int map = 0; map < static_cast<int>(many.size()); ++map) {
        // The same panel is used again for each map and no frame runs before the count, so surplus
        // cells have to be hidden within the call itself.
        detail.Show(0, map, Easy);
        EXPECT_EQ(Cells("rewards").first, RewardsOf(0, map, Easy));
        EXPECT_EQ(Cells("monsters").first,
                  static_cast<int>(many[static_cast<size_t>(map)]->listEnemyInfo.size()));
    }
    detail.Show(0, 99, Easy);  // nowhere
    detail.Show(-1, 0, Easy);
    // Neither call above may change anything. The title is still that of the last map of the loop,
    // whose index is the size less one and whose shown number is the size.
    EXPECT_EQ(Part("txt stage title").Get<Label>().Text(), Format("STAGE 1-{0}", many.size()));
}

TEST_F(StageDetailsTest, WhoWaitsAtTheEndOfAChapterIsSeen) {
    for (int chapter = 0; chapter < 10; ++chapter) {
        // Reads the last foe of the last map from the catalogue alone, without the panel. Each of
        // the ten chapters needs at least one map, and its last map at least one foe, because
        // back() on an empty list is undefined.
        const MapInfo::EnemyInfo& last =
            StoryModeData::GetListMapInfo(chapter, StoryDifficulty::Easy).back()->listEnemyInfo.back();
        // An assertion that ends the test, because the lines below follow both pointers.
        ASSERT_TRUE(last.prefab && last.avatar) << chapter;
        if (last.prefab->path == "bosses/mouseclock")
            EXPECT_EQ(last.avatar->name, "bosses/mouseclock") << "not who is in there";
    }
}

TEST_F(StageDetailsTest, AFloorOfTheTowerIsReceivedOnceItWasCleared) {
    const auto tower = TowerOfTrials::Current();
    const int first = tower->listMapId.at(0);
    detail.ShowTowerOfTrial(first);
    EXPECT_EQ(Part("txt stage title").Get<Label>().Text(), "FLOOR 1");
    EXPECT_EQ(Cells("rewards").second, 0);
    // Floors count from 0 here, so going to 1 leaves floor 0 behind as cleared. The panel is then
    // shown again to take up the change.
    tower->GoToFloor(1);
    detail.ShowTowerOfTrial(first);
    EXPECT_EQ(Cells("rewards").second, Cells("rewards").first);
    // The second entry is the floor the player now stands on. It isn't cleared yet, so nothing in
    // it may be marked.
    detail.ShowTowerOfTrial(tower->listMapId.at(1));
    EXPECT_EQ(Cells("rewards").second, 0);
}

TEST_F(StageDetailsTest, WhoHasEnoughStaminaStarts) {
    detail.Show(0, 0, StoryDifficulty::Easy);
    Play(0.5);
    // With a cost of 0 the checks below would say nothing about stamina.
    ASSERT_GT(detail.CurrentStaminaCost(), 0);
    EXPECT_EQ(Part("txt enegy required").Get<Label>().Text(), std::to_string(detail.CurrentStaminaCost()));
    // Exactly the cost is the lowest amount that must do; one less, further down, must not.
    Player().staminaInfo.stamina = detail.CurrentStaminaCost();
    Tap("button play");
    EXPECT_EQ(told, "start ");
    Player().staminaInfo.stamina -= 1;
    Tap("button play");
    EXPECT_EQ(told, "start ");
    // The unchanged string alone could also mean that the tap never arrived. The popup shows that
    // it did and was refused.
    EXPECT_EQ(PopupManager::Instance().PopupsActive().size(), 1u) << "it asks for more";
}

TEST_F(StageDetailsTest, ItClosesWhicheverWayItIsLeft) {
    PressBackKeyController& back = PressBackKeyController::Instance();
    const Place ships("Ships", {.opens = [] { return Routine(); }}),
        pets("Pets", {.opens = [] { return Routine(); }});
    // Checks that the panel is really open, so that each check for a closed panel starts from an
    // open one.
    const auto open = [&] {
        detail.Show(0, 0, StoryDifficulty::Easy);
        Play(0.5);
        EXPECT_TRUE(detail.IsActive());
    };
    open();
    back.Press();
    Play(0.5);
    EXPECT_FALSE(detail.IsActive());
    open();
    Tap("button close");
    EXPECT_FALSE(detail.IsActive());
    open();
    Tap("ship");
    EXPECT_FALSE(detail.IsActive());
    open();
    Tap("left-pet");
    // The string gathers over the whole test. The back key and the close button added nothing to
    // it, so just these two words are there, in the order of the taps.
    EXPECT_EQ(told, "ship pet ");

    open();
    // No frame runs between hiding and showing. The closing that was begun must not go on and
    // switch off the panel that was just opened again.
    detail.Hide();
    detail.Show(0, 1, StoryDifficulty::Easy);  // at once again
    Play(0.5);
    EXPECT_TRUE(detail.IsActive());
    // Here the closing is cut short by its parent being switched off. When the parent returns, the
    // panel must not be left half closed and visible.
    detail.Hide();
    screen.SetActive(false);  // with its page, while it closes
    screen.SetActive(true);
    Play(0.5);
    EXPECT_FALSE(detail.IsActive());
    // Each opening has to take back what it registered for the back key, also where the closing
    // was interrupted; otherwise a later press would go to a panel that is no longer there.
    EXPECT_EQ(back.Count(), 0u);
}

TEST_F(StageDetailsTest, PedestalsTellWhoFlies) {
    const auto shown = [&](const char* pedestal) { return Part(pedestal).Get<ImageView>().Shown()->name; };
    detail.Show(0, 0, StoryDifficulty::Easy);
    // The ship is the one given in SetUp, and its pedestal carries an element after the @. The
    // drone's side has no pet and keeps the plain picture.
    EXPECT_EQ(shown("img ship pedes"), "ui/pedestal@water");
    EXPECT_EQ(shown("img right drone pedes"), "ui/pedestal") << "nobody is there yet";
}

TEST_F(StageDetailsTest, FramesTellTheElementsOfFoes) {
    // Returns the frame of the first cell whose portrait begins with the given name, so the
    // element after the @ may be left out. If no cell fits, the text it returns makes the failed
    // comparison readable.
    const auto frameOf = [&](int stage, int map, std::string_view monster) {
        detail.Show(stage, map, StoryDifficulty::Easy);
        for (size_t i = 0; i < Part("monsters").ChildCount(); ++i) {
            const Object& cell = Part("monsters").Child(i);
            if (cell.FindDescendant("icon")->Get<ImageView>().Shown()->name.starts_with(monster))
                return cell.FindDescendant("border")->Get<ImageView>().Shown()->name;
        }
        return std::string("not met");
    };
    EXPECT_EQ(frameOf(0, 0, "monsters/bee"), "ui/slot@fire");
    EXPECT_EQ(frameOf(0, 0, "monsters/minnow"), "ui/slot@wood");
    // The same kind of foe had a wood frame in the first chapter, so the frame can't depend on the
    // kind alone.
    EXPECT_EQ(frameOf(4, 5, "monsters/minnow"), "ui/slot@fire") << "it has the colours of the place";
    EXPECT_EQ(frameOf(2, 0, "monsters/ladybird@water"), "ui/slot@water") << "and so does its portrait";
}

TEST_F(StageDetailsTest, ItIsAsHighAsWhatIsInItUpToALimit) {
    // Builds on the real template and changes one attribute, so the two panels differ in their
    // limit alone.
    Template::Define("test/low", R"(<template path="ui/menu/story/detail" name="detail">
        <UIPanelStoryMapDetail maxMainRectHeight="300"/></template>)");
    auto& low = Template::Load("test/low")->Create(&screen).Get<UIPanelStoryMapDetail>();
    // Some frames run between showing and measuring, so the size is read after the layout had time
    // to follow the content.
    const auto height = [&](UIPanelStoryMapDetail& of) {
        of.Show(0, 0, StoryDifficulty::Easy);
        Play(0.1);
        return of.GetObject().FindDescendant("main rect")->Get<Box>().Size().y;
    };
    EXPECT_EQ(height(low), 300);
    const float own = height(detail);
    // The same content is higher than 300 when it may be, which proves that the first panel was
    // held back by its limit and not simply short.
    EXPECT_GT(own, 300);
    EXPECT_LT(own, 960);
}

}  // namespace
}  // namespace game
