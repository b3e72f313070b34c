/*
 * Ties three sliders to the sound and to the player's data. Each change is applied as it comes,
 * and Refresh reads the values back whenever the page is enabled, so changes from elsewhere show
 * too.
 */
#include "game/ui/run/pause/PanelSettingInGameController.h"

#include "game/core/AudioManager.h"
#include "game/player/save/DataManager.h"

namespace game {

DESCRIBE(PanelSettingInGameController) {
    AUTHORED(sliderMusicVolume, sliderSfxVolume, sliderTouchSensitivity);
}

void PanelSettingInGameController::OnCreated() {
    // Sliders count to a hundred and volumes to one: 80 becomes 0.8 here, and Refresh turns it
    // back.
    sliderMusicVolume->changed.Add(this,
                                   [](float total) { AudioManager::Instance().SetMusicVolume(total / 100); });
    sliderSfxVolume->changed.Add(this,
                                 [](float total) { AudioManager::Instance().SetSoundVolume(total / 100); });
    sliderTouchSensitivity->changed.Add(this, [](float total) {
        // Kept as the slider gives it, without a scale.
        DataManager::Instance().sensitivity = total;
        DataManager::MarkChanged();
    });
}

void PanelSettingInGameController::Refresh() {
    sliderMusicVolume->Show(AudioManager::Instance().MusicVolume() * 100);
    sliderSfxVolume->Show(AudioManager::Instance().SoundVolume() * 100);
    sliderTouchSensitivity->Show(DataManager::Instance().sensitivity);
}

}  // namespace game
