// The heaviest fight that the game may ask for: 80 enemies, 500 bullet objects, 2,000 particle bullets, and
// 100 items and effects, all moving, shooting, hitting and being replaced.

#include "bench/Bench.h"
#include "engine/base/Random.h"
#include "engine/contact/Collider.h"
#include "engine/contact/Layers.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/scene/Pool.h"
#include "engine/scene/World.h"

namespace bench {

using namespace engine;

// Builds a fight from components and templates of its own, without the code of the game.
// StartFight makes the world, the layers and what stays in it: a ship, enemies, items, effects and
// emitters. The function it gives back tops up the pooled bullets before each frame, guided by the
// count that the bullets keep of themselves. Contacts and particle hits then come back to the
// components, which return bullets to the pool, end particles or make an enemy flinch. One World
// at a time is held, in a static of StartFight.
static constexpr Rect area{{-2.88f, -5.12f}, {2.88f, 5.12f}};
// The fixed seed repeats the same numbers in each run of the program. Places, angles, phases and
// waits all draw from this one sequence, so an added draw shifts whatever comes after it.
static Random chance(7);

class Bullet : public Component {
    COMPONENT(Bullet, Component)
  public:
    float speed = 4;
    Vec2 velocity;
    void OnEnabled() override {
        // The direction is read once, here, so the angle has to be set before the bullet is
        // enabled; turning it later does not change its flight.
        velocity = Direction(GetObject().Angle()) * speed;
        ++flying;
    }
    void OnDisabled() override { --flying; }
    void OnStep() override {
        SetPosition(Position() + velocity * World::Current().time.delta);
        // Half a unit beyond the area it goes back to the pool: above y 5.62 or beside x 3.38. A
        // dart that flies straight up from -4 at speed 6 gets there after about 1.6 seconds.
        if (!area.Grown(0.5f).Contains(Position())) GetObject().Return();
    }
    void OnContactEnter(Collider&, Collider&) override { GetObject().Return(); }
    // Bullets that are enabled now. StartFight does not set it back for a new world, so it is
    // right only as long as each OnEnabled is followed by one OnDisabled.
    static inline int flying = 0;
};
DESCRIBE(Bullet) { AUTHORED(speed); }

class Enemy : public Component {
    COMPONENT(Enemy, Component)
  public:
    Vec2 home;
    float phase = 0;
    int hurt = 0;
    Ref<Animator> view;
    void OnEnabled() override {
        home = Position();
        // Different phases keep the enemies from swaying in step.
        phase = chance.Between(0, 6);
        StartRoutine(Fight());
    }
    void OnStep() override {
        phase += World::Current().time.delta;
        // Computed from home and not from the last position, so errors don't add up and the enemy
        // stays within 0.5 of home on either axis. Home is read in OnEnabled, which is why the
        // place must be set by then.
        SetPosition(home + Vec2(std::sin(phase), std::cos(phase * 1.3f)) * 0.5f);
    }
    void OnContactEnter(Collider&, Collider&) override { Flinch(); }
    void OnParticleHit(ParticleHit&) override { Flinch(); }

