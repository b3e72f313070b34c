#include "game/shell/PressBackKeyController.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/input/Input.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/ScreenOverlayCanvasManager.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

PressBackKeyController::PressBackKeyController(World& ofWorld) : world(ofWorld) {
    world.Get<Input>().back.Add([this] { Press(); });
}

void PressBackKeyController::Tidy() {
    std::erase_if(entries, [](const Entry& entry) { return entry.owner.IsOver(); });
}

void PressBackKeyController::RegisterCallback(const Referable* owner, std::string name,
                                              std::function<void()> action) {
    Tidy();
    const auto isSame = [&](const Entry& entry) {
        return entry.name == name && entry.owner.Owner() == owner;
    };
    if (std::ranges::none_of(entries, isSame))
        entries.push_back({OwnerLife(owner), std::move(name), std::move(action)});
}

void PressBackKeyController::RemoveCallback(const Referable* owner, std::string_view name) {
    const auto found = std::ranges::find_if(
        entries, [&](const Entry& entry) { return entry.name == name && entry.owner.Owner() == owner; });
    if (found != entries.end()) entries.erase(found);
}

void PressBackKeyController::RemoveLastInsertedCallback() {
    Tidy();
    if (!entries.empty()) entries.pop_back();
}

bool PressBackKeyController::HasCallback(std::string_view name) const {
    return std::ranges::any_of(
        entries, [&](const Entry& entry) { return !entry.owner.IsOver() && entry.name == name; });
}

bool PressBackKeyController::IsOnHomeScreen() const {
    return GetCurrentKeyBackStack() == "MainMenuScreenController_ShowQuit";
}

std::string PressBackKeyController::GetCurrentKeyBackStack() const {
    std::vector<std::string> names;
    for (const Entry& entry : entries)
        if (!entry.owner.IsOver()) names.push_back(entry.name);
    return Join(names, ";");
}

// ---- the key

void PressBackKeyController::Press() {
    Tidy();
    if (world.time.realNow < readyAt || ignored || entries.empty() || goingHome ||
        LoadingCanvas::Instance().IsShowing() || ScreenOverlayCanvasManager::Instance().IsVisible())
        return;
    constexpr double pause = 0.2;
    readyAt = world.time.realNow + pause + FrameTime::realFrame;
    RunTop();
}

void PressBackKeyController::RunTop() {
    const Entry top = entries.back();  // its action usually removes it
    // One that fails must not keep the player from what is below.
    if (!Guarded("closing " + top.name + " with the back key", top.action))
        RemoveCallback(top.owner.Owner(), top.name);
}

Routine PressBackKeyController::NavigateToHomeScreen(std::function<void()> then) {
    goingHome.Stop();
    return goingHome = world.routines.Start(GoHome(this, std::move(then)));
}

Routine PressBackKeyController::GoHome(PressBackKeyController* self, std::function<void()> then) {
    const auto isThere = [self] {
        self->Tidy();
        return self->entries.empty() || self->IsOnHomeScreen();
    };
    Hold cover;
    if (!isThere()) cover = PopupManager::Instance().ShowPopupLoading();
    constexpr int patience = 5;  // a result first hurries, then leaves
    int tries = 0;
    while (!isThere()) {
        const std::string top = self->entries.back().name;
        const size_t before = self->entries.size();
        if (top.find("ShowQuit") != top.npos)
            self->entries.pop_back();
        else
            self->RunTop();
        co_await RealSeconds(0.35);
        // One that does not close itself would keep the player here for ever.
        const bool stays = self->entries.size() >= before && self->entries.back().name == top;
        tries = stays ? tries + 1 : 0;
        if (tries < patience) continue;
        self->entries.pop_back();
        tries = 0;
    }
    cover = {};
    co_await NextFrame();
    if (then) then();
}

}  // namespace game
