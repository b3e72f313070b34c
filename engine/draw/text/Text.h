#pragma once
// Letters. LayOutText() turns a text into lines of placed letters, once, when it changes; DrawText() draws
// them as often as needed. Labels, input fields, floating numbers and the world's texts all go through these
// two.
//
// A layout lies below its origin: y runs from 0 at the top edge of the first line down to -size.y. With a
// width, x runs from 0 to that width; without, the lines begin at 0, end there, or are centred on it.
//
// Tags, unless switched off: <color=yellow>, <color=#ffb638>, <size=30>, <link=name>, each until its </...>.

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Type.h"
#include "engine/draw/DrawOrder.h"

namespace engine {

class Renderer;

// Titles, names and the score; labels and numbers. Which files they are depends on the language, see Fonts.h.
enum class Font : uint8_t { Title, Label };
ENUM_NAMES(Font, Title, Label)
enum class TextAlign : uint8_t { Left, Centre, Right };
ENUM_NAMES(TextAlign, Left, Centre, Right)

struct TextStyle {
    Font font = Font::Label;
    float size = 24;
    float smallest = 0;  // best fit: shrinks down to this until it fits into width and height; 0: does not
    float width = 0;     // lines are broken there; 0: only where the text says
    float height = 0;    // for the best fit only
    TextAlign align = TextAlign::Left;
    float lineSpacing = 1;  // times the usual distance
    float letterSpacing = 0;
    bool tags = true;
    bool breaksLines = true;  // false: one line, however wide; the width only aligns it
    bool operator==(const TextStyle&) const = default;
};

struct TextLayout {
    struct Letter {
        uint32_t glyph;
        uint32_t source;  // where it stands in the text, in bytes
        Vec2 at;          // of its foot on the base line
        float advance;
        float size;
        uint16_t face;
        int16_t color;  // in `colors`; negative: the text's own
    };
    struct Line {
        uint32_t firstLetter, letterCount;
        uint32_t source, sourceEnd;  // the bytes of the text that it shows
        float left, width, baseLine;
    };
    struct Link {
        std::string name;
        Rect area;  // one for each line that it runs over
    };

    std::vector<Letter> letters;
    std::vector<Line> lines;
    std::vector<Link> links;
    std::vector<Color> colors;
    Vec2 size;           // of all lines; the width is the widest line's
    float fontSize = 0;  // after the best fit
    float lineHeight = 0;

    // Where the text cursor stands before the byte `source`, at the foot of its line; and the byte nearest to
    // a point.
    Vec2 CursorAt(size_t source) const;
    size_t SourceAt(Vec2 point) const;
    const Link* LinkAt(Vec2 point) const;

    // How large its letters were last drawn into the sheet, so that one that grows and shrinks keeps them
    // meanwhile.
    struct Drawn {
        float wanted = 0, pixels = 0;
        int steadyFrames = 0;
    };
    mutable Drawn drawn;
};

TextLayout LayOutText(const TextStyle& style, std::string_view text);

// The same for one text after the other: lays out anew only when something has changed.
class LaidOutText {
  public:
    const TextLayout& Get(const TextStyle& wanted, std::string_view wantedText);

  private:
    TextLayout layout;
    TextStyle style;
    std::string text;
    uint32_t fonts = 0;
};

// What lies behind the letters: one hard step down and a soft dark halo.
struct Ink {
    Color step{0.165f, 0.071f, 0.376f, 0.95f};
    float down = 2.5f;
    Color halo{0.102f, 0.047f, 0.282f, 0.8f};
    float blur = 3;  // 0: no halo
    bool operator==(const Ink&) const = default;

    static const Ink none;
};

// `place` leads from the layout's units to those of the view. With `most`, only its first letters are drawn.
void DrawText(Renderer& renderer, const TextLayout& layout, const Affine& place, const DrawOrder& order,
              const Color& color = {1, 0.965f, 0.878f, 1}, const Ink& ink = {}, size_t most = SIZE_MAX);

}  // namespace engine
