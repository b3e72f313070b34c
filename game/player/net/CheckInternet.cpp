#include "game/player/net/CheckInternet.h"

#include "engine/base/Date.h"
#include "engine/net/Http.h"
#include "game/core/Deployment.h"

namespace game {

CheckInternet::CheckInternet(World&)
    : pages(Deployment::Get().probePages), chance(static_cast<uint64_t>(Clock::Utc().ticks)) {}

// One of several, so that none of them decides alone.
Request<bool> CheckInternet::AskAnyPage() {
    if (pages.empty()) return true;  // there is nobody to ask: whoever needs the net will see
    const std::string& page = pages[chance.Below(static_cast<uint32_t>(pages.size()))];
    return Http::Ask({.url = page, .headers = {{"Content-Type", "application/json"}}})
        .Then(nullptr, [](const HttpReply& reply) { return reply.IsGood(); });
}

}  // namespace game
