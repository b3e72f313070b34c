/*
 * Turns a marked text into placed letters and draws them from the sheet. LayOut reads the tags
 * once and then runs an Attempt for each font size it tries, all writing into the same TextLayout,
 * so that the last one run is the result. An Attempt measures the letters, breaks lines, evens out
 * centred ones, and only then sets positions and link areas. DrawText takes the finished layout,
 * settles how finely its letters are drawn, and sends one quad per visible letter for the halo,
 * the step and the letters themselves.
 */
#include "engine/draw/text/Text.h"

#include <algorithm>

#include "engine/draw/Renderer.h"
#include "engine/draw/text/Fonts.h"
#include "engine/draw/text/LetterSheet.h"
#include "engine/draw/text/TextMarks.h"

namespace engine {

// A clear step and no blur make DrawText skip both passes behind the letters.
const Ink Ink::none{.step = {0, 0, 0, 0}, .blur = 0};

namespace {

constexpr float lineDistance = 1.2f;  // times the font size

bool IsSpace(char32_t c) { return c == ' ' || c == '\t' || c == 0x3000; }

// Chinese and Japanese are written without spaces; Korean breaks at its spaces.
bool IsIdeograph(char32_t c) {
    // Kana and the punctuation of these scripts fall into these ranges too, but Korean syllables
    // don't.
    return (c >= 0x2e80 && c <= 0x9fff) || (c >= 0xf900 && c <= 0xfaff) || (c >= 0xff00 && c <= 0xff60) ||
           (c >= 0x20000 && c <= 0x3ffff);
}

bool NeverBegins(char32_t c) {  // a line
    return std::u32string_view(
               U"、。，．：；！？」』）】〉》〕・ーゃゅょっァィゥェォャュョッ々…‥%,.:;!?)]}”’")
               .find(c) != std::u32string_view::npos;
}
bool NeverEnds(char32_t c) {
    return std::u32string_view(U"「『（【〈《〔([{“‘").find(c) != std::u32string_view::npos;
}

bool IsHiragana(char32_t c) { return c >= 0x3041 && c <= 0x309f; }
// The middle dot separates words, so a line may end after it.
bool IsKatakana(char32_t c) { return c >= 0x30a0 && c <= 0x30ff && c != U'・'; }

// Japanese words end in hiragana, and those in katakana are one.
bool IsWithinWord(char32_t before, char32_t after) {
    // A firm rule, unlike IsWithinPhrase: MayBreakBetween allows no break here. Between two
    // hiragana it does allow one, or a long run of them could not be broken.
    const bool isKanji = before >= 0x3400 && before <= 0x9fff;
    return (isKanji && IsHiragana(after)) || (IsKatakana(before) && IsKatakana(after));
}

// Most likely a word goes on there, or a particle or a counter belongs to what is before it.
bool IsWithinPhrase(char32_t before, char32_t after, bool isJapanese) {
    // Only a preference: such a break is allowed, but BreakLines avoids it where it can and counts
    // it. Two kanji in a row say something only in Japanese; in Chinese that would hold nearly
    // everywhere. を is left out because a phrase ends with it.
    const auto isKanji = [](char32_t c) { return c >= 0x3400 && c <= 0x9fff; };
    return (isJapanese && isKanji(before) && isKanji(after)) ||
           (IsHiragana(before) && before != U'を' && IsHiragana(after)) ||
           (IsKatakana(before) && IsHiragana(after)) ||
           (before >= '0' && before <= '9' && IsIdeograph(after));
}

// The order matters: a space before the gap allows a break whatever follows, while two letters of
// which neither is an ideograph, as in Latin or Korean words, are kept together.
bool MayBreakBetween(char32_t before, char32_t after) {
    if (IsSpace(after)) return false;  // spaces stay at the end of a line
    if (IsSpace(before) || before == '-') return true;
    return (IsIdeograph(before) || IsIdeograph(after)) && !NeverBegins(after) && !NeverEnds(before) &&
           !IsWithinWord(before, after);
}

// One attempt at a given font size, in the memory of an older layout.
class Attempt {
  public:
    // The order is fixed: breaking needs the advances, and Align and FindLinks need the final
    // lines. `drawn` is left as it was, so a text that changes keeps the resolution of its
    // letters.
    Attempt(const TextStyle& textStyle, const MarkedText& markedText, float fontSize, size_t textLength,
            TextLayout& into)
        : layout(into), style(textStyle), text(markedText), fonts(Fonts::Get()) {
        // Clearing keeps the memory for the next text.
        layout.letters.clear(), layout.lines.clear(), layout.links.clear();
        layout.size = {};
        layout.fontSize = fontSize;
        layout.lineHeight = fontSize * lineDistance * style.lineSpacing;
        layout.colors = text.colors;
        Measure();
        // Practically endless: then only line ends in the text begin new lines.
        const float most = style.breaksLines && style.width > 0 ? style.width : 1e9f;
        BreakLines(textLength, most);
        if (style.align == TextAlign::Centre && layout.lines.size() > 1 && !brokeWord)
            EvenOut(textLength, most);
        layout.size.y = -bottom;
        for (TextLayout::Line& line : layout.lines) Align(line);
        FindLinks();
    }

