// The console's page "Probes": small things that somebody wants to try alone, without the game around them.

#include <imgui/imgui.h>
#include <imgui/imgui_stdlib.h>

#include <chrono>
#include <filesystem>
#include <set>

#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/draw/pictures/Image.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/input/Window.h"
#include "engine/net/Http.h"
#include "engine/scene/Pool.h"
#include "engine/scene/Scenes.h"
#include "game/app/developer/console/Console.h"
#include "game/app/developer/console/Fields.h"
#include "game/app/developer/probes/TestLightning.h"
#include "game/catalogue/remote/EventConfig.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/words/WordCensor.h"
#include "game/catalogue/words/WordFilterInfo.h"
#include "game/core/Names.h"
#include "game/shell/SceneLoader.h"

namespace game {

namespace {

struct Probes : Module {
    explicit Probes(World&) {}

    void JumpToScene() {
        static const std::set<std::string> scenes = [] {
            std::set<std::string> all{SceneName::splash, SceneName::login, SceneName::mainMenu,
                                      SceneName::gamePlay};
            for (const std::string& made : Scenes::MadeInCode()) all.insert(made);
            std::error_code none;  // a phone can't list what ships with the game
            for (const auto& file : std::filesystem::directory_iterator("assets/scenes", none))
                all.insert(file.path().stem().string());
            return all;
        }();
        if (!BeginChoice("scene", Scenes::Current().Name())) return;
        for (const std::string& scene : scenes)
            if (ImGui::Selectable(scene.c_str())) SceneLoader::Instance().LoadLevel(scene);
        EndChoice();
    }

    // What a player may not be called, and how long it takes to find out.
    void CensorWords() {
        ImGui::InputText("a name", &tmpText);
        const auto begun = std::chrono::steady_clock::now();
        const WordCensor::Censored censored = WordCensor(WordFilterInfo::ForNames()).CensorText(tmpText);
        const std::chrono::duration<float, std::milli> taken = std::chrono::steady_clock::now() - begun;
        ImGui::Text("%s  (%.2f ms)", censored.text.c_str(), taken.count());
    }

    static void TellEventValues() {
        const EventConfig& events = RemoteConfig::Get<EventConfig>();
        TypeOf<EventConfig>().fields().ForEach([&](const Field& field, size_t offset) {
            const auto& json =
                *reinterpret_cast<const std::string*>(reinterpret_cast<const char*>(&events) + offset);
            LogInfo(Format(">>> Key: {0} - Json: {1}", field.key, json));
        });
        const DateTime now = Clock::Utc();
        LogInfo(Format(">>> timeStart: {0:yyyy-MM-ddTHH:mm:ssZ}", now));
        LogInfo(Format(">>> timeExpire: {0:yyyy-MM-ddTHH:mm:ssZ}", now + TimeSpan::Days(1)));
    }

    void SetRemoteValues() {
        ImGui::InputText("key", &remoteKey);
        ImGui::InputText("value", &remoteValue);
        if (ImGui::Button("Set")) RemoteConfig::Current().Set(remoteKey, remoteValue);
        ImGui::SameLine();
        if (ImGui::Button("Live events into the log")) TellEventValues();
    }

    void TestPool() {
        ImGui::InputText("pool", &poolName);
        ImGui::InputText("template", &pooled);
        const TemplateRef what = Template::Load(pooled);
        if (!what) return ImGui::TextDisabled("There is no such template.");
        Pool& pool = Pool::Named(poolName);
        ImGui::Text("%zu, of which %zu wait", pool.Count(what), pool.IdleCount(what));
        if (ImGui::Button("Spawn")) last = &pool.Take(what, {});
        ImGui::SameLine();
        if (ImGui::Button("Remove 1 Item") && last) last->Return();
        ImGui::SameLine();
        if (ImGui::Button("Remove")) pool.Trim(what);
        ImGui::SameLine();
        if (ImGui::Button("Return all")) pool.ReturnAll();
    }

