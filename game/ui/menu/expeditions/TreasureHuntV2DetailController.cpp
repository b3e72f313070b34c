/*
 * Runs the land that is in front through choosing a team, waiting and opening the treasure. Nearly
 * all display follows from the land's state and isChoosing: Refresh redraws the land, ShowState
 * the buttons, RefreshTeam the places and the basket. One main button goes through Go, which picks
 * the next step by state and keeps the running routine in doing, so that a second one can't start
 * beside it. The routines wait for Hunts, then raise onChanged for whoever listens. The chosen
 * pets are held by place, and RefreshTeam drops those who no longer fit.
 */
#include "game/ui/menu/expeditions/TreasureHuntV2DetailController.h"

#include <algorithm>
#include <map>

#include "engine/base/Texts.h"
#include "engine/motion/Looks.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/RowList.h"
#include "engine/ui/Slider.h"
#include "game/core/AudioManager.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/LogEvent.h"
#include "game/player/progress/hunt/TreasureHuntV2Rules.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/pets/PetData.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/RewardChips.h"
#include "game/ui/cards/squads/StarsHelper.h"
#include "game/ui/cards/squads/TeamCard.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/menu/expeditions/HuntTeam.h"
#include "game/ui/menu/expeditions/SelectedDroneCell.h"
#include "game/ui/popups/ShowRewards.h"
#include "game/ui/prompts/PromptForResourceController.h"
#include "game/ui/widgets/clocks/ClockTicker.h"
#include "game/ui/widgets/signs/SetUsable.h"

