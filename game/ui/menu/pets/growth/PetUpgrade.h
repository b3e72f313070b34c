#pragma once
// What other pets can be given for: levels, a star, a better skill, other skills. Each says whom it takes and
// how many, what would come of it, and has it done. The picnic shows them all alike.

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Request.h"
#include "game/catalogue/PriceInfo.h"
#include "game/core/Kinds.h"
#include "game/player/save/pets/PetGrowth.h"

namespace engine {
struct Picture;
}

namespace game {

struct PassiveSkillDetail;

class PetUpgrade {
  public:
    using Pet = std::shared_ptr<PetDetail>;

    explicit PetUpgrade(Pet who) : pet(std::move(who)) {}
    virtual ~PetUpgrade() = default;

    const Pet pet;

    // What is gained: "Level 38", and "40" when somebody is given.
    struct Gain {
        std::string now, next;
    };
    struct Estimate {
        bool canAccept = false;  // perhaps with more gold
        bool isTooDear = false;
        PriceInfo price;
        Gain left, right;
        float progress = -1;  // 1 for each level; less than 0: there is none
        std::string progressText;
    };
    struct Words {
        const Picture* icon = nullptr;
        std::string name, description;
    };
    struct Outcome {
        bool isSuccessful = false;
        WSError error{};     // of the service
        std::string reason;  // otherwise; the player can read both
        Words learned;       // a new skill
    };

    virtual std::string Title() const = 0;
    virtual const char* Verb() const = 0;  // a term
    virtual size_t MaxAmount() const = 0;  // who are taken
    virtual bool Suits(const PetDetail& /*other*/) const { return true; }
    virtual bool HasEnough(const Pets& /*given*/) const { return false; }  // though there are free places
    virtual Estimate Check(const Pets& given) const = 0;
    virtual Request<Outcome> Submit(const Pets& given) = 0;
    virtual bool IsOver() const = 0;  // nothing more of this can be gained
    virtual std::unique_ptr<PetUpgrade> Next() const { return nullptr; }  // and what can be instead

    virtual bool IsStar() const { return false; }  // which is a greater moment
    virtual float Progress() const { return -1; }  // of the present level; less than 0: it has none
    virtual Words About() const { return {}; }
    // Skills of which some may stay as they are; none for anything else.
    virtual bool ChoosesSkills() const { return false; }
    virtual bool IsKept(size_t /*skill*/) const { return false; }
    virtual bool Keep(size_t /*skill*/, bool /*keeps*/) { return false; }  // false: no more can be kept
    virtual void Look(size_t /*skill*/) {}                                 // that one is explained
    virtual size_t Looked() const { return 0; }
    // In an empty bubble: of this kind, or with so many stars; neither: anybody.
    virtual const Picture* WantedIcon() const { return nullptr; }
    virtual int WantedStars() const { return 0; }
};

std::unique_ptr<PetUpgrade> MakeLeveling(PetUpgrade::Pet pet);
std::unique_ptr<PetUpgrade> MakeEvolution(PetUpgrade::Pet pet);
std::unique_ptr<PetUpgrade> MakeSkillup(PetUpgrade::Pet pet, size_t skill);
std::unique_ptr<PetUpgrade> MakeSkillReroll(PetUpgrade::Pet pet);
bool CanLearn(const PetUpgrade::Pet& pet, size_t skill);  // somebody is there to teach it
bool CanGainStar(const PetDetail& pet);                   // it has come as far as it can without
bool CanRerollSkills();                                   // there is a service that does it

}  // namespace game
