#pragma once
// One of the three difficulties above the details of a map: it has a star once the map was cleared in it, and
// a lock until then has happened in the one before.

#include <functional>

#include "engine/scene/Component.h"
#include "game/catalogue/maps/MapStoryModeInfo.h"

namespace engine {
class Button;
class Group;
}  // namespace engine

namespace game {

class Star;

class StoryMapDetail_Tab_Controller final : public Component {
    COMPONENT(StoryMapDetail_Tab_Controller, Component)

  public:
    std::function<void(StoryDifficulty)> onToggleChangeValue;  // the player wants this one

    StoryDifficulty Difficulty() const { return storyDifficulty; }
    bool IsOn() const { return on; }
    void SetIsOn(bool isOn);
    void SetLock(bool isLock);
    void ActiveStar(bool isActive);

    void OnCreated() override;

  private:
    StoryDifficulty storyDifficulty{};
    bool on = false;
    Ref<Button> clickBtn;
    Ref<Object> content, lockButton;
    Ref<Group> face;  // without the star, which shines whichever tab is on
    Ref<Star> star;
};

}  // namespace game
