#pragma once
// What the game asks its service. As long as there is none, the device answers: from the profile and the
// catalogue, before the call returns. Replies tell new balances, never differences, and whoever asked writes
// them into the profile.

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/core/GameSetting.h"
#include "game/net/WSError.h"
#include "game/run/CollectionInfo.h"
#include "game/save/BasicSlotInfo.h"

namespace game {

struct PetDetail;

struct WSBaseDataResponse {};

struct PostedRun {
    GamePlayMode mode = GamePlayMode::Endless;
    std::string gameId;
    double gameDuration = 0;  // seconds that the game has run since the run began
    double clientTime = 0;    // and that the device's clock says
    int currentMap = 0;
    bool isWin = false;
    CollectionInfo collectionInGame;
};

struct WSPostScoreResponse {
    int highScore = 0;  // before this run
};

struct WSSummonMountResponse {
    int soulStone = 0, gold = 0;
};
struct WSEvolveMountResponse {
    int levelEvolution = 0;
    int gold = 0, soulStone = 0, genericShipPart = 0;
};
struct WSLevelingPetResponse {
    int level = 0, exp = 0, gold = 0;
};
struct WSEvolvePetResponse {
    int level = 0, levelEvolution = 0, gold = 0;
    std::optional<PassiveSkillType> newPassiveSkill;
};
struct WSExtendSlot {
    BasicSlotInfo basicSlotInfo;
    int gold = 0, diamond = 0;
};

class WebserviceHelper : public Module {
  public:
    explicit WebserviceHelper(World&) {}
    static WebserviceHelper& Current() { return World::Current().Get<WebserviceHelper>(); }

    std::function<void(const PostedRun&, WSAnswer<WSPostScoreResponse>)> postScore = AnswerOnDevice;

    // ---- ships of the player
    static void SellectMount(MountType ship, const WSAnswer<WSBaseDataResponse>& onFinished);
    static void FeedMount(MountType ship, const WSAnswer<WSBaseDataResponse>& onFinished);
    static void SummonMount(MountType ship, const WSAnswer<WSSummonMountResponse>& onFinished);
    static void QuickSummonMount(MountType ship, const WSAnswer<WSBaseDataResponse>& onFinished);
    static void EvolveMount(MountType ship, const WSAnswer<WSEvolveMountResponse>& onFinished);

    // ---- pets of the player; the code of an error is the status of their own check
    using Pet = std::shared_ptr<PetDetail>;
    static void LevelingPet(const Pet& pet, const std::vector<Pet>& sacrifices,
                            const WSAnswer<WSLevelingPetResponse>& onFinished);
    static void EvolvePet(const Pet& pet, const std::vector<Pet>& sacrifices,
                          const WSAnswer<WSEvolvePetResponse>& onFinished);

    // ---- room for more
    static void ExtendEquipmentSlot(const WSAnswer<WSExtendSlot>& onFinished);
    static void ExtendPetSlot(const WSAnswer<WSExtendSlot>& onFinished);

  private:
    static void AnswerOnDevice(const PostedRun& run, const WSAnswer<WSPostScoreResponse>& onFinished);
};

}  // namespace game
