/*
 * Runs the first lesson as a chain of routines. StartPlay goes through the authored list of steps,
 * and Play turns each into a routine that must end before the next begins. Steps with waves pass
 * through SendEach, which waits for a flying ship, for the end of the wave and for its items to be
 * taken. The current step also decides what a magic chest holds, so waves and chests stay in tune.
 * Companions and the skill are taught by two other components, and a current run is needed
 * throughout.
 */
#include "game/ui/run/lesson/GamePlayTutorialController.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/motion/Looks.h"
#include "engine/ui/Group.h"
#include "game/catalogue/Terms.h"
#include "game/core/LogEvent.h"
#include "game/fight/combat/items/ItemController.h"
#include "game/fight/combat/items/ItemGunTutorial.h"
#include "game/fight/combat/items/ItemManager.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/waves/WaveController.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/PlayerManager.h"
#include "game/player/save/PlayerData.h"
#include "game/shell/dialogues/DialogueManager.h"
#include "game/ui/run/lesson/CompanionLesson.h"
#include "game/ui/run/lesson/SkillLesson.h"

namespace game {

DESCRIBE(GamePlayTutorialController) {
    AUTHORED(listTutorialStep, dialogue_1, dialogue_2, dialogue_3, dialogue_5, dialogue_6,
             listFirstWaveMonster, listSecondWaveMonster, listWaveBeforeSummonPet, listWaveAfterSummonPet,
             listWaveDropSuperItem, waveMonsterMagicChest, waveMonsterFinal, superItem, egg, imgShadowCanvas,
             companions, skill);
}

static GamePlayManager& Run() { return *GamePlayManager::Current(); }

void GamePlayTutorialController::OnCreated() {
    // Dark from the start, so that TurnOnTheLight has something to fade.
    imgShadowCanvas->Get<Group>().opacity = 1;
    // The hook is asked when a chest needs its item, not now, so this one function serves every
    // step.
    Run().magicChests.scriptedItem = [this] { return ContentsOfChest(); };
    Run().holdsEgg = true;
}

// ---- one step after the other

Routine GamePlayTutorialController::StartPlay() {
    // Real time, so the log also counts the moments when the game stands still.
    const double begin = World::Current().time.realNow;
    for (const TutorialStep step : listTutorialStep) {
        // Set before the step plays, because ContentsOfChest reads it while the step's waves are
        // in the air.
        currentStep = step;
        LogInfo(Format("the lesson comes to {0} after {1:0} seconds", NameOf(step),
                       World::Current().time.realNow - begin));
        co_await Play(step);
    }
}

Routine GamePlayTutorialController::Play(TutorialStep step) {
    switch (step) {
        using enum TutorialStep;
        case TurnOnTheLight:
            // Inside this switch the plain name means the enumerator, which hides the method of
            // the same name. The "this->" picks the method.
            return this->TurnOnTheLight();
        case PlayerEnter:
            return this->PlayerEnter();
        case Dialogue_1:
            return Speak(dialogue_1);
        case BuyConsumableItem:
            return skill->BuyConsumableItem();
        case ShowHandGuideAndStartMove:
            return this->ShowHandGuideAndStartMove();
        case Dialogue_2:
            // Started on its own and not awaited, so the next step begins while the words are
            // still on the screen.
            StartRoutine(Mention(dialogue_2));  // the first ones are on their way
            return {};
        case PlayerShoot:
            return this->PlayerShoot();
        case CreateWaveDropTeamLevelUp1:
            return SendEach(listFirstWaveMonster);
        case CreateWaveDropTeamLevelUp2:
            return SendEach(listSecondWaveMonster);
        case Dialogue_3:
            return Mention(dialogue_3);
        case CreateWaveBeforeSummonPet:
            return SendEach(listWaveBeforeSummonPet);
        case SummonPet:
            return companions->Join();
        case CreateWaveAfterSummonPet:
            return SendEach(listWaveAfterSummonPet);
        case CreateWaveDropSuperShot:
            return SendEach(listWaveDropSuperItem);
        case CreateWaveMagicChest:
            return SendEach(waveMonsterMagicChest);
        case Dialogue_5:
            return Speak(dialogue_5, true);
        case LetPlayerCollectEgg:
            return this->LetPlayerCollectEgg();
        case CreateSecondWaveMonster:
            return this->CreateSecondWaveMonster();
        case CreateWaveBoss:
            return skill->CreateWaveBoss();
        case ActiveButtonSkill:
            return skill->ActiveButtonSkill();
        case Dialogue_4:
            return skill->Explain();
        case LetPlayerPressButtonSkill:
            return skill->LetPlayerPressButtonSkill();
        case DestroyBossAfterSkillPressed:
            return skill->DestroyBoss();
        case Dialogue_6:
            return Speak(dialogue_6);
        case EndGame:
            return this->EndGame();
        case None:
            break;
    }
    // None gives an empty routine, and the story goes on with the next step.
    return {};
}

bool GamePlayTutorialController::IsShipFlying() {
    const IMountController* ship = Run().Ship();
    // A time scale that is still changing counts as not flying, so a step that waits for the ship
    // also waits for slow motion to end.
    return ship && ship->IsFlying() && !Run().timeScaleManager->IsTweeningTimeScale();
}

Routine GamePlayTutorialController::ShipFlies() { co_await Until(&IsShipFlying); }

// ---- light, words, and the first touch

Routine GamePlayTutorialController::TurnOnTheLight() {
    LogEvent("tutorial_begin");
    co_await FadeTo(imgShadowCanvas->Get<Group>(), 0, 2);
    imgShadowCanvas->SetActive(false);
}

Tween GamePlayTutorialController::TurnOffTheLight() const {
    imgShadowCanvas->SetActive(true);
    // In real time, so that it darkens even when the game's clock is stopped.
    return FadeTo(imgShadowCanvas->Get<Group>(), 1, 1).RealTime();
}

static Request<bool> ShipIsThere() {
    const Answer<bool> isThere;
    // The callback holds its own copy of the answer, since this function may return before the
    // ship has arrived.
    Run().playerManager->SetUpIntro([isThere] { isThere(true); });
    return isThere;
}

Routine GamePlayTutorialController::PlayerEnter() { co_await ShipIsThere(); }

Routine GamePlayTutorialController::Speak(Words words, bool stopTime) {
    if (!words) co_return;
    // Time stops only once the ship flies. Stopped earlier, it would freeze a ship that is still
    // on its way back.
    if (stopTime) co_await ShipFlies();  // whoever falls is spoken to by somebody else
    co_await DialogueManager::StartShowDialogueList(*words, stopTime);
}

static Request<bool> FirstTouch() {
    const Answer<bool> isTouched;
    IMountController& ship = *Run().Ship();
    ship.myCallbackManager.onFirstTouch.Add(&ship, [isTouched] { isTouched(true); });
    return isTouched;
}

// For as long as it takes to read it, while the ship flies on.
Routine GamePlayTutorialController::Mention(Words words) {
    const auto pass = [](double seconds) -> Routine { co_await Seconds(seconds); };
    // Whichever comes first ends the wait: the words are through, or five seconds have passed. In
    // the second case the list is still open, and the next line closes it.
    co_await Any({Speak(words), pass(5)});
    DialogueManager::HideDialogueList();
}

// The hand that shows how, and the panels, come and go with these events.
Routine GamePlayTutorialController::ShowHandGuideAndStartMove() {
    Run().callbackManager.onReady();
    // Nothing waits between this and the listener that FirstTouch adds, so the first touch can't
    // slip by unheard.
    Run().Ship()->canTouch = true;
    co_await FirstTouch();
    Run().currentState = GamePlayManager::State::play;
    // No gun has changed. The event is sent by hand so that the gun icons take up the ship's
    // present gun and level.
    Run().callbackManager.onGunChanged(*Run().Ship());
    std::vector<Routine> before;
    Run().callbackManager.onTakeOff(before);
    LogEvent("tutorial_step_control");
    co_await Seconds(2);
}

Routine GamePlayTutorialController::PlayerShoot() {
    Run().Ship()->SetUpFly();
    co_return;
}

// ---- waves

std::vector<const WavePatternInfo*> GamePlayTutorialController::Waves() const {
    // The pointers lead into the wave tables, which go on owning the patterns. Tables that aren't
    // set are left out, and the boss's wave comes from the skill lesson.
    std::vector<const WavePatternInfo*> all;
    for (const WaveList& waves :
         {listFirstWaveMonster, listSecondWaveMonster, listWaveBeforeSummonPet, listWaveAfterSummonPet,
          listWaveDropSuperItem, waveMonsterMagicChest, waveMonsterFinal, skill->waveBoss})
        if (waves)
            for (const WavePatternInfo& wave : waves->listWavePatternInfo) all.push_back(&wave);
    return all;
}

Spawned<Component> GamePlayTutorialController::Send(const WavePatternInfo& pattern) {
    // The wave is placed under this object and gets the levels of the run's own wave manager
    // before it starts. The returned handle turns empty when the wave is gone, which is how
    // SendEach notices its end.
    WaveController& wave = WaveController::Create(pattern, GetObject());
    wave.Install(Run().waveManager->waveHpLevel, Run().waveManager->waveAttackLevel, 0);
    wave.Run();
    return &wave;
}

Routine GamePlayTutorialController::SendEach(WaveList waves) {
    if (!waves) co_return;
    for (const WavePatternInfo& pattern : waves->listWavePatternInfo) {
        // Asked before each pattern, not once for the list, so no wave comes while the ship is
        // down.
        co_await ShipFlies();
        const auto wave = Send(pattern);
        // A pattern with a retreatTime of 12, sent at second 30, is waited for until second 42 at
        // the latest. Without such a time, only the end of the wave itself counts.
        const double end =
            pattern.retreatTime > 0 ? World::Current().time.now + pattern.retreatTime : HUGE_VAL;
        co_await Until(
            [=] { return !wave || World::Current().time.now >= end; });  // the last may still leave
        // The next wave is held back until the power-ups of this one are taken.
        co_await TakeWhatWaits(&GamePlayManager::powerUpContainer);
        co_await Seconds(0.5);
    }
}

// Others follow before all of them are gone.
Routine GamePlayTutorialController::CreateSecondWaveMonster() {
    if (!waveMonsterFinal) co_return;
    // All patterns start together, unlike in SendEach, and nobody waits for their end.
    for (const WavePatternInfo& pattern : waveMonsterFinal->listWavePatternInfo) Send(pattern);
    co_await Seconds(3.5);
}

TemplateRef GamePlayTutorialController::ContentsOfChest() const {
    using enum TutorialStep;
    switch (currentStep) {
        case CreateWaveDropTeamLevelUp1:
        case CreateWaveDropTeamLevelUp2:
            // Both level-up waves offer an item picked from the run's gun items. Steps without an
            // entry here give an empty template.
            return ItemGunTutorial(Run().magicChests.gunItems);
        case CreateWaveDropSuperShot:
            return superItem;
        case CreateWaveMagicChest:
            return egg;
        default:
            return {};
    }
}

// What a new player sees for the first time hangs in the air until it is taken. If nobody comes for it, it
// comes by itself.
Routine GamePlayTutorialController::TakeWhatWaits(ItemContainerController GamePlayManager::* items) {
    constexpr double patience = 3;
    // A reference to the run's live list, not a copy: the loop ends when the items have really
    // left it.
    const auto& waiting = (Run().*items).items;
    // The wait for the next frame stands in the loop's head, so "continue" passes through it too
    // and doesn't hang the game. Patience is measured in game time, and without a ship the items
    // simply go on waiting.
    for (const double since = World::Current().time.now; !waiting.empty(); co_await NextFrame()) {
        if (World::Current().time.now < since + patience || !Run().Ship()) continue;
        // Repeated in each frame once the three seconds are over, so an item that arrives late is
        // drawn in as well.
        for (const auto& item : waiting)
            if (item) item->SetUpAbsorbed(Run().Ship()->GetObject());
    }
}

Routine GamePlayTutorialController::LetPlayerCollectEgg() {
    Run().holdsEgg = false;
    // The egg may have been collected already during the chest's wave; then there is nothing left
    // to do.
    if (Run().collectionInfo.numberOfEgg > 0) co_return;
    // With no item in the air a new egg is made, so the wait below has something to wait for.
    if (Run().itemContainer.items.empty())  // its chest got away
        ItemManager::CreateItem(egg, {0, 6}, Vec2(0, 1), 1);
    for (const auto& item : Run().itemContainer.items)  // to where the ship can reach it
        if (item) item->GlideTo({std::clamp(item->Position().x, -1.6f, 1.6f), 0.6f}, 0.8f);
    co_await TakeWhatWaits(&GamePlayManager::itemContainer);
}

Routine GamePlayTutorialController::EndGame() {
    LogEvent("tutorial_step_gameplay", {{"heath_lost", Run().collectionInfo.healthLost}});
    // Sets the stock to 5 and doesn't add to it, whatever the lesson has used or left.
    Player().specialSkillItem = 5;  // for the next flights
    co_await Seconds(2.5);
    // A ship that fell in the last seconds is back in flight before the run ends as won.
    co_await ShipFlies();
    Run().SetUpEndGame(true);
}

}  // namespace game
