#pragma once
// Who flies in a test battle: a ship and its pets, as far grown and as clever as is wanted. They belong to
// nobody; each panel of the console edits one of them.

#include <memory>

#include "game/core/Kinds.h"

namespace game {

struct MountDetail;
struct PetDetail;
struct SquadData;

class TestGamePlay_PanelMountDetail {
  public:
    std::shared_ptr<MountDetail> mountDetail;  // never null

    TestGamePlay_PanelMountDetail() { Show(MountType::Tamblet_00); }
    void Show(MountType type);  // a new one, unless it is that already
    void CheckValueLevel(int level);
    void CheckValueLevelEvolution(int levelEvolution);
    void CheckValueLevelSkill(size_t skill, int level);  // by its place among the ship's skill levels

    void Draw();
};

class TestGamePlay_PanelPetDetail {
  public:
    static constexpr int highestSkillLevel = 5;
    std::shared_ptr<PetDetail> petDetail;  // null: nobody

    explicit TestGamePlay_PanelPetDetail(PetType type = PetType::None) { Show(type); }
    void Show(PetType type);
    void CheckValueLevel(int level);
    void CheckValueLevelEvolution(int levelEvolution);
    // As many skills as it has stars; false when it has them.
    bool AddMorePassiveSkill(PassiveSkillType skill);
    void CheckValueLevelSkill(size_t skill, int level);
    void RemoveSkill(size_t skill);

    void Draw();
};

struct TestTeam {
    TestGamePlay_PanelMountDetail ship;
    TestGamePlay_PanelPetDetail left, right;

    SquadData Squad() const;  // copies: what a battle does to them is forgotten
    void Draw();
};

}  // namespace game
