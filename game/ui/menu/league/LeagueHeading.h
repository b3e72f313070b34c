#pragma once
// Which league the player is in, which one comes next, and how far it is: their ship flies along the lamps
// from one crest to the other.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Box;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class LeagueHeading final : public Component {
    COMPONENT(LeagueHeading, Component)

  public:
    void Show(int best);  // the best score of the week

  private:
    Ref<ImageView> imgLeague, imgNextLeague, lamps, ship;
    Ref<Label> txtLeague, txtNextLeague, txtNextLeagueScore;
    Ref<Box> way;  // that the ship flies
};

}  // namespace game
