#include "game/app/ApplicationManager.h"

#include "engine/app/App.h"
#include "engine/base/Strings.h"
#include "engine/base/Texts.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Scenes.h"
#include "game/account/CloudSave.h"
#include "game/account/GuestManager.h"
#include "game/account/SocialSignIn.h"
#include "game/catalogue/remote/AdsConfig.h"
#include "game/catalogue/remote/ApplicationConfig.h"
#include "game/catalogue/remote/BattleConfig.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/AudioManager.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/Deployment.h"
#include "game/core/Lasting.h"
#include "game/day/ServerDay.h"
#include "game/net/WebserviceHelper.h"
#include "game/progress/league/LeaderboardDataV2.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"
#include "game/save/pets/KinnadexData.h"
#include "game/save/side/StorageHelper.h"
#include "game/services/AnalyticsQueue.h"
#include "game/services/LocalNotifications.h"
#include "game/services/PlayerDataHelper.h"
#include "game/shell/LateStart.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/ScreenOverlayCanvasManager.h"
#include "game/shell/dialogues/DialogueManager.h"
#include "game/shell/popups/PopupManager.h"
#include "platform/BannerAd.h"
#include "platform/Device.h"
#include "platform/Links.h"

namespace game {

DESCRIBE(ApplicationManager) {}

ApplicationManager& ApplicationManager::Instance() { return Lasting<ApplicationManager>("application"); }

// ---- start

void ApplicationManager::OnCreated() {
    SwitchLog(!Deployment::Get().isForPlayers);
    RemoteConfig::Current().onLoaded.Add(this, &ApplicationManager::CheckNewVersion);
    RemoteConfig::Current().Fetch();
    DataManager::OnSaveFailed().Add(this, [this] {
        LogEvent("error_cant_save_data");
        if (!std::exchange(toldSaveFailed, true))
            PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Warning"), Texts::Of("Error/CantSave"));
    });
}

void ApplicationManager::LoadSave() {
    if (Guarded("loading the save", [] { DataManager::Init(); })) return EndOfStart();
    LogEvent("error_saved_data_corrupted");
    AskForAnotherSave();
}

void ApplicationManager::AskForAnotherSave() {
    const LoginType login = SocialSignIn::LastLogin();
    const bool hasAccount = login != LoginType::Guest;
    const auto restore = [this, login] {
        CloudSave::Current().Restore(login).Then(this, [this](CloudSave::Copy copy) {
            if (!copy.save) return;  // the question stays
            copy.Install();
            PopupManager::Instance().UnActiveAllPopups();
            EndOfStart();
        });
    };
    PopupManager::Instance().CreatePopupDialog(
        {.title = Texts::Of("UI/Error"),
         .message = Texts::Of(hasAccount ? "Error/CantReadSaveFile2" : "Error/CantReadSaveFile"),
         .submit = Texts::Of(hasAccount ? "Setting/Setting_Load" : "UI/Again"),
         .cancel = Texts::Of("UI/Reset Data"),
         .onSubmit = hasAccount ? std::function<void()>(restore) : [this] { LoadSave(); },
         .onCancel =
             [this] {
                 DataManager::ResetToDefault();
                 ClearLoginInfo();
                 PopupManager::Instance().UnActiveAllPopups();
                 EndOfStart();
             },
         .staysOpen = hasAccount});
}

void ApplicationManager::EndOfStart() {
    const DataManager& save = DataManager::Instance();
    App* const app = App::Find();
    if (app) app->halfThePictures = !save.isHighFPS;
    if (!app || app->settings.language.empty())
        Texts::SetLanguage(Preferences::Current().Text(Preference::language, platform::DeviceLanguage()));
    LocalNotifications::Current().OnPlayerCame();
    AudioManager::Instance().Init();
    auto& dialogues = DialogueManager::Instance();
    dialogues.playerName = [] { return DataManager::Instance().playerData->name; };
    dialogues.showReward = [](ItemID item, int count) {
        return PopupManager::Instance().CreatePopupReward({item, count});
    };
    SocialSignIn::Current().InitFBIfNeeded();
    CheckNewVersion();
    platform::KeepScreenOn(RemoteConfig::Get<ApplicationConfig>().neverSleepScreen);
    BattleConfig::Current();  // from now on it stays
    if (RemoteConfig::Get<AdsConfig>().isBannerAtStart) LoopRequestShowBanner();
    if (!std::exchange(hasBegunServices, true)) World::Current().routines.Start(LateStart::BeginAll());
    isInited = true;
    ServerDay::Current().Begin();
    onInited();
}

void ApplicationManager::LogEvent(std::string name, platform::Analytics::Parameters parameters,
                                  bool forceLogEvent) {
    std::string values;  // but nothing of purchases
    if (!name.starts_with("iap_"))
        for (const auto& [key, value] : parameters) values += " " + key + "=" + value.ToText();
    LogInfo("event name : " + name + "  params:" + values);
    if (forceLogEvent)
        platform::Analytics::Current().LogEvent({std::move(name), std::move(parameters)});
    else
        AnalyticsQueue::Current().LogEvent({std::move(name), std::move(parameters)});
}

// ---- versions

void ApplicationManager::CheckNewVersion() {
    if (!DataManager::IsInited()) return;
    DataManager& save = DataManager::Instance();
    save.hasNewVersion = save.hasForceUpdate = false;
    const auto& version = RemoteConfig::Get<ApplicationConfig>().version;
    if (!version) return;
    save.hasForceUpdate = NumberOr(version->minimumRequiredVersion, 0) > versionCode;
    for (const std::string& buggy : version->buggyVersions)
        save.hasForceUpdate |= NumberOr(buggy, 0) == versionCode;
    save.hasNewVersion = NumberOr(version->newestVersion, 0) > versionCode;
}

void ApplicationManager::ShowNotificationUpdate(bool isForce) {
    if (forcedUpdate || (!isForce && offeredUpdate)) return;
    PopupManager::Instance().CreatePopupDialog(
        {.title = Texts::Of("UI/Notice"),
         .message = Texts::Of(isForce ? "UI/ForceUpdateDesc" : "UI/NotifyUpdateDesc"),
         .submit = Texts::Of("UI/UpdateNow"),
         .cancel = Texts::Of("UI/Remind_RatingUs_Button_Later"),
         .onSubmit = [] { platform::Links::Current().Open(Deployment::RatingPage()); },
         .hasX = !isForce,
         .hasCancel = !isForce,
         .staysOpen = isForce});
    (isForce ? forcedUpdate : offeredUpdate) = PopupManager::Instance().PopupsActive().back();
}

// ---- the player comes and goes

void ApplicationManager::OnFocus(bool focused) {
    if (!savingHeld) DataManager::SaveNow();
    if (!focused) {
        StorageHelper::SaveData();
        DateTimeHelper::Instance().SaveLogin();
        LocalNotifications::Current().OnPlayerLeft();
    } else if (!savingHeld) {
        LocalNotifications::Current().OnPlayerCame();
        SocialSignIn::Current().ActivateApp();
    }
}

// A phone may end the game before it is seen again.
Hold ApplicationManager::HoldSaving() {
    if (DataManager::IsSaveDue()) DataManager::SaveNow();
    return Instance().savingHeld.Take();
}

void ApplicationManager::OnQuit() {
    StorageHelper::SaveData();
    if (!savingHeld || DataManager::IsSaveDue()) DataManager::SaveNow();  // there is no later
}

void ApplicationManager::ClearLoginInfo() {
    SocialSignIn::Current().LogOut();
    GuestManager::ForgetAccessToken();
    WebserviceHelper::Current().accessToken.clear();
    WebserviceHelper::Current().qv.clear();
    Preferences::Current().Set(Preference::loggedIn, 0);
    Preferences::Current().Set(Preference::loginType, static_cast<int>(LoginType::Guest));
    onLogout();
    if (!DataManager::IsInited()) return;
    DataManager& save = DataManager::Instance();
    save.leaderboardDataV2 = {};
    save.kinnadexData->ResetMyKinnaDex();
    DataManager::MarkChanged();
}

void ApplicationManager::BackToSceneLogin() {
    SceneLoader::Instance().LoadLevel(SceneName::login);
    DialogueManager::HideDialogueList();
    ScreenOverlayCanvasManager::Instance().LowerAll();
}

bool ApplicationManager::IsInGameplayScene() {
    const std::string& scene = Scenes::Current().Name();
    return scene == SceneName::gamePlay || scene == SceneName::gamePlayTutorial;
}

// ---- the banner

void ApplicationManager::LoopRequestShowBanner() {
    bannerLoop.Stop();
    bannerLoop = World::Current().routines.Start(ShowBanner());
}

Routine ApplicationManager::ShowBanner() {
    auto& banner = platform::BannerAd::Current();
    const FrameTime& time = World::Current().time;
    constexpr double longestPause = 120;  // where there is no connection it isn't asked for all the time
    double pause = 2, nextLoad = 0;
    while (true) {
        const bool isLoading =
            SceneLoader::Instance().IsLoading() || Scenes::Current().Name() == SceneName::splash;
        if (banner.isLoaded) {
            pause = 2;
        } else if (time.realNow >= nextLoad) {
            nextLoad = time.realNow + std::exchange(pause, std::min(2 * pause, longestPause));
            banner.load();
        }
        banner.Show(!IsInGameplayScene() && !isLoading && PlayerDataHelper::canShowBanner());
        co_await RealSeconds(2);
    }
}

}  // namespace game
