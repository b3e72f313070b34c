#pragma once
// The font files, by role and language; they follow the language of the texts. Text.cpp measures letters here
// and LetterSheet draws them.

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/text/Text.h"

namespace engine {

// How much of each pixel a letter covers, seen from its foot: its first row is the top one.
struct LetterShape {
    int left = 0, top = 0, width = 0, height = 0;
    std::vector<uint8_t> coverage;
};

class Fonts {
  public:
    static Fonts& Get();

    // "en", "vi", "ja", "ko", "zh", "pt", "es": each has fonts of its own, and letters that several languages
    // write differently take this one's form. What was laid out before keeps its looks until it is laid out
    // again.
    void SetLanguage(std::string_view code);
    uint32_t Version() const { return version; }  // changes with the language

    struct Letter {
        uint16_t face;
        uint32_t glyph;
    };
    Letter Find(Font font, char32_t letter);
    // In units of the font size.
    float Advance(uint16_t face, uint32_t glyph);
    float Kerning(uint16_t face, uint32_t left, uint32_t right);
    float CapHeight(Font font);

    LetterShape Draw(uint16_t face, uint32_t glyph, float pixels);

  private:
    struct Face;
    struct Library;

    Fonts();
    ~Fonts();
    Face& Open(uint16_t file);

    std::unique_ptr<Library> library;
    std::vector<std::unique_ptr<Face>> faces;     // by their place in the table of files
    std::array<std::vector<uint16_t>, 2> chains;  // by role: the files to look in, one after the other
    uint32_t version = 0;
    uint32_t texts = 0;  // the version of the texts that they follow
};

}  // namespace engine
