#pragma once
// What a scroll view shows when it is long: only the rows in sight exist, and those that leave it are used
// again. It stands on the view's content, whose size it keeps to that of the whole list.
//
//     <object name="rows"><Box anchors="fill top" pivot="0.5,1"/>
//       <RowList row="pets/row" spacing="8"/></object>
//
//     rows->Show(pets.size(), [this](Object& row, size_t i) { row.Get<PetRow>().Show(*pets[i]); });

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "engine/scene/Template.h"
#include "engine/ui/Box.h"

namespace engine {

class ScrollView;

class RowList final : public LayoutSource {
    COMPONENT(RowList, LayoutSource)

  public:
    // Puts into a row what stands at this place of the list. The row may have shown another before, and so
    // may have subscribers: Event::Set replaces them.
    using Fill = std::function<void(Object& row, size_t index)>;

    // From the beginning. Rows appear before the next picture, or once the list is active: all at once, or
    // one after the other with so many seconds between them.
    void Show(size_t count, Fill fill, float delay = 0);
    // Stays where it is, or as near to it as a shorter list allows; the rows in sight are filled again.
    void Refresh(size_t count);
    void Refresh() { Refresh(count); }
    // Brings one to the middle of the view, or as near to it as the ends allow.
    void ScrollTo(size_t index);

    size_t Count() const { return count; }
    Object* RowOf(size_t index) const;  // null while it is out of sight

    Needs AsksFor(Axis axis) const override;
    bool ArrangesChildren() const override { return true; }
    void Arrange(Axis axis) override;
    bool FitsItself(Axis axis) const override { return axis == Main(); }
    void OnLateFrame() override;
    void OnReturned() override;

    TemplateRef row;  // its box says how long each row is
    float spacing = 0;
    float margin = 0;  // before the first and after the last
    int columns = 1;   // several rows side by side: a grid

  private:
    ScrollView& View() const;
    Axis Main() const;
    float Pitch() const;  // from one line to the next
    size_t Lines() const { return (count + Columns() - 1) / Columns(); }
    size_t Columns() const { return static_cast<size_t>(std::max(columns, 1)); }
    size_t LinesCome();  // so far
    void ShowOnly(size_t from, size_t to);

    size_t count = 0;
    std::shared_ptr<const Fill> fill;   // a row may have the list show something else while it is filled
    std::vector<Spawned<Object>> rows;  // in sight
    size_t first = 0;                   // the index of the first of them
    bool isStale = false;               // they are to be filled again
    std::optional<size_t> wanted;       // to be scrolled to
    struct {
        float delay = 0;  // 0: all are there
        double since = 0;
    } coming;
};

}  // namespace engine
