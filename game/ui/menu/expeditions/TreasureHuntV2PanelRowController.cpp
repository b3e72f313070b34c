/*
 * Fills one card, either with a land's data or as a locked place, and moves its bar while a hunt
 * runs. A card may change from one to the other, so SetData and ShowLocked each set every part
 * that the other touches. SetData also keeps the hunt's end and length, from which OnFrame works
 * out the progress.
 */
#include "game/ui/menu/expeditions/TreasureHuntV2PanelRowController.h"

#include "engine/base/Texts.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/TimeInWords.h"
#include "game/player/progress/hunt/TreasureHuntV2Rules.h"
#include "game/ui/cards/squads/StarsHelper.h"
#include "game/ui/menu/expeditions/HuntTeam.h"
#include "game/ui/widgets/clocks/ClockTicker.h"

namespace game {

DESCRIBE(TreasureHuntV2PanelRowController) {
    AUTHORED(picture, name, action, stars, team, lock, bar, treasure, duration, hours, progress, timeLeft);
}

using State = TreasureLandV2State;

void TreasureHuntV2PanelRowController::SetData(const TreasureLandV2Data& land) {
    picture->Show(TreasureHuntV2Rules::Instance().PictureOf(land.locationData));
    // White takes away the tint that ShowLocked gives the picture.
    picture->color = {1, 1, 1, 1};
    name->SetText(Texts::Of(land.locationData.name));
    // Difficulty counts from 0, stars from 1.
    const int difficulty = static_cast<int>(land.locationData.difficulty) + 1;
    stars->GetObject().SetActive(true);
    stars->SetStar(difficulty, difficulty);
    lock->SetActive(false);
    const bool isReady = land.state == State::ReadyToHunt, isBack = land.state == State::Completed;
    isBack ? team->Clear() : team->Show(land, land.drones);
    treasure->SetActive(isBack);
    bar->SetActive(land.state == State::Hunting);
    duration->SetActive(isReady);
    hours->SetText(SpanInWords(land.duration));
    // A land in Hunting offers no action; its bar and the time left stand there instead.
    action->GetObject().SetActive(isReady || isBack);
    action->SetTerm(isBack ? "Expeditions/TheyAreBack" : "Expeditions/SendPets");
    end = land.timeEnd;
    length = land.duration;
    if (land.state == State::Hunting) timeLeft->CountTo(end);
}

void TreasureHuntV2PanelRowController::ShowLocked(int level) {
    picture->Show("expeditions/citadel");
    picture->color = {0.5f, 0.47f, 0.86f, 0.85f};
    name->SetText(Texts::Fill("Expeditions/Level", level));
    team->Clear();
    for (const Ref<Object>& part : {treasure, bar, duration}) part->SetActive(false);
    stars->GetObject().SetActive(false);
    action->GetObject().SetActive(false);
    lock->SetActive(true);
}

void TreasureHuntV2PanelRowController::OnFrame() {
    // The bar is on only for a land in Hunting. A length of zero would make the division below
    // meaningless.
    if (!bar->IsSwitchedOn() || length <= TimeSpan()) return;
    // With one hour left of four, left is 0.25 and the bar stands at 0.75.
    const double left = (end - DateTimeHelper::GetTimeNow()).TotalSeconds() / length.TotalSeconds();
    progress->SetSilently(static_cast<float>(1 - left));
}

}  // namespace game
