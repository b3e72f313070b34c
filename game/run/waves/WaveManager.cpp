#include "game/run/waves/WaveManager.h"

#include "engine/base/Log.h"
#include "engine/motion/Smooth.h"
#include "engine/scene/Pool.h"
#include "game/combat/BackgroundManager.h"
#include "game/core/AudioManager.h"
#include "game/core/Chance.h"
#include "game/core/GameSetting.h"
#include "game/core/Names.h"
#include "game/run/CheckLogicGamePlay.h"
#include "game/run/GamePlayManager.h"
#include "game/run/waves/PoolNeeds.h"
#include "game/services/RemoteConfig.h"
#include "game/team/IMountController.h"

namespace game {

DESCRIBE(WaveManager) {}

static GamePlayManager& Run() { return *GamePlayManager::Current(); }

bool WaveManager::IsShipThere() const {
    const IMountController* ship = Run().Ship();
    return Run().ship && Run().ship->IsActive() &&
           (!ship || ship->currentState != IMountController::State::waitToRevive);
}

void WaveManager::SetState(State to) {
    const State from = std::exchange(currentState, to);
    Run().isChangingStage = to == State::ChangeStage;
    if (to == State::CreateWaveBoss && from != to) Run().callbackManager.callbackFightBoss();
    if (from == State::CreateWaveBoss && from != to) Run().callbackManager.callbackFinishBoss();
}

void WaveManager::AddProgress(float shareOfStage) {
    if (shareOfStage > 0) Run().callbackManager.onStageProgress(progress += shareOfStage);
}

// ---- getting ready

Routine WaveManager::Install() {
    Run().waveManager = this;
    SetState(State::None);
    indexWaveOfLastStage = indexWave;
    indexWaveToFightBoss = indexWave + rules->GetNumWaveToFightBoss(indexStage);
    DrawEggChest();
    Run().callbackManager.callbackEndGame.Add(this, [this] { StopRoutines(); });
    return StartRoutine(PrepareStage(true));
}

void WaveManager::DrawEggChest() {
    if (!rules->canDropEgg) return;
    Run().magicChests.eggItem = Template::Load("items/egg");
    const Range& range = isPlayerLookingForEgg ? rules->randomIndexMagicChestContainEggPrioritized
                                               : rules->randomIndexMagicChestContainEgg;
    const int from = static_cast<int>(range.min), to = static_cast<int>(range.max);
    const auto drawn = static_cast<float>(from + DrawBelow(to - from + 1));
    Run().magicChests.chestWithEgg =
        static_cast<int>(drawn - drawn * std::max(percentValueDropEggEarly, 0.0f) / 100);
}

void WaveManager::ChooseWaves() {
    listWaveMonsterInfo.clear();
    const StageInfo* stage = rules->GetStage(rules->GetIndexStageFromWaveManager(indexStage));
    if (!stage) return LogError("the mode has no stage " + std::to_string(indexStage));
    std::vector<TableRef<MonsterTypeInfo>> featured;
    if (GameSetting::Current().gamePlayMode == GamePlayMode::Endless)
        for (const TableRef<MonsterTypeInfo>& type : MonsterTypeList::All().monsterTypes)
            if (type && std::ranges::count(featuredMonsters, type->TypeOfMonster())) featured.push_back(type);
    StageWaves::Plan plan{.indexWave = indexWave,
                          .indexWaveToFightBoss = indexWaveToFightBoss,
                          .candidates = StageWaves::GetAllWavePatterns(stage->listWaveTypeInfo, featured),
                          .rhythm = stage->rhythm,
                          .met = stage->introducesAlone ? &monstersMet : nullptr};
    if (rules->MyType() == GamePlayModeInfo::TypeGamePlay::Limited)
        plan.sequence = StageWaves::GetAllSequencePatterns(stage->listWaveTypeInfo, currentMap);
    plan.weightLimit = [this, shift = weightLimitShiftRate](int wave) mutable {
        return rules->GetWeightLimitOfWaveManager(wave, std::exchange(shift, std::min(shift + 0.1f, 1.0f)));
    };
    listWaveMonsterInfo = StageWaves::Choose(plan);
}

static std::span<const WavePatternInfo> PatternsOf(const TableRef<MonsterTypeInfo>& type) {
    return type ? std::span(type->listWavePatternInfo) : std::span<const WavePatternInfo>();
}

Routine WaveManager::PrepareStage(bool isStartGame) {
    ChooseWaves();
    if (const GunItemDrops* drops = rules->GetDropRateConfig(rules->GetIndexStageFromWaveManager(indexStage)))
        Run().magicChests.gunItems = *drops;
    waveBoss = rules->canSummonBoss ? rules->GetWaveBoss(indexStage) : nullptr;
    int& totalWave = Run().collectionInfo.totalWave;
    totalWave += waveBoss ? 1 : 0;
    for (const WaveMonsterInfo& wave : listWaveMonsterInfo)
        totalWave += static_cast<int>(wave.listWaveMonster.size());

    PoolNeeds needs;
    needs.AddStage(listWaveMonsterInfo);
    if (rules->canSummonMagicChest)
        for (const WavePatternInfo& wave : PatternsOf(rules->wavesMagicChest)) needs.AddPattern(wave, 2);
    if (rules->canSummonMeteor)
        for (const WavePatternInfo& wave : PatternsOf(rules->wavesMeteor)) needs.AddPattern(wave);
    for (const EventWave& event : eventWaves) needs.AddPattern(*event.wave);
    if (waveBoss) needs.AddPattern(*waveBoss);
    needs.AddCompanions();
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
        if (rules->canSummonMagicChest) magicChests = StartRoutine(SummonMagicChests());
        fight = PlayWaves();
        co_await fight;
        magicChests.Stop();
        SetState(State::ChangeStage);
        Run().callbackManager.callbackChangeStage();
        if (rules->CanFinishMap(indexStage + 1)) {
            co_await NextFrame();
            const bool isDungeon = GameSetting::Current().gamePlayMode == GamePlayMode::ShipDungeon;
            Run().SetUpEndGame(!isDungeon || Run().IsWonByScore());
        }
        co_await ChangeStage();
    }
}

