#include "game/ui/menu/MenuStart.h"

#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/scene/Template.h"
#include "game/account/LoginService.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/GameSetting.h"
#include "game/core/Names.h"
#include "game/day/ServerDay.h"
#include "game/net/WebserviceHelper.h"
#include "game/progress/Features.h"
#include "game/progress/events/LiveEvents.h"
#include "game/progress/events/WrittenEvents.h"
#include "game/progress/league/BestTeam.h"
#include "game/progress/league/LeagueBoard.h"
#include "game/progress/league/LeagueRewards.h"
#include "game/progress/runs/DataSubmitScore.h"
#include "game/progress/runs/UnfinishedRun.h"
#include "game/progress/shop/eggs/GachaData.h"
#include "game/progress/shop/offers/PremiumCards.h"
#include "game/run/end/RunResults.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"
#include "game/services/BannerAdHelper.h"
#include "game/services/RotatingBanners.h"
#include "game/services/VersionNotice.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/panels/TabbarPanelController.h"
#include "game/shell/popups/InGameNotiController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/MenuPanel.h"
#include "game/ui/menu/home/HomePanelController.h"
#include "game/ui/menu/results/IGameOverUIController.h"
#include "game/ui/menu/results/LastFight.h"
#include "game/ui/popups/ShowRewards.h"
#include "platform/Analytics.h"
#include "platform/CrashReports.h"
#include "platform/Device.h"

