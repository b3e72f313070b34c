// The hills, the pool of one pet, the picnic and the book: what a player does there, and what is left.

#include <algorithm>

#include "engine/files/Background.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/GrowthReplies.h"
#include "game/player/net/replies/WSHomeScreenResponse.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/progress/rewards/CreateReward.h"
#include "game/player/save/pets/KinnadexData.h"
#include "game/player/save/pets/PetData.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/pets/Kinnadex_Controller.h"
#include "game/ui/menu/pets/UIPetList_Controller.h"
#include "game/ui/menu/pets/hills/UIPetScrollViewController.h"
#include "game/ui/menu/pets/hills/UIPetScrollViewItemController.h"
#include "game/ui/menu/pets/pool/UIPetDetail_Controller.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// Plays the pet pages as a player would: pets are put into the save, a page is opened through the
// menu, its buttons are tapped by name, and the save is then asked what is left. Add has to come
// before the page is opened where a test counts on the pet's place in the row. Owned, In and Place
// look things up anew at each call, so they still work after a page has changed or the world has
// been rebuilt. Time moves on by Pass, so the seconds given to a tap decide how much of a show has
// played when the checks run.
class PetPagesTest : public MenuTest {
  protected:
    using Pet = std::shared_ptr<PetDetail>;

    PetPagesTest() { Player().gold = Player().diamond = 1'000'000; }

    // Takes the pet out of an ordinary reward and copies it, so it has the skills its stars bring.
    // Tests compare the returned pointer with the save's list, so the save has to keep this very
    // object.
    Pet Add(int kind, int stars = 1, int level = 1) {
        const Pet pet = std::make_shared<PetDetail>(*CreateRewardPet(PetType{kind}, stars)->pet, false);
        pet->level = level;
        Owned().AddNewPet(pet);
        return pet;
    }
    // The menu is opened just once, so a second visit in a test goes on in the same menu. The half
    // second lets the new page become the uppermost screen before it is returned.
    MenuScreen& Visit(const char* panel, Destination to = {}) {
        if (!MainMenuScreenController::Instance()) Open();
        Menu().StartRoutine(Go(panel, std::move(to)));
        Pass(0.5);
        return *MenuScreen::Uppermost();
    }
    // The cast isn't checked at run time: it relies on the pets' controller being the uppermost
    // screen.
    UIPetList_Controller& Hills(Destination to = {}) {
        return static_cast<UIPetList_Controller&>(Visit("Pets", std::move(to)));
    }
    static Object& In(const char* name) { return *MenuScreen::Uppermost()->View().FindDescendant(name); }
    static PetData& Owned() { return *Save().petData; }
    static size_t Popups() { return PopupManager::Instance().PopupsActive().size(); }
    // Insists on exactly one popup, which also proves that a double tap did not ask twice. A
    // failed ASSERT leaves this helper, not the test that called it.
    void Answer(const char* button, double seconds = 4) {
        ASSERT_EQ(Popups(), 1u);
        Tap(*PopupManager::Instance().PopupsActive()[0]->GetObject().FindDescendant(button), seconds);
    }

    // Counts from 0 in the order shown. It can be null, so callers check before they use it.
    static UIPetScrollViewItemController* Place(size_t index) {
        return MenuScreen::Uppermost()->View().FindBelow<UIPetScrollViewController>()->Find(index);
    }
    // The default lets a change of page finish. A much smaller value stops in the middle of the
    // movement.
    void TapPlace(size_t index, double seconds = 0.6) {
        ASSERT_TRUE(Place(index));
        Place(index)->GetButton().Tap();
        Pass(seconds);
    }
};

// ---- the hills

