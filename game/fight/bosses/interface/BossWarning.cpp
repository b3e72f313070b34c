/*
 * Fills and fades in a banner when the run reports a boss, and scrolls its two columns for as long
 * as isScrolling is set. Show sets that flag at once; after Hide it is cleared only when the
 * opacity has come down to zero, so the strips keep moving while they can still be seen. If the
 * run ends with the banner up, it is taken away.
 */
#include "game/fight/bosses/interface/BossWarning.h"

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/draw/text/TextMesh.h"
#include "engine/motion/Looks.h"
#include "engine/motion/Smooth.h"
#include "game/catalogue/Emblem.h"
#include "game/catalogue/waves/WavePattern.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(BossWarning) {
    AUTHORED(iconElement, background, txtName, txtLevel, canvasGroup, textWarningOnLeft, textWarningOnRight);
}

void BossWarning::OnCreated() {
    canvasGroup->opacity = 0;
    GamePlayManager* run = GamePlayManager::Current();
    if (!run) return;
    run->callbackManager.onBossComes.Add(this, [this](const WavePattern& wave, int level) {
        // The first monster whose prefab has an enemy controller gives name and element, and ends
        // the search; a wave without one shows no banner.
        for (const WaveContainer& one : wave.monsters)
            if (const auto* boss = one.defaultPrefab ? one.defaultPrefab->Find<IEnemyController>() : nullptr)
                return Show(boss->element, boss->MyName(), level);
    });
    run->callbackManager.onEnding.Add(this, [this] {
        if (isScrolling) Hide();  // he won't come any more
    });
}

void BossWarning::Show(Element element, const std::string& name, int level) {
    iconElement->Show(EmblemOf(element));
    txtName->SetText(name);
    txtLevel->SetText(Format(Texts::Of("Boss/Level"), level));
    GetObject().ForEachBelow<TextMesh>([](TextMesh& word) { word.SetText(Texts::Of("Boss/Warning")); });
    fade.Kill();
    fade = FadeTo(*canvasGroup, 1, 1).Ease(Ease::OutQuad);
    bgTween.Kill();
    // A pulse that was cut short may have left some alpha behind; from zero it swings between 0
    // and 0.2.
    background->color.a = 0;
    bgTween = FadeTo(*background, 0.2f, 0.5f).PingPong();
    isScrolling = true;
}

Routine BossWarning::Hide() {
    bgTween.Kill();
    fade.Kill();
    fade = FadeTo(*canvasGroup, 0, 0.5f);
    // Started as a routine of its own, so the flag gets cleared even if the caller doesn't wait,
    // as on the run's ending.
    return StartRoutine(DoActionHide());
}

Routine BossWarning::DoActionHide() {
    while (canvasGroup->opacity > 0) co_await NextFrame();
    isScrolling = false;
}

void BossWarning::OnFrame() {
    if (!isScrolling) return;
    constexpr float speed = 5;  // units a second
    Scroll(*textWarningOnLeft, -speed);
    Scroll(*textWarningOnRight, speed);
}

// A strip that has left the screen joins the others at their far end.
void BossWarning::Scroll(const Object& column, float speed) {
    // A lone strip would have no other to queue up behind.
    if (column.ChildCount() < 2) return;
    constexpr float height = 3.53f;  // of a strip
    // The far end is where strips come from: above for a column running down, below for one
    // running up.
    const float way = speed < 0 ? 1.0f : -1.0f;
    Object* last = &column.Child(0);
    for (size_t i = 0; i < column.ChildCount(); ++i)
        if (way * column.Child(i).Position().y > way * last->Position().y) last = &column.Child(i);
    for (size_t i = 0; i < column.ChildCount(); ++i) {
        Object& strip = column.Child(i);
        strip.SetPosition(strip.Position() + Vec2(0, speed * FrameDelta()));
    }
    // Checked after all have moved, so that the last strip's place is up to date and the gap stays
    // one height at any frame rate.
    const Rect view = BattleArea();
    for (size_t i = 0; i < column.ChildCount(); ++i) {
        Object& strip = column.Child(i);
        const Vec2 at = strip.Position();
        // Gone means wholly outside: with the lower edge at -5, a strip running down leaves when
        // its middle reaches -6.765.
        if (speed < 0 ? at.y + height / 2 <= view.min.y : at.y - height / 2 >= view.max.y)
            strip.SetPosition({at.x, last->Position().y + way * height});
    }
}

}  // namespace game
