#pragma once
// All letters that are on the screen lie on one sheet, drawn once at each size in which they are seen, sharp
// and, for the halo behind them, blurred. When the sheet is full it starts anew.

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

    // Before the first letter of each picture: starts anew when little room is left. What was found before
    // this call is not good any more.
    void BeginPicture(uint32_t picture);

  private:
    LetterSheet();
    Place Put(const LetterShape& shape, float shrunk);
    void Clear();

    struct Key {
        uint32_t glyph;
        uint16_t face, pixels, blur;
        auto operator<=>(const Key&) const = default;
    };
    std::map<Key, Place> places;
    std::vector<uint8_t> coverage;
    std::unique_ptr<Texture> texture;
    int x = 0, y = 0, rowHeight = 0;  // letters stand in rows, from the top
    bool full = false;
    uint32_t picture = 0, clearedAt = 0;
};

}  // namespace engine
