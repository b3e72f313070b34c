#include "game/app/developer/range/CheatButtonGamePlay.h"

#include <SDL.h>
#include <imgui/imgui.h>

#include <algorithm>
#include <numeric>
#include <span>

#include "engine/app/AtStart.h"
#include "game/app/developer/Cheats.h"
#include "game/app/developer/console/Console.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(CheatButtonGamePlay) {}

CheatButtonGamePlay* CheatButtonGamePlay::Current() {
    GamePlayManager* run = GamePlayManager::Current();
    if (!run) return nullptr;
    CheatButtonGamePlay* own = run->GetObject().Find<CheatButtonGamePlay>();
    return own ? own : &run->GetObject().Add<CheatButtonGamePlay>();
}

void CheatButtonGamePlay::OnStarted() {
    CallbackInGamePlay& run = GamePlayManager::Current()->callbackManager;
    run.onEnemyDied.Add(this, [this](IEnemyController& enemy) {  // it has left the list when it is looked at
        for (const Known& one : known)
            if (one.enemy.Get() == &enemy) Hit(one.hp);
        std::erase_if(known, [&](const Known& one) { return one.enemy.Get() == &enemy; });
    });
    run.callbackFinishChangeStage.Add(this, [this] { effectiveDamageInStage = 0; });
}

void CheatButtonGamePlay::OnFrame() {
    const bool isTyping = Console::Current().IsOpen();
    const bool isPressed = !isTyping && SDL_GetKeyboardState(nullptr)[SDL_SCANCODE_Z];
    if (std::exchange(wasPressed, isPressed) && !isPressed) RunCheat("SetUpUltimate");
    if (!displayDPS) return;
    Watch();
    timeInSlice += World::Current().time.delta;
    if (timeInSlice >= slice) EndSlice();
}

// ---- the meter

void CheatButtonGamePlay::Hit(float hpLost) {
    inSlice += hpLost;
    inSection += hpLost;
    effectiveDamageInStage += hpLost;
}

void CheatButtonGamePlay::Watch() {
    std::erase_if(known, [](const Known& one) { return !one.enemy; });
    for (const Ref<IEnemyController>& enemy : GamePlayManager::Current()->enemyContainer.listEnemies) {
        if (!enemy) continue;
        const auto found =
            std::ranges::find(known, enemy.Get(), [](const Known& one) { return one.enemy.Get(); });
        if (found == known.end()) {
            known.push_back({enemy.Get(), enemy->hp});
            continue;
        }
        if (enemy->hp < found->hp) Hit(found->hp - enemy->hp);
        found->hp = enemy->hp;
    }
}

static constexpr int perSecond = static_cast<int>(1 / CheatButtonGamePlay::slice);

static float Mean(std::span<const float> of) {
    return of.empty() ? 0 : std::accumulate(of.begin(), of.end(), 0.0f) / static_cast<float>(of.size());
}

static float SecondBefore(std::span<const float> slices) {
    return Mean(slices.last(std::min<size_t>(slices.size(), perSecond)));
}

void CheatButtonGamePlay::EndSlice() {
    if (damagePerSecond.size() == mostSlices) damagePerSecond.erase(damagePerSecond.begin());
    damagePerSecond.push_back(std::exchange(inSlice, 0.0f) / std::exchange(timeInSlice, 0.0f));
    shipDPS = SecondBefore(damagePerSecond);
    if (++slicesInSection < 5 * perSecond) return;
    slicesInSection = 0;
    effectiveDamageInSectionDisplay = std::exchange(inSection, 0.0f);
}

float CheatButtonGamePlay::AverageDPS() const { return Mean(damagePerSecond); }

std::vector<float> CheatButtonGamePlay::Curve() const {
    std::vector<float> curve;
    for (size_t end = perSecond; end <= damagePerSecond.size(); ++end)
        curve.push_back(SecondBefore(std::span(damagePerSecond).first(end)));
    return curve;
}

void CheatButtonGamePlay::BeginAgain() {
    known.clear();
    damagePerSecond.clear();
    shipDPS = inSlice = timeInSlice = inSection = effectiveDamageInSectionDisplay = 0;
    effectiveDamageInStage = 0;
    slicesInSection = 0;
}

// ---- its page, and the six buttons that one needs all the time

static void ShowRun() {
    CheatButtonGamePlay* const meter = CheatButtonGamePlay::Current();
    if (!meter) return ImGui::TextWrapped("Nobody flies.");
    meter->displayDPS = true;
    static constexpr struct {
        const char *label, *cheat;
    } buttons[] = {{"Switch Gun 01", "SetUpGun1"},
                   {"Switch Gun 02", "SwitchGun02"},
                   {"Switch Gun 03", "SwitchGun03"},
                   {"Increase Gun Level", "IncreaseGunLevel"},
                   {"Decrease Gun Level", "DecreaseGunLevel"},
                   {"Get Super Shot", "GetSuperShot"}};
    for (const auto& [label, cheat] : buttons) {
        const float width = ImGui::CalcTextSize(label).x + ImGui::GetStyle().FramePadding.x * 2;
        if (label != buttons[0].label) ImGui::SameLine();
        if (ImGui::GetContentRegionAvail().x < width) ImGui::NewLine();
        if (ImGui::Button(label)) RunCheat(cheat);
    }
    ImGui::TextWrapped("%.0f damage a second, %.0f in 5 seconds, %.0f in this stage", meter->shipDPS,
                       meter->effectiveDamageInSectionDisplay, meter->effectiveDamageInStage);
    const std::vector<float> curve = meter->Curve();
    ImGui::PlotLines("##damage", curve.data(), static_cast<int>(curve.size()), 0, nullptr, 0, FLT_MAX,
                     {ImGui::GetContentRegionAvail().x, ImGui::GetFrameHeight() * 4});
}

static const ConsolePage page("Run", ShowRun);

// Each run gets one.
namespace {
struct RunWatch : Module {
    explicit RunWatch(World& world) {
        world.Join(Moment::Late, [] { CheatButtonGamePlay::Current(); });
    }
};
const AtStart watch([] { World::Current().Get<RunWatch>(); });
}  // namespace

}  // namespace game
