/*
 * Brings pixels to the graphics side in two steps. Reading can run on any thread: Prepare() calls
 * `load`, and Take() leaves a finished page in `prepared`. Create() then fetches it with
 * TakePage() and copies it, on the thread that draws. Expect() queues a texture for the Reader's
 * threads and BringExpected() collects it; Bind() does both steps at once for whatever isn't there
 * yet. `preparing` guards the page between the threads, and clearing `isExpected` calls off a
 * reading that nobody needs any more.
 */
#include "engine/draw/pictures/Texture.h"

#include <SDL_thread.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <thread>
#include <utility>

#include "engine/base/Log.h"
#include "engine/input/Window.h"

namespace engine {

// Reads what is expected, on a few threads, in the order in which it was asked for.
class Texture::Reader {
  public:
    static Reader& Get() {
        static Reader reader;
        return reader;
    }

    void Add(std::shared_ptr<Texture> texture) {
        const std::lock_guard guard(lock);
        waiting.push_back(std::move(texture));
        constexpr size_t most = 3;
        // The first three calls start a thread each. The queue shares ownership, so a texture
        // lives at least until it was read.
        if (threads.size() < most) threads.emplace_back([this](std::stop_token stop) { Work(stop); });
        changed.notify_one();
    }

    std::shared_ptr<Texture> TakeRead() {
        const std::lock_guard guard(lock);
        if (read.empty()) return nullptr;
        const std::shared_ptr<Texture> first = std::move(read.front());
        read.pop_front();
        return first;
    }

  private:
    void Work(const std::stop_token& stop) {
        std::unique_lock guard(lock);
        const auto hasWork = [this] { return !waiting.empty(); };
        while (!stop.stop_requested()) {
            // False after a second without work, or when asked to stop. Then the idle unpackers
            // are given back, and the thread sleeps without a limit until there is work again.
            if (!changed.wait_for(guard, stop, std::chrono::seconds(1), hasWork)) {
                Page::DoneUnpacking();
                if (!changed.wait(guard, stop, hasWork)) break;
            }
            std::shared_ptr<Texture> texture = std::move(waiting.front());
            waiting.pop_front();
            // Reading is slow, so the others may add and take meanwhile.
            guard.unlock();
            // Drawn or freed while it waited: nothing is read, but it still goes to `read`, where
            // BringExpected() drops it.
            if (texture->isExpected) texture->Prepare();
            guard.lock();
            read.push_back(std::move(texture));
        }
        SDL_TLSCleanup();  // which SDL only does for threads of its own
    }

