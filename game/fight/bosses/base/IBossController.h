#pragma once
// The base of all bosses and mini-bosses. A wave installs and runs it; it makes its entrance, shows its
// health bar and attacks until it is beaten. Then it takes everybody else with it, goes up in a chain of
// explosions, and rains coins. A kind of boss says how it enters and how it attacks; `phase` tells it how
// hard to try.

#include "game/fight/bosses/base/IBossActor.h"

namespace game {

class IBossController : public IBossActor {
    COMPONENT(IBossController, IBossActor)
  public:
    IBossController() {
        sfxDie = "bossDie";
        tintStrength = 0.3f;  // somebody poisons or slows it all the time
    }

    // 2 once a third of its hit points is gone, 3 once two thirds are. Each has a face: its clips may go by
    // "Angry" and "Furious". One that comes again keeps it until it is hit.
    int phase = 1;

    bool IsBoss() const override { return true; }

    void Install(int hpLevel, int atkLevel, int index) override;
    void Run() override;
    void SetUpHit(IBulletInfo& shot, Vec2 posOfHit) override;  // a special skill wipes its guns' bullets away
    void TakeDamage(IBulletInfo* from, float hpLost) override;
    void SetUpDie() override;
    void DestroyEnemy() override;

    // ---- for its clips
    void PlaySound(const std::string& moment);
    void ShakeCamera(float intensity);

  protected:
    // ---- what a kind of boss is
    virtual Routine Enter() { co_return; }  // before its health is shown; some only fly in
    virtual Routine Attack() = 0;           // for as long as it lives

    int Effort() const { return std::max(phase, 1); }         // also while it is unhurt
    float ShareLost() const { return 1 - RatioCurrentHp(); }  // of its hit points
    // A value that grows while it is being beaten.
    float Scaled(Range earlyToLate) const { return Lerp(earlyToLate.min, earlyToLate.max, ShareLost()); }
    int ScaledCount(Range earlyToLate) const;  // halves go to the even neighbour

    // Small blasts all around a place.
    Routine Explode(Ref<Object> around, float duration, float delay);

    void ShowHealth();  // after each change: its phase, its face and its bar
    static void CountKiller(const IBulletInfo& last);

    virtual Vec2 PlaceToFall() const;  // in sight, if poison finds it elsewhere
    Routine DoActionDie() override;
    void CountTotalEnemiesKilled(CollectionInfo& info) const override;

  private:
    Routine Fight();
    void ShowHealthBar();
    void ClearField();
    float Weariness() const;  // 1 for one that isn't tired

    // What it does while it bursts, each in its own way.
    struct Fall {
        Vec2 way;  // units
        float turn = 0;
        float size = 1;  // that is left of it
        FIELDS(Fall, way, turn, size)
    };
    Fall fall;
    // So many seconds after it has come it tires: from then on shots hurt it more and more, so that a ship
    // that is too weak for it gets to the end, too. 0: never.
    float tiresAfter = 0;
    double installedAt = 0;
    TemplateRef prefabSmallExplosion, prefabSmallExplosionOld;
};

}  // namespace game
