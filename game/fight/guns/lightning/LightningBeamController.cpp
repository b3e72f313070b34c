/*
 * Takes a beam through one life in the pool. Install copies what the gun gives it, SetUpLightning
 * settles its ends, ratio and width, and OnStep keeps lines, collider and end effects in place.
 * Flicker decides how long it lasts and ends it through SelfDestruction; OnReturned clears the
 * state so that the next Install is accepted. SetStrength counts only if it comes before
 * SetUpLightning.
 */
#include "game/fight/guns/lightning/LightningBeamController.h"

#include "engine/contact/Contacts.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/guns/lightning/LightningController.h"

namespace game {

DESCRIBE(LightningBeamController) {
    AUTHORED(effects, lightningAhead, mainCollider, effStartAnchor, effEndAnchor);
}
DESCRIBE(LightningBeamController_Pet79) { AUTHORED(minDamageRatio, maxDistanceForMinDamage); }

float LightningBeamController_Pet79::DamageRatioAt(float length) const {
    // With the defaults a beam of 3 units gets a ratio of 0.75, and from 6 units on it stays at
    // 0.5. A maximum distance of 0 or less gives the minimum ratio at any length.
    const float share = maxDistanceForMinDamage > 0 ? Clamp01(length / maxDistanceForMinDamage) : 1;
    return Lerp(1.0f, minDamageRatio, share);
}

void LightningBeamController::OnCreated() {
    bulletInfo.style = IBulletInfo::BulletStyle::lightning;
    mainCollider->SetEnabled(false);
    // The main line takes slot 0 and flicker i slot i + 1, the order SetWidth relies on.
    widths.push_back(lightningAhead->width);
    GetObject().ForEachBelow<LightningController>([this](LightningController& flicker) {
        listLighting.push_back(&flicker);
        widths.push_back(flicker.GetObject().Get<Line>().width);
    });
}

void LightningBeamController::Install(IGunController& gun, Vec2 destination, float range, float width,
                                      LayerMask targets) {
    if (isInstalled) return;
    isInstalled = true;
    bulletInfo.Init(gun, this);
    if (gun.canAddBulletToSaveList) gun.AddBulletToSaveList(*this);
    destinationOfMainCollider = destinationOfLightning = destination;
    rangeShot = range;
    widthLightning = width;
    layerMaskOfTarget = targets;
}

void LightningBeamController::SetUpLightning(Object* from, Object* to) {
    if (!isInstalled || isShowing) return;
    isShowing = true;
    startAnchor = from;
    endAnchor = to;
    shotAhead = !to;
    const bool meetsSomebody = to || LookAhead();
    // Track writes the points that the length is measured from, so it comes first.
    Track();
    const float length = Distance(lightningAhead->points[0], lightningAhead->points[1]);
    const float ratio = strength * DamageRatioAt(length);
    bulletInfo.SetRatioDamage(ratio);
    SetWidth(ratio);
    // Without a start anchor and with nobody at the end, the collider stays off.
    mainCollider->SetEnabled(from || meetsSomebody);
    for (const auto& end : {effStartAnchor, effEndAnchor})
        if (end) end->SetActive(true);
    flickering = StartRoutine(Flicker());
}

void LightningBeamController::SetWidth(float ratio) {
    const auto widthOf = [&](size_t line) {
        // The factor applies to the template's widths, so changes do not add up over several
        // lives. If the main line has 0.2 there, a set width of 0.4 and a ratio of 0.5 make the
        // factor 1 for all lines.
        return widths[line] * (widthLightning < 0 ? strength : widthLightning / widths[0] * ratio);
    };
    lightningAhead->width = widthOf(0);
    for (size_t i = 0; i < listLighting.size(); ++i)
        listLighting[i]->GetObject().Get<Line>().width = widthOf(i + 1);
}

// It stays upright: it ends at the height of whom it has found, who is struck wherever he stands.
bool LightningBeamController::LookAhead() {
    const Vec2 ahead = Direction(GetObject().Angle()) * rangeShot;
    const auto met = World::Current().Get<Contacts>().Cast(Position(), Position() + ahead, layerMaskOfTarget);
    if (!met || met->distance <= 0) return false;
    // For a beam at (0, 0) that meets somebody at (2, 7), the collider goes to (2, 7) but the
    // light ends at (0, 7).
    destinationOfMainCollider = met->collider->GetObject().Position();
    destinationOfLightning = {Position().x, destinationOfMainCollider.y};
    return true;
}

void LightningBeamController::Track() {
    if (endAnchor) destinationOfMainCollider = destinationOfLightning = endAnchor->Position();
    const Vec2 start = startAnchor ? startAnchor->Position() : Position(), end = destinationOfLightning;
    lightningAhead->points = {start, end};
    mainCollider->SetPosition(destinationOfMainCollider);
    if (effStartAnchor) effStartAnchor->SetPosition(start);
    if (effEndAnchor) effEndAnchor->SetPosition(end);
    for (const auto& flicker : listLighting) flicker->Follow(start, end);
}

void LightningBeamController::OnStep() {
    if (!isShowing) return;
    if (!flickering) return SelfDestruction();  // its gun was hidden meanwhile
    if (shotAhead) LookAhead();
    Track();
}

Routine LightningBeamController::Flicker() {
    // The flickers start one step apart, each on the current ends of the main line; after that the
    // beam waits until none is showing.
    for (const auto& flicker : listLighting) {
        flicker->SetUpLightning(lightningAhead->points[0], lightningAhead->points[1]);
        co_await NextStep();
    }
    while (std::ranges::any_of(listLighting, [](const auto& flicker) { return flicker->IsShowing(); }))
        co_await NextStep();
    SelfDestruction();
}

void LightningBeamController::SelfDestruction() {
    if (!IsActive()) return;
    const Spawned<LightningBeamController> self = this;
    bulletInfo.Finish();
    if (self) GetObject().Return();
}

void LightningBeamController::OnReturned() {
    mainCollider->SetEnabled(false);
    lightningAhead->points.clear();
    bulletInfo.ResetData();
    isInstalled = isShowing = shotAhead = false;
    startAnchor = endAnchor = nullptr;
    strength = 1;
}

}  // namespace game
