/*
 * Directs a run from its first stage to its last. Install settles what holds for the whole run and
 * prepares the first stage, and must be done before CreateWaves starts the routines. PlayStages
 * then alternates between PlayStage, which sends waves and boss, and ChangeStage, which raises the
 * indexes and prepares what comes next. Chests, meteors and event monsters run in routines beside
 * it and read currentState and indexWave to know whether their time counts. The waves take their
 * levels from here when they are installed, so levels have to be set before a wave is sent.
 */
#include "game/fight/run/waves/WaveManager.h"

#include "engine/base/Log.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/motion/Smooth.h"
#include "engine/scene/Pool.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/maps/MapTheme.h"
#include "game/core/AudioManager.h"
#include "game/core/Chance.h"
#include "game/core/Names.h"
#include "game/fight/combat/items/events/EventDrops.h"
#include "game/fight/run/CheckLogicGamePlay.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/TeamPower.h"
#include "game/fight/run/waves/Formation.h"
#include "game/fight/run/waves/PoolNeeds.h"
#include "game/fight/run/waves/WaveController.h"
#include "game/fight/team/IMountController.h"
#include "game/player/progress/events/EventInGameData.h"
#include "game/player/save/DataManager.h"
#include "platform/Device.h"

namespace game {

DESCRIBE(WaveManager) {}

static GamePlayManager& Run() { return *GamePlayManager::Current(); }
static const EndlessModeInfo& Endless() { return GameInformation::Instance().endlessModeInfo; }

void WaveManager::OnCreated() { Run().waveManager = this; }
const GamePlayModeInfo& WaveManager::Rules() { return Run().Rules(); }

// Without a mount controller an active ship is enough. A ship that waits to be revived doesn't
// count, which holds back new patterns until it returns.
bool WaveManager::IsShipThere() const {
    const IMountController* ship = Run().Ship();
    return Run().ship && Run().ship->IsActive() &&
           (!ship || ship->currentState != IMountController::State::waitToRevive);
}

bool WaveManager::IsMapBeaten() {
    const Ref<WaveManager>& director = Run().waveManager;
    const State state = director ? director->currentState : State::None;
    // A dying boss already counts, though the state only leaves CreateWaveBoss when its wave has
    // finished. Without a director the state reads None and nothing is beaten.
    const bool isStageOver =
        state == State::ChangeStage || (state == State::CreateWaveBoss && Run().isBossDying);
    return isStageOver && Rules().CanFinishMap(director->indexStage + 1);
}

void WaveManager::SetState(State to) {
    // The new state is stored before the callbacks run, so listeners already see it. Setting the
    // same state twice is harmless to them: after a boss, its leader sets ChangeStage and
    // PlayStages sets it again, but callbackFinishBoss is called just once.
    const State from = std::exchange(currentState, to);
    Run().isChangingStage = to == State::ChangeStage;
    if (to == State::CreateWaveBoss && from != to) Run().callbackManager.callbackFightBoss();
    if (from == State::CreateWaveBoss && from != to) Run().callbackManager.callbackFinishBoss();
}

void WaveManager::AddProgress(float shareOfStage) {
    // Bosses and side waves leave their share at 0 and so report nothing.
    if (shareOfStage > 0) Run().callbackManager.onStageProgress(progress += shareOfStage);
}

// ---- getting ready

// Those that live events send into this run.
static std::vector<WaveManager::EventWave> GuestsOfEvents() {
    static constexpr Range timeSummon{20, 45};
    std::vector<WaveManager::EventWave> guests;
    if (const auto& event = Run().plan.event)
        for (const TypeSpecialEnemyAppearDetail& row : event->listTypeSpecialEnemyAppear)
            if (const auto guest = WaveManager::EventWave::Draw(
                    row.typeEnemy, *WavesOf("monkey"), static_cast<float>(row.summonRate), timeSummon))
                guests.push_back(*guest);
    return guests;
}

Routine WaveManager::Install() {
    totalTeamPower = TeamPower::Total(Run());
    SetState(State::None);
    indexWaveOfLastStage = indexWave;
    // The bounds of the stage, the guests and stageOfMission must stand before PrepareStage
    // starts: it chooses waves by the first and last of these and fills pools for the guests.
    indexWaveToFightBoss = indexWave + Rules().GetNumWaveToFightBoss(indexStage);
    DrawEggChest();
    PrepareReward();
    eventWaves = GuestsOfEvents();
    Run().magicChests.onOrdinaryDrop.Add(this,
                                         [](Vec2 place) { EventDrops::CreateItemWordEvent(place, false); });
    stageOfMission = DrawWhole({0, static_cast<float>(Endless().monster21OverrideStageIndexLimit)});
    // Stopping the routines keeps the director from sending more; destroying the children takes
    // away the leaders and waves that are already there.
    Run().callbackManager.onEnding.Add(this, [this] {
        StopRoutines();
        for (size_t i = 0; i < GetObject().ChildCount(); ++i)
            GetObject().Child(i).Destroy();  // nobody else comes
    });
    return StartRoutine(PrepareStage(true));
}

void WaveManager::DrawEggChest() {
    if (!Rules().canDropEgg) return;
    Run().magicChests.eggItem = Template::Load("items/egg");
    const auto drawn = static_cast<float>(DrawWhole(Run().plan.isEggWanted
                                                        ? Rules().randomIndexMagicChestContainEggPrioritized
                                                        : Rules().randomIndexMagicChestContainEgg));
    // The team's percentage brings the egg forward, so it must be set before Install. A drawn 8
    // with 25 percent becomes 6; a drawn 5 becomes 3.75 and is cut to 3. A negative percentage
    // counts as 0.
    Run().magicChests.chestWithEgg =
        static_cast<int>(drawn - drawn * std::max(percentValueDropEggEarly, 0.0f) / 100);
}

void WaveManager::PrepareReward() {
    const RunPlan& plan = Run().plan;
    const bool isTooEarly = plan.storyProgress < DataManager::endlessUnlockStage;
    // Here canUnpackReward is only tested for being set; it is called later, in offersReward.
    if (!plan.canUnpackReward || isTooEarly || plan.isDemoShip || plan.mode == GamePlayMode::Tutorial) return;
    MagicChestContents& chests = Run().magicChests;
    chests.additionalRewardChestItem = Template::Load("items/rewardChest");
    chests.rewardNotBefore = DrawWhole(Rules().randomIndexMagicChestContainAdditionalReward);
    // Reads the plan anew each time it is asked, so the answer can change during the run. With 30
    // percent a draw of 29 offers the chest and a draw of 30 doesn't.
    chests.offersReward = [] {
        const RunPlan& plan = Run().plan;
        return plan.canUnpackReward() && plan.percentRewardChest > Chance().Between(0, 100);
    };
}

// A missing type gives an empty span, so callers need only look whether it is empty. The span
// refers to the table itself, and the pointers taken from it rely on the table staying where it
// is.
static std::span<const WavePatternInfo> PatternsOf(const TableRef<MonsterTypeInfo>& type) {
    return type ? std::span(type->listWavePatternInfo) : std::span<const WavePatternInfo>();
}

// Fills listWaveMonsterInfo in one of two ways: a written stage is taken over pattern by pattern,
// any other is drawn by StageWaves::Choose from the plan built here.
void WaveManager::ChooseWaves() {
    listWaveMonsterInfo.clear();
    const StageInfo* stage = Rules().GetStage(Stage());
    if (!stage) return LogError("the mode has no stage " + std::to_string(indexStage));
    const RunPlan& run = Run().plan;
    isStageWritten = !stage->overideStage.empty() && run.mode != GamePlayMode::ShipDungeon;
    if (isStageWritten) {
        // Numbers go on from the waves already played: with indexWave at 7 the first written wave
        // is 8.
        for (int wave = indexWave; const WrittenWave& written : stage->overideStage) {
            WaveMonsterInfo& info = listWaveMonsterInfo.emplace_back(++wave);
            for (const WavePatternInfo& pattern : written.patterns) info.listWaveMonster.push_back(&pattern);
        }
        return;
    }
    StageWaves::Wishes wishes;
    wishes.featured = run.featuredMonsters;
    // The heavier weight holds for a single stage index of the run, drawn in Install.
    if (run.areBombsWanted && indexStage == stageOfMission) {
        wishes.likelier = Monster(21);
        wishes.weight = Endless().monster21OverrideWeightForMission;
    }
    // monstersMet belongs to the director and is handed over by pointer, so what is noted there
    // lasts from stage to stage. A null pointer goes in for stages that don't introduce monsters
    // alone.
    StageWaves::Plan plan{.indexWave = indexWave,
                          .indexWaveToFightBoss = indexWaveToFightBoss,
                          .candidates = StageWaves::GetAllWavePatterns(stage->listWaveTypeInfo, wishes),
                          .rhythm = stage->rhythm,
                          .met = stage->introducesAlone ? &monstersMet : nullptr};
    if (Rules().MyType() == GamePlayModeInfo::TypeGamePlay::Limited && run.mode != GamePlayMode::ShipDungeon)
        plan.sequence = StageWaves::GetAllSequencePatterns(stage->listWaveTypeInfo, run.storyProgress);
    const auto openings = PatternsOf(Rules().wavesOpening);
    // An opening is used only before the first wave of the run, and only if no sequence has been
    // set above, which would otherwise be overwritten.
    if (indexWave == 0 && Rules().canAttack && plan.sequence.empty() && !openings.empty())
        plan.sequence = {&openings[DrawBelow(static_cast<int>(openings.size()))]};
    if (!stage->listScript.empty()) plan.script = PickOne(stage->listScript).listPatterns;
    plan.isThemed = std::ranges::count(Rules().ThemedStages(), Stage()) > 0;
    // Each call uses the present shift and raises it by 0.1 for the next, up to 1. After a change
    // of stage it starts at 0.5, so successive calls get 0.5, 0.6, 0.7 and so on; in the first
    // stage it is 1 throughout. It counts calls and not wave numbers, so one call more would shift
    // all that follow. The lambda changes its own copy, not the member.
    plan.weightLimit = [shift = weightLimitShiftRate](int wave) mutable {
        return Rules().GetWeightLimitOfWaveManager(wave, std::exchange(shift, std::min(shift + 0.1f, 1.0f)));
    };
    listWaveMonsterInfo = StageWaves::Choose(plan);
}

// On a small phone nothing of the last stage waits for the next. Pictures that were not seen for half a
// minute are read again when somebody needs them.
static void SaveMemory() {
    constexpr uint32_t recent = 30 * 60;
    const int memory = platform::SystemMemory();  // megabytes
    const bool isSmall = memory < 600;
    if (isSmall) PoolNeeds::Clear();
    const Renderer* renderer = Renderer::Current();
    // The first test keeps the subtraction below from going under zero early in the run. With 4096
    // megabytes the pictures are freed once 256 are in use; a small phone doesn't wait for that.
    if (renderer && renderer->Number() > recent && (isSmall || platform::MemoryInUse() >= memory / 16))
        Pictures::Get().Free(renderer->Number() - recent);
}

// Who comes for the first time has to be read: one each frame, or the clouds would stand still.
static Routine ReadMonsters(std::vector<const WavePatternInfo*> patterns) {
    // Gathered without repeats first, so a monster that occurs in five patterns costs one frame
    // and not five.
    std::vector<TemplateRef> monsters;
    for (const WavePatternInfo* pattern : patterns)
        ForEachMonster(*pattern, [&](TemplateRef monster, int) {
            if (!std::ranges::count(monsters, monster)) monsters.push_back(monster);
        });
    for (const TemplateRef monster : monsters) {
        co_await NextFrame();
        // Called only to have the template read; the result isn't needed here.
        monster->Original();
    }
}

// Chooses the waves first, since reading, counting and pooling all go by that choice. The first
// stage is made ready in one go with FillNow; later ones spread the work over frames while the
// clouds hide it.
Routine WaveManager::PrepareStage(bool isStartGame) {
    // Frees before the new stage is read, so that old and new need not be held together.
    if (!isStartGame) SaveMemory();
    ChooseWaves();
    if (const GunItemDrops* drops = Rules().GetDropRateConfig(Stage())) Run().magicChests.gunItems = *drops;
    // Null means a stage without a boss; PlayStage then ends with its last wave.
    waveBoss = Rules().canSummonBoss ? Rules().GetWaveBoss(indexStage) : nullptr;
    std::vector<const WavePatternInfo*> patterns;
    for (const WaveMonsterInfo& wave : listWaveMonsterInfo)
        patterns.insert(patterns.end(), wave.listWaveMonster.begin(), wave.listWaveMonster.end());
    if (waveBoss) patterns.push_back(waveBoss);
    // Counts patterns and not waves, because each pattern becomes a WaveController that is counted
    // when cleared. Three waves of two patterns and a boss add 7.
    Run().collectionInfo.totalWave += static_cast<int>(patterns.size());
    if (!isStartGame) co_await ReadMonsters(std::move(patterns));

    PoolNeeds needs;
    needs.AddStage(listWaveMonsterInfo);
    if (Rules().canSummonMagicChest)
        for (const WavePatternInfo& wave : PatternsOf(Rules().wavesMagicChest)) needs.AddPattern(wave, 2);
    if (Rules().canSummonMeteor)
        for (const WavePatternInfo& wave : PatternsOf(Rules().wavesMeteor)) needs.AddPattern(wave);
    for (const EventWave& event : eventWaves) needs.AddPattern(*event.wave);
    if (waveBoss) needs.AddPattern(*waveBoss);
    needs.AddCompanions();
    if (!isStartGame) co_return co_await needs.Fill();
    needs.FillNow();
    // Ten of each item that leaders can drop, made once at the start of the run.
    for (const ItemTypeDrop& drop : Rules().waveLeader.listItemCanDrop)
        if (Pool& items = Pool::Named(PoolName::item); drop.item) items.FillNow(drop.item, 10);
}

// ---- wave after wave

void WaveManager::CreateWaves() {
    // Each guest gets a routine of its own, so their waiting times run side by side.
    for (const EventWave& event : eventWaves) StartRoutine(SummonEventMonster(event));
    if (Rules().canSummonMeteor) StartRoutine(SummonMeteors());
    StartRoutine(PlayStages());
}

Routine WaveManager::PlayStages() {
    for (;;) {
        // Started anew for each stage, because the time between chests depends on the stage.
        if (Rules().canSummonMagicChest) magicChests = StartRoutine(SummonMagicChests());
        // Kept in a member so that EndStage can stop it from outside. The loop then goes on as if
        // the stage had been played to its end.
        fight = PlayStage();
        co_await fight;
        magicChests.Stop();
        SetState(State::ChangeStage);
        Run().callbackManager.callbackChangeStage();
        // indexStage is raised only in ChangeStage, so here + 1 is the number of stages done: 5
        // after the stage with index 4.
        if (Rules().CanFinishMap(indexStage + 1)) {
            co_await NextFrame();
            if (const auto& background = Run().backgroundManager) background->SetSpeedNormal(0);
            const bool isDungeon = Run().plan.mode == GamePlayMode::ShipDungeon;
            // Reaching this point wins every mode but the dungeon, where the score decides.
            Run().SetUpEndGame(!isDungeon || Run().IsWonByScore());
            co_return;
        }
        co_await ChangeStage();
    }
}

Routine WaveManager::PlayStage() {
    co_await (isStageWritten ? PlayWrittenWaves() : PlayWaves());
    if (!waveBoss) co_return;
    // An event monster that has already come is fought to its end before the boss appears. One
    // whose time is still running doesn't hold up anything.
    co_await Until([this] { return !isFightingWithEventMonster; });
    // Monsters can still be here because PlayWaves may go on by the clock before a wave is beaten.
    GetObject().ForEachBelow<WaveLeaderController>([](WaveLeaderController& wave) { wave.GiveWay(); });
    // Must come before Lead: the leader's callback sets ChangeStage only if it finds this state.
    SetState(State::CreateWaveBoss);
    co_await Lead({Type::boss, {waveBoss}, 2});
}

// Sends one wave for each number below indexWaveToFightBoss. With 5 as the last stage's wave and
// 10 for the boss, waves 6 to 9 are sent, each worth a fifth of the stage.
Routine WaveManager::PlayWaves() {
    const float shareOfStage =
        1 / static_cast<float>(std::max(indexWaveToFightBoss - indexWaveOfLastStage, 1));
    for (;;) {
        while (!IsShipThere()) co_await NextFrame();
        // Levels are set even for the number that ends the loop, so the boss gets those of its own
        // wave.
        SetLevels(++indexWave);
        const bool isOver = indexWave >= indexWaveToFightBoss;
        if (!isOver) SetState(State::CreateWaveMonster);  // between stages the pace doesn't change
        SpeedUp();
        if (isOver) break;
        wavePreventingOverlap = {};  // one that the clock has overtaken holds up nobody
        const Routine wave = Lead({Type::monster, WaveAt(indexWave), 0.5f, shareOfStage});
        const float nextWaveAfter = Run().plan.nextWaveAfter;
        const double latest = nextWaveAfter > 0 ? World::Current().time.now + nextWaveAfter : HUGE_VAL;
        // A wave that has ended turns false, so the next comes at once or when the clock runs out,
        // whichever is first. Without nextWaveAfter the time is infinite and only the end of the
        // wave counts. An overtaken wave plays on under its leader.
        co_await Until([&] { return !wave || World::Current().time.now >= latest; });
    }
}

// The patterns of a wave come together, without a leader or a reward.
Routine WaveManager::PlayWrittenWaves() {
    std::vector<Ref<WaveController>> sent;
    // A reference turns false when its wave is gone, so this asks whether all waves sent from that
    // position on are over.
    const auto areOver = [&sent](size_t from) {
        return std::none_of(sent.begin() + static_cast<ptrdiff_t>(from), sent.end(),
                            [](const auto& wave) { return static_cast<bool>(wave); });
    };
    const std::vector<WaveMonsterInfo> waves = listWaveMonsterInfo;
    for (const WaveMonsterInfo& written : waves) {
        co_await Until([this] { return IsShipThere(); });
        // With indexWave at 5, three written waves get the levels of 5, 6 and 7 and leave it at 8;
        // a boss then raises it to 9.
        SetLevels(indexWave++);  // the first is as strong as the wave before the stage
        SetState(State::CreateWaveMonster);
        AddProgress(1 / static_cast<float>(waves.size()));
        const size_t first = sent.size();
        for (const WavePatternInfo* pattern : written.listWaveMonster) {
            WaveController& wave = WaveController::Create(*pattern, GetObject());
            WaveLeaderController::CountWhenCleared(wave);
            wave.Install(waveHpLevel, waveAttackLevel, 0);
            wave.Run();
            sent.push_back(&wave);
        }
        co_await NextFrame();
        // One such pattern makes the next wave wait for all patterns of this one. Otherwise the
        // next wave follows after a single frame.
        if (std::ranges::any_of(written.listWaveMonster, &WavePatternInfo::waitUntilFinish))
            co_await Until([&] { return areOver(first); });
    }
    // Earlier waves may have been left behind above, so here all of them are awaited before the
    // boss.
    co_await Until([&] { return areOver(0); });
    if (waveBoss) SetLevels(++indexWave);
}

// Changes only waves that are installed afterwards; those on the field keep their levels. A gun
// level below 1 counts as 1.
void WaveManager::SetLevels(int wave) {
    const int gunLevel = std::max(Run().magicChests.gunOfShip.level, 1);
    waveHpLevel = Rules().GetWaveHpLevelInWaveManager(wave, totalTeamPower, gunLevel);
    waveAttackLevel = Rules().GetWaveAttackLevelInWaveManager(wave);
}

void WaveManager::SpeedUp() const {
    TimeScaleManager& timeScale = *Run().timeScaleManager;
    // Computed from the start and not added up, so a repeated call does no harm: with 0.01 per
    // wave, wave 20 gives 1.2. The value is kept even when it may not be applied yet.
    timeScale.currenTimeScale = 1 + Rules().timeScaleIncreasementPerWave * static_cast<float>(indexWave);
    if (CheckLogicGamePlay::CheckIncreaseTimeScaleNow(Run()))
        TimeScaleManager::SetTimeScale(timeScale.currenTimeScale);
}

// Any wave of the stage is better than none.
std::vector<const WavePatternInfo*> WaveManager::WaveAt(int index) const {
    const auto isPlayable = [](const WaveMonsterInfo& info) { return !info.listWaveMonster.empty(); };
    auto found = std::ranges::find(listWaveMonsterInfo, index, &WaveMonsterInfo::indexWave);
    // A number that isn't in the list or has no patterns falls back to the first wave that has
    // some. If there is none, the result is empty, and its leader ends without sending or dropping
    // anything.
    if (found == listWaveMonsterInfo.end() || !isPlayable(*found))
        found = std::ranges::find_if(listWaveMonsterInfo, isPlayable);
    std::vector<const WavePatternInfo*> patterns;
    if (found == listWaveMonsterInfo.end())
        LogError("stage " + std::to_string(indexStage) + " has no waves");
    else
        patterns = found->listWaveMonster;
    // Shuffled before it is cut, so chance decides which patterns remain. Only the copy is
    // changed, not the stage's list.
    Shuffle(patterns);
    const RunPlan& plan = Run().plan;
    if (plan.mode != GamePlayMode::StoryMode || !plan.config.useNewWavePatterns) return patterns;
    const bool isNewcomer = plan.storyProgress < plan.config.stageUnlockMixedWave;
    // The min only lets the list shrink; growing it would add null patterns.
    patterns.resize(std::min<size_t>(patterns.size(), isNewcomer ? 1 : StageWaves::mostPatternsInWave));
    return patterns;
}

// The routine has ended when the wave is over.
Routine WaveManager::Lead(WaveLeaderController::Order order) {
    // Each order gets a leader on an object of its own below the director, where GiveWay and the
    // end of the run find it.
    auto& leader = Object::Create("wave", &GetObject()).Add<WaveLeaderController>();
    return leader.StartRoutine(leader.Play(this, std::move(order)));
}

// One of these beside the others.
Routine WaveManager::LeadOneOf(Type type, const TableRef<MonsterTypeInfo>& waves) {
    const auto patterns = PatternsOf(waves);
    // Without patterns an ended routine is returned, and whoever awaits it goes on.
    return patterns.empty() ? Routine()
                            : Lead({type, {&patterns[DrawBelow(static_cast<int>(patterns.size()))]}});
}

Routine WaveManager::ChangeStage() {
    // Has to be set before PrepareStage, where ChooseWaves copies it.
    weightLimitShiftRate = 0.5f;
    ++indexStage;
    indexWaveOfLastStage = indexWave;
    // With indexWave at 10 and 5 waves to come the boss has number 15. indexStage must be raised
    // before this, or the old stage would be asked.
    indexWaveToFightBoss = indexWave + Rules().GetNumWaveToFightBoss(indexStage);
    co_await Seconds(0.5);
    AudioManager::PlaySound("throughTheCloud");
    co_await Seconds(0.5);
    const Routine prepared = StartRoutine(PrepareStage(false));  // while the clouds close
    // The background is handed the running routine, so it can wait for the stage before it shows
    // it.
    if (const auto& background = Run().backgroundManager)
        co_await background->SetUpChangeBackground(SkyOfStage(), [prepared] { return prepared; });
    // Without a background nothing else has waited for the stage.
    co_await prepared;
    Run().callbackManager.onStageProgress(progress = 0);
    Run().callbackManager.callbackFinishChangeStage();
}

// A stage that comes again has any sky but the last one; a land keeps its own.
BackgroundManager::Style WaveManager::SkyOfStage() {
    using Type = BackgroundManager::TypeBackground;
    const GamePlayMode mode = Run().plan.mode;
    const StageInfo* stage = Rules().GetStage(Stage());
    // Compares stages of the mode and not indexes, since the order may repeat a stage. A repeated
    // stage skips its own sky, except in ElementalLand, and one is drawn instead.
    const bool isNew = indexStage == 0 || Stage() != order.At(indexStage - 1, Rules());
    if (stage && stage->sky && (isNew || mode == GamePlayMode::ElementalLand)) return stage->sky;
    return Run().backgroundManager->Draw(mode == GamePlayMode::SurvivalDodging ? Type::SurvivalDodging
                                         : mode == GamePlayMode::Tutorial      ? Type::Tutorial
                                                                               : Type::Begin);
}

// ---- beside the waves

void WaveManager::CreateWaveMagicChest() { LeadOneOf(Type::magicChest, Rules().wavesMagicChest); }

Routine WaveManager::MonsterTime(float seconds, bool alsoWithBoss) const {
    do {  // at least a frame: who comes again after no time at all must not stop the game
        co_await NextFrame();
        // The number is tested too, because the state still says CreateWaveMonster while the boss
        // waits for an event monster.
        const bool comeMonsters =
            currentState == State::CreateWaveMonster && indexWave < indexWaveToFightBoss;
        const bool isFight = currentState != State::ChangeStage && !Run().isBossDying;
        // Frames that don't count leave the rest as it is: 20 seconds with a pause of 5 in between
        // take 25.
        if (comeMonsters || (alsoWithBoss && isFight)) seconds -= FrameDelta();
    } while (seconds > 0);
}

Routine WaveManager::SummonMagicChests() {
    const RunPlan& plan = Run().plan;
    const Range range =
        plan.isDemoShip ? Range(GameSetting::demoChests) : Rules().GetTimeToSummonWaveMagicChest(Stage());
    const bool alsoWithBoss =
        plan.mode == GamePlayMode::StoryMode || plan.mode == GamePlayMode::TowerOfTrials;
    for (;;) {
        // The team's percentage shortens the wait: 20 seconds less 25 percent are 15. At 100
        // nothing is left, and MonsterTime still takes its one frame. The chest isn't awaited, so
        // the next countdown starts while it flies.
        co_await MonsterTime(range.Draw(Chance()) * (1 - percentDecreaseMagicalChestCountdown / 100),
                             alsoWithBoss);
        CreateWaveMagicChest();
    }
}

Routine WaveManager::SummonMeteors() {
    for (;;) {
        co_await MonsterTime(Chance().Between(3, 5));
        // Awaited, unlike the chests: the next 3 to 5 seconds start when this shower is over.
        co_await LeadOneOf(Type::meteor, Rules().wavesMeteor);
    }
}

std::optional<WaveManager::EventWave> WaveManager::EventWave::Draw(TypeEnemy type,
                                                                   const MonsterTypeInfo& patterns,
                                                                   float percentToSummon, Range timeSummon) {
    const bool comes = percentToSummon >= static_cast<float>(DrawBelow(100));
    const auto valid = patterns.GetValidPatternInfos(StageWaves::UsesNewLevelDesign());
    // A guest needs the luck of the draw, the one type that is supported and at least one valid
    // pattern; otherwise nothing is returned.
    if (!comes || type != TypeEnemy::EventMonster_01 || valid.empty()) return {};
    return EventWave{PickOne(valid), timeSummon.Draw(Chance())};
}

Routine WaveManager::SummonEventMonster(EventWave event) {
    co_await MonsterTime(event.timeSummon);
    // Set only after the waiting time, so that the boss is held up by a guest that is there and
    // not by one to come.
    isFightingWithEventMonster = true;
    co_await Lead({Type::eventMonster, {event.wave}});
    isFightingWithEventMonster = false;
}

}  // namespace game
