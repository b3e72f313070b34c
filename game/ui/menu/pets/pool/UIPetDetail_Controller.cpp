/*
 * Shows one pet and what can be done with it; a kind that isn't owned gets a temporary PetDetail
 * with isSummoned false. StartShow sets petDetail, StartRefresh draws it, and the taps act on it.
 * Feeding, stars and skills become a PetUpgrade that Grow hands to a second view, made on first
 * use. Lock, sale, removal and summoning run as routines held in acting. While one is set, this
 * view neither redraws itself nor starts another, so they clear it before they refresh or go back.
 */
#include "game/ui/menu/pets/pool/UIPetDetail_Controller.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/AudioManager.h"
#include "game/core/LogEvent.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Squads.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/shell/ScreenOverlayCanvasManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/CardLooks.h"
#include "game/ui/cards/squads/ModelLook.h"
#include "game/ui/cards/squads/StarsHelper.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/menu/pets/UIPetList_Controller.h"
#include "game/ui/menu/pets/pool/LilyPad.h"
#include "game/ui/menu/pets/pool/PetShot.h"
#include "game/ui/menu/ships/SquadSwitchController.h"
#include "game/ui/menu/ships/harbour/ShipEffects.h"
#include "game/ui/prompts/PromptForResourceController.h"
#include "game/ui/widgets/signs/SetUsable.h"

