/*
 * At each input moment it reads the key, then asks for one picture if recording is on and the
 * limit on memory is not reached. The pictures come back through a callback and gather in
 * listTexture. Writing, clearing and removing duplicates all work on that list, so each of them
 * first stops a writing routine that may be under way.
 */
#include "game/app/developer/capture/ScreenCapture.h"

#include <SDL.h>

#include "engine/app/AtStart.h"
#include "engine/app/ScreenPictures.h"
#include "engine/base/Log.h"
#include "game/app/developer/capture/CaptureFiles.h"
#include "game/app/developer/console/Console.h"

namespace game {

ScreenCapture::ScreenCapture(World& world) {
    world.Join(Moment::Input, [this] {
        FollowKey();
        if (recording && !IsFull()) TakeSingleScreenshot();
    });
}

void ScreenCapture::FollowKey() {
    const SDL_Scancode key = SDL_GetScancodeFromName(hotkey.c_str());
    const bool isTyping = Console::Current().IsOpen();
    const bool isDown = !isTyping && SDL_GetKeyboardState(nullptr)[key];
    // Only a change of the key sets recording; while the console is closed, a recording begun by
    // other code goes on with the key untouched.
    if (isDown != isHeld) recording = isHeld = isDown;
    if (isTyping) recording = false;  // it was begun there
}

void ScreenCapture::TakeSingleScreenshot() {
    ScreenPictures::Current().Ask(
        &life, [this](const Image& picture) { listTexture.push_back(Scaled(picture, ScreenshotWidth)); });
}

void ScreenCapture::StartWriteAllFilestoDisk() {
    writing.Stop();
    writing = World::Current().routines.Start(WriteAll());
}

Routine ScreenCapture::WriteAll() {
    // The size is read again in each pass, so pictures that arrive between two frames are written
    // too.
    for (written = 0; written < listTexture.size(); ++written) {
        if (!SaveAs(listTexture[written], ScreenshotDir, ScreenshotPrefix + std::to_string(written)))
            co_return;
        co_await NextFrame();
    }
    LogInfo("All images saved successfully to " + GetFullPath(ScreenshotDir));
}

void ScreenCapture::StartRemoveall() {
    writing.Stop();
    listTexture.clear();
    written = 0;
}

void ScreenCapture::StartRemoveDuplicate() {
    writing.Stop();
    std::vector<Image> kept;
    // Compares with the last one kept only: A A B A becomes A B A.
    for (Image& picture : listTexture)
        if (kept.empty() || IsDifferent(kept.back().pixels, picture.pixels))
            kept.push_back(std::move(picture));
    listTexture = std::move(kept);
    LogInfo("Remove Duplicate Images Successfully");
}

static const AtStart watching([] { ScreenCapture::Current(); });

}  // namespace game
