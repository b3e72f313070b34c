/*
 * Changes scenes in a single routine, which Load starts after stopping the one before. A scene
 * made in code is built by its registered function once the old scene has gone. For one from a
 * file, a background job reads the tree and its templates, the templates are made over several
 * frames, the old scene is left, and the new tree is built piece by piece before the world gets it
 * whole.
 */
#include "engine/scene/Scenes.h"

#include <algorithm>
#include <map>
#include <memory>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Xml.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/files/AssetFile.h"
#include "engine/files/Background.h"
#include "engine/scene/Template.h"
#include "engine/scene/TemplateReader.h"

namespace engine {

namespace {
std::map<std::string, Scenes::Make, std::less<>>& InCode() {
    // Made at first use, because SCENE registers while statics are still being set up, in no fixed
    // order between source files.
    static std::map<std::string, Scenes::Make, std::less<>> scenes;
    return scenes;
}
}  // namespace

void Scenes::Register(const char* name, Make make) { InCode()[name] = make; }

std::vector<std::string> Scenes::MadeInCode() {
    std::vector<std::string> names;
    for (const auto& [name, make] : InCode()) names.push_back(name);
    return names;
}

// What a scene is made of: its own tree, and the templates in it, those that others contain first.
struct Scenes::Files {
    std::string file;
    std::optional<XmlElement> scene;
    std::vector<std::pair<std::string, XmlElement>> templates;
    bool isTold = false;

    void ReadTemplatesIn(const XmlElement& element) {
        const XmlElement::Attribute* const path = element.name == "template" ? element.Find("path") : nullptr;
        // Marked as seen before it is read, so templates that contain each other do not recurse
        // forever, and a missing file is tried once. It is added after its own contents: if the
        // scene uses A and A contains B, the list is B, A.
        if (path && !std::ranges::count(seen, path->value)) {
            seen.push_back(path->value);
            if (auto root = Template::ReadFile(path->value)) {
                ReadTemplatesIn(*root);
                templates.emplace_back(path->value, std::move(*root));
            }
        }
        for (const XmlElement& child : element.children) ReadTemplatesIn(child);
    }

  private:
    std::vector<std::string> seen;
};

// Runs on another thread.
Scenes::Files Scenes::ReadFiles(std::string scene) {
    Files files;
    files.file = "assets/scenes/" + scene + ".xml";
    if (const auto text = ReadAsset("scenes/" + scene + ".xml")) files.scene = ParseXml(*text, files.file);
    if (files.scene) files.ReadTemplatesIn(*files.scene);
    return files;
}

static int CountElements(const XmlElement& element) {
    int count = 1;
    for (const XmlElement& child : element.children) count += CountElements(child);
    return count;
}

static Routine LeaveScene(World* world) {
    // Taken before NewScene, after which Scene() is another object.
    const Ref<Object> old = &world->Scene();
    world->NewScene("between scenes");
    co_await Until([&old] { return !old; });
}

Routine Scenes::Load(std::string next) {
    loading.Stop();
    progress = 0;
    // Started without an owner, so the routine does not end with the scene it removes.
    loading = world.routines.Start(Change(this, std::move(next)));
    return loading;
}

Routine Scenes::Change(Scenes* self, std::string next) {
    if (const auto made = InCode().find(next); made != InCode().end()) {
        co_await LeaveScene(&self->world);
        self->name = next;
        Guarded("making scene " + next, [&] { made->second(self->world.Scene()); });
        co_return;
    }

    // Shared with the background job, which may still write here after this routine was stopped.
    const auto read = std::make_shared<Files>();
    Background::Current().Run([read, next] { *read = ReadFiles(next); }, [read] { read->isTold = true; });
    co_await Until([&read] { return read->isTold; });
    Files& files = *read;
    if (!files.scene) {
        LogError("there is no scene " + next + ": neither " + files.file + " nor one made in code");
        co_return;
    }
    // All that can be made ahead while the old scene goes on: a few small templates in each frame, or one
    // large one. Counted, not timed, so that the same run is the same again.
    constexpr int elementsEachFrame = 150;
    int made = 0;
    // The extra step keeps the divisor above zero. With 4 templates and 5 children there are 10
    // steps, and the templates bring progress to 0.4.
    const float steps = static_cast<float>(files.templates.size() + files.scene->children.size() + 1);
    for (auto& [path, root] : files.templates) {
        const int size = CountElements(root);
        // Sizes 100, 40 and 200 give 140 in one frame and 200 alone in the next: the first of a
        // frame is let through whatever its size.
        if (made > 0 && made + size > elementsEachFrame) {
            made = 0;
            co_await NextFrame();
        }
        made += size;
        Pictures::ExpectAllIn(Template::Provide(path, std::move(root)).Original());
        self->progress += 1 / steps;
    }
    co_await NextFrame();
    co_await LeaveScene(&self->world);
    TemplateReader reader(files.file);
    reader.Begin(*files.scene);
    while (reader.Next()) {
        self->progress += 1 / steps;
        co_await NextFrame();
    }
    self->name = next;
    std::unique_ptr<Object> scene = reader.Finish();
    Pictures::ExpectAllIn(*scene);
    self->world.NewScene(std::move(scene));
}

}  // namespace engine
