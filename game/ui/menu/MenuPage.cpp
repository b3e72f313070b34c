/*
 * Names tab as the authored field of a menu page.
 */
#include "game/ui/menu/MenuPage.h"

namespace game {

DESCRIBE(MenuPage) { AUTHORED(tab); }

}  // namespace game
