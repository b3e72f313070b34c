/*
 * Moves the sky's canvas between two depths: -10 behind home, or one below the full screens while
 * home is covered. Calls that change nothing are dropped.
 */
#include "game/ui/menu/MenuSky.h"

#include "engine/ui/Canvas.h"
#include "game/ui/menu/MenuScreen.h"

namespace game {

DESCRIBE(MenuSky) {}

static Ref<MenuSky> instance;

MenuSky* MenuSky::Instance() { return instance.Get(); }

void MenuSky::OnCreated() { instance = this; }

void MenuSky::CoverHome(bool covers) {
    constexpr int behindHome = -10;
    auto& canvas = GetObject().Get<Canvas>();
    const int order = covers ? MenuScreen::order - 1 : behindHome;
    if (canvas.order != order) canvas.MoveTo(order);
}

}  // namespace game
