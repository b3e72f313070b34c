#pragma once
// An image on the graphics side: an atlas page, the sheet of letters, a downloaded photograph. It is brought
// there when it is first drawn, and again whenever the phone has taken the graphics context away.

#include <atomic>
#include <cstdint>
#include <functional>
#include <mutex>

#include "engine/draw/pictures/Image.h"

namespace engine {

class Texture {
  public:
    struct Kind {
        bool repeats = false;  // outside of 0 to 1 the image goes on and on
        bool shrinks = true;   // stays smooth when drawn much smaller
        bool letters = false;  // one byte a pixel: how much is covered
    };

    // `load` is called each time the pixels are needed; an empty image reads as transparent.
    Texture(std::function<Image()> load, Kind kind);
    explicit Texture(std::function<Image()> load) : Texture(std::move(load), Kind()) {}
    // For pixels that change: `width` x `height` bytes of coverage, which the owner keeps.
    Texture(int width, int height, const uint8_t* coverage);
    ~Texture();
    Texture(const Texture&) = delete;

    void RowsChanged(int from, int to);  // of the coverage
    // Reads the pixels ahead, on another thread than the one that draws, so that the first picture does not
    // wait.
    void Prepare();
    void Prepare(Image ready);
    bool AsksToBePrepared() { return !asked.exchange(true); }  // true once, until it is freed
    void Free();                                               // until it is drawn again
    void Bind();  // to the active texture unit; loads it if need be

    // The renderer's: its number among the textures of this frame.
    uint32_t frame = 0, number = 0;

  private:
    void Create();
    Image TakeImage();

    std::function<Image()> load;
    std::mutex preparing;
    Image prepared;
    bool wasPrepared = false;
    std::atomic<bool> asked = false;
    Kind kind;
    int width = 0, height = 0;
    const uint8_t* coverage = nullptr;
    int changedFrom = 0, changedTo = 0;
    unsigned name = 0;
    int contextNumber = 0;  // in which its name means something
};

}  // namespace engine
