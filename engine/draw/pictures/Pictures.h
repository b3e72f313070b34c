#pragma once
// All pictures by name: those of the atlas, three that are always there ("white", a square, "soft", a round
// glow, and "band", a piece of a line, each 100 drawing units wide), and photographs from outside. Safe on
// any thread, since templates are read in the background.

#include <condition_variable>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <span>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "engine/draw/pictures/Picture.h"

namespace engine {

struct AtlasFile;

class Pictures {
  public:
    static Pictures& Get();
    static const Picture& White();
    static const Picture& Soft();
    static const Picture& Band();

    // Null for an unknown name. The page that it lies on is unpacked in the background: whoever asks will
    // draw it soon.
    const Picture* Find(std::string_view name);
    // The atlas that ships is there from the start.
    void Add(const AtlasFile& atlas);
    // When memory is short: gives back the textures that were not drawn since that picture (see
    // Renderer::Number). They are read again when needed.
    void Free(uint32_t notDrawnSince);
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

    void Unpack(std::stop_token stop);

    std::mutex mutex;
    std::map<std::string, std::unique_ptr<Picture>, std::less<>> pictures;
    bool hasAtlas = false;  // without one, as in a test, every name is taken and draws nothing

    std::vector<std::shared_ptr<Texture>> toUnpack;
    std::condition_variable_any hasWork;
    std::jthread unpacking;  // last, so that it ends before what it uses
};

}  // namespace engine
