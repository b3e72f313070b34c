/*
 * Plays a team of ships through losses, revivals and the end of a run, in a world that moves only
 * when a test lets frames pass. A test usually sets up the run's plan, takes off, loses ships and
 * then looks at the run, the slow motion and the revive offer, which the shared fixture puts under
 * the test's control. Further fixtures add a dying boss or vary how the run ends by parameter. The
 * last two tests need no ship: they check how the list of partners is sorted and which foreign
 * data it accepts.
 */
#include "engine/scene/Pool.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/run/ReviveOffer.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/player/progress/events/EventInGameData.h"
#include "game/player/save/pets/PetDetail.h"
#include "tests/game/fight/team/Flight.h"

namespace game {

using State = IMountController::State;

// The test decides how often this offer can be made and when it is answered. Each showing moves
// one from left to shown, so with the default of 1 a second loss of the whole squad finds
// CanRevive() false.
struct Offer : ReviveOffer {
    COMPONENT(Offer, ReviveOffer)
  public:
    int left = 1, shown = 0;
    // Holds the answer that the squad waits for. Calling it replies, while resetting it drops the
    // question without a reply. It is empty until Show() has run, so a test must lose its ships
    // before it uses it.
    std::optional<Answer<std::optional<int>>> next;
    bool CanRevive() const override { return left > 0; }
    Request<std::optional<int>> Show() override {
        ++shown, --left;
        return next.emplace();
    }
};
DESCRIBE(Offer) {}

struct Squad : Flight {
    Offer& offer = Object::Create("offer").Add<Offer>();
    // The base has been constructed by now and offer is initialised before this body runs, so both
    // sides of the assignment exist.
    Squad() { run.reviveOffer = &offer; }
};

TEST_F(Squad, SendsTheNextShipAndOffersMoreOnceAllAreLost) {
    std::vector<int> lives;
    // Added before the take-off, so the first number heard is the full 3. Each loss then adds one
    // less, down to 0.
    run.callbackManager.onLivesChanged.Add([&](int left) { lives.push_back(left); });
    TakeOff(3);
    float slowest = 1;
    // The two ships that follow the first, in the order in which the squad must send them.
    for (const MountType next : {MountType::Tamblet_06, MountType::Tamblet_05}) {
        Flying().SetUpHitByEnemy();
        // The time scale is sampled after each single frame, so even a brief slow motion between
        // two ships would pull slowest below 1.
        for (int i = 0; i < 300; ++i, slowest = std::min(slowest, world.time.scale)) world.Frame(false);
        EXPECT_EQ(Flying().mountDetail->mountType, next);
        EXPECT_EQ(Flying().currentState, State::fly);
        EXPECT_EQ(Flying().guns->Active()->state, IGunController::State::shot);
    }
    EXPECT_EQ(slowest, 1);
    EXPECT_EQ(offer.shown, 0);

    Flying().SetUpHitByEnemy();
    // Long enough for the slow motion to have begun, and short enough that it hasn't ended yet.
    // During it the team has no ship at all.
    Pass(0.1);
    EXPECT_LT(world.time.scale, 0.5f);
    EXPECT_EQ(team.GetMount(), nullptr);
    Pass(2);
    EXPECT_EQ(world.time.scale, 1);
    EXPECT_EQ(offer.shown, 1);
    // The offer has been shown but not answered, and the run must stay open for as long as that
    // lasts.
    EXPECT_FALSE(run.IsEnding());
    EXPECT_EQ(lives, (std::vector{3, 2, 1, 0}));
}

TEST_F(Squad, AShipThatComesBackIsAsGoodAsBefore) {
    TakeOff(2);
    IMountController& first = Flying();
    int silenced = 0;
    first.myCallbackManager.onBeginSilent.Add([&] { ++silenced; });
    // The gun is raised before its damage and level are noted, so a revival that set it back to
    // its beginnings would show up in the comparisons below.
    for (int i = 0; i < 3; ++i) first.GetItemPowerUp(PowerUpController::TypePowerUp::TeamLevelUp);
    for (int i = 0; i < 3; ++i) first.GetItemGun(1, false);
    // A reference and not a copy: the test later compares addresses to see that the very same gun
    // is active again.
    const IGunController& gun = *first.guns->Active();
    const float damage = gun.Basic(GunValue::damage);
    const int level = gun.currentLevel;
    // Taken after the damage was noted, since this effect lasts only for a time and has to end
    // with the loss of the ship.
    first.GetItemPowerUp(PowerUpController::TypePowerUp::DualGun);
    Lose();
    EXPECT_EQ(first.states->TimeLeftOfDualGun(), 0);
    // The second of two ships goes, which shows the offer and fills offer.next. Only then may it
    // be called, and the reply 0 brings back the first ship.
    Lose();
    (*offer.next)(0);
    Pass(5);
    EXPECT_EQ(&Flying(), &first);
    EXPECT_EQ(squad.totalHp, 1);
    EXPECT_EQ(first.guns->Active(), &gun);
    EXPECT_EQ(gun.Basic(GunValue::damage), damage);
    EXPECT_EQ(gun.currentLevel, level);
    EXPECT_EQ(gun.state, IGunController::State::shot);
    // The listener was added before the ship was lost. A count of exactly 1 shows that it is still
    // attached after the revival, and not twice.
    first.SetUpSilent();
    EXPECT_EQ(silenced, 1);
    EXPECT_FALSE(first.guns->Active()->canShot);
    Lose();  // nobody is left and no offer either
    EXPECT_TRUE(run.IsEnding());
    EXPECT_FALSE(run.hasWon);
}

TEST_F(Squad, IsOverWhenNobodyAnswersTheOffer) {
    TakeOff();
    Lose();
    EXPECT_FALSE(run.IsEnding());
    // Destroying the answer without calling it has to count as a refusal, or the run would wait
    // for ever.
    offer.next.reset();  // its panel broke down
    Pass(0.1);
    EXPECT_TRUE(run.IsEnding());
    EXPECT_FALSE(run.hasWon);
}

TEST_F(Squad, IsLeftAloneOnceTheRunHasEnded) {
    TakeOff();
    Flying().SetUpHitByEnemy();
    // The loss is still being played out when the run is won in the next step.
    Pass(0.1);
    run.SetUpEndGame(true);  // its last shots have won
    // Well past the moment at which an offer would appear: in the first test it is there 2.1
    // seconds after the last hit.
    Pass(3);
    EXPECT_EQ(offer.shown, 0);

    squad.ReviveOnSquad(0);
    Pass(5);
    IMountController& ship = Flying();
    // Both ways of dying are tried on the revived ship. Neither may take effect or turn the
    // victory into a defeat after the run has ended.
    ship.SetUpDie();
    ship.ForceToDie(true);
    EXPECT_EQ(ship.currentState, State::fly);
    EXPECT_TRUE(run.hasWon);
}

// ---- who has felled a map's boss has won it

struct LastStage : GamePlayModeInfo {
    // True for whichever map is asked about, so felling the boss is enough to finish the run.
    bool CanFinishMap(int) const override { return true; }
};

// Sets the scene for a boss that dies at about the same time as the last ship. A test calls Fell()
// when the boss begins to die and GoOn() when it is gone, and what happens to the ship before,
// between or after these calls must not cost the victory.
struct SquadAtItsLastBoss : Squad {
    SquadAtItsLastBoss() {
        auto rules = std::make_shared<LastStage>();
        // In seconds. The partner test below lets more time than this pass while the boss is
        // dying.
        rules->timePartnerActive = 2;
        run.plan.rules = rules;
    }
    // The wave state and the flag together describe a boss that is falling but not yet gone.
    // GoOn() takes both back.
    void Fell() {
        waves.SetState(WaveManager::State::CreateWaveBoss);
        run.isBossDying = true;
    }
    // What the director does once it is gone.
    void GoOn() {
        waves.SetState(WaveManager::State::ChangeStage);
        run.isBossDying = false;
        // A second without the boss shows that no loss held back earlier now ends the run. Only
        // the explicit victory below may do that.
        Pass(1);
        EXPECT_FALSE(run.IsEnding());
        run.SetUpEndGame(true);
        Pass(1);
        EXPECT_TRUE(run.hasWon);
        EXPECT_EQ(offer.shown, 0);
    }

