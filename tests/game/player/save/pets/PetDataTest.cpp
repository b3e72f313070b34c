/*
 * Checks the life of the player's pets: how they learn, evolve, change skills, are sold, summoned,
 * sent to squads and brought in from an account or an older save. Most operations return a Request
 * whose answer carries a status. They verify everything first, then change the save, and only then
 * tell listeners, so a refusal leaves no trace and a listener sees the finished result. The
 * service behind them can be replaced in WebserviceHelper, which lets tests answer late or with
 * nonsense. Squads, the treasure hunt, the book of known kinds, missions and achievements are
 * watched along the way.
 */
#include "game/player/net/replies/GrowthReplies.h"
#include "game/player/save/pets/PetData.h"

#include <functional>
#include <map>
#include <set>

#include "engine/base/Format.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/progress/AchievementInfomation.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/WSPetData.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/progress/missions/AchievementData.h"
#include "game/player/save/pets/KinnadexData.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

// Counts how often it is notified, so that a test can tell a refused change from a real one.
class SquadScreen : public Component {
    COMPONENT(SquadScreen, Component)

  public:
    void Refresh() { ++heard; }
    int heard = 0;
};
DESCRIBE(SquadScreen) {}

// A pet with three skills that may evolve, and two of its kind that it could have.
class PetDataTest : public ProfileTest {
  protected:
    using Pet = PetData::Pet;
    // Refers to the object inside the save. Begin assigns a fresh value to that object, so the
    // reference stays good from case to case.
    PetData& pets = *Save().petData;
    Pet pet, first, second;
    // The pets to be sacrificed. The tests change this list to provoke refusals.
    Pets given;
    std::vector<AchievementValueType> achieved;

    PetDataTest() {
        // Added once here and not in Begin, which runs many times within a test and would make
        // each achievement count several times.
        ProgressReports::Current().onAchievementValue.Add(
            [this](AchievementValueType type, int) { achieved.push_back(type); });
        Begin();
    }
    // Puts back the state each case starts from: a pet at evolution 2 and level 20, two others of
    // its kind and evolution to give away, and 100,000 of gold and diamonds. The pets are new
    // objects each time, so anything that names them, such as given, must be filled after this
    // call.
    void Begin() {
        pets = PetData();
        for (Pet* each : {&pet, &first, &second}) *each = pets.AddNewPet(PetType::Pet_00, 2);
        for (const auto skill :
             {PassiveSkillType::SteadyAim, PassiveSkillType::FirstTouch, PassiveSkillType::Berserk})
            pet->AddNewPassiveSkill(skill);
        // The highest level at evolution 2. In these tests the cap grows by ten with each
        // evolution, as 50 at evolution 5, and a pet must reach it to evolve.
        pet->level = 20;
        given = {first, second};
        Player().gold = Player().diamond = 100'000;
        // Cleared after the pets are added, because meeting a new kind reports an achievement too.
        achieved.clear();
        // The hunt keeps its list outside PetData, so the fresh value above doesn't empty it.
        Save().treasureHuntV2Data->participatedDronesList.clear();
    }
    void SendAway(const PetDetail& who) {
        Save().treasureHuntV2Data->AddDronesToParticipatingList({LightweightDroneInfo(who)});
    }
    // Gives all skills the same level, reaching past the rules and prices of an upgrade.
    void Learn(int level) {
        for (PassiveSkillDetail& skill : pet->passiveSkills) skill.level = level;
    }
};

template <class Result>
std::string StatusOf(const Request<Result>& request) {
    // Takes the answer at once, so the request must have been answered by then. The name of the
    // status is compared because each operation has its own status type, and one table can then
    // hold them all.
    return NameOf(request.TakeAnswer().status);
}

