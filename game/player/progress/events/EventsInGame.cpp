/*
 * Merges the running events into the plan of a run and keeps the letters of the word event.
 * Letters are stored once for the whole alphabet; the amounts shown at each place of the word are
 * derived from that store, so whatever changes the letters or the word must end with
 * UpdateListQuantity.
 */
#include "game/player/progress/events/EventsInGame.h"

#include <algorithm>

#include "engine/base/Strings.h"
#include "game/player/progress/events/EventPayload.h"

namespace game {

EventInGameData EventInGameData::Of(const std::vector<std::shared_ptr<IEventData>>& events) {
    EventInGameData run;
    // Later events overwrite earlier ones, so the order of the list matters. The cast gives null
    // for other kinds and for empty pointers, which are skipped.
    for (const auto& event : events)
        if (const auto* inGame = dynamic_cast<const EventInGame*>(event.get()); inGame && inGame->IsOn())
            inGame->ChangeRun(run);
    return run;
}

// ---- the word

void LettersEvent::ChangeRun(EventInGameData& run) const {
    run.wordEvent = wordEvent;
    run.percentDropRateWordEventFromMagicChest = percentDropRateFromMagicChest;
    run.percentDropRateWordEventFromBoss = percentDropRateFromBoss;
    // Guests and power-ups are optional here: when the word event has none, those of an earlier
    // event stay.
    if (!listTypeSpecialEnemyAppear.empty()) run.listTypeSpecialEnemyAppear = listTypeSpecialEnemyAppear;
    if (weightDropPowerUpInfoOfMagicChest)
        run.weightDropPowerUpInfoOfMagicChest = weightDropPowerUpInfoOfMagicChest;
}

void LettersEvent::InitDataFromJsonString() {
    const std::string known = wordEvent;  // the player has letters of it: the event keeps it
    IEventData::InitDataFromJsonString();
    wordEvent = known.empty() ? ToUpper(wordEvent) : known;
    rewards = RewardsInPayload(jsonData);
    percentDropRateFromMagicChest = std::clamp(percentDropRateFromMagicChest, 0.0f, 100.0f);
    percentDropRateFromBoss = std::clamp(percentDropRateFromBoss, 0.0f, 100.0f);
    UpdateListQuantity();
}

int* LettersEvent::QuantityOf(char letter) {
    constexpr size_t letters = 'Z' - 'A' + 1;
    // A new record has an empty list; this fills it up with zeros to 26.
    listGlobalQuantity.resize(letters);
    // A character before 'A' gives a negative number, which turns into a huge size_t, so the one
    // comparison below rules out both sides.
    const auto place = static_cast<size_t>(letter - 'A');
    return place < letters ? &listGlobalQuantity[place] : nullptr;
}

void LettersEvent::SetWordItemCollected(std::string_view letters) {
    for (const char letter : ToUpper(letters))
        if (int* quantity = QuantityOf(letter)) ++*quantity;
    UpdateListQuantity();
}

void LettersEvent::ConsumeWordQuantity() {
    // Goes by places, so a letter that the word has twice is paid twice.
    for (const char letter : wordEvent)
        if (int* quantity = QuantityOf(letter); quantity && *quantity > 0) --*quantity;
    UpdateListQuantity();
}

// A letter that the word has more than once fills all of its places alike. Of what is left over, the first
// place has one, then the others from the last one on.
void LettersEvent::UpdateListQuantity() {
    myWordQuantity.assign(wordEvent.size(), 0);
    for (char letter = 'A'; letter <= 'Z'; ++letter) {
        std::vector<size_t> places;
        for (size_t at = 0; at < wordEvent.size(); ++at)
            if (wordEvent[at] == letter) places.push_back(at);
        if (places.empty()) continue;
        const auto held = static_cast<size_t>(std::max(*QuantityOf(letter), 0));
        const size_t each = held / places.size(), over = held % places.size();
        // With 7 letters for 4 places, each is 1 and over is 3: the first place gets one more,
        // then the last two, which makes 2, 1, 2, 2.
        for (size_t i = 0; i < places.size(); ++i)
            myWordQuantity[places[i]] =
                static_cast<int>(each + (i == 0 ? over > 0 : places.size() - i < over));
    }
}

}  // namespace game
