#pragma once
// A number that is told from outside, with the least and the most that the game can live with. Whatever lies
// beyond them is refused, as a word would be.
//
//     Bounded<0, 20> maxGoldBonuses{10};  // a day
//     Bounded<0.0f, 10.0f> goldDropMultiplier{1.2f};

#include <cmath>
#include <string>
#include <type_traits>

#include "engine/base/Json.h"
#include "engine/base/Strings.h"
#include "game/Game.h"

namespace game {

template <auto least, auto most>
class Bounded {
  public:
    using Number = std::remove_cv_t<decltype(most)>;

    constexpr Bounded() : Bounded(least) {}
    constexpr explicit Bounded(Number number) : value(number) {}
    constexpr operator Number() const { return value; }
    constexpr Bounded& operator=(Number number) { return value = number, *this; }

    static bool Allows(double number) {
        return number >= least && number <= most &&
               (std::is_floating_point_v<Number> || number == std::floor(number));
    }

  private:
    Number value;
};

}  // namespace game

template <auto least, auto most>
struct engine::ValueText<game::Bounded<least, most>> {
    using Value = game::Bounded<least, most>;
    static constexpr const char* expected = "a number within its bounds";
    static std::string ToText(const Value& value) { return ToJson<typename Value::Number>(value); }
    static bool FromText(Value& value, std::string_view text) {
        double number = 0;
        if (!ReadNumber(text, number) || !Value::Allows(number)) return false;
        value = static_cast<typename Value::Number>(number);
        return true;
    }
};
