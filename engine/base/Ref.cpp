/*
 * Counts the holders of a shared link: the target has one share from its creation and each AnyRef
 * that points to the link has another, and whoever gives up the last one deletes it.
 */
#include "engine/base/Ref.h"

#include <string>

namespace engine {

Referable::Referable() : link(new Link{this, 1, 0, false}) {}

Referable::~Referable() {
    link->target = nullptr;
    if (--link->holders == 0) delete link;
}

void AnyRef::Release() {
    if (link && --link->holders == 0) delete link;
}

void ThrowMissing(const char* type) {
    // __PRETTY_FUNCTION__ ends in "[T = game::Ship]": only that is of use.
    const std::string_view text = type;
    const size_t start = text.rfind("= ");
    throw MissingReference(
        "used a reference that reads as none: " +
        std::string(start == text.npos ? text : text.substr(start + 2, text.size() - start - 3)));
}

}  // namespace engine
