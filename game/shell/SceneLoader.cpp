/*
 * Runs a change of scene as one routine, Change, behind one of two curtains: the view with bar and
 * tip, or a still picture of what was seen last. It closes the curtain, waits for the caller's
 * condition, loads, lets the new scene register its own conditions, waits for those and opens
 * again. Only one change runs at a time, since a new one stops the routine kept in changing. The
 * bar is shared between timed tweens and the loading loop, so each has to end before the next one
 * writes to it.
 */
#include "game/shell/SceneLoader.h"

#include <algorithm>

#include "engine/app/StillPicture.h"
#include "engine/base/Format.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/motion/Looks.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/core/AudioManager.h"
#include "game/core/Chance.h"
#include "game/core/GameSetting.h"
#include "game/core/Lasting.h"
#include "game/core/Names.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/ScreenOverlayCanvasManager.h"
#include "game/shell/dialogues/DialogueManager.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

DESCRIBE(SceneLoader) { AUTHORED(tips, view, lastPicture, bar, tip); }

static constexpr float curtainSeconds = 0.2f;

SceneLoader& SceneLoader::Instance() { return Lasting<SceneLoader>("ui/scene-loader"); }

void SceneLoader::OnCreated() {
    view->SetActive(false);
    lastPicture->SetActive(false);
}

// Has to be called after Change has cleared the list, that is, while the new scene is created;
// what was added earlier is dropped before the load.
void SceneLoader::KeepCurtainUntil(const Referable* owner, std::function<bool()> canShowScene) {
    conditions.push_back({OwnerLife(owner), std::move(canShowScene)});
}

void SceneLoader::BackToSceneLogin() {
    LoadLevel(SceneName::login);
    DialogueManager::HideDialogueList();
    ScreenOverlayCanvasManager::Instance().LowerAll();
}

bool SceneLoader::IsInGameplayScene() {
    const std::string& scene = Scenes::Current().Name();
    return scene == SceneName::gamePlay || scene == SceneName::gamePlayTutorial;
}

// A condition whose owner is gone counts as met. Otherwise an object destroyed while loading could
// keep the curtain closed for ever.
bool SceneLoader::CanShowScene() const {
    return std::ranges::all_of(conditions, [](const Condition& c) { return c.owner.IsOver() || c.holds(); });
}

Routine SceneLoader::LoadLevel(std::string name, std::function<bool()> first) {
    changing.Stop();
    return changing = StartRoutine(Change(std::move(name), std::move(first), view));
}

Routine SceneLoader::LoadLevelBehindLastPicture(std::string name, std::function<bool()> first) {
    changing.Stop();
    return changing = StartRoutine(Change(std::move(name), std::move(first), lastPicture));
}

Routine SceneLoader::Close(Ref<Object> curtain) {
    auto& group = curtain->Get<Group>();
    // A curtain still up from a change that was given up stays as it is: no new picture or tip,
    // and the fade goes on from the opacity it has.
    if (!curtain->IsActive()) {
        curtain->SetActive(true);
        group.opacity = 0;
        if (curtain == lastPicture) {
            StillPicture::Current().Take();
            co_await Until([] { return !StillPicture::Current().IsWanted(); });
            curtain->FindDescendant("picture")->Get<ImageView>().Show(StillPicture::Current().Shown());
            World::Current().time.scale = 0;  // what moves on below it would be seen twice
        } else {
            bar->SetSilently(0);
            ShowTip();
        }
    }
    // Real time, because the scale may be 0 here. The other curtain goes only after this one is
    // opaque, so that the scene does not show through between the two.
    co_await FadeTo(group, 1, curtainSeconds).RealTime();
    for (const Ref<Object>& other : {view, lastPicture})
        if (other != curtain) other->SetActive(false);
}

// Whoever tries something out goes back to where that was chosen, whatever the game is about to show.
static bool LeadsBack(std::string_view scene) {
    return GameSetting::Current().isTestRun && scene != SceneName::gamePlay &&
           scene != SceneName::gamePlayTutorial;
}

Routine SceneLoader::Change(std::string name, std::function<bool()> first, Ref<Object> curtain) {
    // In a test run a change to the main menu, for example, ends in testGamePlay instead; only the
    // two gameplay scenes keep their name.
    if (LeadsBack(name)) name = SceneName::testGamePlay;
    const FrameTime& time = World::Current().time;
    const double start = time.realNow;

    PressBackKeyController::Instance().ClearAllCallback();
    PopupManager::Instance().UnActiveAllPopups();
    AudioManager::PauseMusic();
    AudioManager::Instance().isStopPlayingNewSound = true;
    co_await Close(curtain);
    // Undoes the 0 set for the still picture, and also a pause that the old scene was left in.
    World::Current().time.scale = 1;

    if (first) {
        MoveBar(0.2f, 2);
        co_await Until(std::move(first));
    }
    // Has to come before the load: what is in the list afterwards was put there for the new scene.
    conditions.clear();
    const Routine loading = Scenes::Current().Load(std::move(name));
    KillTweens(*this);
    for (const float from = bar->Value(); loading;) {
        // From 0.2, half of the loading gives 0.4. If this change took over with the bar at 0.9,
        // the sum would sink towards 0.6; the larger value wins, so the bar does not run
        // backwards.
        bar->SetSilently(std::max(bar->Value(), Lerp(from, 0.6f, Scenes::Current().Progress())));
        co_await NextFrame();
    }
    const Renderer* renderer = Renderer::Current();
    // The border for Free at the end, taken once the load is over and before the new scene has its
    // first frame.
    const uint32_t firstPicture = renderer ? renderer->Number() : 0;
    // Behind lastPicture the still picture is kept, as the new scene may go on from it.
    if (curtain == view) StillPicture::Current().Forget();
    MoveBar(0.9f, 2);
    co_await NextFrame();  // the new scene has been created now, and has said what it waits for
    if (!conditions.empty())
        co_await Until([this] { return CanShowScene(); });
    else if (curtain == view)
        co_await Seconds(1);  // time to read the tip; behind a picture there is none, only a dark sky

    AudioManager::Instance().isStopPlayingNewSound = false;
    if (curtain == view) {
        MoveBar(1, curtainSeconds);
        co_await Seconds(curtainSeconds);
    }
    co_await FadeTo(curtain->Get<Group>(), 0, curtainSeconds);
    curtain->SetActive(false);
    Pictures::Get().Free(firstPicture);  // what only the last scene has shown
    // Comes after the curtain is switched off, so listeners already find IsLoading false. The time
    // covers the whole change, with the closing and both waits.
    onArrived(static_cast<float>(time.realNow - start));
}

void SceneLoader::MoveBar(float to, float seconds) {
    // Two tweens at once would pull the bar to different values.
    KillTweens(*this);
    Count(this, bar->Value(), to, seconds,
          [this](double value) { bar->SetSilently(static_cast<float>(value)); });
}

void SceneLoader::ShowTip() {
    std::vector<std::string> texts;
    for (const Term& term : tips) texts.push_back(Texts::Of(term.text));
    // Listeners add to the list itself, so this has to come before one is picked.
    onTips(texts);
    tip->SetText(texts.empty() ? std::string() : PickOne(texts));
}

}  // namespace game
