#pragma once
// The phone itself. On a desktop its identity is made up once and kept with the game's data.

#include <string>

namespace platform {

// The same for as long as the game stays installed; never shown or logged.
std::string DeviceId();

std::string DeviceLanguage();  // such as "vi" or "pt-BR"; empty when it does not tell
std::string PrivateFolder();   // of files that no other program sees; empty where all are in one folder
// For those who make the game, when a player tells them of trouble.
std::string DeviceModel();
std::string Processor();        // "x86_64 8x2400": its kind, cores and megahertz
std::string OperatingSystem();  // with its version

int SystemMemory();                      // megabytes that it has
int MemoryInUse();                       // and that the game holds; 0 where nobody can tell
bool IsOnline();                         // as far as the device can tell
void KeepScreenOn(bool always);          // or dark when nobody touches it, as the device is set
void CopyText(const std::string& text);  // to wherever the player pastes it
void PutAside();  // leaves the game as the home key does; where there is none, the game ends

}  // namespace platform
