/*
 * Shows the ships on offer and answers the waiting caller with the one submitted. Each seat's tap
 * leads to FocusTamblet, which lifts that ship, lowers the others as needed, fills in the texts
 * and unlocks the submit button. Submitting hands over the type and destroys the screen.
 */
#include "game/ui/menu/ships/ChooseTamblet_Controller.h"

#include "engine/base/Texts.h"
#include "engine/draw/DrawGroup.h"
#include "engine/motion/Looks.h"
#include "engine/scene/Template.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/AudioManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/squads/ModelLook.h"
#include "game/ui/widgets/signs/SetUsable.h"

namespace game {

DESCRIBE(ChooseTamblet_Controller) { AUTHORED(offers, textName, textInformation, buttonSubmit); }

static constexpr float seconds = 0.4f;
// The two differ only in the last part, so a change between them fades the tint in or out and
// keeps its hue.
static constexpr Color dusk{0.24f, 0.17f, 0.5f, 0.5f}, light{0.24f, 0.17f, 0.5f, 0};

Request<MountType> ChooseTamblet_Controller::Choose() {
    return Template::Load("ui/menu/ships/first-ship")->Create().Get<ChooseTamblet_Controller>().answer;
}

void ChooseTamblet_Controller::OnCreated() {
    for (size_t i = 0; i < offers.size(); ++i) {
        const IMountInfo& info = *DOListShip::GetMountInfo(offers[i].mountType);
        // Each ship is shown in the look of its basic evolution level.
        offers[i].seat->GetObject().Get<ModelLook>().Show(info.Model(info.basicLevelEvolution));
        offers[i].seat->GetObject().Get<Button>().tapped.Add(this, [this, i] { FocusTamblet(i); });
    }
    textName->SetText("");
    textInformation->SetText("");
    SetUsable(*buttonSubmit, false);
    buttonSubmit->tapped.Add(this, &ChooseTamblet_Controller::OnClickButtonSubmit);
    buttonSubmit->tappedUnusable.Add(this, [] {
        PopupManager::Instance().CreateToast(Texts::Of("LoginIntroRegister/PleaseSelectTamblet"));
    });
}

static void Shade(const Box& seat, Color to) {
    seat.GetObject().ForEachBelow<DrawGroup>(
        [to](DrawGroup& look) { ChangeTo(look, member<&DrawGroup::flash>, to, seconds); });
}

void ChooseTamblet_Controller::Fly(const Offer& offer) const {
    Box& seat = *offer.seat;
    Shade(seat, light);
    ScaleTo(seat, 1.2f, seconds);
    const Vec2 up(seat.Offset().x, 160), down(seat.Offset().x, 120);
    // Starts only when the rise is over: the ship then sways between 160 and 120 until another
    // movement takes its place.
    SlideTo(seat, up, seconds).Then(&seat, [&seat, down] {
        SlideTo(seat, down, seconds).Ease(Ease::InOutSine).PingPong();
    });
}

void ChooseTamblet_Controller::Land(const Offer& offer) const {
    Box& seat = *offer.seat;
    Shade(seat, dusk);
    ScaleTo(seat, 1, seconds);
    SlideTo(seat, {seat.Offset().x, 0}, seconds);
}

void ChooseTamblet_Controller::FocusTamblet(size_t index) {
    // A tap on the ship already chosen would otherwise restart its rise and sound.
    if (selected == static_cast<int>(index)) return;
    for (size_t i = 0; i < offers.size(); ++i) {
        if (i == index)
            Fly(offers[i]);
        else if (selected < 0 || selected == static_cast<int>(i))
            Land(offers[i]);
    }
    // Set after the loop, which still needs the earlier choice.
    selected = static_cast<int>(index);
    AudioManager::PlaySound("buttonClicked");
    const IMountInfo& info = *DOListShip::GetMountInfo(offers[index].mountType);
    textName->SetText(info.MountName());
    textInformation->SetText(info.Description());
    SetUsable(*buttonSubmit, true);
}

void ChooseTamblet_Controller::OnClickButtonSubmit() {
    // Needs a choice: selected starts at -1, and the button stays unusable until FocusTamblet has
    // set it.
    answer(MountType{offers[static_cast<size_t>(selected)].mountType});
    GetObject().Destroy();
}

}  // namespace game
