#pragma once
// Which stage of its mode a run has come to. Most stages follow each other as they are listed. Where a themed
// one would come, it is drawn from all of them, and one that was played comes back less often.

#include <map>
#include <vector>

namespace game {

struct GamePlayModeInfo;

class StageOrder {
  public:
    // `stage` as the director counts them, from 0. Each is drawn once. -1: the mode has none.
    int At(int stage, const GamePlayModeInfo& rules);

  private:
    int Draw(const std::vector<int>& themed);

    std::map<int, int> drawn;                 // for the director's stage
    std::map<int, float> rateThemeSelection;  // of the mode's
};

}  // namespace game
