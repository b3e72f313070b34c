/*
 * Logs in to the former service and turns its reply into a complete DataManager. LoginAndMerge
 * checks the version, lets AskForAccount fetch the reply and gives it to GameOf, which fills a
 * fresh game from BeginAnew with the account's records. Only when that has succeeded does the
 * connection take over the new token and AccountLink lead to the login with the game. While
 * records are put in, Preparing lets SaveKeeper point to the unfinished game.
 */
#include "game/player/account/ImportDataFromServer.h"

#include <stdexcept>

#include "engine/base/Json.h"
#include "engine/base/Texts.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/Deployment.h"
#include "game/player/account/AccountLink.h"
#include "game/player/account/GuestManager.h"
#include "game/player/account/LoginService.h"
#include "game/player/account/SocialSignIn.h"
#include "game/player/account/VersionCheck.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/AccountReplies.h"
#include "game/player/net/replies/WSMountData.h"
#include "game/player/net/replies/WSPetData.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/hunt/TreasureHuntData.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/progress/missions/AchievementData.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/SaveKeeper.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/KinnadexData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/popups/PopupManager.h"
#include "platform/Links.h"

namespace game {

Routine ImportDataFromServer::ShowNotice() {
    const std::string& more = Deployment::Get().offlineNotice;
    // OK gives true and ends the loop. The other button opens the longer text, after which the
    // notice comes back; it is offered only when there is an address to open.
    while (!co_await PopupManager::Instance().Ask({.title = Texts::Of("UI/Notice"),
                                                   .message = Texts::Of("Setting/ImportNotice"),
                                                   .submit = Texts::Of("UI/Ok"),
                                                   .cancel = Texts::Of("Setting/ReadMore"),
                                                   .hasCancel = !more.empty()}))
        platform::Links::Current().Open(more);
}

// ---- the account

static Routine AskForAccount(LoginType with, WSReply<WSLoginResponse>* reply) {
    std::string token = GuestManager::AccessToken();
    if (with == LoginType::Facebook) {
        const SignInResult login = co_await SocialSignIn::Current().Login(with);
        if (login.outcome != SignInResult::SignedIn) {
            // ShowFailure speaks here, yet LoginAndMerge still calls Show on this reply; the mark
            // says that the player knows already.
            reply->error->isTold = true;
            co_return SocialSignIn::ShowFailure(with, login);
        }
        token = SocialSignIn::User(with)->accessToken;
    }
    const Hold busy = LoadingCanvas::Show();
    *reply = co_await WebserviceHelper::LoginOnline(LoginService::Of(with).kind, token);
}

Routine ImportDataFromServer::LoginAndMerge() {
    co_await PassVersionCheck([] { return WebserviceHelper::CheckVersionOnline("android"); });
    // Any last login but Facebook goes in as guest: after GooglePlay, too, the guest token is
    // sent.
    const LoginType with =
        SocialSignIn::LastLogin() == LoginType::Facebook ? LoginType::Facebook : LoginType::Guest;
    WSReply<WSLoginResponse> reply;
    co_await AskForAccount(with, &reply);
    if (!reply) {
        constexpr int accountIsGone = 1101;
        // Only this code ends the sign-in; other errors leave it as it was.
        if (reply.Error().code == accountIsGone) {
            SocialSignIn::Current().ClearLoginInfo();
            SocialSignIn::Current().LogOut();
        }
        co_return reply.Error().Show();
    }
    CloudSave::Copy game{.code = platform::CloudFiles::Success};
    // What GameOf throws ends as a server error, with the present game and its token as they were.
    if (!Guarded("importing an account", [&] { game.save = GameOf(reply.record); }))
        co_return WSError{ErrorCode::serverError}.Show();
    // Taken over only now that the game is complete; any earlier, a failed import would leave the
    // present game with another account's token.
    WebserviceHelper::Current().qv = reply->qv;
    WebserviceHelper::Current().accessToken = reply->accessToken;
    AccountLink::Current().PlayInstead(with, std::move(game));
}

// ---- its game

// All that the account has is needed: half of a game would be worse than none.
template <class Record>
static void Take(Saved<Record>& record, const std::shared_ptr<Record>& from, const char* what) {
    // The record is moved out of the reply: the account is const, but what its pointers lead to is
    // not. One reply therefore serves for a single import.
    if (!from) throw std::runtime_error(std::string("the account comes without its ") + what);
    *record = std::move(*from);
}

// Its records ask for the save that they belong to, as if it were played.
struct Preparing {
    // Has to be declared before the pointer below, whose first value is read through this
    // reference.
    DataManager*& prepared = SaveKeeper::Current().repaired;
    DataManager* const before;
    explicit Preparing(DataManager& game) : before(std::exchange(prepared, &game)) {}
    // Runs after an exception too. GameOf declares this behind the game, so the pointer is put
    // back before an unfinished game is freed.
    ~Preparing() { prepared = before; }
};

static WSPetData PetsOf(WSPetData pets) {
    // Pets sent as text take the place of the list in the record.
    if (!pets.listPetDetailStr.empty())
        pets.listPetDetail = FromJson<std::vector<WSPetDetail>>(pets.listPetDetailStr);
    return pets;
}

// A new game on the same device. What was paid for on it is remembered: the store may tell of it once more.
static std::unique_ptr<DataManager> BeginAnew() {
    const DataManager& present = DataManager::Instance();
    auto game = std::make_unique<DataManager>();
    // Copies each named member: &DataManager::musicVolume makes game->musicVolume =
    // present.musicVolume. Whatever isn't listed below begins at its default, so a new setting
    // must be added there to outlast the change.
    const auto keep = [&](auto... settings) { ((*game.*settings = present.*settings), ...); };
    keep(&DataManager::musicVolume, &DataManager::soundVolume, &DataManager::positionOfButtonSkillInGame,
         &DataManager::sensitivity, &DataManager::canUseForceTouchForIOS, &DataManager::canUseDoubleFinger,
         &DataManager::isHighFPS, &DataManager::androidLocalNotificationIds,
         &DataManager::didRefuseToReceiveNotification, &DataManager::purchasedTransactionIds);
    game->saveVersionCode = DataManager::latestVersionCode;
    game->lastLogedInDate = DateTimeHelper::GetTimeNow().Date();
    return game;
}

std::unique_ptr<DataManager> ImportDataFromServer::GameOf(const WSLoginResponse& account) {
    // These three are dereferenced below without the check in Take, so they are tested first.
    if (!account.mountData || !account.petData || !account.storyModeData)
        throw std::runtime_error("the account comes without its ships, pets or story");
    auto game = BeginAnew();
    const Preparing preparing(*game);
    game->timezoneOffset = account.timezoneOffset;
    using Stage = StepByStepTutorialStageV2;
    // Single steps aren't resumed: whoever had not reached GoToBattle1 goes on there, and from
    // GoToBattle1 onward the stage becomes None.
    game->stepByStepTutorialStageV2 =
        account.stepByStepTutorialStage < Stage::GoToBattle1 ? Stage::GoToBattle1 : Stage::None;
    game->mountData->ReplaceBy(*account.mountData);
    game->petData->ReplaceBy(PetsOf(*account.petData));
    Take(game->playerData, account.playerData, "player");
    Take(game->missionData, account.missionData, "missions");
    Take(game->achievementData, account.achievementData, "achievements");
    Take(game->shopData, account.shopData, "shop");
    Take(game->inventoryData, account.inventoryData, "things");
    Take(game->treasureHuntData, account.treasureHuntData, "hunts");
    for (const auto& piece : game->inventoryData->equipments) piece->isNew = false;
    game->inventoryData->didCheckFlatAttack = true;  // the service has repaired it
    game->featuredMonsters = account.featuredMonsters;
    game->videoAdData = account.videoAdData ? std::make_unique<VideoAdData>(*account.videoAdData) : nullptr;
    game->storyModeData->Init(*account.storyModeData);
    // An empty list leaves what the fresh game has.
    if (!account.kinnadex.empty()) game->kinnadexData->myKinnadex = account.kinnadex;
    if (!account.listMails.empty()) game->mailBoxData->Init(account.listMails);
    game->isPayingUser = account.isPayingUser;
    // Comes last, when the records are in place, and while Preparing still holds.
    game->ValidateDataAfterLoading();
    return game;
}

}  // namespace game
