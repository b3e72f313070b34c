#pragma once
// What the best of an event win, with the prize that the player would get now in view. Pages of events have
// it as a view; its template is ui/menu/scoreevents/prizes.

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/catalogue/progress/EventPrizes.h"
#include "game/player/net/EventBoards.h"

namespace engine {
class Label;
class RowList;
}  // namespace engine

namespace game {

class EventPrizesController final : public Component {
    COMPONENT(EventPrizesController, Component)

  public:
    void Show(std::shared_ptr<const DungeonEventData> event, const EventStanding& standing);
    void ShowPrizesOfDay(const EventStanding& standing);  // those of the tour of the sky

    void OnCreated() override;

  private:
    Routine LoadDungeonEventPrize();
    void RefreshData();

    Ref<Label> txtTitle;
    Ref<RowList> rows;
    Ref<Object> nothing;
    std::shared_ptr<const DungeonEventData> eventData;  // none: the prizes of a day
    std::string eventId;                                // whose prizes these are
    std::vector<DungeonEventPrize> prizes;
    EventStanding player;
    int currentPrize = -1;  // that the player would win; -1: none
    Routine loading;
};

}  // namespace game
