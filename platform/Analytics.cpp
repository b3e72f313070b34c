/*
 * Passes each event to the receivers that are ready and keeps the latest 100 with their numbers
 * unconverted.
 */
#include "platform/Analytics.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace platform {

std::string Analytics::Value::ToText() const {
    return std::visit([](const auto& value) { return engine::Format("{0}", value); },
                      static_cast<const variant&>(*this));
}

bool Analytics::IsReady() const {
    return std::ranges::all_of(receivers, [](const Receiver& r) { return r.isReady || !r.isWaitedFor; });
}

void Analytics::LogEvent(Logged event) {
    Logged asText = event;
    for (Parameter& parameter : asText.parameters) parameter.value = parameter.value.ToText();
    // Nothing is queued for a receiver that is not ready: it misses the event, so a caller who
    // needs the awaited services has to ask IsReady first.
    for (const Receiver& receiver : receivers)
        if (receiver.isReady && receiver.tell)
            engine::Guarded("telling a service what happened",
                            [&] { receiver.tell(receiver.knowsNumbers ? event : asText); });
    constexpr size_t most = 100;
    // The oldest makes room first, so logging never takes the list past 100.
    if (latest.size() == most) latest.pop_front();
    latest.push_back(std::move(event));
}

}  // namespace platform
