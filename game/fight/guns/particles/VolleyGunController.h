#pragma once
// The gun of a ship, and of much else. Each of its levels, and its super level, is a volley: which shots it
// fires, from where, which way and how often. The emitters below it are the kinds of particles that it has;
// a shot can also be an object. A volley has one strength, which its shots share by their weights, so that a
// gun looks as its designer likes and still hurts as much as its level says.

#include <array>

#include "game/fight/guns/particles/GunParticleController.h"

namespace game {

class VolleyGunController : public GunParticleController {
    COMPONENT(VolleyGunController, GunParticleController)
  public:
    // Where a shot leaves. Kinds of guns that have more than themselves say where that is.
    enum class From : uint8_t { gun, miniPets, miniPetInTurn, below };
    MEMBER_ENUM_NAMES(From, gun, miniPets, miniPetInTurn, below)

    struct Shot {
        From from = From::gun;
        Vec2 at;                // of there
        float angle = 0;        // degrees from straight on
        bool mirrored = false;  // and the same on the other side
        int kind = 0;           // the emitter that it comes from
        TemplateRef bullet;     // an object instead
        int count = 1;
        float interval = 0;         // seconds between these; 0: they leave at once
        std::vector<Color> colors;  // of its particles, in turn; none: as they are
        TemplateRef flash;          // is seen where each of them leaves
        float rate = 1;             // times as often as the gun; 0: never
        float delay = 0;            // seconds, before each
        float spread = -1;          // degrees of its fan; -1: that of its emitter
        float speed = 0;            // units a second; 0: that of its emitter. It comes as far.
        float range = 0;            // units that it comes; 0: those of its emitter
        float size = 1;             // times the usual
        float pushBack = -1;        // units that it knocks back; -1: as the gun does
        float weight = 1;           // times that of its kind
        float damageRatio = -1;     // of the gun's damage; -1: its part of the volley's power
        FIELDS(Shot, from, at, angle, mirrored, kind, bullet, count, interval, colors, flash, rate, delay,
               spread, speed, range, size, pushBack, weight, damageRatio)
    };
    struct Volley {
        float power = 1;  // of all its shots, times the attack power of the ship
        std::vector<Shot> shots;
        FIELDS(Volley, power, shots)
    };

    void Install(ICharacterController* whoShot, int lvBullet, const GunInfo* gunInfo = nullptr) override;
    int TotalNormalLevel() const override { return static_cast<int>(levels.size()); }
    void SetUpDualGun(bool on) override { isDual = on; }
    const IBulletInfo& GetBulletInFoByIndex(int shot) const override { return shotsReady.at(shot); }

  protected:
    // ---- what a kind of gun may add
    using Muzzles = std::array<Object*, 2>;  // null: none
    virtual Muzzles MuzzlesOf(const Shot&) { return {&GetObject()}; }
    virtual void OnFired(BulletController&, Object& /*muzzle*/) {}  // an object of its own
    virtual void OnFired(ParticleEmitter&) {}                       // its newest particle

    const Volley& Present() const;
    // One of the present volley, or what goes with it: the first of its bullets, or a later one.
    void Fire(const Shot& shot, int index, int bullet = 0);
    float SecondsBetweenShots() const;
    Routine Shoot() override;
    void SetUpGunLevel() override;
    void SetBulletInfo() override;

    bool finishesVolleys = false;         // before another level begins
    std::vector<IBulletInfo> shotsReady;  // what the bullets of each shot of the present volley are

  private:
    // When the next bullet of a shot is due, and how many of this burst have left.
    struct Beat {
        double at = 0;
        int fired = 0;
    };
    void FireFrom(Object& muzzle, const Shot& shot, int index, int bullet);
    void FireParticles(Object& muzzle, const Shot& shot, int index, int bullet, Vec2 at, float angle);
    void FireObjects(Object& muzzle, const Shot& shot, Vec2 at, float angle);
    float Clearness() const;
    float SecondsOfBurst(const Shot& shot) const;
    float RatioOf(const Shot& shot) const;

    std::vector<Volley> levels;
    Volley superVolley;
    std::vector<float> weights;  // of each kind; 1 for those that are not written
    float volleysPerSecond = 0;  // its own rhythm; the slower, the stronger each of them. 0: the ship's
    bool isSteady = false;       // keeps that rhythm, however fast the ship shoots
    float dualGap = 0.2f;        // between the two shots that a dual gun has in place of each
    bool isDual = false;

    std::vector<Beat> beats;  // of each shot of the present volley
};

}  // namespace game
