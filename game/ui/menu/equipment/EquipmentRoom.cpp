/*
 * Lets the player go through the equipment, put pieces on a ship, take them off, sell them or
 * bring them to the forge. What is seen follows from three fields: mountDetail, the ship in view;
 * chosen, the piece in the basket; and kindShown, the filter. Refresh draws the room from them,
 * ShowPieces the lines and the basket, ShowBasket the basket and the marks on the chosen piece.
 * Equip, Unequip and Sell start through Do, which admits no second one while acting runs, and once
 * the inventory has answered they call Refresh, whether it worked or not.
 */
#include "game/ui/menu/equipment/EquipmentRoom.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/AudioManager.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/ScreenOverlayCanvasManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/squads/ModelLook.h"
#include "game/ui/menu/equipment/Carried.h"
#include "game/ui/menu/equipment/EquipmentCell.h"
#include "game/ui/menu/equipment/Fitting.h"
#include "game/ui/menu/equipment/UIMountDetailEquipmentDetail_Controller.h"
#include "game/ui/menu/equipment/UIMountDetailEquipmentListController.h"
#include "game/ui/menu/equipment/UIMountDetailEquipmentUpgrade_Controller.h"
#include "game/ui/menu/equipment/UIMountDetailEquipmentUsingList_Controller.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/ships/ExpandEquipmentList.h"
#include "game/ui/menu/ships/ShipInView.h"
#include "game/ui/menu/ships/SquadSwitchController.h"
#include "game/ui/widgets/motion/HopOver.h"

