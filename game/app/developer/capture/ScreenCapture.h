#pragma once
// Keeps what the player sees, picture after picture, while Space is held or the console says so: for a short
// film, or to look at a moment that is over too soon. Nothing is written until somebody asks for it.

#include <string>
#include <vector>

#include "engine/draw/pictures/Image.h"
#include "engine/scene/Routine.h"
#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

class ScreenCapture : public Module {
  public:
    explicit ScreenCapture(World& world);
    static ScreenCapture& Current() { return World::Current().Get<ScreenCapture>(); }

    std::string hotkey = "Space";
    int ScreenshotWidth = 512;
    std::string ScreenshotDir = "PNGsForGIF", ScreenshotPrefix = "Capture_";
    bool recording = false;
    static constexpr size_t most = 400 << 20;  // bytes of pictures, some seconds: a phone has not much memory
    std::vector<Image> listTexture;            // in their order
    bool IsFull() const {
        return !listTexture.empty() && listTexture.size() * listTexture.back().pixels.size() >= most;
    }

    void TakeSingleScreenshot();
    // To "Capture_0.png", "Capture_1.png" ..., one in each frame: a phone ends a game that stands still. It
    // stops at the first that can't be written.
    void StartWriteAllFilestoDisk();
    size_t written = 0;
    void StartRemoveDuplicate();  // of several in a row that are the same, the first one stays
    void StartRemoveall();

    static bool IsDifferent(const std::vector<uint8_t>& lastBytes, const std::vector<uint8_t>& bytes) {
        return lastBytes != bytes;
    }

  private:
    void FollowKey();
    Routine WriteAll();

    const Referable life;  // waits for pictures
    bool isHeld = false;
    Routine writing;
};

}  // namespace game
