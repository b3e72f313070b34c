#pragma once
// The fourth boss: a crab who cuts every snowflake of the sky, and wears his pincushion for a crown. He drops
// the blades of his shears while he glides from side to side; or he shuts his eyes, spins, and snowflakes fly
// off him in a fan that turns with him. His claws are shields.

#include <array>

#include "game/fight/bosses/base/IBossController.h"

namespace game {

class Claw;
class IGunOfBossController;

// Where he glides: so far on the other side of the middle, at any of these heights.
struct Glide {
    Range across{0.5f, 3}, height{1, 5};
    float speed = 0.5f;
    FIELDS(Glide, across, height, speed)
};
struct DropBladesCommand {
    Glide glide;          // twice and three times as fast in his second and third phase
    float delay = 0.05f;  // after each blade
    Range blades;         // at most so many; none: for as long as he glides
    FIELDS(DropBladesCommand, glide, delay, blades)
};
struct SpinCommand {
    Glide glide{.across = {0.5f, 2}, .speed = 2};
    float spinSpeed = 180;  // degrees a second
    float spinUp = 0.36f;   // seconds until he is so fast
    float delay = 0.3f;     // between two snowflakes
    float turn = 20;        // degrees from one to the next, less `turnLess` for each phase
    float turnLess = 10;
    Range spokes = 1;  // snowflakes at once, all around him; more and more
    float rim = 0;     // how far from his middle they leave
    FIELDS(SpinCommand, glide, spinSpeed, spinUp, delay, turn, turnLess, spokes, rim)
};

class SnowTailor : public IBossController {
    COMPONENT(SnowTailor, IBossController)
  public:
    SnowTailor();
    ~SnowTailor() override;

    void Install(int hpLevel, int atkLevel, int index) override;

    void OnShoot();  // called by his clips: a blade leaves

  protected:
    Routine Enter() override;
    Routine Attack() override;

  private:
    Routine DropBlades();
    Routine SpinAndSpray();

    int DrawAttack();
    void StartGlide(const Glide& how, float speed);
    Routine Spin();
    void SprayAll(float heading);

    Ref<Claw> leftClaw, rightClaw;
    Ref<IGunOfBossController> blades, snowflakes;
    Vec2 home{0, 3.5f};
    DropBladesCommand dropBlades;
    SpinCommand spin;
    float delayBetweenAttacks = 2;

    Routine gliding;
    std::array<int, 2> weights{};  // of his attacks: what he has just done becomes less likely
};

}  // namespace game
