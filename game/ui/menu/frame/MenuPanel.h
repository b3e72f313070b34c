#pragma once
// The places that the menu leads to without knowing them: full screens, popups, and what greets the player.
// Whoever makes one says so in its own file, together with what leads there. What leads to a place that
// nobody has made is not shown, and what would wait for it goes on.
//
//     static const MenuPanel letters(MenuPanel::Letters, "ui/menu/letters/tree", {.waits = AtLetters});
//     static const MenuPanel rating(MenuPanel::Rating, [] { return RateAppController::ShowIfDue(); });
//
// Show is the one door to all of them: the menu rests meanwhile, and is up to date when the player is back.
//
//     co_await MenuPanel::Show(MenuPanel::Ships, {.squad = 1});

#include <functional>

#include "engine/base/Type.h"
#include "engine/scene/Routine.h"
#include "game/ui/menu/frame/Destination.h"
#include "game/ui/menu/home/HomeWay.h"

namespace game {

class MenuPanel {
  public:
    enum Name {
        // Those that greet the player, each when it is due.
        Lesson,  // of the tutorial at home
        LimitedOffer,
        ChapterOffer,  // for who has lost some battles
        DailyLogin,
        Rating,
        LevelUp,  // what the levels since the last time bring
        SpecialOffer,
        EventResult,
        LeagueReward,
        PiggyBank,
        PiggyBankStage,
        // Those that the player goes to.
        Ships,
        Equipment,
        Pets,
        Kinnadex,
        Letters,
        Missions,
        DailyGifts,
        Events,
        Offers,
        ChapterPacks,
        NewShip,
        PetEggs,
        PiggyBanks,
        PremiumCards,
        LuckyWheel,
        Vip,
        Login,
        Update,
        Settings,
        Contacts,
        Chat,
        StoryBook,
        // Those that follow the result of an endless run.
        RankUp,  // whom the player has passed on the board
        LeagueUp,
        // Those of a season's leagues; see LeagueRewards.
        LeagueDayResult,
        LeagueSeasonResult,
    };
    MEMBER_ENUM_NAMES(Name, Lesson, LimitedOffer, ChapterOffer, DailyLogin, Rating, LevelUp, SpecialOffer,
                      EventResult, LeagueReward, PiggyBank, PiggyBankStage, Ships, Equipment, Pets, Kinnadex,
                      Letters, Missions, DailyGifts, Events, Offers, ChapterPacks, NewShip, PetEggs,
                      PiggyBanks, PremiumCards, LuckyWheel, Vip, Login, Update, Settings, Contacts, Chat,
                      StoryBook, RankUp, LeagueUp, LeagueDayResult, LeagueSeasonResult)

    // A full screen, by its template; see game/ui/menu/frame/MenuScreen.h.
    MenuPanel(Name itsName, const char* screen, HomeWay itsWay = {});
    // Anything else. Its routine ends once the player has left it, or at once when there is nothing to show.
    MenuPanel(Name itsName, Routine (*itsOpen)(), HomeWay itsWay = {});
    MenuPanel(Name itsName, Routine (*itsOpen)(Destination), HomeWay itsWay = {});
    // Only what leads there, where the place itself is made in another file.
    MenuPanel(Name itsName, HomeWay itsWay);
    ~MenuPanel();  // from then on there is the one again whose place it took
    MenuPanel(const MenuPanel&) = delete;

    static bool Exists(Name name);
    static Routine Show(Name name, Destination to = {});

    // ---- what leads there
    static HomeWay WayTo(Name name);
    static bool IsOpen(Name name,
                       const HomeWay::News& news);  // it exists, and the player has come far enough
    static Notices Waiting(Name name, const HomeWay::News& news);
    static Notices CountAll(const HomeWay::News& news);

  private:
    using Open = std::function<Routine(const Destination&)>;
    MenuPanel(Name itsName, Open itsOpen, HomeWay itsWay);
    static const Open* Opener(Name name);

    const Name name;
    const Open open;  // none: see above
    const HomeWay way;
    const MenuPanel* const before;  // says what this one doesn't
};

}  // namespace game
