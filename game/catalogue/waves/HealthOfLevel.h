#pragma once
// How much tougher each level of a wave makes its enemies, and how much more they count. Maps turn it round:
// they know how tough their enemies shall be, and ask for the level.

namespace game {

constexpr float healthPerHpLevel = 0.015f, scorePerHpLevel = 0.025f;

constexpr float HealthOfLevel(int hpLevel) { return 1 + healthPerHpLevel * static_cast<float>(hpLevel); }
constexpr float ScoreOfLevel(int hpLevel) { return 1 + scorePerHpLevel * static_cast<float>(hpLevel); }
constexpr float HpLevelOf(float health) { return (health - 1) / healthPerHpLevel; }

}  // namespace game
