/*
 * Gathers the letters that the game may show, from a fixed sample and the text files, and looks
 * for a glyph of each in both fonts. A second test checks that the distance between two letters
 * depends on the pair.
 */
#include "engine/draw/text/Fonts.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <set>

#include "engine/base/Strings.h"

namespace engine {

// A letter that is missing here has to be cut into the fonts: run tools/fonts/cut.
TEST(FontsTest, EveryLetterThatTheGameWritesIsInAFont) {
    // Keeps the test useful where the folder of texts is not found, which depends on the directory
    // the program runs in.
    std::string written =
        "Vantaril! 0123456789 +5% 3/4 – “Ready?” … ñ ¿Qué? ¡Sí! Não, você é ótimo Đợi một chút, phi thuyền ữ "
        "ỹ "
        "もう一度、星空へ！ ミッション 다시 도전하시겠습니까? 別のステージ 继续战斗，领取奖励！";
    const std::filesystem::path texts = "assets/texts";
    if (std::filesystem::exists(texts))
        for (const auto& entry : std::filesystem::recursive_directory_iterator(texts))
            if (entry.is_regular_file()) {
                std::ifstream file(entry.path(), std::ios::binary);
                written.append(std::istreambuf_iterator<char>(file), {});
            }
    std::set<char32_t> letters;
    // Leaves out spaces and control characters such as the line breaks of the files. The set has
    // each letter looked up once per font.
    for (const char32_t letter : ToCodePoints(written))
        if (letter > U' ') letters.insert(letter);
    // Glyph 0 is what a font shows for a letter it lacks.
    for (const Font font : {Font::Title, Font::Label})
        for (const char32_t letter : letters)
            EXPECT_NE(Fonts::Get().Find(font, letter).glyph, 0u) << "U+" << std::hex << uint32_t{letter};
}

TEST(FontsTest, SomePairsOfLettersStandCloser) {
    Fonts& fonts = Fonts::Get();
    // Glyph numbers count within one face, so this is for pairs whose letters come from the same
    // face.
    const auto kerning = [&](char32_t left, char32_t right) {
        const Fonts::Letter a = fonts.Find(Font::Label, left), b = fonts.Find(Font::Label, right);
        return fonts.Kerning(a.face, a.glyph, b.glyph);
    };
    EXPECT_LT(kerning(U'A', U'V'), -0.02f);
    EXPECT_EQ(kerning(U'H', U'H'), 0);
}

}  // namespace engine