Routine WaveManager::PlayWaves() {
    const float shareOfStage =
        1 / static_cast<float>(std::max(indexWaveToFightBoss - indexWaveOfLastStage, 1));
    for (;;) {
        co_await Until([this] { return IsShipThere(); });
        BeginNextWave();
        if (indexWave >= indexWaveToFightBoss) break;
        SetState(State::CreateWaveMonster);
        const Routine wave = Lead({Type::monster, WaveAt(indexWave), 0.5f, shareOfStage});
        const double latest = nextWaveAfter > 0 ? World::Current().time.now + nextWaveAfter : HUGE_VAL;
        co_await Until([&] { return !wave || World::Current().time.now >= latest; });
    }
    if (!waveBoss) co_return;
    co_await Until([this] { return !isFightingWithEventMonster; });
    SetState(State::CreateWaveBoss);
    co_await Lead({Type::boss, {waveBoss}, 2});
}

void WaveManager::BeginNextWave() {
    ++indexWave;
    const int gunLevel = std::max(Run().magicChests.gunOfShip.level, 1);
    waveHpLevel = rules->GetWaveHpLevelInWaveManager(indexWave, totalTeamPower, gunLevel);
    waveAttackLevel = rules->GetWaveAttackLevelInWaveManager(indexWave);
    TimeScaleManager& timeScale = *Run().timeScaleManager;
    timeScale.currenTimeScale = 1 + rules->timeScaleIncreasementPerWave * static_cast<float>(indexWave);
    if (CheckLogicGamePlay::CheckIncreaseTimeScaleNow(Run()))
        TimeScaleManager::SetTimeScale(timeScale.currenTimeScale);
}

