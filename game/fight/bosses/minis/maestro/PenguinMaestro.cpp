// A penguin who conducts the sky. His notes come in two bars that fit between each other, or hang in the air
// as a tune before they go for the ship; and his horns play solos. Whoever shoots one of those down hears its
// last chord.

#include "game/core/Chance.h"
#include "game/fight/bosses/minis/WanderingBoss.h"
#include "game/fight/bosses/minis/maestro/SoloHorn.h"
#include "game/fight/guns/patterns/GunController.h"

namespace game {

class PenguinMaestro : public WanderingBoss {
    COMPONENT(PenguinMaestro, WanderingBoss)
  public:
    void BeatTime() {  // a clip says when
        (++beats % 2 == 1 ? gunFirstBar : gunSecondBar)->SetUpShot();
    }

  private:
    enum { spread, tune, solos };

    Routine Enter() override {
        horns.clear();
        for (const float side : {-1.0f, 1.0f}) CallHorn(side);
        co_await WanderingBoss::Enter();
        for (const Spawned<SoloHorn>& horn : horns)
            if (horn) horn->Run();
    }

    void CallHorn(float side) {
        const Vec2 place{side * 2.2f, positionYRange.max - 1.5f};
        auto& horn = Spawn<SoloHorn>(minionPrefab, {place.x, 10});
        horn.Install(hpLevel, atkLevel, static_cast<int>(horns.size()) * 10);
        horn.GetObject().SetActive(true);
        horn.onBlow.Add(this, [this](Vec2 bell) { Play(*gunSolo, bell); });
        horn.callbackDie.Add(this, [this, &horn] { Play(*gunLastChord, horn.Position()); });
        horn.StartRoutine(horn.MoveIn(0.2f, place));
        horns.emplace_back(&horn);
    }

    // The guns are his own: their notes outlast the horn, and end with him.
    static void Play(GunController& gun, Vec2 at) {
        gun.SetUpStopShot();
        gun.SetPosition(at);
        gun.SetUpShot();
    }

    // ---- he never stands still

    Routine Play(int attack) override {
        switch (attack) {
            case spread:
                return Adrift(Conduct());
            case tune:
                return Adrift(Repeat("ShotSpreadAndPursue", {2, 4}, attackSpeedShootSpreadAndPursue));
            default:
                return Adrift(GiveSolos());
        }
    }
    int DrawAttack(int last) const override {
        const bool canPlaySolos = PartsLeft<SoloHorn>() == 2;
        return canPlaySolos ? AnyBut(last, 3) : AnyBut(last, 2);
    }

    Routine Conduct() {
        for (int left = DrawWhole({3, 5}); left > 0; --left) {
            myAnimator->Play("ShotSpread");
            co_await WaitForSeconds(delayAfterFirstSpreadShootAttack);
            myAnimator->Play("ShotSpread");
            co_await WaitForSeconds(delayAfterSecondSpreadShootAttack);
        }
    }

    Routine GiveSolos() {
        myAnimator->Play("Solo");
        std::vector<Routine> crossings;
        for (const Spawned<SoloHorn>& horn : horns)
            if (horn)
                crossings.push_back(
                    horn->StartRoutine(horn->CrossOver(minionMoveToOtherSideAndShotDuration)));
        co_await All(std::move(crossings));  // or until they are gone
        myAnimator->Play("Idle");
    }

    TemplateRef minionPrefab;
    Ref<GunController> gunFirstBar, gunSecondBar, gunSolo, gunLastChord;
    float attackSpeedShootSpreadAndPursue = 0.5f, minionMoveToOtherSideAndShotDuration = 10;
    float delayAfterFirstSpreadShootAttack = 0.4f, delayAfterSecondSpreadShootAttack = 0.7f;
    std::vector<Spawned<SoloHorn>> horns;
    int beats = 0;  // he never loses count
};
DESCRIBE(PenguinMaestro) {
    AUTHORED(minionPrefab, gunFirstBar, gunSecondBar, gunSolo, gunLastChord, attackSpeedShootSpreadAndPursue,
             minionMoveToOtherSideAndShotDuration, delayAfterFirstSpreadShootAttack,
             delayAfterSecondSpreadShootAttack);
    OPERATIONS(BeatTime);
}

}  // namespace game
