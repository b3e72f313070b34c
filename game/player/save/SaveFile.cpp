/*
 * Reads the save from the first candidate that the caller accepts, and writes a new one through a
 * temporary file and renames. One lock covers both, as they share what is known about the
 * soundness of the current file and the backup. Reading records it, and writing decides by it
 * whether a file may be replaced or is put aside first. The first version's files are only read,
 * and go through Scramble instead of being unzipped.
 */
#include "game/player/save/SaveFile.h"

#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Gzip.h"
#include "platform/Device.h"

namespace game {

namespace {

constexpr const char *current = "PlayerInfo3.dat", *backup = "PlayerInfo3.bak", *next = "PlayerInfo3.tmp";

struct Candidate {
    const char* name;
    bool isOfFirstVersion;  // and only read
};
constexpr Candidate candidates[] = {
    {current, false},  {backup, false},           {"PlayerInfo1.dat", true},
    {"plr.bak", true}, {"PlayerInfo1.tmp", true},
};

// The first version kept its files where nobody but the game may look.
std::filesystem::path PathOf(const Candidate& candidate) {
    const std::string folder = candidate.isOfFirstVersion ? platform::PrivateFolder() : "";
    return std::filesystem::path(folder.empty() ? DataFolder::Path() : folder) / candidate.name;
}

// None when the file can't be read or unpacked; Read then goes on to the next candidate.
std::optional<std::string> ReadText(const Candidate& candidate) {
    if (!candidate.isOfFirstVersion) {
        const auto bytes = DataFolder::Read(candidate.name);
        return bytes ? Gunzip(*bytes) : std::nullopt;
    }
    std::ifstream file(PathOf(candidate), std::ios::binary);
    if (!file) return std::nullopt;
    return Scramble(std::string(std::istreambuf_iterator<char>(file), {}));
}

}  // namespace

SaveFile::Found SaveFile::Read(const std::function<bool(const std::string&)>& take) {
    std::lock_guard one(writing);
    Found found = Found::Nothing;
    for (const Candidate& candidate : candidates) {
        if (std::error_code none; !std::filesystem::exists(PathOf(candidate), none)) continue;
        std::string mistake = "it is damaged";
        if (const auto text = ReadText(candidate)) try {
                const bool isWhole = take(*text);
                if (candidate.name == current) isCurrentSound = isWhole;
                if (candidate.name == backup) isBackupSound = isWhole;
                LogInfo(std::string("the save is ") + candidate.name + ", " +
                        std::to_string(text->size() / 1024) + " KB of text");
                return Found::Save;
            } catch (const std::exception& error) {
                mistake = error.what();
            }
        LogError(std::string("the save ") + candidate.name + " can't be read: " + mistake);
        if (candidate.name == current) isCurrentSound = false;
        if (candidate.name == backup) isBackupSound = false;
        // Only noted, since a later candidate may still be taken; it is returned when none was.
        found = Found::OnlyDamaged;
    }
    return found;
}

bool SaveFile::Write(std::string_view json, uint64_t number) {
    std::lock_guard one(writing);
    // A later save is on the disk already, so dropping this one counts as success.
    if (number < newest) return true;
    constexpr int quick = 1;  // who puts the game aside waits for it
    if (!DataFolder::Write(next, Gzip(json, quick))) return false;
    // Has to come before the current save is renamed, which takes over the backup's name.
    if (!isBackupSound) PutAside(backup);
    // Only a readable current file may become the backup, or a damaged one would replace the last
    // good save. If its state isn't known yet, it counts as sound when it can be unpacked.
    if (isCurrentSound.value_or(ReadText(candidates[0]).has_value()))
        DataFolder::Rename(current, backup);
    else
        PutAside(current);
    // Stopped here, the game starts from the backup, which is the last save.
    if (!DataFolder::Rename(next, current)) {
        LogError(std::string("can't rename ") + next + " to " + current + " in " + DataFolder::Path());
        return false;
    }
    isCurrentSound = true;
    isBackupSound = true;
    newest = number;
    return true;
}

void PutAside(const std::string& name) {
    if (!DataFolder::Exists(name)) return;
    constexpr int most = 9;  // after that many, the last one gives way
    for (int i = 1; i <= most; ++i) {
        const std::string aside = name + ".damaged" + std::to_string(i);
        // With .damaged1 and .damaged2 taken, the file becomes .damaged3; at 9 it no longer
        // matters whether the name is free.
        if (i < most && DataFolder::Exists(aside)) continue;
        DataFolder::Rename(name, aside);
        LogWarning(name + " could not be read and is kept as " + aside);
        return;
    }
}

std::string Scramble(std::string_view text) {
    constexpr std::string_view key = "vantaril-first";
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    std::u16string units = ToUtf16(text);
    // The key is plain ASCII, so only the low seven bits of a unit change: surrogates stay
    // surrogates, and a second pass restores the text.
    for (size_t i = 0; i < units.size(); ++i) units[i] ^= static_cast<uint8_t>(key[i % key.size()]);
    std::u32string codePoints;
    for (size_t i = 0; i < units.size(); ++i) {
        const bool isPair =
            (units[i] & 0xFC00) == 0xD800 && i + 1 < units.size() && (units[i + 1] & 0xFC00) == 0xDC00;
        // A pair becomes one code point: D83D DE00 gives 0x10000 + 0xF400 + 0x200 = 0x1F600.
        codePoints +=
            isPair ? static_cast<char32_t>(0x10000 + ((units[i] & 0x3FF) << 10) + (units[i + 1] & 0x3FF))
                   : static_cast<char32_t>(units[i]);
        i += isPair;
    }
    return ToUtf8(codePoints);
}

}  // namespace game
