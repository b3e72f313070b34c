#pragma once
// All letters that are on the screen lie on one sheet, drawn once at each size in which they are seen, sharp
// and, for the halo behind them, blurred. The sheet has a few parts that are filled one after the other.
// Before the last one is begun, the oldest is wiped: what is still on the screen is drawn again, the rest is
// forgotten.

#include <array>
#include <cstdint>
#include <map>
#include <memory>
#include <vector>

#include "engine/base/Math.h"
#include "engine/draw/text/Fonts.h"

namespace engine {

class Texture;

class LetterSheet {
  public:
    static constexpr int side = 2048;

    static LetterSheet& Get();
    ~LetterSheet();

    struct Place {
        Rect area;  // in pixels of that size, seen from the letter's foot; none for a space
        Rect uv;
    };
    // `blur` in pixels; 0 for the letter itself.
    const Place& Find(uint16_t face, uint32_t glyph, int pixels, float blur);
    Texture& GetTexture() { return *texture; }

    // Before the first letter of each picture. What was found before this call is not good any more.
    void BeginPicture(uint32_t picture);

  private:
    static constexpr int partCount = 4, partHeight = side / partCount;
    static constexpr int nowhere = -1;

    struct Part {
        int x = 0, y = 0, rowHeight = 0;  // letters stand in rows, from its top
        uint32_t begun = 0;               // it was the so manieth part to be begun; 0 while it is empty
        uint32_t seen = 0;                // the last picture with a letter of it
    };
    struct Letter {
        Place place;
        int part = nowhere;  // a space needs none
    };

    LetterSheet();
    // None when what is on the screen fills the whole sheet.
    bool Put(const LetterShape& shape, float shrunk, Letter& letter);
    bool BeginPart();
    void Wipe(int part);

    struct Key {
        uint32_t glyph;
        uint16_t face, pixels, blur;
        auto operator<=>(const Key&) const = default;
    };
    std::map<Key, Letter> letters;
    std::vector<uint8_t> coverage;
    std::unique_ptr<Texture> texture;
    std::array<Part, partCount> parts;
    int filling = 0;
    uint32_t partsBegun = 1;
    uint32_t picture = 0;
    bool isFull = false;  // in this picture
};

}  // namespace engine
