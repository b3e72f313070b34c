/*
 * Bakes tunes and effect recipes by running command-line tools in a temporary folder that lives as
 * long as the work on one sound. Notes go through abc2midi and fluidsynth into raw.wav, waves come
 * straight from sox, and later steps read the files that earlier ones left there, so their order
 * matters. The result is folded into a loop or trimmed at its end, measured, and encoded with the
 * gain that brings it to a fixed loudness. A mistake or a failing tool ends in Refuse, and
 * BakeEffect puts the recipe's line in front of what goes wrong within a line.
 */
#include "tools/bake/Sounds.h"

#include <glib.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <map>
#include <set>
#include <sstream>
#include <stdexcept>
#include <utility>
#include <vector>

#include "engine/sound/OggFacts.h"
#include "tools/bake/Cache.h"

namespace bake {

namespace {

constexpr const char* soundfont = "/usr/share/sounds/sf2/FluidR3_GM.sf2";
// What Loudness should measure in the end; the difference to what it does measure becomes the
// gain.
constexpr double musicLoudness = -23, effectLoudness = -17;  // dB

using Words = std::vector<std::string>;

[[noreturn]] void Refuse(const std::string& what) { throw std::runtime_error(what); }

// Writes numbers for sox: a point whatever the locale, and no exponent, so 0.3 becomes "0.300000".
std::string Text(double number) {
    std::ostringstream text;
    text.imbue(std::locale::classic());
    text << std::fixed << number;
    return text.str();
}

Words Split(const std::string& text) {
    std::istringstream stream(text);
    Words words;
    for (std::string word; stream >> word;) words.push_back(word);
    return words;
}

// Where the tools of one sound leave what they make.
class Workshop {
  public:
    Workshop() {
        char* made = g_dir_make_tmp("sound-XXXXXX", nullptr);
        if (!made) Refuse("can't make a temporary folder: is the disk full?");
        folder = made;
        g_free(made);
    }
    // The error code keeps a failed removal from throwing out of a destructor.
    ~Workshop() {
        std::error_code none;
        std::filesystem::remove_all(folder, none);
    }
    // A copy would remove the same folder while the other still works in it.
    Workshop(const Workshop&) = delete;

    // Answers all that the tool said.
    std::string Run(const Words& words) const {
        // The pointers lead into the caller's words, which outlive the call; the null at the end
        // tells GLib where they stop.
        std::vector<char*> arguments;
        for (const std::string& word : words) arguments.push_back(const_cast<char*>(word.c_str()));
        arguments.push_back(nullptr);
        char *out = nullptr, *errors = nullptr;
        int status = 0;
        // Tools start inside the folder, so bare file names suffice, and without a shell, so no
        // word needs quoting. False means that the tool didn't start; a tool that started and
        // failed shows in the status.
        const bool ran = g_spawn_sync(folder.c_str(), arguments.data(), nullptr, G_SPAWN_SEARCH_PATH, nullptr,
                                      nullptr, &out, &errors, &status, nullptr);
        const std::string said = std::string(out ? out : "") + (errors ? errors : "");
        g_free(out), g_free(errors);
        if (!ran) Refuse(words[0] + " can't be run: tools/install installs it");
        if (status != 0) Refuse(words[0] + " failed: " + said);
        return said;
    }
    // Takes its arguments as one text split at blanks, so none of them can hold a blank. -R makes
    // sox's random numbers repeat and -D turns off dither, so that the same text gives the same
    // bytes.
    void Sox(const std::string& arguments) const {
        Words words{"sox", "-R", "-D", "-V1"};
        for (std::string& word : Split(arguments)) words.push_back(std::move(word));
        Run(words);
    }
    void Write(const std::string& file, const std::string& text) const {
        WriteFile(folder + "/" + file, text);
    }
    std::string Read(const std::string& file) const { return ReadFile(folder + "/" + file); }

