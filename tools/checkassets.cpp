// Tells what is wrong in the authored assets: every name that they mention has to exist. Run from the
// project's folder. With "unused" it lists what waits for somebody to use it: classes of components,
// drawings, templates, clips, texts and sounds.

#include <cstdio>
#include <string_view>

#include "engine/app/AssetCheck.h"
#include "tools/Unreached.h"

int main(int count, const char* const* words) {
    if (count > 1 && std::string_view(words[1]) == "unused") {
        for (const auto& names : {engine::UnusedComponents(), UnreachedAssets()})
            for (const std::string& name : names) std::puts(name.c_str());
        return 0;
    }
    const std::vector<std::string> mistakes = engine::CheckAssets();
    for (const std::string& mistake : mistakes) std::puts(mistake.c_str());
    return mistakes.empty() ? 0 : 1;
}
