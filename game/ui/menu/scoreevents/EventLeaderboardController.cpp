// The page of fireflies, of ships that take turns and of lands of one element.

#include "engine/ui/Button.h"
#include "game/player/net/EventBoards.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/ui/menu/scoreevents/BaseEventLeaderboardController.h"
#include "game/ui/menu/scoreevents/EventLeaderboardTableController.h"
#include "game/ui/menu/scoreevents/EventPrizesController.h"

namespace game {

// Adds two things to the shared page: a view of the prizes, and a stop at the choice of ships for
// events in which ships take turns. Other events begin their flight straight from the tap.
class EventLeaderboardController final : public BaseEventLeaderboardController {
    COMPONENT(EventLeaderboardController, BaseEventLeaderboardController)

  public:
    void OnCreated() override {
        BaseEventLeaderboardController::OnCreated();
        prizes->tapped.Add(this, [this] {
            Enter(eventPrize->GetObject());
            eventPrize->Show(eventData, leaderboardPanel->Standing());
        });
    }

  protected:
    void OnButtonPlayClick() override {
        if (!CanStartGame()) return;
        // The class of the event decides here, not its myType.
        const bool needsShips = dynamic_cast<const InterChangeDungeon*>(eventData.get());
        doing = StartRoutine(needsShips ? ChooseShips() : LoadGamePlay(eventData));
    }

  private:
    Routine ChooseShips() {
        if (!Find(eventData->eventId)) co_return Close();
        EventBoards::Current().SetAside();
        // Makes the table drop its event, so that LoadData below takes it for a new one and
        // doesn't simply show the old rows again.
        leaderboardPanel->Forget();
        co_await MenuScreen::Visit("ui/menu/scoreevents/interchange", {.what = eventData->eventId});
        // Choosing can take long; if the event has ended meanwhile, the page closes too.
        if (!eventData->IsStillActive()) co_return Close();
        leaderboardPanel->LoadData(eventData);
    }

    Ref<EventPrizesController> eventPrize;
};
DESCRIBE(EventLeaderboardController) { AUTHORED(eventPrize); }

}  // namespace game
