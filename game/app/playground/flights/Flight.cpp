// A run without its panels: the formation takes off, endless waves come, and ships follow each other until
// none is left; then the first comes back. Start it with --scene flight, or a stage of a ship's dungeon with
// --scene dungeon. With --scene skills the ship uses its special skill again and again; --ship says which
// one.

#include "engine/app/Options.h"
#include "game/catalogue/maps/DOShipDungeonV2Info.h"
#include "game/fight/combat/sky/BackgroundManager.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/ReviveOffer.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/MountGuns.h"
#include "game/fight/team/PlayerManager.h"
#include "game/fight/team/SquadController.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/player/save/ships/MountDetail.h"

namespace game {

static std::string chosenShip;
static const AddedOption option("--ship", "NAME",
                                "who flies in the scenes flight, dungeon and skills, such as Tamblet_05",
                                [](const std::string& said) { chosenShip = said; });

class FlightHost : public ReviveOffer {
    COMPONENT(FlightHost, ReviveOffer)
  public:
    bool CanRevive() const override { return true; }
    Request<std::optional<int>> Show() override {
        const Answer<std::optional<int>> next;
        After(1, [next] { next(0); });
        return next;
    }
    void OnStarted() override { StartRoutine(Play()); }

  private:
    using PowerUp = PowerUpController::TypePowerUp;
    struct Member {
        MountType ship = MountType::None;
        PetType leftPet = PetType::None, rightPet = PetType::None;
        EquipmentItemStatId wears = EquipmentItemStatId::ShootDancingSabre;
        FIELDS(Member, ship, leftPet, rightPet, wears)
    };

    static SquadData::Pet Pet(PetType type) {
        if (type == PetType::None) return {};
        auto pet = std::make_shared<PetDetail>();
        pet->petType = type;
        return {pet};
    }

    Routine Play() {
        if (!DataManager::IsInited()) DataManager::Init();
        GamePlayManager& run = *GamePlayManager::Current();
        run.reviveOffer = this;
        const auto& dungeons = DOShipDungeonV2Info::Instance().listDungeonTypeInfo;
        const auto chosen = std::ranges::find(dungeons, dungeon, &DOShipDungeonV2DungeonTypeInfo::element);
        run.plan = chosen == dungeons.end()
                       ? RunPlan::Of(GamePlayMode::Endless)
                       : RunPlan::Of(chosen->ListStageDetail().at(static_cast<size_t>(stage)), dungeon);
        run.plan.formation.clear();
        run.backgroundManager->Install(run.backgroundManager->Draw(sky));
        if (const auto ship = NamesOf(MountType{}).ValueOf(chosenShip); ship && !squad.empty())
            squad[0].ship = static_cast<MountType>(*ship);
        for (const Member& member : squad) {
            auto ship = std::make_shared<MountDetail>(member.ship, stars);
            ship->level = level;
            run.plan.formation.push_back(
                {ship, Pet(member.leftPet), Pet(member.rightPet), {{member.wears, 25, 25}}});
        }
        co_await run.playerManager->Install();
        auto& waves = GetObject().Add<WaveManager>();
        co_await waves.Install();
        run.playerManager->SetUpIntro([this, &run] {
            run.currentState = GamePlayManager::State::play;
            run.playerManager->squad->TakeOff(*run.Ship());
            After(1, [] { GamePlayManager::Current()->waveManager->CreateWaves(); });
            if (secondsToLive > 0) StartRoutine(HitNowAndThen());
            if (!takes.empty()) StartRoutine(TakeNowAndThen());
            if (secondsBetweenSkills > 0) StartRoutine(UseSkillNowAndThen());
        });
    }

    // To see what follows, without waiting for the enemies.
    Routine HitNowAndThen() const {
        for (;;) {
            co_await Seconds(secondsToLive);
            if (IMountController* ship = GamePlayManager::Current()->Ship()) ship->SetUpHitByEnemy();
        }
    }

    Routine TakeNowAndThen() const {
        for (const PowerUp type : takes) {
            if (IMountController* ship = GamePlayManager::Current()->Ship())
                type == PowerUp::Unknown ? ship->GetItemGun(ship->guns->ActiveIndex(), true)
                                         : ship->GetItemPowerUp(type);
            co_await Seconds(secondsBetweenItems);
        }
    }

    Routine UseSkillNowAndThen() const {
        for (;;) {
            co_await Seconds(secondsBetweenSkills);
            if (IMountController* ship = GamePlayManager::Current()->Ship()) ship->SetUpSkill();
        }
    }

    std::vector<Member> squad;
    int level = 10, stars = 1;           // with more stars they know more skills
    Element dungeon = Element::unknown;  // none: endless waves
    int stage = 0;
    float secondsToLive = 0;     // of each ship; 0: as long as it can
    std::vector<PowerUp> takes;  // after it has taken off, one by one; Unknown: for its gun
    float secondsBetweenItems = 3;
    float secondsBetweenSkills = 0;  // 0: never
    BackgroundManager::TypeBackground sky = BackgroundManager::TypeBackground::Begin;
};
DESCRIBE(FlightHost) {
    AUTHORED(squad, level, stars, dungeon, stage, secondsToLive, takes, secondsBetweenItems,
             secondsBetweenSkills, sky);
}

}  // namespace game
