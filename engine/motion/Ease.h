#pragma once
// How a change runs from its start (0) to its end (1). Tweens, paths and clips take one of these by name.

#include <cstdint>

#include "engine/base/Type.h"

namespace engine {

enum class Ease : uint8_t {
    Linear,
    Smooth,    // gentle at both ends
    Smoother,  // and more so
    Fade,      // between the two
    Hold,      // stays at the start until the end
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InCircle,
    OutCircle,
    InOutCircle,
    InBack,
    OutBack,
    InOutBack,  // goes a tenth too far
    InElastic,
    OutElastic,
    InOutElastic,  // swings around its end
    InSwing,
    OutSwing,
    InOutSwing,  // like Back, and further
    InBounce,
    OutBounce,
    InOutBounce,  // falls onto its end and springs up again
};
ENUM_NAMES(Ease, Linear, Smooth, Smoother, Fade, Hold, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad,
           InCubic, OutCubic, InOutCubic, InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint,
           InCircle, OutCircle, InOutCircle, InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic,
           InSwing, OutSwing, InOutSwing, InBounce, OutBounce, InOutBounce)

// The share of the change that is done at a share t of its time. Exactly 0 at 0 and 1 at 1, also outside of
// them.
float Eased(Ease ease, float t);

}  // namespace engine
