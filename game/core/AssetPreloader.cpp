/*
 * Requests all the listed sounds in one go, then loads the templates one by one in later frames.
 */
#include "game/core/AssetPreloader.h"

#include "engine/base/Log.h"
#include "game/core/AudioManager.h"

namespace game {

DESCRIBE(AssetPreloader) { AUTHORED(templates, sounds); }

Routine AssetPreloader::ReadAhead() {
    for (const std::string& sound : sounds) AudioManager::PreloadSound(sound);  // in the background
    for (const TemplateRef& what : templates) {
        co_await NextFrame();
        // An empty reference is skipped, though it has used up its frame.
        if (what) Guarded("reading " + what->path + " ahead", [&] { what->Original(); });
    }
}

}  // namespace game
