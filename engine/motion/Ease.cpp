#include "engine/motion/Ease.h"

#include <cmath>
#include <numbers>

namespace engine {

namespace {

constexpr float pi = std::numbers::pi_v<float>;

// How each family starts; its end and its middle are mirrored from this.
float Start(Ease family, float t) {
    switch (family) {
        case Ease::InSine:
            return 1 - std::cos(t * pi / 2);
        case Ease::InQuad:
            return t * t;
        case Ease::InCubic:
            return t * t * t;
        case Ease::InQuart:
            return t * t * t * t;
        case Ease::InQuint:
            return t * t * t * t * t;
        case Ease::InCircle:
            return 1 - std::sqrt(1 - t * t);
        case Ease::InBack: {
            constexpr float overshoot = 1.70158f;
            return t * t * ((overshoot + 1) * t - overshoot);
        }
        default:  // elastic: a swing that grows a thousandfold
            return -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * pi / 0.3f);
    }
}

}  // namespace

float Eased(Ease ease, float t) {
    if (!(t > 0)) return 0;
    if (t >= 1) return 1;
    if (ease == Ease::Linear) return t;
    if (ease == Ease::Smooth) return t * t * (3 - 2 * t);
    if (ease == Ease::Hold) return 0;

    const int place = static_cast<int>(ease) - static_cast<int>(Ease::InSine);
    const Ease family = static_cast<Ease>(static_cast<int>(ease) - place % 3);
    switch (place % 3) {
        case 0:
            return Start(family, t);
        case 1:
            return 1 - Start(family, 1 - t);
        default:
            return t < 0.5f ? Start(family, 2 * t) / 2 : 1 - Start(family, 2 - 2 * t) / 2;
    }
}

}  // namespace engine
