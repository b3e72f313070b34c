// Tells how hard each gun hits at each of its levels, as many times as strong as the ship that carries it:
// one target or ten, from near or from far. What is 0 never reaches that far. With -o FILE it also draws
// them, a row for each gun and a column for each level:
//
//     build/guns [-o guns.png] [wave frost ...]
//
// Of ships and pets it tells what each does in a second when it flies, new or at some level: with its own
// poison and first skills. Two monsters seem to fall each second, and a finger taps every other one; only
// what answers shots has nothing to answer. Of equipment it tells by how many percent its least value makes a
// ship of each element stronger:
//
//     build/guns ships [level]
//     build/guns pets [level]
//     build/guns worn [level]

#include <algorithm>
#include <cstdio>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/app/App.h"
#include "engine/draw/Renderer.h"
#include "engine/files/AssetFile.h"
#include "engine/input/Input.h"
#include "engine/scene/Pool.h"
#include "engine/scene/Scenes.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/Names.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/guns/bullets/IBulletInfo.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/MountGuns.h"
#include "game/fight/team/PlayerManager.h"
#include "game/fight/team/SquadController.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/player/save/ships/MountDetail.h"

namespace game {

// Never falls, and knows what it took.
class GunTarget : public IEnemyController {
    COMPONENT(GunTarget, IEnemyController)
  public:
    // One sum for all targets, so a crowd counts as a whole. Measure and Fly set it to 0 once the
    // shooting has settled.
    static inline double taken = 0;
    // Fly turns this off when a pet flies along, so that its ship's bullets don't count.
    static inline bool countsShip = true;
    void OnCreated() override {
        IEnemyController::OnCreated();
        isInstalled = canBeDamaged = true;
        hp = maxHp = 1e6f;
    }
    // Adds up the damage and leaves hp alone, so a target lasts however long it is shot at. Damage
    // without a known shooter doesn't count as the ship's, and so is added in either case.
    void TakeDamage(IBulletInfo* from, float hpLost) override {
        const bool isOfShip = from && from->whoShot && from->whoShot->GetObject().tag == Tag::player;
        if (!isOfShip || countsShip) taken += hpLost;
    }
};
DESCRIBE(GunTarget) {}

// Adds nothing to ICharacterController: Measure needs a component of that kind to be the run's
// ship and to own the gun.
class GunBearer : public ICharacterController {
    COMPONENT(GunBearer, ICharacterController)
};
DESCRIBE(GunBearer) {}

}  // namespace game

using namespace game;

// The distances go from the shooter up to the first row of targets. A result of 1.00 in the table
// of guns means 100 * 10 = 1000 damage a second.
static constexpr float near = 1.6f, far = 6, attackPower = 100, shotsPerSecond = 10;

struct Row {
    std::string name;
    TemplateRef gun;
};

// No names mean all guns. A name that belongs to none is passed over and gets no row.
static std::vector<Row> Guns(const std::vector<std::string>& wanted) {
    std::vector<Row> rows;
    for (const std::string& name : AssetsIn("templates/guns/ship/"))
        if (name != "base" && (wanted.empty() || std::ranges::find(wanted, name) != wanted.end()))
            rows.push_back({name, Template::Load("guns/ship/" + name)});
    return rows;
}

// Runs on the world's own clock, not the real one, and ends with the first frame that reaches the
// time, so it may go over by part of a frame.
static void Pass(World& world, double seconds) {
    for (const double end = world.time.now + seconds; world.time.now < end;) world.Frame(false);
}

// A picture for each level, side by side.
struct Sheet {
    // Has to be large enough for every picture before the first Take, which copies without
    // checking.
    Image image;
    int columns = 0, taken = 0;

    void Take(World& world) {
        world.Frame(true);
        Renderer::Current()->Finish();
        const Image picture = Renderer::Current()->Read();
        // Fills row after row: with 7 columns the tenth picture, when taken is 9, goes to column 2
        // of row 1, both counted from 0. A gun keeps a row to itself as long as each gun takes as
        // many pictures as there are columns.
        const int left = taken % columns * picture.width, top = taken / columns * picture.height;
        for (int y = 0; y < picture.height; ++y)
            std::copy_n(picture.At(0, y), picture.width * 4, image.At(left, top + y));
        ++taken;
    }
};

