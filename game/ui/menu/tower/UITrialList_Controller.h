#pragma once
// What is special about a map, a line for each: armour, elements that count double, who can't be frozen or
// poisoned. Nothing is seen where there is nothing special. Its template is ui/menu/tower/trials.

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/Game.h"

namespace game {

struct MapInfo;

class UITrialList_Controller final : public Component {
    COMPONENT(UITrialList_Controller, Component)

  public:
    void Show(const MapInfo* map);  // null for none

  private:
    TemplateRef line;
    std::vector<Ref<Object>> lines;
};

}  // namespace game
