#pragma once
// Every change between the scenes of the game goes through here: it draws a curtain with a progress bar and a
// tip, puts away popups, sounds and what the back key would close, and opens again when the new scene says
// that it can be seen.
//
//     SceneLoader::Instance().LoadLevel(SceneName::mainMenu);

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Texts.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Label;
class Slider;
}  // namespace engine

namespace game {

class SceneLoader final : public Component {
    COMPONENT(SceneLoader, Component)

  public:
    static SceneLoader& Instance();

    // A change that is under way is given up for the new one. With a condition the old scene stays, behind
    // the curtain, until that holds: after a run, until its score has been answered.
    Routine LoadLevel(std::string name, std::function<bool()> first = {});
    // The same, but the curtain is what was seen last, at dusk. The new scene may go on from there: it finds
    // the picture as StillPicture.
    Routine LoadLevelBehindLastPicture(std::string name, std::function<bool()> first = {});
    void BackToSceneLogin();
    static bool IsInGameplayScene();
    bool IsLoading() const { return view->IsActive() || lastPicture->IsActive(); }

    // For the new scene, while it is created: keeps the curtain until that holds. Without any it opens after
    // a second.
    void KeepCurtainUntil(const Referable* owner, std::function<bool()> canShowScene);

    Event<float> onArrived;                   // how many seconds it took
    Event<std::vector<std::string>&> onTips;  // adds what only this player should know

    void OnCreated() override;

  private:
    Routine Change(std::string name, std::function<bool()> first, Ref<Object> curtain);
    Routine Close(Ref<Object> curtain);
    bool CanShowScene() const;
    void ShowTip();
    void MoveBar(float to, float seconds);

    struct Condition {
        OwnerLife owner;
        std::function<bool()> holds;
    };
    std::vector<Condition> conditions;
    std::vector<Term> tips;
    Ref<Object> view, lastPicture;  // the two curtains
    Ref<Slider> bar;
    Ref<Label> tip;
    Routine changing;
};

}  // namespace game
