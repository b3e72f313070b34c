/*
 * Tests which effects and music play, for how long and how loudly. Most tests open no speakers: a
 * map stands in for the asset files, a counter tells how often they were read, and time passes
 * only through Pass, which calls Sound::Step in sixtieths of a second. Signals for started effects
 * and music record what would be heard. The last test opens SDL_mixer with the dummy driver and
 * measures the mixed samples themselves.
 */
#include <SDL.h>
#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <set>

#include "engine/files/AssetFile.h"
#include "engine/sound/Sound.h"

namespace engine {
namespace {

// The least that tells how long a sound is.
std::string Ogg(float seconds, const std::string& plays = "once") {
    // A thousand samples a second: 0.1 s becomes 100, 60 s becomes 60000.
    const auto samples = static_cast<uint32_t>(seconds * 1000);
    std::string file = "OggS", last = "OggS";
    file.resize(28), last.resize(14);
    // The length is given because the text contains zero bytes, at which it would otherwise end.
    file += std::string("\x01vorbis\0\0\0\0\x02\xe8\x03\0\0", 16) + "PLAYS=" + plays;
    // The number of samples goes into bytes 6 to 9 of the last page, lowest byte first, where Ogg
    // keeps the position reached at the end of a page.
    for (size_t i = 0; i < 4; ++i) last[6 + i] = static_cast<char>(samples >> 8 * i);
    return file + last;
}

class SoundTest : public testing::Test {
  protected:
    // The third argument of Ogg says how a sound behaves when played. std::less<> lets the reader
    // below look up a string_view without making a string of it.
    std::map<std::string, std::string, std::less<>> files{
        {"sound/effects/shot.ogg", Ogg(0.1f)},
        {"sound/effects/bang.ogg", Ogg(1)},
        {"sound/effects/beam.ogg", Ogg(1, "round")},
        {"sound/effects/torn.ogg", "OggS and nothing more"},
        {"sound/effects/pop.ogg", Ogg(0.1f, "varied")},
        {"sound/effects/coin.ogg", Ogg(0.3f, "climbing")},
        {"sound/effects/thunder.ogg", Ogg(4, "hushing")},
        {"sound/music/home.ogg", Ogg(60, "round")},
        {"sound/music/boss.ogg", Ogg(60, "round")},
        {"sound/music/won.ogg", Ogg(5)},
    };
    // Counts failed reads too. Declared before sound, like files, because the reader uses both for
    // as long as sound lives.
    int reads = 0;
    Sound sound{[this](std::string_view path) -> std::optional<std::string> {
        ++reads;
        const auto found = files.find(path);
        return found == files.end() ? std::nullopt : std::optional(found->second);
    }};
    std::vector<std::string> heard;

