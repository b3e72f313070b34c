#pragma once
// A run with nobody in it yet, for tests of guns: shooters, targets and bullets that are made of text.

#include <gtest/gtest.h>

#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/guns/bullets/IBulletInfo.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

// Takes what it gets, as enemies do.
class Dummy : public IEnemyController {
    COMPONENT(Dummy, IEnemyController)
  public:
    int hits = 0;
    double taken = 0;  // damage, before any bonus
    float slowed = 0;  // percent
    void SetUpHit(IBulletInfo& shot, Vec2 posOfHit) override {
        ++hits;
        taken += shot.valueDetail.damageBasic;
        slowed = std::max(slowed, shot.valueDetail.percentSpeedSlow);
        shot.HitEnemy(GetObject());
        shot.ShowEffectHit(nullptr, posOfHit);
        shot.CreateExplosion(&GetObject(), posOfHit);
        if (!shot.canPenetrated) shot.SelfDestruction();
    }
};

class GunRange : public testing::Test {
  protected:
    World world;
    GamePlayManager& run = Object::Create("run").Add<GamePlayManager>();

    template <class T>
    static T& Make(std::string_view xml, Vec2 position = {}) {
        static int count = 0;
        return Template::Define("test " + std::to_string(++count), xml)
            .Create(nullptr, position)
            .template Get<T>();
    }
    template <class T>
    std::vector<T*> All() const {  // that are active
        std::vector<T*> all;
        world.Scene().ForEachBelow<T>([&](T& one) {
            if (one.IsActive()) all.push_back(&one);
        });
        return all;
    }
    Dummy& Enemy(Vec2 position) {
        return Make<Dummy>(R"(<object name="enemy" tag="Enemy" layer="Enemy"><Dummy/>
            <object name="body"><CircleCollider radius="0.5"/></object></object>)",
                           position);
    }
    void Pass(double seconds) {
        for (const double end = world.time.now + seconds - 1e-6; world.time.now < end;) world.Frame(false);
    }
};

}  // namespace game
