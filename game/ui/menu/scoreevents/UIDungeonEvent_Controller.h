#pragma once
// The special lands: events with keys and boards of their own, each on its island below the moon. Nothing in
// the menu leads here; --scene scoreevents opens it. Its template is ui/menu/scoreevents/lands.

#include "game/ui/menu/frame/MenuScreen.h"

namespace engine {
class RowList;
}

namespace game {

struct DungeonEventData;

class UIDungeonEvent_Controller final : public MenuScreen {
    COMPONENT(UIDungeonEvent_Controller, MenuScreen)

  public:
    static Routine Visit();

    void OnCreated() override;

  protected:
    void GoTo(const Destination& to) override;
    void Refresh() override;

  private:
    void OnClickButtonEnter(const DungeonEventData& selectedDungeon);
    void ShowLand(Object& row, size_t index);

    Ref<RowList> rows;
    Ref<Object> txtListEmpty;
    size_t arrived = 0;  // so many have come in from the side
    Routine visiting;
};

}  // namespace game
