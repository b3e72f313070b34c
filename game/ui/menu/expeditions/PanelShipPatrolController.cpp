/*
 * Runs the patrol panel: what the jars hold, which ships fly, and the buttons to collect or to
 * hurry. Refresh is the centre; OnFrame calls it about once a second, and so do collecting,
 * hurrying and the end of the countdown. The state itself lives in ShipPatrol, and both Refresh
 * and Seen call ShipPatrol::Update before they read it. Seen announces an unlock or a rise, while
 * Waits is static and answers for the badge without a panel.
 */
#include "game/ui/menu/expeditions/PanelShipPatrolController.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/expeditions/DOShipPatrol.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/VideoConfig.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/AudioManager.h"
#include "game/core/LogEvent.h"
#include "game/player/day/ServerDay.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/patrol/ShipPatrol.h"
#include "game/player/progress/patrol/ShipPatrolStorage.h"
#include "game/player/save/FreeDailyData.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/services/QVAdsHelper.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/squads/ModelLook.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/expeditions/PanelShipPatrolHelper.h"
#include "game/ui/menu/expeditions/PanelShipPatrolRewardItemController.h"
#include "game/ui/popups/ShowRewards.h"
#include "game/ui/widgets/clocks/ClockTicker.h"
#include "game/ui/widgets/signs/SetUsable.h"

