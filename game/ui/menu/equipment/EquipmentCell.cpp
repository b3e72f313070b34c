/*
 * Draws a piece of equipment into a template that may leave out many of the parts, which is why
 * Show checks for them before use. The rarity picks light, frame and stars. The cell keeps a share
 * of the piece, by which TakesTouches decides whether it can be picked up.
 */
#include "game/ui/menu/equipment/EquipmentCell.h"

#include <algorithm>

#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/ui/cards/squads/StarsHelper.h"

namespace game {

DESCRIBE(EquipmentCell) {
    AUTHORED(icon, halo, shine, frame, imageType, imgOwner, hanging, owner, imageNew, imageBetter,
             effect5Stars, textLevel, textCount, stars, somebody, nobody, frames);
}

// Around a piece, and how much of it is added to the evening.
static constexpr struct {
    Color light;
    // 0 switches the shine picture off altogether, as for the two lowest rarities.
    float shine;
} lights[] = {{{0.76f, 0.8f, 0.94f, 0.56f}, 0},
              {{0.44f, 0.88f, 0.54f, 0.75f}, 0},
              {{0.31f, 0.72f, 1, 0.88f}, 0.31f},
              {{0.75f, 0.48f, 1, 0.94f}, 0.5f},
              {{1, 0.71f, 0.22f, 1}, 0.63f}};

static const char* SignOf(ItemType kind) {
    switch (kind) {
        case ItemType::Weapon:
            return "equipment/kind-weapon";
        case ItemType::Clothes:
            return "equipment/kind-clothes";
        default:
            return "equipment/kind-jewel";
    }
}

// The face depends on how far the ship has evolved; null when the ship's info or model is missing.
static const Picture* FaceOf(const MountDetail& ship) {
    const IMountInfo* info = ship.Info();
    const ModelInfo* model = info ? info->Model(ship.levelEvolution) : nullptr;
    return model ? model->Icon() : nullptr;
}

void EquipmentCell::Show(const Piece& piece) {
    equipmentDetail = piece;
    if (somebody) somebody->SetActive(piece != nullptr);
    if (nobody) nobody->SetActive(!piece);
    if (!piece) return;

    const ItemInfo* info = DOListItem::GetItemInfo(piece->infoId);
    // Keeps the index inside lights: a rarity of 7 would be lit as 4, the last entry.
    const auto rarity = static_cast<size_t>(
        std::clamp(static_cast<int>(piece->rarity), 0, static_cast<int>(std::size(lights)) - 1));
    const auto& [light, brightness] = lights[rarity];
    icon->Show(info ? info->icon : nullptr);
    // The cell may have shown a piece that was away.
    SetAway(false);
    if (halo) halo->color = light;
    if (shine) {
        shine->color = light.WithAlpha(brightness);
        shine->GetObject().SetActive(brightness > 0);
    }
    if (frame && rarity < frames.size()) frame->Show(frames[rarity]);
    if (imageType) imageType->Show(SignOf(ItemTypeForId(piece->infoId)));
    if (effect5Stars) effect5Stars->SetActive(piece->rarity == Rarity::Legendary);
    // A template with textLevel must have stars too, as they aren't checked on their own. Rarity 0
    // gets one star, 4 gets five.
    if (textLevel) {
        textLevel->GetObject().SetActive(piece->level > 0);
        textLevel->SetText("+" + std::to_string(piece->level));
        stars->StartShow(static_cast<int>(rarity) + 1);
    }
    if (imageNew) imageNew->SetActive(piece->isNew && marksNew);
    if (owner) {
        const auto wearer = DataManager::Instance().ShipThatWears(piece->id);
        owner->SetActive(wearer != nullptr);
        if (wearer) imgOwner->Show(FaceOf(*wearer));
    }
}

void EquipmentCell::ShowCount(size_t equals) {
    textCount->GetObject().SetActive(equals > 1);
    textCount->SetText("×" + std::to_string(equals));
}

void EquipmentCell::ShowBetter(bool isBetter) { imageBetter->SetActive(isBetter); }

void EquipmentCell::SetAway(bool isAway) {
    icon->color.a = isAway ? 0.5f : 1;
    icon->flash = {1, 0.94f, 0.72f, isAway ? 0.63f : 0};
}

void EquipmentCell::Swing(float degrees) { hanging->SetLocalAngle(degrees); }

Vec2 EquipmentCell::Middle() const { return icon->GetObject().Position(); }

// Asks for long presses only while it has a piece and somebody listens to pickedUp; otherwise it
// answers like a plain button.
uint8_t EquipmentCell::TakesTouches() const {
    return Button::TakesTouches() | (equipmentDetail && !pickedUp.Empty() ? LongPresses : 0);
}

// The piece is dropped here because the shared pointer would keep it alive for as long as the cell
// holds it.
void EquipmentCell::OnReturned() {
    Button::OnReturned();
    pickedUp.EndLife();
    equipmentDetail = {};
}

}  // namespace game
