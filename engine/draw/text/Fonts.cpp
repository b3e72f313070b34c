/*
 * Finds the glyph for a letter among several font files and gives its measures and its picture
 * through FreeType. Each role has a chain of file numbers that depends on the language; Find walks
 * it and returns a file with a glyph number, and the two must stay together, since Advance,
 * Kerning and Draw read the number in that file alone. Files are opened at their first use. Get
 * compares the version of the texts on each call, so a change of language reaches the chains
 * without a separate signal.
 */
#include "engine/draw/text/Fonts.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <optional>
#include <unordered_map>

#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/files/AssetFile.h"

namespace engine {

namespace {

struct File {
    const char* asset;   // as it ships
    const char* system;  // where a developer's machine has the whole font
    int index;           // within a collection
};
// These values are places in `files` and in `faces`, so both lists must keep the same order.
enum : uint16_t { Lemonada, Spartan, MPlus, NotoKorean, NotoChinese };
constexpr File files[] = {
    {"fonts/Lemonada-Bold.otf", "/usr/share/fonts/opentype/lemonada/Lemonada-Bold.otf", 0},
    {"fonts/LeagueSpartan-ExtraBold.otf",
     "/usr/share/fonts/opentype/league-spartan/LeagueSpartan-ExtraBold.otf", 0},
    {"fonts/Mplus1-Black.otf", "/usr/share/fonts/opentype/mplus/Mplus1-Black.otf", 0},
    {"fonts/NotoSansKR-Black.otf", "/usr/share/fonts/opentype/noto/NotoSansCJK-Black.ttc", 1},
    {"fonts/NotoSansSC-Black.otf", "/usr/share/fonts/opentype/noto/NotoSansCJK-Black.ttc", 2},
};

// The font that a language uses for everything; the others follow for letters that it lacks.
std::optional<uint16_t> FontOf(std::string_view language) {
    // Compares beginnings, so a longer code such as "zh-TW" counts as "zh".
    if (language.starts_with("ja")) return MPlus;
    if (language.starts_with("ko")) return NotoKorean;
    if (language.starts_with("zh")) return NotoChinese;
    return {};
}

constexpr float fixedPoint = 64;  // FreeType counts in these

}  // namespace

struct Fonts::Library {
    FT_Library library = nullptr;
    Library() {
        if (FT_Init_FreeType(&library) != 0) throw std::runtime_error("FreeType does not start");
    }
    ~Library() { FT_Done_FreeType(library); }
};

struct Fonts::Face {
    // FreeType reads from these bytes as long as the face is open and makes no copy, so they must
    // neither change nor go before it.
    std::string bytes;
    FT_Face face = nullptr;  // none when the file is missing or damaged
    // By glyph, in units of the font size.
    std::unordered_map<uint32_t, float> advances;
    float capHeight = 0.7f;

