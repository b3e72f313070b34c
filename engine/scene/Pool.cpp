/*
 * Keeps objects made from templates for reuse, in named pools that belong to the current World.
 * Each pool has a sub pool for each template asked of it, and idle objects wait as children of a
 * holder that is switched off. Take brings one out or makes a new one, places it and switches it
 * on last. Object::Return goes the other way: components are told, the object is switched off, its
 * life is ended, and Shelve puts it back under the holder.
 */
#include "engine/scene/Pool.h"

#include <algorithm>
#include <map>

#include "engine/base/Log.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/scene/World.h"

namespace engine {

namespace {
struct Pools : Module {
    explicit Pools(World&) {}
    // Looking up by string_view needs no temporary string, and a map leaves its pools in place
    // when others are added, so references from Named stay good.
    std::map<std::string, Pool, std::less<>> byName;
};
}  // namespace

// The objects that were made from one template.
class SubPool {
  public:
    Pool& pool;
    const TemplateRef what;
    Ref<Object> idle;               // the idle ones are its children
    std::vector<Ref<Object>> made;  // all that have not been destroyed

    SubPool(Pool& in, TemplateRef from) : pool(in), what(from) {}
    size_t Count() const { return std::ranges::count_if(made, IsThere); }
    size_t IdleCount() const { return std::ranges::count_if(made, IsIdle); }
    static bool IsThere(const Ref<Object>& object) { return object && !object->IsDestroyed(); }
    static bool IsIdle(const Ref<Object>& object) { return IsThere(object) && object->IsIdle(); }
};

Pool::Pool(std::string_view poolName) : name(poolName) {}
Pool::~Pool() = default;

Pool& Pool::Named(std::string_view name) {
    auto& pools = World::Current().Get<Pools>().byName;
    const auto found = pools.find(name);
    return found != pools.end() ? found->second : pools.try_emplace(std::string(name), name).first->second;
}

const SubPool* Pool::Find(TemplateRef what) const {
    const auto found = std::ranges::find(subPools, what, [](const auto& sub) { return sub->what; });
    return found == subPools.end() ? nullptr : found->get();
}

SubPool& Pool::Get(TemplateRef what) {
    if (const SubPool* found = Find(what)) return const_cast<SubPool&>(*found);
    Pictures::ExpectAllIn(what->Original());
    // Objects keep a plain pointer to their sub pool. Each is allocated on its own so that it
    // stays put when the list grows.
    return *subPools.emplace_back(std::make_unique<SubPool>(*this, TemplateRef(&*what)));
}

// Where idle ones wait. A scene that has gone took its holder along.
Object& Pool::Idle(SubPool& sub) {
    const World& world = World::Current();
    Object& home = lasting ? world.Lasting() : world.Scene();
    // The holder is made anew when it is gone or no longer sits in the right home, and the check
    // below does the same for the template's own node.
    if (!holder || holder->Parent() != &home) {
        holder = &Object::Create("pool " + name, &home);
        holder->SetActive(false);
    }
    if (!sub.idle || sub.idle->Parent() != holder.Get())
        sub.idle = &Object::Create(sub.what->path, holder.Get());
    return *sub.idle;
}

Object& Pool::Make(SubPool& sub) {
    std::erase_if(sub.made, [](const Ref<Object>& object) { return !object; });
    // It is created below the switched-off holder, so its components are not told of their
    // creation before it is first taken.
    Object& made = sub.what->Create(&Idle(sub));
    made.pool = &sub;
    made.idle = true;
    // Its own switch goes off too, otherwise SetParent in Take would wake it as soon as it reached
    // an active parent.
    made.SetActive(false);
    sub.made.push_back(&made);
    return made;
}

Object& Pool::Take(TemplateRef what, Vec2 position, float angle, Object* parent) {
    SubPool& sub = Get(what);
    Object* taken = nullptr;
    // Searching from the back finds the one shelved last, which SetParent can also take out
    // without a search.
    if (const Object* idle = sub.idle.Get())
        for (size_t i = idle->ChildCount(); i-- > 0 && !taken;)
            if (!idle->Child(i).IsDestroyed()) taken = &idle->Child(i);
    if (!taken) taken = &Make(sub);

    Object& place = parent ? *parent : World::Current().Scene();
    taken->idle = false;
    // The local place is worked out against the new parent before the object is in it, and
    // Keep::Local then preserves it. At a plain parent at (5, 0), a wanted (7, 1) becomes (2, 1).
    taken->SetLocalPosition(place.Place().Inverse() * position);
    taken->SetLocalAngle(angle - place.Angle());
    taken->SetLocalScale(what->Original().LocalScale());
    taken->SetParent(place, Object::Keep::Local);
    // Components are told only now, when place, angle, scale and parent are settled.
    taken->SetActive(true);
    return *taken;
}

void Object::Return() {
    if (!pool) return Destroy();
    if (idle || destroyed) return;
    // Set first, so that a component that calls Return again from OnReturned changes nothing.
    idle = true;
    TellReturned();
    SetActive(false);
    EndLives();
    // A component may have destroyed the object while it was told; then it doesn't go back.
    if (!destroyed) Pool::Shelve(*this);
}

void Object::TellReturned() {
    for (size_t i = 0; i < components.size(); ++i)
        if (components[i]->told.created) Guarded("in OnReturned", [&] { components[i]->OnReturned(); });
    // A child that returns leaves this list, which is why the walk has to cope with removal. Those
    // that remain are told below.
    ForEachChild([](Object& child) {  // what came out of pools and was attached to it goes back there
        if (child.pool) child.Return();
    });
    for (size_t i = 0; i < children.size(); ++i) children[i]->TellReturned();
}

void Object::EndLives() {
    EndLife();
    for (auto& component : components) component->EndLife();
    for (auto& child : children) child->EndLives();
}

void Pool::Shelve(Object& object) {
    object.SetParent(object.pool->pool.Idle(*object.pool), Object::Keep::Local);
}

Routine Pool::Fill(TemplateRef what, size_t count, size_t eachFrame) {
    return World::Current().routines.Start(FillOverFrames(this, what, count, eachFrame));
}

Routine Pool::FillOverFrames(Pool* pool, TemplateRef what, size_t count, size_t eachFrame) {
    // The count is read again each frame, since others may make or destroy objects meanwhile. With
    // none there, a count of 10 and 4 each frame, the totals are 4, 8 and 10. An eachFrame of 0 is
    // taken as 1, or the loop would never end.
    for (size_t have = pool->Count(what); have < count; have = pool->Count(what)) {
        pool->FillNow(what, std::min(count, have + std::max<size_t>(eachFrame, 1)));
        co_await NextFrame();
    }
}

void Pool::FillNow(TemplateRef what, size_t count) {
    SubPool& sub = Get(what);
    // The count is a total, not an addition: with 3 there, a count of 5 makes 2.
    for (size_t have = sub.Count(); have < count; ++have) Make(sub);
}

size_t Pool::Count(TemplateRef what) const {
    const SubPool* sub = Find(what);
    return sub ? sub->Count() : 0;
}

size_t Pool::IdleCount(TemplateRef what) const {
    const SubPool* sub = Find(what);
    return sub ? sub->IdleCount() : 0;
}

void Pool::Trim(TemplateRef what, size_t idleLeft) {
    SubPool& sub = Get(what);
    // The index needs no check of its own, as have was counted from the same list. With 5 idle and
    // idleLeft 2, the first three idle ones go.
    for (size_t have = sub.IdleCount(), i = 0; have > idleLeft; ++i)
        if (SubPool::IsIdle(sub.made[i])) sub.made[i]->Destroy(), --have;
}

void Pool::TrimAllBut(const std::vector<TemplateRef>& needed) {
    // Trim finds the sub pool that is already there, so the list doesn't grow during this walk.
    for (const auto& sub : subPools)
        if (std::ranges::find(needed, sub->what) == needed.end()) Trim(sub->what);
}

void Pool::ReturnAll() {
    for (size_t i = 0; i < subPools.size(); ++i)  // what comes back may take or return others
        for (size_t k = 0; k < subPools[i]->made.size(); ++k)
            if (Object* object = subPools[i]->made[k].Get()) object->Return();
}

void Pool::SetLasting(bool on) {
    lasting = on;
    // The idle objects move along with their holder. Without one, Idle picks the right home when
    // it is first needed.
    if (holder)
        holder->SetParent(on ? World::Current().Lasting() : World::Current().Scene(), Object::Keep::Local);
}

}  // namespace engine
