// Whatever a player may ask for, in every order: who is refused hears why and has lost nothing, and what was
// given and paid adds up, however often the game is killed or the clock is changed.

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/offers/ChapterPackInfo.h"
#include "game/catalogue/offers/Products.h"
#include "game/catalogue/shop/LuckyWheelInfo.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/events/WrittenEvents.h"
#include "game/player/progress/hunt/Hunts.h"
#include "game/player/progress/hunt/TreasureHuntData.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/progress/missions/SeasonRewards.h"
#include "game/player/progress/missions/WeeklyMissions.h"
#include "game/player/progress/shop/DailyShop.h"
#include "game/player/progress/shop/DailyShopInfo.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/eggs/EggShop.h"
#include "game/player/progress/shop/eggs/GachaData.h"
#include "game/player/progress/shop/eggs/PetBanners.h"
#include "game/player/progress/shop/wheel/LuckyWheel.h"
#include "game/player/progress/shop/wheel/LuckyWheelData.h"
#include "game/player/save/FreeDailyData.h"
#include "game/player/save/GameStart.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/services/IAPManager.h"
#include "game/ui/menu/buying/Resources.h"
#include "platform/Store.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

// The helpers look the save up at each call, so they still point at the right data after
// ResetToDefault or a new World has replaced it. A reference kept from them across such a change
// would belong to the old save.
class OperationsTest : public ProfileTest {
  protected:
    EggStoreData& Nests() { return Save().inventoryData->eggStoreData; }
    PetData& Pets() { return *Save().petData; }
    TreasureHuntV2Data& Hunt() { return *Save().treasureHuntV2Data; }
    LuckyWheelData& Wheel() { return *Save().luckyWheelData; }
    DailyShopData& Shop() { return *Save().shopData->dailyShopV2; }
    // Moves the clock relative to where it stands. A negative span sets it back, which the long
    // test does on purpose.
    static void Wait(TimeSpan time) { Clock::Set(Clock::Utc() + time); }
};

// ---- refusals

// A player who has something of everything, and can pay for all of it.
class RefusedOperationsTest : public OperationsTest {
  protected:
    // Builds the same well-supplied player for each question, so that a refusal can come only from
    // what the test changes afterwards. Pets and letters made here are new each time; whatever was
    // kept from an earlier call belongs to an earlier save.
    void BeginRich() {
        Clock::Set(DateTime(2026, 6, 15, 16));
        DataManager::ResetToDefault();
        Player().level = 30;
        Player().gold = Player().diamond = 1'000'000;
        Nests().AddEgg(ItemID::goldEgg, MountType::Tamblet_00);
        Nests().AddEgg(ItemID::silverEgg, MountType::Tamblet_00);
        pet = Pets().AddNewPet(PetType::Pet_00, 3);
        food = Pets().AddNewPet(PetType{2}, 3);
        Hunt().RefreshNewTreasureLandsIfNeeded();
        // The requirements are blanked and cut to one place, so that a team of a single pet,
        // whichever it is, suits the land.
        for (HuntRequirementData& place : Land().requirementData) place = {};
        Land().requirementData.resize(1);
        // The letter holds an egg, not money, because the test about full nests needs a gift that
        // takes a place there.
        Save().mailBoxData->CreateAndAddNewMail("", MailDetail::MailType::Event, {ItemID::silverEgg, 1}, 60);
        // With no free roll left and an hour still to wait, the wheel asks for diamonds, so that a
        // poor player can be refused.
        Wheel().numberOfFreeRoll = 0;
        Wheel().refreshTime = DateTimeHelper::GetTimeNow() + TimeSpan::Hours(1);
        Save().treasureHuntData->RefreshData();
    }
    TreasureLandV2Data& Land() { return *Hunt().treasureLandDatas.at(0); }
    std::string OldLand(size_t index) { return Save().treasureHuntData->treasureLandDatas.at(index).id; }
    void IsPoor() { Player().gold = Player().diamond = 0; }

    // Asks for one thing and expects it to be refused. The save is written out as text after the
    // given change and before the question, so the change itself doesn't count, while any trace
    // the refused request leaves anywhere in the text does. The texts are compared with
    // EXPECT_TRUE because EXPECT_EQ would print both of them whole.
    template <class Status, class Ask, class Given>
    void Refuses(Status why, Ask ask, Given given) {
        BeginRich();
        given();
        const std::string before = Save().GenerateDataJsonString();
        EXPECT_EQ(static_cast<int>(ask().TakeAnswer().status), static_cast<int>(why)) << "refusal " << asked;
        EXPECT_TRUE(Save().GenerateDataJsonString() == before) << "refusal " << asked << " changed something";
        // Numbers the refusals from 0 in the order of the test, which is how a message tells which
        // line failed.
        ++asked;
    }
    // Shows that the same request succeeds when nothing is in its way; without this, a request
    // that is refused for some other reason could pass as a proper refusal. The call within
    // decltype is not evaluated, so the request is made once. A message names the refusal before
    // it, or -1 if there was none yet.
    template <class Ask>
    void Agrees(Ask ask) {
        BeginRich();
        EXPECT_EQ(static_cast<int>(ask().TakeAnswer().status),
                  static_cast<int>(decltype(ask().TakeAnswer().status)::Successful))
            << "after refusal " << asked - 1;
    }

