#pragma once
// Pets in rows of five: each row is a hill at home, or a stripe of the blanket. Only those in sight exist.
//
//     pets->Show(all.size(), [this](auto& place, size_t i) {
//         place.Show(*all[i]);
//         place.GetButton().tapped.Set(this, [this, i] { Meet(all[i]); });
//     });

#include <functional>
#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Box;
class Group;
class ImageView;
class RowList;
}  // namespace engine

namespace game {

class UIPetScrollViewItemController;

// Its template is ui/menu/pets/hill or ui/menu/pets/stripe.
class UIPetScrollViewRowController final : public Component {
    COMPONENT(UIPetScrollViewRowController, Component)

  public:
    static constexpr size_t places = 5;

    std::vector<Ref<UIPetScrollViewItemController>> pets;  // one for each place
    void Lie(size_t row);                                  // hills have several shapes
    void Fade(float opacity) const;

  private:
    Ref<ImageView> hill;  // may be missing
    Ref<Group> group;
};

class UIPetScrollViewController final : public Component {
    COMPONENT(UIPetScrollViewController, Component)

  public:
    using Fill = std::function<void(UIPetScrollViewItemController&, size_t)>;

    void Show(size_t count, Fill fill);  // from the beginning
    void Refresh(size_t count);          // stays where it is
    void ScrollTo(size_t index);
    UIPetScrollViewItemController* Find(size_t index) const;  // null while it is out of sight

    void OnLateFrame() override;

  private:
    size_t Rows() const;
    void FillRow(Object& row, size_t index);

    Ref<RowList> rows;
    size_t fewest = 0;      // rows, however few there are: the hills don't end in the sky
    float fading = 75;      // design pixels below its upper edge within which a row comes out of the haze
    float fadingBelow = 0;  // the same at its lower edge, where something else stands
    size_t count = 0;
    Fill fill;
};

}  // namespace game