// One, or rows of five.
static std::vector<Object*> PutTargets(int count, Vec2 place) {
    // Static, so the template is defined once, on the first call, and shared by all later ones.
    static const Template& target = Template::Define(
        "guns/target",
        "<object name='target' tag='Enemy' layer='Enemy'><GunTarget><bodyCharInfo bodySize='0.7,0.7' "
        "sizeOnCamera='0.8,0.8'/></GunTarget><object name='body'><CircleCollider radius='0.35'/></object>"
        "<object name='look' scale='0.6'><figure picture='monsters/bee'><DrawGroup layer='Enemy'/></figure>"
        "</object></object>");
    std::vector<Object*> crowd;
    for (int i = 0; i < count; ++i) {
        // Five side by side, 0.9 apart and centred on the place, with further rows behind: number
        // 7 stands at (0, 0.9) from it. A single one stands right on it.
        const Vec2 beside = count == 1 ? Vec2() : Vec2(static_cast<float>(i % 5 - 2) * 0.9f, i / 5 * 0.9f);
        crowd.push_back(&target.Create(nullptr, place + beside));
        // Entered by hand in the run's list of enemies, so whoever destroys the targets also has
        // to take them out there.
        GamePlayManager::Current()->enemyContainer.listEnemies.push_back(
            &crowd.back()->Get<IEnemyController>());
    }
    return crowd;
}

static double Measure(World& world, const Row& row, int level, int targets, float distance, Sheet* sheet) {
    // The same seed before each measurement, so that guns and levels differ by what they do and
    // not by luck.
    world.random = Random(7);
    static const Template& bearer = Template::Define(
        "guns/bearer", "<object name='bearer' tag='Player' layer='Player'><GunBearer/></object>");
    Object& ship = bearer.Create(nullptr, Vec2(0, -3.5f));
    DOListShip::Instance().listShip.front()->Model(level + 1)->CreateLooks(&ship);
    GamePlayManager& run = *GamePlayManager::Current();
    // The gun is installed on this ship further down, so the run has to know it by then.
    run.ship = &ship.Get<GunBearer>();
    const std::vector<Object*> crowd = PutTargets(targets, ship.Position() + Vec2(0, distance));

    Object& made = row.gun->Create(&ship);
    made.SetLocalPosition({});
    auto& gun = *made.FindBelow<IGunController>();
    gun.Install(run.ship.Get(), 1);
    // Every gun gets the same strength and speed, which main divides out again; what is left is
    // the gun's own factor. Both are set before the gun works out its values and its bullet.
    gun.SetBasic(GunValue::damage, attackPower);
    gun.SetBasic(GunValue::attackSpeed, shotsPerSecond);
    gun.SetInfoAgain();
    gun.RefreshCurrentBullet();
    gun.SetUpShot();
    // Levels count from 0 here, so the first one takes one step and the super level one more than
    // there are normal ones.
    for (int i = 0; i <= level; ++i) gun.IncreaseLevel();
    // Bullets need time to arrive, above all from afar. What hits during this stretch is
    // forgotten, so the slow start doesn't lower the average.
    Pass(world, 1.5);
    GunTarget::taken = 0;
    constexpr int parts = 4;
    constexpr double seconds = 2;
    // Four parts of 2 seconds, split up so that the super level can be renewed before each.
    for (int i = 0; i < parts; ++i) {
        if (level > 0 && level == gun.TotalNormalLevel()) gun.IncreaseLevel();  // the super level goes on
        Pass(world, seconds);
    }
    // Has to come before the clean-up, while bullets and targets are still there to be seen.
    if (sheet) sheet->Take(world);
    // Leaves the world empty for the next measurement. The list is cleared before the targets go,
    // so that it holds none that are destroyed, and the bullets go back to their pool lest they
    // hit the next crowd.
    gun.SetUpStopShot();
    ship.Destroy();
    run.enemyContainer.listEnemies.clear();
    for (Object* each : crowd) each->Destroy();
    Pool::Named(PoolName::bulletsOfPlayer).ReturnAll();
    Pass(world, 0.1);
    return GunTarget::taken / (parts * seconds);
}

