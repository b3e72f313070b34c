/*
 * Computes the share of a change for each Ease. Eased answers the ends and the five single eases
 * itself. The rest stand in the enum in threes, In, Out and InOut, and Start knows only the In of
 * each; the other two are mirrored from it. The order of the enum is therefore part of the
 * calculation.
 */
#include "engine/motion/Ease.h"

#include <cmath>
#include <numbers>

namespace engine {

namespace {

constexpr float pi = std::numbers::pi_v<float>;

constexpr float Smooth(float t) { return t * t * (3 - 2 * t); }

// A ball that falls and springs up again, less and less; seen backwards.
float Bounce(float t) {
    constexpr struct {
        float width, height;
    } bounces[] = {{0.68f, 1}, {0.34f, 0.26f}, {0.2f, 0.11f}, {0.15f, 0.03f}};
    // Starts at the top of the first bounce when t is 1: 0.34 of a width of 0.68 gives 4 * 0.5 *
    // 0.5 = 1.
    float at = 1 - t + bounces[0].width / 2;
    for (const auto& [width, height] : bounces) {
        if (at <= width) return 4 * height * (at / width) * (1 - at / width);
        at -= width;
    }
    return 0;
}

// How each family starts; its end and its middle are mirrored from this.
float Start(Ease family, float t, bool isHalf) {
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
        case Ease::InSwing: {
            // InOut halves the result, so it needs more: the dip of 0.25 becomes 0.125, close to
            // the 0.13 of a whole one.
            const float overshoot = isHalf ? 3 : 2;
            return t * t * ((overshoot + 1) * t - overshoot);
        }
        case Ease::InBounce:
            return Bounce(t);
        default:  // elastic: a swing that grows a thousandfold
            return -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * pi / 0.3f);
    }
}

}  // namespace

float Eased(Ease ease, float t) {
    if (!(t > 0)) return 0;
    if (t >= 1) return 1;
    if (ease == Ease::Linear) return t;
    if (ease == Ease::Smooth) return Smooth(t);
    if (ease == Ease::Smoother) return Smooth(Smooth(t));
    if (ease == Ease::Fade) return t * t * t * (t * (6 * t - 15) + 10);
    // The end was answered above, so the jump to 1 comes only there.
    if (ease == Ease::Hold) return 0;

    const int place = static_cast<int>(ease) - static_cast<int>(Ease::InSine);
    // OutBack is at place 19 from InSine; 19 % 3 is 1, and one step back is InBack.
    const Ease family = static_cast<Ease>(static_cast<int>(ease) - place % 3);
    switch (place % 3) {
        case 0:
            return Start(family, t, false);
        case 1:
            return 1 - Start(family, 1 - t, false);
        default:
            return t < 0.5f ? Start(family, 2 * t, true) / 2 : 1 - Start(family, 2 - 2 * t, true) / 2;
    }
}

}  // namespace engine
