/*
 * Plays clips and one piece of music through SDL_mixer. Open sets up the device, Load decodes an
 * effect into a clip, and Start gives it a free channel and notes the voice in `voices`, where
 * SetVolume and Stop look it up. Music is decoded while it plays, so its bytes are held for that
 * long.
 */
#include "engine/sound/Speakers.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <utility>
#include <vector>

#include "engine/base/Log.h"

namespace engine {

namespace {

constexpr int rate = 44100, bytesAFrame = 4;  // two sides of 16 bits

int Level(float volume) {
    return static_cast<int>(std::lround(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME));
}

}  // namespace

class Speakers::Clip {
  public:
    explicit Clip(Mix_Chunk* loaded) : plain(loaded) {}

    // Rounds to one of 49 steps from -24 to 24 and makes each copy when it is first wanted. Pitch
    // 1.5 gives step 14, about 1.498. A map leaves earlier copies where they are, so channels can
    // go on playing them.
    Mix_Chunk* At(float pitch) {
        const int step =
            static_cast<int>(std::lround(std::log2(std::clamp(pitch, 0.5f, 2.0f)) * 24));  // quarter tones
        if (step == 0) return plain.get();
        Pitched& made = pitched[step];
        if (!made.chunk) made = Stretched(std::exp2(static_cast<float>(step) / 24));
        return made.chunk.get();
    }

  private:
    using Chunk = std::unique_ptr<Mix_Chunk, decltype([](Mix_Chunk* chunk) { Mix_FreeChunk(chunk); })>;
    // Members are destroyed from the last to the first, so the chunk is freed while its samples
    // still exist. Moving the vector keeps its buffer, and with it the chunk's pointer.
    struct Pitched {
        std::vector<int16_t> samples;
        Chunk chunk;  // before the samples it plays
    };

    Pitched Stretched(float faster) const {
        const auto* from = reinterpret_cast<const int16_t*>(plain->abuf);
        const size_t frames = plain->alen / bytesAFrame;
        Pitched made;
        // Blends two neighbouring frames, so the one after `at` must exist. At twice the speed,
        // 1000 frames become 500.
        for (float at = 0; at + 1 < static_cast<float>(frames); at += faster) {
            const auto i = static_cast<size_t>(at);
            for (size_t side = 0; side < 2; ++side) {
                const float a = from[i * 2 + side], b = from[i * 2 + 2 + side];
                made.samples.push_back(static_cast<int16_t>(a + (b - a) * (at - static_cast<float>(i))));
            }
        }
        // The chunk uses these samples without copying them, so it is made after the last
        // push_back, which might move them.
        made.chunk.reset(Mix_QuickLoad_RAW(reinterpret_cast<Uint8*>(made.samples.data()),
                                           static_cast<Uint32>(made.samples.size() * sizeof(int16_t))));
        return made;
    }

    Chunk plain;
    std::map<int, Pitched> pitched;  // by quarter tones above
};

std::shared_ptr<Speakers> Speakers::Open() {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) {
        LogWarning(std::string("there will be no sound: ") + SDL_GetError());
        return nullptr;
    }
    // The last 0 allows no other format, so clips really have the 16-bit stereo frames that
    // Stretched counts on.
    if (Mix_OpenAudioDevice(rate, AUDIO_S16SYS, 2, 1024, nullptr, 0) != 0) {
        LogWarning(std::string("there will be no sound: ") + Mix_GetError());
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return nullptr;
    }
    Mix_AllocateChannels(channels);
    return std::shared_ptr<Speakers>(new Speakers);
}

Speakers::~Speakers() {
    StopMusic();
    Mix_HaltChannel(-1);
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

std::shared_ptr<Speakers::Clip> Speakers::Load(const std::string& ogg) const {
    Mix_Chunk* chunk = Mix_LoadWAV_RW(SDL_RWFromConstMem(ogg.data(), static_cast<int>(ogg.size())), 1);
    return chunk ? std::make_shared<Clip>(chunk) : nullptr;
}

int Speakers::ChannelOf(uint32_t voice) const {
    const uint32_t* found = std::find(voices, voices + channels, voice);
    return found == voices + channels ? -1 : static_cast<int>(found - voices);
}

void Speakers::Start(uint32_t voice, Clip& clip, float volume, float pitch, bool goesRound) {
    const int channel = Mix_GroupAvailable(-1);
    // With all channels taken the voice isn't heard, and later calls for it find no channel and do
    // nothing.
    if (channel < 0) return;
    Mix_Volume(channel, Level(volume));
    if (Mix_PlayChannel(channel, clip.At(pitch), goesRound ? -1 : 0) >= 0) voices[channel] = voice;
}

void Speakers::SetVolume(uint32_t voice, float volume) {
    if (const int channel = ChannelOf(voice); channel >= 0) Mix_Volume(channel, Level(volume));
}

void Speakers::Stop(uint32_t voice, float fade) {
    const int channel = ChannelOf(voice);
    if (channel < 0) return;
    // Never at once, which would click.
    Mix_FadeOutChannel(channel, std::max(15, static_cast<int>(fade * 1000)));
    // Forgotten while it still fades, so that a later SetVolume can't disturb the fade.
    voices[channel] = 0;
}

void Speakers::Silence(bool on) { Mix_MasterVolume(on ? 0 : MIX_MAX_VOLUME); }

bool Speakers::StartMusic(std::shared_ptr<const std::string> ogg, bool goesRound) {
    // Must come before the bytes are replaced, as the old piece still reads from them.
    StopMusic();
    musicBytes = std::move(ogg);
    music = Mix_LoadMUSType_RW(SDL_RWFromConstMem(musicBytes->data(), static_cast<int>(musicBytes->size())),
                               MUS_OGG, 1);
    return music && Mix_PlayMusic(music, goesRound ? -1 : 0) == 0;
}

void Speakers::SetMusicVolume(float volume) { Mix_VolumeMusic(Level(volume)); }

void Speakers::PauseMusic(bool paused) { paused ? Mix_PauseMusic() : Mix_ResumeMusic(); }

void Speakers::StopMusic() {
    if (!music) return;
    Mix_HaltMusic();
    Mix_FreeMusic(std::exchange(music, nullptr));
}

}  // namespace engine