  private:
    // Private, so the tests can move the waves only through Fell() and GoOn(), which keep the
    // state and the flag in step.
    WaveManager& waves = Object::Create("waves").Add<WaveManager>();
};

TEST_F(SquadAtItsLastBoss, LosesNobodyWhileItFalls) {
    TakeOff();
    Fell();
    // Comes after Fell(), so the boss is already dying. Neither the missing health nor the call to
    // die may bring the ship down.
    Flying().hp = 0;  // burned down in the same moment
    Flying().SetUpDie();
    Pass(2);
    EXPECT_EQ(Flying().currentState, State::fly);
    GoOn();
}

TEST_F(SquadAtItsLastBoss, KeepsItsPartnerWhileItFalls) {
    auto partner = std::make_shared<PartnerInfo>();
    partner->mountDetail = Ship(MountType::Tamblet_05);
    TakeOff();
    squad.partnerInfo = partner;
    Flying().SetUpHitByEnemy();
    // Waits until the partner has arrived and really flies. The limit of 600 frames makes a
    // partner who never comes fail the test instead of hanging it.
    for (int i = 0; i < 600 && !(Flying().isPartner && Flying().currentState == State::fly); ++i)
        world.Frame(false);
    Fell();
    // Twice the 2 seconds a partner is given, so this one would have left if its time ran on while
    // the boss falls.
    Pass(4);
    EXPECT_EQ(Flying().currentState, State::fly);
    GoOn();
}

// The parameter is the number of offers left. With 0 the loss would end the run and with 1 it
// would show the offer, and the falling boss has to prevent both.
struct SquadWithLastShots : SquadAtItsLastBoss, testing::WithParamInterface<int> {};

TEST_P(SquadWithLastShots, WinsIfTheyFellIt) {
    offer.left = GetParam();
    TakeOff();
    Flying().SetUpHitByEnemy();
    // Here the ship is lost first and the boss falls 0.05 seconds later, the reverse of the tests
    // above.
    Pass(0.05);
    Fell();
    Pass(2);
    GoOn();
}
INSTANTIATE_TEST_SUITE_P(Offers, SquadWithLastShots, testing::Values(0, 1));

// One way for a dungeon run to end, with the outcome expected of it. A score of 250 wins when the
// ship is lost but not when the player quits, and 50 stays below the first threshold of 100.
struct DungeonEnd {
    int score;
    bool byQuit, isWon;
};
struct SquadInADungeon : Squad, testing::WithParamInterface<DungeonEnd> {};

TEST_P(SquadInADungeon, WinsWithAStar) {
    run.plan.starChallenge = {100, 200, 300};
    TakeOff();
    // Has to be set before the ship dies, because the outcome is judged by the score reached by
    // then.
    run.collectionInfo.SetScore(GetParam().score);
    Flying().ForceToDie(GetParam().byQuit);
    Pass(2);
    EXPECT_TRUE(run.IsEnding());
    EXPECT_EQ(run.hasWon, GetParam().isWon);
}
INSTANTIATE_TEST_SUITE_P(Ends, SquadInADungeon,
                         testing::Values(DungeonEnd{250, false, true}, DungeonEnd{50, false, false},
                                         DungeonEnd{250, true, false}));

TEST_F(Squad, ItsCompassSwings) {
    std::vector<float> angles;
    team.AsyncCompass().Add([&](float angle) { angles.push_back(angle); });
    // Asked for again before any time has passed. The listener must still see a single swing that
    // moves by one degree per step.
    team.AsyncCompass();
    Pass(2);
    // The last index read below is 74, so the test stops here if there are fewer. The needle
    // climbs from 1 to 15 at index 14, falls through 30 steps to -15 at index 44 and is back at 15
    // after 30 more.
    ASSERT_GE(angles.size(), 75u);
    EXPECT_EQ(angles[0], 1);
    EXPECT_EQ(angles[14], 15);
    EXPECT_EQ(angles[15], 14);
    EXPECT_EQ(angles[44], -15);
    EXPECT_EQ(angles[74], 15);
}

TEST_F(Squad, CallsAPartnerOnceForAWhile) {
    offer.left = 0;
    auto rules = std::make_shared<GamePlayModeInfo>();
    rules->timePartnerActive = 2;
    run.plan.rules = rules;
    auto events = std::make_shared<EventInGameData>();
    // Half as much again on top of the 2 seconds from the rules, which makes 3. One second after
    // the partner has arrived, about 2 must therefore be left.
    events->percentTimePartnerActiveBonus = 50;
    run.plan.event = events;
    auto partner = std::make_shared<PartnerInfo>();
    partner->mountDetail = Ship(MountType::Tamblet_05);
    TakeOff();
    squad.partnerInfo = partner;
    // No remaining time is negative, so this value would reveal that the callback was never
    // called.
    float left = -1;
    run.callbackManager.onPartnerTime.Add([&](float seconds) { left = seconds; });

    Flying().SetUpHitByEnemy();
    for (int i = 0; i < 600 && !(Flying().isPartner && Flying().currentState == State::fly); ++i)
        world.Frame(false);
    ASSERT_TRUE(Flying().isPartner);
    EXPECT_EQ(run.currentSubState, GamePlayManager::SubState::none);
    Pass(1);
    EXPECT_NEAR(left, 2, 0.1);
    EXPECT_TRUE(Flying().IsActive());
    // More than the 2 seconds that remain. The partner's time runs out and, as there is no offer
    // and no second call for a partner, the run ends.
    Pass(4);
    EXPECT_EQ(left, 0);
    EXPECT_TRUE(run.IsEnding());
}

TEST_F(Squad, DoesNotWaitInSlowMotionForAVictorySceneWithoutAShip) {
    offer.left = 0;
    run.plan.mode = GamePlayMode::ShipDungeon;
    run.plan.starChallenge = {100};
    TakeOff();
    // Exactly the only threshold, which already counts as reached.
    run.collectionInfo.SetScore(100);
    Flying().SetUpHitByEnemy();
    // Counted in frames and not in seconds, so the wait has a fixed length however slowly the
    // world's time goes.
    for (int i = 0; i < 60; ++i) world.Frame(false);
    EXPECT_TRUE(run.hasWon);
    EXPECT_EQ(run.currentState, GamePlayManager::State::endgame);
}

// The parameter tells whether the run has a revive offer at all. Even where it has one, none is
// left to be made.
struct SquadWithNobodyLeft : Squad, testing::WithParamInterface<bool> {};

TEST_P(SquadWithNobodyLeft, EndsTheRunInSlowMotionWhereMoreCouldHaveBeenOffered) {
    offer.left = 0;
    // Takes back what the fixture's constructor has set.
    if (!GetParam()) run.reviveOffer = {};
    TakeOff();
    Flying().SetUpHitByEnemy();
    // Checked before any frame has passed: without an offer the run is ending at once, and with
    // one it first goes through the slow motion.
    EXPECT_EQ(run.IsEnding(), !GetParam());
    Pass(0.1);
    EXPECT_EQ(world.time.scale < 0.5f, GetParam());
    Pass(0.3);
    EXPECT_TRUE(run.IsEnding());
    const TemplateRef lost = Template::Load("ships/lost/narwhal");
    const Pool& ends = Pool::Named(PoolName::explosion);
    // Those that exist less those that lie idle are in use, so exactly one wreck is on show.
    EXPECT_EQ(ends.Count(lost) - ends.IdleCount(lost), 1u) << "its end is seen";
}
INSTANTIATE_TEST_SUITE_P(Offers, SquadWithNobodyLeft, testing::Bool());

TEST_F(Squad, OfANewPlayerGetsTwoPetsOnTheWay) {
    TakeOff();
    IPetController* pets[2];
    for (auto& pet : pets) {
        pet = &Make<IPetController>(R"(<object name='pet'><IPetController/><object name='gun'>
            <GunNormalController><values atkSpeed='1'><gunsLevelDetail damage='1'/></values></GunNormalController>
            </object></object>)",
                                    {0, 4});
        pet->GetObject().SetActive(false);
        pet->petDetail = std::make_shared<PetDetail>();
        // Comparing addresses tells the first element from the second, so the two pets get
        // different types.
        pet->petDetail->petType = &pet == pets ? PetType::Pet_00 : static_cast<PetType>(3);
    }
    team.AddPetInTutorial(*pets[0], *pets[1]);
    // The ship moves away after the pets were added, so they pass only if they keep following its
    // slots.
    Flying().SetPosition({1, -1});
    Pass(1);
    ASSERT_EQ(team.petControllers.size(), 2u);
    const Object* const slots[]{Flying().slotPetOnLeft.Get(), Flying().slotPetOnRight.Get()};
    for (int side = 0; side < 2; ++side) {
        EXPECT_TRUE(pets[side]->IsActive());
        EXPECT_LT(Distance(pets[side]->Position(), slots[side]->Position()), 0.05f);
        EXPECT_EQ(pets[side]->petDetail->passiveSkills.size(), 5u);
        pets[side]->InstallGun();
        // The damage has to come from the catalogue's values for the pet's type and not from the
        // damage of 1 in the text above.
        const IPetInfo& given = *DOListPet::GetPetInfo(side == 0 ? PetType::Pet_00 : static_cast<PetType>(3));
        EXPECT_FLOAT_EQ(pets[side]->GetObject().FindBelow<IGunController>()->Basic(GunValue::damage),
                        given.mainStat.GetValue(side == 0 ? 1 : 5, 30))
            << "as strong as those that are given";
    }
    Flying().SetUpHitByEnemy();
    Pass(1);
    for (const IPetController* pet : pets)
        EXPECT_LT(pet->Position().y, BattleArea().min.y) << "they leave with their ship";
}

