#pragma once
// All ships of the game as the player has them, and the formation that flies.

#include <array>
#include <memory>
#include <vector>

#include "game/catalogue/ships/ShipLevels.h"
#include "game/player/save/ships/MountDetail.h"

namespace game {

struct WSMountData;

struct MountData {
    bool isDirty = false;
    std::vector<std::shared_ptr<MountDetail>> listMountDetail;  // summoned or not
    MountType currentMountType{};                               // as in the formation's first place
    MountType originalMountType{};                              // with which the player began
    std::array<MountType, 3> listSelectedMount{MountType::Tamblet_00, MountType::Tamblet_06,
                                               MountType::Tamblet_05};  // the first is the present ship
    std::vector<std::shared_ptr<MountDetail>> ofLaterVersions;          // see SetAside
    FIELDS(MountData, Key(isDirty, "IsDirty"), listMountDetail, currentMountType, originalMountType,
           Key(listSelectedMount, "_listSelectedMount"), ofLaterVersions)

    void InitData();      // for a new player
    void ValidateData();  // after loading: ships of this version that the save lacks, and one to fly with
    void ReplaceBy(const WSMountData& account);  // and repairs what that has wrong
    void BeginWith(MountType type);              // the player's first ship, for nothing

    // Null when the ship is there already.
    std::shared_ptr<MountDetail> AddNewMount(MountType type, int levelEvolution = -1);
    std::shared_ptr<MountDetail> GetMountDetail(MountType type) const;  // null for none
    std::shared_ptr<MountDetail> CurrentMountDetail() const { return GetShipFormation(0); }
    // False when the player doesn't own it. One that flew in another place changes places with the present
    // one.
    bool SetCurrentMount(const std::shared_ptr<MountDetail>& ship);
    // The same through the service, for screens; a refusal is shown to the player.
    Request<bool> SetCurrentMount(MountType type);
    std::shared_ptr<MountDetail> GetShipFormation(size_t index) const {
        return GetMountDetail(listSelectedMount.at(index));
    }
    int GetShipFormationIndex(const MountDetail& ship) const;  // -1 for one that stays at home
    // Whether it could fly in that place: who flew there would take the one that it leaves, and the first
    // must never be left to a ship that nobody owns.
    bool CanFlyAt(size_t index, const MountDetail& ship) const;
    bool SetShipFormation(size_t index, const std::shared_ptr<MountDetail>& ship);
    // A ship of another kind, as good as the present one, for a map of the story.
    std::shared_ptr<MountDetail> CopyFromCurrentMountDetail(MountType type) const;
    int TotalShipUnlocked() const;
    int TotalShipStar() const;

    // ---- what all ships have in common; -1 outside the tables
    static constexpr int levelEvolutionMax = ShipLevels::evolutionMax;
    static int LevelMax(int levelEvolution) { return ShipLevels::LevelMax(levelEvolution); }
    static int ExpNeedToUpLevel(int level);
    static int GoldNeedToUpLevel(int level);
    static float GrowthValue(int levelEvolution) { return ShipLevels::GrowthValue(levelEvolution); }
    static int GoldNeedToEvolve(int levelEvolution);
    static int NumSoulStonesNeedToEvolve(MountType type, int levelEvolution);
    static int NumShardNeedToUnlock(MountType type, int levelEvolution);
    static int GoldNeedToUpgradeSkill(int level);
    static int SoulStoneNeedToUpgradeSkill(int level);
};
MountData& Ships();

}  // namespace game
