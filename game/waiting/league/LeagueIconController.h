#pragma once
// A league with its crest, its name and what it takes to be in it. Its template is
// waiting/league/league-icon.

#include <string>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class ImageView;
class Label;
struct Picture;
}  // namespace engine

namespace game {

class LeagueIconController final : public Component {
    COMPONENT(LeagueIconController, Component)

  public:
    void SetData(const std::string& name, const Picture* icon, int trophy);
    void SetEnabled(bool isCurrentLeague);  // another one waits in the dusk

  private:
    Ref<Label> txtName, txtTrophy;
    Ref<ImageView> imgLeague;
};

}  // namespace game
