#pragma once
// The chapters of the story side by side, each with its landmark. The next one is locked, and says how many
// stars it asks for; once they are won, it opens before the player's eyes. Whoever shows the list is told
// which chapter the player picks. Its template is waiting/story/stages/list.
//
//     stages->StartShow([this](int stage) { stages->StartChange(stage); }, true);

#include <functional>
#include <vector>

#include "engine/scene/Template.h"
#include "game/Game.h"

namespace engine {
class Box;
class Button;
class Group;
class ImageView;
class Label;
class ScrollView;
}  // namespace engine

namespace game {

class UIStageList_Controller final : public Component {
    COMPONENT(UIStageList_Controller, Component)

  public:
    void StartShow(std::function<void(int stage)> newCallbackOnChange, bool isFirstLoad);
    void StartChange(int newSelectedStageIndex);
    void OnClickStage(int stage);  // by a finger

    int Selected() const { return selectedStageIndex; }
    int Locked() const { return lockedStageIndex; }  // past the last one when none is

    void OnCreated() override;

  private:
    struct Item {
        Ref<Object> object;
        Ref<ImageView> picture, glow;
    };

    void ShowAllItems();
    void Refresh();
    void PointAt(int stage);
    void ShowLock();
    Routine Select(bool isFirstLoad);
    Routine Change(int stage);
    Routine Unlock();
    Routine OpenLock();
    Tween ScrollToItem(int stage);
    bool Has(int stage) const { return stage >= 0 && stage < static_cast<int>(items.size()); }

    TemplateRef item;
    Ref<ScrollView> scroll;
    Ref<Box> strip;
    Ref<Label> textStageName, textStarAmount;
    Ref<Button> buttonLeft, buttonRight;
    Ref<Object> lock, indicator, avatar, shadow;
    Ref<ImageView> imageLock;

    std::vector<Item> items;
    std::function<void(int)> callbackOnChange;
    int selectedStageIndex = 0, lockedStageIndex = -1;
    bool isShaking = false;  // the lock: a tap opens it
    Routine doing, opening;
};

}  // namespace game
