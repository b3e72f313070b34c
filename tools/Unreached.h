#pragma once
// What is authored, and that no code, no table and no other asset names: drawings, templates, clips, texts
// and sounds. Code may put a name together: where it writes "Season/Name" or "pets/{0}/eyes", all such are
// reached.

#include <string>
#include <vector>

// From the folder of the project, a file or term each.
std::vector<std::string> UnreachedAssets();
