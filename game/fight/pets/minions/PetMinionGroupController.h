#pragma once
// A pet that fights with its little ones: puppies, wagons, goslings, ants. One of them rides on it from the
// start; more come with time, or with each level-up item, and trail behind it in a chain. What enemies do to
// the chain makes it shorter.

#include "engine/draw/Sprite.h"
#include "game/fight/pets/IPetController.h"

namespace game {

class PetMinionController;

class PetMinionGroupController : public IPetController {
    COMPONENT(PetMinionGroupController, IPetController)
  public:
    const std::vector<Spawned<PetMinionController>>& Minions() const { return listMinion; }  // in their order
    PetMinionController* CreateMinion();  // null when there are as many as there can be
    void RemoveMinion(const PetMinionController& minion);

    void GetItemLevelUp() override;  // each of them has a level of its own

  protected:
    void StartAttack() override;
    void PauseAttack() override;
    void ResumeAttack() override;
    void StopAttack() override;
    void Arm() override;
    void Forget() override;

  private:
    Routine GenerateMinion();
    void LinkMinions();
    void ShowProgress(float progress);

    TemplateRef minionPrefab;
    int maxMinionAmount = 5;
    float delayGenerateMinion = 0;  // seconds until the next one has come; 0: they come with items
    Ref<Sprite> progressBar;        // how far the next one is

    std::vector<Spawned<PetMinionController>> listMinion;
    std::vector<int> grown{0};  // the items that each of those had collected who will be back with the ship
};

}  // namespace game
