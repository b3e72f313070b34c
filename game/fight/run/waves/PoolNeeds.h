#pragma once
// How many enemies of each kind a stage can have in play at once, and what they shoot, so that all are made
// before it begins and nothing has to be made in the middle of a fight.

#include <string>
#include <vector>

#include "game/fight/run/waves/StageWaves.h"

namespace game {

class IEnemyController;

class PoolNeeds {
  public:
    void AddStage(const std::vector<WaveMonsterInfo>& waves);    // as many as its fullest wave has
    void AddPattern(const WavePattern& pattern, int times = 1);  // beside all others
    // What the enemies so far bring with them: the shots of their guns, and whatever else they say that they
    // need.
    void AddCompanions();

    int Count(std::string_view pool, TemplateRef what) const;  // 0 for what is not needed

    static void Clear();  // idle enemies, and all that they brought

    void FillNow() const;
    // The same while the game goes on, a few each frame. Idle ones that nobody needs go first.
    Routine Fill() const;

  private:
    struct Need {
        std::string pool;
        TemplateRef what;
        int count = 0;
    };
    void AddTreasure(const IEnemyController& boss);
    int& CountOf(std::string_view pool, TemplateRef what);
    void RemoveIdleOthers(const char* pool) const;
    void ExpectPictures() const;

    std::vector<Need> needs;  // in the order in which they were found
};

}  // namespace game
