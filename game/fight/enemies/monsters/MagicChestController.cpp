/*
 * Numbers the chests of a run as they come and settles what each one holds. Install takes the next
 * number and weighs the power-ups that the chest falls back on. The rest is decided when it
 * breaks: DropItemWhenDie asks TakeContents, and an empty answer leaves the drop to the base
 * class. The state that chests share, such as whether the reward is out, is in the run's
 * magicChests.
 */
#include "game/fight/enemies/monsters/MagicChestController.h"

#include "engine/base/Format.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/core/LogEvent.h"
#include "game/fight/combat/items/ItemManager.h"
#include "game/fight/combat/items/PowerUpController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/CharactorParameterBonus.h"
#include "game/fight/team/IMountController.h"
#include "game/player/progress/events/EventInGameData.h"
#include "game/player/save/ships/MountDetail.h"

namespace game {

DESCRIBE(MagicChestController) {}

void MagicChestController::OnCreated() {
    MonsterWithCustomPathController::OnCreated();
    // Install replaces listItemCanDrop, so the authored list is kept here. Starting from it each
    // time keeps the bonus from being multiplied in again when a chest is used once more.
    ownItems = listItemCanDrop;
}

void MagicChestController::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    MonsterWithCustomPathController::Install(withHpLevel, withAtkLevel, withIndex);
    GamePlayManager* run = GamePlayManager::Current();
    if (!run) return;
    // The first chest gets 0, which is how chestWithEgg counts too.
    myIndex = run->magicChests.numberOfChests++;
    listItemCanDrop = PowerUps(*run, ownItems);
}

static float WeightInEvent(const WeightDropPowerUpData& event, PowerUpController::TypePowerUp type,
                           float usual) {
    using enum PowerUpController::TypePowerUp;
    constexpr float perShare = 9;  // those that aren't weapons
    if (type == DualGun) return 0;
    if (type == DoubleScore) return event.doubleScore * perShare;
    if (type == TambletSpecialSkill) return event.specialSkill * perShare;
    if (type == TeamLevelUp) return event.levelUp * perShare;
    // This relies on the order of the enumerators: whatever is put between ThunderBall and
    // FlyingLeaf gets the event's weight for attack power-ups. Types not named here keep their
    // usual one.
    return type >= ThunderBall && type <= FlyingLeaf ? event.attackPowerUp : usual;
}

std::vector<ItemTypeDrop> MagicChestController::PowerUps(const GamePlayManager& run,
                                                         std::vector<ItemTypeDrop> usual) {
    // A map's list replaces the given one entirely; it isn't added to it.
    if (auto ofMap = run.Rules().PowerUpsInMagicChests(); !ofMap.empty()) usual = std::move(ofMap);
    const EventInGameData* event = run.plan.event.get();
    for (ItemTypeDrop& drop : usual) {
        const auto* powerUp = drop.item ? drop.item->Find<PowerUpController>() : nullptr;
        if (!powerUp) continue;
        // The event sets a weight outright, so it must come before the ship's bonus, which
        // multiplies. A specialSkill share of 2 gives 18, and a bonus of 50 percent makes that 27.
        if (event && event->weightDropPowerUpInfoOfMagicChest)
            drop.weight =
                WeightInEvent(*event->weightDropPowerUpInfoOfMagicChest, powerUp->typePowerUp, drop.weight);
        if (powerUp->typePowerUp == PowerUpController::TypePowerUp::TambletSpecialSkill && run.shipBonus)
            drop.weight *= 1 + run.shipBonus->percentIncreaseChangeToDropSpecialSkillPowerUp / 100;
    }
    return usual;
}

void MagicChestController::Escape() {
    // One that was shot down or is no longer active must not be counted as having got away.
    if (!IsActive() || state == State::die) return;
    if (GamePlayManager* run = GamePlayManager::Current()) ++run->collectionInfo.numMonsterMagicChestAlived;
    MonsterWithCustomPathController::Escape();
}

// For those who weigh guns: whether chests bring more of the present one, or another.
static void TellOfGun(const GamePlayManager& run, const TemplateRef& item) {
    const auto* powerUp = item ? item->Find<PowerUpController>() : nullptr;
    // Among power-ups, the type Unknown marks those told apart by gunIndex.
    if (!powerUp || powerUp->typePowerUp != PowerUpController::TypePowerUp::Unknown || !run.Ship()) return;
    const auto& present = run.magicChests.gunOfShip;
    LogEvent(powerUp->gunIndex == present.index ? "item_gun_level_up_drop" : "item_gun_switch_drop",
             {{"ship_gun_gunlevel", Format("{0}_{1}_{2}", NameOf(run.Ship()->mountDetail->mountType),
                                           powerUp->gunIndex, present.level)}});
}

// Goes by rank: the scripted item, the egg, the reward, then guns and power-ups. The first that
// applies returns, so a chest with an egg doesn't use up the reward.
TemplateRef MagicChestController::TakeContents() {
    GamePlayManager* run = GamePlayManager::Current();
    if (!run) return {};
    MagicChestContents& contents = run->magicChests;
    // A script may return nothing for a chest, which is then filled like any other.
    if (contents.scriptedItem)
        if (const TemplateRef item = contents.scriptedItem()) return item;
    // An empty chestWithEgg equals no index.
    if (contents.chestWithEgg == myIndex) return contents.eggItem;
    // With rewardNotBefore at 2, the chest with index 3 is the first that can have it.
    // offersReward comes last, so it isn't called for chests that are ruled out anyway.
    if (myIndex > contents.rewardNotBefore && !contents.hasDroppedReward && contents.offersReward &&
        contents.offersReward()) {
        contents.hasDroppedReward = true;
        return contents.additionalRewardChestItem;
    }
    contents.onOrdinaryDrop(Position());
    const auto [gun, level] = contents.gunOfShip;
    const GunItemDrops& guns = contents.gunItems;
    // The other items are weighed by PowerUps first, so map, event and ship's bonus count in this
    // draw as well.
    const TemplateRef item = guns.Draw(
        gun, level, PowerUps(*run, guns.Others(level, GamePlayManager::Plays(GamePlayMode::Endless))));
    TellOfGun(*run, item);
    return item;
}

void MagicChestController::DropItemWhenDie() {
    const TemplateRef item = TakeContents();
    // The base class then drops from the list that Install prepared.
    if (!item) return MonsterWithCustomPathController::DropItemWhenDie();
    const Vec2 beside{Chance().Between(-0.2f, 0.2f), Chance().Between(-0.2f, 0.2f)};
    ItemManager::CreateItem({{item, 1}}, Position(), Position() + beside, hpLevel);
}

}  // namespace game
