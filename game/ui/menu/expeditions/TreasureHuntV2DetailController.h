#pragma once
// The land of the treasure hunt that has come near: the player chooses a pet for each of its places and sends
// them off, sees how they get on, calls them back or hurries them home, and opens what they have found. While
// a team is chosen, those who are at home sit in a basket below. It is part of ui/menu/expeditions/page.

#include "engine/base/Event.h"
#include "engine/base/Hold.h"
#include "engine/scene/Component.h"
#include "game/player/progress/hunt/Hunts.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"

namespace engine {
class Box;
class Button;
class Group;
class ImageView;
class Label;
class RowList;
class Slider;
}  // namespace engine

namespace game {

class ClockTicker;
class CurrencyCostItemUI;
class HuntTeam;
class RewardChips;
class StarsHelper;

class TreasureHuntV2DetailController final : public Component {
    COMPONENT(TreasureHuntV2DetailController, Component)

  public:
    Event<> onChanged;       // whoever shows the other lands looks again
    Event<bool> onChoosing;  // a team, from now on or no more

    // It comes from where it was seen in the sky; null: it is there.
    void Show(int landId, const Object* from = nullptr);
    void Refresh();
    int LandId() const { return landId; }
    bool IsChoosing() const { return isChoosing; }
    void StopChoosing();

    void OnCreated() override;
    void OnDisabled() override;
    void OnFrame() override;

  private:
    using Pet = std::shared_ptr<PetDetail>;

    TreasureHuntV2Data::Land Land() const;
    void ShowState(const TreasureLandV2Data& land);
    void Go();

    // ---- the team
    void Choose(size_t place);
    void OnPlaceTapped(size_t place);
    void OnIdleDroneSelection(const Pet& pet, const Object& card);
    void OnAutoFillClicked();
    bool VerifyHuntingCondition() const;
    std::vector<Pet> IdleDrones(const HuntRequirementData* wish) const;
    void RefreshTeam();

    // ---- the hunt
    Routine Start();
    Routine Stop();
    Routine FinishNow();
    Routine Claim();
    void Welcome(const HuntResult& home, int location);

    void Tell();

    Ref<Box> face;
    Ref<Group> faceGroup;
    Ref<ImageView> picture;
    Ref<Label> name, textGo;
    Ref<StarsHelper> stars;
    Ref<HuntTeam> team;
    Ref<Object> treasure, hunting, drawer, price, nobody;
    Ref<ClockTicker> timeLeft;
    Ref<Slider> progress;
    Ref<RewardChips> rewards;
    Ref<CurrencyCostItemUI> cost;
    Ref<Button> go, stop, fill, leave;
    Ref<RowList> pets;

    Hold backKey;  // while somebody is chosen
    int landId = -1;
    std::vector<Pet> chosen;  // by their places; null where there is nobody yet
    std::vector<Pet> idle;    // who could go to the place that is pointed at
    size_t pointer = 0;
    bool isChoosing = false;
    bool isTold = false;  // to those who count that somebody looked at it
    Routine doing;
};

}  // namespace game
