/*
 * Answers the game's requests on the device. What concerns a ship is agreed to when the save has
 * that ship, the requests about pets and slots are agreed to unseen, and evolving a pet draws it a
 * new passive skill. The save is only read here; the replies tell what was decided. Refusals carry
 * a WSError, whose text is made by Of and shown in a popup by Show.
 */
#include "game/net/WebserviceHelper.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/core/Chance.h"
#include "game/core/Names.h"
#include "game/save/DataManager.h"
#include "game/save/MountData.h"
#include "game/save/PetData.h"
#include "game/ui/framework/PopupManager.h"

namespace game {

// The code leads the text, so 7 would read "7 - " and then the words. Only cantConnectToServer has
// words of its own; all other codes share "Error/Server".
WSError WSError::Of(int code) {
    return {code,
            std::to_string(code) + " - " +
                Texts::Of(code == ErrorCode::cantConnectToServer ? "Error/CantConnect" : "Error/Server")};
}

void WSError::Show() const {
    PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Error"), message, Texts::Of("UI/Close"));
}

// The run isn't looked at. The callback is called before this returns, so whoever asks must be
// ready for the answer by then.
void WebserviceHelper::AnswerOnDevice(const PostedRun&, const WSAnswer<WSPostScoreResponse>& onFinished) {
    onFinished({}, {.highScore = DataManager::Instance().bestScoreInWeek2});
}

// ---- what only has to be agreed on

using Agreement = WebserviceHelper::Agreement;

// Having the ship is the only condition; neither its level nor a price is looked at.
static Agreement AgreeFor(MountType ship) {
    if (!DataManager::Instance().mountData->GetMountDetail(ship)) return WSError::Of(ErrorCode::serverError);
    return WSBaseDataResponse();
}
Agreement WebserviceHelper::SellectMount(MountType ship) { return AgreeFor(ship); }
Agreement WebserviceHelper::FeedMount(MountType ship) { return AgreeFor(ship); }
Agreement WebserviceHelper::SummonMount(MountType ship) { return AgreeFor(ship); }
Agreement WebserviceHelper::QuickSummonMount(MountType ship) { return AgreeFor(ship); }
Agreement WebserviceHelper::EvolveMount(MountType ship) { return AgreeFor(ship); }
Agreement WebserviceHelper::EquipPet(const PetDetail&) { return WSBaseDataResponse(); }
Agreement WebserviceHelper::LevelingPet(const PetDetail&) { return WSBaseDataResponse(); }
Agreement WebserviceHelper::ExtendEquipmentSlot() { return WSBaseDataResponse(); }
Agreement WebserviceHelper::ExtendPetSlot() { return WSBaseDataResponse(); }

// ---- what the service decides

Request<WSReply<WSEvolvePetResponse>> WebserviceHelper::EvolvePet(const PetDetail& pet) {
    const IPetInfo* info = pet.Info();
    // A copy, so that striking out skills below leaves the pool of the catalogue whole. A pet
    // without info gets an empty pool.
    std::vector<PassiveSkillType> unknown = info ? info->poolSkill : std::vector<PassiveSkillType>();
    // From a pool of A, B and C, a pet that has B keeps A and C to draw from.
    std::erase_if(unknown, [&](PassiveSkillType skill) {
        return std::ranges::count(pet.passiveSkills, skill, &PassiveSkillDetail::myType) > 0;
    });
    WSEvolvePetResponse reply;
    // A pet that already has the whole pool still gets a successful reply, with newPassiveSkill
    // left empty.
    if (!unknown.empty()) reply.newPassiveSkill = PickOne(unknown);
    return reply;
}

}  // namespace game
