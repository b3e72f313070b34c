/*
 * Runs an endless trial of one gun against rows of targets and draws the result on a console page.
 * Install prepares the run once and then calls Begin, which every later change goes through as
 * well: a control moved on the page, or a newer gun template or ship table found by FollowFiles.
 * Begin keeps the old curve, rebuilds gun and targets from the trial, and lets Measure start the
 * meter after a pause. The targets write into the labels, and Draw reads these and the meter each
 * time the page is shown.
 */
#include "game/app/developer/range/TestWeaponManager.h"

#include <imgui/imgui.h>

#include <algorithm>

#include "engine/app/Options.h"
#include "engine/base/Format.h"
#include "engine/files/AssetFile.h"
#include "engine/scene/Pool.h"
#include "engine/scene/Scenes.h"
#include "game/app/developer/battle/TestGamePlay.h"
#include "game/app/developer/battle/TestSession.h"
#include "game/app/developer/console/Console.h"
#include "game/app/developer/console/Fields.h"
#include "game/app/developer/range/CheatButtonGamePlay.h"
#include "game/app/developer/range/MonsterTestController.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/Names.h"
#include "game/fight/combat/sky/BackgroundManager.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/MountGuns.h"
#include "game/fight/team/PlayerManager.h"
#include "game/player/save/GameStart.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/shell/SceneLoader.h"