namespace game {

namespace {

// ---- the tutorial at home

enum class Lessons { Over, ComeLater, NextIsDue, AreFirst };  // before the first ones there is nothing else

Lessons NextLesson() {
    using enum StepByStepTutorialStageV2;
    DataManager& save = DataManager::Instance();
    const auto with = [](Feature feature) {
        return Features::IsOpen(feature) ? Lessons::NextIsDue : Lessons::ComeLater;
    };
    if (!MenuPanel::Exists(MenuPanel::Lesson)) return Lessons::Over;
    switch (save.stepByStepTutorialStageV2) {
        case None:
            return Lessons::Over;
        case FeedTamblet2:
        case EquipPet3:
            return Lessons::NextIsDue;
        case StarterMission:
            return with(Feature::Endless);
        case END:
            return with(Feature::SeasonPass);
        default:
            return Lessons::AreFirst;
    }
}

// ---- the last run

const char* ScreenOf(GamePlayMode mode) {
    switch (mode) {
        case GamePlayMode::Endless:
        case GamePlayMode::Tutorial:
            return "ui/menu/results/endless";
        case GamePlayMode::StoryMode:
        case GamePlayMode::TowerOfTrials:
            return "ui/menu/results/story";
        case GamePlayMode::ShipDungeon:
            return "ui/menu/results/ship-dungeon";
        default:
            return "ui/menu/results/event";
    }
}

// The record stays until the menu has come to rest: what follows from the run reads it as well.
Routine ShowGamePlayResult(Ref<MainMenuScreenController> menu) {
    const auto last = RunResults::Last();
    if (!last || last->isShown) co_return;
    menu->justPlayDemoShip = last->isDemoShip;
    if (last->isDemoShip) {  // who tried a ship comes back to that ship, and nothing was won
        last->isShown = true;
        DataManager::Instance().mainMenuDefaultScreen = MainMenuDefaultScene::Home;
        if (last->wayBack) Guarded("going back to the ship that was tried", last->wayBack);
        co_return;
    }
    const Hold covered = menu->Cover();
    HomePanelController& home = *HomePanelController::Instance();
    home.HideScreenElements();
    Object& result = Template::Load(ScreenOf(last->mode))->Create();
    co_await result.Get<IGameOverUIController>().Show(last);
    last->isShown = true;
    menu->lastFight->Leave();
    result.Destroy();
    home.ShowScreenElement();
}

// ---- what is new

Routine AnnounceSeasonPass(Ref<MainMenuScreenController> menu) {
    co_await PopupManager::Instance().Ask({.title = Texts::Of("UI/Notice"),
                                           .message = Texts::Of("UI/BattlePassAvailable"),
                                           .submit = Texts::Of("UI/Go"),
                                           .hasCancel = false});
    menu->GoToScreen(ScreenID::Mission, {.tab = "rewards"});
}

// Whoever wants to fly again, or goes on to another place, isn't held up by offers.
bool IsComingHome() {
    using enum MainMenuDefaultScene;
    const auto page = DataManager::Instance().mainMenuDefaultScreen;
    const auto last = RunResults::Last();
    return (page == None || page == Home) && !(last && (last->goesBack || last->visit || last->fliesAgain));
}

// What was won comes before what is new, and at most one offer at its end, none before the player has had
// time to look around. What there is no place for today greets the next time.
Routine ShowAllThatIsDue(Ref<MainMenuScreenController> menu) {
    using enum MenuPanel::Name;
    constexpr struct {
        MenuPanel::Name panel;
        bool sells = false;
    } greetings[] = {{LimitedOffer, true},
                     {DailyLogin},
                     {EventResult},
                     {Rating},
                     {LevelUp},
                     {ChapterOffer, true},
                     {SpecialOffer, true},
                     {LeagueReward},
                     {PiggyBank, true},
                     {PiggyBankStage, true}};
    constexpr int most = 3;
    const TimeSpan known = DateTimeHelper::GetTimeNow() - DataManager::Instance().playerData->firstLoginTime;
    bool maySell = known >= TimeSpan::Hours(1) && IsComingHome();
    int shown = 0;
    for (const auto& [panel, sells] : greetings) {
        if (shown == most) break;
        if (sells && !maySell) continue;
        if (panel == LeagueReward) co_await Until([] { return !LeagueRewards::Current().IsAsking(); });
        const Routine greeting = menu->StartRoutine(MenuPanel::Show(panel));
        if (!greeting) continue;  // it isn't due
        ++shown;
        if (sells) maySell = false;
        co_await greeting;
    }
}

// The game was closed while the player flew.
Routine PayUnfinishedRun() {
    const std::vector<WSRewardData> brought = co_await UnfinishedRun::Pay();
    if (brought.empty()) co_return;
    co_await PopupManager::Instance().Ask({.title = Texts::Of("Result/CutShort"),
                                           .message = Texts::Of("Result/CutShortMessage"),
                                           .submit = Texts::Of("UI/Ok"),
                                           .hasX = true,
                                           .hasCancel = false});
    co_await ShowRewards(brought);
}

// Whoever wants to fly again at once hears of the season the next time.
bool IsSeasonToBeShown(const MainMenuScreenController& menu) {
    const auto last = RunResults::Last();
    return DataManager::Instance().unlockTutorBattlePass && menu.CanGoToScreen(ScreenID::Mission) &&
           !(last && last->fliesAgain);
}

Routine Greet(Ref<MainMenuScreenController> menu) {
    EndLeagueOfDevice();
    PostBestTeam();  // there may have been no connection after the run
    LeagueRewards::Current().Ask();
    const auto news = co_await WebserviceHelper::GetHomeScreenData();
    HomePanelController& home = *HomePanelController::Instance();
    if (news) {
        home.homeScreenResponse = news.record;
        ServerDay::Current().SetServerDate(news->date);
        home.CalculateNotificationBadge();
        menu->CalculateNotificationBadge();
        if (DataManager::Instance().hasForceUpdate) VersionNotice::Current().ShowNotificationUpdate(true);
        co_await ShowAllThatIsDue(menu);
        home.CalculateNotificationBadge();
        home.SetEggsData();
    } else {
        PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Warning"), news.Error().Message());
    }
    ValidatePremiumCardData();
    if (IsSeasonToBeShown(*menu)) co_await AnnounceSeasonPass(menu);
}

// ---- and on from there

void GoOn(MainMenuScreenController& menu);

// From there one comes back to where the run was begun.
Routine VisitFirst(Ref<MainMenuScreenController> menu, std::function<Routine()> visit) {
    co_await visit();
    GoOn(*menu);
}

void GoOn(MainMenuScreenController& menu) {
    if (const auto last = RunResults::Last(); last && last->visit) {
        menu.StartRoutine(VisitFirst(&menu, std::exchange(last->visit, {})));
        return;
    }
    const bool wasShownTheSeason = IsSeasonToBeShown(menu);
    if (wasShownTheSeason) DataManager::Instance().unlockTutorBattlePass = false;
    const auto page =
        std::exchange(DataManager::Instance().mainMenuDefaultScreen, MainMenuDefaultScene::Home);
    const auto last = RunResults::Last();
    RunResults::Forget();
    if (last && last->goesBack && last->wayBack && !wasShownTheSeason) return last->wayBack();
    if (last && last->fliesAgain) {
        HomePanelController& home = *HomePanelController::Instance();
        const auto tab = last->mode == GamePlayMode::Endless ? BattleController::Tab::Arcade
                                                             : BattleController::Tab::Adventure;
        home.StartRoutine(home.Battle(tab, {{.flight = {last->map, last->difficulty}, .flies = true}}));
        return;
    }
    switch (page) {
        case MainMenuDefaultScene::Endless:
            return menu.GoToScreen(ScreenID::LeaderboardLeague);
        case MainMenuDefaultScene::Story:
            if (!wasShownTheSeason) menu.GoToScreen(ScreenID::StoryMode);
            return;
        case MainMenuDefaultScene::TowerOfTrials:
            return menu.GoToScreen(ScreenID::Dungeon);
        case MainMenuDefaultScene::ShipDungeon:
            return menu.GoToScreen(ScreenID::ShipDungeonV2);
        default:
            return;
    }
}

// For those who make the game.
void TellWhoPlays() {
    const PlayerData& player = *DataManager::Instance().playerData;
    auto& crashes = platform::CrashReports::Current();
    crashes.SetKey("Level", std::to_string(player.level));
    crashes.SetKey("Exp", std::to_string(player.exp));
    crashes.SetKey("Language", std::string(Texts::Language()));
    auto& analytics = platform::Analytics::Current();
    analytics.SetUserProperty("Level", std::to_string(player.level));
    analytics.SetUserProperty("deviceId", platform::DeviceId());
    const LoginService& service = LoginService::Present();
    if (service.type == LoginType::Guest) return;
    analytics.SetUserProperty("SocialType", service.socialType);
    analytics.SetUserProperty("SocialId", player.socialId);
}

}  // namespace

Routine MenuStart::Play(MainMenuScreenController* menu) {
    TellWhoPlays();
    // The menu opens without them rather than not at all.
    Guarded("preparing the live events", [] { LiveEvents::InitEventData(LiveEvents::Told()); });
    Guarded("preparing the banners", [] {
        auto banners = RemoteConfig::Get<RotatingBanners>().All();
        if (banners.empty()) banners = BannerOfTheWeek();
        GachaData::GachaDataInit(std::move(banners));
    });
    BannerAdHelper::Current().LoopRequestShowBanner();
    co_await Until([] { return HomePanelController::Instance()->HasAppeared(); });
    menu->canShowScene = true;

    const Lessons lessons = NextLesson();
    if (lessons == Lessons::Over || lessons == Lessons::ComeLater) {
        const double soon = World::Current().time.realNow + 1;
        co_await Until([soon] {
            return PopupManager::Instance().PopupsActive().empty() || World::Current().time.realNow >= soon;
        });
    }
    co_await PayUnfinishedRun();  // of the league that may be over by now
    switch (lessons) {
        case Lessons::Over:
            co_await ShowGamePlayResult(menu);
            co_await Greet(menu);
            break;
        case Lessons::ComeLater:
            co_await ShowGamePlayResult(menu);
            co_await menu->ShowNewItems();
            co_await Greet(menu);
            co_await menu->ShowNewItems();
            break;
        case Lessons::NextIsDue:
            menu->StartRoutine(ShowGamePlayResult(menu));
            co_await Seconds(0.8);
            co_await MenuPanel::Show(MenuPanel::Lesson);
            co_await Until([menu] { return menu->IsVisible(); });  // who was led on may have gone further
            co_await Greet(menu);
            co_await menu->ShowNewItems();
            break;
        case Lessons::AreFirst:
            co_await MenuPanel::Show(MenuPanel::Lesson);
            co_await ShowGamePlayResult(menu);
            co_await menu->ShowNewItems();
            break;
    }
    GoOn(*menu);
    DataManager::Instance().didShowReviveVideoAd = false;
    co_await Until([] { return !SceneLoader::Instance().IsLoading(); });
    InGameNotiController::Instance().CheckAndShowQueueNoti();
}

}  // namespace game