TEST_F(PetPagesTest, TheStrongestStandInFrontAndWhoFliesIsAtTheShip) {
    const Pet a = Add(5, 6, 50), b = Add(6, 5, 30), c = Add(7, 5, 40), d = Add(8, 5, 40),
              flying = Add(9, 6, 60);
    // Locked pets stand before the others: a has six stars and level 50, but comes after b with
    // five stars and level 30.
    for (const Pet& pet : {b, c, d}) pet->isLocked = true;
    Owned().SetCurrentPetOnLeft(flying.get());
    EXPECT_EQ(PetsAtHome(0), (Pets{c, d, b, a}));
    // Among the unlocked, flying (level 60) stands before a (level 50), both with six stars. It
    // was seated in the current squad, 0, so asking for squad 1 brings it back into the row.
    EXPECT_EQ(PetsAtHome(1), (Pets{c, d, b, flying, a})) << "with another squad in view it is on the hills";
    // Newest first is the order of adding turned round, whatever the level.
    EXPECT_EQ(PetsAtHome(0, {.order = PetOrder::Newest}), (Pets{d, c, b, a}));
    // Three letters from within the name are enough, so the search must match parts of names and
    // not just their beginnings.
    EXPECT_EQ(PetsAtHome(0, {.element = a->Info()->element, .name = a->Info()->PetName().substr(1, 3)}),
              Pets{a});
}

TEST_F(PetPagesTest, TheNextPetIsChosenForASeatAndASecondTapSendsItHome) {
    // The food has five stars and the pet three, so the food stands at place 0 and the pet at
    // place 1.
    const Pet pet = Add(5, 3), food = Add(10001, 5, 50);
    UIPetList_Controller& hills = Hills();
    Tap(In("change"));
    // A refused choice must leave the choosing on, or the next tap would open a pool instead of
    // filling the seat.
    TapPlace(0);
    EXPECT_TRUE(hills.IsChanging()) << "food can't fly";
    EXPECT_EQ(Owned().GetLeftPetDetail(0), nullptr);
    TapPlace(1, 1);
    EXPECT_EQ(Owned().GetLeftPetDetail(0), pet);
    EXPECT_FALSE(hills.IsChanging());

    // Choosing for the left seat and then tapping that same seat empties it.
    hills.OnClickButtonChangePet(UIPetList_Controller::Side::Left);
    Tap(*In("formation").FindChild("left-pet"));
    EXPECT_EQ(Owned().GetLeftPetDetail(0), nullptr);

    Tap(In("change"));
    PressBackKeyController::Instance().Press();
    Pass(0.5);
    EXPECT_FALSE(hills.IsChanging());
    EXPECT_EQ(MenuScreen::Uppermost(), &hills) << "one step back ends the choice only";
}

TEST_F(PetPagesTest, ATappedPetComesFromItsHillToItsPool) {
    Add(5), Add(6);
    Hills();
    // Measured before the tap, because the row is gone from view once the pool is open.
    const Vec2 hill = Place(1)->Middle();
    // Just 0.02 seconds, to catch the pool while it is still at the hill. By 0.6 seconds it must
    // have moved more than 0.5 away.
    TapPlace(1, 0.02);
    const auto* pool = MenuScreen::Uppermost()->View().Find<UIPetDetail_Controller>();
    ASSERT_TRUE(pool);
    EXPECT_LT((pool->Middle() - hill).Length(), 0.2f);
    Pass(0.6);
    EXPECT_GT((pool->Middle() - hill).Length(), 0.5f);
    PressBackKeyController::Instance().Press();
    Pass(1);
    // The place is looked up again after the return, and has to be where it was before.
    EXPECT_LT((Place(1)->Middle() - hill).Length(), 0.1f);
}

TEST_F(PetPagesTest, WhoWantsToFlyIsAskedWhere) {
    const Pet pet = Add(5);
    // The visit names squad 1, and the seat that is filled further down belongs to that squad, not
    // to squad 0.
    Hills({.what = pet->id, .squad = 1});
    Tap(In("join"));
    Tap(*In("formation").FindChild("right-pet"));
    EXPECT_EQ(Owned().GetRightPetDetail(1), pet);
    // No squad is named this time, yet it is the seat in squad 1 that must become free.
    Hills({.what = pet->id});
    Tap(In("join"));
    EXPECT_EQ(Owned().GetRightPetDetail(1), nullptr) << "the same button sends it home";
}

