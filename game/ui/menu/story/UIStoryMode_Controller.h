#pragma once
// The page of the story in the chooser of battles: the road through all chapters, the details of the map that
// the player has tapped, in three difficulties, and from there the way into the run. Maps are counted through
// all chapters.
//
//     page->OnClickButtonShowMap(map, StoryDifficulty::Hard);

#include <vector>

#include "engine/scene/Component.h"
#include "game/catalogue/maps/MapStoryModeInfo.h"

namespace engine {
class Animator;
class Button;
}  // namespace engine

namespace game {

class StoryMapDetail_Tab_Controller;
class UIPanelStoryMapDetail;
class UIStoryMode_WorldMap_Controller;

class UIStoryMode_Controller final : public Component {
    COMPONENT(UIStoryMode_Controller, Component)

  public:
    Routine Show();
    bool HasArrived() const { return hasArrived; }  // and can be touched

    // A stop of the road was tapped.
    void OnClickButtonShowMap(int mapIndex, StoryDifficulty diff = StoryDifficulty::Easy);
    void OnSelectDifficulty(StoryDifficulty dif);
    void OnClickButtonPlay();
    // A gate was tapped: it opens, or says how many stars it asks for.
    void OnClickButtonUnlockStage(int stageIndex);

    // Points down to a chest that waits below what can be seen of the road.
    void ToggleChapterRewardIndicator(bool isActive);

    UIStoryMode_WorldMap_Controller& Road() const;
    UIPanelStoryMapDetail& Details() const;

    void OnCreated() override;
    void OnEnabled() override { StartRoutine(Show()); }
    void OnDisabled() override;

  private:
    Routine ShowMapDetails();
    void RefreshTabs();

    Ref<Animator> anim;
    Ref<UIStoryMode_WorldMap_Controller> worldMapController;
    Ref<UIPanelStoryMapDetail> pnlStoryMapDetail;
    std::vector<Ref<StoryMapDetail_Tab_Controller>> difficultyToggle;  // easy, normal, hard
    Ref<Button> chapterRewardIndicator;
    int selectedMapIndex = 0;  // whose details are shown
    StoryDifficulty storyModeDifficulty = StoryDifficulty::Easy;
    Routine starting;
    bool hasArrived = false;
};

}  // namespace game
