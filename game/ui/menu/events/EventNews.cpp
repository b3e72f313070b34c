// An event that happens elsewhere: something is cheaper there, there is more of it, or a land is open for a
// while. Its golden button leads there. Its template is ui/menu/events/news.

#include "engine/ui/Button.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/events/EventDetailController.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/scoreevents/BaseEventLeaderboardController.h"

namespace game {

class EventNews final : public EventDetailController {
    COMPONENT(EventNews, EventDetailController)

  public:
    void OnCreated() override {
        EventDetailController::OnCreated();
        go->tapped.Add(this, [this] { Go(); });
    }

  private:
    // The event's type picks the destination: two types go to a menu page by name, two open the
    // cash shop at a resource, and the rest are tried as a land. Without a menu, or while a visit
    // is under way, the tap does nothing.
    void Go() {
        using enum IEventData::Type;
        auto* const menu = MainMenuScreenController::Instance();
        if (!menu || visiting) return;
        switch (eventData->myType) {
            case MetaEvent_05:
                return menu->GoTo("DailyShop");
            case MetaEvent_06:
                return menu->GoTo("EggShop");
            case MetaEvent_18:
                return MainMenuScreenController::OpenCashShop(ResourceType::Diamond);
            case MetaEvent_19:
                return MainMenuScreenController::OpenCashShop(ResourceType::Gold);
            default:
                // The pointer form of dynamic_cast gives null for an event of another class, and
                // Visit returns at once on null.
                return Visit(dynamic_cast<const DungeonEventData*>(eventData.get()));
        }
    }

    void Visit(const DungeonEventData* land) {
        if (!land) return;
        // An empty reason means the land is open. Otherwise the reason itself becomes the toast
        // and no routine starts.
        if (const std::string locked = land->WhyLocked(); !locked.empty())
            return PopupManager::Instance().CreateToast(locked);
        // Kept so that Go can tell that a visit has begun.
        visiting = StartRoutine(BaseEventLeaderboardController::Visit(*land));
    }

    Ref<Button> go;
    Routine visiting;
};
DESCRIBE(EventNews) { AUTHORED(go); }

}  // namespace game
