/*
 * Fills ready-made JSON tables with days and hands them out as live events or as the banner of the
 * week. The field keys of EventConfig and RotatingBanners are the list of what to look for, and
 * Read turns such a key into its parsed file. A key without a readable file is passed over, so
 * both public functions can return an empty list.
 */
#include "game/progress/events/WrittenEvents.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/AssetFile.h"
#include "game/catalogue/remote/EventConfig.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/Table.h"
#include "game/services/RotatingBanners.h"

namespace game {

static std::optional<JsonValue> Read(std::string_view key) {
    const std::string file = "tables/remote/" + std::string(key) + ".json";
    const auto text = ReadAsset(file);
    std::optional<JsonValue> written;
    if (text) Guarded("reading assets/" + file, [&] { written = JsonValue::Parse(*text); });
    return written;
}

static bool IsKnown(std::string_view key) {
    return TypeOf<EventConfig>().fields().Find(key) || TypeOf<RotatingBanners>().fields().Find(key);
}

static const bool isChecked = [] {
    detail::AddTables("remote/", [](std::string_view path) {
        // Without a slash, rfind gives npos and npos + 1 wraps to 0, so the whole path is the key.
        const std::string_view key = path.substr(path.rfind('/') + 1);
        if (!IsKnown(key) || !Read(key))
            LogError("assets/tables/" + std::string(path) +
                     ".json is none of the values that tell of events");
    });
    return true;
}();

// Keys and items are parallel lists, so both must grow together.
static void Say(JsonValue& object, const char* key, std::string text) {
    JsonValue value;
    value.kind = JsonValue::Kind::Text;
    value.text = std::move(text);
    object.keys.emplace_back(key);
    object.items.push_back(std::move(value));
}

std::vector<RemoteValue> WrittenEvents(DateTime from, int days) {
    std::vector<RemoteValue> events;
    const std::string begin = ValueText<DateTime>::ToText(from),
                      end = ValueText<DateTime>::ToText(from + TimeSpan::Days(days));
    const auto add = [&](const Field& field, size_t) {
        auto event = Read(field.key);
        if (!event) return;
        // The start is part of the id, so the same event with another start gets another id.
        Say(*event, "eventId", field.key + (" " + begin));
        Say(*event, "timeStart", begin);
        Say(*event, "timeExpire", end);
        events.push_back({std::string(field.key), ToJson(*event)});
    };
    TypeOf<EventConfig>().fields().ForEach(add);
    TypeOf<RotatingBanners>().fields().ForEach(add);
    return events;
}

std::vector<BannerData> BannerOfTheWeek() {
    std::vector<FirebaseBannerValue> written;
    TypeOf<RotatingBanners>().fields().ForEach([&written](const Field& field, size_t) {
        if (const auto banner = Read(field.key))
            written.push_back(FromJson<FirebaseBannerValue>(ToJson(*banner)));
    });
    if (written.empty()) return {};
    const DateTime monday = DateTimeHelper::MondayOf(Clock::Utc().Date());
    // The 5200 weeks keep the number from going below zero on a clock set before 5 January 2026, a
    // Monday. The week of 19 January 2026 gives 14 / 7 + 5200 = 5202, which with 3 banners is
    // index 0.
    const auto week = static_cast<size_t>((monday - DateTime(2026, 1, 5)).TotalDays() / 7 + 5200);
    FirebaseBannerValue& banner = written[week % written.size()];
    banner.timeStart = ValueText<DateTime>::ToText(monday);
    banner.expiredDays = 7;
    return {banner.ToBanner()};
}

}  // namespace game
