/*
 * Connects the nests on the screen with the egg slots in the save, child i standing for slot i. A
 * tap opens the detail window; its choice leads to Hatch, Open or Remove, directly or after a
 * question about price or removal. These run through Begin, one at a time, wait for the result of
 * the operation on the save, and on success call Changed before they close the popup. Changed
 * redraws the nests and tells the listeners of onChanged. SetEggsData also runs when the component
 * is enabled and when the balance changes.
 */
#include "game/ui/menu/eggs/EggSlots.h"

#include <algorithm>

#include "engine/ui/Box.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/progress/AchievementInfomation.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/LogEvent.h"
#include "game/player/progress/missions/AchievementData.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/services/CountAdjustStorage.h"
#include "game/player/services/TokenAdjust.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/EggController.h"
#include "game/ui/menu/eggs/EggDetailController.h"
#include "game/ui/menu/eggs/EggRemoveController.h"
#include "game/ui/menu/eggs/PanelEggOpener.h"
#include "game/ui/popups/ShowRewards.h"
#include "game/ui/prompts/AgreesToPay.h"
#include "game/ui/prompts/PromptForResourceController.h"

namespace game {

DESCRIBE(EggSlots) {}

// What the player could know beforehand needs no words.
static bool IsDone(const EggResult& result) {
    // Other failures end in silence; the callers then return early and leave their popup as it is.
    if (result.status == EggResult::Status::ErrorFromServer) result.error.Show();
    return result.status == EggResult::Status::Successful;
}

void EggSlots::OnCreated() {
    EventSystemServiceStatic::AddListener(this, GameEvent::OnBalanceChanged, &EggSlots::SetEggsData);
    for (int i = 0; i < static_cast<int>(GetObject().ChildCount()); ++i) {
        auto& nest = GetObject().Child(static_cast<size_t>(i)).Get<EggController>();
        nest.onClick = [this, i](EggController&) { ShowDetail(i); };
        nest.onClickOpen = [this, i](const EggSlotData&) { OpenHatched(i); };
        nest.onFinishCountdown = [this](EggController&) { Changed(); };
        nests.emplace_back(&nest);
    }
}

void EggSlots::OnEnabled() { SetEggsData(); }

void EggSlots::SetEggsData() {
    // This goes first, so that the nests are handed statuses that fit the present time.
    Nests().RecalculateHatchTime();
    for (size_t i = 0; i < nests.size(); ++i) nests[i]->SetData(Nests().Nest(static_cast<int>(i)));
    PointAtFirstEgg();
}

static bool HasKeptOneWarm() {
    // Progress in a single hatching achievement is proof enough, so an experienced player with
    // nothing but new eggs gets no pointer.
    return std::ranges::any_of(Achievements().achievements, [](const WSAchievementDetail& achievement) {
        const AchievementInfomation* info = achievement.GetAchievementInfo();
        return info && info->type == AchievementValueType::HatchEgg && achievement.currentValue > 0;
    });
}

// Whoever has never kept one warm doesn't know that it wants to be touched.
void EggSlots::PointAtFirstEgg() {
    const auto is = [](EggStatus status) {
        return [status](const Ref<EggController>& nest) { return nest->Data().status == status; };
    };
    const bool knows = HasKeptOneWarm() || std::ranges::any_of(nests, is(EggStatus::Hatching)) ||
                       std::ranges::any_of(nests, is(EggStatus::Hatched));
    // For a player who knows, first is the end, which equals no nest, so the loop takes each
    // pointer away. Otherwise new eggs in nests 1 and 2 leave the pointer on 1 alone.
    const auto first = knows ? nests.end() : std::ranges::find_if(nests, is(EggStatus::NewEgg));
    for (auto nest = nests.begin(); nest != nests.end(); ++nest) (*nest)->PointAt(nest == first);
}

void EggSlots::Changed() {
    SetEggsData();
    onChanged();
}

// ---- popups about an egg

void EggSlots::ShowDetail(int nest) {
    auto& detail = PopupManager::Instance().Open<EggDetailController>(
        "ui/menu/eggs/detail", Nests().Nest(nest),
        nests.at(static_cast<size_t>(nest))->GetObject().Get<Box>());
    popup = &detail;
    detail.onChosen = [this, nest](EggDetailController::Choice choice) {
        switch (choice) {
            case EggDetailController::Choice::Hatch:
                return Begin(Hatch(nest));
            case EggDetailController::Choice::InstantHatch:
                return Begin(Open(nest, &EggStoreData::OpenWithPerk));
            case EggDetailController::Choice::Open:
                return OpenHatched(nest);
            case EggDetailController::Choice::OpenNow:
                return OpenNow(nest);
            case EggDetailController::Choice::Remove:
                return AskForRemoval(nest);
        }
    };
}

// Who keeps the egg is shown it again.
void EggSlots::AskForRemoval(int nest) {
    // popup is the detail window here, as its Remove choice leads to this place. It has to close
    // before popup is given to the question.
    popup->Close();
    const EggSlotData& egg = Nests().Nest(nest);
    auto& question = PopupManager::Instance().Open<EggRemoveController>(
        "ui/menu/eggs/remove", egg, [self = Ref(this), nest, kind = egg.egg](EggRemoveType type) {
            // The answer may come late, from a video: by then these nests may be gone, or the slot
            // may hold another kind of egg, which must not be removed instead. The kind is copied
            // because the slot itself changes.
            if (self && Nests().Nest(nest).egg == kind) self->Begin(self->Remove(nest, type));
        });
    popup = &question;
    question.onClose = [self = Ref(this), nest] {
        // After a removal the nest is already Empty when Remove closes the question, so the detail
        // window stays away.
        if (self && Nests().Nest(nest).status != EggStatus::Empty) self->ShowDetail(nest);
    };
}

void EggSlots::Begin(Routine routine) {
    // While one routine is at work a further one is dropped, not queued, so a double tap doesn't
    // start the same thing twice.
    if (!doing) doing = StartRoutine(std::move(routine));
}

// ---- what can be done with an egg

Routine EggSlots::Hatch(int nest) {
    const Hold busy = LoadingCanvas::Show();
    const EggResult hatching = co_await Nests().Hatch(nest);
    if (!IsDone(hatching)) co_return;
    LogEvent("egg_hatching_start", {{"egg_type", NameOf(Nests().Nest(nest).egg)}});
    Changed();
    if (popup) popup->Close();
}

void EggSlots::OpenHatched(int nest) {
    Nests().RecalculateHatchTime();
    // A nest that isn't ripe after the recalculation is merely drawn anew.
    if (Nests().Nest(nest).status != EggStatus::Hatched) return SetEggsData();
    Begin(Open(nest, &EggStoreData::Open));
}

// The button stands where an egg was kept warm for nothing a moment ago.
void EggSlots::OpenNow(int nest) {
    const int price = Nests().PriceOfEgg(nest);
    if (!CanBuyWithPrice(Diamonds(price))) return AskForMore(Diamonds(price));
    AgreesToPay(Diamonds(price)).Then(this, [this, nest, price](bool agrees) {
        // The price is asked again, as time goes on during the question. Someone who agreed to 10
        // gets the egg at 9, but at 12 nothing happens.
        if (agrees && Nests().PriceOfEgg(nest) <= price) Begin(Open(nest, &EggStoreData::OpenNow));
    });
}

Routine EggSlots::Open(int nest, OpenOperation open) {
    // Read before the request, as the nest may not hold this egg afterwards, while the log still
    // needs its kind.
    const ItemID egg = Nests().Nest(nest).egg;
    const ItemInfo* info = DOListItem::GetItemInfo(egg);
    const Hold shaking = PanelEggOpener::Show(info ? info->icon : nullptr);
    const EggResult opened = co_await (Nests().*open)(nest);
    if (!IsDone(opened)) co_return;

    const std::string kind = NameOf(egg);
    if (open == &EggStoreData::OpenWithPerk)
        LogEvent("instant_hatch", {{"player_lv", Player().level}, {"egg_type", kind}});
    if (opened.price == 0)  // those that were waited for
        TokenAdjust::Current().Track(
            "egg_hatching_complete_" +
            std::to_string(CountAdjustStorage::Current().Count(&CountAdjustEventData::countEggHatching)));
    LogEvent("egg_hatching_complete", {{"egg_type", kind}, {"price", opened.price}});
    Changed();
    // popup can be empty here: a hatched egg is also opened straight from its nest.
    if (popup) popup->Close();
    co_await PanelEggOpener::Open();
    co_await ShowRewards(opened.rewards, {.isHatched = true});
}

Routine EggSlots::Remove(int nest, EggRemoveType type) {
    const Hold busy = LoadingCanvas::Show();
    const EggResult removed = co_await Nests().Remove(nest, type);
    if (!IsDone(removed)) co_return;
    const bool isForVideo = type == EggRemoveType::Video;
    LogEvent("remove_egg", {{"pay_type", isForVideo ? "ads" : "diamond"}});
    Changed();
    if (popup) popup->Close();
}

}  // namespace game
