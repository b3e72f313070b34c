/*
 * Shows the contents of a draw as rows of names and percentages. Show opens the popup with the
 * title, description and chances; Init takes the same three, has LinesOf flatten the groups into
 * lines and fits the list's height to them.
 */
#include "game/ui/menu/shop/PopupChances.h"

#include <algorithm>
#include <functional>
#include <map>

#include "engine/base/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroups.h"
#include "engine/ui/RowList.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/squads/StarsHelper.h"

namespace game {

DESCRIBE(PopupChances) { AUTHORED(titleText, message, rows); }

void PopupChances::Show(const std::string& title, const std::string& description,
                        const std::vector<ChancesOfStars>& chances) {
    PopupManager::Instance().Open<PopupChances>("ui/menu/shop/chances", title, description, chances);
}

namespace {

struct Line {
    int stars = 0;  // with them it is a heading
    std::string name;
    double share = 0;
};

// Small shares get a second decimal: 0.005 reads 0.50%, while 0.25 reads 25.0%.
std::string Percent(double share) { return Format(share < 0.01 ? "{0:0.00}%" : "{0:0.0}%", share * 100); }

bool IsWorn(ItemID item) {
    const ItemType kind = ItemTypeForId(item);
    return kind == ItemType::Weapon || kind == ItemType::Clothes || kind == ItemType::Jewelry;
}

// Every piece of equipment comes in every grade: the grades are told first, and then each piece once.
std::vector<Line> LinesOf(const std::vector<ChancesOfStars>& chances) {
    std::vector<Line> lines;
    std::map<ItemID, double> pieces;
    for (const ChancesOfStars& group : chances) {
        // A group without stars gets no heading, and its things follow directly.
        if (group.stars > 0) lines.push_back({group.stars, "", group.share});
        for (const ChanceOf& thing : group.things)
            if (IsWorn(thing.item))
                pieces[thing.item] += thing.share;
            else
                lines.push_back({0, thing.Name(), thing.share});
    }
    // Sorting starts here, so headings and other things keep the order they came in.
    const auto firstPiece = static_cast<ptrdiff_t>(lines.size());
    for (const auto& [piece, share] : pieces) lines.push_back({0, ChanceOf{.item = piece}.Name(), share});
    std::ranges::sort(lines.begin() + firstPiece, lines.end(), [](const Line& a, const Line& b) {
        // Likeliest first; equal shares go by name, which keeps their order steady.
        return a.share != b.share ? a.share > b.share : a.name < b.name;
    });
    return lines;
}

}  // namespace

void PopupChances::Init(const std::string& title, const std::string& description,
                        const std::vector<ChancesOfStars>& chances) {
    titleText->SetText(title);
    message->SetText(description);
    const std::vector<Line> lines = LinesOf(chances);
    auto& height = rows->GetObject().Parent()->Get<LayoutItem>();
    constexpr float line = 44, most = 640;
    // Five lines give 232. From 15 lines on, which would need 672, the height stays at 640.
    height.preferred.y = std::min(line * static_cast<float>(lines.size()) + 12, most);
    height.Changed();
    // The lines are captured by value, so the callback doesn't depend on Init's local list.
    rows->Show(lines.size(), [lines](Object& row, size_t i) {
        const Line& line = lines[i];
        Object& stars = *row.FindChild("stars");
        // Both kinds of line set every part, so a row used again keeps nothing from its former
        // line.
        stars.SetActive(line.stars > 0);
        stars.Get<UIStarList>().StartShow(line.stars);
        row.FindChild("heading")->SetActive(line.stars > 0);
        row.FindChild("name")->Get<Label>().SetText(line.name);
        row.FindChild("share")->Get<Label>().SetText(Percent(line.share));
    });
}

}  // namespace game
