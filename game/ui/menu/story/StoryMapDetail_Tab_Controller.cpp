#include "game/ui/menu/story/StoryMapDetail_Tab_Controller.h"

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/squads/StarsHelper.h"

namespace game {

DESCRIBE(StoryMapDetail_Tab_Controller) {
    AUTHORED(storyDifficulty, clickBtn, content, face, lockButton, star);
}

void StoryMapDetail_Tab_Controller::OnCreated() {
    clickBtn->tapped.Add(this, [this] {
        if (onToggleChangeValue) onToggleChangeValue(storyDifficulty);
    });
    clickBtn->tappedUnusable.Add(
        this, [] { PopupManager::Instance().CreateToast(Texts::Of("UI/Unlock_Difficulty")); });
}

void StoryMapDetail_Tab_Controller::SetIsOn(bool isOn) {
    on = isOn;
    content->SetLocalScale(isOn ? 1 : 0.85f);
    face->grey = isOn ? 0 : 0.8f;
}

void StoryMapDetail_Tab_Controller::SetLock(bool isLock) {
    lockButton->SetActive(isLock);
    clickBtn->usable = !isLock;
}

void StoryMapDetail_Tab_Controller::ActiveStar(bool isActive) { star->Active(isActive); }

}  // namespace game
