/*
 * Plays the end of a won run as a routine that waits between its parts: in a ship's dungeon the
 * last skill, then the panel with the stars, then the flight off the screen. The game goes on
 * during the waits, so the ship is asked again between the parts whether it still flies, and the
 * scene ends early if not.
 */
#include "game/fight/run/end/VictoryScene.h"

#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/end/VictoryPanel.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/MountGuns.h"
#include "game/fight/team/skills/ITambletSkillController.h"

namespace game {

DESCRIBE(VictoryPanel) {}

static bool ShipFlies(const GamePlayManager& run) { return run.Ship() && run.Ship()->IsFlying(); }

static bool IsShipLost(const GamePlayManager& run) {
    return run.Ship() && run.Ship()->currentState == IMountController::State::die;
}

// The dungeon ends with the ship's own fireworks, in slow motion.
static Routine LastSkill(GamePlayManager* run) {
    IMountController& ship = *run->Ship();
    run->waveManager->indexWaveToFightBoss = 0;
    run->callbackManager.callbackClearAllObject();
    ship.SetUpBeforeUsingSpecialSkill();
    // The rest of the scene needs a ship that flies, so it must not be shot down during its own
    // fireworks.
    ship.isImmune = true;
    ship.guns->SetUpStopShot();
    const auto skill = ship.currentActiveSkill;
    // The skill may finish after the ship is gone, so the reference is tested first.
    skill->onFinished = [ship = Ref(&ship)] {
        if (ship) ship->SetUpAfterUsingSpecialSkill();
    };
    // Slows to 0.15 within 0.75, and only when that is done does time return to 1.
    run->timeScaleManager->TweenTimeScale(TimeScaleManager::TimeScale(), 0.15f, 0.75f).Then(run, [run] {
        run->timeScaleManager->TweenTimeScale(TimeScaleManager::TimeScale(), 1, 0.75f);
    });
    co_await Seconds(0.75);
    for (int shot = 0; shot < 10; ++shot) {
        skill->SetUpShot();
        co_await Seconds(0.03);
    }
    co_await Seconds(2);
}

static std::vector<bool> StarsOf(const GamePlayManager& run) {
    std::vector<bool> stars;
    const CollectionInfo& info = run.collectionInfo;
    switch (run.plan.mode) {
        case GamePlayMode::StoryMode:
            // In order: the win itself, no health lost, and all enemies killed, where 1 is the
            // whole.
            return {true, info.healthLost == 0, info.PercentEnemiesKilled() >= 1};
        case GamePlayMode::ShipDungeon:
            // One entry for each challenge: three challenges and two stars give true, true, false.
            for (int star = 0; star < static_cast<int>(run.plan.starChallenge.size()); ++star)
                stars.push_back(star < run.StarsByScore());
            return stars;
        default:
            return {};
    }
}

Routine VictoryScene::Play(GamePlayManager* run) {
    if (IsShipLost(*run)) co_return;  // time hardly moves then: a wait would seem to have no end
    const bool isDungeon = run->plan.mode == GamePlayMode::ShipDungeon;
    if (isDungeon) {
        co_await Seconds(0.5);
        if (ShipFlies(*run) && run->Ship()->currentActiveSkill) co_await LastSkill(run);
    }
    // Without a panel the ship does not fly off either: the scene is simply over.
    if (!ShipFlies(*run) || !run->panelVictory) co_return;
    co_await Seconds(1);
    run->panelVictory->GetObject().SetActive(true);
    run->panelVictory->Show(StarsOf(*run));
    co_await Seconds(isDungeon ? 3.5 : 1);
    if (!ShipFlies(*run)) co_return;
    run->Ship()->MoveOverScreen();
    co_await Seconds(1);  // it takes along what lies on its way
}

}  // namespace game
