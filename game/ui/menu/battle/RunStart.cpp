/*
 * Takes a run from the tap to the start. AskForRun checks for room and stamina, waits for the
 * answer to the request, builds the plan from it, and only then takes the stamina and starts. What
 * differs between runs comes in as functions in RunStart, so the pages and the trial of a ship
 * share this one path.
 */
#include "game/ui/menu/battle/RunStart.h"

#include "engine/base/Texts.h"
#include "game/fight/run/StartRun.h"
#include "game/fight/team/PartnerInfo.h"
#include "game/player/net/replies/RunReplies.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/prompts/PromptForResourceController.h"

namespace game {

// Where there is no room for what a run may bring.
static std::optional<std::pair<const char*, const char*>> WhatIsFull() {
    // Only the first thing that is full is reported, pets before equipment. The pair holds the
    // place to go to and the key of the message.
    if (OwnPets().TotalPetSlotsEmpty() <= 0) return std::pair("Pets", "Error/FullPetSlot");
    if (Inventory().TotalEquipmentSlotsEmpty() <= 0) return std::pair("Equipment", "Error/FullEquipmentSlot");
    return {};
}

// The chooser of battles opens where the player has flown last; events have pages of their own.
static BattleTab TabAfter(GamePlayMode mode, BattleTab before) {
    switch (mode) {
        case GamePlayMode::StoryMode:
            return BattleTab::Adventure;
        case GamePlayMode::Endless:
            return BattleTab::Arcade;
        case GamePlayMode::TowerOfTrials:
            return BattleTab::Trial;
        case GamePlayMode::ShipDungeon:
            return BattleTab::Dungeon;
        default:
            return before;
    }
}

static std::vector<FriendTeam> TeamsOf(const std::vector<WSLeaderBoardItem>& friends) {
    std::vector<FriendTeam> teams;
    for (const WSLeaderBoardItem& one : friends)
        teams.push_back({one.name, one.fbId, one.playerId, one.avatar, one.canRequestHelp, one.tambletDetail,
                         one.leftPetDetail, one.rightPetDetail, one.weaponDetail, one.hatDetail,
                         one.jewelDetail});
    return teams;
}

static RunPlan PlanOf(const RunStart& run, const WSStartGameResponse& agreed) {
    ListPartnerInfo& partners = ListPartnerInfo::Current();  // who may be asked for help on the way
    // An answer without friends leaves the partners as they were before the next two steps.
    if (const auto& friends = agreed.tempoFriendLeaderboard; !friends.empty())
        partners.Init(TeamsOf(friends), Player().UserId(), true);
    partners.InitMasterDovra(true);
    partners.SortListPartnerAgain();
    // Made only now, after the answer, so it follows the state at this moment. The id of the game
    // and the lent ship then come from the answer.
    RunPlan plan = run.plan();
    plan.gameId = agreed.gameId;
    plan.Lend(agreed.lentShip);
    return plan;
}

Routine AskForRun(RunStart run) {
    // A run that gives no makeRoom skips the check, having nowhere to send the player. Otherwise a
    // full store ends the attempt here, whether or not the player agrees to make room.
    if (const auto full = run.makeRoom ? WhatIsFull() : std::nullopt) {
        if (co_await PopupManager::Instance().Ask({.title = Texts::Of("UI/Notice"),
                                                   .message = Texts::Of(full->second),
                                                   .submit = Texts::Of("Home/MakeRoom"),
                                                   .hasX = true,
                                                   .hasCancel = false}))
            run.makeRoom(full->first);
        co_return;
    }
    DataManager& save = DataManager::Instance();
    PlayerData& player = Player();
    // With 25 left and 30 needed, the prompt to buy takes over and nothing has been asked for yet.
    // The run does not go on by itself after that.
    if (player.staminaInfo.stamina < run.stamina) co_return PromptForBuyStamina(run.stamina);

    WSStartGameResponse agreed;
    {
        // The braces bound the loading screen: it is let go when the block ends, also when an
        // error returns from within it.
        const Hold busy = LoadingCanvas::Show();
        const auto answer = co_await run.ask();
        if (!answer) co_return answer.Error().Show();
        agreed = answer.record;
    }
    RunPlan plan = PlanOf(run, agreed);
    // Taken only after the answer, so a failed request costs nothing, and before the save that
    // follows.
    player.ConsumeStamina(run.stamina);
    // Read back by BattleController::Show when it is given no tab. Modes without a page there
    // leave it unchanged.
    save.battleDefaultTab = TabAfter(plan.mode, save.battleDefaultTab);
    DataManager::Save();
    co_await StartRun(std::move(plan), run.stamina);  // no second tap begins another
}

Routine TryShip(MountType ship, std::function<void()> wayBack) {
    // No makeRoom is given, so a ship can be tried with full stores.
    co_await AskForRun({.ask = [ship] { return WebserviceHelper::DemoGameStoryMode(ship); },
                        .plan =
                            [wayBack = std::move(wayBack)] {
                                RunPlan plan = RunPlan::OfTrial();
                                // Copied, not moved: the capture is const inside a lambda that is
                                // not mutable.
                                plan.wayBack = wayBack;
                                return plan;
                            }});
}

}  // namespace game
