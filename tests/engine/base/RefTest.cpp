#include "engine/base/Ref.h"

#include <gtest/gtest.h>

#include <memory>

namespace engine {
namespace {

struct Ship : Referable {
    int hp = 3;
    void GoBackToPool() { EndLife(); }
};

TEST(RefTest, ReadsAsNoneOnceItsTargetIsGone) {
    auto ship = std::make_unique<Ship>();
    const Ref<Ship> ref = ship.get();
    const Ref<Referable> wider = ref;
    EXPECT_EQ(ref->hp, 3);
    EXPECT_EQ(wider, ship.get());
    ship.reset();
    EXPECT_FALSE(ref);
    EXPECT_FALSE(wider);
    EXPECT_EQ(ref, Ref<Ship>());
    try {
        (void)ref->hp;
        FAIL();
    } catch (const MissingReference& error) {
        EXPECT_NE(std::string(error.what()).find("Ship"), std::string::npos) << error.what();
    }
}

TEST(RefTest, DestroyedAndReusedAreTwoAnswers) {
    Ship ship;
    const Ref<Ship> ref = &ship;
    const Spawned<Ship> spawned = &ship;
    EXPECT_EQ(spawned->hp, 3);
    ship.GoBackToPool();
    EXPECT_TRUE(ref);
    EXPECT_FALSE(spawned);
    EXPECT_THROW((void)spawned->hp, MissingReference);
    EXPECT_TRUE(Spawned<Ship>(&ship));  // whoever takes it out again
}

}  // namespace
}  // namespace engine
