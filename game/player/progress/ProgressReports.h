#pragma once
// What the player achieved, wherever that is: whoever sees it reports it here, once, and missions and
// achievements count it. Runs report their whole record at their end.
//
//     ProgressReports::Current().onMissionValue(MissionValueType::HatchEgg, 1);

#include "engine/base/Event.h"
#include "engine/scene/World.h"
#include "game/catalogue/progress/ValueTypes.h"

namespace game {

class ProgressReports : public Module {
  public:
    explicit ProgressReports(World&);
    static ProgressReports& Current() { return World::Current().Get<ProgressReports>(); }

    Event<MissionValueType, int> onMissionValue;  // so much more of it
    Event<MissionValueType, int> onMissionTotal;  // it stands at that now
    Event<AchievementValueType, int> onAchievementValue;
    Event<AchievementValueType, int> onAchievementTotal;  // also when that is less than before
};

}  // namespace game
