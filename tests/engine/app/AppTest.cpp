#include <gtest/gtest.h>

#include "engine/app/App.h"
#include "engine/app/Options.h"
#include "engine/app/Pace.h"
#include "engine/base/Log.h"
#include "engine/draw/pictures/Image.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"

namespace engine {
namespace {

TEST(OptionsTest, ReadsWhatIsKnownAndExplainsTheRest) {
    bool fast = false;
    int seed = 1;
    Options options;
    options.Add("--fast", "", "as fast as possible", fast);
    options.Add("--seed", "N", "for all that is random", seed);
    const struct {
        std::vector<std::string> words;
        std::optional<int> exitCode;
        const char* told;
    } cases[] = {
        {{"--fast", "--seed", "7"}, {}, nullptr},
        {{"--quick"}, 2, "there is no option --quick"},
        {{"--seed"}, 2, "--seed needs N"},
        {{"--seed", "seven"}, 2, "--seed: expected a whole number"},
        {{"--help"}, 0, "--seed N  for all that is random"},
    };
    for (const auto& test : cases) {
        LogCapture log;
        std::vector<char*> words;
        for (const std::string& word : test.words) words.push_back(const_cast<char*>(word.c_str()));
        EXPECT_EQ(options.Read(words), test.exitCode) << test.words[0];
        if (test.told) EXPECT_TRUE(log.Has(test.told)) << log.lines.at(0).message;
    }
    EXPECT_TRUE(fast);
    EXPECT_EQ(seed, 7);
}

TEST(PaceTest, KeepsGameTimeWithTheClockOnAnyDisplay) {
    for (const double display : {30.0, 59.94, 60.0, 90.0, 120.0}) {
        Pace pace;
        int frames = 0;
        for (int i = 0; i < display * 100; ++i) frames += pace.Due(1 / display);
        EXPECT_NEAR(frames, 6000, 1) << display;
    }
    Pace trembling;
    for (int i = 0; i < 100; ++i) EXPECT_EQ(trembling.Due((i % 2 ? 0.7 : 1.3) / 60), 1);
}

TEST(PaceTest, LetsGoOfWhatALateDeviceCannotMakeUpFor) {
    Pace pace;
    EXPECT_EQ(pace.Due(0.05), 3);
    EXPECT_EQ(pace.Due(60), 4);
    EXPECT_LE(pace.Due(1 / 60.0), 2);
    EXPECT_EQ(pace.Due(1 / 60.0), 1);
}

std::vector<uint32_t> drawn;

class Dice : public Component {
    COMPONENT(Dice, Component)
  public:
    void OnFrame() override { drawn.push_back(World::Current().random.Next()); }
    void OnQuit() override { drawn.push_back(6); }
};
DESCRIBE(Dice) {}
SCENE(AppTestDice) { Object::Create("dice", &scene).Add<Dice>(); }

TEST(AppTest, RunsForSoLongAndRepeatsItself) {
    const std::string file = testing::TempDir() + "apptest.png";
    const auto run = [&](const char* seed) {
        drawn.clear();
        std::vector<std::string> words = {"game",     "--offscreen", "--fast",          "--seconds", "2",
                                          "--screen", "90x160",      "--picture",       file,        "--seed",
                                          seed,       "--data",      testing::TempDir()};
        std::vector<char*> pointers;
        for (std::string& word : words) pointers.push_back(word.data());
        EXPECT_EQ(RunApp(static_cast<int>(pointers.size()), pointers.data(), "AppTestDice"), 0);
        return drawn;
    };
    const std::vector<uint32_t> first = run("1");
    EXPECT_NEAR(static_cast<double>(first.size()), 120, 3);
    EXPECT_EQ(first.back(), 6u);
    EXPECT_EQ(run("1"), first);
    EXPECT_NE(run("2"), first);
    const auto picture = Image::Load(file);
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->width, 90);
    std::remove(file.c_str());
}

TEST(AppTest, SaysWhenThePictureCanNotBeWritten) {
    LogCapture log;
    std::string words[] = {"game",      "--offscreen",           "--fast", "--seconds",       "0.1",
                           "--picture", "/dev/null/picture.png", "--data", testing::TempDir()};
    std::vector<char*> pointers;
    for (std::string& word : words) pointers.push_back(word.data());
    EXPECT_EQ(RunApp(static_cast<int>(pointers.size()), pointers.data(), "AppTestDice"), 1);
    EXPECT_TRUE(log.Has("/dev/null/picture.png"));
}

TEST(AppTest, HalfThePicturesLeaveTheGameItsPace) {
    AppSettings settings;
    settings.screen = "90x160";
    settings.data = testing::TempDir();
    settings.offscreen = true;
    App app(settings);
    World& world = World::Current();
    int pictures = 0;
    world.Join(Moment::Picture, [&] { ++pictures; });
    for (const bool half : {false, true}) {
        app.halfThePictures = half;
        const uint64_t before = world.time.frame;
        pictures = 0;
        for (int i = 0; i < 20; ++i) app.Frame();
        EXPECT_EQ(world.time.frame - before, 20u);
        EXPECT_EQ(pictures, half ? 10 : 20);
    }
}

}  // namespace
}  // namespace engine
