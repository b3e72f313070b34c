/*
 * Draws one stop for a level and passes taps on its rewards to onCollect. SetReward gives the stop
 * its level and each gift its data; haze, opacity and lights change only the look and are set
 * apart from it. PlayUnlockEffect builds on SetReward, since that is where the gifts note whether
 * they have come free.
 */
#include "game/ui/menu/season/RewardItemContainerUI.h"

#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/player/progress/missions/SeasonRewards.h"
#include "game/player/save/PlayerData.h"
#include "game/ui/menu/season/RewardItemUI.h"

namespace game {

DESCRIBE(RewardItemContainerUI) { AUTHORED(terrace, crook, lantern, levelText, rewards, gifts, lights); }

void RewardItemContainerUI::OnCreated() {
    for (const Ref<RewardItemUI>& gift : gifts)
        gift->button->tapped.Add(this, [this, gift] { onCollect(*gift); });
}

void RewardItemContainerUI::SetReward(size_t itsLevel) {
    level = itsLevel;
    // Levels count from 0 here and on the label from 1: with currentStep at 3, levels 0 to 2 are
    // lit and read 1 to 3.
    const bool isReached = std::cmp_less(level, Season().currentStep);
    lantern->Show(isReached ? "season/lantern-lit" : "season/lantern-dark");
    levelText->SetText(std::to_string(level + 1));
    levelText->color = isReached ? Color(0.478f, 0.165f, 0.235f) : Color(0.902f, 0.863f, 1);
    levelText->inked = !isReached;
    // Gifts and allPasses are matched by position, so both must keep the same order, and there may
    // be no more gifts than passes.
    for (size_t row = 0; row < gifts.size(); ++row)
        gifts[row]->SetData(SeasonReward::At(level, allPasses[row]));
    for (const Ref<Box>& light : lights) {
        light->GetObject().Get<ImageView>().Show(isReached ? "season/bulb" : "season/bulb-dark");
        light->SetSize(isReached ? Vec2(44, 44) : Vec2(16, 16));
    }
}

void RewardItemContainerUI::PlayUnlockEffect() {
    for (const Ref<RewardItemUI>& gift : gifts) gift->Unlock();
}

void RewardItemContainerUI::SetHaze(float share) {
    constexpr Color mist{0.5f, 0.525f, 1};
    // A share of 0 gives plain white and no mist, 0.5 goes halfway to the dusk with the mist at
    // 0.15, and 1 gives the full dusk at 0.3.
    const Color dusk = Lerp(Color(1, 1, 1), Color(0.627f, 0.706f, 1), share);
    for (const Ref<ImageView>& part : {terrace, crook}) {
        part->color = dusk;
        part->flash = mist.WithAlpha(0.3f * share);
    }
}

void RewardItemContainerUI::ShowRewards(float opacity) {
    rewards->opacity = opacity;
    rewards->GetObject().SetActive(opacity > 0);
}

void RewardItemContainerUI::LeadOn(const std::vector<Vec2>& places) {
    // Lights without a place are hidden, and places beyond the last light are ignored: 3 places
    // for 5 lights hide 2.
    for (size_t i = 0; i < lights.size(); ++i) {
        lights[i]->GetObject().SetActive(i < places.size());
        if (i < places.size()) lights[i]->SetOffset(places[i]);
    }
}

}  // namespace game
