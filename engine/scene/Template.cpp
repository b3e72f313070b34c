/*
 * Keeps one Template for each path, which all references to that path share. Its XML, read from a
 * file or handed in, becomes an original object when that is first needed, and Create and
 * CreateLooks place copies of it in the world.
 */
#include "engine/scene/Template.h"

#include <map>
#include <utility>

#include "engine/files/AssetFile.h"
#include "engine/scene/Copier.h"
#include "engine/scene/TemplateReader.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

std::map<std::string, std::unique_ptr<Template>, std::less<>>& Known() {
    // Never deleted, so pointers to templates hold even while other statics are destroyed at exit.
    static auto& known = *new std::map<std::string, std::unique_ptr<Template>, std::less<>>;
    return known;
}

Template& At(std::string_view path) {
    const auto found = Known().find(path);  // a fight asks for some by name
    if (found != Known().end()) return *found->second;
    return *Known().emplace(path, std::make_unique<Template>(path)).first->second;
}

std::string FileOf(std::string_view path) { return "templates/" + std::string(path) + ".xml"; }

}  // namespace

TemplateRef Template::Load(std::string_view path) {
    if (path.empty()) return {};
    Template& known = At(path);
    // Only looks for the file; reading waits for Original. The reference keeps the template even
    // if there is no file, so ThrowNone can name the path.
    known.isThere = known.isThere || AssetExists(FileOf(path));
    return &known;
}

std::optional<XmlElement> Template::ReadFile(std::string_view path) {
    const std::optional<std::string> text = ReadAsset(FileOf(path));
    return text ? ParseXml(*text, "assets/" + FileOf(path)) : std::nullopt;
}

const Template& Template::Provide(std::string_view path, XmlElement root) {
    Template& known = At(path);
    known.isThere = true;
    // An original already made stays, and the new tree is dropped.
    if (!known.original) known.source = std::move(root);
    return known;
}

const Template& Template::Define(std::string_view path, std::string_view xml) {
    Template& known = At(path);
    known.isThere = true;
    // Unlike Provide, this replaces what was made: references from an earlier Original() are no
    // longer valid.
    known.original.reset();
    known.source = ParseXml(xml, "assets/" + FileOf(path)).value_or(XmlElement{.name = "object"});
    return known;
}

const Object& Template::Original() const {
    if (original) return *original;
    // If A contains B and B contains A, reading comes back to A while its mark is still set, and
    // throws instead of recursing.
    if (std::exchange(beingRead, true)) throw std::logic_error("template " + path + " contains itself");
    if (!source) source = ReadFile(path).value_or(XmlElement{.name = "object"});
    original = TemplateReader("assets/" + FileOf(path)).Read(*source);
    source.reset();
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
    // From world to parent: under a parent merely shifted by (10, 0), the position (12, 5) becomes
    // (2, 5). Set before Adopt, so the copy joins already in its place.
    if (position) copy->SetLocalPosition(place.Place().Inverse() * *position);
    return place.Adopt(std::move(copy));
}

bool ValueText<TemplateRef>::FromText(TemplateRef& ref, std::string_view path) {
    ref = Template::Load(path);
    return ref || path.empty();
}

void TemplateRef::ThrowNone() const {
    throw MissingReference(what ? "there is no assets/" + FileOf(what->path)
                                : "used a template that was never set");
}

}  // namespace engine
