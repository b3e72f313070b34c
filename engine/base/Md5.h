#pragma once
// The MD5 digest of a text, as servers ask for it to tell that a message arrived whole. It protects nothing:
// whoever wants to can make another text with the same one.

#include <string>
#include <string_view>

namespace engine {

std::string Md5(std::string_view bytes);  // 32 digits of 0-9 and a-f

}  // namespace engine
