/*
 * Writes and reads the index of an atlas and packs its page images. The index is the mark, a
 * checksum and then the lists of pictures, figures and pages; Writer and Reader share
 * Writer::Each, so both go through the members in one order. Pages are packed separately, as width
 * and height followed by the pixels compressed with zlib. A damaged index throws, whereas a page
 * that cannot be unpacked gives an empty image.
 */
#include "engine/draw/AtlasFile.h"

#include <zlib.h>

#include <cstring>
#include <stdexcept>
#include <type_traits>

namespace engine {

namespace {

// The checksum covers bytes, not their meaning, so it still matches when the members in Each
// change. A change there needs another mark, or files of the former layout would be misread.
constexpr std::string_view mark = "VTATLAS2";

class Writer {
  public:
    std::string out;

    template <class T>
        requires std::is_trivially_copyable_v<T>
    void operator()(const T& value) {
        // Raw memory, so the writing and the reading program must agree on byte order and type
        // sizes.
        out.append(reinterpret_cast<const char*>(&value), sizeof value);
    }
    void operator()(const std::string& text) {
        (*this)(static_cast<uint32_t>(text.size()));
        // The length goes first, without a terminator: a text of 5 characters takes 4 + 5 = 9
        // bytes.
        out += text;
    }
    template <class T>
    void operator()(const std::vector<T>& list) {
        (*this)(static_cast<uint32_t>(list.size()));
        for (const T& item : list) Each(*this, item);
    }

    // The members in the order of the file, the same for writing and reading.
    template <class Visit, class T>
    static void Each(Visit& visit, T& item) {
        using Item = std::remove_const_t<T>;
        if constexpr (std::is_same_v<Item, PictureEntry>) {
            visit(item.name), visit(item.page), visit(item.x), visit(item.y), visit(item.width),
                visit(item.height);
            visit(item.size), visit(item.frame), visit(item.border);
        } else if constexpr (std::is_same_v<Item, FigureEntry>) {
            visit(item.name), visit(item.parts);
        } else if constexpr (std::is_same_v<Item, FigureEntry::Part>) {
            visit(item.name), visit(item.parent), visit(item.place), visit(item.hidden);
        } else if constexpr (std::is_same_v<Item, PageEntry>) {
            visit(item.file), visit(item.width), visit(item.height);
        } else {
            visit(item);
        }
    }
};

class Reader {
  public:
    std::string_view in;

    template <class T>
        requires std::is_trivially_copyable_v<T>
    void operator()(T& value) {
        std::memcpy(&value, Take(sizeof value).data(), sizeof value);
    }
    void operator()(std::string& text) {
        uint32_t size;
        (*this)(size);
        // Copies the characters, so the atlas does not depend on the input bytes afterwards.
        text = Take(size);
    }
    template <class T>
    void operator()(std::vector<T>& list) {
        uint32_t size;
        (*this)(size);
        // An item takes at least one byte in the file, so a list cannot have more items than there
        // are bytes left. Checking this first keeps a wrong size from causing a huge allocation.
        if (size > in.size()) Damaged();
        list.resize(size);
        for (T& item : list) Writer::Each(*this, item);
    }
    [[noreturn]] static void Damaged() {
        throw std::runtime_error("the atlas of pictures is damaged: build the assets again");
    }

  private:
    std::string_view Take(size_t size) {
        if (size > in.size()) Damaged();
        const std::string_view taken = in.substr(0, size);
        in.remove_prefix(size);
        return taken;
    }
};

uint32_t Checksum(std::string_view bytes) {
    return static_cast<uint32_t>(
        crc32(0, reinterpret_cast<const Bytef*>(bytes.data()), static_cast<uInt>(bytes.size())));
}

}  // namespace

std::string AtlasFile::Write() const {
    Writer write;
    write(pictures), write(figures), write(pages);
    Writer head{std::string(mark)};
    head(Checksum(write.out));
    return head.out + write.out;
}

AtlasFile AtlasFile::Read(std::string_view bytes) {
    if (!bytes.starts_with(mark)) Reader::Damaged();
    Reader read{bytes.substr(mark.size())};
    uint32_t checksum;
    read(checksum);
    // By now the mark and the checksum are taken off, and what is left is just what Write summed
    // up. This has to come before the lists are read, which uses the bytes up.
    if (checksum != Checksum(read.in)) Reader::Damaged();
    AtlasFile atlas;
    read(atlas.pictures), read(atlas.figures), read(atlas.pages);
    // Afterwards a picture's page can be used as an index, and its rectangle lies within that
    // page.
    for (const PictureEntry& picture : atlas.pictures)
        if (picture.page >= atlas.pages.size() ||
            picture.x + picture.width > atlas.pages[picture.page].width ||
            picture.y + picture.height > atlas.pages[picture.page].height)
            Reader::Damaged();
    return atlas;
}

std::string AtlasFile::Pack(const Image& page) {
    const uint32_t size[2] = {static_cast<uint32_t>(page.width), static_cast<uint32_t>(page.height)};
    // The most that the packed pixels can take; compress2 replaces it with the real length, to
    // which the text is then cut.
    uLongf length = compressBound(page.pixels.size());
    std::string packed(sizeof size + length, '\0');
    std::memcpy(packed.data(), size, sizeof size);
    compress2(reinterpret_cast<Bytef*>(packed.data() + sizeof size), &length, page.pixels.data(),
              page.pixels.size(), 6);
    packed.resize(sizeof size + length);
    return packed;
}

Image AtlasFile::Unpack(std::string_view page) {
    uint32_t size[2];
    if (page.size() < sizeof size) return {};
    std::memcpy(size, page.data(), sizeof size);
    // Checked before the image is allocated, since the sizes come straight from the data.
    if (size[0] > 8192 || size[1] > 8192) return {};
    Image image(static_cast<int>(size[0]), static_cast<int>(size[1]));
    uLongf length = image.pixels.size();
    const int result =
        uncompress(image.pixels.data(), &length, reinterpret_cast<const Bytef*>(page.data() + sizeof size),
                   page.size() - sizeof size);
    // uncompress sets the length to what it really wrote, so pixels that end too early are refused
    // as well.
    return result == Z_OK && length == image.pixels.size() ? std::move(image) : Image();
}

}  // namespace engine
