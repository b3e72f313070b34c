// How results look after a poor, a middling and a splendid run, or late in the day: --scene results --run
// splendid --after story. Who leaves one sees it again.

#include "engine/app/Options.h"
#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "game/app/PretendedAds.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/save/GameStart.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "game/ui/menu/results/IGameOverUIController.h"
#include "platform/RewardedAd.h"

namespace game {

namespace {

// Shows one results screen again and again, filled with a made-up run. Two command line options
// leave their words in the strings below. Once the game has started, Play looks both up in the
// tables runs and ways, and an unknown word ends the routine before a screen is made. On each
// round ResultOf builds fresh data with the chosen fill function, and the template that belongs to
// the mode is created, shown, awaited and destroyed.
std::string chosen = "middling", way = "endless";
const AddedOption option("--run", "NAME", "what the scene results tells of: poor, middling, splendid or late",
                         [](const std::string& said) { chosen = said; });
const AddedOption optionWay("--after", "NAME", "what was flown: endless, story, tower, dungeon or event",
                            [](const std::string& said) { way = said; });

using Sample = DataSubmitScore;

// Sets no stars, egg, pets or win, so those keep the defaults of the struct.
void FillPoor(Sample& result) {
    CollectionInfo& run = result.gamePlayCollectInfo;
    run.SetScore(1'840);
    result.giftBoxEndPoint = 9;
    run.highScore = 96'200;
    // The whole struct is assigned, so members not named here go back to their defaults.
    result.endlessModeRewardData = {
        .limitPoint = 500, .currentPoint = 61, .lastPoint = 40, .canGetCurrentReward = true};
}

std::shared_ptr<PetDetail> Pet(PetType type, int stars, int level, int exp) {
    const auto pet = OwnPets().CreateNewPet(type, stars);
    pet->level = level;
    pet->exp = exp;
    return pet;
}

// FillSplendid and FillLate begin with this one: a change here shows in them too, unless they
// overwrite it.
void FillMiddling(Sample& result) {
    CollectionInfo& run = result.gamePlayCollectInfo;
    run.SetScore(78'450);
    run.highScore = 96'200;
    run.basicGold = 412;
    // Equal to basicGold, so nothing was added on top; the splendid run has 3,848 against 2,960,
    // which is 30 percent more.
    run.SetGold(412);
    run.numberOfEgg = 1;
    result.response.egg = ItemID::silverEgg;
    run.stars = 1;
    result.isWin = result.hadClearedBefore = true;
    run.petOnLeft = {6, 300};
    result.mainPetLeftDetail = Pet(PetType::Pet_00, 1, 6, 1'010);
    result.endlessModeRewardData = {
        .limitPoint = 500, .currentPoint = 391, .lastPoint = 160, .canGetCurrentReward = true};
}

// What isn't overwritten stays from the middling run: the win, the left pet, the single egg and
// the old high score of 96,200, which 1,200,000 beats.
void FillSplendid(Sample& result) {
    FillMiddling(result);
    CollectionInfo& run = result.gamePlayCollectInfo;
    run.SetScore(1'200'000);
    run.bonusScore = 84'300;
    run.hasBestScore = true;
    run.basicGold = 2'960;
    run.SetGold(3'848);
    run.numberOfAdditionalRewardChest = 1;
    result.response.egg = ItemID::SuperMagicalEgg;
    run.stars = 3;
    result.hadClearedBefore = false;
    result.response.rewards = {{ItemID::diamond, 20}, {ItemID::SoulStone_Tamblet_00, 5}};
    run.petOnRight = {2, 100};
    result.mainPetRightDetail = Pet(static_cast<PetType>(3), 3, 5, 420);
    result.endlessModeRewardData = {
        .limitPoint = 500,
        .currentPoint = 500,
        .lastPoint = 310,
        .canGetCurrentReward = true,
        .rewards = {{ItemID::gold, 640}, {ItemID::diamond, 5}, {ItemID::SoulStone_Tamblet_00, 3}}};
}

// All gift boxes of the day are opened, and all nests are full.
void FillLate(Sample& result) {
    FillMiddling(result);
    result.gamePlayCollectInfo.isFullEgg = true;
    result.response.egg = ItemID::none;
    // Replaces the points that FillMiddling set, so 391 of 500 is gone and only the time left is
    // given.
    result.endlessModeRewardData = {.rewardAvailableTimeLeft = 20'560};
}

constexpr struct {
    const char* name;
    void (*fill)(Sample&);
} runs[] = {{"poor", FillPoor}, {"middling", FillMiddling}, {"splendid", FillSplendid}, {"late", FillLate}};

constexpr struct {
    const char* name;
    GamePlayMode mode;
    const char* screen;
} ways[] = {{"endless", GamePlayMode::Endless, "ui/menu/results/endless"},
            {"story", GamePlayMode::StoryMode, "ui/menu/results/story"},
            {"tower", GamePlayMode::TowerOfTrials, "ui/menu/results/story"},
            {"event", GamePlayMode::TourDeSky, "ui/menu/results/event"},
            {"dungeon", GamePlayMode::ShipDungeon, "ui/menu/results/ship-dungeon"}};

// Returns a pointer into the table itself, which lives as long as the program, or null after
// logging the unknown name.
template <class Named, size_t count>
const Named* Find(const Named (&all)[count], const std::string& name) {
    const auto found = std::ranges::find(all, name, &Named::name);
    if (found == std::end(all)) LogError("there is no \"" + name + "\", see --help");
    return found == std::end(all) ? nullptr : found;
}

// What is common to all runs is set first, so that a fill function can still change it.
std::shared_ptr<DataSubmitScore> ResultOf(void (*fill)(Sample&), GamePlayMode mode) {
    Sample sample{.mode = mode};
    sample.mainMountDetail = Ships().CurrentMountDetail();
    sample.map = 6;
    sample.giftBoxLimitPoint = mode == GamePlayMode::ShipDungeon ? 0 : 24;
    fill(sample);
    // Has to follow fill, which sets the stars: three of them make 27 items, one makes 9.
    if (mode == GamePlayMode::TourDeSky)
        sample.gamePlayCollectInfo.totalEventItemCollected = 9 * sample.gamePlayCollectInfo.stars;
    return std::make_shared<DataSubmitScore>(std::move(sample));
}

}  // namespace

class SampleResults final : public Component {
    COMPONENT(SampleResults, Component)

  public:
    void OnStarted() override { StartRoutine(Play()); }

  private:
    Routine Play() {
        co_await Until(GameStart::IsDone);
        if (!platform::RewardedAd::Current().isLoaded) PretendAds();
        // Both names are looked up before either is checked, so two wrong ones are both logged.
        const auto* run = Find(runs, chosen);
        const auto* flown = Find(ways, way);
        if (!run || !flown) co_return;
        for (;;) {
            Object& screen = Template::Load(flown->screen)->Create();
            co_await screen.Get<IGameOverUIController>().Show(ResultOf(run->fill, flown->mode));
            screen.Destroy();
            co_await Seconds(0.5);
        }
    }
};
DESCRIBE(SampleResults) {}

}  // namespace game
