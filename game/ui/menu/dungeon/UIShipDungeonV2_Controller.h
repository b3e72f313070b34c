#pragma once
// The ship's dungeons, a page of the chooser of battles: three gates in the rock below the island, of which
// today's stands open. Its stages are carts on rails, full of what is won there; a finger pulls the next one
// before the gate. Its template is ui/menu/dungeon/page.

#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"
#include "game/catalogue/Element.h"

namespace engine {
class Button;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class ClockTicker;
class CurrencyCostItemUI;
class DungeonCart;
class ModelLook;
class Passing;
class UIItemSimple;
struct DOShipDungeonV2StageDetail;

class UIShipDungeonV2_Controller final : public Component {
    COMPONENT(UIShipDungeonV2_Controller, Component)

  public:
    void Refresh();

    void OnCreated() override;
    void OnEnabled() override;

  private:
    // ---- dungeons
    void EnterGate(size_t gate);
    void Choose(int dungeon);
    void ShowGates();
    // ---- its stages
    void ChooseStage(int stage);
    void ShowStage();
    void ShowMonsters(const DOShipDungeonV2StageDetail& stage);
    void ArrangeCarts(float at);
    Routine Play();
    Routine TakeNow();

    Ref<Label> textDungeonName, textStaminaCost, textAttempt, textShipLevel;
    Ref<ClockTicker> txtTimeExpired;
    std::vector<Ref<ImageView>> recommended, monsters, attempts;
    Ref<ImageView> inside, emblem;
    std::vector<Ref<Button>> gates;  // beside the open one
    std::vector<Ref<Object>> challenges;
    std::vector<Ref<UIItemSimple>> specials;
    Ref<Passing> passing;
    Ref<Object> rails, cart, lockPanel;
    Ref<Button> buttonPlay, btnClaim, question, ship, leftPetButton, rightPetButton;
    Ref<CurrencyCostItemUI> txtDiamondRequired;
    Ref<ModelLook> flying;
    std::vector<Ref<ImageView>> pets;
    std::vector<Ref<DungeonCart>> carts;
    std::vector<int> closedGates;  // the dungeons of the gates beside
    Routine doing;
};

}  // namespace game
