/*
 * Asks the server for announcements at the start and runs their texts over the screen in one
 * strip. List turns the reply into rows, and Continue shows the view and starts Scroll if there
 * are any. After each crossing CountPass drops the rows that have been seen often enough.
 */
#include "game/ui/menu/chat/AnnouncementListController.h"

#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/AccountReplies.h"
#include "game/ui/widgets/LinkedWords.h"

namespace game {

DESCRIBE(AnnouncementListController) { AUTHORED(row, view, strip, speed); }

void AnnouncementListController::OnStarted() {
    WebserviceHelper::GetAnnouncement().Then(this, [this](const auto& reply) {
        if (reply) List(reply->announcement);
    });
}

void AnnouncementListController::OnEnabled() { Continue(); }

void AnnouncementListController::List(const std::vector<WSAnnouncement>& announcements) {
    for (const WSAnnouncement& one : announcements) {
        Row wanted{one._id, one.repeat, {}};
        if (wanted.IsOver()) continue;
        wanted.text = &row->Create(&strip->GetObject());
        wanted.text->Get<Label>().SetText(MarkLinks(one.message));
        rows.push_back(std::move(wanted));
    }
    Continue();
}

void AnnouncementListController::Continue() {
    view->SetActive(!rows.empty());
    if (!rows.empty()) StartRoutine(Scroll());
}

Routine AnnouncementListController::Scroll() {
    while (!rows.empty()) {
        co_await EndOfFrame();  // how wide the texts are is known then
        // A strip 900 wide in a box 600 wide runs from 0 to beyond -1500 before the pass counts.
        while (strip->Offset().x > -strip->Size().x - GetObject().Get<Box>().Size().x) {
            strip->SetOffset(strip->Offset() - Vec2(speed * World::Current().time.delta, 0));
            co_await NextFrame();
        }
        CountPass();
        strip->SetOffset({0, strip->Offset().y});
    }
    view->SetActive(false);
}

void AnnouncementListController::CountPass() {
    // With a repeat of 2 the text goes after its second pass. A repeat under 1 isn't counted, so
    // its row stays for ever.
    for (const Row& one : rows)
        if (one.repeat >= 1 && ++shown[one.id] >= one.repeat) one.text->Destroy();
    std::erase_if(rows, [](const Row& one) { return one.IsOver(); });
}

}  // namespace game
