/*
 * Keeps pictures under their names and makes those that don't come from an atlas: two computed
 * ones and files decoded on request. Each entry has a Picture of its own on the heap, which Set()
 * overwrites and Forget() only strips of its texture, so pointers given out by Find() stay valid.
 * A lock guards the map.
 */
#include "engine/draw/Pictures.h"

#include <vector>

#include "engine/draw/Texture.h"

namespace engine {

namespace {

Picture Whole(std::string name, Vec2 size, std::function<Image()> load) {
    Picture picture;
    picture.name = std::move(name);
    picture.texture = std::make_shared<Texture>(std::move(load));
    picture.size = size;
    picture.frame = Rect::Around({}, size);
    // The lower edge gets v = 1 and the upper 0, since an image's rows run from the top down.
    picture.uv = {{0, 1}, {1, 0}};
    return picture;
}

Image WhiteImage() {
    Image image(4, 4);
    std::ranges::fill(image.pixels, uint8_t{255});
    return image;
}

Image SoftImage() {
    constexpr int side = 64;
    Image image(side, side);
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x) {
            // Measured at the middle of each pixel, so the glow is symmetrical: -1 to 1 across the
            // image.
            const Vec2 fromCentre =
                Vec2(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f) / (side / 2.0f) - Vec2(1, 1);
            const float near = Clamp01(1 - fromCentre.Length());
            // An S-curve without an edge at the rim or a peak in the middle: halfway out, 0.25 * 2
            // gives 0.5, stored as 128. All four channels are equal, which is white already
            // multiplied by alpha.
            std::fill_n(image.At(x, y), 4, static_cast<uint8_t>(near * near * (3 - 2 * near) * 255 + 0.5f));
        }
    return image;
}

}  // namespace

Pictures& Pictures::Get() {
    static Pictures all;
    return all;
}

Pictures::Pictures() {
    constexpr Vec2 size{100, 100};
    Set(Whole("white", size, WhiteImage));
    Set(Whole("soft", size, SoftImage));
}

const Picture& Pictures::White() {
    // The lookup is done once. The constructor has set the name, so it can't be null, and a later
    // Set() changes the same object.
    static const Picture& white = *Get().Find("white");
    return white;
}

const Picture& Pictures::Soft() {
    static const Picture& soft = *Get().Find("soft");
    return soft;
}

const Picture* Pictures::Find(std::string_view name) {
    const std::lock_guard lock(mutex);
    const auto found = pictures.find(name);
    if (found != pictures.end()) return found->second.get();
    // Without an atlas an unknown name gets an empty picture, which a later Set() can fill for
    // those who already hold it.
    if (hasAtlas || name.empty()) return nullptr;
    auto empty = std::make_unique<Picture>();
    empty->name = name;
    return pictures.emplace(name, std::move(empty)).first->second.get();
}

const Picture& Pictures::Set(Picture picture) {
    const std::lock_guard lock(mutex);
    std::unique_ptr<Picture>& place = pictures[picture.name];
    if (!place) place = std::make_unique<Picture>();
    *place = std::move(picture);
    return *place;
}

const Picture* Pictures::Decode(std::string_view name, std::span<const uint8_t> file) {
    // Decoded here to learn the size and to refuse damaged files; the texture decodes the bytes
    // again whenever it loads.
    const auto image = Image::Decode(file, mostPixelsFromOutside);
    if (!image) return nullptr;
    // Kept as the small file that it came as, in case the texture has to be made again.
    return &Set(Whole(std::string(name),
                      {static_cast<float>(image->width), static_cast<float>(image->height)},
                      [bytes = std::vector<uint8_t>(file.begin(), file.end())] {
                          return Image::Decode(bytes, mostPixelsFromOutside).value_or(Image());
                      }));
}

void Pictures::Forget(std::string_view name) {
    const std::lock_guard lock(mutex);
    if (const auto found = pictures.find(name); found != pictures.end()) found->second->texture.reset();
}

bool ValueText<const Picture*>::FromText(const Picture*& picture, std::string_view name) {
    const Picture* found = name.empty() ? nullptr : Pictures::Get().Find(name);
    // An empty text means no picture and succeeds. An unknown name fails and leaves the old value
    // alone.
    if (!found && !name.empty()) return false;
    picture = found;
    return true;
}

}  // namespace engine
