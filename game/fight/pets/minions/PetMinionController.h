#pragma once
// One of the little ones of a pet that fights with them (PetMinionGroupController). The first rides on the
// pet and nothing can touch it; each of the others trails behind the one before it, fires like any pet, and
// whatever of the enemies touches it is its end. They come from the pool of bullets, and go back there.

#include "game/fight/pets/IPetController.h"

namespace game {

class PetMinionGroupController;

class PetMinionController : public IPetController {
    COMPONENT(PetMinionController, IPetController)
  public:
    void Join(PetMinionGroupController& leader);  // once in each life
    void SetUpFollow(Object& ahead, bool isFirst);
    void Appear() { animator->Play("appear"); }

    void Show();  // it flies, and fires
    void Hide();  // until its leader's ship is back

    void OnFrame() override {}  // whom it follows moves first
    void OnLateFrame() override;
    void OnContactEnter(Collider& own, Collider& other) override;
    void OnParticleTriggerEnter2D(ParticleSystemCollider& hit) override;
    void OnReturned() override;

  private:
    void SetUpHit(IBulletInfo* by);

    TemplateRef effDiePrefab;
    Ref<Object> look;
    Vec2 seat{0, 0.4f};  // of the one that rides

    Ref<PetMinionGroupController> leader;
    bool isFirstMinion = false;
    Vec2 velocity;
};

}  // namespace game
