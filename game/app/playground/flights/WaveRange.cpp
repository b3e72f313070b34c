/*
 * Plays either a single wave pattern or a whole stage, never both, since Play and PlayStage clear
 * away whatever was there before they create their own. OnFrame watches for the end: once neither
 * a wave nor a director is left, it presses the next button itself if goesOn is set. That also
 * starts the first pattern, as nothing plays at the beginning.
 */
#include "game/app/playground/flights/WaveRange.h"

#include "engine/input/Input.h"
#include "engine/scene/Pool.h"
#include "game/core/Names.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(WaveRange) { AUTHORED(hpLevel, atkLevel, next, stage, title, shipGun, pilot, goesOn); }

std::vector<WaveRange::Entry> WaveRange::All() const {
    std::vector<Entry> all;
    for (const TableRef<MonsterTypeInfo>& kind : MonsterTypeList::All().monsterTypes) {
        // Keeps what follows the first slash; a path without one stays whole, because npos + 1 is
        // 0. The numbers start again at 1 for each kind.
        const std::string name = kind.Path().substr(kind.Path().find('/') + 1);
        int number = 0;
        for (const WavePatternInfo& pattern : kind->listWavePatternInfo)
            all.push_back({name + " " + std::to_string(++number), &pattern});
    }
    return all;
}

void WaveRange::OnStarted() {
    next->tapped.Add(this, [this] { Play(All()[present++ % All().size()]); });
    // Goes through stages 0, 1 and 2 and then begins again.
    stage->tapped.Add(this, [this] { PlayStage(presentStage++ % 3); });
    GamePlayManager& run = *GamePlayManager::Current();
    run.currentState = GamePlayManager::State::play;
    Object& gun = shipGun->Create(&run.ship->GetObject());
    gun.SetLocalPosition({});
    auto& controller = *gun.FindBelow<IGunController>();
    controller.Install(run.ship.Get(), 1);
    controller.SetUpShot();
}

void WaveRange::OnFrame() {
    if (!World::Current().Get<Input>().Fingers().empty()) pilot->SetEnabled(false);
    const auto& enemies = GamePlayManager::Current()->enemyContainer.listEnemies;
    // The pilot lines up with the first enemy in the list, or with the middle when there is none.
    pilot->boss = enemies.empty() ? nullptr : &enemies.front()->GetObject();
    if (goesOn && IsOver()) next->tapped();
    // A single pattern keeps the title that Play gave it; only a stage's title changes as it goes.
    if (!director) return;
    title->SetText("stage " + std::to_string(director->indexStage + 1) + ", wave " +
                   std::to_string(director->indexWave));
}

// The senders go first, then what they sent. The references are emptied by hand so that IsOver
// holds at once, and the enemy list is cleared because its enemies are back in the pool.
void WaveRange::Clear() {
    if (wave) wave->GetObject().Destroy();
    if (director) director->GetObject().Destroy();
    wave = {};
    director = {};
    for (const char* pool :
         {PoolName::monster, PoolName::bulletsOfEnemy, PoolName::effectOfEnemy, PoolName::item})
        Pool::Named(pool).ReturnAll();
    GamePlayManager::Current()->enemyContainer.listEnemies.clear();
}

void WaveRange::Play(const Entry& entry) {
    Clear();
    title->SetText(entry.name);
    wave = &WaveController::Create(*entry.pattern, GetObject());
    wave->Install(hpLevel, atkLevel, 0);
    wave->Run();
}

void WaveRange::PlayStage(int index) {
    Clear();
    director = &Object::Create("director", &GetObject()).Add<WaveManager>();
    GamePlayManager::Current()->plan.rules = GamePlayModeInfo::Of(GamePlayMode::Endless);
    director->indexStage = index;
    // Each stage begins ten waves after the last: index 2 starts at wave 20, under the title
    // "stage 3".
    director->indexWave = index * 10;
    director->Install();
    director->CreateWaves();
}

}  // namespace game
