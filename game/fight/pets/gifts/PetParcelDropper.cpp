// A pet without a gun: after every few monsters that have fallen it lays down a present above itself.

#include "engine/scene/Pool.h"
#include "game/catalogue/waves/ItemTypeDrop.h"
#include "game/core/Names.h"
#include "game/fight/combat/items/ItemGoldController.h"
#include "game/fight/pets/PetKillCounter.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/waves/WaveManager.h"

namespace game {

class PetParcelDropper : public PetKillCounter {
    COMPONENT(PetParcelDropper, PetKillCounter)
  public:
    bool TeachesItsShip() const override { return true; }

  protected:
    void SetCountEnemiesDie() override {
        if (currentEnemiesKilled < totalEnemiesToKill || IsBossWave()) {
            ++currentEnemiesKilled;
            return;
        }
        currentEnemiesKilled = 0;
        if (const ItemTypeDrop* drawn = PickByWeight(listItem); drawn && drawn->item) Drop(drawn->item);
    }

  private:
    static bool IsBossWave() {
        const WaveManager* waves = GamePlayManager::Current()->waveManager.Get();
        return waves && waves->indexWave == waves->indexWaveToFightBoss;
    }

    void Drop(TemplateRef prefab) {
        animator->Play("anticipate");
        auto& item = Pool::Named(PoolName::item).Take(prefab, Position()).Get<ItemController>();
        if (auto* gold = dynamic_cast<ItemGoldController*>(&item)) gold->isFromPet30 = true;
        item.Install(Position() + Vec2(0, velocity.Draw(Chance())));
    }

    std::vector<ItemTypeDrop> listItem;
    Range velocity{2, 4};        // how far up its presents fly
    int totalEnemiesToKill = 1;  // and with the next one something drops
    int currentEnemiesKilled = 0;
};
DESCRIBE(PetParcelDropper) { AUTHORED(listItem, velocity, totalEnemiesToKill); }

}  // namespace game
