#pragma once
// The player's save on the disk: the last one, and the one before it. Whenever the program or the device
// stops, one of them is whole. A file that can't be read is put aside, where support can still look at it.
// Safe on any thread.

#include <cstdint>
#include <functional>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>

#include "game/Game.h"

namespace game {

class SaveFile {
  public:
    enum class Found { Nothing, Save, OnlyDamaged };
    // Gives the texts of what is there, the best first, until one is taken without an exception. One of which
    // something was lost, which `take` tells by false, is put aside by the next save. Saves of the game's
    // first version are read as well.
    Found Read(const std::function<bool(const std::string& json)>& take);

    // False, with a line in the log, when the disk refused: then the last save is still there. Saves carry
    // growing numbers; one that comes after a later one is dropped.
    bool Write(std::string_view json, uint64_t number);

  private:
    std::mutex writing;
    uint64_t newest = 0;
    std::optional<bool> isCurrentSound;  // none: not looked at yet
    bool isBackupSound = true;
};

// A file that can't be read makes room for a new one, and is kept beside it.
void PutAside(const std::string& name);

// The first version's saves were made unreadable to the eye, as copies for developers still are. Doing it
// twice gives the text back.
std::string Scramble(std::string_view text);

}  // namespace game
