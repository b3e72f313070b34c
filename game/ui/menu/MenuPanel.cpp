/*
 * Keeps a registry from name to panel, filled by constructors of static objects. A second panel of
 * the same name covers the first and restores it when destroyed, so such panels must go in reverse
 * order.
 */
#include "game/ui/menu/MenuPanel.h"

#include <map>
#include <utility>

namespace game {

static auto& Panels() {
    // Local to the function, so it exists before the first panel registers, whichever file is
    // initialised first.
    static std::map<MenuPanel::Name, const MenuPanel*> panels;
    return panels;
}

MenuPanel::MenuPanel(Name itsName, Open itsOpen)
    : name(itsName), open(itsOpen), before(std::exchange(Panels()[name], this)) {}

MenuPanel::~MenuPanel() {
    if (before)
        Panels()[name] = before;
    else
        Panels().erase(name);
}

bool MenuPanel::Exists(Name name) { return Panels().contains(name); }

Routine MenuPanel::Show(Name name) {
    if (const auto panel = Panels().find(name); panel != Panels().end()) co_await panel->second->open();
}

}  // namespace game
