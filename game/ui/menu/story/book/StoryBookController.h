#pragma once
// The story book, which tells how the lanterns went out. Each level of the player brings a piece of it; pages
// beyond the newest piece can't be turned to yet. Its template is ui/menu/story/book/book.

#include "game/ui/menu/frame/MenuScreen.h"

namespace engine {
class Label;
class PageView;
}  // namespace engine

namespace game {

class StoryPageController;

class StoryBookController final : public MenuScreen {
    COMPONENT(StoryBookController, MenuScreen)

  public:
    void OnCreated() override;

  protected:
    void GoTo(const Destination& to) override;
    void Refresh() override;

  private:
    bool ShouldMoveToPage(int page) const;
    void Turn(int by);
    void UpdateData(bool showUnlockEffect);
    Routine ShowUnlockEffect();

    Ref<PageView> pages;
    Ref<Label> txtPageIndex;
    Ref<Button> before, after;
    Routine unlocking;
};

}  // namespace game
