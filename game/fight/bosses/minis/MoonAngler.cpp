// An otter who fishes for stars, with half a moon for a boat. He throws his floats in fans; then he leaves
// some of them hanging in the sky, each on a line, slips away to the other side, and reels them all in.

#include "game/core/Chance.h"
#include "game/fight/bosses/minis/FishingLine.h"
#include "game/fight/bosses/minis/VanishingBoss.h"
#include "game/fight/guns/bullets/IBulletController.h"
#include "game/fight/guns/patterns/GunNormalRecallController.h"

namespace game {

class MoonAngler : public VanishingBoss {
    COMPONENT(MoonAngler, VanishingBoss)
  public:
    void TightenLines() {  // a clip says when
        for (const Spawned<IBulletController>& cast : gunRecall->SavedBullets())
            if (auto* line = cast ? cast->GetObject().Find<FishingLine>() : nullptr) line->Tighten();
    }

  private:
    Routine Round() override {
        for (int pass = 0; pass < 3; ++pass) co_await SpreadShoot();
        co_await RecallAttack();
        myAnimator->Play("Move");
        co_await WaitForSeconds(1);
    }

    Routine SpreadShoot() {
        co_await PoseUntilShot("Attack");
        gunNormal->SetUpShot();
        co_await Fired(gunNormal);
        co_await FinishPose();
        co_await FadeOut();
        co_await FadeIn(DrawPlace());
    }

    Routine RecallAttack() {
        const float side = Chance().Share() > 0.5f ? 1.0f : -1.0f;
        co_await SlipTo(side);
        for (int volley = 0; volley < 3; ++volley) {
            co_await PoseUntilShot("Attack");
            gunRecall->SetUpShot();
        }
        co_await SlipTo(-side);
        co_await Pose("Recall");
        co_await WaitForSeconds(delayBeforeRecall);
        gunRecall->Recall();
    }

    Routine SlipTo(float side) {
        const float off = Chance().Between(-0.5f, 0.5f);
        co_await FadeOut();
        co_await WaitForSeconds(delayAfterFadeOut);
        co_await FadeIn({side + off, height + off});
    }

    Ref<GunController> gunNormal;
    Ref<GunNormalRecallController> gunRecall;
    float delayBeforeRecall = 0.5f;
    float height = 3;  // where he fishes
};
DESCRIBE(MoonAngler) {
    AUTHORED(gunNormal, gunRecall, delayBeforeRecall, height);
    OPERATIONS(TightenLines);
}

}  // namespace game
