// Shows how to fly while the ship waits for the first touch of a run, and what is different on this map:
// whoever can't shoot, or meets armour, is told before it counts.

#include "engine/motion/Looks.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "game/catalogue/maps/MapIcons.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

class FirstTouchHint final : public Component {
    COMPONENT(FirstTouchHint, Component)

  public:
    void OnCreated() override {
        view->SetActive(false);
        GamePlayManager* run = GamePlayManager::Current();
        if (!run) return;
        run->callbackManager.onReady.Add(this, [this, run] {
            view->SetActive(true);
            specials->SetText(run->plan.mapInfo ? MapIcons::Instance().DescribeSpecials(*run->plan.mapInfo)
                                                : "");
            auto& group = view->Get<Group>();
            group.opacity = 0;
            FadeTo(group, 1, 0.4f);
        });
        run->callbackManager.onTakeOff.Add(this, [this](std::vector<Routine>&) {
            FadeTo(view->Get<Group>(), 0, 0.2f).Then(this, [this] { view->SetActive(false); });
        });
    }

  private:
    Ref<Object> view;
    Ref<Label> specials;
};
DESCRIBE(FirstTouchHint) { AUTHORED(view, specials); }

}  // namespace game
