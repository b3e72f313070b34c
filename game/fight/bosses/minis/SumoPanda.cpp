// A panda who wrestles in the highest class. He slaps the air, so that the prints of his paws fly off; then
// he jumps out of the sky and comes down where the ship was, again and again.

#include "game/core/AudioManager.h"
#include "game/core/Chance.h"
#include "game/fight/bosses/minis/WanderingBoss.h"
#include "game/fight/combat/BattleArea.h"

namespace game {

class SumoPanda : public WanderingBoss {
    COMPONENT(SumoPanda, WanderingBoss)
  private:
    enum { slapAhead, slapAside, jumpOnShip };

    Routine Play(int attack) override {
        switch (attack) {
            case slapAhead:
                return Adrift(Repeat("ShotSpreadMiddle", {3, 4}, attackSpeedShootSpread));
            case slapAside:
                return Adrift(SlapAside());
            default:
                return JumpOnShip();
        }
    }
    float PauseBefore(int attack) const override {
        return delayBetweenAttackBehaviors + (attack == jumpOnShip ? 1 : 0);
    }

    Routine SlapAside() {
        for (int left = DrawWhole({3, 4}); left > 0; --left)
            co_await Repeat(DrawBelow(2) == 0 ? "ShotSpreadLeft" : "ShotSpreadRight", 1,
                            attackSpeedShootSpread);
    }

    Routine JumpOnShip() {
        const int jumps = DrawWhole({3, 5});
        for (int i = 0; i < jumps && Target(); ++i) {
            const Vec2 spot = Target()->Position();
            co_await Pose("KneeDown");
            Mark(spot);
            co_await JumpUp(spot.x);
            if (i == 0) co_await WaitForSeconds(delayAfterFirstJump);
            co_await ComeDown(spot.y + bodyCharInfo.sizeOnCamera.y / 2);
        }
        co_await Pose("Land");
        co_await WaitForSeconds(delayAfterLand);
        if (marker) marker->Return();
        co_await MoveAtSpeed(moveSpeed, {Position().x, positionYRange.Draw(Chance())});
    }

    void Mark(Vec2 spot) {
        if (marker) marker->Return();
        marker = &Bring(markerPrefab, spot);
    }

    Routine JumpUp(float to) {
        // On tall screens there is more sky to leave.
        const float above = std::max(7.0f, BattleArea().max.y + bodyCharInfo.sizeOnCamera.y * 0.75f);
        AudioManager::PlaySound("miniboss37Jump");
        myAnimator->Play(DrawBelow(2) == 0 ? "JumpUpLeft" : "JumpUp");
        canBeDamaged = false;
        co_await Leap({0, above - Position().y}, 0.3f, Ease::Smooth);
        GetObject().JumpTo({to, above});
    }

    Routine ComeDown(float to) {
        constexpr float bounce = 1;
        co_await Leap({0, to - Position().y}, AtItsPace(0.5f), Ease::InCubic);
        canBeDamaged = true;
        AudioManager::PlaySound("miniboss37LandImpact");
        ShakeCamera(0.08f);
        co_await Leap({0, bounce}, AtItsPace(0.1f), Ease::OutCubic);
        co_await Leap({0, -bounce}, AtItsPace(0.1f), Ease::InCubic);
        AudioManager::PlaySound("miniboss37LandImpact", 0.5f);
    }

    // Sooner down at higher levels; at the lowest ones he would hang there for ever.
    float AtItsPace(float seconds) const {
        const float time = seconds / std::max(attackSpeedMulplierThisLevel, 0.1f);
        return time > 3 ? 1 : time;
    }

    TemplateRef markerPrefab;
    float attackSpeedShootSpread = 2.5f;
    float delayAfterFirstJump = 0.5f, delayAfterLand = 0.5f;
    Spawned<Object> marker;
};
DESCRIBE(SumoPanda) { AUTHORED(markerPrefab, attackSpeedShootSpread, delayAfterFirstJump, delayAfterLand); }

}  // namespace game
