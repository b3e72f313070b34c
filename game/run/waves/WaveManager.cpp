/*
 * Runs a game's stages: each is a series of monster waves, perhaps with a boss, followed by a
 * change to the next. Installation sets the wave bounds and prepares the first stage; CreateWaves
 * then starts the endless stage loop, with meteors and event monsters in routines beside it. The
 * current state ties them together, since the side routines count their time only while monsters
 * are being fought. The wave index runs on across stages, and both the choice of waves and the
 * levels of monsters depend on it. Each led wave plays on an object of its own below this one, and
 * the end of the run clears them away.
 */
#include "game/run/waves/WaveManager.h"

#include "engine/base/Log.h"
#include "engine/motion/Smooth.h"
#include "engine/scene/Pool.h"
#include "game/core/AudioManager.h"
#include "game/core/Chance.h"
#include "game/core/GameSetting.h"
#include "game/core/Names.h"
#include "game/run/CheckLogicGamePlay.h"
#include "game/run/GamePlayManager.h"
#include "game/run/waves/PoolNeeds.h"
#include "game/run/waves/WaveController.h"
#include "game/services/RemoteConfig.h"
#include "game/team/IMountController.h"

namespace game {

DESCRIBE(WaveManager) {}

static GamePlayManager& Run() { return *GamePlayManager::Current(); }

// Without a controller, an active ship object is enough. A ship that waits to be revived does not
// count, which holds back new waves.
bool WaveManager::IsShipThere() const {
    const IMountController* ship = Run().Ship();
    return Run().ship && Run().ship->IsActive() &&
           (!ship || ship->currentState != IMountController::State::waitToRevive);
}

// The boss callbacks fire only on a real change, so setting the same state twice does not repeat
// them. The new state is already in place when they run.
void WaveManager::SetState(State to) {
    const State from = std::exchange(currentState, to);
    Run().isChangingStage = to == State::ChangeStage;
    if (to == State::CreateWaveBoss && from != to) Run().callbackManager.callbackFightBoss();
    if (from == State::CreateWaveBoss && from != to) Run().callbackManager.callbackFinishBoss();
}

// A share of 0 or less neither moves the progress nor calls anyone.
void WaveManager::AddProgress(float shareOfStage) {
    if (shareOfStage > 0) Run().callbackManager.onStageProgress(progress += shareOfStage);
}

// ---- getting ready

Routine WaveManager::Install() {
    Run().waveManager = this;
    SetState(State::None);
    // These bounds must stand before PrepareStage, because ChooseWaves reads them. From wave 0
    // with 10 to the boss, waves 1 to 9 bring monsters and wave 10 is the boss's.
    indexWaveOfLastStage = indexWave;
    indexWaveToFightBoss = indexWave + rules->GetNumWaveToFightBoss(indexStage);
    DrawEggChest();
    PrepareReward();
    Run().magicChests.ofMap = rules->PowerUpsInMagicChests();
    // Draws one stage from 0 up to the latest, so a latest stage of 2 gives 0, 1 or 2. A negative
    // one counts as 0.
    stageOfMission = DrawBelow(std::max(rules->monsterForMission.latestStage, 0) + 1);
    // Stopping the routines here does not reach the led waves, which run on their own child
    // objects; so the children are destroyed as well.
    Run().callbackManager.onEnding.Add(this, [this] {
        StopRoutines();
        for (size_t i = 0; i < GetObject().ChildCount(); ++i)
            GetObject().Child(i).Destroy();  // nobody else comes
    });
    return StartRoutine(PrepareStage(true));
}

void WaveManager::DrawEggChest() {
    if (!rules->canDropEgg) return;
    Run().magicChests.eggItem = Template::Load("items/egg");
    const auto drawn =
        static_cast<float>(DrawWhole(isPlayerLookingForEgg ? rules->randomIndexMagicChestContainEggPrioritized
                                                           : rules->randomIndexMagicChestContainEgg));
    // The percentage brings the egg forward: a draw of 10 with 25 percent gives 7.5, cut to chest
    // 7. A negative percentage counts as 0.
    Run().magicChests.chestWithEgg =
        static_cast<int>(drawn - drawn * std::max(percentValueDropEggEarly, 0.0f) / 100);
}

void WaveManager::PrepareReward() {
    const GameSetting& setting = GameSetting::Current();
    // The first test asks whether a function has been set at all; its answer is asked for later,
    // whenever a reward is offered.
    if (!canUnpackReward || setting.isDemoShip || setting.gamePlayMode == GamePlayMode::Tutorial) return;
    MagicChestContents& chests = Run().magicChests;
    chests.additionalRewardChestItem = Template::Load("items/rewardChest");
    chests.rewardNotBefore = DrawWhole(rules->randomIndexMagicChestContainAdditionalReward);
    // Evaluated at each call, so both the permission and the configured rate are current. A rate
    // of 30 succeeds for draws below 30 out of 100.
    chests.offersReward = [this] {
        return canUnpackReward() &&
               RemoteConfig::Float("ads_rewarded_box_appearance_rate") > Chance().Between(0, 100);
    };
}

void WaveManager::ChooseWaves() {
    listWaveMonsterInfo.clear();
    const StageInfo* stage = rules->GetStage(rules->GetIndexStageFromWaveManager(indexStage));
    if (!stage) return LogError("the mode has no stage " + std::to_string(indexStage));
    const GamePlayMode mode = GameSetting::Current().gamePlayMode;
    // A dungeon always draws its waves, even if its stage has written ones.
    isStageWritten = !stage->overideStage.empty() && mode != GamePlayMode::ShipDungeon;
    if (isStageWritten) {
        // Numbers go on from the current wave: at index 10 the first written wave is 11, just what
        // BeginNextWave will count to. The patterns are kept as pointers into the stage, which
        // must outlive the list.
        for (int wave = indexWave; const WrittenWave& written : stage->overideStage) {
            WaveMonsterInfo& info = listWaveMonsterInfo.emplace_back(++wave);
            for (const WavePatternInfo& pattern : written.patterns) info.listWaveMonster.push_back(&pattern);
        }
        return;
    }
    StageWaves::Wishes wishes;
    if (mode == GamePlayMode::Endless) wishes.featured = featuredMonsters;
    // The wish for the mission's monster holds only in the one stage that was drawn for it in
    // Install.
    if (isPlayerHuntingForMission && indexStage == stageOfMission) {
        wishes.likelier = rules->monsterForMission.type;
        wishes.weight = rules->monsterForMission.weight;
    }
    StageWaves::Plan plan{.indexWave = indexWave,
                          .indexWaveToFightBoss = indexWaveToFightBoss,
                          .candidates = StageWaves::GetAllWavePatterns(stage->listWaveTypeInfo, wishes),
                          .rhythm = stage->rhythm,
                          .met = stage->introducesAlone ? &monstersMet : nullptr};
    if (rules->MyType() == GamePlayModeInfo::TypeGamePlay::Limited)
        plan.sequence = StageWaves::GetAllSequencePatterns(stage->listWaveTypeInfo, currentMap);
    if (!stage->listScript.empty()) plan.script = PickOne(stage->listScript).listPatterns;
    // The closure keeps its own shift, so the member stays unchanged. After a stage change it
    // starts at 0.5 and grows by 0.1 with each call until it stays at 1.
    plan.weightLimit = [this, shift = weightLimitShiftRate](int wave) mutable {
        return rules->GetWeightLimitOfWaveManager(wave, std::exchange(shift, std::min(shift + 0.1f, 1.0f)));
    };
    listWaveMonsterInfo = StageWaves::Choose(plan);
}

// A missing type gives an empty span, so loops over it do nothing. The span does not own the
// patterns.
static std::span<const WavePatternInfo> PatternsOf(const TableRef<MonsterTypeInfo>& type) {
    return type ? std::span(type->listWavePatternInfo) : std::span<const WavePatternInfo>();
}

// The waves must be chosen before the pools are filled, since the needs are read from the chosen
// list. After the first stage this runs again from ChangeStage.
Routine WaveManager::PrepareStage(bool isStartGame) {
    ChooseWaves();
    if (const GunItemDrops* drops = rules->GetDropRateConfig(rules->GetIndexStageFromWaveManager(indexStage)))
        Run().magicChests.gunItems = *drops;
    waveBoss = rules->canSummonBoss ? rules->GetWaveBoss(indexStage) : nullptr;
    // The total grows from stage to stage and counts patterns, not waves: two waves of 3 and 2
    // patterns with a boss add 6.
    int& totalWave = Run().collectionInfo.totalWave;
    totalWave += waveBoss ? 1 : 0;
    for (const WaveMonsterInfo& wave : listWaveMonsterInfo)
        totalWave += static_cast<int>(wave.listWaveMonster.size());

    PoolNeeds needs;
    needs.AddStage(listWaveMonsterInfo);
    // Chest waves can overlap, because SummonMagicChests does not wait for one to end; meteor
    // waves follow one another.
    if (rules->canSummonMagicChest)
        for (const WavePatternInfo& wave : PatternsOf(rules->wavesMagicChest)) needs.AddPattern(wave, 2);
    if (rules->canSummonMeteor)
        for (const WavePatternInfo& wave : PatternsOf(rules->wavesMeteor)) needs.AddPattern(wave);
    for (const EventWave& event : eventWaves) needs.AddPattern(*event.wave);
    if (waveBoss) needs.AddPattern(*waveBoss);
    needs.AddCompanions();
    // At the start of the game the pools are filled in one go, without a wait; later the routine
    // waits for the filling.
    if (isStartGame)
        needs.FillNow();
    else
        co_await needs.Fill();
}

// ---- wave after wave

void WaveManager::CreateWaves() {
    for (const EventWave& event : eventWaves) StartRoutine(SummonEventMonster(event));
    if (rules->canSummonMeteor) StartRoutine(SummonMeteors());
    StartRoutine(PlayStages());
}

Routine WaveManager::PlayStages() {
    for (;;) {
        // Started afresh for each stage, because the routine reads the stage's range of times only
        // once, at its beginning.
        if (rules->canSummonMagicChest) magicChests = StartRoutine(SummonMagicChests());
        fight = PlayStage();
        co_await fight;
        magicChests.Stop();
        // Leaving a boss fight fires callbackFinishBoss here, ahead of callbackChangeStage.
        SetState(State::ChangeStage);
        Run().callbackManager.callbackChangeStage();
        // Asks with the number of stages played: after stage 0 it is 1.
        if (rules->CanFinishMap(indexStage + 1)) {
            co_await NextFrame();
            const bool isDungeon = GameSetting::Current().gamePlayMode == GamePlayMode::ShipDungeon;
            // Reaching the end wins in other modes, but a dungeon is won only if the score says
            // so.
            Run().SetUpEndGame(!isDungeon || Run().IsWonByScore());
        }
        co_await ChangeStage();
    }
}

Routine WaveManager::PlayStage() {
    co_await (isStageWritten ? PlayWrittenWaves() : PlayWaves());
    if (!waveBoss) co_return;
    // The boss does not come while an event monster is still being fought.
    co_await Until([this] { return !isFightingWithEventMonster; });
    SetState(State::CreateWaveBoss);
    co_await Lead({Type::boss, {waveBoss}, 2});
}

Routine WaveManager::PlayWaves() {
    // The boss's wave counts in the divisor: with 10 waves to the boss each monster wave is worth
    // 0.1. The lower bound of 1 keeps the division from failing.
    const float shareOfStage =
        1 / static_cast<float>(std::max(indexWaveToFightBoss - indexWaveOfLastStage, 1));
    for (;;) {
        co_await Until([this] { return IsShipThere(); });
        BeginNextWave();
        SpeedUp();
        // The index has already moved on to the boss's wave, so its levels and its speed are set
        // when the loop ends.
        if (indexWave >= indexWaveToFightBoss) break;
        SetState(State::CreateWaveMonster);
        const Routine wave = Lead({Type::monster, WaveAt(indexWave), 0.5f, shareOfStage});
        // With a limit, the next wave may come while this one still fights: 20 seconds from time
        // 100 means 120 at the latest. Without one, only the end of the wave counts.
        const double latest = nextWaveAfter > 0 ? World::Current().time.now + nextWaveAfter : HUGE_VAL;
        co_await Until([&] { return !wave || World::Current().time.now >= latest; });
    }
}

// The patterns of a wave come together, without a leader or a reward.
Routine WaveManager::PlayWrittenWaves() {
    // A reference turns false when its wave is gone, which is how areOver tells that nothing is
    // left from a given position on.
    std::vector<Ref<WaveController>> sent;
    const auto areOver = [&sent](size_t from) {
        return std::none_of(sent.begin() + static_cast<ptrdiff_t>(from), sent.end(),
                            [](const auto& wave) { return static_cast<bool>(wave); });
    };
    // A copy, so the loop does not depend on the member list during its waits.
    const std::vector<WaveMonsterInfo> waves = listWaveMonsterInfo;
    for (const WaveMonsterInfo& written : waves) {
        co_await Until([this] { return IsShipThere(); });
        BeginNextWave();
        SetState(State::CreateWaveMonster);
        // Progress is given as a wave begins, not when it is beaten: with 4 waves each adds 0.25,
        // and the bar is full when the last one starts.
        AddProgress(1 / static_cast<float>(waves.size()));
        const size_t first = sent.size();
        for (const WavePatternInfo* pattern : written.listWaveMonster) {
            WaveController& wave = WaveController::Create(*pattern, GetObject());
            wave.Install(waveHpLevel, waveAttackLevel, 0);
            wave.Run();
            sent.push_back(&wave);
        }
        co_await NextFrame();
        // One pattern that asks for it is enough to hold the next wave back until all patterns of
        // this wave are gone.
        if (std::ranges::any_of(written.listWaveMonster, &WavePatternInfo::waitUntilFinish))
            co_await Until([&] { return areOver(first); });
    }
    co_await Until([&] { return areOver(0); });
    // Counts one further, as PlayWaves does when it ends, so that a boss gets an index and levels
    // of its own. After written waves 1 to 5 the index is 6.
    BeginNextWave();
}

// Must run before a wave is made, because the new wave takes its levels from here. The gun level
// counts as at least 1.
void WaveManager::BeginNextWave() {
    ++indexWave;
    const int gunLevel = std::max(Run().magicChests.gunOfShip.level, 1);
    waveHpLevel = rules->GetWaveHpLevelInWaveManager(indexWave, totalTeamPower, gunLevel);
    waveAttackLevel = rules->GetWaveAttackLevelInWaveManager(indexWave);
}

void WaveManager::SpeedUp() const {
    TimeScaleManager& timeScale = *Run().timeScaleManager;
    // Grows in a straight line: 0.01 per wave gives 1.1 at wave 10. The value is noted even when
    // the check below does not let it take effect now.
    timeScale.currenTimeScale = 1 + rules->timeScaleIncreasementPerWave * static_cast<float>(indexWave);
    if (CheckLogicGamePlay::CheckIncreaseTimeScaleNow(Run()))
        TimeScaleManager::SetTimeScale(timeScale.currenTimeScale);
}

// Any wave of the stage is better than none.
std::vector<const WavePatternInfo*> WaveManager::WaveAt(int index) const {
    const auto isPlayable = [](const WaveMonsterInfo& info) { return !info.listWaveMonster.empty(); };
    // The wave of this index comes first; if it is missing or empty, the first wave with patterns
    // stands in. If there is none, an error is logged and the result is empty.
    auto found = std::ranges::find(listWaveMonsterInfo, index, &WaveMonsterInfo::indexWave);
    if (found == listWaveMonsterInfo.end() || !isPlayable(*found))
        found = std::ranges::find_if(listWaveMonsterInfo, isPlayable);
    std::vector<const WavePatternInfo*> patterns;
    if (found == listWaveMonsterInfo.end())
        LogError("stage " + std::to_string(indexStage) + " has no waves");
    else
        patterns = found->listWaveMonster;
    // Shuffled in a copy, before the cut below, so the one pattern that an early map keeps is a
    // random one.
    Shuffle(patterns);
    const bool isEarlyMap = GameSetting::Current().gamePlayMode == GamePlayMode::StoryMode &&
                            StageWaves::UsesNewLevelDesign() &&
                            currentMap < RemoteConfig::Int("stageUnlockMixedWave");
    if (isEarlyMap && patterns.size() > 1) patterns.resize(1);
    return patterns;
}

// The routine has ended when the wave is over.
Routine WaveManager::Lead(WaveLeaderController::Order order) {
    // The routine belongs to the leader, not to this manager, so stopping the caller leaves the
    // wave in play.
    auto& leader = Object::Create("wave", &GetObject()).Add<WaveLeaderController>();
    return leader.StartRoutine(leader.Play(this, std::move(order)));
}

// One of these beside the others.
Routine WaveManager::LeadOneOf(Type type, const TableRef<MonsterTypeInfo>& waves) {
    // A type without patterns gives an empty routine and creates no leader.
    const auto patterns = PatternsOf(waves);
    return patterns.empty() ? Routine()
                            : Lead({type, {&patterns[DrawBelow(static_cast<int>(patterns.size()))]}});
}

Routine WaveManager::ChangeStage() {
    // Later stages start their weight limits halfway up the shift; ChooseWaves reads this when the
    // stage is prepared.
    weightLimitShiftRate = 0.5f;
    ++indexStage;
    indexWaveOfLastStage = indexWave;
    // Set after the stage index has moved and before PrepareStage reads it. From wave 10 with 10
    // more to come, the next boss has wave 20.
    indexWaveToFightBoss = indexWave + rules->GetNumWaveToFightBoss(indexStage);
    co_await Seconds(0.5);
    AudioManager::PlaySound("throughTheCloud");
    co_await Seconds(0.5);
    // With a background, the stage is prepared as a step of its change; without one, it is
    // prepared directly.
    if (const auto& background = Run().backgroundManager)
        co_await background->SetUpChangeBackground(SkyOfStage(), [this] { return PrepareStage(false); });
    else
        co_await PrepareStage(false);
    // The bar goes back to 0 before the change is reported as finished. The state is still
    // ChangeStage then, until the first wave sets another.
    Run().callbackManager.onStageProgress(progress = 0);
    Run().callbackManager.callbackFinishChangeStage();
}

// A stage that comes again has any sky but the last one.
BackgroundManager::Style WaveManager::SkyOfStage() const {
    using Type = BackgroundManager::TypeBackground;
    const GamePlayMode mode = GameSetting::Current().gamePlayMode;
    const int index = rules->GetIndexStageFromWaveManager(indexStage);
    const StageInfo* stage = rules->GetStage(index);
    // Compares the mapped stages, not the counters: if counters 4 and 5 both lead to stage 2, the
    // second does not count as new and its sky is drawn.
    const bool isNew = indexStage == 0 || index != rules->GetIndexStageFromWaveManager(indexStage - 1);
    if (stage && stage->sky && isNew) return stage->sky;
    return Run().backgroundManager->Draw(mode == GamePlayMode::SurvivalDodging ? Type::SurvivalDodging
                                         : mode == GamePlayMode::Tutorial      ? Type::Tutorial
                                                                               : Type::Begin);
}

// ---- beside the waves

void WaveManager::CreateWaveMagicChest() { LeadOneOf(Type::magicChest, rules->wavesMagicChest); }

// Counts only frames in which monsters are being fought, so 3 seconds interrupted by a 2 second
// change of stage take 5. A time of 0 or less ends at once, without waiting for a frame.
Routine WaveManager::MonsterTime(float seconds, bool alsoWithBoss) const {
    while (seconds > 0) {
        co_await NextFrame();
        if (currentState == State::CreateWaveMonster ||
            (alsoWithBoss && currentState == State::CreateWaveBoss && !Run().isBossDying))
            seconds -= FrameDelta();
    }
}

Routine WaveManager::SummonMagicChests() {
    const int stage = rules->GetIndexStageFromWaveManager(indexStage);
    const GameSetting& setting = GameSetting::Current();
    const Range range =
        setting.isDemoShip ? Range(GameSetting::demoChests) : rules->GetTimeToSummonWaveMagicChest(stage);
    // In these two modes the countdown for chests goes on during the boss fight, until the boss is
    // dying.
    const bool alsoWithBoss = setting.gamePlayMode == GamePlayMode::StoryMode ||
                              setting.gamePlayMode == GamePlayMode::TowerOfTrials;
    for (;;) {
        // Each chest gets a new draw, shortened by the percentage: 10 seconds with 20 percent
        // become 8.
        co_await MonsterTime(range.Draw(Chance()) * (1 - percentDecreaseMagicalChestCountdown / 100),
                             alsoWithBoss);
        CreateWaveMagicChest();
    }
}

Routine WaveManager::SummonMeteors() {
    for (;;) {
        // The countdown begins again only when the last meteor wave is over, and it rests during a
        // boss fight.
        co_await MonsterTime(Chance().Between(3, 5));
        co_await LeadOneOf(Type::meteor, rules->wavesMeteor);
    }
}

std::optional<WaveManager::EventWave> WaveManager::EventWave::Draw(TypeEnemy type,
                                                                   const MonsterTypeInfo& patterns,
                                                                   float percentToSummon, Range timeSummon) {
    const bool comes = percentToSummon >= static_cast<float>(DrawBelow(100));
    // No event comes of another type or without patterns, whatever the draw says.
    if (!comes || type != TypeEnemy::EventMonster_01 || patterns.listWavePatternInfo.empty()) return {};
    // The time is drawn here, once, and stays with the event. The pattern is only pointed to, so
    // the list must outlive it.
    return EventWave{&PickOne(patterns.listWavePatternInfo), timeSummon.Draw(Chance())};
}

Routine WaveManager::SummonEventMonster(EventWave event) {
    // This time rests during a boss fight, so the event does not become due in the middle of one.
    co_await MonsterTime(event.timeSummon);
    // PlayStage holds the boss back while this is set, so it must be cleared once the event's wave
    // is over.
    isFightingWithEventMonster = true;
    co_await Lead({Type::eventMonster, {event.wave}});
    isFightingWithEventMonster = false;
}

}  // namespace game
