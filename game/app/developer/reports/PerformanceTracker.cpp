/*
 * Watches how fast pictures follow each other during a run and keeps a snapshot of the fight when
 * they get slow. OnFrame hands the time since the last picture to Pass, which smooths it, samples
 * it into avgFramerate and calls AddReport when a slow moment may be noted. InitReport has to come
 * first, as AddReport does nothing without a playerReport. The report is held by a shared pointer,
 * so it can outlive the tracker.
 */
#include "game/app/developer/reports/PerformanceTracker.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/net/Http.h"
#include "game/app/developer/reports/BugReporter.h"
#include "game/app/developer/reports/FrameWatch.h"
#include "game/catalogue/Terms.h"
#include "game/core/DateTimeHelper.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/player/save/ships/MountDetail.h"
#include "platform/Device.h"

namespace game {

DESCRIBE(PerformanceTracker) {}

PerformanceTracker* PerformanceTracker::Current() {
    GamePlayManager* run = GamePlayManager::Current();
    return run ? run->GetObject().Find<PerformanceTracker>() : nullptr;
}

void PerformanceTracker::OnFrame() { Pass(World::Current().Get<FrameWatch>().BetweenPictures()); }

void PerformanceTracker::Pass(float realSeconds) {
    // A fifth of the way to the new value: after pictures of 1/60 s a single one of 0.1 s gives
    // 0.033 s, still 30 a second, so one hitch doesn't count as slow.
    smoothed += (realSeconds - smoothed) * 0.2f;
    timeInBattle += realSeconds;
    // The picture that takes the timer to zero takes the sample below, and the next one winds it
    // up again.
    timer = timer <= 0 ? refresh : timer - smoothed;
    // The floor keeps a zero time from dividing; the cast cuts off, so 20.9 counts as 20.
    if (timer <= 0) avgFramerate = static_cast<int>(1 / std::max(smoothed, 0.001f));
    if (timeToNextReport > 0) timeToNextReport -= realSeconds;
    if (avgFramerate > targetFPS || timeToNextReport > 0 || totalTimesCanPush <= 0) return;
    LogInfo(Format("only {0} pictures a second", avgFramerate));
    AddReport();
    // The pause begins even if AddReport kept nothing.
    timeToNextReport = 10;
}

// Needs a run, whose manager is used unchecked. A new report replaces the old one, which lives on
// with whoever holds it.
void PerformanceTracker::InitReport() {
    const GamePlayManager& run = *GamePlayManager::Current();
    playerReport = std::make_shared<PlayerPerformanceReport>();
    playerReport->playerID = Player().socialId;
    playerReport->operatingSystem = platform::OperatingSystem();
    playerReport->gameMode = NameOf(run.plan.mode);
    // Without a formation the report is still there, with 0 for both pets, and slow moments can be
    // noted.
    if (run.plan.formation.empty()) return;
    const SquadData& team = run.plan.formation.front();
    const auto number = [](const SquadData::Pet& pet) {
        return pet.detail ? static_cast<int>(pet.detail->petType) : 0;
    };
    playerReport->petLeftID = number(team.leftPet);
    playerReport->petRightID = number(team.rightPet);
    if (team.mountDetail) playerReport->tamblet = NameOf(team.mountDetail->mountType);
}

void PerformanceTracker::AddReport() {
    if (!playerReport) return;
    SpikeState spike{.fps = avgFramerate,
                     .timeInBattle = static_cast<int>(timeInBattle),
                     .timeInGame = static_cast<int>(World::Current().time.realNow)};
    for (const Ref<IEnemyController>& enemy : GamePlayManager::Current()->enemyContainer.listEnemies) {
        if (!enemy || enemy->state == IEnemyController::State::die) continue;
        ++spike.totalMonsterRunning;
        if (!std::ranges::count(spike.totalMonsterType, enemy->typeEnemy))
            spike.totalMonsterType.push_back(enemy->typeEnemy);
    }
    // An empty field is not noted and uses up none of the three times.
    if (spike.totalMonsterRunning == 0) return;
    playerReport->spikeStates.push_back(std::move(spike));
    --totalTimesCanPush;
}

void PlayerPerformanceReport::Push() {
    if (spikeStates.empty()) return;
    if (playerID.empty()) return LogError("nobody is signed in: the report of slow frames can't be sent");
    const std::string name =
        Format("{0}_{1}_{2:HH:mm:ss}", playerID, platform::DeviceModel(), DateTimeHelper::GetTimeNow());
    UploadReport("FPSReport/" + Http::Encode(name), ToJson(*this), "Finish Push Report");
    // The text is already made; a second Push sends nothing until another spike is added.
    spikeStates.clear();
}

}  // namespace game