namespace game {

DESCRIBE(UIPetDetail_Controller) {
    AUTHORED(pad, food, textFood, stage, effects, shot, ground, element, attackIcon, progressLeveling, lock,
             joinShip, splash, pads, growth, shards, owned, joinSign, isAway, stars, textName, textAttackName,
             textAttack, textLevel, textCap, textShards, textGo, textLock, textJoin, go, buttonLock,
             buttonSell, buttonJoin, attack, buttonReroll, summonPrice);
}

static PopupManager& Popups() { return PopupManager::Instance(); }

// A term; null for who may be let go.
static const char* WhyItStays(const PetDetail& pet) {
    // The first reason found is the one told: the lock, then the hunt, then a squad. DroneOfSquad
    // gives a negative number for a pet in no squad.
    if (pet.isLocked) return "Pets/IsLocked";
    if (Hunt().IsAway(pet.id)) return "Pets/IsAway";
    return DroneOfSquad(pet) < 0 ? nullptr : "Pets/IsFlying";
}

void UIPetDetail_Controller::OnCreated() {
    go->tapped.Add(this, [this] {
        // One button has three uses. A star that can be gained goes before feeding, and ShowGrowth
        // picks its words in the same order.
        if (!petDetail->isSummoned) return OnClickButtonSummon();
        CanGainStar(*petDetail) ? OnClickButtonEvolve() : OnClickButtonFeed();
    });
    go->tappedUnusable.Add(this, [this] {
        Popups().CreateToast(
            Texts::Of(petDetail->isSummoned ? "MountPetDetail/FullyGrown" : "Pets/MoreShards"));
    });
    buttonLock->tapped.Add(this, [this] { OnClickButtonLock(); });
    buttonSell->tapped.Add(this, [this] { OnClickButtonSell(); });
    // ShowButtons makes this button unusable just when WhyItStays has a term, so there is one to
    // tell here.
    buttonSell->tappedUnusable.Add(this, [this] { Popups().CreateToast(Texts::Of(WhyItStays(*petDetail))); });
    buttonJoin->tapped.Add(this, [this] { OnClickButtonUsePet(); });
    buttonReroll->tapped.Add(this, [this] { StartShowSkillRerollController(); });
    attack->tapped.Add(this, [this] { ExplainAttack(); });
}

// ---- who is shown

void UIPetDetail_Controller::StartShow(const Pet& pet) {
    petDetail = pet;
    // Opening the view is what makes a pet no longer new. The data is marked as changed just the
    // first time.
    if (std::exchange(pet->isNew, false)) DataManager::MarkChanged();
}

// As it would come.
void UIPetDetail_Controller::StartShow(PetType kind) {
    const IPetInfo* info = DOListPet::GetPetInfo(kind);
    // This one belongs to the view and isn't among the player's pets. The other methods tell it
    // apart by isSummoned.
    auto shadow = std::make_shared<PetDetail>();
    shadow->id = "this is a temporaryid";
    shadow->petType = kind;
    // A kind comes with as many stars as its rarity, but with one at least, since the model is
    // looked up by stars.
    shadow->levelEvolution = info ? std::max(info->rarityValue, 1) : 1;
    shadow->isSummoned = false;
    // This food is shown at a fixed level and with five stars, whatever its rarity says.
    if (kind == PetType::PetFoodSkill) shadow->level = 50, shadow->levelEvolution = 5;
    petDetail = std::move(shadow);
}

Vec2 UIPetDetail_Controller::Middle() const { return stage->Place().Position(); }

void UIPetDetail_Controller::StartRefresh() {
    // While the upgrade view is the page's current one, the refresh is passed on to it and this
    // view is left alone.
    if (upgrade && &page->View() == &upgrade->GetObject()) return upgrade->StartRefresh();
    const IPetInfo* info = petDetail ? petDetail->Info() : nullptr;
    // A routine under way may be about to replace or remove the pet, so nothing is redrawn until
    // it clears acting.
    if (!info || acting) return;
    const PetDetail& pet = *petDetail;
    stage->Show(info->Model(pet.levelEvolution));
    ShipEffects::ShowAsShadow(stage->GetObject(), !pet.isSummoned);
    textName->SetText(info->PetName());
    stars->SetStar(pet.levelEvolution, PetData::levelEvolutionMax);
    ShowPlace(*info);
    ShowAttack(*info);
    ShowSkills(*info);
    owned->SetActive(pet.isSummoned);
    growth->SetActive(pet.isSummoned && !info->IsFood());
    // It is hidden just for owned food at its level cap, which has nothing left to gain. A fully
    // grown pet keeps it, unusable, and a tap then explains why.
    go->GetObject().SetActive(!pet.isSummoned || !info->IsFood() || pet.level < pet.LevelCap());
    shards->SetActive(!pet.isSummoned);
    pet.isSummoned ? ShowGrowth(*info) : ShowShards(*info);
    ShowButtons();
}

void UIPetDetail_Controller::ShowPlace(const IPetInfo& info) {
    const bool isWet = info.element == Element::water;
    ground->Show(isWet ? "pet/pool" : info.element == Element::fire ? "pet/embers" : "pet/moss");
    splash->SetActive(isWet);
    element->Show(EmblemOf(info.element));
    element->GetObject().SetActive(info.element != Element::unknown);
    // Food isn't alive, and says what it is good for.
    food->GetObject().SetActive(info.IsFood());
    textFood->GetObject().SetActive(info.IsFood() && petDetail->isSummoned);
    if (!info.IsFood()) return;
    food->Show(info.Model(petDetail->levelEvolution)->modelSprite);
    // Food that isn't owned is covered almost wholly by the flash colour, as a shadow.
    food->flash.a = petDetail->isSummoned ? 0 : 0.93f;
    textFood->SetText(info.Description());
}

void UIPetDetail_Controller::ShowAttack(const IPetInfo& info) {
    attack->GetObject().SetActive(!info.IsFood());
    // Neither food nor a shadow shoots; null ends whatever was firing for the pet before.
    shot->Show(info.IsFood() || !petDetail->isSummoned ? nullptr : &info);
    if (info.IsFood()) return;
    attackIcon->Show(info.basicAttackSprite);
    textAttackName->SetTerm(info.BasicAttackNameTerm());
    // Rounded up to a whole number: 120.2 is shown as 121.
    textAttack->SetText(Format("{0:N0}", std::ceil(petDetail->AtkPower())));
}

void UIPetDetail_Controller::ExplainAttack() {
    const IPetInfo* info = petDetail->Info();
    Popups().CreatePopupInfo({.name = Texts::Of(info->BasicAttackNameTerm()),
                              .nameDescription = Texts::Of(info->BasicAttackDescriptionTerm()),
                              .description = info->Description()});
}

// A skill on each pad, and the bud of the next.
void UIPetDetail_Controller::ShowSkills(const IPetInfo& info) {
    const auto& skills = petDetail->passiveSkills;
    const bool learns = !info.IsFood() && petDetail->isSummoned;
    const bool hasBud = learns && petDetail->levelEvolution < PetData::levelEvolutionMax;
    // The bud adds one: three skills and a star still to gain make four pads. A shadow and food
    // have none.
    const size_t count = learns ? skills.size() + hasBud : 0;
    // Pads are created when more are needed than before, and kept for later pets.
    while (made.size() < count) {
        auto& one = pad->Create(pads.Get()).Get<LilyPad>();
        // The index is fixed at creation and equals the pad's place in made, which is also its
        // skill's place in passiveSkills. The handler reads petDetail when tapped, so one pad
        // serves whichever pet is shown.
        one.GetButton().tapped.Add(this, [this, index = made.size()] { OnClickButtonUpgradeSkill(index); });
        made.emplace_back(&one);
    }
    for (size_t i = 0; i < made.size(); ++i) {
        // Pads left over from a pet with more skills are hidden, not destroyed.
        made[i]->GetObject().SetActive(i < count);
        if (i >= count) continue;
        made[i]->Lie(i, count, info.element == Element::fire);
        // Past the last skill there is just the bud, labelled with the next star: 4 for a pet that
        // has 3.
        i < skills.size() ? made[i]->Show(skills[i]) : made[i]->ShowBud(petDetail->levelEvolution + 1);
        made[i]->SetGrows(i < skills.size() && CanLearn(petDetail, i));
    }
    buttonReroll->GetObject().SetActive(learns && !skills.empty() && CanRerollSkills());
}

// ---- how far it is

static void Offer(Button& button, bool can, bool shines) {
    SetUsable(button, can);
    // The animation draws the eye, so a button that can't be used never shines.
    button.GetObject().Get<Animator>().SetEnabled(can && shines);
}

void UIPetDetail_Controller::ShowGrowth(const IPetInfo& info) {
    const PetDetail& pet = *petDetail;
    const bool isFull = pet.level >= pet.LevelCap(), gainsStar = CanGainStar(pet);
    const int limit = pet.ExpLimit();
    textLevel->SetText(std::to_string(pet.level));
    textCap->SetText(Texts::Fill("MountPetDetail/UpTo", pet.LevelCap()));
    // 150 of 600 gives 0.25. At the cap, or with no limit to divide by, the bar is full.
    progressLeveling->amount =
        isFull || limit <= 0 ? 1 : static_cast<float>(pet.exp) / static_cast<float>(limit);
    // A star may be gained at the level cap too, so a full level alone doesn't make the button
    // unusable.
    const bool canGrow = gainsStar || !isFull;
    textGo->SetTerm(gainsStar ? "MountPetDetail/Evolve"
                    : canGrow ? "Pets/Feed"
                              : "MountPetDetail/FullyGrown");
    summonPrice->Hide();
    Offer(*go, canGrow, gainsStar && !info.IsFood());
}

void UIPetDetail_Controller::ShowShards(const IPetInfo& info) {
    const auto& all = OwnPets().petShards;
    const auto held = std::ranges::find(all, info.petType, &PetShard::petType);
    // A kind without an entry counts as no shards at all.
    const int quantity = held == all.end() ? 0 : int{held->quantity};
    const bool canCome = quantity >= info.shardRequired;
    textShards->SetText(Format("{0}/{1}", quantity, info.shardRequired));
    textGo->SetTerm("Pets/Summon");
    summonPrice->GetObject().SetActive(true);
    summonPrice->Load(Gold(info.summonPrice));
    // Shards alone decide whether it can be used; gold just decides whether it shines. A tap
    // without enough gold therefore still reaches Summon, which then offers to buy some.
    Offer(*go, canCome, CanBuyWithPrice(Gold(info.summonPrice)));
}

bool UIPetDetail_Controller::IsInSquad() const {
    // Just the selected squad is asked, and by pointer: it has to be the very same pet, not
    // another of its kind. WhyItStays looks further, at whether the pet flies in a squad at all.
    const SquadMembers squad = GetSquad(SquadSwitchController::Selected());
    return petDetail == squad.leftPet || petDetail == squad.rightPet;
}

void UIPetDetail_Controller::ShowButtons() {
    const PetDetail& pet = *petDetail;
    const bool flies = IsInSquad();
    lock->Show(pet.isLocked ? "icons/lock" : "pet/lock-open");
    textLock->SetTerm(pet.isLocked ? "MountPetDetail/UnLock" : "MountPetDetail/Lock");
    isAway->SetActive(Hunt().IsAway(pet.id));
    const bool canLeave = !WhyItStays(pet);
    SetUsable(*buttonSell, canLeave);
    buttonSell->GetObject().Get<Group>().opacity = canLeave ? 1 : 0.85f;

    const auto ship = GetSquad(SquadSwitchController::Selected()).mountDetail;
    const IMountInfo* info = ship ? ship->Info() : nullptr;
    // Joining needs a ship to fly beside, so the button goes when the selected squad has none.
    // Food never flies.
    buttonJoin->GetObject().SetActive(!IPetInfo::IsFood(pet.petType) && info);
    joinShip->Show(info ? info->Model(ship->levelEvolution)->Icon() : nullptr);
    joinSign->SetActive(!flies);
    textJoin->SetTerm(flies ? "Pets/GoHome" : "Pets/Join");
}

// ---- what makes it better

void UIPetDetail_Controller::Grow(std::unique_ptr<PetUpgrade> how) {
    if (acting) return;
    if (!upgrade) {
        // Created once and used for later upgrades as well. It takes the place right after this
        // view among the page's children.
        Object& view = Template::Load("ui/menu/pets/picnic")->Create(&page->GetObject());
        view.SetSiblingIndex(GetObject().SiblingIndex() + 1);
        upgrade = &view.Get<UIPetDetailUpgrade_Controller>();
        upgrade->page = page;
    }
    // The view is given its new upgrade before the page enters it, so it isn't entered with the
    // last one.
    upgrade->StartShow(std::move(how));
    page->Enter(upgrade->GetObject());
}

void UIPetDetail_Controller::OnClickButtonFeed() { Grow(MakeLeveling(petDetail)); }
void UIPetDetail_Controller::OnClickButtonEvolve() { Grow(MakeEvolution(petDetail)); }

// The bud opens with a star.
void UIPetDetail_Controller::OnClickButtonUpgradeSkill(size_t skill) {
    // The bud's pad has the index passiveSkills.size(), one past the last skill, and so ends in
    // the toast.
    if (skill < petDetail->passiveSkills.size()) return Grow(MakeSkillup(petDetail, skill));
    Popups().CreateToast(Texts::Fill("Pets/BudOpens", petDetail->levelEvolution + 1));
}

void UIPetDetail_Controller::StartShowSkillRerollController() { Grow(MakeSkillReroll(petDetail)); }

// ---- where it belongs

void UIPetDetail_Controller::OnClickButtonUsePet() {
    if (acting) return;
    // A pet outside the selected squad is offered to the page, which lets the player choose a
    // seat; nothing is changed here yet.
    if (!IsInSquad()) return page->OfferSeat(petDetail);
    acting = StartRoutine(Remove());
}

// It leaves all squads.
Routine UIPetDetail_Controller::Remove() {
    // If the removal fails, the view stays open on the same pet.
    const bool isHome = co_await OwnPets().SetUnEquipPet(petDetail);
    acting = {};
    if (isHome) page->GoBack();
}

void UIPetDetail_Controller::OnClickButtonLock() {
    if (!acting) acting = StartRoutine(SetLock());
}

Routine UIPetDetail_Controller::SetLock() {
    const bool isDone = co_await OwnPets().SetLockStatus(petDetail);
    // Cleared before the refresh below, which would otherwise return at once and leave the old
    // lock on show.
    acting = {};
    if (!isDone) co_return;
    // isLocked is read after the call has succeeded, so the words match the new state.
    Popups().CreateToast(
        Texts::Of(petDetail->isLocked ? "MountPetDetail/PetLocked" : "MountPetDetail/PetUnlocked"));
    StartRefresh();
    PunchScale(*lock, {0.25f, 0.25f}, 0.35f, 2);
}

void UIPetDetail_Controller::OnClickButtonSell() {
    if (!acting) acting = StartRoutine(Sell());
}

Routine UIPetDetail_Controller::Sell() {
    const IPetInfo* info = petDetail->Info();
    const bool leaves = co_await Popups().Ask(
        {.title = Texts::Of("UI/Warning"),
         .message = Texts::Fill("MountPetDetail/SellPet", petDetail->GetSalePrice(), info->PetName()),
         .submit = Texts::Of("Pets/LetGo"),
         .cancel = Texts::Of("UI/Cancel")});
    if (!leaves) co_return;
    const SellPetResult result = co_await OwnPets().Sell(petDetail);
    acting = {};
    // An error from the server is shown as such, and another refusal redraws the pet as it now is.
    // After a sale there is no pet left to show, so the page goes back.
    if (result.status == SellPetResult::Status::ErrorFromServer) co_return result.error.Show();
    if (result.status != SellPetResult::Status::Successful) co_return StartRefresh();
    AudioManager::PlaySound("shopCoin");
    page->GoBack();
}

// ---- a new one comes

void UIPetDetail_Controller::OnClickButtonSummon() {
    if (!acting) acting = StartRoutine(Summon());
}

Routine UIPetDetail_Controller::Summon() {
    using Status = SummonPetResult::Status;
    // Held by a local, so the overlay stays raised until the routine ends, on its early returns
    // too.
    const Hold transition = ScreenOverlayCanvasManager::Raise();
    const SummonPetResult result = co_await OwnPets().Summon(petDetail->petType);
    if (result.status != Status::Successful) {
        // Cleared ahead of the three ways to fail, so that the player can try again after any of
        // them.
        acting = {};
        const IPetInfo* info = petDetail->Info();
        if (result.status == Status::NotEnoughGold) co_return PromptForBuyGold(info->summonPrice);
        if (result.status == Status::ErrorFromServer) co_return result.error.Show();
        co_return Popups().CreateToast(Texts::Of("Pets/MoreShards"));
    }
    LogEvent("pet_summon_shard", {{"pet_type", NameOf(result.pet->petType)}, {"player_lv", Player().level}});
    // acting stays set while this is awaited, so a refresh in the meantime can't disturb the rise.
    // The pet is captured by value and doesn't depend on result.
    co_await effects->Rise(
        [this, pet = result.pet] {
            // The temporary pet gives way to the real one, so that later taps feed, lock or sell
            // what the player owns.
            petDetail = pet;
            // The player is looking at it already, so it isn't marked as new in the list.
            pet->isNew = false;
            stage->Show(pet->Info()->Model(pet->levelEvolution));
            ShipEffects::ShowAsShadow(stage->GetObject(), false);
        },
        true);
    acting = {};
    // Swaps shards and price for level, skills and the buttons of an owned pet, now that
    // isSummoned can be read from the real one.
    StartRefresh();
}

}  // namespace game
