/*
 * Shows the dungeon chosen for the day, its stages on a row of carts, and the gates to the other
 * dungeons. The choice lives in the stored ShipDungeonV2Data, not in this class: Choose and
 * ChooseStage write the indices there, and Refresh and ShowStage draw from them. The passing
 * widget reports its position to ArrangeCarts and the stage it settles on to ChooseStage. Play
 * starts a run and TakeNow claims the rewards for diamonds; both run in the one routine `doing`,
 * so they can't overlap.
 */
#include "game/ui/menu/dungeon/UIShipDungeonV2_Controller.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Texts.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/maps/DOShipDungeonV2Info.h"
#include "game/catalogue/maps/MapIcons.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/AudioManager.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/LogEvent.h"
#include "game/player/day/ServerDay.h"
#include "game/player/net/replies/RunReplies.h"
#include "game/player/progress/dungeon/DungeonClaim.h"
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/player/save/Squads.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/CardLooks.h"
#include "game/ui/cards/UIItemSimple.h"
#include "game/ui/cards/squads/ModelLook.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/battle/BattleController.h"
#include "game/ui/menu/battle/RunStart.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/menu/dungeon/DungeonCart.h"
#include "game/ui/popups/ShowRewards.h"
#include "game/ui/prompts/AgreesToPay.h"
#include "game/ui/prompts/PromptForResourceController.h"
#include "game/ui/widgets/clocks/ClockTicker.h"
#include "game/ui/widgets/motion/Passing.h"
#include "game/ui/widgets/signs/SetUsable.h"

