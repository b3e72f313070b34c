/*
 * Turns an XML tree into a detached object tree in two passes. The first goes down the elements:
 * ReadChild finds or makes an object or component, and ReadFields, ReadElements, ReadElement and
 * ReadValue descend from its fields to single texts. References and event calls are not settled
 * there but queued in bindings and calls, with the raw addresses of their fields, which therefore
 * must not move before Finish. Finish is the second pass: it binds what was written, fills open
 * references by name, and checks the event calls last, because that check looks at the bound
 * targets.
 */
#include "engine/scene/TemplateReader.h"

#include <algorithm>
#include <cctype>
#include <utility>

#include "engine/base/TypeText.h"
#include "engine/contact/Layers.h"
#include "engine/draw/pictures/Figures.h"
#include "engine/scene/Component.h"
#include "engine/scene/Copier.h"
#include "engine/scene/EventList.h"
#include "engine/scene/Template.h"

namespace engine {

namespace {

std::string Quoted(std::string_view text) { return "\"" + std::string(text) + "\""; }

// Whatever is not one of these three is taken by ReadChild for a component class.
bool IsObject(const XmlElement& element) {
    return element.name == "object" || element.name == "template" || element.name == "figure";
}

// The attribute that says what an included thing is made from.
std::string_view SourceOf(const XmlElement& element) {
    // An object is made from nothing: the empty name matches no attribute, so ReadOwnAttributes
    // leaves none of them out.
    return element.name == "template" ? "path" : element.name == "figure" ? "picture" : "";
}

// "leftWing" is also called "left wing", "left-wing" or "Left Wing".
bool SameName(std::string_view a, std::string_view b) {
    // Cuts off the next letter or digit and gives it in lower case, or 0 at the end. The casts are
    // needed because isalnum and tolower are undefined for negative char values.
    const auto next = [](std::string_view& text) {
        while (!text.empty() && !std::isalnum(static_cast<unsigned char>(text.front())))
            text.remove_prefix(1);
        if (text.empty()) return 0;
        const int letter = std::tolower(static_cast<unsigned char>(text.front()));
        text.remove_prefix(1);
        return letter;
    };
    while (true) {
        const int x = next(a), y = next(b);
        // "leftWing" and "Left wing" both give l, e, f, t, w, i, n, g and then 0 together; "left"
        // against "leftWing" ends with 0 against w and differs.
        if (x != y) return false;
        if (x == 0) return true;
    }
}

// The nearest descendant of that name.
Object* FindNamed(const Object& object, std::string_view name) {
    // Goes down level by level, so a child is found before a grandchild, whichever branch it is
    // in. The object itself is not compared. The exchange hands the collected children on and
    // leaves next empty.
    std::vector<const Object*> level{&object};
    for (std::vector<const Object*> next; !level.empty(); level = std::exchange(next, {}))
        for (const Object* above : level)
            for (size_t i = 0; i < above->ChildCount(); ++i) {
                if (SameName(above->Child(i).name, name)) return &above->Child(i);
                next.push_back(&above->Child(i));
            }
    return nullptr;
}

// Takes the first that fits out of a list; null for none.
template <class T, class Fits>
T* TakeFirst(std::vector<T*>& list, Fits&& fits) {
    // Taking it out keeps two elements from changing the same thing: the second gets the next one
    // that fits, or none.
    const auto found = std::ranges::find_if(list, fits);
    if (found == list.end()) return nullptr;
    T* const taken = *found;
    list.erase(found);
    return taken;
}

std::string NamesOf(const Fields& fields) {
    std::string names;
    fields.ForEach(
        [&](const Field& field, size_t) { names += (names.empty() ? "" : ", ") + std::string(field.key); });
    return names.empty() ? "no fields" : names;
}

}  // namespace

std::unique_ptr<Object> TemplateReader::Read(const XmlElement& root) {
    Begin(root);
    while (Next()) continue;
    return Finish();
}

void TemplateReader::Begin(const XmlElement& root) {
    // A wrong root is reported but still read, into an empty object.
    if (!IsObject(root))
        Mistake(root.line, "expected <object>, <template> or <figure> instead of <" + root.name + ">");
    // Kept by address, so the XML tree has to outlive the last Next. Finish no longer needs it,
    // since bindings hold copies of their paths.
    source = &root;
    made = Include(root);
    // Taken before any child is read, so that it lists just what Include brought. It is a member
    // because the calls of Next may be frames apart.
    present.emplace(*made);
    ReadOwnAttributes(*made, root);
}

bool TemplateReader::Next() {
    // One call reads a child with everything below it. Neither next nor bindings nor calls are set
    // back, so a reader is good for one tree.
    if (next == source->children.size()) return false;
    ReadChild(*made, source->children[next++], *present);
    return true;
}

std::unique_ptr<Object> TemplateReader::Finish() {
    // The tree is complete now, so a path may lead to an object that stands further down in the
    // file than the reference.
    for (const Binding& binding : bindings) Bind(binding);
    BindByName(*made);
    for (const Wired& wired : calls) Check(wired);
    // A member is not moved out by a plain return; afterwards the reader has no tree.
    return std::move(made);
}

// ---- objects

// A new object: empty, a copy of an included template, or the parts of a drawing.
std::unique_ptr<Object> TemplateReader::Include(const XmlElement& element) {
    if (element.name == "object") return Object::Detached("object");
    // This source is the attribute, and hides the member of the same name, which is the root
    // element.
    const XmlElement::Attribute* const source = element.Find(SourceOf(element));
    // Gives an empty object in place of what could not be made, so that the element's attributes
    // and children still have somewhere to go. The mistake gets the line of the attribute, or that
    // of the element when the attribute is missing.
    const auto expected = [&](const char* what) {
        Mistake(source ? source->line : element.line,
                "<" + element.name + ">: expected " + std::string(SourceOf(element)) + "=\"" + what + "\"" +
                    (source ? " instead of " + Quoted(source->value) : ""));
        return Object::Detached("object");
    };
    if (element.name == "figure") {
        const FigureEntry* const figure = source ? Figures::Find(source->value) : nullptr;
        return figure ? Figures::Make(*figure) : expected("a drawing that is cut into parts");
    }
    // A missing attribute and a path without a template end alike, as a reference that reads as
    // none.
    const TemplateRef included = source ? Template::Load(source->value) : TemplateRef();
    if (!included) return expected("the path of a template");
    // A logic_error from the included template or from copying it costs this one object, not the
    // whole file.
    try {
        return Copier::Copy(included->Original(), Copier::What::Everything);
    } catch (const std::logic_error& error) {
        Mistake(element.line, error.what());
        return Object::Detached("object");
    }
}

// Plain pointers, the object goes on owning them. An entry is taken out before its component is
// replaced, so none is left dangling here.
TemplateReader::Present::Present(const Object& object) {
    for (const auto& component : object.Components()) components.push_back(component.get());
    for (size_t i = 0; i < object.ChildCount(); ++i) children.push_back(&object.Child(i));
}

void TemplateReader::Furnish(Object& object, const XmlElement& element) {
    // Listed before the first child is read; otherwise a component that one element adds would be
    // changed by the next element of the same class.
    Present here(object);
    ReadOwnAttributes(object, element);
    for (const XmlElement& child : element.children) ReadChild(object, child, here);
}

// Elements of the same class or name change what came with an included template, and one of a more special
// class takes its place; others add to it.
void TemplateReader::ReadChild(Object& object, const XmlElement& child, Present& here) {
    if (IsObject(child)) {
        // Just an object with a name can mean a child that is there already; templates and figures
        // add one. The names must be equal to the letter, unlike in BindByName: "Body" does not
        // change an included "body".
        const XmlElement::Attribute* const name = child.name == "object" ? child.Find("name") : nullptr;
        Object* known =
            name ? TakeFirst(here.children, [&](const Object* own) { return own->name == name->value; })
                 : nullptr;
        Furnish(known ? *known : object.Adopt(Include(child)), child);
        return;
    }
    const ComponentType* const type = ComponentType::Find(child.name);
    // A class without create is reported like an unknown one.
    if (!type || !type->create) return Mistake(child.line, "there is no component class " + child.name);
    // The same class is sought through the whole list first, so a component of a base class is
    // replaced just when no exact one is left.
    Component* known =
        TakeFirst(here.components, [&](const Component* own) { return &own->GetType() == type; });
    // Nothing has been read into a component that is still in the list, so no queued address
    // points into the one that is replaced here.
    if (!known)
        if (Component* plain =
                TakeFirst(here.components, [&](const Component* own) { return type->Is(own->GetType()); }))
            known = &Copier::Replace(*plain, *type, *made);
    ReadComponent(known ? *known : object.Add(*type), child);
}

void TemplateReader::ReadOwnAttributes(Object& object, const XmlElement& element) {
    // The path or picture has already served Include and is no attribute of the object.
    for (const XmlElement::Attribute& attribute : element.attributes)
        if (attribute.name != SourceOf(element)) ReadOwnAttribute(object, attribute);
}

void TemplateReader::ReadOwnAttribute(Object& object, const XmlElement::Attribute& attribute) {
    // Reads the text as the type of value. ReadText returns an empty string when it is right, and
    // otherwise what it expected; then set is not called and the object stays as it was.
    const auto read = [&]<class T>(T value, auto&& set) {
        const std::string expected = ReadText(TypeOf<T>(), &value, attribute.value);
        if (expected.empty())
            set(value);
        else
            Mistake(attribute.line,
                    attribute.name + ": expected " + expected + " instead of " + Quoted(attribute.value));
    };
    if (attribute.name == "name")
        object.name = attribute.value;
    else if (attribute.name == "tag")
        object.tag = attribute.value;
    else if (attribute.name == "layer")
        read(Layer(), [&](Layer layer) { object.layer = layer.number; });
    else if (attribute.name == "active")
        read(bool(), [&](bool on) { object.SetActive(on); });
    else if (attribute.name == "position")
        read(Vec2(), [&](Vec2 to) { object.SetLocalPosition(to); });
    else if (attribute.name == "angle")
        read(float(), [&](float to) { object.SetLocalAngle(to); });
    else if (attribute.name == "scale")
        read(Vec2(), [&](Vec2 to) { object.SetLocalScale(to); });
    else if (attribute.name == "depth")
        read(float(), [&](float to) { object.SetDepth(to); });
    else
        Mistake(attribute.line, "an object has no " + attribute.name +
                                    ": expected name, tag, layer, active, position, angle, scale or depth");
}

// ---- components and their fields

void TemplateReader::ReadComponent(Component& component, const XmlElement& element) {
    // This is a switch of the component and not one of its fields, so ReadFields is told below to
    // let the name pass. Without the attribute the switch is not touched, and a component from an
    // included template keeps its own.
    if (const auto* enabled = element.Find("enabled")) {
        bool on = true;
        const std::string expected = ReadText(TypeOf<bool>(), &on, enabled->value);
        if (!expected.empty()) Mistake(enabled->line, "enabled: expected " + expected);
        component.SetEnabled(on);
    }
    ReadFields(component.GetType().fields, &component, element, component.GetObject(), "enabled");
}

void TemplateReader::ReadFields(const Fields& fields, void* record, const XmlElement& element, Object& owner,
                                std::string_view alsoAllowed) {
    // The names that are done with. An attribute keeps child elements of the same name from being
    // read, and the first of several equal elements reads them all.
    std::vector<std::string_view> read;
    for (const XmlElement::Attribute& attribute : element.attributes) {
        const Fields::Found found = fields.Find(attribute.name);
        read.push_back(attribute.name);
        if (found)
            ReadValue(found.field->type(), static_cast<char*>(record) + found.offset, attribute.value,
                      attribute.name, attribute.line, owner);
        else if (attribute.name != alsoAllowed)
            Mistake(attribute.line,
                    element.name + " has no field " + attribute.name + ": expected " + NamesOf(fields));
    }
    for (const XmlElement& child : element.children) {
        if (std::ranges::find(read, child.name) != read.end()) continue;
        read.push_back(child.name);
        const Fields::Found found = fields.Find(child.name);
        // The name is noted already, so several unknown elements of one name are reported once.
        if (!found) {
            Mistake(child.line,
                    element.name + " has no field " + child.name + ": expected " + NamesOf(fields));
            continue;
        }
        // With three elements of one name, the first collects all three here and the other two are
        // passed over above.
        std::vector<const XmlElement*> entries;
        for (const XmlElement& entry : element.children)
            if (entry.name == child.name) entries.push_back(&entry);
        ReadElements(found.field->type(), static_cast<char*>(record) + found.offset, entries, owner);
    }
}

// All elements of one field: the entries of a list or map, or the one value.
void TemplateReader::ReadElements(const Type& type, void* value,
                                  const std::vector<const XmlElement*>& entries, Object& owner) {
    // There is at least one entry, the element that ReadFields came upon.
    const XmlElement& first = *entries.front();
    if (type.kind == Type::Kind::List) {
        // A list that can be resized takes the written length, whatever an included template had.
        // This comes before the entries are read, because they may queue addresses into the list.
        if (type.resize) type.resize(value, entries.size());
        // Three entries for a room of two give a mistake and the first two are read; a single
        // entry leaves the second place as it was.
        if (entries.size() > type.count(value))
            Mistake(first.line, first.name + " has room for " + std::to_string(type.count(value)));
        for (size_t i = 0; i < std::min(entries.size(), type.count(value)); ++i)
            ReadElement(type.element(), type.at(value, i), *entries[i], owner);
    } else if (type.kind == Type::Kind::Map) {
        // Emptied first, so that entries of an included template do not stay beside the written
        // ones.
        type.resize(value, 0);
        for (const XmlElement* entry : entries) {
            if (const auto* key = entry->Find("key"))
                ReadElement(type.element(), type.insert(value, key->value), *entry, owner);
            else
                Mistake(entry->line, "each " + first.name + " needs a key");
        }
    } else {
        // The first one counts, and the mistake points at the second.
        if (entries.size() > 1) Mistake(entries[1]->line, first.name + " is no list: expected it once");
        ReadElement(type, value, first, owner);
    }
}

void TemplateReader::ReadElement(const Type& type, void* value, const XmlElement& element, Object& owner) {
    // Follows the pointer to what it points at, which is made first if there is none; an existing
    // one is changed in place. Pointers with a text form are read as plain values below.
    if (type.kind == Type::Kind::Pointer && !HasTextForm(type)) {
        void* const target = type.get(value);
        ReadElement(type.element(), target ? target : type.make(value), element, owner);
    } else if (type.kind == Type::Kind::Record) {
        ReadFields(type.fields(), value, element, owner, "key");
        // Types are compared by address. The owner is noted because it becomes the target when
        // none is written.
        if (&type == &TypeOf<EventCall>())
            calls.push_back({&owner, static_cast<EventCall*>(value), element.line});
    } else {
        ReadValue(type, value, element.text, element.name, element.line, owner);
    }
}

void TemplateReader::ReadValue(const Type& type, void* value, std::string_view text, std::string_view name,
                               int line, Object& owner) {
    // What the path leads to may not have been read yet, so it is only queued.
    if (type.kind == Type::Kind::Reference) {
        bindings.push_back({&owner, value, &type, std::string(text), line});
        return;
    }
    // Such a list can be written in one text: "left right" makes two entries, and each is queued
    // by the inner call.
    if (type.kind == Type::Kind::List && type.element().kind == Type::Kind::Reference && type.resize) {
        const std::vector<std::string_view> paths = Words(text);
        type.resize(value, paths.size());
        for (size_t i = 0; i < paths.size(); ++i)
            ReadValue(type.element(), type.at(value, i), paths[i], name, line, owner);
        return;
    }
    const std::string expected = ReadText(type, value, text);
    if (!expected.empty())
        Mistake(line, std::string(name) + ": expected " + expected + " instead of " + Quoted(text));
}

// ---- references

Object* TemplateReader::Find(Object& from, std::string_view path) const {
    // An empty path stays at this object, and "/" alone gives the root.
    Object* object = &from;
    if (path.starts_with('/')) {
        object = made.get();
        path.remove_prefix(1);
    }
    while (object && !path.empty()) {
        const std::string_view step = path.substr(0, path.find('/'));
        // Cuts off the step and its slash; the last step has no slash, hence the min. "../wing"
        // leaves "wing", and then min(4, 5) = 4 leaves nothing.
        path.remove_prefix(std::min(path.size(), step.size() + 1));
        if (step == "..")
            object = object->Parent();
        else if (step != ".")
            object = object->FindDescendant(step);
    }
    return object;
}

void TemplateReader::Bind(const Binding& binding) {
    const Type& type = *binding.type;
    // An empty text sets none, even over what an included template had. It counts as written, so
    // BindByName does not fill it.
    if (binding.path.empty()) return type.refer(binding.reference, nullptr);
    Object* const object = Find(*binding.from, binding.path);
    if (!object)
        return Mistake(binding.line,
                       Quoted(binding.from->name) + " finds no object at " + Quoted(binding.path));
    // Without a component class the reference means the object itself.
    if (!type.component) return type.refer(binding.reference, object);
    Component* const component = object->Find(type.component());
    if (!component)
        return Mistake(binding.line,
                       "the object at " + Quoted(binding.path) + " has no " + type.component().name);
    type.refer(binding.reference, component);
}

bool TemplateReader::IsWritten(const void* reference) const {
    // Goes by the address of the field, so it also holds for a binding that found nothing.
    return std::ranges::find(bindings, reference, &Binding::reference) != bindings.end();
}

// Fields that nobody wrote anything for.
void TemplateReader::BindByName(Object& object) {
    for (const auto& component : object.Components())
        for (const ComponentType::Member& member : component->GetType().Members()) {
            const Type& type = *member.type;
            void* const reference = reinterpret_cast<char*>(component.get()) + member.offset;
            if (type.kind != Type::Kind::Reference || type.referred(reference) || IsWritten(reference))
                continue;
            // The field leftWing finds a "left wing" at any depth below. If that has no fitting
            // component, the object's own components are tried next.
            if (Object* const named = FindNamed(object, member.field->key)) {
                if (!type.component)
                    type.refer(reference, named);
                else if (Component* const wanted = named->Find(type.component()))
                    type.refer(reference, wanted);
            }
            // The first other component that fits serves; the component itself is left out, or one
            // that refers to its own class would get itself.
            if (type.component && !type.referred(reference))
                for (const auto& own : object.Components())
                    if (own != component && own->GetType().Is(type.component())) {
                        type.refer(reference, own.get());
                        break;
                    }
        }
    for (size_t i = 0; i < object.ChildCount(); ++i) BindByName(object.Child(i));
}

void TemplateReader::Check(const Wired& wired) {
    EventCall& call = *wired.call;
    // Without a written target the call goes to the object that holds it.
    if (!IsWritten(&call.target)) call.target = wired.from;
    if (!call.target) return;  // reported when it was not found
    std::string known;
    for (const auto& component : call.target->Components()) {
        // The first component that knows the operation decides, even when the argument is wrong.
        if (const auto* operation = component->GetType().FindOperation(call.operation)) {
            // Equal means wrong: it takes an argument and none is given, or it takes none and one
            // is given.
            if (operation->takesArgument == call.argument.empty())
                Mistake(wired.line, call.operation + (operation->takesArgument ? " needs an argument"
                                                                               : " takes no argument"));
            return;
        }
        // Operations of base classes can be called too, so the message names them.
        for (const ComponentType* type = &component->GetType(); type; type = type->base)
            for (const auto& operation : type->operations) known += " " + std::string(operation.name);
    }
    Mistake(wired.line, Quoted(call.target->name) + " has no operation " + Quoted(call.operation) +
                            ": expected one of" + (known.empty() ? " none" : known));
}

}  // namespace engine
