// Plays every wave pattern with a ship that dodges, and tells how long each lives, how dense its shots are
// and how often it hit. With -o FILE it also writes a picture of each, at four moments of its life:
//
//     build/waves [-o waves.png] [bee "moth 2" ...]
//
// It can also play an endless run, by its seed and so many waves, and tells how dense each of them was:
//
//     build/waves run 7 90

#include <algorithm>
#include <cstdio>
#include <string_view>

#include "engine/app/App.h"
#include "engine/contact/Contacts.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Scenes.h"
#include "game/app/playground/flights/WaveRange.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"

using namespace game;

// Measures enemy waves in an offscreen App, either an endless run by its seed or the single
// patterns of the range. Both ways open their scene, step the world frame by frame and keep the
// highest count from ShotsInView. The endless run is flown by a pilot that Steer looks after, and
// PlayRun prints a row whenever the wave changes. For patterns, main prints a row each and, if a
// file is given, pastes pictures taken at these moments into one sheet.
static constexpr float moments[] = {2.5f, 5, 8, 12}, longest = 40;

static size_t ShotsInView() {
    static Collider* found[1000];
    return World::Current().Get<Contacts>().Overlapping(
        Shape::Box({}, {5.76f, 10.24f}), LayerMask::Only(Layers::Named("BulletOfEnemy")), found);
}

// Copies row by row, four bytes to a pixel, as the rows of the wider sheet lie further apart.
// Nothing is clipped, so the target must have room for the whole picture.
static void Paste(const Image& from, Image& to, int left, int top) {
    for (int y = 0; y < from.height; ++y) std::copy_n(from.At(0, y), from.width * 4, to.At(left, top + y));
}

static void Open(const char* scene, World& world) {
    Scenes::Current().Load(scene);
    while (Scenes::Current().IsLoading()) world.Frame(false);
    // One more frame after loading, before the callers look for what the scene holds.
    world.Frame(false);
}

// The pilot goes from ship to ship, and looks for somebody to shoot at.
static void Steer(GamePlayManager& run) {
    IMountController* ship = run.Ship();
    if (!ship || ship->currentState != IMountController::State::fly) return;
    Object& flying = ship->GetObject();
    ArenaPilot& pilot = flying.Find<ArenaPilot>() ? flying.Get<ArenaPilot>() : flying.Add<ArenaPilot>();
    const auto& enemies = run.enemyContainer.listEnemies;
    // Set anew each frame, and to null when no enemy is left, so that the pilot does not keep
    // aiming at one that has gone from the list.
    pilot.boss = enemies.empty() ? nullptr : &enemies.front()->GetObject();
}

static void PlayRun(World& world, uint64_t seed, int waves) {
    // Seeded before the scene opens, so that whatever is drawn from it while loading follows the
    // seed too.
    world.random = Random(seed);
    Open("flight", world);
    GamePlayManager& run = *GamePlayManager::Current();
    // A reference to the game's own counter: setting it to 0 at each new wave makes it count that
    // wave alone.
    int& shipsLost = run.collectionInfo.healthLost;
    int wave = 0, monsters = 0;
    size_t mostShots = 0;
    double start = 0;
    std::puts("stage wave  hp level  seconds  monsters  most shots  ships lost");
    while (wave <= waves) {
        world.Frame(false);
        Steer(run);
        mostShots = std::max(mostShots, ShotsInView());
        const WaveManager* director = run.waveManager.Get();
        // A wave's row is printed when the next one begins. Asked for 2 waves, the loop prints
        // wave 1 when the index turns 2, wave 2 when it turns 3, and then ends.
        if (!director || director->indexWave == wave) continue;
        // The game counts enemies over the whole run, so a wave's share is the difference: 12 at
        // its start and 20 at its end make 8.
        const int sent = run.collectionInfo.totalNumberOfEnemies;
        if (wave > 0)
            std::printf("%5d %4d %9d %8.1f %9d %11zu %11d\n", director->indexStage + 1, wave,
                        director->waveHpLevel, world.time.now - start, sent - monsters, mostShots, shipsLost);
        wave = director->indexWave;
        monsters = sent;
        start = world.time.now;
        mostShots = 0;
        shipsLost = 0;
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
    if (wanted.size() > 1 && wanted[0] == "run")
        return PlayRun(world, std::stoul(words[2]), wanted.size() > 2 ? std::atoi(words[3]) : 40), 0;

    Open("waves", world);
    auto& range = *world.Scene().FindBelow<WaveRange>();
    range.goesOn = false;

    std::vector<WaveRange::Entry> entries = range.All();
    // A name keeps its exact match and its numbered kin: "moth" keeps "moth" and "moth 2", but not
    // "mother". Without names all patterns stay.
    std::erase_if(entries, [&](const WaveRange::Entry& entry) {
        return !wanted.empty() && std::ranges::none_of(wanted, [&](std::string_view name) {
            return entry.name == name || entry.name.starts_with(std::string(name) + " ");
        });
    });
    constexpr int columns = 2, perPattern = std::size(moments);
    // Rounds up, so that 5 patterns at two to a row get 3 rows.
    const int rows = (static_cast<int>(entries.size()) + columns - 1) / columns;
    Image sheet(static_cast<int>(renderer.ScreenSize().x) * columns * perPattern,
                static_cast<int>(renderer.ScreenSize().y) * rows);

    std::puts("pattern          weight   seconds  most shots  hits");
    int place = 0;
    int& hits = GamePlayManager::Current()->collectionInfo.healthLost;
    for (const WaveRange::Entry& entry : entries) {
        // The same seed for every pattern, so that its result does not hang on which ones were
        // played before it.
        world.random = Random(7);
        range.Play(entry);
        hits = 0;
        const double start = world.time.now;
        size_t mostShots = 0, taken = 0;
        while (!range.IsOver() && world.time.now - start < longest) {
            // The size is checked first, as taken runs past the last moment once all four are
            // done.
            const bool isMoment = taken < std::size(moments) && world.time.now - start >= moments[taken];
            world.Frame(isMoment && !file.empty());
            mostShots = std::max(mostShots, ShotsInView());
            if (!isMoment) continue;
            if (!file.empty()) {
                renderer.Finish();
                const Image picture = renderer.Read();
                // The pattern at place 3 with its third picture, taken being 2, lands in column 1
                // * 4 + 2 = 6 of row 1, both counted from zero.
                const int column = place % columns * perPattern + static_cast<int>(taken);
                Paste(picture, sheet, column * picture.width, place / columns * picture.height);
            }
            ++taken;
        }
        const double lived = world.time.now - start;
        // A plus marks a pattern stopped by the time limit, not one that ended by itself.
        std::printf("%-16s %5.1f %8.1f%s %9zu %6d\n", entry.name.c_str(), entry.pattern->weight, lived,
                    lived < longest ? " " : "+", mostShots, hits);
        ++place;
    }
    return file.empty() || sheet.SavePng(file) ? 0 : 1;
}
