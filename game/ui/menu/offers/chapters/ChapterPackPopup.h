#pragma once
// The packs of the chapters, each with a chest of hearts, below the ship whose hearts one hopes for. They
// stay until they are bought. The shop leads here, and who has lost some battles is reminded of them. Its
// template is ui/menu/offers/chapters.

#include "game/catalogue/offers/ChapterPackInfo.h"
#include "game/ui/menu/frame/MenuScreen.h"

namespace engine {
class Label;
}

namespace game {

class ModelLook;
class Picnic;

class ChapterPackPopup final : public MenuScreen {
    COMPONENT(ChapterPackPopup, MenuScreen)

  public:
    static Routine GreetIfDue();

    void OnCreated() override;

  protected:
    void GoTo(const Destination& to) override;  // "newest", or the first
    void Refresh() override;

  private:
    void Look(size_t pack);
    void CountChests() { RefreshSoon(); }

    Ref<Picnic> picnic;
    Ref<ModelLook> ship;
    Ref<Label> title, guarantee;
    std::vector<ChapterPackInfo> packs;
};

}  // namespace game
