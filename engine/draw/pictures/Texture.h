#pragma once
// An image on the graphics side: an atlas page, the sheet of letters, a downloaded photograph. It is brought
// there when it is first drawn, and again whenever it was freed or the phone has taken the graphics context
// away. Who knows that it will be drawn soon expects it, and no picture has to wait.

#include <atomic>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <memory>
#include <mutex>
#include <vector>

#include "engine/base/Math.h"
#include "engine/draw/pictures/Page.h"

namespace engine {

class Texture : public std::enable_shared_from_this<Texture> {
  public:
    struct Kind {
        bool repeats = false;  // outside of 0 to 1 the image goes on and on
        bool shrinks = true;   // stays smooth when drawn much smaller
        bool letters = false;  // one byte a pixel: how much is covered
    };

    // `load` is called each time the pixels are needed; a page without any reads as transparent.
    Texture(std::function<Page()> load, Kind kind);
    explicit Texture(std::function<Page()> load) : Texture(std::move(load), Kind()) {}
    // For pixels that change: `width` x `height` bytes of coverage, which the owner keeps.
    Texture(int width, int height, const uint8_t* coverage);
    ~Texture();
    Texture(const Texture&) = delete;

    void RowsChanged(int from, int to);  // of the coverage

    // Has the pixels read on another thread, then brought to the graphics side by BringExpected().
    void Expect();
    static void BringExpected();  // one of them, between two pictures
    bool IsHere() const;
    void Bind();  // to the active texture unit; whatever is missing is read now
    void Free();  // until it is drawn again

    // Reads the pixels ahead, on any thread.
    void Prepare();
    void Prepare(Page ready);

    // What all textures take: on a phone, whose chip reads packed pages, and here.
    struct Memory {
        size_t phone = 0, here = 0;
    };
    static Memory Held();

    // The renderer's: the picture that it was last drawn or expected in, and its number among the textures
    // there.
    uint32_t frame = 0, number = 0;
    // Parts of it that nothing is seen through, as pictures say where they lie.
    std::vector<Rect> opaque;
    // And parts whose corners are empty, so far along their sides: light, the moon.
    static constexpr float emptyCorner = 0.27f;
    std::vector<Rect> round;

  private:
    class Reader;

    void Create();
    void DropPrepared();
    void Hold(Memory now);
    void Load();
    void Take(Page page);
    Page TakePage();

    std::function<Page()> load;
    std::mutex preparing;
    Page prepared;
    Memory size;  // of the page that was read last
    bool wasPrepared = false;
    std::atomic<bool> isExpected = false;
    Kind kind;
    int width = 0, height = 0;
    const uint8_t* coverage = nullptr;
    int changedFrom = 0, changedTo = 0;
    unsigned name = 0;
    int contextNumber = 0;  // in which its name means something
    Memory held;
};

}  // namespace engine