namespace game {

DESCRIBE(PanelShipPatrolController) {
    AUTHORED(open, closed, textClosed, textLevel, textStars, textHurry, sign, claim, hurry, film, gift,
             tomorrow, jars, ships);
}

void PanelShipPatrolController::OnCreated() {
    sign->tapped.Add(this, [] {
        PopupManager::Instance().Open<PanelShipPatrolHelper>("ui/menu/expeditions/patrol", false);
        LogEvent("ship_patrol_info_screen_open");
    });
    claim->tapped.Add(this, [this] { Collect(); });
    hurry->tapped.Add(this, [this] {
        // One hurry at a time: until the routine ends, its closing pause included, more taps are
        // ignored.
        if (!hurrying) hurrying = StartRoutine(Hurry());
    });
    tomorrow->over.Add(this, [this] { Refresh(); });
}

static bool HasFree() { return FreeDaily().IsFreeDaily(FreeDailyType::Patrol); }

static bool IsAnyFull() {
    // Jars without any capacity are left out, whatever IsFull says of them.
    return std::ranges::any_of(ShipPatrol::Data().shipPatrolItem,
                               [](const ShipPatrolItem& jar) { return jar.maxQuantity > 0 && jar.IsFull(); });
}

// Whoever can collect, hurry or read something new.
int PanelShipPatrolController::Waits() {
    if (!ShipPatrol::IsOpen()) return 0;
    ShipPatrolData& data = ShipPatrol::Data();
    const bool canHurry = data.RemainingQuickClaimTime() > 0 && QVAdsHelper::Instance().IsRewaredReady();
    // The reasons are joined, not counted, so the result is 0 or 1.
    return IsAnyFull() || ShipPatrol::HasRisen() || !data.unlockedStatusAccepted || canHurry;
}

// ---- what there is

void PanelShipPatrolController::Refresh() {
    ShipPatrol::Update();
    // Set on every refresh, so one caused by a tap also puts the next one off by a full second.
    untilNext = 1;
    const bool isOpen = ShipPatrol::IsOpen();
    open->SetActive(isOpen);
    closed->SetActive(!isOpen);
    if (!isOpen) return textClosed->SetText(Features::WhyClosed(Feature::ShipPatrol));
    const ShipPatrolData& data = ShipPatrol::Data();
    // At the highest level Next is null, and the stars of the current level serve as the goal.
    const DOShipPatrolLevel& next = ShipPatrol::Next() ? *ShipPatrol::Next() : ShipPatrol::Level();
    // Levels count from 0 and are shown from 1.
    textLevel->SetText(Texts::Fill("Expeditions/Patrol", data.currentActiveLevel + 1));
    textStars->SetText(Format("{0}/{1}", data.currentStarsMount, next.numberOfStar));
    ShowJars();
    ShowShips();

    // Anything in any jar is enough to collect, while the badge on the button further down waits
    // for a full jar.
    const bool isAnything = std::ranges::any_of(
        data.shipPatrolItem, [](const ShipPatrolItem& jar) { return jar.CurrentQuantity() > 0; });
    SetUsable(*claim, isAnything);
    const int left = ShipPatrol::Data().RemainingQuickClaimTime();
    SetUsable(*hurry, left > 0);
    film->SetActive(!HasFree());
    gift->SetActive(HasFree());
    textHurry->SetText(
        Texts::Fill("Expeditions/HoursAtOnce", RemoteConfig::Get<VideoConfig>().secondsOfPatrol / 3600));
    tomorrow->GetObject().SetActive(left < 1);
    // The countdown is started only when no quick claim is left; when it is over it calls Refresh,
    // which offers the button again if there are new ones.
    if (left < 1) tomorrow->CountTo(ServerDay::Current().NextDay());
    auto* const menu = MainMenuScreenController::Instance();
    if (menu)
        menu->noticeBadges.Set(claim->GetObject(), {.green = IsAnyFull()}, false, {.offset = {-14, -10}});
    if (menu)
        menu->noticeBadges.Set(hurry->GetObject(), {.green = left > 0 ? ShipPatrol::HurriesLeft() : 0}, true,
                               {.offset = {-14, -10}});
}

// All that the best patrols bring stands there from the beginning.
void PanelShipPatrolController::ShowJars() {
    const DOShipPatrol& patrol = DOShipPatrol::Instance();
    // Calling back() on an empty list is undefined, so this has to come first.
    if (patrol.listLevel.empty()) return;
    const auto& now = ShipPatrol::Level().rewardDatas;
    // The last level decides which jars there are and in what order, so a thing keeps its place
    // while the patrol rises. Each is then sought by id among the rewards of the current level;
    // one that isn't found is shown locked.
    const auto& all = patrol.listLevel.back().rewardDatas;
    for (size_t i = 0; i < jars.size(); ++i) {
        jars[i]->GetObject().SetActive(i < all.size());
        if (i >= all.size()) continue;
        const auto row = std::ranges::find(now, all[i].id, &DOShipPatrolRewardData::id);
        if (row == now.end())
            jars[i]->ShowLocked(all[i].id, patrol.GetMinimumActiveIndex(all[i].id));
        else
            jars[i]->SetData(*row);
    }
}

// Those with the most stars fly to and fro above the jars.
void PanelShipPatrolController::ShowShips() {
    const auto best = ShipsByStars();
    // ShipsByStars puts summoned ships first, so the slots fill from the front. With two summoned
    // ships the third slot gets no model, even if more ships are in the list.
    for (size_t i = 0; i < ships.size(); ++i)
        ships[i]->Show(i < best.size() && best[i]->hasSummoned
                           ? best[i]->Info()->Model(best[i]->levelEvolution)
                           : nullptr);
}

void PanelShipPatrolController::OnFrame() {
    // untilNext starts at 0, so the first frame refreshes at once.
    if ((untilNext -= FrameTime::realFrame) <= 0) Refresh();
}

void PanelShipPatrolController::Seen() {
    if (!ShipPatrol::IsOpen()) return;
    ShipPatrol::Update();
    LogEvent("ship_patrol_screen_open");
    ShipPatrolData& data = ShipPatrol::Data();
    // The exchange sets the flag and returns its old value, so the unlock is logged only the first
    // time. The level is accepted before HasRisen is asked below.
    if (!std::exchange(data.unlockedStatusAccepted, true)) {
        LogEvent("ship_patrol_unlock");
        ShipPatrol::AcceptLevel();
    }
    if (!ShipPatrol::HasRisen()) return;
    // The popup compares prevLevel with the current level, so it is opened before the new level is
    // accepted.
    PopupManager::Instance().Open<PanelShipPatrolHelper>("ui/menu/expeditions/patrol", true);
    ShipPatrol::AcceptLevel();
    LogEvent("ship_patrol_level_up", {{"ship_patrol_level", data.currentActiveLevel}});
}

// ---- what can be done

static Routine ShowHome(std::vector<WSRewardData> rewards, bool lacksRoom) {
    // The warning about missing room waits until the rewards have been shown.
    co_await ShowRewards(std::move(rewards));
    if (lacksRoom)
        PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Warning"),
                                                    Texts::Of("Error/FullEquipmentSlot"));
}

void PanelShipPatrolController::Collect() {
    const ShipPatrol::Collected home = ShipPatrol::Collect();
    Refresh();
    if (!home.rewards.empty()) AudioManager::PlaySound("collectReward");
    auto* const menu = MainMenuScreenController::Instance();
    // The menu runs this routine, so it isn't tied to this panel.
    menu->StartRoutine(ShowHome(home.rewards, home.lacksRoom));
    menu->CalculateBadgeForPanel("TreasureHunt");
}

Routine PanelShipPatrolController::Hurry() {
    if (co_await ShipPatrol::Hurry()) AudioManager::PlaySound("sfxSkillUpgrade");
    Refresh();
    co_await RealSeconds(0.4);  // who taps twice for the free one doesn't ask for a video
}

}  // namespace game
