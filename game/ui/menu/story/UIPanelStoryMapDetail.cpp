#include "game/ui/menu/story/UIPanelStoryMapDetail.h"

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/maps/MapTowerOfTrialsInfo.h"
#include "game/progress/StoryModeData.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"
#include "game/services/TokenAdjust.h"
#include "game/ui/framework/PressBackKeyController.h"
#include "game/ui/prompts/PromptForResourceController.h"

namespace game {

DESCRIBE(UIPanelStoryMapDetail) { AUTHORED(txtStageTitle, txtEnegyRequired, buttonPlay, buttonClose); }

static constexpr char backKey[] = "UIPanelStoryMapDetail_ButtonCloseClick";

void UIPanelStoryMapDetail::OnCreated() {
    buttonPlay->tapped.Add(this, &UIPanelStoryMapDetail::ButtonStartOnClick);
    buttonClose->tapped.Add(this, &UIPanelStoryMapDetail::ButtonCloseOnClick);
}

// ---- opening and closing

void UIPanelStoryMapDetail::Show(int stage, int mapInStage, StoryDifficulty dif) {
    const auto maps = StoryModeData::GetListMapInfo(stage, dif);
    if (mapInStage < 0 || mapInStage >= static_cast<int>(maps.size())) return;
    Open(*maps[static_cast<size_t>(mapInStage)],
         Texts::Fill("Dungeons/StoryMode_MapName", stage + 1, mapInStage + 1));
}

void UIPanelStoryMapDetail::ShowTowerOfTrial(int mapIndex) {
    if (const MapInfo* map = MapTowerOfTrialsInfo::Instance().FindMap(mapIndex))
        Open(*map, Texts::Fill("Dungeons/TowerOfTrials_MapName", map->number));
}

void UIPanelStoryMapDetail::Open(const MapInfo& map, const std::string& title) {
    GetObject().SetActive(true);
    PressBackKeyController::Instance().RegisterCallback(this, backKey, [this] { ButtonCloseOnClick(); });
    txtStageTitle->SetText(title);
    currentStaminaCost = map.staminaCost;
    txtEnegyRequired->SetText(std::to_string(currentStaminaCost));
}

void UIPanelStoryMapDetail::Hide() {
    PressBackKeyController::Instance().RemoveCallback(this, backKey);
    GetObject().SetActive(false);
}

// ---- taps

void UIPanelStoryMapDetail::ButtonStartOnClick() {
    if (DataManager::Instance().playerData->staminaInfo.stamina < currentStaminaCost)
        return PromptForBuyStamina(currentStaminaCost);
    OnClickStart();
    TokenAdjust::Current().Track("story_level_start");
}

}  // namespace game
