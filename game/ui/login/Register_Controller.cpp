// Introduces a new player, one step after the other as the scene Register says: somebody talks, the player
// gets a name and the first ship, and flies off into the tutorial. New accounts go straight into that one;
// this is for those who shall choose first.

#include "engine/base/Log.h"
#include "game/core/AudioManager.h"
#include "game/core/Names.h"
#include "game/core/Table.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/AccountReplies.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/GameStart.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Session.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/dialogues/DialogueManager.h"
#include "game/ui/login/InputNickName_Controller.h"
#include "game/ui/menu/ships/ChooseTamblet_Controller.h"

namespace game {

class Register_Controller final : public Component {
    COMPONENT(Register_Controller, Component)

  public:
    enum class NameScene : uint8_t { None, Dialogue_1, InputNickName, ChooseTamblet, GotoTutorial };
    MEMBER_ENUM_NAMES(NameScene, None, Dialogue_1, InputNickName, ChooseTamblet, GotoTutorial)

    void OnStarted() override { StartRoutine(Play()); }

  private:
    Routine Play() {
        AudioManager::PlayMusic("bgmHome");
        co_await Until([] { return GameStart::IsDone() && !SceneLoader::Instance().IsLoading(); });
        co_await Seconds(1);
        for (const NameScene step : scenarioInfo) co_await PlayScene(step);
    }

    Routine PlayScene(NameScene step) {
        switch (step) {
            case NameScene::None:
                break;
            case NameScene::Dialogue_1:
                co_await DialogueManager::StartShowDialogueList(*dialogue_1);
                break;
            case NameScene::InputNickName:
                name = co_await InputNickName_Controller::Ask();
                break;
            case NameScene::ChooseTamblet:
                while (!isRegistered) co_await Begin(co_await ChooseTamblet_Controller::Choose());
                break;
            case NameScene::GotoTutorial:
                Session::Current().showedRegister = true;
                SceneLoader::Instance().LoadLevel(SceneName::gamePlayTutorial);
        }
    }

    // Where the service refuses, the player chooses again.
    Routine Begin(MountType ship) {
        Hold busy = LoadingCanvas::Show();
        const auto reply = co_await WebserviceHelper::ChooseName();
        busy = {};
        if (!reply) co_return reply.Error().Show();
        if (!reply->accessToken.empty()) WebserviceHelper::Current().accessToken = reply->accessToken;
        Ships().BeginWith(ship);
        Nests().slot1.mountType = ship;
        Player().name = name;
        DataManager::Save();
        isRegistered = true;
    }

    std::vector<NameScene> scenarioInfo;
    TableRef<DialogueList> dialogue_1;
    std::string name;
    bool isRegistered = false;
};
DESCRIBE(Register_Controller) { AUTHORED(scenarioInfo, dialogue_1); }

}  // namespace game