    // A size at which a word had to be broken counts as too large, even if everything lies within
    // the box. The hundredth allows for rounding in the sums. The width limits texts that aren't
    // broken into lines too.
    bool Fits() const {
        return !brokeWord && (style.width <= 0 || layout.size.x <= style.width + 0.01f) &&
               (style.height <= 0 || layout.size.y <= style.height + 0.01f);
    }

  private:
    // Makes exactly one letter in the layout for each in the text, so one index serves both lists
    // from here on.
    void Measure() {
        layout.letters.reserve(text.letters.size());
        for (const MarkedText::Letter& letter : text.letters) {
            isJapanese = isJapanese || IsHiragana(letter.code);
            // A tab is shown as an ordinary space; the wide one keeps its own glyph.
            const char32_t code = IsSpace(letter.code) && letter.code != 0x3000 ? U' ' : letter.code;
            const Fonts::Letter found = code == '\n' ? Fonts::Letter{0, 0} : fonts.Find(style.font, code);
            // Sizes in the text follow the best fit.
            const float size = (letter.size > 0 ? letter.size : style.size) * layout.fontSize / style.size;
            // In a style of size 24 tried at 16, a letter tagged with 30 gets 30 * 16 / 24 = 20. A
            // line end has neither glyph nor advance, by which DrawText knows it.
            const float advance =
                code == '\n' ? 0 : fonts.Advance(found.face, found.glyph) * size + style.letterSpacing;
            layout.letters.push_back(
                {found.glyph, letter.source, {}, advance, size, found.face, letter.color});
        }
        // Kerning goes into the left letter's advance, so later steps only add advances up. Glyph
        // numbers of different files can't be compared, hence the check of the face.
        for (size_t i = 1; i < layout.letters.size(); ++i) {
            TextLayout::Letter& left = layout.letters[i - 1];
            const TextLayout::Letter& right = layout.letters[i];
            if (left.face == right.face && text.letters[i].code != '\n' && text.letters[i - 1].code != '\n')
                left.advance += fonts.Kerning(left.face, left.glyph, right.glyph) * left.size;
        }
    }

