#pragma once
// Whether a text comes from whom it says: shops of phones sign what was paid for.

#include <string>
#include <string_view>

namespace platform {

// The signature and the public key (RSA) are in Base64, as the shop shows them to the makers of a game. False
// as well when one of them is none.
bool IsSignedBy(std::string_view publicKey, std::string_view text, std::string_view signature);

}  // namespace platform
