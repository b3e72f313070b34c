#pragma once
// The ships that the player has left, a heart for each. A lost one breaks and stays as a shadow.

#include <vector>

#include "engine/draw/pictures/Picture.h"
#include "engine/scene/Template.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/Kinds.h"
#include "game/ui/run/RunPanel.h"

namespace game {

class HealthBarOfPlayerController : public RunPanel {
    COMPONENT(HealthBarOfPlayerController, RunPanel)
  public:
    void Install(int hp);  // once in a run
    void SetHp(int hp);    // nothing for more than it was installed with
    int Hp() const { return shownHp; }

    // The small picture of a ship, for panels that tell where it is.
    static const Picture* GetMountSprite(MountType mountType);

    void OnCreated() override;

  protected:
    bool CanBeShown() const override { return isInstalled; }

  private:
    void ShowHeart(size_t index, bool isFull);

    TemplateRef heart;
    Ref<Object> hearts;
    Ref<Label> txtHP;  // "x3", where the hearts are too many to count at a glance

    std::vector<Ref<ImageView>> currentHp;
    int shownHp = 0;
    bool isInstalled = false;
};

}  // namespace game
