/*
 * Keeps a map from names to pictures and decides when their textures are read and given back. The
 * constructor sets the three built-in pictures, then adds those of the atlas, whose pictures share
 * one Texture for each page. Find() hands out pointers into the map; Set() changes a picture in
 * place, so these pointers stay good. Expect() marks a texture as just seen and has it read ahead,
 * while KeepSmall() frees those that were not seen for longest. The mutex guards the map and isn't
 * recursive, so methods that hold it must not call each other.
 */
#include "engine/draw/pictures/Pictures.h"

#include <deque>

#include "engine/base/Log.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/pictures/AtlasFile.h"
#include "engine/draw/pictures/Figures.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/files/AssetFile.h"
#include "engine/scene/Component.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

Picture Whole(std::string name, Vec2 size, std::function<Image()> load) {
    Picture picture;
    picture.name = std::move(name);
    // The texture wants a function that returns a Page; Page's constructor from an Image, which is
    // not explicit, makes this one fit.
    picture.texture = std::make_shared<Texture>(std::move(load));
    picture.size = size;
    picture.frame = Rect::Around({}, size);
    // From the lower left corner to the upper right one, so the second coordinate falls from 1 to
    // 0.
    picture.uv = {{0, 1}, {1, 0}};
    return picture;
}

Image WhiteImage() {
    Image image(4, 4);
    std::ranges::fill(image.pixels, uint8_t{255});
    return image;
}

// Round, and full up to this part of its radius.
Image GlowImage(float core) {
    constexpr int side = 64;
    Image image(side, side);
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x) {
            // Measured at the middle of each pixel, from -1 to 1 across the image. The first
            // column lies at 0.5 / 32 - 1 = -0.984 and the last at 0.984, so the glow is even on
            // both sides.
            const Vec2 fromCentre =
                Vec2(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f) / (side / 2.0f) - Vec2(1, 1);
            // 1 up to the core, 0 from the rim on. With a core of 0.3, a pixel 0.65 from the
            // centre gets 0.35 / 0.7 = 0.5, which the smooth curve below turns into 128. All four
            // channels get the same value: white, already multiplied by its alpha.
            const float near = Clamp01((1 - fromCentre.Length()) / (1 - core));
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
    Picture white = Whole("white", size, WhiteImage);
    white.texture->opaque.push_back(white.uv);
    Set(std::move(white));
    Picture soft = Whole("soft", size, [] { return GlowImage(0); });
    soft.texture->round.push_back(soft.uv);
    Set(std::move(soft));
    Picture band = Whole("band", size, [] { return GlowImage(0.3f); });
    band.border = {.left = 50, .right = 50};  // its halves are a line's ends
    Set(std::move(band));
    Guarded("reading the atlas of pictures", [&] {
        if (const auto bytes = ReadAsset(AtlasFile::path)) {
            // `hasAtlas` is set after this, so that an atlas that can't be read leaves Find()
            // taking every name.
            Add(AtlasFile::Read(*bytes));
            hasAtlas = true;
        }
    });
}

void Pictures::Add(const AtlasFile& atlas) {
    std::vector<std::shared_ptr<Texture>> pages;
    for (const PageEntry& page : atlas.pages)
        pages.push_back(std::make_shared<Texture>([file = page.file] {
            const auto bytes = ReadAsset(file);
            Page read = bytes ? Page::Read(*bytes) : Page();
            if (read.bytes.empty())
                LogError("the page " + file +
                         " of the atlas is missing or damaged; its pictures are not seen");
            return read;
        }));
    for (const PictureEntry& entry : atlas.pictures) {
        // `pages` was filled in the order of `atlas.pages`, so one index serves both.
        const PageEntry& page = atlas.pages[entry.page];
        const auto onPage = [&](int x, int y) {
            return Vec2(static_cast<float>(x) / static_cast<float>(page.width),
                        static_cast<float>(y) / static_cast<float>(page.height));
        };
        // Rows count from the top, so the lower edge is y + height. On a page 100 high, a picture
        // at y = 20 that is 30 high runs from 0.5 at its bottom to 0.2 at its top.
        const Rect uv{onPage(entry.x, entry.y + entry.height), onPage(entry.x + entry.width, entry.y)};
        if (entry.outline == Outline::Full) pages[entry.page]->opaque.push_back(uv);
        if (entry.outline == Outline::Round) pages[entry.page]->round.push_back(uv);
        Set({.name = entry.name,
             .texture = pages[entry.page],
             .size = entry.size,
             .frame = entry.frame,
             .uv = uv,
             .border = entry.border});
    }
    for (const FigureEntry& figure : atlas.figures) Figures::Set(figure);
}

// Deletes graphics textures, so it belongs on the thread that draws. It holds `mutex` while
// Texture::Free() waits for a load under way; a load function that called Find() or Set() could
// therefore lock both threads up.
void Pictures::Free(uint32_t notDrawnSince) {
    const std::lock_guard lock(mutex);
    for (const auto& [name, picture] : pictures)
        if (picture->texture && picture->texture->frame < notDrawnSince) picture->texture->Free();
}

