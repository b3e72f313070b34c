/*
 * Lays out text and checks where lines break, which size is chosen, how tags are read and which
 * letter belongs to a place, then draws letters and looks at the result. The layout is tested
 * without a renderer, from the style and the text alone. Places in the text are byte offsets into
 * UTF-8, which the letters, lines and cursor share. The drawn tests also cover the sheet that
 * letters are kept on, which must survive a lost context and hand out places again when it is
 * full.
 */
#include "engine/draw/text/Text.h"

#include "engine/base/Log.h"
#include "engine/draw/text/Fonts.h"
#include "engine/draw/text/LetterSheet.h"
#include "tests/engine/draw/Drawing.h"

namespace engine {

// The lines as they are broken, joined by "|".
std::string Broken(const TextStyle& style, std::string_view text) {
    std::string lines;
    // Cuts the source text by each line's byte offsets. A line break is in neither line, while a
    // space at the end stays with its line.
    for (const TextLayout::Line& line : LayOutText(style, text).lines)
        lines +=
            (lines.empty() ? "" : "|") + std::string(text.substr(line.source, line.sourceEnd - line.source));
    return lines;
}

TEST(TextTest, LinesBreakWhereTheLanguageAllows) {
    struct Case {
        float width;  // in letters, roughly
        const char *text, *expected;
    };
    // At size 20, Chinese and Japanese letters are wider than the 12 counted for one: a width of 4
    // is 48 and holds two, 5 is 60 and holds three. That is why the comma takes its letter along
    // to the next line, and an opening bracket moves down although it would fit. At 12.5, a
    // repeated word moves down whole if six letters stay behind, but is cut if only four would.
    const Case cases[] = {
        {0, "one two\nthree", "one two|three"},
        {8, "one two three", "one two |three"},
        {3, "unbreakable", "unb|rea|kab|le"},
        {4, "一二三、四五六", "一二|三、|四五|六"},
        {5, "一二「三」四五", "一二|「三」|四五"},
        {5, "風車の進み具合はメダル", "風車の|進み|具合は|メダル"},
        {4, "花鳥が咲く", "花|鳥が|咲く"},
        {6.5f, "宝箱を3個", "宝箱を|3個"},
        {13.5f, "青い空にはペットが", "青い空には|ペットが"},
        {12.5f, "夜の空で星をきらきら", "夜の空で星を|きらきら"},
        {12.5f, "夜に星がきらきらする", "夜に星がきらき|らする"},
        {6, "a\n\nb", "a||b"},
        {6, "", ""},
    };
    for (const Case& c : cases)
        EXPECT_EQ(Broken({.size = 20, .width = c.width * 12}, c.text), c.expected) << c.text;
}

TEST(TextTest, CentredLinesAreAboutEquallyLong) {
    const auto widths = [](TextAlign align) {
        const TextLayout layout = LayOutText({.size = 28, .width = 640, .align = align},
                                             "A monster that swells is about to shoot. Count to one.");
        EXPECT_EQ(layout.lines.size(), 2u);
        return std::pair(layout.lines.front().width, layout.lines.back().width);
    };
    const auto [first, last] = widths(TextAlign::Centre);
    // Filling the first line and leaving the rest, as left alignment does below, would give a last
    // line under 0.4 of the first.
    EXPECT_GT(last, first * 0.7f);
    const auto [full, rest] = widths(TextAlign::Left);
    EXPECT_LT(rest, full * 0.4f);
}

TEST(TextTest, TagsColourSizeAndLinkAndWhatIsNoTagIsText) {
    const TextLayout layout =
        LayOutText({.size = 20}, "a<color=yellow>b<size=40>c</size></color><link=\"shop\">de</link>");
    ASSERT_EQ(layout.letters.size(), 5u);
    // A negative index means that the letter has no colour of its own; others point into the
    // layout's colours.
    EXPECT_LT(layout.letters[0].color, 0);
    EXPECT_EQ(layout.colors[static_cast<size_t>(layout.letters[2].color)], Color(1, 1, 0, 1));
    EXPECT_EQ(layout.letters[2].size, 40);
    EXPECT_LT(layout.letters[3].color, 0);
    // The offset of 2 goes from the letter's corner into its area.
    const TextLayout::Link* link = layout.LinkAt(layout.letters[4].at + Vec2(2, 2));
    ASSERT_TRUE(link);
    EXPECT_EQ(link->name, "shop");
    EXPECT_FALSE(layout.LinkAt(layout.letters[1].at + Vec2(2, 2)));

    // Unknown, unfinished or unopened tags are shown as they are, so there are as many letters as
    // characters.
    for (const char* plain : {"1 < 2 > 0", "</color>", "<unknown>", "<color=red", "<>"})
        EXPECT_EQ(LayOutText({}, plain).letters.size(), std::string_view(plain).size()) << plain;
    EXPECT_EQ(LayOutText({.tags = false}, "<b>x</b>").letters.size(), 8u);
}

TEST(TextTest, BestFitTakesTheLargestSizeThatFits) {
    const TextStyle style{.size = 40, .smallest = 10, .width = 200, .height = 60};
    EXPECT_EQ(LayOutText(style, "ok").fontSize, 40);
    const TextLayout fitted = LayOutText(style, "several words that need three lines or so");
    EXPECT_LT(fitted.fontSize, 40);
    EXPECT_LE(fitted.size.y, 60);
    TextStyle larger = style;
    larger.smallest = 0;
    // One size larger, with best fit switched off, must be too high. This proves that the size
    // found is the largest and not just one that fits.
    larger.size = fitted.fontSize + 1;
    EXPECT_GT(LayOutText(larger, "several words that need three lines or so").size.y, 60);
    EXPECT_EQ(LayOutText(style, std::string(2000, 'x')).fontSize, 10);  // nothing fits: the smallest
}

TEST(TextTest, DamagedTextAndMissingLettersStillGiveALayout) {
    // Only a lower limit is checked: how many letters the broken UTF-8 turns into is left open,
    // but it must not end the layout early or shift the offset of the first.
    const TextLayout layout = LayOutText({}, "a\xff\xc3\xe4\xb8z\xf8\xed\xa0\x80\xf0\x9f\x9a\x80");
    EXPECT_GE(layout.letters.size(), 5u);
    EXPECT_EQ(layout.letters.front().source, 0u);
}

TEST(TextTest, TheCursorGoesWhereTheFingerPoints) {
    const std::string text = "Ação vũ\nzwei";
    const TextLayout layout = LayOutText({.size = 30}, text);
    // The offsets are bytes at which a letter starts: the second letter takes bytes 1 and 2, so
    // the third begins at 3. The small offset moves the point just past the cursor, as a finger
    // would.
    for (size_t source : {size_t{0}, size_t{1}, size_t{3}, text.find("zwei"), text.size()})
        EXPECT_EQ(layout.SourceAt(layout.CursorAt(source) + Vec2(1, 5)), source);
}

TEST(TextTest, EveningOutBreaksNoPhrase) {
    // About 14 letters of 28 fit into 400, so a full first line would reach into the next
    // sentence. The lines keep 12, 11 and 10 letters and end where phrases do.
    EXPECT_EQ(Broken({.size = 28, .width = 400, .align = TextAlign::Centre},
                     "新しい道がはじまります！受けとっていないものは手紙で届いています。"),
              "新しい道がはじまります！|受けとっていないものは|手紙で届いています。");
}

using DrawnTextTest = Drawing;

TEST_F(DrawnTextTest, LettersAreCreamOnADarkStepAndSurviveALostContext) {
    renderer.background = {0.5f, 0.5f, 1, 1};
    const TextLayout layout = LayOutText({.size = 400, .align = TextAlign::Centre}, "I");
    for (int pass = 0; pass < 2; ++pass) {
        DrawText(renderer, layout, At(0, 2), {}, {1, 0.9f, 0.8f, 1}, {.down = 20, .blur = 20});
        const Image shot = Shot();
        // Well above the base line, and so within the stem of the letter.
        const float middle = 2 + (layout.lines[0].baseLine + 140) * Picture::worldUnit;
        ExpectColor(ColorAt(shot, 0, middle), 1, 0.9f, 0.8f);
        // Just below the foot of the letter, where only the shadow, moved down by 20, can be dark.
        const float below = 2 + (layout.lines[0].baseLine - 10) * Picture::worldUnit;
        EXPECT_LT(ColorAt(shot, 0, below).g, 0.2f);
        // Beside the letter the blurred shadow darkens the blue background of 1 only partly;
        // neither full shadow nor plain background would pass.
        const float halo = ColorAt(shot, 0.5f, middle).b;
        EXPECT_GT(halo, 0.4f);
        EXPECT_LT(halo, 0.97f);
        window.LoseContext();
    }
}

// Page after page with letters of its own, and one that is always in view: as on a tablet in Chinese.
TEST_F(DrawnTextTest, NoLetterIsMissingHoweverManyWereSeenBefore) {
    constexpr int pages = 60;
    const std::string_view letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
    const TextLayout always = LayOutText({.size = 400, .align = TextAlign::Centre}, "I");
    const auto draw = [&] {
        DrawText(renderer, always, At(0, 2), {}, {1, 1, 1, 1});
        return Shot();
    };
    const Image first = draw();
    LogCapture log;
    LetterSheet& sheet = LetterSheet::Get();
    for (int page = 0; page < pages; ++page) {
        // Tells the sheet that a new picture begins, so letters found from here on are needed
        // together and must not take each other's place.
        sheet.BeginPicture(renderer.Number());
        std::vector<Rect> areas;
        for (const char letter : letters)
            for (const float blur : {0.0f, 5.0f}) {
                // A size of its own for each page makes 62 letters in two blurs, or 124 new
                // entries, so that older ones have to give way.
                const Fonts::Letter found = Fonts::Get().Find(Font::Label, static_cast<char32_t>(letter));
                const Rect uv = sheet.Find(found.face, found.glyph, 60 + page, blur).uv;
                // The uv runs from bottom to top, so its ends are swapped to make a proper
                // rectangle. It is shrunk a little because neighbours may touch.
                areas.push_back(Rect{{uv.min.x, uv.max.y}, {uv.max.x, uv.min.y}}.Grown(-1e-4f));
            }
        for (size_t i = 0; i < areas.size(); ++i) {
            ASSERT_GT(areas[i].Size().x, 0) << "page " << page;
            for (size_t k = 0; k < i; ++k)
                ASSERT_FALSE(areas[i].Overlaps(areas[k])) << "page " << page << ": " << i << " on " << k;
        }
        // The letter from the start is drawn after the sheet has been filled, and must match the
        // first image in every pixel even if its place was given away meanwhile.
        ASSERT_EQ(draw().pixels, first.pixels) << "page " << page;
    }
    EXPECT_TRUE(log.lines.empty());
}

}  // namespace engine
