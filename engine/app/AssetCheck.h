#pragma once
// Reads everything that is authored under assets/ and finds every name that it mentions: classes, fields,
// objects, operations, templates, clips, pictures, sounds. A missing clip event can stall a fight, so
// tools/checkassets runs this with the tests.

#include <string>
#include <vector>

namespace engine {

// What is wrong, a line each: "assets/templates/a.xml:12: ..."; empty when all is well.
std::vector<std::string> CheckAssets();

}  // namespace engine
