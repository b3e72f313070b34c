/*
 * One row that can be a mission, a closed board, a board of plain words or a sign. The first three
 * begin with ShowBoard, which puts every part back to a plain state, and then switch on what they
 * need; ShowSign swaps the board for the sign. Taps are only passed on as events, and the listener
 * decides what they do. Leave moves and fades the face, which the next ShowBoard undoes.
 */
#include "game/ui/menu/missions/DailyMissionListRowController.h"

#include "engine/draw/pictures/Pictures.h"
#include "engine/motion/Looks.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/ui/cards/RewardChip.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/missions/MissionBoard.h"
#include "game/ui/widgets/clocks/ClockTicker.h"

namespace game {

DESCRIBE(DailyMissionListRowController) {
    AUTHORED(board, sign, bar, done, lock, face, plank, missionIcon, textDescription, txtProgress, textSign,
             sliderProgress, until, opens, details, buttonGo, buttonClaim, rewardContainer, rewards);
}

void DailyMissionListRowController::OnCreated() {
    details->tapped.Add(this, [this] { onDetailPanelClicked(); });
    buttonGo->tapped.Add(this, [this] { onGoClicked(); });
    buttonClaim->tapped.Add(this, [this] { onClaimClicked(); });
}

// ---- what it shows

// Above its bar and its rewards, or alone.
void DailyMissionListRowController::SetHeight(float ofWords) const {
    // Only the height changes; the sideways offset stays as it was.
    auto& words = textDescription->GetObject().Get<Box>();
    words.SetOffset({words.Offset().x, ofWords});
}

void DailyMissionListRowController::PlaceRewards(float fromMiddle) const {
    rewardContainer->SetOffset({fromMiddle, rewardContainer->Offset().y});
}

// Has to come first in each state: called later, it would hide the parts and undo the offsets and
// opacity that the state has set.
void DailyMissionListRowController::ShowBoard(const char* picture, const std::string& text) {
    // Leave may still be sliding and fading the face. Its tweens must end before opacity and
    // offset are restored, or they would overwrite both.
    KillTweens(face->GetObject());
    face->opacity = 1;
    face->GetObject().Get<Box>().SetOffset({});
    sign->SetActive(false);
    board->SetActive(true);
    plank->Show(picture);
    textDescription->SetText(text);
    SetHeight(22);
    PlaceRewards(72);
    for (const Ref<Object>& part :
         {bar, done, lock, Ref<Object>(&opens->GetObject()), Ref<Object>(&buttonGo->GetObject()),
          Ref<Object>(&buttonClaim->GetObject())})
        part->SetActive(false);
    details->usable = false;
    ShowRewards({});
}

void DailyMissionListRowController::SetData(const MissionBoard& mission) {
    // Done but not yet taken: this alone lights the plank, shows the claim button and moves the
    // rewards from 72 to 30.
    const bool isReady = mission.isCompleted && !mission.isClaimed;
    ShowBoard(isReady ? "season/plank-lit" : "season/plank", mission.description);
    missionIcon->Show(mission.icon ? mission.icon : Pictures::Get().Find("icons/scroll"));
    details->usable = true;
    done->SetActive(mission.isCompleted);
    bar->SetActive(!mission.isCompleted);
    sliderProgress->SetSilently(mission.Share());
    txtProgress->SetText(mission.HowFar());
    buttonClaim->GetObject().SetActive(isReady);
    buttonGo->GetObject().SetActive(mission.CanGo());
    face->opacity = mission.isClaimed ? 0.6f : 1;
    ShowRewards(mission.rewards);
    if (isReady) PlaceRewards(30);  // beside the button
}

void DailyMissionListRowController::ShowRewards(const std::vector<MissionRewardInfo>& brought) {
    // Goes over the chips, so an empty list hides them all, and rewards beyond the last chip
    // aren't shown.
    for (size_t i = 0; i < rewards.size(); ++i)
        i < brought.size() ? rewards[i]->Show(brought[i].rewardItem, brought[i].numberOfRewardItem)
                           : rewards[i]->Hide();
}

void DailyMissionListRowController::ShowSign(const std::string& text, DateTime moment) {
    board->SetActive(false);
    sign->SetActive(true);
    textSign->SetText(text);
    // A default DateTime stands for no moment at all; the clock is then hidden and never started.
    until->GetObject().SetActive(moment != DateTime());
    if (moment != DateTime()) until->CountTo(moment);
}

void DailyMissionListRowController::ShowClosed(const std::string& text, DateTime moment,
                                               const std::vector<MissionRewardInfo>& brought) {
    ShowBoard("season/plank", text);
    PlaceRewards(110);
    missionIcon->Show(nullptr);
    lock->SetActive(true);
    // Without a moment there is no clock to leave room for, so the words go from height 22 to 0.
    opens->GetObject().SetActive(moment != DateTime());
    if (moment != DateTime())
        opens->CountTo(moment);
    else
        SetHeight(0);
    // After ShowBoard, which sets it to 1.
    face->opacity = 0.75f;
    ShowRewards(brought);
}

void DailyMissionListRowController::ShowWords(const std::string& text, bool leadsOn) {
    // ShowBoard has made details unusable, so buttonGo is the only way on from here, and only if
    // leadsOn.
    ShowBoard("season/plank", text);
    missionIcon->Show(leadsOn ? "icons/pass" : "icons/check");
    SetHeight(0);
    buttonGo->GetObject().SetActive(leadsOn);
}

// ---- it was taken

Vec2 DailyMissionListRowController::RewardPlace() const { return buttonClaim->Position(); }

Routine DailyMissionListRowController::Leave() {
    // Gone before the board moves, so it can't be tapped again on the way out.
    buttonClaim->GetObject().SetActive(false);
    // Not awaited itself: it takes the same 0.35 seconds as the fade, whose end finishes the
    // routine.
    SlideBy(face->GetObject().Get<Box>(), {420, 0}, 0.35f).Ease(Ease::InBack);
    co_await FadeTo(*face, 0, 0.35f);
}

}  // namespace game
