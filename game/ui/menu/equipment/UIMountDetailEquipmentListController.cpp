/*
 * Groups the pieces it is given into pegs of interchangeable ones and lays the pegs out on lines
 * of a scrolling list. Hang rebuilds the pegs, Lines tells the list how many lines there are, and
 * Fill dresses a line when the list asks for it. Places on the lines and indexes into the pegs
 * differ by one while hasRoom is set, because the sign takes the first place; Fill, PlaceOf and
 * their callers all have to allow for that shift.
 */
#include "game/ui/menu/equipment/UIMountDetailEquipmentListController.h"

#include <algorithm>
#include <tuple>

#include "engine/base/SortBy.h"
#include "engine/ui/RowList.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/ui/menu/equipment/EquipmentCell.h"
#include "game/ui/menu/equipment/EquipmentLine.h"

namespace game {

DESCRIBE(UIMountDetailEquipmentListController) { AUTHORED(rows, hasRoom); }

void UIMountDetailEquipmentListController::Sort(Pieces& pieces) {
    // Numbers are negated so that the larger come first, and !wearer is false, thus first, for
    // worn pieces. A wearer without info counts as level 0.
    SortBy(pieces, [](const Piece& piece) {
        const auto wearer = DataManager::Instance().ShipThatWears(piece->id);
        const IMountInfo* ship = wearer ? wearer->Info() : nullptr;
        return std::tuple(!wearer, ship ? -ship->basicLevelEvolution : 0, -piece->level,
                          -static_cast<int>(piece->rarity), ItemTypeForId(piece->infoId),
                          -static_cast<int>(piece->infoId));
    });
}

// Two that were never forged, and do the same.
static bool AreEqual(const EquipmentItemData& a, const EquipmentItemData& b) {
    // Worn pieces never share a peg, so each can be found on its own. Substats match by id in any
    // order; their values are not compared.
    const auto isWorn = [](const auto& piece) { return DataManager::Instance().ShipThatWears(piece.id); };
    return a.infoId == b.infoId && a.rarity == b.rarity && a.level == 0 && b.level == 0 &&
           std::ranges::is_permutation(a.substats, b.substats, {}, &EquipmentItemStatData::id,
                                       &EquipmentItemStatData::id) &&
           !isWorn(a) && !isWorn(b);
}

void UIMountDetailEquipmentListController::Hang(Pieces pieces) {
    listEquipment = std::move(pieces);
    pegs.clear();
    // Pegs keep the order in which their first piece arrives, so the caller sorts the pieces
    // beforehand. Each peg starts with one piece, which makes front() valid.
    for (const Piece& piece : listEquipment) {
        const auto peg = std::ranges::find_if(
            pegs, [&](const Pieces& others) { return AreEqual(*others.front(), *piece); });
        peg == pegs.end() ? pegs.push_back({piece}) : peg->push_back(piece);
    }
    // Pieces on a peg can still differ in the value of their primary stat, and front() is the one
    // that is seen.
    for (Pieces& peg : pegs)
        SortBy(peg, [this](const Piece& piece) { return piece->primaryStat.value * (hasRoom ? -1 : 1); });
}

// There is a place for each piece that the player has room for, however few there are.
size_t UIMountDetailEquipmentListController::Lines() const {
    // A negative number of slots would become a huge one in size_t, so it is raised to 0 first.
    const auto room = static_cast<size_t>(std::max(Inventory().TotalEquipmentSlot(), 0));
    // With the sign, 12 pegs, room for 20 and five places to a line, max(13, 21) = 21 places are
    // needed, and (21 + 4) / 5 gives 5 lines.
    const size_t needed = std::max(pegs.size() + 1, room + hasRoom);
    return (needed + EquipmentLine::places - 1) / EquipmentLine::places;
}

void UIMountDetailEquipmentListController::StartShow(Pieces pieces) {
    Hang(std::move(pieces));
    rows->Show(Lines(), [this](Object& line, size_t index) { Fill(line, index); });
}

void UIMountDetailEquipmentListController::StartChange(Pieces pieces) {
    // A list that was never filled has no lines to refresh, so it needs the full start.
    if (rows->Count() == 0) return StartShow(std::move(pieces));
    Hang(std::move(pieces));
    rows->Refresh(Lines());
}

void UIMountDetailEquipmentListController::Fill(Object& row, size_t index) {
    auto& line = row.Get<EquipmentLine>();
    const bool startsWithRoom = hasRoom && index == 0;
    if (startsWithRoom) {
        const InventoryData& inventory = Inventory();
        line.ShowRoom(static_cast<int>(inventory.equipments.size()), inventory.TotalEquipmentSlot())
            .tapped.Set(this, [this] { callbackOnClickExpandEquipmentSlot(); });
    } else {
        line.HideRoom();
    }
    for (size_t i = 0; i < EquipmentLine::places; ++i) {
        EquipmentCell& cell = *line.Cells()[i];
        cell.GetObject().SetActive(i > 0 || !startsWithRoom);
        // In the place of the sign this is 0 - 1, which wraps around to the largest size_t, fails
        // the test against pegs.size() and leaves the hidden cell empty.
        const size_t place = index * EquipmentLine::places + i - hasRoom;
        cell.marksNew = hasRoom;
        cell.Show(place < pegs.size() ? pegs[place].front() : nullptr);
        if (cell.Shown()) {
            cell.ShowCount(pegs[place].size());
            cell.ShowBetter(isBetter && isBetter(cell.Shown()));
        }
        cell.SetAway(away && cell.Shown() == away);
        cell.tapped.Set(this, [this, &cell] {
            if (cell.Shown()) callbackOnShowEquipment(cell);
        });
        // Whoever wants pieces to be carried must listen before the lines are filled; otherwise
        // the cells are not wired for it.
        if (!callbackOnPickUp.Empty())
            cell.pickedUp.Set(this, [this, &cell](const Touch& touch) { callbackOnPickUp(cell, touch); });
    }
}

// ---- one of them

size_t UIMountDetailEquipmentListController::PlaceOf(const Piece& piece) const {
    // A piece on no peg, null included, gets the place behind the last peg. The third peg has
    // index 2 and, with the sign, place 3.
    const auto peg = std::ranges::find_if(
        pegs, [&](const Pieces& equals) { return std::ranges::count(equals, piece) > 0; });
    return static_cast<size_t>(peg - pegs.begin()) + hasRoom;
}

EquipmentCell* UIMountDetailEquipmentListController::CellOf(const Piece& piece) const {
    const size_t place = PlaceOf(piece);
    Object* line = rows->RowOf(place / EquipmentLine::places);
    EquipmentCell* cell =
        line ? line->Get<EquipmentLine>().Cells()[place % EquipmentLine::places].Get() : nullptr;
    // The last test turns down a piece on no peg, whose place may well have a cell, but an empty
    // one.
    return piece && cell && PlaceOf(piece) - hasRoom < pegs.size() ? cell : nullptr;
}

auto UIMountDetailEquipmentListController::WeakestLike(const Piece& piece) const -> Piece {
    // In the wardrobe Hang sorts the strongest to the front, which leaves the weakest at the back.
    // A piece on no peg is returned as it came.
    const size_t place = PlaceOf(piece) - hasRoom;
    return place < pegs.size() ? pegs[place].back() : piece;
}

void UIMountDetailEquipmentListController::SetAway(const Piece& piece) {
    // The old mark must go while away still names the old piece. A line that is out of sight gets
    // its mark from Fill later.
    if (EquipmentCell* before = CellOf(away)) before->SetAway(false);
    away = piece;
    if (EquipmentCell* now = CellOf(away)) now->SetAway(true);
}

void UIMountDetailEquipmentListController::ScrollTo(const Piece& piece) {
    rows->ScrollTo(PlaceOf(piece) / EquipmentLine::places);
}

}  // namespace game
