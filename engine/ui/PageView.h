#pragma once
// A row of pages, each as large as the view, that comes to rest on one of them: the tabs of a menu, the pages
// of a book. A finger pulls it to the next page, or throws it there. The pages are the children of its
// content; those out of sight are switched off.

#include "engine/ui/ScrollView.h"

namespace engine {

class PageView final : public ScrollView {
    COMPONENT(PageView, ScrollView)

  public:
    Event<int> turned;                   // a finger has chosen this page
    std::function<bool(int)> mayTurnTo;  // where there are pages that a finger can't turn to

    PageView() { across = true, up = false; }

    int Page() const { return page; }
    int PageCount() const;
    void GoToPage(int to, bool glides = true);
    bool IsThere() const { return isThere; }  // or as good as there
    // Where it is on its way from page to page, the first being 0.
    float Passing() const;

    void OnEnabled() override { Arrange(); }
    void OnFrame() override;
    void OnReturned() override;

    float pace = 7.5f;        // the part of its way that it glides in a second, anew in each moment
    bool hidesOthers = true;  // switches off pages that are out of sight

  protected:
    void BeginDrag() override;
    void EndDrag() override;

  private:
    float Width() const;
    float Ahead() const;  // pages that it still has to go to the right
    void SetAhead(float pages);
    void Arrange();
    void ShowThoseInSight();

    int page = 0;
    bool isThere = true;
    // On a long way the pages between are left out: the old one lies beside the new one meanwhile.
    struct {
        int page = none, lies = none;
    } old;
    static constexpr int none = -1;
};

}  // namespace engine
