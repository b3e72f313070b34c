#pragma once
// The lands of the treasure hunt, seen from the quay: one has come near, the others float in the sky until a
// tap brings them here. It is part of ui/menu/expeditions/page.

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"

namespace engine {
class Box;
class Group;
class Label;
}  // namespace engine

namespace game {

class ClockTicker;
class TreasureHuntV2DetailController;
class TreasureHuntV2PanelRowController;

class TreasureHuntV2PanelMainController final : public Component {
    COMPONENT(TreasureHuntV2PanelMainController, Component)

  public:
    Ref<TreasureHuntV2DetailController> detail;

    void Refresh();
    void Seen();            // the player has come here
    static int BackHome();  // teams that wait to be welcomed
    // New lands, or a new place for one, since the player was here last.
    bool IsAnyNew() const { return isAnyNew; }

    void OnCreated() override;

  private:
    void ShowSky();
    void BringNear(int landId);
    void MarkNew() { isAnyNew = true; }

    Ref<Object> open, closed;
    Ref<Label> textClosed;
    Ref<Box> sky;  // as long as all lands in it
    Ref<Group> skyGroup;
    Ref<ClockTicker> renewal;
    TemplateRef land;
    std::vector<Ref<TreasureHuntV2PanelRowController>> far;
    std::vector<int> farIds;  // -1: one that isn't open yet
    bool isAnyNew = false;
};

}  // namespace game
