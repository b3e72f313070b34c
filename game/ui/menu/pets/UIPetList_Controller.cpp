/*
 * Runs the screen where pets stand on the hills and are picked to fly with a squad. Outside a
 * change, a tap on a pet opens its detail view; while isChanging is set, taps name a pet or a seat
 * instead. changing holds the seat and wanted the pet, and whichever comes second starts
 * SelectPet, with acting keeping a second request from starting meanwhile. The hills read pets by
 * index, so ShowHills renews that vector and the list's count together. Other views are made on
 * demand and lie over the hills, and Refresh goes to the one on top.
 */
#include "game/ui/menu/pets/UIPetList_Controller.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/motion/Looks.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/pets/PetData.h"
#include "game/shell/ScreenOverlayCanvasManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/squads/FormationUiLoader.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/buying/ExpandRoom.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/pets/hills/PetSearchPanel.h"
#include "game/ui/menu/pets/hills/PetShardListController.h"
#include "game/ui/menu/pets/hills/UIPetScrollViewController.h"
#include "game/ui/menu/pets/hills/UIPetScrollViewItemController.h"
#include "game/ui/menu/pets/pool/UIPetDetail_Controller.h"
#include "game/ui/menu/ships/SquadSwitchController.h"
#include "game/ui/widgets/motion/HopOver.h"

