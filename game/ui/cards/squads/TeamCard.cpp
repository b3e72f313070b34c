/*
 * Fills one card from a ship, a pet or nobody. Both SetData methods first call Show, which resets
 * the grey and the two badges, and then set what is special to their kind. The chosen mark is kept
 * apart: new data leaves it as it was.
 */
#include "game/ui/cards/squads/TeamCard.h"

#include "engine/base/Texts.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/player/save/ships/MountData.h"
#include "game/ui/cards/CardLooks.h"
#include "game/ui/cards/squads/StarsHelper.h"

namespace game {

DESCRIBE(TeamCard) {
    AUTHORED(face, chosen, somebody, imageNew, imageLock, border, imageIcon, imageType, textLevel, stars);
}

void TeamCard::SetData(const MountDetail& ship) {
    const IMountInfo* info = ship.Info();
    Show(info ? info->Model(ship.levelEvolution) : nullptr, info ? info->element : Element::unknown,
         ship.level, ship.levelEvolution, MountData::levelEvolutionMax);
    // This must come after Show, which sets grey back to 0.
    face->grey = ship.hasSummoned ? 0 : 1;
}

void TeamCard::SetData(const PetDetail& pet) {
    const IPetInfo* info = pet.Info();
    // The evolution is passed as both lit and total, so a pet at 3 gets three stars, all lit. A
    // ship is measured against levelEvolutionMax instead.
    Show(info ? info->Model(pet.levelEvolution) : nullptr, info ? info->element : Element::unknown, pet.level,
         pet.levelEvolution, pet.levelEvolution);
    imageNew->SetActive(pet.isNew);
    imageLock->SetActive(pet.isLocked);
}

void TeamCard::Show(const ModelInfo* model, Element element, int level, int lit, int total) {
    somebody->SetActive(true);
    face->grey = 0;
    imageNew->SetActive(false);
    imageLock->SetActive(false);
    border->Show(FrameOf(element));
    imageIcon->Show(model ? model->Icon() : nullptr);
    imageType->Show(EmblemOf(element));
    textLevel->SetText(Texts::Fill("Run/Level", level));
    stars->SetStar(lit, total);
}

void TeamCard::ShowNobody() {
    somebody->SetActive(false);
    border->Show(FrameOf(Element::unknown));
    // Otherwise a card that last held an unsummoned ship would stay grey.
    face->grey = 0;
}

void TeamCard::SetChosen(bool on) {
    // The punch plays only on the change from off to on, so the old state has to be read before
    // the next line overwrites it.
    if (on && !chosen->IsSwitchedOn()) PunchScale(*face, {0.06f, 0.06f}, 0.25f, 2);
    chosen->SetActive(on);
}

}  // namespace game
