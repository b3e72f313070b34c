/*
 * Shows the gold of a run and offers more of it for a video, up to a daily number from the remote
 * configuration. Load works out the amounts and fills the labels, Show pops the parts in, and a
 * tap starts Watch. The reward is given in a callback bound to the save's life and not to the
 * panel's; PostWatchAds only celebrates what was already given.
 */
#include "game/ui/menu/results/found/CoinDropPanel.h"

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/motion/Tween.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/VideoConfig.h"
#include "game/core/AudioManager.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Session.h"
#include "game/player/save/Wallet.h"
#include "game/player/services/QVAdsHelper.h"
#include "game/ui/menu/results/IGameOverUIController.h"
#include "game/ui/menu/results/found/GoldCollectedController.h"

namespace game {

DESCRIBE(CoinDropPanel) {
    AUTHORED(goldCollected, txtBonusGold, txtBonusPostGold, txtGoldMultiplier, txtLimit, btnWatchAds,
             watchAdsHolder, rewardsHolder, psFirework);
}

// Creates the record on first use, so callers can count on having one.
static VideoAdData& Videos() {
    auto& videos = DataManager::Instance().videoAdData;
    if (!videos) videos = std::make_unique<VideoAdData>();
    return *videos;
}

static int LeftToday() { return RemoteConfig::Get<VideoConfig>().maxGoldBonuses - Videos().coinDropRVCount; }

bool CoinDropPanel::ShouldShowClaimAds() { return LeftToday() > 0; }

void CoinDropPanel::OnCreated() {
    rewardsHolder->SetActive(false);
    btnWatchAds->tapped.Add(this, [this] {
        // Further taps start nothing while watching holds a routine; otherwise one offer could run
        // several videos.
        if (!watching) watching = StartRoutine(Watch());
    });
}

void CoinDropPanel::Load(int collected, int collectedBonus) {
    // Whatever somebody sets from afar: a video never takes gold away.
    const int multiplier = RemoteConfig::Get<VideoConfig>().goldBonusMultiplier;
    gold = collected + collectedBonus;
    // The video adds only what goes beyond the gold already earned: 1000 and a bonus of 200 at a
    // multiplier of 3 make gold 1200 and bonus 2400.
    bonus = gold * (multiplier - 1);
    goldCollected->Set(collected, collectedBonus);
    txtBonusGold->SetText(Format("+{0:N0}", bonus));
    txtBonusPostGold->SetText(Format("+{0:N0}", bonus));
    txtBonusPostGold->GetObject().SetActive(false);
    txtGoldMultiplier->SetText(Format("x{0}", multiplier));
    txtLimit->SetText(Texts::Fill("UI/Daily Limit", LeftToday()));
    // A multiplier of 1 or less makes the bonus zero or negative, and a run without gold makes it
    // zero; the offer is then hidden even with videos left today.
    watchAdsHolder->SetActive(ShouldShowClaimAds() && bonus > 0);
    rewardsHolder->SetActive(false);
}

Routine CoinDropPanel::Show() {
    const auto& screen = IGameOverUIController::Of(*this);
    rewardsHolder->SetActive(true);
    for (const Ref<Object>& part : {Ref(&goldCollected->GetObject()), watchAdsHolder}) {
        part->SetLocalScale(0);
        ScaleTo(*part, 1, 0.3f).Ease(Ease::OutBack).Delay(part == watchAdsHolder ? 0.15f : 0);
    }
    AudioManager::PlaySound("soundRewardAppear");
    co_await screen.Beat(0.4);
}

// The player has the gold even if this screen is left meanwhile.
Routine CoinDropPanel::Watch() {
    // The amount is copied into the callback, which therefore needs nothing of the panel when the
    // video ends.
    const auto give = [more = bonus](bool watched) {
        if (!watched) return false;
        ++Videos().coinDropRVCount;
        Session::Current().justWatchRVGoldBonus = true;
        ReceiveReward({{ItemID::gold, more}});
        return true;
    };
    const Request<bool> given = QVAdsHelper::WatchFor("coin_drop_story_mode").Then(DataManager::Life(), give);
    // The callback's result comes back here: false for a video not watched to its reward, which
    // leaves the offer standing.
    if (co_await given) co_await PostWatchAds();
}

Routine CoinDropPanel::PostWatchAds() {
    watchAdsHolder->SetActive(false);
    psFirework->Play();
    // Counts up to the run's own total, 1200 in the example above; the video's 2400 then drops in
    // on its own label.
    co_await goldCollected->SetWithAnim(gold, 0.5f);
    txtBonusPostGold->GetObject().SetActive(true);
    txtBonusPostGold->GetObject().SetLocalScale(3);
    AudioManager::PlaySound("soundRewardAppear");
    co_await ScaleTo(*txtBonusPostGold, 1, 0.15f).Ease(Ease::InOutQuad);
    ShakeMove(*rewardsHolder, {5, 5}, 0.2f);
}

}  // namespace game
