// The way to the piggy banks is there while they are filled; it is called after the one that is.

#include <algorithm>

#include "engine/base/Texts.h"
#include "game/progress/Features.h"
#include "game/progress/events/PiggyBanks.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"
#include "game/ui/menu/frame/MenuPanel.h"

namespace game {

static DataManager& Save() { return DataManager::Instance(); }

static bool HasPiggyBank(const HomeWay::News&) {
    const auto& bank = Save().piggyBankEvent;
    return Features::IsOpen(Feature::PiggyBank) && bank && bank->HasStarted() && bank->IsStillActive();
}
static Notices AtPiggyBank(const HomeWay::News&) {
    PlayerData& player = *Save().playerData;
    return {.green = !Save().hasReadPiggyBank && player.IsPiggyBankActive() && player.IsPiggyBankFull()};
}
static bool CanFillPiggyBank() {
    const auto& bank = Save().piggyBankEvent;
    return bank && Save().playerData->piggyLevelIndex < static_cast<int>(bank->listConfigs.size());
}

// Called after the level whose bank is filled, from 1.
static std::string TitleOfPiggyBank() {
    const int levels = static_cast<int>(Save().piggyBankEvent->listConfigs.size());
    const int level = std::clamp(Save().playerData->piggyLevelIndex, 0, std::max(levels - 1, 0));
    return Texts::Of("Events/PiggyBank_Title") + " " + std::to_string(level + 1);
}

static const MenuPanel piggyBanks(MenuPanel::PiggyBanks, {.isOpen = HasPiggyBank,
                                                          .waits = AtPiggyBank,
                                                          .calls = CanFillPiggyBank,
                                                          .title = TitleOfPiggyBank});

}  // namespace game
