// How results look after a poor, a middling and a splendid run, or late in the day: --scene results --run
// splendid. Who leaves one sees it again.

#include "engine/app/Options.h"
#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "game/core/ApplicationManager.h"
#include "game/core/GameSetting.h"
#include "game/playground/Pretended.h"
#include "game/run/end/DataSubmitScore.h"
#include "game/save/DataManager.h"
#include "game/save/MountData.h"
#include "game/save/PetData.h"
#include "game/ui/menu/results/IGameOverUIController.h"

namespace game {

namespace {

// Any word is taken here; whether there is such a run is seen only when Play looks it up in runs.
std::string chosen = "middling";
const AddedOption option("--run", "NAME", "what the scene results tells of: poor, middling, splendid or late",
                         [](const std::string& said) { chosen = said; });

void FillPoor(DataSubmitScoreEndlessMode& result) {
    CollectionInfo& run = result.gamePlayCollectInfo;
    run.SetScore(1'840);
    run.highScore = 96'200;
    result.endlessModeRewardData = {
        .limitPoint = 500, .currentPoint = 61, .lastPoint = 40, .canGetCurrentReward = true};
}

// Has the save's petData make the pet, then overwrites its level and experience. It runs again
// each time a fill function does, so each showing has pets of its own.
std::shared_ptr<PetDetail> Pet(PetType type, int stars, int level, int exp) {
    const auto pet = DataManager::Instance().petData->CreateNewPet(type, stars);
    pet->level = level;
    pet->exp = exp;
    return pet;
}

// Also the groundwork for FillSplendid and FillLate, which call it first and then overwrite what
// differs: a change here shows in three of the four runs. Basic gold and gold are both 412, so
// nothing has been added on top.
void FillMiddling(DataSubmitScoreEndlessMode& result) {
    CollectionInfo& run = result.gamePlayCollectInfo;
    run.SetScore(78'450);
    run.highScore = 96'200;
    run.basicGold = 412;
    run.SetGold(412);
    run.numberOfEgg = 1;
    result.response.egg = ItemID::silverEgg;
    run.petOnLeft = {6, 300};
    result.mainPetLeftDetail = Pet(PetType::Pet_00, 1, 6, 1'010);
    result.endlessModeRewardData = {
        .limitPoint = 500, .currentPoint = 391, .lastPoint = 160, .canGetCurrentReward = true};
}

void FillSplendid(DataSubmitScoreEndlessMode& result) {
    FillMiddling(result);
    CollectionInfo& run = result.gamePlayCollectInfo;
    run.SetScore(1'284'300);
    // Without these 84'300 the score would be a round 1'200'000. In the same way the gold below is
    // 2'960 and 30 percent of it, 888, which makes 3'848.
    run.bonusScore = 84'300;
    run.hasBestScore = true;
    run.basicGold = 2'960;
    run.SetGold(3'848);
    run.numberOfAdditionalRewardChest = 1;
    result.response.egg = ItemID::SuperMagicalEgg;
    run.petOnRight = {2, 100};
    result.mainPetRightDetail = Pet(static_cast<PetType>(3), 3, 5, 420);
    // The points have reached the limit, 500 of 500, and this is the only run that lists rewards.
    result.endlessModeRewardData = {
        .limitPoint = 500,
        .currentPoint = 500,
        .lastPoint = 310,
        .canGetCurrentReward = true,
        .rewards = {{ItemID::gold, 640}, {ItemID::diamond, 5}, {ItemID::SoulStone_Tamblet_00, 3}}};
}

// All gift boxes of the day are opened, and all nests are full.
void FillLate(DataSubmitScoreEndlessMode& result) {
    FillMiddling(result);
    result.gamePlayCollectInfo.isFullEgg = true;
    // FillMiddling has set one egg found and a silver one as the answer. The count stays at 1 and
    // only the answer is taken back, so an egg was found but none is given.
    result.response.egg = ItemID::none;
    // Replaces the whole struct, so the points and canGetCurrentReward from FillMiddling fall back
    // to their defaults.
    result.endlessModeRewardData = {.rewardAvailableTimeLeft = 20'560};
}

// A new run needs a row here, and its name in the help text of the option above.
constexpr struct {
    const char* name;
    void (*fill)(DataSubmitScoreEndlessMode&);
} runs[] = {{"poor", FillPoor}, {"middling", FillMiddling}, {"splendid", FillSplendid}, {"late", FillLate}};

}  // namespace

class SampleResults final : public Component {
    COMPONENT(SampleResults, Component)

  public:
    void OnStarted() override { StartRoutine(Play()); }

  private:
    Routine Play() {
        co_await Until([] { return ApplicationManager::Instance().IsInited(); });
        PretendVideos();
        GameSetting::Current().gamePlayMode = GamePlayMode::Endless;
        // The struct of the table has no name, so the projection takes its type from the first
        // element.
        const auto run = std::ranges::find(runs, chosen, &std::remove_reference_t<decltype(*runs)>::name);
        if (run == std::end(runs)) co_return LogError("there is no run \"" + chosen + "\", see --help");
        for (;;) {
            // A new result for each round, so nothing that a screen has changed in the last one
            // shows up in the next.
            const auto result = std::make_shared<DataSubmitScoreEndlessMode>();
            result->mainMountDetail = DataManager::Instance().mountData->CurrentMountDetail();
            run->fill(*result);
            Object& screen = Template::Load("ui/menu/results/endless")->Create();
            co_await screen.Get<IGameOverUIController>().Show(result);
            // Only after Show has ended, since it runs on a component of this screen.
            screen.Destroy();
            co_await Seconds(0.5);
        }
    }
};
DESCRIBE(SampleResults) {}

}  // namespace game
