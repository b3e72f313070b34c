/*
 * Lays the frames out three to a line, each line on a hill of its own. Refresh walks the catalogue
 * and fills rows from the front; RowOf makes rows and hills as they are needed, and what is left
 * over is hidden and kept for later.
 */
#include "game/ui/menu/shop/ShopFrameTabController.h"

#include "engine/ui/LayoutGroups.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/shop/FrameData.h"
#include "game/ui/menu/shop/ShopFrameRowController.h"

namespace game {

DESCRIBE(ShopFrameTabController) { AUTHORED(frame, hill); }

static const ShopSection section(ShopTabId::Decoration, "ui/menu/shop/frames", {.isThere = [] {
                                     return !WebserviceHelper::Current().serviceBaseURL.empty();
                                 }});

ShopFrameRowController& ShopFrameTabController::RowOf(size_t index) {
    // Rows are only added, so an index stays with its row.
    while (rows.size() <= index) {
        if (rows.size() % 3 == 0) {
            Object& next = hill->Create(&GetObject());
            // hills doesn't count the new one yet: the first lies at 0, the second one height
            // lower.
            next.Get<Box>().SetOffset({0, -next.Get<Box>().Extra().y * static_cast<float>(hills.size())});
            hills.emplace_back(&next);
        }
        Object& row = frame->Create(&*hills.back());
        // Columns 0, 1 and 2 lie at -248, 0 and 248.
        row.Get<Box>().SetOffset({248 * (static_cast<float>(rows.size() % 3) - 1), 0});
        rows.emplace_back(&row.Get<ShopFrameRowController>())->onStateChanged.Add(this, [this] {
            onFreeStatusChanged();
        });
    }
    return *rows[index];
}

// All that are sold, and whatever the player has besides.
void ShopFrameTabController::Refresh() {
    Frames().RefreshAllFramesState();
    size_t shown = 0;
    for (const FrameItemInfo& info : FrameInfo::Instance().frames)
        if (info.enabled || Frames().Has(info.id)) RowOf(shown++).SetData(info);
    for (size_t i = 0; i < rows.size(); ++i) rows[i]->GetObject().SetActive(i < shown);
    // Rounded up: 7 frames take 3 lines, none take 0.
    const size_t lines = (shown + 2) / 3;
    for (size_t i = 0; i < hills.size(); ++i) hills[i]->SetActive(i < lines);
    auto& height = GetObject().Get<LayoutItem>();
    // 3 lines ask for 410 * 3 + 190 = 1420.
    height.preferred.y = 410 * static_cast<float>(lines) + 190;
    height.Changed();
}

}  // namespace game
