#pragma once
// Where the game may send anything at all. Http asks for every request; whatever else opens a connection asks
// here as well.

#include <string>

struct sockaddr;

namespace engine {

// Nobody on the way can read along or answer in its place: the connection is encrypted, or leads to a server
// on this machine, as developers have one. An address that names a user as well only looks like one of these.
bool IsPrivate(const std::string& address);

// Out in the internet: neither this machine nor a network that only its own people reach, such as that of a
// home, whose devices trust whoever is in it.
bool IsInternet(const sockaddr& host);

}  // namespace engine
