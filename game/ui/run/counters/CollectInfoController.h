#pragma once
// The score and the gold of the run, counting up as they come in.

#include "game/ui/run/RunPanel.h"
#include "game/ui/widgets/bars/CountingLabel.h"

namespace game {

class CollectInfoController : public Component {
    COMPONENT(CollectInfoController, Component)
  public:
    void OnCreated() override;

  private:
    Ref<CountingLabel> scoreInfo, goldInfo;
    Ref<Object> coin;  // hops when some is added
};

}  // namespace game
