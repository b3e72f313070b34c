/*
 * Runs the sequence that follows each opening of the menu. Play waits for home, lets the curtain
 * open, settles an unfinished run and then shows result, lesson, new items and greetings in an
 * order that NextLesson picks, before GoOn leads on. The steps share the record in
 * RunResults::Last: its next field decides whether offers may appear and where the player ends up,
 * so it is forgotten only near the end. Waits for the server go through Soon, and an answer that
 * comes too late is handled by a routine of its own while the sequence goes on.
 */
#include "game/ui/menu/MenuStart.h"

#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/scene/Template.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/GameSetting.h"
#include "game/core/Names.h"
#include "game/fight/run/end/RunResults.h"
#include "game/player/account/LoginService.h"
#include "game/player/day/ServerDay.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/events/LiveEvents.h"
#include "game/player/progress/events/WrittenEvents.h"
#include "game/player/progress/league/BestTeam.h"
#include "game/player/progress/league/LeagueBoard.h"
#include "game/player/progress/league/LeagueRewards.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/progress/runs/UnfinishedRun.h"
#include "game/player/progress/shop/eggs/GachaData.h"
#include "game/player/progress/shop/offers/PremiumCards.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Session.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/services/BannerAdHelper.h"
#include "game/player/services/RotatingBanners.h"
#include "game/player/services/VersionNotice.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/panels/TabbarPanelController.h"
#include "game/shell/popups/InGameNotiController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/Place.h"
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

