#pragma once
// The run that is being played. It stands in the scene of the fight; outside one there is none.

#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "game/combat/ShakeController.h"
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

class GamePlayManager : public Component {
    COMPONENT(GamePlayManager, Component)
  public:
    static GamePlayManager* Current();  // null outside a run

    CallbackInGamePlay callbackManager;
    CollectionInfo collectionInfo;
    EnemyContainerController enemyContainer;
    EnemyRules enemyRules;
    MagicChestContents magicChests;
    Ref<ShakeController> shakeController;
    Ref<ICharacterController> ship;
    std::shared_ptr<CharactorParameterBonus> shipBonus;
    bool isUsingDoubleScore = false;
    bool isEnding = false;
    bool isChangingStage = false;  // between two stages nobody shoots
    std::vector<AttackModifier> attackModifiers;

    void OnCreated() override;
};

}  // namespace game
