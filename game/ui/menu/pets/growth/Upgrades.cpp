// The four ways in which a pet grows by others.

#include <algorithm>
#include <cmath>

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/skills/IPassiveSkillInfo.h"
#include "game/core/LogEvent.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/pets/PetData.h"
#include "game/ui/cards/skills/SkillViews.h"
#include "game/ui/menu/pets/PetsAtHome.h"
#include "game/ui/menu/pets/growth/PetUpgrade.h"

namespace game {

namespace {

using Outcome = PetUpgrade::Outcome;

// Why it was refused, when the service says nothing about it.
std::string Reason(std::string_view status) {
    // The status name is the key: a status without a text of its own under "Error/" falls back to
    // the general one, so the player never gets a bare term.
    const std::string term = "Error/" + std::string(status);
    return Texts::Of(Texts::Has(term) ? term : "Error/9002");
}

// Works for each result type whose Status has Successful and ErrorFromServer. An error from the
// server is handed on as it came; any other status is a refusal and becomes a readable reason.
template <class Result>
Outcome OutcomeOf(const Result& result) {
    using Status = decltype(result.status);
    if (result.status == Status::Successful) return {.isSuccessful = true};
    if (result.status == Status::ErrorFromServer) return {.error = result.error};
    return {.reason = Reason(NameOf(result.status))};
}

// Takes the event's own parameters by value and adds the pet's type and the player's level, which
// the events sent from here share.
void Tell(const char* event, const PetDetail& pet, platform::Analytics::Parameters more) {
    more.push_back({"pet_type", NameOf(pet.petType)});
    more.push_back({"player_lv", Player().level});
    LogEvent(event, std::move(more));
}

// Stars and level are passed in rather than read from the pet, so that the attack at a level not
// yet reached can be shown beside the present one. Rounded up; 0 for a pet the catalogue doesn't
// know.
int AttackOf(const PetDetail& pet, int levelEvolution, int level) {
    const IPetInfo* info = pet.Info();
    return info ? static_cast<int>(std::ceil(info->mainStat.GetValue(levelEvolution, level))) : 0;
}

// A skill without a catalogue entry gives empty Words, not an error.
PetUpgrade::Words WordsFor(const PassiveSkillDetail& skill) {
    const IPassiveSkillInfo* info = skill.Info();
    if (!info) return {};
    return {info->avatar, Texts::Of(info->NameTerm()), Texts::Of(info->DescriptionTerm())};
}

// ---- levels

class Leveling final : public PetUpgrade {
  public:
    using PetUpgrade::PetUpgrade;

    std::string Title() const override { return Texts::Fill("Pets/PickUpTo", MaxAmount()); }
    // At the level cap the button no longer feeds: it offers the star if one can be gained,
    // otherwise it says that the pet is fully grown.
    const char* Verb() const override {
        if (!IsOver()) return "Pets/Feed";
        return CanGainStar(*pet) ? "MountPetDetail/Evolve" : "MountPetDetail/FullyGrown";
    }
    size_t MaxAmount() const override { return 5; }
    // Enough means that the chosen pets would bring it to the level cap, so that further ones
    // would add no level. At the cap it is true even with nobody chosen.
    bool HasEnough(const Pets& given) const override {
        return IsOver() || (!given.empty() && pet->CheckLeveling(given).newLevel >= pet->LevelCap());
    }
    bool IsOver() const override { return pet->level >= pet->LevelCap(); }

    // Progress counts whole levels gained plus the share of the level reached. From level 3 to
    // level 5 with 30 of 120 experience it is 2 + 0.25, shown as 225%.
    Estimate Check(const Pets& given) const override {
        using Status = LevelingPetResult::Status;
        const LevelingPetResult result = pet->CheckLeveling(given);
        // Without a gain the "next" texts stay empty, so no level or attack is shown as if it
        // would change.
        const bool grows = !given.empty() && result.newLevel > pet->level;
        // Several levels are several times 100 %.
        const float progress = ShareOf(result.newLevel, result.newExp) +
                               static_cast<float>(std::max(result.newLevel - pet->level, 0));
        // Too little gold still counts as acceptable here; isTooDear carries it separately, so a
        // lack of money can be told apart from a wrong choice of pets.
        return {
            .canAccept = result.status == Status::Successful || result.status == Status::NotEnoughGold,
            .isTooDear = result.status == Status::NotEnoughGold,
            .price = Gold(result.goldNeedToLeveling),
            .left = {Texts::Fill("MountPetDetail/LevelSkill", pet->level),
                     grows ? std::to_string(result.newLevel) : ""},
            .right = {Texts::Fill("MountPetDetail/Attack",
                                  Format("{0:N0}", AttackOf(*pet, pet->levelEvolution, pet->level))),
                      grows ? Format("{0:N0}", AttackOf(*pet, pet->levelEvolution, result.newLevel)) : ""},
            .progress = progress,
            .progressText = IsOver() ? Texts::Of("MountPetDetail/FullyGrown")
                                     : Format("{0:0}%", std::floor(100 * progress))};
    }

