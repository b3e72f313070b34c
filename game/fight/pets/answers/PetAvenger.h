#pragma once
// A pet that has the last word: its gun answers when a monster falls, with one pattern each time. Some then
// slip away for a moment, and hear nothing until they are back.

#include "game/fight/pets/PetKillCounter.h"

namespace game {

class PetAvenger : public PetKillCounter {
    COMPONENT(PetAvenger, PetKillCounter)
  protected:
    void SetCountEnemiesDie() override;
    void StartAttack() override {}
    void PauseAttack() override;
    void ResumeAttack() override {}
    void StopAttack() override;
    void Forget() override { BreakOff(); }

    bool IsBusy() const;  // it fires, or rests afterwards
    void Answer() { StartRoutine(actionShot = DoActionShot()); }
    void BreakOff();
    virtual void OnShotOver() {}

  private:
    Routine DoActionShot();
    Object* Worn() const;
    void Show(Symbol clip, float sizeOfWorn);

    float timeDelayToNextShot = 0;  // seconds that it is away; 0: it stays
    Routine actionShot;
    bool isAway = false;
};

}  // namespace game
