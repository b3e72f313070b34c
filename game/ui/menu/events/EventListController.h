#pragma once
// The live events: each is a balloon, and the one that the player looks at has landed. A tap on another lets
// that come down in its place. Its template is ui/menu/events/events.
//
//     co_await Go("Events", {.what = "MetaEvent_04"});

#include <memory>
#include <vector>

#include "game/ui/menu/frame/MenuScreen.h"

namespace engine {
class RowList;
}

namespace game {

class EventDetailController;
struct IEventData;

class EventListController final : public MenuScreen {
    COMPONENT(EventListController, MenuScreen)

  public:
    void OnCreated() override;

  protected:
    void GoTo(const Destination& to) override;
    void Refresh() override;

  private:
    using Live = std::shared_ptr<IEventData>;
    void OnRowClicked(size_t balloon);
    void Land(const Live& event);
    void ShowBalloons();

    Ref<RowList> balloons;
    Ref<Object> landing;
    Live landed;
    std::vector<Live> inTheAir;
    Ref<EventDetailController> detail;  // of the landed one
};

}  // namespace game
