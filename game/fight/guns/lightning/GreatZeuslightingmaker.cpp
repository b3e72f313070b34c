// A storm in one place: flickers of lightning leap out of it to all sides, each again as soon as it has
// faded.

#include "engine/particles/Particles.h"
#include "game/fight/guns/lightning/LightningController.h"

namespace game {

class GreatZeuslightingmaker : public Component {
    COMPONENT(GreatZeuslightingmaker, Component)
  public:
    void OnFrame() override {
        Random& random = World::Current().Get<Particles>().random;
        for (const Ref<LightningController>& one : flickers)
            if (!one->IsShowing())
                one->SetUpLightning(Position(),
                                    Position() + Direction(random.Between(0, 360)) * reach.Draw(random));
    }

  private:
    std::vector<Ref<LightningController>> flickers;
    Range reach{1, 2};
};
DESCRIBE(GreatZeuslightingmaker) { AUTHORED(flickers, reach); }

}  // namespace game
