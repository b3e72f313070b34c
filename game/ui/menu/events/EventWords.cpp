/*
 * Builds the words and dates shown for a live event. Name and description first take what the
 * event's record carries, read through ToldOf, and fall back on IEventInfo where that is empty; a
 * fallback description then gets the event's numbers from WithNumbers. The end is given in two
 * ways: shifted by the clock's zone for reading, or set against the game's clock for counting
 * down.
 */
#include "game/ui/menu/events/EventWords.h"

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/TimeInWords.h"
#include "game/player/progress/events/EventsInGame.h"
#include "game/player/progress/events/IEventInfo.h"
#include "game/player/progress/events/MetaEvents.h"

namespace game {

using enum IEventData::Type;

// The reference form of dynamic_cast throws std::bad_cast on a mismatch, so each case below must
// name the class that belongs to its type.
template <class Record>
static const Record& As(const IEventData& event) {
    return dynamic_cast<const Record&>(event);
}

// What the service says itself, as it stands or as a term of the texts; empty for most.
struct Told {
    std::string name, description;
};
static Told ToldOf(const IEventData& event) {
    const auto say = [](const std::string& words) { return Texts::Has(words) ? Texts::Of(words) : words; };
    const auto read = [&say](const auto& record) {
        return Told{say(record.eventName), say(record.eventDescription)};
    };
    switch (event.myType) {
        case EventInGame_04:
            return read(As<LettersEvent>(event));
        case MetaEvent_04:
            return read(As<EggPointsEvent>(event));
        case MetaEvent_06:
            return read(As<EggContentsEvent>(event));
        case MetaEvent_21:
            return read(As<PetEggEvent>(event));
        case MetaEvent_22:
            return read(As<EquipmentEggEvent>(event));
        default:
            return {};
    }
}

static std::string WithNumbers(const std::string& words, const IEventData& event) {
    // Turns a bonus in percent into a factor with one decimal: 50 gives 1 + 50 / 100, shown as
    // 1.5.
    const auto times = [](float percent) { return Format("{0:F1}", 1 + percent / 100); };
    switch (event.myType) {
        case EventInGame_04: {
            const auto& word = As<LettersEvent>(event);
            return Format(words, word.wordEvent, word.maxExchangeReward);
        }
        case MetaEvent_04:
            return Format(words, As<EggPointsEvent>(event).maxExchangeReward);
        case MetaEvent_05: {
            const auto& sale = As<LowerPricesEvent>(event);
            return Format(words, sale.percentDecreaseDailyShop, sale.percentDecreasePetEgg,
                          sale.percentDecreaseEquipmentEgg);
        }
        case MetaEvent_18:
            return Format(words, times(As<MoreDiamondsEvent>(event).percentDiamondBonus));
        case MetaEvent_19:
            return Format(words, times(As<MoreGoldEvent>(event).percentGoldBonus));
        default:
            return words;
    }
}

std::string NameOfEvent(const IEventData& event) {
    const std::string told = ToldOf(event).name;
    return told.empty() ? IEventInfo::Of(event)->MyName() : told;
}

std::string DescriptionOfEvent(const IEventData& event) {
    const std::string told = ToldOf(event).description;
    return told.empty() ? WithNumbers(IEventInfo::Of(event)->MyDescription(), event) : told;
}

DateTime LastMomentOfEvent(const IEventData& event) {
    const DateTime end = event.timeToInActive + Clock::Zone();
    // Only an end at midnight equals its own date. An end at 00:00 on the 8th becomes 23:59 on the
    // 7th, so LastDayOfEvent names the 7th.
    return end == end.Date() ? end - TimeSpan::Minutes(1) : end;
}

std::string LastDayOfEvent(const IEventData& event) {
    return Texts::Fill("Events/Until", DayInWords(LastMomentOfEvent(event)));
}

DateTime EndOfEvent(const IEventData& event) {
    // The time left is the difference of two UTC moments; added to the game's own now, it stays
    // right even if that clock runs apart from UTC.
    return DateTimeHelper::GetTimeNow() + (event.timeToInActive - DateTimeHelper::UtcNow());
}

}  // namespace game