namespace game {

DESCRIBE(TreasureHuntV2DetailController) {
    AUTHORED(face, faceGroup, picture, name, textGo, stars, team, treasure, hunting, drawer, price, nobody,
             timeLeft, progress, rewards, cost, go, stop, fill, leave, pets);
}

using State = TreasureLandV2State;
using Status = HuntResult::Status;

static constexpr Vec2 rest{0, 0}, lifted{0, 176};  // of the land, while nobody or somebody is chosen

void TreasureHuntV2DetailController::OnCreated() {
    // Taps on the greyed button count too: with an incomplete team they reach the warning in Go.
    for (Event<>* tap : {&go->tapped, &go->tappedUnusable}) tap->Add(this, [this] { Go(); });
    stop->tapped.Add(this, [this] {
        // Shares doing with Go, so calling back and finishing now can't overlap.
        if (!doing) doing = StartRoutine(Stop());
    });
    fill->tapped.Add(this, [this] { OnAutoFillClicked(); });
    leave->tapped.Add(this, [this] { StopChoosing(); });
    timeLeft->over.Add(this, [this] { onChanged(); });
    pets->Show(0, [this](Object& card, size_t i) {
        card.Get<TeamCard>().SetData(*idle.at(i));
        card.Get<Button>().tapped.Set(this, [this, i, card = Ref(&card)] {
            // The card keeps its index, not its pet, and idle may have become shorter since the
            // card was filled.
            if (i < idle.size()) OnIdleDroneSelection(Pet(idle[i]), *card);
        });
    });
    drawer->SetActive(false);
}

void TreasureHuntV2DetailController::OnDisabled() { StopChoosing(); }

// ---- what there is

TreasureHuntV2Data::Land TreasureHuntV2DetailController::Land() const { return Hunt().FindLand(landId); }

// StopChoosing runs while landId is still the old one, because it redraws the land it finds under
// that id. The old team is forgotten only when the id differs; showing the same land again keeps
// it.
void TreasureHuntV2DetailController::Show(int id, const Object* from) {
    const bool isAnother = id != landId;
    if (isAnother) {
        StopChoosing();
        chosen.clear();
        isTold = false;
    }
    landId = id;
    Refresh();
    // The fields are up to date by now. Only the arrival is left out, when the page is hidden or
    // the same land is shown without a starting point.
    if (!GetObject().IsActive() || (!from && !isAnother)) return;
    constexpr float far = 0.37f, travel = 0.45f;
    Object& land = face->GetObject();
    KillTweens(land);
    if (from) {
        // The world position becomes an offset in this object's space, raised by 80 * 0.37 = 29.6
        // because the land starts at that scale.
        face->SetOffset(GetObject().Place().Inverse() * from->Position() + Vec2{0, 80 * far});
        Tell();
    } else {  // out of the mist
        face->SetOffset({0, -60});
        faceGroup->opacity = 0;
        FadeTo(*faceGroup, 1, travel);
    }
    land.SetLocalScale(from ? far : 0.85f);
    SlideTo(*face, rest, travel).Ease(Ease::OutCubic);
    ScaleTo(land, 1, travel).Ease(Ease::OutCubic);
}

void TreasureHuntV2DetailController::Tell() {
    const auto land = Land();
    // The land is checked first, so a missing one doesn't use up the flag. After that, each land
    // is logged once until another is shown.
    if (!land || std::exchange(isTold, true)) return;
    LogEvent("treasure_hunt_start", {{"treasure_hunt_location_id", land->locationData.id}});
}

void TreasureHuntV2DetailController::Refresh() {
    const auto land = Land();
    face->GetObject().SetActive(land != nullptr);
    nobody->SetActive(!land);  // all were visited today
    if (!land) return StopChoosing();
    // A hunt may have begun or the land changed while the basket was open, and a team can be
    // chosen only for a land that is ready.
    if (land->state != State::ReadyToHunt) StopChoosing();
    picture->Show(TreasureHuntV2Rules::Instance().PictureOf(land->locationData));
    picture->TakeNaturalSize();
    name->SetText(Texts::Of(land->locationData.name));
    // The difficulty counts from 0 and the stars from 1: a value of 2 gives 3 stars out of 3.
    const int difficulty = static_cast<int>(land->locationData.difficulty) + 1;
    stars->SetStar(difficulty, difficulty);
    const auto& found = land->locationData.rewards;
    rewards->Show({{ItemID::gold, found.gold},
                   {ItemID::diamond, found.diamonds},
                   {land->shipPartsType, found.shipParts}});
    ShowState(*land);
    RefreshTeam();
}

// Takes the land as it is and changes no state, so it may be called as often as needed. Rewards
// and price take turns: the price is seen only while the team is away.
void TreasureHuntV2DetailController::ShowState(const TreasureLandV2Data& land) {
    const bool isAway = land.state == State::Hunting, isBack = land.state == State::Completed;
    treasure->SetActive(isBack);
    hunting->SetActive(isAway);
    if (isAway) timeLeft->CountTo(land.timeEnd);
    stop->GetObject().SetActive(isAway);
    fill->GetObject().SetActive(isChoosing);
    leave->GetObject().SetActive(isChoosing);
    rewards->GetObject().SetActive(!isAway);
    price->SetActive(isAway);
    textGo->SetTerm(isBack       ? "Expeditions/Claim"
                    : isAway     ? "Expeditions/FinishNow"
                    : isChoosing ? "Expeditions/Start"
                                 : "Expeditions/SendPets");
}

void TreasureHuntV2DetailController::OnFrame() {
    const auto land = Land();
    if (!land || land->state != State::Hunting) return;
    const double left = (land->timeEnd - DateTimeHelper::GetTimeNow()).TotalSeconds();
    // With 3600 seconds in all and 900 left, the bar stands at 1 - 900 / 3600 = 0.75. The lower
    // bound of one second keeps a zero duration from dividing by zero.
    progress->SetSilently(static_cast<float>(1 - left / std::max(land->duration.TotalSeconds(), 1.0)));
    // The cost is asked for anew in each frame of the hunt; at zero or below the label shows the
    // free currency.
    cost->Load(land->GetRefreshCost() > 0 ? Diamonds(land->GetRefreshCost())
                                          : PriceInfo{.currency = PriceInfo::Currency::free});
}

// For a ready land the first tap opens the basket at place 0, and the next one sends the team if
// it is complete. While a routine is in doing, taps are dropped.
void TreasureHuntV2DetailController::Go() {
    const auto land = Land();
    if (!land || doing) return;
    switch (land->state) {
        case State::ReadyToHunt:
            if (!isChoosing) return Choose(0);
            if (VerifyHuntingCondition()) {
                doing = StartRoutine(Start());
                return;
            }
            return PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Warning"),
                                                               Texts::Of("Expeditions/NotEnoughPets"));
        case State::Hunting:
            doing = StartRoutine(FinishNow());
            return;
        case State::Completed:
            doing = StartRoutine(Claim());
            return;
        case State::Locked:
            return;
    }
}

// ---- the team

