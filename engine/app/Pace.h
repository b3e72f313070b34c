#pragma once
// How many game frames are due. Each is 1/60 s, whatever the display does: a late device runs up to four at
// once, then lets the rest go.

#include <algorithm>
#include <cmath>

namespace engine {

class Pace {
  public:
    static constexpr int most = 4;

    int Due(double secondsSinceLast) {
        debt += secondsSinceLast * 60;
        // Half a frame of tolerance, so that a display that is a little early or late still gets one each
        // time.
        const double due = std::clamp(std::floor(debt + 0.5), 0.0, double(most));
        debt = std::min(debt - due, 0.5);
        return static_cast<int>(due);
    }

  private:
    double debt = 0;  // in frames
};

}  // namespace engine
