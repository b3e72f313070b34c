#pragma once
// Plays one clip of a figure and writes it as numbered pictures, "Capture_001.png" and so on, for a film.

#include <string>

#include "engine/scene/Routine.h"
#include "engine/scene/Template.h"
#include "game/app/developer/capture/ObjectImageSnapshot.h"

namespace game {

struct CaptureGIF {
    int ScreenshotWidth = 512;
    std::string ScreenshotDir = "PNGsForGIF", ScreenshotPrefix = "Capture_";
    int FramesPerSecond = 30;
    std::string stateName = "Idle";
    float unitsAcross = 2;

    // The clip once, from its first moment on; a loop once round. `written` counts the pictures.
    static Routine TakeSequence(CaptureGIF how, TemplateRef figure, int* written);
};

}  // namespace game
