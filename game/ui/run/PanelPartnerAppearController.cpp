/*
 * Shows the helping partner's face, name and remaining seconds. SetData has to fill the panel
 * before onPartnerAppears brings it in, since that handler only shows it and plays a sound. From
 * then on onPartnerTime drives the countdown until it sends the panel away.
 */
#include "game/ui/run/PanelPartnerAppearController.h"

#include <cmath>

#include "engine/base/Strings.h"
#include "engine/net/Photos.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/core/AudioManager.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/PartnerInfo.h"

namespace game {

DESCRIBE(PanelPartnerAppearController) {
    AUTHORED(txtName, txtTimeActive, timeBar, imgProgress, partnerAvatar, msDovra);
}

void PanelPartnerAppearController::OnCreated() {
    RunPanel::OnCreated();
    GamePlayManager* run = GamePlayManager::Current();
    if (!run) return;
    run->callbackManager.onPartnerAppears.Add(this, [this](const PartnerInfo&) {
        Show();
        AudioManager::PlaySound("showRewardPanel");
    });
    // Only exactly 0 sends the panel away. A negative time, such as -1 for a partner without a
    // limit, goes to SetTime, which hides the countdown and leaves face and name.
    run->callbackManager.onPartnerTime.Add(this, [this](float left) { left == 0 ? Hide() : SetTime(left); });
}

void PanelPartnerAppearController::SetData(const PartnerInfo& partner, float timeActive) {
    SetAvatar(partner.avatar);
    SetName(partner);
    imgProgress->highest = timeActive;
    SetTime(timeActive);
}

// Players call themselves whatever they like.
void PanelPartnerAppearController::SetName(const PartnerInfo& partner) {
    const std::string& name = partner.myName;
    const bool isLong = partner.playerID != PartnerInfo::dovra && CountCodePoints(name) > maxLengthName;
    // Counted in code points, so a cut never splits a letter of several bytes: 12 letters become
    // the first 11 and "...". An empty name leaves the label as it was.
    if (!name.empty()) txtName->SetText(isLong ? FirstCodePoints(name, maxLengthName) + "..." : name);
}

void PanelPartnerAppearController::SetAvatar(const std::string& avatar) {
    // Stands in until the photo arrives, and stays if none does.
    partnerAvatar->Show(msDovra);
    if (avatar == PartnerInfo::dovra) return;
    Photos::Current().Ask(this, avatar, [this](const Picture* face) {
        if (face) partnerAvatar->Show(face);
    });
}

void PanelPartnerAppearController::SetTime(float seconds) {
    txtTimeActive->GetObject().SetActive(seconds > 0);
    timeBar->SetActive(seconds > 0);
    // Rounded up, so 2.1 reads as 3 and the last second shows 1 rather than 0.
    txtTimeActive->SetText(std::to_string(static_cast<int>(std::ceil(seconds))));
    imgProgress->SetSilently(seconds);
}

}  // namespace game
