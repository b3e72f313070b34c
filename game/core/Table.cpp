/*
 * Reads JSON tables into records and, while assets are checked, looks at their values. Other code
 * registers the places it reads and its value checks. The asset reader finds the place for each
 * table file and calls its reader; what ReadTable then loads is queued, and the checks run once
 * that reader is done.
 */
#include "game/core/Table.h"

#include <deque>
#include <optional>

#include "engine/app/AssetCheck.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/AssetFile.h"
#include "game/core/CheckEach.h"

namespace game::detail {

namespace {

struct Place {
    std::string path;  // of a table, or of a folder with a / at its end
    std::function<void(std::string_view)> read;
};
// Inside a function, so the list exists even when another file registers a place during static
// initialization.
std::vector<Place>& Places() {
    // Its reader does nothing; the entry only keeps the table from being reported as unread.
    static std::vector<Place> places{{"layers", [](std::string_view) {}}};  // the engine's own
    return places;
}

struct Check {
    // A function rather than the type itself, so the type is first asked for when values are
    // looked at.
    const Type& (*type)();
    std::function<void(const void*, const std::string&)> look;
};
std::vector<Check>& Checks() {
    static std::vector<Check> checks;
    return checks;
}

// Tables that were read since the last look, while all assets are checked: a look may want other tables.
std::optional<std::deque<std::function<void()>>> toCheck;

void LookAtValues(const std::string& file, const Type& type, void* table) {
    WalkValue(type, table, [&](const Type& at, void* value) {
        // Types are compared by address, so each must be described by one single object.
        for (const Check& check : Checks())
            if (&check.type() == &at) check.look(value, file);
    });
}

const AssetReader tables("tables", ".json", [](const std::string& path) {
    // Stays empty until the first table is checked; that is how ReadTable knows whether to queue.
    if (!toCheck) toCheck.emplace();
    const Place* place = nullptr;  // the nearest
    // An exact path or the longest matching folder wins: for a/b/c, the place a/b/ beats a/.
    for (const Place& known : Places())
        if (known.path == path || (known.path.ends_with('/') && path.starts_with(known.path)))
            if (!place || known.path.size() > place->path.size()) place = &known;
    if (!place)
        LogError("assets/tables/" + path + ".json: nothing in the game reads this table");
    else
        place->read(path);
    // A look may read further tables, which join at the end and are handled by this same loop. The
    // entry is removed only after its call, because it must live while it runs.
    for (; !toCheck->empty(); toCheck->pop_front()) toCheck->front()();
});

}  // namespace

void AddTables(std::string_view place, std::function<void(std::string_view)> read) {
    Places().push_back({std::string(place), std::move(read)});
}

// False means that the file is missing or could not be parsed. Mistakes in single values are
// logged, and the result is still true.
bool ReadTable(std::string_view path, const Type& type, void* record) {
    const std::string file = "tables/" + std::string(path) + ".json";
    const auto text = ReadAsset(file);
    if (!text) {
        LogError("there is no table assets/" + file);
        return false;
    }
    std::vector<std::string> mistakes;
    const bool isJson = Guarded("reading assets/" + file, [&] {
        ReadJson(JsonValue::Parse(*text), type, record,
                 {.authored = true, .file = "assets/" + file, .text = *text, .mistakes = &mistakes});
    });
    for (const std::string& mistake : mistakes) LogError(mistake);
    // Only the address of the record is kept, so it must stay in place until the queue has been
    // worked off.
    if (isJson && toCheck)
        toCheck->push_back([file = "assets/" + file, &type, record] { LookAtValues(file, type, record); });
    return isJson;
}

}  // namespace game::detail

namespace game {

ValueCheck::ValueCheck(const Type& (*type)(), std::function<void(const void*, const std::string&)> look) {
    detail::Checks().push_back({type, std::move(look)});
}

}  // namespace game
