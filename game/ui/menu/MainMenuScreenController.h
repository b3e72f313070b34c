#pragma once
// The root of the main menu: the pages behind the tabs, the bar above them, and the way from any screen to
// any other. There is one while the menu is open, none in a run.
//
//     if (auto* menu = MainMenuScreenController::Instance()) menu->GoTo("Story");
//
// A screen that covers the whole menu says so: the page below it rests until the screen is gone, and is up to
// date when it is seen again. A routine holds it, others call the two operations.
//
//     const Hold covered = menu->Cover();
//     co_await mailbox.Show();

#include "engine/base/Hold.h"
#include "game/ui/menu/frame/MenuPage.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/prompts/PromptForResourceController.h"

namespace engine {
class Box;
}

namespace game {

class LastFight;
enum class IN_GAME_NOTI : int32_t;
class LevelBarController;
class MenuTopBar;
class TabbarPanelController;

class MainMenuScreenController final : public PanelController {
    COMPONENT(MainMenuScreenController, PanelController)

  public:
    static MainMenuScreenController* Instance();  // null outside the menu

    NoticeBadgeManager noticeBadges;
    Ref<TabbarPanelController> tabBar;
    Ref<MenuTopBar> topBar;
    Ref<LastFight> lastFight;   // behind the result of a run
    bool canShowScene = false;  // home is there: the curtain may open

    Hold Cover() { return covered.Take(); }
    void WillShowPopUp();
    void DidHidePopUp();
    Object* View() const { return view.Get(); }  // all that gives way to a full screen
    void RaiseTabBar(bool above);                // the full screens that it stays in view of
    void HideBottombar() { SlideBottombar(false); }
    void ShowBottombar() { SlideBottombar(true); }

    // ---- ways
    MenuPage* Page(const std::string& place) const;  // behind a tab; null for any other
    void GoTo(const std::string& place, Destination to = {}) { StartRoutine(Go(place, std::move(to))); }
    // More of what there is too little of.
    static void OpenCashShop(PromptForResourceController::ResourceType resource);

    // ---- to be called after a change of what waits somewhere; balances are followed by themselves
    void CalculateNotificationBadge();
    void CalculateBadgeForPanel(const std::string& place);  // of what waits on that page
    bool HasAtLeastOneNotificationBadge() const;            // the hunts don't count

    // Experience that the player has just got, from where it was shown.
    Routine ShowEffectAndGainExp(Vec2 fromPosition);
    Routine ShowLevelUp();  // what the new levels bring, all at once

    void PanelDidAppear() override;
    void OnCreated() override;
    void OnDestroyed() override;

  protected:
    PanelController* HeldPage() override;

  private:
    Routine Begin();
    void OpenNotice(IN_GAME_NOTI type);
    void SlideBottombar(bool shown);
    void CountSoon();
    Routine CountInNextFrame();

    Ref<Object> view;  // there once there is a save
    Ref<Object> bars;  // above full screens
    Ref<Box> bottomBar;
    Ref<LevelBarController> levelBar;
    Routine levelUp, counting;
    int celebratedLevel = 0;
    Holds covered{[this](bool held) { held ? WillShowPopUp() : DidHidePopUp(); }};
};

}  // namespace game
