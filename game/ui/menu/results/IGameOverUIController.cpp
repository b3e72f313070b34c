/*
 * Leads the player through the result of a run, from the loading of the scene to the way out. Show
 * is the backbone: it stores the record, lets the derived screen fill and play its panels, then
 * waits for hasLeft. The buttons and the chest start routines through Do, which runs one at a
 * time, and Leave writes the destination before it sets hasLeft. The panels share the pace through
 * Beat and isHurried, which a tap or the back key sets while the telling lasts.
 */
#include "game/ui/menu/results/IGameOverUIController.h"

#include "engine/motion/Looks.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/scene/World.h"
#include "engine/sound/WorldSound.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Label.h"
#include "game/catalogue/remote/AdsConfig.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/core/AudioManager.h"
#include "game/core/GameSetting.h"
#include "game/player/net/replies/WSHomeScreenResponse.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Session.h"
#include "game/player/services/BannerAdHelper.h"
#include "game/player/services/QVAdsHelper.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/SceneLoader.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/results/LastFight.h"
#include "game/ui/menu/results/found/AdditionalRewardNoticePanelController.h"
#include "game/ui/menu/results/found/PanelItemCollectedController.h"
#include "game/ui/prompts/InterstitialAdHelper.h"

namespace game {

DESCRIBE(IGameOverUIController) {
    AUTHORED(view, buttons, stage, panel, confetti, next, home, upgrade, canGrow, pointer, skip, panelReward,
             chestPlacement);
}

void IGameOverUIController::OnCreated() {
    view->GetObject().SetActive(false);
    next->tapped.Add(this, &IGameOverUIController::OnButtonNextClicked);
    home->tapped.Add(this, &IGameOverUIController::ButtonHomeOnClick);
    upgrade->tapped.Add(this, &IGameOverUIController::OnButtonUpgradeClicked);
    skip->tapped.Add(this, [this] { isHurried = true; });
    panelReward->onAdditionChestClicked.Add(this, &IGameOverUIController::OnAdditionChestClicked);
}

// ---- what is told

const IGameOverUIController& IGameOverUIController::Of(const Component& panel) {
    // The result is dereferenced unchecked, so a panel that calls this must lie below such a
    // screen in the tree.
    return *panel.GetObject().FindAbove<IGameOverUIController>();
}

Wait IGameOverUIController::Beat(double seconds) const {
    const World& world = World::Current();
    // The end is fixed when Beat is called: at 12.0 a beat of 0.5 lasts until 12.5, unless
    // isHurried is set earlier.
    return Until(
        [this, &world, end = world.time.now + seconds] { return isHurried || world.time.now >= end; });
}

void IGameOverUIController::Celebrate() const {
    if (HasWon()) confetti->Play();
}

// Who has little to tell doesn't leave a great empty sky below it.
void IGameOverUIController::TakeTheMiddle() {
    // The panel's size is read below, so the layout must be up to date with what Install has just
    // filled in.
    Interface::LayOutNow(*panel);
    constexpr float ship = 353, ways = 162;  // design pixels: above the window, and at the screen's foot
    // With an offset of 20 and a height of 171 this is 20 + (353 - 162 - 171) / 2 = 30, so the
    // stage sinks by 30. A tall panel gives a negative number and stays where it is; a very short
    // one stops at 110.
    const float sunk = panel->Offset().y + (ship - ways - panel->Size().y) / 2;
    stage->SetOffset({0, -std::clamp(sunk, 0.0f, 110.0f)});
}

// While something can make the team stronger, the way to it says so; who has lost is also shown it.
void IGameOverUIController::OfferHelp() {
    const std::optional<Help> help = WhatHelps();
    canGrow->SetActive(help.has_value());
    pointer->SetActive(help && !HasWon());
    // Without help, growth and the button's text and sign stay as they were.
    if (!help) return;
    growth = *help;
    const Object& button = upgrade->GetObject();
    button.FindChild("text")->Get<Label>().SetTerm(help->name);
    button.FindChild("sign")->Get<ImageView>().Show(help->sign);
}

Routine IGameOverUIController::Show(std::shared_ptr<DataSubmitScore> ofRun) {
    record = std::move(ofRun);
    co_await Until([] { return !SceneLoader::Instance().IsLoading(); });
    // Read once for both places below, so the ads are checked either before the result or after
    // it, and not twice.
    const bool isAdLate = RemoteConfig::Get<AdsConfig>().isLateAfterResult;
    if (!isAdLate) co_await CheckAndShowVideoAds();
    co_await SpeakFirst();
    view->GetObject().SetActive(true);
    // TakeTheMiddle measures what Install has filled, so it can't come earlier. Both Install and
    // OfferHelp need the record.
    Install();
    TakeTheMiddle();
    OfferHelp();
    Hold backKey = BackKey::Does([this] { OnBackKey(); });
    BannerAdHelper::Current().LoopRequestShowBanner();
    AudioManager::PlaySound(HasWon() ? "showResult" : "showResultFail");
    StartRoutine(PlayMusic());
    view->opacity = 0;
    FadeTo(*view, 1, 0.2f);
    view->GetObject().SetLocalScale(0.85f);
    ScaleTo(*view, 1, 0.4f).Ease(Ease::OutBack);
    const Vec2 place = buttons->Offset();
    // The buttons wait 420 lower and slide back to their place when DoActionShow has ended.
    buttons->SetOffset(place - Vec2(0, 420));

    co_await DoActionShow();
    SlideTo(*buttons, place, 0.4f).Ease(Ease::OutBack);
    // From here on the back key leaves instead of hurrying, as OnBackKey asks whether skip is
    // active.
    skip->GetObject().SetActive(false);
    isHurried = false;  // who opens a chest now wants to see it
    co_await Until([this] { return hasLeft; });

    // Gives the back key up before the fade, so that it can't start another way out.
    backKey = {};
    view->usable = false;
    PlayMusicOfMenu();
    co_await FadeTo(*view, 0, 0.15f);
    if (isAdLate) co_await CheckAndShowVideoAds();
    co_await AfterLeaving();
}

// A short piece for how it ended; who stays longer hears the menu's.
Routine IGameOverUIController::PlayMusic() {
    AudioManager::PlayMusic(HasWon() ? "bgmVictory" : "bgmDefeat");
    co_await Until([] { return !WorldSound::Current().IsMusicPlaying(); });
    PlayMusicOfMenu();
}

void IGameOverUIController::PlayMusicOfMenu() {
    constexpr float crossing = 0.5f;
    AudioManager::PlayMusic("bgmHome", 1, crossing);
}

Routine IGameOverUIController::CheckAndShowVideoAds() {
    // Before the result hasLeft is still false, so the last condition counts only for late ads:
    // who goes home is spared them.
    if (record->isLesson || !BringsAds() || (hasLeft && record->next == Next::Home)) co_return;
    if (record->mode == GamePlayMode::StoryMode)
        co_await InterstitialAdHelper::CheckAndShowAdsStoryMode(Story().currentMap, HasWon());
    else
        co_await InterstitialAdHelper::CheckAndShowAds();
}

// ---- ways out

void IGameOverUIController::OnBackKey() {
    if (skip->IsActive())
        isHurried = true;
    else
        Hide();
}

void IGameOverUIController::OnButtonNextClicked() {
    LeaveFor(FliesAgain() ? Next::SameFlight : Next::WhereBegun);
}

void IGameOverUIController::Hide() { LeaveFor(Next::Home); }

void IGameOverUIController::ButtonHomeOnClick() { LeaveFor(Next::Home); }

void IGameOverUIController::OnButtonUpgradeClicked() { LeaveFor(Next::Growth); }

void IGameOverUIController::Do(Routine routine) {
    // A second tap while a routine runs, or after leaving, is dropped.
    if (!doing && !hasLeft) doing = StartRoutine(std::move(routine));
}

void IGameOverUIController::LeaveFor(Next next) { Do(Leave(next)); }
void IGameOverUIController::OnAdditionChestClicked() { Do(WatchAndOpenChest()); }

Routine IGameOverUIController::Leave(Next where) {
    const bool isMuted = VideoChests().dontShowNoticeAgainToday;
    // The order matters: wasChestOffered is set only if there is a chest and the notice isn't
    // muted. Who agrees watches the video and stays on the screen without hasLeft; the next way
    // out then goes through without asking.
    if (panelReward->HasAdditionalChest() && !isMuted && !std::exchange(wasChestOffered, true) &&
        co_await AdditionalRewardNoticePanelController::Ask())
        co_return co_await WatchAndOpenChest();
    record->next = where;
    // Copies growth, so the visit can be made without this screen.
    if (where == Next::Growth) record->visit = [to = growth] { return Go(to.place, to.to); };
    // Comes last, because Show goes on as soon as it is set and reads record->next for late ads.
    hasLeft = true;
}

Routine IGameOverUIController::WatchAndOpenChest() {
    if (!panelReward->HasAdditionalChest()) co_return;
    wasChestOffered |= QVAdsHelper::Instance().IsRewaredReady();  // or it is offered again at the door
    co_await panelReward->OpenAdditionalChest(QVAdsHelper::WatchFor(chestPlacement));
    // True once the chest is gone after the attempt; an attempt that leaves the chest there
    // doesn't clear an earlier true.
    Session::Current().justWatchRvBox |= !panelReward->HasAdditionalChest();
}

}  // namespace game