  private:
    std::string folder;
};

// ---- instruments

// Plays ABC text into raw.wav. Answers how many samples it is long without what rings on.
int Perform(const Workshop& shop, const std::string& abc, const Words& room) {
    shop.Write("tune.abc", abc);
    // It goes on after any mistake and a bar of the wrong length; both would be heard.
    std::istringstream said(shop.Run({"abc2midi", "tune.abc", "-o", "tune.mid"}));
    for (std::string line; std::getline(said, line);) {
        const size_t at = line.find(" in line-char ");
        if (at == line.npos) continue;
        const size_t number = at + 14, dash = line.find('-', number), colon = line.find(" : ", number);
        Refuse("line " + line.substr(number, dash - number) + ": " + line.substr(colon + 3));
    }
    // With -n and -i it waits for neither MIDI input nor typed commands and ends with the tune.
    // Float samples keep peaks above full scale, which later steps can still turn down.
    Words player{"fluidsynth", "-n",      "-i", "-q",  "-r", "44100", "-g", "0.5",
                 "-F",         "raw.wav", "-T", "wav", "-O", "float", "-o", "synth.polyphony=512"};
    player.insert(player.end(), room.begin(), room.end());
    player.insert(player.end(), {soundfont, "tune.mid"});
    if (!std::filesystem::exists(soundfont))
        Refuse(std::string("there is no ") + soundfont + ": tools/install installs it");
    shop.Run(player);

    struct Tempo {
        int tick;
        double secondsPerQuarter;
    };
    // MIDI runs at 120 quarters a minute until a tempo is set. A tempo at tick 0 leaves this first
    // one a stretch of no length.
    std::vector<Tempo> tempos{{0, 0.5}};
    int division = 480, end = 0, tick = 0;
    std::istringstream events(shop.Run({"mftext", "tune.mid"}));
    for (std::string line; std::getline(events, line);) {
        if (const size_t at = line.find("division="); at != line.npos)
            division = std::stoi(line.substr(at + 9));
        // The tick holds for the lines that follow as well, until another time is read.
        if (line.starts_with("Time=")) tick = std::stoi(line.substr(5));
        // Each track has its own end; the latest one counts.
        if (line.find("end of track") != line.npos) end = std::max(end, tick);
        if (const size_t at = line.find("per-MIDI-quarter-note="); at != line.npos)
            tempos.push_back({tick, std::stod(line.substr(at + 22)) / 1e6});
    }
    // Rounds down to whole quarters: with 480 ticks in each, 3845 becomes 3840.
    end -= end % division;  // a few ticks follow the last note
    double seconds = 0;
    // Each tempo lasts until the next one, the last until the end, which needs them in order of
    // their ticks. 3840 ticks at 0.5 seconds per quarter of 480 make 4 seconds, or 176400 samples.
    for (size_t i = 0; i < tempos.size(); ++i) {
        const int until = i + 1 < tempos.size() ? tempos[i + 1].tick : end;
        seconds += (until - tempos[i].tick) * tempos[i].secondsPerQuarter / division;
    }
    return static_cast<int>(std::lround(seconds * 44100));
}

// ---- levels

enum class Measure { Whole, Loudest };

// As loud as ears find it, who hear little of deep notes and much of high ones.
double Loudness(const Workshop& shop, const std::string& file, Measure measure) {
    // The filters bend only what is measured: the output is -n, so the file itself stays as it is.
    Words words{"sox", "-V1", file, "-n", "highpass", "90", "treble", "+4", "1800"};
    // The loudest moment is looked for only after a first one has gone by.
    if (measure == Measure::Loudest) words.insert(words.end(), {"pad", "0.2", "0.2"});
    words.push_back("stats");
    // The stats come on the error stream, which Run answers too. One row is the level over the
    // whole length, the other that of the loudest short stretch.
    const std::string said = shop.Run(words), row = measure == Measure::Whole ? "RMS lev dB" : "RMS Pk dB";
    const size_t at = said.find(row);
    const double loudness = at == said.npos ? -INFINITY : std::atof(said.c_str() + at + row.size());
    // Written as a negation so that NaN is refused as well, like a missing row, which counts as
    // minus infinity. Without this, silence would ask Encode for a boundless gain.
    if (!(loudness > -90)) Refuse("it can't be heard");
    return loudness;
}

// What rings on after the end is heard below the beginning.
void MakeRound(const Workshop& shop, const std::string& file, int samples) {
    // Counted in samples, not seconds, so that the loop comes out exactly as long as the piece.
    const std::string length = std::to_string(samples) + "s";
    // The second of silence behind it fills up a recording that is shorter than the loop, and
    // gives the tail something to hold when nothing rings on.
    shop.Sox(file + " head.wav pad 0 1 trim 0 " + length);
    shop.Sox(file + " tail.wav pad 0 1 trim " + length);
    // The explicit volumes keep sox from turning each input down to half when it mixes two. What
    // rings on for longer than a whole round is cut off.
    shop.Sox("-m -v 1 head.wav -v 1 tail.wav round.wav trim 0 " + length);
}

// The game reads from the file how it is played, such as "round".
std::string Encode(const Workshop& shop, const std::string& file, double gain, const std::string& plays) {
    // Its limiter bends only what would be too loud; encoding adds a little.
    shop.Sox(file + " --comment PLAYS=" + plays + " -C 3 sound.ogg gain " + (gain > -1 ? "-l " : "") +
             Text(gain + 1) + " gain -1");
    std::string ogg = shop.Read("sound.ogg");
    // The bytes are parsed before they are handed on, so an empty or broken file stops the baking
    // here.
    if (!engine::OggFacts::Of(ogg)) Refuse("nothing came of it: is the disk full?");
    return ogg;
}

}  // namespace

std::string BakeMusic(const std::string& abc) {
    const Workshop shop;
    const int samples = Perform(shop, abc,
                                {"-o", "synth.reverb.room-size=0.6", "-o", "synth.reverb.level=0.5", "-o",
                                 "synth.reverb.damp=0.3", "-o", "synth.chorus.level=0.8"});
    // Begins with a blank because it is appended straight to a file name.
    const std::string mastering =
        " highpass 30 bass +3 90 equalizer 350 0.8q -2 treble +5 4500 compand 0.03,0.3 "
        "6:-60,-60,-24,-20,-6,-9 0 -30 0.03";
    // The line break put in front lets a "%%once" on the very first line be found like any other.
    const bool goesRound = ("\n" + abc).find("\n%%once") == std::string::npos;
    if (goesRound) {
        // Writes round.wav for the step below. There "repeat 1" plays it twice and the trim drops
        // the first pass, so the filters and the compressor enter the kept one as the end of the
        // piece left them, and the joint stays smooth.
        MakeRound(shop, "raw.wav", samples);
        // Mastering hears the piece come round once.
        shop.Sox("round.wav master.wav repeat 1" + mastering + " trim " + std::to_string(samples) + "s");
    } else {
        // Turned backwards, the end comes first: the silence there is cut and a fade-in laid on,
        // which becomes a fade-out of 0.3 seconds once it is turned back.
        shop.Sox("raw.wav master.wav" + mastering + " reverse silence 1 0.05 -60d fade t 0.3 reverse");
    }
    // A piece measured at -30 dB gets a gain of 7. Encode then limits at 8 and goes down by 1,
    // which leaves one dB free for what encoding adds.
    return Encode(shop, "master.wav", musicLoudness - Loudness(shop, "master.wav", Measure::Whole),
                  goesRound ? "round" : "once");
}

// ---- effects

namespace {

// These need a pitch as their second word, noises take none. The words go to sox's synth as they
// stand.
const std::set<std::string> tones{"sine", "square", "triangle", "sawtooth", "trapezium"};
const std::set<std::string> noises{"white", "pink", "brown"};

// General MIDI programs, counted from 0. The -1 of the drums is no program: MakeNotes turns it
// into channel 10, the one for percussion.
const std::map<std::string, int> instruments{
    {"piano", 0},      {"celesta", 8},     {"glockenspiel", 9}, {"musicbox", 10},  {"vibraphone", 11},
    {"marimba", 12},   {"xylophone", 13},  {"bells", 14},       {"dulcimer", 15},  {"organ", 19},
    {"accordion", 21}, {"guitar", 24},     {"bass", 32},        {"pizzicato", 45}, {"harp", 46},
    {"timpani", 47},   {"strings", 48},    {"choir", 52},       {"hit", 55},       {"trumpet", 56},
    {"tuba", 58},      {"horn", 60},       {"brass", 61},       {"bassoon", 70},   {"clarinet", 71},
    {"piccolo", 72},   {"flute", 73},      {"panflute", 75},    {"whistle", 78},   {"ocarina", 79},
    {"kalimba", 108},  {"steeldrum", 114}, {"woodblock", 115},  {"taiko", 116},    {"tom", 117},
    {"reverse", 119},  {"seashore", 122},  {"drums", -1}};

// The sox effects that a recipe may name. Each name goes into the command line, so a new one has
// to be an effect that sox knows.
const std::set<std::string> filters{"allpass",   "band",   "bandpass",  "bass",    "bend",     "chorus",
                                    "echo",      "echos",  "equalizer", "flanger", "highpass", "lowpass",
                                    "overdrive", "phaser", "pitch",     "reverb",  "reverse",  "speed",
                                    "tremolo",   "treble", "gain"};

const std::set<std::string> ways{"varied", "climbing", "hushing"};

// Takes a word only as a whole: "3x" leaves an x behind and is refused, as is an empty word, which
// Pitch passes on for a note without an octave.
double Number(const std::string& word) {
    std::istringstream stream(word);
    stream.imbue(std::locale::classic());
    double number = 0;
    if (!(stream >> number) || !stream.eof() || !std::isfinite(number))
        Refuse("\"" + word + "\" is no number");
    return number;
}

// Hertz, or a note such as A4 or F#5.
double Pitch(const std::string& word) {
    // The place in this text is the number of semitones above C, with blanks where the sharps lie:
    // F is at 5, A at 9.
    static const std::string names = "C D EF G A B";
    const size_t note = names.find(word[0]);
    const bool isSharp = word.size() > 1 && word[1] == '#';
    // Octaves and semitones are counted from A4. For F#5 that is 440 * 2^(5 - 4 + (5 + 1 - 9) /
    // 12), about 740 Hz.
    const double pitch = note == names.npos ? Number(word)
                                            : 440 * std::exp2(Number(word.substr(isSharp ? 2 : 1)) - 4 +
                                                              (static_cast<double>(note) + isSharp - 9) / 12);
    if (!(pitch >= 1 && pitch <= 20000)) Refuse("\"" + word + "\" can't be heard");
    return pitch;
}

// What follows the bars of a line: " | lowpass 900 | echo 0.8 0.7 60 0.4".
std::string Filters(std::istringstream& rest) {
    // Each filter is put behind a blank, so the result can be appended to a command as it is; it
    // stays empty when there are no bars.
    std::string all;
    for (std::string part; std::getline(rest, part, '|');) {
        const Words words = Split(part);
        if (words.empty()) Refuse("nothing stands after a |");
        if (!filters.contains(words[0])) Refuse("there is no filter \"" + words[0] + "\"");
        // The list covers sox's numbers, units and shapes. A slash or a capital letter stops here
        // instead of reaching the command line.
        for (const std::string& word : words) {
            if (word.find_first_not_of("abcdefghijklmnopqrstuvwxyz0123456789.,-+") != word.npos)
                Refuse("\"" + word + "\" says nothing to a filter");
            all += " " + word;
        }
    }
    return all;
}

using Values = std::map<std::string, double>;

void MakeWave(const Workshop& shop, const std::string& kind, const std::string& pitch, Values& values,
              const std::string& filters, const std::string& file) {
    // "for" has no default, so its absence shows that the recipe left it out; a wave wouldn't end
    // by itself.
    if (!values.contains("for")) Refuse("it doesn't say how long, such as \"for 0.3\"");
    // The attack runs within the hold, so the fall starts when the longer of the two is over. With
    // "for 0.3 attack 0.002" it starts at 0.002, lasts 0.298 / 0.6 = 0.497 seconds and makes the
    // file 0.499 long, yet the tone is 60 dB down at 0.3.
    const double start = std::max(values["hold"], values["attack"]);
    if (values["for"] <= start) Refuse("it is over before it can fade: raise \"for\"");
    const double decay = (values["for"] - start) / 0.6;  // it falls by 100 dB, of which 60 are heard
    const std::string length = Text(start + decay);
    std::string tone;
    if (!pitch.empty()) {
        // "C5>C6" becomes "523.251131/1046.502261" for a sine. Noises come with an empty pitch and
        // skip this.
        const size_t glide = pitch.find('>');
        tone = " " + Text(Pitch(pitch.substr(0, glide)));
        // sox glides evenly to the ear only with a sine; other waves come out as a hum.
        if (glide != pitch.npos) tone += (kind == "sine" ? "/" : ":") + Text(Pitch(pitch.substr(glide + 1)));
    }
    // The 6 dB taken off first leave room for filters that make it louder.
    shop.Sox("-n -r 44100 -c 1 -e floating-point -b 32 " + file + " synth " + length + " " + kind + tone +
             " gain -6 fade t " + Text(values["attack"]) + " fade l 0 " + length + " " + Text(decay) +
             filters);
}

void MakeNotes(const Workshop& shop, int instrument, const std::string& notes, Values& values,
               const std::string& filters, const std::string& file) {
    if (notes.empty()) Refuse("it has no notes, such as \": c e g\"");
    // In quarters per minute; as a plain letter lasts a quarter, each takes 0.25 seconds at 240.
    const long tempo = values.contains("tempo") ? std::lround(values["tempo"]) : 240;
    if (tempo < 10 || tempo > 4000) Refuse("the tempo must lie between 10 and 4000");
    // Goes into the header of the tune below. Its "M:none" matters too: without a metre no bar has
    // a wrong length, which Perform would refuse.
    const std::string voice = instrument < 0 ? "channel 10" : "program " + std::to_string(instrument);
    try {
        Perform(shop,
                "X:1\nM:none\nL:1/4\nQ:1/4=" + std::to_string(tempo) + "\nK:C\n%%MIDI " + voice + "\n" +
                    notes + "\n",
                {"-R", "0", "-C", "0"});
    } catch (const std::runtime_error& error) {
        const std::string what = error.what();
        Refuse("\"" + notes + "\": " + (what.starts_with("line ") ? what.substr(what.find(':') + 2) : what));
    }
    // With "for 1" it fades from 0.5 to 1 second and stops there; without "for" the notes ring
    // out.
    std::string fades = " fade t " + Text(values["attack"]);
    if (values.contains("for")) fades += " " + Text(values["for"]) + " " + Text(values["for"] / 2);
    // The next layer of notes overwrites raw.wav, so this one moves to a file of its own, in mono.
    shop.Sox("raw.wav -c 1 " + file + fades + filters);
}

// One line: "sine C5>C6 at 0.1 for 0.3 attack 0.01 hold 0.05 volume 0.5", or "celesta tempo 400 : c e g c'4".
void MakeLayer(const Workshop& shop, const std::string& line, const std::string& file) {
    std::istringstream parts(line);
    std::string before, notes;
    // Takes what stands before the first bar and leaves the stream at the filters. So notes can't
    // contain bar lines: a | among them would begin a filter.
    std::getline(parts, before, '|');
    if (const size_t colon = before.find(':'); colon != before.npos)
        notes = before.substr(colon + 1), before.resize(colon);
    const Words words = Split(before);
    const std::string kind = words.empty() ? "" : words[0];
    const auto instrument = instruments.find(kind);
    const bool isTone = tones.contains(kind), isNoise = noises.contains(kind), isWave = isTone || isNoise;
    if (!isWave && instrument == instruments.end()) Refuse("there is no wave or instrument \"" + kind + "\"");

    std::set<std::string> known{"at", "for", "attack", "volume"};
    known.insert(isWave ? "hold" : "tempo");
    // Catches "sine for 0.3", where "for" would otherwise be read as the pitch.
    if (isTone && (words.size() < 2 || known.contains(words[1])))
        Refuse("it has no pitch, such as 440 or A4");
    // "for" and "tempo" are left out on purpose, as MakeWave and MakeNotes ask whether they were
    // given. The short attack keeps the start from clicking.
    Values values{{"at", 0}, {"attack", 0.002}, {"hold", 0}, {"volume", 1}};
    // Words and numbers come in pairs behind the kind and, for a tone, its pitch. A word given
    // twice keeps its last value.
    for (size_t i = isTone ? 2 : 1; i < words.size(); i += 2) {
        if (!known.contains(words[i])) Refuse("\"" + words[i] + "\" means nothing to " + kind);
        if (i + 1 == words.size()) Refuse("a number is missing after \"" + words[i] + "\"");
        const double value = values[words[i]] = Number(words[i + 1]);
        // The tempo has its own limits in MakeNotes.
        if (value < 0 || (value > 20 && words[i] != "tempo"))
            Refuse("\"" + words[i] + " " + words[i + 1] + "\" is too much");
    }
    // The delay comes last, so that a filter such as "reverse" can't move it to the end. Volume
    // 0.5 is -6 dB, and the least of 1e-4 makes volume 0 into -80 dB instead of minus infinity.
    const std::string filters = Filters(parts) + " gain " +
                                Text(20 * std::log10(std::max(values["volume"], 1e-4))) + " pad " +
                                Text(values["at"]);
    if (isWave)
        MakeWave(shop, kind, isTone ? words[1] : "", values, filters, file);
    else
        MakeNotes(shop, instrument->second, notes, values, filters, file);
}

}  // namespace

std::string BakeEffect(const std::string& recipe) {
    const Workshop shop;
    std::istringstream lines(recipe);
    std::string layers, mixing;
    int count = 0, number = 0;
    double level = 0, round = 0;
    std::string plays = "once";
    const auto play = [&plays](const std::string& how) {
        // The first way replaces "once"; a second finds something else there and is refused, even
        // the same one again.
        if (std::exchange(plays, how) != "once") Refuse("it can be played in one way only");
    };
    for (std::string line; std::getline(lines, line);) {
        ++number;
        try {
            // A remark needs the blank after its #, as F#5 has one too. A # that ends its line has
            // none, so a line of just that is skipped below.
            line = line.substr(0, line.find("# "));
            const Words words = Split(line);
            if (words.empty() || words[0] == "#") continue;
            if (words[0] == "level" && words.size() == 2) {
                level = Number(words[1]);
            } else if (words[0] == "round" && words.size() == 2) {
                round = Number(words[1]);
                if (round < 0.1 || round > 20) Refuse("it can go round in 0.1 to 20 seconds");
                play("round");
            } else if (words.size() == 1 && ways.contains(words[0])) {
                play(words[0]);
            } else if (words[0] == "|") {
                // Filters expects to start behind the first bar. Several such lines add up in
                // their order and act on the mix of all layers.
                std::istringstream rest(line.substr(line.find('|') + 1));
                mixing += Filters(rest);
            } else {
                const std::string file = "layer" + std::to_string(++count) + ".wav";
                MakeLayer(shop, line, file);
                // The explicit volume keeps sox from turning layers down as their number grows.
                layers += " -v 1 " + file;
            }
        } catch (const std::runtime_error& error) {
            Refuse("line " + std::to_string(number) + ": " + error.what());
        }
    }
    if (count == 0) Refuse("line 1: it has no layer");
    // sox mixes two files or more; a single layer goes through without -m.
    const std::string mixed = (count > 1 ? "-m" : "") + layers + " ";
    std::string file = "master.wav";
    if (round > 0) {
        // The mix keeps its full length here, since MakeRound needs what lies beyond the round to
        // lay it under the beginning.
        shop.Sox(mixed + file + mixing);
        MakeRound(shop, file, static_cast<int>(std::lround(round * 44100)));
        file = "round.wav";
    } else {
        // Silence behind it would keep a voice busy.
        shop.Sox(mixed + file + mixing + " reverse silence 1 0.002 -55d fade t 0.01 reverse");
    }
    // Short sounds are matched by their loudest moment, as a quiet tail would pull down the
    // average. With "level 3" and a measured -20 the gain is -17 + 3 + 20 = 6 dB.
    return Encode(shop, file, effectLoudness + level - Loudness(shop, file, Measure::Loudest), plays);
}

}  // namespace bake
