/*
 * Times each frame and shows the result on a console page, beside the cost of drawing and memory.
 * The counter is read at the input moment and again at the picture moment: the difference is the
 * work, and the distance to the previous picture is what the player waits. At the late moment a
 * running battle is given a tracker if it has none, and its report is shared here so that it
 * outlasts the run.
 */
#include "game/app/developer/reports/FrameWatch.h"

#include <SDL_timer.h>
#include <imgui/imgui.h>

#include <algorithm>
#include <string>

#include "engine/app/AtStart.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/pictures/Texture.h"
#include "game/app/developer/console/Console.h"
#include "game/app/developer/reports/PerformanceTracker.h"
#include "game/catalogue/Terms.h"
#include "game/fight/run/GamePlayManager.h"
#include "platform/Device.h"

namespace game {

// Subtracts as whole numbers first, because a float would lose the small difference between two
// large counters. At 10,000,000 ticks a second, 160,000 ticks give 16 ms.
static float MillisecondsSince(uint64_t then, uint64_t now) {
    return static_cast<float>(now - then) * 1000 / static_cast<float>(SDL_GetPerformanceFrequency());
}

// Drops the oldest value once 240 are kept, about four seconds at 60 frames.
static void Keep(std::vector<float>& list, float value) {
    if (list.size() == FrameWatch::most) list.erase(list.begin());
    list.push_back(value);
}

FrameWatch::FrameWatch(World& world) {
    work.reserve(most);
    between.reserve(most);
    world.Join(Moment::Input, [this] { begun = SDL_GetPerformanceCounter(); });
    world.Join(Moment::Picture, [this] {
        const uint64_t now = SDL_GetPerformanceCounter();
        Keep(work, MillisecondsSince(begun, now));
        // Zero means that there was no picture before, so the first frame has no distance to
        // record.
        if (before > 0) Keep(between, MillisecondsSince(before, now));
        before = now;
    });
    world.Join(Moment::Late, [this] {
        GamePlayManager* run = GamePlayManager::Current();
        if (!run) return;
        PerformanceTracker* tracker = PerformanceTracker::Current();
        if (!tracker) {
            tracker = &run->GetObject().Add<PerformanceTracker>();
            // Only a tracker made here is started here; for one that already runs, the checkbox in
            // Draw does it.
            if (reportsSlowFrames) tracker->InitReport();
        }
        if (tracker->playerReport) report = tracker->playerReport;
    });
}

float FrameWatch::Highest(const std::vector<float>& of) {
    // An empty list has no largest element to read, hence the 0.
    return of.empty() ? 0 : *std::ranges::max_element(of);
}

void FrameWatch::Draw() {
    const ImVec2 size{ImGui::GetContentRegionAvail().x, ImGui::GetFrameHeight() * 2.2f};
    const auto plot = [&](const char* what, const std::vector<float>& curve) {
        ImGui::Text("%s: %.1f ms, at most %.1f", what, curve.empty() ? 0 : curve.back(), Highest(curve));
        // The scale reaches at least 17 ms, about one frame at 60 a second, so that small changes
        // in quick frames do not look like spikes.
        ImGui::PlotLines((std::string("##") + what).c_str(), curve.data(), static_cast<int>(curve.size()), 0,
                         nullptr, 0, std::max(Highest(curve), 17.0f), size);
    };
    plot("work", work);
    plot("from picture to picture", between);
    if (const Renderer* renderer = Renderer::Current())
        ImGui::Text("%zu quads in %zu calls", renderer->last.quads, renderer->last.batches);
    constexpr size_t megabyte = 1 << 20;
    ImGui::Text("%zu MB of pictures (%zu on a phone), %d MB in all", Texture::Held().here / megabyte,
                Texture::Held().phone / megabyte, platform::MemoryInUse());

    PerformanceTracker* tracker = PerformanceTracker::Current();
    if (ImGui::Checkbox("report when a run gets slow", &reportsSlowFrames)) {
        report = nullptr;
        // Cleared in the tracker as well, or the late moment would bring the old report back in
        // the next frame. If the box was just ticked, a new one is begun in the running battle.
        if (tracker) tracker->playerReport = nullptr;
        if (tracker && reportsSlowFrames) tracker->InitReport();
    }
    if (!report) return;
    for (const SpikeState& spike : report->spikeStates) {
        std::string kinds;
        for (const TypeEnemy kind : spike.totalMonsterType) kinds += " " + NameOf(kind);
        ImGui::TextWrapped("%d a second after %d s, with %d foes:%s", spike.fps, spike.timeInBattle,
                           spike.totalMonsterRunning, kinds.c_str());
    }
    if (ImGui::Button("Send the report")) report->Push();
}

static const ConsolePage page("Frames", [] { FrameWatch::Current().Draw(); });
// Creates the module at the start, so that the curves are already filled when the page is opened.
static const AtStart watching([] { FrameWatch::Current(); });

}  // namespace game
