/*
 * Lights a ring of lamps one by one and calls back when the last is lit. Intialize has to run
 * first, as it makes the lamps and takes the callback; countStack is then the index of the next
 * lamp to light.
 */
#include "game/ui/run/skill/StackSkillHolder.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Box.h"

namespace game {

DESCRIBE(StackSkillHolder) { AUTHORED(lamp, radius, spread, middle); }

void StackSkillHolder::Intialize(int lamps, std::function<void()> onCompleted) {
    onStackSkillCompleted = std::move(onCompleted);
    countStack = 0;
    for (int i = static_cast<int>(lights.size()); i < lamps; ++i) {
        Object& made = lamp->Create(&GetObject());
        // Centred on the middle: four lamps at 24 degrees stand at 36, 12, -12 and -36.
        const float angle = middle + spread * (static_cast<float>(lamps - 1) / 2 - static_cast<float>(i));
        made.Get<Box>().SetOffset(Direction(angle) * radius);
        lights.push_back(made.FindDescendant("light"));
    }
    ClearStack();
}

void StackSkillHolder::ClearStack() {
    // Starting at countStack spares a lamp that was lit again during the 0.3 seconds before the
    // delayed call.
    for (size_t i = static_cast<size_t>(countStack); i < lights.size(); ++i) lights[i]->SetActive(false);
}

void StackSkillHolder::IncreaseStack() {
    if (lights.empty()) return;
    Object& next = *lights[static_cast<size_t>(countStack)];
    next.SetActive(true);
    next.SetLocalScale(0);
    ScaleTo(next, 1, 0.3f).Ease(Ease::OutBack);
    if (++countStack < static_cast<int>(lights.size())) return;
    // They are seen together for a moment before they become the charge.
    countStack = 0;
    for (const Ref<Object>& light : lights) PunchScale(*light, {0.6f, 0.6f}, 0.3f, 2);
    After(0.3f, [this] { ClearStack(); });
    onStackSkillCompleted();
}

}  // namespace game
