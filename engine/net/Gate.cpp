#include "engine/net/Gate.h"

#include <curl/curl.h>
#include <netinet/in.h>

#include <algorithm>
#include <memory>
#include <string_view>

namespace engine {

bool IsPrivate(const std::string& address) {
    // Read as the transfer will read it.
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> url(curl_url(), &curl_url_cleanup);
    if (curl_url_set(url.get(), CURLUPART_URL, address.c_str(),
                     CURLU_NON_SUPPORT_SCHEME | CURLU_DISALLOW_USER))
        return false;
    const auto is = [&url](CURLUPart part, std::string_view expected) {
        char* text = nullptr;
        const bool isSame = curl_url_get(url.get(), part, &text, 0) == CURLUE_OK && text == expected;
        curl_free(text);
        return isSame;
    };
    if (is(CURLUPART_SCHEME, "https") || is(CURLUPART_SCHEME, "wss")) return true;
    return (is(CURLUPART_SCHEME, "http") || is(CURLUPART_SCHEME, "ws")) && is(CURLUPART_HOST, "127.0.0.1");
}

namespace {

struct Network {
    uint32_t first;
    int bits;
};

constexpr Network closed[] = {
    {0x00000000, 8},   // this machine and its network
    {0x0A000000, 8},   // 10.x
    {0x64400000, 10},  // 100.64.x, inside a provider
    {0x7F000000, 8},   // 127.x, this machine
    {0xA9FE0000, 16},  // 169.254.x, without a router
    {0xAC100000, 12},  // 172.16.x
    {0xC0000000, 24},  // 192.0.0.x
    {0xC0A80000, 16},  // 192.168.x
    {0xE0000000, 3},   // many at once, and what nobody has
};

bool IsInternet(const uint8_t* v4) {
    const uint32_t host = uint32_t{v4[0]} << 24 | uint32_t{v4[1]} << 16 | uint32_t{v4[2]} << 8 | v4[3];
    return std::ranges::none_of(
        closed, [host](const Network& one) { return (host ^ one.first) >> (32 - one.bits) == 0; });
}

}  // namespace

bool IsInternet(const sockaddr& host) {
    if (host.sa_family == AF_INET)
        return IsInternet(
            reinterpret_cast<const uint8_t*>(&reinterpret_cast<const sockaddr_in&>(host).sin_addr));
    if (host.sa_family != AF_INET6) return false;
    const uint8_t* v6 = reinterpret_cast<const sockaddr_in6&>(host).sin6_addr.s6_addr;
    // Phones whose provider has no v4 any more reach it by an address that ends with the old one.
    constexpr uint8_t translated[12] = {0, 0x64, 0xFF, 0x9B};
    if (std::equal(translated, translated + 12, v6)) return IsInternet(v6 + 12);
    return (v6[0] & 0xE0) == 0x20;  // 2000::/3 is all that is out there
}

}  // namespace engine
