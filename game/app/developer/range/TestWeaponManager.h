#pragma once
// The weapon range: a ship, the gun that is worked on, and some enemies that never fall. The console tells
// what the gun does to them as a curve, with the one from before the last change behind it. When the gun's
// file or the table of its ship is saved, both are read again and the curve begins anew.
//
//     ./play --scene weapons --gun guns/ship/wave

#include <filesystem>
#include <string>
#include <vector>

#include "game/fight/run/GamePlayManager.h"

namespace game {

class IGunController;
class MonsterTestController;

// What the last hit did, and what the enemy that it struck suffers now.
struct HitLabels {
    Ref<const MonsterTestController> struck;
    float totalDamage = 0, basicDamage = 0;
    float timeFreeze = 0, slowSpeed = 0;  // seconds; percent
    float totalDamagedByPoison = 0;       // all of them, since the trial began
    float totalPercentDamageBonusByBurned = 0, damageBonusByBurned = 0;
};

class TestWeaponManager final : public GamePlayManager {
    COMPONENT(TestWeaponManager, GamePlayManager)

  public:
    static TestWeaponManager* Current();  // null outside the range

    struct Trial {
        std::string gun;  // its template; none: the ship's own
        int level = 1;    // one beyond the last is the super level
        int foes = 8;
        float distance = 4;  // units
        bool armored = false;
    } trial;
    void Begin();  // with what the trial says now
    HitLabels labels;

    void OnStarted() override { StartRoutine(Install()); }
    void OnFrame() override;
    void SetUpEndGame(bool) override {}  // it goes on for as long as somebody looks

    void Draw();

  private:
    Routine Install();
    Routine Measure();
    void SetUpGun();
    void Arm(IGunController& tried) const;
    void SetUpFoes();
    std::filesystem::file_time_type LastChange() const;
    void FollowFiles();

    Ref<IGunController> gun;
    std::string carrier;  // the table of the ship whose gun it is; none for a pet's
    std::vector<Ref<MonsterTestController>> enemiesForTest;
    std::vector<float> before;  // the curve of the last trial
    float averageBefore = 0;
    std::filesystem::file_time_type written;
    Routine measuring;
    bool isReady = false;
};

}  // namespace game
