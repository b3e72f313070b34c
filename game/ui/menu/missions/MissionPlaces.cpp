#include "game/ui/menu/missions/MissionPlaces.h"

namespace game {

// Tables and saves may hold one that there isn't.
template <class Type>
static bool IsNamed(Type type) {
    return NamesOf(type).NameOf(static_cast<int64_t>(type)) != nullptr;
}

ScreenID GetScreenIdFromMissionType(MissionValueType type) {
    using enum MissionValueType;
    switch (type) {
        case FeedTambletTillUpLevel:
        case EvolveTamblet:
        case SummonOrEvolveTamblet:
        case LevelUpTamblet:
            return ScreenID::TambletDetail;
        case UpgrageSkillTamblet:
            return ScreenID::TambletDetailSkill;
        case UpgradeEquipmentSuccess:
        case UpgradeEquipment:
            return ScreenID::TambletDetailEquipment;
        case FeedPet:
        case EvolvePet:
        case UpgradeSkillPet:
        case EquipPet:
        case LevelUpPet:
            return ScreenID::PetList;
        case BuySoulstone:
        case BuyInDailyShop:
            return ScreenID::ShopSoulstone;
        case BuyPet:
        case BuyInGachaShop:
        case OpenFreeGacha:
            return ScreenID::ShopPet;
        case BuyEquipment:
            return ScreenID::ShopEquipment;
        case InviteFriend:
        case SendEnergy:
            return ScreenID::LeaderboardFriend;
        case StartTreasureHunt:
        case FinishTreasureHunt:
            return ScreenID::TreasureHunt;
        case RollLuckyWheel:
            return ScreenID::LuckyWheel;
        case WatchAd:
            return ScreenID::CashShop;
        case DestroyEnemyBullets:
        case PassStage:
        case CollectStars:
        case UseConsumableItem:
            return ScreenID::StoryMode;
        case BackupData:
        case BindAccount:
            return ScreenID::Settings;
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
            return ScreenID::Home;
        default:  // all others are done in endless runs
            return IsNamed(type) ? ScreenID::LeaderboardLeague : ScreenID::Home;
    }
}

ScreenID GetScreenIdFromAchievementType(AchievementValueType type) {
    using enum AchievementValueType;
    switch (type) {
        case Tamblet50Level:
        case Tamblet5Stars:
            return ScreenID::TambletDetail;
        case TambletMaxSkill:
            return ScreenID::TambletDetailSkill;
        case UpEquipmentTo12:
            return ScreenID::TambletDetailEquipment;
        case Pet5Stars:
        case PetMaxSkill:
        case SellPet5Stars:
        case ExpandPetInventory:
            return ScreenID::PetList;
        case FriendsNumber:
            return ScreenID::LeaderboardFriend;
        case RollLuckyWheel:
            return ScreenID::LuckyWheel;
        case IAP:
            return ScreenID::CashShop;
        case ClearToT:
        case Top10TourTheSky:
        case Top10FireFlies:
            return ScreenID::Dungeon;
        case ClearMapStory:
            return ScreenID::StoryMode;
        case KinNaDex:
            return ScreenID::Kinnadex;
        case LoginContinuous:
        case Hatch24HoursEgg:
        case Hatch12HoursEgg:
        case HatchEgg:
            return ScreenID::Home;
        default:
            return IsNamed(type) ? ScreenID::LeaderboardLeague : ScreenID::Home;
    }
}

}  // namespace game
