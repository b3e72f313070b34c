/*
 * Takes the game from its creation to the point where it can be played, and saves when the player
 * goes. OnCreated adds listeners and fetches the remote values, then LoadSave reads the save. A
 * good save leads straight to EndOfStart, a bad one by way of the player's choice in
 * AskForAnotherSave. EndOfStart applies the settings and sets GameStart's isDone, for which other
 * routines wait. It can run again through onRepeat, so hasBegun guards what may happen only once.
 */
#include "game/app/ApplicationManager.h"

#include "engine/app/App.h"
#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/files/Preferences.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/catalogue/remote/AdsConfig.h"
#include "game/catalogue/remote/ApplicationConfig.h"
#include "game/catalogue/remote/BattleConfig.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/AudioManager.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/Deployment.h"
#include "game/core/Lasting.h"
#include "game/core/LogEvent.h"
#include "game/player/account/CloudSave.h"
#include "game/player/account/NewPlayer.h"
#include "game/player/account/SocialSignIn.h"
#include "game/player/day/ServerDay.h"
#include "game/player/progress/Features.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/GameStart.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/SaveKeeper.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/side/StorageHelper.h"
#include "game/player/services/BannerAdHelper.h"
#include "game/player/services/LocalNotifications.h"
#include "game/player/services/VersionNotice.h"
#include "game/shell/LateStart.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/dialogues/DialogueManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/guide/StepByStepTutorialController.h"
#include "platform/Device.h"

