/*
 * Gives the device's own answers to what the game asks of its service. Requests about a ship or a
 * piece of equipment are checked against the save and change nothing, so the caller acts and pays
 * only after looking at the reply. The shop calls bring the save up to date and answer without
 * data, while the home screen, the missions and the upgrade send back what they found or drew.
 */
#include "game/player/net/WebserviceHelper.h"

#include <algorithm>

#include "game/catalogue/GameInformation.h"
#include "game/catalogue/items/EquipmentInfo.h"
#include "game/catalogue/progress/MissionInfomation.h"
#include "game/core/Chance.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/Deployment.h"
#include "game/core/Names.h"
#include "game/player/day/ServerDay.h"
#include "game/player/net/replies/AccountReplies.h"
#include "game/player/net/replies/GrowthReplies.h"
#include "game/player/net/replies/LeagueReplies.h"
#include "game/player/net/replies/ShopReplies.h"
#include "game/player/net/replies/WSHomeScreenResponse.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/runs/PostedRun.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/offers/OfferMaker.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"

namespace game {

// serviceBaseURL copies serviceCheckVersionURL, which works because the class declares that one
// first: members are set up in the order of their declaration, not of this list.
WebserviceHelper::WebserviceHelper(World&)
    : serviceCheckVersionURL(Deployment::Get().webservice),
      serviceBaseURL(serviceCheckVersionURL),
      chatSocketUrl(Deployment::Get().chat),
      send(Http::Ask),
      checkVersion(CheckVersion),
      login(Login),
      postScore([](const PostedRun& run) { return WSReply(AnswerOnDevice(run)); }),
      loadLeagueLeaderboardV2(LoadLeagueLeaderboardV2),
      rerollPassiveSkillPet(RerollPassiveSkillPet) {}

// ---- what only has to be agreed on

using Agreement = WebserviceHelper::Agreement;

// Ships() must have a detail for the ship, even for one that is to be summoned; otherwise the
// caller gets serverError.
static Agreement AgreeFor(MountType ship) {
    if (!Ships().GetMountDetail(ship)) return WSError{ErrorCode::serverError};
    return WSBaseDataResponse();
}
Agreement WebserviceHelper::SellectMount(MountType ship) { return AgreeFor(ship); }
Agreement WebserviceHelper::FeedMount(MountType ship) { return AgreeFor(ship); }
Agreement WebserviceHelper::SummonMount(MountType ship) { return AgreeFor(ship); }
Agreement WebserviceHelper::QuickSummonMount(MountType ship) { return AgreeFor(ship); }
Agreement WebserviceHelper::EvolveMount(MountType ship) { return AgreeFor(ship); }
Agreement WebserviceHelper::UpgradeMountSkill(MountType ship, int) { return AgreeFor(ship); }

static Agreement AgreeFor(const EquipmentItemData& piece) {
    // Compared by address, not by content: a copy with the same id is refused, and so is a piece
    // that the inventory no longer has.
    if (Inventory().GetEquipmentData(piece.id).get() != &piece) return WSError{ErrorCode::serverError};
    return WSBaseDataResponse();
}
Agreement WebserviceHelper::EquipEquipment(MountType, const EquipmentItemData& piece) {
    return AgreeFor(piece);
}
Agreement WebserviceHelper::UnEquipEquipment(MountType, const EquipmentItemData& piece) {
    return AgreeFor(piece);
}
Agreement WebserviceHelper::SellEquipment(MountType, const EquipmentItemData& piece) {
    return AgreeFor(piece);
}
// This one and the next three look at nothing in the save, so they agree whatever they are given.
Agreement WebserviceHelper::ExtendEquipmentSlot() { return WSBaseDataResponse(); }
Agreement WebserviceHelper::ExtendPetSlot() { return WSBaseDataResponse(); }
Agreement WebserviceHelper::ClaimAchievementReward(int) { return WSBaseDataResponse(); }
Agreement WebserviceHelper::ClaimMissionReward(const WSOrderedMissionDetail&) { return WSBaseDataResponse(); }

// ---- what the service knows: on the device it is what the save has, brought up to date

Agreement WebserviceHelper::GetShopData() {
    Shop().ValidateData();
    // Marked whether or not ValidateData found something to change.
    DataManager::MarkChanged();
    return WSBaseDataResponse();
}

Agreement WebserviceHelper::GetCashShopData() {
    CashShop().InitSpecialPackIfNeeded();
    DataManager::MarkChanged();
    return WSBaseDataResponse();
}

Request<WSReply<WSHomeScreenResponse>> WebserviceHelper::GetHomeScreenData() {
    DataManager& save = DataManager::Instance();
    save.timezoneOffset = ServerDay::ZoneOfDevice();  // it may have travelled since
    const auto& mails = MailBox().listMails;
    // Counts the mails whose hasSeen is false: for five mails with two unseen, the reply says 5
    // and 2.
    const auto unseen = std::ranges::count(mails, false, &MailDetail::hasSeen);
    WSHomeScreenResponse reply{.date = DateTimeHelper::GetTimeNow(),
                               .mailBoxCount = static_cast<int>(mails.size()),
                               .newMailCount = static_cast<int>(unseen)};
    // The offers have to be made before the list is read. While the feature is closed, the reply's
    // list stays as it began.
    if (Features::IsOpen(Feature::SpecialOffers)) {
        MakeSpecialOffers();
        reply.specialOffers = SpecialOffers().specialOffers;
    }
    return WSReply(std::move(reply));
}

// ---- what the service decides

Request<WSReply<WSRefreshOnNewDayResponse>> WebserviceHelper::RefreshOnNewDay() {
    MissionData& missions = Missions();
    // Drawn first, because the reply takes its missions from the save.
    missions.DrawMissionsOfToday();
    return WSReply(WSRefreshOnNewDayResponse{.dailyMissions = missions.dailyMissions});
}

Request<WSReply<WSUpgradeEquipmentResponse>> WebserviceHelper::UpgradeEquipment(
    const EquipmentItemData& piece, const std::vector<std::shared_ptr<EquipmentItemData>>& sacrifices) {
    float rate = piece.UpgradeSuccessRate(sacrifices);
    // The perk adds percentage points: a rate of 30 with 5 more is 35, not 31.5.
    if (Player().HasPerk(ItemID::IncreaseUpgradeEquipmentSuccessRatePerk))
        rate += GameInformation::Instance().upgradeRateIncreasePercentage;
    // newEquipment stays unset when the upgrade fails, and that is still a reply without an error,
    // so the caller has to look at it. The piece itself isn't changed here, nor are the sacrifices
    // used up.
    WSUpgradeEquipmentResponse reply;
    // With a rate of 30, a share of 0.25 gives 25 and succeeds, while 0.5 gives 50 and fails.
    if (Chance().Share() * 100 < rate)
        reply.newEquipment = std::make_shared<EquipmentItemData>(UpgradedEquipment(piece));
    return WSReply(reply);
}

}  // namespace game
