/*
 * Turns the command line into settings, builds window, renderer and world from them in that order,
 * and drives the game until the player leaves or the time is up. RunApp fills the settings and
 * makes the App; Run then asks the pace how many frames are due, and Frame moves clock and world
 * on by one fixed step each and draws if a picture is needed. Events about the program are taken
 * between frames and merely raise a flag when it should end. The one App can be reached through a
 * pointer that its constructor sets near the end.
 */
#include "engine/app/App.h"

#include <SDL.h>
#ifdef __GLIBC__
#include <malloc.h>
#endif

#include <cmath>
#include <filesystem>
#include <fstream>
#include <random>
#include <stdexcept>

#include "engine/app/AtStart.h"
#include "engine/app/Options.h"
#include "engine/app/ScreenPictures.h"
#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/pictures/AtlasFile.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/files/AssetFile.h"
#include "engine/files/Background.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Preferences.h"
#include "engine/input/FingerScript.h"
#include "engine/input/Input.h"
#include "engine/input/Window.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/WorldSound.h"

#if __has_feature(address_sanitizer)
// What graphics drivers never give back.
extern "C" __attribute__((weak)) const char* __lsan_default_suppressions() {
    return "leak:_dri.so\nleak:libEGL\n";
}
#endif

namespace engine {

namespace {

App* current = nullptr;

// One of so many that no two devices begin with the same: names that are drawn at first are drawn for good.
uint64_t AnySeed() {
    // The device gives 32 bits at a time. The first draw is widened before it is shifted, since a
    // shift of a 32-bit number by 32 is undefined.
    std::random_device chance;
    return uint64_t{chance()} << 32 | chance();
}

// The text still ends with "there" when the first name comes, which therefore gets the longer
// joint; the later ones get a comma.
std::string TellHands() {
    std::string told = "touches the screen as written there";
    for (const std::string& name : NamedHand::Names())
        told += (told.ends_with("there") ? "; or plays: " : ", ") + name;
    return told;
}

std::unique_ptr<Hand> HandFor(const std::string& finger) {
    // Names go first: a file that is called like one of the hands is not read.
    if (auto named = NamedHand::Make(finger)) return named;
    std::ifstream file(finger);
    if (!file) throw std::runtime_error("--finger: there is no file " + finger);
    return std::make_unique<FingerScript>(std::string((std::istreambuf_iterator<char>(file)), {}));
}

// The options are tied to the fields of s, so reading the command line fills the settings in
// place.
Options TableOf(AppSettings& s) {
    Options options;
    options.Add("--scene", "NAME", "begins there instead of at the title", s.scene);
    options.Add("--screen", "540x960", "the size of the window in pixels", s.screen);
    options.Add("--safe-area", "TOP,BOTTOM", "pixels that a notch and gestures take from the screen",
                s.safeArea);
    options.Add("--data", "DIR", "where the save and all else that the game writes is kept", s.data);
    options.Add("--seed", "N", "the same chances as in another run with that number", s.seed);
    options.Add("--date", "WHEN", "what the game takes for now, in UTC, such as 2026-12-24", s.date);
    options.Add("--zone", "HOURS", "what the device's clock adds to that, such as 13 or -11", s.zone);
    options.Add("--language", "CODE", "such as en, vi or ja", s.language);
    options.Add("--finger", "FILE", TellHands().c_str(), s.finger);
    options.Add("--seconds", "N", "ends after so much game time", s.seconds);
    options.Add("--picture", "FILE", "writes the last picture there, as PNG", s.picture);
    options.Add("--series", "N", "and the N - 1 before it, 0.2 s apart: FILE-1.png, FILE-2.png ...",
                s.series);
    options.Add("--offscreen", "", "without a display or a sound", s.offscreen);
    options.Add("--fast", "", "as fast as the machine can, drawing only the picture that is asked for",
                s.fast);
    AddedOption::AddAllTo(options);
    return options;
}

}  // namespace

// Needs a living App, as the pointer isn't checked; Find is for those who can't be sure of one.
App& App::Current() { return *current; }
App* App::Find() { return current; }

App::App(AppSettings told) : settings(std::move(told)) {
#ifdef __GLIBC__
    // A block of 128 KiB or more then gets pages of its own, which go back to the system when it
    // is freed. Setting the limit also keeps glibc from raising it by itself.
    mallopt(M_MMAP_THRESHOLD, 128 << 10);  // so that the memory of a picture is given back with it
#endif
    // SDL reads these hints when it starts video and audio, so they have to be set before the
    // window is made.
    if (settings.offscreen) {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
    }
    FindAssets();
    DataFolder::Use(settings.data);
    if (!settings.language.empty()) Texts::SetLanguage(settings.language);
    // A date that is told wins, and the zone counts only together with it. Without one, a run that
    // should repeat stops the clock at the present moment, and any other run keeps the device's
    // time.
    if (settings.date != DateTime())
        Clock::Set(settings.date, TimeSpan::Hours(settings.zone));
    else if (settings.Repeats())
        Clock::Set(Clock::Utc(), Clock::Zone());  // and on from there with the frames, however fast they are
    Window::Options options;
    options.waitsForDisplay = !settings.fast;
    if (!options.ReadScreen(settings.screen))
        throw std::runtime_error("--screen: expected a size such as 540x960 instead of \"" + settings.screen +
                                 "\"");
    window = std::make_unique<Window>(options);
    // The driver stays until the program ends.
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    // SDL counts these loads as it counts the start of video, so one more of each outlasts the
    // window's own.
    SDL_GL_LoadLibrary(nullptr);
    // Heights count from below, and x is what the top loses, y the bottom: of 540 by 960, a safe
    // area of 40,20 leaves the part between the corners (0, 20) and (540, 920).
    window->SetSafeArea({{0, settings.safeArea.y}, window->Size() - Vec2(0, settings.safeArea.x)});
    renderer = std::make_unique<Renderer>(*window);
    world = std::make_unique<World>();
    // How long a file takes to load differs from run to run; waiting for it keeps that from
    // shifting what happens in which frame.
    world->waitsForLoads = settings.Repeats();
    // --seed 7 gives 7; --fast without a seed gives 0 each time; a plain start without one draws a
    // new seed.
    world->random = Random(settings.seed || settings.Repeats() ? settings.seed : AnySeed());
    if (!settings.offscreen && !settings.fast) world->Get<WorldSound>().OpenSpeakers();
    current = this;
    if (!settings.finger.empty()) world->Get<Input>().Follow(HandFor(settings.finger));
}

App::~App() {
    // The world goes while window, renderer, clock and the current App are still there for
    // whatever its objects do at their end.
    world.reset();
    Clock::Release();
    current = nullptr;
}

void App::Run() {
    // Both come before the first scene is loaded, so that it finds their work done.
    AtStart::CallAll();
    AddedOption::FollowAll();
    Scenes::Current().Load(settings.scene);
    uint64_t last = SDL_GetPerformanceCounter();
    while (!IsOver()) {
        TakeEvents();
        const uint64_t now = SDL_GetPerformanceCounter();
        // The exchange hands out the old reading and stores the new one, so no time is lost or
        // counted twice between two rounds.
        const double passed = static_cast<double>(now - std::exchange(last, now)) /
                              static_cast<double>(SDL_GetPerformanceFrequency());
        const int due = settings.fast ? 1 : pace.Due(passed);
        // Gives the processor away for a moment instead of spinning until the next frame is due.
        if (due == 0) SDL_Delay(1);
        // No scene and none on its way means that the first one couldn't be loaded; the loop would
        // otherwise go on with an empty world.
        if (Scenes::Current().Name().empty() && !Scenes::Current().IsLoading())
            throw std::runtime_error("it has nowhere to begin");
        // Of three due frames the first two are told false and the third true. Quitting in the
        // first leaves out the other two.
        for (int i = 1; i <= due && !IsOver(); ++i) Frame(i == due);
    }
    world->TellQuit();
}

// The time is narrowed to the setting's own type before they are compared: 0.1 as a float is a
// little more than 0.1 as a double, which could cost a frame too many.
bool App::IsOver() const {
    return quitting || (settings.seconds > 0 && static_cast<float>(world->time.realNow) >= settings.seconds);
}

void App::Frame(bool isLastDue) {
    // Looks one frame ahead with the same comparison as IsOver, so the frame found to be the last
    // is the one after which the loop ends.
    const bool isLast = settings.seconds > 0 &&
                        static_cast<float>(world->time.realNow + FrameTime::realFrame) >= settings.seconds;
    const std::string picture = isLast ? settings.picture : PictureOfSeries();
    ++framesSincePicture;
    auto& wanted = world->Get<ScreenPictures>();
    // With --fast just pictures that somebody asked for are drawn. Otherwise the last frame is,
    // and the last due one if enough frames have gone by: with half the pictures the count has to
    // reach 2, so every other frame is left out.
    const bool drawn =
        wanted.AreWanted() ||
        (settings.fast ? !picture.empty()
                       : isLast || (isLastDue && framesSincePicture >= (halfThePictures ? 2 : 1)));
    // The clock moves first, so that the world's frame already sees the new time.
    Clock::Pass(FrameTime::realFrame);
    world->Frame(drawn);
    if (!drawn) return;
    framesSincePicture = 0;
    renderer->Finish();
    Pictures::Get().KeepSmall();
    if (wanted.AreWanted()) wanted.TakeFrom(*renderer);
    // Has to happen before Show: once the buffers are swapped, what the back buffer holds is
    // undefined.
    if (!picture.empty() && !renderer->Read().SavePng(picture))
        throw std::runtime_error("the picture can't be written to " + picture);
    window->Show();
}

// Where the one that is due now goes; empty for none.
std::string App::PictureOfSeries() const {
    constexpr int framesBetween = 12;
    // Frames still to come after this one, rounded because the division isn't exact. With 2
    // seconds, a series of 3 and 60 frames a second, 24 left gives FILE-1 and 12 left gives
    // FILE-2; with 0 left the picture goes to the plain name. Without a time limit this is
    // negative, and there is no series.
    const int left =
        static_cast<int>(std::lround((settings.seconds - world->time.realNow) / FrameTime::realFrame) - 1);
    if (settings.picture.empty() || left <= 0 || left % framesBetween != 0 ||
        left / framesBetween >= settings.series)
        return {};
    std::filesystem::path file = settings.picture;
    const std::string name =
        file.stem().string() + "-" + std::to_string(settings.series - left / framesBetween);
    return file.replace_filename(name + file.extension().string()).string();
}

// Only those that are about the program; touches and keys are the input module's.
void App::TakeEvents() {
    // The queue is filled once and then only ranges of types are taken out, so touches and keys
    // stay in it for the input; polling would remove those too.
    SDL_PumpEvents();
    SDL_Event event;
    while (SDL_PeepEvents(&event, 1, SDL_GETEVENT, SDL_RENDER_DEVICE_RESET, SDL_RENDER_DEVICE_RESET) > 0)
        window->ContextIsNew();
    // The range also holds types that nothing below looks at; they are taken out and dropped.
    while (SDL_PeepEvents(&event, 1, SDL_GETEVENT, SDL_QUIT, SDL_WINDOWEVENT) > 0) {
        const bool isWindow = event.type == SDL_WINDOWEVENT;
        if (event.type == SDL_QUIT || event.type == SDL_APP_TERMINATING) quitting = true;
        if (event.type == SDL_APP_LOWMEMORY || event.type == SDL_APP_WILLENTERBACKGROUND)
            Pictures::Get().Free(renderer->Number() - 1);
        // A finger that is down now may be lifted where the game isn't told, so it is let go here.
        if (event.type == SDL_APP_WILLENTERBACKGROUND ||
            (isWindow && event.window.event == SDL_WINDOWEVENT_FOCUS_LOST))
            world->Get<Input>().LoseFingers(), SetFocus(false);
        if (event.type == SDL_APP_WILLENTERBACKGROUND) {  // from now on the phone may end it at any time
            world->Get<Preferences>().Save();
            world->Get<Background>().Finish();
        }
        if (event.type == SDL_APP_DIDENTERFOREGROUND ||
            (isWindow && event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED))
            SetFocus(true);
    }
}

// Can be told the same twice in a row, as going to the background and losing the focus both lead
// here.
void App::SetFocus(bool focused) {
    world->Get<WorldSound>().SetAway(!focused);
    world->TellFocus(focused);
}

int RunApp(int count, char** words, const char* firstScene) {
    AppSettings settings;
    settings.scene = firstScene;
    // An exit code means that there is nothing to run, and the program ends before a window is
    // opened.
    if (const auto exitCode = TableOf(settings).Read({words + 1, words + count})) return *exitCode;
    return Guarded("the game can't run",
                   [&] {
                       // The drawings are looked for only after this, since the constructor is
                       // what finds the assets.
                       App app(std::move(settings));
                       if (!AssetExists(AtlasFile::path))
                           throw std::runtime_error(
                               "its drawings haven't been made yet; ./play makes them, and so does "
                               "\"ninja -C build assets\"");
                       app.Run();
                   })
               ? 0
               : 1;
}

}  // namespace engine
