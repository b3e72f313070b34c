#include "engine/scene/Template.h"

#include <fstream>
#include <iterator>
#include <map>

#include "engine/base/Log.h"
#include "engine/base/Xml.h"
#include "engine/scene/Copier.h"
#include "engine/scene/TemplateReader.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

std::map<std::string, std::unique_ptr<Template>, std::less<>>& Known() {
    static auto& known = *new std::map<std::string, std::unique_ptr<Template>, std::less<>>;
    return known;
}

std::string FileOf(std::string_view path) { return "assets/templates/" + std::string(path) + ".xml"; }

}  // namespace

const Template* Template::Load(std::string_view path) {
    if (const auto found = Known().find(path); found != Known().end()) return found->second.get();
    std::ifstream file(FileOf(path), std::ios::binary);
    if (!file) {
        LogError("there is no template " + FileOf(path));
        return nullptr;
    }
    return &Define(path, {std::istreambuf_iterator<char>(file), {}});
}

const Template& Template::Define(std::string_view path, std::string xml) {
    std::unique_ptr<Template>& defined = Known()[std::string(path)];
    if (!defined) defined.reset(new Template(path));
    defined->xml = std::move(xml);
    defined->original.reset();
    return *defined;
}

const Object& Template::Original() const {
    if (original) return *original;
    if (std::exchange(beingRead, true)) throw std::logic_error("template " + path + " contains itself");
    const std::string file = FileOf(path);
    const std::optional<XmlElement> root = ParseXml(std::exchange(xml, {}), file);
    original = root ? TemplateReader(file).Read(*root) : Object::Detached(path);
    beingRead = false;
    return *original;
}

Object& Template::Create(Object* parent, std::optional<Vec2> position) const {
    return Place(Copier::Copy(Original(), Copier::What::Everything), parent, position);
}

Object& Template::CreateLooks(Object* parent) const {
    return Place(Copier::Copy(Original(), Copier::What::Looks), parent, {});
}

Object& Template::Place(std::unique_ptr<Object> copy, Object* parent, std::optional<Vec2> position) const {
    Object& place = parent ? *parent : World::Current().Scene();
    if (position) copy->SetLocalPosition(place.Place().Inverse() * *position);
    return place.Adopt(std::move(copy));
}

bool ValueText<TemplateRef>::FromText(TemplateRef& ref, std::string_view path) {
    const Template* found = path.empty() ? nullptr : Template::Load(path);
    if (!found && !path.empty()) return false;
    ref = found;
    return true;
}

}  // namespace engine
