#pragma once
// The book of pets: all that there are, those that nobody has met yet as shadows. It lies open, and turns to
// whoever is tapped.
//
//     co_await Go("Kinnadex", {.what = "Pet_05"});

#include <vector>

#include "game/core/Kinds.h"
#include "game/ui/menu/frame/MenuScreen.h"

namespace engine {
class ImageView;
class Label;
}  // namespace engine

namespace game {

class UIPetScrollViewController;

class Kinnadex_Controller final : public MenuScreen {
    COMPONENT(Kinnadex_Controller, MenuScreen)

  public:
    PetType SelectedPetType() const { return selectedPetType; }
    void StartChangePet(PetType pet);

    void OnCreated() override;

  protected:
    void GoTo(const Destination& to) override;
    void Refresh() override;

  private:
    Routine Turn();
    void ShowPage();

    Ref<UIPetScrollViewController> kinds;
    Ref<Object> leaf, page, hint;  // what turns, and what is written on it
    Ref<ImageView> portrait, spot, spotFront, element, attackIcon;
    Ref<Label> textCollected, textName, textDescription, textAttackName, textAttack;

    std::vector<PetType> listPetCanShow;
    PetType selectedPetType = PetType::None;
    Routine turning;
};

}  // namespace game
