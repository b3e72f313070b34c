#pragma once
// A piece of equipment as it is seen wherever it is: on a washing line, in a bubble at the ship, in a bowl of
// the forge. Its light tells how rare it is. One that is held for half a second can be carried away.

#include <memory>
#include <vector>

#include "engine/ui/Button.h"
#include "game/Game.h"

namespace engine {
class ImageView;
class Label;
struct Picture;
}  // namespace engine

namespace game {

class UIStarList;
struct EquipmentItemData;

class EquipmentCell final : public Button {
    COMPONENT(EquipmentCell, Button)

  public:
    using Piece = std::shared_ptr<EquipmentItemData>;

    Event<const Touch&> pickedUp;
    bool marksNew = true;

    void Show(const Piece& piece);   // null: an empty place
    void ShowCount(size_t equals);   // that hang there with it
    void ShowBetter(bool isBetter);  // than what the ship wears
    // Only its light is left there: it lies somewhere else for now.
    void SetAway(bool isAway);
    void Swing(float degrees);
    const Piece& Shown() const { return equipmentDetail; }
    Vec2 Middle() const;  // of its picture, in the world

    uint8_t TakesTouches() const override;
    void OnLongPress(const Touch& touch) override { pickedUp(touch); }
    void OnReturned() override;

  private:
    Ref<ImageView> icon, halo, shine, frame, imageType,
        imgOwner;  // these and the next may be missing, but for the icon
    Ref<Object> hanging, owner, imageNew, imageBetter, effect5Stars;
    Ref<Label> textLevel, textCount;
    Ref<UIStarList> stars;
    Ref<Object> somebody, nobody;        // what is seen of a piece, and of an empty place
    std::vector<const Picture*> frames;  // one for each rarity

    Piece equipmentDetail;
};

}  // namespace game
