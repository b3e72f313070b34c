/*
 * Lists the stored events as rows and opens the one that is tapped. GoTo fills the list, with
 * ShowLand as the callback for a row and its index; ShowLand hands the row its event and a
 * listener that leads to OnClickButtonEnter. The events stay in DataManager, and their list is
 * read there each time.
 */
#include "game/ui/menu/scoreevents/UIDungeonEvent_Controller.h"

#include "engine/ui/RowList.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/save/DataManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/scoreevents/BaseEventLeaderboardController.h"
#include "game/ui/menu/scoreevents/UIDungeonEventListItem_Controller.h"

namespace game {

DESCRIBE(UIDungeonEvent_Controller) { AUTHORED(rows, txtListEmpty); }

Routine UIDungeonEvent_Controller::Visit() { return MenuScreen::Visit("ui/menu/scoreevents/lands"); }

void UIDungeonEvent_Controller::OnCreated() {
    // exchange sets the flag and returns what it was, so only the first opening marks the data as
    // changed.
    if (!std::exchange(DataManager::Instance().didOpenDungeon, true)) DataManager::MarkChanged();
}

void UIDungeonEvent_Controller::GoTo(const Destination&) {
    constexpr float delay = 0.1f;
    rows->Show(
        DataManager::Instance().listDungeonEventData.size(),
        [this](Object& row, size_t i) { ShowLand(row, i); }, delay);
}

void UIDungeonEvent_Controller::Refresh() {
    txtListEmpty->SetActive(DataManager::Instance().listDungeonEventData.empty());
    rows->Refresh(DataManager::Instance().listDungeonEventData.size());
}

void UIDungeonEvent_Controller::ShowLand(Object& row, size_t index) {
    auto& land = row.Get<UIDungeonEventListItem_Controller>();
    land.onEnter = [this](const DungeonEventData& event) { OnClickButtonEnter(event); };
    // arrived is one more than the highest row shown so far, so a land slides in only once: after
    // rows 0 to 3 it is 4, and row 2 shown again stays still while row 4 slides in. Odd rows lie
    // on the right.
    land.StartShow(DataManager::Instance().listDungeonEventData.at(index), index % 2 == 1, index >= arrived);
    arrived = std::max(arrived, index + 1);
}

// The tower has a page of its own at home; from there the player comes back to the lands.
static Routine VisitTower() {
    co_await Go("Tower");
    co_await UIDungeonEvent_Controller::Visit();
}

void UIDungeonEvent_Controller::OnClickButtonEnter(const DungeonEventData& selectedDungeon) {
    auto* const menu = MainMenuScreenController::Instance();
    // One visit at a time: a tap during another is dropped.
    if (visiting || !menu) return;
    // The way to the tower is started on the menu and not on this screen, because it still has to
    // run after the player has left the lands.
    if (selectedDungeon.myType == IEventData::Type::DungeonEvent_04)
        visiting = menu->StartRoutine(VisitTower());
    else
        visiting = StartRoutine(BaseEventLeaderboardController::Visit(selectedDungeon));
}

}  // namespace game
