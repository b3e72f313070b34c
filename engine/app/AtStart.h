#pragma once
// What begins with the program, whatever its first scene is: called once the world is there. For what the
// game itself doesn't need to know of.
//
//     static const AtStart watching([] { World::Current().Get<FrameWatch>(); });

#include <functional>

namespace engine {

struct AtStart {
    explicit AtStart(std::function<void()> begin);
    static void CallAll();
};

}  // namespace engine
