/*
 * Keeps the callbacks of AtStart objects in one list and runs them in the order of their
 * construction, each under Guarded.
 */
#include "engine/app/AtStart.h"

#include <utility>
#include <vector>

#include "engine/base/Log.h"

namespace engine {

// Made on first use, since static objects in other sources may add to it before this file's own
// statics exist.
static std::vector<std::function<void()>>& All() {
    static std::vector<std::function<void()>> all;
    return all;
}

AtStart::AtStart(std::function<void()> begin) { All().push_back(std::move(begin)); }

void AtStart::CallAll() {
    for (const auto& begin : All()) Guarded("at the start", begin);
}

}  // namespace engine
