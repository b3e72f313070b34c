#pragma once
// Celebrates a new level of the player: the medal with its number, and what the level brings. All of that is
// the player's before the panel is seen, so nothing depends on how it is closed. The menu opens it through
// MainMenuScreenController::ShowLevelUp. Its template is ui/menu/level-up.

#include <vector>

#include "engine/scene/Template.h"
#include "game/shell/popups/IPopupController.h"

namespace engine {
class Animator;
class Button;
class Label;
class ParticleEmitter;
}  // namespace engine

namespace game {

struct WSRewardData;

class LevelUpPanelController final : public IPopupController {
    COMPONENT(LevelUpPanelController, IPopupController)

  public:
    // Gives the player what the present level brings, and ends once that was seen.
    static Routine Show();

    void Init(int newLevel, const std::vector<WSRewardData>& levelUpRewards);
    void OnCreated() override;
    void OnReturned() override;
    bool IsCelebrating() const override { return true; }

  private:
    void OnBackKey() override { OnButtonCloseClicked(); }
    void DidFinishShowAnim();
    void OnButtonCloseClicked();  // who can't wait sees the rest faster

    Ref<Animator> anim;
    Ref<Label> txtIconNewLevel, txtCurrentLevel, txtNewLevel;
    Ref<ParticleEmitter> effectStars;
    Ref<Object> rewardContainer;
    Ref<Button> submit;
    TemplateRef rewardCellPrefab;
    bool isAnimating = false;
};

}  // namespace game
