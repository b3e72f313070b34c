/*
 * Turns the stats of a piece into a row of EquipmentBonus children, made when first needed and
 * used again, and puts the stats into words for the hint.
 */
#include "game/ui/menu/equipment/EquipmentBonuses.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "game/catalogue/items/EquipmentInfo.h"
#include "game/ui/menu/equipment/EquipmentBonus.h"
#include "game/ui/popups/ShowPopUpOnTouch.h"

namespace game {

DESCRIBE(EquipmentBonuses) { AUTHORED(bonus, showsPrimary); }

std::string WordsOf(const EquipmentItemStatData& stat) {
    return Texts::Fill(TermOfStat(stat.id), Format("{0:0.##}", stat.value));
}

static const char* TermOfKind(ItemID item) {
    switch (ItemTypeForId(item)) {
        case ItemType::Weapon:
            return "Equipment/Weapon";
        case ItemType::Clothes:
            return "Equipment/Clothes";
        default:
            return "Equipment/Jewel";
    }
}

auto EquipmentBonuses::StatsOf(const EquipmentItemData& piece) const -> std::vector<EquipmentItemStatData> {
    std::vector<EquipmentItemStatData> stats = piece.substats;
    if (showsPrimary) stats.insert(stats.begin(), piece.primaryStat);
    return stats;
}

EquipmentBonus& EquipmentBonuses::Place(size_t index) {
    Object& row = GetObject();
    while (row.ChildCount() <= index) bonus->Create(&row);
    return row.Child(index).Get<EquipmentBonus>();
}

// The hint names the primary stat even where showsPrimary keeps it out of the row.
void EquipmentBonuses::ExplainAll(const EquipmentItemData& piece) {
    std::string words = WordsOf(piece.primaryStat);
    for (const EquipmentItemStatData& stat : piece.substats) words += "\n" + WordsOf(stat);
    Hint& hint = GetObject().Get<ShowPopUpOnTouch>().hint;
    hint.title.text = TermOfKind(piece.infoId);
    hint.message.text = words;
}

// Adds up what the piece gives of one stat, which may be both primary and among the substats: 5
// and 3 make 8. A stat it lacks gives 0.
static float ValueOn(const EquipmentItemData& piece, EquipmentItemStatId stat) {
    float value = piece.primaryStat.id == stat ? piece.primaryStat.value : 0;
    for (const EquipmentItemStatData& one : piece.substats) value += one.id == stat ? one.value : 0;
    return value;
}

void EquipmentBonuses::StartShow(const EquipmentItemData& piece, const EquipmentItemData* than) {
    const auto stats = StatsOf(piece);
    // Goes on past the stats to rows left from a richer piece: with three stats after five, the
    // last two get null and hide.
    for (size_t i = 0; i < std::max(stats.size(), GetObject().ChildCount()); ++i) {
        Place(i).Show(i < stats.size() ? &stats[i] : nullptr);
        if (than && i < stats.size())
            Place(i).Compare(ValueOn(piece, stats[i].id) - ValueOn(*than, stats[i].id));
    }
    ExplainAll(piece);
}

// Rows are matched by index, so the piece must be the one shown last, with its stats in the same
// order. It is taken by value because the routine outlives the call while it waits; rows that
// haven't grown cost no time.
Routine EquipmentBonuses::StartShowUpgradeResult(EquipmentItemData piece) {
    ExplainAll(piece);
    const auto stats = StatsOf(piece);
    for (size_t i = 0; i < stats.size(); ++i)
        if (Place(i).ShowGrowth(stats[i])) co_await Seconds(0.35);
}

}  // namespace game
