#pragma once
// What only one of the two families of phones has: a number on the game's icon, and a shop that asks for a
// rating by itself. Everywhere else nothing happens, and the game asks with a popup of its own.

namespace platform {

struct BundleVersionBindings {
    static void GetVersionInfo() {}
    static void SetBadgeCount(int) {}
    static int GetIOSVersion() { return 0; }
    static bool isIOS103AndLater() { return false; }  // the shop can ask
    static void DisplayStoreReview() {}
};

}  // namespace platform
