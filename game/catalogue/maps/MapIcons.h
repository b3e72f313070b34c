#pragma once
// Small pictures and words that say what is special about a map, for the screens that list them. The table is
// assets/tables/mapIcons.json.

#include <string>
#include <vector>

#include "game/catalogue/maps/MapInfo.h"

namespace game {

struct UIMapInfo {
    MapInfo::StyleMap typeMap{};
    const Picture* spriteAvatar = nullptr;
    FIELDS(UIMapInfo, typeMap, spriteAvatar)
    std::string DescriptionTerm() const;
};

struct UITrialInfo {
    enum class TrialType { ArmoredMonster, ElementalIncrease, ResistanceFreeze, ResistancePoison };
    MEMBER_ENUM_NAMES(TrialType, ArmoredMonster, ElementalIncrease, ResistanceFreeze, ResistancePoison)

    TrialType trialType{};
    const Picture* spriteAvatar = nullptr;
    FIELDS(UITrialInfo, trialType, spriteAvatar)
    std::string DescriptionTerm() const;
};

// A chapter of the story, or a stage of an endless run.
struct UIStageInfo {
    int stageIndex = 0;  // from 0
    const Picture* spriteStageAvatar = nullptr;
    FIELDS(UIStageInfo, stageIndex, spriteStageAvatar)
    std::string NameTerm() const;
};

struct MapIcons {
    std::vector<UIMapInfo> listUIMapInfo;
    std::vector<UITrialInfo> listUITrialInfo;
    std::vector<UIStageInfo> listStageInfo;
    FIELDS(MapIcons, listUIMapInfo, listUITrialInfo, listStageInfo)

    static const MapIcons& Instance();
    const UIMapInfo* GetUIMapInfo(MapInfo::StyleMap style) const;  // null for none
    const UIStageInfo* GetStageInfoByIndex(int index) const;       // null for none
    std::vector<const UITrialInfo*> TrialsOf(const MapInfo& map) const;
    // All that sets it apart: how it is flown, and its trials.
    struct Special {
        const Picture* picture = nullptr;
        std::string description;
    };
    std::vector<Special> SpecialsOf(const MapInfo& map) const;
    std::string DescribeSpecials(const MapInfo& map) const;  // a line each
};

}  // namespace game
