/*
 * Lays the still picture of the last fight over the menu if that run's result waits to be shown,
 * and fades it out when Leave is called. Without a run, or after a demo ship, it stays hidden.
 */
#include "game/ui/menu/results/LastFight.h"

#include "engine/app/StillPicture.h"
#include "engine/motion/Looks.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "game/fight/run/end/RunResults.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/save/DataManager.h"

namespace game {

DESCRIBE(LastFight) {}

void LastFight::OnCreated() {
    const auto last = DataManager::IsInited() ? RunResults::Last() : nullptr;
    const bool isThere = last && !last->isShown && !last->isDemoShip;
    GetObject().SetActive(isThere);
    if (isThere)
        GetObject().FindDescendant("picture")->Get<ImageView>().Show(StillPicture::Current().Shown());
}

void LastFight::Leave() {
    FadeTo(GetObject().Get<Group>(), 0, 0.35f).Then(this, [this] {
        // The picture is forgotten only after the fade, which still shows it.
        GetObject().SetActive(false);
        StillPicture::Current().Forget();
    });
}

}  // namespace game