TEST_F(PetPagesTest, WhatIsNewHasBeenSeenWhenOneLeaves) {
    Add(5)->isNew = true;
    // Place here is the type, although the fixture has a method of that name: before a double
    // colon the language looks for types and namespaces only. It is a lambda so that the count is
    // taken afresh at each check.
    const auto waiting = [] { return Place::Waiting("Pets", {}).red; };
    Hills();
    // Looking at the hills doesn't clear the mark. Leaving them does, so the player can still see
    // what is new while there.
    EXPECT_EQ(waiting(), 1);
    PressBackKeyController::Instance().Press();
    EXPECT_EQ(waiting(), 0);
}

TEST_F(PetPagesTest, AFullHouseGetsAnotherBed) {
    Hills();
    // Neither the price nor the number of new beds is fixed here, so the tables may change without
    // breaking the test.
    const int beds = Owned().LimitPetSlot();
    Tap(In("room"));
    Answer("submit");
    EXPECT_GT(Owned().LimitPetSlot(), beds);
    EXPECT_LT(Player().diamond, 1'000'000);
}

// ---- one pet

TEST_F(PetPagesTest, NobodyIsLetGoByASlipOfTheThumb) {
    const Pet pet = Add(5);
    Hills({.what = pet->id});
    // The same button locks and unlocks. While the pet is locked, "let-go" doesn't even ask.
    Tap(In("lock"));
    EXPECT_TRUE(pet->isLocked);
    Tap(In("let-go"));
    EXPECT_EQ(Popups(), 0u);
    Tap(In("lock"));
    Tap(In("let-go"));
    Answer("cancel");
    EXPECT_EQ(Owned().listPetDetail.size(), 1u);
    // Two taps with no time between them must lead to one question and one sale. Answer fails if
    // there are two popups, and the gold is compared with exactly one price.
    Button& gate = In("let-go").Get<Button>();
    gate.Tap();
    gate.Tap();
    Pass(0.5);
    Answer("submit");
    EXPECT_TRUE(Owned().listPetDetail.empty());
    // The test's own pointer keeps the pet alive after the sale, so its price can still be asked.
    EXPECT_EQ(Player().gold, 1'000'000 + pet->GetSalePrice());
    EXPECT_EQ(MenuScreen::Uppermost()->View().name, "content");
}

TEST_F(PetPagesTest, ShardsCallAPetOnce) {
    // Kind 20 has no shards and kind 777 is not in the tables, so both are left out. Kinds 7 and
    // 12 have the 100 shards a call takes and go before kind 3 with its 5. That 7 with 100 stands
    // before 12 with 240 shows that more shards don't lead.
    Owned().petShards = {
        {PetType{20}, 0}, {PetType{3}, 5}, {PetType{777}, 500}, {PetType{12}, 240}, {PetType{7}, 100}};
    const auto shown = ShardsAtHome();
    std::vector<int> kinds;
    for (const PetShard& shard : shown) kinds.push_back(static_cast<int>(shard.petType));
    EXPECT_EQ(kinds, (std::vector{7, 12, 3})) << "nobody knows kind 777";

    Hills({.tab = "shards"});
    // Place 1 of that order is kind 12.
    TapPlace(1);
    // One gold short of the price: the tap opens a popup and no pet comes.
    Player().gold = 1999;
    Tap(In("go"));
    EXPECT_EQ(Popups(), 1u) << "where there is more gold";
    PopupManager::Instance().UnActiveAllPopups();
    // Exactly the price. The 140 shards that remain would do for another call, so the double tap
    // is a real test: one pet, 240 - 100 = 140 shards, and no gold left.
    Player().gold = 2000;
    Button& call = In("go").Get<Button>();
    call.Tap();
    call.Tap();
    Pass(4);
    EXPECT_EQ(std::ranges::count(Owned().listPetDetail, PetType{12}, &PetDetail::petType), 1);
    EXPECT_EQ(Owned().ShardsOf(PetType{12}).quantity, 140);
    EXPECT_EQ(Player().gold, 0);
    // The button now belongs to the pool of the pet that came, where it feeds.
    EXPECT_EQ(Text(MenuScreen::Uppermost()->View(), "go"), "Feed");
}

// ---- the picnic

