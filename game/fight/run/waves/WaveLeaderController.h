#pragma once
// Leads one wave: sends its patterns one after the other, drops a reward with the last, and is gone when all
// of their monsters are. The director makes one for each wave, chest, meteor shower and boss.

#include <vector>

#include "engine/scene/Component.h"
#include "game/catalogue/waves/WavePattern.h"

namespace game {

class WaveController;
class WaveManager;

class WaveLeaderController : public Component {
    COMPONENT(WaveLeaderController, Component)
  public:
    enum class TypePattern { monster, magicChest, boss, eventMonster, meteor };
    struct Order {
        TypePattern type = TypePattern::monster;
        std::vector<const WavePatternInfo*> patterns;
        float lifeTimeBonus = 0;  // seconds between the end of its last monster and its own
        float shareOfStage = 0;   // by so much the boss is nearer when all have been sent
    };

    // With its last monster, unless the ship is lost by then. How far a run came goes by it.
    static void CountWhenCleared(WaveController& wave);
    // Until the warning has gone; then the fight may begin.
    static Routine AnnounceBoss(const WavePattern& boss, int level);
    // Ends when the wave is over, whatever became of its patterns.
    Routine Play(Ref<WaveManager> director, Order order);
    void GiveWay() const;  // a boss comes: whoever is left of a wave of monsters retreats

  private:
    WaveController& Send(WaveManager& director, TypePattern type, const WavePattern& pattern);

    TypePattern leads = TypePattern::monster;
    int waveSummoned = 0;
};

}  // namespace game
