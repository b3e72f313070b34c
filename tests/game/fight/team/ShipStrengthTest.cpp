// Nobody saves up for a ship and finds the first one better: at the same level, each does more to whoever is
// near in front of it.

#include "game/catalogue/Terms.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "tests/game/fight/guns/Punchbag.h"
#include "tests/game/fight/team/Flight.h"

namespace game {

class ShipStrength : public Flight {
  protected:
    // Its damage each second, with a gun of a middle level.
    double Of(MountType kind) {
        run.plan.formation = {{std::make_shared<MountDetail>(kind), {}, {}, {}}};
        team.Install();
        Pass(0.05);
        team.SetUpIntro([this] { squad.TakeOff(Flying()); });
        run.currentState = GamePlayManager::State::play;
        Pass(2);
        while (Flying().guns->ActiveLevel() < 3) Flying().GetItemGun(0, false);
        Punchbag& target = Punchbag::Hang(Flying().Position() + Vec2(0, 1.6f));
        Pass(2);
        target.takenFromShip = 0;
        constexpr double seconds = 10;
        Pass(seconds);
        return target.takenFromShip / seconds;
    }
};

class ShipToBuy : public ShipStrength, public testing::WithParamInterface<MountType> {};

TEST_P(ShipToBuy, IsStrongerThanTheFirstOne) {
    constexpr double ofFirst = 615;
    EXPECT_GT(Of(GetParam()), ofFirst);
}

TEST_F(ShipStrength, OfTheFirstOneIsWhatOthersAreMeasuredBy) {
    EXPECT_NEAR(Of(MountType::Tamblet_00), 615, 30);
}

INSTANTIATE_TEST_SUITE_P(Ships, ShipToBuy,
                         testing::Values(MountType::Tamblet_01, MountType::Tamblet_02, MountType::Tamblet_03,
                                         MountType::Tamblet_04, MountType::Tamblet_07, MountType::Tamblet_08,
                                         MountType::Tamblet_09, MountType::Ship_Bluetooth,
                                         MountType::TambletLegendary_06),
                         [](const auto& ship) { return NameOf(ship.param); });

}  // namespace game