namespace game {

DESCRIBE(TestWeaponManager) {}

static constexpr Vec2 placeOfShip{0, -0.5f};  // above the console

static std::string gunToBeginWith;
// Stands after the string it fills, because statics of one file are constructed in the order in
// which they are written.
static const AddedOption option("--gun", "TEMPLATE", "for --scene weapons, such as guns/ship/wave",
                                [](const std::string& path) { gunToBeginWith = path; });

TestWeaponManager* TestWeaponManager::Current() {
    // The cast gives null for a run of another kind as well as for no run, and the console page
    // relies on that to choose what it shows.
    return dynamic_cast<TestWeaponManager*>(GamePlayManager::Current());
}

// ---- behind the curtain

Routine TestWeaponManager::Install() {
    co_await Until(GameStart::IsDone);
    TestSession::Current().Begin();
    plan = RunPlan::Of(GamePlayMode::Endless);
    plan.formation = {TestGamePlay::Current().team.Squad()};
    plan.partners.clear();
    backgroundManager->Install(backgroundManager->Draw(BackgroundManager::TypeBackground::Begin));
    co_await playerManager->Install();
    timeScaleManager->Reset();
    currentState = State::play;
    // May be empty; SetUpGun then takes the first gun of the ship.
    trial.gun = gunToBeginWith;

    // The callback holds a reference to this local. That works because the routine's frame keeps
    // it alive while the routine waits below for it to become true.
    bool hasCome = false;
    playerManager->SetUpIntro([&hasCome] { hasCome = true; });
    co_await Until([&hasCome] { return hasCome; });
    Ship()->SetUpFly();
    for (const auto& pet : playerManager->petControllers) pet->SetUpFly();
    Ship()->SetPosition(placeOfShip);
    // Must come before Begin, which returns at once while this is false. It also holds back
    // OnFrame until ship and background are there.
    isReady = true;
    Begin();
    Console::Current().Place(0.38f, Console::Side::Below);
    Console::Current().Open("Weapons");
}

// ---- a trial

static std::string FileOf(const std::string& gun) { return "templates/" + gun + ".xml"; }

// Looks only at the first model of a ship. A ship that is not enabled or has no models carries
// nothing.
static bool Carries(const IMountInfo& ship, std::string_view gun) {
    if (!ship.canEnable || ship.models.empty()) return false;
    return std::ranges::any_of(ship.models.front().prefab->Find<MountGuns>()->Kinds(),
                               [gun](const TemplateRef& kind) { return kind && kind->path == gun; });
}

// The table of who carries it, the one that flies before any other; none for a gun of a pet.
static std::string TableOfCarrier(const std::string& gun, MountType flies) {
    std::string table;
    // The first carrier found is taken, and a later one replaces it only if it is of the type that
    // flies. If ships A and B both carry the gun and B flies, the result is B's table; if neither
    // flies, it is A's.
    for (const auto& ship : DOListShip::Instance().listShip)
        if (Carries(*ship, gun) && (table.empty() || ship->mountType == flies)) table = ship.Path();
    return table;
}

// Can be called as often as wanted, since each step replaces what the last trial left. The old
// curve has to be copied first, because Measure makes the meter begin again.
void TestWeaponManager::Begin() {
    if (!isReady) return;
    CheatButtonGamePlay& meter = *CheatButtonGamePlay::Current();
    if (meter.damagePerSecond.size() > 8) {  // what was seen for two seconds is worth comparing with
        before = meter.Curve();
        averageBefore = meter.AverageDPS();
    }
    SetUpGun();
    SetUpFoes();
    labels = {};
    // Ends the wait of an earlier trial. Otherwise, after two quick changes, the first one's 1.2
    // seconds would run out early and switch the meter on too soon for the second.
    measuring.Stop();
    measuring = StartRoutine(Measure());
}

// Once its first shots have arrived.
Routine TestWeaponManager::Measure() {
    CheatButtonGamePlay& meter = *CheatButtonGamePlay::Current();
    meter.displayDPS = false;
    meter.BeginAgain();
    co_await Seconds(1.2);
    meter.displayDPS = true;
}

void TestWeaponManager::SetUpGun() {
    IMountController& ship = *Ship();
    // The gun of the last trial goes together with the bullets still in flight, so that they do
    // not count for the new one.
    if (gun) gun->GetObject().Destroy();
    Pool::Named(PoolName::bulletsOfPlayer).ReturnAll();
    if (trial.gun.empty()) trial.gun = ship.guns->Kinds().front()->path;
    // Defined anew from the file before it is loaded below, so that a saved change takes effect
    // without a restart. If the file cannot be read, the template stays as it was.
    if (const auto text = ReadAsset(FileOf(trial.gun))) Template::Define(trial.gun, *text);
    carrier = TableOfCarrier(trial.gun, ship.mountDetail->mountType);
    // Needs the gun and the carrier set above, since LastChange builds its paths from both.
    written = LastChange();

    ship.guns->SetUpStopShot();
    Object& made = Template::Load(trial.gun)->Create(&ship.GetObject());
    made.SetLocalPosition({});
    gun = made.FindBelow<IGunController>();
    Arm(*gun);
    gun->RefreshCurrentBullet();
    gun->SetUpShot();
    // The range depends on the gun just made: with 10 normal levels, 11 is allowed and means the
    // super level. A level left over from a gun with more levels is cut down here.
    trial.level = std::clamp(trial.level, 1, gun->TotalNormalLevel() + 1);
    // The gun is raised step by step, so level 3 takes three calls.
    for (int i = 0; i < trial.level; ++i) gun->IncreaseLevel();
}

// As strong, as fast and of the same element as on the ship that carries it, by what its table says now: each
// gun is worth what its ship makes of it.
void TestWeaponManager::Arm(IGunController& tried) const {
    IMountController& ship = *Ship();
    if (carrier.empty()) return tried.Install(&ship, ship.currentLevelOfMount);  // a pet's: by its own table
    IMountInfo its;
    // Read into a local record, so the values come from the saved table while the catalogue's own
    // entry stays untouched. If the table cannot be read, the gun is equipped without them.
    if (!detail::ReadTable(carrier, TypeOf<IMountInfo>(), &its)) return ship.guns->Equip(tried);
    ship.guns->Install(its.gunInfo, false);
    ship.guns->Equip(tried);
    GrowingValue damage = its.gunInfo.damage;
    // Growth is a percentage of the basic damage: a basic 200 with a growth of 30 adds 60. It
    // comes from the ship that flies, while the basic value is the carrier's.
    damage.additional = damage.basic * ship.mountDetail->GrowthValue() / 100;
    tried.SetBasic(GunValue::damage, damage.At(ship.currentLevelOfMount + 1));
    tried.SetElementOfBullet(its.element);
}

void TestWeaponManager::SetUpFoes() {
    // Static, so the template is defined on the first call only and shared by every later trial.
    static const Template& target = Template::Define(
        "developer/target",
        "<object name='target' tag='Enemy' layer='Enemy'><MonsterTestController><bodyCharInfo "
        "bodySize='0.7,0.7' sizeOnCamera='0.8,0.8'/></MonsterTestController><object name='body'>"
        "<CircleCollider radius='0.35'/></object><object name='look' scale='0.6'>"
        "<figure picture='monsters/bee'><DrawGroup layer='Enemy'/></figure></object></object>");
    for (const auto& enemy : enemiesForTest)
        if (enemy) enemy->DestroyEnemy();
    enemiesForTest.clear();
    constexpr int inRow = 5;
    for (int i = 0; i < trial.foes; ++i) {
        // Rows of five, with the last row holding the rest. Eight foes give rows of 5 and 3.
        const int row = i / inRow, count = std::min(trial.foes - row * inRow, inRow);
        // Centres each row on the ship: five stand from -1.9 to 1.9, three from -0.95 to 0.95.
        // Each further row is 0.95 farther away.
        const float x = (static_cast<float>(i % inRow) - static_cast<float>(count - 1) / 2) * 0.95f;
        const Vec2 place = placeOfShip + Vec2(x, trial.distance + static_cast<float>(row) * 0.95f);
        auto& enemy = target.Create(&GetObject(), place).Get<MonsterTestController>();
        enemy.InstallForTest(trial.armored, i);
        enemiesForTest.push_back(&enemy);
    }
}

// The later of the two files' times. A file whose time cannot be had is passed over, as the table
// may be for a gun without a carrier; if neither has one, the result stays the smallest time and
// so never seems to change.
std::filesystem::file_time_type TestWeaponManager::LastChange() const {
    auto latest = std::filesystem::file_time_type::min();
    for (const std::string& file : {FileOf(trial.gun), "tables/" + carrier + ".json"}) {
        std::error_code unknown;
        const auto when = std::filesystem::last_write_time("assets/" + file, unknown);
        if (!unknown) latest = std::max(latest, when);
    }
    return latest;
}

// Once it is saved, it is fired.
void TestWeaponManager::FollowFiles() {
    // Any difference counts, not only a later time, so putting back an older file can also start a
    // trial. Begin stores the new time, so one save starts one trial.
    if (LastChange() != written) Begin();
}

void TestWeaponManager::OnFrame() {
    if (!isReady) return;
    // Asks the disk on every 15th frame only, which is four times a second at 60 frames.
    if (World::Current().time.frame % 15 == 0) FollowFiles();
    // When the gun has dropped out of the super level, it is raised again, so that the trial stays
    // at the level that was chosen.
    const bool isSuper = gun && trial.level > gun->TotalNormalLevel();
    if (isSuper && gun->shotState != IGunController::ShotState::SUPER_LEVEL) gun->IncreaseLevel();
}

// ---- the console's page

static const std::vector<std::string>& AllGuns() {
    // Gathered once, at the first use, so a template added later appears in the list only after a
    // restart. The name "base" is removed while the names are still bare, before the folder is put
    // in front.
    static const std::vector<std::string> guns = [] {
        std::vector<std::string> all = AssetsIn("templates/guns/ship/");
        std::erase(all, "base");
        for (std::string& name : all) name = "guns/ship/" + name;
        return all;
    }();
    return guns;
}

// One over the other, in the same measure.
static void DrawCurves(const std::vector<float>& before, const std::vector<float>& now) {
    // Shared by both curves so that their heights can be compared, and never below 1, so that an
    // empty meter still has a scale. A peak of 200 gives a top of 220.
    float highest = 1;
    for (const auto* curve : {&before, &now})
        for (const float one : *curve) highest = std::max(highest, one * 1.1f);
    const ImVec2 size{ImGui::GetContentRegionAvail().x, ImGui::GetFrameHeight() * 3.2f};
    const ImVec2 place = ImGui::GetCursorPos();
    const auto draw = [&](const char* id, const std::vector<float>& curve, ImVec4 color) {
        if (curve.size() < 2) return;
        // The width follows the number of slices, so both curves have the same scale in time: 40
        // of 80 slices fill half the width.
        const float share = static_cast<float>(curve.size()) / CheatButtonGamePlay::mostSlices;
        ImGui::SetCursorPos(place);
        ImGui::PushStyleColor(ImGuiCol_PlotLines, color);
        ImGui::PlotLines(id, curve.data(), static_cast<int>(curve.size()), 0, nullptr, 0, highest,
                         {size.x * share, size.y});
        ImGui::PopStyleColor();
    };
    // With a clear background, the second plot does not cover the first, which lies in the same
    // place.
    ImGui::PushStyleColor(ImGuiCol_FrameBg, ImVec4(0, 0, 0, 0));
    draw("##before", before, {0.55f, 0.5f, 0.8f, 1});
    draw("##now", now, ImGui::GetStyleColorVec4(ImGuiCol_PlotLines));
    ImGui::PopStyleColor();
    // Set by hand, because each plot moved the cursor and either may have been left out; what
    // follows starts below the area in any case.
    ImGui::SetCursorPos({place.x, place.y + size.y + ImGui::GetStyle().ItemSpacing.y});
}

void TestWeaponManager::Draw() {
    bool isChanged = false;
    const float width = ImGui::GetContentRegionAvail().x;
    ImGui::SetNextItemWidth(width * 0.45f);
    if (BeginChoice("##gun", trial.gun)) {
        for (const std::string& path : AllGuns())
            if (ImGui::Selectable(path.c_str(), path == trial.gun)) {
                trial.gun = path;
                isChanged = true;
            }
        EndChoice();
    }
    const int levels = gun ? gun->TotalNormalLevel() : 1;
    const bool isSuper = levels > 0 && trial.level > levels;
    ImGui::SameLine();
    ImGui::SetNextItemWidth(width * 0.25f);
    // The slider reaches one beyond the normal levels for the super level. Joining with |= still
    // draws each control after an earlier one has changed.
    isChanged |= ImGui::SliderInt("##level", &trial.level, 1, levels + 1, isSuper ? "super" : "level %d");
    ImGui::SameLine();
    isChanged |= ImGui::Checkbox("armour", &trial.armored);
    ImGui::SetNextItemWidth(width * 0.4f);
    isChanged |= ImGui::SliderInt("##foes", &trial.foes, 1, 10, "%d foes");
    ImGui::SameLine();
    ImGui::SetNextItemWidth(width * 0.4f);
    isChanged |= ImGui::SliderFloat("##distance", &trial.distance, 1, 5, "%.1f away");
    ImGui::SameLine();
    if (ImGui::Button("Leave")) {
        Console::Current().Close();
        SceneLoader::Instance().LoadLevel(SceneName::mainMenu);  // by way of the test battles
    }

    const CheatButtonGamePlay& meter = *CheatButtonGamePlay::Current();
    ImGui::Text("now %.0f a second, %.0f on average", meter.shipDPS, meter.AverageDPS());
    if (!before.empty()) {
        ImGui::SameLine();
        ImGui::TextDisabled("before %.0f", averageBefore);
    }
    DrawCurves(before, meter.Curve());
    ImGui::Text("last hit %.0f of %.0f  slow %.0f%%  frozen %.1f s", labels.totalDamage, labels.basicDamage,
                labels.slowSpeed, labels.timeFreeze);
    ImGui::Text("poison so far %.0f  burning +%.0f%%: %.1f", labels.totalDamagedByPoison,
                labels.totalPercentDamageBonusByBurned, labels.damageBonusByBurned);
    if (!carrier.empty()) ImGui::TextDisabled("as strong as assets/tables/%s.json says", carrier.c_str());
    // Left to the end, so that the page is drawn from one state and several changes in a frame
    // start a single trial.
    if (isChanged) Begin();
}

static const ConsolePage page("Weapons", [] {
    if (TestWeaponManager* range = TestWeaponManager::Current()) return range->Draw();
    ImGui::TextWrapped("The range has the ship and the pets of the page \"Battle\".");
    if (ImGui::Button("To the weapon range")) {
        Console::Current().Close();
        SceneLoader::Instance().LoadLevel("weapons");
    }
});

// The whole scene is a single template; the trial itself starts from the manager's OnStarted.
SCENE(weapons) {
    Template::Define(
        "developer/weapons",
        "<object name='weapons'><TestWeaponManager/>"
        "<object name='camera'><Camera/><ShakeController/></object>"
        "<template path='backgrounds/sky' name='sky'><template path='backgrounds/fog' name='fog'/></template>"
        "<template path='ships/team' name='team'/>"
        "<object name='pools'><PoolManagerForGamePlay/></object><template path='preloaded-run'/></object>")
        .Create(&scene);
}

}  // namespace game
