// What makes a ship better, as the player asks for it in the harbour: each operation says what became of it.

#include "engine/base/Texts.h"
#include "game/catalogue/Terms.h"
#include "game/core/AudioManager.h"
#include "game/core/LogEvent.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/services/TokenAdjust.h"
#include "game/shell/ScreenOverlayCanvasManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/ships/UIMountDetail_Controller.h"
#include "game/ui/menu/ships/growth/UIMountDetailQuickSummon_Controller.h"
#include "game/ui/menu/ships/growth/UIMountDetailStatusSkillListController.h"
#include "game/ui/menu/ships/harbour/UIMountDetailMain_Controller.h"
#include "game/ui/menu/ships/harbour/UIMountDetailStatusStatsController.h"
#include "game/ui/prompts/PromptForResourceController.h"
#include "game/ui/prompts/PromptForShipPartController.h"

namespace game {

// Adds the ship's type and the player's level to whatever the caller reports. The list is taken by
// value, so it can be extended here and then moved on.
static void Tell(const char* event, const MountDetail& ship, platform::Analytics::Parameters more) {
    more.push_back({"tamblet_type", NameOf(ship.mountType)});
    more.push_back({"player_lv", Player().level});
    LogEvent(event, std::move(more));
}

static void Toast(const char* term) { PopupManager::Instance().CreateToast(Texts::Of(term)); }

// ---- levels

bool UIMountDetail_Controller::Feed() {
    // On a ship at its highest level the feed button leads to the offer of a star, and the false
    // tells the stats panel that nothing grew.
    MountDetail& ship = *mountDetail;
    if (ship.IsMaxLevel()) {
        OfferStar();
        return false;
    }
    // Both are read before the feed, which changes the level: the stats panel needs the old one to
    // show the step.
    const int levelBefore = ship.level, price = ship.GoldNeedToUpLevel();
    // Too little gold is caught here, because this shortage has a prompt of its own. A refusal by
    // Feed further down ends without a word.
    if (!CanBuyWithPrice(Gold(price))) {
        PromptForBuyGold(price);
        return false;
    }
    if (ship.Feed(ship.ExpLimit()).status != FeedMountResult::Status::Successful) return false;
    AudioManager::PlaySound("sfxMountLevelUp");
    head->StartPlayUpgradeEffect();
    stats->Feed(levelBefore);
    // The level is read again after the feed, so going from 7 to 8 is reported as 8, here and in
    // the tracking name below.
    Tell("tamblet_level_up", ship, {{"level", ship.level}});
    TokenAdjust::Current().Track("tamblet_level_up_" + std::to_string(ship.level));
    return true;
}

// A ship that can't grow any further needs another star first.
void UIMountDetail_Controller::OfferStar() {
    // With all stars reached there is nothing left to offer, so a toast has to do.
    if (mountDetail->levelEvolution >= MountData::levelEvolutionMax)
        return Toast("MountPetDetail/TambletReachedMaxEvolution");
    // The dialog can outlast this screen. Its handler therefore keeps a Ref and tests it before it
    // opens the star view.
    PopupManager::Instance().CreatePopupDialog({.title = Texts::Of("UI/Notice"),
                                                .message = Texts::Of("UI/LevelCapPopUp"),
                                                .onSubmit = [self = Ref(this)] {
                                                    if (self) self->ShowEvolutionController();
                                                }});
}

// ---- stars

void UIMountDetail_Controller::OnClickButtonEvolve() {
    // The button also serves a ship that was not summoned yet; then it stands for the summoning,
    // with the checks made there.
    if (!mountDetail->hasSummoned) return OnClickButtonSummon();
    if (mountDetail->levelEvolution >= MountData::levelEvolutionMax)
        return Toast("MountPetDetail/TambletReachedMaxEvolution");
    ShowEvolutionController();
}

Routine UIMountDetail_Controller::Evolve() {
    using Status = EvolveMountResult::Status;
    // A share of its own: the player may turn to another ship during the wait, and the result, the
    // prompts and the report belong to the one that was asked for.
    const std::shared_ptr<MountDetail> ship = mountDetail;
    // Both holds are locals of the routine, so they last through the waits and end with it,
    // whichever exit it takes.
    const Hold transition = ScreenOverlayCanvasManager::Raise();
    const Hold looks = head->KeepLooks();
    // Noted before the request, for the prompts that follow a refusal.
    const int gold = ship->GoldNeedToEvolve(), hearts = ship->NumSoulStoneNeedToEvolve();
    const EvolveMountResult result = co_await ship->Evolve();
    switch (result.status) {
        case Status::Successful:
            break;
        // Asks for what is missing after the ship's own parts and the generic ones: with 50
        // needed, 20 of its own and 10 generic, that is 20.
        case Status::NotEnoughSoulStone:
            co_return PromptForShipPart(*ship, hearts - ship->soulStone - Player().genericShipPart);
        case Status::NotEnoughGold:
        case Status::NotEnoughDiamond:
            // This prompt gets the whole price, not the difference as the one for parts does.
            co_return PromptForBuyGold(gold);
        default:
            co_return result.error.Show();
    }
    // Back to the quay first, since the star view was open when this was submitted. Refresh waits
    // until the show is over, so the panels don't give the new star away before it.
    LeaveViews();
    co_await head->StartEvolve();
    Tell("tamblet_evolve", *ship, {{"star", ship->levelEvolution}});
    Refresh();
}

// ---- the first flight

void UIMountDetail_Controller::OnClickButtonSummon() {
    const MountDetail& ship = *mountDetail;
    // The check decides before anything is started: success begins the routine, a shortage leads
    // to the place where it can be mended, and other results get a toast.
    switch (ship.CheckSummon()) {
        case SummonMountResult::Status::Successful:
            // While another routine runs, the tap is dropped rather than queued.
            if (!acting) acting = StartRoutine(Summon());
            return;
        case SummonMountResult::Status::NotEnoughGold:
            return PromptForBuyGold(ship.GoldNeedToSummon());
        case SummonMountResult::Status::NotEnoughSoulStone:
            return OfferSummon();
        default:
            return Toast("MountPetDetail/Can't summon Tamblet");
    }
}

Routine UIMountDetail_Controller::Summon() {
    const std::shared_ptr<MountDetail> ship = mountDetail;
    const Hold transition = ScreenOverlayCanvasManager::Raise();
    const Hold looks = head->KeepLooks();
    const SummonMountResult result = co_await ship->Summon();
    // CheckSummon has agreed by now, but the request itself can still be refused; then its own
    // error is shown and nothing is reported.
    if (result.status != SummonMountResult::Status::Successful) co_return result.error.Show();
    Tell("tamblet_summon", *ship, {{"summon_type", 0}});
    co_await head->StartEvolve(true);
    Refresh();
}

// With too few hearts: where there are more, or the ship itself where it is sold.
void UIMountDetail_Controller::OfferSummon() {
    const MountDetail& ship = *mountDetail;
    // A ship that is not sold can be had for parts alone, so the prompt names the missing ones: 80
    // needed and 30 there make 50.
    if (!UIMountDetailQuickSummon_Controller::IsSold(ship))
        return PromptForShipPart(ship, ship.NumSoulStonesNeedToSummon() - ship.soulStone);
    PopupManager::Instance().Open<UIMountDetailQuickSummon_Controller>("ui/menu/ships/quick-summon",
                                                                       mountDetail);
}

// The shop may deliver long after the offer was closed.
void UIMountDetail_Controller::Welcome(const std::string& product) {
    // Called for each purchase the shop reports, whatever it was. It may come before a ship is
    // shown, and products other than that of the ship in view are passed over.
    if (!mountDetail || UIMountDetailQuickSummon_Controller::ProductOf(*mountDetail) != product) return;
    // The arrival is played when nothing else is acting, the ship already counts as summoned and
    // the player is looking at the quay with nothing above it. Otherwise the panels are just
    // brought up to date.
    if (!acting && mountDetail->hasSummoned && IsAtQuay() && Uppermost() == this)
        acting = StartRoutine(Arrive());
    else
        RefreshSoon();
}

// It was given to the player, who has not seen it yet.
Routine UIMountDetail_Controller::Arrive() {
    co_await NextFrame();  // the harbour may have been opened for it
    const Hold transition = ScreenOverlayCanvasManager::Raise();
    const Hold looks = head->KeepLooks();
    // Nothing is requested here, unlike in Summon: the ship is already the player's, and only the
    // show and the refresh remain.
    co_await head->StartEvolve(true);
    Refresh();
}

// ---- skills

template <class Skill>
Routine UIMountDetail_Controller::UpgradeSkill(Skill skill) {
    using Status = UpgradeSkillMountResult::Status;
    // The skill came in as a copy, because the routine goes on after the tap handler that had it
    // by reference has returned.
    const std::shared_ptr<MountDetail> ship = mountDetail;
    const UpgradeSkillMountResult result = co_await ship->UpgradeSkill(skill);
    switch (result.status) {
        case Status::Successful:
            break;
        case Status::NotEnoughGold:
            // The copy still has the level from before the upgrade, which is the one the price of
            // the refused step is looked up by.
            co_return PromptForBuyGold(MountData::GoldNeedToUpgradeSkill(skill.level));
        case Status::NotEnoughSoulStone:
            // Names the difference to the ship's own parts: if the step needs 30 and the ship has
            // 12, it asks for 18.
            co_return PromptForShipPart(
                *ship, MountData::SoulStoneNeedToUpgradeSkill(skill.level) - ship->soulStone);
        default:
            co_return result.error.Show();
    }
    AudioManager::PlaySound("sfxSkillUpgrade");
    skills->StartPlayUpgradeEffect();
    Refresh();
    // The new level comes from the result, since the copy of the skill still holds the old one.
    Tell("tamblet_skill_up", *ship, {{"level", result.newLevel}, {"skill_id", NameOf(skill.myType)}});
    // The handler tests acting, which stays set as long as this routine runs, so the pause itself
    // keeps further upgrades out.
    co_await Seconds(0.4);  // until it has been seen, a second tap is none
}
// The body of the template is in this file while the taps that start it are wired in another, so
// both kinds of skill must be instantiated here or the program would not link.
template Routine UIMountDetail_Controller::UpgradeSkill(ActiveSkillDetail);
template Routine UIMountDetail_Controller::UpgradeSkill(PassiveSkillDetail);

}  // namespace game
