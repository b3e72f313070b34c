#pragma once
// Lets a new player choose the ship to begin with, from a few that wait along the quay: the one that was
// tapped rises, and says who it is. It only asks; whoever registers the player gives the ship.
//
//     const MountType first = co_await ChooseTamblet_Controller::Choose();

#include <vector>

#include "engine/base/Request.h"
#include "engine/scene/Component.h"
#include "game/core/Kinds.h"

namespace engine {
class Box;
class Button;
class Label;
}  // namespace engine

namespace game {

class ChooseTamblet_Controller final : public Component {
    COMPONENT(ChooseTamblet_Controller, Component)

  public:
    static Request<MountType> Choose();

    void FocusTamblet(size_t index);
    void OnClickButtonSubmit();

    void OnCreated() override;

  private:
    struct Offer {
        MountType mountType{};
        Ref<Box> seat;  // one of the places along the quay, with a ModelLook
        FIELDS(Offer, mountType, seat)
    };
    void Fly(const Offer& offer) const;
    void Land(const Offer& offer) const;

    std::vector<Offer> offers;
    Ref<Label> textName, textInformation;
    Ref<Button> buttonSubmit;

    Answer<MountType> answer;
    int selected = -1;
};

}  // namespace game
