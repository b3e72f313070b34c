/*
 * Opens and closes panels by moving three things together: the height of the contents, the
 * darkness behind them and the size of the back button. Show and ShowInZoom both go through Open,
 * while Hide runs the other way; all of them set the starting look at once and let Change move it
 * to the final one. The overlay is raised during the whole transition and let go just before
 * onFinished is called.
 */
#include "game/shell/CommonTweenFunction.h"

#include "engine/motion/Looks.h"
#include "game/shell/ScreenOverlayCanvasManager.h"

namespace game::CommonTweenFunction {

namespace {

struct Look {
    float height, backgroundAlpha, button;  // height and button are scales
};
constexpr float folded = 0.01f;  // a line

// Sets the look without motion. The contents keep their own width, since only their height folds.
void Set(const PanelParts& parts, Look look) {
    if (Object* contents = parts.panelContents.Get())
        contents->SetLocalScale({contents->LocalScale().x, look.height});
    if (parts.imageBackground) parts.imageBackground->color.a = look.backgroundAlpha;
    if (parts.buttonBack) parts.buttonBack->GetObject().SetLocalScale(look.button);
}

// The tweens run side by side and last equally long, so waiting for them in turn takes about as
// long as one. A missing part leaves its tween empty, and that one is not waited for.
Routine Change(PanelParts parts, Look look, float seconds, Ease ease, bool isIndependent) {
    Tween tweens[3];
    if (Object* contents = parts.panelContents.Get())
        tweens[0] = ScaleTo(*contents, Vec2(contents->LocalScale().x, look.height), seconds);
    if (parts.imageBackground) tweens[1] = FadeTo(*parts.imageBackground, look.backgroundAlpha, seconds);
    if (parts.buttonBack) tweens[2] = ScaleTo(*parts.buttonBack, look.button, seconds);
    for (const Tween& tween : tweens) {
        tween.Ease(ease);
        if (isIndependent) tween.RealTime();
    }
    for (const Tween& tween : tweens)
        if (tween) co_await tween;
}

// What is covered as soon as it begins to open stands open when it is seen again.
struct OpenAtLast {
    PanelParts parts;
    float backgroundAlpha;
    // Runs at the end of the block in Open, and also when the routine is destroyed while it waits;
    // either way the panel is left fully open.
    ~OpenAtLast() { Set(parts, {1, backgroundAlpha, 1}); }
};

Routine Open(PanelParts parts, std::function<void()> onFinished, bool isIndependent, float backgroundAlpha,
             bool jumps) {
    Hold transition = ScreenOverlayCanvasManager::Raise();
    {
        const OpenAtLast opened{parts, backgroundAlpha};
        // Folded before the wait, or the panel would be seen open for a frame.
        Set(parts, {folded, 0, 0});
        co_await NextFrame();  // the first one of a new screen may take long
        // Taking the contents out of parts keeps Change from scaling them at the same time as the
        // jump. OpenAtLast has its own copy and still reaches them.
        if (jumps && parts.panelContents) JumpOut(*std::exchange(parts.panelContents, nullptr), 1.4f);
        co_await Change(parts, {1, backgroundAlpha, 1}, 0.22f, Ease::OutQuart, isIndependent);
    }
    co_await NextFrame();
    // Released by hand, because otherwise onFinished would run with the overlay still raised.
    transition = {};
    if (onFinished) onFinished();
}

}  // namespace

Routine Show(PanelParts parts, std::function<void()> onFinished, bool isIndependentUpdate,
             float backgroundAlpha) {
    return Open(std::move(parts), std::move(onFinished), isIndependentUpdate, backgroundAlpha, false);
}

Routine ShowInZoom(PanelParts parts, std::function<void()> onFinished, bool isIndependentUpdate,
                   float backgroundAlpha) {
    return Open(std::move(parts), std::move(onFinished), isIndependentUpdate, backgroundAlpha, true);
}

// Begins from the open look even if the opening was cut short. Nothing restores the panel
// afterwards, so it stays folded.
Routine Hide(PanelParts parts, std::function<void()> onFinished, bool isIndependentUpdate) {
    Hold transition = ScreenOverlayCanvasManager::Raise();
    Set(parts, {1, 2.0f / 3, 1});
    co_await Change(parts, {folded, 0, 0}, 0.17f, Ease::InCubic, isIndependentUpdate);
    co_await NextFrame();
    transition = {};
    if (onFinished) onFinished();
}

// Also switches the contents on. From a fifth of their size they reach largest in 0.15 seconds and
// their normal size 0.1 seconds later.
Tween JumpOut(Object& contents, float largest) {
    contents.SetActive(true);
    contents.SetLocalScale(0.2f);
    return Sequence({ScaleTo(contents, largest, 0.15f).Ease(Ease::InOutSine),
                     ScaleTo(contents, 1, 0.1f).Ease(Ease::InOutSine)});
}

}  // namespace game::CommonTweenFunction
