#pragma once
// For answers that may never come: a routine waits that many real seconds for one, and then goes on with an
// empty value, which means that it failed. Nobody hears what comes later.
//
//     const bool isReady = co_await Within(10, network.init());

#include "engine/base/Request.h"
#include "engine/scene/World.h"

namespace engine {

template <class T>
class Within {
  public:
    Within(double realSeconds, Request<T> request)
        : end(World::Current().time.realNow + realSeconds), asked(std::move(request)) {}

    bool IsAnswered() const { return asked.IsAnswered() || World::Current().time.realNow >= end; }
    T TakeAnswer() const { return asked.TakeAnswer(); }

  private:
    double end;
    Request<T> asked;
};

}  // namespace engine
