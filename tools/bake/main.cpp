// Turns what is drawn and composed under assets/ into what the game loads, in out/assets/. "bake preview"
// shows drawings side by side.

#include <cstdio>
#include <exception>
#include <string>
#include <vector>

#include "tools/bake/Assets.h"
#include "tools/bake/Preview.h"

int main(int count, char** words) {
    const std::vector<std::string> all(words + 1, words + count);
    try {
        if (all.empty()) return bake::MakeAssets() ? 0 : 1;
        if (all[0] == "preview" && all.size() > 1) return bake::Preview({all.begin() + 1, all.end()}) ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
    std::fputs(
        "bake                            makes all assets that changed, from assets/ into out/assets/\n"
        "bake preview NAME|FOLDER ...    shows drawings side by side, such as \"monsters\" or "
        "\"ships/narwhal@fire\"\n"
        "    -o FILE   --zoom 2   --columns 6\n",
        stderr);
    return all[0] == "--help" ? 0 : 2;
}
