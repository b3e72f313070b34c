// Any gun against any monster: start it with --scene gunrange. Every few seconds the ship's gun has another
// level, and after the last one the next gun begins; taps at the lower edge choose the guns and the monsters,
// and a finger anywhere else moves the ship.

#include "engine/draw/Camera.h"
#include "engine/files/AssetFile.h"
#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Pool.h"
#include "engine/ui/Button.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Label.h"
#include "game/core/Names.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/contact/ParticleSystemCollider.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/guns/beams/LazerController.h"
#include "game/fight/guns/bullets/IBulletController.h"
#include "game/fight/guns/contact/SlashLauncher.h"
#include "game/fight/guns/patterns/GunPursueController.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

// Takes hits without ever losing.
class RangeShip : public ICharacterController {
    COMPONENT(RangeShip, ICharacterController)
  public:
    // Puts itself in as the run's ship, so code that asks the run for a ship finds this one. The
    // run has to exist by then.
    void OnCreated() override {
        isInstalled = true;
        GamePlayManager::Current()->ship = this;
    }
    void OnFrame() override {
        const std::vector<Finger>& fingers = World::Current().Get<Input>().Fingers();
        // Only the first finger steers, and not while the interface has it, so a tap on a button
        // doesn't drag the ship along.
        if (fingers.empty() || Interface::Current().IsTaken(fingers[0].index)) return;
        const View view = Camera::Present();
        // The ship moves by as much as the finger does in the world, not to the finger, so it
        // doesn't jump when touched from afar.
        const Vec2 moved = view.FromScreen(fingers[0].place) - view.FromScreen(fingers[0].before);
        // Keeps the ship's centre 0.3 inside the battle area on all sides.
        const Rect room = BattleArea().Grown(-0.3f);
        SetPosition({std::clamp(Position().x + moved.x, room.min.x, room.max.x),
                     std::clamp(Position().y + moved.y, room.min.y, room.max.y)});
    }
    void OnContactEnter(Collider&, Collider& other) override {
        if (auto* bullet = other.FindOwner<IBulletController>()) {
            bullet->SelfDestruction();
            animator->Trigger("flinch");
        }
    }
    // Ends just the particle that hit; the emitter and its other particles go on.
    void OnParticleTriggerEnter2D(ParticleSystemCollider& other) override {
        other.hit.particle.End();
        animator->Trigger("flinch");
    }

  private:
    Ref<Animator> animator;
};
DESCRIBE(RangeShip) { AUTHORED(animator); }

// Two cycles run side by side. TryGuns raises the present gun level by level and then calls
// ChangeGun, while each destroyed monster is followed by another in the same place. The buttons
// push either cycle on early by calling the same methods.
class GunRangeHost : public Component {
    COMPONENT(GunRangeHost, Component)
  public:
    void OnStarted() override {
        // Takes what carries a gun controller from both folders, leaving out the template named
        // base.
        for (const char* folder : {"guns/ship/", "guns/pet/"})
            for (const std::string& name : AssetsIn("templates/" + std::string(folder)))
                if (const TemplateRef gun = Template::Load(folder + name);
                    name != "base" && gun->Find<IGunController>())
                    guns.push_back(gun);
        for (const std::string& name : AssetsIn("templates/monsters/"))
            monsters.push_back(Template::Load("monsters/" + name));
        nextGun->tapped.Add(this, [this] { ChangeGun(); });
        nextMonster->tapped.Add(this, [this] { ChangeMonsters(); });
        // The place is copied at once, because the enemy may be gone or used again when the 0.6
        // seconds are over.
        GamePlayManager::Current()->callbackManager.callbackDestroyEnemy.Add(
            this,
            [this](IEnemyController& gone) { After(0.6f, [this, place = gone.index] { Send(place); }); });
        // Both come before the routines and the first monsters: TryGuns uses the gun without
        // asking whether there is one, and Send reads the index that ChangeMonsters moves on.
        ChangeGun();
        ChangeMonsters();
        for (int place = 0; place < static_cast<int>(places.size()); ++place) Send(place);
        StartRoutine(TryGuns());
        StartRoutine(Bite());
    }
    // What the pets do that carry such guns.
    void OnFrame() override {
        // Passes the beam's target on each frame, so that the gun turns after it.
        const auto* sight = gun ? gun->FindBelow<LazerController>() : nullptr;
        if (sight && sight->target) gun->Get<GunPursueController>().ChangeCurrentTarget(sight->target.Get());
    }

