/*
 * Films a figure made for the purpose: it starts the clip, waits for the moment of each picture,
 * takes it and writes it, until the clip is over, a file fails or the limit is reached. The
 * caller's counter numbers the files, so it must start at 0 and live as long as the routine.
 */
#include "game/app/developer/capture/CaptureGIF.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/motion/Animator.h"
#include "engine/scene/World.h"
#include "game/app/developer/capture/CaptureFiles.h"

namespace game {

Routine CaptureGIF::TakeSequence(CaptureGIF how, TemplateRef figure, int* written) {
    constexpr int mostPictures = 600;
    struct Made {
        Ref<Object> object;
        // Tied to the routine's own variables, so the figure goes away on every way out, also the
        // early return below.
        ~Made() {
            if (object) object->Destroy();
        }
    } made{&figure->CreateLooks(&World::Current().Lasting())};
    made.object->SetPosition({100, 100});  // where nobody looks
    auto* animator = made.object->FindBelow<Animator>();
    if (!animator) co_return LogError("nothing moves in " + figure->path);
    ObjectImageSnapshot snapshot{.snapshotTextureWidth = how.ScreenshotWidth,
                                 .snapshotTextureHeight = how.ScreenshotWidth,
                                 .unitsAcross = how.unitsAcross};
    LogInfo("Start Capture");
    const Symbol clip = how.stateName;
    animator->Play(clip);
    const double begun = World::Current().time.realNow;
    // Moments are counted from the start and not from the last picture, so small delays don't add
    // up. At 30 a second the 31st picture is due after one second.
    for (double time = 0; *written < mostPictures; time += 1.0 / how.FramesPerSecond) {
        co_await Until([=] { return World::Current().time.realNow - begun >= time; });
        // The first picture is taken without asking, so even a very short clip gives one.
        if (*written > 0 && (!animator->IsPlaying(clip) || animator->NormalisedTime() >= 1)) break;
        const Image picture = snapshot.TakeObjectSnapshot(*made.object);
        if (!SaveAs(picture, how.ScreenshotDir, Format("{0}{1:000}", how.ScreenshotPrefix, *written + 1)))
            break;
        ++*written;
    }
    LogInfo("Screenshot Captured!");
}

}  // namespace game
