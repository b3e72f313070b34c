/*
 * Presents the outcome of the last run once and lets the player leave it or ask for another. Show
 * takes the stored result, forgets it, waits until no scene is loading and starts Present beside
 * itself. Present fades the view in and brings up the numbers in timed steps. Both buttons and the
 * back key end in Close, which makes the view unusable; Show waits for that flag, stops Present
 * and ends.
 */
#include "game/ui/run/RunResultPanel.h"

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/motion/Looks.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/AudioManager.h"
#include "game/core/SceneLoader.h"
#include "game/run/end/DataSubmitScore.h"
#include "game/run/end/RunResults.h"
#include "game/save/MountDetail.h"
#include "game/ui/cards/ModelLook.h"
#include "game/ui/framework/PressBackKeyController.h"
#include "game/ui/menu/results/LastFight.h"

namespace game {

DESCRIBE(RunResultPanel) {
    AUTHORED(view, fight, best, look, score, gold, foes, bosses, record, rows, close, again);
}

// Registering and removing the back key must use the same name, or the entry would outlive the
// panel.
static constexpr const char* backEntry = "RunResultPanel_Close";

void RunResultPanel::OnCreated() {
    view->GetObject().SetActive(false);
    // The badge and the rows start at scale 0, so that Present can let them grow to 1.
    best->SetLocalScale(0);
    for (const auto& row : rows) row->SetLocalScale(0);
    close->tapped.Add(this, [this] { Close(); });
    again->tapped.Add(this, [this] {
        // Set before Close, because Close lets Show end and whoever waited for it may then ask
        // WantsAnother.
        wantsAnother = true;
        Close();
    });
}

void RunResultPanel::Close() {
    PressBackKeyController::Instance().RemoveCallback(this, backEntry);
    // This is what Show waits for, so it ends without waiting for the fade; the object is switched
    // off when the fade is done.
    view->usable = false;
    FadeTo(*view, 0, 0.15f).Then(this, [this] { view->GetObject().SetActive(false); });
    fight->Leave();
}

void RunResultPanel::ShowShip(const DataSubmitScore& result) const {
    // Without a ship, or without its catalogue entry, the look is given null.
    const IMountInfo* info = result.mainMountDetail ? result.mainMountDetail->Info() : nullptr;
    look->Show(info ? info->Model(result.mainMountDetail->levelEvolution) : nullptr);
}

Routine RunResultPanel::Show() {
    const auto result = RunResults::Last();
    if (!result) co_return;
    // Forgotten before the wait, so a second call finds nothing to show; the pointer held here
    // keeps the result alive for Present.
    RunResults::Forget();
    co_await Until([] { return !SceneLoader::Instance().IsLoading(); });
    Routine presenting = StartRoutine(Present(result));
    // Waits for the closing and not for Present, so the player can leave while the numbers still
    // count.
    co_await Until([this] { return !view->usable; });
    presenting.Stop();
}

Routine RunResultPanel::Present(std::shared_ptr<DataSubmitScore> result) {
    const CollectionInfo& info = result->gamePlayCollectInfo;
    AudioManager::PlaySound("showResult");
    ShowShip(*result);
    // The stored best may be older than this run: with 900 stored and 1200 flown it reads 1200.
    record->SetText(Format(Texts::Of("Run/Best"), std::max(info.highScore, info.Score())));
    view->GetObject().SetActive(true);
    PressBackKeyController::Instance().RegisterCallback(this, backEntry, [this] { Close(); });
    view->opacity = 0;
    FadeTo(*view, 1, 0.2f);
    view->GetObject().SetLocalScale(0.85f);
    ScaleTo(*view, 1, 0.4f).Ease(Ease::OutBack);
    co_await Seconds(0.3);
    score->CountTo(info.Score());
    co_await Seconds(0.9);
    const std::pair<Ref<CountingLabel>, int> counts[] = {
        {gold, info.Gold()}, {foes, info.numEnemiesKilled}, {bosses, info.numBossesKilled}};
    // Rows and counts are matched by position, so the first three rows belong to gold, foes and
    // bosses in that order. A fourth row would grow in without a count. With three rows the best
    // score follows 0.3 + 0.9 + 3 * 0.25 = 1.95 seconds after the start.
    for (size_t i = 0; i < rows.size(); ++i) {
        ScaleTo(*rows[i], 1, 0.3f).Ease(Ease::OutBack);
        if (i < std::size(counts)) counts[i].first->CountTo(counts[i].second);
        AudioManager::PlaySound("soundProgress");
        co_await Seconds(0.25);
    }
    if (!info.hasBestScore) co_return;
    AudioManager::PlaySound("soundNewBest");
    record->SetText("");
    ScaleTo(*best, 1, 0.45f).Ease(Ease::OutBack);
}

}  // namespace game