void TreasureHuntV2DetailController::Choose(size_t place) {
    const auto land = Land();
    if (!land || land->state != State::ReadyToHunt) return;
    pointer = place;
    // Only the first call opens the basket and raises the land; later ones just move the pointer
    // and redraw.
    if (!isChoosing) {
        isChoosing = true;
        Tell();
        onChoosing(true);
        backKey = BackKey::Does([this] { StopChoosing(); });
        // The arrival started by Show may still be running. It is cut short and the scale set to
        // 1, or the land would stay small.
        KillTweens(face->GetObject());
        face->GetObject().SetLocalScale(1);
        SlideTo(*face, lifted, 0.3f).Ease(Ease::OutCubic);
        drawer->SetActive(true);
        auto& box = drawer->Get<Box>();
        box.SetOffset({0, -box.Extra().y});
        SlideTo(box, {0, 0}, 0.3f).Ease(Ease::OutCubic);
    }
    Refresh();
}

// The exchange makes repeated calls harmless, which OnDisabled, Refresh and Show rely on. The
// chosen pets are kept, so whoever opens the basket again for the same land finds the team as it
// was.
void TreasureHuntV2DetailController::StopChoosing() {
    if (!std::exchange(isChoosing, false)) return;
    backKey = {};
    onChoosing(false);
    KillTweens(face->GetObject());
    SlideTo(*face, rest, 0.3f).Ease(Ease::OutCubic);
    auto& box = drawer->Get<Box>();
    SlideTo(box, {0, -box.Extra().y}, 0.25f).Then(this, [this] {
        // The player may have begun to choose again during the slide; then the basket has to stay.
        if (!isChoosing) drawer->SetActive(false);
    });
    if (const auto land = Land()) {
        ShowState(*land);
        RefreshTeam();
    }
}

// The strongest come first.
std::vector<TreasureHuntV2DetailController::Pet> TreasureHuntV2DetailController::IdleDrones(
    const HuntRequirementData* wish) const {
    // Sorted by evolution, then by level, both falling: (3, 1) comes before (2, 50). A multimap,
    // since pets of equal strength must all stay in the list.
    std::multimap<std::pair<int, int>, Pet, std::greater<>> free;
    for (const Pet& pet : OwnPets().listPetDetail)
        if (pet->isSummoned && Hunts::MayHunt(*pet) && !std::ranges::count(chosen, pet) &&
            (!wish || wish->IsDroneMeetRequirement(*pet)))
            free.emplace(std::pair(pet->levelEvolution, pet->level), pet);
    std::vector<Pet> sorted;
    for (const auto& [strength, pet] : free) sorted.push_back(pet);
    return sorted;
}

// The size is compared as well, because chosen is empty until RefreshTeam has given it one entry
// for each place.
bool TreasureHuntV2DetailController::VerifyHuntingCondition() const {
    const auto land = Land();
    return land && chosen.size() == land->requirementData.size() && !std::ranges::count(chosen, nullptr);
}

// Brings chosen, pointer, idle and the views into step with the land, in that order, as each uses
// the one before. Call it after any change to chosen or pointer.
void TreasureHuntV2DetailController::RefreshTeam() {
    const auto land = Land();
    if (!land) return;
    const bool isReady = land->state == State::ReadyToHunt;
    // New entries are null, which means an empty place. From here on chosen and requirementData
    // share their indices.
    chosen.resize(land->requirementData.size());
    // Who flies with a ship by now, or is away, comes no more; a new land may ask for others.
    for (size_t i = 0; i < chosen.size(); ++i)
        if (chosen[i] && !(isReady && Hunts::MayHunt(*chosen[i]) &&
                           land->requirementData[i].IsDroneMeetRequirement(*chosen[i])))
            chosen[i] = nullptr;
    // The land may have fewer places than the one before. Without any place the pointer is 0,
    // which is why later code still compares it with the size.
    pointer = std::min(pointer, chosen.empty() ? 0 : chosen.size() - 1);

    HuntTeam::Team shown = land->drones;
    // An empty place adds a blank entry instead of none, so that the pets after it keep their
    // positions.
    if (isReady)
        for (const Pet& pet : chosen)
            shown.push_back(pet ? LightweightDroneInfo(*pet) : LightweightDroneInfo());
    team->onTapped = isReady ? [this](size_t place) { OnPlaceTapped(place); } : std::function<void(size_t)>();
    land->state == State::Completed ? team->Clear() : team->Show(*land, shown);
    team->PointAt(isChoosing ? pointer : SIZE_MAX);
    // The button is greyed only while an incomplete team is being chosen; for claiming or
    // finishing it stays usable.
    SetUsable(*go, !isChoosing || VerifyHuntingCondition());
    if (!isChoosing) return;
    // Has to be filled before the list is refreshed, since the cards read their pets from idle by
    // index.
    idle = pointer < chosen.size() ? IdleDrones(&land->requirementData[pointer]) : std::vector<Pet>();
    pets->Refresh(idle.size());
    drawer->FindDescendant("nobody")->SetActive(idle.empty());
}

