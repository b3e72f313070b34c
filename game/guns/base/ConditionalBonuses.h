#pragma once
// Keeps those bonuses of a gun's host up to date that hold only for a while: after misses, in boss fights,
// while the ship stands still. A gun has one from its first shot until it is reset. They end on time,
// whatever becomes of the gun.

#include <memory>
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Routine.h"
#include "game/Game.h"

namespace game {

struct CharactorParameterBonus;
class GamePlayManager;
class IGunController;

class ConditionalBonuses : public Referable {
  public:
    ConditionalBonuses(IGunController& gun, GamePlayManager& run);
    ~ConditionalBonuses() override { watch.Stop(); }

    void EndAll();  // those that have grown; they may grow again

  private:
    template <class... Args, class Handler>
    void On(Event<Args...>& event, Handler handler);
    void WatchShots();
    void WatchRun(GamePlayManager& run);
    void WatchSkills(GamePlayManager& run);

    static Routine Watch(ConditionalBonuses* self);
    void Pass(float seconds);
    void CountEnemiesAround();
    void EndBerserk();
    void Set(float& total, float to);

    IGunController& gun;
    const std::shared_ptr<CharactorParameterBonus> host;
    Routine watch;

    float stillFor = 0;
    float berserkLeft = 0;
    float sinceKill = 0;
    int shots = 0;
    std::vector<float> boosts, wounds;  // seconds that each has left
};

}  // namespace game