// Any wave of the stage is better than none.
std::vector<const WavePatternInfo*> WaveManager::WaveAt(int index) const {
    const auto isPlayable = [](const WaveMonsterInfo& info) { return !info.listWaveMonster.empty(); };
    auto found = std::ranges::find(listWaveMonsterInfo, index, &WaveMonsterInfo::indexWave);
    if (found == listWaveMonsterInfo.end() || !isPlayable(*found))
        found = std::ranges::find_if(listWaveMonsterInfo, isPlayable);
    std::vector<const WavePatternInfo*> patterns;
    if (found == listWaveMonsterInfo.end())
        LogError("stage " + std::to_string(indexStage) + " has no waves");
    else
        patterns = found->listWaveMonster;
    Shuffle(patterns);
    const bool isEarlyMap = GameSetting::Current().gamePlayMode == GamePlayMode::StoryMode &&
                            StageWaves::UsesNewLevelDesign() &&
                            currentMap < RemoteConfig::Int("stageUnlockMixedWave");
    if (isEarlyMap && patterns.size() > 1) patterns.resize(1);
    return patterns;
}

// The routine has ended when the wave is over.
Routine WaveManager::Lead(WaveLeaderController::Order order) {
    auto& leader = Object::Create("wave", &GetObject()).Add<WaveLeaderController>();
    return leader.StartRoutine(leader.Play(this, std::move(order)));
}

// One of these beside the others.
Routine WaveManager::LeadOneOf(Type type, const TableRef<MonsterTypeInfo>& waves) {
    const auto patterns = PatternsOf(waves);
    return patterns.empty() ? Routine()
                            : Lead({type, {&patterns[DrawBelow(static_cast<int>(patterns.size()))]}});
}

Routine WaveManager::ChangeStage() {
    weightLimitShiftRate = 0.5f;
    ++indexStage;
    indexWaveOfLastStage = indexWave;
    indexWaveToFightBoss = indexWave + rules->GetNumWaveToFightBoss(indexStage);
    co_await Seconds(0.5);
    AudioManager::PlaySound("throughTheCloud");
    co_await Seconds(0.5);
    if (const auto& background = Run().backgroundManager) {
        using Type = BackgroundManager::TypeBackground;
        const bool isDodging = GameSetting::Current().gamePlayMode == GamePlayMode::SurvivalDodging;
        co_await background->SetUpChangeBackground(isDodging ? Type::SurvivalDodging : Type::Begin,
                                                   [this] { return PrepareStage(false); });
    } else {
        co_await PrepareStage(false);
    }
    Run().callbackManager.onStageProgress(progress = 0);
    Run().callbackManager.callbackFinishChangeStage();
}

// ---- beside the waves

void WaveManager::CreateWaveMagicChest() { LeadOneOf(Type::magicChest, rules->wavesMagicChest); }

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
    const bool alsoWithBoss = setting.gamePlayMode == GamePlayMode::StoryMode ||
                              setting.gamePlayMode == GamePlayMode::TowerOfTrials;
    for (;;) {
        co_await MonsterTime(range.Draw(Chance()) * (1 - percentDecreaseMagicalChestCountdown / 100),
                             alsoWithBoss);
        CreateWaveMagicChest();
    }
}

Routine WaveManager::SummonMeteors() {
    for (;;) {
        co_await MonsterTime(Chance().Between(3, 5));
        co_await LeadOneOf(Type::meteor, rules->wavesMeteor);
    }
}

std::optional<WaveManager::EventWave> WaveManager::EventWave::Draw(TypeEnemy type,
                                                                   const MonsterTypeInfo& patterns,
                                                                   float percentToSummon, Range timeSummon) {
    const bool comes = percentToSummon >= static_cast<float>(DrawBelow(100));
    if (!comes || type != TypeEnemy::EventMonster_01 || patterns.listWavePatternInfo.empty()) return {};
    return EventWave{&PickOne(patterns.listWavePatternInfo), timeSummon.Draw(Chance())};
}

Routine WaveManager::SummonEventMonster(EventWave event) {
    co_await MonsterTime(event.timeSummon);
    isFightingWithEventMonster = true;
    co_await Lead({Type::eventMonster, {event.wave}});
    isFightingWithEventMonster = false;
}

}  // namespace game
