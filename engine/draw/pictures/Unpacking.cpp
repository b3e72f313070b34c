// Pages for chips that can't read blocks.

#define ASTCENC_DYNAMIC_LIBRARY  // which its header wants to be told
#include <astcenc.h>

#include <map>
#include <memory>
#include <mutex>
#include <stdexcept>

#include "engine/draw/pictures/Page.h"

namespace engine {

namespace {

struct Release {
    void operator()(astcenc_context* context) const { astcenc_context_free(context); }
};
using Unpacker = std::unique_ptr<astcenc_context, Release>;

Unpacker MakeUnpacker(int block) {
    const auto side = static_cast<unsigned>(block);
    astcenc_config config;
    astcenc_context* made = nullptr;
    // For flat blocks, one deep, and for unpacking alone. The 1 below is the number of threads
    // that work on an image together.
    if (astcenc_config_init(ASTCENC_PRF_LDR, side, side, 1, ASTCENC_PRE_FASTEST, ASTCENC_FLG_DECOMPRESS_ONLY,
                            &config) != ASTCENC_SUCCESS ||
        astcenc_context_alloc(&config, 1, &made) != ASTCENC_SUCCESS)
        throw std::runtime_error("blocks of " + std::to_string(block) + " texels can't be unpacked");
    return Unpacker(made);
}

// Some megabytes each, so that threads share them. They serve one page at a time.
std::mutex idleLock;
// A new one is made just when none of its size is idle, so there are no more of a size than
// threads that unpacked it at once.
std::multimap<int, Unpacker> idle;  // by the size of blocks

Unpacker TakeUnpacker(int block) {
    {
        const std::lock_guard guard(idleLock);
        // Taken out of the map under the lock, so no two threads get the same one. Making a new
        // one happens after the lock is released and holds nobody up.
        if (auto found = idle.extract(block)) return std::move(found.mapped());
    }
    return MakeUnpacker(block);
}

}  // namespace

// Keeps the size and the number of levels, and unpacks them one by one into a plain page. A plain
// page comes back as a copy.
Page Page::Unpacked() const {
    if (block == 0) return *this;
    Unpacker unpacker = TakeUnpacker(block);
    Page plain(width, height, 0, levels);
    for (int level = 0; level < levels; ++level) {
        const std::span<const uint8_t> blocks = Level(level);
        // The library wants a list of layers; with a depth of 1, the address of this one pointer
        // is the whole list.
        void* pixels = plain.Level(level).data();
        astcenc_image image{.dim_x = static_cast<unsigned>(Width(level)),
                            .dim_y = static_cast<unsigned>(Height(level)),
                            .dim_z = 1,
                            .data_type = ASTCENC_TYPE_U8,
                            .data = &pixels};
        constexpr astcenc_swizzle asItIs{ASTCENC_SWZ_R, ASTCENC_SWZ_G, ASTCENC_SWZ_B, ASTCENC_SWZ_A};
        // Needed before each image, as the same unpacker goes through all levels and then on to
        // other pages.
        astcenc_decompress_reset(unpacker.get());
        if (astcenc_decompress_image(unpacker.get(), blocks.data(), blocks.size(), &image, &asItIs, 0) !=
            ASTCENC_SUCCESS)
            return Image(1, 1);
    }
    // Reached only when all levels went well. After a failure the unpacker is freed instead, and
    // the page becomes a single pixel.
    const std::lock_guard guard(idleLock);
    idle.emplace(block, std::move(unpacker));
    return plain;
}

void Page::DoneUnpacking() {
    // Frees what is idle now. One that is at work isn't in the map, and comes back to it when its
    // page is done.
    const std::lock_guard guard(idleLock);
    idle.clear();
}

}  // namespace engine
