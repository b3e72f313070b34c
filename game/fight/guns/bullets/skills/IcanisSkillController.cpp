// A special skill: a body dashes across the whole screen, at another height each time, and strikes everybody
// on its way.

#include "engine/motion/Tween.h"
#include "game/core/Chance.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class IcanisSkillController : public BulletController {
    COMPONENT(IcanisSkillController, BulletController)
  public:
    void SetUpMove(Ease) override {}  // its body moves
    void OnEnabled() override { StartRoutine(Dash()); }

  private:
    Routine Dash() {
        const Vec2 from(-3, static_cast<float>(DrawWhole({-3, 4}))),
            to(12, static_cast<float>(DrawWhole({-5, 4})));
        for (const Ref<Object>& part : {body, trail, explosion})
            if (part) part->SetActive(true);
        body->JumpTo(from);
        body->SetAngle(AngleOf(to - from));
        co_await MoveTo(*body, to, AtSpeed(dashSpeed)).Ease(Ease::Linear);
        body->SetActive(false);
        co_await Seconds(0.3f);  // its trail fades
        SelfDestruction();
    }

    Ref<Object> body, trail, explosion;
    float dashSpeed = 3;
};
DESCRIBE(IcanisSkillController) { AUTHORED(body, trail, explosion, dashSpeed); }

}  // namespace game
