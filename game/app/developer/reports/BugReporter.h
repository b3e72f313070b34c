#pragma once
// What has gone wrong since the game began, for who has only a phone in their hands: the console's page
// "Log". A line of it can be sent to the cloud, with the records that most faults have to do with.

#include <deque>
#include <mutex>
#include <string>

#include "engine/base/LogListener.h"
#include "engine/base/Request.h"
#include "engine/scene/World.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/progress/missions/SeasonPassData.h"

namespace game {

enum class BugType { None, BattlePass, Battle, Advertising };
ENUM_NAMES(BugType, None, BattlePass, Battle, Advertising)

struct BugDetail {
    std::string title, userID, stackTrace;
    SeasonPassData seasonPassData;
    MissionData missionData;
    FIELDS(BugDetail, title, userID, stackTrace, seasonPassData, missionData)
};

class BugReporter : public Module {
  public:
    explicit BugReporter(World&);
    static BugReporter& Instance() { return World::Current().Get<BugReporter>(); }

    static void PostBug(std::string_view exception, BugType type, int bugID);  // into the log

    // True once it lies there; false for a guest, and where there is no cloud.
    static Request<bool> UploadToFirebaseStorage(const BugDetail& report, BugType type, int bugID);
    static BugDetail Describe(std::string title, std::string stackTrace);

    struct Line {
        LogLevel level;
        std::string text;
        int times = 1;  // in a row
    };
    std::deque<Line> Lines() const;  // the last ones, the latest last

    void Draw();

  private:
    void Hear(LogLevel level, std::string_view message);

    mutable std::mutex lock;
    std::deque<Line> lines;
    const Referable life;  // waits for answers
    std::string filter, told;
    bool onlyErrors = false;
    const LogListener listener;  // the last to be made, and the first to go
};

// Puts a report there by the player's own right. False for a guest, and where there is no cloud.
Request<bool> UploadReport(std::string path, std::string json, std::string_view whenFinished);

}  // namespace game