// As Pass, with something to answer for pets that wait for it.
static void Fight(World& world, double seconds) {
    // Counts on 60 frames a second: an enemy seems to fall every 30, which is 40 times in 20
    // seconds.
    for (int frame = 0; frame < static_cast<int>(seconds * 60); ++frame) {
        if (frame % 30 == 0) GamePlayManager::Current()->callbackManager.callbackEnemyDie();
        world.Frame(false);
    }
}

// What the pet on the left does each second to targets in front of it; without one, the ship.
static double Fly(World& world, const SquadData& squad, int gunLevel, int targets, float distance) {
    world.random = Random(7);
    auto& run = Object::Create("run").Add<GamePlayManager>();
    // The team is installed from this plan, so the formation has to stand in it first.
    run.plan.formation = {squad};
    auto& team = Template::Load("ships/team")->Create().Get<PlayerManager>();
    team.Install();
    team.SetUpIntro([&] { team.squad->TakeOff(*run.Ship()); });
    run.currentState = GamePlayManager::State::play;
    // Leaves the take-off time to pass before the ship is put in its place below.
    Pass(world, 1.5);
    IMountController& ship = *run.Ship();
    ship.SetPosition({0, -3.5f});
    while (ship.guns->ActiveLevel() < gunLevel) ship.GetItemGun(0, false);
    Pass(world, 0.5);
    // With a pet in the squad its hits alone are wanted, and the targets are placed in front of it
    // instead of the ship.
    GunTarget::countsShip = team.petControllers.empty();
    const Component& shooter =
        GunTarget::countsShip ? static_cast<Component&>(ship) : *team.petControllers.front();
    PutTargets(targets, shooter.Position() + Vec2(0, distance));
    // Skills and bullets get going before the count starts, as in Measure.
    Fight(world, 2);
    GunTarget::taken = 0;
    constexpr double seconds = 20;
    Fight(world, seconds);
    // Replaces the run, the team and the targets all at once, so the next flight finds nothing
    // left of this one.
    world.NewScene("flown");
    Pass(world, 0.1);
    return GunTarget::taken / seconds;
}

static void PrintFlight(World& world, const ModelInfo& model, int number, int gunLevel,
                        const SquadData& squad) {
    const std::string& path = model.prefab->path;
    std::printf("%-12s %5d", path.substr(path.rfind('/') + 1).c_str(), number);
    // The order of these loops has to match the headings: one near, one far, ten near, ten far.
    for (const int targets : {1, 10})
        for (const float distance : {near, far})
            std::printf(" %10.0f", Fly(world, squad, gunLevel, targets, distance));
    std::puts("");
    // A row takes a while to fly; flushing shows it at once even when the output goes into a file.
    std::fflush(stdout);
}

static std::shared_ptr<MountDetail> Ship(MountType kind, int level) {
    auto ship = std::make_shared<MountDetail>(kind);
    ship->level = level;
    return ship;
}

static void PrintShips(World& world, int level) {
    std::puts("ship      gun level   one near    one far   ten near    ten far");
    // Three rows for each ship, each with a gun level as its number; the level from the command
    // line is the ship's own.
    for (const auto& info : DOListShip::Instance().listShip)
        for (const int gunLevel : {1, 3, 6})
            PrintFlight(world, *info->Model(1), gunLevel, gunLevel,
                        {Ship(info->mountType, level), {}, {}, {}});
}

// Every pet flies beside the same kind of ship at the same level, whose own hits Fly leaves out.
// The number in the row is the pet's rarity.
static void PrintPets(World& world, int level) {
    std::puts("pet          stars   one near    one far   ten near    ten far");
    for (const IPetInfo* info : DOListPet::ListPetData()) {
        if (info->IsFood()) continue;
        auto pet = std::make_shared<PetDetail>();
        pet->petType = info->petType;
        pet->level = level;
        PrintFlight(world, *info->Model(1), info->rarityValue, 1,
                    {Ship(MountType::Tamblet_00, level), SquadData::Pet(pet), {}, {}});
    }
}

