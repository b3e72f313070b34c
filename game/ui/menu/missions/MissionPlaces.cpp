/*
 * Maps what a mission or an achievement asks for to the name of the place where it can be done.
 * MissionBoard stores that name as leadsTo. Both functions are plain switches that share one rule
 * for values they don't list: a named one leads to League, a nameless one to Home.
 */
#include "game/ui/menu/missions/MissionPlaces.h"

namespace game {

// Tables and saves may hold one that there isn't.
template <class Type>
static bool IsNamed(Type type) {
    // Any number can be cast to an enum, so only the table of names tells whether the value really
    // exists.
    return NamesOf(type).NameOf(static_cast<int64_t>(type)) != nullptr;
}

// Never returns null, and the names are literals, so the pointers can be kept for as long as the
// game runs.
const char* GetPlaceFromMissionType(MissionValueType type) {
    using enum MissionValueType;
    switch (type) {
        case FeedTambletTillUpLevel:
        case EvolveTamblet:
        case SummonOrEvolveTamblet:
        case LevelUpTamblet:
            return "Ships";
        case UpgrageSkillTamblet:
            return "ShipSkills";
        case UpgradeEquipmentSuccess:
        case UpgradeEquipment:
            return "Equipment";
        case FeedPet:
        case EvolvePet:
        case UpgradeSkillPet:
        case EquipPet:
        case LevelUpPet:
            return "Pets";
        case BuySoulstone:
        case BuyInDailyShop:
            return "DailyShop";
        case BuyPet:
        case BuyInGachaShop:
        case OpenFreeGacha:
            return "EggShop";
        case BuyEquipment:
            return "EquipmentEggs";
        case InviteFriend:
        case SendEnergy:
            return "Friends";
        case StartTreasureHunt:
        case FinishTreasureHunt:
            return "TreasureHunt";
        case RollLuckyWheel:
            return "LuckyWheel";
        case WatchAd:
            return "CashShop";
        case DestroyEnemyBullets:
        case PassStage:
        case CollectStars:
        case UseConsumableItem:
            return "Story";
        case BackupData:
        case BindAccount:
            return "Settings";
        // These lead to Home by choice; without their cases they would fall to the default and
        // lead to League.
        case OpenEgg:
        case HatchEgg:
        case OpenVideoGiftBox:
        case OpenBattleGiftBox:
        case CollectGoldPerSession:
        case KillKitoro:
        case KillKitoroPrerequisite:
        case KillBossWithoutTakingDamage:
        case KillBossPerSession:
        case KillMagicalChestInLeague:
            return "Home";
        default:  // all others are done in endless runs
            // A new enumerator without a case goes to League without any warning, so one that is
            // done elsewhere needs its own. A number from a save that has no name goes to Home.
            return IsNamed(type) ? "League" : "Home";
    }
}

// Some enumerators, such as HatchEgg and RollLuckyWheel, exist in both enums. Each function
// therefore has its own using enum; side by side in one scope the names would clash.
const char* GetPlaceFromAchievementType(AchievementValueType type) {
    using enum AchievementValueType;
    switch (type) {
        case Tamblet50Level:
        case Tamblet5Stars:
            return "Ships";
        case TambletMaxSkill:
            return "ShipSkills";
        case UpEquipmentTo12:
            return "Equipment";
        case Pet5Stars:
        case PetMaxSkill:
        case SellPet5Stars:
        case ExpandPetInventory:
            return "Pets";
        case FriendsNumber:
            return "Friends";
        case RollLuckyWheel:
            return "LuckyWheel";
        case IAP:
            return "CashShop";
        case ClearToT:
        case Top10TourTheSky:
        case Top10FireFlies:
            return "Tower";
        case ClearMapStory:
            return "Story";
        case KinNaDex:
            return "Kinnadex";
        // Answers Home like the eggs, though MissionBoard::Of doesn't ask for this one and sets
        // null instead.
        case LoginContinuous:
        case Hatch24HoursEgg:
        case Hatch12HoursEgg:
        case HatchEgg:
            return "Home";
        default:
            // The same rule as for missions: listed cases first, then League for whatever else has
            // a name.
            return IsNamed(type) ? "League" : "Home";
    }
}

}  // namespace game
