#pragma once
// Bullets, monsters, effects and list rows come and go by the hundred: a pool keeps those that went, and
// gives them out again. Pools have names and hold a sub-pool for each template.
//
//     Pool& bullets = Pool::Named("BulletsOfEnemy");
//     co_await bullets.Fill(orb, 40);                     // ahead, one each frame
//     Object& bullet = bullets.Take(orb, muzzle->Position());
//     bullet.Return();                                    // from wherever it ends
//
// On its way back an object's components are told OnReturned, then it is switched off; whatever was begun in
// that life (routines, tweens, delayed calls, subscriptions) is over.

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Template.h"

namespace engine {

class Pool {
  public:
    static Pool& Named(std::string_view name);  // made when it is first asked for

    // Placed first, then active; without a parent it joins the scene. Place and angle are those in the world.
    Object& Take(TemplateRef what, Vec2 position, float angle = 0, Object* parent = nullptr);
    // Makes idle ones until there are that many, in play and idle together. The routine ends when they are
    // there.
    Routine Fill(TemplateRef what, size_t count, size_t eachFrame = 1);
    void FillNow(TemplateRef what, size_t count);

    size_t Count(TemplateRef what) const;  // in play and idle together
    size_t IdleCount(TemplateRef what) const;
    void Trim(TemplateRef what, size_t idleLeft = 0);         // destroys idle ones
    void TrimAllBut(const std::vector<TemplateRef>& needed);  // all idle ones of other templates
    void ReturnAll();

    // Whether idle ones outlive the scene; they go with it unless this is said. Those in play belong to the
    // scene.
    void SetLasting(bool on);

    explicit Pool(std::string_view poolName);
    ~Pool();

  private:
    friend class Object;

    const SubPool* Find(TemplateRef what) const;
    SubPool& Get(TemplateRef what);
    Object& Make(SubPool& sub);
    Object& Idle(SubPool& sub);
    static void Shelve(Object& object);
    static Routine FillOverFrames(Pool* pool, TemplateRef what, size_t count, size_t eachFrame);

    const std::string name;
    bool lasting = false;
    Ref<Object> holder;  // switched off
    std::vector<std::unique_ptr<SubPool>> subPools;
};

}  // namespace engine
