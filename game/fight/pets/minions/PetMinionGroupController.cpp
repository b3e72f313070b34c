/*
 * Grows, links and leads a chain of smaller pets taken from the bullet pool. CreateMinion adds to
 * the end of listMinion and RemoveMinion takes one out; both run LinkMinions, so that whoever
 * follows a gap gets a new one to trail. Attack orders are passed down the list. Forget notes the
 * items of each in grown, and Arm builds the chain again from that.
 */
#include "game/fight/pets/minions/PetMinionGroupController.h"

#include "engine/motion/Smooth.h"
#include "engine/scene/Pool.h"
#include "game/core/AudioManager.h"
#include "game/core/Names.h"
#include "game/fight/pets/minions/PetMinionController.h"

namespace game {

DESCRIBE(PetMinionGroupController) {
    AUTHORED(minionPrefab, maxMinionAmount, delayGenerateMinion, progressBar);
}

// ---- the chain

PetMinionController* PetMinionGroupController::CreateMinion() {
    if (static_cast<int>(listMinion.size()) >= maxMinionAmount) return nullptr;
    Object& made = Pool::Named(PoolName::bulletsOfPlayer).Take(minionPrefab, Position());
    made.SetLocalScale(listMinion.empty() ? 1 : 0.7f);
    auto& minion = made.Get<PetMinionController>();
    minion.Join(*this);
    listMinion.emplace_back(&minion);
    LinkMinions();
    minion.Appear();
    // One that comes in mid-flight has missed StartAttack, so it is told here.
    if (IsFlying()) minion.Show();
    AudioManager::PlaySound("createMinion");
    return &minion;
}

void PetMinionGroupController::RemoveMinion(const PetMinionController& minion) {
    // Empty entries go too, since LinkMinions follows each entry without a test.
    std::erase_if(listMinion, [&](const auto& one) { return !one || one == &minion; });
    LinkMinions();
}

void PetMinionGroupController::LinkMinions() {
    Object* ahead = &GetObject();
    for (const auto& minion : listMinion) {
        minion->SetUpFollow(*ahead, ahead == &GetObject());
        ahead = &minion->GetObject();
    }
}

void PetMinionGroupController::Arm() {
    // With grown at {2, 0} the first one gets two items again and the second none. Afterwards
    // grown is back at {0}: one minion without items.
    for (const int items : std::exchange(grown, {0}))
        if (PetMinionController* minion = CreateMinion())
            for (int i = 0; i < items; ++i) minion->GetItemLevelUp();
}

// When the ship comes back, it has as many as it had, and as good ones.
void PetMinionGroupController::Forget() {
    // A second call with the chain already gone keeps what the first one noted.
    if (!listMinion.empty()) grown.clear();
    // The list is emptied before anybody is returned, so a removal on the way can't upset the
    // loop.
    for (const auto& minion : std::exchange(listMinion, {})) {
        if (!minion) continue;
        grown.push_back(minion->powerUpCollected);
        minion->GetObject().Return();
    }
    if (grown.empty()) grown = {0};
    ShowProgress(0);
}

// ---- what it is told, they do

void PetMinionGroupController::StartAttack() {
    for (const auto& minion : listMinion) minion->Show();
    if (delayGenerateMinion > 0) StartRoutine(GenerateMinion());
}
void PetMinionGroupController::PauseAttack() {
    for (const auto& minion : listMinion) minion->SetUpSilent();
}
void PetMinionGroupController::ResumeAttack() {
    for (const auto& minion : listMinion) minion->SetUpFinishSilent();
}
void PetMinionGroupController::StopAttack() {
    for (const auto& minion : listMinion) minion->Hide();
    ShowProgress(0);
}

// Those already there grow first, so the newcomer has no share in the item that brought it.
void PetMinionGroupController::GetItemLevelUp() {
    if (!isInstalled) return;
    for (const auto& minion : listMinion) minion->GetItemLevelUp();
    if (delayGenerateMinion <= 0) CreateMinion();
}

// ---- the next one

Routine PetMinionGroupController::GenerateMinion() {
    for (;; co_await NextFrame()) {
        ShowProgress(0);
        // A full chain keeps the bar at 0; once one is lost, the whole delay runs from its start.
        if (static_cast<int>(listMinion.size()) >= maxMinionAmount) continue;
        for (float time = 0; time < delayGenerateMinion; time += FrameDelta()) {
            ShowProgress(time / delayGenerateMinion);
            co_await NextFrame();
        }
        CreateMinion();
    }
}

void PetMinionGroupController::ShowProgress(float progress) {
    if (progressBar) progressBar->progress = progress;
}

}  // namespace game
