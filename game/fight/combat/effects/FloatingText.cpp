/*
 * Pops up short texts and lets them drift away, be they ready-made or the growing points of kills.
 * Create shows its text and plans its leaving at once. AddPoints looks through the shared list
 * `counting` for a number close by that still runs, or else takes a new text; Count then adds to
 * it and renews its time, while OnFrame lets the shown number catch up and at last calls Leave.
 * After the fade the text goes back to its pool.
 */
#include "game/fight/combat/effects/FloatingText.h"

#include "engine/base/Format.h"
#include "engine/motion/Looks.h"
#include "engine/scene/Pool.h"
#include "engine/scene/World.h"
#include "game/core/Chance.h"
#include "game/core/Names.h"
#include "game/fight/combat/BattleArea.h"

namespace game {

DESCRIBE(FloatingText) { AUTHORED(text); }

// Where it can be read: not among the counters and the lives, and not cut off at the sides.
static Vec2 Readable(Vec2 place) {
    // The view must be more than 0.8 wide and 2.1 high, or the lower bound would pass the upper
    // one, which clamp doesn't allow.
    constexpr Vec2 side{0.4f, 0}, counters{0, 1.2f}, lives{0, 0.9f};
    const Rect view = BattleArea();
    const Vec2 least = view.min + side + lives, most = view.max - side - counters;
    return {std::clamp(place.x, least.x, most.x), std::clamp(place.y, least.y, most.y)};
}

FloatingText* FloatingText::Take(Vec2 position) {
    const TemplateRef look = Template::Load("effects/floatingText");
    return look ? &Pool::Named(PoolName::floatingText).Take(look, position).Get<FloatingText>() : nullptr;
}

void FloatingText::Create(Vec2 position, std::string content, float seconds) {
    FloatingText* made = Take(Readable(position));
    if (!made) return;
    made->Show(std::move(content));
    made->Leave(seconds);
}

void FloatingText::Show(std::string content) {
    text->SetText(std::move(content));
    text->color.a = 1;
    PunchScale(*this, {0.35f, 0.35f}, 0.25f, 2, 0.4f);
}

void FloatingText::Leave(float delay) {
    const Vec2 drift{Chance().Between(-0.2f, 0.2f), Chance().Between(-0.02f, 0.01f)};
    Sequence({MoveBy(*this, drift, AtSpeed(0.3f)), MoveBy(*this, {drift.x > 0 ? 0.1f : -0.1f, -0.2f}, 1)});
    FadeTo(*text, 0, 0.6f).Delay(delay).Ease(Ease::InSine).Then(this, [this] { GetObject().Return(); });
}

// ---- points

static std::vector<Spawned<FloatingText>> counting;  // a few, the oldest first

// Beside the burst, on its inner side if nobody counts there already.
static Vec2 PlaceBeside(Vec2 killed) {
    constexpr Vec2 room{0.9f, 0.4f};
    const float inwards = killed.x > 0 ? -0.75f : 0.75f;
    Vec2 place;
    for (const Vec2 beside : {Vec2(inwards, 0.15f), Vec2(-inwards, 0.15f), Vec2(inwards, 0.6f),
                              Vec2(-inwards, 0.6f), Vec2(0, 0.75f)}) {
        // Compared after Readable has moved it, since two places near an edge can end up in the
        // same spot. If all five are taken, the last one is used anyway.
        place = Readable(killed + beside);
        if (std::ranges::none_of(counting, [&](const auto& other) {
                const Vec2 apart = other->Position() - place;
                return std::abs(apart.x) < room.x && std::abs(apart.y) < room.y;
            }))
            break;
    }
    return place;
}

void FloatingText::AddPoints(Vec2 killed, int points, int factor) {
    constexpr float reach = 1.5f;
    // Must come first: the loop below and PlaceBeside both reach through every entry, and a text
    // that has left is null here.
    std::erase_if(counting, [](const auto& text) { return !text; });
    for (const auto& text : counting)
        if (text->secondsLeft > 0 && Distance(text->firstKill, killed) < reach)
            return text->Count(points, factor);
    FloatingText* made = Take(PlaceBeside(killed));
    if (!made) return;
    made->firstKill = killed;
    made->Count(points, factor);
    counting.push_back(made);
}

// 100 points at x2 and then 50 at x2 are kept as 150 with factor 2. If the 50 come at x3 instead,
// the 100 become 200, the factor 1 and the 50 become 150: 350 in all, shown without a factor.
void FloatingText::Count(int added, int itsFactor) {
    if (points == 0) {
        factor = itsFactor;
    } else if (factor != itsFactor) {
        points *= std::exchange(factor, 1);
        added *= itsFactor;
    }
    points += added;
    secondsLeft = 0.6f;
    Show(text->text);
}

void FloatingText::OnFrame() {
    // Texts from Create never count, so they stop here and keep their content.
    if (secondsLeft <= 0) return;
    if (shownPoints != points) {
        // A quarter of what is missing, rounded up so that it can't stall: on the way to 10 it
        // shows 3, 5, 7, 8, 9, 10.
        shownPoints += (points - shownPoints + 3) / 4;
        text->SetText(factor > 1 ? Format("+{0:N0}\n<color=#7CFF23FF>x{1}</color>", shownPoints, factor)
                                 : Format("+{0:N0}", shownPoints));
    }
    secondsLeft -= World::Current().time.delta;
    if (secondsLeft <= 0) Leave(0);
}

void FloatingText::OnReturned() {
    points = shownPoints = 0;
    secondsLeft = 0;
    text->SetText({});
}

}  // namespace game
