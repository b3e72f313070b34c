/*
 * Lets a developer put together a battle in the console and start it, and brings them back to the
 * console when it ends. The Start methods first call Begin, which opens a TestSession, then set
 * what their mode reads from the save and hand a RunPlan to Fly, which adds team and partner.
 * Beside the loading run a routine waits for its GamePlayManager to set stage and safety.
 * Afterwards the scene at the end calls Return, which notes the result, closes the session and
 * lets the console open again.
 */
#include "game/app/developer/battle/TestGamePlay.h"

#include <imgui/imgui.h>

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/scene/Scenes.h"
#include "game/app/developer/Cheats.h"
#include "game/app/developer/battle/TestSession.h"
#include "game/app/developer/console/Console.h"
#include "game/app/developer/console/Fields.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/maps/DOShipDungeonV2Info.h"
#include "game/catalogue/maps/MapTowerOfTrialsInfo.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/core/Names.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/StartRun.h"
#include "game/fight/run/end/RunResults.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/fight/team/PartnerInfo.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/GameStart.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/ScreenOverlayCanvasManager.h"
#include "game/shell/dialogues/DialogueManager.h"

namespace game {

TestGamePlay::TestGamePlay(World&) {
    partner.left.Show(PetType::Pet_00);
    partner.right.Show(static_cast<PetType>(2));
}

// ---- on the way

// Whatever a run asks to be paid for can be paid.
void TestGamePlay::Begin() const {
    constexpr int plenty = 9'999'999;
    // The session begins before the save is touched, and the records are asked for only
    // afterwards; the Start methods keep to the same order.
    TestSession::Current().Begin();
    DataManager& save = DataManager::Instance();
    Player().gold = Player().diamond = plenty;
    save.stepByStepTutorialStageV2 = StepByStepTutorialStageV2::None;
}

void TestGamePlay::Fly(RunPlan plan) {
    plan.formation = {team.Squad()};
    plan.letsMrDovraHelpToRevive = false;
    plan.partners.clear();
    // Somebody helps only if the mode's rules allow it; otherwise the list stays empty, whatever
    // the plan brought along.
    if (hasPartner && plan.rules->canSummonPartner) {
        const SquadData squad = partner.Squad();
        PartnerInfo friendly{.myName = "Partner", .playerID = "tried out", .avatar = PartnerInfo::dovra};
        friendly.mountDetail = squad.mountDetail;
        friendly.petOnLeftDetail = squad.leftPet.detail;
        friendly.petOnRightDetail = squad.rightPet.detail;
        plan.partners = {std::make_shared<PartnerInfo>(std::move(friendly))};
    }
    // Started before StartRun, so that Prepare can note which run is there now and tell the new
    // one from it. The mode has to be read before the plan is moved away below. Only Endless
    // begins at the chosen stage; the slider counts from 1, the run from 0.
    World::Current().routines.Start(Prepare(plan.mode == GamePlayMode::Endless ? firstStage - 1 : 0));
    Console::Current().Place(0.5f);
    Console::Current().Close();
    StartRun(std::move(plan));
}

// The run that is being loaded, before its director has chosen the first waves.
Routine TestGamePlay::Prepare(int stages) const {
    constexpr int wavesOfStage = 10;
    // There may be none yet; then the first one that appears counts as new.
    const Ref<GamePlayManager> before = GamePlayManager::Current();
    co_await Until([before] {
        const GamePlayManager* run = GamePlayManager::Current();
        // A new manager alone isn't enough: its waveManager is written to below.
        return run && before != run && run->waveManager;
    });
    GamePlayManager& run = *GamePlayManager::Current();
    run.keepCharactorAlive = isSafe;
    run.waveManager->indexStage = stages;
    // Both indexes have to name the same place: from stage 5 on, stages is 4 and the wave index
    // 40.
    run.waveManager->indexWave = stages * wavesOfStage;
}

void TestGamePlay::Start(GamePlayMode mode) {
    Begin();
    // The tutorial doesn't go through Fly, so the chosen team, partner, stage and safety don't
    // apply to it.
    if (mode != GamePlayMode::Tutorial) return Fly(RunPlan::Of(mode));
    GameSetting::Current().gamePlayMode = mode;  // its scene makes its own plan
    Console::Current().Place(0.5f);
    Console::Current().Close();
    SceneLoader::Instance().LoadLevel(SceneName::gamePlayTutorial);
}

void TestGamePlay::StartMap(int map, StoryDifficulty withDifficulty) {
    Begin();
    StoryModeData& story = Story();
    // Progress is only ever moved forward: a map that was already reached leaves it alone.
    if (story.currentMap < map) story.SetCurrentMap(map);  // the player has come that far
    story.SelectMap(map);
    Fly(RunPlan::OfMap(map, withDifficulty));
}

void TestGamePlay::StartFloor(int mapOfTower) {
    Begin();
    const auto tower = TowerOfTrials::Current();
    // The tower becomes a list of one map with its index at the start, so the floor chosen is the
    // one flown.
    tower->currentMap = 0;
    tower->listMapId = {mapOfTower};
    Fly(RunPlan::Of(GamePlayMode::TowerOfTrials));
}

void TestGamePlay::StartDungeon(int dungeon, int stage) {
    Begin();
    ShipDungeonV2Data& dungeons = ShipDungeonV2Storage::Current().data;
    // Goes before the choice is written, so that nothing a new day resets can undo it.
    dungeons.CheckForRefreshDungeonOnNewDay();
    dungeons.currentDungeonIndex = dungeon;
    dungeons.currentDungeonStageIndex = stage;
    Fly(RunPlan::Of(GamePlayMode::ShipDungeon));
}

void TestGamePlay::Return() {
    // Coming here without a test battle, as when the scene is opened directly, leaves everything
    // as it is.
    if (!TestSession::Current().IsOn()) return;
    // The result is read before the session ends. Without one the last text stays, but the session
    // is closed all the same.
    if (const auto result = RunResults::Last()) {
        const CollectionInfo& run = result->gamePlayCollectInfo;
        lastResult =
            Format("{0}: {1}, score {2}, {3} foes beaten, {4} ships lost", NameOf(result->mode),
                   result->isWin ? "won" : "lost", run.Score(), run.numEnemiesKilled, run.healthLost);
        LogInfo(lastResult);
    }
    TestSession::Current().End();
}

// ---- what can be chosen

void TestGamePlay::DrawMaps() {
    using enum GamePlayMode;
    for (const GamePlayMode mode : {Endless, Tutorial, SurvivalDodging}) {
        if (ImGui::Button(NameOf(mode).c_str())) Start(mode);
        ImGui::SameLine();
    }
    ImGui::NewLine();
    ImGui::SliderInt("##stage", &firstStage, 1, 20, "endless from stage %d");
    ImGui::SameLine();
    ImGui::Checkbox("safe", &isSafe);
    if (ImGui::TreeNodeEx("Story", ImGuiTreeNodeFlags_FramePadding)) {
        for (const EnumNames::Entry& entry : NamesOf(difficulty).entries) {
            const auto one = static_cast<StoryDifficulty>(entry.value);
            if (one == StoryDifficulty::None) continue;
            if (ImGui::RadioButton(entry.name, difficulty == one)) difficulty = one;
            ImGui::SameLine();
        }
        ImGui::NewLine();
        // The list has no count of its own: it ends at the first map for which the difficulty has
        // no info.
        for (int map = 0; StoryModeData::MapInfoOf(map, difficulty); ++map) {
            const auto [stage, subMap] = StoryModeData::GetStageAndSubMapSelected(map);
            // Five maps to a row: sub-maps 0, 5, 10 and so on begin a new one.
            if (subMap % 5 > 0) ImGui::SameLine();
            if (ImGui::Button(Format("{0}-{1}", stage + 1, subMap + 1).c_str())) StartMap(map, difficulty);
        }
        ImGui::TreePop();
    }
    if (ImGui::TreeNodeEx("Tower of trials", ImGuiTreeNodeFlags_FramePadding)) {
        const auto& maps = MapTowerOfTrialsInfo::Instance().ListMapInfo();
        for (int map = 0; map < static_cast<int>(maps.size()); ++map) {
            if (map % 7 > 0) ImGui::SameLine();
            // ImGui takes only what follows ### as the button's identity, so that is the index
            // while the label counts from 1.
            if (ImGui::Button(Format("{0}###{1}", map + 1, map).c_str())) StartFloor(map);
        }
        ImGui::TreePop();
    }
    // Must stay the last section, as a closed node leaves the method; TreePop is due only for an
    // open one.
    if (!ImGui::TreeNodeEx("Ship dungeon", ImGuiTreeNodeFlags_FramePadding)) return;
    const auto& dungeons = DOShipDungeonV2Info::Instance().listDungeonTypeInfo;
    for (int dungeon = 0; dungeon < static_cast<int>(dungeons.size()); ++dungeon) {
        const int stages = static_cast<int>(dungeons[static_cast<size_t>(dungeon)].ListStageDetail().size());
        for (int stage = 0; stage < stages; ++stage) {
            if (stage % 5 > 0) ImGui::SameLine();
            // Labels such as 1-1 occur under Story too; the open tree node puts its own id before
            // them, which keeps the buttons apart.
            if (ImGui::Button(Format("{0}-{1}", dungeon + 1, stage + 1).c_str()))
                StartDungeon(dungeon, stage);
        }
    }
    ImGui::TreePop();
}

// Stands in for the whole page during a run. The first two buttons go through the cheats of those
// names, so they act as they do from the command line.
static void DrawWaysOut() {
    if (ImGui::Button("Win")) RunCheat("WinBattle");
    ImGui::SameLine();
    if (ImGui::Button("Lose this ship")) RunCheat("DieInBattle");
    ImGui::SameLine();
    if (!ImGui::Button("Leave")) return;
    Console::Current().Close();
    SceneLoader::Instance().LoadLevel(SceneName::mainMenu);  // after a test battle it leads back here
}

static void ChooseLanguage() {
    if (!BeginChoice("language", std::string(Texts::Language()))) return;
    for (const std::string_view code : Texts::languages)
        if (ImGui::Selectable(std::string(code).c_str())) Texts::SetLanguage(code);
    // Due only when BeginChoice has answered true, hence the early return above.
    EndChoice();
}

void TestGamePlay::Draw() {
    // Everything below reads the save or its records, so nothing else is drawn until it is there.
    if (!DataManager::IsInited()) return ImGui::TextWrapped("The save is still being read.");
    if (!lastResult.empty()) ImGui::TextWrapped("%s", lastResult.c_str());
    if (SceneLoader::IsInGameplayScene()) return DrawWaysOut();
    if (ImGui::CollapsingHeader("Where", ImGuiTreeNodeFlags_DefaultOpen)) DrawMaps();
    if (ImGui::CollapsingHeader("Who", ImGuiTreeNodeFlags_DefaultOpen)) team.Draw();
    if (ImGui::CollapsingHeader("Who may help")) {
        // Keeps the partner's controls apart from the team's where both use the same labels.
        ImGui::PushID("partner");
        ImGui::Checkbox("somebody", &hasPartner);
        if (hasPartner) partner.Draw();
        ImGui::PopID();
    }
    ChooseLanguage();
}

static const ConsolePage page("Battle", [] { TestGamePlay::Current().Draw(); });

// ---- where runs lead back to

// Ends the session as soon as the run has gone; nothing here holds a record of the save.
class TestGamePlayScene final : public Component {
    COMPONENT(TestGamePlayScene, Component)

