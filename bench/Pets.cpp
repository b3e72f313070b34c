// Those who fly beside ships: eight pets of different kinds and three ships, all firing at a few monsters.

#include <memory>

#include "bench/Bench.h"
#include "bench/Team.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/guns/bullets/IBulletController.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/PlayerManager.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/player/save/ships/MountDetail.h"

namespace bench {

using namespace game;

// Fills the plan's formation before the team is made and installed, then finds the ships below the
// team's object. The pointers it returns own nothing: they are good only as long as the ships are
// in the scene.
static std::vector<IMountController*> Launch(GamePlayManager& run) {
    for (const MountType kind : {MountType::Tamblet_00, MountType::Tamblet_06, MountType::Tamblet_05})
        run.plan.formation.push_back({std::make_shared<MountDetail>(kind, 1), {}, {}});
    auto& team = Template::Load("ships/team")->Create().Get<PlayerManager>();
    team.Install();
    std::vector<IMountController*> ships;
    team.GetObject().ForEachBelow<IMountController>([&](IMountController& ship) { ships.push_back(&ship); });
    // The ships are listed first and changed afterwards, so waking them and giving them guns does
    // not alter the tree while it is being walked.
    for (IMountController* ship : ships) {
        ship->GetObject().SetActive(true);
        ship->GetObject().JumpTo({0, -3});
        ship->InstallGun(true);
        ship->Shoot();
    }
    return ships;
}

void AddPet(int number, IMountController& ship, bool isOnLeft) {
    auto detail = std::make_shared<PetDetail>();
    // The number is an offset from Pet_00, so 28 means the value 28 above it. Nothing checks the
    // range: the caller must pass one that names a pet.
    detail->petType = static_cast<PetType>(static_cast<int>(PetType::Pet_00) + number);
    // The pet is created below the team's object, beside the ship and not below it. It only starts
    // at the ship's place.
    auto& pet =
        detail->Info()->Model(1)->Create(&ship.Team().GetObject(), ship.Position()).Get<IPetController>();
    pet.Install(detail, ship);
    // The slot is dereferenced, so the ship must have both of its slots set.
    pet.SetUpFollow(isOnLeft ? *ship.slotPetOnLeft : *ship.slotPetOnRight);
    pet.InstallGun();
    pet.SetUpFly();
}

BENCH(
    pets, "pets",
    [](std::string& note) {
        const auto world = std::make_shared<World>();
        // The data manager outlasts this bench, so it is set up only if nobody has done so before.
        if (!DataManager::IsInited()) DataManager::Init();
        auto& run = Object::Create("run").Add<GamePlayManager>();
        run.currentState = GamePlayManager::State::play;
        for (int i = 0; i < 6; ++i) {
            // The targets stand in a row at height 2, from x = -2 for i = 0 to x = 2 for i = 5.
            auto& enemy = Template::Load("playground/target")
                              ->Create(nullptr, Vec2(static_cast<float>(i) * 0.8f - 2, 2))
                              .Get<IEnemyController>();
            // Set before Install, and so large that the targets can take fire for a long time.
            enemy.baseHp = 1e9f;
            enemy.Install(0, 100, 0);
            enemy.Run();
        }
        const std::vector<IMountController*> ships = Launch(run);
        int count = 0;
        for (const int number : {0, 3, 8, 28, 57, 69, 70, 98}) {
            // Ships are taken in turn, and an odd count means the left side. With three ships, pet
            // 4 goes to ship 1 on the right and pet 5 to ship 2 on the left. Eight pets for six
            // slots means that two slots hold two pets.
            AddPet(number, *ships.at(static_cast<size_t>(count) % ships.size()), count % 2);
            ++count;
        }
        // These frames pass before the shots are counted, so the note tells of a fight under way
        // and not of its first moment.
        for (int frame = 0; frame < 300; ++frame) world->Frame();
        size_t shots = 0;
        world->Scene().ForEachBelow<IBulletController>(
            [&](IBulletController& shot) { shots += shot.IsActive(); });
        note = std::to_string(count) + " pets, " + std::to_string(ships.size()) + " ships, " +
               std::to_string(shots) + " shots";
        return [world] { world->Frame(); };
    },
    1200, 0.3);

}  // namespace bench
