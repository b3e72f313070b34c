// Parts of the menu that no page shows yet, or not so soon, each on a screen of its own: --scene stages,
// stars, farm, signs, player, storybook, storypiece, oldaccount.

#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "game/catalogue/Element.h"
#include "game/player/account/ImportDataFromServer.h"
#include "game/player/progress/league/LeagueBoard.h"
#include "game/player/progress/league/WSLeaderBoardItem.h"
#include "game/player/save/GameStart.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/inventory/ConsumableItemData.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/profile/ViewPlayerInfoController.h"
#include "game/ui/widgets/signs/PanelNameTagController.h"
#include "game/waiting/runs/PanelConsumableItemUIController.h"
#include "game/waiting/runs/PanelStarController.h"
#include "game/waiting/runs/PanelStarInfo_StoryMode_Controller.h"
#include "game/waiting/story/StoryUnlockEffectController.h"
#include "game/waiting/story/UIStageList_Controller.h"

namespace game {
namespace {

// Holds what a corner shows. Once started, it waits for the game's start to be done and then calls
// its fill once, which adds templates below this object.
class CornerHost final : public Component {
    COMPONENT(CornerHost, Component)

  public:
    using Fill = void (*)(CornerHost& host);
    // A plain function pointer, so the lambdas given to Furnish cannot capture anything; what they
    // need comes through the host. It has to be set before the wait is over, as it is called
    // without a check.
    Fill fill = nullptr;

    void OnStarted() override { StartRoutine(Begin()); }
    // Places the template by its box, so the template's topmost object needs one.
    Object& Add(const char* path, Vec2 at = {}) {
        Object& made = Template::Load(path)->Create(&GetObject());
        made.Get<Box>().SetOffset(at);
        return made;
    }

  private:
    Routine Begin() {
        // Some fills read or change the player's data, so they wait until the start has gone
        // through.
        co_await Until(GameStart::IsDone);
        fill(*this);
    }
};
DESCRIBE(CornerHost) {}

void Furnish(Object& scene, CornerHost::Fill fill) {
    Template::Load("ui/backdrop")->Create(&scene);
    Object& screen = Object::Create("corner", &scene);
    screen.Add<Box>();
    screen.Add<Canvas>();
    screen.Add<CornerHost>().fill = fill;
}

SCENE(stages) {
    Furnish(scene, [](CornerHost& host) {
        // The reference matters: the list calls the lambda later, and it has to reach the
        // component itself, not a copy that ended with this function.
        auto& stages = host.Add("waiting/story/stages/list").Get<UIStageList_Controller>();
        stages.StartShow([&stages](int stage) { stages.StartChange(stage); }, true);
    });
}

SCENE(stars) {
    Furnish(scene, [](CornerHost& host) {
        auto& row = host.Add("waiting/runs/stars/row", {0, 400}).Get<PanelStarInfo_StoryMode_Controller>();
        row.Install(2);
        row.Show();
        // Two panels, one with three stars and one with none; the number of stars also decides the
        // first argument of Install.
        for (const auto& [stars, height] : {std::pair(3, 100.0f), {0, -200.0f}}) {
            auto& panel = host.Add("waiting/runs/stars/panel", {0, height}).Get<PanelStarController>();
            panel.Install(stars > 0, stars);
            // Each panel runs its own routine, so the loop does not wait and both show themselves
            // side by side.
            panel.StartRoutine(panel.DoActionShow());
        }
    });
}

SCENE(farm) {
    Furnish(scene, [](CornerHost& host) { host.Add("waiting/home/farm"); });
}

SCENE(signs) {
    Furnish(scene, [](CornerHost& host) {
        float height = 480;
        for (const Element element : {Element::fire, Element::water, Element::wood}) {
            // The height drops before it is used, so the tags stand at 410, 340 and 270.
            Object& tag = host.Add("ui/widgets/signs/name-tag", {0, height -= 70});
            tag.Get<PanelNameTagController>().Show(element);
            tag.FindBelow<Label>()->SetText("Sky Narwhal");
        }
        host.Add("waiting/home/eggs", {0, 140});
        std::vector<ConsumableItemDetail> owned;
        // One entry for every kind in the catalogue, each with a 3, so that no kind is left out of
        // the panel.
        for (const ConsumableItemInfo& info : ConsumableItemInfo::All()) owned.push_back({info.myType, 3});
        host.Add("waiting/runs/consumables", {0, -200}).Get<PanelConsumableItemUIController>().Install(owned);
    });
}

SCENE(player) {
    Furnish(scene, [](CornerHost&) {
        // Starts from the player's own entry, so whatever is not set below stays as the player has
        // it. The other id makes it somebody else's.
        WSLeaderBoardItem other = *GenerateLeaderboardItemOfCurrentUser();
        other.playerId = "another";
        other.name = "Tuulikki";
        other.level = 31;
        other.vipLevel = 99;
        other.rightPetType = 0;
        other.score = 12'345;
        ViewPlayerInfoController::Show(other, true);
    });
}

// As who has read it to its end.
SCENE(storybook) {
    Furnish(scene, [](CornerHost& host) {
        Player().level = 60;
        host.StartRoutine(Go("StoryBook"));
    });
}

// Asks the former service, where there is one.
Routine BringHome() {
    // The login begins only when the routine of the notice has ended.
    co_await ImportDataFromServer::ShowNotice();
    co_await ImportDataFromServer::LoginAndMerge();
}
SCENE(oldaccount) {
    Furnish(scene, [](CornerHost& host) { host.StartRoutine(BringHome()); });
}

SCENE(storypiece) {
    Furnish(scene, [](CornerHost& host) {
        host.Add("waiting/story/flight").Get<StoryUnlockEffectController>().Test();
    });
}

}  // namespace
}  // namespace game