  public:
    void OnStarted() override { StartRoutine(Begin()); }
    void OnFrame() override {  // there is nothing here but the console: who closes it wants to play
        // hasBegun holds this back until Begin has opened the console, which is still closed in
        // the first frames. IsLoading matters when a battle starts: Fly closes the console as
        // well, and the main menu mustn't be loaded over that run.
        if (hasBegun && !Console::Current().IsOpen() && !SceneLoader::Instance().IsLoading())
            SceneLoader::Instance().LoadLevel(SceneName::mainMenu);
    }

  private:
    bool hasBegun = false;

    Routine Begin() {
        // Return and the console page need the save, which may still be read if the game starts in
        // this scene.
        co_await Until(GameStart::IsDone);
        DialogueManager::HideDialogueList();  // whoever still spoke in the run
        ScreenOverlayCanvasManager::Instance().LowerAll();
        TestGamePlay::Current().Return();
        Console::Current().Place(1);
        Console::Current().Open(page.name);
        // Set last, when the console is open: from now on, finding it closed means the player has
        // closed it.
        hasBegun = true;
    }
};
DESCRIBE(TestGamePlayScene) {}

SCENE(TESTGAMEPLAY) { Object::Create("test battle", &scene).Add<TestGamePlayScene>(); }

}  // namespace game
