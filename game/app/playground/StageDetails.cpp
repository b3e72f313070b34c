// The details of any map of the story, or of a floor of the tower: --scene details --map 5-2. The button that
// starts goes on to the next difficulty, and then to the next map.

#include "engine/app/Options.h"
#include "engine/scene/Component.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/save/GameStart.h"
#include "game/ui/menu/story/UIPanelStoryMapDetail.h"

namespace game {

namespace {

std::string chosen = "1-1";
const AddedOption option("--map", "CHAPTER-MAP",
                         "which one the scene details begins with; 0-9 is the ninth map of the tower",
                         [](const std::string& said) { chosen = said; });

}  // namespace

class SampleDetails final : public Component {
    COMPONENT(SampleDetails, Component)

  public:
    void OnStarted() override { StartRoutine(Begin()); }

  private:
    Routine Begin() {
        co_await Until(GameStart::IsDone);
        const size_t dash = chosen.find('-');
        stage = std::atoi(chosen.c_str()) - 1;
        map = dash == std::string::npos ? 0 : std::atoi(chosen.c_str() + dash + 1) - 1;
        detail->OnClickStart.Add(this, [this] { GoOn(); });
        Show();
    }
    void GoOn() {
        difficulty = static_cast<StoryDifficulty>((static_cast<int>(difficulty) + 1) % 3);
        if (difficulty == StoryDifficulty::Easy || stage < 0) ++map;
        Show();
    }
    void Show() { stage < 0 ? detail->ShowTowerOfTrial(map) : detail->Show(stage, map, difficulty); }

    Ref<UIPanelStoryMapDetail> detail;
    int stage = 0, map = 0;
    StoryDifficulty difficulty = StoryDifficulty::Easy;
};
DESCRIBE(SampleDetails) { AUTHORED(detail); }

}  // namespace game