// Turns the saved tutorial stage into the branch that Play takes. Only None means that the lessons
// are over: StarterMission and END still have one to come, due as soon as Endless or the season
// pass is open. Stages not named here count as the first lessons.
Lessons NextLesson() {
    using enum StepByStepTutorialStageV2;
    DataManager& save = DataManager::Instance();
    const auto with = [](Feature feature) {
        return Features::IsOpen(feature) ? Lessons::NextIsDue : Lessons::ComeLater;
    };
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

// A slow server holds nobody, and moves nobody later on.
Wait Soon(std::function<bool()> isThere) {
    constexpr double patience = 2;
    // A reference, so that each check reads the current time, while late is fixed once: a wait
    // begun at 10.0 gives up at 12.0. It ends the same way in both cases, so callers have to ask
    // again whether the answer is there.
    const double& now = World::Current().time.realNow;
    return Until(
        [isThere = std::move(isThere), &now, late = now + patience] { return isThere() || now >= late; });
}

// Nothing was opened since.
bool IsAtHome() {
    return HomePanelController::Instance()->IsVisible() && PopupManager::Instance().PopupsActive().empty();
}

// The record stays until the menu has come to rest: what follows from the run reads it as well.
Routine ShowGamePlayResult(Ref<MainMenuScreenController> menu) {
    const auto last = RunResults::Last();
    // The record outlives this routine, so isShown keeps the same result from being shown twice.
    if (!last || last->isShown) co_return;
    if (last->isDemoShip) {  // who tried a ship comes back to that ship, and nothing was won
        last->isShown = true;
        // With Home here, GoOn leads nowhere later and doesn't take the player away from the ship
        // that wayBack returned to.
        last->next = Next::Home;
        if (last->wayBack) Guarded("going back to the ship that was tried", last->wayBack);
        co_return;
    }
    // Held to the end of the routine, so the menu refreshes itself only after the result is
    // destroyed and home's elements are back.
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
    // Noted only after the popup was answered: whoever closes the game before that is told again
    // next time.
    DataManager::Instance().didHearOfSeason = true;
    DataManager::MarkChanged();
    // Without a record GoOn returns at once, so it can't lead away from the season page opened
    // below.
    RunResults::Forget();  // there is enough to see there
    menu->GoTo("Season", {.tab = "rewards"});
}

// Once, whatever led there: who found its page alone knows it. Who flies again at once hears of it
// afterwards.
bool IsSeasonToBeAnnounced() {
    DataManager& save = DataManager::Instance();
    const auto last = RunResults::Last();
    return !save.didHearOfSeason && save.DidFinishedTutorial() && MissionData::EnableSeasonPass() &&
           Season().reset && !(last && last->next == Next::SameFlight);
}

// Pets or equipment that the last run brought and nobody has looked at yet, one of the two.
Routine ShowNewItems() {
    const auto last = RunResults::Last();
    if (!last || last->next != Next::Home || last->isDemoShip) co_return;
    const auto isNew = [](const auto& one) { return one->isNew; };
    // Equipment has its turn only when no pet is new: with one new pet and two new items, this
    // call opens Pets alone.
    if (std::ranges::any_of(OwnPets().listPetDetail, isNew))
        co_await Go("Pets");
    else if (std::ranges::any_of(Inventory().equipments, isNew))
        co_await Go("Equipment");
}

// Whoever wants to fly again, or goes on to another place, isn't held up by offers.
bool IsComingHome() {
    const auto last = RunResults::Last();
    return !last || last->next == Next::Home;
}

// What was won comes before what is new, and at most one offer at its end, none before the player has had
// time to look around. What there is no place for today greets the next time.
Routine ShowAllThatIsDue(Ref<MainMenuScreenController> menu) {
    // The order is the priority, as at most three are shown. If LimitedOffer, DailyLogin and
    // Rating are all due, LevelUp and what follows have to wait for another time.
    constexpr struct {
        std::string_view place;
        bool sells = false;
    } greetings[] = {{"EventResult"},    {"LimitedOffer", true}, {"DailyLogin"},         {"Rating"},
                     {"LevelUp"},        {"ChapterOffer", true}, {"SpecialOffer", true}, {"LeagueReward"},
                     {"PiggyBank", true}};
    constexpr int most = 3;
    const TimeSpan known = DateTimeHelper::GetTimeNow() - Player().firstLoginTime;
    // Offers need both an hour since the first login and a player who stays home; at 59 minutes
    // each entry that sells is skipped.
    bool maySell = known >= TimeSpan::Hours(1) && IsComingHome();
    int shown = 0;
    for (const auto& [place, sells] : greetings) {
        if (shown == most) break;
        if (sells && !maySell) continue;
        // Greet has asked for these already; this gives the answer up to two seconds, or else the
        // reward would look as if it weren't due.
        if (place == "LeagueReward") co_await Soon([] { return !LeagueRewards::Current().IsAsking(); });
        // Started before it is awaited, to tell whether it really opened: one that ended at once
        // uses up neither a place among the three nor the single offer.
        const Routine greeting = menu->StartRoutine(Go(std::string(place)));
        if (!greeting) continue;  // it isn't due
        ++shown;
        if (sells) maySell = false;
        co_await greeting;
    }
}

Routine TellOfUnfinishedRun(Request<std::vector<WSRewardData>> paid) {
    // An empty answer ends quietly, so the player hears of the unfinished run only when it brought
    // something.
    const std::vector<WSRewardData> brought = co_await paid;
    if (brought.empty()) co_return;
    co_await PopupManager::Instance().Ask({.title = Texts::Of("Result/CutShort"),
                                           .message = Texts::Of("Result/CutShortMessage"),
                                           .submit = Texts::Of("UI/Ok"),
                                           .hasX = true,
                                           .hasCancel = false});
    co_await ShowRewards(brought);
}

// The game was closed while the player flew.
Routine PayUnfinishedRun(Ref<MainMenuScreenController> menu) {
    const auto paid = UnfinishedRun::Pay();
    if (paid.IsAnswered()) co_return co_await TellOfUnfinishedRun(paid);
    co_await Soon([paid] { return paid.IsAnswered(); });
    // Taken once after the wait, since the answer may arrive at any moment. In time, the sequence
    // waits until the rewards were seen; late, the telling runs beside it and holds up nothing.
    const bool isLate = !paid.IsAnswered();
    const Routine telling = menu->StartRoutine(TellOfUnfinishedRun(paid));
    if (!isLate) co_await telling;
}

using News = WSReply<WSHomeScreenResponse>;

// Takes in the home screen's reply, either as a step of Greet or, when late, beside whatever the
// player is doing by then. That is why a late error is only a toast and late greetings need the
// player still at home with no popup open. After an error there are no greetings at all.
Routine HearNews(Ref<MainMenuScreenController> menu, Request<News> asked, bool isLate) {
    const News news = co_await asked;
    if (!news) {
        const std::string message = news.Error().Message();
        isLate ? PopupManager::Instance().CreateToast(message)
               : PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Warning"), message);
        co_return;
    }
    HomePanelController& home = *HomePanelController::Instance();
    home.homeScreenResponse = news.record;
    ServerDay::Current().SetServerDate(news->date);
    home.CalculateNotificationBadge();
    menu->CalculateNotificationBadge();
    if (Session::Current().hasForceUpdate) VersionNotice::Current().ShowNotificationUpdate(true);
    if (!isLate || IsAtHome()) co_await ShowAllThatIsDue(menu);
    // Counted a second time because the greetings may have changed what waits at home.
    home.CalculateNotificationBadge();
    home.SetEggsData();
}

Routine Greet(Ref<MainMenuScreenController> menu) {
    EndLeagueOfDevice();
    PostBestTeam();  // there may have been no connection after the run
    // Asked before the home screen data, so that the answer has time to arrive before the
    // LeagueReward greeting needs it.
    LeagueRewards::Current().Ask();
    const Request<News> asked = WebserviceHelper::GetHomeScreenData();
    co_await Soon([asked] { return asked.IsAnswered(); });
    const bool isLate = !asked.IsAnswered();
    const Routine hearing = menu->StartRoutine(HearNews(menu, asked, isLate));
    // When the reply is late, the rest of Greet goes on without the greetings, and the season may
    // be announced before them.
    if (!isLate) co_await hearing;
    ValidatePremiumCardData();
    if (IsSeasonToBeAnnounced()) co_await AnnounceSeasonPass(menu);
}

// ---- and on from there

void GoBack(MainMenuScreenController& menu, const DataSubmitScore& last) {
    // A way back stored with the run goes before the one its mode would give; modes without a case
    // below stay at home.
    if (last.wayBack) return last.wayBack();
    switch (last.mode) {
        case GamePlayMode::Endless:
            return menu.GoTo("League");
        case GamePlayMode::StoryMode:
            return menu.GoTo("Story");
        case GamePlayMode::TowerOfTrials:
            return menu.GoTo("Tower");
        case GamePlayMode::ShipDungeon:
            return menu.GoTo("ShipDungeon");
        default:
            return;
    }
}

// The record is passed as a shared pointer because GoOn has already forgotten it, and it is still
// needed after the visit.
Routine VisitFirst(Ref<MainMenuScreenController> menu, std::shared_ptr<DataSubmitScore> last) {
    co_await (last->visit ? last->visit() : Go("Ships"));
    GoBack(*menu, *last);
}

void FlyAgain(const DataSubmitScore& last) {
    using enum BattleController::Tab;
    HomePanelController& home = *HomePanelController::Instance();
    // Only an endless run belongs to the Arcade tab; every other mode flies again from Adventure,
    // with the same map and difficulty.
    home.StartRoutine(home.Battle(last.mode == GamePlayMode::Endless ? Arcade : Adventure,
                                  {{.flight = {last.map, last.difficulty}, .flies = true}}));
}

void GoOn(MainMenuScreenController& menu) {
    const auto last = RunResults::Last();
    // Forgotten before any of the checks, so a record leads on at most once, even if the player
    // has already gone elsewhere. The local pointer keeps it alive for the switch.
    RunResults::Forget();
    if (!last || !IsAtHome()) return;  // who was quicker stays there
    switch (last->next) {
        case Next::Home:
            return;
        case Next::WhereBegun:
            return GoBack(menu, *last);
        case Next::Road:
            return menu.GoTo("Story");
        case Next::Growth:
            menu.StartRoutine(VisitFirst(&menu, last));
            return;
        case Next::SameFlight:
            return last->wayBack ? last->wayBack() : FlyAgain(*last);
    }
}

// For those who make the game.
void TellWhoPlays() {
    const PlayerData& player = Player();
    auto& crashes = platform::CrashReports::Current();
    crashes.SetKey("Level", std::to_string(player.level));
    crashes.SetKey("Exp", std::to_string(player.exp));
    crashes.SetKey("Language", std::string(Texts::Language()));
    auto& analytics = platform::Analytics::Current();
    analytics.SetUserProperty("Level", std::to_string(player.level));
    analytics.SetUserProperty("deviceId", platform::DeviceId());
    const LoginService& service = LoginService::Present();
    // For guests the two social properties are left unset.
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
        // An empty remote list is replaced by the banners of the week, so the eggs don't depend on
        // the remote config being filled.
        if (banners.empty()) banners = BannerOfTheWeek();
        GachaData::GachaDataInit(std::move(banners));
    });
    BannerAdHelper::Current().LoopRequestShowBanner();
    co_await Until([] { return HomePanelController::Instance()->HasAppeared(); });
    // Read by the condition that the menu gave the SceneLoader; this is what lets the curtain
    // open.
    menu->canShowScene = true;

    // Read once: a lesson finished further down moves the saved stage on, but the branch chosen
    // here stays.
    const Lessons lessons = NextLesson();
    if (lessons == Lessons::Over || lessons == Lessons::ComeLater) {
        // Gives open popups a second to go away, then carries on regardless: begun at 40.0, it
        // waits until 41.0 at the latest.
        const double soon = World::Current().time.realNow + 1;
        co_await Until([soon] {
            return PopupManager::Instance().PopupsActive().empty() || World::Current().time.realNow >= soon;
        });
    }
    co_await PayUnfinishedRun(menu);  // of the league that may be over by now
    switch (lessons) {
        case Lessons::Over:
            co_await ShowGamePlayResult(menu);
            co_await Greet(menu);
            break;
        case Lessons::ComeLater:
            co_await ShowGamePlayResult(menu);
            co_await ShowNewItems();
            co_await Greet(menu);
            // Again, as the greetings may have brought pets or equipment that the first call
            // couldn't see.
            co_await ShowNewItems();
            break;
        case Lessons::NextIsDue:
            // Started without waiting for it: the lesson follows 0.8 seconds later, whether or not
            // the result has been left.
            menu->StartRoutine(ShowGamePlayResult(menu));
            co_await Seconds(0.8);
            co_await Go("Lesson");
            co_await Until([menu] { return menu->IsVisible(); });  // who was led on may have gone further
            co_await Greet(menu);
            co_await ShowNewItems();
            break;
        case Lessons::AreFirst:
            // The lesson comes before the result here, and there is no Greet: home screen data,
            // greetings and the season announcement are left to a later opening of the menu.
            co_await Go("Lesson");
            co_await ShowGamePlayResult(menu);
            co_await ShowNewItems();
            break;
    }
    GoOn(*menu);
    Session::Current().didShowReviveVideoAd = false;
    // GoOn may just have started a flight, so queued notices wait until no scene is loading.
    co_await Until([] { return !SceneLoader::Instance().IsLoading(); });
    InGameNotiController::Instance().CheckAndShowQueueNoti();
}

}  // namespace game
