/*
 * Compares the versionCode of this build with the remote values, notes the result in the session,
 * and opens the dialog that asks for an update. The dialog doesn't read those flags: its caller
 * says whether it is forced.
 */
#include "game/player/services/VersionNotice.h"

#include "engine/base/Strings.h"
#include "engine/base/Texts.h"
#include "game/catalogue/remote/ApplicationConfig.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/core/Deployment.h"
#include "game/core/Names.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Session.h"
#include "game/shell/popups/PopupManager.h"
#include "platform/Links.h"

namespace game {

void VersionNotice::CheckNewVersion() {
    if (!DataManager::IsInited()) return;
    Session& session = Session::Current();
    // Cleared first, so both stay false when the remote values say nothing about versions.
    session.hasNewVersion = session.hasForceUpdate = false;
    const auto& version = RemoteConfig::Get<ApplicationConfig>().version;
    if (!version) return;
    // A minimum of 7 forces version 6 but not 7. Text that is no number counts as 0.
    session.hasForceUpdate = NumberOr(version->minimumRequiredVersion, 0) > versionCode;
    for (const std::string& buggy : version->buggyVersions)
        session.hasForceUpdate |= NumberOr(buggy, 0) == versionCode;
    session.hasNewVersion = NumberOr(version->newestVersion, 0) > versionCode;
}

void VersionNotice::ShowNotificationUpdate(bool isForce) {
    // An open forced dialog blocks both kinds, an open offer only another offer, so a forced one
    // can still follow it.
    if (forcedUpdate || (!isForce && offeredUpdate)) return;
    // The new dialog is picked up afterwards as the last active popup, so nothing may open another
    // in between.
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

}  // namespace game
