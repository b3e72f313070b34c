/*
 * Directs the panels of a run by its events. Install settles by the rules of the mode which of
 * them can appear at all. At take-off TakeAlong hands over what was chosen, and TakeOff brings the
 * panels in. Bosses, pauses and changes of stage send some away and back, and LeaveAtLast clears
 * what remains at the end. Later steps may call Show freely, because a panel disabled for good
 * ignores it.
 */
#include "game/ui/run/RunPanels.h"

#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/fight/bosses/interface/BossHealthBarController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/PlayerManager.h"
#include "game/fight/team/SquadController.h"
#include "game/player/net/EventBoards.h"
#include "game/player/save/PlayerData.h"

namespace game {

DESCRIBE(RunPanels) {
    AUTHORED(score, gold, btnPause, iconGun, btnSkill, fightBossProgressBar, mountHealthBar, burningLifeBar,
             challenge, lootItems, passUser, partnerAppear, consumables, partners);
}

void RunPanels::OnCreated() {
    GamePlayManager* run = GamePlayManager::Current();
    if (!run) return;
    CallbackInGamePlay& events = run->callbackManager;
    const auto each = [](std::initializer_list<RunPanel*> panels, bool in, bool setNow = false) {
        for (RunPanel* panel : panels) in ? panel->Show(setNow) : panel->Hide(setNow);
    };
    // Held from the start, as the pause button is not there yet. The handler below lets go when
    // the button comes in and takes hold again when it leaves, so pausing goes with the button.
    noPause = run->noPause.Take();
    btnPause->broughtIn.Add(this, [=, this](bool in) { noPause = in ? Hold() : run->noPause.Take(); });
    btnPause->GetObject().Get<Button>().tapped.Add(this, [run] { run->OpenPauseScreen(); });
    // Done at once, without gliding: the button is gone while the pause lasts and back when it is
    // over.
    events.onPause.Add(this, [=, this](bool) {
        each({btnPause.Get()}, run->currentSubState != GamePlayManager::SubState::pause, true);
    });
    events.onReady.Add(this, [this] { Install(); });
    events.onTakeOff.Add(this, [this](std::vector<Routine>&) {
        TakeAlong();
        StartRoutine(TakeOff());
    });
    // A boss has the screen to himself while he is announced. The way to him comes back with the next stage.
    const auto stepAside = [=, this](bool away) {
        // The second value is setNow: they vanish at once when the boss is announced, and glide
        // back in afterwards.
        each({score.Get(), gold.Get(), btnPause.Get(), mountHealthBar.Get(), burningLifeBar.Get(),
              challenge.Get(), lootItems.Get(), btnSkill.Get(), iconGun.Get()},
             !away, away);
    };
    events.onBossComes.Add(this, [=, this](const WavePattern&, int) {
        stepAside(true);
        passUser->StepAside(true);
        // Not part of stepAside, so it stays away through the fight until
        // callbackFinishChangeStage shows it again.
        fightBossProgressBar->Hide(true);
    });
    events.onBossIsThere.Add(this, [=, this] {
        stepAside(false);
        passUser->StepAside(false);
    });
    events.callbackFinishBoss.Add(this, [=, this] { each({btnSkill.Get(), btnPause.Get()}, false); });
    events.callbackFinishChangeStage.Add(
        this, [=, this] { each({btnSkill.Get(), btnPause.Get(), fightBossProgressBar.Get()}, true); });
    events.onEnding.Add(this, [=, this] {
        // Stops the burning as soon as the end begins, although the bar itself stays until
        // callbackEndGame.
        burningLifeBar->StopBurningLife();
        each({btnSkill.Get(), btnPause.Get(), iconGun.Get()},
             false);  // there is nothing left to use them for
    });
    events.callbackEndGame.Add(this, [=, this] {
        each({btnSkill.Get(), btnPause.Get(), iconGun.Get(), mountHealthBar.Get(), burningLifeBar.Get()},
             false);
        StartRoutine(LeaveAtLast());
    });
}

Routine RunPanels::LeaveAtLast() {
    // Who has lost still reads how far it went; after a victory that has been seen.
    co_await RealSeconds(GamePlayManager::Current()->hasWon ? 0.1 : 0.6);
    // Comes before the panels are hidden, or Follow could bring the plate back with the next
    // rival.
    passUser->StopRoutines();
    if (const auto& bar = GamePlayManager::Current()->bossHealthBar) bar->Hide(false);
    for (RunPanel* panel :
         std::initializer_list<RunPanel*>{score.Get(), gold.Get(), fightBossProgressBar.Get(),
                                          challenge.Get(), lootItems.Get(), passUser.Get()})
        panel->Hide();
}

void RunPanels::Install() {
    const RunPlan& plan = GamePlayManager::Current()->plan;
    const GamePlayModeInfo& rules = *plan.rules;
    if (rules.canAttack) {
        btnSkill->Install(plan.isDemoShip ? GameSetting::demoSkills : 0);
    } else {
        // Disabled rather than hidden, so that neither TakeOff nor a change of stage brings them
        // back in a mode without attacks.
        btnSkill->SetDisableForever();
        iconGun->SetDisableForever();
    }
    const bool hasStages = plan.mode != GamePlayMode::Tutorial;
    if (!rules.canSummonBoss || !hasStages) fightBossProgressBar->SetDisableForever();
    if (!rules.canSummonBoss) {
        if (const auto& bar = GamePlayManager::Current()->bossHealthBar) bar->SetDisableForever();
    }
    // This and the partners are shown while the ship waits, and TakeAlong hides them at take-off.
    if (rules.canBuyConsumableItem) consumables->Show();
    if (!plan.partners.empty()) {
        partners->Install(plan.partners);
        partners->Show();
    }
    if (plan.isLesson) btnPause->SetDisableForever();
    if (plan.timeLimit <= 0) challenge->SetDisableForever();
    if (rules.canBurningLife) {
        // Where life burns, the burning bar takes the place of the hearts and starts from the
        // ship's own hp.
        mountHealthBar->SetDisableForever();
        if (const IMountController* ship = GamePlayManager::Current()->Ship())
            burningLifeBar->Install(ship->hp);
    }
}

// What was chosen while the ship waited.
void RunPanels::TakeAlong() {
    const GamePlayManager& run = *GamePlayManager::Current();
    if (run.Rules().canBuyConsumableItem) consumables->UseSelectedItems();
    consumables->Hide();
    SquadController& squad = *run.playerManager->squad;
    // May be nothing, when no partner was offered or chosen; the panel that announces one is then
    // disabled for the rest of the run.
    squad.partnerInfo = partners->Selected();
    if (squad.partnerInfo)
        partnerAppear->SetData(*squad.partnerInfo, squad.timePartnerActive);
    else
        partnerAppear->SetDisableForever();
    partners->Hide();
}

Routine RunPanels::TakeOff() {
    // One after the other, so that the eye can follow.
    for (RunPanel* panel : std::initializer_list<RunPanel*>{
             score.Get(), gold.Get(), fightBossProgressBar.Get(), btnPause.Get(), iconGun.Get(),
             mountHealthBar.Get(), burningLifeBar.Get(), challenge.Get(), lootItems.Get(), btnSkill.Get()}) {
        // In the very first run it comes with the boss that it is for.
        if (panel == btnSkill.Get() && GamePlayManager::Plays(GamePlayMode::Tutorial)) continue;
        panel->Show();
        // Also waited for a panel that refuses to show. Ten panels make half a second before life
        // starts to burn below; the tutorial, which skips one, takes 0.45.
        co_await Seconds(0.05);
    }
    // Started only now, when the bars have been called in, so no life burns during the entrance.
    burningLifeBar->BurningLife();
    challenge->Begin();
    if (GamePlayManager::Current()->Rules().canShowPassOtherPlayer)
        passUser->Follow(PassUserController::NeedToPass(
            EventBoards::Seen(GamePlayManager::Current()->plan.eventId), Player().UserId()));
    // The ship may still be taking off here, so mana waits until the run is really in play.
    co_await Until([] { return GamePlayManager::Current()->currentState == GamePlayManager::State::play; });
    btnSkill->StartRegenerateManaFirstTime();
}

}  // namespace game
