#include "game/catalogue/WhoPlays.h"

#include "game/player/progress/StoryModeData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/ships/MountData.h"

namespace game {

int MapOfPlayer() { return Story().currentMap; }
MountType FirstShipOfPlayer() {  // tables are checked without a player
    return DataManager::IsInited() ? Ships().originalMountType : MountType::Tamblet_00;
}

}  // namespace game
