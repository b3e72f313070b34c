#pragma once
// Other players whose ship may fly in the player's place for a while, with its pets. Screens fill and sort
// the list before a run; it is forgotten when the run begins.

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Type.h"
#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

struct EquipmentItemData;
struct EquipmentItemStatData;
struct MountDetail;
struct PetDetail;

struct PartnerInfo {
    static constexpr const char* dovra = "dovra";  // the id and avatar of the one who is always there

    std::string myName, fbID, playerID;
    std::string avatar;
    std::shared_ptr<MountDetail> mountDetail;
    std::shared_ptr<PetDetail> petOnLeftDetail, petOnRightDetail;       // none: nobody
    std::shared_ptr<EquipmentItemData> weaponData, hatData, jewelData;  // none: nothing worn
    bool canUseInGame = true;

    std::vector<EquipmentItemStatData> StatsOfEquipment() const;
};

// What the service tells of another player's team: each of its members as a text of its own, empty for
// nobody.
struct FriendTeam {
    std::string name, fbId, playerId, avatar;
    bool canRequestHelp = false;
    std::string tambletDetail, leftPetDetail, rightPetDetail, weaponDetail, hatDetail, jewelDetail;
    FIELDS(FriendTeam, name, fbId, playerId, avatar, canRequestHelp, tambletDetail, leftPetDetail,
           rightPetDetail, weaponDetail, hatDetail, jewelDetail)

    // Null without a ship that exists here. Whoever and whatever is unknown stays behind; levels beyond the
    // last one are the last one.
    std::shared_ptr<PartnerInfo> ToPartner() const;
};

class ListPartnerInfo : public Module {
  public:
    explicit ListPartnerInfo(World&) {}
    static ListPartnerInfo& Current() { return World::Current().Get<ListPartnerInfo>(); }

    std::vector<std::shared_ptr<PartnerInfo>> partnersInfo;
    bool hasInitFullData = false;

    // In place of those who were there. A board that only came along with a run's start doesn't replace a
    // full one.
    void Init(const std::vector<FriendTeam>& leaderboard, const std::string& myPlayerId, bool isTemporary);
    void InitMasterDovra(bool canUseInGame);  // who is always there; once in a list
    void SortListPartnerAgain();              // those who can come first, then the strongest
    void ClearList();
};

}  // namespace game
