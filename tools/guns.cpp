// Tells how hard each gun hits at each of its levels, as many times as strong as the ship that carries it:
// one target or ten, from near or from far. What is 0 never reaches that far. With -o FILE it also draws
// them, a row for each gun and a column for each level. Of ships it tells what a new one with its own gun
// does each second, and draws another model with each level:
//
//     build/guns [-o guns.png] [wave frost ...]
//     build/guns [-o guns.png] ships

#include <algorithm>
#include <cstdio>
#include <string>
#include <vector>

#include "engine/app/App.h"
#include "engine/draw/Renderer.h"
#include "engine/files/AssetFile.h"
#include "engine/scene/Pool.h"
#include "engine/scene/Scenes.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/Names.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/MountGuns.h"

namespace game {

// Never falls, and knows what it took.
class GunTarget : public IEnemyController {
    COMPONENT(GunTarget, IEnemyController)
  public:
    static inline double taken = 0;
    void OnCreated() override {
        IEnemyController::OnCreated();
        isInstalled = canBeDamaged = true;
        hp = maxHp = 1e6f;
    }
    void TakeDamage(IBulletInfo*, float hpLost) override { taken += hpLost; }
};
DESCRIBE(GunTarget) {}

class GunBearer : public ICharacterController {
    COMPONENT(GunBearer, ICharacterController)
};
DESCRIBE(GunBearer) {}

}  // namespace game

using namespace game;

static constexpr float near = 1.6f, far = 6;

struct Row {
    std::string name;
    TemplateRef gun;
    float attackPower = 100, shotsPerSecond = 10;
    Element element = Element::unknown;              // that of the gun
    const std::vector<ModelInfo>* models = nullptr;  // of who carries it
};

static std::vector<Row> Ships() {
    std::vector<Row> rows;
    for (const auto& ship : DOListShip::Instance().listShip) {
        const Template& looks = *ship->models.front().prefab;
        rows.push_back({looks.path.substr(looks.path.rfind('/') + 1),
                        looks.Find<MountGuns>()->Kinds().front(), ship->gunInfo.damage.basic,
                        ship->gunInfo.atkSpeed, ship->element, &ship->models});
    }
    return rows;
}

static std::vector<Row> Guns(const std::vector<std::string>& wanted) {
    std::vector<Row> rows;
    const auto& models = DOListShip::Instance().listShip.front()->models;
    for (const std::string& name : AssetsIn("templates/guns/ship/"))
        if (name != "base" && (wanted.empty() || std::ranges::find(wanted, name) != wanted.end()))
            rows.push_back({.name = name, .gun = Template::Load("guns/ship/" + name), .models = &models});
    return rows;
}

static void Pass(World& world, double seconds) {
    for (const double end = world.time.now + seconds; world.time.now < end;) world.Frame(false);
}

// A picture for each level, side by side.
struct Sheet {
    Image image;
    int columns = 0, taken = 0;

    void Take(World& world) {
        world.Frame(true);
        Renderer::Current()->Finish();
        const Image picture = Renderer::Current()->Read();
        const int left = taken % columns * picture.width, top = taken / columns * picture.height;
        for (int y = 0; y < picture.height; ++y)
            std::copy_n(picture.At(0, y), picture.width * 4, image.At(left, top + y));
        ++taken;
    }
};

