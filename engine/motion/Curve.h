#pragma once
// A line drawn through keys: an ease of one's own, a speed over time, a size over a life. Designers write it
// as "0 0, 0.3 1.2, 1 1" (time and value); it runs smoothly through its keys and never beyond them. A third
// and fourth number set the slope before and after a key. Copies share their keys.

#include <memory>
#include <vector>

#include "engine/base/Type.h"

namespace engine {

class Curve {
  public:
    struct Key {
        float time, value;
        float slopeIn, slopeOut;
    };

    Curve() = default;  // a straight line from 0 to 1
    explicit Curve(std::vector<Key> ordered);
    // The slopes are chosen.
    static Curve Through(std::vector<std::pair<float, float>> points);

    float At(float time) const;  // before the first key and after the last one it is flat
    float Start() const { return keys ? keys->front().time : 0; }
    float End() const { return keys ? keys->back().time : 1; }
    bool IsEmpty() const { return !keys; }
    const std::vector<Key>& Keys() const;

  private:
    std::shared_ptr<const std::vector<Key>> keys;
};

template <>
struct ValueText<Curve> {
    static std::string ToText(const Curve& curve);
    static bool FromText(Curve& curve, std::string_view text);
};

}  // namespace engine
