/*
 * Changes tabs and sees to it that the pages hear of it in order, even when one change interrupts
 * another. Select notes the change, turns the page view and starts a routine that tells the steps
 * one by one with pauses. Whatever cuts that routine short calls FinishChange, which tells the
 * steps still owed at once. Apart from this, each frame moves the widths of the tabs and the
 * highlighter towards where they belong.
 */
#include "game/shell/panels/TabbarPanelController.h"

#include "engine/scene/World.h"
#include "engine/ui/Box.h"
#include "engine/ui/PageView.h"
#include "game/core/AudioManager.h"

namespace game {

DESCRIBE(TabbarPanelController) {
    AUTHORED(pages, tabs, tabHighlighter, glowBattlePass, transitionSpeed, startTab,
             highlightedPreferedTabWidth, normalPreferedTabWidth);
}

// ---- setting up

void TabbarPanelController::OnCreated() {
    pages->GetObject().ForEachBelow<PanelController>([this](PanelController& page) {
        // Only what lies directly in the row is a tab; pages nested deeper are passed over.
        if (page.GetObject().Parent()->Parent() == &pages->GetObject()) tabItems.push_back(&page);
    });
    for (size_t i = 0; i < tabs->ChildCount(); ++i) {
        auto& button = tabs->Child(i).Get<TabbarButtonController>();
        tabButtons.push_back(&button);
        badgeContainers.push_back(button.GetObject().FindDescendant("badge"));
        button.tapped.Add(this, [this, &button] { OnTabButtonClicked(button); });
    }
    // Before the widths are filled in, as WidthOf compares with it.
    currentTab = startTab;
    for (int i = 0; i < static_cast<int>(tabButtons.size()); ++i) {
        widths.push_back(WidthOf(i));
        tabButtons[static_cast<size_t>(i)]->SetWidth(widths.back());
    }
    pages->pace = transitionSpeed;
    pages->GoToPage(startTab, false);
    pages->turned.Add(this, [this](int page) { SelectTab(page); });
}

Object& TabbarPanelController::Row() const { return *pages->GetObject().FindChild("row"); }

void TabbarPanelController::OnEnabled() {
    if (isInited)
        FinishChange();  // that was cut short when the menu was switched off
    else
        Init();
}

Routine TabbarPanelController::Init() {
    // Whoever asks while it is still being set up gets the same routine, so the first tab is
    // selected once.
    if (!isInited && !settingUp) settingUp = StartRoutine(SetUp());
    return settingUp;
}

Routine TabbarPanelController::SetUp() {
    co_await NextFrame();
    Select(startTab, true);
    co_await NextFrame();
    pages->hidesOthers = true;  // all have begun by now
    isInited = true;
}

// ---- changing tabs

void TabbarPanelController::OnTabButtonClicked(const Button& button) {
    for (size_t i = 0; i < tabButtons.size(); ++i)
        if (tabButtons[i].Get() == &button) SelectTab(static_cast<int>(i));
}

void TabbarPanelController::SelectPage(const PanelController& page) {
    for (size_t i = 0; i < tabItems.size(); ++i)
        if (tabItems[i] == &page) SelectTab(static_cast<int>(i));
}

void TabbarPanelController::Select(int index, bool isFirst) {
    // Measured by the pages: a button without a page does nothing.
    if (index < 0 || index >= static_cast<int>(tabItems.size())) return;
    // The page view reports its turns to SelectTab, so a turn to the present tab has to end here.
    // The first selection passes, since OnCreated has already made startTab the current one.
    if (index == currentTab && !isFirst) return;
    if (!isFirst) AudioManager::PlaySound("switchTab");
    // Before the new change is noted, or the pages of the old one would never hear the rest. It
    // also comes before currentTab is read, which a page may alter as it is told.
    FinishChange();
    change = {isFirst ? none : currentTab, index};
    currentTab = index;
    pages->GoToPage(index, !isFirst);
    for (size_t i = 0; i < tabButtons.size(); ++i)
        tabButtons[i]->SetTabState(static_cast<int>(i) == index
                                       ? TabbarButtonController::TabBarButtonState::Highlighted
                                       : TabbarButtonController::TabBarButtonState::Normal);
    changing = StartRoutine(ChangePages(isFirst));
    if (!changing) FinishChange();  // nobody sees it
}

Routine TabbarPanelController::ChangePages(bool isFirst) {
    if (isFirst) co_await Seconds(0.1);
    co_await NextFrame();
    // From tab 1 to tab 3, page 1 hears here that it will disappear, and page 3 hears 0.2 seconds
    // later that it will appear. The other three steps follow together once the page view has
    // arrived.
    Tell(change);
    co_await Seconds(0.2);
    Tell(change);
    co_await Until([this] { return pages->IsThere(); });
    FinishChange();
}

// Takes the next step. A page that fails in it keeps nobody from the others.
void TabbarPanelController::Tell(Change& what) {
    // Copies, so step keeps its number from before the count goes up, and from and to stay right
    // even if a page begins another change meanwhile.
    const auto [from, to, step] = what;
    PanelController* const left = from == none ? nullptr : tabItems[static_cast<size_t>(from)].Get();
    PanelController* const came = tabItems[static_cast<size_t>(to)].Get();
    ++what.told;  // first: a page may choose another tab, which finishes this change
    Guarded("changing tabs", [&] {
        switch (step) {
            case 0:
                if (left) left->PanelWillDisappear();
                break;
            case 1:
                if (came) came->PanelWillAppear();
                OnTabIndexActived(to);
                break;
            case 2:
                // At the first selection no page has left, so there is nothing to report.
                if (!left) break;
                left->PanelDidDisappear();
                OnTabIndexDeactived(from);
                break;
            case 3:
                if (came) came->PanelDidAppear();
                break;
            default:
                // This ends the loop in FinishChange. It comes before the event, so a listener
                // that fails cannot keep the loop running.
                what.to = none;
                didMoveToTabEvent(to);
        }
    });
}

void TabbarPanelController::FinishChange() {
    changing.Stop();
    // Taken out first: a page that selects another tab during these steps notes a new change in
    // the empty place, while the loop goes on with the old one. If two steps had been told, it
    // tells the remaining three.
    Change rest = std::exchange(change, {});
    while (rest.to != none) Tell(rest);
}

PanelController* TabbarPanelController::HeldPage() {
    // Until then no page is to hear the steps of the menu; the first selection tells them.
    if (!isInited) return nullptr;
    // The present page must have heard that it appeared before it is told what happens to the
    // whole menu.
    FinishChange();
    return CurrentPage();
}

// ---- how it looks

float TabbarPanelController::WidthOf(int tab) const {
    return tab == currentTab ? highlightedPreferedTabWidth : normalPreferedTabWidth;
}

void TabbarPanelController::OnFrame() {
    // At 7.5 and 60 frames a second the share is 0.125: a tab growing from 200 to 400 is at 225
    // after one frame and at about 247 after two. The limit of 1 keeps a long frame from
    // overshooting.
    const float share = std::min(transitionSpeed * FrameTime::realFrame, 1.0f);
    for (size_t i = 0; i < widths.size(); ++i) {
        const float left = WidthOf(static_cast<int>(i)) - widths[i];
        // The last bit is taken whole, so the width truly arrives and the layout comes to rest.
        widths[i] += std::abs(left) < 1 ? left : left * share;
        tabButtons[i]->SetWidth(widths[i]);
    }
    PlaceTabs();
}

// Few tabs stand together in the middle. What marks the present one goes with the pages, also below a finger.
void TabbarPanelController::PlaceTabs() {
    auto& area = tabs->Get<Box>();
    const float bar = area.Parent()->Size().x;
    if (bar <= 0) return;  // not laid out yet
    const float others = normalPreferedTabWidth * static_cast<float>(tabButtons.size() - 1);
    // Five tabs of 400 and 200 want 1200. In a bar of 1000 all shrink alike: the highlighter is
    // 333 wide and moves 167 for each page. In a bar of 1500 they keep their size and begin at
    // 150.
    const float whole = highlightedPreferedTabWidth + others, shown = std::min(whole, bar);
    area.SetSize(Axis::Across, shown);
    const float left = (bar - shown) / 2 + pages->Passing() * normalPreferedTabWidth / whole * shown;
    Anchors anchors = tabHighlighter->GetAnchors();
    anchors.min.x = left / bar;
    anchors.max.x = (left + highlightedPreferedTabWidth / whole * shown) / bar;
    tabHighlighter->SetAnchors(anchors);
}

}  // namespace game
