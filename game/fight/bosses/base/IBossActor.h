#pragma once
// What bosses and their minions have in common: they live at the pace that their level and whatever slows
// them give them, aim at the ship, strike poses, and bring guns, bullets and parts along. All of that goes
// when they go. Their attacks are routines that read like stage directions:
//
//     co_await MoveIn(0.3f, {0, 1.5f});
//     co_await PoseUntilShot("Raise");
//     Summon<Lantern>(lantern, Position()).StartFlyToPlayer(speed);
//     co_await FinishPose();
//     co_await WaitForSeconds(0.5f);

#include <vector>

#include "engine/motion/Ease.h"
#include "engine/scene/Pool.h"
#include "game/core/Names.h"
#include "game/fight/bosses/base/AuthoredShape.h"
#include "game/fight/enemies/base/EnemyGuns.h"
#include "game/fight/enemies/base/IEnemyController.h"

namespace game {

class BossAnimationEvent;
class BossBulletController;
class IGunController;

class IBossActor : public IEnemyController {
    COMPONENT(IBossActor, IEnemyController)
  public:
    Object* Target() const;  // whom it aims at; null while there is nobody

    void Install(int hpLevel, int atkLevel, int index) override;

    // ---- at its pace: sooner over at higher levels, later when it is slowed
    Routine WaitForSeconds(float duration);
    Routine WaitForAttackByAttackSpeed(float perSecond);  // until the next one, at so many a second
    Routine MoveIn(float duration, Vec2 to);              // gentle at both ends
    Routine MoveAtSpeed(float speed, Vec2 to);
    Routine Drift(float speed, Rect within);  // from side to side, until the routine is stopped
    // As a stone falls, whatever slows it. It stays where it is when the routine is stopped.
    Routine Leap(Vec2 by, float seconds, Ease ease);

    // ---- its clips; they tell a BossAnimationEvent beside the animator when a pose takes effect
    Routine Pose(Symbol clip);           // until it is played through
    Routine PoseUntilShot(Symbol clip);  // until it takes effect
    Routine FinishPose();                // and from there to its end

    // Until an ordinary gun that it carries has let go its last shot.
    static Routine Fired(Ref<IGunController> gun);

    // ---- what it brings along, from the pool of bosses
    Object& Bring(TemplateRef what, Vec2 position, float angle = 0);
    // A part that can't be seen before it is installed and runs; and one that is there at once, at its
    // levels.
    template <class Part>
    Part& Spawn(TemplateRef part, Vec2 position) {
        Object& spawned = Bring(part, position);
        spawned.SetActive(false);
        return spawned.Get<Part>();
    }
    template <class Part>
    Part& Summon(TemplateRef part, Vec2 position, int withIndex = 0) {
        Part& summoned = Spawn<Part>(part, position);
        summoned.Install(hpLevel, atkLevel, withIndex);
        summoned.Run();
        return summoned;
    }
    template <class Gun>
    Gun& SpawnGun(TemplateRef gun) {
        Gun& spawned = Bring(gun, Position()).template Get<Gun>();
        spawned.Install(atkLevel, bulletSpeedMultiplierThisLevel);
        return spawned;
    }
    // A bullet at a speed of its level; at none it hangs where it is.
    BossBulletController& Throw(TemplateRef bullet, Vec2 from, float heading, float speed, float curve = 0);
    // Those of its parts that are still there.
    template <class Part>
    int PartsLeft() const {
        return static_cast<int>(std::ranges::count_if(
            brought, [](const auto& one) { return one && one->template Find<Part>(); }));
    }

    void OnCreated() override;
    void OnReturned() override;

  protected:
    void OnPaceChanged() override;
    void PutAway();                                // all that it has brought
    int WipeBullets();                             // of its particle guns; answers how many there were
    void LoseBulletsTo(const IBulletInfo& skill);  // or some of them; an alchemist's turns them into gold
    void TakeShape();  // full size, upright and solid, whatever an attack has done to it

    // Any number below that but the last one: no attack comes twice in a row.
    static int AnyBut(int last, int count);
    // So far from the middle, to the left or to the right of it.
    static Vec2 OnEitherSide(Range aside, Range height);
    // How many of these are still there; the others are forgotten.
    template <class Part>
    static size_t CountLeft(std::vector<Spawned<Part>>& parts) {
        std::erase_if(parts, [](const auto& part) { return !part; });
        return parts.size();
    }

  private:
    template <class Call>
    void ForEachGun(Call call) const;

    std::vector<Spawned<Object>> brought;
    EnemyGuns guns;  // ordinary ones that it carries
    Ref<BossAnimationEvent> pose;
    AuthoredShape authored;
};

}  // namespace game
