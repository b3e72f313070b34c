#include "game/ui/menu/eggs/EggSlots.h"

#include "engine/ui/Box.h"
#include "game/app/ApplicationManager.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/progress/ProgressReports.h"
#include "game/progress/shop/StoreOffers.h"
#include "game/progress/shop/VideoReward.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"
#include "game/save/Wallet.h"
#include "game/save/inventory/InventoryData.h"
#include "game/services/CountAdjustStorage.h"
#include "game/services/TokenAdjust.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/EggController.h"
#include "game/ui/menu/eggs/EggDetailController.h"
#include "game/ui/menu/eggs/EggRemoveController.h"
#include "game/ui/menu/eggs/PanelEggOpener.h"
#include "game/ui/popups/ShowRewards.h"
#include "game/ui/prompts/PromptForResourceController.h"

namespace game {

DESCRIBE(EggSlots) {}

static EggStoreData& Nests() { return DataManager::Instance().inventoryData->eggStoreData; }
static EggSlotData& Nest(int index) { return *Nests().Slots().at(static_cast<size_t>(index)); }
static PlayerData& Player() { return *DataManager::Instance().playerData; }

void EggSlots::OnCreated() {
    EventSystemServiceStatic::AddListener(this, GameEvent::OnBalanceChanged, &EggSlots::SetEggsData);
    for (int i = 0; i < static_cast<int>(GetObject().ChildCount()); ++i) {
        auto& nest = GetObject().Child(static_cast<size_t>(i)).Get<EggController>();
        nest.onClick = [this, i](EggController&) { ShowDetail(i); };
        nest.onClickOpen = [this, i](const EggSlotData&) { OpenHatched(i); };
        nest.onFinishCountdown = [this](EggController&) { Changed(); };
        nests.emplace_back(&nest);
    }
}

void EggSlots::OnEnabled() { SetEggsData(); }

void EggSlots::SetEggsData() {
    Nests().RecalculateHatchTime();
    for (size_t i = 0; i < nests.size(); ++i) nests[i]->SetData(Nest(static_cast<int>(i)));
}

void EggSlots::Changed() {
    SetEggsData();
    onChanged();
}

// ---- popups about an egg

void EggSlots::ShowDetail(int nest) {
    auto& detail = PopupManager::Instance().Open<EggDetailController>(
        "ui/menu/eggs/detail", Nest(nest), nests.at(static_cast<size_t>(nest))->GetObject().Get<Box>());
    popup = &detail;
    detail.onChosen = [this, nest](EggDetailController::Choice choice) {
        switch (choice) {
            case EggDetailController::Choice::Hatch:
                return Begin(Hatch(nest));
            case EggDetailController::Choice::InstantHatch:
                return OpenWithPerk(nest);
            case EggDetailController::Choice::Open:
                return OpenHatched(nest);
            case EggDetailController::Choice::OpenNow:
                return OpenNow(nest);
            case EggDetailController::Choice::Remove:
                return AskForRemoval(nest);
        }
    };
}

// Who keeps the egg is shown it again.
void EggSlots::AskForRemoval(int nest) {
    popup->Close();
    auto& question = PopupManager::Instance().Open<EggRemoveController>("ui/menu/eggs/remove", Nest(nest));
    popup = &question;
    question.onPaid = [this, nest](EggRemoveType type) { Begin(Remove(nest, type)); };
    question.onClose = [self = Ref(this), nest] {
        if (self && Nest(nest).status != EggStatus::Empty) self->ShowDetail(nest);
    };
}

void EggSlots::Begin(Routine routine) {
    if (!doing) doing = StartRoutine(std::move(routine));
}

// ---- what can be done with an egg

Routine EggSlots::Hatch(int nest) {
    const Hold busy = LoadingCanvas::Show();
    const auto reply = co_await WebserviceHelper::HatchEgg(nest);
    if (!reply) co_return reply.Error().Show();
    Nests().HatchEgg(nest);
    DataManager::Save();

    const ItemID egg = Nest(nest).egg;
    ApplicationManager::LogEvent("egg_hatching_start", {{"egg_type", NameOf(egg)}});
    ProgressReports& reports = ProgressReports::Current();
    reports.onMissionValue(MissionValueType::HatchEgg, 1);
    reports.onAchievementValue(AchievementValueType::HatchEgg, 1);
    if (egg == ItemID::SuperMagicalEgg) reports.onAchievementValue(AchievementValueType::Hatch24HoursEgg, 1);
    if (egg == ItemID::MagicalEgg) reports.onAchievementValue(AchievementValueType::Hatch12HoursEgg, 1);
    Changed();
    if (popup) popup->Close();
}

void EggSlots::OpenHatched(int nest) {
    Nests().RecalculateHatchTime();
    if (Nest(nest).status != EggStatus::Hatched) return SetEggsData();
    Begin(Open(nest, &WebserviceHelper::OpenEgg, 0, [] { return true; }));
}

void EggSlots::OpenWithPerk(int nest) {
    Begin(Open(nest, &WebserviceHelper::OpenEgg, 0, [egg = Nest(nest).egg] {
        if (!Player().UseDailyEggHatch()) return false;
        ApplicationManager::LogEvent("instant_hatch",
                                     {{"player_lv", Player().level}, {"egg_type", NameOf(egg)}});
        return true;
    }));
}

void EggSlots::OpenNow(int nest) {
    const EggSlotData& egg = Nest(nest);
    const ItemInfo* info = DOListItem::GetItemInfo(egg.egg);
    const bool isNew = egg.status == EggStatus::NewEgg;
    const int price = EggStoreData::PriceToOpenNow(isNew && info ? info->hatchTime : egg.SecondsLeft());
    if (!CanBuyWithPrice(Diamonds(price))) return AskForMore(Diamonds(price));
    Begin(Open(nest, &WebserviceHelper::OpenEggNow, price, [price] { return ConsumeCash(Diamonds(price)); }));
}

// It is paid for, leaves its nest and gives what was in it in one save. What comes after that only shows it.
Routine EggSlots::Open(int nest, OpenOperation ask, int price, std::function<bool()> pay) {
    const ItemID egg = Nest(nest).egg;
    const ItemInfo* info = DOListItem::GetItemInfo(egg);
    const Hold shaking = PanelEggOpener::Show(info ? info->icon : nullptr);
    const auto reply = co_await ask(nest);
    if (!reply) co_return reply.Error().Show();
    if (!pay()) co_return;
    Nest(nest).ResetData();
    DataManager::MarkChanged();
    const std::vector<WSRewardData> rewards = ReceiveReward(reply->rewards);

    if (price == 0)  // those that were waited for
        TokenAdjust::Current().Track(
            "egg_hatching_complete_" +
            std::to_string(CountAdjustStorage::Current().Count(&CountAdjustEventData::countEggHatching)));
    ApplicationManager::LogEvent("egg_hatching_complete", {{"egg_type", NameOf(egg)}, {"price", price}});
    ProgressReports::Current().onMissionValue(MissionValueType::OpenEgg, 1);
    Changed();
    if (popup) popup->Close();
    co_await PanelEggOpener::Open();
    co_await ShowRewards(rewards);
}

Routine EggSlots::Remove(int nest, EggRemoveType type) {
    const Hold busy = LoadingCanvas::Show();
    const auto reply = co_await WebserviceHelper::RemoveEgg(nest);
    if (!reply) co_return reply.Error().Show();
    const bool isForVideo = type == EggRemoveType::Video;
    if (!isForVideo && !ConsumeCash(Diamonds(GameInformation::Instance().destroyEggPrice))) co_return;
    Nest(nest).ResetData();
    VideoReward::eggRemoval.Count(isForVideo ? 1 : 0);
    DataManager::Save();
    ApplicationManager::LogEvent("remove_egg", {{"pay_type", isForVideo ? "ads" : "diamond"}});
    Changed();
    if (popup) popup->Close();
}

}  // namespace game
