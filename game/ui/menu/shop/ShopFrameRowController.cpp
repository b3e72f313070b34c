/*
 * Shows one picture frame of the shop as a row whose buttons follow from the player's own entry
 * for it. Hiring and buying go through Ask, which looks at the wallet before any request is made,
 * while wearing goes straight to Await. Either way the answer ends in onStateChanged, which the
 * tab passes on until SetData draws the row anew.
 */
#include "game/ui/menu/shop/ShopFrameRowController.h"

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/player/progress/shop/FrameData.h"
#include "game/player/save/Wallet.h"
#include "game/shell/LoadingCanvas.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/menu/league/PlayerFace.h"
#include "game/ui/prompts/PromptForResourceController.h"
#include "game/ui/widgets/clocks/ClockTicker.h"

namespace game {

DESCRIBE(ShopFrameRowController) {
    AUTHORED(face, name, selectText, hireText, hire, buy, select, hirePrice, buyPrice, countdown);
}

// Takes for granted that the catalogue knows the id, as it does once SetData has stored one of its
// frames.
static const FrameItemInfo& Info(FrameId id) { return *FrameInfo::Instance().GetFrameInfoWithId(id); }

void ShopFrameRowController::OnCreated() {
    hire->tapped.Add(this, [this] { Ask(Info(id).hirePrice, FrameData::Hire); });
    buy->tapped.Add(this, [this] { Ask(Info(id).buyPrice, FrameData::Buy); });
    select->tapped.Add(this, &ShopFrameRowController::OnButtonEquipClicked);
    countdown->over.Add(this, [this] { onStateChanged(); });
}

void ShopFrameRowController::SetData(const FrameItemInfo& frame) {
    id = frame.id;
    FrameData& player = Frames();
    const FrameItemData* data = player.Find(id);
    // No entry counts as None, the same as a frame the player never had.
    const FrameAvailableState state = data ? data->availableState : FrameAvailableState::None;
    const bool isHired = state == FrameAvailableState::Hired;
    face->ShowOwn(frame);
    name->SetTerm(frame.nameTerm.text);
    constexpr int day = 24 * 60 * 60;
    // hireDuration is in seconds: 259200 / 86400 shows 3 days.
    hireText->SetText(Texts::Fill(
        "Shop/Hire", Texts::Fill("UI/HireDurationFormat", FrameInfo::Instance().hireDuration / day)));
    hirePrice->Load(frame.hirePrice);
    buyPrice->Load(frame.buyPrice);
    hire->GetObject().SetActive(state == FrameAvailableState::None);
    // A hired frame keeps its buy button only while it is enabled.
    buy->GetObject().SetActive(state == FrameAvailableState::None || (isHired && frame.enabled));
    select->GetObject().SetActive(state != FrameAvailableState::None);
    selectText->SetTerm(player.selectedFrame == id ? "Shop/Worn" : "Shop/Wear");
    countdown->GetObject().SetActive(isHired);
    // data can't be null here, since isHired needs an entry.
    if (isHired) countdown->CountTo(data->expiredDate);
}

void ShopFrameRowController::Ask(const PriceInfo& price, Request<bool> (*get)(FrameId)) {
    if (!CanBuyWithPrice(price)) return AskForMore(price);
    Await(get(id));
}

void ShopFrameRowController::OnButtonEquipClicked() {
    const bool isWorn = Frames().selectedFrame == id;
    // Tapping the frame that is worn takes it off, by asking for None.
    Await(FrameData::Wear(isWorn ? FrameId::None : id));
}

void ShopFrameRowController::Await(Request<bool> answer) {
    // The callback owns the hold on the loading canvas. Whatever the bool says, the rows are
    // refreshed.
    answer.Then(this, [this, busy = LoadingCanvas::Show()](bool) { onStateChanged(); });
}

}  // namespace game
