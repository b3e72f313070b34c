/*
 * Builds out/assets from assets while holding a lock against other builds. MakeAssets makes the
 * atlas, then the sounds, copies the files that ship as they are, and lists the templates and
 * tables. These steps share one Shipped, which writes files and remembers their paths; in the end
 * it removes whatever no step put there, so that has to come last. Costly results go through Kept
 * under a hash of what they are made from, and the work on single drawings, pages and sounds is
 * spread over threads by InParallel. If a drawing, page or sound fails, the build ends before
 * anything is removed.
 */
#include "tools/bake/Assets.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cctype>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <set>
#include <stdexcept>
#include <thread>

#include "tools/bake/Atlas.h"
#include "tools/bake/Cache.h"
#include "tools/bake/Drawing.h"
#include "tools/bake/Pages.h"
#include "tools/bake/Sounds.h"

namespace fs = std::filesystem;

namespace bake {

namespace {

constexpr const char* source = "assets/";
constexpr const char* output = "out/assets/";
constexpr const char* stampFile = "out/drawings";  // of which the atlas there was made

// What is turned into something else; all other files ship as they are.
constexpr std::string_view ingredients[] = {".svg", ".abc", ".sox", ".md"};

// Two builds of the same tree may want the assets at once.
class OneAtATime {
  public:
    OneAtATime() {
        // The lock file lies in out, which has to exist before it can be opened.
        fs::create_directories(output);
        // Programs started meanwhile don't inherit the file, so they can't hold the lock longer
        // than this build. The call to flock waits until another build is done.
        file = open("out/lock", O_CREAT | O_RDWR | O_CLOEXEC, 0666);
        if (file < 0 || flock(file, LOCK_EX) != 0) throw std::runtime_error("can't write to the folder out");
    }
    ~OneAtATime() { close(file); }
    OneAtATime(const OneAtATime&) = delete;

  private:
    int file;
};

struct Shipped {
    std::set<std::string> paths;

