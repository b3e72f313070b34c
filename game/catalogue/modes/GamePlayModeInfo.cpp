/*
 * Picks the table of rules for a way to play and hands it out as an object behind the common base.
 * Of chooses the name, and one of two helpers makes the rules of maps or those of runs without an
 * end, so callers needn't know which they hold.
 */
#include "game/catalogue/modes/GamePlayModeInfo.h"

#include "game/catalogue/modes/LimitedModeInfo.h"
#include "game/catalogue/modes/UnLimitedModeInfo.h"

namespace game {

namespace {

const TablesAt<LimitedModeInfo> maps("modes/maps/");
const TablesAt<UnLimitedModeInfo> modes("modes/");
const TablesAt<GunItemDrops> drops("drops/");

std::shared_ptr<GamePlayModeInfo> OfMaps(std::string_view name) {
    // Makes a new copy for each call, so changes to one run's rules don't reach the table or
    // another run.
    return std::make_shared<LimitedModeInfo>(Table<LimitedModeInfo>("modes/maps/" + std::string(name)));
}
std::shared_ptr<GamePlayModeInfo> WithoutEnd(std::string_view name) {
    return std::make_shared<UnLimitedModeInfo>(Table<UnLimitedModeInfo>("modes/" + std::string(name)));
}

}  // namespace

std::shared_ptr<GamePlayModeInfo> GamePlayModeInfo::Of(GamePlayMode mode, Element land) {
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
            // Any element but these three, unknown included, falls back to the endless table.
            return WithoutEnd(land == Element::fire    ? "fireLand"
                              : land == Element::wood  ? "woodLand"
                              : land == Element::water ? "waterLand"
                                                       : "endless");
        case GamePlayMode::Endless:
            // Leaves the switch for the return below, which also serves a mode without a case
            // here.
            break;
    }
    return WithoutEnd("endless");
}

}  // namespace game
