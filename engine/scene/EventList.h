#pragma once
// Calls that designers wire up: what a button opens, what a boss's last breath sets off. A component lists
// one among its authored fields and calls it when the moment has come.
//
//     <Button>
//       <onClick target="/shop" operation="Open" argument="gems"/>
//       <onClick operation="PlaySound"/>            its own object
//     </Button>

#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/scene/Object.h"

namespace engine {

// An operation of any component of the target.
struct EventCall {
    Ref<Object> target;
    std::string operation;
    std::string argument;
    FIELDS(EventCall, target, operation, argument)
};

class EventList {
  public:
    std::vector<EventCall> calls;

    void operator()() const;

    static Type DescribeType();  // to templates it is a list of calls
};

}  // namespace engine