TEST_F(PetPagesTest, FoodIsEatenAtOnceAndFriendsAreMissed) {
    // All four are in the house, but the locked one must not be offered at the picnic.
    const Pet pet = Add(5, 3, 11), food = Add(10000, 1, 10), second = Add(6, 2), locked = Add(7);
    locked->isLocked = true;
    Hills({.what = pet->id});
    Tap(In("go"));
    ASSERT_EQ(MenuScreen::Uppermost()->View().name, "picnic");
    TapPlace(1);  // the food: fewer stars than the friend
    Button& feed = In("go").Get<Button>();
    // Food is given without a question, and the second tap must not take the friend as well.
    feed.Tap();
    feed.Tap();
    Pass(4);
    EXPECT_EQ(Popups(), 0u);
    EXPECT_GT(pet->level, 11);
    EXPECT_EQ(Owned().listPetDetail, (Pets{pet, second, locked}));

    // With the food gone, the friend has moved up to place 0. Giving away a friend is asked about
    // first.
    TapPlace(0);
    Tap(In("go"));
    Answer("cancel");
    EXPECT_EQ(Owned().listPetDetail.size(), 3u);
    // Cancelling keeps the choice, so the button alone brings the question back.
    Tap(In("go"));
    Answer("submit");
    EXPECT_EQ(Owned().listPetDetail, (Pets{pet, locked}));
    // Either there is no such place or it stands empty. Both are fine, as long as the locked pet
    // isn't shown.
    EXPECT_FALSE(Place(0) && Place(0)->GetObject().FindChild("somebody")->IsActive())
        << "nobody is left to give";
}

TEST_F(PetPagesTest, WhoHasComeAsFarAsItCanGainsAStarAndReadsWhatIsNew) {
    // At two stars, level 20 is as far as it goes. The next star takes two friends of two stars;
    // the one with three has to stay.
    const Pet pet = Add(5, 2, 20), one = Add(6, 2), two = Add(7, 2), three = Add(8, 3);
    Hills({.what = pet->id});
    Tap(In("go"));
    TapPlace(0);
    Tap(In("go"));
    EXPECT_EQ(pet->levelEvolution, 2) << "it takes two";
    // Again place 0, but now it is the other friend: the chosen one has left the row, or this tap
    // could not make it two.
    TapPlace(0);
    Tap(In("go"));
    Answer("submit", 6);
    EXPECT_EQ(pet->levelEvolution, 3);
    // A new star starts again at level 1 and brings a third skill.
    EXPECT_EQ(pet->level, 1);
    EXPECT_EQ(pet->passiveSkills.size(), 3u);
    EXPECT_EQ(Owned().listPetDetail, (Pets{pet, three}));
    EXPECT_TRUE(In("words").IsActive());
    // The first tap puts the words away and returns to the pool, the second opens a new picnic.
    Tap(In("go"));
    EXPECT_EQ(MenuScreen::Uppermost()->View().name, "pool");
    Tap(In("go"));
    EXPECT_TRUE(In("blanket").IsActive()) << "the next picnic has a blanket again";
}

TEST_F(PetPagesTest, ASkillIsTaughtByFoodOrByTheSameKind) {
    const Pet pet = Add(5, 2), other = Add(6, 4), same = Add(5), food = Add(10001, 5, 50);
    Hills({.what = pet->id});
    Tap(In("pad"));
    // The food is at place 0. The list below proves that it was eaten and neither the other kind
    // nor the pet of the same kind.
    TapPlace(0);
    Tap(In("go"), 3);
    EXPECT_EQ(pet->passiveSkills[0].level, 2);
    EXPECT_EQ(Owned().listPetDetail, (Pets{pet, other, same}));
    // The step from level 1 to level 2 costs 1000.
    EXPECT_EQ(Player().gold, 1'000'000 - 1000);
}

