#pragma once
// A ticket that opens one of the rows beside the road of a season: its price, and a sign that tells more
// about it. Who has it sees that. Its template is ui/menu/season/ticket.

#include "engine/scene/Component.h"
#include "game/player/progress/missions/SeasonRewards.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class SeasonTicket final : public Component {
    COMPONENT(SeasonTicket, Component)

  public:
    void Refresh();
    void OnCreated() override;

  private:
    SEASON_PASS_TYPE pass = SEASON_PASS_TYPE::PREMIUM;
    Ref<Button> buy, info;
    Ref<Label> price;
    Ref<Object> lock, purchased;
};

}  // namespace game
