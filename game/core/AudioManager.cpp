/*
 * Turns moments into sound names through the audio table and hands them to the world's sound
 * player, which does the actual playing. The player's volumes, the fade scale of effects and the
 * pause flag are kept in one AudioManager, and Refresh passes them on, so a change to one of them
 * is heard only after Refresh. Checks at the top go through the tables, templates, scenes and
 * clips for names that lead to no sound file. Small components at the end play sounds for objects
 * in templates.
 */
#include "game/core/AudioManager.h"

#include <map>

#include "engine/app/AssetCheck.h"
#include "engine/base/Log.h"
#include "engine/base/Xml.h"
#include "engine/files/AssetFile.h"
#include "engine/motion/Tween.h"
#include "engine/sound/WorldSound.h"
#include "engine/ui/Button.h"
#include "engine/ui/Interface.h"
#include "game/core/Table.h"

namespace game {

namespace {

using Sounds = std::map<std::string, std::string>;

bool Exists(const std::string& sound) {
    return AssetExists("sound/effects/" + sound + ".ogg") || AssetExists("sound/music/" + sound + ".ogg");
}

const TablesAt<Sounds> tables("audio", [](const Sounds& sounds) {
    for (const auto& [moment, name] : sounds)
        if (!Exists(name)) LogError("assets/tables/audio.json: " + moment + ": there is no sound " + name);
});

std::string SoundOf(std::string_view moment) {
    // A moment without a row stands for itself, which is why a plain effect name works wherever a
    // moment does.
    const auto& table = Table<Sounds>("audio");
    const auto found = table.find(std::string(moment));
    return found == table.end() ? std::string(moment) : found->second;
}

// Templates, scenes and clips name moments as texts.
void CheckMoments(const XmlElement& element, const std::string& file) {
    // The attribute "with" names a sound only on an element whose call is PlaySound; elsewhere it
    // may hold something else and is left alone.
    const XmlElement::Attribute* const call = element.Find("call");
    for (const char* const name :
         {"sound", "soundSfx", "music", "sfx", "sfxShot", "sfxDie", "sfxAppear", "sfxHeal", "sfxOpen",
          "explodeSfx", call && call->value == "PlaySound" ? "with" : ""})
        if (const auto* moment = element.Find(name);
            moment && !moment->value.empty() && !Exists(SoundOf(moment->value)))
            LogMistake(file, moment->line,
                       std::string(name) +
                           ": expected a sound or a moment of assets/tables/audio.json instead of \"" +
                           moment->value + "\"");
    for (const XmlElement& child : element.children) CheckMoments(child, file);
}

AssetReader MomentsIn(const char* folder) {
    return {folder, ".xml", [folder](const std::string& path) {
                const std::string file = std::string(folder) + "/" + path + ".xml";
                if (const auto root = ParseXml(ReadAsset(file).value_or(""), "assets/" + file))
                    CheckMoments(*root, "assets/" + file);
            }};
}
const AssetReader moments[] = {MomentsIn("templates"), MomentsIn("scenes"), MomentsIn("clips")};

}  // namespace

AudioManager::AudioManager(World& ofWorld) : world(ofWorld) {
    // Buttons without a sound are passed over here because PlaySound logs an error for an empty
    // moment.
    Button::anyTapped.Add(&world.Lasting(), [](const Button& button) {
        if (!button.sound.empty()) PlaySound(button.sound);
    });
}

// Music is held for either of two reasons, an explicit pause or a volume of 0, so ending one
// doesn't start it while the other lasts. Effects get the product of volume and fade: 0.8 chosen
// by the player and a scale of 0.5 give 0.4.
void AudioManager::Refresh() {
    auto& sound = world.Get<WorldSound>();
    sound.SetVolume("music", musicVolume);
    sound.SetVolume("effects", soundVolume * soundScale);
    sound.PauseMusic(musicPaused || musicVolume <= 0);
}

// Raises no event, unlike the two setters below, so restoring saved volumes doesn't count as a
// choice of the player.
void AudioManager::SetVolumes(float music, float effects) {
    musicVolume = music;
    soundVolume = effects;
    Refresh();
}

void AudioManager::SetMusicVolume(float volume) {
    // Must run before SetVolumes overwrites the old volume. Going from 0 to 0.5 also lifts an
    // explicit pause, while going from 0.5 to 0.8 leaves it in place.
    if (musicVolume <= 0 && volume > 0) musicPaused = false;
    SetVolumes(volume, soundVolume);
    onVolumeChosen();
}

void AudioManager::SetSoundVolume(float volume) {
    SetVolumes(musicVolume, volume);
    onVolumeChosen();
}

// ---- music

void AudioManager::PlayMusic(std::string_view moment, float volumeScale, float crossing) {
    AudioManager& self = Instance();
    auto& sound = WorldSound::Current();
    const std::string piece = SoundOf(moment);
    // Compares sound names, not moments, so two moments with the same piece don't restart it. The
    // early return also leaves the volume scale and the pause as they were.
    if (piece.empty() || (sound.Music() == piece && sound.IsMusicPlaying())) return;
    sound.PlayMusic(piece, crossing);
    // A fade of no length sets the scale at once, replacing what an earlier FadeMusic left behind.
    sound.FadeMusic(0, volumeScale);
    sound.SetPaused(false);
    self.musicPaused = false;
    self.Refresh();
}

void AudioManager::PauseMusic() {
    Instance().musicPaused = true;
    Instance().Refresh();
}

void AudioManager::StopMusic() { WorldSound::Current().StopMusic(); }

void AudioManager::FadeMusic(float seconds, float toScale) {
    WorldSound::Current().FadeMusic(seconds, toScale);
}

void AudioManager::SetPaused(bool on) { WorldSound::Current().SetPaused(on); }

// ---- sounds

void AudioManager::FadeSound(float seconds, float toScale) {
    AudioManager& self = Instance();
    Object& owner = self.world.Lasting();
    // Starts from the present scale, so a new fade goes on from where the last one got to. The
    // scale reached stays in force for later sounds until FadeSound is called again.
    Count(&owner, self.soundScale, toScale, seconds,
          [&self](double scale) {
              self.soundScale = static_cast<float>(scale);
              self.Refresh();
          })
        .Ease(Ease::Linear)
        .RealTime();
}

void AudioManager::PlaySound(std::string_view moment, float volumeScale, bool force) {
    const AudioManager& self = Instance();
    // Comes before the check for an empty moment, so nothing is logged while sounds are off.
    if (!force && (self.isStopPlayingNewSound || self.soundVolume <= 0)) return;
    if (moment.empty()) return LogError("there is no sound to play");
    WorldSound::Current().Play(SoundOf(moment), {.volume = volumeScale});
}

AudioManager::Lasting::Lasting(std::string_view moment) {
    // Unlike PlaySound, this doesn't look at the player's volume, so the sound starts even at 0.
    // When new sounds are stopped, the voice stays 0 and the destructor has nothing to end.
    if (!Instance().isStopPlayingNewSound) voice = WorldSound::Current().Play(SoundOf(moment));
}

AudioManager::Lasting::~Lasting() {
    constexpr float fade = 0.1f;
    if (voice) WorldSound::Current().Stop(voice, fade);
}

void AudioManager::PreloadSound(std::string_view moment) {
    const std::string sound = SoundOf(moment);
    // A name found in the music folder is warmed up as music, even if an effect shares it.
    const bool isMusic = AssetExists("sound/music/" + sound + ".ogg");
    isMusic ? WorldSound::Current().WarmUpMusic(sound) : WorldSound::Current().WarmUp({sound});
}

// ---- in templates

DESCRIBE(SceneMusic) { AUTHORED(music); }
DESCRIBE(SoundOnTouch) { AUTHORED(sound); }
DESCRIBE(SoundOnEnable) { AUTHORED(sound, firstTime); }

void SoundOnTouch::OnCreated() {
    Interface::Current().touches.pressed.Add(this, [this](const Touchable& touched) {
        // The event reports touches on any element, so the object has to be compared.
        if (&touched.GetObject() == &GetObject()) AudioManager::PlaySound(sound);
    });
}

void SoundOnEnable::OnEnabled() {
    // With firstTime authored as false, the first appearance is silent and sets the flag, so the
    // second one is heard.
    if (firstTime) AudioManager::PlaySound(sound);
    firstTime = true;
}

}  // namespace game
