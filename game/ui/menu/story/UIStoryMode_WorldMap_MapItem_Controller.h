#pragma once
// A stop on the road of the story: the number of its map, the stars that were won there, and a light around
// the one that comes next. A tap opens its details.

#include "engine/scene/Component.h"
#include "engine/ui/Button.h"
#include "game/Game.h"

namespace engine {
class Button;
class Group;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class StarsHelper;

class UIStoryMode_WorldMap_MapItem_Controller final : public Component {
    COMPONENT(UIStoryMode_WorldMap_MapItem_Controller, Component)

  public:
    void Show(int map, float delayBeforeShow);
    void Refresh();
    Routine UnlockRoutine_Hide(float delayBeforeUnlock);
    Routine UnlockRoutine_Show(float delayBeforeUnlock);

    int Map() const { return mapIndex; }
    bool IsNext() const;    // the first map that isn't cleared, and open
    bool IsWanted() const;  // it brings the story on: the next one, or a star that a gate still asks for
    Button& GetButton() const { return *button; }

    void OnCreated() override;

  private:
    enum class State { Locked, Ahead, Next, Cleared };
    State PresentState() const;
    void ExplainWhyNot();
    Routine ShowRoutine(float delayBeforeShow);
    Routine ShowStars();

    Ref<Button> button;
    Ref<ImageView> imageButton, imageIndicator;
    Ref<Label> textLevel;
    Ref<StarsHelper> panelStarList;
    int mapIndex = 0;
};

}  // namespace game
