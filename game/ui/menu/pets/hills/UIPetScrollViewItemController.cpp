/*
 * Draws one place in a list of pets: an owned pet, a kind with its shards, a kind in the book, or
 * nobody. The three ways to show somebody look up the info and model, fall back to ShowNobody if
 * either is missing, and go through Stand, which sizes the portrait and switches off the optional
 * parts. Regalia, words and signs come after it, because they build on that state. OnFrame then
 * lets the portrait breathe, and Hop and SetOff move whoever stands there.
 */
#include "game/ui/menu/pets/hills/UIPetScrollViewItemController.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/base/Format.h"
#include "engine/motion/Tween.h"
#include "engine/scene/World.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/guns/InElement.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/save/Squads.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/ui/menu/frame/Journey.h"
#include "game/ui/menu/pets/growth/PetUpgrade.h"

namespace game {

DESCRIBE(UIPetScrollViewItemController) {
    AUTHORED(button, somebody, body, regalia, gathered, ground, front, portrait, stars, sign, plate, words,
             chosen, isNew, isLocked, perch, perched, isOnHill);
}

// For parts that a template may leave out.
static void Switch(const Ref<Object>& object, bool on) {
    if (object) object->SetActive(on);
}

// ---- who it is

void UIPetScrollViewItemController::Show(const PetDetail& pet) {
    const IPetInfo* info = pet.Info();
    const ModelInfo* model = info ? info->Model(pet.levelEvolution) : nullptr;
    if (!model) return ShowNobody();
    Stand(*info, *model, false);
    if (!info->IsFood()) Dress(pet.levelEvolution, info->element);
    Say(std::to_string(pet.level), pet.levelEvolution);
    ShowSigns(pet);
}

void UIPetScrollViewItemController::ShowShards(const PetShard& shards) {
    const IPetInfo* info = DOListPet::GetPetInfo(shards.petType);
    if (!info || !info->Model(1)) return ShowNobody();
    const bool canCome = shards.quantity >= info->shardRequired;
    Stand(*info, *info->Model(1), true);
    gathered->GetObject().SetActive(true);
    // The same picture in the same size lies over the shadow and is filled by the share of shards.
    // This has to follow Stand, which sizes the portrait and hides this picture.
    gathered->Show(portrait->Shown());
    gathered->GetObject().Get<Box>().SetExtra(portrait->GetObject().Get<Box>().Extra());
    // 30 shards of 40 fill 0.75. More than enough stays at 1, and a requirement of 0 counts as 1
    // so that nothing is divided by zero.
    gathered->amount = std::min(1.0f, static_cast<float>(int{shards.quantity}) /
                                          static_cast<float>(std::max(info->shardRequired, 1)));
    Say(Format("{0}/{1}", int{shards.quantity}, info->shardRequired), 0);
    sign->GetObject().SetActive(canCome);
    sign->Show("ui/grows");
}

void UIPetScrollViewItemController::ShowKind(PetType pet, bool isKnown) {
    const IPetInfo* info = DOListPet::GetPetInfo(pet);
    if (!info || !info->Model(1)) return ShowNobody();
    Stand(*info, *info->Model(1), !isKnown);
    Say("", 0);
}

void UIPetScrollViewItemController::ShowNobody() { somebody->SetActive(false); }

const char* GroundOf(Element element) {
    switch (element) {
        case Element::fire:
            return "meadow/spot-fire";
        case Element::water:
            return "meadow/spot-water";
        default:
            return "meadow/spot-wood";
    }
}

// Resets whatever an earlier pet may have left in this place, so it must run before anything that
// switches a part on.
void UIPetScrollViewItemController::Stand(const IPetInfo& pet, const ModelInfo& look, bool isShadow) {
    constexpr Vec2 room{136, 128};
    somebody->SetActive(true);
    if (isOnHill) {
        const std::string picture = GroundOf(pet.element);
        ground->Show(picture);
        front->Show(picture + "-front");
    }
    portrait->Show(look.Icon());
    // The natural size has to be taken first, as the box would otherwise still have the size made
    // for the last pet.
    portrait->TakeNaturalSize();
    Box& box = portrait->GetObject().Get<Box>();
    const Vec2 natural = box.Extra();
    const float fits = std::min(room.x / std::max(natural.x, 1.0f), room.y / std::max(natural.y, 1.0f));
    // A picture of 272 by 128 fits at 0.5. With look.size 1 it is drawn at 0.44, about 120 by 56;
    // with 1.2 the factor is 1 and it fills the width of the room.
    box.SetExtra(natural * (fits * (0.88f + 0.6f * (look.size - 1))));
    // The alpha says how much the colour covers: nearly everything for a shadow, nothing
    // otherwise.
    portrait->flash = isShadow ? Color{0.2f, 0.14f, 0.46f, 0.94f} : Color{1, 1, 1, 0};
    // Derived from the kind, so it stays the same across refreshes: kind 7 gives 259 % 100, or
    // 0.59 of a breath. Two pets of one kind breathe together.
    phase = static_cast<float>(static_cast<int>(pet.petType) * 37 % 100) / 100;
    for (const Ref<Object>& one : {isNew, isLocked, perch}) Switch(one, false);
    for (const Ref<ImageView>& one : {sign, regalia, gathered}) one->GetObject().SetActive(false);
    SetChosen(false);
}

// What it wears is told by one of its pieces: there is no more room behind it.
void UIPetScrollViewItemController::Dress(int stars, Element element) {
    static constexpr struct {
        const char* picture;
        float size;
    } pieces[] = {{},
                  {},
                  {"pets/regalia/garland", 1.12f},
                  {"pets/regalia/wings", 1.3f},
                  {"pets/regalia/wings", 1.42f},
                  {"pets/regalia/plumes", 1.42f},
                  {"pets/regalia/sun", 1.5f}};
    // The index is the number of stars. One star has an empty entry and wears nothing, two a
    // garland, and six or more the sun.
    const auto& piece = pieces[std::clamp<size_t>(static_cast<size_t>(stars), 1, std::size(pieces) - 1)];
    regalia->GetObject().SetActive(piece.picture);
    if (!piece.picture) return;
    regalia->Show(piece.picture);
    // InElement starts from the picture now shown, so the plain piece has to be set before it.
    regalia->Show(InElement(*regalia->Shown(), element));
    const Vec2 body = portrait->GetObject().Get<Box>().Extra();
    // It follows the longer side of the body up to 124: a body of 120 by 100 with a garland gives
    // 1.12 * 120 = 134.4.
    const float size = piece.size * std::min(std::max(body.x, body.y), 124.0f);
    regalia->GetObject().Get<Box>().SetExtra({size, size});
    regalia->GetObject().Get<Box>().SetOffset({0, body.y / 2});
}

// Both together stand below the middle.
void UIPetScrollViewItemController::Say(const std::string& said, int lit) {
    constexpr float star = 18;
    words->SetText(said);
    words->align = lit > 0 ? TextAlign::Right : TextAlign::Centre;
    stars->GetObject().SetActive(lit > 0);
    stars->amount = static_cast<float>(lit) / PetData::levelEvolutionMax;
    const float beside = star * static_cast<float>(lit);
    const float centred = words->GetObject().Get<Box>().Extra().x / 2;
    // With three stars the plate moves left by half of their 54. Without stars it moves right by
    // half the width of the words, which are then centred.
    plate->SetOffset({lit > 0 ? -beside / 2 : centred, plate->Offset().y});
}

// ---- what is to know of it: on the right there is room for one thing

void UIPetScrollViewItemController::ShowSigns(const PetDetail& pet) {
    Switch(isNew, pet.isNew);
    Switch(isLocked, pet.isLocked);
    if (!sign) return;
    const int squad = DroneOfSquad(pet);
    const auto ship = squad < 0 ? nullptr : GetSquad(static_cast<size_t>(squad)).mountDetail;
    // The ship takes the one free place, so a pet that flies with one shows neither the map nor a
    // star to gain. Stand has already hidden the sign.
    if (const IMountInfo* info = ship ? ship->Info() : nullptr) {
        perch->SetActive(true);
        perched->Show(info->Model(ship->levelEvolution)->Icon());
        return;
    }
    // Being away goes before a star that could be gained.
    const bool isAway = Hunt().IsAway(pet.id);
    sign->GetObject().SetActive(isAway || CanGainStar(pet));
    sign->Show(isAway ? "icons/map" : "ui/grows");
}

void UIPetScrollViewItemController::SetChosen(bool on) { Switch(chosen, on); }

// ---- alive

void UIPetScrollViewItemController::Hop() {
    PunchMove(*body, {0, 26}, 0.4f, 1, 0);
    PunchScale(*body, {-0.08f, 0.12f}, 0.45f, 2);
}

void UIPetScrollViewItemController::SetOff() {
    constexpr float besidePool = 0.3f;
    // The place is read and handed over before the pet vanishes from the list.
    Journey::Invite(Middle(), besidePool);
    ShowNobody();
}

void UIPetScrollViewItemController::OnFrame() {
    constexpr double breaths = 0.42f;  // a second
    // Real time keeps the breath going at its own pace, about 2.4 seconds each; the phase shifts
    // where it begins.
    const double now = World::Current().time.realNow * breaths + phase;
    const float deep = 0.016f * static_cast<float>(std::sin(2 * std::numbers::pi * now));
    // It narrows as it grows taller, by 0.6 as much, which looks like a breath and not like a
    // zoom.
    portrait->GetObject().SetLocalScale({1 - deep * 0.6f, 1 + deep});
}

Vec2 UIPetScrollViewItemController::Middle() const {
    const Object& who = portrait->GetObject();
    return who.Place() * who.Get<Box>().Area().Centre();
}

const Picture* UIPetScrollViewItemController::Portrait() const { return portrait->Shown(); }

}  // namespace game
