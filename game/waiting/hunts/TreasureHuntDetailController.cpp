/*
 * Lets the player pick an idle ship for one land and sends it there. Show takes the land and
 * clears the choice, Refresh fills in what belongs to the land, and RefreshSelectedTamblet fills
 * in what depends on the ship. A tap on a card sets selectedMount and repeats only that last step.
 * Start sends the chosen pair to the server and calls onStart once it has succeeded.
 */
#include "game/waiting/hunts/TreasureHuntDetailController.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/RowList.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/LogEvent.h"
#include "game/player/progress/hunt/Hunts.h"
#include "game/player/progress/hunt/TreasureHuntData.h"
#include "game/player/progress/hunt/TreasureHuntInfo.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/dialogues/DialogueManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/rewards/RewardCellController.h"
#include "game/ui/cards/squads/ModelLook.h"
#include "game/ui/cards/squads/TeamCard.h"
#include "game/waiting/hunts/TreasureHuntPanelRowController.h"

namespace game {

DESCRIBE(TreasureHuntDetailController) {
    AUTHORED(picture, txtName, txtMiningPower, txtTimeMining, posibleRewardCells, selected, ships, start,
             treasureHuntTut);
}

void TreasureHuntDetailController::OnCreated() {
    start->tapped.Add(this, [this] {
        // A further tap is dropped while an earlier Start is still under way.
        if (!doing) doing = StartRoutine(Start());
    });
    // Begins with no rows; the filler given here serves the later calls of ships->Refresh.
    ships->Show(0, [this](Object& card, size_t i) {
        card.Get<TeamCard>().SetData(*idle.at(i));
        // The type is copied into the handler because a tap rebuilds idle, after which index i may
        // mean another ship.
        card.Get<Button>().tapped.Set(this, [this, type = idle[i]->mountType] {
            selectedMount = type;
            RefreshSelectedTamblet();
        });
    });
}

void TreasureHuntDetailController::Show(std::string id) {
    landId = std::move(id);
    selectedMount = MountType::None;
    Refresh();
    if (!DataManager::Instance().didShowTreasureHuntTutorial) StartRoutine(ShowTutorial());
}

void TreasureHuntDetailController::Refresh() {
    const TreasureLandData* land = ShipHunt().FindLand(landId);
    if (!land) return;
    picture->Show(TreasureHuntPanelRowController::PictureOf(land->type));
    txtName->SetText(land->Info() ? Texts::Of(land->Info()->nameTerm.text) : "");
    for (size_t i = 0; i < posibleRewardCells.size(); ++i) {
        // The cells are fixed in number: with three rewards, cells 0 to 2 show and the rest are
        // switched off.
        posibleRewardCells[i]->GetObject().SetActive(i < land->rewards.size());
        if (i < land->rewards.size()) posibleRewardCells[i]->SetData(StackableItemData(land->rewards[i], 0));
    }
    RefreshSelectedTamblet();
}

void TreasureHuntDetailController::RefreshSelectedTamblet() {
    const auto ship = Ships().GetMountDetail(selectedMount);
    // A ship without details counts as not chosen, which gives no model, a power of 0 and a time
    // of 00:00:00.
    const bool isChosen = selectedMount != MountType::None && ship;
    selected->Show(isChosen ? ship->Info()->Model(ship->levelEvolution) : nullptr);
    txtMiningPower->SetText(std::to_string(isChosen ? ShipHunts::MiningPower(landId, selectedMount) : 0));
    const int seconds = isChosen ? ShipHunt().GetTimeTimeMining(landId, selectedMount) : 0;
    // 3725 seconds give 1 hour, 62 % 60 = 2 minutes and 5 seconds: 01:02:05.
    txtTimeMining->SetText(Format("{0:00}:{1:00}:{2:00}", seconds / 3600, seconds / 60 % 60, seconds % 60));
    idle = ShipHunts::IdleShips();
    // The chosen ship is shown apart, so it leaves the list. This must precede the refresh of the
    // rows, whose filler reads idle by index.
    std::erase_if(idle, [this](const auto& one) { return one->mountType == selectedMount; });
    ships->Refresh(idle.size());
}

Routine TreasureHuntDetailController::Start() {
    if (selectedMount == MountType::None)
        co_return PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Warning"),
                                                              Texts::Of("TreasureHunt/ChooseShip"));
    HuntResult left;
    {
        // The hold ends with this block, so the loading canvas is released before an error is
        // shown.
        const Hold busy = LoadingCanvas::Show();
        left = co_await ShipHunts::Start(landId, selectedMount);
    }
    if (left.status == HuntResult::Status::ErrorFromServer) left.error.Show();
    if (left.status != HuntResult::Status::Successful) co_return Refresh();
    // The land is looked up after the wait, and its distance from the start of the vector is the
    // slot: 2 for the third land.
    if (const TreasureLandData* land = ShipHunt().FindLand(landId))
        LogEvent("treasture_hunt_start",
                 {{"slot_id", static_cast<int>(land - ShipHunt().treasureLandDatas.data())},
                  {"element", NameOf(land->LandElement())},
                  {"soulstone", NameOf(land->rewards.empty() ? ItemID::none : land->rewards.front())},
                  {"player_lv", Player().level}});
    if (onStart) onStart();
}

Routine TreasureHuntDetailController::ShowTutorial() {
    co_await DialogueManager::StartShowDialogueList(*treasureHuntTut);
    // Broken off early, the dialogue leaves the flag unset and comes again at the next Show.
    if (!DialogueManager::IsToldToTheEnd()) co_return;
    DataManager::Instance().didShowTreasureHuntTutorial = true;
    DataManager::MarkChanged();
}

}  // namespace game
