/*
 * Reads PNG and JPEG files into pixels with multiplied colours and writes them out as PNG. Decode
 * chooses the library by the first bytes of the file; each decoder reads the header, checks the
 * size against the limit, and only then makes the image. Colours are multiplied by alpha on the
 * way in and divided again in ColorAt and SavePng, which costs a little precision where a pixel is
 * partly transparent.
 */
#include "engine/draw/pictures/Image.h"

#include <png.h>
#include <turbojpeg.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <memory>

namespace engine {

Color Image::ColorAt(int x, int y) const {
    const uint8_t* p = At(x, y);
    // There is no colour to win back here, and dividing by this alpha must be avoided. Otherwise a
    // stored red of 64 at alpha 128 gives 0.5.
    if (p[3] == 0) return {0, 0, 0, 0};
    const float alpha = static_cast<float>(p[3]);
    return {static_cast<float>(p[0]) / alpha, static_cast<float>(p[1]) / alpha,
            static_cast<float>(p[2]) / alpha, alpha / 255};
}

// ---- reading. Anybody may have made these files: nothing is allocated before their size is known, and what
// the libraries refuse is no picture.

namespace {

// The sides are widened to 64 bits before they are multiplied, so the product of two 32-bit sides
// can't overflow. The limit itself is still allowed.
bool IsWithin(int64_t width, int64_t height, size_t mostPixels) {
    return width > 0 && height > 0 &&
           static_cast<uint64_t>(width) * static_cast<uint64_t>(height) <= mostPixels;
}

void MultiplyByAlpha(std::vector<uint8_t>& pixels) {
    for (size_t i = 0; i < pixels.size(); i += 4)
        if (const unsigned alpha = pixels[i + 3]; alpha < 255)
            for (size_t c = 0; c < 3; ++c)
                pixels[i + c] = static_cast<uint8_t>((pixels[i + c] * alpha + 127) / 255);
}

std::optional<Image> DecodePng(std::span<const uint8_t> file, size_t mostPixels) {
    png_image png{.version = PNG_IMAGE_VERSION};
    // Frees what libpng holds on every way out, also after a failure.
    const std::unique_ptr<png_image, void (*)(png_image*)> end(&png, png_image_free);
    if (!png_image_begin_read_from_memory(&png, file.data(), file.size()) ||
        !IsWithin(png.width, png.height, mostPixels))
        return {};
    // Set after the header is read, since that fills in the file's own format; libpng then
    // converts whatever the file has to four bytes a pixel.
    png.format = PNG_FORMAT_RGBA;
    // Files with 16 bits a channel that don't name their colour space are taken as sRGB, not as
    // linear.
    png.flags |= PNG_IMAGE_FLAG_16BIT_sRGB;
    Image image(static_cast<int>(png.width), static_cast<int>(png.height));
    if (!png_image_finish_read(&png, nullptr, image.pixels.data(), 0, nullptr)) return {};
    // libpng gives colours that aren't multiplied, unlike what Image holds.
    MultiplyByAlpha(image.pixels);
    return image;
}

std::optional<Image> DecodeJpeg(std::span<const uint8_t> file, size_t mostPixels) {
    const std::unique_ptr<void, int (*)(tjhandle)> jpeg(tjInitDecompress(), tjDestroy);
    const auto size = static_cast<unsigned long>(file.size());
    int width = 0, height = 0, sampling = 0, colours = 0;
    if (!jpeg || tjDecompressHeader3(jpeg.get(), file.data(), size, &width, &height, &sampling, &colours) ||
        !IsWithin(width, height, mostPixels))
        return {};
    // JPEG has no transparency: the library fills alpha with 255, so nothing needs multiplying.
    Image image(width, height);
    // A file of a few bytes may ask for each pixel to be worked on thousands of times.
    const bool isWhole = tjDecompress2(jpeg.get(), file.data(), size, image.pixels.data(), width, 0, height,
                                       TJPF_RGBA, TJFLAG_LIMITSCANS) == 0;
    // Many cameras write files that aren't quite right; those who show photos show these as well.
    if (!isWhole && tjGetErrorCode(jpeg.get()) == TJERR_FATAL) return {};
    return image;
}

}  // namespace

std::optional<Image> Image::Decode(std::span<const uint8_t> file, size_t mostPixels) {
    constexpr uint8_t pngBegins[] = {0x89, 'P', 'N', 'G'}, jpegBegins[] = {0xFF, 0xD8};
    const auto begins = [&](std::span<const uint8_t> with) {
        // The file must be longer than the mark, so one that ends with it is no picture.
        return file.size() > with.size() && std::ranges::equal(file.first(with.size()), with);
    };
    if (begins(pngBegins)) return DecodePng(file, mostPixels);
    return begins(jpegBegins) ? DecodeJpeg(file, mostPixels) : std::nullopt;
}

std::optional<Image> Image::Load(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) return {};
    const std::string bytes((std::istreambuf_iterator<char>(file)), {});
    return Decode({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()});
}

bool Image::SavePng(const std::string& path) const {
    // A copy, because the image itself keeps its multiplied colours.
    std::vector<uint8_t> straight = pixels;
    // Clear pixels are skipped, as there is nothing to divide by, and opaque ones need no change.
    // 100 at alpha 128 becomes 199; a colour greater than its alpha would pass 255 and is held
    // there.
    for (size_t i = 0; i < straight.size(); i += 4)
        if (const unsigned alpha = straight[i + 3]; alpha > 0 && alpha < 255)
            for (size_t c = 0; c < 3; ++c)
                straight[i + c] =
                    static_cast<uint8_t>(std::min(255u, (straight[i + c] * 255u + alpha / 2) / alpha));
    std::error_code none;
    const std::filesystem::path folder = std::filesystem::path(path).parent_path();
    // An error is not looked at here: without the folder the writing below fails and gives false.
    if (!folder.empty()) std::filesystem::create_directories(folder, none);
    png_image png{.version = PNG_IMAGE_VERSION,
                  .width = static_cast<png_uint_32>(width),
                  .height = static_cast<png_uint_32>(height),
                  .format = PNG_FORMAT_RGBA};
    return png_image_write_to_file(&png, path.c_str(), 0, straight.data(), 0, nullptr) != 0;
}

}  // namespace engine
