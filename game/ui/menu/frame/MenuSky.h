#pragma once
// The evening over the menu. There is one sky: it lies behind home, and rises above it while a full screen is
// open, so that the player stays under the same moon wherever they go. Only what floats in it moves: a place
// says in an object "sky", which is never shown, where it wants moon, islands and lanterns, by their names in
// ui/sky, and which of them not at all.
//
//     <object name="sky" active="false">
//       <object name="moon"><Box size="620,620" offset="-250,330"/></object>
//       <object name="island 1" active="false"/>
//     </object>

#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class MenuSky final : public Component {
    COMPONENT(MenuSky, Component)

  public:
    static MenuSky* Instance();  // null outside the menu

    void CoverHome(bool covers);
    void TravelTo(const Object* wishes);  // null: as it is over home

    void OnCreated() override;

  private:
    struct Piece {
        Ref<Object> object;
        Vec2 offset, size;  // over home
        bool isThere = true;
    };
    std::vector<Piece> pieces;
};

}  // namespace game