namespace game {

DESCRIBE(ApplicationManager) {}

static Routine GiveRewards(std::vector<DialogueReward> rewards) {
    std::vector<WSRewardData> gifts;
    for (const auto& [item, count] : rewards)
        if (item != ItemID::none) gifts.emplace_back(item, count);
    co_await PopupManager::Instance().CreatePopupRewards(ReceiveReward(gifts));
}

// What the next VIP levels bring, for who is not there yet.
static void AddVipTips(std::vector<std::string>& texts) {
    if (!Features::IsOpen(Feature::Vip)) return;
    const VipInfo& vip = VipInfo::Instance();
    const int level = Vip().vipLevel;
    // Each pair holds the first VIP level with a bonus and the term of its tip. If a bonus begins
    // at level 5, a player at 3 gets the tip with a 5 in it, and a player at 5 gets none.
    for (const auto& [bringsIt, term] :
         {std::pair(vip.FindFirstVipLevelWithFreeVideoRewardBox(), "Tutorial/Tip17"),
          {vip.FindFirstVipLevelWithHatchEggBonus(), "Tutorial/Tip16"}})
        if (level < bringsIt) texts.push_back(Format(Texts::Of(term), bringsIt));
}

ApplicationManager& ApplicationManager::Instance() { return Lasting<ApplicationManager>("application"); }

// ---- start

void ApplicationManager::OnCreated() {
    SwitchLog(!Deployment::Get().isForPlayers);
    GameStart::Current().onRepeat.Add(this, &ApplicationManager::EndOfStart);
    // Added before the fetch, so that an early answer isn't missed. EndOfStart checks the version
    // too, as the values may arrive before or after the save is loaded.
    RemoteConfig::Current().onLoaded.Add(this, &VersionNotice::CheckNewVersion);
    RemoteConfig::Current().Fetch();
    DataManager::OnSaveFailed().Add(this, [this] {
        LogEvent("error_cant_save_data");
        // Each failure is logged, but the player is told once: exchange returns the old flag and
        // leaves true behind.
        if (!std::exchange(toldSaveFailed, true))
            PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Warning"), Texts::Of("Error/CantSave"));
    });
}

// Those who know no save tell what it should keep, and ask for what they need of it.
void ApplicationManager::Connect() {
    auto& dialogues = DialogueManager::Instance();
    dialogues.playerName = [] {
        const std::string& name = Player().name;
        return NewPlayer::IsNumbered(name) ? std::string() : name;  // friends don't call anybody by a number
    };
    dialogues.giveRewards = GiveRewards;
    SceneLoader::Instance().onTips.Add(this, AddVipTips);
    PopupManager::Instance().onAgreed.Add(this, [] { DataManager::MarkChanged(); });
    AudioManager::Instance().onVolumeChosen.Add(this, [] {
        DataManager::Instance().musicVolume = AudioManager::Instance().MusicVolume();
        DataManager::Instance().soundVolume = AudioManager::Instance().SoundVolume();
        DataManager::MarkChanged();
    });
}

void ApplicationManager::LoadSave() {
    // When Init fails, EndOfStart isn't reached until the player has decided, so all that waits
    // for GameStart's isDone keeps waiting.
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
    // With an account, the button fetches the copy from the cloud, and the question stays open
    // because that can fail. For a guest it runs LoadSave again, which asks anew if the file still
    // can't be read.
    PopupManager::Instance().CreatePopupDialog(
        {.title = Texts::Of("UI/Error"),
         .message = Texts::Of(hasAccount ? "Error/CantReadSaveFile2" : "Error/CantReadSaveFile"),
         .submit = Texts::Of(hasAccount ? "Setting/Setting_Load" : "UI/Again"),
         .cancel = Texts::Of("UI/Reset Data"),
         .onSubmit = hasAccount ? std::function<void()>(restore) : [this] { LoadSave(); },
         .onCancel =
             [this] {
                 DataManager::ResetToDefault();
                 SocialSignIn::Current().ClearLoginInfo();
                 // With an account the question doesn't close by itself, so it is closed here.
                 PopupManager::Instance().UnActiveAllPopups();
                 EndOfStart();
             },
         .staysOpen = hasAccount});
}

void ApplicationManager::EndOfStart() {
    const DataManager& save = DataManager::Instance();
    App* const app = App::Find();
    if (app) app->halfThePictures = !save.isHighFPS;
    // A language in the app's settings goes first and isn't touched here. Otherwise the one in the
    // preferences is used, with the device's language as fallback.
    if (!app || app->settings.language.empty())
        Texts::SetLanguage(Preferences::Current().Text(Preference::language, platform::DeviceLanguage()));
    LocalNotifications::Current().OnPlayerCame();
    AudioManager::Instance().SetVolumes(save.musicVolume, save.soundVolume);
    SocialSignIn::Current().InitFBIfNeeded();
    VersionNotice::CheckNewVersion();
    platform::KeepScreenOn(RemoteConfig::Get<ApplicationConfig>().neverSleepScreen);
    BattleConfig::Current();  // from now on it stays
    if (RemoteConfig::Get<AdsConfig>().isBannerAtStart) BannerAdHelper::Current().LoopRequestShowBanner();
    // Listeners added twice would be called twice, and the late starts would run again, so a
    // repeated start skips both.
    if (!std::exchange(hasBegun, true)) {
        Connect();
        World::Current().routines.Start(LateStart::BeginAll());
    }
    // Comes after the settings above, because the splash screen and the cheats of the command line
    // go on as soon as this is true.
    GameStart::Current().isDone = true;
    ServerDay::Current().Begin();
}

// ---- the player comes and goes

void ApplicationManager::OnFocus(bool focused) {
    // While the save is held, the main save isn't written here, but the side data and the time of
    // the login still are when the player leaves. On the way back, a held save also puts off the
    // notifications and the social sign-in.
    const bool isHeld = SaveKeeper::Current().IsHeld();
    if (!focused) StorageHelper::SaveData();
    if (!isHeld) DataManager::SaveNow();
    if (!focused) {
        DateTimeHelper::Instance().SaveLogin();
        if (!StepByStepTutorialController::IsPlaying()) LocalNotifications::Current().OnPlayerLeft();
    } else if (!isHeld) {
        LocalNotifications::Current().OnPlayerCame();
        SocialSignIn::Current().ActivateApp();
    }
}

void ApplicationManager::OnQuit() {
    StorageHelper::SaveData();
    // A held save is written all the same if changes are still due, since they would be lost with
    // the program.
    if (!SaveKeeper::Current().IsHeld() || DataManager::IsSaveDue())
        DataManager::SaveNow();  // there is no later
}

}  // namespace game
