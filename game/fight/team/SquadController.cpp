/*
 * Decides what follows when the player's ship is lost, and plays it out in routines that wait for
 * slow motion, dialogues and banners. LoseMount takes a life and picks one way: help from Mr
 * Dovra, the next ship of the squad, a partner, an offer to revive, or the end. A different ship
 * that comes in is prepared, takes the field and plays its intro, and TakeOff lets it fly when
 * that is over. The run may end during a wait, so the routines that bring someone back check for
 * it after their slow motion.
 */
#include "game/fight/team/SquadController.h"

#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/run/CheckLogicGamePlay.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/ReviveOffer.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/MountGuns.h"
#include "game/fight/team/PlayerManager.h"
#include "game/player/progress/events/EventInGameData.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/shell/dialogues/DialogueManager.h"

namespace game {

DESCRIBE(SquadController) { AUTHORED(dialogueMrDovraHelpToRevive, secondsOfBanner); }

static GamePlayManager& Run() { return *GamePlayManager::Current(); }
static TimeScaleManager& Time() { return *Run().timeScaleManager; }

PlayerManager& SquadController::Team() const { return GetObject().Get<PlayerManager>(); }

void SquadController::SetLives(int lives) {
    // Never below zero. Listeners are told on each call, even if the number stays the same.
    totalHp = std::max(lives, 0);
    Run().callbackManager.onLivesChanged(totalHp);
}

void SquadController::Install() {
    const std::vector<SquadData>& formation = Team().formation;
    // Without interchange only the first ship is made: three in the plan give one ship and one
    // life.
    const size_t count =
        Run().Rules().canSetInterChange ? formation.size() : std::min<size_t>(formation.size(), 1);
    for (size_t i = 0; i < count; ++i)
        listMountInterChange.push_back(
            &Team().CreateMount(formation[i], i == 0 ? &IMountController::Install
                                                     : &IMountController::InstallForMountInterChange));
    if (count == 0) return;
    IMountController& first = *listMountInterChange[0];
    first.isMountInterChange = Run().Rules().canSetInterChange;
    first.GetObject().SetActive(true);
    Team().TakeField(first);
    timePartnerActive = Run().Rules().timePartnerActive;
    // A negative time means no limit, and a bonus leaves it negative, so CallPartner tests the
    // sign and not for -1.
    if (Run().plan.event) timePartnerActive *= 1 + Run().plan.event->percentTimePartnerActiveBonus / 100;
    SetLives(static_cast<int>(count));
}

// ---- a ship is lost

void SquadController::LoseMount(IMountController& ship) {
    GamePlayManager& run = Run();
    const bool isTutorial = run.plan.mode == GamePlayMode::Tutorial;
    // Taken before the choice below, which looks at what is left. A squad of three goes from 3 to
    // 2 and 1 as the next two come in; at 0 the squad is used up.
    if (!isTutorial || !run.plan.letsMrDovraHelpToRevive) SetLives(totalHp - 1);
    if (ship.isPartner) run.callbackManager.onPartnerTime(0);

    // In the tutorial he comes after each loss and it costs no life; elsewhere he waits for the
    // last one.
    if (run.plan.letsMrDovraHelpToRevive && (isTutorial || totalHp == 0)) {
        StartRoutine(ReviveByDovra(&ship));
    } else if (CanSummonMountInterChange()) {
        ship.ShowDeath();
        SetUpCallMountInterChange();
    } else if (partnerInfo && !hasCalledPartner) {
        StartRoutine(CallPartner(&ship));
    } else if (ship.isPartner || CanOfferRevive()) {
        // A partner goes this way whatever CanOfferRevive says, because OfferRevive asks again
        // itself.
        StartRoutine(OfferRevive(&ship));
    } else if (run.Rules().canRevive && run.reviveOffer) {
        // The mode knows reviving but has nothing left to offer, so the end comes in slow motion.
        // Modes without it end at once.
        ship.Die();
        StartRoutine(EndInSlowMotion(run.IsWonByScore()));
    } else {
        ship.Die();
        run.SetUpEndGame(run.IsWonByScore());
    }
}

void SquadController::GiveUp(IMountController& ship, bool byQuit) {
    const bool isWin = !byQuit && Run().IsWonByScore();
    // Read before Die can change the state. A ship that waits hidden has been seen to fall
    // already, so its run ends without another slow motion.
    const bool isHidden = ship.currentState == IMountController::State::waitToRevive;
    ship.Die();
    if (isHidden)
        Run().SetUpEndGame(isWin);
    else
        StartRoutine(EndInSlowMotion(isWin));
}

bool SquadController::CanOfferRevive() const {
    return Run().Rules().canRevive && Run().reviveOffer && Run().reviveOffer->CanRevive();
}

// ---- what follows

// Its last shots may still have felled the boss of the map. Then nobody has to come back: it is won.
Routine SquadController::SlowMotion(float secondsBack) {
    co_await Time().SlowDown();
    co_await Time().Recover(secondsBack);
    // After an ordinary loss this goes on at once. With the map beaten it holds until the run is
    // ending, so that no ship is brought back into a won run.
    co_await Until([] { return Run().IsEnding() || !WaveManager::IsMapBeaten(); });
}

// Time stays slow: the last moments of the run are still to be seen.
Routine SquadController::EndInSlowMotion(bool isWin) {
    co_await Time().SlowDown();
    if (WaveManager::IsMapBeaten()) co_await SlowMotion(0.5f);
    Run().SetUpEndGame(isWin);
}

Routine SquadController::OfferRevive(Ref<IMountController> ship) {
    ship->HideAndWaitToRevive();
    co_await SlowMotion(0.5f);
    if (Run().IsEnding()) co_return;
    if (!CanOfferRevive()) {  // a partner had come in where there was none left
        Run().SetUpEndGame(Run().IsWonByScore());
        co_return;
    }
    const std::optional<int> next = co_await Run().reviveOffer->Show();
    // The answer is the place in the squad of the ship to bring back. Without one, the hidden ship
    // dies for good.
    if (next)
        ReviveOnSquad(*next);
    else
        ship->ForceToDie(false);
}

Routine SquadController::ReviveByDovra(IMountController* ship) {
    ship->HideAndWaitToRevive();
    co_await SlowMotion(0.5f);
    if (Run().IsEnding()) co_return;
    if (dialogueMrDovraHelpToRevive) {
        const int last = static_cast<int>(dialogueMrDovraHelpToRevive->listDialogue.size()) - 1;
        // With five lines, the first fall starts at 0 and each later one at 4, the last line.
        const int from = std::exchange(isComforted, true) ? last : 0;  // who falls often needn't hear it all
        co_await DialogueManager::StartShowDialogueList(*dialogueMrDovraHelpToRevive, true, from);
    }
    co_await Time().TweenTimeScale(0.3f, Time().currenTimeScale, 1);

    ship->PrepareToReturn(Team().startPos);
    // The same ship returns with its pets and guns, so nothing has to take the field or be
    // installed again.
    SetLives(1);
    ship->SetUpExplodeWhenRevive(0.5f);
    ship->SetUpIntro([this, ship = Ref(ship)] {
        TakeOff(*ship);
        ship->myCallbackManager.onRevive();
    });
}

// ---- a friend

Routine SquadController::CallPartner(IMountController* lost) {
    // Set before the first wait, so no later loss can call the partner a second time.
    hasCalledPartner = true;
    GamePlayManager& run = Run();
    // SayGoodbye passes over pets that are switched off, so it comes before the ship is hidden.
    Team().SayGoodbye();
    lost->HideAndWaitToRevive();
    co_await SlowMotion(1);
    if (run.IsEnding()) co_return;

    run.currentSubState = GamePlayManager::SubState::changeMount;
    // Clears the sub state however the routine ends, even if it is dropped halfway. The run may be
    // gone by then, hence the null check.
    struct Over {
        ~Over() {
            if (GamePlayManager* played = GamePlayManager::Current())
                played->currentSubState = GamePlayManager::SubState::none;
        }
    } const over;
    co_await Until([] { return !Run().shakeController || !Run().shakeController->IsShaking(); });
    run.callbackManager.onPartnerAppears(*partnerInfo);
    // A running tween would move the scale away from 0. The banner waits in real seconds because
    // game time stands still.
    Time().StopTweenTimeScale();
    TimeScaleManager::SetTimeScale(0);
    co_await RealSeconds(secondsOfBanner);

    IMountController& ship =
        Team().CreateMount({partnerInfo->mountDetail, partnerInfo->petOnLeftDetail,
                            partnerInfo->petOnRightDetail, partnerInfo->StatsOfEquipment()},
                           &IMountController::InstallForPartner);
    ship.PrepareToReturn(Team().startPos);
    // InstallGuns works on the ship in play; called before this, it would arm the lost one.
    Team().TakeField(ship);
    if (run.Rules().canAttack) {
        Team().InstallGuns(true);
        ship.InstallActiveSkill();
    }
    // The partner counts as one life, so its loss brings the lives back to 0.
    SetLives(1);
    TimeScaleManager::SetTimeScale(0.3f);
    ship.SetUpExplodeWhenRevive(0.5f);
    ship.SetUpIntro([this, ship = Ref(&ship)] {
        TakeOff(*ship);
        // Starts after the intro, which therefore costs none of the partner's time.
        if (timePartnerActive >= 0) StartRoutine(CountDown(ship.Get()));
    });
    co_await Time().Recover(0.5f);
}

Routine SquadController::CountDown(IMountController* partner) {
    const Ref<IMountController> ship = partner;
    for (float left = timePartnerActive; left > 0 && ship && ship->IsActive() && !Run().IsEnding();) {
        Run().callbackManager.onPartnerTime(left);
        co_await NextStep();
        // The ship can vanish during the wait, so it is tested again. Steps that don't count leave
        // the time as it is.
        if (ship && CheckLogicGamePlay::CheckCanCountDownTimeOfPartner(*ship)) left -= FrameTime::step;
    }
    Run().callbackManager.onPartnerTime(0);
    if (ship && ship->IsActive()) ship->EndFlightTime();
}

// ---- the next one

void SquadController::SetUpCallMountInterChange() {
    if (!CanSummonMountInterChange()) return LogError("no ship of the squad is left to come in");
    // Place 0 began the run, so turns start at 1. Lives aren't touched, as LoseMount has already
    // taken one.
    ReplaceMount(*listMountInterChange[indexMountInterChange++]);
}

void SquadController::ReviveOnSquad(int index) {
    // A place outside the squad changes nothing, not even the lives.
    if (index < 0 || index >= static_cast<int>(listMountInterChange.size())) return;
    ReplaceMount(*listMountInterChange[index]);
    SetLives(1);
}

void SquadController::ReplaceMount(IMountController& next) {
    IMountController* const lost = Run().Ship();
    const IGunController* gun = lost ? lost->guns->Active() : nullptr;
    // Read before the lost ship is destroyed. If its gun was on level 5 and the new one starts on
    // level 1 of 4 normal levels, the goal is min(5, 3) = 3 and it gets two gun items.
    const int gunLevel = gun ? gun->currentLevel : 0;
    // The lost ship may be the very one that returns, and then it must not be destroyed.
    if (lost && lost != &next) {
        if (lost->IsActive()) Team().SayGoodbye();
        lost->SelfDestruction();
    }

    next.PrepareToReturn(Team().startPos);
    for (const auto& pet : next.myPets)
        pet->SetUpFollow(pet == next.myPets[0] ? *next.slotPetOnLeft : *next.slotPetOnRight);
    Team().TakeField(next);
    if (Run().Rules().canAttack) next.InstallActiveSkill();
    // The guns wait for the end of the intro. The level is copied in, since the lost ship may be
    // gone by then.
    next.SetUpIntro([this, next = Ref(&next), gunLevel] {
        if (Run().Rules().canAttack) Team().InstallGuns(false);
        next->SetUpExplodeWhenRevive(0);
        // Its gun catches up with that of the lost one; one that comes back goes on with the gun that it had.
        if (const IGunController* own = next->guns->Active())
            for (int level = own->currentLevel; level < std::min(gunLevel, own->TotalNormalLevel() - 1);
                 ++level)
                next->GetItemGun(next->guns->ActiveIndex(), false);
        TakeOff(*next);
    });
}

void SquadController::TakeOff(IMountController& ship) {
    ship.SetUpFly();
    // These are the pets in play, so the ship must have taken the field before.
    for (const auto& pet : Team().petControllers) pet->SetUpFly();
    ship.SetImmortalAndEffect();
}

}  // namespace game
