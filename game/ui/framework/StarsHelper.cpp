/*
 * Shows progress as a row of stars, made from a template when first needed and reused afterwards.
 */
#include "game/ui/framework/StarsHelper.h"

namespace game {

DESCRIBE(StarsHelper) { AUTHORED(starPrefab, hideStarWhenDeactive); }

void StarsHelper::SetStar(int lit, int total) {
    const auto count = static_cast<size_t>(std::max(total, 0));
    Object& row = GetObject();
    while (row.ChildCount() < count) starPrefab->Create(&row);
    for (size_t i = 0; i < row.ChildCount(); ++i) {
        const bool isLit = static_cast<int>(i) < lit;
        Object& star = row.Child(i);
        // Stars beyond the total stay as hidden children. With 2 of 3 lit, the third shows only if
        // hideStarWhenDeactive is off.
        star.SetActive(i < count && (isLit || !hideStarWhenDeactive));
        star.FindChild("lit")->SetActive(isLit);
    }
}

}  // namespace game