// Finds the least value that each stat has on any equipment, then flies each ship without it and
// with just that one.
static void PrintWorn(World& world, int level) {
    std::map<EquipmentItemStatId, float> least;
    const auto note = [&](const EquipmentItemStatInfo& stat) {
        // The first item with a stat puts its value in; later ones can only lower it.
        float& value = least.try_emplace(stat.id, stat.rdValue.min).first->second;
        value = std::min(value, stat.rdValue.min);
    };
    for (const ItemInfo& item : DOListItem::Instance().listItemData) {
        if (!item.equipment) continue;
        note(item.equipment->primaryStat);
        std::ranges::for_each(item.equipment->poolSecondaryStats, note);
    }
    // In the order of the headings below: water, fire, wood.
    const MountType ships[] = {MountType::Tamblet_00, MountType::Tamblet_06, MountType::Tamblet_05};
    std::puts("stat                                          value   water    fire    wood");
    for (const auto& [stat, value] : least) {
        std::printf("%-44s %6.0f", TermOfStat(stat).c_str(), value);
        for (const MountType kind : ships) {
            // Both flights start from the same seed, with ten near targets and gun level 3, so the
            // stat is what sets them apart.
            const double bare = Fly(world, {Ship(kind, level), {}, {}, {}}, 3, 10, near),
                         worn = Fly(world, {Ship(kind, level), {}, {}, {{stat, value, value}}}, 3, 10, near);
            // 1100 with it against 1000 without gives +10.0.
            std::printf(" %+7.1f", (worn / bare - 1) * 100);
        }
        std::puts("");
        std::fflush(stdout);
    }
}

int main(int count, char** words) {
    std::vector<std::string> wanted(words + 1, words + count);
    std::string file;
    // The option counts only in first place and with a file behind it. Both words are taken out,
    // so that what remains are names.
    if (wanted.size() > 1 && wanted[0] == "-o") {
        file = wanted[1];
        wanted.erase(wanted.begin(), wanted.begin() + 2);
    }
    const App app({.screen = "216x384", .offscreen = true, .fast = true});
    World& world = World::Current();
    static constexpr std::pair<const char*, void (*)(World&, int)> flown[] = {
        {"ships", PrintShips}, {"pets", PrintPets}, {"worn", PrintWorn}};
    for (const auto& [name, print] : flown) {
        if (wanted.empty() || wanted[0] != name) continue;
        DataManager::Install(std::make_unique<DataManager>());
        // The finger is down for one frame in 120 and up in the others, which makes a tap every
        // two seconds at 60 frames each.
        world.Join(Moment::Input, [&time = world.time, &input = world.Get<Input>()] {
            time.frame % 120 == 0 ? input.Down(0, {100, 100}) : input.Up(0, {100, 100});
        });
        print(world, wanted.size() > 1 ? std::stoi(wanted[1]) : 1);
        return 0;
    }
    // Measure and PutTargets reach this run through Current, so it has to exist before the first
    // gun is tried.
    Object::Create("run").Add<GamePlayManager>();
    Template::Load("playground/sky")->Create();
    const std::vector<Row> all = Guns(wanted);
    const Vec2 size = Renderer::Current()->ScreenSize();
    // Six normal levels and the super one fill a row.
    constexpr int columns = 7;
    Sheet sheet{.image = Image(static_cast<int>(size.x) * columns, static_cast<int>(size.y * all.size())),
                .columns = columns};
    std::puts("gun        level   one near    one far   ten near    ten far");
    for (const Row& row : all) {
        const int levels = row.gun->Find<IGunController>()->TotalNormalLevel();
        // Goes one past the normal levels; that last round is the super level.
        for (int level = 0; level <= levels; ++level) {
            std::printf("%-10s %5s", row.name.c_str(),
                        level < levels ? std::to_string(level + 1).c_str() : "super");
            for (const int targets : {1, 10})
                for (const float distance : {near, far}) {
                    // One picture for each level, of ten far targets, so that the rows of the
                    // sheet match the guns.
                    const bool isShown = !file.empty() && targets > 1 && distance == far;
                    // A gun that deals 16000 in the 8 seconds measured makes 2000 a second,
                    // printed as 2.00.
                    std::printf(" %10.2f",
                                Measure(world, row, level, targets, distance, isShown ? &sheet : nullptr) /
                                    (attackPower * shotsPerSecond));
                }
            std::puts("");
            std::fflush(stdout);
        }
    }
    // Without -o nothing is written and it succeeds; a picture that can't be saved makes the exit
    // code 1.
    return file.empty() || sheet.image.SavePng(file) ? 0 : 1;
}
