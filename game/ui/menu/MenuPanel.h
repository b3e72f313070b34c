#pragma once
// The panels that the menu opens without knowing them. Whoever makes one says so in its own file, in one
// line; what leads to a panel that nobody has made is not shown, and what would wait for it goes on.
//
//     static const MenuPanel rating(MenuPanel::Rating, [] { return RateAppController::ShowIfDue(); });

#include "engine/base/Type.h"
#include "engine/scene/Routine.h"
#include "game/Game.h"

namespace game {

class MenuPanel {
  public:
    enum Name {
        // Those that greet the player, each when it is due.
        Lesson,  // of the tutorial at home
        LimitedOffer,
        DailyLogin,
        Rating,
        LevelUp,  // what the levels since the last time bring
        SpecialOffer,
        LeagueReward,
        PiggyBank,
        PiggyBankStage,
        // Those that the player goes to.
        Ships,
        Equipment,
        Pets,
        Kinnadex,
        TriedShip,  // the one that was just flown for a trial
        Letters,
        Missions,
        DailyGifts,
        Events,
        Offers,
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
        // Those that follow the result of an endless run.
        RankUp,  // whom the player has passed on the board
        LeagueUp,
    };
    MEMBER_ENUM_NAMES(Name, Lesson, LimitedOffer, DailyLogin, Rating, LevelUp, SpecialOffer, LeagueReward,
                      PiggyBank, PiggyBankStage, Ships, Equipment, Pets, Kinnadex, TriedShip, Letters,
                      Missions, DailyGifts, Events, Offers, NewShip, PetEggs, PiggyBanks, PremiumCards,
                      LuckyWheel, Vip, Login, Update, Settings, Contacts, RankUp, LeagueUp)

    // Its routine ends once the panel was left, or at once when there is nothing to show.
    using Open = Routine (*)();

    MenuPanel(Name itsName, Open itsOpen);
    ~MenuPanel();  // from then on there is the one again whose place it took
    MenuPanel(const MenuPanel&) = delete;

    static bool Exists(Name name);
    static Routine Show(Name name);

  private:
    const Name name;
    const Open open;
    const MenuPanel* const before;
};

}  // namespace game
