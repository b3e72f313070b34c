/*
 * Drives the whole app frame by frame and writes down how a run goes. The constructor fixes what
 * the app starts from, prepares the save and only then loads the scene. Playing a run first waits
 * for its scene and for play to begin, then reads the state before each frame and looks for lost
 * ships after it. Two helpers serve that loop: one names what is near the ship, the other keeps
 * the times of an empty or nearly empty sky.
 */
#include "game/app/pilot/Trial.h"

#include <array>

#include "engine/contact/Collider.h"
#include "engine/contact/Contacts.h"
#include "engine/scene/Scenes.h"
#include "game/core/Names.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/guns/bullets/IBulletController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/fight/team/IMountController.h"
#include "game/player/account/NewPlayer.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/shell/SceneLoader.h"

namespace game {

// Date and language are the same for every trial, so what depends on them does not change with the
// day or the machine.
Trial::Trial(const Start& start)
    : app({.scene = start.scene,
           .screen = start.screen,
           .data = start.data,
           .date = DateTime(2026, 12, 24),
           .language = "en",
           .finger = start.pilot,
           .seed = start.seed,
           .offscreen = true,
           .fast = !start.isDrawn}) {
    // The save has to be set up before the name is looked at and before the caller changes it. A
    // new player without such changes skips all three steps.
    if (!start.isNew || start.save) DataManager::Init();
    // Only a save without a name gets a guest, so a folder that already holds a player keeps them.
    if (!start.isNew && Player().name.empty()) NewPlayer::WriteDown("Guest");
    if (start.save) start.save(DataManager::Instance());
    Scenes::Current().Load(start.scene);
}

void Trial::Frame(bool isDrawn) { app.Frame(isDrawn); }

bool Trial::GoTo(std::string_view scene, double longest) {
    const double end = World::Current().time.realNow + longest;
    // The name alone is not enough: the scene may already be the right one while the loader is
    // still busy.
    while (Scenes::Current().Name() != scene || SceneLoader::Instance().IsLoading()) {
        if (World::Current().time.realNow > end) return false;
        Frame();
    }
    return true;
}

static std::string WhatIsAt(Vec2 place) {
    std::array<Collider*, 20> found;
    const LayerMask layers =
        LayerMask::Only(Layers::Named("Enemy")) | LayerMask::Only(Layers::Named("BulletOfEnemy"));
    const size_t count =
        World::Current().Get<Contacts>().Overlapping(Shape::Circle(place, 0.4f), layers, found);
    if (count == 0) return "shot";
    const Object* object = &found[0]->GetObject();
    // A part called "hit" tells nothing, so the name is taken from further up, but only while the
    // object has at least three others above it.
    while (object->Parent() && object->Parent()->Parent() && object->Parent()->Parent()->Parent() &&
           object->name == "hit")
        object = object->Parent();
    const auto* shot = object->FindAbove<IBulletController>();
    const ICharacterController* shooter = shot ? shot->bulletInfo.whoShot.Get() : nullptr;
    // A dart shot by Crab gives "Crab's dart"; without a known shooter it is just "dart".
    return shooter ? shooter->GetObject().name + "'s " + object->name : object->name;
}

// When there was last anybody to shoot, and when anything but a single foe.
struct LastSeen {
    double any = 0, notOne = 0;
};

// What there was to do for the player.
static void Watch(const GamePlayManager& run, Vec2 ship, double now, LastSeen& last, FlownRun& flight) {
    const auto foes = std::ranges::count_if(run.enemyContainer.listEnemies, [&](const auto& foe) {
        return foe && foe->Position().y > ship.y &&
               !IsOutOfBattle(foe->BodyCentre(), foe->bodyCharInfo.bodySize);
    });
    // Those in view and those already dead count together, so four in the sky and six shot make
    // ten. Zero stands for not yet, so only the first time is kept.
    if (flight.tenFoes == 0 && foes + run.countEnemyDied >= 10) flight.tenFoes = now;
    if (flight.firstPickUp == 0 && !(run.powerUpContainer.items.empty() && run.itemContainer.items.empty()))
        flight.firstPickUp = now;
    const bool areToCome = run.waveManager->CurrentState() == WaveManager::State::CreateWaveMonster;
    const bool isWave = areToCome && !run.IsEnding();
    // The mark moves along while there are foes or no wave is on, so a gap grows only within a
    // wave. If the last foe goes at 20 and the next comes at 23, the longest gap is about 3
    // seconds.
    if (foes > 0 || !isWave) last.any = now;
    if (foes != 1 || !isWave) last.notOne = now;
    flight.longestEmpty = std::max(flight.longestEmpty, now - last.any);
    flight.longestAlone = std::max(flight.longestAlone, now - last.notOne);
    if (now > last.any) flight.emptySky += World::Current().time.delta;
}

FlownRun Trial::PlayRun(double longest) {
    FlownRun flight;
    const FrameTime& time = World::Current().time;
    if (!GoTo(SceneName::gamePlay, 30)) return flight;
    const Ref<GamePlayManager> run = GamePlayManager::Current();
    while (run && run->currentState != GamePlayManager::State::play) Frame();
    const double start = time.now;
    Vec2 ship;
    LastSeen last;
    run->callbackManager.onBossIsThere.Add([&] { flight.bossesCame.push_back(time.now - start); });
    run->callbackManager.callbackFinishBoss.Add([&] { flight.bossesWent.push_back(time.now - start); });
    while (run && time.now - start < longest) {
        const CollectionInfo& info = run->collectionInfo;
        if (run->Ship() && run->Ship()->IsActive()) ship = run->Ship()->Position();
        const int wave = run->waveManager->indexWave;
        const int lost = info.healthLost;
        // Asked before the frame, since what strikes the ship may be gone after it.
        const std::string by = WhatIsAt(ship);
        flight.seconds = time.now - start;
        flight.score = info.Score();
        flight.gold = info.Gold();
        flight.wave = wave;
        flight.bosses = info.numBossesKilled;
        flight.isOver = run->IsEnding();
        flight.hasWon = run->hasWon;
        Watch(*run, ship, flight.seconds, last, flight);
        Frame();
        // The info belongs to the run, which may have gone during the frame, so the run is checked
        // first. Several ships lost in one frame make one entry.
        if (run && info.healthLost > lost) flight.losses.push_back({time.now - start, wave, by});
        // The flag was read before the frame, so the loop plays one more frame after the end and
        // still notes a loss in it.
        if (flight.isOver) break;
    }
    return flight;
}

}  // namespace game
