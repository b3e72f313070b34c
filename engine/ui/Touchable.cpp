/*
 * Answers whether an element may be used now: its own switches come first, then those of the
 * groups around it, outwards until one that stands alone.
 */
#include "engine/ui/Touchable.h"

#include "engine/ui/Group.h"

namespace engine {

DESCRIBE(Touchable) { AUTHORED(usable, margin); }
DESCRIBE(Group) { AUTHORED(opacity, grey, usable, blocksTouches, alone); }

bool Touchable::IsUsable() const {
    if (!usable || !IsEnabled()) return false;
    for (const Object* o = &GetObject(); o; o = o->Parent())
        if (const Group* group = o->Find<Group>(); group && group->IsSwitchedOn()) {
            if (!group->usable) return false;
            if (group->alone) break;
        }
    return true;
}

}  // namespace engine