namespace game {

DESCRIBE(UIShipDungeonV2_Controller) {
    AUTHORED(textDungeonName, textStaminaCost, textAttempt, textShipLevel, txtTimeExpired, recommended,
             monsters, attempts, inside, emblem, gates, challenges, passing, rails, cart, lockPanel,
             buttonPlay, btnClaim, question, ship, leftPetButton, rightPetButton, txtDiamondRequired, flying,
             pets, specials);
}

static ShipDungeonV2Data& Data() { return ShipDungeonV2Storage::Current().data; }
static const auto& Dungeons() { return DOShipDungeonV2Info::Instance().listDungeonTypeInfo; }

void UIShipDungeonV2_Controller::OnCreated() {
    for (size_t i = 0; i < gates.size(); ++i) gates[i]->tapped.Add(this, [this, i] { EnterGate(i); });
    const auto leaveFor = [this](const char* panel) {
        // This gives back a handler for the panel named. The battle screen above is looked up at
        // the tap, not when the handler is made.
        return [this, panel] { GetObject().FindAbove<BattleController>()->LeaveFor(panel); };
    };
    ship->tapped.Add(this, leaveFor("Ships"));
    leftPetButton->tapped.Add(this, leaveFor("Pets"));
    rightPetButton->tapped.Add(this, leaveFor("Pets"));
    question->tapped.Add(this, [] {
        const DOShipDungeonV2Info& rules = DOShipDungeonV2Info::Instance();
        PopupManager::Instance().CreatePopupMessage(
            Texts::Of("Home/Dungeon"),
            Texts::Fill("Dungeons/Rules", static_cast<int>(rules.timeLimit), Data().TotalAttempt()));
    });
    buttonPlay->tapped.Add(this, [this] {
        // While a start or a claim is still going on, further taps on either button do nothing.
        if (!doing) doing = StartRoutine(Play());
    });
    const auto take = [this] {
        if (!doing) doing = StartRoutine(TakeNow());
    };
    btnClaim->tapped.Add(this, take);
    btnClaim->tappedUnusable.Add(this, take);  // it says what is missing
    passing->moved.Add(this, [this](float at) { ArrangeCarts(at); });
    passing->chosen.Add(this, [this](int stage) { ChooseStage(stage); });
    ServerDay::Current().onNewDayArrived.Add(this, [this] {
        // A hidden screen can skip the new day, since OnEnabled does the same work when it is
        // shown again.
        if (IsActive()) OnEnabled();
    });
    constexpr int inSight = 7;
    for (int i = 0; i < inSight; ++i) {
        carts.emplace_back(&cart->Clone(rails.Get()).Get<DungeonCart>());
        // The handler remembers the cart's place and reads its stage at the tap, because a cart is
        // given other stages as the row moves. A stage of -1 means that it has not been filled
        // yet.
        carts.back()->GetObject().Get<Button>().tapped.Add(this, [this, i = carts.size() - 1] {
            if (carts[i]->stage >= 0) passing->GoTo(carts[i]->stage);
        });
    }
    cart->SetActive(false);
}

// ---- dungeons

static bool IsOpen(int dungeon) {
    const auto today = static_cast<DayOfWeek>(DateTimeHelper::GetTimeNow().DayOfWeek());
    // A negative index turns into a huge one here and counts as closed, as does one past the end.
    // OnEnabled relies on this when it tests the stored index.
    const auto index = static_cast<size_t>(dungeon);
    return index < Dungeons().size() && Dungeons()[index].IsOpenOn(today);
}

static int FirstOpen() {
    for (int i = 0; i < static_cast<int>(Dungeons().size()); ++i)
        if (IsOpen(i)) return i;
    // If no dungeon is open today the first is shown all the same, and ShowStage then hides the
    // play button and names the days.
    return 0;
}

void UIShipDungeonV2_Controller::OnEnabled() {
    // The change of day comes first, since the lines below read the data that it may renew.
    Data().CheckForRefreshDungeonOnNewDay();
    Data().hasOpened = true;
    // The flag is set as it is read, so the event is logged once for this stored data and not at
    // each visit.
    if (!std::exchange(Data().hasUnlocked, true)) LogEvent("dungeon_unlocked");
    // The dungeon looked at last stays if it is open today; otherwise the first open one takes its
    // place.
    Choose(IsOpen(Data().currentDungeonIndex) ? Data().currentDungeonIndex : FirstOpen());
}

// At the stage that the player has come to.
void UIShipDungeonV2_Controller::Choose(int dungeon) {
    Data().currentDungeonIndex = dungeon;
    const auto* reached = Data().CurrentShipDungeonV2DungeonData();
    const int stages = reached ? static_cast<int>(reached->listStage.size()) : 0;
    // The cleared index can lie past the last stage: 5 of 5 stages cleared gives index 4. The max
    // keeps the upper bound from falling to -1 when there are no stages, which clamp doesn't
    // allow.
    Data().currentDungeonStageIndex =
        reached ? std::clamp(reached->currentClearedStageIndex, 0, std::max(stages - 1, 0)) : 0;
    Refresh();
}

void UIShipDungeonV2_Controller::Refresh() {
    const auto* info = Data().CurrentDungeonInfo();
    if (!info) return;
    ShowGates();
    // ArrangeCarts fills a cart only when its stage number changes. Without this reset a cart at
    // stage 2 would go on showing stage 2 of the dungeon before. It must come before the passing
    // widget is shown, whose moves arrange the carts.
    for (const auto& one : carts) one->stage = -1;
    passing->Show(static_cast<int>(info->ListStageDetail().size()), Data().currentDungeonStageIndex);
    ShowStage();
    const auto [leader, left, right] = GetSquad(0);
    flying->Show(leader ? leader->Info()->Model(leader->levelEvolution) : nullptr);
    // The badge on the ship calls when the leader can be fed to a new level or evolved. Without a
    // menu there is nothing to hang it on.
    if (auto* menu = MainMenuScreenController::Instance())
        menu->noticeBadges.Set(ship->GetObject(),
                               {.red = leader && (leader->CanFeedToUpLevel() || leader->CanFeedToEvolve())});
    for (size_t i = 0; i < pets.size(); ++i) {
        // The first picture is the left pet's; a missing pet has its picture switched off.
        const auto& pet = i == 0 ? left : right;
        const ModelInfo* model = pet && pet->Info() ? pet->Info()->Model(pet->levelEvolution) : nullptr;
        pets[i]->GetObject().SetActive(model != nullptr);
        pets[i]->Show(model ? model->modelSprite : nullptr);
    }
}

static std::string DaysOf(const DOShipDungeonV2DungeonTypeInfo& dungeon) {
    std::string days;
    for (const DayOfWeek day : dungeon.schedule)
        days += (days.empty() ? "" : " ") + Texts::Of("Dungeons/Day" + std::to_string(static_cast<int>(day)));
    return days;
}

static std::string OpeningOf(int dungeon) {
    return Texts::Fill("Dungeons/OpenOn", DaysOf(Dungeons()[static_cast<size_t>(dungeon)]));
}

static const char* InsideOf(Element element) {
    return element == Element::wood    ? "dungeon/grove"
           : element == Element::water ? "dungeon/grotto"
                                       : "dungeon/forge";
}

void UIShipDungeonV2_Controller::ShowGates() {
    // Refresh has made sure that there is a current dungeon before it calls this, so the pointer
    // is followed untested.
    const DOShipDungeonV2DungeonTypeInfo& open = *Data().CurrentDungeonInfo();
    textDungeonName->SetTerm(open.element == Element::fire   ? "Home/DungeonFire"
                             : open.element == Element::wood ? "Home/DungeonWood"
                                                             : "Home/DungeonWater");
    inside->Show(InsideOf(open.element));
    emblem->Show(EmblemOf(open.element));
    // The clock runs to the coming midnight of the game's time: at 22:30 it has an hour and a half
    // left.
    txtTimeExpired->CountTo(DateTimeHelper::GetTimeNow().Date() + TimeSpan::Days(1));
    for (size_t i = 0; i < recommended.size(); ++i) {
        recommended[i]->GetObject().SetActive(i < open.recommendedElement.size());
        if (i < open.recommendedElement.size()) recommended[i]->Show(EmblemOf(open.recommendedElement[i]));
    }
    // Despite the name, these are the dungeons not chosen, open today or not. With three dungeons
    // and 1 chosen, the gates 0 and 1 lead to 0 and 2. EnterGate needs this same order to find the
    // dungeon behind a gate.
    closedGates.clear();
    for (int i = 0; i < static_cast<int>(Dungeons().size()); ++i)
        if (i != Data().currentDungeonIndex) closedGates.push_back(i);
    for (size_t i = 0; i < gates.size(); ++i) {
        Object& gate = gates[i]->GetObject();
        gate.SetActive(i < closedGates.size());
        if (i >= closedGates.size()) continue;
        const auto& dungeon = Dungeons()[static_cast<size_t>(closedGates[i])];
        const bool isOpen = IsOpen(closedGates[i]);
        const char* shut = dungeon.element == Element::water  ? "dungeon/gate-shut@water"
                           : dungeon.element == Element::fire ? "dungeon/gate-shut@fire"
                                                              : "dungeon/gate-shut";
        // Door and opening are switched against each other, while the days are written on the gate
        // in either case.
        gate.FindDescendant("door")->SetActive(!isOpen);
        gate.FindDescendant("door")->Get<ImageView>().Show(shut);
        gate.FindDescendant("open")->SetActive(isOpen);
        gate.FindDescendant("view")->Get<ImageView>().Show(InsideOf(dungeon.element));
        gate.FindDescendant("sign")->Get<ImageView>().Show(EmblemOf(dungeon.element));
        gate.FindDescendant("days")->Get<Label>().SetText(DaysOf(dungeon));
    }
}

void UIShipDungeonV2_Controller::EnterGate(size_t gate) {
    // The gate's place is turned back into a dungeon's index. An open one is chosen at once; a
    // closed one answers with the days on which it opens.
    const int dungeon = closedGates.at(gate);
    if (IsOpen(dungeon)) return Choose(dungeon);
    PopupManager::Instance().CreateToast(OpeningOf(dungeon));
}

// ---- its stages

void UIShipDungeonV2_Controller::ChooseStage(int stage) {
    // The index is written first, because ShowStage reads the stage from the data and takes no
    // argument.
    Data().currentDungeonStageIndex = stage;
    ShowStage();
}

// The next one stands before the gate; the others wait at its sides.
void UIShipDungeonV2_Controller::ArrangeCarts(float at) {
    // Seven carts give three on either side of the nearest: at 4.3 the nearest stage is 4 and the
    // loop runs from 1 to 7.
    const int near = static_cast<int>(std::lround(at)), around = static_cast<int>(carts.size()) / 2;
    const auto count = static_cast<int>(Data().CurrentDungeonInfo()->ListStageDetail().size());
    const auto slots = static_cast<int>(carts.size());
    for (int stage = near - around; stage <= near + around; ++stage) {
        // A stage keeps its cart while the row moves, so few carts need filling again. The second
        // remainder is for stages before the first: -2 becomes 5 with seven carts. Seven stages in
        // a row fall on seven different carts, so none is asked for twice in a pass.
        DungeonCart& one = *carts[static_cast<size_t>((stage % slots + slots) % slots)];
        const bool isThere = stage >= 0 && stage < count;
        one.GetObject().SetActive(isThere);
        if (!isThere) continue;
        // Filling a cart is left out while it still holds this stage, since this runs at each move
        // of the row.
        if (one.stage != stage) one.SetData(Data().currentDungeonIndex, stage);
        const float away = static_cast<float>(stage) - at, far = std::min(std::abs(away), 1.0f);
        const float side = away < 0 ? -1.0f : 1.0f;
        // The first step to the side is 200 wide and further ones 140: a distance of 0.5 gives
        // 100, 1 gives 200, 2 gives 340 and -3 gives -480. Both formulas meet at 200, so a cart
        // doesn't jump there.
        const float across = std::abs(away) <= 1 ? 200 * away : side * (200 + (std::abs(away) - 1) * 140);
        // Height, size and opacity change over the first step alone. From the middle to one stage
        // away the offset goes from -126 to -165 and the scale from 1 to 0.55, and beyond that
        // they stay.
        one.GetObject().Get<Box>().SetOffset({across, -126 - 39 * far});
        one.GetObject().SetLocalScale(1 - 0.45f * far);
        // Less than half a stage away can be true of one cart at a time, so a single cart claims
        // the last place among its siblings.
        if (far < 0.5f) one.GetObject().SetSiblingIndex(SIZE_MAX);
        one.GetObject().FindChild("flag")->Get<Group>().opacity = 1 - far;
        one.GetObject().FindChild("stars")->Get<Group>().opacity = far;  // those in the middle are told below
    }
}

void UIShipDungeonV2_Controller::ShowStage() {
    const DOShipDungeonV2StageDetail* stage = Data().CurrentStageDetail();
    const ShipDungeonV2DungeonStageData* record = Data().CurrentShipDungeonV2DungeonStageData();
    if (!stage || !record) return;
    const bool isReached =
        Data().CurrentShipDungeonV2DungeonData()->currentClearedStageIndex >= Data().currentDungeonStageIndex;
    const int left = Data().TodayAttempt();
    for (size_t i = 0; i < challenges.size(); ++i) {
        // A challenge needs both a score and a reward amount; the shorter of the two lists decides
        // how many are shown.
        const bool isThere = i < stage->starChallenge.size() && i < stage->rewardQuantityByStar.size();
        challenges[i]->SetActive(isThere);
        if (!isThere) continue;
        // With two stars won the places 0 and 1 have their colour and the third is greyed.
        challenges[i]->FindChild("star")->Get<ImageView>().grey = std::cmp_less(i, record->star) ? 0 : 0.85f;
        challenges[i]->FindChild("score")->Get<Label>().SetText(Format("{0:N0}", stage->starChallenge[i]));
        challenges[i]->FindChild("amount")->Get<Label>().SetText(
            Format("x{0}", stage->rewardQuantityByStar[i]));
    }
    ShowMonsters(*stage);
    const auto special = MapIcons::Instance().SpecialsOf(*stage);
    for (size_t i = 0; i < specials.size(); ++i) {
        specials[i]->GetObject().SetActive(i < special.size());
        if (i >= special.size()) continue;
        specials[i]->SetValue(special[i].picture, 0, {44, 44}, "ui/slot");
        specials[i]->SetInfomationToPopup("", special[i].description);
    }
    textShipLevel->SetText(Texts::Fill("Dungeons/ShipLevel", stage->recommendedShipLevel));
    textStaminaCost->SetText(std::to_string(stage->staminaCost));
    textAttempt->SetText(Texts::Fill("Dungeons/Today", left));
    for (size_t i = 0; i < attempts.size(); ++i) {
        // Of three attempts a day with one left, three marks are shown, the first bright and the
        // other two dim.
        attempts[i]->GetObject().SetActive(std::cmp_less(i, Data().TotalAttempt()));
        attempts[i]->color = std::cmp_less(i, left) ? Color() : Color{0.33f, 0.28f, 0.6f, 1};
    }
    const bool isToday = IsOpen(Data().currentDungeonIndex);
    // Playing needs a stage that has been reached, an attempt left and a dungeon open today. The
    // lock panel takes the button's place whenever one of these fails.
    buttonPlay->GetObject().SetActive(isReached && left > 0 && isToday);
    lockPanel->SetActive(!buttonPlay->GetObject().IsSwitchedOn());
    // The first reason that holds is told: no attempts left, then the wrong day, then the stage
    // before not yet won.
    lockPanel->FindBelow<Label>()->SetText(left < 1   ? Texts::Of("Home/DungeonSpent")
                                           : !isToday ? OpeningOf(Data().currentDungeonIndex)
                                                      : Texts::Of("Dungeons/WinTheLastOne"));
    // Claiming without a run takes three stars on this stage and uses the same daily attempts as
    // the runs.
    SetUsable(*btnClaim, record->star > 2 && left > 0);
    txtDiamondRequired->Load(Diamonds(stage->diamondCostToSkip));
}

// Those who come today, each once.
void UIShipDungeonV2_Controller::ShowMonsters(const DOShipDungeonV2StageDetail& stage) {
    std::vector<const Picture*> today;
    const auto& drawn = Data().CurrentShipDungeonV2DungeonStageData()->listMonsterTypeIndexGenerated;
    const LimitedStageInfo* first = stage.mapDetail.Stage(0);
    // Each group of drawn places belongs to the wave type of the same number, and the shorter list
    // sets the end. The test of the first stage stands in front, so its waves aren't read when it
    // is missing.
    for (size_t group = 0; first && group < std::min(drawn.size(), first->listWaveTypeInfo.size()); ++group)
        for (const int kind : drawn[group]) {
            const auto& kinds = first->listWaveTypeInfo[group].listMonsterTypeInfo;
            // A drawn place that the catalogue's list doesn't have is passed over, and the others
            // still show.
            if (kind < 0 || std::cmp_greater_equal(kind, kinds.size())) continue;
            const TypeEnemy type = kinds[static_cast<size_t>(kind)].monsterTypeInfo->TypeOfMonster();
            // The drawn kind leads to a type, and the type to the stage's enemy info with its
            // picture. Comparing pictures rather than types means that two types with the same
            // picture show up once.
            const auto known = std::ranges::find(stage.listEnemyInfo, type, &MapInfo::EnemyInfo::monsterType);
            if (known != stage.listEnemyInfo.end() && !std::ranges::count(today, known->avatar))
                today.push_back(known->avatar);
        }
    for (size_t i = 0; i < monsters.size(); ++i) {
        // The parent is switched, not just the picture, so that whatever else it holds goes with
        // it.
        monsters[i]->GetObject().Parent()->SetActive(i < today.size());
        if (i < today.size()) monsters[i]->Show(today[i]);
    }
}

// ---- and off

Routine UIShipDungeonV2_Controller::Play() {
    const DOShipDungeonV2StageDetail* stage = Data().CurrentStageDetail();
    // The button may be out of date by the time of the tap, so stage and attempts are tested once
    // more.
    if (!stage || Data().TodayAttempt() < 1) co_return;
    co_await AskForRun({
        .stamina = stage->staminaCost,
        .ask = []() -> WebserviceHelper::StartOfRun {
            // What is being played is noted and saved before the run begins, apart from the
            // current indices, which follow what the player looks at.
            Data().lastDungeonPlayedIndex = Data().currentDungeonIndex;
            Data().lastDungeonStagePlayedIndex = Data().currentDungeonStageIndex;
            ShipDungeonV2Storage::Current().Save();
            // The reply is made on the spot with a fixed id, so AskForRun can treat this run like
            // one that the server grants.
            return WSReply(WSStartGameResponse{.gameId = "Dungeon"});
        },
        .plan = [] { return RunPlan::Of(GamePlayMode::ShipDungeon); },
        .makeRoom = [this](const char* at) { GetObject().FindAbove<BattleController>()->LeaveFor(at); },
    });
}

Routine UIShipDungeonV2_Controller::TakeNow() {
    using Status = DungeonClaim::Status;
    // One place turns a refusal into words, for the test before the question and the claim after
    // it. Too few diamonds lead to the offer to buy some; the other reasons get a toast.
    const auto refuse = [](const DungeonClaim& claim) {
        if (claim.status == Status::NotEnoughDiamond) return PromptForBuyDiamond(claim.price);
        PopupManager::Instance().CreateToast(Texts::Of(
            claim.status == Status::NoneLeftToday ? "Home/DungeonSpent" : "Dungeons/NeedsThreeStars"));
    };
    const DungeonClaim before = CanClaimStage();
    if (before.status != Status::Successful) co_return refuse(before);
    // The choice is kept from before the question, because the current indices can change while
    // the player thinks it over.
    const int dungeon = Data().currentDungeonIndex, stage = Data().currentDungeonStageIndex;
    if (!co_await PopupManager::Instance().Ask(
            Priced({.title = Texts::Of("Dungeons/TakeNow"),
                    .message = Texts::Of("Dungeons/AskForClaimingByDiamond")},
                   Diamonds(before.price))))
        co_return;
    // Midnight may have opened another gate meanwhile.
    if (Data().currentDungeonIndex != dungeon || Data().currentDungeonStageIndex != stage) co_return;
    // The claim has its own status, since what was true before the question need not be true after
    // it.
    const DungeonClaim taken = ClaimStageNow();
    // The stage is drawn again before the status is looked at, so the attempts and the button are
    // up to date after a refusal too.
    ShowStage();
    if (taken.status != Status::Successful) co_return refuse(taken);
    AudioManager::PlaySound("collectReward");
    // The rewards run as a routine of the main menu and are awaited here, so `doing` stays taken
    // until they have been shown.
    co_await MainMenuScreenController::Instance()->StartRoutine(ShowRewards(taken.rewards));
}

}  // namespace game
