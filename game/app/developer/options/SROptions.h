#pragma once
// The numbers that some cheats ask for, and the tables of all that can be done from the console's page of
// options; see game/app/developer/Cheats.h.

#include <span>
#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "engine/scene/World.h"
#include "game/app/developer/Cheats.h"
#include "game/core/ItemID.h"

namespace game {

struct SROptions : Module {
    explicit SROptions(World&) {}
    static SROptions& Current() { return World::Current().Get<SROptions>(); }

    int numAdd = 0;
    ItemID cheatItemId = ItemID::gold;
    int targetLevel = 1, targetChapter = 10;
    int cheatDay = 1;
    int notiTime = 0;  // seconds
    int bossSkill = 0;
    // Of the device; see Preference. Nobody else reads them yet.
    bool forceShowBanner = false;
    std::string versionCheckForceShowBanner;

    Event<std::string_view> onPropertyChanged;  // by its name, after it was written
};

std::span<const CheatPage> SaveOptions();    // what the player has
std::span<const CheatPage> MenuOptions();    // what greets and tells the player
std::span<const CheatPage> DeviceOptions();  // ads, notifications, time
std::span<const CheatPage> RunOptions();     // the fight

// Makes a row of a table for one of the numbers above.
#define OPTION_VALUE(Name, does, member, sort)               \
    {Name,                                                   \
     does,                                                   \
     &TypeOf<decltype(SROptions::member)>,                   \
     []() -> void* { return &SROptions::Current().member; }, \
     [] { SROptions::Current().onPropertyChanged(Name); },   \
     sort}

void SaveAndFlush();  // the save, and what the device remembers

}  // namespace game
