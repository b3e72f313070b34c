#pragma once
// Reads what people write by hand (attributes of templates, options, cells of tables) into values of any
// described type. Lists are written with spaces between their elements: "0.5 1 2".

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Type.h"

namespace engine {

// Empty when it went well; otherwise what was expected, and the value is as before.
std::string ReadText(const Type& type, void* value, std::string_view text);

// The words of such a list.
std::vector<std::string_view> Words(std::string_view text);

// Whether a value of this type can be written as one text.
bool HasTextForm(const Type& type);

}  // namespace engine
