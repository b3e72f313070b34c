#pragma once
// The run that is being played. It stands in the scene of the fight; outside one there is none.

#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "game/combat/ShakeController.h"
#include "game/combat/TimeScaleManager.h"
#include "game/combat/items/ItemContainerController.h"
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
struct GamePlayModeInfo;
class BackgroundManager;
class BossHealthBarController;
class IMountController;
class PlayerManager;
class ReviveOffer;
class WaveManager;

class GamePlayManager : public Component {
    COMPONENT(GamePlayManager, Component)
  public:
    enum class State { none, buyConsumableItem, play, endgame };
    enum class SubState { none, pause, changeMount };

    static GamePlayManager* Current();  // null outside a run

    std::shared_ptr<const GamePlayModeInfo> rules;  // none: the usual ones
    State currentState = State::none;
    SubState currentSubState = SubState::none;
    bool isChangingStage = false;  // between two stages nobody shoots
    bool isBossDying = false;      // nor is the ship hurt by what is left of the fight

    CallbackInGamePlay callbackManager;
    CollectionInfo collectionInfo;
    EnemyContainerController enemyContainer;
    EnemyRules enemyRules;
    MagicChestContents magicChests;
    ItemContainerController itemGoldContainer, powerUpContainer, itemContainer;
    float goldGravity = 0;  // of all coins
    Ref<ShakeController> shakeController;
    Ref<TimeScaleManager> timeScaleManager;
    Ref<BossHealthBarController> bossHealthBar;
    Ref<WaveManager> waveManager;
    Ref<BackgroundManager> backgroundManager;
    Ref<PlayerManager> playerManager;
    Ref<ReviveOffer> reviveOffer;    // none: nobody can go on
    Ref<ICharacterController> ship;  // in play
    std::shared_ptr<CharactorParameterBonus> shipBonus;
    std::vector<AttackModifier> attackModifiers;
    std::vector<float> starChallenge;  // of a dungeon stage: with such a score even a lost run counts as won
    bool letsMrDovraHelpToRevive = false;  // a new player's last ship comes back
    bool keepCharactorAlive = false;       // hits cost nothing, while somebody learns to fly
    bool hasWon = false;

    const GamePlayModeInfo& Rules() const;
    IMountController* Ship() const;  // null before there is one
    bool IsUsingDoubleScore() const;
    bool IsWonByScore() const;
    bool IsEnding() const { return currentState == State::endgame; }
    void SetUpEndGame(bool isWin);  // the first call ends the run, a later one only changes how

    void OnCreated() override;
};

}  // namespace game
