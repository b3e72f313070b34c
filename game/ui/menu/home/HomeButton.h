#pragma once
// A button that leads to another place of the menu, from home or from any other. It is there as long as there
// is something behind it, and has a badge when something waits. Its templates are ui/menu/home/isle and way;
// those at the foot of a house are ui/place/foot-way.

#include <vector>

#include "engine/scene/Component.h"
#include "game/ui/menu/NoticeBadgeManager.h"
#include "game/ui/menu/frame/Place.h"

namespace engine {
class ImageView;
class Label;
}  // namespace engine

namespace game {

struct WSHomeScreenResponse;
class LoopAnimation;

class HomeButton final : public Component {
    COMPONENT(HomeButton, Component)

  public:
    bool IsThere(const WSHomeScreenResponse& news) const;
    Notices Waiting(const WSHomeScreenResponse& news) const;  // behind it
    void Refresh(const WSHomeScreenResponse& news);

    static void RefreshBelow(const Object& screen, const WSHomeScreenResponse& news);

    void OnCreated() override;

  private:
    std::string to;
    std::string tab;         // of that place; none: as it wants
    Ref<Object> badgePlace;  // none: the button itself
    Vec2 badgeOffset{-12, -12};
    bool hasBadge = true;
    Ref<Label> text;             // when what it is called may change
    Ref<LoopAnimation> hopping;  // while it wants to be noticed
    Ref<Object> glow;
    Ref<Object> lit;                    // shines while something waits there
    std::vector<Ref<ImageView>> dusky;  // lie in the dusk while nothing does
};

}  // namespace game
