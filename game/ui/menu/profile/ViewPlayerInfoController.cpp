/*
 * Fills the popup that introduces one player of a board. Show opens it, and Init draws the name,
 * score, VIP level and league, with the team coming from one of two sources: the save for the
 * player's own row, the numbers in the row for anyone else. Both sources end in the same ShowShip
 * and ShowGear. Values from a row are clamped or looked up before they reach a card, because they
 * may lie outside what this catalogue knows.
 */
#include "game/ui/menu/profile/ViewPlayerInfoController.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroups.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/progress/LeagueInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/player/progress/league/WSLeaderBoardItem.h"
#include "game/player/save/Squads.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/squads/FormationUiLoader.h"
#include "game/ui/cards/squads/StarsHelper.h"
#include "game/ui/cards/squads/TeamCard.h"
#include "game/ui/menu/equipment/EquipmentCell.h"
#include "game/ui/menu/league/PlayerFace.h"
#include "game/ui/widgets/signs/PanelNameTagController.h"

namespace game {

DESCRIBE(ViewPlayerInfoController) {
    AUTHORED(titleText, txtLevel, txtScore, txtShipLevel, txtId, txtVip, leagueName, face, leagueIcon,
             currentSeason, vip, gear, body, squad, starsTamblet, tag, leftPetCard, rightPetCard, weapon, hat,
             jewel);
}

void ViewPlayerInfoController::Show(const WSLeaderBoardItem& player, bool showCurrentLeague) {
    PopupManager::Instance().Open<ViewPlayerInfoController>("ui/menu/profile/player", player,
                                                            showCurrentLeague);
}

void ViewPlayerInfoController::Init(const WSLeaderBoardItem& player, bool showCurrentLeague) {
    const PlayerData& me = Player();
    const bool isMe = player.IsMe();
    titleText->SetText(isMe ? me.name : player.NameShown());
    isMe ? ShowOwnTeam() : ShowTeamOf(player);
    // The row is const, so a copy carries the player's present avatar to the face. Score and level
    // still come from the row.
    WSLeaderBoardItem seen = player;
    if (isMe) seen.avatar = me.avatarUrl;
    face->Show(seen);
    txtLevel->SetText(std::to_string(player.level));
    txtScore->SetText(Format("{0:N0}", player.score));
    const bool isMadeUp = player.name == player.playerId;  // and has no number that anybody could look for
    txtId->SetText(isMadeUp ? "" : "Id: " + player.playerId);

    // The levels count from 0, so 16 of them give 15 as the highest. The max keeps an empty list
    // from giving -1, which would make the clamp below invalid.
    const int highestVip = std::max(static_cast<int>(VipInfo::Instance().levels.size()) - 1, 0);
    const int vipLevel = std::clamp(player.vipLevel, 0, highestVip);  // as others say
    vip->SetActive(vipLevel > 0);
    txtVip->SetText(std::to_string(vipLevel));

    const SeasonV2PrizeItem* league = LeagueInfo::Instance().seasonV2PrizeInfos.Reached(player.score);
    currentSeason->SetActive(showCurrentLeague && league);
    // Without a league the section is already hidden, and there is no icon or name to read.
    if (!league) return;
    leagueIcon->Show(league->icon);
    leagueName->SetText(league->MyName());
}

void ViewPlayerInfoController::ShowShip(const IMountInfo* ship, int level, int stars) {
    tag->Show(ship ? ship->element : Element::unknown);
    txtShipLevel->SetText(Texts::Fill("Boss/Level", level));
    // The row's stars can be any number, and the list gets no more than a ship can have.
    starsTamblet->StartShow(std::clamp(stars, 0, MountData::levelEvolutionMax));
}

// Who wears nothing has a smaller card, not one with a hole.
void ViewPlayerInfoController::ShowGear(const std::array<std::shared_ptr<EquipmentItemData>, 3>& worn) {
    weapon->Show(worn[0]);
    hat->Show(worn[1]);
    jewel->Show(worn[2]);
    // One piece is enough to keep the whole row, with the other cells showing that they are empty.
    if (std::ranges::any_of(worn, [](const auto& piece) { return piece != nullptr; })) return;
    gear->SetActive(false);
    // Takes the gear's height off the card's preferred one. This is subtracted from the present
    // value, so it must run once per opening: a second call with nothing worn would shrink the
    // card again. Changed comes last, after the new size is set.
    body->preferred.y -= gear->Get<Box>().Extra().y;
    body->Changed();
}

// ---- the player's own team, as it is now

static void ShowPet(TeamCard& card, const std::shared_ptr<PetDetail>& pet) {
    // In the player's own team a missing pet hides its card, whereas for others the card stays and
    // shows nobody.
    card.GetObject().SetActive(pet != nullptr);
    if (pet) card.SetData(*pet);
}

void ViewPlayerInfoController::ShowOwnTeam() {
    const SquadMembers team = GetSquad(0);
    squad->Load(team);
    ShowPet(*leftPetCard, team.leftPet);
    ShowPet(*rightPetCard, team.rightPet);
    // Without a ship the tag gets an unknown element, the level reads 1 and there are no stars.
    const MountDetail* ship = team.mountDetail.get();
    ShowShip(ship ? ship->Info() : nullptr, ship ? ship->level : 1, ship ? ship->levelEvolution : 0);
    const InventoryData& owned = Inventory();
    // Gear belongs to the ship, so no ship means three empty pieces, and the card shrinks.
    if (!ship) return ShowGear({});
    ShowGear({owned.GetEquipmentData(ship->weaponId), owned.GetEquipmentData(ship->clothesId),
              owned.GetEquipmentData(ship->jewelryId)});
}

// ---- others, as the board knows them

static void ShowPet(TeamCard& card, int type, int stars, int level) {
    card.GetObject().SetActive(true);
    // A pet made up for this card alone, since a row carries just numbers. It belongs to nobody
    // and ends with the call.
    PetDetail pet;
    pet.petType = static_cast<PetType>(type);
    pet.levelEvolution = std::clamp(stars, 1, PetData::levelEvolutionMax);
    pet.level = level;
    // Zero or less means no pet, and a kind that the catalogue can't describe is treated the same
    // way, so SetData gets only pets with an info.
    type > 0 && pet.Info() ? card.SetData(pet) : card.ShowNobody();
}

static std::shared_ptr<EquipmentItemData> Piece(int type, int rarity, int level) {
    // Only a negative type means nothing worn; 0 goes on to the lookup below as an ordinary id.
    if (type < 0) return nullptr;
    auto piece = std::make_shared<EquipmentItemData>();
    piece->infoId = static_cast<ItemID>(type);
    // Clamped as a number before the cast, so the enum can't hold a rarity beyond Legendary.
    piece->rarity = static_cast<Rarity>(std::clamp(rarity, 0, static_cast<int>(Rarity::Legendary)));
    piece->level = std::clamp(level, 0, EquipmentItemData::levelMax);
    piece->isNew = false;
    // An id without an info becomes null, just like an empty slot, so ShowGear doesn't count it as
    // worn. Three such pieces make the card smaller.
    return DOListItem::GetItemInfo(piece->infoId) ? piece : nullptr;
}

void ViewPlayerInfoController::ShowTeamOf(const WSLeaderBoardItem& player) {
    squad->Load(player);
    ShowPet(*leftPetCard, player.leftPetType, player.leftPetLevelEvolution, player.leftPetLevel);
    ShowPet(*rightPetCard, player.rightPetType, player.rightPetLevelEvolution, player.rightPetLevel);
    // ShowShip takes a null info, so a ship type that isn't found still shows its level and stars.
    ShowShip(DOListShip::GetMountInfo(static_cast<MountType>(player.tambletType)), player.tambletLevel,
             player.tambletLevelEvolution);
    ShowGear({Piece(player.weaponType, player.weaponRarity, player.weaponLevel),
              Piece(player.hatType, player.hatRarity, player.hatLevel),
              Piece(player.jewelType, player.jewelRarity, player.jewelLevel)});
}

}  // namespace game
