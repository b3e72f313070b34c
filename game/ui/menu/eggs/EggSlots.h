#pragma once
// The four nests of the home screen, and what can be done with the eggs in them. The page places their
// template, ui/menu/eggs/slots; they follow the save by themselves.

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/EggStoreData.h"
#include "game/shell/popups/IPopupController.h"

namespace game {

class EggController;

class EggSlots final : public Component {
    COMPONENT(EggSlots, Component)

  public:
    Event<> onChanged;  // an egg began, hatched or left: for whoever counts what waits for the player

    void SetEggsData();

    void OnCreated() override;
    void OnEnabled() override;

  private:
    void ShowDetail(int nest);
    void AskForRemoval(int nest);
    void Begin(Routine routine);
    void Changed();
    void PointAtFirstEgg();

    // ---- what can be done with an egg
    Routine Hatch(int nest);
    using OpenOperation = Request<EggResult> (EggStoreData::*)(int nest);
    Routine Open(int nest, OpenOperation open);
    void OpenHatched(int nest);
    void OpenNow(int nest);
    Routine Remove(int nest, EggRemoveType type);

    std::vector<Ref<EggController>> nests;
    Spawned<IPopupController> popup;  // about one of the eggs
    Routine doing;                    // one thing at a time
};

}  // namespace game
