// All that fights beside a ship is as strong as a part of it, whoever brings it and wherever they fly.

#include "game/fight/guns/base/IGunController.h"
#include "game/fight/pets/mini/MiniPetController.h"
#include "game/fight/team/skills/passive/PassiveSkillController.h"
#include "game/fight/weapons/WeaponTemporaryController.h"
#include "game/fight/weapons/WeaponXController.h"
#include "game/player/save/ships/MountData.h"
#include "tests/game/fight/team/Flight.h"

namespace game {

// Checks that a mini pet, a worn sabre and lent leaves each deal a fixed part of the damage of the
// ship's active gun. A place supplies the mode and the attack modifiers, which go into the plan
// before the ship takes off. The guns are then looked up once and compared with the ship twice,
// before and after it has grown stronger.
struct Place {
    const char* name;
    GamePlayMode mode;
    std::vector<AttackModifier> gifts;
};

struct PartsOfTheShip : Flight, testing::WithParamInterface<Place> {
    // A ship that knows this skill wears a sabre and is lent leaves.
    PlayerManager& Begin(MountType kind, PassiveSkillType skill) {
        // The ship is built at the highest evolution and then loses every skill but the one asked
        // for, so no other skill can add to the figures.
        const auto ship = std::make_shared<MountDetail>(kind, MountData::levelEvolutionMax);
        std::erase_if(ship->passiveSkills, [&](const auto& other) { return other.myType != skill; });
        // at() throws when the ship does not know the skill, so a wrong pair of ship and skill
        // ends the test here.
        ship->passiveSkills.at(0).level = 1;
        const EquipmentItemStatData sabre{EquipmentItemStatId::ShootDancingSabre, 25, 25};
        PlayerManager& armed = TakeOffArmed({{ship, {}, {}, {sabre}}});
        Flying().GetItemPowerUp(PowerUpController::TypePowerUp::HomingLeaf);
        return armed;
    }
    // Takes the first bringer in the world and the gun somewhere below its object. There must be
    // at least one, or at() throws, and it must have a gun, as the result is dereferenced
    // unchecked.
    template <class Bringer>
    IGunController& GunOf() {
        // The word template is needed because the type depends on Bringer. Without it the compiler
        // would read the angle bracket as "less than".
        return *All<Bringer>().at(0)->GetObject().template FindBelow<IGunController>();
    }
};

TEST_P(PartsOfTheShip, StayTheSamePart) {
    run.plan.mode = GetParam().mode;
    run.plan.attackModifiers = GetParam().gifts;
    PlayerManager& armed = Begin(MountType::Tamblet_04, PassiveSkillType::BodyDivision);
    const struct {
        const char* name;
        IGunController& gun;
        float part;
    } companions[] = {
        {"a part of the ship", GunOf<MiniPetController>(), 0.7f},
        {"a sabre", GunOf<WeaponXController>(), 0.25f},
        {"leaves", *armed.Weapon(TemporaryWeapon::HomingLeaf)->GetObject().FindBelow<IGunController>(),
         0.53f},
    };
    // The first round measures the ship as it took off. What the end of that round adds is what
    // the second one measures.
    for (const char* when : {"from the beginning", "with all that makes the ship stronger"}) {
        // This is read anew in each round, since the parts have to follow the ship's present
        // damage and not that at the start.
        const float ofShip = Flying().guns->Active()->Current(GunValue::damage);
        for (const auto& [name, gun, part] : companions)
            EXPECT_FLOAT_EQ(gun.Current(GunValue::damage), part * ofShip) << name << " " << when;
        Flying().parameterBonus->percentDamageBonus = 40;
        Flying().parameterBonus->damageBonus = 7;
        Flying().GetItemLevelUp(1, 1);
        // Without this, the second round could compare figures that had never changed and still
        // pass.
        EXPECT_GT(Flying().guns->Active()->Current(GunValue::damage), ofShip);
    }
}

// The ship is the same everywhere while the dungeons favour one element after another, so the
// parts must hold whatever element the gift is for.
INSTANTIATE_TEST_SUITE_P(
    Places, PartsOfTheShip,
    testing::Values(Place{"Story", GamePlayMode::StoryMode, {}}, Place{"Endless", GamePlayMode::Endless, {}},
                    Place{"DungeonOfFire", GamePlayMode::ShipDungeon, {{Element::fire, 50}}},
                    Place{"DungeonOfWater", GamePlayMode::ShipDungeon, {{Element::water, 50}}},
                    Place{"DungeonOfWood", GamePlayMode::ShipDungeon, {{Element::wood, 50}}}),
    [](const auto& info) { return std::string(info.param.name); });

}  // namespace game