TEST_F(Squad, OfANewPlayerIsHelpedBackOnItsWay) {
    TakeOff();
    // The offer could still be made once, yet it must not be shown, since this help comes in its
    // place.
    run.plan.letsMrDovraHelpToRevive = true;
    Flying().SetUpHitByEnemy();
    Pass(6);
    EXPECT_EQ(Flying().currentState, State::fly);
    EXPECT_EQ(squad.totalHp, 1);
    EXPECT_EQ(offer.shown, 0);
}

TEST(Partners, TheUsableAndStrongComeFirst) {
    World world;
    ListPartnerInfo& list = ListPartnerInfo::Current();
    const auto add = [&](const char* name, bool canUse, int evolution, int level) {
        auto partner = std::make_shared<PartnerInfo>();
        partner->myName = name;
        partner->canUseInGame = canUse;
        partner->mountDetail = std::make_shared<MountDetail>();
        partner->mountDetail->levelEvolution = evolution;
        partner->mountDetail->level = level;
        list.partnersInfo.push_back(partner);
    };
    add("unusable", false, 5, 60);
    add("grown", true, 2, 40);
    add("evolved", true, 4, 1);
    // Called twice on purpose: the list below must contain this partner only once.
    list.InitMasterDovra(true);
    list.InitMasterDovra(true);
    list.SortListPartnerAgain();
    std::string order;
    for (const auto& partner : list.partnersInfo)
        order += (partner->playerID.empty() ? partner->myName : partner->playerID) + " ";
    // Being usable counts before strength, so the one with evolution 5 and level 60 comes last.
    // Evolution counts before level, which puts 4 with level 1 ahead of 2 with level 40.
    EXPECT_EQ(order, "evolved dovra grown unusable ");
}