  private:
    Routine Bite() {
        for (;; co_await Seconds(0.7)) {
            // Looked up anew on each round, since ChangeGun may have put another gun in its place
            // meanwhile.
            auto* jaws = gun ? gun->FindBelow<SlashLauncher>() : nullptr;
            Object* target = FindTargetController::FindEnemyInArea(ship->Position(), 12);
            if (jaws && target) jaws->ShotAtTarget(*target);
        }
    }
    Routine TryGuns() {
        for (;;) {
            co_await Seconds(secondsForEach);
            // Compares before it counts down: with 3 left, three waits raise the level and the
            // fourth brings the next gun. A tap on the button doesn't restart the wait, so a gun
            // chosen that way may show its first level for a shorter time.
            if (levelsLeft-- <= 0) {
                ChangeGun();
                continue;
            }
            auto& controller = *gun->FindBelow<IGunController>();
            controller.IncreaseLevel();
            TellOfGun(controller);
        }
    }
    void TellOfGun(const IGunController& controller) {
        const bool isSuper = controller.shotState == IGunController::ShotState::SUPER_LEVEL;
        // Levels count from 0 but are shown from 1; a level below 0 is shown as 1 too.
        gunName->SetText(gun->name + " " +
                         (isSuper ? "super" : std::to_string(std::max(controller.currentLevel, 0) + 1)));
    }

    void ChangeGun() {
        if (gun) gun->Destroy();
        // The index only grows and the remainder brings it round to the first gun, so the list
        // must not be empty.
        gun = &guns[gunIndex++ % guns.size()]->Create(&ship->GetObject());
        gun->SetLocalPosition({});
        auto& controller = *gun->FindBelow<IGunController>();
        controller.Install(ship.Get(), 1);
        controller.SetUpShot();
        // The gun starts one level up, if it has normal levels at all.
        if (controller.TotalNormalLevel() > 0) controller.IncreaseLevel();
        if (auto* sight = gun->FindBelow<LazerController>()) {
            sight->Install();
            sight->Run();
        }
        // With five normal levels there is one raise above and five in TryGuns, six in all. With
        // none, the next wait changes the gun.
        levelsLeft = controller.TotalNormalLevel();  // with the super level
        TellOfGun(controller);
    }

    void ChangeMonsters() {
        // A copy, so the loop doesn't depend on what destroying an enemy does to the run's list.
        std::vector<Ref<IEnemyController>> old = GamePlayManager::Current()->enemyContainer.listEnemies;
        // The index moves on before the old ones are destroyed, so those that follow them are of
        // the new kind.
        monsterName->SetText(monsters[monsterIndex++ % monsters.size()]->Original().name);
        for (const Ref<IEnemyController>& enemy : old) enemy->DestroyEnemy();  // others come in their places
    }

    // The index already points past the present kind, so this goes one back; adding the size first
    // keeps the unsigned number from wrapping below zero. With 5 kinds and index 1 it is (1 + 5 -
    // 1) % 5 = 0.
    void Send(int place) {
        Object& sent =
            Pool::Named(PoolName::monster)
                .Take(monsters[(monsterIndex + monsters.size() - 1) % monsters.size()], places[place]);
        auto& enemy = sent.Get<IEnemyController>();
        // The place goes along as the enemy's index, which the callback in OnStarted reads to fill
        // the same place again.
        enemy.Install(100, 100, place);
        enemy.Run();
    }

    std::vector<TemplateRef> guns, monsters;
    // Where monsters stand; a monster's index is its position in this list.
    std::vector<Vec2> places;
    float secondsForEach = 4;
    Ref<RangeShip> ship;
    Ref<Button> nextGun, nextMonster;
    Ref<Label> gunName, monsterName;

    Ref<Object> gun;
    // Each is the one to come next, not the present one.
    size_t gunIndex = 0, monsterIndex = 0;
    int levelsLeft = 0;
};
DESCRIBE(GunRangeHost) { AUTHORED(places, secondsForEach, ship, nextGun, nextMonster, gunName, monsterName); }

}  // namespace game
