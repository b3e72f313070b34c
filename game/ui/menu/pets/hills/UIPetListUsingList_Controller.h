#pragma once
// Above the hills: the squad in view as it flies, with the names of its two pets. Each has a seat beside the
// ship; while the player chooses who flies, the seats say what they wait for.

#include <optional>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/Game.h"
#include "game/player/save/Squads.h"

namespace engine {
class Button;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class FormationUiLoader;
class StarsHelper;

// A seat, and who sits there.
class UIPetListUsingListItem_Controller final : public Component {
    COMPONENT(UIPetListUsingListItem_Controller, Component)

  public:
    enum class Side { Left, Right };

    void Show(const std::shared_ptr<PetDetail>& pet);
    void SetCharging(bool isBeingChanged, bool isOffered);

  private:
    Ref<Object> plate, light, home, offer;
    Ref<ImageView> element;
    Ref<Label> textName, textLevel;
    Ref<StarsHelper> stars;
    std::shared_ptr<PetDetail> petDetail;
};

class UIPetListUsingList_Controller final : public Component {
    COMPONENT(UIPetListUsingList_Controller, Component)

  public:
    using Side = UIPetListUsingListItem_Controller::Side;

    Event<Side> tapped;  // a pet, or the empty place for one
    Event<> shipTapped;

    void Show(const SquadMembers& squad);
    const std::shared_ptr<PetDetail>& At(Side side) const;
    // One seat is being changed, or, with none, all are offered to somebody who wants to fly.
    void BeginChange(std::optional<Side> side);
    void StopChange();
    Ref<Object> Seat(Side side) const;  // for who hops there

    void OnCreated() override;

  private:
    Ref<FormationUiLoader> formation;
    Ref<UIPetListUsingListItem_Controller> left, right;
    Ref<Button> leftPet, rightPet;
    SquadMembers squad;
};

}  // namespace game