    // Leads from feeding to the star for the same pet once the cap is reached; null when there is
    // nothing to go on to.
    std::unique_ptr<PetUpgrade> Next() const override {
        return IsOver() && CanGainStar(*pet) ? MakeEvolution(pet) : nullptr;
    }

    // At the cap the bar is full whatever experience is left over.
    float Progress() const override { return IsOver() ? 1 : ShareOf(pet->level, pet->exp); }

    Request<Outcome> Submit(const Pets& given) override {
        // The callback holds its own copy of the pet pointer and not this object, so the upgrade
        // may be gone when the answer comes. The level is read only then, not when the request is
        // sent.
        return OwnPets().Leveling(pet, given).Then(DataManager::Life(), [pet = pet](const auto& result) {
            const Outcome outcome = OutcomeOf(result);
            if (outcome.isSuccessful) Tell("pet_level_up", *pet, {{"level", pet->level}});
            return outcome;
        });
    }

  private:
    static float ShareOf(int level, int exp) {
        // A limit of zero or less gives an empty bar instead of a division by zero.
        const int limit = PetData::ExpNeedToUpLevel(level);
        return limit > 0 ? static_cast<float>(exp) / static_cast<float>(limit) : 0;
    }
};

// ---- stars

class Evolution final : public PetUpgrade {
  public:
    using PetUpgrade::PetUpgrade;

    std::string Title() const override { return Texts::Fill("Pets/PickStars", MaxAmount()); }
    const char* Verb() const override { return "MountPetDetail/Evolve"; }
    size_t MaxAmount() const override {
        // Clamped before the cast: a negative need would otherwise turn into a huge unsigned
        // amount.
        return static_cast<size_t>(std::max(PetData::PetsSacrificeNeedToEvolve(pet->levelEvolution), 0));
    }
    bool Suits(const PetDetail& other) const override { return other.levelEvolution == pet->levelEvolution; }
    bool IsOver() const override { return !CanGainStar(*pet); }
    bool IsStar() const override { return true; }
    int WantedStars() const override { return pet->levelEvolution; }

    Estimate Check(const Pets& given) const override {
        using Status = EvolvePetResult::Status;
        // The left side sets the present level cap against the one after the star; the right side
        // shows the count of skills with one more, such as "3 + 1".
        const EvolvePetResult result = pet->CheckEvolve(given);
        return {
            .canAccept = result.status == Status::Successful || result.status == Status::NotEnoughGold,
            .isTooDear = result.status == Status::NotEnoughGold,
            .price = Gold(std::max(pet->GoldNeedToEvolve(), 0)),
            .left = {Texts::Fill("MountPetDetail/UpTo", pet->LevelCap()), std::to_string(result.newLevelCap)},
            .right = {Texts::Of("MountPetDetail/Skills"), Format("{0} + 1", pet->passiveSkills.size())}};
    }

