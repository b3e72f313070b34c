/*
 * Keeps the player's picture frames in step with the clock and with the service's answers. Hire
 * and Buy end in one shared step that writes the frame, the balance and the save together, while
 * Wear changes only the selection. RefreshAllFramesState lets hires lapse first and then takes off
 * a selected frame that lapsed.
 */
#include "game/player/progress/shop/FrameData.h"

#include <algorithm>

#include "game/core/DateTimeHelper.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/Names.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/ShopReplies.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"

namespace game {

using enum FrameAvailableState;

// Owned is final, whatever the date says. Otherwise the date alone decides, so a frame can also go
// from None back to Hired. The state is written before the event, so listeners already read the
// new one.
void FrameItemData::RefreshState() {
    // Also one that had run out by a date that was wrong.
    const FrameAvailableState now = expiredDate >= DateTimeHelper::GetTimeNow() ? Hired : None;
    if (availableState == Owned || availableState == now) return;
    availableState = now;
    DataManager::MarkChanged();
    onStateChanged();
}

FrameItemData* FrameData::Find(FrameId id) {
    // The pointer leads into the vector, so adding a frame may leave it dangling.
    const auto found = std::ranges::find(frames, id, &FrameItemData::id);
    return found == frames.end() ? nullptr : &*found;
}

bool FrameData::Has(FrameId id) {
    const FrameItemData* frame = Find(id);
    return frame && frame->availableState != None;
}

void FrameData::RefreshAllFramesState() {
    for (FrameItemData& frame : frames) frame.RefreshState();
    if (selectedFrame != FrameId::None && !Has(selectedFrame)) selectedFrame = FrameId::None;
}

// ---- what the service decides

static bool Get(FrameId id, FrameAvailableState state, const WSReply<WSGeneralCashResponse>& reply) {
    if (!reply) return reply.Error().Show(), false;
    const int gold = reply->gold, diamond = reply->diamond;
    // Checked before anything is written, so a refused answer leaves frame and balance as they
    // were.
    if (gold < 0 || diamond < 0) return WSError{ErrorCode::serverError}.Show(), false;
    FrameData& player = Frames();
    FrameItemData* frame = player.Find(id);
    if (!frame) {
        frame = &player.frames.emplace_back();
        frame->id = id;
    }
    frame->availableState = state;
    // A bought frame gets a date too, but RefreshState does not act on it once the state is Owned.
    frame->expiredDate = DateTimeHelper::GetTimeNow() + TimeSpan::Seconds(FrameInfo::Instance().hireDuration);
    if (player.selectedFrame == FrameId::None) player.selectedFrame = id;
    Player().gold = gold;
    Player().SetDiamond(diamond);
    DataManager::Save();
    EventSystemServiceStatic::DispatchAll(GameEvent::OnBalanceChanged);
    return true;
}

Request<bool> FrameData::Hire(FrameId id) {
    if (Frames().Has(id)) return false;
    return WebserviceHelper::HireFrame(id).Then(DataManager::Life(),
                                                [id](const auto& reply) { return Get(id, Hired, reply); });
}

Request<bool> FrameData::Buy(FrameId id) {
    // A hired frame passes here, so a hire can be turned into a purchase; Hire itself refuses
    // both.
    if (const FrameItemData* frame = Frames().Find(id); frame && frame->availableState == Owned) return false;
    return WebserviceHelper::BuyFrame(id).Then(DataManager::Life(),
                                               [id](const auto& reply) { return Get(id, Owned, reply); });
}

Request<bool> FrameData::Wear(FrameId id) {
    if (id != FrameId::None && !Frames().Has(id)) return false;
    // Taking off names the frame worn now, since the service is told which one to remove.
    const auto asked = id == FrameId::None ? WebserviceHelper::UnEquipFrame(Frames().selectedFrame)
                                           : WebserviceHelper::EquipFrame(id);
    return asked.Then(DataManager::Life(), [id](const WSReply<>& reply) {
        if (!reply) return reply.Error().Show(), false;
        Frames().selectedFrame = id;
        DataManager::Save();
        return true;
    });
}

}  // namespace game
