#pragma once
// A live event that is still in the air: its balloon, what it is called, and its last day. A tap lets it come
// down. Its template is ui/menu/events/balloon.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class ImageView;
class Label;
}  // namespace engine

namespace game {

struct IEventData;

class EventListRowController final : public Component {
    COMPONENT(EventListRowController, Component)

  public:
    void SetData(const IEventData& event);

  private:
    Ref<ImageView> imgBackground, emblem;
    Ref<Label> txtName, txtTime;
};

}  // namespace game