// Who stands there steps back.
void TreasureHuntV2DetailController::OnPlaceTapped(size_t place) {
    // The pet is cleared before Choose redraws, so it appears in the basket again if it still
    // suits the place.
    if (isChoosing && place < chosen.size()) chosen[place] = nullptr;
    Choose(place);
}

void TreasureHuntV2DetailController::OnIdleDroneSelection(const Pet& pet, const Object& card) {
    const auto land = Land();
    if (!land || !isChoosing || pointer >= chosen.size()) return;
    // Checked again at the tap, since the pet may have changed after the basket was filled.
    if (!land->requirementData[pointer].IsDroneMeetRequirement(*pet) || !Hunts::MayHunt(*pet))
        return PopupManager::Instance().CreateToast(Texts::Of("Expeditions/AnotherPet"));
    // Place and position are noted before anything moves: the pointer goes on below, and
    // RefreshTeam refills the cards.
    const size_t place = pointer;
    const Vec2 from = card.Position();
    chosen[place] = pet;
    // Goes to the first empty place from the start, not the next one along: with 0 and 2 empty,
    // filling 2 leads back to 0. In a full team the pointer stays.
    if (const auto next = std::ranges::find(chosen, nullptr); next != chosen.end())
        pointer = static_cast<size_t>(next - chosen.begin());
    RefreshTeam();
    // Comes after RefreshTeam, which hands the new team to the cells; only then is there a pet to
    // move.
    team->Cell(place).HopFrom(from);
}

// Places that want an element choose first. Of those that suit, one that isn't needed for harder lands goes.
void TreasureHuntV2DetailController::OnAutoFillClicked() {
    const auto land = Land();
    if (!land || !isChoosing) return;
    // Filled places are left alone. If 0 and 2 want no element and 1 does, the order is 1, 0, 2,
    // so that the others don't use up the pets that 1 needs.
    std::vector<size_t> places;
    for (const bool wantsElement : {true, false})
        for (size_t i = 0; i < chosen.size(); ++i)
            if (!chosen[i] && (land->requirementData[i].element != Element::unknown) == wantsElement)
                places.push_back(i);
    for (const size_t place : places) {
        const HuntRequirementData& wish = land->requirementData[place];
        // Asked anew for each place, because a pet picked a moment ago is in chosen and must not
        // be picked twice.
        const std::vector<Pet> suited = IdleDrones(&wish);
        if (suited.empty()) continue;
        // Searches from the weakest upwards for one below the best evolution that still reaches
        // the wish. Of evolutions 5, 4 and 2 for a wish of 2, the 2 goes. If all share one
        // evolution nobody matches, and the strongest goes.
        const auto weaker = std::ranges::find_if(suited.rbegin(), suited.rend(), [&](const Pet& pet) {
            return pet->levelEvolution < suited.front()->levelEvolution &&
                   pet->levelEvolution >= wish.evolution;
        });
        chosen[place] = weaker == suited.rend() ? suited.front() : *weaker;
    }
    RefreshTeam();
    LogEvent("treasure_hunt_auto_fill");
}

// ---- the hunt

static void Explain(const HuntResult& refused) {
    if (refused.status == Status::ErrorFromServer) refused.error.Show();
}

// Means what the button has said before, not what it says by now.
static Wait ASecondTap() { return RealSeconds(0.4); }

static double SecondsLeft(const TreasureLandV2Data& land) {
    return (land.timeEnd - DateTimeHelper::GetTimeNow()).TotalSeconds();
}

