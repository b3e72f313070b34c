// Rams once for each touch of the sky. One with a compass carries an arrow that swings from side to side, and
// rams the way that it points at this moment.

#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "engine/scene/World.h"
#include "game/fight/guns/contact/ButtController.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/run/CheckLogicGamePlay.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/PlayerManager.h"

namespace game {

class PetRammer : public IPetController {
    COMPONENT(PetRammer, IPetController)
  public:
    void OnEnabled() override {
        World::Current().Get<Input>().fingerDown.Add(this, [this](const Finger& f) { OnFingerDown(f); });
        if (myCompass) myCompass->SetActive(true);  // menus leave it out
    }
    void OnDisabled() override { World::Current().Get<Input>().fingerDown.Remove(this); }

  protected:
    void Arm() override {
        Ram().callbackComeBackFinished.Set(this, [this] {
            Ram().PauseShot();
            ShowCompass(true);
        });
        if (!myCompass) return;
        Ram().callbackStartPush.Set(this, [this] {
            GetObject().SetAngle(myCompass->Angle());
            ShowCompass(false);
        });
        if (GamePlayManager* run = GamePlayManager::Current(); run && run->playerManager)
            run->playerManager->AsyncCompass().Set(this,
                                                   [this](float angle) { myCompass->SetLocalAngle(angle); });
    }
    void StartAttack() override {}  // it waits for a finger
    void PauseAttack() override {}  // whom it is about to ram, it rams
    void ResumeAttack() override {}
    void StopAttack() override {
        IPetController::StopAttack();
        ShowCompass(true);
    }
    void Forget() override {
        firstTouch = false;
        ShowCompass(true);
    }

  private:
    ButtController& Ram() const { return static_cast<ButtController&>(*Gun()); }

    void ShowCompass(bool on) {
        if (myCompass) ScaleTo(*myCompass, on ? 1 : 0, 0.12f).Ease(on ? Ease::OutBack : Ease::InQuad);
    }

    void OnFingerDown(const Finger& finger) {
        const GamePlayManager* run = GamePlayManager::Current();
        if (!run || !isInstalled || !host || !host->IsFlying() ||
            !CheckLogicGamePlay::CheckCanLetTouchDownInGame(*run, finger))
            return;
        if (!std::exchange(firstTouch, true)) return;  // that one only takes the ship in hand
        if (finger.index != 0 || !IsFlying() || IsSilent()) return;
        Ram().state == IGunController::State::shot ? Ram().ResumeShot() : Ram().SetUpShot();
    }

    Ref<Object> myCompass;
    bool firstTouch = false;  // there was one
};
DESCRIBE(PetRammer) {
    AUTHORED(myCompass);
    NEEDS_RUN();
}

}  // namespace game
