#pragma once
// A letter of the word that a live event has hidden in runs. The run keeps what the ship takes, in that
// order, and the event counts it afterwards.

#include <string>
#include <string_view>

#include "engine/draw/text/TextMesh.h"
#include "game/fight/combat/items/ItemController.h"

namespace game {

class ItemWordEventController : public ItemController {
    COMPONENT(ItemWordEventController, ItemController)
  public:
    void SetWordInfo(std::string_view content);  // one letter; only A to Z can be seen

  protected:
    void Give(GamePlayManager& run, IMountController& ship) override;

  private:
    Ref<TextMesh> letter;
    std::string myContent;
};

}  // namespace game
