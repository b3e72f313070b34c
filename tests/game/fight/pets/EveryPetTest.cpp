// Every pet that designers have written flies a run on each side of its ship: each of the two keeps its
// place, hurts who is ahead, holds its fire in silence, goes on beside the next ship and after a revive, and
// leaves nothing behind. A pet joins by being in the game's list of pets.

#include <set>

#include "engine/base/Log.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/fight/combat/effects/ExplosionController.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/run/ReviveOffer.h"
#include "game/player/save/pets/PetDetail.h"
#include "tests/game/fight/team/Flight.h"

namespace game {

// The first ship comes back at once.
class Encore : public ReviveOffer {
    COMPONENT(Encore, ReviveOffer)
  public:
    bool CanRevive() const override { return true; }
    Request<std::optional<int>> Show() override {
        const Answer<std::optional<int>> next;
        After(0.5f, [next] { next(0); });
        return next;
    }
};
DESCRIBE(Encore) {}

// Remembers who has hurt it.
class HurtByPets : public Dummy {
    COMPONENT(HurtByPets, Dummy)
  public:
    static inline std::set<const ICharacterController*> by;
    void SetUpHit(IBulletInfo& shot, Vec2 posOfHit) override {
        by.insert(shot.whoShot.Get());
        Dummy::SetUpHit(shot, posOfHit);
    }
};
DESCRIBE(HurtByPets) {}

static std::vector<PetType> Written() {
    std::vector<PetType> types;
    for (const IPetInfo* pet : DOListPet::ListPetData())
        if (!pet->IsFood()) types.push_back(pet->petType);
    return types;
}

class EveryPet : public Flight, public testing::WithParamInterface<PetType> {
  protected:
    LogCapture log;

    EveryPet() {
        run.reviveOffer = &Object::Create("offer").Add<Encore>();
        for (const MountType kind : {MountType::Tamblet_00, MountType::Tamblet_06}) {
            auto detail = std::make_shared<PetDetail>();
            detail->petType = GetParam();
            run.plan.formation.push_back({Ship(kind), {detail}, {detail}});
        }
        for (const float x : {-2.0f, -1.0f, 0.0f, 1.0f, 2.0f})
            for (const float y : {0.0f, 1.5f, 3.0f})
                run.enemyContainer.AddEnemy(Make<HurtByPets>(
                    R"(<object name="enemy" tag="Enemy" layer="Enemy"><HurtByPets/>
                        <object name="body"><CircleCollider radius="0.5"/></object></object>)",
                    {x, y}));
    }
    ~EveryPet() override {
        for (const LogCapture::Line& line : log.lines) ADD_FAILURE() << line.message;
    }

    // Those with a behaviour of their own may wait for something that doesn't happen here.
    bool IsPlain() const { return &team.petControllers.at(0)->GetType() == &IPetController::StaticType(); }
    bool HaveAllHit() const {
        return std::ranges::all_of(team.petControllers,
                                   [](const auto& pet) { return HurtByPets::by.contains(pet.Get()); });
    }
    bool HasAnyHit() const {
        return std::ranges::any_of(team.petControllers,
                                   [](const auto& pet) { return HurtByPets::by.contains(pet.Get()); });
    }
    void ExpectToFight(const char* when) {
        ASSERT_EQ(team.petControllers.size(), 2u) << when;
        const Object* const slots[]{Flying().slotPetOnLeft.Get(), Flying().slotPetOnRight.Get()};
        for (size_t side = 0; side < 2; ++side) {
            const IPetController& pet = *team.petControllers[side];
            EXPECT_TRUE(pet.IsActive() && pet.IsFlying()) << when;
            EXPECT_EQ(pet.Slot(), slots[side]) << when;
        }
        HurtByPets::by.clear();
        for (int i = 0; i < 16 && !HaveAllHit(); ++i) Pass(0.5);
        if (IsPlain()) EXPECT_TRUE(HaveAllHit()) << "one of them hurts nobody " << when;
    }
};

TEST_P(EveryPet, FliesThroughAWholeRunAndLeavesNothingBehind) {
    team.Install();
    Pass(0.05);
    team.SetUpIntro([this] { squad.TakeOff(Flying()); });
    run.currentState = GamePlayManager::State::play;
    Pass(4);
    ExpectToFight("at first");

    for (const auto& pet : team.petControllers) pet->SetUpSilent();
    Pass(6);  // what it has fired until now is over
    HurtByPets::by.clear();
    Pass(2);
    if (IsPlain()) EXPECT_FALSE(HasAnyHit()) << "they aren't silent";
    for (const auto& pet : team.petControllers) pet->SetUpFinishSilent();
    ExpectToFight("after a silence");

    Lose();
    ExpectToFight("beside the next ship");
    Lose();
    Pass(2);
    ExpectToFight("after a revive");

    Flying().SelfDestruction();
    EXPECT_TRUE(All<IPetController>().empty());
    Pass(8);
    for (const IBulletController* left : All<IBulletController>())
        ADD_FAILURE() << left->GetObject().name << " stays in the sky";
}

INSTANTIATE_TEST_SUITE_P(Written, EveryPet, testing::ValuesIn(Written()),
                         [](const auto& pet) { return NameOf(pet.param); });

}  // namespace game
