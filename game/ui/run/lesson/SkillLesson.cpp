/*
 * Plays the boss part of the lesson as separate routines that share the handle boss.
 * CreateWaveBoss fills it, and each later stage returns at once if it is empty. The skill button
 * is locked in ActiveButtonSkill and opened in LetPlayerPressButtonSkill, so the explanation has
 * to come between them. DestroyBoss then ends her while time climbs back from zero.
 */
#include "game/ui/run/lesson/SkillLesson.h"

#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "game/core/AudioManager.h"
#include "game/core/LogEvent.h"
#include "game/fight/bosses/cloverhare/lesson/Boss07Tutorial_Controller.h"
#include "game/fight/bosses/interface/BossHealthBarController.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/combat/sky/BackgroundManager.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/waves/WaveController.h"
#include "game/fight/run/waves/WaveLeaderController.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/PlayerManager.h"
#include "game/player/save/PlayerData.h"
#include "game/shell/dialogues/DialogueManager.h"
#include "game/ui/run/RunPanels.h"
#include "game/ui/run/before/ConsumableItemInGameController.h"
#include "game/ui/run/lesson/GamePlayTutorialController.h"

namespace game {

DESCRIBE(SkillLesson) {
    AUTHORED(waveBoss, dialogue_4, transformEffectSkill, transformBossExplosion, imgShadowBackground,
             focusTouchUseSpecialSkill, level, secondsOfSlowMotion);
}

static GamePlayManager& Run() { return *GamePlayManager::Current(); }

void SkillLesson::OnStarted() {
    panels = World::Current().Scene().FindBelow<RunPanels>();
    // This only notes the press; the routine that waits for it looks at the flag in a later frame.
    panels->btnSkill->onButtonClicked.Add(this, [this] { isPressed = true; });
}

// ---- something for later

Routine SkillLesson::BuyConsumableItem() {
    ConsumableItemPanelInGameController& choice = *panels->consumables;
    const Ref<ConsumableItemInGameController> potion = choice.items.front();
    // Set and not added: whoever had five of them has one now.
    Player().specialSkillItem = 1;
    choice.Show();
    co_await Seconds(0.3);
    PointAt(*focusTouchUseSpecialSkill, *potion);
    constexpr double patience = 4;  // then it jumps in by itself
    const double end = World::Current().time.now + patience;
    // The wait ends by a choice or by the clock, so the quantity is looked at again below before
    // the potion is bought on the player's behalf.
    co_await Until([=] { return potion->quantitySelected > 0 || World::Current().time.now >= end; });
    if (potion->quantitySelected == 0) potion->OnButtonBuyClicked();
    focusTouchUseSpecialSkill->SetActive(false);
    co_await Seconds(0.4);
    choice.Hide();
    LogEvent("tutorial_step_buy_specialskill");
}

// ---- she comes

void SkillLesson::LetTeamShoot(bool on) {
    if (IMountController* ship = Run().Ship()) on ? ship->Shoot() : ship->StopShooting();
    for (const auto& pet : Run().playerManager->petControllers)
        on ? pet->SetUpFinishSilent() : pet->SetUpSilent();
}

Routine SkillLesson::CreateWaveBoss() {
    // Without a wave boss stays empty, and the later stages find nothing to do.
    if (!waveBoss || waveBoss->listWavePatternInfo.empty()) co_return;
    co_await GamePlayTutorialController::ShipFlies();
    LetTeamShoot(false);
    co_await WaveLeaderController::AnnounceBoss(waveBoss->listWavePatternInfo.front(), level);
    Run().backgroundManager->DimBG();
    co_await Seconds(0.5);
    co_await Summon();
    Run().backgroundManager->UnDimBG();
    // Before the check for a boss, so that the team gets its guns back even if none has come.
    LetTeamShoot(true);
    if (!boss) co_return;
    // She plays her three acts; an early end of hers ends the wait as well.
    StartRoutine(TireHer());
    co_await boss->StartRoutine(boss->Tutorial_ControlRoutine());
    while (boss && boss->state == IEnemyController::State::die) co_await NextFrame();  // nothing to explain
}

// Who hardly ever hits her comes to her last act as well.
Routine SkillLesson::TireHer() {
    constexpr float patience = 15, shareOfEachSecond = 0.04f;
    co_await Seconds(patience);
    // With 1000 health, each second asks for 40 while more than 100 are left. If every hit counts
    // in full and nobody else shoots, 23 of them bring her from 1000 to 80, and then she is
    // spared. The loop itself goes on until her phase is 3 or she is gone.
    while (boss && boss->currentPhase < 3) {
        if (boss->hp > boss->maxHp * 0.1f) boss->TakeDamage(nullptr, boss->maxHp * shareOfEachSecond);
        co_await Seconds(1);
    }
}

Routine SkillLesson::Summon() {
    WaveController& wave = WaveController::Create(waveBoss->listWavePatternInfo.front(), GetObject());
    wave.Install(Run().waveManager->waveHpLevel, Run().waveManager->waveAttackLevel, 0);
    wave.Run();
    // The reference to the wave tells when it is gone. Without that second way out, a wave that
    // brings no boss would keep the lesson waiting for ever.
    co_await Until([this, sent = Ref(&wave)] {
        for (const auto& enemy : Run().enemyContainer.listEnemies)
            if (auto* found = dynamic_cast<Boss07Tutorial_Controller*>(enemy.Get())) boss = found;
        return boss || !sent;
    });
    co_await Seconds(2);
}

// ---- and nothing helps, but one thing

Routine SkillLesson::ActiveButtonSkill() {
    if (!boss) co_return;
    panels->consumables->UseSelectedItems();
    panels->btnSkill->Show();
    // Locked before the first wait, or a quick player could use the skill before the dialogue.
    LetSkillBeUsed(false);
    co_await Seconds(0.2);
    co_await SkillIsReady();
    co_await Seconds(0.5);
}

// Nobody presses it before somebody has asked what it is for.
void SkillLesson::LetSkillBeUsed(bool on) { panels->btnSkill->GetObject().Get<Group>().usable = on; }

// Whoever has just used it, or comes back from a fall, has to wait: time will stand still until it is
// pressed.
Routine SkillLesson::SkillIsReady() {
    // Both conditions must hold in the same look, since a ship that was flying may have fallen by
    // the time the button is ready. An empty button asks for a new charge at each look until it
    // has one.
    co_await Until([this] {
        const ButtonSkillController& button = *panels->btnSkill;
        if (button.Charges() == 0) Run().callbackManager.callbackGetSpecialSkillItem();
        return button.CanBeTouched() && GamePlayTutorialController::IsShipFlying();
    });
}

Routine SkillLesson::Explain() {
    if (!boss || !dialogue_4) co_return;
    // Asked again although ActiveButtonSkill has waited already: the ship may have fallen in
    // between.
    co_await SkillIsReady();
    co_await DialogueManager::StartShowDialogueList(*dialogue_4, true);
}

// Both are in canvases of their own.
void SkillLesson::PointAt(Object& pointer, const Component& where) {
    const Object& canvas = *pointer.Parent();
    // Taken from the pointer's parent and divided by the size of a pixel, because the offset
    // counts in canvas units. A target at (5, 3) and a parent at (1, 1) give (4, 2) before the
    // division.
    pointer.Get<Box>().SetOffset((where.Position() - canvas.Position()) / Canvas::pixel);
    pointer.SetActive(true);
}

namespace {

// Holds time for as long as it lives. The destructor sets it going again even if the routine is
// destroyed in the middle of its wait. It sets the scale to 1, not to what it was before.
struct Standstill {
    Standstill() { TimeScaleManager::SetTimeScale(0); }
    ~Standstill() { TimeScaleManager::SetTimeScale(1); }
};

}  // namespace

Routine SkillLesson::LetPlayerPressButtonSkill() {
    if (!boss) co_return;
    co_await SkillIsReady();
    LetSkillBeUsed(true);
    imgShadowBackground->SetActive(true);
    PointAt(*focusTouchUseSpecialSkill, *panels->btnSkill);
    // Forgets presses from earlier in the fight, which would end the wait at once. Nothing is
    // awaited between unlocking the button and this line, so no new press gets lost.
    isPressed = false;
    {
        // The block ends before the shade and the hand are put away, so time runs again by then.
        const Standstill held;
        co_await Until([this] { return isPressed; });
    }
    imgShadowBackground->SetActive(false);
    focusTouchUseSpecialSkill->SetActive(false);
    LogEvent("tutorial_step_special_skill");
}

Routine SkillLesson::DestroyBoss() {
    if (!boss) co_return;
    // Taken once, for both the start of the light and its direction from the ship to the boss.
    const Vec2 ship = Run().Ship()->Position();
    if (EffectController* light = EffectManager::CreateEffect(transformEffectSkill, ship))
        light->GetObject().SetAngle(AngleOf(boss->Position() - ship));
    AudioManager::PlaySound("usingSkillAlchemyBang");
    if (Run().bossHealthBar) Run().bossHealthBar->SetCurrentHp(0, false);
    boss->SetUpDie();
    co_await SlowMotion();
    while (boss) co_await NextFrame();
    co_await Seconds(1);
}

// From a standstill to the usual pace.
Routine SkillLesson::SlowMotion() {
    // Copied before the first frame passes, so that the explosion has its place even if she is
    // gone by then.
    const Vec2 place = boss->Position();
    for (float pace = 0, before = 0; pace < 1; before = pace) {
        // Counted in real time, since game time starts at a scale of zero and would never move the
        // pace. With 10 seconds, a frame of 0.02 seconds adds 0.002. The cap makes the last step
        // end at exactly 1.
        pace = std::min(pace + FrameTime::realFrame / secondsOfSlowMotion, 1.0f);
        TimeScaleManager::SetTimeScale(pace);
        // True only in the one frame that crosses the middle, about 5 seconds into a slow motion
        // of 10. A single long frame from 0 to 1 crosses it too, so the explosion is not skipped.
        if (before < 0.5f && pace >= 0.5f) {
            EffectManager::CreateEffect(transformBossExplosion, place);
            AudioManager::PlaySound("explosionBomb");
            AudioManager::FadeMusic(0);
        }
        co_await NextFrame();
    }
}

}  // namespace game
