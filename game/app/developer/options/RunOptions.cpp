// The console's options for a run that is under way.

#include <algorithm>
#include <utility>

#include "engine/contact/Collider.h"
#include "game/app/developer/options/SROptions.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/MountGuns.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

namespace {

GamePlayManager& Run() {
    if (GamePlayManager* run = GamePlayManager::Current()) return *run;
    throw NotHere("nobody flies: start a run first");
}

IMountController& Ship() {
    if (IMountController* ship = Run().Ship()) return *ship;
    throw NotHere("this run has no ship yet");
}

void Win() {
    Run().countEnemySpawned = 1;
    Run().countEnemyDied = 1000;
    Run().SetUpEndGame(true);
}

// One comes at once, and holds this and nothing else.
void SendMagicChest(const char* item) {
    if (!Run().waveManager) throw NotHere("nobody sends waves in this run");
    auto& scripted = Run().magicChests.scriptedItem;
    scripted = [item, before = scripted, isGiven = false]() mutable {
        if (!std::exchange(isGiven, true)) return Template::Load(item);
        return before ? before() : TemplateRef();
    };
    Run().waveManager->CreateWaveMagicChest();
}

constexpr Cheat chests[] = {
    {"CreateMagicChestBullet1", "a magic chest with the ship's first gun",
     [] { SendMagicChest("items/gun1"); }},
    {"CreateMagicChestSuperShot", "a magic chest with the ship's own weapon",
     [] { SendMagicChest("items/superShot"); }},
    {"CreateMagicChestUltimate", "a magic chest with the special skill",
     [] { SendMagicChest("items/specialSkill"); }},
};

void SwitchCollider() {
    Collider& hull = Ship().GetObject().Get<Collider>();
    hull.SetEnabled(!hull.IsSwitchedOn());
    PopupManager::Instance().CreateToast(std::string("Mount collision ") +
                                         (hull.IsSwitchedOn() ? "enabled!" : "disabled!"));
}

void DecreaseGunLevel() {
    const MountGuns& guns = *Ship().guns;
    const int level = std::max(guns.ActiveLevel() - 2, 0);  // counted from 0
    for (const Ref<IGunController>& gun : guns.All())
        if (gun) gun->SetGunLevel(level);
}

constexpr Cheat utils[] = {{"WinBattle", "the run is won", Win, 6}};

constexpr CheatValue bossSkill[] = {OPTION_VALUE("bossSkill", "for whoever tries out bosses", bossSkill, 0)};
constexpr Cheat gameplay[] = {
    {"SetUpGun1", "the ship's first gun; if it has that, it gets better", [] { Ship().GetItemGun(0, true); }},
    {"SwitchGun02", "its second one", [] { Ship().GetItemGun(1, true); }},
    {"SwitchGun03", "its third one", [] { Ship().GetItemGun(2, true); }},
    {"IncreaseGunLevel", "all its guns are a level better",
     [] { Ship().GetItemGun(Ship().guns->ActiveIndex(), true); }},
    {"DecreaseGunLevel", "all its guns are a level worse", DecreaseGunLevel},
    {"SetUpUltimate", "its special skill, at once", [] { Ship().SetUpSkill(); }},
    {"GetSuperShot", "its own weapon",
     [] { Ship().GetItemPowerUp(PowerUpController::TypePowerUp::SuperShot); }},
    {"DisableCollider", "nothing hits the ship, or everything does again", SwitchCollider},
    {"DieInBattle", "the ship is lost", [] { Ship().SetUpDie(); }},
};

constexpr CheatPage pages[] = {
    {"Utils", utils}, {"Gameplay", gameplay, bossSkill}, {"New formation", chests}};

}  // namespace

std::span<const CheatPage> RunOptions() { return pages; }

}  // namespace game
