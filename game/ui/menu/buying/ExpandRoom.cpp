/*
 * Runs a sale as a coroutine: the question first, then the extension, then an answer according to
 * its result. ExpandRoom starts that routine and returns the request at once, while the routine
 * keeps the other end of it. Each way out of Sell answers once, and only a successful extension
 * answers true.
 */
#include "game/ui/menu/buying/ExpandRoom.h"

#include "engine/base/Texts.h"
#include "engine/scene/World.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/core/LogEvent.h"
#include "game/player/save/PlayerData.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/prompts/AgreesToPay.h"
#include "game/ui/prompts/PromptForResourceController.h"

namespace game {

// Both parameters are taken by value, because the routine goes on after ExpandRoom has returned.
static Routine Sell(Answer<bool> answer, RoomForSale room) {
    PopupManager& popups = PopupManager::Instance();
    const auto refuse = [&] {
        popups.CreatePopupMessage(Texts::Of("UI/Notice"), Texts::Of(room.reachedLimit));
        answer(false);
    };
    // Nothing is left to sell, so the player hears of the limit without being asked to pay.
    if (room.price.price < 0) co_return refuse();

    const bool buys = co_await popups.Ask(Priced({.title = Texts::Of(room.title),
                                                  .message = Texts::Of(room.question),
                                                  .submit = Texts::Of("UI/Buy"),
                                                  .cancel = Texts::Of("UI/Cancel")},
                                                 room.price));
    if (!buys) co_return answer(false);

    using Status = ExtendSlotResult::Status;
    const ExtendSlotResult result = co_await room.extend();
    switch (result.status) {
        case Status::Successful:
            LogEvent(room.event, {{"player_lv", Player().level}});
            co_return answer(true);
        case Status::NotEnoughGold:
        case Status::NotEnoughDiamond:
            // The sale isn't tried again after this: the answer is false, and the player has to
            // start anew.
            AskForMore(room.price);
            break;
        case Status::MaximumSlot:
            // The limit may also turn up only in the result of extending; it is told in the same
            // words as above.
            co_return refuse();
        default:
            result.error.Show();
    }
    answer(false);
}

Request<bool> ExpandRoom(RoomForSale room) {
    const Answer<bool> answer;
    World::Current().routines.Start(Sell(answer, std::move(room)));
    return answer;
}

}  // namespace game