    PetData::Pet pet, food;
    int asked = 0;
};

TEST_F(RefusedOperationsTest, TellWhyAndTakeNothing) {
    const LogCapture log;
    const auto nothing = [] {};
    const auto isPoor = [this] { IsPoor(); };

    using Egg = EggResult::Status;
    const auto hatch = [&] { return Nests().Hatch(0); };
    Agrees(hatch);
    // The player has two eggs, at 0 and 1, so 3 is a nest without an egg.
    Refuses(Egg::Unknown, [&] { return Nests().Hatch(3); }, nothing);
    Refuses(Egg::Unknown, hatch, [&] { Nests().HatchEgg(0); });
    // Egg 1 is made to hatch first, and then egg 0 is asked for: one at a time. In the line before
    // it is the same egg that hatches already, which has another answer.
    Refuses(Egg::OthersAreHatching, hatch, [&] { Nests().HatchEgg(1); });
    Refuses(Egg::Unknown, [&] { return Nests().Open(3); }, nothing);
    Refuses(Egg::NotHatchedYet, [&] { return Nests().Open(0); }, nothing);
    Refuses(Egg::Unknown, [&] { return Nests().OpenNow(3); }, nothing);
    Refuses(Egg::NotEnoughDiamond, [&] { return Nests().OpenNow(0); }, isPoor);
    Refuses(Egg::PerkRests, [&] { return Nests().OpenWithPerk(0); }, nothing);
    Refuses(Egg::Unknown, [&] { return Nests().Remove(3, EggRemoveType::Diamond); }, nothing);
    Refuses(Egg::NotEnoughDiamond, [&] { return Nests().Remove(0, EggRemoveType::Diamond); }, isPoor);

    using Room = ExtendSlotResult::Status;
    const auto extendPets = [&] { return Pets().ExtendPetSlot(); };
    const auto extendEquipment = [&] { return Save().inventoryData->ExtendEquipmentSlot(); };
    // Which currency an extension costs is read from the save, so the expected answer follows the
    // price and needn't be changed with it.
    const auto isPaidWith = [&](BasicSlotInfo& room) {
        return room.priceInfoNeedToExtend.currency == PriceInfo::Currency::gold ? Room::NotEnoughGold
                                                                                : Room::NotEnoughDiamond;
    };
    // The expected status is worked out before Refuses sets up its own player, so a fresh save has
    // to be there already for the prices to be read from.
    BeginRich();
    Refuses(isPaidWith(Pets().basicSlotPetInfo), extendPets, isPoor);
    Refuses(isPaidWith(Save().inventoryData->basicSlotEquipmentInfo), extendEquipment, isPoor);
    // A price of -1 stands for a bag that can't grow any further, and this is told even to
    // somebody with a million of everything.
    Refuses(Room::MaximumSlot, extendPets, [&] { Pets().basicSlotPetInfo.priceInfoNeedToExtend.price = -1; });
    Refuses(Room::MaximumSlot, extendEquipment,
            [&] { Save().inventoryData->basicSlotEquipmentInfo.priceInfoNeedToExtend.price = -1; });

    // The lambdas reach the pets through the fixture and not by copy, so each call deals with the
    // pet of the latest BeginRich.
    const auto sell = [&] { return Pets().Sell(pet); };
    Agrees(sell);
    Refuses(SellPetResult::Status::PetIsBeingLocked, sell, [&] { pet->isLocked = true; });
    Refuses(SellPetResult::Status::Unknown, sell, [&] { Pets().RemovePet(pet); });
    const auto summon = [&] { return Pets().Summon(PetType::Pet_00); };
    const auto hasShards = [&] { Pets().ShardsOf(PetType::Pet_00).quantity = 1'000; };
    Refuses(SummonPetResult::Status::NotEnoughShards, summon, nothing);
    // The shards have to be there, or their absence would be told before that of the gold.
    Refuses(SummonPetResult::Status::NotEnoughGold, summon, [&] { hasShards(), IsPoor(); });
    Refuses(SummonPetResult::Status::Unknown, [&] { return Pets().Summon(PetType{4711}); }, nothing);

    using Level = LevelingPetResult::Status;
    // The pet that grows and the one that is given up are different ones; the refusals below try
    // locked, worn, absent and doubled sacrifices.
    const auto level = [&] { return Pets().Leveling(pet, {food}); };
    Agrees(level);
    Refuses(Level::NotEnoughGold, level, isPoor);
    Refuses(Level::PetSacrificeIsBeingLocked, level, [&] { food->isLocked = true; });
    Refuses(Level::PetSacrificeIsBeingEquipped, level, [&] { Pets().SetCurrentPetOnLeft(food.get()); });
    Refuses(Level::NotEnoughPetSacrifice, [&] { return Pets().Leveling(pet, {}); }, nothing);
    // A pet can't be its own sacrifice, and in the next line the same pet can't be counted twice.
    // Both are answered as if too few had been offered.
    Refuses(Level::NotEnoughPetSacrifice, [&] { return Pets().Leveling(pet, {pet}); }, nothing);
    Refuses(Level::NotEnoughPetSacrifice, [&] { return Pets().Leveling(pet, {food, food}); }, nothing);
    const auto evolve = [&] { return Pets().Evolve(pet, {food}); };
    Refuses(EvolvePetResult::Status::CanNotEvolve, evolve, nothing);

    using Mail = ClaimMailResult::Status;
    MailBoxData::Mail mail;
    // The letter is looked up when it is claimed, since each player gets a new one. It is also
    // left in mail for the refusal after the first claim.
    const auto claim = [&] {
        mail = Save().mailBoxData->listMails.at(0);
        return Save().mailBoxData->ClaimMail(mail);
    };
    Agrees(claim);
    // The letter in mail comes from the player before, who has claimed it. The new player's list
    // doesn't hold it, so it is unknown there.
    Refuses(Mail::Unknown, [&] { return Save().mailBoxData->ClaimMail(mail); }, nothing);
    // Fills the nests to the last place, however many there are, so that the egg in the letter
    // finds none.
    Refuses(Mail::FullEggSlot, claim, [&] {
        while (Nests().CanAddEgg()) Nests().AddEgg(ItemID::silverEgg, {});
    });
    Refuses(
        ClaimAllMailsResult::Status::CanNotClaimAll, [&] { return Save().mailBoxData->ClaimAllMails(); },
        nothing);
    Refuses(
        ClaimAllMailsResult::Status::Unknown, [&] { return Save().mailBoxData->ClaimAllMails(); },
        [&] { Save().mailBoxData->listMails.clear(); });

    using Hunted = HuntResult::Status;
    const auto start = [&] { return Hunts::Start(0, {pet}); };
    Agrees(start);
    Refuses(Hunted::Unknown, [&] { return Hunts::Start(99, {pet}); }, nothing);
    Refuses(Hunted::WrongTeam, [&] { return Hunts::Start(0, {}); }, nothing);
    Refuses(Hunted::IsBusy, start, [&] { pet->isLocked = true; });
    // The land is taken by the other pet, so the one that is asked for is free and the refusal
    // comes from the land alone.
    Refuses(Hunted::Unknown, start, [&] { Land().StartHunt({*food}); });
    Refuses(Hunted::Unknown, [&] { return Hunts::Claim(0); }, nothing);
    Refuses(Hunted::StillHunting, [&] { return Hunts::Claim(0); }, [&] { Land().StartHunt({*pet}); });
    Refuses(Hunted::Unknown, [&] { return Hunts::FinishNow(0); }, nothing);
    Refuses(
        Hunted::NotEnoughDiamond, [&] { return Hunts::FinishNow(0); },
        [&] {
            // With nine hours still to go, finishing at once costs something, and the hunter has
            // nothing to pay with.
            Land().duration = TimeSpan::Hours(9);
            Land().StartHunt({*pet});
            IsPoor();
        });
    Refuses(Hunted::NotEnoughDiamond, [] { return ShipHunts::Refresh(); }, isPoor);
    // The first of the old lands needs no unlocking, so asking for it is refused. The second is
    // still closed: it can be unlocked for gold, and no ship can start there before.
    Refuses(Hunted::Unknown, [&] { return ShipHunts::Unlock(OldLand(0)); }, nothing);
    Refuses(Hunted::NotEnoughGold, [&] { return ShipHunts::Unlock(OldLand(1)); }, isPoor);
    Refuses(Hunted::Unknown, [&] { return ShipHunts::Start(OldLand(1), MountType::Tamblet_00); }, nothing);
    Refuses(Hunted::Unknown, [&] { return ShipHunts::Claim(OldLand(0)); }, nothing);

    const auto buy = [] { return DailyShop::Buy(1); };
    Agrees(buy);
    Refuses(DailyShop::Status::NotEnoughMoney, buy, isPoor);
    // The row stays in the shop with no packs left, which is told differently from a row that
    // doesn't exist, such as 99 below.
    Refuses(DailyShop::Status::SoldOut, buy, [&] { Shop().items[1].numberOfPacks = 0; });
    Refuses(DailyShop::Status::NotThere, [] { return DailyShop::Buy(99); }, nothing);
    Refuses(DailyShop::Status::NotEnoughMoney, DailyShop::Refresh, isPoor);

    const auto spin = [] { return LuckyWheel::Spin(LuckyWheel::Turn::Diamonds); };
    Agrees(spin);
    Refuses(LuckyWheel::Status::NotEnoughDiamond, spin, isPoor);
    Refuses(LuckyWheel::Status::OutOfSpins, spin, [&] { Wheel().spinLeft = 0; });
    // Without its lists the free daily data has no turn to give. This is refused although the
    // player could pay, because a free turn was asked for.
    Refuses(
        LuckyWheel::Status::NoneToday, [] { return LuckyWheel::Spin(LuckyWheel::Turn::FreeDaily); },
        [&] { Save().freeDailyData->lists = {}; });
    Refuses(LuckyWheel::Status::NotEnoughDiamond, LuckyWheel::Refresh, isPoor);
    // 99 is meant to lie beyond the number of refreshes in a day, so here money doesn't help
    // either.
    Refuses(LuckyWheel::Status::NoneToday, LuckyWheel::Refresh, [&] { Wheel().countRefreshInDay = 99; });
}

// ---- ten thousand things that players do

class AccountsTest : public OperationsTest {
  protected:
    using Store = platform::Store;
    // What one pack3 brings. CheckBalances multiplies it by the number of transactions in the
    // save, so it has to change together with the catalogue.
    static constexpr int packOfDiamonds = 880;

    struct Balance {
        int64_t gold = 0, diamonds = 0;  // without those that were paid for with money
    };
    // Entry i is what the player should own after action i; entry 0 is the beginning. The last
    // entry is the one being written, and Kill cuts off those the disk doesn't know of.
    std::vector<Balance> after{1};  // each action; the save says which was its last one

    // Whoever pays and is given something says so here.
    void Pay(const PriceInfo& price) {
        if (price.currency == PriceInfo::Currency::gold) after.back().gold -= price.price;
        if (price.currency == PriceInfo::Currency::diamond) after.back().diamonds -= price.price;
    }
    // Books what an answer says was given, gold and diamonds only. Rewards without an item, and
    // all other items, leave the balance alone.
    void Get(const std::vector<WSRewardData>& rewards) {
        for (const WSRewardData& reward : rewards) {
            if (!reward.item) continue;
            if (reward.item->infoId == ItemID::gold) after.back().gold += reward.item->quantity;
            if (reward.item->infoId == ItemID::diamond) after.back().diamonds += reward.item->quantity;
        }
    }

    // Does one thing of the given kind, from 0 to 12, and books in the last balance what the
    // answer says about it. The request may well be refused, and then nothing is booked, so a
    // refusal that takes or gives something shows in CheckBalances.
    void Visit(int kind) {
        // Draws from one more than there are, so that now and then something is asked for that
        // isn't there: with 5 rows it gives 0 to 5, and 5 must be refused.
        const auto index = [](size_t count) { return Chance().Below(static_cast<uint32_t>(count + 1)); };
        if (kind == 0) {
            const size_t row = index(Shop().items.size());
            // The price is noted before buying, because the row may cost something else
            // afterwards. A row that doesn't exist isn't asked for its price.
            const PriceInfo price = row < Shop().items.size() ? DailyShop::PriceOf(row) : PriceInfo();
            const auto bought = DailyShop::Buy(row).TakeAnswer();
            if (bought.status == DailyShop::Status::Successful) Pay(price), Get(bought.rewards);
        } else if (kind == 1) {
            // Whether the refresh costs diamonds has to be asked first, since a successful one may
            // use up what made it free.
            const bool isPaid = DailyShop::PriceOfRefresh() == DailyShop::RefreshPrice::Diamonds;
            if (DailyShop::Refresh().TakeAnswer().status == DailyShop::Status::Successful && isPaid)
                Pay(DailyShopInfo::Instance().refreshPrice);
        } else if (kind == 2) {
            // A free roll is used up by the turn itself, so it is looked for beforehand. Two turns
            // of three are asked for with diamonds and one with a video.
            const bool isPaid = Wheel().numberOfFreeRoll < 1;
            const auto turn = Chance().Below(3) ? LuckyWheel::Turn::Diamonds : LuckyWheel::Turn::Video;
            const auto spun = LuckyWheel::Spin(turn).TakeAnswer();
            if (spun.status != LuckyWheel::Status::Successful) return;
            if (isPaid && turn == LuckyWheel::Turn::Diamonds)
                Pay(Diamonds(LuckyWheelInfo::Instance().spinCost));
            Get(spun.rewards);
        } else if (kind == 3) {
            // Both are read before the refresh, which may change them for the next time.
            const bool isFree = Wheel().IsRefreshFree();
            const int price = Wheel().refreshPrice;
            if (LuckyWheel::Refresh().TakeAnswer().status == LuckyWheel::Status::Successful && !isFree)
                Pay(Diamonds(price));
        } else if (kind == 4) {
            constexpr ItemID sent[] = {ItemID::gold, ItemID::diamond, ItemID::petEgg2, ItemID::silverEgg};
            const ItemID item = sent[Chance().Below(4)];
            // Sending a letter gives nothing yet, so nothing is booked: its contents count when
            // kinds 5 or 6 claim them.
            Save().mailBoxData->CreateAndAddNewMail("", MailDetail::MailType::Event,
                                                    {item, item == ItemID::gold ? 300 : 1}, 60);
            DataManager::Save();
        } else if (kind == 5) {
            auto& mails = Save().mailBoxData->listMails;
            if (const size_t which = index(mails.size()); which < mails.size())
                if (const auto claimed = Save().mailBoxData->ClaimMail(mails[which]).TakeAnswer();
                    claimed.status == ClaimMailResult::Status::Successful)
                    Get(claimed.rewards);
        } else if (kind == 6) {
            // The status isn't looked at, so a refused answer must come without rewards, or the
            // balance would be wrong.
            Get(Save().mailBoxData->ClaimAllMails().TakeAnswer().rewards);
        } else if (kind == 7) {
            Hunt().RefreshData();
            const int land = static_cast<int>(index(6));
            // One visit tries to claim; if the hunt is still going on, it pays to end it; and
            // otherwise it sends out a new team. This way the same land goes through all its
            // states over many visits.
            const auto found = Hunts::Claim(land).TakeAnswer();
            if (found.status == HuntResult::Status::Successful) return Get(found.rewards);
            if (found.status == HuntResult::Status::StillHunting) {
                const auto soon = Hunts::FinishNow(land).TakeAnswer();
                if (soon.status != HuntResult::Status::Successful) return;
                Pay(Diamonds(soon.price));
                return Get(soon.rewards);
            }
            std::vector<PetData::Pet> team;
            const auto open = Hunt().FindLand(land);
            for (size_t place = 0; open && place < open->requirementData.size(); ++place) {
                // Each place takes any pet once its requirement is blanked. Pets already in the
                // team are passed over, so nobody is sent twice; if too few are free, the team
                // stays small and Start decides.
                open->requirementData[place] = {};
                for (const auto& pet : Pets().listPetDetail)
                    if (!std::ranges::count(team, pet) && Hunts::MayHunt(*pet)) {
                        team.push_back(pet);
                        break;
                    }
            }
            Hunts::Start(land, team);
        } else if (kind == 8) {
            const int nest = DrawBelow(4);
            // The answer doesn't matter: either the egg begins to hatch or it can't, and the next
            // line tries to open the nest in both cases.
            Nests().Hatch(nest);
            const auto opened = (Chance().Below(2) ? Nests().Open(nest) : Nests().OpenNow(nest)).TakeAnswer();
            if (opened.status != EggResult::Status::Successful) return;
            // The price comes from the answer, for both ways of opening, so one that was free must
            // say 0.
            Pay(Diamonds(opened.price));
            Get(opened.rewards);
        } else if (kind == 9) {
            std::vector<SeasonReward> some = ReadySeasonRewards();
            // Takes the first few rewards that are ready, from none to all of them.
            some.resize(std::min<size_t>(index(some.size()), some.size()));
            Get(TakeSeasonRewards(some).rewards);
        } else if (kind == 10) {
            MissionData& missions = *Save().missionData;
            const auto& all =
                Chance().Below(2) ? missions.dailyMissions : missions.currentWeeklyMissions.at(0);
            if (all.empty()) return;
            const auto mission = all[Chance().Below(static_cast<uint32_t>(all.size()))];
            // The mission is made complete first, since waiting for the random player to fulfil it
            // would leave little to claim.
            mission->Complete();
            Get(missions.ClaimMissionReward(mission).TakeAnswer());
        } else if (kind == 11) {
            DailyLoginRewardData& gifts = *Save().dailyLoginRewardData;
            if (gifts.CanReceive()) gifts.BeginAgain();
            Get(ReceiveReward(gifts.Today(Chance().Below(2)), [&gifts] { return gifts.Take(); }));
        } else if (Chance().Below(20) == 0) {
            // Nothing is booked for what is bought with money: the diamonds may come later, so
            // CheckBalances counts them by the transactions in the save.
            IAPManager::Instance().InitiatePurchase(ProductId("pack3"));
        }
    }

    // ---- money: a shop that delivers late, twice, or not before the game is started again

    std::vector<Store::Purchase> unfinished;
    // Counts the purchases and gives each its own transaction number. Like the unfinished ones, it
    // belongs to the test and not to the game, so it outlives a kill as a real shop would.
    int paid = 0;

    // Connects a pretend shop. It is called again for each new world, and on opening it delivers
    // whatever hasn't been confirmed, as shops do after a restart.
    void OpenStore() {
        Store& store = Store::Current();
        store.open = [this, &store](const std::vector<std::string>& ids) {
            for (const std::string& id : ids) store.products[id].price = "$1";
            // Goes through a copy, because a delivery may be confirmed at once, and then finish
            // erases from the list that is being walked.
            for (const Store::Purchase& purchase : std::vector(unfinished)) store.delivered(purchase);
            return true;
        };
        store.buy = [this, &store](const std::string& productId) {
            const Store::Purchase bought{.productId = productId,
                                         .state = Store::Purchase::State::Paid,
                                         .transaction = std::to_string(++paid)};
            unfinished.push_back(bought);  // until it is confirmed, which may be at once
            // Delivers the purchase not at all, once or twice. If not at all, it comes when the
            // shop is opened next; if twice, the second must give nothing.
            for (uint32_t times = Chance().Below(3); times > 0; --times) store.delivered(bought);
        };
        store.finish = [this](const std::string& transaction) {
            std::erase_if(unfinished, [&](const auto& one) { return one.transaction == transaction; });
            return true;
        };
        // The hooks have to be set before this, as the game opens the shop through them.
        IAPManager::Instance().InitializePurchasing();
        GameStart::IsDone();  // begins the application, which tells of new days
    }

    // ---- and what happens to them

    std::optional<World> next;

    // Ends the game without a farewell and starts it again from what is on the disk. Opening the
    // shop then brings purchases that were never confirmed.
    void Kill() {
        // The random numbers are carried over to the new world; otherwise the player could repeat
        // the same actions after each kill.
        const Random chance = Chance();
        next.reset();
        next.emplace();
        Chance() = chance;
        DataManager::Init();
        OpenStore();
        // Goes back to the balance that belongs to the save. If 57 actions are booked and the save
        // says 55, 56 entries stay, and the last one is that after action 55.
        after.resize(static_cast<size_t>(Save().countGamePlayToShowVideoAds) + 1);
    }
    // Compares the wallet with the books. Gold must match exactly; diamonds must match those
    // booked plus 880 for each transaction the save knows. A fatal failure only leaves this
    // function, so callers wrap it to stop the test too.
    void CheckBalances(int action) {
        const auto bought = static_cast<int64_t>(Save().purchasedTransactionIds.size()) * packOfDiamonds;
        ASSERT_EQ(Player().gold, after.back().gold) << "after action " << action;
        ASSERT_EQ(Player().diamond, after.back().diamonds + bought) << "after action " << action;
    }
};

TEST_F(AccountsTest, EveryCoinAndDiamondIsAccountedFor) {
    const LogCapture log;
    Player().level = 30;
    Save().storyModeData->SetCurrentMap(9);
    Player().seasonPassData.Reset([] {}, [] {});
    RepopulateWeeklyMissionCache();
    Player().gold = 20'000;
    Player().diamond = 2'000;
    after.back() = {20'000, 2'000};
    for (int i = 0; i < 12; ++i) Pets().AddNewPet(PetType::Pet_00, 4);
    Hunt().RefreshNewTreasureLandsIfNeeded();
    DataManager::SetContinuousSave(true);
    // The start is put on the disk before anything happens, so that even the earliest kill finds
    // this player there.
    ASSERT_TRUE(DataManager::SaveNow());
    OpenStore();

    int kills = 0;
    std::array<int, 13> moved{};  // gold or diamonds, by what was done
    for (int action = 1; action <= 10'000; ++action) {
        // The new entry begins as a copy of the last, and Visit changes it. An action that is
        // refused leaves two equal entries.
        after.push_back(after.back());
        const int kind = DrawBelow(13);
        Visit(kind);
        // The field is borrowed as a number for the balance, which is why Kill can find the right
        // one. It is the place in the list and not the action, as kills shorten the list. It is
        // set before the frame, so that what is saved from here on carries it.
        Save().countGamePlayToShowVideoAds = static_cast<int>(after.size()) - 1;
        World::Current().Frame(false);
        ASSERT_NO_FATAL_FAILURE(CheckBalances(action)) << "kind " << kind;
        const Balance &now = after.back(), &before = after[after.size() - 2];
        moved[static_cast<size_t>(kind)] += now.gold != before.gold || now.diamonds != before.diamonds;

        // Of 400 numbers, 4 kill the game, 36 let up to nine hours pass and one sets the clock
        // back two days. In ten thousand actions that makes about 100 kills, 900 waits and 25
        // steps back.
        const uint32_t event = Chance().Below(400);
        if (event < 4) Kill(), ++kills;
        if (event >= 4 && event < 40) Wait(TimeSpan::Hours(Chance().Between(0, 9)));
        if (event == 40) Wait(TimeSpan::Days(-2));
        // Checked again, because neither a kill nor a changed clock may give or take anything by
        // itself.
        ASSERT_NO_FATAL_FAILURE(CheckBalances(action)) << "event " << event;
    }
    // The last restart delivers what was still on its way, so that afterwards each purchase can be
    // expected in the save.
    Kill();
    World::Current().Frame(false);
    CheckBalances(10'000);
    EXPECT_GT(kills, 50);
    // One action in 13 is of the last kind and one in 20 of these buys, which makes about 38
    // purchases.
    EXPECT_GT(paid, 20);
    // Makes sure the test did something: a kind that is nearly always refused would prove nothing.
    // Kinds 4 and 12 are missing because sending a letter and buying with money change no booked
    // balance.
    for (const int kind : {0, 1, 2, 3, 5, 6, 7, 8, 9, 10, 11})
        EXPECT_GT(moved[static_cast<size_t>(kind)], 10) << "hardly anybody could do " << kind;
    EXPECT_EQ(std::ssize(Save().purchasedTransactionIds), paid) << "what was paid for arrives once";
    const auto& mails = Save().mailBoxData->listMails;
    for (const auto& mail : mails) EXPECT_TRUE(mail->reward || !mail->message.empty());
}

// ---- the game ends within a purchase

// What each section of the shop sells, and how often the player has bought there. Whatever it is, price,
// goods and all that counts them are on the disk together, or none of them is.
class KilledInTheShopTest : public AccountsTest {
  protected:
    struct Purchase {
        const char* section;
        std::function<void()> buy;
        bool isForMoney = false;
    };

    // Sets up the same player each time, with the same clock and the same random numbers, so that
    // a killed game can be compared with one that went on. Anything random that isn't fixed here
    // would make the two differ.
    void Begin() {
        Clock::Set(DateTime(2026, 6, 15, 16));
        next.reset();
        next.emplace();
        Chance() = Random(7);
        unfinished.clear();
        DataManager::ResetToDefault();
        DataManager::SetContinuousSave(true);
        Player().level = 30;
        Player().gold = Player().diamond = 5'000;
        Save().storyModeData->SetCurrentMap(30);
        // One known row with a single pack, so that what is bought today doesn't depend on the
        // draw.
        Shop().items = {{.listItems = {{ItemID::SoulStone_Tamblet_00, 5}},
                         .listPrices = {Diamonds(10)},
                         .numberOfPacks = 1,
                         .maxPacks = 1}};
        Save().shopData->superBonusData->ticket = 5;
        // The free gifts have been due for an hour, so they can be taken at once.
        Save().shopData->nextFreePremiumDroneChest = Save().shopData->nextFreeDroneChest =
            DateTimeHelper::GetTimeNow() - TimeSpan::Hours(1);
        GachaData::GachaDataInit(BannerOfTheWeek());
        OpenStore();
        // Replaces what OpenStore has just set, so it must come after it. This shop delivers once
        // and at once, without chance; the purchase is noted first, so that a confirmation during
        // the delivery can remove it.
        Store::Current().buy = [this](const std::string& productId) {
            unfinished = {
                {.productId = productId, .state = Store::Purchase::State::Paid, .transaction = "1"}};
            Store::Current().delivered(unfinished[0]);
        };
        Pass(0.1);
        // The untouched player is on the disk before anything is bought, so a game killed at once
        // comes back as this one.
        ASSERT_TRUE(DataManager::SaveNow());
    }
    // Runs frames until the time has passed, with the clock moving along. For 0 seconds no frame
    // runs at all, so the game is killed before it could do anything after the purchase.
    static void Pass(double seconds) {
        for (double end = World::Current().time.realNow + seconds; World::Current().time.realNow < end;) {
            World::Current().Frame(false);
            Clock::Pass(FrameTime::realFrame);
        }
    }
    // Whatever a purchase may change, in one line.
    std::string Owned() {
        const auto& bonus = *Save().shopData->superBonusData;
        const auto& banners = Save().gachaData->listAllBanner;
        int points = 0;
        for (const auto& mission : Save().missionData->allStarterMissions) points += mission->currentValue;
        // Only what is listed here is compared, so goods of a new kind need a line of their own.
        // As text, it shows in a message at once which count went astray.
        const std::pair<const char*, size_t> counts[] = {
            {"diamonds", Player().diamond},
            {"gold", Player().gold},
            {"stamina", Player().staminaInfo.stamina},
            {"pets", Pets().listPetDetail.size()},
            {"equipment", Save().inventoryData->equipments.size()},
            {"hearts", Save().mountData->GetMountDetail(MountType::Tamblet_00)->soulStone},
            {"hearts bought", Shop().BoughtSoulstones(MountType::Tamblet_00)},
            {"of today", Shop().items.at(0).numberOfPacks},
            {"things today", Shop().items.size()},
            {"tickets", bonus.ticket},
            {"prizes", bonus.numberOfRewardCollected},
            {"draws", banners.empty() ? 0 : banners[0].numberOfTries},
            {"videos", EggShop::CountForVideo()},
            {"letters", Save().mailBoxData->listMails.size()},
            {"chapters", Save().shopData->boughtChapterPack.size()},
            {"missions", points},
        };
        std::string all;
        for (const auto& [name, count] : counts) all += Format("{0} {1}, ", name, count);
        return all;
    }
};

TEST_F(KilledInTheShopTest, WhatIsPaidForIsThereOrNothingWasPaid) {
    const LogCapture log;
    const auto& packs = WSCashShopInfo::Instance();
    // Each entry looks up what it buys when it is called, because Begin replaces the save before
    // every purchase.
    const Purchase purchases[] = {
        {"today", [] { DailyShop::Buy(0); }},
        {"today, new things", [] { DailyShop::Refresh(); }},
        {"banner", [this] { PetBanners::Draw(Save().gachaData->listAllBanner.at(0).bannerId, 10); }},
        {"eggs", [] { EggShop::Buy(ItemID::petEgg2, 10); }},
        {"eggs, for a video", [] { EggShop::TakeForVideo(ItemID::petEgg2); }},
        {"eggs, given away", [] { EggShop::Take(EggShop::Gift::Egg); }},
        {"prizes",
         [this] {
             // If there is no prize, nothing is received, and the test fails because the player
             // owns the same as before.
             if (const auto* prize = Save().shopData->superBonusData->Take(4))
                 ReceiveReward({*prize->rewardData});
         }},
        {"gold", [&] { Resources::Exchange(packs.goldPacks[0], Resources::GoldIn(packs.goldPacks[0])); }},
        {"gold, for a video", [] { Resources::GiveForVideo(ResourceType::Gold); }},
        {"stamina", [&] { Resources::Exchange(packs.wingPacks[0]); }},
        {"diamonds", [] { IAPManager::Instance().InitiatePurchase(ProductId("pack3")); }, true},
        {"chapter packs",
         [this] {
             const auto sold = Save().shopData->GetCurrentChapterPacks();
             IAPManager::Instance().InitiatePurchase(sold.at(0).FullPackId());
         },
         true},
    };
    for (const Purchase& purchase : purchases) {
        ASSERT_NO_FATAL_FAILURE(Begin());
        const std::string before = Owned();
        purchase.buy();
        // The first run isn't disturbed and lasts longer than any of those that are killed, so it
        // tells what the full purchase looks like.
        Pass(4);
        const std::string bought = Owned();
        EXPECT_NE(bought, before) << purchase.section;
        for (const double seconds : {0.0, 0.02, 0.5, 3.0}) {
            ASSERT_NO_FATAL_FAILURE(Begin());
            ASSERT_EQ(Owned(), before) << "two players begin alike";
            purchase.buy();
            Pass(seconds);
            // Asked before the kill, which lets the shop deliver again. With money still
            // unconfirmed, or after more than two seconds, the goods must be there: killed after
            // 0.5 s, a purchase for gold may be undone as a whole, but after 3 s it may not.
            const bool isPaid = !unfinished.empty() || seconds > 2;
            Kill();
            Pass(1);
            const std::string now = Owned();
            // A state between the two, such as a price without its goods, fits neither text and
            // fails at any time.
            EXPECT_TRUE(now == bought || (now == before && !isPaid))
                << purchase.section << ", killed after " << seconds << " s:\n  " << before << "\n  " << bought
                << "\n  " << now;
        }
    }
}

}  // namespace
}  // namespace game
