/*
 * Asks for the next drawn frame and registers it as a picture under one fixed name; Take only
 * starts this, and the picture is there once Keep was called.
 */
#include "engine/app/StillPicture.h"

#include "engine/app/App.h"
#include "engine/app/ScreenPictures.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/draw/pictures/Texture.h"

namespace engine {

static constexpr const char* pictureName = "still";

void StillPicture::Take() {
    if (!App::Find()) return;
    wanted = true;
    ScreenPictures::Current().Ask(nullptr, [this](const Image& seen) { Keep(seen); });
}

void StillPicture::Keep(const Image& seen) {
    wanted = false;
    // The texture's function shares this copy, so it can still deliver the pixels when `seen` is
    // gone.
    const auto image = std::make_shared<const Image>(seen);
    const Vec2 size{static_cast<float>(image->width), static_cast<float>(image->height)};
    taken = &Pictures::Get().Set(
        {.name = pictureName,
         .texture = std::make_shared<Texture>([image] { return *image; }, Texture::Kind{.shrinks = false}),
         .size = size,
         .frame = Rect::Around({}, size),
         .uv = {{0, 1}, {1, 0}}});
    taken->texture->opaque.push_back(taken->uv);  // what goes on behind it is not drawn
}

// The pointer is cleared too, so that Shown doesn't hand out a forgotten picture.
void StillPicture::Forget() {
    Pictures::Get().Forget(pictureName);
    taken = nullptr;
}

}  // namespace engine
