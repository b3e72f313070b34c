/*
 * Leads a run from behind the curtain to its end. Play takes the plan, installs sky, squad, pools
 * and waves, and starts ShowShip, which opens the scene and lets the ship fly in. The first touch
 * of the ship starts TakeOff, which sets the state to play and has the waves created a second
 * later. When the run reports its ending, End is started from the callback set in OnCreated.
 */
#include "game/fight/run/RunStory.h"

#include "engine/draw/Camera.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/catalogue/remote/AdsConfig.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/core/AudioManager.h"
#include "game/core/Chance.h"
#include "game/fight/combat/sky/BackgroundManager.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/run/CheckLogicGamePlay.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/PoolManagerForGamePlay.h"
#include "game/fight/run/StartRun.h"
#include "game/fight/run/end/EndOfRun.h"
#include "game/fight/run/end/RunReport.h"
#include "game/fight/run/end/RunResults.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/PartnerInfo.h"
#include "game/fight/team/PlayerManager.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/shop/wheel/LuckyWheelData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/GameStart.h"
#include "game/player/save/Session.h"
#include "game/player/services/BannerAdHelper.h"
#include "game/player/services/VersionNotice.h"
#include "game/shell/SceneLoader.h"
#include "platform/BannerAd.h"

namespace game {

DESCRIBE(RunStory) {}

GamePlayManager& RunStory::Run() const { return GetObject().Get<GamePlayManager>(); }

void RunStory::OnCreated() {
    if (!DataManager::IsInited()) DataManager::Init();  // a scene that was started by itself
    // Asked for at creation, so the curtain can't open while Play is still installing the run.
    SceneLoader::Instance().KeepCurtainUntil(this, [this] { return canShowScene; });
    Run().callbackManager.onEnding.Add(this, [this] { StartRoutine(End()); });
}

RunPlan RunStory::Plan() { return TakePlanOfRun(); }
Routine RunStory::End() { return EndOfRun::Play(&Run()); }

Routine RunStory::Play() {
    co_await Until(GameStart::IsDone);
    // Has to happen before this run is counted: the missions look at the last result for an opened
    // box, and would find that of the run before.
    RunResults::Forget();
    DataManager& save = DataManager::Instance();
    if (!save.isPayingUser) {
        ++save.countGamePlayToShowVideoAds;
        ++VideoChests().countGamePlayDidNotWatchVideo;
    }
    if (save.luckyWheelData.Exists()) --Wheel().gameCountLeft;
    Session& session = Session::Current();
    session.startGameTime = World::Current().time.realNow;
    session.startGameDateTime = Clock::Utc();
    // Comes before Install and ShowShip, since both read the mode or the rules from it.
    Run().plan = Plan();

    AudioManager::StopMusic();
    // The number is kept, so that after a change of stage PlayMusic returns to the same piece.
    indexMusic = 1 + DrawBelow(3);
    PlayMusic();
    AudioManager::PreloadSound("bgmFightBoss");
    co_await Install();
    // Started without waiting for it, so the report of the start and the advertising don't depend
    // on the intro.
    StartRoutine(ShowShip());
    RunReport::LogStartGameAnalyticEvents(Run());
    Run().startGameTime = World::Current().time.now;
    ShowAdsInGamePlay();
    session.justWatchRvBox = session.justWatchRVGoldBonus = false;
    VersionNotice::CheckNewVersion();
    if (session.hasForceUpdate) VersionNotice::Current().ShowNotificationUpdate(true);
}

// The strip of advertising goes as the fight begins. Where it is wanted longer, the ship keeps above it.
void RunStory::ShowAdsInGamePlay() {
    BannerAdHelper::Current().ClearLoopShowBanner();
    auto& banner = platform::BannerAd::Current();
    banner.Show(BannerAdHelper::canShowBanner() && RemoteConfig::Get<AdsConfig>().isBannerInRuns);
    BannerAdHelper::Current().MakeRoom(banner.isShown);
    constexpr float height = 100, lowest = -5;  // pixels; units
    // The ship exists only since Install. With 50 pixels to a unit, the strip is 2 units high and
    // the lower bound rises from -5 to -3.
    if (banner.isShown) Run().Ship()->bound.min = lowest + height / Camera::Present().PixelsPerUnit();
    timerCheck = 1;
}

void RunStory::OnFrame() {
    // At 0 or below the timer isn't running, and nothing is counted. Once started it runs out each
    // second, and a strip that is shown by then is taken down.
    if (timerCheck <= 0 || (timerCheck -= World::Current().time.delta) > 0) return;
    timerCheck = 1;
    if (platform::BannerAd::Current().isShown) platform::BannerAd::Current().Show(false);
}

// The plan has its own copy of this list, so clearing it takes no partner from the plan.
void RunStory::OnDestroyed() { ListPartnerInfo::Current().ClearList(); }

// ---- behind the curtain

void RunStory::PlayMusic() const { AudioManager::PlayMusic("bgmGamePlay" + std::to_string(indexMusic)); }

Routine RunStory::Install() {
    GamePlayManager& run = Run();
    run.backgroundManager->Install(run.waveManager->SkyOfStage());
    run.callbackManager.callbackFinishChangeStage.Add(this, [this] {
        PlayMusic();
        AudioManager::FadeMusic(0.5f, 1);  // the clouds have taken it away
    });
    co_await NextFrame();
    co_await run.playerManager->Install();
    run.timeScaleManager->Reset();
    // The pool manager registers itself when it is created; a scene without one goes on with
    // nothing made ahead.
    if (run.poolManager) run.poolManager->CreatePrefabInPoolFirst(run.Rules());
    co_await run.waveManager->Install();
    if (run.plan.mode != GamePlayMode::Endless) co_return;
    EndlessModeRewardData& giftBoxes = GiftBoxes();
    // Keeps the points as they are before the run. Other modes have returned above and leave the
    // gift boxes as they are.
    giftBoxes.lastPoint = giftBoxes.currentPoint;
    giftBoxes.limitPoint = GameInformation::Instance().endlessModeInfo.dailyBattleGiftBoxInfo.limitPoint;
}

// ---- the ship

Routine RunStory::ShowShip() {
    ShowScene();
    co_await Until([] { return !SceneLoader::Instance().IsLoading(); });
    Run().playerManager->SetUpIntro([this] {
        if (Run().Rules().canBuyConsumableItem)
            Run().currentState = GamePlayManager::State::buyConsumableItem;
        // The callback for the first touch is set at once, but touching is allowed only here,
        // after the intro, so the ship can't take off while it still flies in.
        Run().Ship()->canTouch = true;
        Run().callbackManager.onReady();
    });
    Run().Ship()->myCallbackManager.onFirstTouch.Add(this, [this] { StartRoutine(TakeOff()); });
}

Routine RunStory::TakeOff() {
    GamePlayManager& run = Run();
    run.Ship()->SetUpFly();
    for (const auto& pet : run.playerManager->petControllers) pet->SetUpFly();
    std::vector<Routine> before;
    // Listeners may put routines into this list; the state turns to play only when all of them are
    // done.
    run.callbackManager.onTakeOff(before);
    if (!before.empty()) co_await All(std::move(before));

    run.currentState = GamePlayManager::State::play;
    // Starts ahead of the pause, so points are already added before the first wave is created.
    if (run.Rules().canAddScoreBytime) StartRoutine(AddScoreByTime());
    co_await Seconds(1);
    run.waveManager->CreateWaves();
}

Routine RunStory::AddScoreByTime() {
    CollectionInfo& info = Run().collectionInfo;
    for (;;) {
        while (Run().isChangingStage) co_await NextFrame();
        // Each round takes 0.2 seconds and adds 2 points, and one more for each full five event
        // items: with 12 of them it is 4, about 20 a second.
        co_await Seconds(0.2);
        // Asked after the pause, so nothing is added once it has become false. That ends the
        // routine for good, while a change of stage only holds it up.
        if (!CheckLogicGamePlay::CheckCanAddScoreBonus(Run())) co_return;
        const int bonus = info.totalEventItemCollected / 5;
        info.SetScore(info.Score() + 2 + bonus);
    }
}

}  // namespace game
