/*
 * Fills the shared page from the View that a derived page builds in Look, and starts a run from
 * its play button. Refresh keeps that View, so the stamina that Fly passes on to AskForRun is the
 * amount last shown. What to ask for and how to plan the run come from the derived page through
 * Ask and Plan.
 */
#include "game/ui/menu/battle/BattlePage.h"

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/maps/MapIcons.h"
#include "game/net/RunReplies.h"
#include "game/ui/cards/StarsHelper.h"
#include "game/ui/cards/UIItemSimple.h"
#include "game/ui/menu/battle/BattleController.h"
#include "game/ui/menu/battle/RunStart.h"
#include "game/ui/menu/battle/SkyWindow.h"

namespace game {

DESCRIBE(BattlePage) {
    AUTHORED(mode, window, textPlace, textNext, textBest, textCost, starPlate, stars, sights, play);
}

static constexpr size_t places = 5;  // for what can be seen
static constexpr Vec2 sizeOfSight{118, 118};

void BattlePage::OnCreated() {
    play->tapped.Add(this, [this] {
        // Further taps do nothing while a start is still under way.
        if (!flying) flying = StartRoutine(Fly());
    });
}

// ---- what can be seen

std::vector<BattlePage::Sight> BattlePage::SightsOf(const MapInfo& map) {
    std::vector<Sight> sights;
    for (const MapInfo::EnemyInfo& enemy : map.listEnemyInfo)
        if (enemy.avatar) sights.push_back({enemy.avatar});
    // What is special can't be left out, however many live there.
    std::vector<Sight> special;
    for (const auto& [picture, description] : MapIcons::Instance().SpecialsOf(map))
        special.push_back({picture, description});
    // Four enemies and two specials make 6, so the enemies are cut to 3 and the total is 5. With
    // six specials no enemies stay, and min keeps the unsigned subtraction from wrapping around.
    if (sights.size() + special.size() > places) sights.resize(places - std::min(places, special.size()));
    sights.insert(sights.end(), special.begin(), special.end());
    return sights;
}

void BattlePage::Refresh() {
    view = Look();
    window->Show(view.sky, view.landmark);
    textPlace->SetText(view.place);
    textNext->SetText(view.next);
    textBest->SetText(view.best);
    textCost->SetText(std::to_string(view.stamina));
    starPlate->SetActive(view.ofStars > 0);
    stars->SetStar(view.stars, view.ofStars);
    // Goes by the slots of the template: those without a sight are switched off, and sights beyond
    // the last slot are not shown.
    for (size_t i = 0; i < sights.size(); ++i) {
        const bool isThere = i < view.sights.size();
        sights[i]->GetObject().SetActive(isThere);
        if (!isThere) continue;
        const auto& [picture, name, description] = view.sights[i];
        sights[i]->SetValue(picture, 0, sizeOfSight, "ui/slot");
        sights[i]->SetInfomationToPopup(name, description);
    }
    play->GetObject().SetActive(view.canFly);
}

// ---- and off

Routine BattlePage::Fly() {
    // The routine calls back into this page: Ask once the checks have passed, Plan after the
    // answer, makeRoom only when something is full.
    return AskForRun({
        .stamina = view.stamina,
        .ask = [this] { return Ask(); },
        .plan = [this] { return Plan(); },
        .makeRoom = [this](MenuPanel::Name at) { GetObject().FindAbove<BattleController>()->LeaveFor(at); },
    });
}

}  // namespace game
