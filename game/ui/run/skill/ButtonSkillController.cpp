/*
 * Keeps a number of charges and a fill from 0 to 1; the skill can be fired once there is a charge
 * and the fill is full. Install has to come first, since charges and filling are ignored without
 * it. StartRegenerateManaFirstTime then sets the fill going, OnFrame carries it to 1, and
 * CheckEnable makes the button ready. A press takes a charge, empties the fill and starts it
 * again.
 */
#include "game/ui/run/skill/ButtonSkillController.h"

#include "engine/scene/World.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/core/AudioManager.h"
#include "game/fight/run/CheckLogicGamePlay.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/CharactorParameterBonus.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/skills/ITambletSkillController.h"
#include "game/player/save/DataManager.h"

namespace game {

DESCRIBE(ButtonSkillController) {
    AUTHORED(myButton, animator, imgProgress, empty, charged, badge, txtQuantity, stackSkillHolder,
             bottomLeft, middleLeft, bottomRight, middleRight);
}

void ButtonSkillController::OnCreated() {
    RunPanel::OnCreated();
    SetQuantity(0);
    GameSetting::Current().onSkillButtonMoved.Add(this, [this] { RefreshButtonPosition(); });
    myButton->tapped.Add(this, [this] { OnBtnSkillClicked(); });
    GamePlayManager* run = GamePlayManager::Current();
    if (!run) return;
    CallbackInGamePlay& events = run->callbackManager;
    events.onSkillWanted.Add(this, [this] { OnBtnSkillClicked(); });
    events.onSkillStack.Add(this, [this] { IncreaseStack(); });
    events.callbackGetSpecialSkillItem.Add(this, [this] { CollectSpecialSkillItem(); });
}

void ButtonSkillController::RefreshButtonPosition() {
    using Position = DataManager::PositionOfButtonSkillInGame;
    const auto at = DataManager::Instance().positionOfButtonSkillInGame;
    const Ref<Box>* holder = at == Position::BottomLeft    ? &bottomLeft
                             : at == Position::MiddleLeft  ? &middleLeft
                             : at == Position::BottomRight ? &bottomRight
                             : at == Position::MiddleRight ? &middleRight
                                                           : nullptr;
    // A saved value that is none of the four leaves the button where it is.
    if (!holder) return;
    GetObject().Get<Box>().SetAnchors((*holder)->GetAnchors());
    MoveTo((*holder)->Offset());
}

void ButtonSkillController::Install(int numSpecialSkillPotion) {
    const GamePlayManager* run = GamePlayManager::Current();
    if (!run || isInstalled || IsDisabledForever()) return;
    isInstalled = true;
    RefreshButtonPosition();
    filled = 0;
    SetQuantity(numSpecialSkillPotion);
    const int lamps = std::clamp<int>(run->plan.config.specialSkillStack, 1, 8);
    // The last lamp raises the run's event instead of calling a method here. This button listens
    // to that event itself, so the charge arrives through CollectSpecialSkillItem.
    stackSkillHolder->Intialize(
        lamps, [] { GamePlayManager::Current()->callbackManager.callbackGetSpecialSkillItem(); });
}

// ---- charges

void ButtonSkillController::SetQuantity(int charges) {
    // Compared before the new number is stored, so only a rise makes the badge jump.
    if (charges > totalQuantitySpecialSkillPotion) PunchScale(*badge, {0.5f, 0.5f}, 0.4f, 3);
    totalQuantitySpecialSkillPotion = charges;
    txtQuantity->SetText(std::to_string(charges));
    badge->SetActive(charges > 1);
    empty->SetActive(charges <= 0);
    charged->SetActive(charges > 0);
    Fill(filled);
}

// The fill is kept even while the ring shows nothing: at 0.6 without a charge the ring is empty,
// and as SetQuantity ends here, a new charge makes it jump to 0.6.
void ButtonSkillController::Fill(float to) {
    filled = to;
    imgProgress->amount = totalQuantitySpecialSkillPotion > 0 ? filled : 0;
}

void ButtonSkillController::SetQuantityAgain(int charges) {
    if (IsActive() && isInstalled && !isRegenerating) SetQuantity(charges);
}

void ButtonSkillController::CollectSpecialSkillItem() {
    if (!IsActive() || !isInstalled) return;
    SetQuantity(totalQuantitySpecialSkillPotion + 1);
    PunchScale(*charged, {0.2f, 0.2f}, 0.4f, 3);
    // While it fills up the charge is only counted, and OnFrame makes the button ready later.
    // Otherwise it is ready at once.
    if (isRegenerating) return;
    Fill(1);
    CheckEnable();
    GamePlayManager::Current()->callbackManager.callbackSpecialSkillIsReady();
}

void ButtonSkillController::IncreaseStack() {
    if (IsActive() && isInstalled) stackSkillHolder->IncreaseStack();
}

// ---- filling up

void ButtonSkillController::StartRegenerateManaFirstTime() {
    if (!IsActive() || !isInstalled) return;
    Regenerate();
}

// As long as the skill of the ship in play takes. The next ship of the squad has another one. The very first
// run has a pace of its own: nobody shall wait for it there.
void ButtonSkillController::Regenerate() {
    const GamePlayManager& run = *GamePlayManager::Current();
    const IMountController* ship = run.Ship();
    const bool hasSkill = ship && ship->currentActiveSkill && run.plan.mode != GamePlayMode::Tutorial;
    timeDelay = hasSkill ? ship->currentActiveSkill->cooldown : run.Rules().timeCoolDownSpecialSkill;
    const float sooner = ship ? ship->parameterBonus->percentDecreaseSpecialSkillCountdown : 0;
    // A cooldown of 20 with 25 percent off takes 15 seconds. The floor of 1 second also catches
    // 100 percent and more.
    if (sooner > 0) timeDelay = std::max(timeDelay * (1 - sooner / 100), 1.0f);
    isRegenerating = true;
}

void ButtonSkillController::OnFrame() {
    RunPanel::OnFrame();
    if (!isRegenerating) return;
    const float delta = World::Current().time.delta;
    // At 10 seconds, a frame of 0.02 adds 0.002. Without a delay it is full at once, and nothing
    // is divided by zero.
    Fill(timeDelay > 0 ? std::min(filled + delta / timeDelay, 1.0f) : 1);
    if (filled < 1) return;
    isRegenerating = false;
    CheckEnable();
    // It may be full without a charge. Then the event is not raised, and the next charge collected
    // is ready at once.
    if (totalQuantitySpecialSkillPotion > 0)
        GamePlayManager::Current()->callbackManager.callbackSpecialSkillIsReady();
}

void ButtonSkillController::CheckEnable() {
    if (totalQuantitySpecialSkillPotion > 0 && filled >= 1) isReady = true;
    const bool calls = isReady && IsShown();
    // Remembers the last answer, so that the sound comes with a change and not with each call. A
    // ready button that was hidden calls again when it is shown.
    if (calls == isCalling) return;
    isCalling = calls;
    animator->SetBool("ready", calls);
    if (calls) AudioManager::PlaySound("fullMana");
}

// ---- the press

void ButtonSkillController::OnBtnSkillClicked() {
    GamePlayManager* run = GamePlayManager::Current();
    if (!CanBeTouched() || totalQuantitySpecialSkillPotion <= 0 || !run || !run->Ship() ||
        !CheckLogicGamePlay::CanBeSetUpSkill(*run->Ship()))
        return;
    SetQuantity(totalQuantitySpecialSkillPotion - 1);
    ++run->collectionInfo.specialSkillUsedCount;
    run->Ship()->SetUpSkill();
    // The fill must be emptied before CheckEnable: with charges left and the fill still at 1, it
    // would set isReady again.
    Fill(0);
    Regenerate();
    isReady = false;
    CheckEnable();
    onButtonClicked();
    run->callbackManager.callbackSpecialSkillIsNotReady();
}

}  // namespace game
