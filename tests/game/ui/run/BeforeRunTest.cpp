// What the player chooses while the ship waits for the first touch, and what becomes of it.

#include "engine/ui/Slider.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/team/PartnerInfo.h"
#include "game/player/net/replies/WSMountData.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/pets/PetData.h"
#include "game/ui/run/before/ConsumableItemInGameController.h"
#include "game/waiting/runs/PanelComboInfoController.h"
#include "tests/game/ui/run/PanelsInFlight.h"

namespace game {

// Plays the wait before take-off by raising the events of the run, then looks at the panels, the
// stock in the save and the squad.
class BeforeRunTest : public PanelsInFlight {
  protected:
    CallbackInGamePlay& events = run.callbackManager;
    PlayerData& player = *DataManager::Instance().playerData;
    // The position in the list decides which is which: the first draws on specialSkillItem, the
    // second on petDoubleExpItem.
    ConsumableItemInGameController& potion = *panels.consumables->items.at(0);
    ConsumableItemInGameController& syrup = *panels.consumables->items.at(1);

    // The order matters: TakeOff sets up the flight, then the state is put back to none, and only
    // then does onReady let the panels appear as they do before the first touch.
    void Wait() {
        TakeOff();
        run.currentState = GamePlayManager::State::none;
        events.onReady();
        Pass(0.3);
    }
    // Nobody waits here for routines that may end up in the list; it is dropped on return.
    void GoOff() {
        std::vector<Routine> before;
        events.onTakeOff(before);
        Pass(0.05);
    }
    static std::shared_ptr<PartnerInfo> Partner(const char* name, bool canUse = true) {
        auto partner = std::make_shared<PartnerInfo>();
        partner->myName = name;
        partner->avatar = PartnerInfo::dovra;
        partner->canUseInGame = canUse;
        partner->mountDetail = Ship(MountType::Tamblet_05);
        return partner;
    }
    // Puts a new pet on the left side of the ship in the save. Syrup is used up only if a pet
    // flies along.
    static void LetPetFly() {
        PetData& pets = *DataManager::Instance().petData;
        pets.SetCurrentPetOnLeft(pets.AddNewPet(PetType::Pet_00).get());
    }
    void TapOn(const Component& card) {
        card.GetObject().Get<Button>().Tap();
        Pass(0.05);
    }
};

TEST_F(BeforeRunTest, WhatIsPickedLeavesTheStockWhenTheShipTakesOff) {
    player.specialSkillItem = 3;
    player.petDoubleExpItem = 2;
    LetPetFly();
    int told = 0;
    // Adds up the reported amounts for used items alone, as other missions may report through the
    // same event.
    ProgressReports::Current().onMissionValue.Add([&](MissionValueType what, int value) {
        if (what == MissionValueType::UseConsumableItem) told += value;
    });
    Wait();
    // A tap picks and a second tap puts back, so the potion is chosen and the syrup isn't.
    TapOn(potion);
    TapOn(syrup);
    TapOn(syrup);
    EXPECT_EQ(player.specialSkillItem, 3) << "the ship is still here";
    GoOff();
    EXPECT_EQ(player.specialSkillItem, 2);
    EXPECT_EQ(player.petDoubleExpItem, 2) << "it was put back";
    EXPECT_EQ(panels.btnSkill->Charges(), 1);
    EXPECT_EQ(told, 1);
    ASSERT_EQ(run.collectionInfo.listConsumableItemUseInGame.size(), 1u);

    // Take-off has cleared the selection, so a second call must not take another potion.
    panels.consumables->UseSelectedItems();
    EXPECT_EQ(player.specialSkillItem, 2) << "nothing was picked since";
}

TEST_F(BeforeRunTest, NothingCanBePickedThatIsNotThereOrNotWanted) {
    Wait();
    TapOn(potion);
    EXPECT_EQ(potion.quantitySelected, 0);
    player.specialSkillItem = 1;
    // There is a potion in stock now, so only the rule can keep the panel away. It is hidden
    // first, because it was still open from the wait above.
    rules->canBuyConsumableItem = false;
    panels.consumables->Hide(true);
    events.onReady();
    EXPECT_FALSE(panels.consumables->IsShown());
}

TEST_F(BeforeRunTest, SyrupLetsThePetsLearnTwiceAsMuchAndIsKeptWhereNobodyLearns) {
    // The round without a pet has to come first, since the pet stays in the save afterwards.
    for (const bool hasPet : {false, true}) {
        player.petDoubleExpItem = 1;
        if (hasPet) LetPetFly();
        Wait();
        if (hasPet) {
            auto& pet = Make<IPetController>("<object name='pet'><IPetController/></object>", {0, 4});
            pet.GetObject().SetActive(false);
            team.petControllers.emplace_back(&pet);
        }
        TapOn(syrup);
        panels.consumables->UseSelectedItems();
        EXPECT_EQ(player.petDoubleExpItem, hasPet ? 0 : 1);
        // The syrup adds the basic experience once more: 40 + 40 = 80. Without a pet the jar is
        // kept and the 40 stay as they are.
        run.collectionInfo.basicExp = run.collectionInfo.exp = 40;
        events.callbackBonusExpToPet();
        EXPECT_EQ(run.collectionInfo.exp, hasPet ? 80 : 40);
    }
}

// ---- who comes to help

TEST_F(BeforeRunTest, OneOfThePartnersComesAlongOrNobody) {
    const auto dovra = Partner("Dovra"), tired = Partner("Tired", false);
    run.plan.partners = {dovra, tired};
    Wait();
    EXPECT_TRUE(panels.partners->IsShown());
    // A partner who can't be used is refused, while Dovra is chosen by one call and sent away by
    // the next. The last of the three calls has him chosen again for the take-off.
    panels.partners->Select(tired);
    EXPECT_FALSE(panels.partners->Selected());
    panels.partners->Select(dovra);
    EXPECT_EQ(panels.partners->Selected(), dovra);
    panels.partners->Select(dovra);
    EXPECT_FALSE(panels.partners->Selected());
    panels.partners->Select(dovra);
    GoOff();
    EXPECT_EQ(squad.partnerInfo, dovra);
}

TEST_F(BeforeRunTest, WhoHasNeverCalledDovraIsShownHow) {
    const auto dovra = Partner("Dovra");
    // Partner() sets only the name and the avatar; the hint needs the id as well.
    dovra->playerID = PartnerInfo::dovra;
    run.plan.partners = {dovra};
    Wait();
    const Object& hand = *panels.partners->GetObject().FindDescendant("pointer");
    // There are two hands, one at the partners and one that shows how to start. The second stays
    // invisible until the first has done its work.
    const Group& first = *panels.GetObject().FindDescendant("finger")->Find<Group>();
    EXPECT_TRUE(hand.IsActive());
    EXPECT_EQ(first.opacity, 0) << "one hand at a time";
    panels.partners->Select(dovra);
    Pass(0.05);
    EXPECT_FALSE(hand.IsActive());
    EXPECT_EQ(first.opacity, 1);
    panels.partners->Select(dovra);
    EXPECT_FALSE(hand.IsActive()) << "they know";
}

TEST_F(BeforeRunTest, APartnerIsAnnouncedForAsLongAsItFlies) {
    RunPanel& banner = *panels.partnerAppear;
    const auto name = [&] { return banner.GetObject().FindDescendant("txt name")->Get<Label>().Text(); };
    // Eleven characters fit and the twelfth brings the dots. Both names take 13 bytes in UTF-8, so
    // the cut has to count characters.
    for (const auto& [whole, shown] :
         {std::pair("Élodie Mayé", "Élodie Mayé"), {"Élodie Mayer", "Élodie Maye..."}}) {
        panels.partnerAppear->SetData(*Partner(whole), 30);
        EXPECT_EQ(name(), shown);
    }
    events.onPartnerAppears(*Partner("Dovra"));
    EXPECT_TRUE(banner.IsShown());
    // 12 of 30 seconds fill 0.4 of the bar, and 0 takes the banner away.
    events.onPartnerTime(12);
    EXPECT_FLOAT_EQ(banner.GetObject().FindBelow<Slider>()->Fraction(), 0.4f) << "of 30 seconds";
    events.onPartnerTime(0);
    EXPECT_FALSE(banner.IsShown());

    // After a take-off without a choice, the same event must not bring up the banner.
    Wait();
    GoOff();
    events.onPartnerAppears(*Partner("Dovra"));
    EXPECT_FALSE(banner.IsShown()) << "nobody was chosen";
}

// ---- a way to play may count them

TEST_F(BeforeRunTest, ACombosBreaksWhenNobodyFallsForAWhile) {
    auto& combo = Template::Load("waiting/runs/combo")->Create().Get<PanelComboInfoController>();
    int grown = 0, broken = 0;
    combo.callbackIncrease.Add([&] { ++grown; });
    combo.callbackDecrease.Add([&] { ++broken; });
    combo.Install();
    events.callbackEnemyDie();
    // The panel already listens, but what falls before StartCount isn't counted.
    EXPECT_EQ(combo.NumCombo(), 0) << "it has not begun";
    combo.StartCount();
    // A gap of 1.5 s keeps the combo alive. One second later, 2.5 s after the last enemy fell, it
    // is broken.
    for (int i = 0; i < 2; ++i) {
        events.callbackEnemyDie();
        Pass(1.5);
    }
    EXPECT_EQ(combo.NumCombo(), 2);
    Pass(1);
    EXPECT_EQ(combo.NumCombo(), 0);
    EXPECT_FALSE(combo.IsShown());
    events.callbackEnemyDie();
    EXPECT_EQ(combo.NumCombo(), 1);
    // The end of the game stops the counting but leaves the number. It isn't a break either, so
    // the two callbacks end at 3 and 1.
    events.callbackEndGame();
    events.callbackEnemyDie();
    EXPECT_EQ(combo.NumCombo(), 1);
    EXPECT_EQ(grown, 3);
    EXPECT_EQ(broken, 1);
}

}  // namespace game
