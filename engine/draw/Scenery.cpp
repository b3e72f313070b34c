/*
 * Keeps a list of enabled drawables and draws it once for each picture. A drawable enters the list
 * when enabled and leaves an empty slot when disabled; the drawing pass closes the gaps, looks up
 * the group above each drawable and gives the renderer that group's opacity, grey and flash before
 * the drawable draws itself. Sprites that are cut come back during the pass to ask for a mask,
 * which is then shared until the next picture. The camera enabled last sets the view of the world.
 */
#include "engine/draw/Scenery.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawGroup.h"
#include "engine/draw/Drawn.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/SpriteMask.h"

namespace engine {

DESCRIBE(Camera) { AUTHORED(zoom); }

// Switching the camera off doesn't clear this, so Present and Scenery::Draw ask IsActive() first.
void Camera::OnEnabled() { World::Current().Get<Scenery>().camera = this; }

// Size and screen stay those of the renderer's view; centre, angle and zoom are the camera's.
View Camera::GetView() const {
    const Renderer* renderer = Renderer::Current();
    View view = renderer ? renderer->views[Renderer::World] : Renderer::battleView;
    view.centre = Position();
    view.angle = GetObject().Angle();
    view.zoom = zoom;
    return view;
}

View Camera::Present() {
    const Ref<Camera>& camera = World::Current().Get<Scenery>().camera;
    if (camera && camera->IsActive()) return camera->GetView();
    const Renderer* renderer = Renderer::Current();
    return renderer ? renderer->views[Renderer::World] : Renderer::battleView;
}

Rect Camera::Shown() const {
    const Renderer* renderer = Renderer::Current();
    const View view = GetView();
    return view.Shown(renderer ? renderer->ScreenSize() : view.screen.Size());
}

DESCRIBE(Drawn) { AUTHORED(layer, order); }
DESCRIBE(DrawGroup) { AUTHORED(opacity, grey, flash, together, layer, order); }

void DrawGroup::OnEnabled() { World::Current().Get<Scenery>().GroupsChanged(); }
void DrawGroup::OnChildrenChanged() { World::Current().Get<Scenery>().GroupsChanged(); }

void Drawn::OnEnabled() {
    // The scenery counts its versions from 1, so 0 makes the next GroupOf search anew.
    groupsVersion = 0;
    World::Current().Get<Scenery>().Add(*this);
}
void Drawn::OnDisabled() { World::Current().Get<Scenery>().Remove(*this); }

Scenery::Scenery(World& world) {
    world.Join(Moment::Picture, [this] {
        if (Renderer* renderer = Renderer::Current()) Draw(*renderer);
    });
}

void Scenery::Add(Drawn& drawn) {
    if (all.size() ==
        all.capacity()) {  // those that left stay in the list until a picture, and there may be none
        // Erasing keeps the sequence, so what was enabled later stays on top, but the places
        // behind a gap shift and are numbered again.
        std::erase(all, nullptr);
        for (uint32_t i = 0; i < all.size(); ++i) all[i]->place = i;
    }
    drawn.place = static_cast<uint32_t>(all.size());
    all.push_back(&drawn);
}

void Scenery::Remove(Drawn& drawn) {
    // The slot is emptied, not erased, so that the places of the others stay right.
    if (drawn.place < all.size() && all[drawn.place] == &drawn) all[drawn.place] = nullptr;
}

DrawGroup* Scenery::GroupOf(Drawn& drawn) const {
    const Object* parent = drawn.GetObject().Parent();
    if (drawn.parent != parent || drawn.groupsVersion != groupsVersion) {
        drawn.parent = parent;
        drawn.groupsVersion = groupsVersion;
        drawn.group = drawn.GetObject().FindAbove<DrawGroup>();
    }
    return drawn.group.Get();
}

// What a group has in all, with those that it lies in.
void Scenery::Prepare(DrawGroup& group, Renderer& renderer) {
    // The work is done once per picture, however many drawables and inner groups ask for it.
    if (group.picture == renderer.Number()) return;
    group.picture = renderer.Number();
    const bool isOn = group.IsSwitchedOn();
    group.within = isOn ? Renderer::Within{.opacity = group.opacity, .grey = group.grey, .flash = group.flash}
                        : Renderer::Within();
    // Numbers run from 1 to 4095 and then begin again, because 0 stands for not drawn together:
    // the 4096th such group gets 1.
    group.number = isOn && group.together ? static_cast<uint16_t>(groupsTogether++ % 4095 + 1) : 0;
    group.leftOut = group.isDrawnByOwner;
    const Object* above = group.GetObject().Parent();
    DrawGroup* outer = above ? above->FindAbove<DrawGroup>() : nullptr;
    if (!outer) return;
    // The outer group must be complete before its values are taken over: opacity 0.5 within 0.5
    // gives 0.25, the stronger grey wins, and a visible outer flash replaces the inner one.
    Prepare(*outer, renderer);
    group.leftOut = group.leftOut || outer->leftOut;
    group.within.opacity *= outer->within.opacity;
    group.within.grey = std::max(group.within.grey, outer->within.grey);
    if (outer->within.flash.a > 0) group.within.flash = outer->within.flash;
}

void Scenery::Draw(Renderer& renderer) {
    unions.clear();
    groupsTogether = 0;
    if (camera && camera->IsActive()) renderer.views[Renderer::World] = camera->GetView();
    renderer.SetWithin({});
    const DrawGroup* present = nullptr;
    size_t kept = 0;
    for (size_t i = 0; i < all.size(); ++i) {
        Drawn* const drawn = all[i];
        if (!drawn) continue;
        // This comes before the checks that skip a drawable, so that one that isn't seen now stays
        // in the list.
        all[kept] = drawn;
        drawn->place = static_cast<uint32_t>(kept++);

        DrawGroup* const group = GroupOf(*drawn);
        if (group) Prepare(*group, renderer);
        if (group && (group->leftOut || group->within.opacity <= 0)) continue;
        if (group != present) renderer.SetWithin(group ? group->within : Renderer::Within());
        present = group;

        // Parts of a thing lie at its depth, each as much nearer or farther as it says itself.
        const auto depthOf = [](const Object* object) {
            float depth = 0;
            for (; object; object = object->Parent()) depth += object->Depth();
            return depth;
        };
        // Members of a group drawn together all carry the group's layer, order, depth and number;
        // their own order comes last and tells them apart.
        DrawOrder order{drawn->layer, drawn->order, 0};
        if (group && group->number)
            order = {group->layer, group->order, depthOf(&group->GetObject()), group->number, drawn->order};
        else
            order.depth = depthOf(&drawn->GetObject());
        Guarded("drawing", [&] { drawn->Draw(renderer, order); });
    }
    all.resize(kept);
    renderer.SetWithin({});
}

int Scenery::MaskAt(Renderer& renderer, const DrawOrder& order) {
    constexpr size_t most = 64;
    // Each mask that reaches has its bit: the first and the third give 5. Masks after the 64th
    // have none and take no part.
    uint64_t members = 0;
    for (size_t i = 0; i < std::min(masks.size(), most); ++i)
        if (masks[i]->picture && masks[i]->Reaches(order)) members |= uint64_t{1} << i;
    if (members == 0) return 0;
    const Renderer::Within before = renderer.GetWithin();
    // The same masks within another outer mask give another shape, so both must match.
    for (const Union& known : unions)
        if (known.members == members && known.outer == before.mask) return known.mask;

    // The shapes are drawn without the opacity, grey and flash of the group that is being drawn;
    // these return after EndMask.
    renderer.SetWithin({.camera = before.camera});
    const int mask = renderer.BeginMask(before.mask);
    for (size_t i = 0; i < std::min(masks.size(), most); ++i)
        if (members >> i & 1)
            renderer.Sprite(*masks[i]->picture, Picture::PlaceFor(masks[i]->GetObject().Place()), {});
    renderer.EndMask();
    renderer.SetWithin(before);
    unions.push_back({members, before.mask, mask});
    return mask;
}

}  // namespace engine
