/*
 * Lets a pet grow at the cost of others: by exp, by a star, by a better passive skill or by newly
 * drawn ones. Each way has a check in PetDetail, which leaves the pet as it is, and a method in
 * PetData that hands Agreed this check, the request to the service and the change itself. The
 * checks share CheckSacrifices; the changes end in Pay, which removes the given pets and takes the
 * price. For a star or a skill level the price is read before the pet changes, so that what is
 * paid is what was checked.
 */
#include "game/player/save/pets/PetGrowth.h"

#include <algorithm>
#include <set>

#include "engine/base/Log.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/skills/IPassiveSkillInfo.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/GrowthReplies.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/save/Agreed.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Squads.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/pets/PetData.h"

namespace game {

// ---- what is allowed

namespace {

// The first thing that speaks against one of them. Only what the player still has can be given, only once,
// and only to a pet that is still there.
template <class Status, class Suits>
Status CheckSacrifices(const PetDetail& pet, const Pets& sacrifices, Suits suits, Status unsuitable) {
    const PetData& pets = OwnPets();
    // The pet must be the very object in the save. A copy, or one removed since, would grow
    // without the save knowing of it.
    if (pets.GetPetDetail(pet.id).get() != &pet) return Status::Unknown;
    // Holds null and the pet itself from the start, so insert fails for a null entry, for the pet
    // given to itself and for one named twice. That test has to stand first in the condition,
    // because other->id may only be read once null is excluded.
    std::set<const PetDetail*> given{nullptr, &pet};
    for (const auto& other : sacrifices) {
        if (!given.insert(other.get()).second || pets.GetPetDetail(other->id) != other)
            return Status::NotEnoughPetSacrifice;
        if (other->isLocked) return Status::PetSacrificeIsBeingLocked;
        const bool isAway = Hunt().IsAway(other->id);
        if (isAway || DroneOfSquad(*other) >= 0) return Status::PetSacrificeIsBeingEquipped;
        // Asked last, so suits sees only pets that are owned, unlocked and free.
        if (!suits(*other)) return unsuitable;
    }
    return Status::Successful;
}

template <class Status>
Status CheckSacrificesForSkill(const PetDetail& pet, const Pets& sacrifices) {
    const auto suits = [&](const PetDetail& other) {
        return other.petType == PetType::PetFoodSkill || other.petType == pet.petType;
    };
    return CheckSacrifices(pet, sacrifices, suits, Status::PetSacrificeIsNotSameType);
}

}  // namespace

int64_t PetDetail::CalculateExpLeveling(const Pets& sacrifices) {
    int64_t sum = 0;
    for (const auto& pet : sacrifices) {
        const int64_t earned = PetData::TotalExpEarned(pet->level, pet->exp);
        // Keeps the shift below from getting a negative or too large count when a save holds a
        // wrong number.
        const int evolution = std::clamp(pet->levelEvolution, 0, PetData::levelEvolutionMax);
        // Food gives all that it has earned. Another pet gives 1000, doubled for each star, and
        // half of what it earned: 2 stars and 600 earned make 4000 + 300 = 4300.
        sum += pet->petType == PetType::PetFoodExp ? earned : (1000 << evolution) + earned / 2;
    }
    return sum;
}

LevelingPetResult PetDetail::CheckLeveling(const Pets& sacrifices) const {
    using Status = LevelingPetResult::Status;
    const auto refuse = [this](Status status) { return LevelingPetResult{status, level, exp}; };
    if (sacrifices.empty()) return refuse(Status::NotEnoughPetSacrifice);
    // A pet that is ready for its next star takes no more exp until it has evolved.
    if (PetData::CanEvolve(levelEvolution, level)) return refuse(Status::CanEvolve);
    if (PetData::IsMaxLevel(level)) return refuse(Status::Unknown);
    const auto anybody = [](const PetDetail&) { return true; };
    if (const Status status = CheckSacrifices(*this, sacrifices, anybody, Status::Unknown);
        status != Status::Successful)
        return refuse(status);
    const int64_t gained = CalculateExpLeveling(sacrifices);
    // AddExp runs on a copy, so the result can tell the new level and exp while the pet stays as
    // it is.
    PetDetail grown = *this;
    grown.AddExp(gained);
    // A tenth of the exp in gold, rounded down: 4300 exp cost 430. The price is in the result even
    // when the gold does not suffice.
    const int price = Balance(gained / 10);
    return {CanBuyWithPrice(Gold(price)) ? Status::Successful : Status::NotEnoughGold, grown.level, grown.exp,
            price};
}

EvolvePetResult PetDetail::CheckEvolve(const Pets& sacrifices) const {
    using Status = EvolvePetResult::Status;
    if (PetData::IsMaxLevelEvolution(levelEvolution))
        return {Status::CanNotEvolve, level, levelEvolution, LevelCap()};
    if (!Info()) return {Status::Unknown, level, levelEvolution, LevelCap()};
    PetDetail evolved = *this;
    ++evolved.levelEvolution;
    // From here on a refusal too carries the values after evolving, where the level is back at 1.
    // The copy above is raised only to ask for the LevelCap of the next star.
    const auto with = [&](Status status) {
        return EvolvePetResult{status, 1, evolved.levelEvolution, evolved.LevelCap()};
    };
    if (!PetData::CanEvolve(levelEvolution, level)) return with(Status::CanNotEvolve);
    if (static_cast<int>(sacrifices.size()) != PetData::PetsSacrificeNeedToEvolve(levelEvolution))
        return with(Status::NotEnoughPetSacrifice);
    if (!CanBuyWithPrice(Gold(GoldNeedToEvolve()))) return with(Status::NotEnoughGold);
    const auto isEqual = [this](const PetDetail& other) { return other.levelEvolution == levelEvolution; };
    return with(CheckSacrifices(*this, sacrifices, isEqual, Status::PetSacrificeIsNotEqualLevelEvolution));
}

UpgradePassiveSkillPetResult PetDetail::CheckUpgradePassiveSkill(size_t place, const Pets& sacrifices) const {
    using Status = UpgradePassiveSkillPetResult::Status;
    if (passiveSkills.empty()) return {Status::PassiveSkillIsNull};
    if (place >= passiveSkills.size()) return {Status::IndexSkillIsWrong};
    const PassiveSkillDetail& skill = passiveSkills[place];
    if (!skill.unLocked) return {Status::IndexSkillIsNotUnlocked};
    const int price = PetData::GoldNeedToUpgradePassiveSkill(skill.level);
    // A negative price means that no further step is for sale, which counts as the highest level
    // too; the result then names the present level.
    if (skill.IsMaxLevel() || price < 0) return {Status::IndexSkillIsMax, skill.level};
    const auto with = [&](Status status) { return UpgradePassiveSkillPetResult{status, skill.level + 1}; };
    if (sacrifices.size() != PetData::petsSacrificeNeedToUpgradePassiveSkill)
        return with(Status::NotEnoughPetSacrifice);
    if (!CanBuyWithPrice(Gold(price))) return with(Status::NotEnoughGold);
    return with(CheckSacrificesForSkill<Status>(*this, sacrifices));
}

RerollPassiveSkillPetResult PetDetail::CheckRerollPassiveSkill(const std::vector<size_t>& places,
                                                               const Pets& sacrifices) const {
    using Status = RerollPassiveSkillPetResult::Status;
    if (passiveSkills.empty()) return {Status::PassiveSkillIsNull};
    const std::set<size_t> changed(places.begin(), places.end());
    // The set is sorted and holds each place once. Places {1, 1} make a set of one, fewer than the
    // two asked for, and are refused; the last element is the largest and may be read only when
    // the set is not empty.
    if (changed.empty() || changed.size() < places.size() || *changed.rbegin() >= passiveSkills.size())
        return {Status::IndexSkillIsWrong};
    const int price = PriceOfReroll(places.size());
    if (price < 0) return {Status::IndexSkillIsWrong};  // nobody may keep that many
    // More pets than needed are accepted here, unlike for an upgrade, and Pay removes them all.
    if (sacrifices.size() < PetData::petsSacrificeNeedToRerollPassiveSkill)
        return {Status::NotEnoughPetSacrifice};
    if (!CanBuyWithPrice(Diamonds(price))) return {Status::NotEnoughDiamond};
    return {CheckSacrificesForSkill<Status>(*this, sacrifices)};
}

int PetDetail::PriceOfReroll(size_t changed) const {
    // The price goes by how many skills are kept: 5 skills with 2 changed look up 3. The
    // subtraction is unsigned, so changed must not exceed the number of skills.
    return PetData::DiamondNeedToRerollPassiveSkill(static_cast<int>(passiveSkills.size() - changed));
}

// ---- what is done

static void Report(AchievementValueType value) { ProgressReports::Current().onAchievementValue(value, 1); }
static void Report(MissionValueType value, int more = 1) {
    ProgressReports::Current().onMissionValue(value, more);
}

// Marks the pet and the save as changed, which covers what the caller has altered in the pet as
// well.
void PetData::Pay(PetDetail& pet, const PriceInfo& price, const Pets& sacrifices) {
    for (const auto& given : sacrifices) RemovePet(given);
    pet.isDirty = true;
    ConsumeCash(price);
    DataManager::MarkChanged();
}

Request<LevelingPetResult> PetData::Leveling(const Pet& pet, const Pets& sacrifices) {
    // The lambdas copy the shared pointers, so the pet and its sacrifices live as long as the
    // request needs them, even if the save drops them.
    return Agreed([=] { return pet->CheckLeveling(sacrifices); },
                  LevelingPetResult{.newLevel = pet->level, .newExp = pet->exp},
                  [=] { return WebserviceHelper::LevelingPet(*pet); },
                  [=, this](const LevelingPetResult& grown, const auto&) {
                      pet->level = grown.newLevel;
                      pet->exp = grown.newExp;
                      Pay(*pet, Gold(grown.goldNeedToLeveling), sacrifices);
                      Report(MissionValueType::FeedPet, static_cast<int>(sacrifices.size()));
                      Report(MissionValueType::LevelUpPet);
                  });
}

Request<EvolvePetResult> PetData::Evolve(const Pet& pet, const Pets& sacrifices) {
    return Agreed(
        [=] { return pet->CheckEvolve(sacrifices); },
        EvolvePetResult{
            .newLevel = pet->level, .newLevelEvolution = pet->levelEvolution, .newLevelCap = pet->LevelCap()},
        [=] { return WebserviceHelper::EvolvePet(*pet); },
        [=, this](EvolvePetResult& evolved, const WSEvolvePetResponse& reply) {
            // Read before the star is raised, since CheckEvolve asked for the price with the old
            // star too.
            const PriceInfo price = Gold(pet->GoldNeedToEvolve());
            pet->levelEvolution = evolved.newLevelEvolution;
            pet->level = evolved.newLevel;
            pet->exp = 0;
            // The service says whether there is a new skill and which. AddNewPassiveSkill has to
            // leave it last in the list, because back() hands it to the result.
            if (reply.newPassiveSkill) {
                pet->AddNewPassiveSkill(reply.newPassiveSkill->type);
                evolved.listPassiveSkillUnlocked = {pet->passiveSkills.back()};
            }
            Report(MissionValueType::EvolvePet);
            if (pet->levelEvolution == 5) Report(AchievementValueType::Pet5Stars);
            Pay(*pet, price, sacrifices);
        });
}

Request<UpgradePassiveSkillPetResult> PetData::UpgradePassiveSkill(const Pet& pet, size_t place,
                                                                   const Pets& sacrifices) {
    // Nothing has checked place yet, so its range is tested here.
    const int level = place < pet->passiveSkills.size() ? pet->passiveSkills[place].level : -1;
    return Agreed([=] { return pet->CheckUpgradePassiveSkill(place, sacrifices); },
                  UpgradePassiveSkillPetResult{.newLevel = level},
                  [=] { return WebserviceHelper::UpgradePassiveSkillPet(*pet, place); },
                  [=, this](const UpgradePassiveSkillPetResult& upgraded, const auto&) {
                      PassiveSkillDetail& skill = pet->passiveSkills[place];
                      const PriceInfo price = Gold(GoldNeedToUpgradePassiveSkill(skill.level));
                      skill.level = upgraded.newLevel;
                      Report(MissionValueType::UpgradeSkillPet);
                      // One skill below its highest level is enough to hold this back, even if it
                      // is still locked.
                      if (std::ranges::all_of(pet->passiveSkills, &PassiveSkillDetail::IsMaxLevel))
                          Report(AchievementValueType::PetMaxSkill);
                      Pay(*pet, price, sacrifices);
                  });
}

Request<RerollPassiveSkillPetResult> PetData::RerollPassiveSkill(const Pet& pet,
                                                                 const std::vector<size_t>& places,
                                                                 const Pets& sacrifices) {
    using Status = RerollPassiveSkillPetResult::Status;
    return Agreed(
        [=] { return pet->CheckRerollPassiveSkill(places, sacrifices); }, RerollPassiveSkillPetResult(),
        [=] { return WebserviceHelper::Current().rerollPassiveSkillPet(*pet, places, sacrifices); },
        [=, this](RerollPassiveSkillPetResult& rerolled, const auto& reply) {
            const std::vector<PassiveSkillType>& learned = reply.listPassiveSkillAfterRerolling;
            // There must be one skill for each place, and each a skill for pets. Otherwise the
            // return comes before a skill, the diamonds or a sacrifice is touched.
            if (learned.size() != places.size() || !std::ranges::all_of(learned, IPassiveSkillInfo::OfPet)) {
                rerolled = {Status::ErrorFromServer, WSError{ErrorCode::serverError}};
                return;
            }
            // The answer follows the order of places: with {3, 0} the first learned skill goes to
            // place 3.
            for (size_t i = 0; i < places.size(); ++i) pet->passiveSkills[places[i]].Reroll(learned[i]);
            Pay(*pet, Diamonds(pet->PriceOfReroll(places.size())), sacrifices);
            // Without a balance in the answer, what Pay subtracted stands. Otherwise the service's
            // number replaces the local one, and it must do so after Pay, or the price would be
            // taken from it a second time.
            if (reply.diamond < 0) return;
            Player().SetDiamond(reply.diamond);
            EventSystemServiceStatic::DispatchAll(GameEvent::OnBalanceChanged);
        });
}

}  // namespace game
