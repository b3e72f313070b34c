#include "game/ui/menu/eggs/ButtonInstantHatchController.h"

#include "engine/base/Format.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"

namespace game {

DESCRIBE(ButtonInstantHatchController) { AUTHORED(textCountdown); }

static PlayerData& Player() { return *DataManager::Instance().playerData; }

void ButtonInstantHatchController::RefreshUI() {
    StopRoutines();
    GetObject().SetActive(Player().HasPerk(ItemID::EggHatchPerk));
    const bool rests = Player().IsUsedDailyEggHatch();
    textCountdown->SetTerm("UI/Free");
    auto& group = GetObject().Get<Group>();
    group.usable = !rests;
    group.grey = rests ? 1.0f : 0.0f;
    if (rests) StartRoutine(CountDown());
}

Routine ButtonInstantHatchController::CountDown() {
    while (!Player().IsNextEggHatchPerkAvailable()) {
        textCountdown->SetText(Format("{0:hh\\:mm\\:ss}", Player().GetNextEggHatchPerkTime()));
        co_await RealSeconds(1);
    }
    Player().ResetEggHatchPerk();
    DataManager::MarkChanged();
    RefreshUI();
}

}  // namespace game
