// The moment at which something large goes off: its clip calls it, and the sky trembles.

#include "game/core/AudioManager.h"
#include "game/fight/combat/effects/ShakeView.h"

namespace game {

class TriblastEffectController : public Component {
    COMPONENT(TriblastEffectController, Component)
  public:
    void OnExplode() {
        if (!explodeSfx.empty()) AudioManager::PlaySound(explodeSfx);
        ShakeView(0.5f, 0.2f);
    }

  private:
    std::string explodeSfx;
};
DESCRIBE(TriblastEffectController) {
    AUTHORED(explodeSfx);
    OPERATIONS(OnExplode);
}

}  // namespace game
