#pragma once
// What the player achieved, told to whoever counts it: missions and achievements. Runs tell theirs at
// their end, through RunResults.

#include "engine/base/Event.h"
#include "engine/scene/World.h"
#include "game/catalogue/progress/ValueTypes.h"

namespace game {

class ProgressReports : public Module {
  public:
    explicit ProgressReports(World&) {}
    static ProgressReports& Current() { return World::Current().Get<ProgressReports>(); }

    Event<MissionValueType, int> onMissionValue;  // so much more of it
    Event<MissionValueType, int> onMissionTotal;  // it stands at that now
    Event<AchievementValueType, int> onAchievementValue;
    Event<AchievementValueType, int> onAchievementTotal;  // also when that is less than before
};

}  // namespace game
