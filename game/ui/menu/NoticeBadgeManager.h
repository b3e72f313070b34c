#pragma once
// Puts badges on whatever something waits behind: tabs, buttons, rows. Each place has one at most. Screens of
// the menu use that of MainMenuScreenController.
//
//     menu->noticeBadges.Set(mailButton, Notices{.red = unread});

#include <optional>
#include <vector>

#include "engine/base/Math.h"
#include "game/ui/cards/NoticeBadgeController.h"

namespace game {

// What waits for the player somewhere: red for what is new or matters, green for what can be taken.
struct Notices {
    int red = 0, green = 0;

    int Count() const { return red + green; }
    void Add(Notices more) { red += more.red, green += more.green; }
};

// Where a badge sits on its place.
struct BadgeSeat {
    Vec2 offset{-12, -12};  // of its middle from the place's upper right corner
    bool isSmall = false;
    bool isRight = true;  // otherwise from the upper left one
};

class NoticeBadgeManager {
  public:
    // Without a number it says "!". The place keeps the badge that it has, and then the answer is null.
    NoticeBadgeController* Show(Object& place, NoticeBadgeType type, int number = 0, BadgeSeat seat = {});
    void Hide(const Object& place);
    bool IsShowing(const Object& place) const { return Find(place) != nullptr; }

    // What should be there now: one badge, red when anything is, or none. One that is right already stays as
    // it is, so that it springs out once only.
    void Set(Object& place, Notices notices, bool withNumber = false, BadgeSeat seat = {});

  private:
    struct Shown {
        Ref<Object> place;
        Spawned<NoticeBadgeController> badge;
        NoticeBadgeType type{};
        int number = 0;
    };
    const Shown* Find(const Object& place) const;

    std::vector<Shown> shown;  // oldest first
};

}  // namespace game
