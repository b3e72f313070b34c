#pragma once
// What came of the last run, shown in the menu once, over the last picture of the fight: the score counts up,
// and what was collected comes in behind it.

#include <memory>
#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "game/ui/widgets/CountingLabel.h"

namespace game {

class LastFight;
class ModelLook;
struct DataSubmitScore;

class RunResultPanel : public Component {
    COMPONENT(RunResultPanel, Component)
  public:
    // Ends when the player leaves it; at once when there was no run.
    Routine Show();
    bool WantsAnother() const { return wantsAnother; }  // run like that one

    Ref<LastFight> fight;  // behind the results of all runs

    void OnCreated() override;

  private:
    Routine Present(std::shared_ptr<DataSubmitScore> result);
    void Close();
    void ShowShip(const DataSubmitScore& result) const;

    Ref<Group> view;
    Ref<Object> best;
    Ref<ModelLook> look;  // of the ship that flew
    Ref<CountingLabel> score, gold, foes, bosses;
    Ref<Label> record;
    std::vector<Ref<Object>> rows;  // come in one after the other
    Ref<Button> close, again;
    bool wantsAnother = false;
};

}  // namespace game
