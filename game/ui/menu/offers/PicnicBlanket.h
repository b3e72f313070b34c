#pragma once
// One pack that is offered, laid out on a blanket in the grass: the best of it in the middle, the rest around
// it, and guests where there is room. A tap on a thing explains it. Its template is ui/menu/offers/blanket.

#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Group;
class ImageView;
class Label;
}  // namespace engine

namespace game {

struct WSRewardData;

class PicnicBlanket final : public Component {
    COMPONENT(PicnicBlanket, Component)

  public:
    // The first of the rewards is the best. VIP points are told beside them.
    void Show(const std::vector<WSRewardData>& rewards, int salePercent, size_t guests);
    void SetSold(bool sold);

  private:
    std::vector<Ref<Object>> places;  // of things, the one in the middle first
    std::vector<Ref<ImageView>> guests;
    Ref<Object> sale, sold;
    Ref<Label> txtSale, vipPoints;
    Ref<Group> things;
};

}  // namespace game
