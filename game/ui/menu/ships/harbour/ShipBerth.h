#pragma once
// Where one ship rests along the quay: who it is, how far it has grown, and in which squad it flies. A ship
// that isn't there yet is a shadow with a lock, and the hearts that it takes. Its template is
// ui/menu/ships/berth.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class ImageView;
class Label;
}  // namespace engine

namespace game {

class StarsHelper;
struct MountDetail;

class ShipBerth final : public Component {
    COMPONENT(ShipBerth, Component)

  public:
    void Show(const MountDetail& ship);
    // 0: it lies in the middle, and its ship has risen; 1: one further.
    void SetDistance(float fromMiddle);

  private:
    Ref<ImageView> berth, chosen, ship, lock;
    Ref<Object> hearts, flag, grows;
    Ref<Label> textLevel, textHearts, textSquad;
    Ref<StarsHelper> stars;
    bool isThere = false, isInSquad = false, canGrow = false;
};

}  // namespace game