Routine TreasureHuntV2DetailController::Start() {
    const auto land = Land();
    HuntResult left;
    {
        // The hold lives only in this block, so the loading cover is gone before the outcome is
        // shown.
        const Hold busy = LoadingCanvas::Show();
        left = co_await Hunts::Start(landId, chosen);
    }
    if (left.status == Status::Successful) {
        AudioManager::PlaySound("sfxSkillUpgrade");
        LogEvent("treasure_hunt_begin_hunt",
                 {{"treasure_hunt_location_id", land->locationData.id}, {"player_level", Player().level}});
        // Only a successful start empties the team. After a refusal the choice stays open for
        // another try.
        chosen.clear();
        StopChoosing();
    }
    Explain(left);
    onChanged();
    // doing is still occupied during this pause, so a tap meant for the old label is dropped.
    co_await ASecondTap();
}

Routine TreasureHuntV2DetailController::Stop() {
    const auto land = Land();
    if (!land || !co_await PopupManager::Instance().Ask({.title = Texts::Of("Expeditions/StopTitle"),
                                                         .message = Texts::Of("Expeditions/StopMessage"),
                                                         .submit = Texts::Of("Expeditions/Stop"),
                                                         .cancel = Texts::Of("UI/Cancel")}))
        co_return;
    // The team and the time left are noted before the hunt is stopped. Once the land is ready
    // again, RefreshTeam offers the same pets in the same places and drops whoever can't go.
    std::vector<Pet> home;  // could leave again at once
    for (const LightweightDroneInfo& pet : land->drones) home.push_back(OwnPets().GetPetDetail(pet.id));
    const double left = SecondsLeft(*land);
    if (Hunts::Stop(land->landId)) {
        chosen = std::move(home);
        LogEvent("treasure_hunt_stop_hunt",
                 {{"treasure_hunt_location_id", land->locationData.id}, {"treasure_hunt_time_remain", left}});
    }
    onChanged();
}

// It costs what it did when the player asked for it.
Routine TreasureHuntV2DetailController::FinishNow() {
    const auto land = Land();
    // Price and location are fixed here, before the question; the price is what Hunts::FinishNow
    // receives later.
    const int price = land->GetRefreshCost(), location = land->locationData.id;
    if (!CanBuyWithPrice(Diamonds(price))) co_return PromptForBuyDiamond(price);
    const auto ask = [land] {
        const int cost = land->GetRefreshCost();
        return cost > 0 ? Texts::Fill("Expeditions/FinishNowAsk", cost)
                        : Texts::Of("Expeditions/FinishNowFree");
    };
    if (!co_await PopupManager::Instance().Ask({.title = Texts::Of("Expeditions/FinishNow"),
                                                .message = ask(),
                                                .submit = Texts::Of("UI/Ok"),
                                                .cancel = Texts::Of("UI/Cancel"),
                                                .liveMessage = ask}))
        co_return;
    const double left = SecondsLeft(*land);
    HuntResult home;
    {
        const Hold busy = LoadingCanvas::Show();
        // They may have come back while the player thought about it.
        Hunt().RefreshData();
        // A team that is home by now is claimed like any other, so no diamonds are asked for it.
        home = land->state == State::Completed ? co_await Hunts::Claim(land->landId)
                                               : co_await Hunts::FinishNow(land->landId, price);
    }
    // The wallet was checked before the question, but the answer can still be that there are too
    // few diamonds.
    if (home.status == Status::NotEnoughDiamond) PromptForBuyDiamond(home.price);
    // A free finish or a plain claim isn't logged as a speed-up.
    if (home.status == Status::Successful && home.price > 0)
        LogEvent("treasure_hunt_speed_up",
                 {{"treasure_hunt_speed_up_cost", home.price}, {"treasure_hunt_time_remain", left}});
    Welcome(home, location);
    co_await ASecondTap();
}

Routine TreasureHuntV2DetailController::Claim() {
    // Read before the claim, as the log in Welcome wants the land that was hunted on.
    const int location = Land()->locationData.id;
    HuntResult home;
    {
        const Hold busy = LoadingCanvas::Show();
        home = co_await Hunts::Claim(landId);
    }
    Welcome(home, location);
    co_await ASecondTap();
}

// The player has it all before any of it is shown.
void TreasureHuntV2DetailController::Welcome(const HuntResult& home, int location) {
    Explain(home);
    if (home.status == Status::Successful) {
        AudioManager::PlaySound("collectReward");
        LogEvent("treasure_hunt_collect_reward", {{"treasure_hunt_location_id", location}});
        // Started on the main menu and not here, so the show of rewards isn't tied to this
        // component. onChanged follows at once, without waiting for it.
        MainMenuScreenController::Instance()->StartRoutine(ShowRewards(home.rewards));
    }
    onChanged();
}

}  // namespace game
