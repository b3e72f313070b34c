// Signs and buttons that pages hang up where they need them.

#include "engine/motion/Animator.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "game/player/save/inventory/ConsumableItemData.h"
#include "game/ui/cards/ConsumableItemUIController.h"
#include "game/waiting/home/MonsterFarmController.h"
#include "game/waiting/runs/PanelConsumableItemUIController.h"
#include "game/waiting/runs/PanelStarController.h"
#include "game/waiting/widgets/ButtonController.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

class SignsTest : public MenuTest {
  protected:
    // Each call makes another screen under the scene, so things hung up one after the other do not
    // share a parent.
    Object& Screen() {
        Object& screen = Object::Create("screen", &world->Scene());
        screen.Add<Box>();
        screen.Add<Canvas>();
        return screen;
    }
    Object& Hang(const char* path) { return Template::Load(path)->Create(&Screen()); }
};

TEST_F(SignsTest, AClickComesOnceTheButtonHasSprungBack) {
    Object& object = Object::Create("button", &Screen());
    object.Add<Animator>();
    auto& button = object.Add<ButtonController>();
    int clicks = 0;
    button.onClick.Add([&clicks] { ++clicks; });
    // Calls the handlers in the order of a real tap: press, release, then the tap itself. Leaving
    // out the last one stands for a finger that ends elsewhere.
    const auto tap = [&button] {
        button.OnPress({});
        button.OnRelease({});
        button.OnTap({});
    };
    world->time.scale = 0;  // also while the game is paused
    tap();
    Pass(0.12);
    EXPECT_EQ(clicks, 0);
    tap();
    // By now 0.24 seconds have passed since the first tap and 0.12 since the second. The click
    // then comes within 0.22 seconds of the second tap, so the first one would already have shown
    // here had the new press not cancelled it.
    Pass(0.12);
    EXPECT_EQ(clicks, 0) << "the second press took the first click back";
    Pass(0.1);
    EXPECT_EQ(clicks, 1);
    button.OnPress({});
    button.OnRelease({});  // the finger has slipped off
    button.SetDisable();
    tap();
    // A whole second is far longer than a click took above, so a late click from the slipped
    // finger or from the disabled button would be seen.
    Pass(1);
    EXPECT_EQ(clicks, 1);
}

TEST_F(SignsTest, StarsComeOneByOne) {
    const auto shown = [](const Object& panel) {
        int count = 0;
        for (const char* star : {"star-1", "star-2", "star-3"})
            count += panel.FindChild(star)->IsSwitchedOn();
        return count;
    };
    // The counts are taken 1.3 and 2.3 seconds after the start. Three stars need both looks, since
    // only one is out at the first. Star counts outside 1 to 3 show no star and the losing
    // background, even with hasWon set.
    const struct {
        bool hasWon;
        int stars, after1, after2;
    } cases[] = {{true, 3, 1, 3}, {true, 1, 1, 1}, {false, 3, 0, 0}, {true, 4, 0, 0}, {true, 0, 0, 0}};
    for (const auto& [hasWon, stars, after1, after2] : cases) {
        Object& object = Hang("waiting/runs/stars/panel");
        auto& panel = object.Get<PanelStarController>();
        panel.Install(hasWon, stars);
        // The second call turns the result round and asks for two stars, so a panel that took it
        // would fail in every row of the table.
        panel.Install(!hasWon, 2);  // the first one holds
        panel.StartRoutine(panel.DoActionShow());
        Pass(1.3);
        EXPECT_EQ(shown(object), after1) << stars;
        Pass(1);
        EXPECT_EQ(shown(object), after2) << stars;
        EXPECT_EQ(object.FindChild("bg-win")->IsSwitchedOn(), after2 > 0);
        EXPECT_EQ(object.FindChild("bg-lose")->IsSwitchedOn(), after2 == 0);
    }
}

TEST_F(SignsTest, EachOfTheTeamStaysInItsPen) {
    Object& farm = Hang("waiting/home/farm");
    auto& controller = farm.Get<MonsterFarmController>();
    // Refreshing again and again must leave a pen with a figure that still moves within its
    // bounds.
    for (int i = 0; i < 5; ++i) controller.Refresh();
    const Object& pen = *farm.FindChild("mount");
    Pass(0.1);
    // Half the size is the limit, because the offset is taken without its sign and so measured to
    // either side.
    const Vec2 room = pen.Get<Box>().Size() / 2;
    Vec2 farthest;
    // Looks at the figure 100 times over 20 seconds and keeps the farthest offset for each axis on
    // its own. The lower bound below proves that it wanders at all, as a figure standing still
    // would pass the upper ones.
    for (int i = 0; i < 100; ++i) {
        Pass(0.2);
        const Vec2 at = pen.FindChild("figure")->Get<Box>().Offset();
        farthest = {std::max(farthest.x, std::abs(at.x)), std::max(farthest.y, std::abs(at.y))};
    }
    EXPECT_GT(farthest.x, room.x / 3);
    EXPECT_LE(farthest.x, room.x);
    EXPECT_LE(farthest.y, room.y);
}

TEST_F(SignsTest, WhatIsPointedAtIsBought) {
    Object& object = Hang("waiting/runs/consumables");
    auto& panel = object.Get<PanelConsumableItemUIController>();
    std::vector<ConsumableItemDetail> owned;
    // Takes one of each known item, so the child at a place in the panel can be compared with the
    // entry at the same place in owned.
    for (const ConsumableItemInfo& info : ConsumableItemInfo::All()) owned.push_back({info.myType, 1});
    // The second item is tapped later, so the test has to stop here if there are fewer than two.
    ASSERT_GT(owned.size(), 1u);
    panel.Install(owned);
    // Installing twice must replace the rows and not add to them, or the child count would be
    // double.
    panel.Install(owned);
    Pass(0.1);
    const Object& items = *object.FindChild("items");
    ASSERT_EQ(items.ChildCount(), owned.size());
    ConsumableItemInfo::Type bought{};
    panel.onBuy.Add([&bought](const ConsumableItemDetail& one) { bought = one.type; });
    // Taps the second item, so a panel that sells its first one whatever is chosen would be found
    // out.
    Tap(items.Child(1));
    Tap(*object.FindChild("btn-buy"));
    EXPECT_EQ(bought, owned[1].type);
}

}  // namespace
}  // namespace game
