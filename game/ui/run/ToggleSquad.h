#pragma once
// The ships of the formation, of which the player chooses the one that goes on. One is always chosen.

#include <memory>
#include <vector>

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "game/Game.h"

namespace game {

struct MountDetail;

class ToggleSquadItem : public Component {
    COMPONENT(ToggleSquadItem, Component)
  public:
    void SetData(std::shared_ptr<MountDetail> mountInfo);
    const std::shared_ptr<MountDetail>& Mount() const { return mountDetail; }

    Ref<Toggle> toggle;

  private:
    std::shared_ptr<MountDetail> mountDetail;
};

class ToggleSquad : public Component {
    COMPONENT(ToggleSquad, Component)
  public:
    void Show();
    int Index() const;  // of the chosen ship in the formation

  private:
    TemplateRef item;
    Ref<Object> holder;
    std::vector<Ref<ToggleSquadItem>> listSquadUi;
};

}  // namespace game
