#pragma once
// Copies objects with all below them: from templates, which keep one of each kind to copy from, and from live
// objects.

#include <memory>
#include <vector>

#include "engine/scene/Object.h"

namespace engine {

class Copier {
  public:
    enum class What { Everything, Looks };  // looks: without the components that need a run

    // The copy is in no scene yet.
    static std::unique_ptr<Object> Copy(const Object& original, What what);
    // A component makes room for one of a class that derives from its own, which takes over all that was
    // authored of it. Whoever in the tree refers to the old one refers to the new one then.
    static Component& Replace(Component& old, const ComponentType& by, Object& tree);

  private:
    struct Pair {
        const Referable* original;
        Referable* copy;  // null for what was left out
    };

    std::unique_ptr<Object> CopyTree(const Object& original);
    void CopyComponent(const Component& original, const ComponentType& as, Object& owner);
    void Refer(Object& copy);

    What what = What::Everything;
    bool refers = false;
    std::vector<Pair> pairs;
};

}  // namespace engine