    void Download() {
        ImGui::InputText("address", &uri);
        if (ImGui::Button("Download")) {
            image = nullptr;
            told = "...";
            Http::Current().Send(&life, {.url = uri}, [this](const HttpReply& reply) { Show(reply); });
        }
        ImGui::TextWrapped("%s", told.c_str());
        shown = image;
        if (shown) ShowPicture(*shown, size, 0.5f);
    }
    void Show(const HttpReply& reply) {
        using enum HttpReply::Outcome;
        const auto picture =
            reply.IsGood()
                ? Image::Decode({reinterpret_cast<const uint8_t*>(reply.body.data()), reply.body.size()},
                                1 << 22)
                : std::nullopt;
        told = picture          ? Format("{0} x {1}", picture->width, picture->height)
               : reply.IsGood() ? "That is no picture."
               : reply.outcome == Answered
                   ? Format("The server sent an error. Status Code: {0}", reply.status)
               : reply.outcome == Aborted  ? "Request Aborted!"
               : reply.outcome == TimedOut ? "Processing the request Timed Out!"
                                           : "Request Finished with Error! " + reply.error;
        if (!picture) return;
        size = {static_cast<float>(picture->width), static_cast<float>(picture->height)};
        image = std::make_shared<Texture>([made = *picture] { return made; });
    }

    void DrawLightning() {
        ImGui::SliderInt("segments", &lightning.numOfSegments, 2, 30);
        const ImVec2 corner = ImGui::GetCursorScreenPos();
        const float width = ImGui::GetContentRegionAvail().x, height = ImGui::GetFrameHeight() * 2;
        static Random chance;
        TestLightning larger = lightning;
        larger.radius *= height / 2;
        std::vector<ImVec2> line;
        for (const Vec2 point : larger.Points({0, height / 2}, {width, height / 2}, chance))
            line.push_back({corner.x + point.x, corner.y + point.y});
        ImGui::GetWindowDrawList()->AddPolyline(line.data(), static_cast<int>(line.size()),
                                                ImGui::GetColorU32(ImGuiCol_PlotLines), 0, 3);
        ImGui::Dummy({width, height});
    }

    // As a notch and gestures would take it.
    void FitSafeArea() {
        Window* window = Window::Current();
        if (!window) return;
        const Vec2 screen = window->Size();
        int above = static_cast<int>(screen.y - window->SafeArea().max.y),
            below = static_cast<int>(window->SafeArea().min.y);
        bool isChanged = ImGui::SliderInt("above", &above, 0, 200);
        isChanged |= ImGui::SliderInt("below", &below, 0, 200);
        if (isChanged)
            window->SetSafeArea(
                {{0, static_cast<float>(below)}, {screen.x, screen.y - static_cast<float>(above)}});
    }

    void Draw() {
        static constexpr struct {
            const char* title;
            void (Probes::*draw)();
        } sections[] = {{"Go to a scene", &Probes::JumpToScene},
                        {"Names", &Probes::CensorWords},
                        {"Remote values", &Probes::SetRemoteValues},
                        {"A pool", &Probes::TestPool},
                        {"A picture from outside", &Probes::Download},
                        {"Lightning", &Probes::DrawLightning},
                        {"Safe area", &Probes::FitSafeArea}};
        for (const auto& [title, draw] : sections) {
            if (!ImGui::CollapsingHeader(title)) continue;
            ImGui::PushID(title);
            (this->*draw)();
            ImGui::PopID();
        }
    }

    const Referable life;  // waits for answers
    std::string tmpText = "Mirabelle", remoteKey, remoteValue;
    std::string poolName = PoolName::monster, pooled = "monsters/bee";
    Ref<Object> last;
    std::string uri, told;
    std::shared_ptr<Texture> image, shown;  // shown: of the frame that is being drawn
    Vec2 size{1, 1};
    TestLightning lightning;
};

const ConsolePage page("Probes", [] { World::Current().Get<Probes>().Draw(); });

}  // namespace
}  // namespace game