TEST_F(PetPagesTest, OtherSkillsComeFromTheServiceAlone) {
    const Pet pet = Add(5, 2), food = Add(10001, 5, 50);
    WebserviceHelper& service = WebserviceHelper::Current();
    // Without an address the button is hidden, as there is nobody to ask.
    service.serviceBaseURL.clear();
    Hills({.what = pet->id});
    EXPECT_FALSE(In("new-skills").IsActive());

    // The address merely has to be there for the button to show. The call itself is replaced
    // below, so nothing is sent to it.
    service.serviceBaseURL = "http://127.0.0.1:9";
    WSReply<WSRerollPassiveSkillPetResponse> reply{WSError{ErrorCode::serverError}};
    std::vector<size_t> asked;
    // Both reply and asked are captured by reference: changing reply later changes the next
    // answer, and asked shows which skills were sent.
    service.rerollPassiveSkillPet = [&](const PetDetail&, const std::vector<size_t>& skills, const Pets&) {
        asked = skills;
        return reply;
    };
    Hills({.what = pet->id});
    Tap(In("new-skills"));
    TapPlace(0);
    Tap(In("go"), 2);
    EXPECT_EQ(Popups(), 1u) << "it tells what went wrong";
    PopupManager::Instance().UnActiveAllPopups();
    // After a failed call the food must still be there, as the pet got nothing for it.
    EXPECT_EQ(Owned().listPetDetail.size(), 2u);

    const PassiveSkillType kept = pet->passiveSkills[0].myType;
    const auto pool = pet->Info()->poolSkill;
    // Takes a skill from the pool that the pet does not have yet, so a change can be told from the
    // old state. The pool must hold at least one such skill, as the result is used at once.
    const auto another = *std::ranges::find_if(pool, [&](PassiveSkillType skill) {
        return std::ranges::count(pet->passiveSkills, skill, &PassiveSkillDetail::myType) == 0;
    });
    reply = WSRerollPassiveSkillPetResponse{.listPassiveSkillAfterRerolling = {another}, .diamond = 777};
    // The food need not be chosen again: the failed attempt left it chosen. Keeping the first
    // skill leaves index 1 to be asked for.
    Tap(In("keep"));
    Tap(In("orb"));  // only explains it
    Tap(In("go"), 4);
    EXPECT_EQ(asked, std::vector<size_t>{1});
    // The reply holds a single skill, which belongs to index 1, the one asked for, and not to the
    // first.
    EXPECT_EQ(pet->passiveSkills[0].myType, kept);
    EXPECT_EQ(pet->passiveSkills[1].myType, another);
    EXPECT_EQ(Player().diamond, 777) << "as the service says";
}

// ---- whatever happens in between

// Killed at any moment: what was paid and given, and what came of it, are there together, or nothing is.
TEST_F(PetPagesTest, NoStepOfAPetsLifeIsHalfTaken) {
    // Each step acts straight on the save, without a page. The lambdas capture nothing, so they
    // fit into plain function pointers.
    const struct {
        const char* name;
        void (*take)(const Pet& pet, const Pets& friends);
    } steps[] = {
        {"a star", [](const Pet& pet, const Pets& friends) { Owned().Evolve(pet, friends); }},
        {"a lesson",
         [](const Pet& pet, const Pets&) {
             // The last in the list is the food, which the loop below adds after all the others.
             Owned().UpgradePassiveSkill(pet, 0, {Owned().listPetDetail.back()});
         }},
        {"a lock", [](const Pet& pet, const Pets&) { Owned().SetLockStatus(pet); }},
        {"a farewell", [](const Pet&, const Pets& friends) { Owned().Sell(friends[0]); }},
        {"home again", [](const Pet& pet, const Pets&) { Owned().SetUnEquipPet(pet); }},
    };
    std::string id;
    // Finds the pet by its id, because a rebuilt world has new objects and the old pointer would
    // show the old state. No step may remove this pet, as it is used without a check.
    const auto state = [&id] {
        const Pet pet = Owned().GetPetDetail(id);
        return Format(
            "stars {0}, level {1}, skills {2}, first {3}, locked {4}, flies {5}, pets {6}, gold {7}",
            pet->levelEvolution, pet->level, pet->passiveSkills.size(), pet->passiveSkills[0].level,
            pet->isLocked, Owned().GetLeftPetDetail(0) == pet, Owned().listPetDetail.size(),
            int{Player().gold});
    };
    for (const auto& [name, take] : steps) {
        std::string before, after;
        // The first round runs for two seconds and sets what "after" looks like. The rounds with 0
        // and 0.02 seconds are killed early, and the last repeats the full one.
        for (const double seconds : {2.0, 0.0, 0.02, 2.0}) {
            Owned().listPetDetail.clear();
            Player().gold = 100'000;
            const Pet pet = Add(5, 2, 20);
            const Pets friends{Add(6, 2), Add(7, 2)};
            Add(10001, 5, 50);
            id = pet->id;
            // The pet needs a seat, or "home again" would have nothing to change.
            Owned().SetPetOnLeftSlot(pet, 0);
            Pass(0.1);
            // Puts the starting state on disk, so a kill before the step is saved leads back to it
            // and not to an earlier round.
            ASSERT_TRUE(DataManager::SaveNow());
            before = state();
            take(pet, friends);
            Pass(seconds);
            if (after.empty()) after = state();
            // Background work is finished before the world goes, so that what was handed over can
            // still be found by the next start.
            Background::Current().Finish();
            world.reset();
            world.emplace();
            ApplicationManager::Instance();
            Pass(0.1);
            const std::string now = state();
            // The new state is right at any time, the old one only if less than a second passed. A
            // mixture, such as gold paid without the lesson learned, matches neither.
            EXPECT_TRUE(now == after || (now == before && seconds < 1))
                << name << " after " << seconds << ": " << now;
        }
        // A step that changes nothing in the text would pass every round above without proving
        // anything.
        EXPECT_NE(after, before) << name;
    }
}

