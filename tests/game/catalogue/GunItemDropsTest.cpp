// Which guns magic chests bring.

#include <gtest/gtest.h>

#include "engine/scene/World.h"
#include "game/fight/combat/items/ItemGunTutorial.h"

namespace game {

TEST(GunItemDrops, BringsTheGunOfTheShipWhereNothingWeighsAnything) {
    World world;
    // The addresses of the defined templates are kept, so the checks below compare which template
    // came and not what it contains.
    const TemplateRef first = &Template::Define("test gun 1", "<object name='first'/>"),
                      second = &Template::Define("test gun 2", "<object name='second'/>");
    GunItemDrops drops;
    EXPECT_FALSE(drops.Draw(0, 1));
    EXPECT_FALSE(ItemGunTutorial(drops));
    drops.listDropRatePerGunLevel = {{.listItemGun = {first, second}}};
    // The only row has guns but no weights, so the second gun is picked by its position, 1.
    EXPECT_EQ(drops.Draw(1, 1), second);
    EXPECT_EQ(ItemGunTutorial(drops), first) << "with which ships take off there";
}

}  // namespace game