    void Put(const std::string& path, std::string_view bytes) {
        // The path is noted even if the bytes are the same, or RemoveOthers would delete the file.
        // An equal file isn't written again.
        paths.insert(path);
        if (ReadFile(output + path) != bytes) WriteFile(output + path, bytes);
    }
    void RemoveOthers() const {
        // Collected first, since removing files while walking their folder could disturb the walk.
        std::vector<fs::path> others;
        for (const auto& entry : fs::recursive_directory_iterator(output))
            if (entry.is_regular_file() &&
                !paths.contains(entry.path().lexically_relative(output).generic_string()))
                others.push_back(entry.path());
        for (const fs::path& other : others) fs::remove(other);
    }
};

// A drawing in the cache: what is known of its pictures, then the pixels of each, every one behind its
// length.
std::string Pack(const std::vector<Baked>& looks) {
    engine::AtlasFile known;
    known.pages.emplace_back();
    // The first piece is kept free for what is known, which can be written only after all pictures
    // are added.
    std::vector<std::string> pieces(1);
    const auto add = [&](const Cut& cut) {
        known.pictures.push_back(cut.entry);
        pieces.push_back(engine::AtlasFile::Pack(cut.image));
    };
    // The whole comes before its parts, look by look; Unpack relies on this order.
    for (const Baked& look : looks) {
        known.figures.push_back(look.figure);
        add(look.whole);
        std::ranges::for_each(look.parts, add);
    }
    pieces[0] = known.Write();
    std::string packed;
    for (const std::string& piece : pieces) {
        // Eight bytes of length in the machine's own order: a piece of 5 bytes takes 13.
        const uint64_t length = piece.size();
        packed.append(reinterpret_cast<const char*>(&length), sizeof length) += piece;
    }
    return packed;
}

std::vector<Baked> Unpack(std::string_view packed) {
    const auto next = [&] {
        uint64_t length;
        // Copied, since a length may begin at any address, not just at a multiple of 8.
        std::memcpy(&length, packed.data(), sizeof length);
        const std::string_view piece = packed.substr(sizeof length, length);
        packed.remove_prefix(sizeof length + length);
        return piece;
    };
    const engine::AtlasFile known = engine::AtlasFile::Read(next());
    auto entry = known.pictures.begin();
    const auto nextCut = [&] { return Cut{*entry++, engine::AtlasFile::Unpack(next())}; };
    std::vector<Baked> looks;
    for (const engine::FigureEntry& figure : known.figures) {
        looks.push_back({nextCut(), {}, figure});
        // The figure tells how many cuts to read, so it must have as many parts as Pack wrote for
        // it.
        for (size_t i = 0; i < figure.parts.size(); ++i) looks.back().parts.push_back(nextCut());
    }
    return looks;
}

bool MakeAtlas(Shipped& shipped) {
    const std::vector<std::string> names = FilesIn("assets/art", ".svg");
    std::vector<std::string> texts, keys;
    std::string all = LAYOUT_VERSION;
    for (const std::string& name : names) {
        texts.push_back(ReadFile("assets/art/" + name + ".svg"));
        TellingFile("assets/art/" + name + ".svg", [&] {
            // The name is part of the key, so two drawings with the same content are kept apart.
            keys.push_back("art/" + HashOf(DRAWING_VERSION + name + '\n' + LooksOf(texts.back())));
        });
        all += keys.back();
    }
    // The stamp joins the hash of all that goes in with the hash of the atlas file that came out.
    // A changed, added or removed drawing makes the atlas anew, and so does an atlas file that
    // isn't the one the stamp was written for.
    if (const std::string before = ReadFile(output + std::string(engine::AtlasFile::path));
        !before.empty() && ReadFile(stampFile) == HashOf(all + HashOf(before))) {
        // Nothing is written on this short way, but the paths must be noted or RemoveOthers would
        // delete the atlas. As this is the first step, the set holds nothing else when it is
        // checked; if a page is gone, all are laid out again.
        shipped.paths.insert(engine::AtlasFile::path);
        for (const engine::PageEntry& page : engine::AtlasFile::Read(before).pages)
            shipped.paths.insert(page.file);
        if (std::ranges::all_of(shipped.paths, [](auto& path) { return fs::exists(output + path); }))
            return true;
    }

    std::vector<std::vector<Baked>> drawings(names.size());
    // Each call writes to its own places in the lists, so the threads need no lock.
    if (!InParallel(names.size(), [&](size_t i) {
            TellingFile("assets/art/" + names[i] + ".svg", [&] {
                drawings[i] = Unpack(Kept(keys[i], [&] { return Pack(BakeDrawing(names[i], texts[i])); }));
                // Such a whole loses its pixels after the cache, which keeps them. LayOut gives it
                // no place on a page but still lists its name.
                if (texts[i].find("data-whole=\"0\"") != std::string::npos)
                    for (Baked& look : drawings[i]) look.whole.image = {};
            });
        }))
        return false;
    std::vector<Baked> looks;
    // Joined in the order of the names, whichever thread was done first, so the same drawings are
    // laid out in the same way.
    for (std::vector<Baked>& drawing : drawings) std::ranges::move(drawing, std::back_inserter(looks));
    const Atlas atlas = LayOut(std::move(looks));
    std::vector<std::string> pages(atlas.pages.size());
    if (!InParallel(pages.size(), [&](size_t i) {
            const int block = BlockFor(atlas.file.pages[i].file);
            const engine::Image& page = atlas.pages[i];
            // The width belongs to the key because the pixels alone don't tell the shape: 64 by 32
            // and 32 by 64 have equally many.
            const std::string kind = std::to_string(page.width) + ' ' + std::to_string(block),
                              pixels(page.pixels.begin(), page.pixels.end());
            pages[i] = Kept("page/" + HashOf(PAGE_VERSION + kind + pixels),
                            [&] { return PackPage(page, block).Write(); });
        }))
        return false;
    for (size_t i = 0; i < pages.size(); ++i) shipped.Put(atlas.file.pages[i].file, pages[i]);
    const std::string file = atlas.file.Write();
    shipped.Put(engine::AtlasFile::path, file);
    // Written last: a build that breaks off before this leaves a stamp that doesn't fit, and the
    // next one makes the atlas again.
    WriteFile(stampFile, HashOf(all + HashOf(file)));
    std::printf("%zu drawings, %zu pictures on %zu pages\n", names.size(), atlas.file.pictures.size(),
                atlas.pages.size());
    return true;
}

struct SoundKind {
    std::string folder;
    const char* ending;
    std::string (*make)(const std::string& text);
};
const SoundKind soundKinds[] = {{"sound/music/", ".abc", BakeMusic}, {"sound/effects/", ".sox", BakeEffect}};

bool MakeSounds(Shipped& shipped) {
    for (const auto& [folder, ending, make] : soundKinds) {
        const std::vector<std::string> names = FilesIn(source + folder, ending);
        std::vector<std::string> sounds(names.size());
        if (!InParallel(names.size(), [&](size_t i) {
                const std::string path = source + folder + names[i] + ending, text = ReadFile(path);
                TellingFile(path, [&] {
                    sounds[i] =
                        Kept("sound/" + HashOf(SOUND_VERSION + folder + text), [&] { return make(text); });
                });
            }))
            return false;
        // Put once all of a kind are made, so one mistake in it keeps back the whole kind.
        for (size_t i = 0; i < names.size(); ++i) shipped.Put(folder + names[i] + ".ogg", sounds[i]);
    }
    return true;
}

// What only developers open, or nobody yet. The game's own scenes begin with a capital letter.
bool IsSample(std::string_view path) {
    constexpr std::string_view scenes = "scenes/";
    // With these rules "scenes/bench.xml" is a sample and "scenes/Home.xml" is not.
    return path.starts_with("templates/playground/") || path.starts_with("templates/waiting/") ||
           (path.starts_with(scenes) && std::islower(static_cast<unsigned char>(path[scenes.size()])));
}

bool IsForPlayers() {
    std::string table = ReadFile("assets/tables/deployment.json");
    // Without white space the search finds the entry however the table is laid out. If it is
    // missing, the build is not for players and the samples ship.
    std::erase_if(table, [](unsigned char letter) { return std::isspace(letter); });
    return table.find("\"isForPlayers\":true") != std::string::npos;
}

void CopyTheRest(Shipped& shipped) {
    const bool isForPlayers = IsForPlayers();
    for (const auto& entry : fs::recursive_directory_iterator(source)) {
        const std::string path = entry.path().lexically_relative(source).generic_string();
        // A sample that an earlier build shipped isn't put now, so RemoveOthers takes it away.
        if (entry.is_regular_file() && !std::ranges::count(ingredients, entry.path().extension()) &&
            !(isForPlayers && IsSample(path)))
            shipped.Put(path, ReadFile(entry.path().string()));
    }
}

// For whoever wants all that lie in a folder (engine/files/AssetFile.h).
void ListThem(Shipped& shipped) {
    // Needs the paths of CopyTheRest, so it comes after it. The set is in order, and so is the
    // list.
    std::string all;
    for (const std::string& path : shipped.paths)
        if (path.starts_with("templates/") || path.starts_with("tables/")) all += path + '\n';
    shipped.Put("contents.txt", all);
}

}  // namespace

void TellingFile(const std::string& path, const std::function<void()>& call) try {
    call();
} catch (const std::exception& error) {
    throw std::runtime_error(path + ": " + error.what());
}

std::vector<std::string> FilesIn(const std::string& folder, std::string_view ending) {
    // A set puts the names in order, which the folders don't promise; MakeAtlas hashes and lays
    // out in this order. A missing folder gives an empty list.
    std::set<std::string> found;
    std::error_code none;
    for (const auto& entry : fs::recursive_directory_iterator(folder, none))
        if (entry.path().extension() == ending)
            found.insert(entry.path().lexically_relative(folder).replace_extension().generic_string());
    return {found.begin(), found.end()};
}

bool InParallel(size_t count, const std::function<void(size_t)>& call) {
    std::atomic<size_t> next = 0;
    std::atomic<bool> good = true;
    const auto work = [&] {
        // Taking a number and counting on is one step, so no two threads get the same one. A
        // mistake doesn't stop the others: one run tells them all.
        for (size_t mine; (mine = next++) < count;) try {
                call(mine);
            } catch (const std::exception& error) {
                std::fprintf(stderr, "%s\n", error.what());
                good = false;
            }
    };
    std::vector<std::jthread> threads;
    // No more threads than calls: 3 calls on 8 cores start 3. The number of cores may be given as
    // 0 when unknown, and then one thread does the work.
    for (size_t i = 0; i < std::min<size_t>(count, std::max(1u, std::thread::hardware_concurrency())); ++i)
        threads.emplace_back(work);
    // Waits for all threads. Without it the answer would be read while calls may still fail.
    threads.clear();
    return good;
}

bool MakeAssets() {
    // Checked before the lock, which would otherwise create a folder out in the wrong place.
    if (!fs::is_directory(source)) throw std::runtime_error("there is no folder assets here");
    const OneAtATime lock;
    Shipped shipped;
    if (!MakeAtlas(shipped) || !MakeSounds(shipped)) return false;
    CopyTheRest(shipped);
    ListThem(shipped);
    shipped.RemoveOthers();
    return true;
}

}  // namespace bake
