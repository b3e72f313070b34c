#pragma once
// The road of the story, from the windmills up to the citadel. Each map has a stop on it, and each chapter
// begins with a gate, which opens for stars, and a chest. The player's ship stands where the next flight
// begins. Only what is in sight exists; the page of the story, UIStoryMode_Controller, shows it all.

#include <vector>

#include "engine/motion/Spline.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Template.h"
#include "game/Game.h"

namespace engine {
class Box;
class Group;
class ScrollView;
}  // namespace engine

namespace game {

class ModelLook;
class StoryChapter;
class UIChapterRewardUnlock;
class UIStoryMode_Controller;
class UIStoryMode_WorldMap_MapItem_Controller;
class UIStoryMode_WorldMap_StageLocker_Controller;

class UIStoryMode_WorldMap_Controller final : public Component {
    COMPONENT(UIStoryMode_WorldMap_Controller, Component)

  public:
    using MapItem = UIStoryMode_WorldMap_MapItem_Controller;

    Routine ShowRoutine();         // where the player will want to go on
    Routine UnlockStageRoutine();  // once the story has opened the next chapter

    MapItem* ItemOf(int map) const;  // null while its stop is out of sight
    void Refresh(bool forceRefreshAll);

    // ---- a chest that waits to be opened, which the page points at while it lies below what can be seen
    void ScrollDownForChapterReward();
    void CheckForAvailableChapterReward();

    void OnCreated() override;
    void OnDisabled() override;

  private:
    // What stands where a chapter begins.
    struct Border {
        Spawned<UIStoryMode_WorldMap_StageLocker_Controller> gate;
        Spawned<UIChapterRewardUnlock> chest;
    };
    struct Stretch {  // of the road, in its own design pixels from its lower end
        float from, to;
        bool Has(float y) const { return y >= from && y <= to; }
    };

    Vec2 PlaceOfMap(int map) const;
    Vec2 PlaceOfBorder(int chapter) const;
    Stretch InView(float beyond) const;
    void Build();
    void Furnish(int chapter);
    void ResizeContent();
    void CenterStage(float y, float ratio, float time);
    float WhereToBegin() const;
    void ShowLand(bool forceRefreshAll);
    void ShowMaps(Stretch seen, bool forceRefreshAll);
    void ShowBorders(Stretch seen, bool forceRefreshAll);
    void CreateBorder(int chapter);
    Routine FlyShip();

    Ref<ScrollView> scrollRect;
    Ref<Group> canvasGroup;
    Ref<Box> content, road;
    Ref<Object> chapters, borders, items;  // in the order in which they are drawn
    Ref<ModelLook> ship;
    TemplateRef chapter, mapItem, stageLocker, chapterReward;
    // A chapter's stops and gate, from the middle of its lower edge. Every other one is mirrored.
    std::vector<Vec2> stops;
    Vec2 gate;
    float chapterHeight = 0;

    std::vector<Ref<StoryChapter>> scenery;
    std::vector<Spawned<MapItem>> listItemController;  // by map; none for those out of sight
    std::vector<Border> listStageLocker;               // by chapter
    int availableChapterRewardIndex = -1;
    Tween centring;
};

}  // namespace game
