#pragma once
// Changes what the player sees: from the title to the menu, from the menu into the fight. A scene is an
// authored tree, assets/scenes/NAME.xml, written like a template, or one that is made in code:
//
//     SCENE(bullets) { Object::Create("gun", &scene).Add<Gun>(); }
//
// Its files are read in the background while the old scene goes on. Then the old one goes, whole, before
// anything in the new one is told that it was created; only what is in World::Lasting() stays.

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/World.h"

namespace engine {

class Scenes : public Module {
  public:
    using Make = void (*)(Object& scene);

    explicit Scenes(World& ofWorld) : world(ofWorld) {}
    static Scenes& Current() { return World::Current().Get<Scenes>(); }

    // The routine ends when the new scene is there. An unknown name is logged, and the old scene stays.
    // Loading another one meanwhile takes its place.
    Routine Load(std::string name);
    bool IsLoading() const { return static_cast<bool>(loading); }
    float Progress() const { return loading ? progress : 1; }  // 0 to 1; 1 when nothing is being loaded
    const std::string& Name() const { return name; }

    static void Register(const char* name, Make make);
    static std::vector<std::string> MadeInCode();

  private:
    struct Files;
    static Files ReadFiles(std::string scene);
    static Routine Change(Scenes* self, std::string next);

    World& world;
    Routine loading;
    float progress = 0;
    std::string name;
};

}  // namespace engine

#define SCENE(sceneName)                                                        \
    static void MakeScene_##sceneName(::engine::Object& scene);                 \
    [[maybe_unused]] static const bool registeredScene_##sceneName =            \
        (::engine::Scenes::Register(#sceneName, &MakeScene_##sceneName), true); \
    static void MakeScene_##sceneName([[maybe_unused]] ::engine::Object& scene)
