/*
 * Shows one mail as a letter and counts down the time it has left. StartShow takes the mail and
 * may be called again with the same one, which renews the texts but doesn't repeat the arrival.
 * Colour, sign and words come from a table by the kind of mail, while the sender and the picture
 * of the gift are worked out from the mail itself. The letter claims and removes nothing: a tap
 * and the end of its time are told through two callbacks, and their owner acts on them.
 */
#include "game/ui/menu/gifts/UIMailBoxItem_Controller.h"

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/motion/Animator.h"
#include "engine/net/Photos.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/rewards/CountOf.h"
#include "game/core/Names.h"
#include "game/player/progress/shop/offers/StorePackages.h"

namespace game {

DESCRIBE(UIMailBoxItem_Controller) {
    AUTHORED(lining, seal, sign, gift, textUserName, textTime, quantity, tag, accept, anim);
}

void UIMailBoxItem_Controller::OnCreated() {
    accept->tapped.Add(this, [this] { callbackOnClickMail(); });
}

// ---- who sent it, and why

namespace {

// The colour is a suffix to picture names: "@wood" gives "post/letter-back@wood", and an empty one
// the name without a suffix. The words and the title are keys for Texts, not texts.
struct Kind {
    const char *colour, *sign, *words;
    const char* title = nullptr;  // shorter; none: the words
};

Kind KindOf(MailDetail::MailType kind) {
    using enum MailDetail::MailType;
    switch (kind) {
        case Event:
            return {"@wood", "icons/gift", "Letters/Event"};
        case Error:
            return {"@water", "icons/mail", "Letters/Admin"};
        case Vip:
            return {"@plum", "equipment/crown", "Letters/Vip"};
        case SpecialPack:
            return {"@wood", "icons/shop", "UI/MailPerson"};
        case LeaderBoard:
            return {"@gold", "icons/trophy", "Letters/Leaderboard"};
        case SocialPoint:
            return {"@water", "icons/paw", "Letters/Friend"};
        case League:
            return {"@gold", "icons/trophy", "Letters/League"};
        case DailyLogin:
            return {"@wood", "icons/gift", "Letters/DailyLogin"};
        case SeasonPassReward:
            return {"", "icons/pass", "Letters/Season"};
        case PremiumCardRewards:
            return {"@plum", "equipment/crown", "UI/PremiumCardMail", "Home/PremiumCards"};
        case SuperPremiumCardRewards:
            return {"@plum", "equipment/crown", "UI/SuperPremiumCardMail", "Home/PremiumCards"};
        // Kinds without a case of their own end here, Message among them.
        default:
            return {"@water", "icons/mail", "UI/MailPerson"};
    }
}

// The first thing found decides: item, then equipment, then pet. If the catalogue doesn't know it
// the result is null, without a look at the next, and StartShow falls back to the common gift
// icon.
const Picture* PictureOf(const WSRewardData& reward) {
    const auto iconOf = [](ItemID id) {
        const ItemInfo* item = DOListItem::GetItemInfo(id);
        return item ? item->icon : nullptr;
    };
    if (reward.item) return iconOf(reward.item->infoId);
    if (reward.equipment) return iconOf(reward.equipment->infoId);
    const IPetInfo* pet = reward.pet ? DOListPet::GetPetInfo(reward.pet->petType) : nullptr;
    const ModelInfo* model = pet ? pet->Model(reward.pet->levelEvolution) : nullptr;
    return model ? model->Icon() : nullptr;
}

}  // namespace

std::string UIMailBoxItem_Controller::WordsOf(const MailDetail& mail) {
    if (mail.kind == MailDetail::MailType::Message) return mail.message;
    const ItemID item = mail.reward && mail.reward->item ? mail.reward->item->infoId : ItemID::none;
    // A package is described by what it is, before the kind of mail is asked.
    if (IsItemWithin(item, ItemID::IAP_PACKAGE_DAILY_OFFER_1, ItemID{20040}))
        return GetDescriptionIAPPackage(item);
    const std::string words = Texts::Fill(KindOf(mail.kind).words, mail.friendName);
    const bool isOfEvent = mail.kind == MailDetail::MailType::Event && !mail.eventName.empty();
    // An event named "Spring" adds " - Spring" to the words of its kind.
    return isOfEvent ? words + " - " + mail.eventName : words;
}

// What the game itself sends says what it is about.
std::string UIMailBoxItem_Controller::SenderOf(const MailDetail& mail) {
    constexpr std::string_view localize = "localize:";
    // The mark is looked for anywhere in the name, and what stands before it is dropped:
    // "localize:Foo" shows the text of "Foo".
    if (const size_t at = mail.name.find(localize); at != std::string::npos)
        return Texts::Of(mail.name.substr(at + localize.size()));
    const std::string known = "Letters/" + mail.name;
    if (mail.kind == MailDetail::MailType::Event && Texts::Has(known)) return Texts::Of(known);
    // A name of its own goes before the title. The game's own name says nothing, so it counts like
    // an empty one.
    if (!mail.name.empty() && mail.name != appName) return mail.name;
    const char* title = KindOf(mail.kind).title;
    return title ? Texts::Of(title) : WordsOf(mail);
}

// ---- what can be seen

void UIMailBoxItem_Controller::StartShow(MailBoxData::Mail mail) {
    // Compared before the member is overwritten. Lists fill the same letter again on a refresh,
    // and then it must neither play its arrival nor ask for the photo once more.
    const bool isAnother = mailDetail != mail;
    mailDetail = std::move(mail);
    const Kind kind = KindOf(mailDetail->kind);
    lining->Show(std::string("post/letter-back") + kind.colour);
    seal->Show(std::string("post/seal") + kind.colour);
    textUserName->SetText(SenderOf(*mailDetail));
    const auto& reward = mailDetail->reward;
    // A message shows the scroll and no count, even if a reward is attached.
    const bool hasGift = reward && mailDetail->kind != MailDetail::MailType::Message;
    const Picture* picture = hasGift ? PictureOf(*reward) : nullptr;
    gift->Show(picture ? picture : Pictures::Get().Find(hasGift ? "icons/gift" : "icons/scroll"));
    const int count = hasGift ? CountOf(*reward) : 0;
    // The tag appears from two on; a single thing needs no number.
    tag->SetActive(count > 1);
    quantity->SetText(Format("{0:N0}", count));
    if (isAnother) {
        anim->Play("Come");
        // The sign of the kind stands there until the photo has come, and stays if there is none.
        sign->Show(kind.sign);
        Photos::Current().Ask(this, mailDetail->avatar, [this](const Picture* photo) {
            if (photo) sign->Show(photo);
        });
    }
    ShowTime();
}

void UIMailBoxItem_Controller::ShowTime() {
    // Time that has run below zero is shown as zero.
    const TimeSpan left = TimeSpan::Seconds(std::max(mailDetail->timeLeft, 0));
    const std::string days = Texts::Fill("UI/HireDurationFormat", "");
    // 90000 seconds are a day and an hour, so the days are followed by 01:00; 86399 seconds are
    // shown as 23:59:59.
    textTime->SetText(left >= TimeSpan::Days(1) ? Format("{0:d}{1} {2:hh':'mm}", left, days, left)
                                                : Format("{0:hh':'mm':'ss}", left));
}

void UIMailBoxItem_Controller::OnFrame() {
    untilNextSecond -= FrameTime::realFrame;
    if (untilNextSecond > 0 || !mailDetail) return;
    // One is added instead of starting anew, so the part of a frame beyond the second isn't lost:
    // 0.1 left and a frame of 0.3 give -0.2, and the next second is due in 0.8.
    untilNextSecond += 1;
    --mailDetail->timeLeft;
    ShowTime();
    // Comes last, since the owner takes the mail out of its list in answer.
    if (mailDetail->timeLeft <= 0) callbackOnExpireMail();
}

Routine UIMailBoxItem_Controller::FlyOff() {
    anim->Play("FlyOff");
    // Ends with the animation, so whoever awaits it can fill the letter anew without cutting the
    // flight short.
    co_await anim->Played("FlyOff");
}

Routine UIMailBoxItem_Controller::TakeWing(float delay) {
    if (delay > 0) co_await Seconds(delay);
    anim->Play("TakeWing");
    co_await anim->Played("TakeWing");
}

}  // namespace game
