#pragma once
// The director of a run. Before each stage it decides what will come and has it made; then wave follows wave,
// each a little stronger and the game a little faster, until the boss has been beaten and the next stage
// begins behind the clouds. Chests, meteors and monsters of events come beside them.

#include <set>
#include <vector>

#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/fight/combat/sky/BackgroundManager.h"
#include "game/fight/run/waves/StageOrder.h"
#include "game/fight/run/waves/StageWaves.h"
#include "game/fight/run/waves/WaveLeaderController.h"

namespace game {

class WaveController;

class WaveManager : public Component {
    COMPONENT(WaveManager, Component)
  public:
    enum class State { None, CreateWaveMonster, CreateWaveBoss, CreateWaveDialogue, ChangeStage };

    float percentDecreaseMagicalChestCountdown = 0, percentValueDropEggEarly = 0;  // said by the team
    struct EventWave {
        const WavePatternInfo* wave = nullptr;
        float timeSummon = 0;  // seconds of play with monsters

        // Whether a special enemy of an event comes into this run; so far only the event monster can.
        static std::optional<EventWave> Draw(TypeEnemy type, const MonsterTypeInfo& patterns,
                                             float percentToSummon, Range timeSummon);
    };
    std::vector<EventWave> eventWaves;

    BackgroundManager::Style SkyOfStage();
    // Makes the first stage ready; the run waits for it, and starts the waves when its ship has come.
    virtual Routine Install();
    void CreateWaves();
    void EndStage() { fight.Stop(); }  // at once, whatever still flies: for modes with a clock
    void CreateWaveMagicChest();

    // ---- for everybody in the run
    int indexWave = 0, indexStage = 0;  // waves count on from stage to stage
    int indexWaveToFightBoss = 1;       // with this one the boss comes, or the stage ends
    int waveHpLevel = 1, waveAttackLevel = 1;
    float totalTeamPower = 0;  // of the player, which monsters grow with
    State CurrentState() const { return currentState; }
    // The last boss of the run falls, or is gone: only its end is to come, and nobody can lose it any more.
    static bool IsMapBeaten();

    // ---- for its waves
    Ref<WaveController> wavePreventingOverlap;
    bool IsShipThere() const;
    void AddProgress(float shareOfStage);
    void SetState(State to);

    void OnCreated() override;

  protected:
    static const GamePlayModeInfo& Rules();
    void SetLevels(int wave);

  private:
    int Stage() { return order.At(indexStage, Rules()); }  // of the mode
    Routine PrepareStage(bool isStartGame);
    void ChooseWaves();
    void DrawEggChest();
    void PrepareReward();

    Routine PlayStages();
    Routine PlayStage();
    Routine PlayWaves();
    Routine PlayWrittenWaves();
    Routine ChangeStage();
    void SpeedUp() const;
    std::vector<const WavePatternInfo*> WaveAt(int index) const;
    using Type = WaveLeaderController::TypePattern;
    Routine Lead(WaveLeaderController::Order order);
    Routine LeadOneOf(Type type, const TableRef<MonsterTypeInfo>& waves);

    // Side waves; their time only counts while monsters come.
    Routine MonsterTime(float seconds, bool alsoWithBoss = false) const;
    Routine SummonMagicChests();
    Routine SummonMeteors();
    Routine SummonEventMonster(EventWave event);

    State currentState = State::None;
    int indexWaveOfLastStage = 0;
    StageOrder order;
    float weightLimitShiftRate = 1;  // after a stage its waves begin smaller
    float progress = 0;
    std::vector<WaveMonsterInfo> listWaveMonsterInfo;
    bool isStageWritten = false;
    int stageOfMission = 0;
    const WavePatternInfo* waveBoss = nullptr;
    std::set<const Template*> monstersMet;
    Routine fight, magicChests;
    bool isFightingWithEventMonster = false;
};

}  // namespace game