namespace game {

DESCRIBE(UIPetList_Controller) {
    AUTHORED(squad, squad2, squad3, hills, change, book, shards, room, find, textChange, textGuide, textRoom,
             textFind, textNobody, ways, search);
}

static void Toast(const char* term) { PopupManager::Instance().CreateToast(Texts::Of(term)); }

void UIPetList_Controller::OnCreated() {
    squad->tapped.Add(this, [this](Side side) { OnClickPetUsing(side); });
    squad->shipTapped.Add(this, [this] {
        const int present = static_cast<int>(SquadSwitchController::Selected());
        if (!isChanging) StartRoutine(Go("Ships", {.squad = present}));
    });
    // One button starts a change and cancels it. The empty side leaves the choice of a seat to
    // OnClickButtonChangePet.
    change->tapped.Add(this, [this] { isChanging ? StartEndChangePet() : OnClickButtonChangePet({}); });
    book->tapped.Add(this, [this] { StartRoutine(Go("Kinnadex")); });
    shards->tapped.Add(this, [this] { Enter(MakeView(shardList, "ui/menu/pets/shards").GetObject()); });
    room->tapped.Add(this, [this] { OnClickButtonExpand(); });
    find->tapped.Add(this, [this] { search->GetObject().SetActive(!search->GetObject().IsSwitchedOn()); });
    search->changed.Add(this, [this] { ShowHills(); });
    hills->Show(0, [this](UIPetScrollViewItemController& place, size_t i) {
        place.Show(*pets.at(i));
        // The index is captured, not the pet, so a tap means whoever stands at that index in pets
        // by then.
        place.GetButton().tapped.Set(this, [this, i, spot = &place] {
            if (!isChanging) spot->SetOff();
            OnClickPet(pets.at(i));
        });
    });
    EventSystemServiceStatic::AddListener<MenuScreen>(this, GameEvent::OnSwitchSquadUi,
                                                      &UIPetList_Controller::RefreshSoon);
    EventSystemServiceStatic::AddListener<MenuScreen>(this, GameEvent::OnEquipDrone,
                                                      &UIPetList_Controller::RefreshSoon);
}

// Its views are made when they are first seen, below what all of them share.
template <class T>
T& UIPetList_Controller::MakeView(Ref<T>& view, const char* path) {
    // The template is loaded on the first call; later calls give back the same view with the state
    // it had.
    if (!view) {
        Object& made = Template::Load(path)->Create(&GetObject());
        // Right behind the content, so that the siblings which came after it still come after the
        // new view and stay above it.
        made.SetSiblingIndex(GetObject().FindChild("content")->SiblingIndex() + 1);
        view = &made.Get<T>();
        view->page = this;
    }
    return *view;
}

// ---- what there is

void UIPetList_Controller::GoTo(const Destination& to) {
    // Naming a squad also closes whatever lies over the hills, so that the squad can be seen. A
    // negative number counts as squad 0.
    if (to.squad) {
        SquadSwitchController::Select(static_cast<size_t>(std::max(*to.squad, 0)));
        while (&View() != GetObject().FindChild("content")) GoBack();
    }
    if (to.tab == "shards") shards->Tap();
    if (to.tab == "change") OnClickButtonChangePet({});
    // The text is tried as the id of an owned pet first and as the name of a kind second; if it is
    // neither, the hills stay in view.
    if (const Pet pet = OwnPets().GetPetDetail(to.what)) return OnClickPet(pet);
    if (const auto kind = NamesOf(PetType{}).ValueOf(to.what)) OnClickPetShard(static_cast<PetType>(*kind));
}

void UIPetList_Controller::Refresh() {
    if (shardList && &View() == &shardList->GetObject()) return shardList->StartRefresh();
    // Whatever else covers the hills is taken to be the detail view, so another kind of view would
    // need its own check before this line.
    if (&View() != GetObject().FindChild("content")) return detail->StartRefresh();
    squad->Show(GetSquad(SquadSwitchController::Selected()));
    ShowOthers();
    ShowHills();
    // Holding exactly the number required is enough: 30 of 30 counts for the badge, 29 doesn't.
    const auto ready = [](const PetShard& shard) { return shard.quantity >= shard.shardRequired; };
    const auto canCome = static_cast<int>(std::ranges::count_if(ShardsAtHome(), ready));
    if (auto* menu = MainMenuScreenController::Instance())
        menu->noticeBadges.Set(shards->GetObject(), {.green = canCome}, true);
}

void UIPetList_Controller::ShowOthers() {
    const size_t present = SquadSwitchController::Selected();
    // The two squads that aren't in view fill squad2 and squad3 in rising order. With squad 1 in
    // view, squad 0 goes to squad2 and squad 2 to squad3; shown moves on only when one is placed.
    for (size_t i = 0, shown = 0; i < 3; ++i) {
        if (i == present) continue;
        FormationUiLoader& other = *(shown++ == 0 ? squad2 : squad3);
        const SquadMembers flying = GetSquad(i);
        other.GetObject().SetActive(flying.mountDetail != nullptr);
        other.Load(flying);
        // i is copied, as the loop is long over when the tap comes. During a change the tap does
        // nothing, since the chosen seat belongs to the squad in view.
        const auto select = [this, i] {
            if (!isChanging) SquadSwitchController::Select(i);
        };
        other.onShipTapped.Set(this, select);
        other.onPetTapped.Set(this, select);
    }
}

void UIPetList_Controller::ShowHills() {
    // The vector is replaced before the list hears the new count, because the callback set in
    // OnCreated reads pets.at(i) for it.
    pets = PetsAtHome(SquadSwitchController::Selected(), search->Sought());
    hills->Refresh(pets.size());
    const PetSearch& sought = search->Sought();
    // A name that is sought takes the place of the order on the label; an element shows by the
    // yellow colour alone.
    sought.name.empty() ? textFind->SetTerm(PetSearchPanel::TermOf(sought.order))
                        : textFind->SetText(sought.name);
    textFind->color = sought.element == Element::unknown ? Color() : Color{1, 0.85f, 0.4f, 1};
    textRoom->SetText(Format("{0}/{1}", OwnPets().listPetDetail.size(), OwnPets().LimitPetSlot()));
    const bool isFull = OwnPets().TotalPetSlotsEmpty() < 1;
    textRoom->color = isFull ? Color{1, 0.55f, 0.62f, 1} : Color();
    textNobody->GetObject().SetActive(pets.empty());
    // The whole search is compared with the default one, order included.
    textNobody->SetTerm(sought == PetSearch{} ? "Pets/NobodyHome" : "Pets/NobodyFound");
}

// What was new has been seen.
void UIPetList_Controller::OnLeaving() {
    bool hasSeen = false;
    // The exchange clears the flag and tells whether it was set. |= doesn't stop at the first hit,
    // so every pet is cleared, and the save is marked only if something changed.
    for (const auto& pet : OwnPets().listPetDetail) hasSeen |= std::exchange(pet->isNew, false);
    if (hasSeen) DataManager::MarkChanged();
}

// ---- one of them

void UIPetList_Controller::OnClickPet(const Pet& pet) {
    if (!isChanging) {
        MakeView(detail, "ui/menu/pets/pool").StartShow(pet);
        return Enter(detail->GetObject());
    }
    // Food is refused before it becomes wanted, so a pet or seat chosen earlier stays chosen.
    if (IPetInfo::IsFood(pet->petType)) return Toast("MountPetDetail/UnableToEquipPet");
    wanted = pet;
    // Without a seat the pet just waits in wanted, and the tap on a seat in OnClickPetUsing goes
    // on from there.
    if (changing && !acting) acting = StartRoutine(SelectPet(pet, *changing));
}

void UIPetList_Controller::OnClickPetShard(PetType kind) {
    if (!DOListPet::GetPetInfo(kind)) return;
    MakeView(detail, "ui/menu/pets/pool").StartShow(kind);
    Enter(detail->GetObject());
}

void UIPetList_Controller::OnClickButtonExpand() {
    // The screen is passed as a parameter, not captured: parameters live in the coroutine's frame,
    // while captures would be gone with this temporary lambda at the first wait.
    StartRoutine([](Ref<UIPetList_Controller> self) -> Routine {
        PetData& owned = OwnPets();
        const bool hasMore = co_await ExpandRoom({.price = owned.basicSlotPetInfo.priceInfoNeedToExtend,
                                                  .title = "MountPetDetail/Kinnabel Slot Expansion",
                                                  .question = "MountPetDetail/DialogueExpandPetList",
                                                  .reachedLimit = "Error/PetSlotReachedLimit",
                                                  .event = "pet_inv_extend",
                                                  .extend = [&owned] { return owned.ExtendPetSlot(); }});
        // The player may have left during the purchase, so the Ref is asked again before the
        // screen is touched.
        if (!hasMore || !self) co_return;
        self->ShowHills();
        PunchScale(*self->room, {0.1f, 0.1f}, 0.3f, 2);
    }(this));
}

// ---- who flies: a seat is chosen, and a pet for it

void UIPetList_Controller::OnClickPetUsing(Side side) {
    // The pet came first and this tap names the seat, which is the state that OfferSeat sets up.
    if (isChanging && wanted && !changing) {
        if (!acting) acting = StartRoutine(SelectPet(wanted, side));
        return;
    }
    // Outside a change, a taken seat opens its pet and a free one starts a change for it. During a
    // change, a tap on another seat moves the choice there; on the chosen seat it cancels if the
    // seat is free and sends the pet home if it is taken.
    const Pet pet = squad->At(side);
    if (!isChanging && pet) return OnClickPet(pet);
    if (!isChanging || changing != side) return OnClickButtonChangePet(side);
    if (!pet) return StartEndChangePet();
    if (!acting) acting = StartRoutine(RemovePet(pet));  // a second tap sends it home
}

void UIPetList_Controller::OnClickButtonChangePet(std::optional<Side> side) {
    isChanging = true;
    wanted = nullptr;
    // A given side wins. Otherwise it is the left seat, unless that is taken and the right one is
    // free; with both taken it is the left, whose pet would be replaced.
    changing = side ? *side : squad->At(Side::Left) && !squad->At(Side::Right) ? Side::Right : Side::Left;
    squad->BeginChange(changing);
    search->GetObject().SetActive(false);
    textChange->SetTerm("UI/Cancel");
    textGuide->SetTerm(*changing == Side::Left ? "Pets/ChooseLeft" : "Pets/ChooseRight");
    // Stays unusable and faded until StartEndChangePet, so every way out of a change has to go
    // through there.
    ways->usable = false;
    FadeTo(*ways, 0.35f, 0.2f).RealTime();
}

void UIPetList_Controller::OfferSeat(const Pet& pet) {
    while (&View() != GetObject().FindChild("content")) GoBack();
    // Borrows the set-up of a usual change and then takes back its choice of seat. wanted has to
    // be set afterwards, because that call clears it.
    OnClickButtonChangePet(Side::Left);
    wanted = pet;
    changing = {};
    squad->BeginChange({});
    textGuide->SetTerm("Pets/ChooseSeat");
}

void UIPetList_Controller::StartEndChangePet() {
    // Without a change under way nothing happens, so SelectPet and RemovePet can call this
    // whatever the state.
    if (!std::exchange(isChanging, false)) return;
    wanted = nullptr;
    changing = {};
    squad->StopChange();
    textChange->SetTerm("Pets/Swap");
    textGuide->SetTerm("Pets/ChooseWhoFlies");
    ways->usable = true;
    FadeTo(*ways, 1, 0.2f).RealTime();
}

bool UIPetList_Controller::StepBack() {
    // The step back is used up by cancelling the change, and true tells the caller so; the next
    // one leaves.
    if (isChanging) {
        StartEndChangePet();
        return true;
    }
    if (detail && &View() == &detail->GetObject()) StartRoutine(ComeHome(detail->Shown()));
    return false;
}

// From its pool to where it stands on the hills.
Routine UIPetList_Controller::ComeHome(Pet pet) {
    // Read before the wait, while the detail view still has the pet in its place.
    const Vec2 from = detail->Middle();
    co_await NextFrame();  // they are there by now
    const auto index = static_cast<size_t>(std::ranges::find(pets, pet) - pets.begin());
    const Ref<UIPetScrollViewItemController> place = hills->Find(index);
    if (!place || &View() != GetObject().FindChild("content")) co_return;
    place->ShowNobody();
    constexpr float besideHill = 3;
    co_await HopOver(place->Portrait(), from, place->Middle(), GetObject(), 0.34f, besideHill);
    // The hills may have scrolled or been filled anew during the hop. The pet is drawn only if
    // this place still stands for its index.
    if (place == hills->Find(index)) place->Show(*pet);
}

// It hops up to the ship; whoever sat there goes home.
Routine UIPetList_Controller::SelectPet(Pet pet, Side side) {
    // Held in the coroutine's frame, so it lasts through the hop and the request and ends on every
    // way out.
    const Hold transition = ScreenOverlayCanvasManager::Raise();
    const auto index = static_cast<size_t>(std::ranges::find(pets, pet) - pets.begin());
    const Ref<Object> seat = squad->Seat(side);
    // A pet scrolled out of sight has no place to hop from; it takes the seat without the hop.
    if (UIPetScrollViewItemController* place = hills->Find(index)) {
        const Routine hop =
            StartRoutine(HopOver(place->Portrait(), place->Middle(), seat->Position(), GetObject()));
        // The hop has been given the portrait by now, so the place can be emptied while the pet is
        // in the air.
        place->ShowNobody();
        co_await hop;
    }
    const size_t present = SquadSwitchController::Selected();
    const bool flies = co_await (side == Side::Left ? OwnPets().SetPetOnLeftSlot(pet, present)
                                                    : OwnPets().SetPetOnRightSlot(pet, present));
    // The change ends even if the request failed. Refresh then shows who really sits there, and
    // the seat bounces on success alone.
    StartEndChangePet();
    Refresh();
    if (flies) PunchScale(*seat, {0.16f, -0.12f}, 0.45f, 3);
}

Routine UIPetList_Controller::RemovePet(Pet pet) {
    const bool isHome = co_await OwnPets().SetUnEquipPet(pet);
    StartEndChangePet();
    if (!isHome) co_return;
    // Has to come before the search below: the pet gets back into pets only when the list is built
    // without it among those flying. A filter may still leave it out, and then nothing scrolls.
    Refresh();
    const auto place = std::ranges::find(pets, pet);
    if (place == pets.end()) co_return;
    hills->ScrollTo(static_cast<size_t>(place - pets.begin()));
    // The list gets a frame to fill the places it has scrolled to, before one of them is looked
    // up.
    co_await NextFrame();
    if (auto* seen = hills->Find(static_cast<size_t>(place - pets.begin()))) seen->Hop();
}

// ---- led by the hand

Button* UIPetList_Controller::PlaceOf(const Pet& pet) {
    const auto index = static_cast<size_t>(std::ranges::find(pets, pet) - pets.begin());
    if (index == pets.size()) return nullptr;
    UIPetScrollViewItemController* const place = hills->Find(index);
    // Null is returned this time, but the scrolling has begun, so asking again later can find the
    // button.
    if (!place) hills->ScrollTo(index);
    return place ? &place->GetButton() : nullptr;
}

Button& UIPetList_Controller::SeatAt(Side side) const { return squad->Seat(side)->Get<Button>(); }

bool UIPetList_Controller::IsMeeting(const Pet& pet) const {
    return detail && &View() == &detail->GetObject() && detail->Shown() == pet;
}

// ---- the way here: those that nobody has looked at yet

static Notices AtPets(const Place::News&) {
    // The count stays up while the player is here and falls when OnLeaving clears the flags.
    const auto isNew = [](const auto& pet) { return pet->isNew; };
    return {.red = static_cast<int>(std::ranges::count_if(OwnPets().listPetDetail, isNew))};
}

static const Place pets("Pets",
                        {.opens = "ui/menu/pets/hills", .number = 4, .waits = AtPets, .counts = AtPets});

}  // namespace game
