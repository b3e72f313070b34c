/*
 * Turns the atlas index into bytes and back, and does the same for the pixels of its pages. The
 * index is a mark, a checksum and then three lists; Writer and Reader walk through them with the
 * same function, so both agree on the order of the members. Pages are cut into strips that are
 * compressed one by one and unpacked in parallel. A damaged index throws, a damaged page gives an
 * empty image.
 */
#include "engine/draw/pictures/AtlasFile.h"

#include <zlib.h>

#include <algorithm>
#include <cstring>
#include <future>
#include <stdexcept>
#include <type_traits>

namespace engine {

namespace {

constexpr std::string_view mark = "VTATLAS3";
constexpr uint32_t mostTexelsAcross = 8192;
// 2 MiB: a page of 2048 by 2048 texels takes 16 MiB and so 8 strips. The size isn't in the file,
// so packing and unpacking must use the same one.
constexpr size_t stripBytes = 2 << 20;

class Writer {
  public:
    std::string out;

    template <class T>
        requires std::is_trivially_copyable_v<T>
    void operator()(const T& value) {
        // The bytes go out as they lie in memory, so the reading machine needs the same byte
        // order.
        out.append(reinterpret_cast<const char*>(&value), sizeof value);
    }
    void operator()(const std::string& text) {
        (*this)(static_cast<uint32_t>(text.size()));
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
        // If members are moved or change their type, files written before still pass mark and
        // checksum but are read wrongly, unless the mark changes too.
        if constexpr (std::is_same_v<Item, PictureEntry>) {
            visit(item.name), visit(item.page), visit(item.x), visit(item.y), visit(item.width),
                visit(item.height);
            visit(item.size), visit(item.frame), visit(item.border), visit(item.outline);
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
        // Copied, because a value may begin at any byte, aligned or not.
        std::memcpy(&value, Take(sizeof value).data(), sizeof value);
    }
    void operator()(std::string& text) { text = Text(); }
    std::string_view Text() {
        uint32_t size;
        (*this)(size);
        // A view into the bytes being read, good only as long as they are.
        return Take(size);
    }
    template <class T>
    void operator()(std::vector<T>& list) {
        uint32_t size;
        (*this)(size);
        // Each item takes at least a byte, so a greater count can't be right; it is refused before
        // memory is taken for it.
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
    // The checksum covers all that follows it, so the lists are written first and the head is put
    // before them.
    head(Checksum(write.out));
    return head.out + write.out;
}

AtlasFile AtlasFile::Read(std::string_view bytes) {
    if (!bytes.starts_with(mark)) Reader::Damaged();
    Reader read{bytes.substr(mark.size())};
    uint32_t checksum;
    read(checksum);
    // With mark and checksum taken off, exactly the bytes that Write summed are left.
    if (checksum != Checksum(read.in)) Reader::Damaged();
    AtlasFile atlas;
    read(atlas.pictures), read(atlas.figures), read(atlas.pages);
    // The sums are made as int, so two 16-bit numbers can't wrap round and slip under the page's
    // size.
    for (const PictureEntry& picture : atlas.pictures)
        if (picture.page >= atlas.pages.size() ||
            picture.x + picture.width > atlas.pages[picture.page].width ||
            picture.y + picture.height > atlas.pages[picture.page].height)
            Reader::Damaged();
    return atlas;
}

// In strips, each compressed by itself behind its length, so that several cores can read a page.
std::string AtlasFile::Pack(const Image& page) {
    Writer write;
    write(static_cast<uint32_t>(page.width)), write(static_cast<uint32_t>(page.height));
    for (size_t from = 0; from < page.pixels.size(); from += stripBytes) {
        const size_t size = std::min(stripBytes, page.pixels.size() - from);
        // At first the most that compressing may need; compress then sets it to the true length.
        uLongf length = compressBound(size);
        std::string strip(length, '\0');
        compress(reinterpret_cast<Bytef*>(strip.data()), &length, &page.pixels[from], size);
        strip.resize(length);
        write(strip);
    }
    return std::move(write.out);
}

Image AtlasFile::Unpack(std::string_view page) try {
    Reader read{page};
    uint32_t width, height;
    read(width), read(height);
    // Checked before the image takes its memory, which is at most 256 MiB.
    if (width > mostTexelsAcross || height > mostTexelsAcross) return {};
    Image image(static_cast<int>(width), static_cast<int>(height));
    // Declared after the image, so it goes first: if reading a later strip throws, the futures
    // wait for their tasks before the pixels that these write to are freed.
    std::vector<std::future<bool>> strips;
    // The text is read here, in order, while the lambda is made; only the unpacking runs on other
    // threads, each in its own range of pixels.
    for (size_t from = 0; from < image.pixels.size(); from += stripBytes)
        strips.push_back(std::async(std::launch::async, [&image, from, strip = read.Text()] {
            const size_t size = std::min(stripBytes, image.pixels.size() - from);
            uLongf length = size;
            return uncompress(&image.pixels[from], &length, reinterpret_cast<const Bytef*>(strip.data()),
                              strip.size()) == Z_OK &&
                   length == size;
        }));
    bool good = true;
    // get() stands first, so every strip is waited for even after one has failed.
    for (std::future<bool>& strip : strips) good = strip.get() && good;
    return good ? std::move(image) : Image();
} catch (const std::runtime_error&) {
    return {};
}

}  // namespace engine