    Face(FT_Library library, const File& file) {
        if (auto asset = ReadAsset(file.asset)) bytes = std::move(*asset);
        if (!bytes.empty()) {
            // Bytes that were read but are damaged leave `face` null; the system's file is tried
            // only when there are none.
            FT_New_Memory_Face(library, reinterpret_cast<const FT_Byte*>(bytes.data()),
                               static_cast<FT_Long>(bytes.size()), 0, &face);
        } else {
            FT_New_Face(library, file.system, file.index, &face);
        }
        if (!face) {
            LogError(std::string("the font ") + file.asset +
                     " is missing or damaged; its letters are left out");
            return;
        }
        // Unscaled measures are in the font's own units: an H 700 high at 1000 units per em gives
        // 0.7.
        if (FT_Load_Char(face, 'H', FT_LOAD_NO_SCALE) == 0 && face->glyph->metrics.height > 0)
            capHeight =
                static_cast<float>(face->glyph->metrics.height) / static_cast<float>(face->units_per_EM);
    }
    ~Face() {
        if (face) FT_Done_Face(face);
    }
};

Fonts& Fonts::Get() {
    static Fonts fonts;
    if (fonts.texts != Texts::Version()) {
        fonts.texts = Texts::Version();
        fonts.SetLanguage(Texts::Language());
    }
    return fonts;
}

Fonts::Fonts() : library(std::make_unique<Library>()), faces(std::size(files)) { SetLanguage("en"); }
// Faces must be closed before the FreeType library that they belong to.
Fonts::~Fonts() { faces.clear(); }

// The language's own font leads, then the role's, then the rest. For "ja" a title looks in MPlus,
// Lemonada, NotoChinese, NotoKorean; for "en", which has no own font here, in Lemonada, MPlus,
// NotoChinese, NotoKorean. A chain is thus never empty, and Find and CapHeight rely on its first
// entry.
void Fonts::SetLanguage(std::string_view code) {
    const auto own = FontOf(code);
    for (const Font role : {Font::Title, Font::Label}) {
        auto& chain = chains[static_cast<size_t>(role)];
        chain.clear();
        if (own) chain.push_back(*own);
        for (const uint16_t file : {role == Font::Title ? Lemonada : Spartan, MPlus, NotoChinese, NotoKorean})
            if (file != own) chain.push_back(file);
    }
    // The constructor comes through here too, so the version is already 1 when LaidOutText, which
    // starts at 0, first compares it.
    ++version;
}

// A face that failed to open is kept as well, so its file is tried and reported once.
Fonts::Face& Fonts::Open(uint16_t file) {
    if (!faces[file]) faces[file] = std::make_unique<Face>(library->library, files[file]);
    return *faces[file];
}

Fonts::Letter Fonts::Find(Font font, char32_t letter) {
    const auto& chain = chains[static_cast<size_t>(font)];
    for (const uint16_t file : chain)
        if (const FT_Face face = Open(file).face)
            if (const FT_UInt glyph = FT_Get_Char_Index(face, letter)) return {file, glyph};
    return {chain[0], 0};  // its sign for a missing letter
}

float Fonts::Advance(uint16_t face, uint32_t glyph) {
    Face& f = Open(face);
    if (!f.face) return 0;
    // A new entry starts at 0 and stays so if the glyph can't be loaded; it isn't tried again.
    const auto [found, isNew] = f.advances.try_emplace(glyph);
    if (isNew && FT_Load_Glyph(f.face, glyph, FT_LOAD_NO_SCALE) == 0)
        found->second =
            static_cast<float>(f.face->glyph->metrics.horiAdvance) / static_cast<float>(f.face->units_per_EM);
    return found->second;
}

float Fonts::Kerning(uint16_t face, uint32_t left, uint32_t right) {
    const FT_Face f = Open(face).face;
    FT_Vector move{};
    if (!f || !FT_HAS_KERNING(f) || FT_Get_Kerning(f, left, right, FT_KERNING_UNSCALED, &move) != 0) return 0;
    return static_cast<float>(move.x) / static_cast<float>(f->units_per_EM);
}

float Fonts::CapHeight(Font font) { return Open(chains[static_cast<size_t>(font)][0]).capHeight; }

LetterShape Fonts::Draw(uint16_t face, uint32_t glyph, float pixels) {
    LetterShape shape;
    const FT_Face f = Open(face).face;
    // At 72 dots per inch a point is a pixel, so 30 pixels are passed as 1920.
    if (!f || FT_Set_Char_Size(f, 0, static_cast<FT_F26Dot6>(std::lround(pixels * fixedPoint)), 72, 72) != 0)
        return shape;
    if (FT_Load_Glyph(f, glyph, FT_LOAD_NO_HINTING | FT_LOAD_RENDER | FT_LOAD_NO_BITMAP) != 0) return shape;
    const FT_Bitmap& bitmap = f->glyph->bitmap;
    shape.left = f->glyph->bitmap_left;
    shape.top = f->glyph->bitmap_top;
    shape.width = static_cast<int>(bitmap.width);
    shape.height = static_cast<int>(bitmap.rows);
    shape.coverage.reserve(size_t{bitmap.width} * bitmap.rows);
    for (unsigned row = 0; row < bitmap.rows; ++row) {
        // Rows lie `pitch` bytes apart, which may be more than the width. They are copied because
        // the next glyph loaded into this face overwrites the bitmap.
        const uint8_t* from = bitmap.buffer + static_cast<ptrdiff_t>(row) * bitmap.pitch;
        shape.coverage.insert(shape.coverage.end(), from, from + bitmap.width);
    }
    return shape;
}

}  // namespace engine
