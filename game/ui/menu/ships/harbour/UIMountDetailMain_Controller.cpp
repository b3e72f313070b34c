/*
 * Shows one squad's ship with its formation, name, stars and guns, and moves between ships. Show
 * stores the squad, then either redraws in place through ShowNow or runs Change, which lands the
 * old ship, calls ShowNow while it is down and lets the new one rise. While a change runs or the
 * looks are held, Show stores and does no more.
 */
#include "game/ui/menu/ships/harbour/UIMountDetailMain_Controller.h"

#include "engine/motion/Looks.h"
#include "engine/ui/Box.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/catalogue/ships/ShipElementLook.h"
#include "game/player/save/ships/MountData.h"
#include "game/ui/cards/CardLooks.h"
#include "game/ui/cards/squads/FormationUiLoader.h"
#include "game/ui/cards/squads/StarsHelper.h"
#include "game/ui/menu/ships/harbour/ShipEffects.h"
#include "game/ui/menu/ships/harbour/UIShowGunOfShip.h"

namespace game {

DESCRIBE(UIMountDetailMain_Controller) {
    AUTHORED(formation, ship, plate, textName, element, halo, stars, gun, effects);
}

FormationUiLoader& UIMountDetailMain_Controller::Formation() const { return *formation; }

void UIMountDetailMain_Controller::Show(const SquadMembers& shown, int direction) {
    squad = shown;
    if (changing || kept) return;  // which end with the squad as it is then
    // Nothing flies on the first call or when the type stays the same, as after a new level.
    if (seen != MountType::None && seen != squad.mountDetail->mountType)
        changing = StartRoutine(Change(direction));
    else
        ShowNow();
}

void UIMountDetailMain_Controller::ShowNow() {
    const MountDetail& now = *squad.mountDetail;
    seen = now.mountType;
    formation->Load(squad, now.hasSummoned);
    ShipEffects::ShowAsShadow(formation->GetObject(), !now.hasSummoned);
    gun->Show(now);
    Name();
}

void UIMountDetailMain_Controller::Name() {
    const MountDetail& now = *squad.mountDetail;
    const IMountInfo* info = now.Info();
    const Element kind = info ? info->element : Element::unknown;
    textName->SetText(info ? info->MountName() : "");
    element->Show(EmblemOf(kind));
    // Only the hue follows the element; the halo keeps the alpha it has.
    halo->color = ShipElementLook::Of(kind).color.WithAlpha(halo->color.a);
    stars->SetStar(now.levelEvolution, MountData::levelEvolutionMax);
}

// ---- one lands, the next rises

Routine UIMountDetailMain_Controller::Change(int direction) {
    constexpr Vec2 quay{0, -470};
    // With direction 1 the old ship lands at x -60 and the new one starts at +60; with 0 both move
    // straight.
    const float side = -60.0f * static_cast<float>(direction);
    gun->Cease();
    Object& flier = ship->GetObject();
    // Read before the first slide, so that later changes return to the same spot. Zero counts as
    // not read yet.
    if (rest == Vec2()) rest = ship->Offset();
    FadeTo(*plate, 0, 0.1f).RealTime();
    ScaleTo(flier, 0.3f, 0.14f).Ease(Ease::InQuad).RealTime();
    co_await SlideTo(*ship, rest + quay + Vec2(side, 0), 0.14f).Ease(Ease::InQuad).RealTime();
    ShowNow();
    effects->Play("takeOff");
    ship->SetOffset(rest + quay - Vec2(side, 0));
    FadeTo(*plate, 1, 0.2f).RealTime();
    ScaleTo(flier, 1, 0.34f).Ease(Ease::OutBack).RealTime();
    co_await SlideTo(*ship, rest, 0.34f).Ease(Ease::OutCubic).RealTime();
    // Must come before Show, which returns early while a change is set.
    changing = {};
    Show(squad);  // somebody may have gone on meanwhile
}

// ---- what happens to it

void UIMountDetailMain_Controller::StartPlayUpgradeEffect() { effects->Grow(); }
void UIMountDetailMain_Controller::StartPlayGlowEffect() { effects->Glow(); }
void UIMountDetailMain_Controller::Greet() {
    if (squad.mountDetail->hasSummoned) effects->Play("takeOff");
}

Routine UIMountDetailMain_Controller::StartEvolve(bool comes) {
    gun->Cease();
    // ShowNow passes by the checks in Show, so the new look appears even while KeepLooks is held.
    co_await effects->StartRoutine(effects->Rise([this] { ShowNow(); }, comes));
}

}  // namespace game