static double Measure(World& world, const Row& row, int level, int targets, float distance, Sheet* sheet) {
    static const Template& target = Template::Define(
        "guns/target",
        "<object name='target' tag='Enemy' layer='Enemy'><GunTarget><bodyCharInfo bodySize='0.7,0.7' "
        "sizeOnCamera='0.8,0.8'/></GunTarget><object name='body'><CircleCollider radius='0.35'/></object>"
        "<object name='look' scale='0.6'><figure picture='monsters/bee'><DrawGroup layer='Enemy'/></figure>"
        "</object></object>");
    world.random = Random(7);
    static const Template& bearer = Template::Define(
        "guns/bearer", "<object name='bearer' tag='Player' layer='Player'><GunBearer/></object>");
    Object& ship = bearer.Create(nullptr, Vec2(0, -3.5f));
    ModelOf(*row.models, level + 1)->CreateLooks(&ship);
    GamePlayManager& run = *GamePlayManager::Current();
    run.ship = &ship.Get<GunBearer>();
    std::vector<Object*> crowd;
    for (int i = 0; i < targets; ++i) {
        const Vec2 beside = targets == 1 ? Vec2() : Vec2(static_cast<float>(i % 5 - 2) * 0.9f, i / 5 * 0.9f);
        crowd.push_back(&target.Create(nullptr, ship.Position() + Vec2(0, distance) + beside));
        run.enemyContainer.listEnemies.push_back(&crowd.back()->Get<IEnemyController>());
    }

    Object& made = row.gun->Create(&ship);
    made.SetLocalPosition({});
    auto& gun = *made.FindBelow<IGunController>();
    if (row.element != Element::unknown) gun.SetElementOfBullet(row.element);
    gun.Install(run.ship.Get(), 1);
    gun.SetBasic(GunValue::damage, row.attackPower);
    gun.SetBasic(GunValue::attackSpeed, row.shotsPerSecond);
    gun.SetInfoAgain();
    gun.RefreshCurrentBullet();
    gun.SetUpShot();
    for (int i = 0; i <= level; ++i) gun.IncreaseLevel();
    Pass(world, 1.5);
    GunTarget::taken = 0;
    constexpr int parts = 4;
    constexpr double seconds = 2;
    for (int i = 0; i < parts; ++i) {
        if (level > 0 && level == gun.TotalNormalLevel()) gun.IncreaseLevel();  // the super level goes on
        Pass(world, seconds);
    }
    if (sheet) sheet->Take(world);
    gun.SetUpStopShot();
    ship.Destroy();
    run.enemyContainer.listEnemies.clear();
    for (Object* each : crowd) each->Destroy();
    Pool::Named(PoolName::bulletsOfPlayer).ReturnAll();
    Pass(world, 0.1);
    return GunTarget::taken / (parts * seconds);
}

int main(int count, char** words) {
    std::vector<std::string> wanted(words + 1, words + count);
    std::string file;
    if (wanted.size() > 1 && wanted[0] == "-o") {
        file = wanted[1];
        wanted.erase(wanted.begin(), wanted.begin() + 2);
    }
    const App app({.screen = "216x384", .offscreen = true, .fast = true});
    World& world = World::Current();
    Object::Create("run").Add<GamePlayManager>();
    Template::Load("playground/sky")->Create();
    const bool areShips = wanted == std::vector<std::string>{"ships"};
    const std::vector<Row> all = areShips ? Ships() : Guns(wanted);
    const Vec2 size = Renderer::Current()->ScreenSize();
    constexpr int columns = 7;
    Sheet sheet{.image = Image(static_cast<int>(size.x) * columns, static_cast<int>(size.y * all.size())),
                .columns = columns};
    std::puts("gun        level   one near    one far   ten near    ten far");
    for (const Row& row : all) {
        const int levels = row.gun->Find<IGunController>()->TotalNormalLevel();
        const double unit = areShips ? 1 : row.attackPower * row.shotsPerSecond;
        for (int level = 0; level <= levels; ++level) {
            std::printf("%-10s %5s", row.name.c_str(),
                        level < levels ? std::to_string(level + 1).c_str() : "super");
            for (const int targets : {1, 10})
                for (const float distance : {near, far}) {
                    const bool isShown = !file.empty() && targets > 1 && distance == far;
                    std::printf(
                        " %10.2f",
                        Measure(world, row, level, targets, distance, isShown ? &sheet : nullptr) / unit);
                }
            std::puts("");
            std::fflush(stdout);
        }
    }
    return file.empty() || sheet.image.SavePng(file) ? 0 : 1;
}