    SoundTest() {
        sound.musicStarted.Add([this](std::string_view name) { heard.emplace_back(name); });
    }
    void Pass(float seconds) {
        // Time passes in whole frames, rounded up: 0.04 s takes 3 frames, or 0.05 s. The small
        // threshold keeps a rounding remainder from adding a frame, so 0.1 s stays at 6.
        for (float left = seconds; left > 0.001f; left -= 1.0f / 60) sound.Step(1.0f / 60);
    }
};

TEST_F(SoundTest, EqualEffectsAreCapped) {
    const Sound::Voice first = sound.Play("bang");
    EXPECT_TRUE(sound.IsPlaying(first));
    EXPECT_FALSE(sound.Play("bang")) << "in the same frame";
    EXPECT_TRUE(sound.Play("shot")) << "another one";
    std::vector<Sound::Voice> voices{first};
    // Starts at 1 since first is already playing. The pauses are needed because an equal effect in
    // the same frame is refused.
    for (size_t i = 1; i < Sound::equalAtOnce; ++i) {
        Pass(0.04f);
        voices.push_back(sound.Play("bang"));
    }
    for (const Sound::Voice voice : voices) EXPECT_TRUE(sound.IsPlaying(voice));
    Pass(0.04f);
    EXPECT_TRUE(sound.Play("bang"));
    EXPECT_FALSE(sound.IsPlaying(voices[0])) << "the oldest gives way";
    EXPECT_TRUE(sound.IsPlaying(voices[1]));
    Pass(1.05f);
    EXPECT_FALSE(sound.IsPlaying(voices.back())) << "over";
}

TEST_F(SoundTest, EffectsLastAsLongAsTheyAre) {
    struct {
        const char* name;
        float pitch, seconds;
    } const cases[] = {{"shot", 1, 0.1f}, {"bang", 1, 1}, {"bang", 2, 0.5f}, {"bang", 0.5f, 2}};
    // Pitch changes the speed: one second at pitch 2 lasts 0.5 s, at 0.5 it lasts 2 s. Each voice
    // is looked at 0.05 s before its end and 0.05 s after it.
    for (const auto& [name, pitch, seconds] : cases) {
        Pass(0.1f);
        const Sound::Voice voice = sound.Play(name, {.pitch = pitch});
        Pass(seconds - 0.05f);
        EXPECT_TRUE(sound.IsPlaying(voice)) << name << pitch;
        Pass(0.1f);
        EXPECT_FALSE(sound.IsPlaying(voice)) << name << pitch;
    }
}

TEST_F(SoundTest, WhatGoesRoundPlaysUntilItIsStopped) {
    std::vector<Sound::Voice> beams;
    // Neither the limit for equal effects nor the one per frame holds for looping ones, and the
    // flood of bangs that follows must not push them out.
    for (size_t i = 0; i < Sound::equalAtOnce + 2; ++i) beams.push_back(sound.Play("beam"));
    for (size_t i = 0; i < Sound::allAtOnce; ++i) sound.Play("bang"), Pass(0.04f);
    Pass(10);
    for (const Sound::Voice beam : beams) EXPECT_TRUE(sound.IsPlaying(beam));
    for (const Sound::Voice beam : beams) {
        sound.Stop(beam);
        // Stopping what has already stopped must do no harm.
        sound.Stop(beam);
        EXPECT_FALSE(sound.IsPlaying(beam));
    }
}

TEST_F(SoundTest, OfTooManyWhatIsNearlyOverGivesWay) {
    const Sound::Voice thunder = sound.Play("thunder");
    const auto mine = [&](int i) { return "bang" + std::to_string(i); };
    // Different names, so that only the limit for all effects together applies, not the one for
    // equal ones.
    for (int i = 0; i < 30; ++i) files["sound/effects/" + mine(i) + ".ogg"] = Ogg(1);
    std::vector<Sound::Voice> bangs;
    // Each wait is one frame, so all 30 start within 0.5 s and none ends by itself. The first bang
    // then has 0.5 s left and the thunder about 3.5 s, so the bang is the one to go.
    for (int i = 0; i < 30; ++i) bangs.push_back(sound.Play(mine(i))), Pass(0.01f);
    EXPECT_TRUE(sound.IsPlaying(thunder)) << "the oldest, and the longest";
    EXPECT_FALSE(sound.IsPlaying(bangs[0]));
    EXPECT_TRUE(sound.IsPlaying(bangs.back()));
}

TEST_F(SoundTest, WhatIsHeardOftenIsNeverTheSame) {
    std::vector<float> pitches;
    sound.effectStarted.Add(
        [&](std::string_view, const EffectOptions& how) { pitches.push_back(how.pitch); });
    // Returns a copy of the pitches, as the next call clears the list.
    const auto play = [&](const char* name, int times, float every) {
        pitches.clear();
        for (int i = 0; i < times; ++i) sound.Play(name), Pass(every);
        return pitches;
    };
    // A quarter tone is a 24th of an octave, a factor of about 1.029; the rest is tolerance.
    const float quarterTone = std::exp2(1.0f / 24) + 0.001f;
    const std::vector<float> pops = play("pop", 12, 0.1f);
    EXPECT_GE(std::set<float>(pops.begin(), pops.end()).size(), 3u);
    for (const float pitch : pops) EXPECT_TRUE(pitch < quarterTone && pitch > 1 / quarterTone) << pitch;

    const std::vector<float> coins = play("coin", 6, 0.1f);
    // With less_equal two equal neighbours count as unsorted, so each pitch must be higher than
    // the one before.
    EXPECT_TRUE(std::ranges::is_sorted(coins, std::less_equal()));
    EXPECT_FLOAT_EQ(coins.back(), 2) << "an octave up";
    // A second of silence is enough for the climb to begin anew.
    Pass(1);
    EXPECT_FLOAT_EQ(play("coin", 1, 0)[0], 1) << "from below again";
}

TEST_F(SoundTest, MusicStepsBackUnderAGreatBangAndBehindAPause) {
    sound.PlayMusic("home");
    sound.Play("thunder");
    Pass(0.2f);
    EXPECT_LT(sound.MusicStep(), 0.5f);
    Pass(1);
    // 1.2 s after the start the music is back at full, though the thunder lasts 4 s. A pause, in
    // contrast, holds it down for as long as it lasts.
    EXPECT_EQ(sound.MusicStep(), 1) << "while it still rolls";
    sound.SetPaused(true);
    Pass(5);
    EXPECT_LT(sound.MusicStep(), 0.5f);
    sound.SetPaused(false);
    Pass(1);
    EXPECT_EQ(sound.MusicStep(), 1);
}

TEST_F(SoundTest, MissingAndDamagedOnesAreToldOnce) {
    LogCapture log;
    for (int i = 0; i < 3; ++i) {
        EXPECT_FALSE(sound.Play("nothing"));
        EXPECT_FALSE(sound.Play("torn"));
        sound.PlayMusic("nothing");
        Pass(1);
    }
    // Three lines for three rounds: the missing effect, the torn effect and the missing music are
    // each read and reported once, then remembered as unusable. The same name as effect and as
    // music makes two different files.
    EXPECT_EQ(log.lines.size(), 3u);
    EXPECT_EQ(reads, 3);
    EXPECT_TRUE(log.Has("sound/effects/torn.ogg is damaged"));
    EXPECT_FALSE(sound.IsMusicPlaying());
}

TEST_F(SoundTest, WarmedUpEffectsAreNotReadAgain) {
    std::vector<std::function<void()>> told;
    // The work is done at once but the news of it is held back, as if it came from another thread
    // later. The inner LogCapture takes what is logged about the missing file.
    sound.WarmUp({"bang", "shot", "nothing"}, [&](auto work, auto done) {
        LogCapture log;
        work();
        told.push_back(done);
    });
    const Sound::Voice early = sound.Play("bang");  // before the news arrived
    for (const auto& done : told) done();
    EXPECT_TRUE(sound.IsPlaying(early));
    EXPECT_TRUE(sound.Play("shot"));
    EXPECT_FALSE(sound.Play("nothing"));
    // Three reads by the warming up and one by the early bang, which could not know of them yet.
    // The later plays add none, not even for the missing file.
    EXPECT_EQ(reads, 4);
}

TEST_F(SoundTest, MusicIsReadOnceAndAheadIfWanted) {
    std::function<void()> told;
    sound.WarmUpMusic("boss", [&](auto work, auto done) { work(), told = done; });
    told();
    for (int i = 0; i < 2; ++i) {
        sound.PlayMusic("home");
        sound.PlayMusic("boss");
        EXPECT_TRUE(sound.IsMusicPlaying());
    }
    // One read ahead for boss and one for home; the second round finds both.
    EXPECT_EQ(reads, 2);
}

using Names = std::vector<std::string>;

TEST_F(SoundTest, MusicCrossesOver) {
    sound.PlayMusic("home", 1);
    sound.PlayMusic("home", 1);
    EXPECT_EQ(heard, Names{"home"}) << "at once, since there was none, and only once";
    sound.PlayMusic("boss", 1);
    // The old music fades for the 1 s asked for before the new one starts: at 0.9 s it is still
    // there, at 1.1 s it is gone.
    Pass(0.9f);
    EXPECT_EQ(heard, Names{"home"}) << "still fading out";
    Pass(0.2f);
    EXPECT_EQ(heard, (Names{"home", "boss"}));

    sound.PlayMusic("home", 1);
    Pass(0.5f);
    // Asking again for the music that is still fading out keeps it, so no new start is reported.
    sound.PlayMusic("boss", 1);
    Pass(2);
    EXPECT_EQ(heard, (Names{"home", "boss"})) << "called back before it was gone";

    sound.PlayMusic("home", 1);
    Pass(0.5f);
    // Replaces the home that was waiting for the fade to end, which is therefore never heard.
    sound.PlayMusic("won", 1);
    Pass(1.1f);
    EXPECT_EQ(heard, (Names{"home", "boss", "won"})) << "what was asked for last";
    sound.StopMusic(0.5f);
    Pass(0.6f);
    EXPECT_FALSE(sound.IsMusicPlaying());
}

TEST_F(SoundTest, MusicThatPlaysOnceIsOverAndCanPlayAgain) {
    sound.PlayMusic("won");
    sound.PauseMusic(true);
    sound.SetAway(true);
    // Both hold the music here, being away alone does so below. Neither 10 s counts towards its 5
    // s, which end between 4.9 and 5.1 s after the return.
    Pass(10);
    sound.PauseMusic(false);
    Pass(10);
    sound.SetAway(false);
    Pass(4.9f);
    EXPECT_TRUE(sound.IsMusicPlaying());
    Pass(0.2f);
    EXPECT_FALSE(sound.IsMusicPlaying());
    EXPECT_EQ(sound.Music(), "");
    // Once it is over the same name starts again, while asking for music that still plays does
    // nothing.
    sound.PlayMusic("won");
    EXPECT_EQ(heard, (Names{"won", "won"}));
}

TEST_F(SoundTest, MusicAskedForDuringAPauseWaits) {
    sound.PlayMusic("home");
    sound.PauseMusic(true);
    sound.PlayMusic("boss", 1);
    EXPECT_FALSE(sound.IsMusicPlaying());
    sound.PauseMusic(false);
    // Starts at once without the fade, for what was paused could not be heard anyway.
    EXPECT_TRUE(sound.IsMusicPlaying());
    EXPECT_EQ(heard.back(), "boss");
}

// What the mixer gives the device: how loud the loudest moment was since it was last asked.
class Listener {
  public:
    Listener() { Mix_SetPostMix(Listen, this); }
    // The mixer holds a bare pointer to this object and must let go of it before the object is
    // gone.
    ~Listener() { Mix_SetPostMix(nullptr, nullptr); }
    int Loudest(int buffers = 8) {
        // Resets the peak before setting the number of buffers to wait for, then sleeps until the
        // audio thread has counted them down.
        for (loudest = 0, left = buffers; left > 0;) SDL_Delay(1);
        return loudest;
    }

