#pragma once
// The ships of the squad are lives: when one is lost, the next comes in. After the last, a partner may fly
// for a while, the player may be offered to go on, or the run ends. Each of these stories is told here.

#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "game/core/Table.h"
#include "game/fight/team/PartnerInfo.h"
#include "game/shell/dialogues/DialogueList.h"

namespace game {

class GamePlayManager;
class IMountController;
class PlayerManager;

class SquadController : public Component {
    COMPONENT(SquadController, Component)
  public:
    std::vector<Ref<IMountController>> listMountInterChange;  // the first began the run
    int indexMountInterChange = 1;                            // whose turn is next
    int totalHp = 0;                                          // lives left, the present one included

    std::shared_ptr<PartnerInfo> partnerInfo;  // who may be called once; none: nobody
    float timePartnerActive = -1;              // seconds; -1: until it is lost
    bool hasCalledPartner = false;

    void Install();  // makes the ships of the formation
    bool CanSummonMountInterChange() const {
        return indexMountInterChange < static_cast<int>(listMountInterChange.size());
    }

    // ---- a ship is lost
    void LoseMount(IMountController& ship);
    void GiveUp(IMountController& ship, bool byQuit);  // the player wants no more of it

    // ---- the next one
    void SetUpCallMountInterChange();
    void ReviveOnSquad(int index);
    void TakeOff(IMountController& ship);  // at the end of its intro, with all who fly beside it

  private:
    PlayerManager& Team() const;
    void SetLives(int lives);
    void ReplaceMount(IMountController& next);
    bool CanOfferRevive() const;

    // ---- what follows a loss
    static Routine SlowMotion(float secondsBack);
    Routine OfferRevive(Ref<IMountController> ship);
    Routine EndInSlowMotion(bool isWin);
    Routine CallPartner(IMountController* lost);
    Routine CountDown(IMountController* partner);
    Routine ReviveByDovra(IMountController* ship);

    TableRef<DialogueList> dialogueMrDovraHelpToRevive;
    bool isComforted = false;      // by him, in this run
    float secondsOfBanner = 1.5f;  // that says who comes
};

}  // namespace game
