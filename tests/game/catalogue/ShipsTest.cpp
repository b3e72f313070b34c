/*
 * Checks the real ship catalogue along with one ship built by hand. The hand-made ship shows how
 * an evolution level picks a model, and the loops over the catalogue then hold the shipped data to
 * rules about looks, guns and elements. The catalogue is reached through the shared DOListShip, so
 * these tests only read it.
 */
#include <gtest/gtest.h>

#include "engine/scene/World.h"
#include "game/catalogue/ships/IMountInfo.h"

namespace game {
namespace {

TEST(ShipsTest, AModelStaysUntilTheNextOne) {
    IMountInfo ship;
    EXPECT_EQ(ship.Model(1), nullptr);
    ship.models.resize(3);
    // A level is raised to at least the basic evolution and stops at the last model: of three
    // models, level 5 still shows index 2. With a basic evolution of 3, level 1 shows index 2 as
    // well.
    const std::pair<int, int> shown[] = {{0, 0}, {1, 0}, {2, 1}, {3, 2}, {5, 2}};  // by evolution level
    for (const auto& [evolution, model] : shown) EXPECT_EQ(ship.Model(evolution), &ship.models[model]);
    ship.basicLevelEvolution = 3;
    EXPECT_EQ(ship.Model(1), &ship.models[2]);
}

TEST(ShipsTest, EachStarIsSeen) {
    const World world;
    for (const auto& ship : DOListShip::Instance().listShip) {
        // Starts again for each ship, so size has to rise strictly from star to star within one
        // ship, not between ships.
        float before = 0;
        for (int stars = 1; stars <= 5; ++stars) {
            SCOPED_TRACE(ship->MountNameTerm() + " " + std::to_string(stars));
            const Object& made = ship->Model(stars)->CreateLooks(nullptr);
            const float size = made.FindChild("look")->LocalScale().x;
            EXPECT_GT(size, before);
            before = size;
            const Object* grown = made.FindDescendant("regalia");
            ASSERT_EQ(grown != nullptr, stars > 1);
            int layers = 0;
            if (grown) {
                const Object& figure = *grown->FindChild("figure");
                for (size_t i = 0; i < figure.ChildCount(); ++i) layers += figure.Child(i).IsSwitchedOn();
            }
            // One star has no regalia and counts 0 layers; four stars need exactly three children
            // of the figure switched on.
            EXPECT_EQ(layers, stars - 1);
        }
    }
}

TEST(ShipsTest, AGunGrowsWithEveryLevelOfItsShip) {
    const IMountInfo* ship = DOListShip::GetMountInfo(MountType::Tamblet_00);
    ASSERT_TRUE(ship);
    const GunValueDetail gun(ship->gunInfo, 1);
    // A run can raise a ship of the highest level by another ten.
    ASSERT_GE(static_cast<int>(gun.gunsLevelDetail.size()), 100 + ship->maxItemLevelUpCanCollect);
    EXPECT_EQ(gun.Row(1)->damage, ship->gunInfo.damage.basic);
    EXPECT_GT(gun.Row(110)->sizeOfBulletIncrease, gun.Row(1)->sizeOfBulletIncrease);
    EXPECT_EQ(DOListShip::GetMountInfo(MountType::None), nullptr);
}

TEST(ShipsTest, EveryElementHasAShip) {
    for (const Element element : {Element::fire, Element::wood, Element::water}) {
        const auto ships = DOListShip::GetListShipOfElement(element);
        EXPECT_FALSE(ships.empty()) << static_cast<int>(element);
        for (const IMountInfo* ship : ships) EXPECT_EQ(ship->element, element);
    }
}

}  // namespace
}  // namespace game
