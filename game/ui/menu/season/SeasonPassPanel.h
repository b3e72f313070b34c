#pragma once
// The season: a road of lanterns with a reward at each stop, and the missions whose points lead along it.
// Until the story has come far enough, it says what is missing. Its template is ui/menu/season/page.

#include "game/player/progress/missions/SeasonRewards.h"
#include "game/ui/menu/frame/MenuPage.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class ClockTicker;
class LevelBattlePassBarController;
class ModelLook;
class RewardChip;
class SeasonPassMissionController;
class SeasonRoad;
class SeasonTicket;
class ViewTabs;

class SeasonPassPanel final : public MenuPage {
    COMPONENT(SeasonPassPanel, MenuPage)

  public:
    void GoTo(const Destination& to) override;
    Notices CountNotices() override;

    void OnCreated() override;
    void OnEnabled() override;
    void PanelDidAppear() override;

  protected:
    void Refresh() override;

  private:
    void AnnounceSeason();
    void ShowTitle();
    void ShowTaking();
    void ShowCompanions();
    void OnTabChanged();
    void OnPurchaseSuccess(const std::string& product);
    Routine Welcome(SEASON_PASS_TYPE pass);
    void OnSeasonInformationClicked();
    void OnPointBuyOpenClicked();
    void OnCollect(const SeasonReward& reward);
    void TakeAll();
    Routine Take(std::vector<SeasonReward> rewards);
    void ChooseShip(const std::vector<SeasonReward>& hearts);
    void ScrollToCurrentRewardsStep(bool animated);
    void RefreshSoon();
    Routine RefreshInNextFrame();

    Ref<Object> open, lockedBattlePassPnl;
    Ref<Label> txtLockedBattlePassPnl;
    Ref<Button> goStory, goMissions;

    Ref<Label> textBattlePassSeason, textBattlePassName;
    Ref<Button> information, buyPoints, take;
    Ref<ClockTicker> timeEnd;
    Ref<LevelBattlePassBarController> horizontalProgressBar;
    Ref<ViewTabs> tabs;
    Ref<SeasonRoad> road;
    Ref<SeasonPassMissionController> missionController;
    std::vector<Ref<SeasonTicket>> tickets;
    Ref<ModelLook> ship, leftPet, rightPet;
    Ref<Label> textTake;
    std::vector<Ref<RewardChip>> taking;  // what can be taken, as far as there is room
    Routine refreshing;
    int shownSeason = 0;
};

}  // namespace game
