/*
 * Lays the chapter packs that are left on an island of the shop and keeps title and chest count in
 * step with the page in view. Refresh fetches the packs and lays the pages in the same order,
 * which lets Look and OnFrame use a page number as an index. Turning a page doesn't report its
 * pack as seen; OnFrame does that once the island is visible.
 */
#include "game/ui/menu/offers/chapters/ChapterPackShopController.h"

#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/offers/chapters/ChapterPacks.h"

namespace game {

DESCRIBE(ChapterPackShopController) { AUTHORED(picnic, plaque, title, guarantee); }

// The section is there only while a pack is left, and the number of new ones is what waits in it.
static const ShopSection chapters(ShopTabId::ChapterPack, "ui/menu/offers/chapter-island",
                                  {.isThere = [] { return !ChapterPacks::Left().empty(); },
                                   .waits = &ChapterPacks::CountNew});

void ChapterPackShopController::OnCreated() {
    picnic->turned.Add(this, [this](size_t pack) { Look(pack); });
    picnic->bought.Add(this, [this](size_t) { onFreeStatusChanged(); });
    plaque->tapped.Add(this, [] { MainMenuScreenController::Instance()->StartRoutine(Go("ChapterPacks")); });
}

void ChapterPackShopController::Refresh() {
    packs = ChapterPacks::Left();
    picnic->Show(ChapterPacks::Laid(packs));
}

void ChapterPackShopController::Look(size_t index) {
    if (index >= packs.size()) return;
    title->SetText(packs[index].ChapterName());
    guarantee->SetText(ChapterPacks::ChestsLeft());
    picnic->MarkNext(ChapterPacks::CountNew() > 0);
}

// The shop is long: one is looked at when its island comes in sight.
void ChapterPackShopController::OnFrame() {
    // The first check also covers an empty list, where page 0 has no pack. At opacity 0 the island
    // counts as out of sight, and its pack stays new.
    if (picnic->Page() < packs.size() && GetObject().Get<Group>().opacity > 0)
        ChapterPacks::See(packs[picnic->Page()]);
}

}  // namespace game
