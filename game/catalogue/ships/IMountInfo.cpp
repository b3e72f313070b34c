/*
 * Checks the ship tables against the texts, items, skills and effects that they name, and answers
 * lookups by type or element from the list of ships. Mistakes are logged and don't stop the check,
 * so one pass can report several. Lookups walk the list in its order and hand out pointers to the
 * tables' own entries, not copies.
 */
#include "game/catalogue/ships/IMountInfo.h"

#include <set>

#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/skills/IActiveSkillInfo.h"
#include "game/catalogue/skills/IBonusEffectInfo.h"
#include "game/catalogue/skills/IPassiveSkillInfo.h"

namespace game {

static const TablesAt<IMountInfo> ships("ships/", [](const IMountInfo& ship) {
    CheckTerms({ship.MountNameTerm(), ship.DescriptionTerm()});
    const std::string name = "assets/tables/ships: " + NameOf(ship.mountType);
    if (!ship.Model(1)) LogError(name + " has no model");
    if (ship.canEnable && !ship.ShardIcon()) LogError(name + ": its soul stones are no item");
    for (const auto& skill : ship.activeSkill)
        if (!IActiveSkillInfo::Of(skill.info)) LogError(name + ": there is no skill " + NameOf(skill.info));
    // Two mistakes share this branch: a null info is an unknown skill, while a known one that
    // lacks its launcher gets the other message.
    for (const auto& skill : ship.passiveSkill)
        if (const auto* info = IPassiveSkillInfo::Of(skill.info); !info || info->LacksLauncher())
            LogError(name + (info ? ": nothing does its skill " : ": there is no skill ") +
                     NameOf(skill.info));
    // The unlock level is not part of the key, so the same effect on the same target at levels 2
    // and 4 is reported as given twice.
    std::set<std::pair<BonusEffectTarget, BonusEffectType>> effects;
    for (const auto& [unlockedAt, effect, target] : ship.bonusEffectData) {
        const std::string called = NameOf(target) + " " + NameOf(effect);
        if (!IBonusEffectInfo::Of(effect, target)) LogError(name + ": there is no effect " + called);
        if (!effects.insert({target, effect}).second) LogError(name + " gives " + called + " twice");
    }
});

static const TablesAt<DOListShip> list("ships", [](const DOListShip& all) {
    std::set<MountType> types;
    for (const auto& ship : all.listShip)
        if (ship && !types.insert(ship->mountType).second)
            LogError("assets/tables/ships.json: " + NameOf(ship->mountType) + " is there twice");
});
const DOListShip& DOListShip::Instance() { return Table<DOListShip>("ships"); }

// The key follows the enum's name: a type named X gives MountInfo/X_Info_Name. Renaming a
// MountType therefore needs its texts renamed too.
std::string IMountInfo::TermOf(std::string_view what) const {
    return "MountInfo/" + NameOf(mountType) + "_Info_" + std::string(what);
}
std::string IMountInfo::MountName() const { return Texts::Of(MountNameTerm()); }
std::string IMountInfo::Description() const { return Texts::Of(DescriptionTerm()); }

// Null when the stones are no item, and also when their item has no picture.
const Picture* IMountInfo::ShardIcon() const {
    const ItemInfo* stones = DOListItem::GetItemInfo(ItemIdFromMountType(mountType));
    return stones ? stones->icon : nullptr;
}

// Finds ships that are not enabled as well; callers who want only those in the game must look at
// canEnable.
const IMountInfo* DOListShip::GetMountInfo(MountType type) {
    for (const auto& ship : Instance().listShip)
        if (ship && ship->mountType == type) return &*ship;
    return nullptr;
}

std::vector<const IMountInfo*> DOListShip::GetListShipOfElement(Element element) {
    std::vector<const IMountInfo*> ships;
    for (const auto& ship : Instance().listShip)
        if (ship && ship->canEnable && ship->element == element) ships.push_back(&*ship);
    return ships;
}

}  // namespace game
