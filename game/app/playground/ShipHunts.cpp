// The older treasure hunt, to which nothing in the menu leads: start it with --scene shiphunts, and with
// --cheat CheatPlayForAMonth to have ships that can go.

#include "game/app/playground/LeadHome.h"
#include "game/ui/menu/frame/MenuScreen.h"

namespace game {
namespace {

Routine Visit() {
    co_await AtHome();
    co_await MenuScreen::Visit("waiting/hunts/page");
}

SCENE(shiphunts) { LeadHome(scene, Visit); }

}  // namespace
}  // namespace game
