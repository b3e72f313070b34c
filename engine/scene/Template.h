#pragma once
// An authored tree of objects and components: a monster, a bullet, a screen. It is read once, from
// assets/templates/PATH.xml, into one object that is in no scene; everything that is created from it is a
// copy of that one, which can also be looked at without creating anything.
//
//     <object name="Monster 20" tag="Enemy">
//       <Monster20Controller baseHp="60" diveSpeed="7"/>
//       <object name="body" position="0,0.2"><Sprite picture="monsters/20/body"/></object>
//       <template path="effects/shadow" name="shadow" scale="2"/>
//       <figure picture="monsters/bee"/>
//     </object>
//
// Records and lists inside a component are elements named after the field, one for each entry. A reference
// binds to the descendant that is named like the field, or to the path that is written: "body/hit" is below
// its object, "../wing" beside it, "/menu" below the top of the file. assets/templates/README.md tells more.

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Xml.h"
#include "engine/scene/Component.h"

namespace engine {

class TemplateRef;

class Template {
  public:
    const std::string path;

    // Reads as none when there is no such file. It is read when it is first used; its mistakes are logged
    // then, and what is right in it works all the same.
    static TemplateRef Load(std::string_view path);
    // From text instead of a file, under a path that others can mention.
    static const Template& Define(std::string_view path, std::string_view xml);

    // For who reads ahead: the file's tree, on any thread, to be provided to the template later.
    static std::optional<XmlElement> ReadFile(std::string_view path);
    static const Template& Provide(std::string_view path, XmlElement root);

    Object& Create(Object* parent = nullptr,
                   std::optional<Vec2> position = {}) const;  // the place in the world
    // Without the components that need a run: for menus.
    Object& CreateLooks(Object* parent = nullptr) const;

    // What it is made of. Nothing in it is active, and nothing in it may be changed.
    const Object& Original() const;
    template <class T>
    const T* Find() const {  // on itself first, then below; null for none
        return Original().FindBelow<T>();
    }

    explicit Template(std::string_view templatePath) : path(templatePath) {}

  private:
    friend TemplateRef;
    Object& Place(std::unique_ptr<Object> copy, Object* parent, std::optional<Vec2> position) const;

    mutable std::optional<XmlElement> source;  // until it is first used
    mutable std::unique_ptr<Object> original;
    mutable bool beingRead = false;
    bool isThere = false;  // otherwise it is only a path that somebody has asked for
};

// A template that is mentioned in a field; reads as none until one is set that exists. Using none throws, and
// says which one was looked for.
class TemplateRef {
  public:
    TemplateRef() = default;
    TemplateRef(const Template* target) : what(target) {}

    const Template* Get() const { return what && what->isThere ? what : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }
    const Template* operator->() const { return &**this; }
    const Template& operator*() const {
        if (!*this) ThrowNone();
        return *what;
    }
    bool operator==(const TemplateRef&) const = default;

  private:
    [[noreturn]] void ThrowNone() const;

    const Template* what = nullptr;
};

template <>
struct ValueText<TemplateRef> {
    static constexpr const char* expected =
        "a template: its path under assets/templates, such as monsters/20";
    static std::string ToText(const TemplateRef& ref) { return ref ? ref->path : ""; }
    static bool FromText(TemplateRef& ref, std::string_view path);
};

}  // namespace engine
