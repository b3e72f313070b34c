/*
 * Checks what a particle emitter puts on the screen, by emitting a few particles, running frames
 * and reading colours from the shot. The fixture's particles stand still, live long and are drawn
 * as a red bar on black, so one look at the red channel tells whether a point is covered. Calling
 * Frame(false) only moves time on; tests end with a plain Frame before they take a shot. Later
 * tests look at when the emitter counts as seen and what starts then.
 */
#include <gtest/gtest.h>

#include "engine/particles/ParticleEmitter.h"
#include "engine/scene/World.h"
#include "tests/engine/draw/Drawing.h"

namespace engine {

struct ParticleDrawingTest : Drawing {
    World world;
    // Its shape shows which way a particle is turned, which a square could not.
    Picture bar = Plain({1, 0, 0, 1});  // twice as high as wide
    ParticleEmitter* emitter = nullptr;

    void SetUp() override {
        renderer.background = {0, 0, 0, 1};
        bar.size = {50, 100};
        bar.frame = Rect::Around({}, bar.size);
        emitter = &Object::Create("emitter").Add<ParticleEmitter>();
        emitter->picture = &bar;
        emitter->speed = {0, 0};
        // Longer than these tests run, so no particle dies unless a test shortens it.
        emitter->life = 10;
    }
    // Enough red means the bar, as the background has none.
    bool Covers(const Image& shot, float x, float y) const { return ColorAt(shot, x, y).r > 0.5f; }
};

TEST_F(ParticleDrawingTest, EachIsAsLongAsItsSizeAndTurnsWithItsFlight) {
    emitter->size = 2;
    // With a size of 2 the bar is 2 long and 1 wide, so from its middle it reaches 1 along and 0.5
    // across. A point at 0.9 is covered only along its length, 0.4 either way, and 1.1 never.
    const struct {
        const char* what;
        float angle;  // of the emitter
        bool facesFlight, local;
        bool coversAbove, coversAside;
    } cases[] = {
        {"upright", 0, false, false, true, false},
        {"flying left, upright all the same", 90, false, false, true, false},
        {"flying left and facing there", 90, true, false, false, true},
        {"lying with its emitter", 90, false, true, false, true},
    };
    for (const auto& c : cases) {
        // Removes the particle of the case before, which would still be alive and cover points of
        // its own.
        emitter->Clear();
        emitter->GetObject().SetAngle(c.angle);
        emitter->facesFlight = c.facesFlight;
        emitter->local = c.local;
        // Gives the flight a direction without moving the particle visibly.
        emitter->speed = 1e-4f;
        emitter->Emit();
        world.Frame();
        const Image shot = Shot();
        EXPECT_TRUE(Covers(shot, 0.4f, 0)) << c.what;
        EXPECT_EQ(Covers(shot, 0, 0.9f), c.coversAbove) << c.what;
        EXPECT_EQ(Covers(shot, 0.9f, 0), c.coversAside) << c.what;
        EXPECT_FALSE(Covers(shot, 0, 1.1f)) << c.what;
    }
}

TEST_F(ParticleDrawingTest, TheyAreSeenBetweenTheLastTwoStepsWithTheirWayBehindThem) {
    emitter->size = 0.4f;
    emitter->speed = 100;  // two units in each step
    emitter->GetObject().SetPosition({0, -4});
    emitter->Emit();
    world.Frame(false);
    world.Frame();  // a step of 0.02 s after two frames of 1/60 s: two thirds of the way since
    Image shot = Shot();
    EXPECT_TRUE(Covers(shot, 0, -4 + 2 * 2 / 3.0f));
    // Its last step has already taken it to -2, but it is drawn at about -2.67, and with a length
    // of 0.4 it does not reach that far.
    EXPECT_FALSE(Covers(shot, 0, -2));

    emitter->Clear();
    // At a speed of 20 this allows a trail of 4.8 units. The 13 frames below fly about 4.3, so a
    // point 3 behind the head lies within both.
    emitter->trail = 0.24f;
    emitter->trailWidth = 2;
    emitter->speed = 20;
    emitter->Emit();
    for (int i = 0; i < 12; ++i) world.Frame(false);
    world.Frame();
    shot = Shot();
    const float head = (*emitter)[0].position.y;
    EXPECT_TRUE(Covers(shot, 0, head - 1));
    EXPECT_TRUE(Covers(shot, 0, head - 3));
}

TEST_F(ParticleDrawingTest, AFlipbookRunsOverEachLifeOrGivesEachOneOfItsPictures) {
    const Picture red = Plain({1, 0, 0, 1}), green = Plain({0, 1, 0, 1});
    emitter->pictures = {&red, &green};
    emitter->life = 1;
    emitter->Emit();
    emitter->EmitAt({1, 0});
    // Runs a frame, then compares both particles, which stand one unit apart. The bools serve as
    // amounts of red and green, 1 or 0.
    const auto expect = [&](bool firstIsRed, bool secondIsRed) {
        world.Frame();
        const Image shot = Shot();
        ExpectColor(ColorAt(shot, 0, 0), firstIsRed, !firstIsRed, 0);
        ExpectColor(ColorAt(shot, 1, 0), secondIsRed, !secondIsRed, 0);
    };
    expect(true, true);
    // Half of the life is over, so of two pictures the second is shown.
    emitter->Simulate(0.5f);
    expect(false, false);
    // Run through twice, the pictures begin again at half of the life, which is red once more.
    emitter->flips = 2;
    expect(true, true);
    // Without flips a particle keeps one picture for life, and these two have different ones.
    emitter->flips = 0;
    expect(false, true);
}

TEST_F(ParticleDrawingTest, TheyTellWhenTheyComeIntoView) {
    int seen = 0;
    emitter->onSeen.Add([&] { ++seen; });
    emitter->GetObject().SetPosition({0, 20});
    world.Frame();
    EXPECT_EQ(seen, 0);
    // A particle in view is enough, though the emitter itself is far outside.
    emitter->EmitAt({0, 0});
    world.Frame();
    world.Frame();
    EXPECT_EQ(seen, 1);
    emitter->Clear();
    // A frame with nothing in view, so that what follows is a new coming into view.
    world.Frame();
    emitter->GetObject().SetPosition({0, 5});
    world.Frame();
    EXPECT_EQ(seen, 2);
}

TEST_F(ParticleDrawingTest, TheyCanBeginAnewWhenTheirPlaceComesIntoView) {
    emitter->playsWhenSeen = true;
    emitter->loops = false;
    // Three particles at time 0, and no more since it does not loop.
    emitter->bursts = {{0, 3}};
    emitter->GetObject().SetPosition({0, 20});
    world.Frame();
    emitter->EmitAt({0, 0});
    for (int i = 0; i < 10; ++i) world.Frame();
    // The three of the burst, played out of view, and the one emitted by hand. A restart would
    // have changed the number.
    EXPECT_EQ(emitter->Count(), 4) << "only a particle has been seen";
    emitter->GetObject().SetPosition({0, 1});
    for (int i = 0; i < 10; ++i) world.Frame();
    // Its own place has come into view: the four are cleared and the burst plays again. Without
    // the clearing there would be seven.
    EXPECT_EQ(emitter->Count(), 3);
}

// A picture to look at: run it with PICTURES set to a folder.
TEST_F(ParticleDrawingTest, AFountainOfSparks) {
    Picture glow;
    glow.texture = std::make_shared<Texture>([] {
        Image image(32, 32);
        for (int y = 0; y < 32; ++y)
            for (int x = 0; x < 32; ++x) {
                // Measured from the middle of each pixel: full light at the centre, none from 16
                // pixels outwards. Pixel (16, 16) is 0.71 away and gets 243 of 255.
                const float light = Clamp01(1 - Distance({x + 0.5f, y + 0.5f}, {16, 16}) / 16);
                // Alpha falls off together with the colour, so the spark has no dark rim.
                for (int c = 0; c < 4; ++c)
                    image.pixels[(y * 32 + x) * 4 + c] = static_cast<uint8_t>(light * 255);
            }
        return image;
    });
    glow.size = {32, 32};
    glow.frame = Rect::Around({}, glow.size);
    glow.uv = {{0, 0}, {1, 1}};
    renderer.background = {0.055f, 0.047f, 0.22f, 1};
    emitter->picture = &glow;
    emitter->GetObject().SetPosition({0, -4});
    // Reads a field from text in the form of its own type: a range as low..high, a curve or
    // gradient as pairs of time and value. A text that fails leaves only this lambda; the test
    // goes on.
    const auto set = [&]<class T>(T& field, const char* text) {
        ASSERT_TRUE(ValueText<T>::FromText(field, text)) << text;
    };
    set(emitter->size, "0.2..0.5");
    set(emitter->speed, "7..10");
    set(emitter->life, "1..1.5");
    set(emitter->colorOverLife, "0 #ffffff, 0.3 #ffd050, 0.8 #ff4060, 1 #a030ff00");
    set(emitter->sizeOverLife, "0 1, 1 0.4");
    set(emitter->trailColor, "0 #ffffff60, 1 #ffffff00");
    emitter->rate = 40;
    emitter->trailWidth = 0.4f;
    emitter->spread = 70;
    emitter->gravity = 0.8f;
    emitter->additive = 1;
    emitter->trail = 0.25f;
    emitter->Play();
    // Two seconds outlast the longest life of 1.5 s, so old particles are dying while new ones
    // come. At 40 a second about 50 are alive, well above the 20 asked for.
    for (int i = 0; i < 120; ++i) world.Frame(false);
    world.Frame();
    const Image shot = Shot();
    EXPECT_GT(emitter->Count(), 20u);
    // The background has a red of only 0.055, so this much must come from sparks just above the
    // emitter.
    EXPECT_GT(ColorAt(shot, 0, -3.5f).r, 0.3f);
    EXPECT_LT(ColorAt(shot, 0, -3.9f).r, 0.2f);  // trails end thin, also where they have only just begun
}

}  // namespace engine
