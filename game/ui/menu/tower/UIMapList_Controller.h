#pragma once
// The tower from its present floor up to the roof, as somebody sees it who stands before it: far floors
// shrink into the clouds, won ones have light in their windows. A finger moves up and down along it, a tap on
// a floor brings it near. It is part of ui/menu/tower/page.

#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/Game.h"

namespace engine {
class Group;
}

namespace game {

class Passing;
struct MapInfo;

class UIMapList_Controller final : public Component {
    COMPONENT(UIMapList_Controller, Component)

  public:
    Event<int> onFloor;  // the one that has come near, from 0

    // All floors, and the first that isn't won yet; past the end for who is through.
    void StartShow(std::vector<const MapInfo*> newListMapInfo, int newIndexCurrentMap);
    void StartScrollToItem(int floor);
    int Floor() const;

    void OnCreated() override;

  private:
    struct Storey {
        Ref<Object> object;
        int floor = -1;
    };
    void Arrange(float at);
    void Furnish(Storey& storey, int floor);

    Ref<Passing> passing;
    Ref<Object> place, roof;
    Ref<Group> hall;  // of the floor that is near
    TemplateRef storey;
    std::vector<Storey> storeys;
    std::vector<const MapInfo*> maps;
    int current = 0;
};

}  // namespace game
