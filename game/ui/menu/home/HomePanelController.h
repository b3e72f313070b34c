#pragma once
// Home, the page that players see most: their squads above the island in the evening light, their nests, the
// ways to all that waits for them, and battle as the one thing that calls. Whoever changed something that can
// be seen here says so.
//
//     if (auto* home = HomePanelController::Instance()) home->InitTeamInfo();

#include "engine/scene/Template.h"
#include "game/player/net/replies/WSHomeScreenResponse.h"
#include "game/ui/menu/battle/BattleController.h"
#include "game/ui/menu/frame/MenuPage.h"

namespace engine {
class Label;
}

namespace game {

class EggSlots;
class FormationUiLoader;
class RewardCellController;
class StarsHelper;

class HomePanelController final : public MenuPage {
    COMPONENT(HomePanelController, MenuPage)

  public:
    static HomePanelController* Instance();  // null outside the menu

    WSHomeScreenResponse homeScreenResponse;  // as the menu has last heard; empty before
    bool HasAppeared() const { return hasAppeared; }

    // ---- to be called after a change
    void InitTeamInfo();  // of ships, pets, or who flies with whom
    void SetEggsData();
    void CalculateNotificationBadge();  // also shows the ways that have opened, and hides the others
    Notices CountNotices() override;

    // Ends when the player is back.
    Routine Battle(BattleController::Tab tab, std::optional<BattleController::Errand> errand = {});
    void OnButtonStoryModeClicked();
    Ref<BattleController> battleController;

    // The page makes room for what lies over it, and comes back.
    void HideScreenElements();
    void ShowScreenElement();

    void OnCreated() override;
    void OnDisabled() override;
    void PanelWillAppear() override;

  protected:
    void Refresh() override;

  private:
    void CountSoon();
    Routine CountInNextFrame();
    void ShowHiddenButtons();
    Routine FlyAlong();
    void ShowNextBattle();
    void ShowPerks();

    Ref<Animator> anim;
    Ref<Object> content;
    std::vector<Ref<FormationUiLoader>> squads;
    Ref<Label> textName, textMap, textCost;
    Ref<StarsHelper> stars;
    Ref<EggSlots> eggs;
    Ref<Button> btnStoryMode, btnMore;
    TemplateRef hiddenButtons;  // the panel with the ways that have no place on the page
    std::vector<Ref<RewardCellController>> perks;
    Routine counting;
    bool hasAppeared = false;
};

}  // namespace game
