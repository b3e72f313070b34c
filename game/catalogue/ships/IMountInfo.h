#pragma once
// What a kind of ship is, whoever owns it: its name, element, looks and guns. The hangar, the shops and the
// run read it; what the player made of a ship is MountDetail. The tables are assets/tables/ships.

#include <string>
#include <string_view>
#include <vector>

#include "game/catalogue/Element.h"
#include "game/catalogue/ModelInfo.h"
#include "game/catalogue/guns/GunValueDetail.h"
#include "game/core/Kinds.h"
#include "game/core/Table.h"

namespace game {

// What a ship can do from one evolution level on.
struct StackActiveSkillInfo {
    int levelEvolutionCanBeUnlocked = 1;
    ActiveSkillType info{};
    FIELDS(StackActiveSkillInfo, levelEvolutionCanBeUnlocked, info)
};
struct StackPassiveSkillInfo {
    int levelEvolutionCanBeUnlocked = 1;
    PassiveSkillType info{};
    FIELDS(StackPassiveSkillInfo, levelEvolutionCanBeUnlocked, info)
};
struct StackBonusEffectInfo {
    int levelEvolutionCanBeUnlocked = 1;
    BonusEffectType myType{};
    BonusEffectTarget myTarget{};
    FIELDS(StackBonusEffectInfo, levelEvolutionCanBeUnlocked, myType, myTarget)
};

struct IMountInfo {
    MountType mountType = MountType::None;
    Element element = Element::unknown;
    int basicLevel = 1, basicLevelEvolution = 1;  // of a ship that is new to the player
    int maxItemLevelUpCanCollect = 10;            // in a run
    std::vector<ModelInfo> models;                // for evolution levels 1 on; the last one stays
    GunInfo gunInfo;
    std::vector<StackActiveSkillInfo> activeSkill;
    std::vector<StackPassiveSkillInfo> passiveSkill;
    std::vector<StackBonusEffectInfo> bonusEffectData;  // these help every ship of the player
    bool canEnable = false;                             // it is in the game
    std::string iapProductID;                           // in the offer of ships
    FIELDS(IMountInfo, mountType, element, basicLevel, basicLevelEvolution, maxItemLevelUpCanCollect, models,
           gunInfo, activeSkill, passiveSkill, bonusEffectData, canEnable, iapProductID)

    std::string MountNameTerm() const { return TermOf("Name"); }
    std::string DescriptionTerm() const { return TermOf("Description"); }
    std::string MountName() const;
    std::string Description() const;
    const Picture* ShardIcon() const;                   // of its soul stones
    const ModelInfo* Model(int levelEvolution) const {  // null when it has none
        return ModelOf(models, std::max(levelEvolution, basicLevelEvolution));
    }

  private:
    std::string TermOf(std::string_view what) const;
};

struct DOListShip {
    std::vector<TableRef<IMountInfo>> listShip;
    FIELDS(DOListShip, listShip)

    static const DOListShip& Instance();
    static const IMountInfo* GetMountInfo(MountType type);  // null for a kind that nobody has made
    static std::vector<const IMountInfo*> GetListShipOfElement(Element element);  // that are in the game
};

}  // namespace game
