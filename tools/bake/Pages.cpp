/*
 * Compresses an image and its smaller copies into ASTC blocks, level by level. The plain page sets
 * how many levels there are, and the packed page gives the room that astcenc writes into. Each
 * call has its own context, so calls share no state.
 */
#include "tools/bake/Pages.h"

#define ASTCENC_DYNAMIC_LIBRARY  // which its header wants to be told
#include <astcenc.h>

#include <memory>
#include <stdexcept>

namespace bake {

using engine::Image;
using engine::Page;

namespace {

void Check(astcenc_error error) {
    if (error != ASTCENC_SUCCESS)
        throw std::runtime_error(std::string("a page can't be packed: ") + astcenc_get_error_string(error));
}

}  // namespace

Page PackPage(const Image& image, int block) {
    const auto side = static_cast<unsigned>(block);
    astcenc_config config;
    Check(astcenc_config_init(ASTCENC_PRF_LDR, side, side, 1, ASTCENC_PRE_FAST, 0, &config));
    astcenc_context* made = nullptr;
    // Made for one thread, so the calls below pass the thread number 0.
    Check(astcenc_context_alloc(&config, 1, &made));
    // Frees the context also when a later Check throws.
    const std::unique_ptr<astcenc_context, void (*)(astcenc_context*)> packer(made, astcenc_context_free);

    Page plain = Page(image).WithCopies(), page(image.width, image.height, block, plain.levels);
    for (int level = 0; level < page.levels; ++level) {
        void* pixels = plain.Level(level).data();
        astcenc_image from{.dim_x = static_cast<unsigned>(page.Width(level)),
                           .dim_y = static_cast<unsigned>(page.Height(level)),
                           .dim_z = 1,
                           .data_type = ASTCENC_TYPE_U8,
                           .data = &pixels};
        constexpr astcenc_swizzle asItIs{ASTCENC_SWZ_R, ASTCENC_SWZ_G, ASTCENC_SWZ_B, ASTCENC_SWZ_A};
        const std::span<uint8_t> blocks = page.Level(level);
        Check(astcenc_compress_image(packer.get(), &from, &asItIs, blocks.data(), blocks.size(), 0));
        // A context has to be reset before it can take the next image.
        Check(astcenc_compress_reset(packer.get()));
    }
    return page;
}

}  // namespace bake