  private:
    static void Listen(void* me, Uint8* bytes, int size) {
        auto& listener = *static_cast<Listener*>(me);
        const auto* samples = reinterpret_cast<const int16_t*>(bytes);
        for (int i = 0; i < size / 2; ++i)
            listener.loudest = std::max<int>(listener.loudest, std::abs(samples[i]));
        // Counted last, so whoever waits sees 0 only when this buffer is part of the peak.
        --listener.left;
    }
    // Atomic, since the audio thread writes them while the test reads.
    std::atomic<int> loudest = 0, left = 0;
};

TEST(SpeakersTest, PlayWhatShips) {
    // Must be set before the speakers open; it lets the mixer run on machines without a sound
    // device.
    SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
    Sound sound;
    sound.OpenSpeakers();
    // Without an open device no buffer would be mixed, and Loudest would wait forever.
    ASSERT_TRUE(Mix_QuerySpec(nullptr, nullptr, nullptr));
    Listener listener;
    EXPECT_EQ(listener.Loudest(3), 0);

    sound.PlayMusic("victory");
    const int music = listener.Loudest();
    EXPECT_GT(music, 1000);
    sound.SetVolume("music", 0.1f);
    // The result is dropped on purpose: these buffers may still hold sound from before the change.
    // The same goes for the other bare calls.
    listener.Loudest(2);
    EXPECT_LT(listener.Loudest(), music);
    sound.PauseMusic(true);
    listener.Loudest(2);
    EXPECT_EQ(listener.Loudest(3), 0);

    std::vector<Sound::Voice> beams;
    // One more than the limit. All but the last are then stopped, which leaves the one that
    // exceeded it.
    for (size_t i = 0; i <= Sound::equalAtOnce; ++i) beams.push_back(sound.Play("laser", {.pitch = 1.5f}));
    for (; beams.size() > 1; beams.erase(beams.begin())) sound.Stop(beams[0]);
    listener.Loudest(40);  // longer than it is
    EXPECT_GT(listener.Loudest(3), 100) << "the one that was too many is heard now, and goes round";
    sound.SetAway(true);
    listener.Loudest(2);
    EXPECT_EQ(listener.Loudest(3), 0);
    sound.SetAway(false);
    EXPECT_GT(listener.Loudest(5), 100);
    sound.SetVolume("effects", 0);
    listener.Loudest(2);
    EXPECT_EQ(listener.Loudest(3), 0);
    sound.SetVolume("effects", 1);
    sound.Stop(beams[0]);
    listener.Loudest(4);
    EXPECT_EQ(listener.Loudest(3), 0);
}

}  // namespace
}  // namespace engine
