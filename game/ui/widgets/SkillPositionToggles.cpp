/*
 * Saves the place that the player taps and tells the skill button to move there. The toggles are
 * set from the save each time the screen is enabled.
 */
#include "game/ui/widgets/SkillPositionToggles.h"

#include "game/core/GameSetting.h"
#include "game/player/save/DataManager.h"

namespace game {

DESCRIBE(SkillPositionToggles) { AUTHORED(bottomLeft, middleLeft, bottomRight, middleRight); }

void SkillPositionToggles::OnCreated() {
    using Position = DataManager::PositionOfButtonSkillInGame;
    const auto chooses = [this](Toggle& toggle, Position position) {
        toggle.changed.Add(this, [position](bool isOn) {
            if (!isOn) return;
            // Stored before the event is raised, because the skill button reads its place from the
            // save.
            DataManager::Instance().positionOfButtonSkillInGame = position;
            DataManager::MarkChanged();
            GameSetting::Current().onSkillButtonMoved();
        });
    };
    chooses(*bottomLeft, Position::BottomLeft);
    chooses(*middleLeft, Position::MiddleLeft);
    chooses(*bottomRight, Position::BottomRight);
    chooses(*middleRight, Position::MiddleRight);
}

void SkillPositionToggles::Refresh() {
    // The order has to match the numbers of the enum: a saved 2 switches on the third toggle here.
    const Ref<Toggle> places[] = {bottomLeft, middleLeft, bottomRight, middleRight};
    const auto chosen = static_cast<size_t>(DataManager::Instance().positionOfButtonSkillInGame);
    for (size_t i = 0; i < std::size(places); ++i) places[i]->SetSilently(i == chosen);
}

}  // namespace game
