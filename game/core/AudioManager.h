#pragma once
// Plays the game's music and sounds, as loud as the player wants them. Its names are moments of the game,
// "bossDie" or "shopCoin"; assets/tables/audio.json says what is heard then, and an effect's own name does as
// well.
//
//     AudioManager::PlayMusic("bgmHome");
//     AudioManager::PlaySound("collectReward");

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

class AudioManager : public Module {
  public:
    explicit AudioManager(World& ofWorld);
    static AudioManager& Instance() { return World::Current().Get<AudioManager>(); }

    // The player's, 0 to 1. A channel at 0 is off: its music waits until it is wanted again.
    float MusicVolume() const { return musicVolume; }
    float SoundVolume() const { return soundVolume; }
    void SetMusicVolume(float volume);
    void SetSoundVolume(float volume);
    Event<> onVolumeChosen;                       // by the player, who wants to find it again
    void SetVolumes(float music, float effects);  // as the player once chose them

    // Goes on with a piece that is playing already; another one fades out first, for `crossing` seconds.
    static void PlayMusic(std::string_view moment, float volumeScale = 1, float crossing = 0);
    static void PauseMusic();
    static void StopMusic();
    // In real time, to a part of the player's volume.
    static void FadeMusic(float seconds, float toScale = 0);
    static void SetPaused(bool on);  // music goes on softly; the next piece ends it
    static void FadeSound(float seconds, float toScale = 0);

    // Nothing while a scene changes or when the player has switched sounds off, unless it is forced.
    static void PlaySound(std::string_view moment, float volumeScale = 1, bool force = false);
    static void PreloadSound(std::string_view moment);

    // A sound that goes round, heard for as long as this is there: in the frame of a routine, it can't be
    // forgotten.
    class Lasting {
      public:
        explicit Lasting(std::string_view moment);
        ~Lasting();
        Lasting(const Lasting&) = delete;

      private:
        uint32_t voice = 0;
    };

    bool isStopPlayingNewSound = false;

  private:
    void Refresh();

    World& world;
    float musicVolume = 1, soundVolume = 1;
    float soundScale = 1;
    bool musicPaused = false;
};

// Music that belongs to a scene: plays while its object is there.
class SceneMusic final : public Component {
    COMPONENT(SceneMusic, Component)
  public:
    void OnEnabled() override { AudioManager::PlayMusic(music); }

  private:
    std::string music;
};

// Is heard when a finger goes down on its element, before anybody knows whether it will be tapped.
class SoundOnTouch final : public Component {
    COMPONENT(SoundOnTouch, Component)
  public:
    void OnCreated() override;

  private:
    std::string sound;
};

// Is heard when its element appears.
class SoundOnEnable final : public Component {
    COMPONENT(SoundOnEnable, Component)
  public:
    void OnEnabled() override;

  private:
    std::string sound;
    bool firstTime = true;  // also when it appears first
};

}  // namespace game
