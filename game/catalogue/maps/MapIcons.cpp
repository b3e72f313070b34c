/*
 * Looks up how styles, trials and stages of maps are shown, and puts what is special about a map
 * into words. SpecialsOf joins the style with the trials that TrialsOf finds, and DescribeSpecials
 * makes one text of the result. Searches go through the table's lists from the front, so the first
 * match counts, and give null without one.
 */
#include "game/catalogue/maps/MapIcons.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "game/catalogue/Terms.h"

namespace game {

// Each row must have its text; the keys are built from the names of styles and trials, so renaming
// one of those needs new keys as well.
static const TablesAt<MapIcons> table("mapIcons", [](const MapIcons& icons) {
    for (const UIMapInfo& style : icons.listUIMapInfo) CheckTerms({style.DescriptionTerm()});
    for (const UITrialInfo& trial : icons.listUITrialInfo) CheckTerms({trial.DescriptionTerm()});
    for (const UIStageInfo& stage : icons.listStageInfo) CheckTerms({stage.NameTerm()});
});
const MapIcons& MapIcons::Instance() { return Table<MapIcons>("mapIcons"); }

std::string UIMapInfo::DescriptionTerm() const { return "Dungeons/" + NameOf(typeMap) + "_Description"; }
std::string UITrialInfo::DescriptionTerm() const {
    return "Dungeons/Trial_" + NameOf(trialType) + "_Description";
}

// Indices count from 0 and keys from 01: index 0 gives Dungeons/StageName_01.
std::string UIStageInfo::NameTerm() const { return Format("Dungeons/StageName_{0:00}", stageIndex + 1); }

const UIStageInfo* MapIcons::GetStageInfoByIndex(int index) const {
    const auto found = std::ranges::find(listStageInfo, index, &UIStageInfo::stageIndex);
    return found == listStageInfo.end() ? nullptr : &*found;
}

const UIMapInfo* MapIcons::GetUIMapInfo(MapInfo::StyleMap style) const {
    const auto found = std::ranges::find(listUIMapInfo, style, &UIMapInfo::typeMap);
    return found == listUIMapInfo.end() ? nullptr : &*found;
}

std::vector<const UITrialInfo*> MapIcons::TrialsOf(const MapInfo& map) const {
    // Ties each kind of trial to the map's own flag for it; a new kind needs a case here, or it is
    // never shown.
    const auto has = [&](UITrialInfo::TrialType type) {
        switch (type) {
            case UITrialInfo::TrialType::ArmoredMonster:
                return map.armoredMonster;
            case UITrialInfo::TrialType::ElementalIncrease:
                return map.boostElemental;
            case UITrialInfo::TrialType::ResistanceFreeze:
                return map.increaseResistanceCold;
            case UITrialInfo::TrialType::ResistancePoison:
                return map.increasePoisonResistance;
        }
        return false;
    };
    std::vector<const UITrialInfo*> trials;
    // The order is that of the table, so its rows decide in which order players see the trials.
    for (const UITrialInfo& trial : listUITrialInfo)
        if (has(trial.trialType)) trials.push_back(&trial);
    return trials;
}

std::vector<MapIcons::Special> MapIcons::SpecialsOf(const MapInfo& map) const {
    std::vector<Special> specials;
    // A Normal map has nothing special in its style, even if the table has a row for it; a style
    // without a row is left out too.
    if (const UIMapInfo* style = GetUIMapInfo(map.styleMap);
        style && map.styleMap != MapInfo::StyleMap::Normal)
        specials.push_back({style->spriteAvatar, Texts::Of(style->DescriptionTerm())});
    for (const UITrialInfo* trial : TrialsOf(map))
        specials.push_back({trial->spriteAvatar, Texts::Of(trial->DescriptionTerm())});
    return specials;
}

std::string MapIcons::DescribeSpecials(const MapInfo& map) const {
    std::string lines;
    // The break goes before each line but the first, so there is none at the end, and a map
    // without specials gives an empty text.
    for (const Special& special : SpecialsOf(map)) lines += (lines.empty() ? "" : "\n") + special.description;
    return lines;
}

}  // namespace game
