#include "engine/scene/EventList.h"

#include "engine/base/Log.h"
#include "engine/scene/Component.h"

namespace engine {

void EventList::operator()() const {
    const std::vector<EventCall> now = calls;  // a call may change the list, or destroy whoever holds it
    for (const EventCall& call : now)
        Guarded("in the event \"" + call.operation + "\"",
                [&] { call.target->Call(call.operation, call.argument); });
}

Type EventList::DescribeType() {
    static_assert(sizeof(EventList) == sizeof(std::vector<EventCall>));
    Type type = TypeOf<std::vector<EventCall>>();
    type.name = "event list";
    return type;
}

}  // namespace engine
