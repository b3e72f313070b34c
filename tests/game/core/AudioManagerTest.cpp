/*
 * Tests how moments of the game become sounds and music. AudioManager looks up a moment's name and
 * passes the sound on to the world's WorldSound, where the fixture listens and writes down the
 * effects that start. The tests then advance frames and compare what was heard. Others check the
 * assets themselves, so that the table leads to files that exist.
 */
#include "game/core/AudioManager.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>

#include "engine/app/AssetCheck.h"
#include "engine/base/Json.h"
#include "engine/files/AssetFile.h"
#include "engine/sound/OggFacts.h"
#include "engine/sound/WorldSound.h"
#include "engine/ui/Button.h"
#include "tests/engine/AssetFolder.h"

namespace game {
namespace {

class AudioManagerTest : public testing::Test {
  protected:
    AudioManagerTest() {
        sound.effectStarted.Add(
            [this](std::string_view name, const EffectOptions&) { heard += std::string(name) + " "; });
        AudioManager::Instance();
    }
    // Goes by real time, so it also comes to an end when the scale of game time is 0.
    void Play(double seconds) {
        for (double end = world.time.realNow + seconds; world.time.realNow < end;) world.Frame(false);
    }
    // Lets a few frames pass for sounds to start, then hands over the names and empties the list,
    // so each call tells only what is new since the last.
    std::string Heard() {
        Play(0.1);
        return std::exchange(heard, {});
    }

    // Has to stay above sound: members are set up in this order, and the current sound is asked
    // for once there is a world.
    World world;
    WorldSound& sound = WorldSound::Current();
    std::string heard;
};

TEST(AudioCheckTest, FindsMomentsThatNobodyKnows) {
    const AssetFolder assets({
        {"scenes/loud.xml", "<object>\n  <SceneMusic music=\"bgmNowhere\"/>\n</object>"},
        {"tables/audio.json", ReadAsset("tables/audio.json").value()},  // kept by whoever reads them first
        {"tables/layers.json", ReadAsset("tables/layers.json").value()},
    });
    const std::vector<std::string> mistakes = CheckAssets();
    EXPECT_TRUE(std::ranges::any_of(mistakes, [](const std::string& mistake) {
        // The message names file, line and attribute. The music stands on the second line of the
        // scene, hence the 2.
        return mistake.starts_with("assets/scenes/loud.xml:2: music: ") &&
               mistake.ends_with("\"bgmNowhere\"");
    }));
}

TEST_F(AudioManagerTest, EveryMomentHasASoundThatExists) {
    const auto table = FromJson<std::map<std::string, std::string>>(ReadAsset("tables/audio.json").value());
    EXPECT_GT(table.size(), 100u);
    for (const auto& [moment, name] : table)
        EXPECT_TRUE(AssetExists("sound/effects/" + name + ".sox") ||
                    AssetExists("sound/music/" + name + ".abc"))
            << moment << " is heard as " << name;
    // Looks only at names that have an .ogg file. An effect marked to go round would repeat
    // without end.
    for (const auto& [moment, name] : table)
        if (const auto effect = ReadAsset("sound/effects/" + name + ".ogg"))
            EXPECT_FALSE(OggFacts::Of(*effect).value().goesRound) << moment << " would never end";
}

TEST_F(AudioManagerTest, SoundsFollowThePlayersWishAndSceneChanges) {
    AudioManager::PlaySound("collectCoint");
    EXPECT_EQ(Heard(), "coin ");
    // Holds back new sounds except those played with true as the third argument.
    AudioManager::Instance().isStopPlayingNewSound = true;
    AudioManager::PlaySound("collectCoint");
    EXPECT_EQ(Heard(), "");
    AudioManager::PlaySound("collectCoint", 1, true);
    EXPECT_EQ(Heard(), "coin ");
    AudioManager::Instance().isStopPlayingNewSound = false;
    // At volume 0 an effect is not even started, so nothing reaches the listener.
    AudioManager::Instance().SetSoundVolume(0);
    AudioManager::PlaySound("collectCoint");
    EXPECT_EQ(Heard(), "");
}

TEST_F(AudioManagerTest, EveryButtonIsHeardUnlessItIsSilent) {
    Button& button = Object::Create("button").Add<Button>();
    button.Tap();
    EXPECT_EQ(Heard(), "tap ");
    button.sound.clear();
    button.Tap();
    EXPECT_EQ(Heard(), "");
}

TEST_F(AudioManagerTest, MusicThatIsOffWaits) {
    // The music asked for is remembered while the volume is 0 and begins once it is turned up,
    // without a second request.
    AudioManager::Instance().SetMusicVolume(0);
    AudioManager::PlayMusic("bgmHome");
    EXPECT_EQ(sound.Music(), "menu");
    EXPECT_FALSE(sound.IsMusicPlaying());
    AudioManager::Instance().SetMusicVolume(0.5f);
    EXPECT_TRUE(sound.IsMusicPlaying());

    int begun = 0;
    // Counts starts, to show that asking for the music already playing does not begin it anew.
    // After a pause the same request does have to make it play again.
    sound.musicStarted.Add([&](std::string_view) { ++begun; });
    AudioManager::PlayMusic("bgmHome");
    EXPECT_EQ(begun, 0) << "it is playing already";
    AudioManager::PauseMusic();
    AudioManager::PlayMusic("bgmHome");
    EXPECT_TRUE(sound.IsMusicPlaying()) << "the next scene wants it again";
}

TEST_F(AudioManagerTest, SoundsFadeWhileTheGameIsPaused) {
    // Stops game time, so the fade can only move on if it follows real time. From 0.5 over one
    // second, half a second leads to about 0.25; the margin allows for the length of a frame.
    // Another 0.6 goes past the end, where the volume must be exactly 0.
    world.time.scale = 0;
    AudioManager::Instance().SetSoundVolume(0.5f);
    AudioManager::FadeSound(1);
    Play(0.5);
    EXPECT_NEAR(sound.Volume("effects"), 0.25f, 0.03f);
    Play(0.6);
    EXPECT_EQ(sound.Volume("effects"), 0);
}

}  // namespace
}  // namespace game
