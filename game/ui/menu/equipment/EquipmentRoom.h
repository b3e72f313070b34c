#pragma once
// The wardrobe, second room of the hangar: the ship in view with what it wears, and washing lines full of
// finds. A tap on a place at the ship leaves only what could be worn there, and another one shows all again.
// A piece that is tapped drops into the basket, where it can be put on, sold or taken to the forge; one that
// is held can be carried to the ship.
//
//     co_await Go("Equipment", {.what = "Tamblet_04"});   what this ship wears
//     co_await Go("Equipment", {.what = piece->id});      this piece

#include <memory>
#include <optional>

#include "game/core/ItemID.h"
#include "game/ui/menu/frame/MenuScreen.h"

namespace engine {
struct Touch;
}

namespace game {

class EquipmentCell;
class ModelLook;
class UIMountDetailEquipmentDetail_Controller;
class UIMountDetailEquipmentListController;
class UIMountDetailEquipmentUpgrade_Controller;
class UIMountDetailEquipmentUsingList_Controller;
struct EquipmentItemData;
struct MountDetail;

class EquipmentRoom final : public MenuScreen {
    COMPONENT(EquipmentRoom, MenuScreen)

  public:
    using Piece = std::shared_ptr<EquipmentItemData>;

    const std::shared_ptr<MountDetail>& Ship() const { return mountDetail; }
    const Piece& InBasket() const { return chosen; }
    void OnClickEquipment(const Piece& piece);

    void OnCreated() override;

  protected:
    void GoTo(const Destination& to) override;
    void Refresh() override;
    bool StepBack() override;
    void OnLeaving() override;

  private:
    void Turn(int direction);  // to the next ship of the player
    void ShowKind(std::optional<ItemType> kind);
    void ShowPieces();
    void ShowBasket();
    void PickUp(EquipmentCell& cell, const Touch& touch);
    void LetGo(const Piece& piece, Vec2 place);
    void OnClickButtonUpgrade();
    void Choose(const Piece& piece);

    // ---- one thing at a time; each tells the player what is in the way
    void Do(Routine (EquipmentRoom::*what)(Piece), const Piece& piece);
    Routine Equip(Piece piece);
    Routine Unequip(Piece piece);
    Routine Sell(Piece piece);
    Routine Expand();

    Ref<ModelLook> ship;
    Ref<Object> dropPlace;  // around the ship: what is let go there is put on
    Ref<UIMountDetailEquipmentUsingList_Controller> worn;
    Ref<UIMountDetailEquipmentListController> lines;
    Ref<UIMountDetailEquipmentDetail_Controller> basket;
    Ref<UIMountDetailEquipmentUpgrade_Controller> forge;  // a view of its own
    Ref<Button> previous, next;

    std::shared_ptr<MountDetail> mountDetail;
    Piece chosen;
    std::optional<ItemType> kindShown;  // none: all
    std::optional<Vec2> letGoAt;  // where a finger left the piece that is put on; from the basket otherwise
    Routine acting;
};

}  // namespace game