    // Fills each line as far as it goes, then steps back to the best break. EvenOut calls it
    // repeatedly, so all that it adds up is reset first.
    void BreakLines(size_t textLength, float most) {
        const auto& codes = text.letters;
        layout.lines.clear();
        layout.size.x = bottom = 0;
        brokeWord = false;
        brokenPhrases = 0;
        constexpr float fullEnough = 0.5f;  // of a line that ends with a phrase
        // `lastChance` is the latest permitted break in this line, `endOfPhrase` the latest good
        // one once the line is half full. Equal to `start` they mean that there is none.
        size_t start = 0, lastChance = 0, endOfPhrase = 0;
        float x = 0;
        for (size_t i = 0; i < codes.size(); ++i) {
            if (codes[i].code == '\n') {
                // The line end itself belongs to no line. A text that ends with one gets an empty
                // last line, where a cursor can stand.
                AddLine(start, i, codes[i].source);
                start = lastChance = endOfPhrase = i + 1;
                x = 0;
                continue;
            }
            if (i > start && MayBreakBetween(codes[i - 1].code, codes[i].code)) {
                lastChance = i;
                if (x >= most * fullEnough && !IsWithinPhrase(codes[i - 1].code, codes[i].code, isJapanese))
                    endOfPhrase = i;
            }
            x += layout.letters[i].advance;
            // Spaces may hang over the edge. The first letter of a line is accepted however wide
            // it is, or a very narrow width would never let the loop move on.
            if (x <= most + 0.01f || IsSpace(codes[i].code) || i == start) continue;
            if (lastChance == start) brokeWord = true;
            // With a width of 100 and letters 10 wide, "Hello world" overflows at the d; the line
            // ends before the w, at 6.
            const size_t end = endOfPhrase > start ? endOfPhrase : lastChance > start ? lastChance : i;
            brokenPhrases += IsWithinPhrase(codes[end - 1].code, codes[end].code, isJapanese);
            AddLine(start, end, codes[end].source);
            start = lastChance = endOfPhrase = end;
            x = 0;
            // The loop goes on at `end`: the letters after the break are measured again as part of
            // the new line.
            i = end - 1;
        }
        AddLine(start, codes.size(), textLength);
    }

    // Centred lines are about equally long, as far as that breaks no more phrases: no word is left alone in
    // the last one.
    void EvenOut(size_t textLength, float most) {
        const size_t count = layout.lines.size();
        // Kept aside because each BreakLines counts anew.
        const int mostBroken = brokenPhrases;
        // Halves the range until it is at most 1 wide. `fits` starts with the width that the
        // constructor has just used, so it needs no test; half the widest line is taken as too
        // narrow.
        float fits = most, tooNarrow = layout.size.x / 2;
        while (fits - tooNarrow > 1) {
            const float middle = (fits + tooNarrow) / 2;
            BreakLines(textLength, middle);
            const bool isGood = layout.lines.size() == count && !brokeWord && brokenPhrases <= mostBroken;
            (isGood ? fits : tooNarrow) = middle;
        }
        // The last width tried may have been a bad one, so the lines are made once more with the
        // good one.
        BreakLines(textLength, fits);
    }

    void AddLine(size_t start, size_t end, size_t sourceEnd) {
        TextLayout::Line line{};
        line.firstLetter = static_cast<uint32_t>(start);
        line.letterCount = static_cast<uint32_t>(end - start);
        // An empty line at the very end has no letter to take its source from.
        line.source =
            start < text.letters.size() ? text.letters[start].source : static_cast<uint32_t>(sourceEnd);
        line.sourceEnd = static_cast<uint32_t>(sourceEnd);
        // An empty line is as high as one in the basic size.
        float largest = start == end ? layout.fontSize : 0, x = 0;
        for (size_t i = start; i < end; ++i) {
            largest = std::max(largest, layout.letters[i].size);
            x += layout.letters[i].advance;
            // Set only at visible letters, so spaces at the end don't shift centred or
            // right-aligned lines; the spacing after the last letter is taken off too.
            if (!IsSpace(text.letters[i].code)) line.width = x - style.letterSpacing;
        }
        // Capitals stand in the middle of their line, whatever room a font wants above and below.
        const float height = largest * lineDistance * style.lineSpacing;
        // `bottom` is still the line's top edge here. With a size of 20 and capitals of 0.7, the
        // first line is 24 high and its base line lies at -(24 + 14) / 2 = -19, which leaves 5
        // above the capitals and 5 below.
        line.baseLine = bottom - (height + fonts.CapHeight(style.font) * largest) / 2;
        bottom -= height;
        layout.size.x = std::max(layout.size.x, line.width);
        layout.lines.push_back(line);
    }

    void Align(TextLayout::Line& line) {
        const float share = style.align == TextAlign::Left ? 0 : style.align == TextAlign::Centre ? 0.5f : 1;
        // In a width of 200, a line of 120 starts at 40 when centred and at 80 when right-aligned.
        // Without a width the result is negative, so the line ends at 0 or is centred on it.
        line.left = (style.width - line.width) * share;
        float x = line.left;
        for (size_t i = line.firstLetter; i < line.firstLetter + line.letterCount; ++i) {
            layout.letters[i].at = {x, line.baseLine};
            x += layout.letters[i].advance;
        }
    }

