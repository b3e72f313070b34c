// A button with an egg in it, which hops as long as an egg has hatched or could be kept warm. Its template is
// waiting/home/eggs.

#include "engine/motion/Animator.h"
#include "game/player/progress/EggStoreData.h"
#include "game/player/save/inventory/InventoryData.h"

namespace game {

class ButtonDroneEggsController final : public Component {
    COMPONENT(ButtonDroneEggsController, Component)

  public:
    void OnEnabled() override { StartRoutine(Look()); }

  private:
    Routine Look() {
        for (;; co_await Seconds(0.5f)) {
            const EggStoreData& eggs = Nests();
            const bool calls = eggs.Count(EggStatus::Hatched) > 0 || eggs.CanHatchEgg();
            const char* clip = calls ? "NewEgg" : "Idle";
            if (!anim->IsPlaying(clip)) anim->Play(clip);
        }
    }

    Ref<Animator> anim;
};
DESCRIBE(ButtonDroneEggsController) { AUTHORED(anim); }

}  // namespace game
