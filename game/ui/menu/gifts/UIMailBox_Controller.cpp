/*
 * Hangs the player's mails on a tree, the newest in a large letter and the others in rows, and has
 * them claimed one by one or together. The list in MailBox() is what counts; listMail is a copy in
 * the order of the screen, which Refresh takes and the rows read from. Fill ties each letter's
 * callbacks to this place, and from there a tap leads through OnClickMail to ClaimMail. While a
 * letter flies, the hold in leaving keeps Refresh from touching anything, so both ways of claiming
 * refresh once their hold is gone.
 */
#include "game/ui/menu/gifts/UIMailBox_Controller.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/base/Texts.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/RowList.h"
#include "engine/ui/ScrollView.h"
#include "game/core/AudioManager.h"
#include "game/player/progress/missions/SeasonPassData.h"
#include "game/player/save/DataManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/gifts/UIGiftCodeController.h"
#include "game/ui/menu/gifts/UIMailBoxItem_Controller.h"
#include "game/ui/popups/ShowRewards.h"

namespace game {

DESCRIBE(UIMailBox_Controller) { AUTHORED(scroll, rows, first, tree, panelEmpty, buttonClaimAll, giftCode); }

// New ones call; the others are told of as long as they hang on the tree.
static Notices AtLetters(const Place::News&) {
    const auto& letters = MailBox().listMails;
    return {.red = static_cast<int>(std::ranges::count(letters, false, &MailDetail::hasSeen)),
            .green = !letters.empty()};
}

static const Place letters("Letters",
                           {.opens = "ui/menu/gifts/letters", .waits = AtLetters, .counts = AtLetters});

// ---- the tree

void UIMailBox_Controller::OnCreated() {
    buttonClaimAll->tapped.Add(this, [this] { StartRoutine(ClaimAllMails()); });
    giftCode->tapped.Add(this, [] { UIGiftCodeController::Open(); });
    // MoveTree works from these places of rest. If it added to the current offsets instead, every
    // scroll would pile up on the one before.
    restOfFirst = first->GetObject().Get<Box>().Offset();
    restOfTree = tree->Offset();
    scroll->moved.Add(this, [this] { MoveTree(); });
}

void UIMailBox_Controller::GoTo(const Destination&) {
    // To enter the place is to have seen them all, which brings the red count to zero. The save is
    // marked only where a letter was still unseen.
    for (const MailBoxData::Mail& mail : MailBox().listMails)
        if (!std::exchange(mail->hasSeen, true)) DataManager::MarkChanged();
}

// The newest first. A letter that flies off stays until it is gone.
void UIMailBox_Controller::Refresh() {
    if (leaving) return;
    listMail.assign(MailBox().listMails.rbegin(), MailBox().listMails.rend());
    panelEmpty->SetActive(listMail.empty());
    first->GetObject().SetActive(!listMail.empty());
    buttonClaimAll->GetObject().SetActive(MailBox().CanClaimAll());
    giftCode->GetObject().SetActive(UIGiftCodeController::CanBeUsed());
    if (!listMail.empty()) Fill(*first, listMail.front());
    // The large letter takes one of them. The size is unsigned, so it is raised to 1 first: none
    // gives 0 others instead of a huge number, and five give 4.
    const size_t others = std::max<size_t>(listMail.size(), 1) - 1;
    // Later calls to rows->Refresh go without a function, so this one has to outlast the call: it
    // holds nothing but this and reads listMail as it is by then. Row 0 is mail 1, as mail 0 is in
    // the large letter.
    const auto fill = [this](Object& letter, size_t i) {
        Fill(letter.Get<UIMailBoxItem_Controller>(), listMail.at(i + 1));
    };
    rows->Count() == 0 ? rows->Show(others, fill) : rows->Refresh(others);
}

// Its boughs are alike: it is as tall as it needs to be.
void UIMailBox_Controller::MoveTree() {
    constexpr float bough = 241;
    const float scrolled = scroll->Scrolled().y;
    first->GetObject().Get<Box>().SetOffset(restOfFirst + Vec2(0, scrolled));
    // Only the remainder counts: 500 scrolled moves the tree by 18, as two boughs of 241 are left
    // out, and the leap back can't be seen. Pulled beyond the upper end it stays at rest, where
    // fmod would give a negative remainder.
    tree->SetOffset(restOfTree + Vec2(0, std::fmod(std::max(scrolled, 0.0f), bough)));
    tree->GetObject().Child(0).SetActive(scrolled > 1);  // the crown begins below it
}

void UIMailBox_Controller::Fill(UIMailBoxItem_Controller& letter, MailBoxData::Mail mail) {
    // Set and not Add, since the same letter is filled again and again and should answer once. The
    // mail is asked for at the time of the tap, so it is the one shown by then.
    letter.callbackOnClickMail.Set(this, [this, &letter] { OnClickMail(letter); });
    letter.callbackOnExpireMail.Set(this, [this, &letter] { OnExpireMail(letter.Mail()); });
    letter.StartShow(std::move(mail));
}

void UIMailBox_Controller::OnExpireMail(const MailBoxData::Mail& mail) {
    std::erase(MailBox().listMails, mail);
    DataManager::MarkChanged();
    // This is called from within the letter's own OnFrame, so the letters aren't filled anew on
    // the spot.
    RefreshSoon();
}

// ---- taking what is in them

void UIMailBox_Controller::OnClickMail(UIMailBoxItem_Controller& letter) {
    const MailBoxData::Mail mail = letter.Mail();
    // For a message this runs when its dialog is answered, and by then the place or the letter may
    // be gone. So both are held as Refs, and the mail by itself.
    const auto claim = [self = Ref(this), mail, letter = Ref(&letter)] {
        if (self) self->StartRoutine(self->ClaimMail(mail, letter));
    };
    if (mail->kind != MailDetail::MailType::Message) return claim();
    // Closing leaves the message on the tree; Delete, the cancel button, takes the same way as
    // claiming a gift.
    PopupManager::Instance().CreatePopupDialog({.title = UIMailBoxItem_Controller::SenderOf(*mail),
                                                .message = mail->message,
                                                .submit = Texts::Of("UI/Close"),
                                                .cancel = Texts::Of("Letters/Delete"),
                                                .onCancel = claim});
}

// What the letter says, where its sender does not tell already.
static std::string NewWordsOf(const MailDetail& mail) {
    // SenderOf falls back to these very words when a mail has neither a name nor a title. They
    // would then stand there twice.
    const std::string words = UIMailBoxItem_Controller::WordsOf(mail);
    return words == UIMailBoxItem_Controller::SenderOf(mail) ? "" : words;
}

// What was in it is the player's before anything moves, and is shown whatever becomes of this place.
Routine UIMailBox_Controller::ClaimMail(MailBoxData::Mail mail, Ref<UIMailBoxItem_Controller> letter) {
    using enum ClaimMailResult::Status;
    PopupManager& popups = PopupManager::Instance();
    const ClaimMailResult result = co_await MailBox().ClaimMail(mail);
    switch (result.status) {
        case Successful:
            break;
        case FullPetSot:
            co_return popups.CreatePopupMessage(Texts::Of("UI/Warning"), Texts::Of("Error/FullPetSlot"));
        case FullEquipmentSlot:
            co_return popups.CreatePopupMessage(Texts::Of("UI/Warning"),
                                                Texts::Of("Error/FullEquipmentSlot"));
        case FullEggSlot:
            co_return popups.CreateToast(Texts::Of("UI/FullEggSlot"));
        case Unknown:  // the player chooses first, or somebody else has taken it
            // Here the reward isn't given yet: its quantity is how much the player may place by
            // choice.
            if (!result.rewards.empty() && result.rewards[0].item)
                ChooseShip(mail, result.rewards[0].item->quantity);
            co_return RefreshSoon();
        default:
            co_return popups.CreateToast(Texts::Of("Letters/NotAvailable"));
    }
    AudioManager::PlaySound("collectReward");
    HandedOver by{.words = NewWordsOf(*mail)};
    // Asked before the letter flies off, so the gifts start from where it hung.
    if (letter) by.letter = letter->GetObject().Position();
    popups.StartRoutine(ShowRewards(result.rewards, std::move(by)));
    // While the claim was under way the letter may have been filled with another mail, and that
    // one must not fly off.
    if (letter && letter->Mail() == mail) {
        // The hold ends with these braces. Were it still there at the Refresh below, that would
        // return at once.
        const Hold flying = leaving.Take();
        co_await letter->FlyOff();
    }
    Refresh();
}

// The letter goes once the hearts are the player's.
void UIMailBox_Controller::ChooseShip(const MailBoxData::Mail& mail, int quantity) {
    // The callback needs nothing but the mail, so it works without this place. It tells whether
    // the letter was still there: erase gives 1 the first time and 0 after that.
    PopupManager::Instance().CreatePopupSelectSoulstone(
        {.reward = ItemID::RandomSoultone, .quantity = quantity},
        [mail] { return std::erase(MailBox().listMails, mail) > 0; });
}

Routine UIMailBox_Controller::ClaimAllMails() {
    using enum ClaimAllMailsResult::Status;
    const ClaimAllMailsResult result = co_await MailBox().ClaimAllMails();
    // Only an error of the server is shown; other failures end here without a word.
    if (result.status == ErrorFromServer) result.error.Show();
    if (result.status != Successful) co_return;
    AudioManager::PlaySound("collectReward");
    // The position of the large letter is read before TakeWing hides it.
    PopupManager::Instance().StartRoutine(
        ShowRewards(result.rewards, {.letter = first->GetObject().Position()}));
    co_await TakeWing();
    Refresh();
}

// One letter is enough for all that was in them; the others leave over the upper edge.
Routine UIMailBox_Controller::TakeWing() {
    const Hold flying = leaving.Take();
    std::vector<Routine> flights;
    const auto send = [&](UIMailBoxItem_Controller& letter) {
        // A mail that is still in the box wasn't claimed, so its letter stays. The others leave
        // one after another, with delays of 0, 0.05 and 0.1 seconds and so on.
        if (std::ranges::count(MailBox().listMails, letter.Mail()) == 0)
            flights.push_back(StartRoutine(letter.TakeWing(0.05f * static_cast<float>(flights.size()))));
    };
    // Refresh brings it back if there is a mail left to show.
    first->GetObject().SetActive(false);  // it flies to the table
    rows->GetObject().ForEachBelow<UIMailBoxItem_Controller>(send);
    // They are all in the air already, so waiting for one after the other takes no longer than the
    // last of them.
    for (const Routine& one : flights)
        if (one) co_await one;
}

}  // namespace game
