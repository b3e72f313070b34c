/*
 * Adds a built-in partner to the list and sorts the list for display. The built-in one is made
 * here with a fixed ship and two pets, and is known by its playerID, so it enters a list once.
 * Sorting reads the mountDetail of every entry, which must therefore be set.
 */
#include "game/team/PartnerInfo.h"

#include <algorithm>
#include <tuple>

#include "engine/base/Texts.h"
#include "game/save/EquipmentItemData.h"
#include "game/save/MountDetail.h"
#include "game/save/PetDetail.h"

namespace game {

static constexpr const char* dovra = "dovra";

static std::shared_ptr<PetDetail> Pet(int number, int level) {
    auto pet = std::make_shared<PetDetail>();
    // Counts on from Pet_00, so the pet types have to be numbered without gaps.
    pet->petType = static_cast<PetType>(static_cast<int>(PetType::Pet_00) + number);
    pet->level = level;
    pet->levelEvolution = 3;
    pet->isNew = true;
    return pet;
}

void ListPartnerInfo::InitMasterDovra(bool canUseInGame) {
    // Where it is already listed nothing changes, not even its canUseInGame.
    if (std::ranges::any_of(partnersInfo, [](const auto& known) { return known->playerID == dovra; })) return;
    auto ship = std::make_shared<MountDetail>();
    ship->mountType = MountType::Tamblet_05;
    ship->level = 35;
    ship->levelEvolution = 3;
    ship->levelSkills.assign(5, 1);
    ship->BuildSkills();
    partnersInfo.push_back(
        std::make_shared<PartnerInfo>(PartnerInfo{.myName = Texts::Of("Names/MasterDovra_Partner"),
                                                  .fbID = "1",
                                                  .playerID = dovra,
                                                  .avatar = dovra,
                                                  .mountDetail = std::move(ship),
                                                  .petOnLeftDetail = Pet(3, 30),
                                                  .petOnRightDetail = Pet(5, 37),
                                                  .canUseInGame = canUseInGame}));
}

void ListPartnerInfo::SortListPartnerAgain() {
    // Tuples compare from left to right, false comes before true, and the minus signs put high
    // values first. A usable ship of evolution 3 and level 35 gives (false, -3, -35): before
    // (false, -3, -20), and before any that cannot be used.
    const auto rank = [](const std::shared_ptr<PartnerInfo>& partner) {
        return std::tuple(!partner->canUseInGame, -partner->mountDetail->levelEvolution,
                          -partner->mountDetail->level);
    };
    std::vector<std::shared_ptr<PartnerInfo>> sorted;  // equal ones stay in their order
    // upper_bound finds the place behind all equal ranks, and sorted stays in order after each
    // insertion.
    for (const auto& partner : partnersInfo)
        sorted.insert(std::ranges::upper_bound(sorted, rank(partner), {}, rank), partner);
    partnersInfo = std::move(sorted);
}

}  // namespace game
