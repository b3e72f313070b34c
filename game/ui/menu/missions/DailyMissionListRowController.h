#pragma once
// A board on a signpost: what is to be done, how far it is, what it brings, and the way to where it can be
// done. What is done glows in warm wood and can be taken. Or a sign that names what is below it, or a board
// that is still closed. Its template is ui/menu/missions/board.

#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Box;
class Button;
class Group;
class ImageView;
class Label;
class Slider;
}  // namespace engine

namespace game {

class ClockTicker;
class RewardChip;
struct MissionBoard;
struct MissionRewardInfo;

class DailyMissionListRowController final : public Component {
    COMPONENT(DailyMissionListRowController, Component)

  public:
    Event<> onGoClicked, onClaimClicked, onDetailPanelClicked;

    void SetData(const MissionBoard& mission);
    void ShowSign(const std::string& text, DateTime until);  // never: nothing is counted down to
    // Until that moment, when there is one.
    void ShowClosed(const std::string& text, DateTime opens, const std::vector<MissionRewardInfo>& rewards);
    void ShowWords(const std::string& text, bool leadsOn);

    Routine Leave();           // once it was taken
    Vec2 RewardPlace() const;  // in the world

    void OnCreated() override;

  private:
    void ShowBoard(const char* picture, const std::string& text);
    void SetHeight(float ofWords) const;
    void PlaceRewards(float fromMiddle) const;
    void ShowRewards(const std::vector<MissionRewardInfo>& brought);

    Ref<Object> board, sign, bar, done, lock;
    Ref<Group> face;
    Ref<ImageView> plank, missionIcon;
    Ref<Label> textDescription, txtProgress, textSign;
    Ref<Slider> sliderProgress;
    Ref<ClockTicker> until, opens;
    Ref<Button> details, buttonGo, buttonClaim;
    Ref<Box> rewardContainer;
    std::vector<Ref<RewardChip>> rewards;  // so many are shown at most
};

}  // namespace game
