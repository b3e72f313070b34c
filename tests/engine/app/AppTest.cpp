#include <gtest/gtest.h>

#include "engine/app/Options.h"
#include "engine/app/Pace.h"
#include "engine/base/Log.h"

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
        bool goesOn;
        const char* told;
    } cases[] = {
        {{"--fast", "--seed", "7"}, true, nullptr},
        {{"--quick"}, false, "there is no option --quick"},
        {{"--seed"}, false, "--seed needs N"},
        {{"--seed", "seven"}, false, "--seed: expected a whole number"},
        {{"--help"}, false, "--seed N  for all that is random"},
    };
    for (const auto& test : cases) {
        LogCapture log;
        std::vector<char*> words;
        for (const std::string& word : test.words) words.push_back(const_cast<char*>(word.c_str()));
        EXPECT_EQ(options.Read(words), test.goesOn) << test.words[0];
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

}  // namespace
}  // namespace engine
