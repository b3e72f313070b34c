#pragma once
// Keeps those bonuses of a ship or pet up to date that hold only for a while: after misses, in boss fights,
// while the ship stands still. All guns of one host share them, lent ones too, from their first shot until
// they are reset: what one of them does counts once, and makes all of them stronger. A gun that is switched
// off neither gives nor takes; what has grown ends on time all the same, or with the last of them.

#include <memory>
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Routine.h"
#include "game/Game.h"

namespace game {

struct CharactorParameterBonus;
class GamePlayManager;
class ICharacterController;
class IGunController;

class ConditionalBonuses : public Referable {
  public:
    // The only ones of this host, for as long as one of its guns holds on to them.
    static std::shared_ptr<ConditionalBonuses> OfHost(const std::shared_ptr<CharactorParameterBonus>& host,
                                                      GamePlayManager& run);

    ConditionalBonuses(std::shared_ptr<CharactorParameterBonus> host, GamePlayManager& run);
    ~ConditionalBonuses() override;

    void Join(IGunController& gun);
    void Leave(IGunController& gun);
    void Allow(bool toGrow);  // forbidding it ends those that have grown

  private:
    void WatchRun(GamePlayManager& run);
    void WatchSkills(GamePlayManager& run);
    void HoldWhileBossFights();

    static Routine Watch(ConditionalBonuses* self);
    void Pass(float seconds);
    void CountEnemiesAround();
    void BeginBerserk();
    void EndBerserk();
    void EndAll();
    bool HasGun() const;  // that is switched on
    bool CanGrow() const { return isAllowed && HasGun(); }
    void Set(float& total, float to);
    void TellGuns();  // that their values have changed

    const std::shared_ptr<CharactorParameterBonus> host;
    std::vector<Ref<IGunController>> guns;
    Ref<ICharacterController> shooter;
    Routine watch;

    bool isAllowed = true, bossFights = false;
    float stillFor = 0;
    float berserkLeft = 0;
    float sinceKill = 0;
    int shots = 0;
    std::vector<float> boosts, wounds;  // seconds that each has left
};

}  // namespace game
