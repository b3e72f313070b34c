#pragma once
// The player has reached a higher league: up they fly through the clouds, crest after crest, to the one that
// the week's best score is worth. A tap skips ahead. It follows the result of an endless run; its template is
// ui/menu/league/league-up, and the clips ui/league-up tell the story.

#include <vector>

#include "game/catalogue/progress/League.h"
#include "game/shell/popups/IPopupController.h"

namespace engine {
class Animator;
class Button;
class ImageView;
class Label;
class ParticleEmitter;
}  // namespace engine

namespace game {

class FormationUiLoader;
class RewardCellController;

class EndlessModeLeagueUpPanelController final : public IPopupController {
    COMPONENT(EndlessModeLeagueUpPanelController, IPopupController)

  public:
    static Routine ShowIfDue();  // until it is closed; none when the player has not risen

    void Init(LeagueV2 before, LeagueV2 reached);
    void OnButtonNextClicked();

    void OnCreated() override;

  private:
    void OnBackKey() override { OnButtonNextClicked(); }
    Routine Climb();
    void Transform();  // told by the clip when the old crest is out of sight
    void Refresh();
    void Congratulate();

    LeagueV2 shown{}, goal{};
    Ref<Animator> animator;
    Ref<Label> textLeagueRank;
    Ref<ImageView> imageLeagueIcon, crestBelow;
    std::vector<Ref<RewardCellController>> listRewardPanelController;
    Ref<FormationUiLoader> squad;
    Ref<ParticleEmitter> petals;
    Ref<Button> everywhere, next;
    Routine climbing;
};

}  // namespace game
