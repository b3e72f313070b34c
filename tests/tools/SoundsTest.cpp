/*
 * Bakes faulty recipes and a short tune, and checks that a fault is told with its place and that
 * the music has the right length and goes round unless told otherwise.
 */
#include "tools/bake/Sounds.h"

#include <gtest/gtest.h>

#include <stdexcept>

#include "engine/sound/OggFacts.h"

namespace bake {
namespace {

std::string FaultOf(std::string (*make)(const std::string&), const std::string& text) {
    try {
        make(text);
    } catch (const std::runtime_error& error) {
        return error.what();
    }
    return "";
}

TEST(BakeSounds, RecipesTellWhatIsWrongWithThem) {
    const char* const cases[][2] = {
        {"# nothing", "line 1: it has no layer"},
        {"sine A4 for 0.1\n\nflut : a", "line 3: there is no wave or instrument \"flut\""},
        {"sine for 0.1", "line 1: it has no pitch"},
        {"sine A4", "line 1: it doesn't say how long"},
        {"sine A4 for 0.1 hold 0.2", "line 1: it is over before it can fade"},
        {"sine A4 for 1e9", "line 1: \"for 1e9\" is too much"},
        {"sine A4 for 0.1 loud 2", "line 1: \"loud\" means nothing to sine"},
        {"sine A4 for 0.1 | spectrogram", "line 1: there is no filter \"spectrogram\""},
        {"sine A4 for 0.1 | lowpass 900 : synth", "line 1: \":\" says nothing to a filter"},
        {"sine A4 for 0.1 | lowpass high", "line 1: sox failed"},
        {"celesta : a ? b", "line 1: \" a ? b\""},
        {"sine A4 for 0.1 volume 0", "it can't be heard"},
        {"sine A4 for 0.1\nround 1\nvaried", "line 3: it can be played in one way only"},
    };
    // The beginning is enough, so what follows it, such as details after "sox failed", may change.
    for (const auto& [recipe, fault] : cases)
        EXPECT_TRUE(FaultOf(BakeEffect, recipe).starts_with(fault)) << FaultOf(BakeEffect, recipe);
}

TEST(BakeSounds, MusicIsAsLongAsItsBarsAndGoesRound) {
    const std::string tune = "X:1\nM:4/4\nL:1/4\nQ:1/4=120\nK:C\nV:1\nCEGc | c4 |\nV:2\nC,4 | G,4 |\n";
    const std::string ogg = BakeMusic(tune);
    const auto facts = engine::OggFacts::Of(ogg);
    ASSERT_TRUE(facts);
    // At 120 quarters a minute a quarter lasts 0.5 seconds, so two bars of four quarters last 4.
    // Both voices fill the same two bars.
    EXPECT_FLOAT_EQ(facts->seconds, 4);
    EXPECT_TRUE(facts->goesRound);
    EXPECT_EQ(ogg, BakeMusic(tune)) << "the same text gives the same bytes";

    const auto once = engine::OggFacts::Of(BakeMusic("%%once\n" + tune));
    ASSERT_TRUE(once);
    EXPECT_GT(once->seconds, 4.1f) << "rings on";
    EXPECT_FALSE(once->goesRound);

    // The added line is the tenth of the text and goes on in voice 2, where G,3 fills three of the
    // four quarters of its bar.
    const std::string fault = FaultOf(BakeMusic, tune + "C,4 | G,3 |\n");
    EXPECT_TRUE(fault.starts_with("line 10: Track 2 Bar 3 has 3 ")) << fault;
}

}  // namespace
}  // namespace bake
