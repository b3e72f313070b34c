/*
 * Keeps one record as gzipped JSON in a file under "urst/" and reads it back at start. Loading
 * tries today's file first, then the two scrambled ones of the first version, and falls back to
 * default values that are saved at once. Saving compares the record's text with lastText and hands
 * the writing to the background, so both paths share that one string.
 */
#include "game/player/save/side/BaseUserStorage.h"

#include <memory>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/files/Background.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Gzip.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/SaveFile.h"

namespace game {

static std::string PathOf(std::string_view file, const char* ending = ".dat") {
    return "urst/" + std::string(file) + ending;
}

BaseUserStorage::BaseUserStorage(const char* ofFirstVersion, const char* ofToday, Owner of)
    : fileName(ofFirstVersion), fileName3(ofToday), owner(of) {
    Background::Current();  // outlives this one then, and with it what is still being written
}

void BaseUserStorage::Load() {
    const struct {
        std::string path;
        bool isScrambled;
    } candidates[] = {{PathOf(fileName3), false}, {PathOf(fileName), true}, {PathOf(fileName, ".tmp"), true}};
    for (const auto& [path, isScrambled] : candidates) {
        if (!DataFolder::Exists(path)) continue;
        try {
            constexpr size_t longest = 1 << 20;
            const auto bytes = DataFolder::Read(path, longest);
            // Both ways of decoding give no text for damaged bytes, and the throw then leads to
            // the next candidate, just as a record that OnLoadDataJson refuses does.
            auto text = !bytes ? std::nullopt : isScrambled ? Scramble(*bytes) : Gunzip(*bytes, longest);
            if (!text) throw std::runtime_error("it is damaged");
            OnLoadDataJson(*text);
            // After an old file lastText stays empty, so the next Save writes the record into
            // today's file even when nothing has changed.
            if (!isScrambled) lastText = std::move(*text);
            return;
        } catch (const std::exception& error) {
            LogError(path + " can't be read: " + error.what());
            if (!isScrambled) PutAside(path);
        }
    }
    ResetToDefaultValue();
    Save();
}

void BaseUserStorage::Save() {
    std::string text = ToText();
    if (text == lastText) return;
    // Set before the writing is done, so that a second Save of the same record meanwhile starts no
    // second job.
    lastText = text;
    if (owner == Owner::Player) DataManager::MarkChanged();
    const auto isWritten = std::make_shared<bool>(false);
    Background::Current().Run([isWritten, path = PathOf(fileName3),
                               text = std::move(text)] { *isWritten = DataFolder::Write(path, Gzip(text)); },
                              [this, isWritten] {
                                  if (*isWritten) return;
                                  lastText.clear();  // the next save tries again
                                  DataManager::OnSaveFailed()();
                              });
}

}  // namespace game
