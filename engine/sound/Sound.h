#pragma once
// What the player hears: one piece of music at a time, and effects, by their names under assets/sound.
// Everything is counted in real time as told to Step, whether or not there are speakers, so that a run
// without them goes like any other. The volumes of categories are the player's; all else is the game's.

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"

namespace engine {

class Speakers;

struct EffectOptions {
    float volume = 1;
    float pitch = 1;  // 2 is an octave up, and half as long
    std::string_view category = "effects";
};

class Sound {
  public:
    using Voice = uint32_t;  // one effect being played; 0 is none
    // Reads a file by its path under assets/.
    using Reader = std::function<std::optional<std::string>(std::string_view path)>;

    static constexpr size_t equalAtOnce = 4, allAtOnce = 24;
    static constexpr double equalGap = 0.03;

    Sound();
    explicit Sound(Reader reader);
    ~Sound();
    Sound(const Sound&) = delete;

    // Until then, and where there are none, it is silent.
    void OpenSpeakers();

    // The player looks at something else: nothing is heard until they are back, and the music waits for them.
    void SetAway(bool away);

    // The game pauses: music goes on softly, and what goes round waits unheard.
    void SetPaused(bool on);

    // Once in every frame, with the real time that it took.
    void Step(float seconds);

    // ---- effects

    // None when it can't be read, or has just begun. Of too many equal ones the oldest gives way, of too many
    // at all the one that is nearly over; what goes round never does, and is heard as soon as an equal one
    // has stopped. What is heard often is a little higher or lower each time.
    Voice Play(std::string_view name, const EffectOptions& options = {});
    void Stop(Voice voice, float fade = 0);
    bool IsPlaying(Voice voice) const;

    // Reads effects before they are needed. `inBackground` runs its first argument on another thread and
    // then, unless this sound has gone, its second one here.
    using InBackground = std::function<void(std::function<void()> work, std::function<void()> done)>;
    void WarmUp(const std::vector<std::string>& names, const InBackground& inBackground);
    void WarmUpMusic(const std::string& name, const InBackground& inBackground);

    // ---- music

    // Goes on with the piece that is already playing. Another one first fades out, for `crossing` seconds.
    void PlayMusic(const std::string& name, float crossing = 0);
    void StopMusic(float fade = 0) { PlayMusic("", fade); }
    void PauseMusic(bool paused);
    // Moves its volume, for this piece and those that follow.
    void FadeMusic(float seconds, float volume);
    float MusicFade() const { return musicFade.now; }
    float MusicStep() const { return musicStep; }  // 1; less while it steps back, as under a great bang
    const std::string& Music() const {
        return music;
    }  // what was asked for last; empty for none or when it is over
    bool IsMusicPlaying() const { return !heardMusic.empty() && !musicPaused; }

    // ---- volumes

    // "music", "effects", or any category that effects are played in.
    void SetVolume(std::string_view category, float volume);
    float Volume(std::string_view category) const;  // 1 until it is set

    Event<std::string_view, const EffectOptions&> effectStarted;
    Event<std::string_view> musicStarted;

  private:
    struct Effect;
    struct Playing {
        Voice voice;
        Effect* effect;
        float volume, pitch;
        std::string category;
        double end;
        bool isHeard;
    };
    struct Fade {
        float now, target, left;
        void Step(float seconds);
    };

    static float Variation(Effect& effect, double sinceLast);
    static std::unique_ptr<Effect> Read(const Reader& read, const std::shared_ptr<Speakers>& speakers,
                                        std::string_view name);
    Effect& Find(std::string_view name);
    void Begin(Playing& playing);
    float LoudnessOf(const Playing& playing) const;
    void End(std::vector<Playing>::iterator playing, float fade);
    struct Piece;
    static std::shared_ptr<const Piece> ReadPiece(const Reader& read, const std::string& name);
    void BeginMusic();
    bool IsMusicHeld() const { return musicPaused || isAway; }
    void HoldMusic();
    void StepMusicBack(float seconds);
    void SetMusicVolume();

    Reader read;
    std::shared_ptr<Speakers> speakers;
    std::map<std::string, std::unique_ptr<Effect>, std::less<>> effects;
    std::vector<Playing> playing;  // oldest first
    std::map<std::string, float, std::less<>> volumes;
    Voice lastVoice = 0;
    double now = 0;

    // All that were heard or are about to be, a megabyte each; null: it can't be read.
    std::map<std::string, std::shared_ptr<const Piece>> pieces;
    std::string music, heardMusic;
    double musicLeft = 0;  // seconds until a piece that plays once is over
    bool musicPaused = false, isAway = false, isPaused = false;
    float musicStep = 1, hushLeft = 0;
    Fade musicFade{1, 1, 0}, crossing{1, 1, 0};
};

}  // namespace engine
