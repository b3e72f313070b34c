// What live events bring to a player: those that the device has for each week, as they come.

#include <algorithm>
#include <iterator>

#include "game/catalogue/remote/RemoteConfig.h"
#include "game/player/day/ServerDay.h"
#include "game/player/net/replies/LeagueReplies.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/progress/events/EventTrades.h"
#include "game/player/progress/events/EventsInGame.h"
#include "game/player/progress/events/LiveEvents.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/progress/events/ScoreEvents.h"
#include "game/player/progress/events/WrittenEvents.h"
#include "game/player/progress/runs/PostedRun.h"
#include "game/player/progress/shop/eggs/GachaData.h"
#include "game/player/save/pets/PetData.h"
#include "game/ui/menu/events/EventWords.h"
#include "tests/game/player/progress/life/Count.h"

namespace game {

using namespace life;

// The device has no banks that are opened with money: a service tells of them.
static std::vector<WSEventData> PiggyBanks() {
    RemoteConfig& values = RemoteConfig::Current();
    const auto written = WrittenEvents(DateTime(2026, 6, 1), 365);
    for (const auto& [key, value] : written)
        if (key.find("PiggyBank") != std::string::npos) values.Set(key, value);
    const auto banks = LiveEvents::InRemoteConfig();
    for (const RemoteValue& one : written) values.Set(one.key, "");
    return banks;
}

void PlayerLife::MeetEvents() {
    auto events = LiveEvents::Told();
    std::ranges::copy(PiggyBanks(), std::back_inserter(events));
    LiveEvents::InitEventData(events);
    GachaData::GachaDataInit(BannerOfTheWeek());
    for (const auto& event : Save().listGlobalEventData) Meet("event", NameOfEvent(*event));
    for (const auto& event : Save().listDungeonEventData)
        if (event->IsOn() && event->WhyLocked().empty()) Meet("event", NameOfEvent(*event));
    ScoreEvents::TakeResult();  // its prizes come by letter
}

void PlayerLife::TradeInEvents() {
    const Count count{ledger["events: trades"]};
    const auto exchange = [](auto& event) {
        while (event && EventTrades::Exchange(*event).status == EventTrades::Status::Successful);
    };
    exchange(Save().lettersEvent);
    exchange(Save().eggPointsEvent);
}

// Eggs and trunks of an event hold more than those of the shop.
void PlayerLife::BuyEventEggs() {
    const Count count{ledger["events: eggs"]};
    const auto buy = [](auto& sale) {
        while (sale && Player().diamond >= EventTrades::PriceOfEgg(*sale).price + 100 &&
               EventTrades::BuyEgg(*sale).status == EventTrades::Status::Successful);
    };
    if (Save().petData->TotalPetSlotsEmpty() > 0) buy(Save().petEggEvent);
    if (!who.savesForPets) buy(Save().equipmentEggEvent);
}

// Half of all who fly are worse than an average pilot, as far as the board shows them.
bool PlayerLife::FlyScoreEvent() {
    const auto& events = Save().listDungeonEventData;
    const auto found = std::ranges::find_if(events, [](const auto& event) { return event->IsOn(); });
    if (found == events.end()) return false;
    DungeonEventData& event = **found;
    event.RecalculateEventKey();
    if (!event.WhyLocked().empty() || event.currentKey < 1) return false;
    auto board = ScoreEvents::BoardOf(event, EventBoards::Board::OfEvent).record.leaderboard;
    std::ranges::sort(board, std::greater(), &WSLeaderBoardItem::score);
    const float place = static_cast<float>(board.size()) * (1 - who.skill) * Chance().Between(0.7f, 1.5f);
    const int score = board[std::min(static_cast<size_t>(place), board.size() - 1)].score + 1;
    if (!Fly({.mode = GamePlayMode::SurvivalDodging}, event.staminaCost, 300)) return false;
    event.SpendKey();
    event.flown.began = ServerDay::TimeThere();
    ScoreEvents::Count(event, score);
    return true;
}

}  // namespace game
