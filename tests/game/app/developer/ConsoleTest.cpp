// The console, played with fingers and without a picture.

#include "game/app/developer/console/Console.h"

#include <gtest/gtest.h>
#include <imgui/imgui.h>

#include "engine/input/Input.h"
#include "engine/ui/Interface.h"

namespace game {
namespace {

// What the page below saw and where it drew its items. The page outlives each single test, so it
// reports through this shared state, which SetUp clears before the console opens.
struct {
    int pressed = 0, drawn = 0;
    float scrolled = 0;
    float slid = 0;
    Vec2 button, slider;  // from the upper left of the console
    bool breaks = false;
} seen;

const ConsolePage page("A test", [] {
    // ImGui tells the rectangle of the item submitted last, so this must be called directly after
    // the item it is meant for.
    const auto placeOf = [] {
        const ImVec2 min = ImGui::GetItemRectMin(), max = ImGui::GetItemRectMax();
        return Vec2((min.x + max.x) / 2, (min.y + max.y) / 2);
    };
    ++seen.drawn;
    seen.scrolled = ImGui::GetScrollY();
    if (ImGui::Button("press")) ++seen.pressed;
    seen.button = placeOf();
    ImGui::SliderFloat("slide", &seen.slid, 0, 1);
    seen.slider = placeOf();
    ImGui::BeginChild("inner", {100, 100});
    // Thrown while the child window is still open, so EndChild is skipped and the console has to
    // bring ImGui back into order by itself.
    if (seen.breaks) throw std::runtime_error("it is broken");
    ImGui::EndChild();
    // Enough lines to make the page longer than the console, since otherwise there would be
    // nothing to scroll.
    for (int i = 0; i < 50; ++i) ImGui::Text("line %d", i);
});

class ConsoleTest : public testing::Test {
  protected:
    World world;
    Console& console = Console::Current();
    Input& input = world.Get<Input>();

    void SetUp() override {
        seen = {};
        console.Open("A test");
        Play(5);
    }
    void Play(int frames) {
        for (; frames > 0; --frames) world.Frame(false);
    }
    // Places on the page count downwards from the upper left corner, while the world counts
    // upwards. That is why y is taken from the upper edge: (0, 0) becomes (min.x, max.y) of the
    // box before the object's own placement is applied.
    Vec2 InWorld(Vec2 place) const {
        const Rect area = console.GetObject().Get<Box>().Area();
        return console.GetObject().Place() * Vec2(area.min.x + place.x, area.max.y - place.y);
    }
    // Puts a finger down, waits, moves it in equal steps with one frame each and lifts it. From
    // (200, 200) to (200, 500) in 10 frames it goes 30 a frame. The frames at the end let the page
    // react before anything is checked.
    void Drag(Vec2 from, Vec2 to, int frames, int held = 0) {
        input.Down(1, InWorld(from));
        Play(1 + held);
        for (int i = 1; i <= frames; ++i) {
            input.Move(1, InWorld(Lerp(from, to, static_cast<float>(i) / static_cast<float>(frames))));
            Play(1);
        }
        input.Up(1, InWorld(to));
        Play(5);
    }
};

TEST_F(ConsoleTest, AThumbPressesScrollsAndSlides) {
    // Beginning and end are the same, which makes this a tap.
    Drag(seen.button, seen.button, 1);
    EXPECT_EQ(seen.pressed, 1);
    Drag(seen.button, seen.button + Vec2(0, -150), 10);
    EXPECT_EQ(seen.pressed, 1) << "it only scrolled";
    EXPECT_GT(seen.scrolled, 100);
    // Pulling down by 300 is more than was scrolled before, so the page stops at its top, at 0.
    Drag({200, 200}, {200, 500}, 10);
    EXPECT_EQ(seen.scrolled, 0);
    Drag(seen.slider, seen.slider + Vec2(60, 0), 10);
    EXPECT_GT(seen.slid, 0.5f);
    EXPECT_TRUE(Interface::Current().Under(InWorld(seen.button))) << "the game below isn't touched";
}

TEST_F(ConsoleTest, ABrokenPageIsToldAndTheOthersGoOn) {
    {
        const LogCapture log;
        seen.breaks = true;
        Play(3);
        EXPECT_TRUE(log.Has("on the page A test: it is broken"));
    }
    seen.breaks = false;
    const int drawn = seen.drawn;
    Play(3);
    // One drawing for each frame, so the page wasn't shut out after its exception.
    EXPECT_EQ(seen.drawn, drawn + 3);
    Drag(seen.button, seen.button, 1);
    EXPECT_EQ(seen.pressed, 1);
}

TEST_F(ConsoleTest, ThreeFingersCloseAndOpenIt) {
    // The fingers go down within the same frame and stay for two, and the same gesture both closes
    // and opens the console.
    const auto touch = [this] {
        for (int finger = 1; finger <= 3; ++finger) input.Down(finger, {});
        Play(2);
        for (int finger = 1; finger <= 3; ++finger) input.Up(finger, {});
        Play(2);
    };
    touch();
    EXPECT_FALSE(console.IsOpen());
    touch();
    EXPECT_TRUE(console.IsOpen());
}

}  // namespace
}  // namespace game
