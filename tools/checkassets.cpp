// Tells what is wrong in the authored assets: every name that they mention has to exist. Run from the
// project's folder. With "unused" it lists the classes of components that none of them has.

#include <cstdio>
#include <string_view>

#include "engine/app/AssetCheck.h"

int main(int count, const char* const* words) {
    if (count > 1 && std::string_view(words[1]) == "unused") {
        for (const std::string& name : engine::UnusedComponents()) std::puts(name.c_str());
        return 0;
    }
    const std::vector<std::string> mistakes = engine::CheckAssets();
    for (const std::string& mistake : mistakes) std::puts(mistake.c_str());
    return mistakes.empty() ? 0 : 1;
}
