/*
 * Tells the player how many hearts of a ship are missing and which ways lead to more.
 * PromptForShipPart opens the popup and leaves the caller's callback to run when it closes. Init
 * fills the picture, the count and the hint, then shows a button for each open place or adds to
 * the hint why it is closed. A tapped way closes the popup first, then sends the menu to its
 * place.
 */
#include "game/ui/prompts/PromptForShipPartController.h"

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/progress/LevelUpInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/player/progress/Features.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/battle/BattleController.h"

namespace game {

DESCRIBE(PromptForShipPartController) {
    AUTHORED(heart, textMissing, hint, dailyShop, dungeon, treasureHunt, back);
}

void PromptForShipPart(const MountDetail& ship, int missing, std::function<void()> onFinished) {
    PopupManager::Instance()
        .Open<PromptForShipPartController>("ui/prompt-for-ship-part", ship, missing)
        .onClose = std::move(onFinished);
}

void PromptForShipPartController::OnCreated() {
    back->tapped.Add(this, [this] { Close(); });
    dailyShop->tapped.Add(this, [this] { LeaveFor("DailyShop"); });
    dungeon->tapped.Add(this, [this] { LeaveFor("ShipDungeon"); });
    treasureHunt->tapped.Add(this, [this] { LeaveFor("TreasureHunt"); });
}

// 0 when no level of the player brings any.
static int NextLevelWithHeartsOf(MountType ship) {
    const LevelUpInfo& levels = LevelUpInfo::Instance();
    const bool isFirst = Ships().originalMountType == ship;
    // Looks only at levels still to come, so at the highest level the loop never runs and 0 comes
    // back. The table starts with level 2: its rewards are at index 0, those of level 10 at index
    // 8.
    for (int next = Player().level + 1; next <= levels.MaxLevel(); ++next)
        for (const StackableItemData& reward : levels.levelInfos[static_cast<size_t>(next) - 2].rewards)
            if (reward.infoId == ItemIdFromMountType(ship) || reward.infoId == ItemID::GenericShipPart ||
                (isFirst && reward.infoId == ItemID::originalMountSoulStone))
                return next;
    return 0;
}

void PromptForShipPartController::Init(const MountDetail& ship, int missing) {
    const IMountInfo* info = ship.Info();
    heart->Show(info ? info->ShardIcon() : nullptr);
    textMissing->SetText(Format("{0:N0}", missing));
    // Has to come before the ways are shown, because Tell appends to whatever the hint already
    // holds.
    hint->SetTerm("Prompt/Hearts");
    // Passes no reason, so this button is shown whatever the player's progress.
    ShowWay(*dailyShop, "Prompt/DailyShop", "");
    ShowWay(*dungeon, "Home/Dungeon", BattleController::WhatOpens(BattleController::Tab::Dungeon));
    ShowWay(*treasureHunt, "Home/Expeditions", Features::WhyClosed(Feature::TreasureHunt));
    if (const int level = NextLevelWithHeartsOf(ship.mountType))
        Tell(Texts::Fill("Prompt/HeartsAtLevel", level));
}

void PromptForShipPartController::ShowWay(Button& button, const char* place, const std::string& closed) {
    button.GetObject().SetActive(closed.empty());
    if (!closed.empty()) Tell(Texts::Of(place) + ": " + closed);
}

void PromptForShipPartController::Tell(const std::string& line) { hint->SetText(hint->Text() + "\n" + line); }

void PromptForShipPartController::LeaveFor(const char* place) {
    // A second tap while the popup is closing would otherwise send the menu on to another place.
    if (IsClosing()) return;
    Close();
    // Without a main menu the popup just closes.
    if (auto* menu = MainMenuScreenController::Instance()) menu->GoTo(place);
}

}  // namespace game