    Request<Outcome> Submit(const Pets& given) override {
        return OwnPets().Evolve(pet, given).Then(DataManager::Life(), [pet = pet](const auto& result) {
            Outcome outcome = OutcomeOf(result);
            // A refusal leaves before the event is logged and before any skill is looked up.
            if (!outcome.isSuccessful) return outcome;
            Tell("pet_evolve", *pet, {{"star", pet->levelEvolution}});
            // Only the first unlocked skill is passed on to be shown; with none unlocked, learned
            // stays as it was.
            if (!result.listPassiveSkillUnlocked.empty())
                outcome.learned = WordsFor(result.listPassiveSkillUnlocked.front());
            return outcome;
        });
    }
};

// ---- skills

// Whoever teaches is food for it, or of the same kind.
bool CanTeach(const PetDetail& teacher, const PetDetail& pet) {
    return teacher.petType == PetType::PetFoodSkill || teacher.petType == pet.petType;
}

// Null if the catalogue has no entry for the pet or no model for its number of stars.
const Picture* IconOf(const PetDetail& pet) {
    const IPetInfo* info = pet.Info();
    const ModelInfo* model = info ? info->Model(pet.levelEvolution) : nullptr;
    return model ? model->Icon() : nullptr;
}

class Skillup final : public PetUpgrade {
  public:
    // The skill is kept as an index into the pet's passiveSkills, not as a reference, and must be
    // valid there: Skill() looks it up with at(), which throws otherwise.
    Skillup(Pet who, size_t skill) : PetUpgrade(std::move(who)), place(skill) {}

    std::string Title() const override { return Texts::Of("Pets/Teacher"); }
    const char* Verb() const override { return IsOver() ? "MountPetDetail/MAX" : "MountPetDetail/Upgrade"; }
    size_t MaxAmount() const override {
        return IsOver() ? 0 : PetData::petsSacrificeNeedToUpgradePassiveSkill;
    }
    bool Suits(const PetDetail& other) const override { return CanTeach(other, *pet); }
    // A negative price also marks the end, just as the highest level does. Check clamps that price
    // to 0, so ask IsOver before trusting a price of 0.
    bool IsOver() const override {
        return Skill().IsMaxLevel() || PetData::GoldNeedToUpgradePassiveSkill(Skill().level) < 0;
    }
    const Picture* WantedIcon() const override { return IconOf(*pet); }
    Words About() const override { return WordsFor(Skill()); }

    Estimate Check(const Pets& given) const override {
        using Status = UpgradePassiveSkillPetResult::Status;
        const UpgradePassiveSkillPetResult result = pet->CheckUpgradePassiveSkill(place, given);
        const PassiveSkillDetail& skill = Skill();
        // Main value of the skill at a given level, using the pet's present attack; called for the
        // level it has and for the one it would get.
        const auto value = [&](int level) {
            return PassiveSkillView::GetMainValue(skill, level, pet->AtkPower());
        };
        return {.canAccept = result.status == Status::Successful || result.status == Status::NotEnoughGold,
                .isTooDear = result.status == Status::NotEnoughGold,
                .price = Gold(std::max(PetData::GoldNeedToUpgradePassiveSkill(skill.level), 0)),
                .left = {Texts::Fill("MountPetDetail/LevelSkill", skill.level),
                         IsOver() ? "" : std::to_string(result.newLevel)},
                .right = {PassiveSkillView::GetMainStatName(skill) + " " + value(skill.level),
                          IsOver() ? "" : value(result.newLevel)}};
    }

    Request<Outcome> Submit(const Pets& given) override {
        return OwnPets()
            .UpgradePassiveSkill(pet, place, given)
            .Then(DataManager::Life(), [pet = pet, place = place](const auto& result) {
                const Outcome outcome = OutcomeOf(result);
                if (outcome.isSuccessful) {
                    // Looked up anew once the answer is here, so the event carries the level the
                    // pet's skill has by then.
                    const PassiveSkillDetail& skill = pet->passiveSkills.at(place);
                    Tell("pet_skill_up", *pet,
                         {{"skill_id", NameOf(skill.myType)}, {"skill_level", skill.level}});
                }
                return outcome;
            });
    }

  private:
    const PassiveSkillDetail& Skill() const { return pet->passiveSkills.at(place); }
    const size_t place;
};

// ---- other skills

class SkillReroll final : public PetUpgrade {
  public:
    // At first every skill is up for change and none is kept.
    explicit SkillReroll(Pet who) : PetUpgrade(std::move(who)) {
        for (size_t i = 0; i < pet->passiveSkills.size(); ++i) changing.push_back(i);
    }

    std::string Title() const override { return Texts::Of("Pets/NewSkills"); }
    const char* Verb() const override { return "Pets/NewSkills"; }
    size_t MaxAmount() const override { return PetData::petsSacrificeNeedToRerollPassiveSkill; }
    bool Suits(const PetDetail& other) const override { return CanTeach(other, *pet); }
    bool IsOver() const override { return pet->passiveSkills.empty(); }
    const Picture* WantedIcon() const override { return IconOf(*pet); }

