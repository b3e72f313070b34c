/*
 * Draws the season page from the player's save and turns taps into claims, purchases and popups.
 * OnCreated ties it to its buttons, the store, the balance and the server's day; what changes
 * prices, balance or day goes to RefreshSoon, which gathers it into one Refresh a frame later.
 * Claims from the road and from the golden button meet in Take, which books the rewards, redraws
 * the page and then shows them. What is ready is asked anew from ReadySeasonRewards wherever it is
 * needed, so the page keeps no list that could grow old.
 */
#include "game/ui/menu/season/SeasonPassPanel.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/AudioManager.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/LogEvent.h"
#include "game/player/day/ServerDay.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/shop/offers/Worth.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Squads.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/player/services/IAPManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/RewardChip.h"
#include "game/ui/cards/squads/ModelLook.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/season/LevelBattlePassBarController.h"
#include "game/ui/menu/season/RewardItemUI.h"
#include "game/ui/menu/season/SeasonPassMissionController.h"
#include "game/ui/menu/season/SeasonPointPurchaseDetailController.h"
#include "game/ui/menu/season/SeasonRoad.h"
#include "game/ui/menu/season/SeasonTicket.h"
#include "game/ui/popups/RewardDetailPanelController.h"
#include "game/ui/popups/ShowRewards.h"
#include "game/ui/widgets/ViewTabs.h"
#include "game/ui/widgets/clocks/ClockTicker.h"

