// The console's page "Pictures": of the screen, of one thing alone, and of how it moves.

#include <imgui/imgui.h>
#include <imgui/imgui_stdlib.h>

#include "engine/app/ScreenPictures.h"
#include "engine/base/Log.h"
#include "engine/draw/pictures/Texture.h"
#include "game/app/developer/capture/CaptureFiles.h"
#include "game/app/developer/capture/CaptureGIF.h"
#include "game/app/developer/capture/ObjectImageSnapshot.h"
#include "game/app/developer/capture/ScreenCapture.h"
#include "game/app/developer/console/Console.h"
#include "game/app/developer/console/Fields.h"

namespace game {

namespace {

// What lies below the console, as "Capture_.png".
Routine TakeOne() {
    // The console would cover the screen, so it closes and a frame passes before the picture is
    // asked for. It opens again only when no picture is wanted any more; opening it sooner could
    // put it into the picture. The file name has no number, so each picture replaces the one
    // before.
    Console& console = Console::Current();
    console.Close();
    co_await NextFrame();
    ScreenPictures::Current().Ask(&console, [](const Image& picture) {
        const ScreenCapture& how = ScreenCapture::Current();
        if (SaveAs(Scaled(picture, how.ScreenshotWidth), how.ScreenshotDir, how.ScreenshotPrefix))
            LogInfo("Screenshot Captured!");
    });
    co_await Until([] { return !ScreenPictures::Current().AreWanted(); });
    console.Open();
}

void ShowScreen() {
    ScreenCapture& capture = ScreenCapture::Current();
    // Taking the picture lasts several frames, which a button's handler can't wait for, so it runs
    // as a routine.
    if (ImGui::Button("One")) World::Current().routines.Start(TakeOne());
    ImGui::SameLine();
    if (ImGui::Button("Record")) {  // until the console opens again
        // The page is drawn by the console itself, which has to be out of the way before frames
        // are recorded.
        Console::Current().Close();
        capture.recording = true;
    }
    ImGui::SameLine();
    if (ImGui::Button("Same away")) capture.StartRemoveDuplicate();
    ImGui::SameLine();
    if (ImGui::Button("Write")) capture.StartWriteAllFilestoDisk();
    ImGui::SameLine();
    if (ImGui::Button("Forget")) capture.StartRemoveall();
    ImGui::Text("%zu pictures%s, %zu written", capture.listTexture.size(),
                capture.IsFull() ? " and no room for more" : "", capture.written);
    ImGui::TextDisabled("%s", GetFullPath(capture.ScreenshotDir).c_str());
}

// A module of the world, so that the fields, the last picture and the film last from one frame to
// the next; the page itself keeps nothing.
struct ObjectSnapshotTest : Module {
    explicit ObjectSnapshotTest(World&) {}
    std::string objectToSnapshot = "ships/narwhal", clip = "Idle";
    ObjectImageSnapshot snapshot{.snapshotTextureWidth = 512, .snapshotTextureHeight = 512};
    Image last;
    std::shared_ptr<Texture> img, shown;  // shown: of the frame that is being drawn
    int written = 0;
    Routine filming;

    void Take() {
        const TemplateRef what = Template::Load(objectToSnapshot);
        // When the name is wrong, the picture shown before stays.
        if (!what) return LogError("there is no template " + objectToSnapshot);
        last = snapshot.TakeTemplateSnapshot(*what);
        // The texture's function holds its own copy of the picture, so a later Take can change
        // last without touching it.
        img = std::make_shared<Texture>([image = last] { return image; });
    }

    void Draw() {
        ImGui::InputText("template", &objectToSnapshot);
        ImGui::InputText("clip", &clip);
        ImGui::SliderFloat("units", &snapshot.unitsAcross, 0.5f, 6, "%.1f across");
        ImGui::SliderInt("pixels", &snapshot.snapshotTextureWidth, 32, 1024);
        // The one slider sets both sides, so pictures made here are square.
        snapshot.snapshotTextureHeight = snapshot.snapshotTextureWidth;
        if (ImGui::Button("Look")) Take();
        ImGui::SameLine();
        if (ImGui::Button("Write it")) {
            // Taken anew, so that sliders moved since the last look count. The empty name below
            // becomes "Object Snapshot", and writing again replaces that file.
            Take();
            SaveAsPng(last, {}, "snapshots");
        }
        ImGui::SameLine();
        if (ImGui::Button("Film the clip")) {
            // TakeSequence numbers its files from this counter and stops by it; left at 40, the
            // next film would begin with picture 41. The routine keeps the counter's address,
            // which is why it is a field and not a local variable.
            written = 0;
            CaptureGIF how{.ScreenshotWidth = snapshot.snapshotTextureWidth,
                           .stateName = clip,
                           .unitsAcross = snapshot.unitsAcross};
            filming.Stop();  // both would write the same files
            if (const TemplateRef figure = Template::Load(objectToSnapshot))
                filming = World::Current().routines.Start(CaptureGIF::TakeSequence(how, figure, &written));
        }
        if (written > 0) ImGui::Text("%d pictures written", written);
        // imgui merely notes the picture now and it is drawn later in the frame. This second
        // pointer keeps the texture alive until the next Draw, even if img is replaced.
        shown = img;
        if (shown) ShowPicture(*shown, {1, 1}, 0.5f);
    }
};

// The page is a constant of the file and is made as the program starts; its function runs whenever
// the page is drawn, and a folded header skips its part.
const ConsolePage page("Pictures", [] {
    if (ImGui::CollapsingHeader("Of the screen", ImGuiTreeNodeFlags_DefaultOpen)) ShowScreen();
    if (ImGui::CollapsingHeader("Of one thing", ImGuiTreeNodeFlags_DefaultOpen))
        World::Current().Get<ObjectSnapshotTest>().Draw();
});

}  // namespace
}  // namespace game
