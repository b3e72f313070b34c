#pragma once
// The score of a run counts up: below it the player's best one comes in, or a ribbon that says there is a new
// one.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Label;
}

namespace game {

class PanelResultInfo_EndlessMode final : public Component {
    COMPONENT(PanelResultInfo_EndlessMode, Component)

  public:
    // The bonus is what team and equipment added; it is in the score.
    void Install(int score, int highScore, bool isNewBest, int bonusScore);
    Routine Show();

  private:
    void ShowScore(int counted) const;

    Ref<Label> textScore, textHighScore;
    Ref<Object> imgTextNew;
    int targetScore = 0, bonusScore = 0;
    bool hasNewBest = false;
};

}  // namespace game
