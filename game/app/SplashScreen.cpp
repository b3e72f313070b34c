/*
 * Shows the first picture while the lasting objects are made, then waits for the save and opens
 * the login. Load belongs to this screen, while OpenLogin runs on the world's routines and takes
 * the picture along into the next scene.
 */
#include "game/app/SplashScreen.h"

#include "engine/base/Log.h"
#include "engine/files/Preferences.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Group.h"
#include "engine/ui/Slider.h"
#include "game/core/Lasting.h"
#include "game/core/Names.h"
#include "game/player/save/GameStart.h"

namespace game {

DESCRIBE(SplashScreen) { AUTHORED(lasting, picture, bar); }

Routine SplashScreen::Load() {
    const auto move = [this](float to, float seconds) {
        // Ends the move before, or two tweens would pull at the bar at once. The next one begins
        // at the value where the bar stands.
        KillTweens(*this);
        return Count(this, bar->Value(), to, seconds,
                     [this](double v) { bar->SetSilently(static_cast<float>(v)); });
    };
    // A new player sees the picture alone.
    bar->GetObject().SetActive(Preferences::Current().Int(Preference::firstSession) != 0);
    bar->SetSilently(0);
    co_await NextFrame();

    move(0.6f, 0.5f);
    for (const TemplateRef& what : lasting) {
        // One object that can't be made is reported and doesn't keep the others from being made.
        if (what) Guarded("making " + what->path, [&] { LastingObjects::Get(what->path); });
        co_await NextFrame();
    }
    // A save that can't be read is the player's to decide on.
    co_await Until(GameStart::IsDone);
    // For a new player the bar is hidden, so there is nothing to wait for.
    if (bar->IsActive()) co_await move(1, 0.7f);
    bar->GetObject().SetActive(false);
    picture->Get<Animator>().Play("Leave");
    co_await picture->Get<Animator>().Played("Leave");
    World::Current().routines.Start(OpenLogin(picture));
}

// The picture stays until the login lies below it.
Routine SplashScreen::OpenLogin(Ref<Object> picture) {
    // Under the lasting root the picture outlives the change of scene, so it has to be destroyed
    // by hand at the end.
    picture->SetParent(World::Current().Lasting(), Object::Keep::Local);
    co_await Scenes::Current().Load(SceneName::login);
    co_await ChangeTo(picture->Get<Group>(), member<&Group::opacity>, 0.0f, 0.2f);
    picture->Destroy();
}

}  // namespace game
