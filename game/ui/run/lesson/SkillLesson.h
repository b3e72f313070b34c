#pragma once
// The last part of a new player's first run: a boss that no gun can beat, and the button that can. The time
// stands still until the player has pressed it; then there is a long moment to enjoy what it does.

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/catalogue/waves/WavePattern.h"
#include "game/shell/dialogues/DialogueList.h"

namespace game {

class Boss07Tutorial_Controller;
class RunPanels;

class SkillLesson final : public Component {
    COMPONENT(SkillLesson, Component)
  public:
    // Before the flight: a first potion, which only loads the skill when its time has come.
    Routine BuyConsumableItem();
    // One after the other. Without a boss, because she fell too soon, there is nothing to do in the others.
    Routine CreateWaveBoss();
    Routine ActiveButtonSkill();
    Routine Explain();
    Routine LetPlayerPressButtonSkill();
    Routine DestroyBoss();

    TableRef<MonsterTypeInfo> waveBoss;

    void OnStarted() override;

  private:
    Routine Summon();
    Routine TireHer();
    static void PointAt(Object& pointer, const Component& where);
    static void LetTeamShoot(bool on);
    void LetSkillBeUsed(bool on);
    Routine SkillIsReady();
    Routine SlowMotion();

    TableRef<DialogueList> dialogue_4;
    TemplateRef transformEffectSkill;       // the light that the skill casts, from the ship on
    TemplateRef transformBossExplosion;     // and what becomes of her
    Ref<Object> imgShadowBackground;        // over the fight, but not over its buttons
    Ref<Object> focusTouchUseSpecialSkill;  // a hand that points at one
    int level = 9999;                       // that the warning shouts; she is not that bad
    float secondsOfSlowMotion = 10;

    Spawned<Boss07Tutorial_Controller> boss;
    Ref<RunPanels> panels;
    bool isPressed = false;
};

}  // namespace game