TEST_F(PetDataTest, ARefusalTellsWhyAndTakesNothing) {
    std::vector<size_t> skills{0, 2};
    // The lambdas hold given, skills and the pets by reference, so they use what the spoiling step
    // has left, not what was there when they were made.
    const auto level = [&] { return StatusOf(pets.Leveling(pet, given)); };
    const auto evolve = [&] { return StatusOf(pets.Evolve(pet, given)); };
    const auto upgrade = [&] { return StatusOf(pets.UpgradePassiveSkill(pet, skills.at(0), given)); };
    const auto reroll = [&] { return StatusOf(pets.RerollPassiveSkill(pet, skills, given)); };
    const auto sell = [&] { return StatusOf(pets.Sell(pet)); };

    // Ways to spoil the state before an attempt; nothing is for cases that are refused as they
    // stand.
    const std::function<void()> nothing = [] {}, poor = [&] { Player().gold = Player().diamond = 0; },
                                none = [&] { given.clear(); }, locked = [&] { first->isLocked = true; },
                                flies = [&] { pets.SetCurrentPetOnRight(first.get()); },
                                itself = [&] { given[0] = pet; }, twice = [&] { given[1] = given[0]; },
                                gone = [&] { pets.RemovePet(first); },
                                other = [&] { first->petType = PetType(2); };
    // Each row holds the expected status, the attempt and what spoils it. Unspoiled, Leveling
    // refuses because the pet is at 20 and has to evolve first. Evolving from 2 takes two
    // different pets: one alone, the pet itself, the same one twice or one already removed won't
    // do. At evolution 6 and level 60 there is nothing further, so both ways are closed.
    const struct {
        const char* status;
        std::function<std::string()> tried;
        std::function<void()> spoil;
    } cases[] = {
        {"CanEvolve", level, nothing},
        {"Unknown", level, [&] { pet->level = 60, pet->levelEvolution = 6; }},
        {"NotEnoughPetSacrifice", evolve, none},
        {"NotEnoughPetSacrifice", evolve, [&] { given.pop_back(); }},
        {"NotEnoughPetSacrifice", evolve, itself},
        {"NotEnoughPetSacrifice", evolve, twice},
        {"NotEnoughPetSacrifice", evolve, gone},
        {"NotEnoughGold", evolve, poor},
        {"PetSacrificeIsBeingLocked", evolve, locked},
        {"PetSacrificeIsBeingEquipped", evolve, flies},
        {"PetSacrificeIsBeingEquipped", evolve, [&] { SendAway(*first); }},
        {"PetIsAway", sell, [&] { SendAway(*pet); }},
        {"PetSacrificeIsNotEqualLevelEvolution", evolve, [&] { second->levelEvolution = 1; }},
        {"CanNotEvolve", evolve, [&] { pet->level = 19; }},
        {"CanNotEvolve", evolve, [&] { pet->levelEvolution = 6; }},
        {"NotEnoughPetSacrifice", upgrade, nothing},  // one is enough, and two are too many
        {"PassiveSkillIsNull", upgrade, [&] { pet->passiveSkills.clear(); }},
        {"IndexSkillIsWrong", upgrade, [&] { skills = {3}; }},
        {"IndexSkillIsNotUnlocked", upgrade, [&] { pet->passiveSkills[0].unLocked = false; }},
        {"IndexSkillIsMax", upgrade, [&] { Learn(pet->passiveSkills[0].levelMax); }},
        {"PassiveSkillIsNull", reroll, [&] { pet->passiveSkills.clear(); }},
        {"IndexSkillIsWrong", reroll, [&] { skills = {}; }},
        {"IndexSkillIsWrong", reroll, [&] { skills = {1, 1}; }},
        {"IndexSkillIsWrong", reroll, [&] { skills = {0, 3}; }},
        {"NotEnoughPetSacrifice", reroll, none},
        {"NotEnoughPetSacrifice", reroll, itself},
        {"NotEnoughDiamond", reroll, poor},
        {"PetSacrificeIsBeingLocked", reroll, locked},
        {"PetSacrificeIsBeingEquipped", reroll, flies},
        {"PetSacrificeIsNotSameType", reroll, other},
        {"PetIsBeingLocked", sell, [&] { pet->isLocked = true; }},
        {"Unknown", sell, [&] { pets.RemovePet(pet); }},
    };
    // What a young pet, or a skill, is refused beside that.
    const std::pair<const char*, std::function<void()>> ofOne[] = {
        {"NotEnoughPetSacrifice", none},       {"NotEnoughPetSacrifice", itself},
        {"NotEnoughPetSacrifice", gone},       {"NotEnoughGold", poor},
        {"PetSacrificeIsBeingLocked", locked}, {"PetSacrificeIsBeingEquipped", flies},
    };
    // The save is written down after spoiling and before the attempt, so only what the attempt
    // itself changes would show. It must change nothing and report no achievement.
    const auto refuses = [&](const auto& tried, const auto& spoil, const char* status) {
        spoil();
        const std::string before = Save().GenerateDataJsonString();
        EXPECT_EQ(tried(), status);
        EXPECT_EQ(Save().GenerateDataJsonString(), before) << status;
        EXPECT_TRUE(achieved.empty()) << status;
    };
    for (const auto& [status, tried, spoil] : cases) {
        Begin();
        // Begin doesn't touch this list, and some rows replace it.
        skills = {0, 2};
        refuses(tried, spoil, status);
    }
    skills = {0};
    // The same six refusals are tried on Leveling and on an upgrade, each with a single pet to
    // give.
    for (const auto& [status, spoil] : ofOne)
        for (const std::function<std::string()>& tried :
             {std::function<std::string()>(level), std::function<std::string()>(upgrade)}) {
            Begin();
            // Below the cap of 20, or Leveling would answer CanEvolve before it looked at the
            // given pet.
            pet->level = 3;
            given = {first};
            refuses(tried, spoil, status);
        }
    Begin();
    given = {first};
    // Tried on the upgrade alone, since Leveling also takes pets of other types, as PetFoodExp in
    // the next test.
    refuses(upgrade, other, "PetSacrificeIsNotSameType");
}

