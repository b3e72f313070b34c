#pragma once
// The harbour, where ships grow: the one that is shown stands on its disc, the others lie along the quay. It
// is the first of three rooms; equipment and pets are the others, with places of their own.
//
//     co_await Go("Ships", {.what = "Tamblet_04"});   this ship
//     co_await Go("Ships", {.squad = 1});             that squad's
//
// The tab "skills", "bonus" or "star" opens one of its views; with "arrives" the ship has just been given to
// the player, who sees it come.

#include <memory>

#include "game/ui/menu/frame/MenuScreen.h"

namespace game {

class SquadSwitchController;
class UIMountDetailMain_Controller;
class UIMountDetailShipListController;
class UIMountDetailStatusSkillListController;
class UIMountDetailStatusStatsController;
class UIMountDetailUpgradeEvolution_Controller;
struct MountDetail;

class UIMountDetail_Controller final : public MenuScreen {
    COMPONENT(UIMountDetail_Controller, MenuScreen)

  public:
    const std::shared_ptr<MountDetail>& Shown() const { return mountDetail; }
    // Coming from the left, -1, or from the right, 1.
    void OnForceSelectShip(const std::shared_ptr<MountDetail>& ship, int towards = 0);

    void OnCreated() override;

  protected:
    void GoTo(const Destination& to) override;
    void Refresh() override;

  private:
    void LeaveViews();  // those within the harbour
    bool IsAtQuay() const;
    void ShowSquad();
    void ShowSkills(const std::string& tab);
    void ShowEvolutionController();
    void OnBtnChangeSquad();
    void OnButtonDemo();

    // ---- what makes a ship better; each tells the player what is missing
    bool Feed();
    void OfferStar();
    void OnClickButtonEvolve();
    Routine Evolve();
    void OnClickButtonSummon();
    Routine Summon();
    void OfferSummon();
    void Welcome(const std::string& product);
    Routine Arrive();
    template <class Skill>
    Routine UpgradeSkill(Skill skill);

    Ref<UIMountDetailMain_Controller> head;
    Ref<UIMountDetailShipListController> quay;
    Ref<UIMountDetailStatusStatsController> stats;
    Ref<UIMountDetailStatusSkillListController> skills;  // these two are views of their own
    Ref<UIMountDetailUpgradeEvolution_Controller> evolution;
    Ref<Button> previous, next, showSkills, showBonus, demo;
    Ref<SquadSwitchController> flags;

    std::shared_ptr<MountDetail> mountDetail;
    int direction = 0;  // in which the last one was changed
    Routine acting;     // one thing at a time
};

}  // namespace game
