#pragma once
// Other players whose ship may fly in the player's place for a while, with its pets. Screens fill and sort
// the list before a run; it is forgotten when the run begins.

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

struct EquipmentItemData;
struct MountDetail;
struct PetDetail;

struct PartnerInfo {
    std::string myName, fbID, playerID;
    std::string avatar;
    std::shared_ptr<MountDetail> mountDetail;
    std::shared_ptr<PetDetail> petOnLeftDetail, petOnRightDetail;       // none: nobody
    std::shared_ptr<EquipmentItemData> weaponData, hatData, jewelData;  // none: nothing worn
    bool canUseInGame = true;
};

class ListPartnerInfo : public Module {
  public:
    explicit ListPartnerInfo(World&) {}
    static ListPartnerInfo& Current() { return World::Current().Get<ListPartnerInfo>(); }

    std::vector<std::shared_ptr<PartnerInfo>> partnersInfo;

    void InitMasterDovra(bool canUseInGame);  // who is always there; once in a list
    void SortListPartnerAgain();              // those who can come first, then the strongest
    void ClearList() { partnersInfo.clear(); }
};

}  // namespace game
