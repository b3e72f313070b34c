#pragma once
// The ships that the player has left: for each of them a little one like that which flies. A lost one breaks
// and stays as a shadow.

#include <vector>

#include "engine/draw/pictures/Picture.h"
#include "engine/scene/Template.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/core/Kinds.h"
#include "game/ui/run/RunPanel.h"

namespace game {

class HealthBarOfPlayerController : public RunPanel {
    COMPONENT(HealthBarOfPlayerController, RunPanel)
  public:
    void Install(int hp);  // once in a run
    void SetHp(int hp);    // nothing for more than it was installed with

    // The small picture of a ship, for panels that tell where it is.
    static const Picture* GetMountSprite(MountType mountType);

    void OnCreated() override;
    void OnFrame() override;

  protected:
    bool CanBeShown() const override { return isInstalled; }

  private:
    void ShowLife(size_t index, bool isFull);
    void RefreshImageHP();

    TemplateRef life;
    Ref<Object> lives;
    Ref<Label> txtHP;  // "x3"

    std::vector<Ref<ImageView>> currentHp;
    int shownHp = 0;
    const Picture* shownShip = nullptr;
    bool isInstalled = false;
};

}  // namespace game