TEST(Partners, AreBelievedOnlyWhatIsPossible) {
    World world;
    ListPartnerInfo& list = ListPartnerInfo::Current();
    const auto team = [](const char* player, const char* ship, const char* pet = "") {
        return FriendTeam{
            .playerId = player, .canRequestHelp = true, .tambletDetail = ship, .leftPetDetail = pet};
    };
    // Each number is out of range. The partner is still accepted, but evolution 77 becomes 5, the
    // level is cut to the highest possible, and no skill may exceed its own limit.
    const char* strong =
        R"({"mountType":6,"level":99999,"levelEvolution":77,"levelSkills":[500,-3]})";  // Tamblet_05
    list.Init(
        {team("me", strong), team("nobody", ""), team("unknown", R"({"mountType":4711})"),
         team("broken", "{\"mountType\":"), team("wrong", R"({"mountType":"<all>"})"),
         team(
             "strong", strong,
             R"({"petType":1,"level":-5,"levelEvolution":9,"passiveSkills":[{"type":99999,"level":1},{"type":7,"level":9999}]})"),
         team("plain", R"({"mountType":1,"level":3,"levelEvolution":1})", R"({"petType":777})")},
        "me", false);
    // Only "strong" and "plain" remain. Among those dropped are the player's own entry, a ship of
    // unknown type, text that breaks off and a type that isn't a number.
    ASSERT_EQ(list.partnersInfo.size(), 2u);
    const PartnerInfo &first = *list.partnersInfo[0], &second = *list.partnersInfo[1];
    EXPECT_EQ(first.playerID, "strong");
    EXPECT_EQ(first.mountDetail->levelEvolution, 5);
    EXPECT_EQ(first.mountDetail->level, first.mountDetail->LevelMax());
    for (const PassiveSkillDetail& skill : first.mountDetail->passiveSkills)
        EXPECT_LE(skill.level, skill.levelMax);
    ASSERT_TRUE(first.petOnLeftDetail);
    EXPECT_EQ(first.petOnLeftDetail->level, 1);
    // The skill of unknown type 99999 is dropped, while the known one stays with its level cut to
    // the maximum.
    ASSERT_EQ(first.petOnLeftDetail->passiveSkills.size(), 1u);
    EXPECT_EQ(first.petOnLeftDetail->passiveSkills[0].level,
              first.petOnLeftDetail->passiveSkills[0].levelMax);
    EXPECT_EQ(second.playerID, "plain");
    EXPECT_EQ(second.mountDetail->level, 3);
    // An unknown pet costs the partner only the pet, not the place in the list.
    EXPECT_FALSE(second.petOnLeftDetail);

    list.Init({}, "me", true);
    EXPECT_EQ(list.partnersInfo.size(), 2u) << "a passing board doesn't replace a full one";
    // Once the list is empty, the same kind of call that was ignored above does fill it.
    list.ClearList();
    list.Init({team("plain", strong)}, "me", true);
    EXPECT_EQ(list.partnersInfo.size(), 1u);
}

}  // namespace game
