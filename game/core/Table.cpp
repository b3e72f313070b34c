#include "game/core/Table.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/AssetFile.h"

namespace game::detail {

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
