/*
 * Drives the mail box of a test profile from sending to claiming, and reads the effects back from
 * the player and the save. A test puts mails in with Send, takes them out with Claim or ClaimAll,
 * and then compares the returned status, the mails still in the box and what the player gained.
 * Box, player and save belong to the same profile, so amounts are noted before a claim and checked
 * as differences.
 */
#include "game/player/progress/MailBoxData.h"

#include <map>

#include "game/catalogue/Terms.h"
#include "game/catalogue/progress/LevelUpInfo.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

class MailBoxTest : public ProfileTest {
  protected:
    using Type = MailDetail::MailType;
    MailBoxData& Box() { return *Save().mailBoxData; }
    // Reads the new mail from the back of the list, so it relies on the box appending. The handle
    // is returned by value and stays usable after a claim has removed the mail from the box.
    MailBoxData::Mail Send(WSRewardData reward, Type kind = Type::Event) {
        Box().CreateAndAddNewMail("somebody", kind, std::move(reward), 60);
        return Box().listMails.back();
    }
    static WSRewardData Pet(int number) {
        return WSRewardData(WSPetDetail{.levelEvolution = 3, .petType = PetType{number}});
    }
    std::string Claim(const MailBoxData::Mail& mail, MountType ship = MountType::None) {
        return NameOf(Box().ClaimMail(mail, ship).TakeAnswer().status);
    }
    ClaimAllMailsResult ClaimAll() { return Box().ClaimAllMails().TakeAnswer(); }
};

TEST_F(MailBoxTest, AMailIsClaimedOnce) {
    const int gold = Player().gold;
    const auto mail = Send({ItemID::gold, 100});
    EXPECT_EQ(mail->id, "0");
    // Sent before the first is claimed, so ids are seen counting up and this mail is the one still
    // in the box at the end.
    EXPECT_EQ(Send({ItemID::gold, 7})->id, "1");
    EXPECT_EQ(Claim(mail), "Successful");
    EXPECT_EQ(Claim(mail), "Unknown");
    EXPECT_EQ(Claim(nullptr), "Unknown");
    EXPECT_EQ(Player().gold, gold + 100);
    EXPECT_EQ(Box().listMails.size(), 1u);
}

TEST_F(MailBoxTest, AMessageThatWasReadGoesAndBringsNothing) {
    const int gold = Player().gold;
    // The mail carries 100 gold on purpose: a Message is removed with "Successful", but its reward
    // isn't paid out.
    EXPECT_EQ(Claim(Send({ItemID::gold, 100}, Type::Message)), "Successful");
    EXPECT_EQ(Player().gold, gold);
    EXPECT_TRUE(Box().listMails.empty());
}

TEST_F(MailBoxTest, AnEggWaitsForAFreeNest) {
    EggStoreData& nests = Save().inventoryData->eggStoreData;
    // Every nest is taken first, so the claim has to be refused. Freeing slot2 alone then decides
    // where the egg must land.
    for (EggSlotData* nest : nests.Slots()) nest->status = EggStatus::NewEgg;
    const auto egg = Send({ItemID::silverEgg, 1});
    EXPECT_EQ(Claim(egg), "FullEggSlot");
    // Compares the handles, so the same mail must have stayed, not a new one with an equal reward.
    EXPECT_EQ(Box().listMails, std::vector{egg});
    nests.slot2.ResetData();
    EXPECT_EQ(Claim(egg), "Successful");
    EXPECT_EQ(nests.slot2.status, EggStatus::NewEgg);
}

TEST_F(MailBoxTest, MoreEggsThanNestsComeBackOneByOne) {
    // Two mails of one egg are left from the six, so four eggs found a nest. The rest is split up,
    // so that each can be claimed when a single nest becomes free.
    EXPECT_EQ(Claim(Send({ItemID::silverEgg, 6})), "Successful");
    EXPECT_FALSE(Save().inventoryData->eggStoreData.CanAddEgg());
    ASSERT_EQ(Box().listMails.size(), 2u);
    for (const auto& mail : Box().listMails) EXPECT_EQ(mail->reward->item->quantity, 1);
}

