/*
 * Sells an egg or a trunk of an event and shows what may be inside. The base class lays out the
 * cells, runs the purchase and keeps the button and counter up to date; the two classes at the end
 * supply the count, the purchase, the chances and the contents from their own event record.
 * InitData has to run before anything else here that reads the event, as it stores it. Each
 * purchase ends in Refresh, whatever came of it.
 */
#include "game/ui/menu/events/EggSaleDetail.h"

#include "engine/base/Texts.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/EquipmentInfo.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/rewards/RewardCellController.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/menu/events/EventWords.h"
#include "game/ui/menu/shop/PopupChances.h"
#include "game/ui/menu/shop/eggs/OpenEggs.h"
#include "game/ui/prompts/PromptForResourceController.h"

namespace game {

DESCRIBE(EggSaleDetail) { AUTHORED(egg, buy, info, price, bought, sold, eggInBasket, cells); }

void EggSaleDetail::OnCreated() {
    EventDetailController::OnCreated();
    buy->tapped.Add(this, [this] { OnButtonBuyEgg(); });
    // The chances are worked out at the tap, from the event as it is then.
    info->tapped.Add(this, [this] {
        PopupChances::Show(NameOfEvent(*eventData), DescriptionOfEvent(*eventData), Chances());
    });
}

void EggSaleDetail::InitData(std::shared_ptr<IEventData> event) {
    EventDetailController::InitData(std::move(event));
    eggInBasket->Show(DOListItem::GetItemInfo(egg)->icon);
    price->Load(EventTrades::PriceOfEgg(*eventData));
    ArrangeCells();
    Refresh();
}

// Up to three side by side, and larger; four in two pairs, more below the first three.
void EggSaleDetail::ArrangeCells() {
    // Never more than the template has cells for; contents beyond that are not shown.
    const size_t count = std::min(CountInside(), cells->ChildCount());
    // With five, three go above and two below: scale 1, pitch 142, so x is -142, 0 and 142 above,
    // and -71 and 71 below at y -118. With three there is one row: scale 1.35, pitch 191.7, all at
    // y -30.
    const size_t above = count == 4 ? 2 : std::min<size_t>(count, 3);
    const float scale = count > above ? 1 : 1.35f, pitch = 142 * scale, first = count > above ? 0 : -30;
    constexpr float down = 118;
    for (size_t i = 0; i < cells->ChildCount(); ++i) {
        Object& cell = cells->Child(i);
        cell.SetActive(i < count);
        if (i >= count) continue;
        const bool isAbove = i < above;
        const size_t place = isAbove ? i : i - above, inRow = isAbove ? above : count - above;
        // Centres the row on zero: places run from minus half to plus half of its width, whether
        // the number is odd or even.
        const float x = (static_cast<float>(place) - static_cast<float>(inRow - 1) / 2) * pitch;
        cell.Get<Box>().SetOffset({x, isAbove ? first : -down});
        cell.SetLocalScale(scale);
        auto& thing = *cell.FindBelow<RewardCellController>();
        ShowInside(thing, i);
        thing.DisableFrame();
    }
}

void EggSaleDetail::Refresh() {
    const int most = EventTrades::MostEggs(*eventData);
    bought->SetText(Texts::Fill("Events/Bought", Bought(), most));
    // The button and the sold sign exclude each other: at the limit, one goes and the other comes.
    buy->GetObject().SetActive(Bought() < most);
    sold->SetActive(Bought() >= most);
}

void EggSaleDetail::OnButtonBuyEgg() {
    // A second tap while eggs are still being opened must not buy another one.
    if (IsOpeningEggs()) return;
    EventTrades::Traded traded = Buy();
    switch (traded.status) {
        case EventTrades::Status::Over:
            PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Notice"), Texts::Of("Offer/Ended"));
            break;
        case EventTrades::Status::NotEnough:
            AskForMore(EventTrades::PriceOfEgg(*eventData));
            break;
        case EventTrades::Status::Successful:
            // The rewards are moved out here, so traded.rewards must not be used after this.
            OpenEggs(eggInBasket->Shown(), std::move(traded.rewards));
            break;
        // Needs no message, since the Refresh below swaps the button for the sold sign.
        case EventTrades::Status::NoneLeft:
            break;
    }
    Refresh();
}

// ---- pets: ui/menu/events/pet-eggs

class PetEggDetail final : public EggSaleDetail {
    COMPONENT(PetEggDetail, EggSaleDetail)

  protected:
    // The cast behind Data throws if the event is of another type, so this template must only be
    // given to events of pet eggs.
    PetEggEvent& Sale() const { return Data<PetEggEvent>(); }
    int Bought() const override { return Sale().petBuyCount; }
    EventTrades::Traded Buy() override { return EventTrades::BuyEgg(Sale()); }
    std::vector<ChancesOfStars> Chances() const override { return EventTrades::ChancesOfEgg(Sale()); }
    size_t CountInside() const override { return Sale().overridenPets.size(); }
    void ShowInside(RewardCellController& cell, size_t index) const override {
        WSPetDetail pet;
        pet.petType = Sale().overridenPets[index].petType;
        // A pet is shown with the evolution level that its rarity gives; if the catalogue doesn't
        // know it, the level stays at its default.
        if (const IPetInfo* info = DOListPet::GetPetInfo(pet.petType)) pet.levelEvolution = info->rarityValue;
        cell.SetData(std::make_shared<PetDetail>(pet, false), 1);
    }
};
DESCRIBE(PetEggDetail) {}

// ---- equipment: ui/menu/events/trunks

class EquipmentEggDetail final : public EggSaleDetail {
    COMPONENT(EquipmentEggDetail, EggSaleDetail)

  protected:
    EquipmentEggEvent& Sale() const { return Data<EquipmentEggEvent>(); }
    int Bought() const override { return Sale().equipmentBuyCount; }
    EventTrades::Traded Buy() override { return EventTrades::BuyEgg(Sale()); }
    std::vector<ChancesOfStars> Chances() const override { return EventTrades::ChancesOfEgg(Sale()); }
    size_t CountInside() const override { return Sale().overridenEquipments.size(); }
    void ShowInside(RewardCellController& cell, size_t index) const override {
        const ItemInfo* piece = DOListItem::GetItemInfo(Sale().overridenEquipments[index].equipmentType);
        // Without a catalogue entry the cell is left as it was.
        if (piece) cell.SetData(piece->icon, piece->MyName(), piece->Description(), 1);
    }
};
DESCRIBE(EquipmentEggDetail) {}

}  // namespace game
