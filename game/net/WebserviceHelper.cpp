#include "game/net/WebserviceHelper.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/core/Chance.h"
#include "game/core/Names.h"
#include "game/save/DataManager.h"
#include "game/save/InventoryData.h"
#include "game/save/MountData.h"
#include "game/save/PetData.h"
#include "game/save/PlayerData.h"
#include "game/ui/framework/PopupManager.h"

namespace game {

WSError WSError::Of(int code) {
    return {code,
            std::to_string(code) + " - " +
                Texts::Of(code == ErrorCode::cantConnectToServer ? "Error/CantConnect" : "Error/Server")};
}

void WSError::Show() const {
    PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Error"), message, Texts::Of("UI/Close"));
}

namespace {

PlayerData& Player() { return *DataManager::Instance().playerData; }

template <class Reply>
void Refuse(const WSAnswer<Reply>& onFinished) {
    onFinished(WSError::Of(ErrorCode::serverError), {});
}

// ---- ships

std::shared_ptr<MountDetail> ShipOf(MountType type) {
    return DataManager::Instance().mountData->GetMountDetail(type);
}

void Confirm(MountType ship, const WSAnswer<WSBaseDataResponse>& onFinished) {
    if (!ShipOf(ship)) return Refuse(onFinished);
    onFinished({}, {});
}

// ---- room

void Extend(const std::vector<BasicSlotInfo>& steps, int& bought, const WSAnswer<WSExtendSlot>& onFinished) {
    const int next = std::max(bought, 0) + 1;
    if (next >= static_cast<int>(steps.size())) return Refuse(onFinished);
    const PriceInfo& price = steps[static_cast<size_t>(next) - 1].priceInfoNeedToExtend;
    WSExtendSlot reply{.gold = Player().gold, .diamond = Player().diamond};
    if (price.currency == PriceInfo::Currency::gold) reply.gold -= price.price;
    if (price.currency == PriceInfo::Currency::diamond) reply.diamond -= price.price;
    reply.basicSlotInfo.Init(steps[static_cast<size_t>(next)]);
    bought = next;
    onFinished({}, reply);
}

}  // namespace

void WebserviceHelper::AnswerOnDevice(const PostedRun&, const WSAnswer<WSPostScoreResponse>& onFinished) {
    onFinished({}, {.highScore = DataManager::Instance().bestScoreInWeek2});
}

void WebserviceHelper::SellectMount(MountType ship, const WSAnswer<WSBaseDataResponse>& onFinished) {
    Confirm(ship, onFinished);
}
void WebserviceHelper::FeedMount(MountType ship, const WSAnswer<WSBaseDataResponse>& onFinished) {
    Confirm(ship, onFinished);
}
void WebserviceHelper::QuickSummonMount(MountType ship, const WSAnswer<WSBaseDataResponse>& onFinished) {
    Confirm(ship, onFinished);
}

void WebserviceHelper::SummonMount(MountType type, const WSAnswer<WSSummonMountResponse>& onFinished) {
    const auto ship = ShipOf(type);
    if (!ship) return Refuse(onFinished);
    const WSSummonMountResponse reply{.soulStone = ship->soulStone - ship->NumSoulStonesNeedToSummon(),
                                      .gold = Player().gold - ship->GoldNeedToSummon()};
    onFinished({}, reply);
}

void WebserviceHelper::EvolveMount(MountType type, const WSAnswer<WSEvolveMountResponse>& onFinished) {
    const auto ship = ShipOf(type);
    const int needed = ship ? ship->NumSoulStoneNeedToEvolve() : -1;
    const int own = ship ? std::min<int>(ship->soulStone, needed) : 0;  // spent first
    if (needed < 0 || needed - own > Player().genericShipPart) return Refuse(onFinished);
    const WSEvolveMountResponse reply{.levelEvolution = ship->levelEvolution + 1,
                                      .gold = Player().gold - ship->GoldNeedToEvolve(),
                                      .soulStone = ship->soulStone - own,
                                      .genericShipPart = Player().genericShipPart - (needed - own)};
    onFinished({}, reply);
}

void WebserviceHelper::LevelingPet(const Pet& pet, const std::vector<Pet>& sacrifices,
                                   const WSAnswer<WSLevelingPetResponse>& onFinished) {
    const LevelingPetResult grown = pet->CheckLeveling(sacrifices);
    if (grown.status != LevelingPetResult::Status::Successful)
        return onFinished(WSError::Of(static_cast<int>(grown.status)), {});
    onFinished({}, {grown.newLevel, grown.newExp, Player().gold - grown.goldNeedToLeveling});
}

void WebserviceHelper::EvolvePet(const Pet& pet, const std::vector<Pet>& sacrifices,
                                 const WSAnswer<WSEvolvePetResponse>& onFinished) {
    const EvolvePetResult evolved = pet->CheckEvolve(sacrifices);
    if (evolved.status != EvolvePetResult::Status::Successful)
        return onFinished(WSError::Of(static_cast<int>(evolved.status)), {});
    WSEvolvePetResponse reply{evolved.newLevel, evolved.newLevelEvolution,
                              Player().gold - pet->GoldNeedToEvolve()};
    const IPetInfo* info = pet->Info();
    std::vector<PassiveSkillType> unknown = info ? info->poolSkill : std::vector<PassiveSkillType>();
    std::erase_if(unknown, [&](PassiveSkillType skill) {
        return std::ranges::count(pet->passiveSkills, skill, &PassiveSkillDetail::myType) > 0;
    });
    if (!unknown.empty()) reply.newPassiveSkill = PickOne(unknown);
    onFinished({}, reply);
}

void WebserviceHelper::ExtendEquipmentSlot(const WSAnswer<WSExtendSlot>& onFinished) {
    Extend(GameInformation::Instance().extendSlotEquipmentInfo,
           DataManager::Instance().inventoryData->countTimeExtendSlotEquipment, onFinished);
}
void WebserviceHelper::ExtendPetSlot(const WSAnswer<WSExtendSlot>& onFinished) {
    Extend(GameInformation::Instance().extendSlotPetInfo,
           DataManager::Instance().petData->countTimeExtendSlotPet, onFinished);
}

}  // namespace game
