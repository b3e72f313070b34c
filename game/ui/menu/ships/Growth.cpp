// What makes a ship better, as the player asks for it in the harbour: each operation says what became of it.

#include "engine/base/Texts.h"
#include "game/app/ApplicationManager.h"
#include "game/catalogue/Terms.h"
#include "game/core/AudioManager.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"
#include "game/save/Wallet.h"
#include "game/save/ships/MountData.h"
#include "game/services/TokenAdjust.h"
#include "game/shell/ScreenOverlayCanvasManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/ships/UIMountDetailMain_Controller.h"
#include "game/ui/menu/ships/UIMountDetailStatusStatsController.h"
#include "game/ui/menu/ships/UIMountDetail_Controller.h"
#include "game/ui/prompts/PromptForResourceController.h"

namespace game {

static void Tell(const char* event, const MountDetail& ship, platform::Analytics::Parameters more) {
    more.push_back({"tamblet_type", NameOf(ship.mountType)});
    more.push_back({"player_lv", DataManager::Instance().playerData->level});
    ApplicationManager::LogEvent(event, std::move(more));
}

static void Toast(const char* term) { PopupManager::Instance().CreateToast(Texts::Of(term)); }

// ---- levels

bool UIMountDetail_Controller::Feed() {
    MountDetail& ship = *mountDetail;
    if (ship.IsMaxLevel()) {
        if (ship.levelEvolution >= MountData::levelEvolutionMax)
            Toast("MountPetDetail/TambletReachedMaxEvolution");
        return false;
    }
    const int levelBefore = ship.level;
    if (!CanBuyWithPrice(Gold(ship.GoldNeedToUpLevel()))) {
        PromptForBuyGold(ship.GoldNeedToUpLevel());
        return false;
    }
    if (ship.Feed(ship.ExpLimit()).status != FeedMountResult::Status::Successful) return false;
    AudioManager::PlaySound("sfxMountLevelUp");
    head->StartPlayUpgradeEffect();
    stats->Feed(levelBefore);
    Tell("tamblet_level_up", ship, {{"level", ship.level}});
    TokenAdjust::Current().Track("tamblet_level_up_" + std::to_string(ship.level));
    return true;
}

// ---- the first flight

void UIMountDetail_Controller::OnClickButtonSummon() {
    const MountDetail& ship = *mountDetail;
    switch (ship.CheckSummon()) {
        case SummonMountResult::Status::Successful:
            if (!acting) acting = StartRoutine(Summon());
            return;
        case SummonMountResult::Status::NotEnoughGold:
            return PromptForBuyGold(ship.GoldNeedToSummon());
        default:
            return Toast("MountPetDetail/Not enough soulstones");
    }
}

Routine UIMountDetail_Controller::Summon() {
    const Hold transition = ScreenOverlayCanvasManager::Raise();
    const std::shared_ptr<MountDetail> ship = mountDetail;
    const SummonMountResult result = co_await ship->Summon();
    if (result.status != SummonMountResult::Status::Successful) co_return result.error.Show();
    Tell("tamblet_summon", *ship, {{"summon_type", 0}});
    co_await head->StartEvolve();
    Refresh();
}

}  // namespace game
