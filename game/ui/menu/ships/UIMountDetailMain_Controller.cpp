/*
 * Draws the ship in view with its formation, name, element, stars and gun, and plays what happens
 * to it. Show stores the squad and either draws it at once or starts a change, in which the old
 * ship sinks away and the new one rises. ShowNow is the one place where the stored squad is put on
 * screen, and both the change and the evolution call it at the moment that hides the swap.
 */
#include "game/ui/menu/ships/UIMountDetailMain_Controller.h"

#include "engine/draw/DrawGroup.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Looks.h"
#include "engine/ui/Box.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/catalogue/ships/ShipElementLook.h"
#include "game/core/AudioManager.h"
#include "game/save/ships/MountData.h"
#include "game/ui/cards/CardLooks.h"
#include "game/ui/cards/FormationUiLoader.h"
#include "game/ui/cards/StarsHelper.h"
#include "game/ui/menu/ships/UIShowGunOfShip.h"

namespace game {

DESCRIBE(UIMountDetailMain_Controller) {
    AUTHORED(formation, ship, plate, textName, element, halo, stars, gun, levelUp, evolution);
}

FormationUiLoader& UIMountDetailMain_Controller::Formation() const { return *formation; }

void UIMountDetailMain_Controller::Show(const DataHelper::SquadData& shown, int direction) {
    // Stored even during a change, which reads it when it swaps the ships and once more at its
    // end.
    squad = shown;
    if (changing) return;  // which ends with the squad as it is then
    // The first ship, and the same ship with new values, appear without a flight.
    if (seen != MountType::None && seen != squad.mountDetail->mountType)
        changing = StartRoutine(Change(direction));
    else
        ShowNow();
}

void UIMountDetailMain_Controller::ShowNow() {
    const MountDetail& now = *squad.mountDetail;
    seen = now.mountType;
    formation->Load(squad, now.hasSummoned);
    formation->GetObject().Get<Group>().grey = now.hasSummoned ? 0 : 1;
    gun->Show(now);
    Name();
}

void UIMountDetailMain_Controller::Name() {
    const MountDetail& now = *squad.mountDetail;
    const IMountInfo* info = now.Info();
    const Element kind = info ? info->element : Element::unknown;
    textName->SetText(info ? info->MountName() : "");
    element->Show(EmblemOf(kind));
    // Takes the element's colour but keeps the opacity the halo already has.
    halo->color = ShipElementLook::Of(kind).color.WithAlpha(halo->color.a);
    stars->SetStar(now.levelEvolution, MountData::levelEvolutionMax);
}

// ---- one lands, the next rises

Routine UIMountDetailMain_Controller::Change(int direction) {
    constexpr Vec2 quay{0, -470};
    // With direction 1 this is -60: the old ship leaves 60 to the left and the new one starts 60
    // to the right. With 0 both move straight.
    const float side = -60.0f * static_cast<float>(direction);
    gun->Cease();
    Object& flier = ship->GetObject();
    // The place of rest is noted once, before the first flight moves the ship; zero stands for not
    // noted yet.
    if (rest == Vec2()) rest = ship->Offset();
    FadeTo(*plate, 0, 0.1f).RealTime();
    ScaleTo(flier, 0.3f, 0.14f).Ease(Ease::InQuad).RealTime();
    co_await SlideTo(*ship, rest + quay + Vec2(side, 0), 0.14f).Ease(Ease::InQuad).RealTime();
    ShowNow();
    PlayOnShip("takeOff");
    ship->SetOffset(rest + quay - Vec2(side, 0));
    FadeTo(*plate, 1, 0.2f).RealTime();
    ScaleTo(flier, 1, 0.34f).Ease(Ease::OutBack).RealTime();
    co_await SlideTo(*ship, rest, 0.34f).Ease(Ease::OutCubic).RealTime();
    // Cleared first, because Show returns at once while a change is running.
    changing = {};
    Show(squad);  // somebody may have gone on meanwhile
}

// ---- what happens to it

void UIMountDetailMain_Controller::PlayOnShip(const char* clip) {
    if (Animator* animator = ship->GetObject().FindChild("flight")->FindBelow<Animator>())
        animator->Play(clip);
}

void UIMountDetailMain_Controller::Flash(float strength, float seconds) {
    ship->GetObject().ForEachBelow<DrawGroup>([=](DrawGroup& look) {
        look.flash = {1, 0.98f, 0.85f, strength};
        ChangeTo(look, member<&DrawGroup::flash>, Color{1, 0.98f, 0.85f, 0}, seconds).RealTime();
    });
}

void UIMountDetailMain_Controller::StartPlayUpgradeEffect() {
    levelUp->Create(&ship->GetObject()).SetLocalPosition({});
    Flash(0.7f, 0.4f);
}

void UIMountDetailMain_Controller::StartPlayGlowEffect() {
    Flash(0.9f, 0.5f);
    PunchScale(ship->GetObject(), {0.18f, 0.18f}, 0.4f, 1, 0);
}

Routine UIMountDetailMain_Controller::StartEvolve() {
    gun->Cease();
    evolution->Create(&ship->GetObject()).SetLocalPosition({});
    // Ten charges of 0.2 seconds take two seconds. The shake grows from 1.2 to 4.8 and the flash
    // from 0 to 0.9.
    for (int charge = 0; charge < 10; ++charge) {
        AudioManager::PlaySound("soundGiftBoxCharge");
        ShakeMove(*ship->GetObject().FindChild("flight"),
                  Vec2(4, 4) * (0.3f + static_cast<float>(charge) / 10), 0.2f);
        Flash(0.1f * static_cast<float>(charge), 0.3f);
        co_await Seconds(0.2);
    }
    AudioManager::PlaySound("sfxMountEvolution");
    // The new look is loaded before the flash and the clip, which work on whatever is below the
    // ship at that moment.
    ShowNow();
    Flash(1, 0.7f);
    PlayOnShip("takeOff");
    co_await Seconds(0.2);
}

}  // namespace game
