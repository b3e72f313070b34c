// The game of an account that the former service kept: it comes home as a whole, or not at all.

#include "engine/base/Json.h"
#include "game/player/account/ImportDataFromServer.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/AccountReplies.h"
#include "game/player/net/replies/WSGameInfo.h"
#include "game/player/net/replies/WSMountData.h"
#include "game/player/net/replies/WSPetData.h"
#include "game/player/net/replies/WSStoryModeData.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/hunt/TreasureHuntData.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/progress/missions/AchievementData.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/progress/shop/wheel/LuckyWheelData.h"
#include "game/player/save/inventory/ConsumableItemData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// Prepares a device with a game of its own and a service that hands out another one. Account
// builds a complete answer to the login, from which a test may take parts away, and Serve puts it
// behind the web helper.
class ImportTest : public MenuTest {
  protected:
    ImportTest() {
        Open();
        // Values that the account doesn't share: level 12 must give way to 33 or survive a failed
        // import, and the volume has to survive both.
        Player().level = 12;
        Save().musicVolume = 0.25f;
    }
    static WSLoginResponse Account() {
        WSLoginResponse account;
        account.qv = "7";
        account.accessToken = "t0ken";
        account.mountData = std::make_shared<WSMountData>();
        // The ship and the pet differ from a new game in level and evolution, so finding them in
        // the save shows that they were taken from the account.
        account.mountData->listMountDetail = {
            {.level = 20, .levelEvolution = 2, .mountType = MountType::Tamblet_05, .hasSummoned = true}};
        account.petData = std::make_shared<WSPetData>();
        // Pets arrive as JSON inside a string, with a null among them and the id written as text.
        // The import has to drop the null and keep the one pet.
        account.petData->listPetDetailStr =
            R"([null, {"id": "4", "petType": 9, "level": 7, "levelEvolution": 2}])";
        account.playerData = std::make_shared<PlayerData>();
        account.playerData->level = 33;
        account.playerData->name = "Mira";
        account.missionData = std::make_shared<MissionData>();
        account.achievementData = std::make_shared<AchievementData>();
        account.shopData = std::make_shared<ShopData>();
        account.inventoryData = std::make_shared<InventoryData>();
        account.inventoryData->equipments = {nullptr};  // as the service writes what is gone
        account.treasureHuntData = std::make_shared<TreasureHuntData>();
        account.storyModeData = std::make_shared<WSStoryModeData>();
        account.storyModeData->currentMap = 15;
        return account;
    }
    // The service as it answers to these; everything else is not there.
    void Serve(const WSLoginResponse& account) {
        auto& service = WebserviceHelper::Current();
        service.serviceCheckVersionURL = "https://old.example/api";
        // The account is turned into text here, so changing it after Serve has no effect on what
        // the service says. Each body wraps its data beside "s": 200; only addresses with
        // /user/login get the account, others get the address of the service.
        service.send = [login = ToJson(account)](const HttpRequest& request) -> Request<HttpReply> {
            const bool isLogin = request.url.find("/user/login") != std::string::npos;
            return HttpReply{.outcome = HttpReply::Outcome::Answered,
                             .status = 200,
                             .body = "{\"s\": 200, \"data\": " +
                                     (isLogin ? login : R"({"api": "https://old.example/api"})") + "}"};
        };
    }
};

TEST_F(ImportTest, AGameComesHome) {
    // A card, a drone on a hunt and a summoned ship that the account doesn't have. All three must
    // be gone afterwards, which shows that the game is replaced and not mixed.
    Save().premiumCardData->purchasedCards.push_back({.cardId = "gold"});
    Save().treasureHuntV2Data->participatedDronesList.emplace_back();
    Save().mountData->GetMountDetail(MountType::Tamblet_09)->ForcedSummon();
    Serve(Account());
    // This is a routine that goes on with the frames, so nothing can be expected before Pass has
    // run some of them.
    world->routines.Start(ImportDataFromServer::LoginAndMerge());
    Pass(4);
    EXPECT_EQ(Player().level, 33);
    EXPECT_EQ(Player().name, "Mira");
    EXPECT_EQ(Save().storyModeData->currentMap, 15);
    EXPECT_EQ(Save().mountData->GetMountDetail(MountType::Tamblet_05)->level, 20);
    // Stops the test if the list is empty, as the next line reads its first entry.
    ASSERT_EQ(Save().petData->listPetDetail.size(), 1u);
    EXPECT_EQ(Save().petData->listPetDetail[0]->level, 7);
    EXPECT_EQ(Save().musicVolume, 0.25f) << "that belongs to the device";
    EXPECT_TRUE(Save().premiumCardData->purchasedCards.empty());
    EXPECT_TRUE(Save().treasureHuntV2Data->participatedDronesList.empty());
    EXPECT_FALSE(Save().mountData->GetMountDetail(MountType::Tamblet_09)->hasSummoned);
    EXPECT_TRUE(Save().inventoryData->equipments.empty());
}

TEST_F(ImportTest, HalfAGameChangesNothing) {
    // The whole save as text, so that a change in any part written to it would be noticed, not
    // only in the fields checked by name.
    const std::string before = Save().GenerateDataJsonString();
    WSLoginResponse account = Account();
    account.treasureHuntData = nullptr;  // among the last that are taken
    // Called directly first, to see that it throws before the save is touched. Through
    // LoginAndMerge the same account ends in a popup instead of an exception.
    EXPECT_THROW(ImportDataFromServer::GameOf(account), std::runtime_error);
    EXPECT_EQ(Save().GenerateDataJsonString(), before);
    Serve(account);
    world->routines.Start(ImportDataFromServer::LoginAndMerge());
    Pass(2);
    const Object& told = PopupManager::Instance().PopupsActive().back()->GetObject();
    EXPECT_EQ(Text(told, "message"), WSError{ErrorCode::serverError}.Message());
    // Still the level from the constructor, and the player is still in the main menu.
    EXPECT_EQ(Player().level, 12);
    EXPECT_EQ(Scenes::Current().Name(), SceneName::mainMenu);
}

}  // namespace
}  // namespace game