// Seconds, not pictures: on a slow phone, a picture lasts longer.
void Pictures::KeepSmall() {
    // 28 << 20 bytes are 28 MB.
    constexpr size_t most = 28 << 20, longest = 64, shortest = 2;  // bytes; seconds that nobody saw it
    static double lastSecond = 0;
    static std::deque<uint32_t> firstPictures;  // of the seconds before, the newest first
    const double now = World::Current().time.realNow;
    // Goes on once a second, and also when the clock was set back, which would otherwise stop it
    // until the old time came round again.
    if (now >= lastSecond && now < lastSecond + 1) return;
    lastSecond = now;
    firstPictures.push_front(Renderer::Current()->Number());
    if (firstPictures.size() > longest + 1) firstPictures.pop_back();
    // Tries 64, 32, 16, 8, 4 and 2 seconds, and stops as soon as enough is free. At 60 pictures a
    // second, entry 2 is the number of about 120 pictures ago. What was seen since then stays,
    // even when that is more than `most`.
    for (size_t unseen = longest; unseen >= shortest && Texture::Held().phone > most; unseen /= 2)
        if (unseen < firstPictures.size()) Free(firstPictures[unseen]);
}

const Picture& Pictures::White() {
    // Looked up once; the reference holds, since Set() would change the same object.
    static const Picture& white = *Get().Find("white");
    return white;
}

const Picture& Pictures::Soft() {
    static const Picture& soft = *Get().Find("soft");
    return soft;
}

const Picture& Pictures::Band() {
    static const Picture& band = *Get().Find("band");
    return band;
}

const Picture* Pictures::Find(std::string_view name) {
    const std::lock_guard lock(mutex);
    const auto found = pictures.find(name);
    if (found != pictures.end()) return found->second.get();
    if (hasAtlas || name.empty()) return nullptr;
    // Kept in the map, so that a later Set() under this name fills the very picture handed out
    // here.
    auto empty = std::make_unique<Picture>();
    empty->name = name;
    return pictures.emplace(name, std::move(empty)).first->second.get();
}

// Where nothing was drawn yet, as in runs that nobody watches, nothing is read.
static bool IsAnybodyWatching() {
    const Renderer* renderer = Renderer::Current();
    return renderer && renderer->last.quads > 0;
}

void Pictures::Expect(const Picture* picture) {
    if (!picture || !picture->texture || !IsAnybodyWatching()) return;
    Texture& texture = *picture->texture;
    // Comes before the reading, since Free() would also throw away what is being prepared. The
    // larger number wins, so a texture drawn in the current picture isn't set back.
    texture.frame = std::max(texture.frame, Renderer::Current()->Number() - 1);  // as if it had been drawn
    texture.Expect();
}

void Pictures::ExpectAllIn(const Object& tree) {
    if (!IsAnybodyWatching()) return;
    const Type& named = TypeOf<const Picture*>();
    tree.ForEachBelow<Component>([&](const Component& component) {
        for (const ComponentType::Member& member : component.GetType().Members()) {
            auto* const value = reinterpret_cast<char*>(const_cast<Component*>(&component)) + member.offset;
            WalkValue(*member.type, value, [&](const Type& type, void* at) {
                // There is one Type object for each type, so comparing addresses is enough to find
                // the pointers to pictures.
                if (&type == &named) Expect(*static_cast<const Picture**>(at));
            });
        }
    });
}

const Picture& Pictures::Set(Picture picture) {
    const std::lock_guard lock(mutex);
    // The name is needed as the key here, before the picture is moved away.
    std::unique_ptr<Picture>& place = pictures[picture.name];
    if (!place) place = std::make_unique<Picture>();
    *place = std::move(picture);
    return *place;
}

const Picture* Pictures::Decode(std::string_view name, std::span<const uint8_t> file) {
    // Decoding right away tells whether the file is any good and how large the drawing is.
    auto image = Image::Decode(file, mostPixelsFromOutside);
    if (!image) return nullptr;
    // Kept as the small file that it came as, in case the texture has to be made again.
    Picture picture =
        Whole(std::string(name), {static_cast<float>(image->width), static_cast<float>(image->height)},
              [bytes = std::vector<uint8_t>(file.begin(), file.end())] {
                  return Image::Decode(bytes, mostPixelsFromOutside).value_or(Image());
              });
    // Hands over the pixels that are decoded already, so the first drawing needn't decode them
    // again.
    picture.texture->Prepare(std::move(*image));
    return &Set(std::move(picture));
}

void Pictures::Forget(std::string_view name) {
    const std::lock_guard lock(mutex);
    // The Picture itself stays, because others may hold its address; just its texture goes.
    if (const auto found = pictures.find(name); found != pictures.end()) found->second->texture.reset();
}

// An empty name means no picture and is accepted. For an unknown one `picture` is left as it was.
bool ValueText<const Picture*>::FromText(const Picture*& picture, std::string_view name) {
    const Picture* found = name.empty() ? nullptr : Pictures::Get().Find(name);
    if (!found && !name.empty()) return false;
    picture = found;
    return true;
}

}  // namespace engine