    void FindLinks() {
        if (text.links.empty()) return;
        for (const TextLayout::Line& line : layout.lines) {
            // Starts anew for each line, so a link that runs on gets a second area there.
            int open = -1;
            for (size_t i = line.firstLetter; i < line.firstLetter + line.letterCount; ++i) {
                const int link = text.letters[i].link;
                const TextLayout::Letter& letter = layout.letters[i];
                if (link >= 0 && link != open)
                    layout.links.push_back(
                        {text.links[static_cast<size_t>(link)],
                         {letter.at - Vec2(0, letter.size * 0.3f), letter.at + Vec2(0, letter.size * 0.9f)}});
                // The area grows letter by letter; its height is that of the link's first letter
                // in the line.
                if (link >= 0) layout.links.back().area.max.x = letter.at.x + letter.advance;
                open = link;
            }
        }
    }

    TextLayout& layout;
    const TextStyle& style;
    const MarkedText& text;
    Fonts& fonts;
    // The lower edge of the lines so far; it runs down from 0.
    float bottom = 0;
    bool brokeWord = false;
    int brokenPhrases = 0;
    bool isJapanese = false;  // Chinese has no hiragana
};

// Texts that change all the time, as those of a list that scrolls, allocate nothing: each takes over the
// memory of the one before.
void LayOut(const TextStyle& style, std::string_view text, TextLayout& layout) {
    // Read once for all sizes that are tried.
    static thread_local MarkedText marked;
    marked.Read(text, style.tags);
    const auto fitsAt = [&](float size) { return Attempt(style, marked, size, text.size(), layout).Fits(); };
    // The first attempt has already filled the layout, so nothing is left to do if it fits or the
    // style doesn't shrink.
    if (fitsAt(style.size) || style.smallest <= 0 || style.smallest >= style.size) return;
    // The largest whole size that fits, or the smallest allowed.
    int fits = static_cast<int>(std::ceil(style.smallest)),
        tooLarge = static_cast<int>(std::ceil(style.size));
    // From 12 to 24 it tries 18 first, then 21 or 15. The lower end is never tested; it is used
    // even if the text doesn't fit there.
    while (tooLarge - fits > 1) {
        const int middle = (fits + tooLarge) / 2;
        (fitsAt(static_cast<float>(middle)) ? fits : tooLarge) = middle;
    }
    // The last attempt may have been too large, and the layout holds whatever was tried last.
    fitsAt(static_cast<float>(fits));
}

}  // namespace

TextLayout LayOutText(const TextStyle& style, std::string_view text) {
    TextLayout layout;
    LayOut(style, text, layout);
    return layout;
}

const TextLayout& LaidOutText::Get(const TextStyle& wanted, std::string_view wantedText) {
    // Asking Fonts first also makes it notice a new language, so that the texts are laid out anew.
    // The layout returned is overwritten when a later call asks for something else.
    const uint32_t version = Fonts::Get().Version();
    if (fonts == version && text == wantedText && style == wanted) return layout;
    LayOut(wanted, wantedText, layout);
    style = wanted, text = wantedText, fonts = version;
    return layout;
}

// Needs at least one line, which each finished layout has, even that of an empty text. A byte at
// which a line was broken belongs to the line that begins there.
Vec2 TextLayout::CursorAt(size_t source) const {
    const Line* line = &lines.front();
    for (const Line& l : lines)
        if (l.source <= source) line = &l;
    float x = line->left;
    for (size_t i = line->firstLetter;
         i < line->firstLetter + line->letterCount && letters[i].source < source; ++i)
        x = letters[i].at.x + letters[i].advance;
    return {x, line->baseLine};
}

size_t TextLayout::SourceAt(Vec2 point) const {
    const Line* line = &lines.front();
    // The last line whose upper edge isn't below the point wins; a point above the text falls to
    // the first, one below it to the last.
    for (const Line& l : lines)
        if (l.baseLine + lineHeight * 0.8f >= point.y) line = &l;
    // The left half of a letter gives the letter's own byte, the right half that of the next, or
    // the line's end.
    for (size_t i = line->firstLetter; i < line->firstLetter + line->letterCount; ++i)
        if (point.x < letters[i].at.x + letters[i].advance / 2) return letters[i].source;
    return line->sourceEnd;
}

// The pointer leads into `links` and is good only until the text is laid out again.
const TextLayout::Link* TextLayout::LinkAt(Vec2 point) const {
    for (const Link& link : links)
        if (link.area.Contains(point)) return &link;
    return nullptr;
}

namespace {

// How many pixels a unit of the layout has in the sheet. Letters that grow and shrink keep theirs until they
// rest.
float SheetPixels(TextLayout::Drawn& drawn, float wanted, float usual) {
    constexpr int restingFrames = 3;
    constexpr float same = 0.002f, muchLarger = 1.6f;
    // Counts calls in a row in which the scale changed by no more than 0.2 percent.
    drawn.steadyFrames = std::abs(wanted - drawn.wanted) <= wanted * same ? drawn.steadyFrames + 1 : 0;
    drawn.wanted = wanted;
    // A text that first appears tiny starts with the usual resolution, so it needn't be drawn anew
    // while it grows to that.
    if (drawn.pixels == 0) drawn.pixels = std::max(wanted, usual);
    // Drawn at 2 pixels per unit, letters keep that at 3, but beyond 3.2 they would look too
    // coarse and are drawn anew at once.
    if (drawn.steadyFrames >= restingFrames || wanted > drawn.pixels * muchLarger) drawn.pixels = wanted;
    return drawn.pixels;
}

}  // namespace

void DrawText(Renderer& renderer, const TextLayout& layout, const Affine& place, const DrawOrder& order,
              const Color& color, const Ink& ink, size_t most) {
    const View& view = renderer.views[renderer.GetWithin().camera];
    const float unit = view.size.x / 720;
    const float wanted = std::abs(place.Scale().y) * view.PixelsPerUnit();
    if (wanted <= 0 || color.a <= 0 || layout.letters.empty()) return;
    const float pixelsPerUnit = SheetPixels(layout.drawn, wanted, unit * view.PixelsPerUnit() / view.zoom);

    LetterSheet& sheet = LetterSheet::Get();
    // Must come before the first Find below; further texts in the same picture pass through it
    // without effect.
    sheet.BeginPicture(renderer.Number());
    const auto draw = [&](Vec2 offset, float blur, auto&& colorOf) {
        // `most` counts spaces and line ends too.
        for (const TextLayout::Letter& letter :
             std::span(layout.letters).first(std::min(most, layout.letters.size()))) {
            if (letter.advance == 0 && letter.glyph == 0) continue;  // the end of a line
            constexpr float smallest = 4, largest = 400;
            // Whole sizes only, so that slightly different scales share a letter on the sheet.
            const float pixels = std::round(std::clamp(letter.size * pixelsPerUnit, smallest, largest));
            const LetterSheet::Place& there =
                sheet.Find(letter.face, letter.glyph, static_cast<int>(pixels), blur * pixelsPerUnit);
            // Spaces, and letters that found no room on the sheet, have an empty place.
            if (there.uv.min == there.uv.max) continue;
            // Leads from sheet pixels back to the layout: a letter of size 24 drawn at 48 pixels
            // gets 0.5, so rounding and clamping change its sharpness, not its size.
            const float size = letter.size / pixels;
            const Vec2 at = letter.at + offset;
            renderer.Quad(sheet.GetTexture(), {at + there.area.min * size, at + there.area.max * size},
                          there.uv, place, order, {.color = colorOf(letter)});
        }
    };
    // Halo, step and tagged colours take on the text's own opacity, so everything fades together.
    const auto faded = [&](Color c) { return c.WithAlpha(c.a * color.a); };
    // Each pass goes through all the letters, so no letter's halo is sent after its neighbour's
    // face.
    if (ink.blur > 0 && ink.halo.a > 0) draw({}, ink.blur, [&](auto&) { return faded(ink.halo); });
    if (ink.step.a > 0) draw({0, -ink.down}, 0, [&](auto&) { return faded(ink.step); });
    draw({}, 0, [&](const TextLayout::Letter& letter) {
        return letter.color < 0 ? color : faded(layout.colors[static_cast<size_t>(letter.color)]);
    });
}

}  // namespace engine
