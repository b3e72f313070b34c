/*
 * Makes a button a way to another place of the menu. A tap starts the journey as a routine of the
 * main menu, and each refresh asks Place, with the latest home reply, whether the way is open,
 * what waits behind it and how the button has to look.
 */
#include "game/ui/menu/home/HomeButton.h"

#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/widgets/motion/LoopAnimation.h"

namespace game {

DESCRIBE(HomeButton) {
    AUTHORED(to, tab, badgePlace, badgeOffset, hasBadge, text, hopping, glow, lit, dusky);
}

void HomeButton::OnCreated() {
    GetObject().Get<Button>().tapped.Add(this, [this] {
        if (auto* menu = MainMenuScreenController::Instance()) menu->StartRoutine(Go(to, {.tab = tab}));
    });
}

void HomeButton::RefreshBelow(const Object& screen, const WSHomeScreenResponse& news) {
    screen.ForEachBelow<HomeButton>([&news](HomeButton& button) {
        Guarded("refreshing a way to another place", [&] { button.Refresh(news); });
    });
}

bool HomeButton::IsThere(const WSHomeScreenResponse& news) const { return Place::IsOpen(to, news); }

Notices HomeButton::Waiting(const WSHomeScreenResponse& news) const { return Place::Waiting(to, news); }

void HomeButton::Refresh(const WSHomeScreenResponse& news) {
    const Place::Details way = Place::Of(to);
    const bool isThere = IsThere(news);
    GetObject().SetActive(isThere);
    // Set before the return below, so the badge is brought up to date for a way that has just
    // closed as well.
    if (auto* menu = MainMenuScreenController::Instance(); menu && hasBadge)
        menu->noticeBadges.Set(badgePlace ? *badgePlace : GetObject(), Waiting(news), false,
                               {.offset = badgeOffset});
    if (!isThere) return;
    // A place may have no such rule at all; then the button keeps still, and the glow below stays
    // off in the same manner.
    if (hopping) hopping->SetEnabled(way.calls && way.calls());
    if (glow) glow->SetActive(way.glows && way.glows());
    if (text && way.title) text->SetText(way.title());
    const bool hasNews = Waiting(news).Count() > 0;
    if (lit) lit->SetActive(hasNews);
    constexpr Color dusk{0.84f, 0.79f, 0.97f, 1};
    for (const auto& picture : dusky) picture->color = hasNews ? Color() : dusk;
}

}  // namespace game
