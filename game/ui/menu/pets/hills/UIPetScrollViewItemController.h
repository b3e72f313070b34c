#pragma once
// Somebody who stands in a list of pets: on the hills at home, on the blanket among those who would give what
// they have, or as a shadow that isn't here yet. Its templates are ui/menu/pets/spot and ui/menu/pets/guest.

#include <string>

#include "engine/scene/Component.h"
#include "engine/ui/Button.h"
#include "game/catalogue/Element.h"
#include "game/core/Kinds.h"

namespace engine {
class Box;
class Button;
class ImageView;
class Label;
struct Picture;
}  // namespace engine

namespace game {

struct IPetInfo;
struct ModelInfo;
struct PetDetail;
struct PetShard;

// The picture of where pets of an element like to stand; another one with "-front" lies before their feet.
const char* GroundOf(Element element);

class UIPetScrollViewItemController final : public Component {
    COMPONENT(UIPetScrollViewItemController, Component)

  public:
    void Show(const PetDetail& pet);
    void ShowShards(const PetShard& shards);   // who would come for enough of them
    void ShowKind(PetType pet, bool isKnown);  // in the book
    void ShowNobody();
    void SetChosen(bool on);
    void Hop();
    void SetOff();  // to the view that opens next, where it is seen alive

    Vec2 Middle() const;  // of who stands there, in the world
    const Picture* Portrait() const;
    Button& GetButton() const { return *button; }

    void OnFrame() override;

  private:
    void Stand(const IPetInfo& pet, const ModelInfo& look, bool isShadow);
    void Dress(int stars, Element element);
    void Say(const std::string& words, int stars);
    void ShowSigns(const PetDetail& pet);

    Ref<Button> button;
    Ref<Object> somebody, body;
    Ref<ImageView> regalia, gathered;  // what its stars gave it; how much of it is there by now
    Ref<ImageView> ground, front, portrait, stars, sign;
    Ref<Box> plate;
    Ref<Label> words;
    Ref<Object> chosen, isNew, isLocked, perch;  // any may be missing
    Ref<ImageView> perched;                      // the ship that it flies with
    bool isOnHill = true;                        // otherwise it sits on the ground that its template has
    float phase = 0;                             // nobody breathes like the next one
};

}  // namespace game
