#pragma once
// What templates, clips and checks know of a component class: its name, the fields that designers author, and
// the operations that clips and event lists may call.
//
//     class Monster20Controller : public IMonsterController {         // header
//         COMPONENT(Monster20Controller, IMonsterController)
//       public:
//         void Shoot();
//
//     DESCRIBE(Monster20Controller) {                                 // source file, once
//         AUTHORED(diveSpeed, pauseAfterDive, animator);
//         OPERATIONS(Shoot, Finish);
//     }

#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Type.h"

namespace engine {

class Component;

struct ComponentType {
    // The calls that a component overrides; it is only told of those.
    enum Told : uint32_t {
        Frame = 1,
        LateFrame = 2,
        Step = 4,
        ContactEnter = 8,
        ContactStay = 16,
        ContactExit = 32,
        Focus = 64,
        Quit = 128,
        Children = 256,
        ParticleHit = 512,
        ParticleStay = 1024,
    };

    struct Operation {
        const char* name;
        // The argument is the one written in the clip or event list, empty for none.
        void (*call)(Component& component, const std::string& argument);
        bool takesArgument;
    };

    const char* name;
    const ComponentType* base = nullptr;
    Component* (*create)() = nullptr;  // none for a class that is only a base
    uint32_t told = 0;
    bool needsRun = false;  // left out where an object is made for its looks only
    Fields fields;
    std::vector<Operation> operations;

    explicit ComponentType(const char* typeName) : name(typeName), fields(typeName) {}

    bool Is(const ComponentType& type) const {
        for (const ComponentType* t = this; t; t = t->base)
            if (t == &type) return true;
        return false;
    }
    const Operation* FindOperation(std::string_view operation) const;

    // Its authored fields and those of its bases, with their places in the component.
    struct Member {
        const Field* field;
        const Type* type;
        uint32_t offset;
        bool refers;  // it is or holds references to objects or components
    };
    const std::vector<Member>& Members() const;

    static const ComponentType* Find(std::string_view name);  // null for a name that no class has
    static std::vector<const ComponentType*> All();           // by name
    static void Register(const ComponentType& type);

  private:
    mutable std::vector<Member> members;  // listed when first asked for
};

namespace detail {

float NumberIn(const std::string& argument);

template <auto Method>
struct OperationCall;
template <class T, void (T::*Method)()>
struct OperationCall<Method> {
    static constexpr bool takesArgument = false;
    static void Call(Component& component, const std::string&) { (static_cast<T&>(component).*Method)(); }
};
template <class T, class A, void (T::*Method)(A)>
struct OperationCall<Method> {
    static constexpr bool takesArgument = true;
    static void Call(Component& component, const std::string& argument) {
        if constexpr (std::is_arithmetic_v<A>)
            (static_cast<T&>(component).*Method)(static_cast<A>(NumberIn(argument)));
        else
            (static_cast<T&>(component).*Method)(argument);
    }
};

template <class T, class Root>
uint32_t ToldOf() {
    uint32_t told = 0;
    if (!std::is_same_v<decltype(&T::OnFrame), decltype(&Root::OnFrame)>) told |= ComponentType::Frame;
    if (!std::is_same_v<decltype(&T::OnLateFrame), decltype(&Root::OnLateFrame)>)
        told |= ComponentType::LateFrame;
    if (!std::is_same_v<decltype(&T::OnStep), decltype(&Root::OnStep)>) told |= ComponentType::Step;
    if (!std::is_same_v<decltype(&T::OnContactEnter), decltype(&Root::OnContactEnter)>)
        told |= ComponentType::ContactEnter;
    if (!std::is_same_v<decltype(&T::OnContactStay), decltype(&Root::OnContactStay)>)
        told |= ComponentType::ContactStay;
    if (!std::is_same_v<decltype(&T::OnContactExit), decltype(&Root::OnContactExit)>)
        told |= ComponentType::ContactExit;
    if (!std::is_same_v<decltype(&T::OnParticleHit), decltype(&Root::OnParticleHit)>)
        told |= ComponentType::ParticleHit;
    if (!std::is_same_v<decltype(&T::OnParticleStay), decltype(&Root::OnParticleStay)>)
        told |= ComponentType::ParticleStay;
    if (!std::is_same_v<decltype(&T::OnFocus), decltype(&Root::OnFocus)>) told |= ComponentType::Focus;
    if (!std::is_same_v<decltype(&T::OnQuit), decltype(&Root::OnQuit)>) told |= ComponentType::Quit;
    if (!std::is_same_v<decltype(&T::OnChildrenChanged), decltype(&Root::OnChildrenChanged)>)
        told |= ComponentType::Children;
    return told;
}

template <class T, class Root>
ComponentType MakeComponentType(const char* name, void (*describe)(ComponentType&)) {
    ComponentType type(name);
    type.base = &T::Base::StaticType();
    type.needsRun = type.base->needsRun;
    type.fields.base = &type.base->fields;
    type.told = ToldOf<T, Root>();
    if constexpr (!std::is_abstract_v<T>) type.create = []() -> Component* { return new T(); };
    describe(type);
    return type;
}

}  // namespace detail
}  // namespace engine

#define COMPONENT(Class, BaseClass)                                                  \
  public:                                                                            \
    using Self = Class;                                                              \
    using Base = BaseClass;                                                          \
    static const ::engine::ComponentType& StaticType();                              \
    const ::engine::ComponentType& GetType() const override { return StaticType(); } \
                                                                                     \
  private:                                                                           \
    static void Describe(::engine::ComponentType& type);

#define DESCRIBE(Class)                                                                                \
    const ::engine::ComponentType& Class::StaticType() {                                               \
        static const ::engine::ComponentType type =                                                    \
            ::engine::detail::MakeComponentType<Class, ::engine::Component>(#Class, &Class::Describe); \
        return type;                                                                                   \
    }                                                                                                  \
    [[maybe_unused]] static const bool registered##Class =                                             \
        (::engine::ComponentType::Register(Class::StaticType()), true);                                \
    void Class::Describe([[maybe_unused]] ::engine::ComponentType& type)

// Fields that templates may set, each by its own name or, with Key(member, "name"), by another.
#define AUTHORED(...)                           \
    do {                                        \
        using ThisRecord = Self;                \
        ::engine::Fields& fields = type.fields; \
        FOR_EACH(ENGINE_ADD_FIELD, __VA_ARGS__) \
    } while (false)

#define ENGINE_ADD_OPERATION(method)                                                           \
    type.operations.push_back({#method, &::engine::detail::OperationCall<&Self::method>::Call, \
                               ::engine::detail::OperationCall<&Self::method>::takesArgument});
// Methods that clips and event lists may call: without an argument, or with one number or text.
#define OPERATIONS(...)                             \
    do {                                            \
        FOR_EACH(ENGINE_ADD_OPERATION, __VA_ARGS__) \
    } while (false)

// The component is left out where its object is created for its looks only.
#define NEEDS_RUN() type.needsRun = true
