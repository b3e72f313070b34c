/*
 * Pushes SDL events or plays a written finger script, runs frames and checks which fingers Input
 * then shows. The fixture appends what Input tells to one string, so a test can compare the order
 * of events as well as their number. Pushed events wait in SDL's queue until world.Frame takes
 * them, so the checks on fingers follow a frame. The last two tests need no world: they give
 * broken text to the parsers.
 */
#include "engine/input/Input.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <stdexcept>

#include "engine/input/FingerScript.h"
#include "engine/input/Window.h"

namespace engine {

struct InputTest : testing::Test {
    Window window{{.width = 384, .height = 1000, .waitsForDisplay = false}};  // taller than the design
    World world;
    Input& input = world.Get<Input>();
    std::string heard;

    InputTest() {
        const auto hear = [this](const char* what) {
            return [this, what](const Finger& finger) { heard += what + std::to_string(finger.index) + " "; };
        };
        input.fingerDown.Add(hear("down"));
        input.fingerMoved.Add(hear("move"));
        input.fingerUp.Add(hear("up"));
        input.back.Add([this] { heard += "back "; });
        input.typed.Add([this](const std::string& text) { heard += text + " "; });
        input.fingersLost.Add([this] { heard += "lost "; });
    }

    void Touch(Uint32 type, SDL_FingerID id, float x, float y, float pressure = 0) {
        SDL_Event event{};
        event.tfinger.type = type;
        event.tfinger.fingerId = id;
        event.tfinger.x = x;
        event.tfinger.y = y;
        event.tfinger.pressure = pressure;
        // SDL copies the event into its queue, so the local one may end here. x and y are shares
        // of the window, with y counted from the top.
        SDL_PushEvent(&event);
    }
};

TEST_F(InputTest, FingersKeepTheLowestFreeIndexUntilTheyAreLifted) {
    Touch(SDL_FINGERDOWN, 70, 0.5f, 0.25f, 0.5f);
    Touch(SDL_FINGERDOWN, 71, 0, 0);
    world.Frame(false);
    ASSERT_EQ(input.Fingers().size(), 2u);
    // Places count upwards from the bottom: 0.5 * 384 = 192 and (1 - 0.25) * 1000 = 750.
    EXPECT_EQ(input.Fingers()[0].place, Vec2(192, 750));
    EXPECT_EQ(input.Fingers()[0].pressure, 0.5f);
    EXPECT_TRUE(input.Fingers()[0].isNew);

    Touch(SDL_FINGERUP, 70, 0.5f, 0.25f);
    Touch(SDL_FINGERMOTION, 71, 0, 0.5f);
    world.Frame(false);
    EXPECT_TRUE(input.Fingers()[0].isUp);
    EXPECT_EQ(input.Fingers()[1].before, Vec2(0, 1000));
    world.Frame(false);
    EXPECT_EQ(input.Fingers().size(), 1u);

    // Finger 70 has left index 0 while 71 still holds 1, so the new finger takes 0 and stands
    // first in the list.
    Touch(SDL_FINGERDOWN, 72, 1, 1);
    Touch(SDL_FINGERUP, 72, 1, 1);  // within one frame
    world.Frame(false);
    EXPECT_TRUE(input.Fingers()[0].isNew && input.Fingers()[0].isUp);
    EXPECT_EQ(heard, "down0 down1 up0 move1 down0 up0 ");
    input.LoseFingers();
    EXPECT_TRUE(input.Fingers().empty());
}

TEST_F(InputTest, AMouseIsAFingerAndEscapeGoesBack) {
    SDL_Event event{};
    event.type = SDL_MOUSEMOTION;  // no button is down
    SDL_PushEvent(&event);
    event.type = SDL_MOUSEBUTTONDOWN;
    event.button.button = SDL_BUTTON_LEFT;
    SDL_PushEvent(&event);
    // The event is a union, so it is cleared before the mouse fields can be read as key fields.
    event = {};
    event.type = SDL_KEYDOWN;
    event.key.keysym.sym = SDLK_ESCAPE;
    SDL_PushEvent(&event);
    event.key.repeat = 1;
    SDL_PushEvent(&event);
    world.Frame(false);
    EXPECT_EQ(heard, "down0 back ");
}

TEST_F(InputTest, AScriptTakesThePlayersPlace) {
    input.Follow(
        FingerScript("# a drag, then a tap\n"
                     "0.1 0 down 0 0\r\n"
                     "0.2 0 move 768 1365   # evenly\n"
                     "0.2 0 up\n\n"
                     "0.3 1 tap 50% 100%\n"
                     "0.4 back\n"
                     "0.4 type Hello you"));
    Touch(SDL_FINGERDOWN, 70, 0.5f, 0.25f);
    std::vector<Vec2> places;
    for (int i = 0; i < 30; ++i) {
        world.Frame(false);
        if (!input.Fingers().empty()) places.push_back(input.Fingers()[0].place);
    }
    // The design is seen whole in the middle of the tall screen.
    ASSERT_GT(places.size(), 8u);
    // The design is scaled by 384 / 768 = 0.5 and is 682.5 high, which leaves (1000 - 682.5) / 2 =
    // 158.75 below it. The tolerance has room for one of the six steps of the drag, 113.75.
    EXPECT_NEAR(places[0].y, 158.75f, 120);
    EXPECT_GT(places[3].x, 100);
    EXPECT_LT(places[3].x, 250);
    EXPECT_NEAR(places[6].x, 384, 0.1f);
    EXPECT_NEAR(places[6].y, 841.25f, 0.1f);
    EXPECT_EQ(places.back(), Vec2(192, 1000));
    EXPECT_EQ(heard, "down0 move0 move0 move0 move0 move0 move0 up0 down0 up0 back Hello you ");
}

TEST(FingerScriptTest, LinesThatCanNotBeReadAreNamed) {
    for (const char* line : {"0 0 hover 1 1", "0 0 down 1", "x back", "-1 back", "0 0 down 1 nan", "0 type",
                             "0 play nobody", "1"}) {
        try {
            FingerScript(std::string("0 back\n") + line);
            ADD_FAILURE() << "was read: " << line;
        } catch (const std::runtime_error& error) {
            EXPECT_TRUE(std::string(error.what()).starts_with("line 2 ")) << error.what();
        }
    }
}

TEST(WindowTest, ScreenSizesAreCheckedBeforeTheyAreUsed) {
    Window::Options options;
    EXPECT_TRUE(options.ReadScreen("720x1280"));
    for (const char* wrong : {"", "720", "720x", "0x100", "-5x10", "720x1280x", "99999x5", " x "}) {
        EXPECT_FALSE(options.ReadScreen(wrong)) << wrong;
        // A refused size must leave the width read before as it was.
        EXPECT_EQ(options.width, 720);
    }
}

}  // namespace engine
