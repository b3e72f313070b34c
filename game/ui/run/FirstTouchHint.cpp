// Shows how to fly while the ship waits for the first touch of a run.

#include "engine/motion/Looks.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Group.h"
#include "game/run/GamePlayManager.h"

namespace game {

class FirstTouchHint final : public Component {
    COMPONENT(FirstTouchHint, Component)

  public:
    void OnCreated() override {
        // Hidden from the start, so that nothing shows in a scene without a run or before onReady.
        view->SetActive(false);
        GamePlayManager* run = GamePlayManager::Current();
        if (!run) return;
        run->callbackManager.onReady.Add(this, [this] {
            view->SetActive(true);
            auto& group = view->Get<Group>();
            // The fade needs to begin at nothing, or the hint would stand there in full at once.
            group.opacity = 0;
            FadeTo(group, 1, 0.4f);
        });
        run->callbackManager.onTakeOff.Add(this, [this](std::vector<Routine>&) {
            // Switched off only when the fade has ended; done earlier, it would cut the fade
            // short.
            FadeTo(view->Get<Group>(), 0, 0.2f).Then(this, [this] { view->SetActive(false); });
        });
    }

  private:
    Ref<Object> view;
};
DESCRIBE(FirstTouchHint) { AUTHORED(view); }

}  // namespace game
