#pragma once
// What all drawings share: the paints of every material, the one light, the eyes. A drawing holds shapes only
// and names these as "url(#gold-ball)" or "#eye"; whatever it mentions is written into it before it is drawn.

#include <string>
#include <string_view>

namespace bake {

// The definitions that a drawing mentions, as one <defs> element. "el-" stands for the element asked for.
std::string DefinitionsFor(std::string_view drawing, std::string_view element);

}  // namespace bake
