#pragma once
// The washing lines: what the player has found hangs there, five pegs side by side. Equal pieces share one:
// the best of them is in front in the wardrobe, the weakest at the forge. The wardrobe shows all of it or one
// kind, with a sign for its room; the forge what can be given up.

#include <functional>
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/catalogue/items/EquipmentItemData.h"

namespace engine {
class RowList;
struct Touch;
}  // namespace engine

namespace game {

class EquipmentCell;

class UIMountDetailEquipmentListController final : public Component {
    COMPONENT(UIMountDetailEquipmentListController, Component)

  public:
    using Piece = std::shared_ptr<EquipmentItemData>;
    using Pieces = EquipmentItemData::Sacrifices;

    Event<EquipmentCell&> callbackOnShowEquipment;
    Event<EquipmentCell&, const Touch&> callbackOnPickUp;  // held for a while
    Event<> callbackOnClickExpandEquipmentSlot;
    std::function<bool(const Piece&)> isBetter;  // than what the ship wears; none: nobody asks

    void StartShow(Pieces pieces);     // from the first line on
    void StartChange(Pieces pieces);   // stays where it is
    void SetAway(const Piece& piece);  // that one lies in the basket, or is carried
    void ScrollTo(const Piece& piece);
    EquipmentCell* CellOf(const Piece& piece) const;  // null while it is out of sight
    Piece WeakestLike(const Piece& piece) const;      // of those on its peg
    const Pieces& Shown() const { return listEquipment; }

    // What is worn comes first, that of the best ships before; then what was forged most, the rarest, weapons
    // before clothes before jewels.
    static void Sort(Pieces& pieces);

  private:
    void Hang(Pieces pieces);
    size_t Lines() const;
    size_t PlaceOf(const Piece& piece) const;
    void Fill(Object& line, size_t index);

    Ref<RowList> rows;
    bool hasRoom = true;  // the sign that tells it
    Pieces listEquipment;
    std::vector<Pieces> pegs;
    Piece away;
};

}  // namespace game
