#pragma once
// The lesson of a new player's very first run. It is a story of small steps, in the order that the scene
// says: the ship comes in, a finger learns to steer it, waves bring one new thing each, two friends join, and
// a boss shows what the special skill is for. Nobody can lose here. The run that teaches
// (GameplayTutorialManager) begins it, and goes home after its last step.

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/catalogue/waves/WavePattern.h"
#include "game/shell/dialogues/DialogueList.h"

namespace game {

class CompanionLesson;
class GamePlayManager;
class SkillLesson;
struct ItemContainerController;

class GamePlayTutorialController final : public Component {
    COMPONENT(GamePlayTutorialController, Component)
  public:
    enum class TutorialStep {
        None,
        TurnOnTheLight,
        PlayerEnter,
        Dialogue_1,
        BuyConsumableItem,
        ShowHandGuideAndStartMove,
        Dialogue_2,
        PlayerShoot,
        CreateWaveDropTeamLevelUp1,
        CreateWaveDropTeamLevelUp2,
        Dialogue_3,
        CreateWaveBeforeSummonPet,
        SummonPet,
        CreateWaveAfterSummonPet,
        CreateWaveDropSuperShot,
        CreateWaveMagicChest,
        Dialogue_5,
        LetPlayerCollectEgg,
        CreateSecondWaveMonster,
        CreateWaveBoss,
        ActiveButtonSkill,
        Dialogue_4,
        LetPlayerPressButtonSkill,
        DestroyBossAfterSkillPressed,
        Dialogue_6,
        EndGame,
    };
    MEMBER_ENUM_NAMES(TutorialStep, None, TurnOnTheLight, PlayerEnter, Dialogue_1, BuyConsumableItem,
                      ShowHandGuideAndStartMove, Dialogue_2, PlayerShoot, CreateWaveDropTeamLevelUp1,
                      CreateWaveDropTeamLevelUp2, Dialogue_3, CreateWaveBeforeSummonPet, SummonPet,
                      CreateWaveAfterSummonPet, CreateWaveDropSuperShot, CreateWaveMagicChest, Dialogue_5,
                      LetPlayerCollectEgg, CreateSecondWaveMonster, CreateWaveBoss, ActiveButtonSkill,
                      Dialogue_4, LetPlayerPressButtonSkill, DestroyBossAfterSkillPressed, Dialogue_6,
                      EndGame)

    std::vector<TutorialStep> listTutorialStep;
    TutorialStep currentStep = TutorialStep::None;

    Routine StartPlay();
    Tween TurnOffTheLight() const;                      // when all is over
    std::vector<const WavePatternInfo*> Waves() const;  // all that will come

    // Until the ship flies, whatever has just happened to it.
    static Routine ShipFlies();
    static bool IsShipFlying();

    void OnCreated() override;

  private:
    using WaveList = TableRef<MonsterTypeInfo>;
    using Words = TableRef<DialogueList>;

    Routine Play(TutorialStep step);

    Routine TurnOnTheLight();
    static Routine PlayerEnter();
    static Routine Speak(Words words, bool stopTime = false);
    static Routine Mention(Words words);
    Routine ShowHandGuideAndStartMove();
    static Routine PlayerShoot();

    Routine SendEach(WaveList waves);
    Spawned<Component> Send(const WavePatternInfo& pattern);
    Routine CreateSecondWaveMonster();
    TemplateRef ContentsOfChest() const;
    static Routine TakeWhatWaits(ItemContainerController GamePlayManager::* items);
    Routine LetPlayerCollectEgg();
    static Routine EndGame();

    Words dialogue_1, dialogue_2, dialogue_3, dialogue_5, dialogue_6;
    WaveList listFirstWaveMonster, listSecondWaveMonster, listWaveBeforeSummonPet, listWaveAfterSummonPet,
        listWaveDropSuperItem, waveMonsterMagicChest, waveMonsterFinal;
    TemplateRef superItem, egg;
    Ref<Object> imgShadowCanvas;  // darkness over everything
    Ref<CompanionLesson> companions;
    Ref<SkillLesson> skill;
};

}  // namespace game
