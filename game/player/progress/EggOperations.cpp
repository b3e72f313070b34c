// What the player does with the eggs in the nests.

#include "game/catalogue/GameInformation.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/GrowthReplies.h"
#include "game/player/progress/EggStoreData.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/shop/VideoReward.h"
#include "game/player/save/Agreed.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"

namespace game {

using Status = EggResult::Status;

// A new egg has no running clock yet, so its whole hatching time is paid for. For the others the
// seconds that are left count, which come to 0 once the end time has passed.
int EggStoreData::PriceOfEgg(int nest) {
    const EggSlotData& egg = Nest(nest);
    const ItemInfo* info = DOListItem::GetItemInfo(egg.egg);
    return PriceToOpenNow(egg.status == EggStatus::NewEgg && info ? info->hatchTime : egg.SecondsLeft());
}

// The lambdas hold a copy of the nest's number but a bare pointer to this store, so the store has
// to stay in place while one of them can still run.
Request<EggResult> EggStoreData::Hatch(int nest) {
    const auto check = [=, this] {
        if (Nest(nest).status != EggStatus::NewEgg) return EggResult{Status::Unknown};
        // This nest is known to hold a new egg by now, so a refusal by CanHatchEgg can only mean
        // that as many eggs are hatching as may at once.
        return EggResult{CanHatchEgg() ? Status::Successful : Status::OthersAreHatching};
    };
    return Agreed(
        check, {}, [=] { return WebserviceHelper::HatchEgg(nest); },
        [=, this](const auto&, const auto&) {
            HatchEgg(nest);
            // The kind can still be read after HatchEgg, which changes nothing but the status and
            // the end time.
            const ItemID egg = Nest(nest).egg;
            ProgressReports& reports = ProgressReports::Current();
            reports.onMissionValue(MissionValueType::HatchEgg, 1);
            reports.onAchievementValue(AchievementValueType::HatchEgg, 1);
            if (egg == ItemID::SuperMagicalEgg)
                reports.onAchievementValue(AchievementValueType::Hatch24HoursEgg, 1);
            if (egg == ItemID::MagicalEgg)
                reports.onAchievementValue(AchievementValueType::Hatch12HoursEgg, 1);
            DataManager::Save();
        });
}

// It is paid for, leaves its nest and gives what was in it in one save.
void EggStoreData::Empty(int nest, EggResult& opened, const std::vector<WSRewardData>& rewards) {
    Nest(nest).ResetData();
    // Once set, the flag stays set. Food comes as a pet reward, too, but does not count as a
    // hatched pet.
    for (const WSRewardData& one : rewards) hasHatchedPet |= one.pet && !IPetInfo::IsFood(one.pet->petType);
    opened.rewards = ReceiveReward(rewards);
    ProgressReports::Current().onMissionValue(MissionValueType::OpenEgg, 1);
    // The save comes last, so that it also holds what the callers took before Empty: the diamonds,
    // or the use of the perk.
    DataManager::Save();
}

Request<EggResult> EggStoreData::Open(int nest) {
    const auto check = [=, this] {
        // An egg stays Hatching after its time is over until somebody recalculates. Without this
        // call it would be refused as not hatched yet.
        RecalculateHatchTime();
        const EggStatus status = Nest(nest).status;
        if (status == EggStatus::Empty) return EggResult{Status::Unknown};
        return EggResult{status == EggStatus::Hatched ? Status::Successful : Status::NotHatchedYet};
    };
    return Agreed(
        check, {}, [=] { return WebserviceHelper::OpenEgg(nest); },
        [=, this](EggResult& opened, const WSOpenHatchedEggResponse& reply) {
            Empty(nest, opened, reply.rewards);
        });
}

Request<EggResult> EggStoreData::OpenNow(int nest) {
    const auto check = [=, this] {
        // Any egg will do, also one that has not begun to hatch; PriceOfEgg tells these cases
        // apart.
        if (Nest(nest).status == EggStatus::Empty) return EggResult{Status::Unknown};
        return EggResult{CanBuyWithPrice(Diamonds(PriceOfEgg(nest))) ? Status::Successful
                                                                     : Status::NotEnoughDiamond};
    };
    return Agreed(
        check, {}, [=] { return WebserviceHelper::OpenEggNow(nest); },
        [=, this](EggResult& opened, const WSOpenHatchedEggNowResponse& reply) {
            // The price has to be taken before Empty, because ResetData sets the end time to now
            // and the seconds left would be 0. It may be lower than the price that was checked, as
            // the egg has hatched on meanwhile.
            opened.price = PriceOfEgg(nest);
            ConsumeCash(Diamonds(opened.price));
            Empty(nest, opened, reply.rewards);
        });
}

Request<EggResult> EggStoreData::OpenWithPerk(int nest) {
    const auto check = [=, this] {
        if (Nest(nest).status == EggStatus::Empty) return EggResult{Status::Unknown};
        return EggResult{Player().CanUseDailyEggHatch() ? Status::Successful : Status::PerkRests};
    };
    // The service is asked in the same way as for diamonds; the difference is what is used up on
    // this side afterwards.
    return Agreed(
        check, {}, [=] { return WebserviceHelper::OpenEggNow(nest); },
        [=, this](EggResult& opened, const WSOpenHatchedEggNowResponse& reply) {
            Player().UseDailyEggHatch();
            Empty(nest, opened, reply.rewards);
        });
}

Request<EggResult> EggStoreData::Remove(int nest, EggRemoveType by) {
    // A video makes the price 0, so both ways of removing an egg run through the same check and
    // the same payment. The price is fixed here, once for both.
    const PriceInfo price =
        Diamonds(by == EggRemoveType::Diamond ? GameInformation::Instance().destroyEggPrice : 0);
    const auto check = [=, this] {
        if (Nest(nest).status == EggStatus::Empty) return EggResult{Status::Unknown};
        return EggResult{CanBuyWithPrice(price) ? Status::Successful : Status::NotEnoughDiamond};
    };
    return Agreed(
        check, {}, [=] { return WebserviceHelper::RemoveEgg(nest); },
        [=, this](const auto&, const auto&) {
            ConsumeCash(price);
            // The nest is reset directly and not through Empty, since a removed egg gives no
            // rewards and is no opened egg for the missions.
            Nest(nest).ResetData();
            VideoReward::eggRemoval.Count(by == EggRemoveType::Video ? 1 : 0);
            DataManager::Save();
        });
}

}  // namespace game
