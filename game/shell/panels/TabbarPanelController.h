#pragma once
// The frame of the main menu: a row of pages that follow the finger, and the tabs below them. The pages hear
// in a fixed order that they go and come; what is done to the tab bar as a page reaches the page of its
// present tab. A page out of sight is switched off, so it begins its routines when it will appear.
//
// A scene puts its pages into "row" of ui/tabbar and a ui/tabbar-button for each into "tabs", in the same
// order.

#include <vector>

#include "game/shell/panels/PanelController.h"
#include "game/shell/panels/TabbarButtonController.h"

namespace engine {
class PageView;
}

namespace game {

class TabbarPanelController final : public PanelController {
    COMPONENT(TabbarPanelController, PanelController)

  public:
    // In the order of the tabs.
    std::vector<Ref<TabbarButtonController>> tabButtons;
    std::vector<Ref<PanelController>> tabItems;
    std::vector<Ref<Object>> badgeContainers;  // where a tab's badge is put

    Event<int> OnTabIndexActived, OnTabIndexDeactived;  // its page will appear; did disappear
    Event<int> didMoveToTabEvent;                       // and all is done

    Routine Init();  // begins by itself as well; ends once the first tab is there
    bool IsInited() const { return isInited; }
    int CurrentTab() const { return currentTab; }
    PanelController* CurrentPage() const { return tabItems[static_cast<size_t>(currentTab)].Get(); }
    void SelectTab(int index) { Select(index, false); }
    void SelectPage(const PanelController& page);
    // As if a finger had tapped it: nothing for the tab that is there already.
    void OnTabButtonClicked(const Button& button);
    void ShowBattleGlow(bool shown) {
        if (glowBattlePass) glowBattlePass->SetActive(shown);
    }

    // Where pages and their buttons stand; to be furnished before it is first switched on.
    Object& Row() const;
    Object& Tabs() const { return *tabs; }
    int startTab = 0;

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;

  protected:
    PanelController* HeldPage() override;

  private:
    // What the pages still have to be told of a change from one to another.
    struct Change {
        int from = none, to = none;  // from none at the beginning
        int told = 0;                // of its five steps
    };
    Routine SetUp();
    void Select(int index, bool isFirst);
    Routine ChangePages(bool isFirst);
    void Tell(Change& what);
    void FinishChange();
    float WidthOf(int tab) const;
    void PlaceTabs();

    static constexpr int none = -1;

    Ref<PageView> pages;
    Ref<Object> tabs;
    Ref<Box> tabHighlighter;
    Ref<Object> glowBattlePass;
    float transitionSpeed = 7.5f;  // the part of their way that pages and tabs go in a second, anew each time
    float highlightedPreferedTabWidth = 400, normalPreferedTabWidth = 200;  // less where the bar is narrow

    std::vector<float> widths;
    int currentTab = 0;
    bool isInited = false;
    Routine settingUp, changing;
    Change change;
};

}  // namespace game
