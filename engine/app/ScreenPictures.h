#pragma once
// What the player sees, as an image, for whoever asks: the next frame that is drawn. Where there is no app
// nobody is answered.
//
//     ScreenPictures::Current().Ask(this, [](const Image& picture) { picture.SavePng("menu.png"); });

#include <functional>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/draw/pictures/Image.h"
#include "engine/scene/World.h"

namespace engine {

class Renderer;

class ScreenPictures final : public Module {
  public:
    using Take = std::function<void(const Image& picture)>;

    explicit ScreenPictures(World&) {}
    static ScreenPictures& Current() { return World::Current().Get<ScreenPictures>(); }

    void Ask(const Referable* owner, Take take);  // forgotten when the owner is gone before

    // ---- the app's
    bool AreWanted() const { return !asked.empty(); }  // so the frame has to be drawn
    void TakeFrom(const Renderer& renderer);           // after it has drawn

  private:
    struct Asked {
        OwnerLife owner;
        Take take;
    };
    std::vector<Asked> asked;
};

}  // namespace engine
