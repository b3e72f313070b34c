/*
 * Shows stamina out of its maximum, and the time until the next point. A loop begun whenever the
 * pill is enabled refreshes it each second, and the balance event does so in between.
 */
#include "game/ui/menu/frame/StaminaPill.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/ui/Label.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/save/PlayerData.h"

namespace game {

DESCRIBE(StaminaPill) { AUTHORED(amount, countdown); }

void StaminaPill::OnCreated() {
    EventSystemServiceStatic::AddListener(this, GameEvent::OnBalanceChanged, &StaminaPill::Refresh);
}

void StaminaPill::OnEnabled() {
    GoodsCounter::OnEnabled();
    StartRoutine(CountDown());
}

Routine StaminaPill::CountDown() {
    for (;; co_await Seconds(1)) Refresh();
}

void StaminaPill::Refresh() {
    PlayerData& player = Player();
    // Brings stamina up to the present before it is read below.
    player.RecalculateStamina();
    const int stamina = player.staminaInfo.stamina, most = player.MaxStamina();
    // What Unseen reports is held back, but not below 0: 12 of 30 with 5 unseen reads 7/30.
    amount->SetText(Format("{0}/{1}", std::max(stamina - Unseen(), 0), most));
    countdown->GetObject().SetActive(stamina < most);
    if (stamina >= most) return;
    const TimeSpan left = player.timeToRegainStamina - DateTimeHelper::GetTimeNow();
    countdown->SetText(Format("{0:0}:{1:00}", left.MinutesPart(), left.SecondsPart()));
}

}  // namespace game
