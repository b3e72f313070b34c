#include "engine/ui/Interface.h"

namespace engine {

Interface::Interface(World& world) {
    world.Join(Moment::Layout, [this] { LayOut(); });
}

void Interface::LayOutNow(Box& anyBox) {
    Box* root = &anyBox;
    while (Box* parent = root->Parent()) root = parent;
    root->LayOutBelow(Axis::Across);
    root->LayOutBelow(Axis::Up);
}

void Interface::LayOut() {
    std::erase_if(roots, [](const Ref<Box>& root) { return !root; });
    for (const Ref<Box>& root : roots)
        if (root->IsActive()) LayOutNow(*root);
}

}  // namespace engine
