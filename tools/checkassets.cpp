// Tells what is wrong in the authored assets: every name that they mention has to exist. Run from the
// project's folder.

#include <cstdio>

#include "engine/app/AssetCheck.h"

int main() {
    const std::vector<std::string> mistakes = engine::CheckAssets();
    for (const std::string& mistake : mistakes) std::puts(mistake.c_str());
    return mistakes.empty() ? 0 : 1;
}
