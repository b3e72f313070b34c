/*
 * Shows several pets hatching side by side. Show puts the best first and waits for calm among the
 * popups before it opens the window; Init lays one nest for each pet, and Hatch then plays the
 * scene. Child i of nests belongs to hatching[i], and Play, Hatch and Goods count on that order.
 * Pets that get a panel of their own are saved for the end, and the submit button appears after
 * them.
 */
#include "game/ui/menu/eggs/HatchTogether.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/AudioManager.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

DESCRIBE(HatchTogether) { AUTHORED(nest, nests, title); }

bool HatchTogether::CanShow(const std::vector<WSRewardData>& rewards) {
    // A single pet, or a mix with other rewards, isn't for this window.
    return rewards.size() > 1 && rewards.size() <= most &&
           std::ranges::all_of(rewards, [](const WSRewardData& reward) {
               return reward.Kind() == WSRewardData::RewardType::pet;
           });
}

Routine HatchTogether::Show(std::vector<WSRewardData> pets) {
    std::vector<PresentedReward> said;
    for (const WSRewardData& pet : pets) said.push_back(PresentedReward::Of(pet, {}));
    PutBestFirst(said);
    PopupManager& popups = PopupManager::Instance();
    co_await popups.UntilCalm();
    co_await popups.Open<HatchTogether>("ui/menu/eggs/together", std::move(said)).UntilClosed();
}

void HatchTogether::Init(std::vector<PresentedReward> pets) {
    hatching = std::move(pets);
    isDone = false;
    submit->GetObject().SetActive(false);
    title->GetObject().SetActive(true);
    title->SetText(Texts::Fill("UI/ManyEggs", hatching.size()));
    for (size_t i = 0; i < hatching.size(); ++i) Lay(i);
    StartRoutine(Hatch());
}

// The best one above the others, who lie in rows of three.
void HatchTogether::Lay(size_t egg) {
    constexpr size_t across = 3;
    constexpr float apart = 236, below = 176, upperRow = -64;
    Object& one = nest->Create(nests.Get());
    one.SetActive(false);
    one.FindDescendant("picture")->Get<ImageView>().Show(hatching[egg].picture);
    static constexpr Color lights[] = {
        {0.73f, 0.76f, 0.9f}, {0.37f, 0.88f, 0.5f}, {0.31f, 0.72f, 1}, {0.75f, 0.48f, 1}, {1, 0.78f, 0.23f}};
    // The clamp keeps the index within the five lights: 0 stars take the first, 7 the last.
    one.FindDescendant("glow")->Get<ImageView>().color =
        lights[std::clamp(hatching[egg].stars, 1, 5) - 1].WithAlpha(0.85f);
    if (egg == 0) {
        one.SetLocalScale(1.7f);
        return one.Get<Box>().SetOffset({0, 190});
    }
    // Egg 0 is not in the rows, hence egg - 1. Of six pets, egg 5 is in row 1, which holds two, so
    // place is 0.5 and the offset 118, -240; egg 4 mirrors it at -118. A row that isn't full stays
    // centred that way.
    const size_t row = (egg - 1) / across, inRow = std::min(hatching.size() - 1 - row * across, across);
    const float place = static_cast<float>((egg - 1) % across) - static_cast<float>(inRow - 1) / 2;
    one.Get<Box>().SetOffset({place * apart, upperRow - below * static_cast<float>(row)});
}

void HatchTogether::Play(size_t egg, const char* clip) { nests->Child(egg).Get<Animator>().Play(clip); }

Routine HatchTogether::Hatch() {
    constexpr int alone = 4;  // stars
    for (size_t i = 0; i < hatching.size(); ++i) {
        nests->Child(i).SetActive(true);
        co_await Pause(0.04f);
    }
    co_await Pause(0.04f);
    for (size_t i = 0; i < hatching.size(); ++i) Play(i, "Rock");
    co_await Pause(0.3f);
    // The best one gets its own panel whatever its stars. As great is emptied from the back, stars
    // of 5, 4, 4 and 2 let egg 3 burst at once and then present eggs 2, 1 and 0, the best last.
    std::vector<size_t> great{0};
    for (size_t i = 1; i < hatching.size(); ++i) {
        if (hatching[i].stars >= alone) {
            great.push_back(i);
            continue;
        }
        Play(i, "Burst");
        AudioManager::PlaySound("shellCrack", 0.7f);
        co_await Pause(0.14f);
    }
    co_await Pause(0.4f);
    while (!great.empty()) {
        const size_t next = great.back();
        great.pop_back();
        PresentedReward pet = hatching[next];
        // Set on a copy, so Goods still finds the entries of hatching as they were.
        pet.staysHere = true;
        const Wait seen =
            PopupManager::Instance().Open<RewardDetailPanelController>("ui/reward", pet).UntilClosed();
        co_await RealSeconds(0.3);  // by now it can't be seen any more
        Play(next, "Hatched");
        title->GetObject().SetActive(false);  // it would shine through the stars
        co_await seen;
    }
    isDone = true;
    title->GetObject().SetActive(true);
    submit->GetObject().SetActive(true);
}

std::vector<FlyingGoods> HatchTogether::Goods() const {
    std::vector<FlyingGoods> all;
    for (size_t i = 0; i < hatching.size(); ++i) all.push_back(hatching[i].From(nests->Child(i).Position()));
    return all;
}

void HatchTogether::FadeAway() {
    nests->SetActive(false);
    Celebration::FadeAway();
}

void HatchTogether::OnReturned() {
    Celebration::OnReturned();
    for (size_t i = 0; i < nests->ChildCount(); ++i) nests->Child(i).Destroy();
    // FadeAway hides the nests, so they are switched on again for the next showing.
    nests->SetActive(true);
}

}  // namespace game
