/*
 * Draws one ship's berth in two steps. Show fills in pictures and texts and stores three flags;
 * SetDistance turns these into visibility, light and transparency. It therefore has to be called
 * after Show, or the looks that depend on the flags stay those of the ship before.
 */
#include "game/ui/menu/ships/harbour/ShipBerth.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/player/save/ships/MountData.h"
#include "game/ui/cards/squads/StarsHelper.h"

namespace game {

DESCRIBE(ShipBerth) {
    AUTHORED(berth, chosen, ship, lock, hearts, flag, grows, textLevel, textHearts, textSquad, stars);
}

static const char* BerthOf(Element element) {
    switch (element) {
        case Element::fire:
            return "ships/berth@fire";
        case Element::water:
            return "ships/berth@water";
        default:
            return "ships/berth@wood";
    }
}

void ShipBerth::Show(const MountDetail& shown) {
    const IMountInfo* info = shown.Info();
    const ModelInfo* model = info ? info->Model(shown.levelEvolution) : nullptr;
    isThere = shown.hasSummoned;
    berth->Show(isThere ? BerthOf(info ? info->element : Element::unknown) : "ships/berth");
    ship->Show(model ? model->Icon() : nullptr);
    lock->GetObject().SetActive(!isThere);
    hearts->SetActive(!isThere);
    textHearts->SetText(Format("{0}/{1}", int{shown.soulStone}, shown.NumSoulStonesNeedToSummon()));
    textLevel->SetText(isThere ? Texts::Fill("Run/Level", shown.level) : "");
    stars->SetStar(isThere ? shown.levelEvolution : 0, isThere ? shown.levelEvolution : 0);
    // A negative index means no squad. Squads count from 0 but are shown from 1, so index 0 reads
    // 1.
    const int squad = Ships().GetShipFormationIndex(shown);
    isInSquad = squad >= 0;
    textSquad->SetText(std::to_string(squad + 1));
    canGrow = shown.CanSummon() || shown.CanFeedToEvolve();
}

void ShipBerth::SetDistance(float fromMiddle) {
    // The change is complete half a berth from the middle: 0.25 gives 0.5, and from 0.5 on it is
    // 1.
    const float away = std::clamp(fromMiddle * 2, 0.0f, 1.0f);
    chosen->color.a = 1 - away;
    // In the middle the squads' own flags say so, and its star shines.
    flag->SetActive(isInSquad && away > 0.5f);
    grows->SetActive(canGrow && away > 0.5f);
    const Color shadow = {0.29f, 0.21f, 0.58f, 0.88f};
    const Color light = {1, 0.94f, 0.72f, 0.69f * (1 - away)};
    lock->color.a = away;
    // The glow of a summoned ship fades out with distance, while the shadow of a missing one keeps
    // its strength.
    ship->flash = isThere ? light : shadow;
    // Faint in the middle and opaque outside: a summoned ship at 0.25 has 0.725.
    ship->color.a = Lerp(isThere ? 0.45f : 0.25f, 1.0f, away);
}

}  // namespace game