  private:
    void Flinch() {
        // Hits 10, 20, 30 and so on trigger the animation; those between are merely counted.
        if (++hurt % 10 == 0) view->Trigger("flinch");
    }
    // Runs for as long as the enemy does. Waiting for Aim puts a second routine inside this one,
    // which resumes on five frames in a row, while the waits of random length spread the enemies
    // over time.
    Routine Fight() {
        while (true) {
            co_await Seconds(chance.Between(0.3f, 0.6f));
            ScaleTo(*view, 1.2f, 0.1f);
            co_await Aim();
            ScaleTo(*view, 1, 0.1f);
        }
    }
    Routine Aim() {
        for (int i = 0; i < 5; ++i) co_await NextFrame();
    }
};
DESCRIBE(Enemy) { AUTHORED(view); }

class Gun : public Component {
    COMPONENT(Gun, Component)
  public:
    bool pierces = false;
    void OnParticleHit(ParticleHit& hit) override {
        // A particle that is not ended flies on and can hit further enemies until its life is
        // over.
        if (!pierces) hit.particle.End();
    }
};
DESCRIBE(Gun) { AUTHORED(pierces); }

class Item : public Component {
    COMPONENT(Item, Component)
  public:
    void OnStep() override {
        // A fixed way per step, not scaled by time: from top to bottom, 10.24 units, takes 512
        // steps at either time scale. At the lower edge it jumps to the upper one and keeps its x.
        Vec2 to = Position() - Vec2(0, 0.02f);
        if (to.y < area.min.y)
            GetObject().JumpTo({to.x, area.max.y});
        else
            SetPosition(to);
    }
    void OnContactEnter(Collider&, Collider&) override {}
};
DESCRIBE(Item) {}

static std::function<void()> StartFight(std::string& note, float timeScale) {
    static std::unique_ptr<World> world;
    // The old world has to be gone before the next is made; the assignment alone would build the
    // new one while the old still lives. The templates below are static too, but are defined once
    // and serve both fights.
    world.reset();
    world = std::make_unique<World>();
    world->time.scale = timeScale;
    // A pair is written on one side only: enemy and player stand under Player, and are not
    // repeated under Enemy.
    Layers::Use({{"Default", {}},
                 {"Player", {"Enemy", "BulletOfEnemy", "Item"}},
                 {"Enemy", {"BulletOfPlayer"}},
                 {"BulletOfPlayer", {}},
                 {"BulletOfEnemy", {}},
                 {"Item", {}}});
    const auto define = [](const char* name, const char* xml) {
        return TemplateRef(&Template::Define(name, xml));
    };
    static const TemplateRef orb =
        define("bench/orb", R"(<object name="orb"><Bullet speed="3"/><Sprite picture="soft"/>
        <object name="hit" layer="BulletOfEnemy"><CircleCollider radius="0.1"/></object></object>)");
    static const TemplateRef dart =
        define("bench/dart", R"(<object name="dart"><Bullet speed="6"/><Sprite picture="soft"/>
        <object name="hit" layer="BulletOfPlayer"><BoxCollider size="0.1,0.3"/></object></object>)");
    static const TemplateRef enemy = define("bench/enemy", R"(<object name="enemy"><Enemy/>
        <object name="view"><Animator clips="creature"/><object name="figure">
          <object name="wing-l"><Sprite picture="soft"/></object><object name="wing-r"><Sprite picture="soft"/></object>
          <object name="tail"><Sprite picture="soft"/></object><object name="body"><Sprite picture="soft"/></object>
          <object name="eyes"><Sprite picture="soft"/></object><object name="mouth"><Sprite picture="soft"/></object>
          <object name="hurt" active="false"><Sprite picture="soft"/></object></object></object>
        <object name="hit" layer="Enemy"><CircleCollider radius="0.35"/></object></object>)");
    static const TemplateRef item =
        define("bench/item", R"(<object name="item"><Item/><Sprite picture="soft"/>
        <object name="hit" layer="Item"><CircleCollider radius="0.2"/></object></object>)");
    static const TemplateRef effect = define("bench/effect", R"(<object name="effect">
        <ParticleEmitter rate="20" life="0.5" most="10" sizeOverLife="0 1, 1 0" colorOverLife="0 #ffffff, 1 #ff800000"/></object>)");
    // The rate would give 520 particles alive at once, 400 a second for 1.3 seconds, but `most`
    // holds them at 100. Lasers and sprays reach that limit as well, so the 20 emitters made below
    // give the 2,000 of the note.
    static const TemplateRef gun = define("bench/gun", R"(<object name="gun"><Gun/>
        <ParticleEmitter rate="400" life="1.3" speed="8" size="0.2" most="100" spread="20" hits="Enemy"/></object>)");
    static const TemplateRef laser = define("bench/laser", R"(<object name="laser"><Gun pierces="true"/>
        <ParticleEmitter rate="100" life="1.3" speed="8" size="0.2" most="100" spread="20" hits="Enemy"/></object>)");
    static const TemplateRef spray = define("bench/spray", R"(<object name="spray"><Gun/>
        <ParticleEmitter rate="100" life="3" speed="3" size="0.2" most="100" spread="360" hits="Player"/></object>)");

    const auto somewhere = [](float from, float to) {
        return Vec2(chance.Between(area.min.x, area.max.x), chance.Between(from, to));
    };
    Object& ship = Object::Create("ship");
    ship.layer = Layers::Named("Player");
    ship.Add<CircleCollider>().radius = 0.2f;
    ship.SetPosition({0, -4});
    for (int i = 0; i < 80; ++i) enemy->Create(nullptr, somewhere(0, 5));
    for (int i = 0; i < 60; ++i) item->Create(nullptr, somewhere(-5, 5));
    for (int i = 0; i < 40; ++i) effect->Create(nullptr, somewhere(-5, 5));
    for (int i = 0; i < 5; ++i) gun->Create(nullptr, Vec2(static_cast<float>(i) - 2, -4));
    for (int i = 0; i < 5; ++i) laser->Create(nullptr, Vec2(static_cast<float>(i) - 2, -4));
    for (int i = 0; i < 10; ++i) spray->Create(nullptr, somewhere(2, 4));

    note = "2,000 particles, 500 bullets, 80 enemies, 100 items and effects";
    return [somewhere] {
        Pool& pool = Pool::Named("Bullets");
        // Fills up to 500, with at most 100 in one frame, so an empty sky takes five frames or
        // more. The limit also ends the loop if the count should not rise. Of a hundred, 34 are
        // darts and 66 are orbs.
        for (int made = 0; Bullet::flying < 500 && made < 100; ++made)
            if (made % 3)
                pool.Take(orb, somewhere(0, 5), chance.Between(90, 270));
            else
                pool.Take(dart, somewhere(-4.5f, -4), chance.Between(-20, 20));
        world->Frame();
    };
}

BENCH(fight, "fight", [](std::string& note) { return StartFight(note, 1); }, 1200, 2);
BENCH(fastFight, "fight at time scale 2", [](std::string& note) { return StartFight(note, 2); }, 1200, 3);

}  // namespace bench
