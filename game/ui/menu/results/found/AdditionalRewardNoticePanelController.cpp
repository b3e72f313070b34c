/*
 * Asks whether the player wants to watch a video for the chest that is left. Ask opens the popup
 * with an answer object and returns the same object as the request to wait for. Both buttons and
 * the back key end in Hide, which stores the choice for today, answers and closes.
 */
#include "game/ui/menu/results/found/AdditionalRewardNoticePanelController.h"

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/rewards/GamePlayAdditionalRewardInfo.h"
#include "game/player/save/DataManager.h"
#include "game/player/services/QVAdsHelper.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

DESCRIBE(AdditionalRewardNoticePanelController) {
    AUTHORED(txtVipBenefit, txtDailyLimit, toggleDontShowAgain, get, x);
}

Request<bool> AdditionalRewardNoticePanelController::Ask() {
    const engine::Answer<bool> watches;
    PopupManager::Instance().Open<AdditionalRewardNoticePanelController>("ui/menu/results/chest-notice",
                                                                         watches);
    return watches;
}

void AdditionalRewardNoticePanelController::OnCreated() {
    get->tapped.Add(this, &AdditionalRewardNoticePanelController::OnGetClicked);
    x->tapped.Add(this, &AdditionalRewardNoticePanelController::OnCloseClicked);
}

void AdditionalRewardNoticePanelController::Init(const engine::Answer<bool>& wantsToWatch) {
    answer = wantsToWatch;
    const int most = GamePlayAdditionalRewardInfo::Instance().maxPerDay;
    // Shows what is left of the day's chests: with 5 a day and 2 received it reads "3/5".
    txtDailyLimit->SetText(
        Texts::Fill("UI/Daily Limit", Format("{0}/{1}", most - VideoChests().numberOfRewardReceived, most)));
    const int level = VipInfo::Instance().FindFirstVipLevelWithFreeVideoRewardBox();
    // A negative level means that no VIP level has the benefit; the line is then hidden, as it is
    // while VIP is not open yet.
    txtVipBenefit->GetObject().SetActive(level >= 0 && Features::IsOpen(Feature::Vip));
    txtVipBenefit->SetText(Texts::Fill("Vip/VipBenefitVideoRewardBoxScreen", level));
    toggleDontShowAgain->SetSilently(VideoChests().dontShowNoticeAgainToday);
}

void AdditionalRewardNoticePanelController::OnReturned() {
    IPopupController::OnReturned();
    answer.reset();  // who was not asked to the end wants nothing
}

void AdditionalRewardNoticePanelController::OnGetClicked() {
    // Without a video ready the popup stays open and unanswered, so the player can try again or
    // close it.
    if (QVAdsHelper::Instance().IsRewaredReady()) return Hide(true);
    PopupManager::Instance().CreateToast(Texts::Of("Error/AdNotReady"));
}

void AdditionalRewardNoticePanelController::Hide(bool watches) {
    // A second tap while the popup closes, or one after the answer was dropped, must not answer
    // again.
    if (IsClosing() || !answer) return;
    // The tick is kept whether the player watches or declines, and before the answer goes out, so
    // whoever waits for it already finds it saved.
    VideoChests().dontShowNoticeAgainToday = toggleDontShowAgain->IsOn();
    DataManager::MarkChanged();
    (*answer)(watches);
    Close();
}

}  // namespace game
