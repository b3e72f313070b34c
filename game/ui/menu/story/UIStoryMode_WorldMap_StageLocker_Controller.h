#pragma once
// The gate in front of a chapter. That of the next one says how many stars it asks for, and which map has to
// be cleared before; it calls once the road up to it is cleared, and shines when there are enough stars.
// Behind that one gates are closed and say nothing.

#include <string>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Animator;
class Button;
class Label;
}  // namespace engine

namespace game {

class UIStoryMode_WorldMap_StageLocker_Controller final : public Component {
    COMPONENT(UIStoryMode_WorldMap_StageLocker_Controller, Component)

  public:
    void Show(int stage);
    void Refresh();
    Routine UnlockRoutine();  // of the chapter that the story has just opened; others only look again

    bool IsReached() const;                     // all maps before it are cleared
    static std::string WhatToClear(int stage);  // until then, for the player
    Button& GetButton() const { return *buttonUnlock; }

    void OnCreated() override;
    void OnReturned() override;

  private:
    Ref<Animator> anim;
    Ref<Button> buttonUnlock;
    Ref<Object> panelStar, panelLocked, imageIndicator, imageLight;
    Ref<Label> textStar, textClearFirst;
    int stageIndex = 0;
};

}  // namespace game
