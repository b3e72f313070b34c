#include "game/ui/menu/battle/RunStart.h"

#include "engine/base/Texts.h"
#include "game/core/Names.h"
#include "game/core/SceneLoader.h"
#include "game/save/PlayerData.h"
#include "game/save/inventory/InventoryData.h"
#include "game/save/pets/PetData.h"
#include "game/team/PartnerInfo.h"
#include "game/ui/framework/LoadingCanvas.h"
#include "game/ui/framework/PopupManager.h"
#include "game/ui/menu/MenuPanel.h"
#include "game/ui/menu/battle/BattleController.h"
#include "game/ui/prompts/PromptForResourceController.h"

namespace game {

// Where there is no room for what a run may bring. Who can't make any yet flies all the same.
static std::optional<std::pair<MenuPanel::Name, const char*>> WhatIsFull() {
    DataManager& save = DataManager::Instance();
    if (save.petData->TotalPetSlotsEmpty() <= 0 && MenuPanel::Exists(MenuPanel::Pets))
        return std::pair(MenuPanel::Pets, "Error/FullPetSlot");
    if (save.inventoryData->TotalEquipmentSlotsEmpty() <= 0 && MenuPanel::Exists(MenuPanel::Equipment))
        return std::pair(MenuPanel::Equipment, "Error/FullEquipmentSlot");
    return {};
}

// Who may be asked for help on the way. The tower is climbed alone.
static void InvitePartners(GamePlayMode mode) {
    ListPartnerInfo& partners = ListPartnerInfo::Current();
    if (mode == GamePlayMode::TowerOfTrials) return partners.ClearList();
    partners.InitMasterDovra(true);
    partners.SortListPartnerAgain();
}

Routine StartRun(BattleController* chooser, RunStart run) {
    if (const auto full = WhatIsFull()) {
        if (co_await PopupManager::Instance().Ask({.title = Texts::Of("UI/Notice"),
                                                   .message = Texts::Of(full->second),
                                                   .submit = Texts::Of("Home/MakeRoom"),
                                                   .hasX = true,
                                                   .hasCancel = false}))
            chooser->LeaveFor(full->first);
        co_return;
    }
    DataManager& save = DataManager::Instance();
    PlayerData& player = *save.playerData;
    const int cost = run.stamina;
    if (player.staminaInfo.stamina < cost) co_return PromptForBuyStamina(cost);

    {
        const Hold busy = LoadingCanvas::Show();
        const auto agreed = co_await run.ask();
        if (!agreed) co_return agreed.Error().Show();
        save.gameId = agreed->gameId;
    }
    player.ConsumeStamina(cost);
    save.battleDefaultTab = run.way;
    GameSetting::Current().gamePlayMode = run.mode;
    InvitePartners(run.mode);
    DataManager::Save();
    co_await SceneLoader::Instance().LoadLevel(SceneName::gamePlay);  // no second tap begins another
}

}  // namespace game
