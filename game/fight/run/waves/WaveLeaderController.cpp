/*
 * Plays one order for the director, pattern by pattern. Play waits for the ship, adds to the
 * stage's progress and lets Send create a WaveController below the leader's own object, so that
 * counting children tells when the order is over. Levels, state and wavePreventingOverlap belong
 * to the director and are shared with its other leaders. The end of a boss reaches the director
 * through a callback, while Play may still be waiting.
 */
#include "game/fight/run/waves/WaveLeaderController.h"

#include "engine/scene/World.h"
#include "game/core/AudioManager.h"
#include "game/core/Chance.h"
#include "game/fight/bosses/interface/BossWarning.h"
#include "game/fight/combat/items/ItemManager.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/waves/StageWaves.h"
#include "game/fight/run/waves/WaveController.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/fight/team/IMountController.h"

namespace game {

DESCRIBE(WaveLeaderController) {}

static void DropReward(const WaveLeaderInfo& info) {
    const int from = static_cast<int>(info.numItemCanDrop.min),
              to = static_cast<int>(info.numItemCanDrop.max);
    // With 2 and 5 the draw is below 3, so 2, 3 or 4 items come. With 3 and 3 the max keeps the
    // bound at 1, and exactly 3 come.
    const int count = from + DrawBelow(std::max(to - from, 1));  // the last number never comes
    ItemManager::CreateItemsAfterWaveLeaderFinished(
        info.listItemCanDrop, count, 1, info.timeDelayToCreateItemAtLastPatern, {.x = {-2, 2}, .y = {-5, 5}});
}

void WaveLeaderController::CountWhenCleared(WaveController& wave) {
    wave.onFinished.Add(&wave, [](IWaveController&) {
        GamePlayManager& run = *GamePlayManager::Current();
        const IMountController* ship = run.Ship();
        const bool isDying = ship && ship->currentState == IMountController::State::die;
        if (run.ship && !isDying) ++run.collectionInfo.numWaveCleared;
    });
}

Routine WaveLeaderController::AnnounceBoss(const WavePattern& boss, int level) {
    CallbackInGamePlay& events = GamePlayManager::Current()->callbackManager;
    events.onBossComes(boss, level);
    AudioManager::FadeMusic(1);
    AudioManager::PlaySound("bossWarning");
    co_await Seconds(0.5);
    AudioManager::PlaySound("bossComing");
    co_await Seconds(1);
    AudioManager::PlayMusic("bgmFightBoss", 0);
    AudioManager::FadeMusic(2, 1);
    co_await Seconds(1.5);
    // The fight is reported 3 seconds after onBossComes, or later by as long as the warning takes
    // to hide.
    if (BossWarning* warning = World::Current().Scene().FindBelow<BossWarning>()) co_await warning->Hide();
    events.onBossIsThere();
}

void WaveLeaderController::GiveWay() const {
    // Chests, meteors, event monsters and bosses stay: only leaders of monsters pass this test.
    if (leads == TypePattern::monster)
        GetObject().ForEachBelow<WaveController>([](WaveController& wave) { wave.Retreat(); });
}

Routine WaveLeaderController::Play(Ref<WaveManager> director, Order order) {
    leads = order.type;
    const WaveLeaderInfo& info = GamePlayManager::Current()->Rules().waveLeader;
    // A boss order must hold a pattern, since front() is taken unchecked.
    if (order.type == TypePattern::boss)
        co_await AnnounceBoss(*order.patterns.front(), director->waveHpLevel);
    const bool isMonster = order.type == TypePattern::monster;
    for (size_t i = 0; i < order.patterns.size(); ++i) {
        while (!director->IsShipThere()) co_await NextFrame();
        // Counted before a pattern can be skipped, so the shares still add up: 0.2 over two
        // patterns is 0.1 each.
        director->AddProgress(order.shareOfStage / static_cast<float>(order.patterns.size()));
        const WavePatternInfo& pattern = *order.patterns[i];
        const bool comesAlone = isMonster && pattern.preventWaveOverlap && StageWaves::UsesNewLevelDesign();
        if (comesAlone && director->wavePreventingOverlap) continue;  // nor does it come later
        WaveController& wave = Send(*director, order.type, pattern);
        if (comesAlone) director->wavePreventingOverlap = &wave;
        if (i + 1 < order.patterns.size()) co_await Seconds(info.timeDelaySummonNextWave);
    }
    // Comes once the last pattern has been sent or skipped, not when it is beaten.
    if (isMonster && !order.patterns.empty()) DropReward(info);
    co_await Until([this] { return GetObject().ChildCount() == 0; });
    co_await Seconds(order.lifeTimeBonus);
    GetObject().Destroy();
}

WaveController& WaveLeaderController::Send(WaveManager& director, TypePattern type,
                                           const WavePattern& pattern) {
    const bool isMain = type == TypePattern::monster || type == TypePattern::boss;
    WaveController& wave = WaveController::Create(pattern, GetObject());
    if (isMain) CountWhenCleared(wave);
    if (type == TypePattern::boss)  // at once: not even a last shot of the fight may hurt anybody
        wave.onFinished.Add(&wave, [&director](IWaveController&) {
            // A boss wave that finishes after the state has moved on changes nothing.
            if (director.CurrentState() == WaveManager::State::CreateWaveBoss)
                director.SetState(WaveManager::State::ChangeStage);
        });
    constexpr int indexOfSideWaves = 10;
    // Main waves are numbered 0, 1, 2 in the order they are sent; skipped ones use up no number.
    wave.Install(director.waveHpLevel, director.waveAttackLevel, isMain ? waveSummoned++ : indexOfSideWaves);
    wave.Run();
    return wave;
}

}  // namespace game
