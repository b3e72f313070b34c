#include "game/ui/menu/story/UIChapterRewardUnlock.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/eggs/PanelEggOpener.h"
#include "game/ui/popups/RewardDetailPanelController.h"
#include "game/ui/popups/ShowRewards.h"

namespace game {

DESCRIBE(UIChapterRewardUnlock) {
    AUTHORED(anim, chest, picture, frame, txtStarsHolder, txtStarsReq, listChest);
}

void UIChapterRewardUnlock::OnCreated() {
    chest->tapped.Add(this, &UIChapterRewardUnlock::OnClickClaimReward);
}

// ---- which one it is

ChapterRewardUnlockData* UIChapterRewardUnlock::Record() const {
    auto& all = Story().listChapterRewardUnlockData;
    const auto found = std::ranges::find(all, chapterID, &ChapterRewardUnlockData::id);
    return found == all.end() ? nullptr : &*found;
}

const RewardUnlockInfo* UIChapterRewardUnlock::NextChest() const {
    const auto& chapters = MapStoryModeInfo::Instance().listStageInfo;
    const auto* record = Record();
    if (!record || chapterID >= static_cast<int>(chapters.size())) return nullptr;
    const auto& row = chapters[static_cast<size_t>(chapterID)]->listRewardChest;
    if (row.empty()) return nullptr;
    return &row[std::min(static_cast<size_t>(record->CountClaimed()), row.size() - 1)];
}

ChapterRewardState UIChapterRewardUnlock::PresentState() const {
    using enum ChapterRewardState;
    if (chapterID > Story().lastCurrentStage || !NextChest()) return None;
    const auto& row = MapStoryModeInfo::Instance().listStageInfo[static_cast<size_t>(chapterID)];
    if (Record()->CountClaimed() >= static_cast<int>(row->listRewardChest.size())) return Opened;
    return Record()->CountUnlocked() > 0 ? Unlocked : Locked;
}

void UIChapterRewardUnlock::Show(int chapter) {
    using enum ChapterRewardState;
    chapterID = chapter;
    state = PresentState();
    GetObject().SetActive(state != None);
    if (state == None) return;
    const auto level = std::min(static_cast<size_t>(Record()->CountClaimed()), listChest.size() - 1);
    const Picture* closed = listChest[level];
    picture->Show(state == Opened ? Pictures::Get().Find(closed->name + "/bottom") : closed);
    picture->grey = state == Locked ? 0.35f : 0;
    frame->Show(state == Unlocked ? "story/ready" : "ui/pill");
    txtStarsHolder->SetActive(state != Opened);
    txtStarsReq->SetText(Format("{0}/{1}", Story().GetTotalStars(), NextChest()->starNeedUnlockReward));
    anim->Play(state == Unlocked ? "Call" : "Rest");
}

// ---- opening it

// How many stars it wants, where they are found, and what they are worth.
void UIChapterRewardUnlock::Explain() const {
    const RewardUnlockInfo& next = *NextChest();
    std::string inside;
    for (const WSRewardData& reward : next.rewards) {
        const PresentedReward said = PresentedReward::Of(reward, {});
        inside += (inside.empty() ? "" : " · ") + said.name;
        if (said.quantity > 1) inside += Format(" x{0:N0}", said.quantity);
    }
    PopupManager::Instance().CreatePopupInfo(
        {.name = Texts::Fill("Home/ChestStars", next.starNeedUnlockReward),
         .description = Texts::Of("Home/GateHint"),
         .note = Texts::Fill("Home/ChestInside", inside)});
}

void UIChapterRewardUnlock::OnClickClaimReward() {
    if (state == ChapterRewardState::Locked) return Explain();
    if (state != ChapterRewardState::Unlocked || claiming || PanelEggOpener::IsShowing()) return;
    claiming = StartRoutine(Claim());
}

static int EggsIn(const std::vector<WSRewardData>& rewards) {
    int eggs = 0;
    for (const WSRewardData& reward : rewards)
        if (reward.item && IsItemTimeEggChest(reward.item->infoId)) eggs += reward.item->quantity;
    return eggs;
}

Routine UIChapterRewardUnlock::Claim() {
    const auto rewards = NextChest()->rewards;
    const int eggs = EggsIn(rewards);
    if (eggs > 0 && !Nests().CanAddEgg(eggs))
        co_return PopupManager::Instance().CreateToast(Texts::Of("UI/FullEggSlot"));
    const Hold shaking = PanelEggOpener::Show(picture->Shown());
    const auto given = ReceiveReward(rewards, [this] {
        ChapterRewardUnlockData* record = Record();
        return record && record->Claim();
    });
    co_await PanelEggOpener::Open();
    co_await ShowRewards(given, {.isHatched = true});
    CallbackOnOpenChest();
    Show(chapterID);
}

}  // namespace game
