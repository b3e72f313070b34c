// What the service answers about pets, and which skills it draws for them.

#include <algorithm>

#include "game/catalogue/pets/IPetInfo.h"
#include "game/core/Chance.h"
#include "game/core/Names.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/WebserviceTransport.h"
#include "game/player/net/replies/GrowthReplies.h"
#include "game/player/progress/rewards/CreateReward.h"
#include "game/player/save/pets/KinnadexData.h"
#include "game/player/save/pets/PetData.h"

namespace game {

using Agreement = WebserviceHelper::Agreement;

namespace {

// Compares addresses, not contents: a copy of an owned pet with the same id doesn't count as
// owned.
bool IsOwned(const PetDetail& pet) { return OwnPets().GetPetDetail(pet.id).get() == &pet; }
Agreement AgreeFor(const PetDetail& pet) {
    if (!IsOwned(pet)) return WSError{ErrorCode::serverError};
    return WSBaseDataResponse();
}

// What a pet could learn besides what it knows; without the skills at those places, which it gives up.
std::vector<PassiveSkillType> UnknownTo(const PetDetail& pet, const std::vector<size_t>& without = {}) {
    // With a pool of A, B, C and D and a pet that knows A and B, the result is C and D. With place
    // 1 given up it is B, C and D. A pet without info has nothing to learn.
    const IPetInfo* info = pet.Info();
    std::vector<PassiveSkillType> unknown = info ? info->poolSkill : std::vector<PassiveSkillType>();
    for (size_t place = 0; place < pet.passiveSkills.size(); ++place)
        if (std::ranges::count(without, place) == 0) std::erase(unknown, pet.passiveSkills[place].myType);
    return unknown;
}

}  // namespace

Agreement WebserviceHelper::EquipPet(const PetDetail& pet) { return AgreeFor(pet); }
Agreement WebserviceHelper::UnEquipPet(const PetDetail& pet) { return AgreeFor(pet); }
Agreement WebserviceHelper::LockPet(const PetDetail& pet) { return AgreeFor(pet); }
Agreement WebserviceHelper::SellPet(const PetDetail& pet) { return AgreeFor(pet); }
Agreement WebserviceHelper::LevelingPet(const PetDetail& pet) { return AgreeFor(pet); }
// The place of the skill isn't checked, only that the pet is the player's.
Agreement WebserviceHelper::UpgradePassiveSkillPet(const PetDetail& pet, size_t) { return AgreeFor(pet); }

Request<WSReply<WSGetKinnaDexResponse>> WebserviceHelper::GetKinnaDex() {
    return WSReply(WSGetKinnaDexResponse{.kinnadex = Kinnadex().myKinnadex});
}

Request<WSReply<WSSummonPet>> WebserviceHelper::SummonPet(PetType type) {
    constexpr int starsOfFood = 5;  // of the kind that teaches
    // Food that teaches is made with five stars, all else with baseEvolution. The result can be
    // null, which becomes serverError.
    const auto made = CreateRewardPet(type, type == PetType::PetFoodSkill ? starsOfFood : baseEvolution);
    if (!made) return WSReply<WSSummonPet>(WSError{ErrorCode::serverError});
    return WSReply(WSSummonPet{.pet = made->pet});
}

Request<WSReply<WSEvolvePetResponse>> WebserviceHelper::EvolvePet(const PetDetail& pet) {
    if (!IsOwned(pet)) return WSReply<WSEvolvePetResponse>(WSError{ErrorCode::serverError});
    const std::vector<PassiveSkillType> unknown = UnknownTo(pet);
    WSEvolvePetResponse reply;
    // A pet that already knows its whole pool may evolve all the same; the reply then keeps its
    // default skill. A new skill starts at level 1.
    if (!unknown.empty()) reply.newPassiveSkill = {PickOne(unknown), 1};
    return WSReply(reply);
}

Request<WSReply<WSRerollPassiveSkillPetResponse>> WebserviceHelper::RerollPassiveSkillPet(
    const PetDetail& pet, const std::vector<size_t>& skills, const Pets& sacrifices) {
    const std::string& service = Current().serviceBaseURL;
    // Without a service the skills are drawn on the device, and the sacrifices play no part in
    // that.
    if (service.empty()) return DrawSkills(pet, skills);
    std::vector<std::string> foods;
    for (const auto& food : sacrifices) foods.push_back(food->id);
    WSForm form{{"petId", pet.id}};
    // The ids go as one JSON list in a single field. An empty list is left out altogether, as are
    // the places below.
    if (!foods.empty()) form["foods"] = ToJson(foods);
    if (!skills.empty()) form["passiveSkillIndexNeedToReroll"] = ToJson(skills);
    return PostWS<WSRerollPassiveSkillPetResponse>(service + "/kinnabel/reroll", std::move(form));
}

// Draws a new skill for each given place, in the order of the places in the list. No two places
// get the same one, and none gets what the pet keeps elsewhere.
WSReply<WSRerollPassiveSkillPetResponse> WebserviceHelper::DrawSkills(const PetDetail& pet,
                                                                      const std::vector<size_t>& skills) {
    std::vector<PassiveSkillType> unknown = UnknownTo(pet, skills);
    // There must be at least one skill for each place, counting those given up; otherwise the draw
    // would run dry halfway.
    if (!IsOwned(pet) || unknown.size() < skills.size()) return WSError{ErrorCode::serverError};
    WSRerollPassiveSkillPetResponse reply;
    std::vector<PassiveSkillType>& learned = reply.listPassiveSkillAfterRerolling;
    // With a pool of A, B and C, known in that order and all given up, the first draw may be B and
    // the second A. Only C is left for the third, which already had it, so the last two are
    // swapped and the result is B, C, A.
    for (const size_t place : skills) {
        // A place beyond the pet's skills makes at() throw.
        const PassiveSkillType old = pet.passiveSkills.at(place).myType;
        std::vector<PassiveSkillType> others = unknown;
        // Leaves out the old skill for this draw only; it stays in the pool for the places that
        // follow.
        std::erase(others, old);
        // If the old skill is all that remains, it is taken again. For a single place that is the
        // final result, as there is no other to swap with.
        learned.push_back(others.empty() ? old : PickOne(others));
        std::erase(unknown, learned.back());
        // Where only the old one is left for the last place, it goes to the place before.
        if (others.empty() && learned.size() > 1) std::swap(learned.back(), learned[learned.size() - 2]);
    }
    return reply;
}

}  // namespace game
