/*
 * Asks through the given function whether this version may be played, and repeats that until the
 * answer is yes. Only then is the reply handed to WebserviceHelper and the routine over. Each
 * other outcome becomes a dialog whose buttons ask again, open the page for the update, or put the
 * game aside.
 */
#include "game/player/account/VersionCheck.h"

#include "engine/base/Texts.h"
#include "game/core/Deployment.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/AccountReplies.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/popups/PopupManager.h"
#include "platform/Device.h"
#include "platform/Links.h"

namespace game {

Routine PassVersionCheck(std::function<Request<WSReply<WSCheckVersionResponse>>()> ask) {
    while (true) {
        Hold busy = LoadingCanvas::Show();
        const auto reply = co_await ask();
        // The busy sign has to go before the question is shown, not at the end of the pass.
        busy = {};
        const bool isTooOld = reply && reply->forceUpdate;
        const bool isServed = !reply->api.empty() || Deployment::Get().webservice.empty();
        if (reply && !isTooOld && isServed) co_return WebserviceHelper::Current().UseVersion(reply.record);

        Dialog question{.title = Texts::Of("UI/Error"),
                        .submit = Texts::Of("UI/Again"),
                        .cancel = Texts::Of("UI/Quit"),
                        .xCancels = true};
        if (isTooOld) {
            question.message = Texts::Of("Error/HasNewVersion");
            question.submit = Texts::Of("UI/Update");
        } else if (!reply) {
            question.message = reply.Error().Message();
        } else {
            // The version is fine, but the reply names no api although this deployment has a
            // webservice. There is nothing to cancel; Ok asks the service again.
            question.message = Texts::Of("Error/CantFindServer");
            question.submit = Texts::Of("UI/Ok");
            question.hasCancel = question.xCancels = false;
        }
        const bool goesOn = co_await PopupManager::Instance().Ask(question);
        if (goesOn && !isTooOld) continue;
        // Only an update gets here with a yes. A link that is no web address is replaced by the
        // rating page.
        if (goesOn)
            platform::Links::Current().Open(platform::IsWebAddress(reply->link) ? reply->link
                                                                                : Deployment::RatingPage());
        platform::PutAside();  // whoever comes back finds the same question
    }
}

}  // namespace game
