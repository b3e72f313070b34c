/*
 * Turns event files under assets/tables/remote into the text a service would send, by adding an id
 * and the times of start and end. WrittenEvents does so for every file at once, while
 * EventsOfTheWeek and BannerOfTheWeek choose by the number of weeks since a fixed Monday. The
 * fields of EventConfig and RotatingBanners serve as the list of file names, so a new field there
 * is looked for here without further code.
 */
#include "game/player/progress/events/WrittenEvents.h"

#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/AssetFile.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/Table.h"
#include "game/player/services/RotatingBanners.h"

namespace game {

// Empty both when there is no such file and when its text can't be parsed, so callers simply pass
// over it.
static std::optional<JsonValue> Read(std::string_view path) {
    const std::string file = "tables/" + std::string(path) + ".json";
    const auto text = ReadAsset(file);
    std::optional<JsonValue> written;
    if (text) Guarded("reading assets/" + file, [&] { written = JsonValue::Parse(*text); });
    return written;
}

static bool IsKnown(std::string_view key) {
    return TypeOf<EventConfig>().fields().Find(key) || TypeOf<RotatingBanners>().fields().Find(key);
}

// Set up before main runs, for the sake of the call inside. Only the part after the last slash has
// to be a known key, so files in the folders of the weeks pass as well.
static const bool isChecked = [] {
    detail::AddTables("remote/", [](std::string_view path) {
        if (!IsKnown(path.substr(path.rfind('/') + 1)) || !Read(path))
            LogError("assets/tables/" + std::string(path) +
                     ".json is none of the values that tell of events");
    });
    return true;
}();

// Keys and items belong together by index, so both grow here. It doesn't look for the key first,
// so a file shouldn't hold it already.
static void Say(JsonValue& object, const char* key, std::string text) {
    JsonValue value;
    value.kind = JsonValue::Kind::Text;
    value.text = std::move(text);
    object.keys.emplace_back(key);
    object.items.push_back(std::move(value));
}

// As the service tells it. Its id is that of its first day, however often it comes again.
static std::string Announce(JsonValue event, const std::string& key, DateTime from, int days) {
    const auto moment = [](DateTime utc) { return Format("{0:yyyy-MM-ddTHH:mm:ssZ}", utc); };
    Say(event, "eventId", key + " " + ValueText<DateTime>::ToText(from.Date()));
    Say(event, "timeStart", moment(from));
    Say(event, "timeExpire", moment(from + TimeSpan::Days(days)));
    return ToJson(event);
}

std::vector<RemoteValue> WrittenEvents(DateTime from, int days) {
    std::vector<RemoteValue> events;
    const auto add = [&](const Field& field, size_t) {
        if (auto event = Read(std::string("remote/") + field.key))
            events.push_back({field.key, Announce(std::move(*event), field.key, from, days)});
    };
    TypeOf<EventConfig>().fields().ForEach(add);
    TypeOf<RotatingBanners>().fields().ForEach(add);
    return events;
}

// ---- they take turns

// By the game's own clock, so that all that is new comes at the same midnight.
static DateTime Monday() { return DateTimeHelper::MondayOf(DateTimeHelper::GetTimeNow().Date()); }

static const DateTime firstMonday(2026, 1, 5);

static int TurnAmong(size_t count) {
    const double weeks = (Monday() - firstMonday).TotalDays() / 7;
    // 5200 keeps the sum positive for earlier Mondays and is 400 times 13, so the thirteen weeks
    // begin with turn 0 on firstMonday. On 6 April 2026, 13 weeks later, 5213 % 13 is 0 again.
    return static_cast<int>(static_cast<size_t>(weeks + 5200) % count);
}

EventConfig EventsOfTheWeek() {
    constexpr size_t weeks = 13;
    const int turn = TurnAmong(weeks);
    const std::string folder = Format("remote/weeks/{0:00}/", turn + 1);
    EventConfig config;
    TypeOf<EventConfig>().fields().ForEach([&](const Field& field, size_t offset) {
        DateTime from = Monday();
        auto event = Read(folder + field.key);
        if (!event) {
            event = Read(std::string("remote/") + field.key);
            if (!event || !event->Find("expiredDays")) return;
            // Goes back to the Monday on which the present round of weeks began: three weeks back
            // for turn 3. The start thus stays the same all round, and so does the id made from
            // it.
            from = event->Find("isOnce") ? firstMonday : from - TimeSpan::Days(7 * turn);
        }
        // Both numbers are read before the event is moved into Announce below.
        const auto firstDay = static_cast<double>(event->IntOr("firstDay", 1));
        const auto days = static_cast<int>(event->IntOr("expiredDays", 6));
        // Writes to the field by its offset, which holds only as long as every field of
        // EventConfig is a std::string.
        auto& value = *reinterpret_cast<std::string*>(reinterpret_cast<char*>(&config) + offset);
        value = Announce(std::move(*event), field.key,
                         DateTimeHelper::ToUtc(from + TimeSpan::Days(firstDay - 1)), days);
    });
    return config;
}

std::vector<BannerData> BannerOfTheWeek() {
    std::vector<FirebaseBannerValue> written;
    TypeOf<RotatingBanners>().fields().ForEach([&written](const Field& field, size_t) {
        if (const auto banner = Read(std::string("remote/") + field.key))
            written.push_back(FromJson<FirebaseBannerValue>(ToJson(*banner)));
    });
    if (written.empty()) return {};
    // Turns go by the banners that could be read, so adding or removing a file changes whose week
    // it is.
    FirebaseBannerValue& banner = written[static_cast<size_t>(TurnAmong(written.size()))];
    banner.timeStart = ValueText<DateTime>::ToText(DateTimeHelper::ToUtc(Monday()));
    banner.expiredDays = 7;
    return {banner.ToBanner()};
}

}  // namespace game
