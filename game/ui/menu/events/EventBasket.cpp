/*
 * Lays out rewards in one centred row, with an amount for each in a second layer at the same x.
 * Cells are only ever added, so Show is meant for a fresh basket.
 */
#include "game/ui/menu/events/EventBasket.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "game/catalogue/rewards/CountOf.h"
#include "game/ui/cards/rewards/RewardCellController.h"

namespace game {

DESCRIBE(EventBasket) { AUTHORED(reward, amount, goods, amounts); }

void EventBasket::Show(const std::vector<WSRewardData>& rewards) {
    constexpr float room = 336, widest = 112;  // units of the drawing
    const auto count = static_cast<float>(rewards.size());
    // Up to three keep the full pitch of 112; four get 84, so cells shrink to 0.75 and stand at
    // -126, -42, 42 and 126. The lower bound of one avoids dividing by zero.
    const float pitch = std::min(widest, room / std::max(count, 1.0f));
    for (size_t i = 0; i < rewards.size(); ++i) {
        const float x = (static_cast<float>(i) - (count - 1) / 2) * pitch;
        Object& cell = reward->Create(goods.Get());
        cell.Get<Box>().SetOffset({x, 0});
        cell.SetLocalScale(pitch / widest);
        cell.Get<RewardCellController>().SetData(rewards[i], false, true);
        cell.Get<RewardCellController>().DisableFrame();
        Object& label = amount->Create(amounts.Get());
        label.Get<Box>().SetOffset({x, 0});
        label.Get<Box>().SetSize(Axis::Across, pitch - 4);
        label.Get<Label>().SetText(Format("{0:N0}", CountOf(rewards[i])));
    }
}

}  // namespace game
