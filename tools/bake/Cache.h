#pragma once
// Keeps what took long to make, by what it was made of, outside the tree: a new copy of it finds it.

#include <functional>
#include <string>
#include <string_view>

namespace bake {

std::string HashOf(std::string_view bytes);

// What was kept under this key, or else what `make` gives, kept from now on. Safe on several threads.
std::string Kept(const std::string& key, const std::function<std::string()>& make);

std::string ReadFile(const std::string& path);                    // empty for none
void WriteFile(const std::string& path, std::string_view bytes);  // at once or not at all

}  // namespace bake
