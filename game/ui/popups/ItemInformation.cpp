/*
 * Puts together the text of an item's info box from the catalogue and the player's save.
 * InformationOf takes name and description from the catalogue, then adds a note on expiry for
 * perks, or for other items what YouHave finds. YouHave answers for plain balances itself and goes
 * by the item's type for soul stones and pet shards. An empty string means that there is no amount
 * to tell.
 */
#include "game/ui/popups/ItemInformation.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/items/ItemData.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"

namespace game {

namespace {

std::string Number(int own) { return Format("{0:N0}", own); }
std::string Of(int own, int needed) { return Format("{0}/{1}", own, needed); }

std::string VipPoints(const VipData& vip) {
    // There is no next level at the top, so the points stand alone there; below it they read like
    // "120/300", against what the next level asks for.
    const VipLevelInfo* next = VipInfo::Instance().GetVipInfoForLevel(vip.vipLevel + 1);
    return next ? Of(vip.vipPoint, next->vipPoint) : Number(vip.vipPoint);
}

// For the next star, or to summon the ship.
std::string SoulStones(const MountData& ships, ItemID item) {
    // originalMountSoulStone belongs to no fixed ship: the save says which one it stands for. The
    // other items name their ship themselves.
    const auto ship = ships.GetMountDetail(
        item == ItemID::originalMountSoulStone ? ships.originalMountType : MountTypeFromItemId(item));
    if (!ship) return "";
    // The order matters: a ship that isn't summoned counts towards summoning, one at the highest
    // evolution has no goal left, and those between count towards the next step.
    if (!ship->hasSummoned) return Of(ship->soulStone, ship->NumSoulStonesNeedToSummon());
    if (ship->levelEvolution >= MountData::levelEvolutionMax) return Number(ship->soulStone);
    return Of(ship->soulStone, ship->NumSoulStoneNeedToEvolve());
}

std::string PetShards(const PetData& pets, PetType type) {
    const auto own = std::ranges::find(pets.petShards, type, &PetShard::petType);
    const IPetInfo* pet = DOListPet::GetPetInfo(type);
    // Without an entry in the save the player has 0, shown as "0/30" for a pet that needs 30. A
    // pet that the catalogue doesn't know gives no text.
    return pet ? Of(own == pets.petShards.end() ? 0 : int{own->quantity}, pet->shardRequired) : "";
}

std::string YouHave(ItemID item) {
    const PlayerData& player = Player();
    switch (item) {
        // Both kinds of gold show the one balance.
        case ItemID::gold:
        case ItemID::goldCollected:
            return Number(player.gold);
        case ItemID::diamond:
            return Number(player.diamond);
        case ItemID::stamina:
            return Number(player.staminaInfo.stamina);
        case ItemID::vipPoint:
            return VipPoints(player.vipData);
        case ItemID::GenericShipPart:
            return Number(player.genericShipPart);
        case ItemID::RandomSoultone:
            return "";
        default:
            break;
    }
    const ItemType type = ItemTypeForId(item);
    if (type == ItemType::MountSoulStone) return SoulStones(Ships(), item);
    if (type == ItemType::PetShard) return PetShards(OwnPets(), PetTypeFromItemId(item));
    return "";
}

// How often an egg can still be hatched at once, or how long until that is possible again.
std::string EggHatchNote(const PlayerData& player) {
    if (player.IsNextEggHatchPerkAvailable()) {
        const int most = GameInformation::Instance().maxTimeInstanceOpenChestPerk;
        // Tells what is left, not what was used: with 3 a day and 1 used it reads (2/3).
        return Format("{0} ({1}/{2})", Texts::Of("UI/BattlePassPerkEggHatchAvailable"),
                      most - player.dailyEggHatchUsed, most);
    }
    const TimeSpan left = player.GetNextEggHatchPerkTime();
    // Begun minutes count as whole ones, so 2:14:20 shows as 02:15 and the last 20 seconds as
    // 00:01, not 00:00. The cap keeps 1:59:30 from showing as 01:60; it stays 01:59.
    const int minutes = std::min(left.MinutesPart() + (left.SecondsPart() > 0 ? 1 : 0), 59);
    return Format("{0} {1:00}:{2:00}", Texts::Of("UI/Refresh In:"), left.HoursPart(), minutes);
}

}  // namespace

InfoBox InformationOf(ItemID item) {
    InfoBox box;
    if (const ItemInfo* info = DOListItem::GetItemInfo(item)) {
        box.name = info->MyName();
        box.description = info->Description();
    }
    // Perks leave youHaveValue alone; of them just the egg perk gets a note.
    if (IsItemAPerk(item)) {
        box.nameDescription = Texts::Of("UI/BattlePassPerkExpirePopUp");
        box.alignment = InfoBox::Alignment::Center;
        if (item == ItemID::EggHatchPerk) box.note = EggHatchNote(Player());
    } else {
        box.youHaveValue = YouHave(item);
    }
    return box;
}

PopupManager::Info PopupManager::CreatePopupInfo(const StackableItemData& item) {
    return CreatePopupInfo(InformationOf(item.infoId));
}

}  // namespace game
