/*
 * Gives a test a fresh default profile in a folder under the temporary directory, with the clock
 * set to a fixed time, so that results don't hang on the real date.
 */
#pragma once
// What a new player has, at noon of a day in June.

#include <gtest/gtest.h>

#include "engine/files/DataFolder.h"
#include "engine/scene/World.h"
#include "game/catalogue/progress/LevelUpInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"

namespace game {

class ProfileTest : public testing::Test {
  protected:
    ProfileTest() {
        DataFolder::Use(testing::TempDir() + "profile");
        Clock::Set(DateTime(2026, 6, 15, 16));
        DataManager::ResetToDefault();
        DataManager::SetContinuousSave(false);
    }
    ~ProfileTest() override { Clock::Release(); }

    // A member, so it exists before the constructor's body makes the profile and outlives the
    // destructor's body.
    World world;
    DataManager& Save() { return DataManager::Instance(); }
    PlayerData& Player() { return *Save().playerData; }
    const LevelUpInfo& Levels() { return LevelUpInfo::Instance(); }
};

}  // namespace game
