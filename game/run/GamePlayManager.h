#pragma once
// The run that is being played. It stands in the scene of the fight; outside one there is none.

#include <vector>

#include "engine/scene/Component.h"
#include "game/enemies/base/EnemyContainerController.h"
#include "game/run/CallbackInGamePlay.h"
#include "game/run/CollectionInfo.h"
#include "game/team/Element.h"

namespace game {

// Guns of one element hurt more (or less) in this stage of a dungeon.
struct AttackModifier {
    Element element = Element::unknown;
    float percent = 0;
    FIELDS(AttackModifier, element, percent)
};

class GamePlayManager : public Component {
    COMPONENT(GamePlayManager, Component)
  public:
    static GamePlayManager* Current();  // null outside a run

    CallbackInGamePlay callbackManager;
    CollectionInfo collectionInfo;
    EnemyContainerController enemyContainer;
    Ref<ICharacterController> ship;
    bool isEnding = false;
    bool isChangingStage = false;  // between two stages nobody shoots
    std::vector<AttackModifier> attackModifiers;

    void OnCreated() override;
};

}  // namespace game