TEST_F(MailBoxTest, SoulStonesOfAnyShipWaitForAChoice) {
    const auto mail = Send({ItemID::RandomSoultone, 12});
    const auto ship = Save().mountData->GetMountDetail(MountType::Tamblet_01);
    const int before = ship->soulStone;
    // Without a ship the claim fails and keeps the mail, and claiming all skips it too. Only a
    // named ship gets the 12 stones.
    EXPECT_EQ(Claim(mail), "Unknown");
    EXPECT_EQ(NameOf(ClaimAll().status), "CanNotClaimAll");
    ASSERT_EQ(Box().listMails.size(), 1u);
    EXPECT_EQ(Claim(mail, MountType::Tamblet_01), "Successful");
    EXPECT_EQ(ship->soulStone, before + 12);
}

TEST_F(MailBoxTest, AllAtOnceLeavesWhatDeservesAMoment) {
    EXPECT_EQ(NameOf(ClaimAll().status), "Unknown") << "there is nothing";
    Send({ItemID::silverEgg, 1});
    Send({ItemID::diamond, 5}, Type::Message);
    Send({ItemID::battlePass, 1});
    EXPECT_EQ(NameOf(ClaimAll().status), "CanNotClaimAll");
    // Whatever is in the box now has just been refused by ClaimAll, so this count is what must
    // remain after the next one.
    const size_t stay = Box().listMails.size();

    const int gold = Player().gold, diamonds = Player().diamond;
    const size_t pets = Save().petData->listPetDetail.size();
    Send({ItemID::gold, 100});
    Send({ItemID::diamond, 5});
    Send({ItemID::gold, 100});
    Send({ItemID::exp, 3});
    Send({ItemID::petEgg2, 1});
    Send(Pet(1));
    const ClaimAllMailsResult all = ClaimAll();
    EXPECT_EQ(NameOf(all.status), "Successful");
    EXPECT_EQ(Box().listMails.size(), stay);
    // Six mails give five rewards, because the two of 100 gold are merged into one entry of 200.
    // The pet egg and the pet mail each add a pet.
    ASSERT_EQ(all.rewards.size(), 5u);
    EXPECT_EQ(all.rewards[0].item->quantity, 200);
    EXPECT_EQ(Player().gold, gold + 200);
    EXPECT_EQ(Player().diamond, diamonds + 5);
    EXPECT_EQ(Save().petData->listPetDetail.size(), pets + 2);
}

TEST_F(MailBoxTest, ExperienceOfManyLettersPassesOverNoLevel) {
    const LevelUpInfo& levels = LevelUpInfo::Instance();
    Player().level = 5;
    Player().exp = 0;
    // Sums by item, so neither the order of the gifts nor their split into entries matters.
    std::map<ItemID, int> promised, toCome;
    for (const int level : {5, 6}) {
        // Starting at level 5 with no experience, the two mails together reach level 7. Gifts of
        // both level 6 and level 7 are expected, even when the experience is added in one go.
        Send({ItemID::exp, levels.GetExpForLevel(level)});
        for (const auto& gift : levels.GenerateLevelUpReward(level + 1, MountType::Tamblet_01))
            promised[gift.infoId] += gift.quantity;
    }
    Save().mountData->originalMountType = MountType::Tamblet_01;
    ClaimAll();
    EXPECT_EQ(Player().level, 7);
    for (const auto& gift : Save().tmpLevelUpRewards) toCome[gift.infoId] += gift.quantity;
    EXPECT_EQ(toCome, promised);
}

TEST_F(MailBoxTest, WhatCannotBeMadeStaysInTheBox) {
    const LogCapture log;
    // No pet can be made from this number. The mail must survive a single claim and also a claim
    // of all, which still pays out the gold next to it.
    const auto pet = Send(Pet(4711));
    EXPECT_EQ(Claim(pet), "ErrorFromServer");
    Send({ItemID::gold, 1});
    EXPECT_EQ(ClaimAll().rewards.size(), 1u);
    ASSERT_EQ(Box().listMails.size(), 1u);
    EXPECT_EQ(Box().listMails[0], pet);
}

TEST_F(MailBoxTest, MailsOfAServerComeByTheirKind) {
    const auto mail = [](const char* id, Type kind, int timeLeft) {
        WSMail one;
        one.id = id;
        one.kind = kind;
        one.timeLeft = timeLeft;
        return one;
    };
    // The kind goes first, so b leads although it has the least time. Within Vip more time left
    // comes first, and the equal c and d keep the order they came in.
    Box().Init({mail("a", Type::Vip, 10), mail("b", Type::Message, 1), mail("c", Type::Vip, 50),
                mail("d", Type::Vip, 50)});
    std::string order;
    for (const auto& one : Box().listMails) order += one->id;
    EXPECT_EQ(order, "bcda");
}

}  // namespace
}  // namespace game