    bool ChoosesSkills() const override { return true; }
    // Needs a pet with at least one skill, as at() throws on an empty list; IsOver tells that
    // case.
    Words About() const override { return WordsFor(pet->passiveSkills.at(looked)); }
    void Look(size_t skill) override { looked = skill; }
    size_t Looked() const override { return looked; }
    // Kept skills have no list of their own: one is kept when it is missing from changing.
    bool IsKept(size_t skill) const override { return std::ranges::count(changing, skill) == 0; }
    // Returns false when no more skills may be kept, yet the skill is looked at either way. With
    // {0, 1, 2} changing, keeping 1 leaves {0, 2}, and letting it go again gives {0, 2, 1}.
    bool Keep(size_t skill, bool keeps) override {
        looked = skill;
        const size_t kept = pet->passiveSkills.size() - changing.size();
        const auto most = static_cast<size_t>(std::max(PetData::MaxSkillCanBeLocked(pet->levelEvolution), 0));
        if (keeps && kept >= most) return false;
        // Erased in both cases, so letting go of a skill that is already changing moves it to the
        // end instead of listing it twice.
        std::erase(changing, skill);
        if (!keeps) changing.push_back(skill);
        return true;
    }

    Estimate Check(const Pets& given) const override {
        using Status = RerollPassiveSkillPetResult::Status;
        // This one is paid in diamonds, not gold, and the price depends on how many skills change,
        // so it must be asked again after each Keep.
        const RerollPassiveSkillPetResult result = pet->CheckRerollPassiveSkill(changing, given);
        return {.canAccept = result.status == Status::Successful || result.status == Status::NotEnoughDiamond,
                .isTooDear = result.status == Status::NotEnoughDiamond,
                .price = Diamonds(std::max(pet->PriceOfReroll(changing.size()), 0))};
    }

    Request<Outcome> Submit(const Pets& given) override {
        return OwnPets()
            .RerollPassiveSkill(pet, changing, given)
            .Then(DataManager::Life(), [](const auto& result) { return OutcomeOf(result); });
    }

  private:
    size_t looked = 0;             // the skill that is explained
    std::vector<size_t> changing;  // in the order in which they were let go, which the service keeps
};

}  // namespace

// The classes above are local to this source, so these functions are the way for others to get
// one, seen only as a PetUpgrade.
std::unique_ptr<PetUpgrade> MakeLeveling(PetUpgrade::Pet pet) {
    return std::make_unique<Leveling>(std::move(pet));
}
std::unique_ptr<PetUpgrade> MakeEvolution(PetUpgrade::Pet pet) {
    return std::make_unique<Evolution>(std::move(pet));
}
std::unique_ptr<PetUpgrade> MakeSkillup(PetUpgrade::Pet pet, size_t skill) {
    return std::make_unique<Skillup>(std::move(pet), skill);
}
std::unique_ptr<PetUpgrade> MakeSkillReroll(PetUpgrade::Pet pet) {
    return std::make_unique<SkillReroll>(std::move(pet));
}
// Tries the lesson on a temporary Skillup. Its price comes from the skill's level alone, so an
// empty choice will do for Check. IsOver goes first because a finished skill could show a price of
// 0 and seem affordable. One suitable pet is enough for a yes.
bool CanLearn(const PetUpgrade::Pet& pet, size_t skill) {
    const Skillup lesson(pet, skill);
    return !lesson.IsOver() && CanBuyWithPrice(lesson.Check({}).price) &&
           std::ranges::any_of(PetsToGive(*pet), [&](const auto& other) { return lesson.Suits(*other); });
}
// Decides for both kinds of growth: Leveling uses it to offer the star, Evolution to know when it
// is over. Food never gains one, nor does a pet at the highest level.
bool CanGainStar(const PetDetail& pet) {
    return !IPetInfo::IsFood(pet.petType) && !PetData::IsMaxLevel(pet.level) &&
           PetData::CanEvolve(pet.levelEvolution, pet.level);
}
bool CanRerollSkills() { return !WebserviceHelper::Current().serviceBaseURL.empty(); }

}  // namespace game
