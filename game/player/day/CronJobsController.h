#pragma once
// What the player was promised for every day, such as the diamonds of a premium card: it comes by mail. The
// jobs are those of the save, listCronJobs.

#include "engine/base/Date.h"
#include "game/Game.h"

namespace game {

struct CronJobData;

namespace CronJobsController {

// For each midnight since the last day that began, and for each only once.
void ResetOnNewDay(DateTime newDate);
void Excute(const CronJobData& job);  // for one day

}  // namespace CronJobsController

}  // namespace game
