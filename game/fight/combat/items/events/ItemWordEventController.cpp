/*
 * Keeps the letter drawn for an item and adds it to the run's collected letters.
 */
#include "game/fight/combat/items/events/ItemWordEventController.h"

#include "engine/base/Strings.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(ItemWordEventController) { AUTHORED(letter); }

void ItemWordEventController::SetWordInfo(std::string_view content) {
    myContent = ToUpper(content);
    // The size counts bytes, so a letter beyond ASCII shows blank, yet Give still adds it.
    const bool hasPicture = myContent.size() == 1 && myContent[0] >= 'A' && myContent[0] <= 'Z';
    if (letter) letter->SetText(hasPicture ? myContent : "");
}

void ItemWordEventController::Give(GamePlayManager& run, IMountController&) {
    run.collectionInfo.wordEventCollected += myContent;
}

}  // namespace game