namespace game {

DESCRIBE(EquipmentRoom) { AUTHORED(ship, dropPlace, worn, lines, basket, forge, previous, next); }

void EquipmentRoom::OnCreated() {
    previous->tapped.Add(this, [this] { Turn(-1); });
    next->tapped.Add(this, [this] { Turn(1); });
    // A second tap on the kind that is shown takes the filter off again.
    worn->callbackOnClick.Add(
        this, [this](ItemType kind) { ShowKind(kindShown == kind ? std::nullopt : std::optional(kind)); });
    // Reads mountDetail at each call, so the answer follows the ship in view.
    lines->isBetter = [this](const Piece& piece) { return Fitting::IsBetter(mountDetail, piece); };
    lines->callbackOnShowEquipment.Add(this, [this](EquipmentCell& cell) { OnClickEquipment(cell.Shown()); });
    lines->callbackOnPickUp.Add(this,
                                [this](EquipmentCell& cell, const Touch& touch) { PickUp(cell, touch); });
    lines->callbackOnClickExpandEquipmentSlot.Add(this, [this] {
        if (!acting) acting = StartRoutine(Expand());
    });
    basket->btnEquip->tapped.Add(this, [this] { Do(&EquipmentRoom::Equip, chosen); });
    basket->btnUnEquip->tapped.Add(this, [this] { Do(&EquipmentRoom::Unequip, chosen); });
    basket->buttonSell->tapped.Add(this, [this] { Do(&EquipmentRoom::Sell, chosen); });
    basket->buttonUpgrade->tapped.Add(this, [this] { OnClickButtonUpgrade(); });
}

static std::vector<std::shared_ptr<MountDetail>> OwnShips() {
    // A copy, so the ships that aren't summoned stay in the saved list.
    auto ships = Ships().listMountDetail;
    std::erase_if(ships, [](const auto& ship) { return !ship->hasSummoned; });
    return ships;
}

static bool MarkSeen(EquipmentItemData& piece) {
    // True only for a piece that was new until now, so looking at it again doesn't mark the save
    // as changed.
    if (!std::exchange(piece.isNew, false)) return false;
    DataManager::MarkChanged();
    return true;
}

// ---- what is seen

void EquipmentRoom::GoTo(const Destination& to) {
    // What is wanted can be a ship or a piece. If it is the name of a MountType it means the ship,
    // and no piece is looked up.
    const auto type = NamesOf(MountType{}).ValueOf(to.what);
    auto wanted = type ? Ships().GetMountDetail(static_cast<MountType>(*type)) : nullptr;
    if (to.squad) SquadSwitchController::Select(static_cast<size_t>(*to.squad));
    // Without a ship by name, a wanted squad brings its own, and so does the selected one if
    // nothing was in view yet. Select comes first because Selected is read here.
    if (!wanted && (to.squad || !mountDetail))
        wanted = Ships().GetShipFormation(SquadSwitchController::Selected());
    if (wanted) mountDetail = wanted;
    if (type || to.squad) ShipInView::Set(*this, mountDetail);
    if (const Piece piece = type ? nullptr : Inventory().GetEquipmentData(to.what)) {
        MarkSeen(*piece);
        chosen = piece;
        // The filter goes, or the piece could be chosen and yet not hang on the lines.
        kindShown = {};
        worn->Choose({});
    }
    if (&View() == &forge->GetObject() && !forge->IsUpgrading()) GoBack();  // what is wanted isn't in there
}

void EquipmentRoom::Refresh() {
    if (&View() == &forge->GetObject()) forge->StartRefresh();
    if (forge->IsUpgrading()) return;  // what becomes of it isn't known yet
    mountDetail = ShipInView::Share(*this, mountDetail);
    // Falls back to the current ship when there is none, or one not summoned; from here on the
    // ship is used without a check.
    if (!mountDetail || !mountDetail->hasSummoned) mountDetail = Ships().CurrentMountDetail();
    const IMountInfo* info = mountDetail->Info();
    ship->Show(info ? info->Model(mountDetail->levelEvolution) : nullptr);
    worn->StartChange(*mountDetail);
    ShowPieces();

    const bool isAlone = OwnShips().size() < 2;
    for (const auto& arrow : {previous, next}) arrow->GetObject().SetActive(!isAlone);
}

void EquipmentRoom::ShowPieces() {
    // A copy again: filter and sort leave the inventory's own order alone.
    auto pieces = Inventory().equipments;
    if (kindShown)
        std::erase_if(pieces,
                      [this](const Piece& piece) { return ItemTypeForId(piece->infoId) != kindShown; });
    UIMountDetailEquipmentListController::Sort(pieces);
    // Looks in the whole inventory, not among the filtered pieces, so a chosen weapon stays in the
    // basket while clothes are shown. A piece that is gone gives way to the first on the lines, or
    // to none.
    if (std::ranges::find(Inventory().equipments, chosen) == Inventory().equipments.end())
        chosen = pieces.empty() ? nullptr : pieces.front();
    lines->StartChange(std::move(pieces));
    ShowBasket();
}

void EquipmentRoom::ShowBasket() {
    lines->SetAway(chosen);
    // This is what the chosen piece would replace. When the ship wears the chosen one itself, the
    // basket gets null, so that a piece isn't compared with itself.
    const Piece now = chosen ? Fitting::WornInPlaceOf(*mountDetail, *chosen) : nullptr;
    basket->RefreshUI(chosen, now == chosen ? nullptr : now,
                      chosen ? Fitting::MoreDamage(mountDetail, chosen) : 0);
    worn->Light(chosen);
}

void EquipmentRoom::Turn(int direction) {
    const auto own = OwnShips();
    const auto here = std::ranges::find(own, mountDetail) - own.begin();
    const auto count = static_cast<ptrdiff_t>(own.size());
    if (count < 2) return;
    // Adding count keeps the remainder from going below zero: from the first of three, a step of
    // -1 gives (0 - 1 + 3) % 3 = 2, the last. The check above also keeps out a division by zero.
    mountDetail = own[static_cast<size_t>((here + direction + count) % count)];
    Refresh();
    ship->GetObject().SetLocalScale(0.6f);
    ScaleTo(ship->GetObject(), 1, 0.35f).Ease(Ease::OutBack).RealTime();
}

void EquipmentRoom::Choose(const Piece& piece) {
    if (MarkSeen(*piece)) RefreshSoon();  // the news at the foot
    chosen = piece;
    ShowBasket();
}

static const Picture* PictureOf(const EquipmentItemData& piece) {
    const ItemInfo* info = DOListItem::GetItemInfo(piece.infoId);
    return info ? info->icon : nullptr;
}

void EquipmentRoom::OnClickEquipment(const Piece& piece) {
    if (!piece) return;
    // A piece without a cell on the lines hops from its place on the ship.
    const EquipmentCell* cell = lines->CellOf(piece);
    const EquipmentCell& from = cell ? *cell : worn->PlaceFor(*piece);
    StartRoutine(HopOver(PictureOf(*piece), from.Middle(), basket->Basket().Middle(), GetObject(), 0.22f));
    Choose(piece);
    basket->Basket().GetObject().SetLocalScale(0.5f);
    // Starts about halfway through the hop of 0.22 seconds, so the basket swells as the piece
    // comes in.
    ScaleTo(basket->Basket().GetObject(), 1, 0.3f).Delay(0.12f).Ease(Ease::OutBack).RealTime();
}

// The best of them first, and in the basket unless one of them lies there.
void EquipmentRoom::ShowKind(std::optional<ItemType> kind) {
    kindShown = kind;
    worn->Choose(kind);
    ShowPieces();
    const auto& pieces = lines->Shown();
    if (pieces.empty()) return;
    lines->ScrollTo(pieces.front());
    if (kind && (!chosen || ItemTypeForId(chosen->infoId) != kind)) OnClickEquipment(Piece(pieces.front()));
}

bool EquipmentRoom::StepBack() {
    // False means that no filter was taken off, either because there is none or because the forge
    // is open.
    if (!kindShown || &View() == &forge->GetObject()) return false;
    ShowKind({});
    return true;
}

void EquipmentRoom::PickUp(EquipmentCell& cell, const Touch& touch) {
    const Piece piece = cell.Shown();
    if (!piece || acting) return;
    Choose(piece);
    // The room may be gone before the finger lets go, and the cell may show another piece by then;
    // hence the Ref and the copied piece.
    Carried::By(touch, PictureOf(*piece), GetObject(), [self = Ref(this), piece](Vec2 place) {
        if (self) self->LetGo(piece, place);
    });
}

void EquipmentRoom::LetGo(const Piece& piece, Vec2 place) {
    if (dropPlace->Get<Box>().Contains(place) && !acting) {
        // Set only when Do is sure to start Equip, which takes it out again; left behind, it would
        // be the starting point of a later one.
        letGoAt = place;
        return Do(&EquipmentRoom::Equip, piece);
    }
    StartRoutine(HopOver(PictureOf(*piece), place, basket->Basket().Middle(), GetObject(), 0.2f));
}

void EquipmentRoom::OnClickButtonUpgrade() {
    if (!chosen || acting) return;
    if (chosen->IsLevelMax()) return PopupManager::Instance().CreateToast(Texts::Of("Error/MaxLevel"));
    forge->StartShow(chosen);
    Enter(forge->GetObject());
}

// ---- what is done

void EquipmentRoom::Do(Routine (EquipmentRoom::*what)(Piece), const Piece& piece) {
    // The routine gets the piece by value, so it keeps the same one through its waits even if
    // another is chosen meanwhile.
    if (piece && !acting) acting = StartRoutine((this->*what)(piece));
}

// Tells why not.
static bool Succeeds(const EquipmentResult& result) {
    using Status = EquipmentResult::Status;
    switch (result.status) {
        case Status::Successful:
            return true;
        case Status::FullEquipmentSlot:
            PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Warning"),
                                                        Texts::Of("Error/FullEquipmentSlot"));
            return false;
        case Status::NotBeSummonedYet:
            PopupManager::Instance().CreateToast(Texts::Of("MountPetDetail/Tamblet not summoned yet"));
            return false;
        case Status::ErrorFromServer:
            result.error.Show();
            return false;
        default:
            return false;  // it is as the player wants it already
    }
}

