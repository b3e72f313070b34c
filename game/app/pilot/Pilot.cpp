/*
 * Plays with two fingers, one that steers and one that taps. While a touchable ship is there and
 * time moves, it looks around at intervals, lets the chart turn that into a place to be, and drags
 * the ship there in small steps. Otherwise it lifts the steering finger and taps the button that
 * ranks highest in a list. A tap is only begun in one call and lifted in a later one, so calls
 * have to keep coming.
 */
#include "game/app/pilot/Pilot.h"

#include <array>

#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Interface.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/save/DataManager.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/dialogues/DialogueManager.h"
#include "game/ui/menu/story/StoryMapDetail_Tab_Controller.h"
#include "game/ui/menu/story/UIChapterRewardUnlock.h"
#include "game/ui/menu/story/UIStoryMode_WorldMap_MapItem_Controller.h"
#include "game/ui/menu/story/UIStoryMode_WorldMap_StageLocker_Controller.h"
#include "game/ui/run/skill/ButtonSkillController.h"

namespace game {

static constexpr Pilot::Skill skills[] = {
    // name, reaction, overlooked, wobble, reach, foresight, fear, patience
    {"clumsy", 0.35f, 0.12f, 0.2f, 1, 6, 1, 8},
    {"average", 0.31f, 0.09f, 0.17f, 2, 7, 1, 5},
    {"good", 0.2f, 0.02f, 0.08f, 2, 11, 0.9f, 4},
    {"perfect", 0, 0, 0, 4, 16, 0.9f, 4},
};
// Each entry picks its skill by index, so it has to keep step with the order of the table above.
static const NamedHand byName[] = {
    {"clumsy", [] { return std::make_unique<Pilot>(skills[0]); }},
    {"average", [] { return std::make_unique<Pilot>(skills[1]); }},
    {"good", [] { return std::make_unique<Pilot>(skills[2]); }},
    {"perfect", [] { return std::make_unique<Pilot>(skills[3]); }},
};

std::span<const Pilot::Skill> Pilot::Skills() { return skills; }

// Those that lead on, the most welcome first.
static constexpr std::string_view buttons[] = {"submit",
                                               "resume",
                                               "continue",
                                               "pointed-at",
                                               "next",
                                               "difficulty",
                                               "button play",
                                               "play",
                                               "ok",
                                               "chest",
                                               "chapter-reward-indicator",
                                               "gate",
                                               "next stop",
                                               "btn-story-mode",
                                               "close",
                                               "button back",
                                               "x",
                                               "back",
                                               "way-out",
                                               "home"};
// Two ids, so that the special skill can be tapped while the other finger goes on steering.
static constexpr int64_t steering = 1, tapping = 2;  // its fingers
static constexpr double tapTime = 0.08, betweenTaps = 0.7;

void Pilot::Play(Input& input, const Moment& moment) {
    now = moment.now;
    // This comes before the choice between flying and tapping, so a tap begun in a menu is lifted
    // even if a fight has started since.
    if (isTapping && now >= liftAt) {
        input.Up(tapping, tapPlace);
        isTapping = false;
    }
    GamePlayManager* run = GamePlayManager::Current();
    IMountController* ship = run ? run->Ship() : nullptr;
    // Held time does not count as flying, so that the taps below can deal with whatever holds it.
    if (ship && ship->canTouch && World::Current().time.scale > 0 && !SceneLoader::Instance().IsLoading())
        return Fly(input, *ship, moment);
    if (std::exchange(isSteering, false)) input.Up(steering, finger);
    if (now >= nextTap) TapWhatLeadsOn(input);
}

// ---- in a fight

void Pilot::Fly(Input& input, const IMountController& ship, const Moment& moment) {
    const Vec2 place = ship.Position();
    if (untilLook-- <= 0) {
        // If a moment of the chart lasts six frames, this sets 5: the next five frames keep the
        // aim, and the sixth looks again.
        untilLook = static_cast<int>(std::lround(Chart::moment / FrameTime::realFrame)) - 1;
        // The order matters: the chart is drawn from the lists this look has just renewed, and the
        // aim is read from that chart.
        lookout.Look();
        chart.Draw(lookout);
        aim = chart.BestFrom(place) + Vec2(chance.Between(-1, 1), chance.Between(-1, 1)) * skill.wobble;
        const GamePlayManager& run = *GamePlayManager::Current();
        if (!std::ranges::any_of(run.enemyContainer.listEnemies, [](const auto& enemy) {
                return enemy && enemy->IsBoss() && enemy->canBeDamaged;
            }))
            lastCalm = now;
        // lastCalm stands still while a boss can be damaged. With a patience of 8, the skill is
        // asked for at each look once such a boss has been there for more than 8 seconds.
        if (chart.DangerAt(place) >= skill.fear || now - lastCalm > skill.patience) FireSkill(input);
    }
    // The reach holds for a whole moment of the chart, so it is spread over the frames: with a
    // reach of 2 and six frames a moment, the ship goes at most a third of a cell in one frame.
    const float most = static_cast<float>(skill.reach) * Chart::cell / Chart::moment * FrameTime::realFrame;
    const Vec2 way = aim - place;
    Steer(input, way.Length() > most ? way.Normalized() * most : way, place, moment);
}

// The ship moves by as much as the finger, wherever that is. At the edge of the screen it is put down anew.
void Pilot::Steer(Input& input, Vec2 way, Vec2 ship, const Moment& moment) {
    const View view = Camera::Present();
    const Rect reachable = Rect{{}, moment.screen}.Grown(-0.02f * moment.screen.x);
    // The frame that puts the finger down does not drag it yet; that begins with the next one.
    if (!isSteering) {
        const Vec2 below = ship - Vec2(0, 0.8f);  // so that it does not hide the ship
        finger = view.ToScreen(Interface::Current().Under(below) ? ship : below);
        input.Down(steering, finger);
        isSteering = true;
        return;
    }
    // The higher the sensitivity, the shorter the drag: at 2 the finger goes half as many pixels
    // as at 1. The lower bound keeps a setting of zero from dividing by zero.
    finger += way * view.PixelsPerUnit() / std::max(DataManager::Instance().sensitivity, 0.1f);
    if (reachable.Contains(finger)) return input.Move(steering, finger);
    input.Up(steering, finger);
    isSteering = false;
}

void Pilot::FireSkill(Input& input) {
    const auto* button = World::Current().Scene().FindBelow<ButtonSkillController>();
    // The wait after a tap is shared with the menus, so the finger is never put down twice without
    // being lifted.
    if (button && button->CanBeTouched() && button->Charges() > 0 && now >= nextTap)
        Tap(input, button->Position());
}

// ---- around it

static bool CanBeTapped(const Button& button) {
    // The box is asked for here because the caller reads its area to find where to tap.
    return button.IsActive() && button.IsUsable() && button.GetObject().Find<Box>();
}

// Along the road of the story there are many of each; only some of them lead on.
static std::string_view MeaningOf(const Button& button) {
    const Object& object = button.GetObject();
    const auto next = [] { return Story().NextFlight(); };
    // An empty meaning is not in the list, so that button is passed over. The object's own name
    // counts only when none of these controllers is found above it.
    if (const auto* stop = object.FindAbove<UIStoryMode_WorldMap_MapItem_Controller>())
        return stop->Map() == next().map ? "next stop" : "";
    // A tab that is already on means nothing, or it would be tapped again and again, since it
    // ranks before the play button.
    if (const auto* tab = object.FindAbove<StoryMapDetail_Tab_Controller>())
        return tab->Difficulty() == next().difficulty && !tab->IsOn() ? "difficulty" : "";
    if (const auto* gate = object.FindAbove<UIStoryMode_WorldMap_StageLocker_Controller>())
        return gate->IsReached() ? "gate" : "";
    if (const auto* chest = object.FindAbove<UIChapterRewardUnlock>())
        return chest->State() == ChapterRewardState::Unlocked ? "chest" : "";
    return object.name;
}

void Pilot::TapWhatLeadsOn(Input& input) {
    size_t rank = std::size(buttons);
    Vec2 place;
    Ref<const Button> chosen;
    const auto consider = [&](const Button& button) {
        if (!button.IsActive()) return;
        const std::string_view meaning = MeaningOf(button);
        const auto known = static_cast<size_t>(std::ranges::find(buttons, meaning) - buttons);
        // Only a better rank replaces the choice: after "play" at 7, "home" at 19 is passed over.
        // Among equals the first one met stays, and the lasting objects are searched before the
        // scene.
        if (known >= rank || !CanBeTapped(button)) return;
        if (meaning == "chest" && lastTapped == &button) return;  // there was no room for what is in it
        const Vec2 middle = button.GetObject().Place() * button.GetObject().Get<Box>().Area().Centre();
        const Object* under = Interface::Current().Under(middle);
        // What lies on top at the button's middle has to belong to the button; otherwise something
        // covers it and would take the tap.
        if (!under || !under->IsWithin(button.GetObject())) return;
        rank = known;
        place = middle;
        chosen = &button;
    };
    World::Current().Lasting().ForEachBelow<Button>(consider);
    World::Current().Scene().ForEachBelow<Button>(consider);
    // A lesson holds the time until the skill is fired.
    if (!chosen && !DialogueManager::Instance().IsShowing()) return FireSkill(input);
    // With no button chosen, this is reached only while a dialogue shows. The tap then goes to the
    // place as it was first set up, and no button is remembered.
    lastTapped = chosen;
    Tap(input, place);
}

void Pilot::Tap(Input& input, Vec2 place) {
    const Renderer* renderer = Renderer::Current();
    tapPlace = renderer ? renderer->views[Renderer::Interface].ToScreen(place) : place;
    input.Down(tapping, tapPlace);
    isTapping = true;
    // A tap at 10 seconds is lifted by the first call from 10.08 on, and the next may come from
    // 10.7 on.
    liftAt = now + tapTime;
    nextTap = now + betweenTaps;
}

}  // namespace game
