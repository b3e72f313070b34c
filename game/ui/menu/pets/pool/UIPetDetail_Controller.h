#pragma once
// One pet at its own pool, or its embers or moss: what it can do, and all that the player can do with it. Its
// skills float on lily pads. A kind that isn't here yet is a shadow, and comes for enough shards.

#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/core/Kinds.h"
#include "game/ui/menu/pets/growth/UIPetDetailUpgrade_Controller.h"

namespace engine {
class Button;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class CurrencyCostItemUI;
class LilyPad;
class ModelLook;
class PetShot;
class ShipEffects;
class StarsHelper;
class UIPetList_Controller;
struct IPetInfo;
struct PetDetail;

class UIPetDetail_Controller final : public Component {
    COMPONENT(UIPetDetail_Controller, Component)

  public:
    using Pet = std::shared_ptr<PetDetail>;

    Ref<UIPetList_Controller> page;

    void StartShow(const Pet& pet);
    void StartShow(PetType kind);  // that isn't here yet
    void StartRefresh();
    const Pet& Shown() const { return petDetail; }
    Vec2 Middle() const;  // of who is shown, in the world

    void OnClickButtonFeed();
    void OnClickButtonEvolve();
    void OnClickButtonUpgradeSkill(size_t skill);
    void StartShowSkillRerollController();
    void OnClickButtonUsePet();
    void OnClickButtonSell();
    void OnClickButtonLock();
    void OnClickButtonSummon();

    void OnCreated() override;

  private:
    void ShowPlace(const IPetInfo& info);
    void ShowAttack(const IPetInfo& info);
    void ShowSkills(const IPetInfo& info);
    void ShowGrowth(const IPetInfo& info);
    void ShowShards(const IPetInfo& info);
    void ShowButtons();
    void ExplainAttack();
    bool IsInSquad() const;
    void Grow(std::unique_ptr<PetUpgrade> how);
    Routine Sell();
    Routine SetLock();
    Routine Remove();
    Routine Summon();

    TemplateRef pad;
    Ref<ModelLook> stage;
    Ref<ShipEffects> effects;
    Ref<PetShot> shot;
    Ref<ImageView> food, ground, element, attackIcon, progressLeveling, lock, joinShip;
    Ref<Object> splash, pads, growth, shards, owned, joinSign, isAway;
    Ref<StarsHelper> stars;
    Ref<Label> textName, textAttackName, textAttack, textLevel, textCap, textShards, textGo, textLock,
        textJoin, textFood;
    Ref<Button> go, buttonLock, buttonSell, buttonJoin, attack, buttonReroll;
    Ref<CurrencyCostItemUI> summonPrice;

    Ref<UIPetDetailUpgrade_Controller> upgrade;  // made when something is first given to a pet
    Pet petDetail;
    std::vector<Ref<LilyPad>> made;
    Routine acting;
};

}  // namespace game