TEST_F(PetPagesTest, WhatWasDoneIsThereWhenTheGameWasKilledRightAfterwards) {
    // Ids are kept instead of pointers, since the pets are loaded anew after each kill.
    const std::string id = Add(5, 2, 11)->id, friendId = Add(6, 1)->id, seated = Add(7)->id;
    Owned().petShards = {{PetType{12}, 100}};
    ASSERT_TRUE(DataManager::SaveNow());
    const auto kill = [this] {  // the last seconds of a show are not seen
        Background::Current().Finish();
        world.reset();
        world.emplace();
        ApplicationManager::Instance();
        Pass(0.1);
    };
    const auto count = [&](int kind) {
        return std::ranges::count(Owned().listPetDetail, PetType{kind}, &PetDetail::petType);
    };

    // This reference is good up to the first kill. Afterwards the page has to be opened again.
    UIPetList_Controller& hills = Hills();
    hills.OnClickButtonChangePet(UIPetList_Controller::Side::Right);
    hills.OnClickPet(Owned().GetPetDetail(seated));
    Pass(0.6);
    kill();
    ASSERT_TRUE(Owned().GetRightPetDetail(0));
    EXPECT_EQ(Owned().GetRightPetDetail(0)->id, seated);

    Hills({.what = id});
    Tap(In("go"));
    TapPlace(0);
    const int gold = Player().gold;
    Tap(In("go"));
    // A tenth of a second: the show is still running, but the meal must already be in the save.
    Answer("submit", 0.1);
    kill();
    EXPECT_GT(Owned().GetPetDetail(id)->exp, 0);
    EXPECT_EQ(Owned().GetPetDetail(friendId), nullptr);
    EXPECT_LT(Player().gold, gold);

    // Pet_11 is therefore kind 12, and the 100 shards from above are just enough for one call.
    Hills({.what = "Pet_11"});  // by its name in the tables, which begin with 0
    Tap(In("go"), 0.1);
    kill();
    EXPECT_EQ(count(12), 1);
    EXPECT_EQ(Owned().ShardsOf(PetType{12}).quantity, 0);
}

// ---- the book

TEST_F(PetPagesTest, TheBookTurnsToWhoeverIsTapped) {
    Add(5);
    auto& book = static_cast<Kinnadex_Controller&>(Visit("Kinnadex"));
    EXPECT_FALSE(In("page").IsActive());
    // Places count from 0 and kinds from 1, so place 4 is kind 5, the one that was added.
    TapPlace(4);
    EXPECT_EQ(book.SelectedPetType(), PetType{5});
    EXPECT_EQ(Text(book.View(), "text-name"), DOListPet::GetPetInfo(PetType{5})->PetName());
    EXPECT_EQ(Text(book.View(), "collected"), "Friends met: 1/100");
}

}  // namespace
}  // namespace game
