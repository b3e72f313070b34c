#pragma once
// Presents one thing that the player has just got, in its light: an item, a pet, something to wear, a perk of
// the season or points of it. Opened by PopupManager::CreatePopupReward and its sisters.

#include "game/catalogue/Element.h"
#include "game/ui/cards/rewards/RewardCellController.h"
#include "game/ui/popups/Celebration.h"

namespace game {

class GradeLight;
class ModelLook;
struct ModelInfo;

// What is said and shown of it.
struct PresentedReward {
    const Picture* picture = nullptr;
    const ModelInfo* model = nullptr;  // of a pet: it comes alive
    Element element = Element::unknown;
    std::string name, description;
    int quantity = 0, stars = 0;
    RewardCellController::IconType type{};
    bool isLetter = false;
    ItemID item = ItemID::none;  // none for pets and things to wear
    bool isHatched = false;      // before the player's eyes: it doesn't hatch once more
    bool staysHere = false;      // it doesn't fly home yet

    FlyingGoods From(Vec2 place) const;
    int Worth() const;  // which of several is celebrated most

    // A description takes the place of the thing's own.
    static PresentedReward Of(const WSRewardData& reward, const std::string& description);
    static PresentedReward OfPerk(ItemID perk);
    static PresentedReward OfSeasonPoints(int quantity);
};

void PutBestFirst(std::vector<PresentedReward>& rewards);

class RewardDetailPanelController final : public Celebration {
    COMPONENT(RewardDetailPanelController, Celebration)

  public:
    void Init(const PresentedReward& reward);

  protected:
    std::vector<FlyingGoods> Goods() const override;

  private:
    PresentedReward presented;
    Ref<ImageView> picture, imgLetter, emblem;  // of its element
    Ref<Object> letterContainer, shard, shell, effect4Stars, effect5Stars;
    Ref<GradeLight> lights;
    Ref<ModelLook> look;
    Ref<Label> title, quantity, description;
};

}  // namespace game