Routine EquipmentRoom::Equip(Piece piece) {
    const Hold transition = ScreenOverlayCanvasManager::Raise();
    // Emptied as it is read: a dropped piece flies from where the finger left it, one put on by
    // the button from the basket.
    const Vec2 from = std::exchange(letGoAt, {}).value_or(basket->Basket().Middle());
    if (!Succeeds(co_await Inventory().EquipEquipment(mountDetail, piece))) co_return Refresh();
    AudioManager::PlaySound("sfxEquipEquipment");
    // Refresh comes after the hop, so the piece isn't drawn on the ship before it lands there.
    co_await HopOver(PictureOf(*piece), from, worn->PlaceFor(*piece).Middle(), GetObject(), 0.25f);
    Refresh();
    PunchScale(*ship, {0.12f, 0.12f}, 0.35f, 1, 0);
}

Routine EquipmentRoom::Unequip(Piece piece) {
    const Hold transition = ScreenOverlayCanvasManager::Raise();
    if (!Succeeds(co_await Inventory().UnEquipEquipment(piece))) co_return Refresh();
    AudioManager::PlaySound("sfxUnequipEquipment");
    Refresh();
}

Routine EquipmentRoom::Sell(Piece piece) {
    const bool sells = co_await PopupManager::Instance().Ask(
        {.title = Texts::Of("UI/Warning"),
         .message = Texts::Fill("Error/SellEquipment", piece->GetSalePrice()),
         .submit = Texts::Of("Equipment/Sell"),
         .cancel = Texts::Of("UI/No")});
    if (!sells) co_return;
    const Hold transition = ScreenOverlayCanvasManager::Raise();
    // WeakestLike picks which of several like pieces goes, so from here on this may not be the one
    // in the basket; that is why chosen is compared with it below.
    piece = lines->WeakestLike(piece);
    const auto& before = lines->Shown();
    // Noted before the sale. Selling index 2 of five puts the former index 3 in the basket; after
    // selling the last, index 4, min holds it to 3.
    const auto place = std::ranges::find(before, piece) - before.begin();
    if (!Succeeds(co_await Inventory().SellEquipment(piece))) co_return Refresh();
    AudioManager::PlaySound("shopCoin");
    auto pieces = before;  // the next one takes its place in the basket
    std::erase(pieces, piece);
    if (chosen == piece)
        chosen = pieces.empty() ? nullptr : pieces[std::min(static_cast<size_t>(place), pieces.size() - 1)];
    Refresh();
}

Routine EquipmentRoom::Expand() {
    if (co_await ExpandEquipmentList()) Refresh();
}

// ---- the way here

void EquipmentRoom::OnLeaving() {
    // Leaving counts as having seen everything, which brings the number from AtEquipment back to
    // 0.
    for (const Piece& piece : Inventory().equipments) MarkSeen(*piece);
}

static Notices AtEquipment(const Place::News&) {
    return {.red = static_cast<int>(std::ranges::count_if(Inventory().equipments,
                                                          [](const auto& piece) { return piece->isNew; }))};
}

static const Place equipment("Equipment",
                             {.opens = "ui/menu/equipment/wardrobe", .number = 3, .waits = AtEquipment});

}  // namespace game
