#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/core/Lasting.h"
#include "game/core/Names.h"
#include "game/core/SceneLoader.h"
#include "game/ui/framework/PopupManager.h"
#include "game/ui/prompts/InGameNotiController.h"
#include "game/ui/prompts/PromptForResourceController.h"
#include "tests/game/save/ProfileTest.h"

namespace game {
namespace {

class PromptsTest : public ProfileTest {
  protected:
    void Play(double seconds) {
        for (double end = world.time.realNow + seconds; world.time.realNow < end;) world.Frame(false);
    }
    Object& Prompt() { return PopupManager::Instance().PopupsActive().back()->GetObject(); }
    std::string Shown(Object& in, const char* name) {
        return in.FindDescendant(name)->FindBelow<Label>()->Text();
    }
    void Tap(const char* button) { Prompt().FindDescendant(button)->Get<Button>().Tap(); }

    int finished = 0;
};

TEST_F(PromptsTest, TellHowMuchIsMissing) {
    Player().gold = 300;
    Player().diamond = 20;
    Player().staminaInfo.stamina = -2;  // more was spent than there was
    const auto finish = [this] { ++finished; };
    PromptForBuyGold(1500, finish);
    EXPECT_EQ(Shown(Prompt(), "missing"), "1,200");
    EXPECT_EQ(Shown(Prompt(), "title"), "More gold needed");
    EXPECT_FALSE(Prompt().FindDescendant("shop")->IsActive()) << "there is none yet";
    Tap("submit");
    EXPECT_EQ(finished, 1);

    auto opened = PromptForResourceController::ResourceType::Gold;
    PromptForResourceController::openShop = [&](auto type) { opened = type; };
    PromptForBuyStamina(5, finish);
    EXPECT_EQ(Shown(Prompt(), "missing"), "7");
    Tap("shop");
    EXPECT_EQ(opened, PromptForResourceController::ResourceType::Wing);
    EXPECT_EQ(finished, 2);
    PromptForResourceController::openShop = {};

    PromptForBuyDiamond(25);
    EXPECT_EQ(Shown(Prompt(), "missing"), "5");
    Tap("submit");
    EXPECT_TRUE(PopupManager::Instance().PopupsActive().empty());
}

class NoticesTest : public PromptsTest {
  protected:
    Object* View() {
        Object* notices = LastingObjects::Find("ui/notices");
        Object* view = notices ? notices->FindDescendant("view") : nullptr;
        return view && view->IsActive() ? view : nullptr;
    }
    std::string Text() { return View() ? Shown(*View(), "text") : ""; }
    void Tell(const char* mission) {
        InGameNotiController::ShowOrQueueInGameNoti({IN_GAME_NOTI::BATTLE_PASS, mission, 20, 20});
    }
    void Open(const char* scene) {
        SceneLoader::Instance().LoadLevel(scene);
        while (Scenes::Current().Name() != scene || SceneLoader::Instance().IsLoading()) world.Frame(false);
    }
};

TEST_F(NoticesTest, ComeAtOnceInAMenuAndLeaveByThemselves) {
    Tell("Beat 20 bees");
    Play(0.8);
    EXPECT_EQ(Text(), "Beat 20 bees");
    EXPECT_EQ(Shown(*View(), "amount"), "20/20");
    Play(3);
    Tell("Fly twice");
    EXPECT_EQ(Text(), "Fly twice");
    Play(4);
    EXPECT_EQ(Text(), "Fly twice") << "its time begins anew";
    Play(2.5);
    EXPECT_FALSE(View());
}

TEST_F(NoticesTest, OfARunWaitForTheMenuAndOnlyTheFirstIsShown) {
    World::Current().NewScene("");
    Scenes::Register(SceneName::gamePlayTutorial, [](Object&) {});
    Tell("Fly once");
    Play(0.5);
    EXPECT_TRUE(View());
    Open(SceneName::gamePlayTutorial);
    EXPECT_FALSE(View()) << "it does not come along";
    Tell("Beat 20 bees");
    Tell("Fly twice");
    InGameNotiController::SpawnView({.type = IN_GAME_NOTI::PIGGY, .progress = 3, .target = 5});
    Play(1);
    EXPECT_FALSE(View());
    Open(SceneName::mainMenu);
    Play(0.1);
    EXPECT_EQ(Text(), "Beat 20 bees");
    Play(7);
    EXPECT_FALSE(View());
    InGameNotiController::Instance().CheckAndShowQueueNoti();
    EXPECT_FALSE(View());
}

}  // namespace
}  // namespace game
