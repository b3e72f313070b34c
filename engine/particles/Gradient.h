#pragma once
// A colour that changes on its way from 0 to 1, written as its stops: "0 #ffffff, 0.7 #ff8040, 1 #ff804000".
// Copies share their stops.

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Type.h"

namespace engine {

class Gradient {
  public:
    struct Stop {
        float at;
        Color color;
    };

    Gradient() = default;  // white all the way
    explicit Gradient(std::vector<Stop> ordered);

    Color At(float share) const;
    const std::vector<Stop>& Stops() const;

  private:
    std::shared_ptr<const std::vector<Stop>> stops;
};

template <>
struct ValueText<Gradient> {
    static constexpr const char* expected = "colours and their places, such as 0 #ffffff, 1 #ff804000";
    static std::string ToText(const Gradient& gradient);
    static bool FromText(Gradient& gradient, std::string_view text);
};

}  // namespace engine
