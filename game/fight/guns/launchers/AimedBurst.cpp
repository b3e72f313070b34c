// Takes aim for a moment before each burst: a line shows where it will be, and follows the pet meanwhile.

#include "engine/draw/Line.h"
#include "engine/scene/World.h"
#include "game/fight/guns/launchers/ExplosionLauncherController.h"

namespace game {

class AimedBurst : public ExplosionLauncherController {
    COMPONENT(AimedBurst, ExplosionLauncherController)
  public:
    void OnCreated() override { Lower(); }
    void OnDisabled() override {
        Lower();
        ExplosionLauncherController::OnDisabled();
    }
    void ResetData() override {
        Lower();
        ExplosionLauncherController::ResetData();
    }
    void OnLateFrame() override {
        if (aimLine->GetObject().IsSwitchedOn()) Aim();
    }

  protected:
    void CreateExplosion(Vec2 position, Vec2 destination) override {
        aimsAt = destination;
        aimLine->GetObject().SetActive(true);
        Aim();
        StartRoutine(Burst(position, destination));
    }

  private:
    static constexpr float aimLineDuration = 0.2f;

    Routine Burst(Vec2 position, Vec2 destination) {
        co_await Seconds(aimLineDuration);
        Lower();
        ExplosionLauncherController::CreateExplosion(position, destination);
    }
    void Aim() {
        aimLine->points = {Position(), aimsAt};
        if (sight) sight->SetPosition(aimsAt);
    }
    void Lower() { aimLine->GetObject().SetActive(false); }

    Ref<Line> aimLine;  // in the world, on an object of its own
    Ref<Object> sight;  // below that: what is seen where it will burst
    Vec2 aimsAt;
};
DESCRIBE(AimedBurst) { AUTHORED(aimLine, sight); }

}  // namespace game
