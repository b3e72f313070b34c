// Pictures from outside, as nobody would send them: `ninja -C build fuzz_pictures && build/fuzz_pictures
// FOLDER`, where the folder may hold some real ones to begin with.

#include "engine/draw/pictures/Image.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* bytes, size_t size) {
    engine::Image::Decode({bytes, size}, 1 << 18);
    return 0;
}
