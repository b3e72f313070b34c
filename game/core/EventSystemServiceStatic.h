#pragma once
// Where screens, saved records and services tell each other what happened without knowing each other. A
// listener is a component with one of its methods; its subscription ends with it, or with RemoveListener.
//
//     EventSystemServiceStatic::AddListener(this, GameEvent::OnEquipDrone, &UpgradeScreen::Refresh);
//     EventSystemServiceStatic::DispatchAll(GameEvent::OnEquipDrone);

#include <map>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

enum class GameEvent {
    OnBalanceChanged,  // gold, diamonds ...: something was given or paid
    OnRvAdLoaded,      // a rewarded video can be watched, or was
    OnActiveSkipAd,
    OnBuyMonthlyCard,
    OnBuyIAPSuccess,
    EndPiggyBank,
    EndPiggyBankStage,
    PiggyBankRefresh,
    PiggyBankStageRefresh,
    SpecialOfferPopupClosed,
    OnSpecialOfferEnded,
    OnSeeChapterPack,
    OnUpdateChestShipShardGuarantee,
    OnEquipDrone,
    OnSwitchSquadUi,
    OnClickUpgradeSkill,
    OnClickShipCloseSkill,
    OnClickShipCloseBonusEffect,
    OnEquipmentClickClose,
    OnEquipmentClickZoomin,
    OnTreasureHuntClickPet,
    OnTreasureHuntUnlocked,
    OnTreasureHuntRefreshed,
    OnTreasureHuntSlotUnlocked,
    OnShipSummon,
    OnShipEvolve,
    OnPlayerLevelUp,
    OnMissionCompleted,
    OnProfileChanged,  // the player's name or face
};
ENUM_NAMES(GameEvent, OnBalanceChanged, OnRvAdLoaded, OnActiveSkipAd, OnBuyMonthlyCard, OnBuyIAPSuccess,
           EndPiggyBank, EndPiggyBankStage, PiggyBankRefresh, PiggyBankStageRefresh, SpecialOfferPopupClosed,
           OnSpecialOfferEnded, OnSeeChapterPack, OnUpdateChestShipShardGuarantee, OnEquipDrone,
           OnSwitchSquadUi, OnClickUpgradeSkill, OnClickShipCloseSkill, OnClickShipCloseBonusEffect,
           OnEquipmentClickClose, OnEquipmentClickZoomin, OnTreasureHuntClickPet, OnTreasureHuntUnlocked,
           OnTreasureHuntRefreshed, OnTreasureHuntSlotUnlocked, OnShipSummon, OnShipEvolve, OnPlayerLevelUp,
           OnMissionCompleted, OnProfileChanged)

class EventSystemServiceStatic : public Module {
  public:
    explicit EventSystemServiceStatic(World&) {}

    // The same method of the same listener hears of an event once; adding it again is a mistake, and logged.
    template <class T>
    static void AddListener(T* owner, GameEvent event, void (T::*method)()) {
        Event<>& listeners = Of(event);
        if (listeners.Has(owner, method))
            LogError(std::string("Duplicate Add found event name ") + NamesOf(event).NameOf(int64_t(event)));
        else
            listeners.Add(owner, method);
    }
    template <class T>
    static void RemoveListener(T* owner, GameEvent event, void (T::*method)()) {
        Of(event).Remove(owner, method);
    }
    // The newest listener hears of it first.
    static void DispatchAll(GameEvent event) { Of(event).NewestFirst(); }
    static void Dispatch(const Component& owner, GameEvent event) { Of(event).TellOnly(&owner); }
    static void RemoveAll(std::initializer_list<GameEvent> events) {
        for (const GameEvent event : events) Of(event).Clear();
    }

  private:
    static Event<>& Of(GameEvent event) {
        return World::Current().Get<EventSystemServiceStatic>().events[event];
    }
    std::map<GameEvent, Event<>> events;
};

}  // namespace game
