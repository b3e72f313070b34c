#include "game/ui/menu/battle/BattlePage.h"

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/maps/MapIcons.h"
#include "game/core/Names.h"
#include "game/core/SceneLoader.h"
#include "game/save/PlayerData.h"
#include "game/save/inventory/InventoryData.h"
#include "game/save/pets/PetData.h"
#include "game/ui/cards/StarsHelper.h"
#include "game/ui/cards/UIItemSimple.h"
#include "game/ui/framework/LoadingCanvas.h"
#include "game/ui/framework/PopupManager.h"
#include "game/ui/menu/MenuPanel.h"
#include "game/ui/menu/battle/BattleController.h"
#include "game/ui/menu/battle/SkyWindow.h"
#include "game/ui/prompts/PromptForResourceController.h"

namespace game {

DESCRIBE(BattlePage) {
    AUTHORED(mode, way, window, textPlace, textNext, textBest, textCost, starPlate, stars, sights, play);
}

static constexpr size_t places = 5;  // for what can be seen
static constexpr Vec2 sizeOfSight{118, 118};

void BattlePage::OnCreated() {
    play->tapped.Add(this, [this] {
        if (!flying) flying = StartRoutine(Fly());
    });
}

// ---- what can be seen

std::vector<BattlePage::Sight> BattlePage::SightsOf(const MapInfo& map) {
    std::vector<Sight> sights;
    for (const MapInfo::EnemyInfo& enemy : map.listEnemyInfo)
        if (enemy.avatar) sights.push_back({enemy.avatar});
    // What is special can't be left out, however many live there.
    std::vector<Sight> special;
    for (const auto& [picture, description] : MapIcons::Instance().SpecialsOf(map))
        special.push_back({picture, description});
    if (sights.size() + special.size() > places) sights.resize(places - std::min(places, special.size()));
    sights.insert(sights.end(), special.begin(), special.end());
    return sights;
}

void BattlePage::Refresh() {
    view = Look();
    window->Show(view.sky, view.landmark);
    textPlace->SetText(view.place);
    textNext->SetText(view.next);
    textBest->SetText(view.best);
    textCost->SetText(std::to_string(view.stamina));
    starPlate->SetActive(view.ofStars > 0);
    stars->SetStar(view.stars, view.ofStars);
    for (size_t i = 0; i < sights.size(); ++i) {
        const bool isThere = i < view.sights.size();
        sights[i]->GetObject().SetActive(isThere);
        if (!isThere) continue;
        const auto& [picture, name, description] = view.sights[i];
        sights[i]->SetValue(picture, 0, sizeOfSight, "ui/slot");
        sights[i]->SetInfomationToPopup(name, description);
    }
    play->GetObject().SetActive(view.canFly);
}

// ---- and off

// Where there is no room for what a run may bring. Who can't make any yet flies all the same.
static std::optional<std::pair<MenuPanel::Name, const char*>> WhatIsFull() {
    DataManager& save = DataManager::Instance();
    if (save.petData->TotalPetSlotsEmpty() <= 0 && MenuPanel::Exists(MenuPanel::Pets))
        return std::pair(MenuPanel::Pets, "Error/FullPetSlot");
    if (save.inventoryData->TotalEquipmentSlotsEmpty() <= 0 && MenuPanel::Exists(MenuPanel::Equipment))
        return std::pair(MenuPanel::Equipment, "Error/FullEquipmentSlot");
    return {};
}

Routine BattlePage::Fly() {
    if (const auto full = WhatIsFull()) {
        if (co_await PopupManager::Instance().Ask({.title = Texts::Of("UI/Notice"),
                                                   .message = Texts::Of(full->second),
                                                   .submit = Texts::Of("Home/MakeRoom"),
                                                   .hasX = true,
                                                   .hasCancel = false}))
            GetObject().FindAbove<BattleController>()->LeaveFor(full->first);
        co_return;
    }
    DataManager& save = DataManager::Instance();
    PlayerData& player = *save.playerData;
    const int cost = view.stamina;
    if (player.staminaInfo.stamina < cost) co_return PromptForBuyStamina(cost);

    {
        const Hold busy = LoadingCanvas::Show();
        const auto agreed = co_await Ask();
        if (!agreed) co_return agreed.Error().Show();
        save.gameId = agreed->gameId;
    }
    player.ConsumeStamina(cost);
    save.battleDefaultTab = way;
    GameSetting::Current().gamePlayMode = mode;
    DataManager::Save();
    co_await SceneLoader::Instance().LoadLevel(SceneName::gamePlay);  // no second tap begins another
}

}  // namespace game
