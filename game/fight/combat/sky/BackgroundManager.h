#pragma once
// The sky behind a run: which one it is, how fast it passes, and how it makes way for the next. It yields a
// little when the ship flies aside, and grows dark while the special skill works.

#include <functional>
#include <vector>

#include "engine/particles/ParticleEmitter.h"
#include "game/fight/combat/sky/BackgroundController.h"
#include "game/fight/combat/sky/CloudController.h"
#include "game/fight/combat/sky/FogController.h"

namespace game {

class BackgroundManager : public Component {
    COMPONENT(BackgroundManager, Component)
  public:
    enum class TypeBackground { Begin, Advance, Hell, SurvivalDodging, Tutorial };
    MEMBER_ENUM_NAMES(TypeBackground, Begin, Advance, Hell, SurvivalDodging, Tutorial)
    using Style = TableRef<StyleBackGround>;
    using Then = std::function<Routine()>;  // something to wait for, or none

    Style Draw(TypeBackground type) const;  // another one than the present, where there is one
    void Install(const Style& style);       // once in a run

    // Behind the clouds. `onShowFinished` runs once the new sky is there and still covered, `onHideFinished`
    // when it is seen.
    Routine SetUpChangeBackground(Style style, Then onShowFinished = {}, Then onHideFinished = {});

    void SetSpeedNormal(float seconds) { SetSpeed(BackgroundController::Pace::Normal, seconds, 2); }
    void SetSpeedWhenFightBoss(float seconds) { SetSpeed(BackgroundController::Pace::FightBoss, seconds, 2); }
    void SetSpeedWhenAfterFightBoss(float seconds) {
        SetSpeed(BackgroundController::Pace::AfterFightBoss, seconds, 4);
    }
    void SetSpeedAtHorizontalAgain(float shipMoved);

    void DimBG() { Dim(0.5f); }
    void UnDimBG() { Dim(0); }

    void OnCreated() override;
    void OnEnabled() override;

  private:
    struct StyleOfType {
        TypeBackground type = TypeBackground::Begin;
        Style style;
        FIELDS(StyleOfType, type, style)
    };
    Routine Change(Style style, Then onShowFinished, Then onHideFinished);
    void SetSpeed(BackgroundController::Pace pace, float seconds, float bannersLonger);
    void Dim(float to);
    Routine ShowBubbles();

    std::vector<StyleOfType> styles;
    float ratioToSpeedOfWaveAtHorizontalOfBg = 0.05f;
    Ref<BackgroundController> tiles, banners;
    Ref<CloudController> clouds;
    Ref<Sprite> dimMask;
    Ref<ParticleEmitter> bubble;  // seen now and then, somewhere in the sky
    Ref<FogController> fog;       // around the ship until it takes off

    Style current;  // none until it was installed
    Routine changing;
};

}  // namespace game
