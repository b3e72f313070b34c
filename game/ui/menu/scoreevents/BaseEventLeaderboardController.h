#pragma once
// The page of a score event: its land, how long it is open, the keys to it, its board, and the button that
// begins a flight. Fireflies, ships that take turns and lands of one element share it; the tour of the sky
// adds its team and its days. Each is told by the id of its event; their templates begin with
// ui/menu/scoreevents/page.

#include <memory>
#include <string>

#include "game/core/GameSetting.h"
#include "game/fight/run/RunPlan.h"
#include "game/ui/menu/frame/MenuScreen.h"

namespace engine {
class Button;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class ClockTicker;
class EventLeaderboardTableController;
struct DungeonEventData;

class BaseEventLeaderboardController : public MenuScreen {
    COMPONENT(BaseEventLeaderboardController, MenuScreen)

  public:
    static Routine Visit(const DungeonEventData& event);                        // the page of its kind
    static std::shared_ptr<DungeonEventData> Find(const std::string& eventId);  // null when it is gone

    // Begins a flight in this event once a service agrees to it; the player comes back to its page.
    static Routine LoadGamePlay(std::shared_ptr<DungeonEventData> event,
                                std::function<void(RunPlan&)> change = {});

    void OnCreated() override;

  protected:
    void GoTo(const Destination& to) override;
    void Refresh() override;

    // Says what is missing: time, a key, or stamina.
    bool CanStartGame();
    virtual void OnButtonPlayClick() = 0;

    std::shared_ptr<DungeonEventData> eventData;
    Ref<EventLeaderboardTableController> leaderboardPanel;
    Ref<Button> play, prizes;
    Routine doing;  // a tap that is being handled

  private:
    Routine StartCountDownEnergy();

    Ref<Label> txtTitle, txtDescription, txtTimeLeft, txtEnergy, txtEnergyCountdown, txtEnergyCost;
    Ref<ClockTicker> clock;
    Ref<ImageView> land;  // none: something else stands there
    Routine counting;
};

}  // namespace game
