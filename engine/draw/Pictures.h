#pragma once
// All pictures by name: those of the atlas, two that are always there ("white", a square, and "soft", a round
// glow, each 100 drawing units wide), and photographs from outside. Safe on any thread, since templates are
// read in the background.

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <span>
#include <string>
#include <string_view>

#include "engine/draw/Picture.h"

namespace engine {

class Pictures {
  public:
    static Pictures& Get();
    static const Picture& White();
    static const Picture& Soft();

    const Picture* Find(std::string_view name);  // null for an unknown name
    // Gives a name its picture, a new one where it had one before. Whoever holds the pointer sees the new
    // one.
    const Picture& Set(Picture picture);

    // A PNG or JPEG from outside, such as another player's photograph, a drawing unit for each pixel; null
    // when it is damaged or too large. It stays until Forget(), after which it draws nothing.
    static constexpr size_t mostPixelsFromOutside = 1024 * 1024;
    const Picture* Decode(std::string_view name, std::span<const uint8_t> file);
    void Forget(std::string_view name);

  private:
    Pictures();

    std::mutex mutex;
    std::map<std::string, std::unique_ptr<Picture>, std::less<>> pictures;
    bool hasAtlas = false;  // without one, as in a test, every name is taken and draws nothing
};

}  // namespace engine
