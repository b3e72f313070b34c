/*
 * Announces a boss with its element, name and level, between strips of text that scroll in
 * opposite directions. Show starts the fades and the scrolling, which OnFrame carries on until
 * Hide has faded everything out.
 */
#include "game/bosses/interface/BossWarning.h"

#include "engine/motion/Looks.h"
#include "engine/motion/Smooth.h"
#include "game/bosses/interface/Emblem.h"
#include "game/combat/BattleArea.h"

namespace game {

DESCRIBE(BossWarning) {
    AUTHORED(iconElement, background, txtName, txtLevel, canvasGroup, textWarningOnLeft, textWarningOnRight);
}

void BossWarning::Show(Element element, const std::string& name, int level) {
    iconElement->Show(EmblemOf(element));
    txtName->SetText(name);
    txtLevel->SetText(std::to_string(level));
    // A fade still running from Hide would pull against the new one.
    fade.Kill();
    fade = FadeTo(*canvasGroup, 1, 1).Ease(Ease::OutQuad);
    bgTween.Kill();
    background->color.a = 0;
    bgTween = FadeTo(*background, 0.2f, 0.5f).PingPong();
    isScrolling = true;
}

Routine BossWarning::Hide() {
    bgTween.Kill();
    fade.Kill();
    fade = FadeTo(*canvasGroup, 0, 0.5f);
    return StartRoutine(DoActionHide());
}

Routine BossWarning::DoActionHide() {
    while (canvasGroup->opacity > 0) co_await NextFrame();
    // Only now, so the strips keep moving while they fade.
    isScrolling = false;
}

void BossWarning::OnFrame() {
    if (!isScrolling) return;
    constexpr float speed = 5;  // units a second
    Scroll(textWarningOnLeft, -speed);
    Scroll(textWarningOnRight, speed);
}

// A strip that has left the screen joins the others at their far end.
void BossWarning::Scroll(std::vector<Ref<Object>>& strips, float speed) {
    // A single strip has no other to join.
    if (strips.size() < 2) return;
    constexpr float height = 3.53f;  // of a strip
    // Strips that move down come back in above the highest one, and those that move up below the
    // lowest.
    const float way = speed < 0 ? 1.0f : -1.0f;
    const Object& last = **std::ranges::max_element(
        strips, {}, [way](const Ref<Object>& strip) { return way * strip->Position().y; });
    const Rect view = BattleArea();
    const auto hasLeft = [&](float y) {
        return speed < 0 ? y + height / 2 <= view.min.y : y - height / 2 >= view.max.y;
    };
    for (const Ref<Object>& strip : strips)
        strip->SetPosition(strip->Position() + Vec2(0, speed * FrameDelta()));
    // last is a reference, so its position already includes this frame's move and the joined strip
    // leaves no gap.
    for (const Ref<Object>& strip : strips)
        if (hasLeft(strip->Position().y))
            strip->SetPosition({strip->Position().x, last.Position().y + way * height});
}

}  // namespace game
