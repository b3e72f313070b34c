// Whom it kills drops more than others do.

#include "game/fight/combat/items/ItemManager.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"
#include "game/player/save/pets/PetDetail.h"

namespace game {

// Each kill gets one draw. If it succeeds, the items appear first and are then counted for the
// run, provided that the shooter is the one pet that has such a count.
class BulletCreateItemController : public BulletController {
    COMPONENT(BulletCreateItemController, BulletController)
  public:
    void OnEnemyKilled(IBulletInfo&, IEnemyController& killed) override {
        // A rate of 0 needs its own check, because a share of exactly 0 isn't above it and would
        // pass.
        if (killed.IsBoss() || itemDropRate <= 0 || Chance().Share() > itemDropRate) return;
        const Range& number = numItemCanDrop;
        // A lower end of 0 switches the drop off altogether: a range of 0 to 3 gives nothing, not
        // sometimes nothing.
        if (listItemCanDrop.empty() || number.min <= 0 || number.min > number.max) return;
        const int count = DrawWhole(number);
        // They appear where the bullet is, not at the centre of the killed enemy, but use the
        // hpLevel of that enemy.
        ItemManager::CreateItems(listItemCanDrop, count, Position(), killed.hpLevel);
        CountForPet(count);
    }

  private:
    void CountForPet(int count) const {
        constexpr auto starDuck = static_cast<PetType>(static_cast<int>(PetType::Pet_00) + 31);
        if (!bulletInfo.whoShot) return LogError("BUG: who shot is null");
        const auto* pet = dynamic_cast<const IPetController*>(bulletInfo.whoShot.Get());
        // A pet whose host is a partner doesn't count; one without a host does.
        const bool isItsOwn = pet && pet->petDetail && pet->petDetail->petType == starDuck &&
                              !(pet->host && pet->host->isPartner);
        if (GamePlayManager* run = GamePlayManager::Current(); run && isItsOwn)
            run->collectionInfo.starDuckGoldCount += count;
    }

    float itemDropRate = 0;  // 0 to 1
    std::vector<ItemTypeDrop> listItemCanDrop;
    Range numItemCanDrop;
};
DESCRIBE(BulletCreateItemController) { AUTHORED(itemDropRate, listItemCanDrop, numItemCanDrop); }

}  // namespace game
