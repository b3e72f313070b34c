/*
 * Shows how a map, a tower floor or a ship's dungeon stage ended, with the mode and the win
 * deciding what is visible. Install settles that for each part once, and DoActionShow later asks
 * the parts themselves whether they are active. Gold goes either to the coin panel or to the list
 * of rewards, and the list is hidden if that leaves it empty. The outcome is also kept in the
 * World, where JustLose reads it without a screen.
 */
#include "game/ui/menu/results/ControlUIGameOver_StoryMode.h"

#include "engine/base/Texts.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/maps/MapStoryModeInfo.h"
#include "game/core/AudioManager.h"
#include "game/core/GameSetting.h"
#include "game/core/LogEvent.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/save/DataManager.h"
#include "game/shell/dialogues/DialogueManager.h"
#include "game/ui/cards/squads/StarsHelper.h"
#include "game/ui/menu/results/PanelCharacterController.h"
#include "game/ui/menu/results/PanelResultInfo_EndlessMode.h"
#include "game/ui/menu/results/found/CoinDropPanel.h"
#include "game/ui/menu/results/found/PanelGiftBox_StoryMode.h"
#include "game/ui/menu/results/found/PanelItemCollectedController.h"
#include "game/ui/menu/story/FlightName.h"

namespace game {

DESCRIBE(ControlUIGameOver_StoryMode) {
    AUTHORED(titleText, txtPlace, txtNext, txtStars, map, cleared, stars, panelResult, panelGiftBox,
             panelCharacter, coinDrop);
}

namespace {

// Belongs to the World and not to the screen, so the static JustLose can read it. Before any
// result it says that nothing was lost.
struct LastMap : Module {
    explicit LastMap(World&) {}
    bool isLost = false;
};

}  // namespace

bool ControlUIGameOver_StoryMode::JustLose() { return World::Current().Get<LastMap>().isLost; }

bool ControlUIGameOver_StoryMode::HasWon() const { return record->isWin; }

bool ControlUIGameOver_StoryMode::IsStory() const { return record->mode == GamePlayMode::StoryMode; }

std::string ControlUIGameOver_StoryMode::NameOfPlace() const {
    const int map = record->map;
    // Maps count from zero, so map 4 of the tower is shown as floor 5.
    if (!IsStory()) return Texts::Of("Dungeons/Tower_Name") + " · " + Texts::Fill("Home/Floor", map + 1);
    return FlightName(map, record->difficulty);
}

void ControlUIGameOver_StoryMode::Install() {
    const CollectionInfo& run = record->gamePlayCollectInfo;
    const bool isOfDungeon = record->mode == GamePlayMode::ShipDungeon;
    // A ship's dungeon leaves the answer of JustLose as it was; story and tower overwrite it, also
    // with a win.
    if (!isOfDungeon) World::Current().Get<LastMap>().isLost = !HasWon();
    if (FliesAgain()) txtNext->SetTerm("Run/FlyAgain");
    // Visible after a lost story map, where the great button flies again, and for each dungeon
    // stage; hidden after a won story map and in the tower.
    map->GetObject().SetActive(FliesAgain() || isOfDungeon);  // otherwise the great button leads there
    map->tapped.Add(this, &ControlUIGameOver_StoryMode::OnButtonMapClicked);
    titleText->SetText(Texts::Of(HasWon() ? "Result/Won" : "Result/Lost"));
    txtPlace->SetText(NameOfPlace());
    cleared->SetActive(HasWon() || record->hadClearedBefore);
    // Only prepares the row; ShowStars switches the earned stars on one by one.
    stars->SetStar(0, HasWon() && run.stars > 0 ? 3 : 0);
    // Compares a number of stars with the numeric value of a difficulty, so the order of
    // StoryDifficulty matters here.
    txtStars->GetObject().SetActive(HasWon() && IsStory() &&
                                    run.stars <= static_cast<int>(StoryDifficulty::Hard));
    panelResult->Install(run.Score(), run.highScore, run.hasBestScore, run.bonusScore);
    panelGiftBox->Install(*record);
    panelCharacter->Install(*record, record->canShowPet);
    panelCharacter->Shine(HasWon());

    // With 200 basic gold of 250 in all the bonus is 50. Either coinDrop loads 200 and 50 or
    // panelReward gets them, never both, or the same gold would be seen twice.
    const int bonusGold = run.Gold() - run.basicGold;
    const bool canHaveMore = run.basicGold > 0 && IsStory() && CoinDropPanel::ShouldShowClaimAds();
    coinDrop->GetObject().SetActive(canHaveMore);
    if (canHaveMore) coinDrop->Load(run.basicGold, bonusGold);
    if (run.numberOfEgg > 0) panelReward->AddEgg(record->response.egg, run.isFullEgg);
    if (run.basicGold > 0 && !canHaveMore) panelReward->AddGold(run.basicGold, bonusGold);
    panelReward->AddFirstTimeReward(record->response.rewards);
    panelReward->AddAdditionalChest(record);
    // Must follow all the Add calls, because it counts what they put in. The list goes away only
    // when the coin panel has the gold and nothing else was found.
    panelReward->GetObject().SetActive(!canHaveMore || panelReward->TotalItemsCount() > 0);
}

Routine ControlUIGameOver_StoryMode::DoActionShow() {
    co_await Beat(0.5);
    co_await ShowStars();
    co_await panelResult->Show();
    co_await panelGiftBox->Show();
    co_await panelCharacter->Show();
    if (coinDrop->IsActive()) co_await coinDrop->Show();
    if (panelReward->IsActive()) co_await panelReward->Show();
}

Routine ControlUIGameOver_StoryMode::ShowStars() {
    if (!HasWon()) co_return;
    Celebrate();
    // A hurried player still gets every star, since Beat then ends at once and the loop runs on.
    // Otherwise three stars take 0.9 seconds. The row needs a child for each star earned.
    for (int i = 0; i < record->gamePlayCollectInfo.stars; ++i) {
        auto& star = stars->GetObject().Child(static_cast<size_t>(i)).Get<Star>();
        star.Active(true);
        star.RunMoveInAnim();
        AudioManager::PlaySound("sfxStarSuccess");
        co_await Beat(0.3);
    }
}

// Who loses for the first time is comforted.
Routine ControlUIGameOver_StoryMode::SpeakFirst() {
    DataManager& save = DataManager::Instance();
    const auto& words = MapStoryModeInfo::Instance().dialogueFirstTimeFailed;
    if (!IsStory() || HasWon() || save.didShowDialogueFirstTimeFailedInStoryMode || !words) co_return;
    co_await DialogueManager::StartShowDialogueList(*words);
    // Who breaks off the dialogue hears it again after the next loss, as the mark is set only once
    // it was told to the end.
    if (!DialogueManager::IsToldToTheEnd()) co_return;
    save.didShowDialogueFirstTimeFailedInStoryMode = true;
    DataManager::MarkChanged();
}

void ControlUIGameOver_StoryMode::OnButtonMapClicked() {
    LogEvent("click_map_story_mode");
    LeaveFor(record->mode == GamePlayMode::TowerOfTrials ? Next::WhereBegun : Next::Road);
}

void ControlUIGameOver_StoryMode::ButtonHomeOnClick() {
    // The back key is logged here too, because Hide calls this method.
    LogEvent("click_home_story_mode");
    IGameOverUIController::ButtonHomeOnClick();
}

void ControlUIGameOver_StoryMode::OnButtonUpgradeClicked() {
    LogEvent("click_upgrade_story_mode");
    IGameOverUIController::OnButtonUpgradeClicked();
}

}  // namespace game
