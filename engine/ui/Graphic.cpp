/*
 * Has the box laid out anew when a graphic comes or goes, as its natural size counts there.
 */
#include "engine/ui/Graphic.h"

namespace engine {

DESCRIBE(Graphic) { AUTHORED(color, catchesTouches); }

void Graphic::OnEnabled() {
    Drawn::OnEnabled();
    SizeChanged();
}

void Graphic::OnDisabled() {
    Drawn::OnDisabled();
    SizeChanged();
}

void Graphic::SizeChanged() const {
    if (Box* box = GetObject().Find<Box>()) box->Changed();
}

}  // namespace engine
