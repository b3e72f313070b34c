/*
 * Lays out the chapter packs that are left, a page for each, with the ship, title and chest count
 * of the page in view. GreetIfDue decides whether to open the screen unasked, GoTo picks the first
 * page, and Refresh lays the packs anew or closes when none is left. Look follows the picnic's
 * turns and reads packs by page number, so both keep the same order.
 */
#include "game/ui/menu/offers/chapters/ChapterPackPopup.h"

#include "engine/ui/Label.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/save/DataManager.h"
#include "game/ui/cards/squads/ModelLook.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/offers/chapters/ChapterPacks.h"
#include "game/ui/menu/results/ControlUIGameOver_StoryMode.h"

namespace game {

DESCRIBE(ChapterPackPopup) { AUTHORED(picnic, ship, title, guarantee); }

static constexpr const char* page = "ui/menu/offers/chapters";
static constexpr const char* newest = "newest";

Routine ChapterPackPopup::GreetIfDue() {
    ShopData& shop = Shop();
    // All must hold: a battle just lost, the feature open, the countdown of losses at zero or
    // below, and a pack left to show. Otherwise an empty routine is returned and the countdown
    // stays as it is.
    if (!ControlUIGameOver_StoryMode::JustLose() || !Features::IsOpen(Feature::ChapterPacks) ||
        shop.loseBattleCountToShowChapterPack > 0 || ChapterPacks::Left().empty())
        return {};
    // Renewed only when the screen is really about to open, and marked as changed because it
    // belongs to the player's data.
    shop.RefreshLoseBattleToShowChapterPack();
    DataManager::MarkChanged();
    return MenuScreen::Visit(page, {.what = newest});
}

void ChapterPackPopup::OnCreated() {
    picnic->turned.Add(this, [this](size_t pack) { Look(pack); });
    picnic->bought.Add(this, [this](size_t) { RefreshSoon(); });
    EventSystemServiceStatic::AddListener(this, GameEvent::OnUpdateChestShipShardGuarantee,
                                          &ChapterPackPopup::CountChests);
}

void ChapterPackPopup::GoTo(const Destination& to) {
    // The pages must be laid before one can be turned to. With three packs the newest is page 2;
    // with none, Refresh has already closed the screen and there is nothing to turn.
    Refresh();
    if (to.what == newest && !packs.empty()) picnic->TurnTo(packs.size() - 1, false);
}

// What was bought is no longer there.
void ChapterPackPopup::Refresh() {
    packs = ChapterPacks::Left();
    if (packs.empty()) return Close();
    picnic->Show(ChapterPacks::Laid(packs));
}

void ChapterPackPopup::Look(size_t index) {
    if (index >= packs.size()) return;
    title->SetText(packs[index].ChapterName());
    const IMountInfo* wanted =
        DOListShip::GetMountInfo(MountTypeFromItemId(packs[index].rateUpShipShardType));
    // A pack whose item leads to no ship shows no model, and its guarantee is hidden together with
    // its frame.
    ship->Show(wanted ? wanted->Model(wanted->basicLevelEvolution) : nullptr);
    guarantee->GetObject().Parent()->SetActive(wanted != nullptr);
    guarantee->SetText(ChapterPacks::ChestsLeft());
    // The pack in view is reported as seen before the new ones are counted, so that the mark on
    // the next page speaks of the others.
    ChapterPacks::See(packs[index]);
    picnic->MarkNext(ChapterPacks::CountNew() > 0);
}

// ---- the ways there

static const Place chapterPacks("ChapterPacks", {.opens = page});
static const Place greeting("ChapterOffer", {.opens = &ChapterPackPopup::GreetIfDue});

}  // namespace game
