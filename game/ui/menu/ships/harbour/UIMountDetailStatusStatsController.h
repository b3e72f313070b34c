#pragma once
// What a ship is worth and how it gets further: its attack and speed, its level with the golden button that
// raises it, for as long as it is held, and its hearts on the way to the next star, or to its first flight.
// It shows and asks; the page decides and acts.

#include <functional>
#include <memory>

#include "engine/base/Event.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Button;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class CurrencyCostItemUI;
struct MountDetail;

class UIMountDetailStatusStatsController final : public Component {
    COMPONENT(UIMountDetailStatusStatsController, Component)

  public:
    std::function<bool()> feed;  // the next level; false: not now
    Event<> callbackOnSummon, callbackOnEvolve, callbackOnQuickBuy;

    void StartRefresh(const std::shared_ptr<MountDetail>& ship);
    void Feed(int levelBefore);  // counts up what the new level has brought

    void OnCreated() override;
    void OnFrame() override;

  private:
    void ShowLevel();
    void ShowStars();
    void ShowAttack(double power, double plus);
    Routine HoldToRepeat();

    Ref<Label> textDamage, textDamagePlus, textSpeed, textLevel, textCap, textHearts, textFeed;
    Ref<ImageView> progressLeveling, progressEvolution;
    Ref<Button> buttonFeed, buttonEvolve, buttonQuickBuy;
    Ref<CurrencyCostItemUI> cost, quickBuyPrice;
    Ref<Object> level, shine;  // of who is there; what calls for the next star
    Ref<ImageView> heart;

    std::shared_ptr<MountDetail> mountDetail;
    int attack = 0, attackPlus = 0;  // as they are shown
    Tween counting;
    Routine holding;
    bool hasRepeated = false;  // the finger that is lifted now has done its part
};

}  // namespace game
