#pragma once
// A live event that has landed: what it is called, what is different, and how long it stays. Events that one
// can do something in derive from it. Its template is ui/menu/events/detail; each event names its own in
// assets/tables/progress/events.json.

#include <memory>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class ImageView;
class Label;
}  // namespace engine

namespace game {

class ClockTicker;
struct IEventData;

class EventDetailController : public Component {
    COMPONENT(EventDetailController, Component)

  public:
    Event<> over;  // its last moment has come while somebody looks at it

    virtual void InitData(std::shared_ptr<IEventData> event);
    virtual void Refresh() {}  // what the player has changed by now

    void OnCreated() override;

  protected:
    template <class Record>
    Record& Data() const {
        return dynamic_cast<Record&>(*eventData);
    }

    std::shared_ptr<IEventData> eventData;

  private:
    Ref<Label> txtEventName, txtDescription, txtStartOn, txtEndOn;
    Ref<ClockTicker> timeLeft;
    Ref<ImageView> envelope;
    // Of those that are only told about.
    std::vector<Ref<ImageView>> emblems;
};

}  // namespace game