namespace game {

DESCRIBE(SeasonPassPanel) {
    AUTHORED(open, lockedBattlePassPnl, txtLockedBattlePassPnl, goStory, goMissions, textBattlePassSeason,
             textBattlePassName, information, buyPoints, take, timeEnd, horizontalProgressBar, tabs, road,
             missionController, tickets, textTake, taking, ship, leftPet, rightPet);
}

static const Place page(
    "Season", {.opens = "ui/menu/season/page", .icon = "icons/pass", .term = "Home/Season", .number = 17});

// These strings choose a tab in ViewTabs, travel in a Destination to GoTo and find the tab that
// gets a badge, so a new name has to reach all of these.
static constexpr const char* rewardsTab = "rewards";
static constexpr const char* missionsTab = "missions";

void SeasonPassPanel::OnCreated() {
    goStory->tapped.Add(this, [] { MainMenuScreenController::Instance()->GoTo("Story"); });
    goMissions->tapped.Add(this, [] {
        MainMenuScreenController::Instance()->StartRoutine(Go("Missions", {.tab = missionsTab}));
    });
    information->tapped.Add(this, &SeasonPassPanel::OnSeasonInformationClicked);
    buyPoints->tapped.Add(this, &SeasonPassPanel::OnPointBuyOpenClicked);
    take->tapped.Add(this, &SeasonPassPanel::TakeAll);
    tabs->changed.Add(this, [this](const std::string&) { OnTabChanged(); });
    road->onCollect.Add(this, [this](const RewardItemUI& gift) { OnCollect(gift.Reward()); });
    // Points and experience each get a routine of their own, so the effects of several rewards run
    // side by side. Other rewards have no effect here.
    missionController->missionTab->onClaimed.Add(
        this, [this](const std::vector<MissionRewardInfo>& rewards, Vec2 from) {
            for (const MissionRewardInfo& reward : rewards)
                if (reward.rewardItem == ItemID::SeasonPoint)
                    StartRoutine(
                        horizontalProgressBar->ShowEffectAndGainBattlePoint(reward.numberOfRewardItem, from));
                else if (reward.rewardItem == ItemID::exp)
                    MainMenuScreenController::Instance()->StartRoutine(
                        MainMenuScreenController::Instance()->ShowEffectAndGainExp(from));
        });
    IAPManager& store = IAPManager::Instance();
    store.onInitSuccess.Add(this, [this] { RefreshSoon(); });  // prices
    // The listener for success is added before this call, so a store that is ready at once is
    // still heard.
    if (!store.IsInitialized()) store.InitializePurchasing();
    store.onPurchaseSuccess.Add(this, [this](const std::string& product) { OnPurchaseSuccess(product); });
    EventSystemServiceStatic::AddListener(this, GameEvent::OnBalanceChanged, &SeasonPassPanel::RefreshSoon);
    ServerDay::Current().onNewDayArrived.Add(this, [this] { RefreshSoon(); });
}

// ---- what is there now

// Once, however much changes in one frame; a page out of sight does so when it comes back.
void SeasonPassPanel::RefreshSoon() {
    if (GetObject().IsActive() && !refreshing) refreshing = StartRoutine(RefreshInNextFrame());
}

Routine SeasonPassPanel::RefreshInNextFrame() {
    co_await NextFrame();
    Refresh();
    // After Refresh, because the announcement reads the name of the season from the label that
    // ShowTitle fills.
    if (IsVisible()) AnnounceSeason();
}

void SeasonPassPanel::Refresh() {
    const bool isOpen = MissionData::EnableSeasonPass();
    open->SetActive(isOpen);
    lockedBattlePassPnl->SetActive(!isOpen);
    txtLockedBattlePassPnl->SetText(Features::WhyClosed(Feature::SeasonPass));
    // Set before the early return, so that it is also right while the season is closed.
    goMissions->GetObject().SetActive(MissionData::EnableStarterMission());
    if (!isOpen) return;
    ShowTitle();
    horizontalProgressBar->RefreshUI();
    road->Refresh();
    missionController->RefreshUI();
    for (const Ref<SeasonTicket>& ticket : tickets) ticket->Refresh();
    ShowTaking();
    ShowCompanions();
    // The exchange stores the present season and gives back the one drawn before. From 0 to 3 the
    // road goes to the current stop; from 3 to 3 it stays where the player has pulled it, however
    // often the page is refreshed.
    if (std::exchange(shownSeason, Season().id) != Season().id) ScrollToCurrentRewardsStep(false);
    // The badges belong to the menu, and without one they are left out.
    if (auto* menu = MainMenuScreenController::Instance()) {
        const auto show = [&](const char* tab, int count) {
            menu->noticeBadges.Set(*tabs->Tab(tab), {.green = count}, true, {.offset = {-18, -8}});
        };
        show(rewardsTab, LevelsWithSeasonRewards());
        show(missionsTab, SeasonPassMissionController::NumberOfGreenNotice());
    }
}

// Twelve roads, one after the other.
void SeasonPassPanel::ShowTitle() {
    constexpr int roads = 12;
    // An id of 0 would give Season/Name0 below, as -1 % 12 + 1 is 0; names start at 1.
    const int season = std::max(Season().id, 1);
    textBattlePassSeason->SetText(Texts::Fill("Season/Number", season));
    // The names come round again while the number goes on: season 12 has name 12, season 13 has
    // (13 - 1) % 12 + 1 = 1.
    textBattlePassName->SetTerm("Season/Name" + std::to_string((season - 1) % roads + 1));
    timeEnd->CountTo(DataManager::Instance().nextSeasonPassDate);
}

// The golden button takes all that is ready. When nothing is, it shows where points come from.
void SeasonPassPanel::ShowTaking() {
    std::vector<WSRewardData> ready;
    // Info is read without a check, so whatever counts as ready must have one.
    for (const SeasonReward& reward : ReadySeasonRewards())
        ready.emplace_back(reward.Info()->reward, reward.Info()->quantity);
    ready = Together(ready);
    // The label must agree with TakeAll, which leads to the missions tab when nothing is ready.
    textTake->SetTerm(ready.empty() ? "Home/Missions" : "Season/Take");
    // With 2 rewards and 5 chips the last 3 chips are hidden; with 7 rewards the last 2 are not
    // shown here, though TakeAll still takes them.
    for (size_t i = 0; i < taking.size(); ++i)
        i < ready.size() ? taking[i]->Show(ready[i].item->infoId, ready[i].item->quantity)
                         : taking[i]->Hide();
}

// They come along.
void SeasonPassPanel::ShowCompanions() {
    // The first squad has three places. For an empty one nullptr is passed on, so that no model of
    // an earlier squad is asked for.
    const auto [flying, left, right] = GetSquad(0);
    ship->Show(flying ? flying->Info()->Model(flying->levelEvolution) : nullptr);
    leftPet->Show(left ? left->Info()->Model(left->levelEvolution) : nullptr);
    rightPet->Show(right ? right->Info()->Model(right->levelEvolution) : nullptr);
}

Notices SeasonPassPanel::CountNotices() {
    if (!MissionData::EnableSeasonPass()) return {};
    // The same two counts that Refresh puts on the tabs, so the page's own notice is their sum: 2
    // levels and 3 missions make 5.
    return {.green = LevelsWithSeasonRewards() + SeasonPassMissionController::NumberOfGreenNotice()};
}

// ---- where the player looks

// What can be taken comes first, then what leads to more of it.
void SeasonPassPanel::OnEnabled() {
    MenuPage::OnEnabled();
    tabs->Show(ReadySeasonRewards().empty() ? missionsTab : rewardsTab);
}

void SeasonPassPanel::GoTo(const Destination& to) {
    tabs->Show(to.tab);
    // This does not wait for the tabs to report a change, so the road also moves when its tab was
    // open already.
    if (to.tab == rewardsTab) ScrollToCurrentRewardsStep(false);
}

void SeasonPassPanel::OnTabChanged() {
    if (tabs->Present() == rewardsTab)
        ScrollToCurrentRewardsStep(false);
    else
        missionController->missionTab->CheckToFocus();
}

void SeasonPassPanel::PanelDidAppear() {
    MenuPage::PanelDidAppear();
    AnnounceSeason();
}

// Once for each, except for the first: who comes to that was told on the way.
void SeasonPassPanel::AnnounceSeason() {
    // The order matters: while the season is closed the flag is not touched, so the news is kept
    // until it opens.
    if (!MissionData::EnableSeasonPass() || !Season().ConsumeResetFlag()) return;
    DataManager::Instance().didHearOfSeason = true;
    DataManager::MarkChanged();
    // The first season has been marked as heard above like the others; just the popup is left out.
    if (Season().id > 1)
        PopupManager::Instance().CreatePopupMessage(textBattlePassName->Text(), Texts::Of("Season/Begins"));
}

// To the first stop where something can be taken, or else to the last one that was reached.
void SeasonPassPanel::ScrollToCurrentRewardsStep(bool animated) {
    const std::vector<SeasonReward> ready = ReadySeasonRewards();
    // Steps count from 1 and stops from 0: step 5 leads to stop 4, and step 0 stays at stop 0.
    const int reached = std::max(Season().currentStep - 1, 0);
    // The front of the list is taken for the first stop, so ReadySeasonRewards has to give them in
    // the order of the road.
    road->GoTo(ready.empty() ? static_cast<size_t>(reached) : ready.front().level, animated);
}

// ---- taking

// Who gets food for pets for nothing sees what that is.
static void ExplainReward(const RewardInfo& reward, SEASON_PASS_TYPE row) {
    const PetType food = reward.reward == ItemID::Sorvick  ? PetType::PetFoodExp
                         : reward.reward == ItemID::Velloc ? PetType::PetFoodSkill
                                                           : PetType::None;
    // The same food in a paid row gets the plain popup, which also tells the quantity.
    if (food != PetType::None && row == SEASON_PASS_TYPE::FREE)
        PopupManager::Instance().CreatePopupInfo(PetDetail(WSPetDetail{.petType = food}));
    else
        PopupManager::Instance().CreatePopupInfo(StackableItemData(reward.reward, reward.quantity));
}

void SeasonPassPanel::OnCollect(const SeasonReward& reward) {
    using enum SeasonReward::State;
    const SeasonReward::State state = reward.GetState();
    if (state == Ready) {
        StartRoutine(Take({reward}));
        return;
    }
    const RewardInfo* info = reward.Info();
    // Without an Info there is nothing to explain, so the page is just drawn anew.
    if (!info) return Refresh();
    ExplainReward(*info, reward.row);
    if (state == Closed) PopupManager::Instance().CreateToast(Texts::Of("Season/NeedsPass"));
    LogEvent("battle_pass_reward_info_open", {{"reward_id", static_cast<int>(info->reward)},
                                              {"player_lv", Player().level},
                                              {"battle_pass_purchased", Season().paid}});
}

void SeasonPassPanel::TakeAll() {
    const std::vector<SeasonReward> ready = ReadySeasonRewards();
    if (ready.empty()) return tabs->Show(missionsTab);
    StartRoutine(Take(ready));
}

// The player has it all before any of it is shown, whatever becomes of this page.
Routine SeasonPassPanel::Take(std::vector<SeasonReward> rewards) {
    const TakenRewards taken = TakeSeasonRewards(rewards);
    if (taken.lacksNests) PopupManager::Instance().CreateToast(Texts::Of("UI/FullEggSlot"));
    if (!taken.rewards.empty()) AudioManager::PlaySound("collectReward");
    Refresh();
    // It runs on the popup manager and not on this page, with a list that is already booked.
    co_await PopupManager::Instance().StartRoutine(ShowRewards(taken.rewards));
    // These still wait for the player to choose a ship, so they come after the rewards that are
    // already given.
    if (!taken.ofAnyShip.empty()) ChooseShip(taken.ofAnyShip);
    MainMenuScreenController::Instance()->CalculateBadgeForPanel("Season");
    // After a single reward the road stays where it was tapped.
    if (rewards.size() > 1) ScrollToCurrentRewardsStep(true);
}

void SeasonPassPanel::ChooseShip(const std::vector<SeasonReward>& hearts) {
    int quantity = 0;
    // Asked once more, because time has passed while the other rewards were shown. What is still
    // ready is added up for one popup: hearts of 10 and 20 make 30.
    for (const SeasonReward& reward : hearts)
        if (reward.IsReady()) quantity += reward.Info()->quantity;
    if (quantity == 0) return;
    // Nothing is marked as taken here; the callback does that when the popup calls it. It holds
    // its own copy of the list, as the one in Take is gone by then.
    PopupManager::Instance().CreatePopupSelectSoulstone(
        {.reward = ItemID::RandomSoultone, .quantity = quantity}, [hearts] { return MarkTaken(hearts); });
}

// ---- buying

void SeasonPassPanel::OnPurchaseSuccess(const std::string& product) {
    // A page out of sight plays no welcome; it shows the bought pass with its next Refresh.
    if (!GetObject().IsActive()) return;
    for (const SEASON_PASS_TYPE pass : {SEASON_PASS_TYPE::PREMIUM, SEASON_PASS_TYPE::SUPER_PREMIUM})
        if (product == ProductOf(pass)) StartRoutine(Welcome(pass));
}

// The ticket first; then the glass along the road opens.
Routine SeasonPassPanel::Welcome(SEASON_PASS_TYPE pass) {
    PopupManager& popups = PopupManager::Instance();
    // The popup that sold the pass closes itself on the same event, and other popups may still be
    // open. The ticket waits for them.
    co_await popups.UntilCalm();
    const PresentedReward ticket{
        .picture = Pictures::Get().Find("icons/pass"),
        .name = Texts::Of(pass == SEASON_PASS_TYPE::SUPER_PREMIUM ? "Season/Super" : "Season/Premium"),
        .description = Texts::Fill("Season/PassWorth", WorthOfPass(pass)),
        .staysHere = true};
    co_await popups.Open<RewardDetailPanelController>("ui/reward", ticket).UntilClosed();
    // Before the effect, so that the rows already hold their open state when it plays.
    Refresh();
    road->PlayUnlockEffect();
}

void SeasonPassPanel::OnPointBuyOpenClicked() {
    // The popup calls this later, perhaps when the page is gone. So it holds a Ref that it can
    // test, and not a bare this.
    const auto climb = [self = Ref(this)] {
        if (!self) return;
        self->horizontalProgressBar->PlayAnimationAndLevelUp();
        self->Refresh();
        self->ScrollToCurrentRewardsStep(true);
    };
    PopupManager::Instance().Open<SeasonPointPurchaseDetailController>("ui/menu/season/points", climb);
}

void SeasonPassPanel::OnSeasonInformationClicked() {
    PopupManager::Instance().CreatePopupMessage(textBattlePassName->Text(),
                                                Texts::Fill("Season/Information", Season().maxPoint));
    LogEvent("battle_pass_info_open",
             {{"battle_pass_season_id", Season().GetID()}, {"player_lv", Player().level}});
}

}  // namespace game
