/*
 * Keeps each secret in a file of its own under "protected/" in the data folder, named by its key.
 */
#include "platform/ProtectedStorage.h"

#include "engine/files/DataFolder.h"

namespace platform {

using engine::DataFolder;

static std::string FileOf(std::string_view key) { return "protected/" + std::string(key); }

std::string ProtectedStorage::Text(std::string_view key) {
    return DataFolder::Read(FileOf(key)).value_or("");
}

bool ProtectedStorage::Set(std::string_view key, std::string_view text) {
    if (!text.empty()) return DataFolder::Write(FileOf(key), text);
    // Forgetting what isn't there counts as done.
    return !DataFolder::Exists(FileOf(key)) || DataFolder::Remove(FileOf(key));
}

}  // namespace platform
