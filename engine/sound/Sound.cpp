/*
 * Keeps account of what is heard in its own clock, `now`, and passes it on to the speakers when
 * there are any. Play puts an effect into `playing`, and it leaves when Step finds its time over
 * or when End removes it. For music, `music` is what was asked for and `heardMusic` what really
 * plays; PlayMusic and Step bring the two together through `crossing` and BeginMusic. Each change
 * of loudness ends in LoudnessOf or SetMusicVolume, so the factors are kept apart and multiplied
 * afresh.
 */
#include "engine/sound/Sound.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

#include "engine/base/Log.h"
#include "engine/files/AssetFile.h"
#include "engine/sound/OggFacts.h"
#include "engine/sound/Speakers.h"

namespace engine {

static constexpr float hushTime = 0.4f;  // how long music stays back under a great bang

struct Sound::Effect {
    OggFacts facts;                        // 0 s when there is no such sound
    size_t turn = 0;                       // of its variations
    std::shared_ptr<Speakers::Clip> clip;  // only with speakers
    // Before the clock's start, so that a first play at 0 isn't taken for a repetition within
    // equalGap.
    double lastBegin = -1;
};

struct Sound::Piece {
    std::string ogg;
    OggFacts facts;
};

// Moves in a straight line by the share of the remaining time that passes. From 1 to 0 with 2 s
// left, a step of 0.5 s gives 0.75, and the next one 0.5. With no time left it lands exactly on
// the target, without dividing by zero.
void Sound::Fade::Step(float seconds) {
    now = seconds < left ? now + (target - now) * seconds / left : target;
    left = std::max(left - seconds, 0.0f);
}

Sound::Sound() : Sound(ReadAsset) {}
Sound::Sound(Reader reader) : read(std::move(reader)) {}
Sound::~Sound() = default;

void Sound::OpenSpeakers() {
    speakers = Speakers::Open();
    // Effects read without speakers have no clip, so they must be read again. `playing` points
    // into `effects` and has to be emptied with it.
    effects.clear(), playing.clear();
    if (!heardMusic.empty()) BeginMusic();
}

void Sound::Step(float seconds) {
    now += seconds;
    // No End is needed here: an effect waits unheard only behind equal ones that go round, and
    // those have no end in time.
    std::erase_if(playing, [this](const Playing& one) { return one.end <= now; });

    musicFade.Step(seconds), crossing.Step(seconds);
    if (!IsMusicHeld()) musicLeft -= seconds;
    const bool isOver = !heardMusic.empty() && musicLeft <= 0;
    // A piece that ran out is no longer asked for, so BeginMusic falls silent. If another was
    // asked for during its fade, `music` differs and that one begins at once.
    if (isOver && music == heardMusic) music.clear();
    // BeginMusic sets `crossing` back to 1, or this would start the music again in each step.
    if (isOver || crossing.now <= 0) BeginMusic();
    StepMusicBack(seconds);
    SetMusicVolume();
}

// ---- effects

std::unique_ptr<Sound::Effect> Sound::Read(const Reader& read, const std::shared_ptr<Speakers>& speakers,
                                           std::string_view name) {
    auto effect = std::make_unique<Effect>();
    const std::string path = "sound/effects/" + std::string(name) + ".ogg";
    const std::optional<std::string> file = read(path);
    const std::optional<OggFacts> facts = file ? OggFacts::Of(*file) : std::nullopt;
    if (facts && speakers) effect->clip = speakers->Load(*file);
    // What fails keeps 0 s, by which Play knows it. Find stores it all the same, so the file isn't
    // read and the warning isn't logged at each play.
    if (facts && (effect->clip || !speakers))
        effect->facts = *facts;
    else
        LogWarning("the sound " + path + (file ? " is damaged" : " is missing") + ": it will not be heard");
    return effect;
}

Sound::Effect& Sound::Find(std::string_view name) {
    auto found = effects.find(name);
    if (found == effects.end()) found = effects.emplace(name, Read(read, speakers, name)).first;
    return *found->second;
}

void Sound::WarmUp(const std::vector<std::string>& names, const InBackground& inBackground) {
    for (const std::string& name : names) {
        if (effects.contains(name)) continue;
        // Shared by both calls, and copyable as std::function demands, which a unique_ptr alone is
        // not.
        auto made = std::make_shared<std::unique_ptr<Effect>>();
        // The work gets its own copies of reader and speakers and leaves `effects` alone, as it
        // runs on another thread. The second call adds the result; emplace keeps an effect that
        // Play has read meanwhile, to which `playing` may point.
        inBackground([=, read = read, speakers = speakers] { *made = Read(read, speakers, name); },
                     [this, name, made] { effects.emplace(name, std::move(*made)); });
    }
}

Sound::Voice Sound::Play(std::string_view name, const EffectOptions& options) {
    Effect& effect = Find(name);
    const OggFacts& facts = effect.facts;
    if (facts.seconds <= 0) return 0;
    const auto isEqual = [&](const Playing& one) { return one.effect == &effect; };
    const bool isFull = std::ranges::count_if(playing, isEqual) >= static_cast<ptrdiff_t>(equalAtOnce);
    if (!facts.goesRound) {
        if (now - effect.lastBegin < equalGap) return 0;
        if (isFull) End(std::ranges::find_if(playing, isEqual), 0);
    }
    // What goes round ends at infinity, so it comes out as the minimum only when all do. Then
    // nothing gives way and the list grows beyond allAtOnce.
    if (playing.size() >= allAtOnce)
        if (const auto nearlyOver = std::ranges::min_element(playing, {}, &Playing::end);
            !nearlyOver->effect->facts.goesRound)
            End(nearlyOver, 0);

    EffectOptions heard = options;
    // Needs the previous lastBegin, so it comes before that is set.
    heard.pitch *= Variation(effect, now - effect.lastBegin);
    effect.lastBegin = now;
    // Clamped as the clip clamps it, so that the end fits what is heard: 3 s at pitch 2 last 1.5
    // s, and at pitch 4 just as long.
    const double end = facts.goesRound ? std::numeric_limits<double>::infinity()
                                       : now + facts.seconds / std::clamp(heard.pitch, 0.5f, 2.0f);
    playing.push_back(
        {++lastVoice, &effect, heard.volume, heard.pitch, std::string(heard.category), end, false});
    // A fifth equal one that goes round stays in the list unheard until End finds it a place.
    if (!facts.goesRound || !isFull) Begin(playing.back());
    if (facts.hushes) hushLeft = hushTime;
    // Kept before the event, since a listener that plays something would move lastVoice on.
    const Voice voice = lastVoice;
    effectStarted(name, heard);
    return voice;
}

float Sound::Variation(Effect& effect, double sinceLast) {
    // In semitones. What varies turns within half a tone; what climbs goes up a scale that fits any chord of
    // the game's music, and stays among its highest notes.
    static constexpr std::array varied{0.0f, 0.5f, -0.5f, 0.0f, -0.5f, 0.5f};
    static constexpr std::array scale{0.0f, 2.0f, 4.0f, 7.0f, 9.0f, 12.0f};
    constexpr double inARow = 0.5;
    size_t& turn = effect.turn;
    float semitones = 0;
    if (effect.facts.varies) {
        semitones = varied[turn];
        turn = (turn + 1) % varied.size();
    } else if (effect.facts.climbs) {
        // Starts anew after a pause of more than half a second. Quick repeats give 0, 2, 4, 7, 9,
        // 12 and then 7, 9, 12 over and over.
        turn = sinceLast > inARow ? 0 : turn + 1 < scale.size() ? turn + 1 : scale.size() - 3;
        semitones = scale[turn];
    }
    return std::exp2(semitones / 12);
}

void Sound::Begin(Playing& one) {
    one.isHeard = true;
    if (speakers)
        speakers->Start(one.voice, *one.effect->clip, LoudnessOf(one), one.pitch,
                        one.effect->facts.goesRound);
}

float Sound::LoudnessOf(const Playing& one) const {
    return isPaused && one.effect->facts.goesRound ? 0 : one.volume * Volume(one.category);
}

void Sound::SetPaused(bool on) {
    isPaused = on;
    if (!speakers) return;
    for (const Playing& one : playing) speakers->SetVolume(one.voice, LoudnessOf(one));
}

// Takes a copy first, because erasing invalidates the iterator. If the ended one was heard, its
// place goes to the oldest equal one still waiting.
void Sound::End(std::vector<Playing>::iterator ended, float fade) {
    const Playing one = *ended;
    playing.erase(ended);
    if (speakers) speakers->Stop(one.voice, fade);
    if (!one.isHeard) return;
    const auto next = std::ranges::find_if(
        playing, [&](auto& other) { return other.effect == one.effect && !other.isHeard; });
    if (next != playing.end()) Begin(*next);
}

void Sound::Stop(Voice voice, float fade) {
    const auto found = std::ranges::find(playing, voice, &Playing::voice);
    if (found != playing.end()) End(found, fade);
}

bool Sound::IsPlaying(Voice voice) const {
    return std::ranges::find(playing, voice, &Playing::voice) != playing.end();
}

// ---- music

void Sound::PlayMusic(const std::string& name, float seconds) {
    if (name == music) return;
    music = name;
    // If B is asked for with a fade of 2 s and A again after 1 s, A rises from 0.5 instead of
    // starting over. Starting from crossing.now avoids a jump in loudness.
    if (name == heardMusic)
        crossing = {crossing.now, 1, seconds};  // called back while it was fading out
    else if (heardMusic.empty() || musicPaused || seconds <= 0)
        BeginMusic();
    else
        crossing = {crossing.now, 0, seconds};
    SetMusicVolume();
}

std::shared_ptr<const Sound::Piece> Sound::ReadPiece(const Reader& read, const std::string& name) {
    const std::string path = "sound/music/" + name + ".ogg";
    std::optional<std::string> file = read(path);
    if (const auto facts = file ? OggFacts::Of(*file) : std::nullopt)
        return std::make_shared<const Piece>(std::move(*file), *facts);
    LogWarning("the music " + path + (file ? " is damaged" : " is missing") + ": it will not be heard");
    return nullptr;
}

void Sound::WarmUpMusic(const std::string& name, const InBackground& inBackground) {
    if (pieces.contains(name)) return;
    auto made = std::make_shared<std::shared_ptr<const Piece>>();
    inBackground([=, read = read] { *made = ReadPiece(read, name); },
                 [this, name, made] { pieces.emplace(name, std::move(*made)); });
}

// Starts whatever `music` names, from its beginning. heardMusic is emptied first and set again
// only on success, so a piece that can't be played leaves silence, and Step doesn't try it again.
void Sound::BeginMusic() {
    crossing = {1, 1, 0};
    heardMusic.clear();
    if (speakers) speakers->StopMusic();
    if (music.empty()) return;
    if (!pieces.contains(music)) pieces[music] = ReadPiece(read, music);
    const std::shared_ptr<const Piece> piece = pieces[music];
    // Before the start, or the new piece would begin at the loudness to which the old one had
    // faded.
    SetMusicVolume();
    if (!piece) return;
    const bool goesRound = piece->facts.goesRound;
    // This pointer leads to the bytes but shares ownership of the whole piece, which thus lives as
    // long as the speakers read from it.
    if (speakers && !speakers->StartMusic({piece, &piece->ogg}, goesRound))
        return LogWarning("the music " + music + " is damaged: it will not be heard");
    heardMusic = music;
    musicLeft = goesRound ? std::numeric_limits<double>::infinity() : piece->facts.seconds;
    // A piece that begins while music is paused or the player is away must be held at once.
    HoldMusic();
    musicStarted(heardMusic);
}

void Sound::PauseMusic(bool paused) {
    musicPaused = paused;
    HoldMusic();
}

void Sound::SetAway(bool away) {
    isAway = away;
    if (speakers) speakers->Silence(away);
    HoldMusic();
}

void Sound::HoldMusic() {
    SetMusicVolume();
    if (speakers) speakers->PauseMusic(IsMusicHeld());
}

void Sound::FadeMusic(float seconds, float volume) {
    // Unlike `crossing`, a fade to 0 here doesn't end the piece: it plays on unheard and can be
    // faded in again.
    musicFade = {seconds > 0 ? musicFade.now : volume, volume, std::max(seconds, 0.0f)};
    SetMusicVolume();
}

// Quickly, and forward again without haste.
void Sound::StepMusicBack(float seconds) {
    // From 1 down to 0.45 takes about 0.07 s, and the way back about 0.37 s.
    constexpr float behind = 0.45f, backPerSecond = 8, forwardPerSecond = 1.5f;
    hushLeft = std::max(hushLeft - seconds, 0.0f);
    musicStep = isPaused || hushLeft > 0 ? std::max(musicStep - seconds * backPerSecond, behind)
                                         : std::min(musicStep + seconds * forwardPerSecond, 1.0f);
}

void Sound::SetMusicVolume() {
    if (speakers)
        speakers->SetMusicVolume(IsMusicHeld() ? 0
                                               : musicFade.now * crossing.now * musicStep * Volume("music"));
}

// ---- volumes

void Sound::SetVolume(std::string_view category, float volume) {
    volumes.insert_or_assign(std::string(category), std::clamp(volume, 0.0f, 1.0f));
    if (category == "music") SetMusicVolume();
    if (!speakers) return;
    for (const Playing& one : playing)
        if (one.category == category) speakers->SetVolume(one.voice, LoudnessOf(one));
}

float Sound::Volume(std::string_view category) const {
    const auto found = volumes.find(category);
    return found == volumes.end() ? 1 : found->second;
}

}  // namespace engine
