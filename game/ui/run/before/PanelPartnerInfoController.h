#pragma once
// Somebody in the list of those who may help on a flight: the ship, its level and stars, and a name. Who has
// helped already is grey and can't be chosen. Its template is ui/run/partner.

#include <memory>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class PanelListPartnerController;
class TeamCard;
struct PartnerInfo;

class PanelPartnerInfoController final : public Component {
    COMPONENT(PanelPartnerInfoController, Component)

  public:
    void Init(PanelListPartnerController& ofList, std::shared_ptr<PartnerInfo> partner);
    void SetSelected(bool on);

  private:
    Ref<Button> myButton;
    Ref<Label> txtName;
    Ref<TeamCard> card;
    Ref<Object> imgSelected, pointer;
};

}  // namespace game
