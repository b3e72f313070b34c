/*
 * Fills a window about one egg from its slot in the save and passes the player's choice to whoever
 * set onChosen. Init keeps a pointer to the slot, places the window over the nest and calls
 * Refresh, which picks buttons, time, price and hint by the egg's status. For a warm egg Refresh
 * also starts CountDown, and that calls Refresh again at zero, so the window moves on to the
 * hatched state by itself.
 */
#include "game/ui/menu/eggs/EggDetailController.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/core/TimeInWords.h"
#include "game/player/progress/Features.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/ui/menu/buying/ShopBuyButton.h"
#include "game/ui/menu/eggs/ButtonInstantHatchController.h"
#include "game/ui/widgets/clocks/ClockController.h"

namespace game {

DESCRIBE(EggDetailController) {
    AUTHORED(imgEgg, txtName, txtDescription, textTime, textHint, clock, eggPointer, time, buttonHatch,
             buttonOpen, buttonRemove, buttonOpenNow, buttonInstantHatch);
}

void EggDetailController::OnCreated() {
    const auto offer = [this](Button& button, Choice choice) {
        button.tapped.Add(this, [this, choice] { Choose(choice); });
    };
    offer(*buttonHatch, Choice::Hatch);
    offer(*buttonOpen, Choice::Open);
    offer(*buttonRemove, Choice::Remove);
    offer(buttonInstantHatch->GetObject().Get<Button>(), Choice::InstantHatch);
    buttonOpenNow->onBuy.Add(this, [this](const PriceInfo&) { Choose(Choice::OpenNow); });
}

void EggDetailController::Init(const EggSlotData& egg, const Box& nest) {
    data = &egg;
    PointAt(nest);
    Refresh();
}

void EggDetailController::OnReturned() {
    IPopupController::OnReturned();
    onChosen = {};
}

void EggDetailController::Choose(Choice choice) {
    if (IsClosing()) return;
    // Called through a copy, since the listener may close this window, and OnReturned empties
    // onChosen.
    if (const auto told = onChosen) told(choice);
}

// Right above it, wherever the screen has its nests.
void EggDetailController::PointAt(const Box& nest) {
    // The area is measured in this window's own space, so its top can serve directly for the
    // panel's offset. The panel keeps 0 across; just the pointer follows the nest, and a nest
    // centred at 300 gets it at 246.
    const Rect place = nest.AreaIn(GetObject());
    constexpr float gap = 44;
    constexpr float furthest = 246;  // there the window's corners begin to be round
    panel->Get<Box>().SetOffset({0, place.max.y + gap});
    auto& pointer = eggPointer->Get<Box>();
    pointer.SetOffset({std::clamp(place.Centre().x, -furthest, furthest), pointer.Offset().y});
}

int EggDetailController::SecondsLeft() const {
    // A new egg has no running time yet, so its full hatchTime counts; without a catalogue entry
    // that is 0.
    if (data->status != EggStatus::NewEgg) return data->SecondsLeft();
    const ItemInfo* info = DOListItem::GetItemInfo(data->egg);
    return info ? info->hatchTime : 0;
}

void EggDetailController::Refresh() {
    // A countdown for the state shown before must not go on writing into the labels.
    StopRoutines();
    const ItemInfo* info = DOListItem::GetItemInfo(data->egg);
    imgEgg->Show(info ? info->icon : nullptr);
    txtName->SetText(info ? info->MyName() : "");
    txtDescription->SetText(info ? info->Description() : "");

    const bool isNew = data->status == EggStatus::NewEgg, isWarm = data->status == EggStatus::Hatching;
    const bool mayHatch = isNew && Nests().CanHatchEgg();
    buttonHatch->GetObject().SetActive(mayHatch);
    buttonOpen->GetObject().SetActive(data->status == EggStatus::Hatched);
    // A new egg that finds no room to hatch can still be opened for diamonds, as can a warm one.
    buttonOpenNow->GetObject().SetActive(isWarm || (isNew && !mayHatch));
    time->SetActive(isNew || isWarm);
    isNew || isWarm ? buttonInstantHatch->RefreshUI() : buttonInstantHatch->Hide();

    textTime->SetText(SpanInWords(TimeSpan::Seconds(SecondsLeft())));
    ShowPrice();
    ShowHint(isNew && !mayHatch);
    if (isWarm) StartRoutine(CountDown());
}

// Only one egg is warm at a time, unless the player is somebody special.
void EggDetailController::ShowHint(bool isFull) {
    const int vip = Vip().Level();
    const int better =
        VipInfo::Instance().FindNextVipLevelInfoWithMore(&VipLevelInfo::hatchEggSlotBonus, vip);
    std::string hint = isFull ? Texts::Of("UI/AnotherEggHatches") : "";
    if (isFull && better > 0 && Features::IsOpen(Feature::Vip))
        hint += "\n" + Texts::Fill("Vip/VipBenefitEggScreen", better);
    textHint->GetObject().SetActive(isFull);
    textHint->SetText(hint);
}

void EggDetailController::ShowPrice() {
    buttonOpenNow->Load(Diamonds(EggStoreData::PriceToOpenNow(SecondsLeft())));
}

Routine EggDetailController::CountDown() {
    while (true) {
        const int left = data->SecondsLeft();
        // 3725 seconds read 01:02:05. The price is renewed along with them, because it depends on
        // the same seconds left.
        textTime->SetText(Format("{0:00}:{1:00}:{2:00}", left / 3600, left / 60 % 60, left % 60));
        ShowPrice();
        if (left < 1) break;
        co_await RealSeconds(1);
        clock->Tick();
    }
    co_await NextFrame();  // in its very last moment an egg is still warm, and this begins anew
    // This comes first because Refresh goes by the status: if that were still Hatching, it would
    // start another countdown.
    Nests().RecalculateHatchTime();
    Refresh();
}

}  // namespace game