TEST_F(PetDataTest, OthersTeachAPetUntilItMustEvolve) {
    first->level = 15;
    // What a pet is worth to others. The gold asked later is a tenth of it: 1,450 for this one and
    // 900 for the food.
    EXPECT_EQ(PetDetail::CalculateExpLeveling({first}), 14'500);
    second->petType = PetType::PetFoodExp;
    second->level = 10;
    EXPECT_EQ(PetDetail::CalculateExpLeveling({second}), 9'000);

    pet->level = 5;
    // Each step from level 5 to 10 costs 200 times the level, and six of them use up the 9,000
    // exactly, so level 11 is reached with no experience left over.
    EXPECT_EQ(pets.Leveling(pet, {second}).TakeAnswer().newLevel, 11);  // 1000 + 1200 + ... + 2000
    EXPECT_EQ(pet->level, 11);
    EXPECT_EQ(pet->exp, 0);
    // 900 gold for 9,000 experience.
    EXPECT_EQ(Player().gold, 99'100);
    EXPECT_EQ(pets.listPetDetail, (Pets{pet, first}));

    // One level below the cap: the pet stops at 20, and experience beyond that is lost, not kept
    // for after evolving.
    pet->level = 19;
    EXPECT_EQ(pets.Leveling(pet, {first}).TakeAnswer().goldNeedToLeveling, 1'450)
        << "also for what it can't learn any more";
    EXPECT_EQ(pet->level, 20);
    EXPECT_EQ(pet->exp, 0);
}

TEST_F(PetDataTest, EvolvingBeginsAnewWithOneMoreSkill) {
    // Those given must have the same evolution as the pet, so first is raised too; four are needed
    // at this height.
    pet->levelEvolution = first->levelEvolution = 4;
    pet->level = 40;
    given = {first};
    while (given.size() < 4) given.push_back(pets.AddNewPet(PetType::Pet_00, 4));
    const EvolvePetResult evolved = pets.Evolve(pet, given).TakeAnswer();
    // The cap rises from 40 to 50, while the pet itself goes back to level 1.
    EXPECT_EQ(evolved.newLevelCap, 50);
    EXPECT_EQ(pet->levelEvolution, 5);
    EXPECT_EQ(pet->level, 1);
    EXPECT_EQ(Player().gold, 88'000);
    // The four given are gone; second wasn't among them and stays.
    EXPECT_EQ(pets.listPetDetail, (Pets{pet, second}));
    ASSERT_EQ(evolved.listPassiveSkillUnlocked.size(), 1u);
    ASSERT_EQ(pet->passiveSkills.size(), 4u);
    // The new skill is put at the end, and the answer must name the same one the pet received.
    EXPECT_EQ(pet->passiveSkills[3].myType, evolved.listPassiveSkillUnlocked[0].myType);
    EXPECT_EQ(achieved, std::vector{AchievementValueType::Pet5Stars});
}

TEST_F(PetDataTest, MissionsHearOfWhateverIsDoneForPets) {
    using enum MissionValueType;
    // Adds up the reported amounts by kind, so a report that comes twice shows as a larger number.
    std::map<MissionValueType, int> heard;
    ProgressReports::Current().onMissionValue.Add(
        [&](MissionValueType type, int more) { heard[type] += more; });
    pets.SetPetOnLeftSlot(pet, 1);
    // Evolving has to come before Leveling: the pet stands at its cap, and only the return to
    // level 1 lets it learn again.
    pets.Evolve(pet, given);
    pets.Leveling(pet, {pets.AddNewPet(PetType::Pet_00), pets.AddNewPet(PetType::Pet_00)});
    pets.UpgradePassiveSkill(pet, 0, {pets.AddNewPet(PetType::Pet_00)});
    // The answers above aren't looked at, but a refused step would leave its mission out of the
    // map, and a needless report would add one. Five pets are given away in all, yet FeedPet
    // stands at 2, so not each use of a pet counts as feeding.
    EXPECT_EQ(heard,
              (std::map<MissionValueType, int>{
                  {FeedPet, 2}, {EvolvePet, 1}, {UpgradeSkillPet, 1}, {EquipPet, 1}, {LevelUpPet, 1}}));
}

TEST_F(PetDataTest, ASkillGrowsByAPetOfTheSameKind) {
    // Two skills are at 5 and the last at 4, so this single upgrade completes them all and earns
    // PetMaxSkill.
    Learn(4);
    pet->passiveSkills[0].level = pet->passiveSkills[1].level = 5;
    // This food is accepted by any upgrade in place of a pet of the same type.
    second->petType = PetType::PetFoodSkill;
    EXPECT_EQ(pets.UpgradePassiveSkill(pet, 2, {second}).TakeAnswer().newLevel, 5);
    EXPECT_EQ(pet->passiveSkills[2].level, 5);
    // The step from 4 to 5 costs 27,000.
    EXPECT_EQ(Player().gold, 73'000);
    EXPECT_EQ(pets.listPetDetail, (Pets{pet, first}));
    EXPECT_EQ(achieved, std::vector{AchievementValueType::PetMaxSkill});
}

TEST_F(PetDataTest, OtherSkillsComeWhereTheOldOnesWere) {
    // A copy, since the reroll changes the skills in place.
    const auto known = pet->passiveSkills;
    Learn(3);
    // The places needn't be in order. Place 1 isn't named and must keep both its type and its
    // level 3.
    EXPECT_EQ(StatusOf(pets.RerollPassiveSkill(pet, {2, 0}, {first})), "Successful");
    EXPECT_EQ(Player().diamond, 99'900);
    EXPECT_EQ(pet->passiveSkills[1].myType, known[1].myType);
    EXPECT_EQ(pet->passiveSkills[1].level, 3);
    std::set<PassiveSkillType> now;
    for (const PassiveSkillDetail& skill : pet->passiveSkills) now.insert(skill.myType);
    // The new skills may repeat neither each other nor the one that stayed.
    EXPECT_EQ(now.size(), 3u) << "none of them twice";
    for (const size_t changed : {0, 2}) {
        EXPECT_NE(pet->passiveSkills[changed].myType, known[changed].myType);
        EXPECT_EQ(pet->passiveSkills[changed].level, 1);
    }

    // Whatever the service says: before anything is taken, it must make sense.
    using Reply = WSRerollPassiveSkillPetResponse;
    // The first reply names one skill for two places, the second a type that doesn't exist.
    for (const Reply& reply :
         {Reply{.listPassiveSkillAfterRerolling = {PassiveSkillType::EagleEyes}},
          Reply{.listPassiveSkillAfterRerolling = {PassiveSkillType::EagleEyes, PassiveSkillType(12345)}}}) {
        // The lambda refers to the reply of this turn, so the request must be answered before the
        // turn ends.
        WebserviceHelper::Current().rerollPassiveSkillPet = [&](const auto&...) { return WSReply(reply); };
        const std::string before = Save().GenerateDataJsonString();
        // The same pet can be offered in both turns, because a failed reroll doesn't take it.
        EXPECT_EQ(StatusOf(pets.RerollPassiveSkill(pet, {0, 1}, {second})), "ErrorFromServer");
        EXPECT_EQ(Save().GenerateDataJsonString(), before);
    }
}

TEST_F(PetDataTest, WhoChangesSkillsNeverGetsTheSameOnesBack) {
    // The pet learns the whole pool, so no unknown skill is left and the five changed places can
    // only trade among themselves. That is the hardest case: an ordinary shuffle could leave a
    // skill where it was.
    for (const PassiveSkillType skill : pet->Info()->poolSkill)
        if (std::ranges::count(pet->passiveSkills, skill, &PassiveSkillDetail::myType) == 0)
            pet->AddNewPassiveSkill(skill);
    const std::vector<size_t> changed{8, 1, 3, 6, 4};
    // The choice is random, so one good result would prove little.
    for (int i = 0; i < 20; ++i) {
        const auto known = pet->passiveSkills;
        ASSERT_EQ(StatusOf(pets.RerollPassiveSkill(pet, changed, {pets.AddNewPet(PetType::Pet_00)})),
                  "Successful");
        for (const size_t place : changed) EXPECT_NE(pet->passiveSkills[place].myType, known[place].myType);
    }
}

TEST_F(PetDataTest, NobodyPaysForAPetThatIsGone) {
    // An answer that is given later by hand, which leaves the request below open in the meantime.
    const Answer<WSReply<WSRerollPassiveSkillPetResponse>> service;
    WebserviceHelper::Current().rerollPassiveSkillPet = [&](const auto&...) { return Request(service); };
    const auto rerolled = pets.RerollPassiveSkill(pet, {0}, {first});
    // The pet is there when the request is sent and gone when the reply comes, so it must be
    // looked up again before anything is paid.
    pets.Sell(pet);
    // Taken after the sale, so that its gold isn't mistaken for an effect of the reply.
    const std::string before = Save().GenerateDataJsonString();
    service(WSRerollPassiveSkillPetResponse{.listPassiveSkillAfterRerolling = {PassiveSkillType::EagleEyes}});
    EXPECT_EQ(StatusOf(rerolled), "Unknown");
    // Neither the diamonds nor the offered pet are taken.
    EXPECT_EQ(Save().GenerateDataJsonString(), before);
}

// Badges and buttons look at the pets again whenever a balance changes.
TEST_F(PetDataTest, WhoHearsOfThePaymentSeesWhatItBought) {
    struct Badge : Component {
        const Pets* all = nullptr;
        std::string seen;
        void Refresh() {
            // The pet was added first, so it stays at place 0 however many are given away after
            // it.
            const PetDetail& pet = *all->at(0);
            seen += Format("{0} {1} {2} of {3}, ", pet.levelEvolution, pet.level, pet.passiveSkills[0].level,
                           all->size());
        }
    } badge;
    badge.all = &pets.listPetDetail;
    EventSystemServiceStatic::AddListener(&badge, GameEvent::OnBalanceChanged, &Badge::Refresh);
    const auto another = [&] { return pets.AddNewPet(PetType::Pet_00); };
    pets.Evolve(pet, given);
    pets.Leveling(pet, {another()});
    pets.UpgradePassiveSkill(pet, 0, {another()});
    pets.RerollPassiveSkill(pet, {0}, {another()});
    // Evolution, level, level of the first skill and number of pets, once for each action. The
    // count of 1 shows that the given pets were gone before the notification: evolving leads to 3
    // and level 1, learning to level 5, the upgrade to skill level 2, and the reroll back to 1.
    EXPECT_EQ(badge.seen, "3 1 1 of 1, 3 5 1 of 1, 3 5 2 of 1, 3 5 1 of 1, ");
}

TEST_F(PetDataTest, WhoIsSoldIsPaidForAndLeavesItsPlace) {
    // Flying in a squad forbids a pet's sacrifice but not its sale.
    pets.SetCurrentPetOnLeft(pet.get());
    pet->levelEvolution = 5;
    EXPECT_EQ(StatusOf(pets.Sell(pet)), "Successful");
    // Prices are listed from evolution 1, so evolution 5 is found at index 4.
    EXPECT_EQ(Player().gold, 100'000 + GameInformation::Instance().salePriceInfo.pets.at(4));
    // The id must be cleared with the sale, or the squad would point to a pet that no longer
    // exists.
    EXPECT_EQ(pets.petOnLeftId, PetData::nobody);
    EXPECT_EQ(achieved, std::vector{AchievementValueType::SellPet5Stars});
    EXPECT_EQ(StatusOf(pets.Sell(pet)), "Unknown") << "once";
}

TEST_F(PetDataTest, ShardsBecomeAPet) {
    const IPetInfo& info = *DOListPet::GetPetInfo(PetType::Pet_00);
    const auto summon = [&] { return StatusOf(pets.Summon(PetType::Pet_00)); };
    EXPECT_EQ(summon(), "NotEnoughShards");
    // One more than needed, so that the rest shows exactly how many were used, and that the
    // refusal for gold used none.
    pets.ShardsOf(PetType::Pet_00).quantity = info.shardRequired + 1;
    Player().gold = info.summonPrice - 1;
    EXPECT_EQ(summon(), "NotEnoughGold");
    Player().gold = info.summonPrice;
    const size_t before = pets.listPetDetail.size();
    EXPECT_EQ(summon(), "Successful");
    EXPECT_EQ(Player().gold, 0);
    EXPECT_EQ(pets.ShardsOf(PetType::Pet_00).quantity, 1);
    ASSERT_EQ(pets.listPetDetail.size(), before + 1);
    // A summoned pet doesn't begin at evolution 1 but at the rarity of its kind.
    EXPECT_EQ(pets.listPetDetail.back()->levelEvolution, info.rarityValue);
    EXPECT_TRUE(pets.listPetDetail.back()->isNew);

    // Asked of the service directly: food comes fully grown, with evolution 5 and level 50.
    const auto food = WebserviceHelper::SummonPet(PetType::PetFoodSkill).TakeAnswer();
    EXPECT_EQ(food->pet.value().levelEvolution, 5);
    EXPECT_EQ(food->pet->level, 50);
}

TEST_F(PetDataTest, ThoseOfTheFirstSquadLearnFromRuns) {
    auto& screen = Object::Create("screen").Add<SquadScreen>();
    EventSystemServiceStatic::AddListener(&screen, GameEvent::OnEquipDrone, &SquadScreen::Refresh);
    // Slot 0 is the first squad, and whoever is there is also the current pet of that side.
    pets.SetPetOnLeftSlot(first, 0);
    pets.SetPetOnRightSlot(second, 0);
    EXPECT_EQ(pets.CurrentPetOnLeftDetail(), first);
    EXPECT_EQ(pets.CurrentPetOnRightDetail(), second);
    // A pet has one place at a time: moving to the right of the second squad empties its old place
    // on the left.
    pets.SetPetOnRightSlot(first, 1);
    EXPECT_EQ(pets.CurrentPetOnLeftDetail(), nullptr);
    EXPECT_EQ(pets.GetLeftPetDetail(0), nullptr);
    EXPECT_EQ(pets.GetRightPetDetail(1), first);
    // One notification for each successful change, also for the one that emptied another slot.
    EXPECT_EQ(screen.heard, 3);
    EXPECT_FALSE(pets.SetPetOnLeftSlot(pets.AddNewPet(PetType::PetFoodExp), 2).TakeAnswer());
    // The copy carries the id of a pet the player has, but it is another object and is refused.
    EXPECT_FALSE(pets.SetPetOnLeftSlot(std::make_shared<PetDetail>(*pet), 2).TakeAnswer())
        << "not the player's";
    EXPECT_EQ(screen.heard, 3);

    // A save from before there were squads.
    pets.leftPetDetails = pets.rightPetDetails = {};
    // Such a save knows just the two current ids. Validating puts their pets into slot 0, and an
    // id that belongs to no pet becomes nobody.
    pets.petOnLeftId = first->id;
    pets.petOnRightId = "77";
    pets.ValidateData();
    EXPECT_EQ(pets.GetLeftPetDetail(0), first);
    EXPECT_EQ(pets.petOnRightId, PetData::nobody);
}

TEST_F(PetDataTest, APetGoesHomeWhenThereIsRoom) {
    pets.SetCurrentPetOnLeft(pet.get());
    // Nobody is on the right, so there is nothing to send home.
    EXPECT_FALSE(pets.SetUnEquipPetOnRight().TakeAnswer());
    // The player owns three pets: three slots aren't enough for one to come home, and four are.
    pets.basicSlotPetInfo.currentSlot = 3;
    EXPECT_FALSE(pets.SetUnEquipPetOnLeft().TakeAnswer());
    EXPECT_EQ(pets.CurrentPetOnLeftDetail(), pet);
    // Two refusals, but a single popup.
    ASSERT_EQ(PopupManager::Instance().PopupsActive().size(), 1u);
    ++pets.basicSlotPetInfo.currentSlot;
    EXPECT_TRUE(pets.SetUnEquipPetOnLeft().TakeAnswer());
    EXPECT_EQ(pets.CurrentPetOnLeftDetail(), nullptr);
    EXPECT_EQ(pets.GetLeftPetDetail(0), nullptr);
}

TEST_F(PetDataTest, AnAccountBringsItsOwnPets) {
    // Placed beforehand, to show that the squads of the old pets don't outlive them.
    pets.SetPetOnLeftSlot(first, 1);
    pets.ReplaceBy(
        {.listPetDetail = {{.level = 12, .levelEvolution = 2, .id = "41", .petType = PetType::Pet_00},
                           {.id = "7", .petType = PetType(2)}},
         .petOnRightId = "41"});
    ASSERT_EQ(pets.listPetDetail.size(), 2u);
    EXPECT_FALSE(pets.listPetDetail[0]->isNew);
    // The account names its current pet by id alone, and slot 0 has to be filled from that.
    EXPECT_EQ(pets.GetRightPetDetail(0), pets.listPetDetail[0]);
    EXPECT_EQ(pets.GetLeftPetDetail(1), nullptr);
    // One above the highest id in use, which is 41 and not that of the last pet. CreateNewPet
    // doesn't add the pet to the list, so the next one gets 42 as well.
    EXPECT_EQ(pets.CreateNewPet(PetType::Pet_00)->id, "42") << "not that of another one";
    EXPECT_EQ(pets.AddNewPet(PetType::Pet_00)->id, "42");
    EXPECT_EQ(Save().kinnadexData->myKinnadex, (std::vector{PetType::Pet_00, PetType(2)}));
}

TEST_F(PetDataTest, ASkillThatNeverDidAnythingBecomesALivingOne) {
    // Bleeding isn't in the pool of this pet. Validating exchanges it for a skill from the pool
    // that the pet doesn't know yet, and its level 3 is kept.
    pet->AddNewPassiveSkill(PassiveSkillType::Bleeding, 3);
    pets.ValidateData();
    std::set<PassiveSkillType> known;
    for (const PassiveSkillDetail& skill : pet->passiveSkills) {
        EXPECT_TRUE(std::ranges::count(pet->Info()->poolSkill, skill.myType)) << NameOf(skill.myType);
        known.insert(skill.myType);
    }
    EXPECT_EQ(known.size(), 4u);
    EXPECT_TRUE(known.contains(PassiveSkillType::Berserk)) << "the others stay";
    EXPECT_EQ(pet->passiveSkills.back().level, 3);
}

TEST_F(PetDataTest, TheBookKnowsWhoWasMet) {
    KinnadexData& book = *Save().kinnadexData;
    // Pet_00 has been known since Begin and food isn't recorded, so only the first of the three is
    // new.
    for (const PetType type : {PetType(2), PetType::Pet_00, PetType::PetFoodExp}) pets.AddNewPet(type);
    EXPECT_EQ(achieved, std::vector{AchievementValueType::KinNaDex}) << "only who was not there before";
    EXPECT_EQ(book.myKinnadex.size(), 2u) << "and nobody's food";
    EXPECT_EQ(WebserviceHelper::GetKinnaDex().TakeAnswer()->kinnadex, book.myKinnadex);

    // The highest count reached so far, or -1 when there is no such achievement.
    const auto known = [this] {
        for (const WSAchievementDetail& achievement : Save().achievementData->achievements)
            if (achievement.GetAchievementInfo()->type == AchievementValueType::KinNaDex)
                return achievement.currentValue;
        return -1;
    };
    book.SetNewMyKinnaDex({PetType(1), PetType(2), PetType(3)});
    EXPECT_EQ(known(), 3);
    // Emptying the book clears its list, but the achievement never goes down from 3.
    book.SetNewMyKinnaDex({});
    EXPECT_EQ(known(), 3) << "what was achieved stays so";
    EXPECT_TRUE(book.myKinnadex.empty());

    ASSERT_GE(book.listRarity.size(), 5u);
    const IPetInfo& info = *pet->Info();
    // Rarities count from 1 and groups from 0.
    const auto group = static_cast<size_t>(info.rarityValue) - 1;
    book.listRarity[group].listPetId.clear();
    // The comparison serves as an index: group 1 if the right one is 0, otherwise group 0. Either
    // way the pet lies in a wrong group.
    book.listRarity[group == 0].listPetId = {info.petType};  // where an earlier version had it
    book.CheckForNewPet();
    for (size_t i = 0; i < book.listRarity.size(); ++i) {
        EXPECT_EQ(book.listRarity[i].baseEvolution, static_cast<int>(i) + 1);
        // Exactly once in its own group and nowhere else: the check must remove the old entry as
        // well as add the new one.
        EXPECT_EQ(std::ranges::count(book.listRarity[i].listPetId, info.petType), i == group);
    }
    EXPECT_TRUE(std::ranges::is_sorted(book.globalKinnadexInfo));
    EXPECT_EQ(std::ranges::count(book.globalKinnadexInfo, PetType::PetFoodExp), 0);
}

}  // namespace
}  // namespace game
