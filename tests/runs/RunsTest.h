#pragma once
// For tests that fly: a folder for the player's data that begins empty, and a log in which nothing may go
// wrong.

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/base/Log.h"
#include "game/Game.h"

namespace game {

class RunsTest : public testing::Test {
  protected:
    const std::string data = testing::TempDir() + "runs";
    LogCapture log;

    void SetUp() override { std::filesystem::remove_all(data); }
    void TearDown() override {
        std::filesystem::remove_all(data);
        for (const LogCapture::Line& line : log.lines)
            if (line.level != LogLevel::Info) ADD_FAILURE() << line.message;
    }
};

}  // namespace game
