#pragma once
// Who may come to help when the player's last ship is lost: other players' teams, and Master Dovra, who is
// always there. The player chooses one of them, or nobody, while the ship waits for the first touch.

#include <memory>
#include <vector>

#include "game/ui/run/RunPanel.h"

namespace engine {
class RowList;
}

namespace game {

struct PartnerInfo;

class PanelListPartnerController final : public RunPanel {
    COMPONENT(PanelListPartnerController, RunPanel)

  public:
    using Partner = std::shared_ptr<PartnerInfo>;

    void Install(std::vector<Partner> listPartnerInfo);   // there has to be somebody
    void Select(const Partner& partner);                  // once more: nobody
    const Partner& Selected() const { return selected; }  // null for nobody

    // Who has never called Master Dovra is shown how.
    bool PointsAt(const PartnerInfo& partner) const;

  protected:
    bool CanBeShown() const override { return !partners.empty(); }

  private:
    Ref<RowList> rows;
    std::vector<Partner> partners;
    Partner selected;
    int mostInSight = 2;
    float heightOfRow = 130;
};

}  // namespace game
