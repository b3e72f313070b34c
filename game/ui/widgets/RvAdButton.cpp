/*
 * Chooses between the video and the gift icon whenever the button is enabled or one of two game
 * events comes. With hasLimit set it leaves the choice to callers of ShowAd and ShowFree.
 */
#include "game/ui/widgets/RvAdButton.h"

#include "engine/ui/ImageView.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/progress/shop/offers/PremiumCards.h"
#include "game/player/save/DataManager.h"

namespace game {

DESCRIBE(RvAdButton) { AUTHORED(hasLimit); }

void RvAdButton::OnCreated() {
    for (const GameEvent change : {GameEvent::OnActiveSkipAd, GameEvent::OnBuyMonthlyCard})
        EventSystemServiceStatic::AddListener(this, change, &RvAdButton::Check);
}

void RvAdButton::Check() {
    // Without a loaded save the icon stays as it is.
    if (hasLimit || !DataManager::IsInited()) return;
    ShouldRemoveAllRV() ? ShowFree() : ShowAd();
}

void RvAdButton::ShowAd() const { GetObject().Get<ImageView>().Show("icons/video"); }
void RvAdButton::ShowFree() const { GetObject().Get<ImageView>().Show("icons/gift"); }

}  // namespace game
