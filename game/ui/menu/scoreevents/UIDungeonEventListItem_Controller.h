#pragma once
// One of the special lands: its island, what it is about, until when it is open and how many keys there are.
// Its template is ui/menu/scoreevents/land.

#include <functional>
#include <memory>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Button;
class ImageView;
class Label;
}  // namespace engine

namespace game {

struct DungeonEventData;

class UIDungeonEventListItem_Controller final : public Component {
    COMPONENT(UIDungeonEventListItem_Controller, Component)

  public:
    std::function<void(const DungeonEventData&)> onEnter;

    // Islands lie left and right by turns.
    void StartShow(std::shared_ptr<DungeonEventData> event, bool isOnTheRight, bool isAnimated);

    static const char* PictureOf(const DungeonEventData& event);

    void OnCreated() override;

  private:
    enum class State { Locked, Open, Soon, Closed };
    State Now() const;
    void StartRefresh();
    Routine StartUpdateTime();

    std::shared_ptr<DungeonEventData> dungeonEventData;
    Ref<ImageView> imageBackground, imgStatus;
    Ref<Label> textName, textDescription, textStatus, textTime, textKey;
    Ref<Object> panelContent, isle, words, panelLock;
    Ref<Button> buttonEnter;
    Routine updating;
};

}  // namespace game
