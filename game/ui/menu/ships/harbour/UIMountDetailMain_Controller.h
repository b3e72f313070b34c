#pragma once
// The ship on its disc, as alive as in a run, with the pets of its squad at its sides and its name and stars
// above. What happens to the ship is seen here: another one rises, it grows, it gains a star.

#include "engine/base/Hold.h"
#include "engine/scene/Component.h"
#include "game/core/Kinds.h"
#include "game/player/save/Squads.h"

namespace engine {
class Box;
class Group;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class FormationUiLoader;
class ShipEffects;
class StarsHelper;
class UIShowGunOfShip;

class UIMountDetailMain_Controller final : public Component {
    COMPONENT(UIMountDetailMain_Controller, Component)

  public:
    // Another ship than before rises from the quay, in this direction: -1, 0 or 1.
    void Show(const SquadMembers& squad, int direction = 0);
    void StartPlayUpgradeEffect();  // it has grown, or learned something
    void StartPlayGlowEffect();     // it flies in another squad
    void Greet();                   // whoever taps it
    // While it is held, the ship looks as it did: something is about to happen to it.
    Hold KeepLooks() { return kept.Take(); }
    Routine StartEvolve(bool comes = false);  // about two seconds, then it is seen as it is now

    FormationUiLoader& Formation() const;

  private:
    void ShowNow();
    void Name();
    Routine Change(int direction);

    Ref<FormationUiLoader> formation;
    Ref<Box> ship;  // what rises and lands
    Ref<Group> plate;
    Ref<Label> textName;
    Ref<ImageView> element, halo;
    Ref<StarsHelper> stars;
    Ref<UIShowGunOfShip> gun;
    Ref<ShipEffects> effects;

    SquadMembers squad;
    MountType seen{};
    Vec2 rest;  // where the ship is when nothing moves it
    Routine changing;
    Holds kept{[this](bool held) {
        if (!held && squad.mountDetail) Show(squad);
    }};
};

}  // namespace game
