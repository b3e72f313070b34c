#include "engine/draw/pictures/Texture.h"

#include <epoxy/gl.h>

#include <utility>

#include "engine/base/Log.h"
#include "engine/input/Window.h"

namespace engine {

Texture::Texture(std::function<Image()> load_, Kind kind_) : load(std::move(load_)), kind(kind_) {}

Texture::Texture(int width_, int height_, const uint8_t* coverage_)
    : kind{.shrinks = false, .letters = true}, width(width_), height(height_), coverage(coverage_) {}

Texture::~Texture() { Free(); }

void Texture::Free() {
    const Window* window = Window::Current();
    if (name && window && window->ContextNumber() == contextNumber) glDeleteTextures(1, &name);
    name = 0;
    contextNumber = 0;
    const std::lock_guard lock(preparing);
    prepared = {};
    wasPrepared = false;
    asked = false;
}

void Texture::Prepare() {
    const std::lock_guard lock(preparing);
    if (wasPrepared) return;
    wasPrepared = true;
    Guarded("loading a texture", [&] { prepared = load(); });
}

void Texture::Prepare(Image ready) {
    const std::lock_guard lock(preparing);
    wasPrepared = true;
    prepared = std::move(ready);
}

Image Texture::TakeImage() {
    const std::lock_guard lock(preparing);  // it may be on its way
    wasPrepared = true;
    Image image = std::exchange(prepared, {});
    if (image.pixels.empty()) Guarded("loading a texture", [&] { image = load(); });
    return image.pixels.empty() ? Image(1, 1) : std::move(image);
}

void Texture::RowsChanged(int from, int to) {
    const bool none = changedFrom == changedTo;
    changedFrom = none ? from : std::min(changedFrom, from);
    changedTo = none ? to : std::max(changedTo, to);
}

void Texture::Bind() {
    if (contextNumber != Window::Current()->ContextNumber()) Create();
    glBindTexture(GL_TEXTURE_2D, name);
    if (changedFrom == changedTo) return;
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, changedFrom, width, changedTo - changedFrom, GL_RED,
                    GL_UNSIGNED_BYTE, coverage + static_cast<ptrdiff_t>(changedFrom) * width);
    changedFrom = changedTo = 0;
}

void Texture::Create() {
    contextNumber = Window::Current()->ContextNumber();
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    const GLint wrap = kind.repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                    kind.shrinks ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);

    if (kind.letters) {  // reads as white that is covered so much, like any other picture
        for (const GLenum channel :
             {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
            glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_R8, width, height);
        changedFrom = 0;
        changedTo = height;
        return;
    }

    const Image image = TakeImage();
    if (kind.shrinks) {  // a few steps are enough; further down, neighbours on an atlas page would run
                         // together
        constexpr GLint steps = 2;
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, steps);
    }
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, image.width, image.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 image.pixels.data());
    if (kind.shrinks) glGenerateMipmap(GL_TEXTURE_2D);
}

}  // namespace engine
