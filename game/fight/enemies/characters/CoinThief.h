#pragma once
// The thief among the monsters. It comes down to where coins fall, draws them in and swallows them, and is
// fatter for each. When it is full it leaves with all of it; killed before, it gives back twice as much.

#include "game/fight/combat/FindTargetController.h"
#include "game/fight/combat/items/MyCollider2D.h"
#include "game/fight/enemies/movement/IMonsterController.h"

namespace game {

class CoinThief : public IMonsterController {
    COMPONENT(CoinThief, IMonsterController)
  public:
    void Install(int hpLevel, int atkLevel, int index) override;
    void StartMove() override { raid = StartRoutine(Steal()); }
    void DestroyEnemy() override;

    void OnFrame() override;

  protected:
    void OnRetreat() override;
    void DropItemWhenDie() override;

  private:
    Routine Steal();
    Routine Leave();
    void Fly(Vec2 way);
    void Swallow();

    float speed = 3;             // units a second
    int maxGoldCollect = 5;      // with more than that it leaves
    float growth = 0.05f;        // times its size, for each coin
    TemplateRef itemGoldPrefab;  // what it gives back for each
    std::string sfxSwallow = "foeClink";
    Ref<FindTargetController> findTargetController;
    Ref<MyCollider2D> myCollider, myAuraCollider;  // what touches it is swallowed, what is near is drawn in

    Routine raid;
    Spawned<Object> coin;  // that it is after
    int coinsRobbed = 0;
    bool isHungry = false;
};

}  // namespace game
