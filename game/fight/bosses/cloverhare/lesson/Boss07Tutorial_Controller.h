#pragma once
// The boss of a new player's very first run: the clover hare, in a play of three acts. She throws rings of
// her children at the ship, then fans of them, while more jump out of burrows beside her; and at last she
// speaks a spell that no shot can break, so that the player learns what the special skill is for. The lesson
// says when she begins, and hears how it went.
//
//     boss.onSpellCast.Add(this, [this] { TeachSkill(); });
//     boss.onBeaten.Add(this, [this] { SayGoodbye(); });
//     boss.StartRoutine(boss.Tutorial_ControlRoutine());

#include "game/fight/bosses/base/IBossController.h"

namespace game {

class Burrow;
class Leveret;

// The first act. She stands on one side, the ring on the other.
struct LeveretRings {
    Vec2 herPlace{2, 3.5f}, place{1, 3.5f};  // on the right
    int amount = 10;                         // one in the middle, the others around it
    float radius = 1, speed = 8;
    float untilHealth = 0.7f;  // a share of it, as below
    FIELDS(LeveretRings, herPlace, place, amount, radius, speed, untilHealth)
};
struct LeveretFans {
    float positionY = 3, aside = 1.5f;  // of her places: left, middle, right
    int count = 3, amount = 3;          // fans at each place, leverets in each of them
    float range = 90, speed = 5, pause = 0.1f;
    float untilHealth = 0.15f;
    FIELDS(LeveretFans, positionY, aside, count, amount, range, speed, pause, untilHealth)
};
struct BurrowThrows {
    Vec2 place{1, 1.5f};  // of the right one
    int amount = 3;       // leverets that jump out, one after the other
    float every = 2, pause = 0.35f, speed = 5;
    FIELDS(BurrowThrows, place, amount, every, pause, speed)
};
struct CloverSpell {
    int burrows = 10;
    float distance = 2, apart = 60;    // degrees from one to the next
    float rotation = -10;              // degrees a second
    int leverets = 10;                 // in each of them
    float rumble = 0.5f, thunder = 1;  // how far the camera shakes
    FIELDS(CloverSpell, burrows, distance, apart, rotation, leverets, rumble, thunder)
};
struct CloverSpellEffects {
    TemplateRef appear, magic, summonBall, shield, charge, sphere, enchant, nova;
    FIELDS(CloverSpellEffects, appear, magic, summonBall, shield, charge, sphere, enchant, nova)
};

class Boss07Tutorial_Controller : public IBossController {
    COMPONENT(Boss07Tutorial_Controller, IBossController)
  public:
    Boss07Tutorial_Controller();
    ~Boss07Tutorial_Controller() override;

    Event<> onSpellCast;  // the play is over, and she can't be harmed; only the lesson can end it
    Event<> onBeaten;     // at once, before she falls

    int currentPhase = 0;  // the act: 1 to 3, once it has begun

    Routine Tutorial_ControlRoutine();

    void Install(int hpLevel, int atkLevel, int index) override;
    void SetUpDie() override;
    void OnReturned() override;

  protected:
    Routine Enter() override;
    Routine Attack() override;

  private:
    Routine ThrowRings();
    Routine CallRing(float side);
    Routine ThrowRing(float side);

    Routine TossFans();
    void TossFan();
    Routine ThrowOutOf(Spawned<Burrow> dug);

    Routine SpeakSpell();
    Routine CircleWithBurrows();
    Routine BurstBurrows();
    void CastShadow(bool on);  // over the sky; nothing is to happen to the ship meanwhile

    Leveret& CallLeveret(Vec2 from);
    Burrow& Dig(Vec2 place);
    Vec2 WayToShip(Vec2 from) const;  // straight down, while there is none
    void Shake(float time, float intensity);
    void Prepare(size_t count);

    TemplateRef leveret, burrow;
    Vec2 home{0, 2.5f};
    float moveDuration = 0.4f;
    LeveretRings rings;
    LeveretFans fans;
    BurrowThrows digging;
    CloverSpell spell;
    CloverSpellEffects effects;
    Ref<Object> charm;  // in her paws: her magic comes out of it

    std::vector<Spawned<Leveret>> ring;
    std::vector<Spawned<Burrow>> burrows;
    Routine preparing;  // of leverets for the pool
    bool isShadowCast = false;
};

}  // namespace game
