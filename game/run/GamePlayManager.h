#pragma once
// The run that is being played. It stands in the scene of the fight; outside one there is none.

#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "game/combat/ShakeController.h"
#include "game/combat/TimeScaleManager.h"
#include "game/enemies/base/EnemyContainerController.h"
#include "game/enemies/base/EnemyRules.h"
#include "game/enemies/monsters/MagicChestContents.h"
#include "game/run/CallbackInGamePlay.h"
#include "game/run/CollectionInfo.h"
#include "game/team/ICharacterController.h"

namespace game {

// Guns of one element hurt more (or less) in this stage of a dungeon.
struct AttackModifier {
    Element element = Element::unknown;
    float percent = 0;
    FIELDS(AttackModifier, element, percent)
};

struct CharactorParameterBonus;
class BossHealthBarController;
class WaveManager;

class GamePlayManager : public Component {
    COMPONENT(GamePlayManager, Component)
  public:
    enum class State { none, buyConsumableItem, play, endgame };
    enum class SubState { none, pause, changeMount };

    static GamePlayManager* Current();  // null outside a run

    State currentState = State::none;
    SubState currentSubState = SubState::none;
    bool isChangingStage = false;  // between two stages nobody shoots
    bool isBossDying = false;      // nor is the ship hurt by what is left of the fight

    CallbackInGamePlay callbackManager;
    CollectionInfo collectionInfo;
    EnemyContainerController enemyContainer;
    EnemyRules enemyRules;
    MagicChestContents magicChests;
    Ref<ShakeController> shakeController;
    Ref<TimeScaleManager> timeScaleManager;
    Ref<ICharacterController> ship;
    Ref<BossHealthBarController> bossHealthBar;
    Ref<WaveManager> waveManager;
    std::shared_ptr<CharactorParameterBonus> shipBonus;
    bool isUsingDoubleScore = false;
    std::vector<AttackModifier> attackModifiers;
    bool hasWon = false;

    bool IsEnding() const { return currentState == State::endgame; }
    void SetUpEndGame(bool isWin);  // the first call ends the run, a later one only changes how

    void OnCreated() override;
};

}  // namespace game
