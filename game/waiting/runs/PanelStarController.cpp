/*
 * Install chooses the background and the number of stars, and DoActionShow, called after it,
 * reveals them one by one.
 */
#include "game/waiting/runs/PanelStarController.h"

#include "engine/motion/Tween.h"

namespace game {

DESCRIBE(PanelStarController) { AUTHORED(bgWin, bgLose, listStar); }

void PanelStarController::Install(bool isWin, int stars) {
    if (std::exchange(isInstalled, true)) return;
    // With three stars in the list, a win needs 1 to 3 of them to get the winning background.
    const bool isVictory = isWin && stars >= 1 && stars <= static_cast<int>(listStar.size());
    bgWin->SetActive(isVictory);
    bgLose->SetActive(!isVictory);
    for (const auto& star : listStar) star->SetActive(false);
    numStar = isVictory ? stars : 0;
}

Routine PanelStarController::DoActionShow() {
    // Three stars take 1.2 + 3 * 0.3 = 2.1 seconds, none takes 2.
    co_await Seconds(numStar == 0 ? 2 : 1.2);
    for (int i = 0; i < numStar; ++i) {
        listStar.at(i)->SetActive(true);
        PunchScale(*listStar[i], {0.3f, 0.3f}, 0.3f, 3);
        co_await Seconds(0.3);
    }
}

}  // namespace game
