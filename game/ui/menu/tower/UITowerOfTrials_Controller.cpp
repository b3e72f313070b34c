/*
 * Fills the page from whichever tower is current, and lets the player fight the next floor or pay
 * for a fresh start. Refresh sets the map list first, then the details of the floor the list holds
 * near, then the keys; when another floor comes near, only the details are filled again. Play and
 * Reset are routines that share one handle, so a tap on either button does nothing while one of
 * them is at work.
 */
#include "game/ui/menu/tower/UITowerOfTrials_Controller.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/maps/MapBoss.h"
#include "game/catalogue/maps/MapTowerOfTrialsInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/fight/enemies/monsters/ColoursOfPlace.h"
#include "game/player/net/replies/RunReplies.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Squads.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/CardLooks.h"
#include "game/ui/cards/RewardChips.h"
#include "game/ui/cards/squads/ModelLook.h"
#include "game/ui/menu/battle/BattleController.h"
#include "game/ui/menu/battle/RunStart.h"
#include "game/ui/menu/battle/SkyWindow.h"
#include "game/ui/menu/buying/ShopBuyButton.h"
#include "game/ui/menu/tower/UIMapList_Controller.h"
#include "game/ui/menu/tower/UITrialList_Controller.h"
#include "game/ui/prompts/AgreesToPay.h"
#include "game/ui/widgets/clocks/ClockTicker.h"
#include "game/ui/widgets/signs/SetUsable.h"

