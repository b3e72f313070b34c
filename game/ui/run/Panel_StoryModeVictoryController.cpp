// Praises who has won, while the ship leaves: the ribbon comes in, then one star after the other, with what
// earned it. A stage of a ship's dungeon has stars. On a map of the story these tell how hard it was, so what
// was done well there has signs of its own.

#include <cmath>
#include <vector>

#include "engine/base/Texts.h"
#include "engine/motion/Looks.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/maps/DOShipDungeonV2Info.h"
#include "game/core/AudioManager.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/end/VictoryPanel.h"
#include "game/ui/cards/squads/StarsHelper.h"

namespace game {

class Panel_StoryModeVictoryController final : public VictoryPanel {
    COMPONENT(Panel_StoryModeVictoryController, VictoryPanel)

  public:
    void OnCreated() override {
        GetObject().SetActive(false);
        if (GamePlayManager* run = GamePlayManager::Current()) run->panelVictory = this;
    }
    void Show(std::vector<bool> earned) override { StartRoutine(DoActionShow(std::move(earned))); }

  private:
    Routine DoActionShow(std::vector<bool> earned);
    Routine ShowStars(std::vector<bool> earned);
    static std::string Goal(size_t star);

    Ref<Group> view;
    Ref<Object> title, panelStar;
    std::vector<Ref<Object>> goals;  // each a star and what earns it
};
DESCRIBE(Panel_StoryModeVictoryController) { AUTHORED(view, title, panelStar, goals); }

std::string Panel_StoryModeVictoryController::Goal(size_t star) {
    static constexpr const char* ofMap[] = {"Result/StarCleared", "Result/StarUnhurt", "Result/StarAllFoes"};
    const RunPlan& plan = GamePlayManager::Current()->plan;
    if (star >= plan.starChallenge.size()) return Texts::Of(ofMap[star]);
    const auto* stage = static_cast<const DOShipDungeonV2StageDetail*>(plan.mapInfo);  // who else has these
    return Texts::Fill(
        "Result/StarPays", std::llround(plan.starChallenge[star]),
        stage && star < stage->rewardQuantityByStar.size() ? stage->rewardQuantityByStar[star] : 1);
}

Routine Panel_StoryModeVictoryController::DoActionShow(std::vector<bool> earned) {
    view->opacity = 1;
    title->SetLocalScale(0);
    panelStar->SetLocalScale(0);
    AudioManager::PlaySound("sfxVictory");
    co_await Seconds(0.5);
    ScaleTo(*title, 1, 0.5f).Ease(Ease::OutBack);
    if (earned.empty())
        co_await Seconds(4);
    else
        co_await ShowStars(std::move(earned));
    co_await FadeTo(*view, 0, 0.3f);
    GetObject().SetActive(false);  // the run goes on to its end
}

Routine Panel_StoryModeVictoryController::ShowStars(std::vector<bool> earned) {
    earned.resize(goals.size());
    static constexpr const char* signsOfMap[] = {"icons/trophy", "items/heart", "icons/boss"};
    const bool isMap = GamePlayManager::Current()->plan.starChallenge.empty();
    for (size_t i = 0; i < goals.size(); ++i) {
        Star& star = *goals[i]->FindBelow<Star>();
        star.Active(false);
        for (Object* layer : {&star.GetObject(), star.GetObject().FindChild("lit")})
            layer->Get<ImageView>().Show(isMap ? signsOfMap[i] : "items/star");
        goals[i]->FindBelow<Label>()->SetText(Goal(i));
    }
    co_await Seconds(0.1);
    ScaleTo(*panelStar, 1, 0.4f).Ease(Ease::OutBack);
    co_await Seconds(1);
    for (size_t i = 0; i < goals.size(); ++i) {
        AudioManager::PlaySound(earned[i] ? "sfxStarSuccess" : "sfxStarFailed");
        Star& star = *goals[i]->FindBelow<Star>();
        star.Active(earned[i]);
        earned[i] ? star.RunMoveInAnim() : (void)PunchScale(*goals[i], {-0.08f, -0.08f}, 0.3f, 2);
        co_await Seconds(i + 1 < goals.size() ? 0.5 : 2);
    }
}

}  // namespace game
