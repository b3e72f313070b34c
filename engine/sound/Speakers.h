#pragma once
// The device that sounds come out of. Sound alone uses it, and decides what is heard and how loud.

#include <cstdint>
#include <memory>
#include <string>

struct _Mix_Music;

namespace engine {

class Speakers {
  public:
    class Clip;  // an effect that is ready to be heard

    static std::shared_ptr<Speakers> Open();  // none, which is logged, where nothing can be heard
    ~Speakers();
    Speakers(const Speakers&) = delete;

    std::shared_ptr<Clip> Load(const std::string& ogg) const;  // none for a damaged one. Safe on any thread.

    // `voice` names it from then on; it may have ended by itself.
    void Start(uint32_t voice, Clip& clip, float volume, float pitch, bool goesRound);
    void SetVolume(uint32_t voice, float volume);
    void Stop(uint32_t voice, float fade);
    void Silence(bool on);  // all effects, those to come as well

    // In place of any other.
    bool StartMusic(std::shared_ptr<const std::string> ogg, bool goesRound);
    void SetMusicVolume(float volume);
    void PauseMusic(bool paused);
    void StopMusic();

  private:
    Speakers() = default;
    int ChannelOf(uint32_t voice) const;  // -1 for none

    static constexpr int channels = 32;
    uint32_t voices[channels] = {};                 // which one each channel was last given to
    std::shared_ptr<const std::string> musicBytes;  // read from while they play
    _Mix_Music* music = nullptr;
};

}  // namespace engine
