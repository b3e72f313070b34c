#include "game/ui/prompts/PromptForShipPartController.h"

#include "engine/base/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/save/ships/MountDetail.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/MainMenuScreenController.h"

namespace game {

DESCRIBE(PromptForShipPartController) {
    AUTHORED(heart, textMissing, dailyShop, dungeon, treasureHunt, back);
}

void PromptForShipPart(const MountDetail& ship, int missing, std::function<void()> onFinished) {
    PopupManager::Instance()
        .Open<PromptForShipPartController>("ui/prompt-for-ship-part", ship, missing)
        .onClose = std::move(onFinished);
}

void PromptForShipPartController::OnCreated() {
    back->tapped.Add(this, [this] { Close(); });
    dailyShop->tapped.Add(this, [this] { LeaveFor(ScreenID::ShopSoulstone); });
    dungeon->tapped.Add(this, [this] { LeaveFor(ScreenID::ShipDungeonV2); });
    treasureHunt->tapped.Add(this, [this] { LeaveFor(ScreenID::TreasureHunt); });
}

void PromptForShipPartController::Init(const MountDetail& ship, int missing) {
    const IMountInfo* info = ship.Info();
    heart->Show(info ? info->ShardIcon() : nullptr);
    textMissing->SetText(Format("{0:N0}", missing));
    const auto* menu = MainMenuScreenController::Instance();
    const auto leads = [menu](ScreenID screen) { return menu && menu->CanGoToScreen(screen); };
    dailyShop->GetObject().SetActive(leads(ScreenID::ShopSoulstone));
    dungeon->GetObject().SetActive(leads(ScreenID::ShipDungeonV2));
    treasureHunt->GetObject().SetActive(leads(ScreenID::TreasureHunt));
}

void PromptForShipPartController::LeaveFor(ScreenID screen) {
    if (IsClosing()) return;
    Close();
    if (auto* menu = MainMenuScreenController::Instance()) menu->GoToScreen(screen);
}

}  // namespace game
