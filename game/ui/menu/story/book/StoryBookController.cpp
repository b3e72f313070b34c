/*
 * Runs the story book: it opens at the newest page, lets the player turn no further than that, and
 * has a new piece appear once. GoTo prepares all pages through UpdateData before it starts the
 * unlock effect, which relies on the hidden state set there. Swipes and the two buttons share
 * ShouldMoveToPage as their check and the turned signal for sound and page number.
 */
#include "game/ui/menu/story/book/StoryBookController.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/files/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/PageView.h"
#include "game/catalogue/progress/LevelUpInfo.h"
#include "game/core/AudioManager.h"
#include "game/player/save/PlayerData.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/story/book/StoryPageController.h"

namespace game {

DESCRIBE(StoryBookController) { AUTHORED(pages, txtPageIndex, before, after); }

static int Level() { return Player().level; }
static int LatestPage() { return LevelUpInfo::Instance().LatestPageIndexForLevel(Level()); }

// The book opens as a place in the menu once the player's level has unlocked the first piece of
// the first page.
static bool HasBegun(const Place::News&) { return LevelUpInfo::IsPieceUnlocked(Level(), 0, 0); }
static const Place storyBook("StoryBook", {.opens = "ui/menu/story/book/book", .isOpen = HasBegun});

void StoryBookController::OnCreated() {
    pages->mayTurnTo = [this](int page) { return ShouldMoveToPage(page); };
    pages->turned.Add(this, [this](int) {
        AudioManager::PlaySound("switchTab");
        Refresh();
    });
    before->tapped.Add(this, [this] { Turn(-1); });
    after->tapped.Add(this, [this] { Turn(1); });
}

// ---- its pages

// A piece that came since the book was last open appears before the player's eyes.
static bool HasNewPiece() {
    // Asking also stores the level, so a second call at the same level gives false. Call it once
    // per opening and pass the answer on. After a jump from level 5 to 8, only the piece of level
    // 8 is looked for.
    constexpr const char* lastRead = "StoryBookLevel";
    Preferences& preferences = Preferences::Current();
    const bool isNew = preferences.Int(lastRead) != Level();
    preferences.Set(lastRead, Level());
    return isNew && LevelUpInfo::Instance().GetUnlockedStoryPieceForLevel(Level());
}

void StoryBookController::GoTo(const Destination&) {
    const bool isNew = HasNewPiece();
    UpdateData(isNew);
    // LatestPage can lie below 0, hence the lower bound.
    pages->GoToPage(std::max(LatestPage(), 0), false);
    // An effect left from an earlier opening would go on changing pages that UpdateData has just
    // set.
    unlocking.Stop();
    if (isNew) unlocking = StartRoutine(ShowUnlockEffect());
}

void StoryBookController::UpdateData(bool showUnlockEffect) {
    int index = 0;
    GetObject().ForEachBelow<StoryPageController>([&](StoryPageController& page) {
        // Pages are numbered in the order in which ForEachBelow finds them; ShowUnlockEffect
        // counts on the same order.
        page.SetData(index, Level(), showUnlockEffect && index == LatestPage());
        ++index;
    });
}

void StoryBookController::Refresh() {
    const int page = pages->Page(), count = pages->PageCount();
    txtPageIndex->SetText(Texts::Of("Mission/Page") + " " + std::to_string(page + 1) + "/" +
                          std::to_string(count));
    before->GetObject().SetActive(page > 0);
    // Stays visible before a page that is still locked, and a tap then brings the toast. On page 4
    // of 5 pages, counted from 0, the text ends in "5/5" and this button goes.
    after->GetObject().SetActive(page + 1 < count);
}

bool StoryBookController::ShouldMoveToPage(int page) const {
    // Has no lower bound: Refresh hides the back button on page 0 instead.
    if (page <= LatestPage()) return true;
    PopupManager::Instance().CreateToast(Texts::Of("Mission/PageNotUnlock"));
    return false;
}

void StoryBookController::Turn(int by) {
    const int to = pages->Page() + by;
    if (!ShouldMoveToPage(to)) return;
    pages->GoToPage(to);
    // Raised after GoToPage, since the handler's Refresh reads the page number from the view.
    pages->turned(to);
}

Routine StoryBookController::ShowUnlockEffect() {
    std::vector<Ref<StoryPageController>> all;
    GetObject().ForEachBelow<StoryPageController>(
        [&](StoryPageController& page) { all.emplace_back(&page); });
    co_await all.at(LatestPage())->ShowUnlockEffect(Level());
}

}  // namespace game