namespace game {

DESCRIBE(UITowerOfTrials_Controller) {
    AUTHORED(mapList, window, textFloorLevel, textStaminaCost, textNote, rewardList, trialList, monsterList,
             keys, panelCleared, panelLocked, buttonBattle, ship, buttonReset, txtTimeLeft, flying);
}

// Asked afresh by each method. A routine that holds the pointer keeps that tower alive while it
// waits.
static std::shared_ptr<TowerOfTrials> Tower() { return TowerOfTrials::Current(); }

void UITowerOfTrials_Controller::OnCreated() {
    buttonBattle->tapped.Add(this, [this] {
        if (!doing) doing = StartRoutine(Play());
    });
    buttonReset->onBuy.Add(this, [this](const PriceInfo&) {
        if (!doing) doing = StartRoutine(Reset());
    });
    ship->tapped.Add(this, [this] { GetObject().FindAbove<BattleController>()->LeaveFor("Ships"); });
    mapList->onFloor.Add(this, [this](int floor) { ShowFloor(floor); });
    // Refresh begins with CheckTimeRegain, so a countdown that has run out leads to a new look at
    // the keys.
    txtTimeLeft->over.Add(this, [this] { Refresh(); });
}

void UITowerOfTrials_Controller::OnEnabled() {
    // The exchange gives back the old value, so the save is marked as changed on the first visit
    // only.
    if (!std::exchange(DataManager::Instance().didOpenDungeon, true)) DataManager::MarkChanged();
    Refresh();
}

void UITowerOfTrials_Controller::Refresh() {
    const auto tower = Tower();
    tower->CheckTimeRegain();
    std::vector<const MapInfo*> floors;
    // A map that isn't found stays in the list as null, so that places in it go on matching
    // listMapId; ShowFloor checks for null itself.
    for (const int id : tower->listMapId) floors.push_back(MapTowerOfTrialsInfo::Instance().FindMap(id));
    mapList->StartShow(std::move(floors), tower->currentMap);
    // The floor comes from the list and not from currentMap, which lies past the end once the
    // tower is won and would leave the details unfilled.
    ShowFloor(mapList->Floor());
    ShowKeys();
    const auto leader = GetSquad(0).mountDetail;
    flying->Show(leader ? leader->Info()->Model(leader->levelEvolution) : nullptr);
}

// ---- a floor

void UITowerOfTrials_Controller::ShowFloor(int floor) {
    const auto tower = Tower();
    // A negative floor turns into a huge index here, so the one comparison below guards both ends
    // of the list.
    const auto index = static_cast<size_t>(floor);
    const MapInfo* map = index < tower->listMapId.size()
                             ? MapTowerOfTrialsInfo::Instance().FindMap(tower->listMapId[index])
                             : nullptr;
    if (!map) return;
    // With currentMap 4, floors 0 to 3 are won, 4 is next and those from 5 on are locked. The
    // label counts from 1, so floor 4 reads "5".
    const bool isWon = floor < tower->currentMap, isNext = floor == tower->currentMap;
    textFloorLevel->SetText(std::to_string(floor + 1));
    if (const LimitedStageInfo* stage = map->mapDetail.Stage(0); stage && stage->sky)
        window->Show(*stage->sky, nullptr);
    rewardList->GetObject().SetActive(!isWon);
    // The next floor shows the rewards that the tower itself holds, the others those of their map.
    rewardList->Show(isNext ? tower->currentRewards : map->rewards);
    trialList->Show(isWon ? nullptr : map);
    for (size_t i = 0; i < monsterList.size(); ++i) {
        // The places are fixed by the template: enemies beyond them aren't shown, spare places are
        // switched off, and a won floor has them all empty.
        const bool isThere = i < map->listEnemyInfo.size() && !isWon;
        Object& place = *monsterList[i]->GetObject().Parent();
        place.SetActive(isThere);
        if (!isThere) continue;
        const MapInfo::EnemyInfo& enemy = map->listEnemyInfo[i];
        place.SetLocalScale(IsBoss(enemy) ? 1.3f : 1);
        // An enemy of unknown element stands on a plain shadow, any other on the pedestal of its
        // element.
        const Element element = ElementOf(*map, enemy);
        place.FindChild("shadow")->SetActive(element == Element::unknown);
        place.FindChild("pedestal")->SetActive(element != Element::unknown);
        place.FindChild("pedestal")->Get<ImageView>().Show(PedestalOf(element));
        monsterList[i]->Show(enemy.avatar);
        // Nobody has seen those further up, but everybody tells of bosses.
        monsterList[i]->flash =
            isNext || IsBoss(enemy) ? Color{1, 1, 1, 0} : Color{0.23f, 0.17f, 0.59f, 0.85f};
    }
    panelCleared->SetActive(isWon);
    panelLocked->SetActive(!isWon && !isNext);
    buttonBattle->GetObject().SetActive(isNext);
    textStaminaCost->SetText(std::to_string(map->staminaCost));
    // In a tower of 10 floors this holds from currentMap 10 on. Every floor is won then and
    // carries the note about the top; before that only locked floors have a note, which names the
    // floor to be won first.
    const bool isOnTop = tower->currentMap >= static_cast<int>(tower->listMapId.size());
    textNote->GetObject().SetActive(isOnTop || (!isWon && !isNext));
    textNote->SetText(isOnTop ? Texts::Of("Home/TowerTop")
                              : Texts::Fill("Dungeons/FirstWin", tower->currentMap + 1));
}

Routine UITowerOfTrials_Controller::Play() {
    const auto tower = Tower();
    const MapInfo* floor = tower->MapInfoSelected();
    if (!floor) co_return;
    co_await AskForRun({
        .stamina = floor->staminaCost,
        .ask =
            [] {
                // Taken when the request is made and not when the button was tapped, so that event
                // and floor belong together and to the present tower.
                const auto present = Tower();
                return WebserviceHelper::StartEventTowerOfTrials(present->eventId, present->currentMap);
            },
        .plan = [] { return RunPlan::Of(GamePlayMode::TowerOfTrials); },
        .makeRoom = [this](const char* at) { GetObject().FindAbove<BattleController>()->LeaveFor(at); },
    });
}

// ---- another tower

void UITowerOfTrials_Controller::ShowKeys() {
    const auto tower = Tower();
    // With maxCurrentKey 3 and currentKey 1, one bright key and two dark ones are seen, and
    // further pictures are hidden.
    for (size_t i = 0; i < keys.size(); ++i) {
        keys[i]->GetObject().SetActive(static_cast<int>(i) < tower->maxCurrentKey);
        keys[i]->Show(static_cast<int>(i) < tower->currentKey ? "icons/key" : "icons/key@night");
    }
    const int price = tower->PriceOfReset();
    buttonReset->Load(price > 0 ? Diamonds(price) : PriceInfo{.currency = PriceInfo::Currency::free});
    SetUsable(buttonReset->GetObject().Get<Button>(), tower->CanReset());
    // The ticker wants a point in time, while TimeUntilKeys is a span, hence the sum.
    txtTimeLeft->CountTo(DateTimeHelper::GetTimeNow() + tower->TimeUntilKeys());
}

// Checks twice, before the question and after it, since time passes while the dialog is open and
// the keys or the diamonds may have changed.
Routine UITowerOfTrials_Controller::Reset() {
    const auto tower = Tower();
    const auto canPay = [tower] { return CanBuyWithPrice(Diamonds(tower->PriceOfReset())); };
    const auto refuse = [] { PopupManager::Instance().CreateToast(Texts::Of("UI/NotEnoughDiamond")); };
    if (!tower->CanReset()) co_return;
    if (!canPay()) co_return refuse();
    if (!co_await PopupManager::Instance().Ask(
            Priced({.title = Texts::Of("Dungeons/Reset"),
                    .message = Texts::Of("Dungeons/TowerOfTrials_ResetDialog"),
                    .submit = Texts::Of("UI/Ok"),
                    .cancel = Texts::Of("UI/Cancel")},
                   Diamonds(tower->PriceOfReset()))))
        co_return;
    if (!tower->CanReset()) co_return;
    // Payment comes before the reset: if it fails, the tower stays as it was. Save follows both,
    // so that the spent diamonds and the new tower are written together.
    if (!ConsumeCash(Diamonds(tower->PriceOfReset()))) co_return refuse();
    tower->Reset();
    DataManager::Save();
    mapList->StartScrollToItem(0);
    // Leaves the list half a second to travel down before Refresh builds it anew. The routine is
    // still running meanwhile, so neither button can start another.
    co_await Seconds(0.5);
    Refresh();
}

}  // namespace game
