#pragma once
// The rhythm in which a monster attacks: one step after the other, each with a clip that shows it coming, and
// a wait that is shorter at higher levels and longer when it is slowed. The clip's event "Shoot" fires the
// guns of the step; without a clip they fire at once.
//
//     <MonsterAttack start="0.5..1.5">
//       <steps clip="Shot" guns="left" then="0.3"/>
//       <steps clip="Shot" guns="right" then="2"/>
//     </MonsterAttack>

#include <string>
#include <vector>

#include "engine/base/Random.h"
#include "engine/scene/Component.h"
#include "engine/scene/EventList.h"
#include "game/Game.h"

namespace game {

class IMonsterController;
class Lunges;

// Which part of a wait a slow makes longer, when it begins or ends meanwhile: all of it, what is left, only
// the next one, or none ever.
enum class SlowedWait { Whole, Left, Next, Never };
ENUM_NAMES(SlowedWait, Whole, Left, Next, Never)

struct AttackStep {
    Symbol clip;
    Ref<Object> guns;  // with all guns in it; none: all of the monster's
    EventList calls;   // for what is not a gun
    float then = 2;    // seconds until the next step
    SlowedWait slowed = SlowedWait::Whole;
    bool countsInIce = false;  // while it is frozen; it strikes when it has thawed
    FIELDS(AttackStep, clip, guns, calls, then, slowed, countsInIce)
};

class MonsterAttack : public Component {
    COMPONENT(MonsterAttack, Component)
  public:
    enum class Order { InTurn, Random, Sides };  // Sides: the first step left of the middle, else the second
    MEMBER_ENUM_NAMES(Order, InTurn, Random, Sides)

    void StartShot();  // unless it attacks already
    void StopShot() { running = false; }
    void Shoot();  // the guns of the present step

    void OnEnabled() override;
    void OnFrame() override;
    void OnReturned() override { running = false; }

  private:
    void Strike();
    bool IsWaitOver();

    std::vector<AttackStep> steps;
    Range start = 0;  // seconds before the first; a slow stretches what is left of them
    Order order = Order::InTurn;
    int times = -1;              // steps; then it ends until StartShot is called again; -1: it never ends
    bool startsByItself = true;  // as soon as it has flown into the screen
    std::vector<std::string> shotSounds;  // one is drawn for each life

    Ref<IMonsterController> monster;
    Ref<Lunges> lunges;  // meanwhile it waits
    bool running = false;
    size_t present = 0;
    int struck = 0;
    bool isComing = false;  // what the present clip shows; slowed, that may take longer than the wait
    float elapsed = 0, wait = 0;
    float paceAtStrike = 1;
};

}  // namespace game