    std::mutex lock;
    std::condition_variable_any changed;
    std::deque<std::shared_ptr<Texture>> waiting, read;
    std::vector<std::jthread> threads;  // last, so that they end before what they use
};

static Texture::Memory heldByAll;

Texture::Memory Texture::Held() { return heldByAll; }

// Books the difference to what this texture held before. Going from 100 to 0 wraps around as an
// unsigned number, but the sum comes out right: 500 becomes 400.
void Texture::Hold(Memory now) {
    heldByAll.phone += now.phone - held.phone;
    heldByAll.here += now.here - held.here;
    held = now;
}

Texture::Texture(std::function<Page()> load_, Kind kind_) : load(std::move(load_)), kind(kind_) {}

Texture::Texture(int width_, int height_, const uint8_t* coverage_)
    : kind{.shrinks = false, .letters = true}, width(width_), height(height_), coverage(coverage_) {}

Texture::~Texture() { Free(); }

void Texture::Free() {
    // Once the context has changed, the old name may belong to another texture, so it must not be
    // deleted there.
    if (IsHere()) glDeleteTextures(1, &name);
    name = 0;
    contextNumber = 0;
    Hold({});
    DropPrepared();
}

// Waits for a reading under way, then throws its result away. With `wasPrepared` cleared, the next
// Prepare() reads again.
void Texture::DropPrepared() {
    isExpected = false;
    const std::lock_guard lock(preparing);
    prepared = {};
    wasPrepared = false;
}

bool Texture::IsHere() const {
    const Window* window = Window::Current();
    return window && contextNumber == window->ContextNumber();
}

void Texture::Expect() {
    // `isExpected` keeps it from being queued twice. Letters have no `load`, as their pixels are
    // always at hand.
    if (isExpected || IsHere() || !load || !Window::Current()) return;
    isExpected = true;
    if (auto self = weak_from_this().lock()) Reader::Get().Add(std::move(self));
}

void Texture::BringExpected() {
    while (const std::shared_ptr<Texture> next = Reader::Get().TakeRead()) {
        // Returns after one, so that a single gap between pictures never has to copy several
        // pages. Those not needed any more cost little and are passed over.
        if (next->isExpected && !next->IsHere()) return next->Create();
        next->DropPrepared();  // it was drawn or freed meanwhile
    }
}

void Texture::Prepare() {
    const std::lock_guard lock(preparing);
    // Does nothing when the page is ready or was already taken by TakePage(), so a thread that
    // comes late doesn't read it in vain.
    if (!std::exchange(wasPrepared, true)) Load();
}

void Texture::Load() {
    Page page;
    Guarded("loading a texture", [&] { page = load(); });
    Take(std::move(page));
}

void Texture::Prepare(Page ready) {
    const std::lock_guard lock(preparing);
    wasPrepared = true;
    Take(std::move(ready));
}

// Ready for the graphics side, which has nothing left to do but to copy it.
void Texture::Take(Page page) {
    // Never leaves `prepared` empty, which TakePage() would take for a page still to be read.
    if (page.bytes.empty()) page = Image(1, 1);
    if (page.block == 0 && kind.shrinks) page = page.WithCopies();
    // Measured before unpacking, as a phone would hold it. A level of 1024 x 1024 in blocks of 8
    // counts 262144 bytes there, and 4194304 here once unpacked.
    size.phone = page.bytes.size();
    if (page.block && !Window::readsBlocks) page = page.Unpacked();
    size.here = page.bytes.size();
    prepared = std::move(page);
}

Page Texture::TakePage() {
    isExpected = false;
    const std::lock_guard lock(preparing);  // it may be on its way
    wasPrepared = true;
    // `wasPrepared` can't tell: after a lost context it is still set, though the page was handed
    // out long ago.
    if (prepared.bytes.empty()) Load();
    return std::exchange(prepared, {});
}

void Texture::RowsChanged(int from, int to) {
    // Rows from `from` up to, but without, `to`; equal ends mean that nothing changed. 2 to 4 and
    // then 10 to 12 become 2 to 12, so the rows between are copied too.
    const bool none = changedFrom == changedTo;
    changedFrom = none ? from : std::min(changedFrom, from);
    changedTo = none ? to : std::max(changedTo, to);
}

void Texture::Bind() {
    if (!IsHere()) Create();
    glBindTexture(GL_TEXTURE_2D, name);
    if (changedFrom == changedTo) return;
    // The rows of coverage lie close together. At the usual alignment of 4, a row of 5 bytes would
    // be read as 8.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, changedFrom, width, changedTo - changedFrom, GL_RED,
                    GL_UNSIGNED_BYTE, coverage + static_cast<ptrdiff_t>(changedFrom) * width);
    changedFrom = changedTo = 0;
}

// Needs a case for each block size that Page::Read() lets through; 0, plain pixels, ends in the
// default.
static GLenum FormatOf(int block) {
    switch (block) {
        case 4:
            return GL_COMPRESSED_RGBA_ASTC_4x4_KHR;
        case 5:
            return GL_COMPRESSED_RGBA_ASTC_5x5_KHR;
        case 6:
            return GL_COMPRESSED_RGBA_ASTC_6x6_KHR;
        case 8:
            return GL_COMPRESSED_RGBA_ASTC_8x8_KHR;
        default:
            return GL_RGBA8;
    }
}

void Texture::Create() {
    contextNumber = Window::Current()->ContextNumber();
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    const GLint wrap = kind.repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                    kind.shrinks ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);

    if (kind.letters) {  // reads as white that is covered so much, like any other picture
        for (const GLenum channel :
             {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
            glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_R8, width, height);
        // The new storage holds nothing yet. Marking all rows as changed makes Bind() fill it
        // right after this.
        changedFrom = 0;
        changedTo = height;
        const auto bytes = static_cast<size_t>(width * height);
        return Hold({bytes, bytes});
    }

    const Page page = TakePage();
    // Without this, the graphics side would expect copies all the way down to 1 x 1 and not count
    // the texture as complete.
    if (kind.shrinks) glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, page.levels - 1);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    const GLenum format = FormatOf(page.block);
    for (int level = 0; level < page.levels; ++level) {
        const auto pixels = page.Level(level);
        if (page.block)
            glCompressedTexImage2D(GL_TEXTURE_2D, level, format, page.Width(level), page.Height(level), 0,
                                   static_cast<GLsizei>(pixels.size()), pixels.data());
        else
            glTexImage2D(GL_TEXTURE_2D, level, static_cast<GLint>(format), page.Width(level),
                         page.Height(level), 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    }
    Hold(size);
}

}  // namespace engine
