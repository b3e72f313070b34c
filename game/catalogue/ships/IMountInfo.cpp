#include "game/catalogue/ships/IMountInfo.h"

#include <set>

#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "game/catalogue/Terms.h"

namespace game {

static const TablesAt<IMountInfo> ships("ships/", [](const IMountInfo& ship) {
    CheckTerms({ship.MountNameTerm(), ship.DescriptionTerm()});
    if (!ship.Model(1)) LogError("assets/tables/ships: " + NameOf(ship.mountType) + " has no model");
});

static const TablesAt<DOListShip> list("ships", [](const DOListShip& all) {
    std::set<MountType> types;
    for (const auto& ship : all.listShip)
        if (ship && !types.insert(ship->mountType).second)
            LogError("assets/tables/ships.json: " + NameOf(ship->mountType) + " is there twice");
});

std::string IMountInfo::TermOf(std::string_view what) const {
    return "MountInfo/" + NameOf(mountType) + "_Info_" + std::string(what);
}
std::string IMountInfo::MountName() const { return Texts::Of(MountNameTerm()); }
std::string IMountInfo::Description() const { return Texts::Of(DescriptionTerm()); }

const IMountInfo* DOListShip::GetMountInfo(MountType type) {
    for (const auto& ship : Instance().listShip)
        if (ship && ship->mountType == type) return &*ship;
    return nullptr;
}

}  // namespace game
