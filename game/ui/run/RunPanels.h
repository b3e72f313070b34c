#pragma once
// The interface of a run as a whole: says which of its parts is there at which moment. They come in when the
// ship takes off, make room for a boss's entrance, and leave with the end.

#include "engine/base/Hold.h"
#include "game/ui/run/PanelPartnerAppearController.h"
#include "game/ui/run/PassUserController.h"
#include "game/ui/run/before/ChallengePanel.h"
#include "game/ui/run/before/ConsumableItemPanelInGameController.h"
#include "game/ui/run/before/PanelListPartnerController.h"
#include "game/ui/run/counters/BurningLifeBarController.h"
#include "game/ui/run/counters/FightBossProgressBarController.h"
#include "game/ui/run/counters/HealthBarOfPlayerController.h"
#include "game/ui/run/counters/PanelLootItemsController.h"
#include "game/ui/run/skill/ButtonSkillController.h"

namespace game {

class RunPanels : public Component {
    COMPONENT(RunPanels, Component)
  public:
    Ref<RunPanel> score, gold;
    Ref<RunPanel> btnPause;
    Ref<RunPanel> iconGun;
    Ref<ButtonSkillController> btnSkill;
    Ref<FightBossProgressBarController> fightBossProgressBar;
    Ref<HealthBarOfPlayerController> mountHealthBar;
    Ref<BurningLifeBarController> burningLifeBar;  // in its place where the ship's life burns down
    Ref<ChallengePanel> challenge;                 // where a stage is played against the clock
    Ref<PanelLootItemsController> lootItems;
    Ref<PassUserController> passUser;
    Ref<PanelPartnerAppearController> partnerAppear;  // while one is called in

    // ---- before the ship takes off
    Ref<ConsumableItemPanelInGameController> consumables;
    Ref<PanelListPartnerController> partners;

    void OnCreated() override;

  private:
    void Install();
    void TakeAlong();
    Routine TakeOff();
    Routine LeaveAtLast();

    Hold noPause;
};

}  // namespace game
