#pragma once
// What a ship can do: its skills circle it in bubbles, or with the other tab what it gives to all ships and
// pets. One of them is explained below, and can be learned further there.

#include <memory>
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/player/save/ships/MountDetail.h"

namespace engine {
class Box;
class Button;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class CurrencyCostItemUI;
class ModelLook;
class ShipEffects;
class SkillOrb;
class ViewTabs;

class UIMountDetailStatusSkillListController final : public Component {
    COMPONENT(UIMountDetailStatusSkillListController, Component)

  public:
    Event<const ActiveSkillDetail&> callbackOnClickUpgradeActiveSkill;
    Event<const PassiveSkillDetail&> callbackOnClickUpgradePassiveSkill;

    void ShowTab(std::string_view tab);  // "skills" or "bonus"
    void StartRefresh(const std::shared_ptr<MountDetail>& ship);
    void StartPlayUpgradeEffect();

    void OnCreated() override;

  private:
    // What the page says of one of them.
    struct Card {
        const Picture* icon = nullptr;
        std::string kind, name, description;
        std::string stat, now, next;  // its main value; no next: it stays as it is
        int level = 0;                // 0: it has none
        int stars = 0;                // that it still needs; 0: it is there
        UpgradeSkillMountResult::Status status{};
        int gold = 0, hearts = 0;
    };
    template <class Skill>
    Card CardOf(const Skill& skill) const;
    static Card CardOf(const BonusEffectDetail& effect);

    void ShowFriends();
    void Collect();
    void ShowOrbs();
    void Select(size_t index);
    void ShowCard(const Card& card);
    void OnClickButtonUpgrade();

    TemplateRef orb;
    Ref<Box> words;
    Ref<Object> orbs, values, hearts, locked;
    Ref<ViewTabs> tabs;
    Ref<ModelLook> stage;
    Ref<ShipEffects> effects;
    Ref<Label> textType, textName, textInfo, textStat, textNow, textNext, textHearts, textLocked,
        textButtonUpgrade;
    Ref<Object> arrow;
    Ref<ImageView> heart;
    std::vector<Ref<ImageView>> otherShips, otherPets;
    Ref<Button> buttonUpgrade;
    Ref<CurrencyCostItemUI> cost;

    std::shared_ptr<MountDetail> ship;
    std::vector<Card> cards;
    std::vector<Ref<SkillOrb>> made;
    size_t selected = 0;
};

}  // namespace game
