/*
 * Gathers scaled pictures of the screen in memory while recording, and writes them to disk as
 * numbered files on request. At each Input moment the hotkey is read first, then a picture is
 * asked for; it is added to listTexture when the callback delivers it. Removing duplicates is a
 * step of its own, so it has to run before the writing to have an effect on the files.
 */
#include "game/developer/capture/ScreenCapture.h"

#include <SDL.h>

#include "engine/app/AtStart.h"
#include "engine/app/ScreenPictures.h"
#include "engine/base/Log.h"
#include "game/developer/capture/CaptureFiles.h"
#include "game/developer/console/Console.h"

namespace game {

ScreenCapture::ScreenCapture(World& world) {
    world.Join(Moment::Input, [this] {
        FollowKey();
        if (recording && listTexture.size() < most) TakeSingleScreenshot();
    });
}

void ScreenCapture::FollowKey() {
    const SDL_Scancode key = SDL_GetScancodeFromName(hotkey.c_str());
    const bool isTyping = Console::Current().IsOpen();
    const bool isDown = !isTyping && SDL_GetKeyboardState(nullptr)[key];
    // Only a change of the key touches recording, so a key at rest does not end one that was begun
    // by other means.
    if (isDown != isHeld) recording = isHeld = isDown;
    if (isTyping) recording = false;  // it was begun there
}

void ScreenCapture::TakeSingleScreenshot() {
    ScreenPictures::Current().Ask(
        &life, [this](const Image& picture) { listTexture.push_back(Scaled(picture, ScreenshotWidth)); });
}

size_t ScreenCapture::StartWriteAllFilestoDisk() const {
    // Stops at the first failure and returns its index, which is also how many were written: if
    // picture 3 fails, 0 to 2 are on disk.
    for (size_t i = 0; i < listTexture.size(); ++i)
        if (!SaveAs(listTexture[i], ScreenshotDir, ScreenshotPrefix + std::to_string(i))) return i;
    LogInfo("All images saved successfully to " + GetFullPath(ScreenshotDir));
    return listTexture.size();
}

void ScreenCapture::StartRemoveDuplicate() {
    std::vector<Image> kept;
    // Each picture is compared with the last one kept, not with its neighbour, so a slow drift is
    // still noticed. A view that returns later is kept again.
    for (Image& picture : listTexture)
        if (kept.empty() || IsDifferent(kept.back().pixels, picture.pixels))
            kept.push_back(std::move(picture));
    listTexture = std::move(kept);
    LogInfo("Remove Duplicate Images Successfully");
}

static const AtStart watching([] { ScreenCapture::Current(); });

}  // namespace game
