/*
 * Plays one line of talk in one box: it sets figure, name and words, types the letters, then shows
 * the cursor and waits for the line to end. Typing and waiting both look at the manager's skip
 * flag on the way, so a skip cuts through either. Typing runs on real time and goes on while the
 * game is stopped, whereas the duration counts game time.
 */
#include "game/shell/dialogues/DialogueController.h"

#include <algorithm>

#include "engine/draw/DrawGroup.h"
#include "engine/draw/pictures/Figures.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Label.h"
#include "game/core/AudioManager.h"
#include "game/shell/dialogues/DialogueManager.h"

namespace game {

DESCRIBE(DialogueController) { AUTHORED(avatar, cursor, speaker, message); }

static constexpr Color darkness{0.09f, 0.05f, 0.25f, 0.6f};

bool DialogueController::IsTouched() {
    // Only a finger that has just come down counts; one that keeps resting on the screen does not
    // end line after line.
    return std::ranges::any_of(World::Current().Get<Input>().Fingers(), &Finger::isNew);
}

// Whoever steers while time stands still has their finger on the screen already: to slide on is a touch, too.
bool DialogueController::IsSteered() {
    constexpr float noticeable = 2;  // pixels: a finger at rest trembles
    return World::Current().time.scale == 0 &&
           std::ranges::any_of(World::Current().Get<Input>().Fingers(), [](const Finger& finger) {
               return Distance(finger.place, finger.before) > noticeable;
           });
}

Routine DialogueController::ShowDialogue(Dialogue dialogue, float duration) {
    AudioManager::PlaySound("dialoguePopup");
    Fade(false);
    ShowAvatar(dialogue.avatar, dialogue.avatarPosition == Dialogue::AvatarPosition::Left);
    const auto& manager = DialogueManager::Instance();
    speaker->SetText(manager.WithPlayerName(Texts::Of(dialogue.name.text)));
    message->SetText(manager.WithPlayerName(Texts::Of(dialogue.message.text)));
    cursor->SetActive(false);
    // Set before typing begins, because Type waits a frame before its first letter and the whole
    // line would be seen in that frame.
    message->lettersShown = 0;
    co_await Type();

    cursor->SetActive(true);
    const FrameTime typed = World::Current().time;
    // With a duration of 2 and the last letter at game time 50, the line ends at 52. While time
    // stands still the clock stays at 50, so it takes a tap, a skip or, after 1.2 real seconds, a
    // finger that slides.
    co_await Until([=] {
        constexpr double toRead = 1.2;
        const FrameTime& time = World::Current().time;
        return DialogueManager::Instance().IsSkipped() || IsTouched() ||
               (duration > 0 && time.now >= typed.now + duration) ||
               (time.realNow >= typed.realNow + toRead && IsSteered());
    });
    cursor->SetActive(false);
}

Routine DialogueController::Type() {
    constexpr double pause = 0.03, deaf = 0.1;  // the tap that ended the line before
    const auto now = [] { return World::Current().time.realNow; };
    const double begin = now();
    const size_t all = message->Layout().letters.size();
    for (size_t shown = 0; shown < all; message->lettersShown = shown) {
        co_await NextFrame();
        if (DialogueManager::Instance().IsSkipped() || (IsTouched() && now() > begin + deaf)) break;
        // Reckoned from the time gone by, not from frames, so a slow frame catches up: 0.1 seconds
        // after the start 4 letters are shown. It may overshoot the length, which just ends the
        // loop.
        shown = static_cast<size_t>((now() - begin) / pause) + 1;
    }
    message->lettersShown = SIZE_MAX;
}

void DialogueController::ShowAvatar(const std::string& figure, bool isOnLeft) {
    // The same speaker in the next line keeps the figure, and its animation does not start anew.
    // An unknown figure leaves the window empty.
    if (figure == figureShown) return;
    figureShown = figure;
    for (size_t i = 0; i < avatar->ChildCount(); ++i) avatar->Child(i).Destroy();
    const FigureEntry* found = Figures::Find(figure);
    if (!found) return;
    auto alive = Object::Detached(figure);
    alive->Adopt(Figures::Make(*found));
    alive->Add<Animator>().clips = Clips::Load("creature");
    // Ships and bosses are larger than pets: their faces are as large, and a wing leans out of the window.
    if (const Picture* whole = Pictures::Get().Find(figure)) {
        constexpr Vec2 room{236, 196};  // up to the words
        constexpr float ofPets = 146;   // across
        // A picture of 200 by 150 keeps its size and moves out by (200 - 146) / 2 = 27. One of 472
        // by 300 is halved to 236 across, which would give 45 and is held at 40.
        const float size = std::min({1.0f, room.x / whole->size.x, room.y / whole->size.y});
        const float outside =
            std::clamp((size * whole->size.x - ofPets) / 2, 0.0f, 40.0f) * Picture::worldUnit;
        alive->SetLocalScale(size);
        alive->SetLocalPosition({isOnLeft ? -outside : outside, 0});
    }
    avatar->Adopt(std::move(alive));
}

void DialogueController::Fade(bool dark) {
    // The clear end is the same colour with alpha 0, so that only the strength changes on the way.
    ChangeTo(GetObject().Get<DrawGroup>(), member<&DrawGroup::flash>, dark ? darkness : darkness.WithAlpha(0),
             0.2f);
}

}  // namespace game
