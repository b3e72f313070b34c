#pragma once
// The special skill of a ship. Each use throws a burst of strikes over the whole sky: bullets that pass
// through everybody, wipe away the shots of enemies, and move as their own clips say. Meanwhile a light
// stands around the ship, and some skills fill the sky with a sight of their own and make it tremble. What
// strikes, where and how fast is written in assets/templates/skills; the charge is the button's business.

#include <string>
#include <vector>

#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "game/fight/team/AuraController.h"
#include "game/fight/team/skills/ITambletSkillController.h"

namespace game {

class IMountController;

class ActiveSkillController : public ITambletSkillController {
    COMPONENT(ActiveSkillController, ITambletSkillController)
  public:
    void Install(IMountController& host, int lvBullet, float damagePerHit, int numWavePerShot);  // once

    void SetUpShot() override;  // each call begins a burst of its own, whatever else is still flying
    void SetUpStopShot() override;

    // Another skill takes its place: it is gone as soon as its last burst is over.
    void Retire();

    void OnLateFrame() override;

  private:
    struct BulletPrefab {
        TemplateRef prefab;
        float size = 1;
        FIELDS(BulletPrefab, prefab, size)
    };

    Routine Shot();
    Routine PlaySfxAgainAndAgain();
    void Strike(int wave) const;
    Vec2 PlaceOf(int wave) const;
    const BulletPrefab& CurrentBulletPrefab() const;

    std::vector<BulletPrefab> bulletPrefabs;  // for each level
    Ref<AuraController> aura;                 // around the ship
    Ref<AuraController> effect;               // fills the sky

    Vec2 posRange{1, 1};  // how far from the middle of the sky a strike may be
    Range rows;           // or the heights that they climb from the first to the last
    bool mirrorsEveryOther = true;

    float delay = 0.1f;  // seconds from one strike to the next
    float duration = 0;  // or of all of them together
    float delayAfterShot = 0;
    float delayHideEffectAfterEnd = 0;

    std::string sfx;      // of each strike
    int playSfxTime = 0;  // or so many times, whatever strikes
    float delaySfx = 0;

    Ref<IMountController> host;
    int lvBullet = 1;
    float damagePerHit = 0;
    int numWavePerShot = 0;
    int burstsInPlay = 0;
    bool isRetired = false;
};

}  // namespace game
