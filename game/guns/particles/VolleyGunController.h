#pragma once
// The gun of a ship, and of much else. Each of its levels, and its super level, is a volley: which shots it
// fires, from where, which way and how often. The emitters below it are the kinds of particles that it has;
// a shot can also be an object. A volley has one strength, which its shots share by their weights, so that a
// gun looks as its designer likes and still hurts as much as its level says.

#include <array>

#include "game/guns/particles/GunParticleController.h"

namespace game {

class VolleyGunController : public GunParticleController {
    COMPONENT(VolleyGunController, GunParticleController)
  public:
    // Where a shot leaves. Kinds of guns that have more than themselves say where that is.
    enum class From : uint8_t { gun, miniPets, miniPetInTurn, below };
    MEMBER_ENUM_NAMES(From, gun, miniPets, miniPetInTurn, below)

    struct Shot {
        From from = From::gun;
        Vec2 at;                 // of there
        float angle = 0;         // degrees from straight on
        bool mirrored = false;   // and the same on the other side
        int kind = 0;            // the emitter that it comes from
        TemplateRef bullet;      // an object instead
        int count = 1;           // that leave at once
        float rate = 1;          // times as often as the gun; 0: never
        float delay = 0;         // seconds, before each
        float speed = 0;         // units a second; 0: that of its emitter. It comes as far.
        float size = 1;          // times the usual
        float damageRatio = -1;  // of the gun's damage; -1: its part of the volley's power
        FIELDS(Shot, from, at, angle, mirrored, kind, bullet, count, rate, delay, speed, size, damageRatio)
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

    const Volley& Present() const;
    Routine Shoot() override;
    void SetUpGunLevel() override;
    void SetBulletInfo() override;

  private:
    void Fire(int index);
    void FireFrom(Object& muzzle, int index);
    void FireParticles(Object& muzzle, const Shot& shot, int index, Vec2 at, float angle);
    void FireObjects(Object& muzzle, const Shot& shot, Vec2 at, float angle);
    float SecondsBetweenShots() const;
    float RatioOf(const Shot& shot) const;

    std::vector<Volley> levels;
    Volley superVolley;
    std::vector<float> weights;  // of each kind; 1 for those that are not written
    float volleysPerSecond = 0;  // its own rhythm; the slower, the stronger each of them. 0: the ship's
    float dualGap = 0.2f;        // between the two shots that a dual gun has in place of each
    bool isDual = false;

    // For each shot of the present volley: what its bullets are, and when it is due.
    std::vector<IBulletInfo> shotsReady;
    std::vector<double> beats;
};

}  // namespace game
