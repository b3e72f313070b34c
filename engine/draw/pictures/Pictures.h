#pragma once
// All pictures by name: those of the atlas, three that are always there ("white", a square, "soft", a round
// glow, and "band", a piece of a line, each 100 drawing units wide), and photographs from outside. Safe on
// any thread, since templates are read in the background.

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/pictures/Picture.h"

namespace engine {

struct AtlasFile;
class Object;

class Pictures {
  public:
    static Pictures& Get();
    static const Picture& White();
    static const Picture& Soft();
    static const Picture& Band();

    // Null for an unknown name. Nothing is read for it until it is drawn or expected.
    const Picture* Find(std::string_view name);
    // It will be seen soon: its page is read in the background, so that no frame has to wait for it.
    static void Expect(const Picture* picture);
    static void ExpectAllIn(const Object& tree);  // that its components name, the switched off ones included
    // The atlas that ships is there from the start.
    void Add(const AtlasFile& atlas);
    // Gives back the textures that were neither drawn nor expected since that picture (see
    // Renderer::Number). They are read again when needed.
    void Free(uint32_t notDrawnSince);
    // After each picture: gives back what was not seen for longest, once there is more than a small phone
    // can spare.
    void KeepSmall();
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
