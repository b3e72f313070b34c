// A new player is introduced: name, ship, and off into the tutorial.

#include "engine/ui/InputField.h"
#include "game/player/net/replies/AccountReplies.h"
#include "game/player/save/Session.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/dialogues/DialogueManager.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

using RegisterTest = MenuTest;

TEST_F(RegisterTest, NobodyFliesWithoutANameAndAShip) {
    Scenes::Current().Load(SceneName::registration);
    Pass(2);
    ASSERT_TRUE(DialogueManager::Instance().IsShowing());
    // The popup is fetched with back() right after this, which needs a list that is not empty, so
    // the dialogue has to go and a second has to pass first.
    DialogueManager::HideDialogueList();
    Pass(1);
    Object& popup = PopupManager::Instance().PopupsActive().back()->GetObject();
    auto& input = popup.FindDescendant("input field-name")->Get<InputField>();
    // The popup count is checked before a name goes in, so it judges the name of the round before:
    // the blanks are known to be refused when "admin" is about to be typed, and "admin" when " Zoe
    // " is. The last name is judged below the loop, by the popup having gone.
    for (const char* name : {"  ", "admin", " Zoe "}) {
        EXPECT_EQ(PopupManager::Instance().PopupsActive().size(), 1u) << name;
        input.Set(name);
        Tap(*popup.FindDescendant("button submit"));
    }
    EXPECT_TRUE(PopupManager::Instance().PopupsActive().empty());

    Object& quay = *world->Scene().FindDescendant("first-ship");
    Tap(*quay.FindDescendant("fire"));
    Tap(*quay.FindDescendant("go"), 3);
    // Typed with a blank at either end, kept without them.
    EXPECT_EQ(Player().name, "Zoe");
    EXPECT_TRUE(Save().mountData->CurrentMountDetail()->hasSummoned);
    EXPECT_EQ(Save().inventoryData->eggStoreData.slot1.mountType, Save().mountData->originalMountType);
    EXPECT_TRUE(Session::Current().showedRegister);
    EXPECT_EQ(Scenes::Current().Name(), SceneName::gamePlayTutorial);
}

}  // namespace
}  // namespace game
