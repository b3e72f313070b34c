/*
 * Drops the items of the event that the current run's plan carries; without a run or an event
 * nothing falls. Letters depend on the event's percentages, lanterns on the mode, the kind of
 * enemy and a fixed chance.
 */
#include "game/fight/combat/items/events/EventDrops.h"

#include <algorithm>

#include "engine/base/Strings.h"
#include "game/core/Chance.h"
#include "game/fight/combat/items/ItemManager.h"
#include "game/fight/combat/items/events/ItemWordEventController.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/player/progress/events/EventInGameData.h"

namespace game {

static const EventInGameData* EventOfRun() {
    const GamePlayManager* run = GamePlayManager::Current();
    return run ? run->plan.event.get() : nullptr;
}

void EventDrops::CreateItemWordEvent(Vec2 position, bool isBoss) {
    const EventInGameData* event = EventOfRun();
    if (!event) return;
    std::u32string letters = ToCodePoints(ToUpper(event->wordEvent));
    // Repeated letters stay in and so come up more often: NEW YEAR leaves seven, and E is drawn
    // two times in seven.
    std::erase(letters, U' ');
    const float percent =
        isBoss ? event->percentDropRateWordEventFromBoss : event->percentDropRateWordEventFromMagicChest;
    // With 25 percent, shares up to 0.25 drop a letter. Zero is refused by itself, as a share of 0
    // would pass the comparison.
    if (letters.empty() || percent <= 0 || percent / 100 < Chance().Share()) return;
    const Vec2 beside{Chance().Between(-1, 1), Chance().Between(-1, 1)};
    auto* item = dynamic_cast<ItemWordEventController*>(
        ItemManager::CreateItem(Template::Load("items/events/letter"), position, position + beside, 1));
    const char32_t drawn = letters[static_cast<size_t>(DrawBelow(static_cast<int>(letters.size())))];
    // The letter is set after CreateItem, which may return none.
    if (item) item->SetWordInfo(ToUtf8({&drawn, 1}));
}

// Only where the run's result counts them.
void EventDrops::PayCurrency(const IEnemyController& dead) {
    constexpr float chance = 0.2f;
    const EventInGameData* event = EventOfRun();
    if (!event || !GamePlayManager::Plays(GamePlayMode::TourDeSky)) return;
    if (!std::ranges::count(event->listTypeEnemyCheckToAddEventCurrency, dead.typeEnemy)) return;
    if (Chance().Share() < chance)
        ItemManager::CreateItem(Template::Load("items/events/lantern"), dead.Position(), {}, 1);
}

}  // namespace game
