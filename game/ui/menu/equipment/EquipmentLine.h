#pragma once
// One of the washing lines: five pieces in the evening wind. The first line can begin with a sign that tells
// how much room there is, and sells more.

#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class EquipmentCell;

class EquipmentLine final : public Component {
    COMPONENT(EquipmentLine, Component)

  public:
    static constexpr size_t places = 5;

    const std::vector<Ref<EquipmentCell>>& Cells() const { return cells; }
    Button& ShowRoom(int used, int all);  // in the first place
    void HideRoom();

    void OnFrame() override;

  private:
    std::vector<Ref<EquipmentCell>> cells;
    Ref<Button> room;
    Ref<Object> full;  // asks for attention
    Ref<Label> textRoom;
};

}  // namespace game
