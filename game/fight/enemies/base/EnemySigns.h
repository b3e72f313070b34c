#pragma once
// Signs around an enemy that tell what it withstands and what hurts it more. Each stays as long as it is
// shown again and again.

#include <array>

#include "engine/base/Ref.h"
#include "game/Game.h"

namespace game {

class EffectAuraController;
class IEnemyController;

enum class Sign : uint8_t {
    Armored,
    AntiPoison,
    AntiCold,
    ResistsFire,  // a shot of the wrong element, and of the right one
    WeakFire,
    ResistsWood,
    WeakWood,
    ResistsWater,
    WeakWater
};

class EnemySigns {
  public:
    void Show(const IEnemyController& around, Sign sign);
    void ShowElement(const IEnemyController& around, bool hurtsMore);  // of its own element
    void Hide();

  private:
    std::array<Spawned<EffectAuraController>, 9> shown;
};

}  // namespace game
