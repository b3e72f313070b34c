/*
 * Reads the assets of each known kind and gives back what was logged on the way as a list of
 * mistakes; it can also name the component classes that no template or scene uses. CheckAssets
 * first lets each kind's reader go through its files, then looks at the templates that are not
 * part of others: whether their clips' calls and fades reach somebody, and at last, over all of
 * them together, whether those who wait for a touch can get one. The checks return nothing but log
 * errors, which one capture, opened before all else, collects. Kinds added through AssetReader
 * have to be there before CheckAssets is called.
 */
#include "engine/app/AssetCheck.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <set>

#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/base/Xml.h"
#include "engine/contact/Collider.h"
#include "engine/contact/Layers.h"
#include "engine/files/AssetFile.h"
#include "engine/motion/Animator.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Template.h"
#include "engine/scene/TemplateReader.h"

namespace engine {

namespace {

// Reading an asset logs what is wrong with it, so that is all there is to do. Paths are without their
// extension.
struct Kind {
    // Below assets, and kept as a bare pointer like the extension, so both have to be texts that
    // last, such as literals.
    const char* folder;
    const char* extension;
    std::function<void(const std::string& path)> read;
};

// What clips call and change belongs to figures; here at least some class has to know it.
void CheckClips(const Clips& clips) {
    const std::string file = "assets/clips/" + clips.path + ".xml: ";
    // The looser of two tests: one class anywhere that knows the operation is enough. CheckCalls
    // later asks whether such a component is within reach in a template.
    const std::vector<const ComponentType*> types = ComponentType::All();
    for (const Clips::Clip& clip : clips.clips)
        for (const Clips::Event& event : clip.events)
            if (std::ranges::none_of(types, [&](auto* type) { return type->FindOperation(event.operation); }))
                LogError(file + clip.name.Text() + " calls " + event.operation +
                         ", which no component can do");
    for (const Clips::Field& field : clips.fields) {
        const ComponentType* type = ComponentType::Find(field.component);
        // An unknown class and an unknown field of a known class end in the same message.
        if (!type || !type->fields.Find(field.field))
            LogError(file + "there is no " + field.component + "." + field.field);
    }
}

void FindIncluded(const XmlElement& element, std::set<std::string>& included) {
    // Null unless the element is a template and has a path, so other elements that happen to have
    // a path aren't taken for an inclusion.
    if (const auto* path = element.name == "template" ? element.Find("path") : nullptr)
        included.insert(path->value);
    for (const XmlElement& child : element.children) FindIncluded(child, included);
}

// A clip's call reaches the animator's own object and those that it is in.
void CheckCalls(const Template& top) {
    top.Original().ForEachBelow<Animator>([&](const Animator& animator) {
        if (!animator.clips) return;
        for (const Clips::Clip& clip : animator.clips->clips)
            for (const Clips::Event& event : clip.events) {
                const auto knows = [&](const auto& component) {
                    return component->GetType().FindOperation(event.operation) != nullptr;
                };
                // Climbs from the animator's object until some component knows the operation; null
                // means that the climb went past the top. This is why just whole templates are
                // checked: an included one may find its answer in an object that it is put into.
                const Object* object = &animator.GetObject();
                while (object && std::ranges::none_of(object->Components(), knows)) object = object->Parent();
                if (!object)
                    LogError("assets/templates/" + top.path + ".xml: the clip " + clip.name.Text() + " of " +
                             animator.clips->path + " calls " + event.operation + " on \"" +
                             animator.GetObject().name + "\", where nothing can do that");
            }
    });
}

// An alpha or a flash of a part that only holds others is seen by nobody: a group has to pass it on.
void CheckPaint(const Template& top) {
    top.Original().ForEachBelow<Animator>([&](const Animator& animator) {
        if (!animator.clips) return;
        // Names told for this animator, so that a part that fades in ten clips gives one message.
        std::set<std::string> told;
        for (const Clips::Strand& strand : animator.clips->strands)
            for (const Clips::Track& track : strand.tracks) {
                const bool isAlpha = track.channel == Clips::Alpha;
                // Other channels, such as those that move a part, do their work on an object that
                // shows nothing itself.
                if (!isAlpha && track.channel != Clips::Flash) continue;
                const std::string& name = animator.clips->parts[track.part];
                const Object* part = animator.GetObject().FindDescendant(name);
                // An alpha needs a component with an opacity or a color, a flash one with a flash;
                // which class has the field doesn't matter.
                const auto shows = [&](const auto& component) {
                    const auto has = [&](const char* field) {
                        return static_cast<bool>(component->GetType().fields.Find(field));
                    };
                    return isAlpha ? has("opacity") || has("color") : has("flash");
                };
                // A part that isn't found is passed over here. The name is inserted last, so only
                // parts that are really reported count as told.
                if (part && std::ranges::none_of(part->Components(), shows) && told.insert(name).second)
                    LogError("assets/templates/" + top.path + ".xml: " + animator.clips->path + " fades \"" +
                             name + "\", where nothing can be seen to fade");
            }
    });
}

// ---- who can be touched

constexpr uint32_t touched = ComponentType::ContactEnter | ComponentType::ContactStay,
                   struck = ComponentType::ParticleHit | ComponentType::ParticleStay;

// Who is told besides the collider's own object.
const Object* AnsweringFor(const Collider& collider) {
    // A linked owner comes before the search. Without one the nearest object above with a
    // component that listens is taken, and those further up are not asked; null if there is none.
    if (const Object* linked = collider.owner.Get()) return linked;
    const Object* above = collider.GetObject().Parent();
    const auto listens = [](const auto& component) { return component->GetType().told & (touched | struck); };
    while (above && std::ranges::none_of(above->Components(), listens)) above = above->Parent();
    return above;
}

// Who waits to be touched or struck has to be where that can happen: on a layer that meets another one with
// somebody on it, or that particles look for.
void CheckHandlers(const std::vector<const Template*>& all) {
    // Both masks are gathered over all templates before one is judged, since a collider of one
    // template may be met by that of another.
    LayerMask peopled, wanted;
    for (const Template* one : all) {
        one->Original().ForEachBelow<Collider>(
            [&](const Collider& collider) { peopled = peopled | LayerMask::Only(collider.Layer()); });
        one->Original().ForEachBelow<ParticleEmitter>(
            [&](const ParticleEmitter& emitter) { wanted = wanted | emitter.hits; });
    }
    for (const Template* one : all) {
        // Starts empty for each template and receives only components that listen, so one that
        // waits for nothing can't be reported.
        std::map<const Component*, std::pair<bool, uint8_t>> reached;  // and a layer on which it waits
        // Makes the visitor for one collider or emitter. Components that don't listen for these
        // calls are left out; the map is shared by reference, the rest is copied.
        const auto hears = [&](uint32_t calls, uint8_t layer, bool isReached) {
            return [&reached, calls, layer, isReached](const Component& component) {
                if (!(component.GetType().told & calls)) return;
                auto& known = reached[&component];
                // One way to be reached is enough and isn't lost again: a component seen first on
                // layer 3 without a partner and then on layer 5 with one goes from false, 3 to
                // true, 5.
                known = {known.first || isReached, layer};
            };
        };
        one->Original().ForEachBelow<Collider>([&](const Collider& collider) {
            const uint8_t layer = collider.Layer();
            const auto tell = [&](uint32_t calls, bool isReached) {
                const auto visit = hears(calls, layer, isReached);
                // The second of the two may be null, which the test below skips.
                for (const Object* object : {&std::as_const(collider.GetObject()), AnsweringFor(collider)})
                    if (object)
                        for (const auto& component : object->Components()) visit(*component);
            };
            // One common bit is enough. Where layer 3 meets 3 and 5, the masks share a bit as soon
            // as either has a collider, and the one at hand counts too, so a layer that meets
            // itself is reached.
            tell(touched, (Layers::MetBy(layer).bits & peopled.bits) != 0);
            // Being struck depends on the emitters alone: some template has to have one that looks
            // for this layer.
            tell(struck, wanted.Has(layer));
        });
        one->Original().ForEachBelow<ParticleEmitter>([&](const ParticleEmitter& emitter) {
            // Components beside an emitter hear of its hits without a collider, so it is enough
            // that it looks for any layer. The 0 merely fills the place of a layer for the
            // message.
            const auto visit = hears(struck, 0, emitter.hits.bits != 0);
            for (const auto& component : emitter.GetObject().Components()) visit(*component);
        });
        // Several components of one class in a template give a single message.
        std::set<std::string> names;
        for (const auto& [component, known] : reached)
            if (!known.first && names.insert(component->GetType().name).second)
                LogError("assets/templates/" + one->path + ".xml: " + component->GetType().name +
                         " waits on the layer " + Layers::NameOf(known.second) + ", which nothing looks for");
    }
}

const Kind ownKinds[] = {
    {"clips", ".xml",
     [](const std::string& path) {
         // Clips that couldn't be loaded come as null; there is nothing left to check in them.
         if (const Clips* clips = Clips::Load(path)) CheckClips(*clips);
     }},
    {"templates", ".xml", [](const std::string& path) { Template::Load(path)->Original(); }},
    {"scenes", ".xml",
     [](const std::string& path) {
         const std::string file = "scenes/" + path + ".xml";
         // A file that can't be read counts as an empty text, so the parser is what finds fault
         // with it, under the file's name.
         if (const auto root = ParseXml(ReadAsset(file).value_or(""), "assets/" + file))
             TemplateReader("assets/" + file).Read(*root);
     }},
    {"texts", ".csv", &Texts::Check},
};

std::vector<Kind>& KindsOfTheGame() {
    // Lives in the function so that an AssetReader made during the static initialisation of
    // another file finds it ready.
    static std::vector<Kind> kinds;
    return kinds;
}

// Answers paths below the folder without their extension: assets/templates/ui/Button.xml becomes
// ui/Button. A folder that doesn't exist gives an empty list.
std::vector<std::string> FilesIn(std::string_view name, std::string_view extension = ".xml") {
    std::vector<std::string> paths;
    const std::filesystem::path folder = std::filesystem::path("assets") / name;
    if (std::filesystem::exists(folder))
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
            if (entry.path().extension() == extension)
                paths.push_back(entry.path().lexically_relative(folder).replace_extension().generic_string());
    // Directories are listed in no fixed order; sorted, the mistakes come in the same order on
    // each machine.
    std::ranges::sort(paths);
    return paths;
}

}  // namespace

AssetReader::AssetReader(const char* folder, const char* extension,
                         std::function<void(const std::string&)> read) {
    KindsOfTheGame().push_back({folder, extension, std::move(read)});
}

std::vector<std::string> CheckAssets() {
    LogCapture log;
    // Asked for its effect alone: mistakes in the table are logged now, inside the capture, and
    // not in the middle of some asset.
    Layers::MetBy(0);  // the table of layers is read when it is first used
    const auto read = [](const Kind& kind) {
        // Each file is guarded by itself, so one that throws doesn't keep the others from being
        // read.
        for (const std::string& path : FilesIn(kind.folder, kind.extension))
            Guarded("reading " + path, [&] { kind.read(path); });
    };
    std::ranges::for_each(ownKinds, read);
    std::ranges::for_each(KindsOfTheGame(), read);
    std::set<std::string> included;  // these may rely on what they are put into
    const std::vector<std::string> templates = FilesIn("templates");
    // All templates are searched before the first is checked, as one may be included by another
    // that comes later in the list.
    for (const std::string& path : templates)
        FindIncluded(Template::ReadFile(path).value_or(XmlElement()), included);
    std::vector<const Template*> whole;
    for (const std::string& path : templates)
        if (!included.contains(path))
            Guarded("checking " + path, [&] {
                // Put in before the checks, so CheckHandlers still sees it if one of them throws.
                // The list holds plain pointers: the templates have to stay loaded until that is
                // through.
                whole.push_back(&*Template::Load(path));
                CheckCalls(*whole.back());
                CheckPaint(*whole.back());
            });
    Guarded("looking for whom nothing can touch", [&] { CheckHandlers(whole); });

    // In the order in which they were first logged, each text once, as a template that is read
    // again for another may log the same again. Warnings count as well as errors.
    std::vector<std::string> mistakes;
    for (const LogCapture::Line& line : log.lines)
        if (line.level != LogLevel::Info && !std::ranges::count(mistakes, line.message))
            mistakes.push_back(line.message);
    return mistakes;
}

static void FindClasses(const XmlElement& element, std::set<const ComponentType*>& used) {
    // The classes above a used one count as used too. An element that isn't a component finds no
    // type, and the loop ends before it begins.
    for (const ComponentType* type = ComponentType::Find(element.name); type; type = type->base)
        used.insert(type);
    for (const XmlElement& child : element.children) FindClasses(child, used);
}

// Goes by the names of elements in the files alone, so a class that nothing but code adds is
// listed as well.
std::vector<std::string> UnusedComponents() {
    std::set<const ComponentType*> used;
    for (const char* folder : {"templates/", "scenes/"})
        for (const std::string& path : FilesIn(folder)) {
            const std::string file = folder + path + ".xml";
            if (const auto root = ParseXml(ReadAsset(file).value_or(""), "assets/" + file))
                FindClasses(*root, used);
        }
    std::vector<std::string> names;
    // A type without a create can't be made from a file, so it isn't missed there.
    for (const ComponentType* type : ComponentType::All())
        if (type->create && !used.contains(type)) names.emplace_back(type->name);
    return names;
}

}  // namespace engine
