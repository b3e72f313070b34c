#include "game/core/Table.h"

#include "engine/app/AssetCheck.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/AssetFile.h"

namespace game::detail {

namespace {

struct Place {
    std::string path;  // of a table, or of a folder with a / at its end
    std::function<void(std::string_view)> read;
};
std::vector<Place>& Places() {
    static std::vector<Place> places{{"layers", [](std::string_view) {}}};  // the engine's own
    return places;
}

const AssetReader tables("tables", ".json", [](const std::string& path) {
    const Place* place = nullptr;  // the nearest
    for (const Place& known : Places())
        if (known.path == path || (known.path.ends_with('/') && path.starts_with(known.path)))
            if (!place || known.path.size() > place->path.size()) place = &known;
    if (!place)
        LogError("assets/tables/" + path + ".json: nothing in the game reads this table");
    else
        place->read(path);
});

}  // namespace

void AddTables(std::string_view place, std::function<void(std::string_view)> read) {
    Places().push_back({std::string(place), std::move(read)});
}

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
    return isJson;
}

}  // namespace game::detail
