#pragma once
// Compressed bytes in the common gzip form.

#include <optional>
#include <string>
#include <string_view>

namespace engine {

std::string Gzip(std::string_view bytes, int level = 6);
// None for damaged bytes, and for those that would grow beyond the bound.
std::optional<std::string> Gunzip(std::string_view bytes, size_t longest = 64 << 20);

}  // namespace engine
