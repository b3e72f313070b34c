// Plays every wave pattern with a ship that dodges, and tells how long each lives, how dense its shots are
// and how often it hit. With -o FILE it also writes a picture of each, at four moments of its life:
//
//     build/waves [-o waves.png] [bee "moth 2" ...]

#include <algorithm>
#include <cstdio>
#include <string_view>

#include "engine/app/App.h"
#include "engine/contact/Contacts.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Scenes.h"
#include "game/playground/WaveRange.h"
#include "game/run/GamePlayManager.h"

using namespace game;

static constexpr float moments[] = {2.5f, 5, 8, 12}, longest = 40;

static size_t ShotsInView() {
    static Collider* found[1000];
    return World::Current().Get<Contacts>().Overlapping(
        Shape::Box({}, {5.76f, 10.24f}), LayerMask::Only(Layers::Named("BulletOfEnemy")), found);
}

static void Paste(const Image& from, Image& to, int left, int top) {
    for (int y = 0; y < from.height; ++y) std::copy_n(from.At(0, y), from.width * 4, to.At(left, top + y));
}

static void PlayRun(World& world, WaveRange& range, uint64_t seed) {
    world.random = Random(seed);
    range.PlayStage(0);
    std::puts("stage wave  hp level  seconds  patterns  monsters  most shots  hits");
    CollectionInfo& info = GamePlayManager::Current()->collectionInfo;
    int& hits = info.healthLost;
    for (int wave = 0; wave < 40; ++wave) {
        const double start = world.time.now;
        const int monsters = info.totalNumberOfMonster, cleared = info.numWaveCleared;
        size_t mostShots = 0;
        const int stage = range.director->indexStage;
        while (range.director->indexWave <= wave) world.Frame(false);
        hits = 0;
        const int hpLevel = range.director->waveHpLevel;
        while (range.director->indexWave == wave + 1 && world.time.now - start < 120) {
            world.Frame(false);
            mostShots = std::max(mostShots, ShotsInView());
        }
        std::printf("%5d %4d %9d %8.1f %9d %9d %11zu %5d\n", stage + 1, wave + 1, hpLevel,
                    world.time.now - start, info.numWaveCleared - cleared,
                    info.totalNumberOfMonster - monsters, mostShots, hits);
    }
}

int main(int count, char** words) {
    std::string file;
    std::vector<std::string_view> wanted;
    for (int i = 1; i < count; ++i)
        if (std::string_view(words[i]) == "-o" && i + 1 < count)
            file = words[++i];
        else
            wanted.emplace_back(words[i]);

    const App app({.screen = "216x384", .offscreen = true, .fast = true});
    World& world = World::Current();
    Renderer& renderer = *Renderer::Current();
    Scenes::Current().Load("waves");
    while (Scenes::Current().IsLoading()) world.Frame(false);
    world.Frame(false);
    auto& range = *world.Scene().FindBelow<WaveRange>();
    range.goesOn = false;
    if (wanted.size() == 2 && wanted[0] == "run") return PlayRun(world, range, std::stoul(words[2])), 0;

    std::vector<WaveRange::Entry> entries = range.All();
    std::erase_if(entries, [&](const WaveRange::Entry& entry) {
        return !wanted.empty() && std::ranges::none_of(wanted, [&](std::string_view name) {
            return entry.name == name || entry.name.starts_with(std::string(name) + " ");
        });
    });
    constexpr int columns = 2, perPattern = std::size(moments);
    const int rows = (static_cast<int>(entries.size()) + columns - 1) / columns;
    Image sheet(static_cast<int>(renderer.ScreenSize().x) * columns * perPattern,
                static_cast<int>(renderer.ScreenSize().y) * rows);

    std::puts("pattern          weight   seconds  most shots  hits");
    int place = 0;
    int& hits = GamePlayManager::Current()->collectionInfo.healthLost;
    for (const WaveRange::Entry& entry : entries) {
        world.random = Random(7);
        range.Play(entry);
        hits = 0;
        const double start = world.time.now;
        size_t mostShots = 0, taken = 0;
        while (!range.IsOver() && world.time.now - start < longest) {
            const bool isMoment = taken < std::size(moments) && world.time.now - start >= moments[taken];
            world.Frame(isMoment && !file.empty());
            mostShots = std::max(mostShots, ShotsInView());
            if (!isMoment) continue;
            if (!file.empty()) {
                renderer.Finish();
                const Image picture = renderer.Read();
                const int column = place % columns * perPattern + static_cast<int>(taken);
                Paste(picture, sheet, column * picture.width, place / columns * picture.height);
            }
            ++taken;
        }
        const double lived = world.time.now - start;
        std::printf("%-16s %5.1f %8.1f%s %9zu %6d\n", entry.name.c_str(), entry.pattern->weight, lived,
                    lived < longest ? " " : "+", mostShots, hits);
        ++place;
    }
    return file.empty() || sheet.SavePng(file) ? 0 : 1;
}
