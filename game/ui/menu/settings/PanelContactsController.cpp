/*
 * Offers the ways to reach support and the fans, each one just where the deployment names it. The
 * place in the menu is open if at least one is there. Pages are tried in their app first and then
 * as an ordinary link.
 */
#include "game/ui/menu/settings/PanelContactsController.h"

#include "engine/ui/Button.h"
#include "game/core/Deployment.h"
#include "game/core/Names.h"
#include "game/player/save/PlayerData.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/Place.h"
#include "platform/Links.h"

namespace game {

DESCRIBE(PanelContactsController) { AUTHORED(btnEmail, btnFanpage, btnGroup); }

Routine PanelContactsController::Show() {
    co_await PopupManager::Instance()
        .Open<PanelContactsController>("ui/menu/settings/contacts")
        .UntilClosed();
}

static bool HasContacts(const Place::News&) {
    const Deployment& places = Deployment::Get();
    // The same three strings decide about the buttons in OnCreated, so a new contact belongs in
    // both.
    return !places.supportMail.empty() || !places.fanPage.empty() || !places.fanGroup.empty();
}

static const Place contacts("Contacts", {.opens = PanelContactsController::Show, .isOpen = HasContacts});

void PanelContactsController::OnCreated() {
    const Deployment& places = Deployment::Get();
    btnEmail->GetObject().SetActive(!places.supportMail.empty());
    btnEmail->tapped.Add(this, [&places] {
        platform::Links::Current().Open(
            places.SupportLetter("Vantaril Support", Player().UserId(), std::string(appVersion)));
    });
    const auto leads = [this](Button& button, const std::string& app, const std::string& page) {
        button.GetObject().SetActive(!page.empty());
        // App and page are held by reference, so leads must be given strings that live on, like
        // those of the deployment.
        button.tapped.Add(this, [this, &app, &page] {
            // Both buttons share one routine; while it runs, another tap does nothing.
            if (!opening) opening = StartRoutine(OpenFacebookPage(app, page));
        });
    };
    leads(*btnFanpage, places.fanPageApp, places.fanPage);
    leads(*btnGroup, places.fanGroupApp, places.fanGroup);
}

Routine PanelContactsController::OpenFacebookPage(std::string app, std::string page) {
    platform::Links& links = platform::Links::Current();
    // Cleared before the link opens, so that an earlier leave does not count.
    hasLeftApp = false;
    // If the app link cannot be opened, the page follows at once, without the second of waiting.
    if (links.Open(app)) co_await RealSeconds(1);
    if (!hasLeftApp) links.Open(page);
}

}  // namespace game
