#pragma once
// Makes the object that a template's file describes. A mistake is logged with its place in the file and what
// was expected there; the default stays, and the rest is read.

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Xml.h"
#include "engine/scene/Object.h"

namespace engine {

struct EventCall;

class TemplateReader {
  public:
    explicit TemplateReader(std::string fileName) : file(std::move(fileName)) {}
    std::unique_ptr<Object> Read(const XmlElement& root);

    // The same over some frames: Begin, Next for each object within the root until there is none left,
    // Finish.
    void Begin(const XmlElement& root);
    bool Next();
    std::unique_ptr<Object> Finish();

  private:
    // References are bound once everything is there.
    struct Binding {
        Object* from;
        void* reference;
        const Type* type;
        std::string path;
        int line;
    };
    struct Wired {
        Object* from;
        EventCall* call;
        int line;
    };

    // What came with an included template, and has not been changed by an element yet.
    struct Present {
        std::vector<Component*> components;
        std::vector<Object*> children;
        explicit Present(const Object& object);
    };

    std::unique_ptr<Object> Include(const XmlElement& element);
    void Furnish(Object& object, const XmlElement& element);
    void ReadChild(Object& object, const XmlElement& child, Present& present);
    void ReadOwnAttributes(Object& object, const XmlElement& element);
    void ReadOwnAttribute(Object& object, const XmlElement::Attribute& attribute);
    void ReadComponent(Component& component, const XmlElement& element);
    void ReadFields(const Fields& fields, void* record, const XmlElement& element, Object& owner,
                    std::string_view alsoAllowed);
    void ReadElements(const Type& type, void* value, const std::vector<const XmlElement*>& entries,
                      Object& owner);
    void ReadElement(const Type& type, void* value, const XmlElement& element, Object& owner);
    void ReadValue(const Type& type, void* value, std::string_view text, std::string_view name, int line,
                   Object& owner);

    void Bind(const Binding& binding);
    void BindByName(Object& object);
    void Check(const Wired& wired);
    bool IsWritten(const void* reference) const;
    Object* Find(Object& from, std::string_view path) const;
    void Mistake(int line, std::string_view message) const { LogMistake(file, line, message); }

    const std::string file;
    std::unique_ptr<Object> made;
    const XmlElement* source = nullptr;
    std::optional<Present> present;
    size_t next = 0;
    std::vector<Binding> bindings;
    std::vector<Wired> calls;
};

}  // namespace engine
