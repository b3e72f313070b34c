// The main menu as it is when everything has been built and unlocked, to see how home looks at its fullest:
// start it with --scene fullhome. What isn't there yet is a notice.

#include <list>

#include "game/playground/LeadHome.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/MenuPanel.h"

namespace game {
namespace {

Routine ShowNotice() {
    co_await PopupManager::Instance().Ask(
        {.title = "Here be dragons", .message = "They are still asleep.", .hasCancel = false});
}

Routine FillHome() {
    static auto& samples = *new std::list<MenuPanel>;  // until the program ends
    for (int name = MenuPanel::Ships; name <= MenuPanel::Contacts; ++name)
        if (const auto panel = static_cast<MenuPanel::Name>(name); !MenuPanel::Exists(panel))
            samples.emplace_back(panel, ShowNotice);
    co_return;
}

SCENE(fullhome) { LeadHome(scene, FillHome); }

}  // namespace
}  // namespace game
