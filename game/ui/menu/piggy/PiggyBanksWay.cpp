// The way to the piggy banks is there while there are any; it is called after the one that is seen first.

#include "game/player/progress/Features.h"
#include "game/player/progress/events/PiggyBanks.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Session.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/piggy/PiggyBankLook.h"

namespace game {

// Also false when the only banks are new players' ones with nothing in them, as ThatAreOn leaves
// those out.
static bool HasPiggyBank(const Place::News&) {
    return Features::IsOpen(Feature::PiggyBank) && !PiggyBanks::ThatAreOn().empty();
}
static Notices AtPiggyBank(const Place::News&) {
    PlayerData& player = Player();
    return {.green = !Session::Current().hasReadPiggyBank && player.IsPiggyBankActive() &&
                     player.IsPiggyBankFull()};
}
// Looks only at the bank that spending fills. With 5 levels, index 4 still counts and index 5
// doesn't.
static bool CanFillPiggyBank() {
    const auto& bank = DataManager::Instance().piggyBankEvent;
    return bank && Player().piggyLevelIndex < static_cast<int>(bank->listConfigs.size());
}
// ThatAreOn puts the spending bank first, so its title wins while it is on; otherwise a new
// player's bank gives the name. No bank gives an empty title.
static std::string TitleOfPiggyBank() {
    const auto banks = PiggyBanks::ThatAreOn();
    return banks.empty() ? std::string() : PiggyBankLook::Of(*banks.front()).title;
}

static const Place piggyBanks("PiggyBanks", {.isOpen = HasPiggyBank,
                                             .waits = AtPiggyBank,
                                             .calls = CanFillPiggyBank,
                                             .title = TitleOfPiggyBank});

}  // namespace game
