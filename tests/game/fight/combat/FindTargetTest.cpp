/*
 * Checks which object a seeker at (1, 0) picks among the ship, enemies, gold and power-ups, and
 * how several enemies are picked in a row. Every search makes a new seeker, so nothing is
 * remembered from the one before. Enemies and items are put into the run's containers first, as
 * creating them alone does not list them there.
 */
#include "game/fight/combat/FindTargetController.h"
#include "game/fight/combat/items/ItemController.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "tests/game/fight/guns/GunRange.h"

namespace game {

class TargetFinder : public GunRange {
  protected:
    Object* Find(const std::string& type) const {
        return Make<FindTargetController>(
                   "<object name='seeker'><FindTargetController targetType='" + type + "'/></object>", {1, 0})
            .FindTarget();
    }
    Object& Foe(Vec2 position) {
        Dummy& foe = Enemy(position);
        run.enemyContainer.AddEnemy(foe);
        return foe.GetObject();
    }
};

TEST_F(TargetFinder, TakesTheNearestThatIsSeen) {
    for (const char* type : {"player", "enemy", "gold", "powerUp"}) EXPECT_FALSE(Find(type)) << type;

    run.ship = &Object::Create("ship").Add<ICharacterController>();
    run.ship->SetPosition({0, -99});
    EXPECT_EQ(Find("player"), &run.ship->GetObject()) << "wherever it is";
    run.ship->GetObject().SetActive(false);
    EXPECT_FALSE(Find("player"));

    // Seen from (1, 0), the foes at (2, 0) and (0, 0) are both 1 away, and the one added first
    // wins. The foe at (-2, 0) is 3 away, and the one at height 30 is out of sight.
    Foe({0, 30});
    Foe({-2, 0});
    Object& near = Foe({2, 0});
    Foe({0, 0});  // as near, but later
    EXPECT_EQ(Find("enemy"), &near);

    const struct {
        const char* type;
        ItemContainerController& items;
    } kinds[] = {{"gold", run.itemGoldContainer}, {"powerUp", run.powerUpContainer}};
    for (const auto& kind : kinds) {
        for (const float y : {9.0f, 3.0f, 2.0f}) {
            auto& item = Object::Create(kind.type).Add<ItemController>();
            item.SetPosition({1, y});
            kind.items.items.emplace_back(&item);
        }
        ASSERT_TRUE(Find(kind.type));
        EXPECT_EQ(Find(kind.type)->Position(), Vec2(1, 2));
        Find(kind.type)->Destroy();
        // Lets the destruction take effect, so that the next search finds the item at height 3.
        world.Frame(false);
        EXPECT_EQ(Find(kind.type)->Position(), Vec2(1, 3));
    }
}

TEST_F(TargetFinder, LinksAChain) {
    // The second foe is 2.5 from the start but only 1.5 from the first. The third, on the other
    // side, is 5.5 from the second and is left out. Those found are also entered in the list of
    // exceptions.
    Object &first = Foe({0, 1}), &second = Foe({0, 2.5f});
    Foe({0, -3});
    std::vector<Spawned<Object>> except;
    EXPECT_EQ(FindTargetController::FindListEnemiesInArea({0, 0}, 3, 2, except),
              (std::vector{&first, &second}));
    EXPECT_EQ(except.size(), 2u);
}

}  // namespace game
