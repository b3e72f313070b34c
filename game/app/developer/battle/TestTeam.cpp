/*
 * Builds and edits the ship and the two pets of a test battle. Each Draw shows the present values,
 * and hands a changed number to a CheckValue method, which writes it into the detail object, in
 * most cases after holding it within its range. Stars come before the rest: they bound a pet's
 * number of skills, and changing a ship's stars rebuilds its skills and checks its level again.
 * Squad gives a battle fresh copies, so the panels keep what was chosen.
 */
#include "game/app/developer/battle/TestTeam.h"

#include <imgui/imgui.h>

#include <algorithm>

#include "engine/base/Format.h"
#include "game/app/developer/console/Fields.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/catalogue/skills/IPassiveSkillInfo.h"
#include "game/fight/team/SquadData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"

namespace game {

namespace {

// A number between two thumbs' buttons; true when it was changed.
bool EditNumber(const char* label, int& number) {
    ImGui::SetNextItemWidth(ImGui::GetContentRegionAvail().x * 0.5f);
    return ImGui::InputInt(label, &number);
}

}  // namespace

// A thing without a model gets no icon, which its row in the list has to bear.
static const Picture* IconOf(const ModelInfo* model) { return model ? model->Icon() : nullptr; }

// ---- the ship

void TestGamePlay_PanelMountDetail::Show(MountType type) {
    // Choosing the same ship again keeps its edited stars, level and skills; another ship starts
    // afresh.
    if (mountDetail && mountDetail->mountType == type) return;
    mountDetail = std::make_shared<MountDetail>(type);
    mountDetail->ForcedSummon();
}

void TestGamePlay_PanelMountDetail::CheckValueLevel(int level) {
    mountDetail->level = std::clamp(level, 1, mountDetail->LevelMax());
}

void TestGamePlay_PanelMountDetail::CheckValueLevelEvolution(int levelEvolution) {
    const IMountInfo* info = mountDetail->Info();
    // A ship can't have fewer stars than it begins with; without its info the lowest is 0.
    mountDetail->levelEvolution =
        std::clamp(levelEvolution, info ? info->basicLevelEvolution : 0, MountData::levelEvolutionMax);
    mountDetail->BuildSkills();  // with those of its stars
    // The highest level is asked for again after the stars have changed, so a level that is now
    // too high comes down.
    CheckValueLevel(mountDetail->level);
}

void TestGamePlay_PanelMountDetail::CheckValueLevelSkill(size_t skill, int level) {
    std::vector<int>& levels = mountDetail->levelSkills;
    // Places that are missing are filled with level 1. With two levels stored and skill 4 changed,
    // the list grows to five: places 2 and 3 become 1, and place 4 gets its number below.
    if (levels.size() <= skill) levels.resize(skill + 1, 1);
    levels[skill] = level;
    mountDetail->BuildSkills();  // which knows how high each can go
}

void TestGamePlay_PanelMountDetail::Draw() {
    const auto nameOf = [](const IMountInfo& ship) {
        return Format("{0}  {1}", ship.MountName(), NameOf(ship.mountType));
    };
    // Null when the ship has no info; the choice then reads "none" and no row is marked.
    const IMountInfo* present = mountDetail->Info();
    if (BeginChoice("ship", present ? nameOf(*present) : "none")) {
        for (const auto& ship : DOListShip::Instance().listShip)
            if (ship->canEnable && Choice(IconOf(ship->Model(5)), nameOf(*ship), ship.Get() == present))
                Show(ship->mountType);
        EndChoice();
    }
    int stars = mountDetail->levelEvolution, level = mountDetail->level;
    if (EditNumber("stars", stars)) CheckValueLevelEvolution(stars);
    if (EditNumber("level", level)) CheckValueLevel(level);
    const auto drawSkills = [this](const auto& skills) {
        // The loop ends at the first change, because CheckValueLevelSkill has the skills built
        // again while this list is being walked. The return leaves just the lambda, so the passive
        // skills are still drawn after the active ones. The level is stored under myIndex, not
        // under i, as the two lists share levelSkills.
        for (size_t i = 0; i < skills.size(); ++i) {
            const auto& skill = skills[i];
            int skillLevel = skill.level;
            if (skill.unLocked && EditNumber(NameOf(skill.myType).c_str(), skillLevel))
                return CheckValueLevelSkill(static_cast<size_t>(skill.myIndex), skillLevel);
        }
    };
    drawSkills(mountDetail->activeSkills);
    drawSkills(mountDetail->passiveSkills);
}

// ---- a pet

void TestGamePlay_PanelPetDetail::Show(PetType type) {
    // None takes the pet away, and the next line then returns before a new one is made. The same
    // type again keeps the pet as it was edited.
    if (type == PetType::None) petDetail = nullptr;
    if (type == PetType::None || (petDetail && petDetail->petType == type)) return;
    petDetail = std::make_shared<PetDetail>();
    petDetail->petType = type;
    petDetail->id = "tried out";
}

void TestGamePlay_PanelPetDetail::CheckValueLevel(int level) {
    petDetail->level = std::clamp(level, 1, PetData::levelMax);
}

void TestGamePlay_PanelPetDetail::CheckValueLevelEvolution(int levelEvolution) {
    // At least one star remains, so there is room for a skill.
    petDetail->levelEvolution = std::clamp(levelEvolution, 1, PetData::levelEvolutionMax);
    auto& skills = petDetail->passiveSkills;
    // Fewer stars drop the skills at the end: a pet with five skills that is set to 3 stars keeps
    // the first three.
    if (skills.size() > static_cast<size_t>(petDetail->levelEvolution))
        skills.resize(static_cast<size_t>(petDetail->levelEvolution));
}

bool TestGamePlay_PanelPetDetail::AddMorePassiveSkill(PassiveSkillType skill) {
    // With 3 stars the third skill is still taken and a fourth refused.
    if (petDetail->passiveSkills.size() >= static_cast<size_t>(petDetail->levelEvolution)) return false;
    petDetail->AddNewPassiveSkill(skill);
    return true;
}

void TestGamePlay_PanelPetDetail::CheckValueLevelSkill(size_t skill, int level) {
    // A place beyond the skills throws std::out_of_range here, whereas RemoveSkill doesn't check
    // its place and needs one that exists.
    petDetail->passiveSkills.at(skill).level = std::clamp(level, 1, highestSkillLevel);
}

void TestGamePlay_PanelPetDetail::RemoveSkill(size_t skill) {
    petDetail->passiveSkills.erase(petDetail->passiveSkills.begin() + static_cast<ptrdiff_t>(skill));
}

void TestGamePlay_PanelPetDetail::Draw() {
    const auto nameOf = [](const IPetInfo& pet) {
        return Format("{0}_{1}", pet.PetName(), NameOf(pet.petType));
    };
    const IPetInfo* present = petDetail ? petDetail->Info() : nullptr;
    if (BeginChoice("pet", present ? nameOf(*present) : "None")) {
        if (ImGui::Selectable("None", !present)) Show(PetType::None);
        for (const IPetInfo* pet : DOListPet::ListPetData())
            if (!pet->IsFood() && pet->canAddGlobalKinnadex &&
                Choice(IconOf(pet->Model(1)), nameOf(*pet), pet == present))
                Show(pet->petType);
        EndChoice();
    }
    // With nobody chosen there is nothing to edit; the methods called below would follow a null
    // pointer.
    if (!petDetail) return;
    int stars = petDetail->levelEvolution, level = petDetail->level;
    if (EditNumber("stars", stars)) CheckValueLevelEvolution(stars);
    if (EditNumber("level", level)) CheckValueLevel(level);
    for (size_t i = 0; i < petDetail->passiveSkills.size(); ++i) {
        PassiveSkillDetail& skill = petDetail->passiveSkills[i];
        // The rows share the label "x", and imgui tells them apart by this number.
        ImGui::PushID(static_cast<int>(i));
        const bool isRemoved = ImGui::Button("x");
        ImGui::SameLine();
        int skillLevel = skill.level;
        if (EditNumber(NameOf(skill.myType).c_str(), skillLevel)) CheckValueLevelSkill(i, skillLevel);
        ImGui::PopID();
        // Removal waits until the row is finished: erasing moves the later skills down, so the
        // reference above would no longer mean this skill, and PopID must have run before the
        // return. The rest of the panel is missing for one frame.
        if (isRemoved) return RemoveSkill(i);
    }
    // No further skill is offered once there are as many as stars. When BeginChoice gives false
    // the list isn't open, and EndChoice is left out as well.
    if (petDetail->passiveSkills.size() >= static_cast<size_t>(petDetail->levelEvolution) ||
        !BeginChoice("skill", "one more"))
        return;
    for (const EnumNames::Entry& entry : NamesOf(PassiveSkillType{}).entries) {
        const auto skill = static_cast<PassiveSkillType>(entry.value);
        // The names cover the whole enum; skills that no pet can have give null here and are left
        // out.
        const IPassiveSkillInfo* info = IPassiveSkillInfo::OfPet(skill);
        if (info && Choice(info->avatar, entry.name, false)) AddMorePassiveSkill(skill);
    }
    EndChoice();
}

// ---- all of them

SquadData TestTeam::Squad() const {
    const auto copy = [](const TestGamePlay_PanelPetDetail& panel) {
        // A new object is made, since copying the shared pointer alone would let the battle change
        // the panel's own pet. An empty panel stays an empty place in the squad.
        return SquadData::Pet(panel.petDetail ? std::make_shared<PetDetail>(*panel.petDetail) : nullptr);
    };
    return {std::make_shared<MountDetail>(*ship.mountDetail), copy(left), copy(right), {}};
}

void TestTeam::Draw() {
    ship.Draw();
    const struct {
        const char* name;
        TestGamePlay_PanelPetDetail& pet;
    } pets[] = {{"on the left", left}, {"on the right", right}};
    for (const auto& [name, pet] : pets) {
        ImGui::Separator();
        ImGui::TextDisabled("%s", name);
        // Both panels use the labels "pet", "stars" and "level"; without an ID of its own, a
        // change on the left could be taken for one on the right.
        ImGui::PushID(name);
        pet.Draw();
        ImGui::PopID();
    }
}

}  // namespace game
