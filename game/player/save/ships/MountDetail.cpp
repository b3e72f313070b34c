/*
 * Lets a single ship grow: it is summoned, fed, evolved, taught and equipped here. Summoning,
 * evolving and teaching hand Agreed a check, a request and the change, and they work on the ship
 * as the save has it, found by type, not on the object they are called on. Feeding instead changes
 * the ship at once and keeps a list of the feedings that the service has yet to confirm. The skill
 * lists are built from the catalogue, while levelSkills carries their levels by index, so the two
 * must be kept in step. Prices are read from MountData and depend on the present level or star, so
 * a change reads them before it raises either.
 */
#include "game/player/save/ships/MountDetail.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/catalogue/Costs.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/catalogue/skills/IActiveSkillInfo.h"
#include "game/catalogue/skills/IPassiveSkillInfo.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/WSMountData.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/save/Agreed.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/ships/MountData.h"

namespace game {

// A negative evolution asks for the catalogue's number; a type that the catalogue lacks gets 1 for
// both level and stars. BuildSkills comes last because it reads levelEvolution and levelSkills.
MountDetail::MountDetail(MountType type, int evolution) : mountType(type), levelSkills(5, 1) {
    const IMountInfo* info = Info();
    level = info ? info->basicLevel : 1;
    levelEvolution = evolution >= 0 ? evolution : info ? info->basicLevelEvolution : 1;
    BuildSkills();
}

MountDetail::MountDetail(const WSMountDetail& ofAccount)
    : level(ofAccount.level),
      levelEvolution(ofAccount.levelEvolution),
      exp(ofAccount.exp),
      mountType(ofAccount.mountType),
      soulStone(ofAccount.soulStone),
      levelSkills(ofAccount.levelSkills),
      hasSummoned(ofAccount.hasSummoned),
      weaponId(ofAccount.weaponId),
      clothesId(ofAccount.hatId),
      jewelryId(ofAccount.jewelId) {
    // Only the levels of the skills are taken from the account; the skills themselves are built
    // from the catalogue.
    BuildSkills();
}

const IMountInfo* MountDetail::Info() const { return DOListShip::GetMountInfo(mountType); }

// ---- growing

int MountDetail::LevelMax() const { return MountData::LevelMax(levelEvolution); }
int MountDetail::ExpLimit() const { return MountData::ExpNeedToUpLevel(level); }
int MountDetail::GoldNeedToUpLevel() const { return MountData::GoldNeedToUpLevel(level); }
int MountDetail::GoldNeedToEvolve() const { return MountData::GoldNeedToEvolve(levelEvolution); }
float MountDetail::GrowthValue() const { return MountData::GrowthValue(levelEvolution); }

int MountDetail::NumSoulStonesNeedToSummon() const {
    return MountData::NumShardNeedToUnlock(mountType, levelEvolution);
}

int MountDetail::NumSoulStoneNeedToEvolve() const {
    return MountData::NumSoulStonesNeedToEvolve(mountType, levelEvolution);
}

int MountDetail::GoldNeedToSummon() const {
    int gold = 0;
    // A ship that comes with stars costs the gold of those evolutions: 2 stars make 5000 + 10000 =
    // 15000, and none make 0.
    for (int e = 0; e < std::min(levelEvolution, MountData::levelEvolutionMax); ++e)
        gold += MountData::GoldNeedToEvolve(e);
    return gold;
}

float MountDetail::AtkPowerAt(int atLevel, int atEvolution) const {
    const IMountInfo* info = Info();
    if (!info) return 0;
    const float basic = info->gunInfo.damage.basic;
    // GrowthValue is a percentage of the basic damage for each level: basic 100, growth 2 and
    // level 10 give 100 + 2 * 1000 / 100 = 120.
    return basic + MountData::GrowthValue(atEvolution) * (basic * static_cast<float>(atLevel)) / 100;
}

int MountDetail::GoldToFeed(int more) const {
    const int gold = GoldNeedToUpLevel(), limit = ExpLimit();
    // Without a price or a limit for this level there is no rate, and -1 tells the callers so.
    if (gold <= 0 || limit <= 0) return -1;
    // With 600 exp and 200 gold for the level, one gold buys 3 exp, so 100 exp cost 33, rounded
    // down. The other way round, at 200 exp and 600 gold, 50 exp cost 50 * 600 / 200 = 150; that
    // product is made in 64 bits so that it can't overflow.
    if (limit >= gold) return more / (limit / gold);  // one gold buys a whole number
    return Balance(int64_t{more} * gold / limit);
}

// Takes effect at once, unlike evolving or summoning, and asks the service for confirmation
// afterwards.
FeedMountResult MountDetail::Feed(int expBonus, const std::function<void()>& onError) {
    using Status = FeedMountResult::Status;
    const auto refuse = [this](Status status) { return FeedMountResult{status, level, exp}; };
    if (!hasSummoned) return refuse(Status::NotBeSummonedYet);
    if (IsMaxLevel()) return refuse(Status::MaxLevel);
    // The whole amount is priced at the rate of the present level, even if it lifts the ship
    // through several.
    const int gold = GoldToFeed(expBonus);
    if (gold < 0) return refuse(Status::Unknown);
    if (!CanBuyWithPrice(Gold(gold))) return refuse(Status::NotEnoughGold);

    ProgressReports& reports = ProgressReports::Current();
    const int before = level;
    int64_t more = std::max(expBonus, 0);
    while (more > 0 && !IsMaxLevel()) {
        const int limit = ExpLimit();
        // The exp stays within this level. Where the table has no limit for it, exp is merely
        // gathered and held at the largest int.
        if (limit <= 0 || more + exp < limit) {
            exp = static_cast<int>(std::min<int64_t>(more + exp, std::numeric_limits<int>::max()));
            break;
        }
        // Fills up the level and carries the rest over: 250 more on 80 exp with a limit of 100
        // leave 230. If the next limits are 150 and 200, the ship gains a second level and ends
        // with 80 exp. What is left when the highest level is reached is dropped.
        more += exp - limit;
        exp = 0;
        // Compares with the highest level at full stars, not with the limit of the ship's present
        // star.
        if (++level >= MountData::LevelMax(MountData::levelEvolutionMax))
            reports.onAchievementValue(AchievementValueType::Tamblet50Level, 1);
    }
    ConsumeCash(Gold(gold));
    // One mission counts the levels gained, the other counts the feeding once however many there
    // were.
    if (level > before) {
        reports.onMissionValue(MissionValueType::FeedTambletTillUpLevel, level - before);
        reports.onMissionValue(MissionValueType::LevelUpTamblet, 1);
    }
    // The counter gives each feeding its own token until ResetStackFeed starts it again from 0.
    ConfirmFeed(tmpFeed++, onError);
    DataManager::MarkChanged();
    return {Status::Successful, level, exp};
}

void MountDetail::ConfirmFeed(int token, const std::function<void()>& onError) {
    stackFeed.push_back(token);
    WebserviceHelper::FeedMount(mountType).Then(DataManager::Life(),
                                                [=, type = mountType](const auto& reply) {
                                                    // Looked up by type when the answer comes, because
                                                    // the save may hold another object by then; the
                                                    // lambda does not use this. An empty list means that
                                                    // an earlier failure has already cleared it, and
                                                    // such an answer is ignored.
                                                    const auto ship = Ships().GetMountDetail(type);
                                                    if (!ship || ship->stackFeed.empty()) return;
                                                    if (reply) {
                                                        std::erase(ship->stackFeed, token);
                                                    } else {
                                                        // One refusal drops all feedings that still wait, so
                                                        // the answers to those find nothing left and onError
                                                        // is not called again for them.
                                                        ship->ResetStackFeed();
                                                        if (onError) onError();
                                                    }
                                                });
}

void MountDetail::ResetStackFeed() {
    stackFeed.clear();
    tmpFeed = 0;
}

bool MountDetail::CanFeedToUpLevel() const {
    if (!hasSummoned || IsMaxLevel()) return false;
    // Asks only for the exp still lacking: at 80 of 100 the price is that of 20.
    const int gold = GoldToFeed(ExpLimit() - exp);
    return gold >= 0 && CanBuyWithPrice(Gold(gold));
}

namespace {

// Those that an evolution level unlocks.
template <class Skill>
std::vector<Skill> UnlockedBy(int levelEvolution, const std::vector<Skill>& skills) {
    std::vector<Skill> unlocked;
    std::ranges::copy_if(skills, std::back_inserter(unlocked), [&](const Skill& skill) {
        return CanUnlock(skill, levelEvolution) == UnlockSkillStatus::Successful;
    });
    return unlocked;
}

}  // namespace

EvolveMountResult MountDetail::CheckEvolve() const {
    using Status = EvolveMountResult::Status;
    if (!hasSummoned) return {Status::NotBeSummonedYet};
    const IMountInfo* info = Info();
    // Starts with the present values, which remain in the result when there is no next star, no
    // catalogue entry or no model.
    EvolveMountResult result{
        levelEvolution >= MountData::levelEvolutionMax ? Status::MaxLevelEvolution : Status::Unknown,
        levelEvolution, CurrentAtkPower(), LevelMax()};
    if (result.status == Status::MaxLevelEvolution || !info || info->models.empty()) return result;

    const int stones = NumSoulStoneNeedToEvolve(), next = levelEvolution + 1;
    if (stones < 0) return result;
    // Generic parts make up for missing soul stones: with 50 needed, 30 of the ship's own and 25
    // generic ones are enough. The sum is made in 64 bits so that it can't overflow.
    if (int64_t{soulStone} + Player().genericShipPart < stones)
        result.status = Status::NotEnoughSoulStone;
    else
        result.status =
            CanBuyWithPrice(Gold(GoldNeedToEvolve())) ? Status::Successful : Status::NotEnoughGold;
    // Filled in even when stones or gold are lacking, so a refusal still tells what the next star
    // would bring.
    result.newLevelEvolution = next;
    result.newAtkPower = AtkPowerAt(level, next);
    result.newLevelCap = MountData::LevelMax(next);
    result.listPassiveSkillUnlocked = UnlockedBy(next, passiveSkills);
    result.listBonusEffectUnlocked = UnlockedBy(next, bonusEffects);
    return result;
}

// The ship lives until the service has answered, even if the save has others by then.
static std::shared_ptr<MountDetail> AsSaved(const MountDetail& ship) {
    return Ships().GetMountDetail(ship.mountType);
}

Request<EvolveMountResult> MountDetail::Evolve() {
    const auto ship = AsSaved(*this);
    // A ship that the save doesn't have gets a default result, and no request is sent.
    if (!ship) return EvolveMountResult();
    return Agreed(
        [=] { return ship->CheckEvolve(); },
        {.newLevelEvolution = levelEvolution, .newAtkPower = CurrentAtkPower(), .newLevelCap = LevelMax()},
        [=] { return WebserviceHelper::EvolveMount(ship->mountType); },
        [=](EvolveMountResult& evolved, const auto&) { ship->BeEvolved(evolved); });
}

// Relies on CheckEvolve having found a next star; past the last one the number needed would be -1
// and the sums below would go wrong.
void MountDetail::BeEvolved(EvolveMountResult& evolved) {
    // The gold and the stones both depend on levelEvolution, so they are read before it is raised.
    const PriceInfo price = Gold(GoldNeedToEvolve());
    const int needed = NumSoulStoneNeedToEvolve(), own = std::min<int>(soulStone, needed);
    // The ship's own stones go first and generic parts cover the rest: with 50 needed and 30
    // owned, soulStone falls to 0 and 20 generic parts are taken.
    soulStone -= own;
    Player().genericShipPart -= needed - own;
    ++levelEvolution;
    const auto unlock = [this](auto& skills, auto& unlocked) {
        // The result holds copies of the skills made by the check, so they are unlocked along with
        // the ship's own; otherwise it would still show them as locked.
        for (auto* some : {&skills, &unlocked})
            for (auto& skill : *some) Unlock(skill, levelEvolution);
    };
    unlock(passiveSkills, evolved.listPassiveSkillUnlocked);
    unlock(bonusEffects, evolved.listBonusEffectUnlocked);
    ConsumeCash(price);
    ProgressReports& reports = ProgressReports::Current();
    reports.onMissionValue(MissionValueType::SummonOrEvolveTamblet, 1);
    if (levelEvolution == MountData::levelEvolutionMax)
        reports.onAchievementValue(AchievementValueType::Tamblet5Stars, 1);
    DataManager::MarkChanged();
    EventSystemServiceStatic::DispatchAll(GameEvent::OnShipEvolve);
}

SummonMountResult::Status MountDetail::CheckSummon() const {
    using Status = SummonMountResult::Status;
    if (hasSummoned) return Status::HasSummoned;
    const int stones = NumSoulStonesNeedToSummon();
    if (stones < 0) return Status::Unknown;
    // Generic parts don't count here, unlike for evolving; the ship needs enough stones of its
    // own.
    if (soulStone < stones) return Status::NotEnoughSoulStone;
    return CanBuyWithPrice(Gold(GoldNeedToSummon())) ? Status::Successfull : Status::NotEnoughGold;
}

Request<SummonMountResult> MountDetail::Summon() {
    const auto ship = AsSaved(*this);
    if (!ship) return SummonMountResult();
    return Agreed([=] { return SummonMountResult{ship->CheckSummon()}; }, {},
                  [=] { return WebserviceHelper::SummonMount(ship->mountType); },
                  [=](const auto&, const auto&) {
                      // Neither price changes in between, because summoning leaves the stars as
                      // they are.
                      ship->soulStone -= ship->NumSoulStonesNeedToSummon();
                      ship->BeSummoned(Gold(ship->GoldNeedToSummon()));
                  });
}

Request<SummonMountResult> MountDetail::QuickSummon() {
    using Status = SummonMountResult::Status;
    // Needs neither stones nor gold; the check asks only whether the ship is owned already.
    const auto ship = AsSaved(*this);
    if (!ship) return SummonMountResult();
    return Agreed(
        [=] { return SummonMountResult{ship->hasSummoned ? Status::HasSummoned : Status::Successfull}; }, {},
        [=] { return WebserviceHelper::QuickSummonMount(ship->mountType); },
        [=](const auto&, const auto&) { ship->BeSummoned(Gold(0)); });
}

void MountDetail::BeGiven() {
    if (!hasSummoned) BeSummoned(Gold(0));
}

void MountDetail::BeSummoned(const PriceInfo& price) {
    // Set before the event goes out, so that whoever listens finds the ship owned.
    hasSummoned = true;
    ConsumeCash(price);
    ProgressReports::Current().onMissionValue(MissionValueType::SummonOrEvolveTamblet, 1);
    DataManager::MarkChanged();
    EventSystemServiceStatic::DispatchAll(GameEvent::OnShipSummon);
}

// ---- what it has learned

void MountDetail::BuildSkills() {
    activeSkills.clear();
    passiveSkills.clear();
    bonusEffects.clear();
    const IMountInfo* info = Info();
    // A ship that the catalogue lacks is left with empty lists.
    if (!info) return;
    // Runs on from the active to the passive skills: with 2 active ones the first passive skill
    // has index 2. Bonus effects have no level and take no index.
    int index = 0;  // in levelSkills
    const auto learn = [&](auto& skill, const auto& stack, int levelMax) {
        skill.myType = stack.info;
        skill.mountType = mountType;
        // A missing entry counts as level 1 and one too high is cut: 9 with a maximum of 5 becomes
        // 5. The inner max keeps the upper bound from falling below the lower one, for which clamp
        // is undefined.
        skill.level = std::clamp(EntryOr(levelSkills, index, 1), 1, std::max(levelMax, 1));
        skill.levelMax = levelMax;
        skill.levelCanBeUnlocked = stack.levelEvolutionCanBeUnlocked;
        skill.unLocked = skill.levelCanBeUnlocked <= levelEvolution;
        skill.myIndex = index++;
    };
    for (const StackActiveSkillInfo& stack : info->activeSkill) {
        const IActiveSkillInfo* skill = IActiveSkillInfo::Of(stack.info);
        learn(activeSkills.emplace_back(), stack, skill ? skill->LevelMax() : 1);
    }
    for (const StackPassiveSkillInfo& stack : info->passiveSkill) {
        const IPassiveSkillInfo* skill = IPassiveSkillInfo::Of(stack.info);
        learn(passiveSkills.emplace_back(), stack, skill ? skill->LevelMax() : 1);
        passiveSkills.back().typeHost = PassiveSkillDetail::TypeHost::mount;
    }
    for (const auto& [unlockedAt, effect, target] : info->bonusEffectData)
        bonusEffects.push_back({effect, target, mountType, unlockedAt, unlockedAt <= levelEvolution});
}

// The same one as it was saved; null for what is new to the ship.
template <class Skill>
static const Skill* SavedAs(const Skill& skill, const std::vector<Skill>& saved) {
    // Compares what the skills are, not where they stand, so a skill is found again after the
    // catalogue has changed its order. The pointer leads into saved and is good only as long as
    // that list.
    const auto found =
        std::ranges::find(saved, skill.Info(), [](const Skill& other) { return other.Info(); });
    return found == saved.end() ? nullptr : &*found;
}

// Rebuilds the skills from the present catalogue and lets each keep its level even if it has
// moved. If A had level 3 and B level 2 and the catalogue now lists B first, levelSkills goes from
// {3, 2} to {1, 1} and then to {2, 3}.
void MountDetail::RenewSkills() {
    // BuildSkills would empty the lists of a ship without a catalogue entry, so such a ship is
    // left alone.
    if (!Info()) return;
    const auto takeAlong = [this](const auto& skills) {  // what takes its place must earn its own level
        for (const auto& skill : skills)
            if (skill.Info() && EntryOr(levelSkills, skill.myIndex) > 0) levelSkills[skill.myIndex] = 1;
    };
    takeAlong(activeSkills);
    takeAlong(passiveSkills);

    // The copy has to be made before BuildSkills clears the lists, as the levels and unlocks are
    // taken from it afterwards.
    const MountDetail saved = *this;
    BuildSkills();
    // Gives each skill a slot, since keep writes by myIndex without a range test. The list only
    // grows here.
    levelSkills.resize(std::max(levelSkills.size(), activeSkills.size() + passiveSkills.size()), 1);
    const auto keep = [this](auto& skills, const auto& before) {
        for (auto& skill : skills) {
            if (const auto* known = SavedAs(skill, before)) {
                // The maximum may have changed with the catalogue, so the old level is fitted into
                // it again.
                skill.level = std::clamp(known->level, 1, std::max(skill.levelMax, 1));
                // What was unlocked once stays so, even if the catalogue now asks for more stars.
                skill.unLocked |= known->unLocked;
            }
            levelSkills[skill.myIndex] = skill.level;
        }
    };
    keep(activeSkills, saved.activeSkills);
    keep(passiveSkills, saved.passiveSkills);
    for (BonusEffectDetail& effect : bonusEffects)
        if (const auto* known = SavedAs(effect, saved.bonusEffects)) effect.unLocked |= known->unLocked;
}

namespace {

// Picks the list that belongs to the skill type, so that one template serves both kinds. With a
// const ship the list is const too.
template <class Skill>
auto& SkillsOf(auto& ship) {
    if constexpr (std::is_same_v<Skill, ActiveSkillDetail>)
        return ship.activeSkills;
    else
        return ship.passiveSkills;
}

constexpr auto isFullyLearned = [](const auto& skill) { return skill.IsMaxLevel(); };

}  // namespace

template <class Skill>
UpgradeSkillMountResult MountDetail::CheckUpgradeSkill(const Skill& skill) const {
    using Status = UpgradeSkillMountResult::Status;
    if (!hasSummoned) return {Status::NotBeSummonedYet};
    const std::vector<Skill>& mine = SkillsOf<Skill>(*this);
    if (mine.empty()) return {Status::SkillIsNull};
    // The skill handed in only names which one is meant. Its level and lock are read from the
    // ship's own entry, as the caller may hold an outdated copy.
    const auto own = std::ranges::find(mine, skill.myType, &Skill::myType);
    if (skill.mountType != mountType || own == mine.end()) return {Status::IndexSkillIsWrong};
    if (!own->unLocked) return {Status::IndexSkillIsNotUnlocked};
    if (own->IsMaxLevel()) return {Status::IndexSkillIsMax, own->level};
    // The level after the step, which the refusals for stones and gold report as well.
    const int next = own->level + 1;
    if (soulStone < MountData::SoulStoneNeedToUpgradeSkill(own->level))
        return {Status::NotEnoughSoulStone, next};
    if (!CanBuyWithPrice(Gold(MountData::GoldNeedToUpgradeSkill(own->level))))
        return {Status::NotEnoughGold, next};
    return {Status::Successful, next};
}

template <class Skill>
Request<UpgradeSkillMountResult> MountDetail::UpgradeSkill(const Skill& skill) {
    const auto ship = AsSaved(*this);
    if (!ship) return UpgradeSkillMountResult();
    return Agreed([=] { return ship->CheckUpgradeSkill(skill); }, {.newLevel = skill.level},
                  [=] { return WebserviceHelper::UpgradeMountSkill(ship->mountType, skill.myIndex); },
                  [=](const auto&, const auto&) {
                      // The lambda holds a copy of the skill, and raising that would leave the
                      // ship unchanged, so the ship's own entry is looked up. CheckUpgradeSkill
                      // must have found it, because the result of find is used without a test.
                      ship->Learn(*std::ranges::find(SkillsOf<Skill>(*ship), skill.myType, &Skill::myType));
                  });
}

template <class Skill>
void MountDetail::Learn(Skill& skill) {
    // Both prices belong to the level before LevelUp. A level outside the tables gives -1, and the
    // floor of 0 keeps that from adding stones.
    const PriceInfo price = Gold(std::max(MountData::GoldNeedToUpgradeSkill(skill.level), 0));
    soulStone -= std::max(MountData::SoulStoneNeedToUpgradeSkill(skill.level), 0);
    // Gets levelSkills as well, because BuildSkills takes the levels from there.
    LevelUp(skill, levelSkills);
    ConsumeCash(price);
    // Locked skills count too. An empty list passes, so a ship with only one kind of skill is
    // judged by that kind.
    if (std::ranges::all_of(activeSkills, isFullyLearned) &&
        std::ranges::all_of(passiveSkills, isFullyLearned))
        ProgressReports::Current().onAchievementValue(AchievementValueType::TambletMaxSkill, 1);
    DataManager::MarkChanged();
}

// The templates are defined in this source file, so other ones can link only to what is
// instantiated here. Another skill type would need its own pair of lines.
template UpgradeSkillMountResult MountDetail::CheckUpgradeSkill(const ActiveSkillDetail&) const;
template UpgradeSkillMountResult MountDetail::CheckUpgradeSkill(const PassiveSkillDetail&) const;
template Request<UpgradeSkillMountResult> MountDetail::UpgradeSkill(const ActiveSkillDetail&);
template Request<UpgradeSkillMountResult> MountDetail::UpgradeSkill(const PassiveSkillDetail&);

// ---- what it wears

void MountDetail::EquipEquipment(const EquipmentItemData& equipment) {
    // The catalogue id tells the kind, while the slot stores the id of this very piece. Putting
    // one on overwrites what the slot held, and other kinds leave the ship as it is.
    switch (ItemTypeForId(equipment.infoId)) {
        case ItemType::Weapon:
            weaponId = equipment.id;
            break;
        case ItemType::Clothes:
            clothesId = equipment.id;
            break;
        case ItemType::Jewelry:
            jewelryId = equipment.id;
            break;
        default:
            break;
    }
}

void MountDetail::UnEquipEquipment(const EquipmentItemData& equipment) {
    // Goes by the id alone, so it needs no kind and does nothing if the ship doesn't wear the
    // piece. "-1" marks an empty slot.
    for (std::string* slot : {&weaponId, &clothesId, &jewelryId})
        if (*slot == equipment.id) *slot = "-1";
}

std::vector<EquipmentItemStatData> MountDetail::GetListStatFromEquipment() const {
    std::vector<EquipmentItemStatData> stats;
    for (const std::string* slot : {&weaponId, &clothesId, &jewelryId})
        if (const auto piece = Inventory().GetEquipmentData(*slot)) {
            // Stats are listed piece by piece, the primary one first, and not added up, so the
            // same stat may appear several times. Slots without a piece in the inventory add
            // nothing.
            stats.push_back(piece->primaryStat);
            stats.insert(stats.end(), piece->substats.begin(), piece->substats.end());
        }
    return stats;
}

}  // namespace game
