/*
 * Lays out the levels of a page in one run of bytes and carries them to and from a file. The
 * constructor sizes `bytes` with BytesOf(), and Level() adds up the same sums to find where a
 * level starts. Write() puts a mark and a small head before the squeezed data; Read() checks both,
 * makes a page of that shape and unpacks into it. WithCopies() fills the smaller levels of a plain
 * page, each from the one before.
 */
#include "engine/draw/pictures/Page.h"

#include <lzma.h>

#include <algorithm>
#include <cstring>
#include <stdexcept>

namespace engine {

namespace {

constexpr std::string_view mark = "VTPAGE2";
// 8192 halved 13 times is 1, so with the page itself there are 14 levels at most.
constexpr int largestSide = 8192, mostLevels = 14;
constexpr size_t blockBytes = 16;
constexpr int blockSides[] = {0, 4, 5, 6, 8};

// Goes into the file byte for byte, so the order and types of the fields are part of the format.
struct Head {
    uint16_t width, height;
    uint8_t block, levels;
};

// Blocks repeat each other at steps of their own size, which makes a quarter less of them than others would.
class Squeezing {
  public:
    explicit Squeezing(size_t bytes) {
        lzma_lzma_preset(&options, 4);  // higher ones take twice as long for half a percent
        // 4 position bits tell apart the 16 places within a block. liblzma allows lc and lp no
        // more than 4 together, which leaves none for lc.
        options.lc = 0;
        options.lp = options.pb = 4;
        // The window spans the whole page. Raw data doesn't say how it was squeezed, so Read()
        // must arrive at the same options, from the size that the head gives.
        options.dict_size = static_cast<uint32_t>(std::max<size_t>(bytes, LZMA_DICT_SIZE_MIN));
    }
    // `filters` points into this object; in a copy it would still point to the options of the
    // first.
    Squeezing(const Squeezing&) = delete;

    const lzma_filter* Filters() const { return filters; }

  private:
    lzma_options_lzma options;
    lzma_filter filters[2] = {{LZMA_FILTER_LZMA2, &options}, {LZMA_VLI_UNKNOWN, nullptr}};
};

}  // namespace

Page::Page(Image image)
    : width(image.width),
      height(image.height),
      levels(image.pixels.empty() ? 0 : 1),
      bytes(std::move(image.pixels)) {}

Page::Page(int pageWidth, int pageHeight, int blockSide, int levelCount)
    : width(pageWidth), height(pageHeight), block(blockSide), levels(levelCount) {
    size_t size = 0;
    for (int level = 0; level < levels; ++level) size += BytesOf(level);
    bytes.resize(size);
}

size_t Page::BytesOf(int level) const {
    const auto across = static_cast<size_t>(Width(level)), down = static_cast<size_t>(Height(level)),
               side = static_cast<size_t>(block);
    // Blocks at the edge count whole: 12 texels in blocks of 5 take (12 + 4) / 5 = 3 of them.
    return block ? (across + side - 1) / side * ((down + side - 1) / side) * blockBytes : across * down * 4;
}

std::span<uint8_t> Page::Level(int level) {
    size_t start = 0;
    for (int before = 0; before < level; ++before) start += BytesOf(before);
    return std::span(bytes).subspan(start, BytesOf(level));
}

std::string Page::Write() const {
    const Head head{static_cast<uint16_t>(width), static_cast<uint16_t>(height), static_cast<uint8_t>(block),
                    static_cast<uint8_t>(levels)};
    std::string file(mark);
    file.append(reinterpret_cast<const char*>(&head), sizeof head);
    size_t end = file.size();
    // Room for the worst case. `end` starts behind the head, and the encoder moves it to the end
    // of what it wrote.
    file.resize(end + lzma_block_buffer_bound(bytes.size()));
    if (lzma_raw_buffer_encode(Squeezing(bytes.size()).Filters(), nullptr, bytes.data(), bytes.size(),
                               reinterpret_cast<uint8_t*>(file.data()), &end, file.size()) != LZMA_OK)
        throw std::runtime_error("a page can't be written: is there too little memory?");
    file.resize(end);
    return file;
}

Page Page::Read(std::string_view file) {
    Head head;
    if (!file.starts_with(mark) || file.size() < mark.size() + sizeof head) return {};
    std::memcpy(&head, file.data() + mark.size(), sizeof head);
    file.remove_prefix(mark.size() + sizeof head);
    // Checked before the page is made, since these numbers decide how much memory it takes.
    if (head.width < 1 || head.width > largestSide || head.height < 1 || head.height > largestSide ||
        !std::ranges::count(blockSides, head.block) || head.levels < 1 || head.levels > mostLevels)
        return {};
    Page page(head.width, head.height, head.block, head.levels);
    size_t from = 0, to = 0;
    // A stream that ends early would leave zeros in the last levels, so the page has to be filled
    // exactly.
    const bool good =
        lzma_raw_buffer_decode(Squeezing(page.bytes.size()).Filters(), nullptr,
                               reinterpret_cast<const uint8_t*>(file.data()), &from, file.size(),
                               page.bytes.data(), &to, page.bytes.size()) == LZMA_OK &&
        to == page.bytes.size();
    return good ? std::move(page) : Page();
}

Page Page::WithCopies() const {
    Page all(width, height, 0, copies + 1);
    std::ranges::copy(bytes, all.Level(0).begin());
    for (int level = 1; level < all.levels; ++level) {
        const std::span<const uint8_t> from = all.Level(level - 1);
        // At 1 texel across, the next level is 1 across too, and its second column would lie
        // outside: the last one is taken twice instead. The + 2 below rounds: 10, 10, 11 and 11
        // give 44 / 4 = 11.
        const int right = all.Width(level - 1) - 1, bottom = all.Height(level - 1) - 1;
        auto to = all.Level(level).begin();
        for (int y = 0; y < all.Height(level); ++y)
            for (int x = 0; x < all.Width(level); ++x)
                for (int channel = 0; channel < 4; ++channel) {
                    const auto at = [&](int column, int row) {
                        const int texel = std::min(row, bottom) * (right + 1) + std::min(column, right);
                        return int{from[static_cast<size_t>(texel * 4 + channel)]};
                    };
                    *to++ = static_cast<uint8_t>((at(2 * x, 2 * y) + at(2 * x + 1, 2 * y) +
                                                  at(2 * x, 2 * y + 1) + at(2 * x + 1, 2 * y + 1) + 2) /
                                                 4);
                }
    }
    return all;
}

}  // namespace engine
