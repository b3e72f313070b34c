#include "game/catalogue/modes/GamePlayModeInfo.h"

#include "game/catalogue/modes/LimitedModeInfo.h"
#include "game/catalogue/modes/UnLimitedModeInfo.h"

namespace game {

namespace {

const TablesAt<LimitedModeInfo> maps("modes/maps/");
const TablesAt<UnLimitedModeInfo> modes("modes/");
const TablesAt<GunItemDrops> drops("drops/");

std::unique_ptr<GamePlayModeInfo> OfMaps(std::string_view name) {
    return std::make_unique<LimitedModeInfo>(Table<LimitedModeInfo>("modes/maps/" + std::string(name)));
}
std::unique_ptr<GamePlayModeInfo> WithoutEnd(std::string_view name) {
    auto mode = std::make_unique<UnLimitedModeInfo>(Table<UnLimitedModeInfo>("modes/" + std::string(name)));
    mode->canBuyConsumableItem &= !GameSetting::Current().isDemoShip;
    return mode;
}

}  // namespace

std::unique_ptr<GamePlayModeInfo> GamePlayModeInfo::Of(GamePlayMode mode, Element land) {
    switch (mode) {
        case GamePlayMode::StoryMode:
        case GamePlayMode::ShipDungeon:
            return OfMaps("story");
        case GamePlayMode::TowerOfTrials:
            return OfMaps("towerOfTrials");
        case GamePlayMode::Tutorial:
            return WithoutEnd("tutorial");
        case GamePlayMode::InterChange:
            return WithoutEnd("interChange");
        case GamePlayMode::SurvivalDodging:
            return WithoutEnd("survivalDodging");
        case GamePlayMode::TourDeSky:
            return WithoutEnd("tourTheSky");
        case GamePlayMode::ElementalLand:
            return WithoutEnd(land == Element::wood    ? "woodLand"
                              : land == Element::water ? "waterLand"
                                                       : "fireLand");
        case GamePlayMode::Endless:
            break;
    }
    return WithoutEnd("endless");
}

}  // namespace game
