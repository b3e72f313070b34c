#pragma once
// The running program: window, input, world, picture and sound, and the loop that keeps them going. main()
// only calls RunApp; everything else happens in scenes.

#include <cstdint>
#include <memory>
#include <string>

#include "engine/app/Pace.h"
#include "engine/base/Date.h"
#include "engine/base/Math.h"

namespace engine {

class Renderer;
class Window;
class World;

// What can be said on the command line. A run with the same seed, finger, save, date and screen repeats
// itself exactly.
struct AppSettings {
    std::string scene;
    std::string screen = "540x960";
    Vec2 safeArea;  // pixels that a notch takes above, and gestures below
    std::string data;
    DateTime date;         // in UTC; never: the device's own
    float zone = 0;        // hours that the device adds to that date
    std::string language;  // none: the player's
    std::string finger;
    uint64_t seed = 0;  // none: a new one each time
    float seconds = 0;  // none: until the player leaves
    std::string picture;
    int series = 1;  // so many pictures, 0.2 s apart; the last one is the one above
    bool offscreen = false;
    bool fast = false;

    bool Repeats() const { return offscreen || fast || !finger.empty(); }
};

class App {
  public:
    static App& Current();
    static App* Find();  // null where a world runs without a program, as in tests

    const AppSettings settings;
    // The player's setting for 30 pictures a second; the game itself runs on as ever.
    bool halfThePictures = false;
    void Quit() { quitting = true; }

    explicit App(AppSettings told);
    ~App();
    void Run();
    // One of its frames, for those who lead it by hand. Of several that are due at once, only the last is
    // drawn.
    void Frame(bool isLastDue = true);
    void TakeEvents();  // of the device about the program: Run does it before each frame

  private:
    void SetFocus(bool focused);
    std::string PictureOfSeries() const;
    bool IsOver() const;

    std::unique_ptr<Window> window;
    std::unique_ptr<Renderer> renderer;
    std::unique_ptr<World> world;
    Pace pace;
    int framesSincePicture = 0;
    bool quitting = false;
};

// All of main(). Answers its exit code.
int RunApp(int count, char** words, const char* firstScene);

}  // namespace engine
