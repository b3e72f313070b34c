/*
 * Keeps one land near, in the detail, and lays the others out as a row of cards in the sky.
 * Refresh is the way in: it reloads the hunt's data, decides which land is near, hands it to the
 * detail and has ShowSky build the row from the rest. A tap on a card goes through BringNear,
 * which changes the near land and builds the row again. farIds and far run in parallel, the id at
 * an index belonging to the card at that index, and ShowSky alone changes them.
 */
#include "game/ui/menu/expeditions/TreasureHuntV2PanelMainController.h"

#include <algorithm>

#include "engine/motion/Looks.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/LogEvent.h"
#include "game/player/progress/Features.h"
#include "game/ui/menu/expeditions/TreasureHuntV2DetailController.h"
#include "game/ui/menu/expeditions/TreasureHuntV2PanelRowController.h"
#include "game/ui/widgets/clocks/ClockTicker.h"

namespace game {

DESCRIBE(TreasureHuntV2PanelMainController) {
    AUTHORED(detail, open, closed, textClosed, sky, skyGroup, renewal, land);
}

using State = TreasureLandV2State;

void TreasureHuntV2PanelMainController::OnCreated() {
    for (const GameEvent news : {GameEvent::OnTreasureHuntUnlocked, GameEvent::OnTreasureHuntRefreshed,
                                 GameEvent::OnTreasureHuntSlotUnlocked})
        EventSystemServiceStatic::AddListener(this, news, &TreasureHuntV2PanelMainController::MarkNew);
    detail->onChanged.Add(this, [this] { Refresh(); });
    detail->onChoosing.Add(this, [this](bool isChoosing) {
        skyGroup->usable = !isChoosing;
        FadeTo(*skyGroup, isChoosing ? 0.0f : 1.0f, 0.25f);
    });
}

// Reloads the data first, so the count of Completed lands is current even when Refresh hasn't run.
// While the feature is closed it gives 0 without touching the hunt.
int TreasureHuntV2PanelMainController::BackHome() {
    if (!TreasureHuntV2Data::IsFeatureUnlocked()) return 0;
    Hunt().RefreshData();
    return static_cast<int>(
        std::ranges::count(Hunt().treasureLandDatas, State::Completed, &TreasureLandV2Data::state));
}

void TreasureHuntV2PanelMainController::Seen() {
    isAnyNew = false;
    if (TreasureHuntV2Data::IsFeatureUnlocked()) LogEvent("treasure_hunt_screen_open");
}

// What can be opened comes first, then where nobody is yet, then who is back next.
static int Nearest() {
    // Pairs compare by urgency, then by time. Two Hunting lands that end at 10:00 and 9:30 share
    // urgency 2, so the 9:30 one wins, but a ReadyToHunt one beats both with 1. Lands that don't
    // hunt share one default time, and of equals the first in the list is taken.
    const auto rank = [](const TreasureHuntV2Data::Land& land) {
        const int urgency = land->state == State::Completed ? 0 : land->state == State::ReadyToHunt ? 1 : 2;
        const bool isAway = land->state == State::Hunting;
        return std::pair(urgency, isAway ? land->timeEnd : DateTime());
    };
    const auto& lands = Hunt().treasureLandDatas;
    const auto first = std::ranges::min_element(lands, {}, rank);
    return first == lands.end() ? -1 : (*first)->landId;
}

void TreasureHuntV2PanelMainController::Refresh() {
    const bool isOpen = TreasureHuntV2Data::IsFeatureUnlocked();
    open->SetActive(isOpen);
    closed->SetActive(!isOpen);
    if (!isOpen) return textClosed->SetText(Features::WhyClosed(Feature::TreasureHunt));
    Hunt().RefreshData();
    Hunt().CalculateNextUnlockLevel();
    // It stays, unless a treasure waits elsewhere.
    const auto near = Hunt().FindLand(detail->LandId());
    // A land that has left the data can't stay. One that is there stays during a choice, when it
    // is Completed itself, or when none is.
    const bool stays = near && (detail->IsChoosing() || near->state == State::Completed || BackHome() == 0);
    detail->Show(stays ? near->landId : Nearest());
    renewal->CountTo(Hunt().refreshTime);
    // Comes after the detail has its land, because the row leaves out whatever land the detail
    // names.
    ShowSky();
}

void TreasureHuntV2PanelMainController::BringNear(int landId) {
    if (detail->IsChoosing() || !Hunt().FindLand(landId)) return;
    const auto at = std::ranges::find(farIds, landId);
    const Object* from =
        at == farIds.end() ? nullptr : &far[static_cast<size_t>(at - farIds.begin())]->GetObject();
    detail->Show(landId, from);
    ShowSky();
}

// Three are in sight, the others a swipe away.
void TreasureHuntV2PanelMainController::ShowSky() {
    constexpr float pitch = 250;
    farIds.clear();
    for (const auto& one : Hunt().treasureLandDatas)
        if (one->landId != detail->LandId()) farIds.push_back(one->landId);
    const int next = Hunt().nextHuntingSlotUnlockLevel;
    if (next > 0) farIds.push_back(-1);
    // Cards are added when the row grows and never removed. Their taps hold an index, not an id,
    // so a reused card leads to the land it shows now; the locked one, with -1, leads nowhere.
    while (far.size() < farIds.size()) {
        far.emplace_back(&land->Create(&sky->GetObject()).Get<TreasureHuntV2PanelRowController>());
        far.back()->GetObject().Get<Button>().tapped.Add(this, [this, i = far.size() - 1] {
            if (farIds.at(i) >= 0) BringNear(farIds[i]);
        });
    }
    const auto count = static_cast<float>(farIds.size());
    sky->SetSize(Axis::Across, std::max(count, 3.0f) * pitch);
    for (size_t i = 0; i < far.size(); ++i) {
        Object& one = far[i]->GetObject();
        one.SetActive(i < farIds.size());
        if (i >= farIds.size()) continue;
        // Centres the row: four cards stand at -375, -125, 125 and 375.
        const float across = (static_cast<float>(i) - (count - 1) / 2) * pitch;
        one.Get<Box>().SetOffset({across, i % 2 == 1 ? 6.0f : -4.0f});
        farIds[i] < 0 ? far[i]->ShowLocked(next) : far[i]->SetData(*Hunt().FindLand(farIds[i]));
    }
}

}  // namespace game
