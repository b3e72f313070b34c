/*
 * Pays out the daily promises in the save's list of jobs. ResetOnNewDay works out how many days
 * each job still owes up to a date, and runs Excute once for each of them, which sends the rewards
 * by mail.
 */
#include "game/player/day/CronJobsController.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/core/Names.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Wallet.h"

namespace game {

void CronJobsController::ResetOnNewDay(DateTime newDate) {
    DataManager& save = DataManager::Instance();
    for (CronJobData& job : save.listCronJobs) {
        if (job.excuteType != CronJobData::ExcuteType::ResetOnNewDay) continue;
        // A clock that was set back and forth brings no day twice, and none from before the purchase.
        const DateTime paidUntil =
            job.nextTask != DateTime() ? job.nextTask : std::max(save.lastLogedInDate, job.startDate.Date());
        if (newDate <= paidUntil) continue;
        // Moves on before anything is sent, and for an inactive job too, whose days are therefore
        // not made up later. Paid until the 3rd, with newDate the 10th and a card that ends on the
        // 7th, a job gets 4 days and is next paid from the 10th.
        job.nextTask = newDate;
        // Who was away while a card ran out still gets its days, and none beyond them.
        const int days = std::max((std::min(newDate, job.expiredDate.Date()) - paidUntil).DaysPart(), 0);
        LogInfo(Format("[Cron] ResetOnNewDay!!! > total day cron task: {0}", days));
        for (int day = 0; day < days; ++day) Excute(job);
    }
}

void CronJobsController::Excute(const CronJobData& job) {
    if (!job.isActive) return;
    constexpr int thirtyDays = 30 * 24 * 60 * 60;
    const auto card = DOPremiumCardInfo::GetCardInfo(job.extentData);
    // extentData may name a premium card, name something else, which makes it a pack, or be empty.
    // An empty one is mailed under the game's name as a premium card reward.
    const bool isOfPack = !card && !job.extentData.empty();
    for (const WSItemNum& reward : job.listRewards)
        if (isOfPack)
            SendReward({reward.itemId, reward.quantity}, MailDetail::MailType::SpecialPack);
        else
            MailBox().CreateAndAddNewMail(
                card ? "localize:" + card->localizedName.text : std::string(appName),
                job.extentData == PremiumCard::super ? MailDetail::MailType::SuperPremiumCardRewards
                                                     : MailDetail::MailType::PremiumCardRewards,
                {reward.itemId, reward.quantity}, thirtyDays);
}

}  // namespace game
