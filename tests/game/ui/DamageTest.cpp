// A save, remote values and an account as a broken disk, another version or somebody with bad intentions
// leave them: whatever is in them, the player finds a menu that works. Each round breaks other things:
// --gtest_filter='DamageTest*' --gtest_repeat=1000 goes on where the last one stopped, and
// --gtest_random_seed=7 begins elsewhere.

#include "engine/base/Json.h"
#include "engine/base/Random.h"
#include "game/app/developer/RegularPlayer.h"
#include "game/catalogue/remote/AdsConfig.h"
#include "game/catalogue/remote/BattleConfig.h"
#include "game/catalogue/remote/OfferConfig.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/RunConfig.h"
#include "game/catalogue/remote/ShopConfig.h"
#include "game/catalogue/remote/VideoConfig.h"
#include "game/player/account/ImportDataFromServer.h"
#include "game/player/net/replies/AccountReplies.h"
#include "game/player/net/replies/WSGameInfo.h"
#include "game/player/net/replies/WSMountData.h"
#include "game/player/net/replies/WSPetData.h"
#include "game/player/net/replies/WSStoryModeData.h"
#include "game/player/progress/events/WrittenEvents.h"
#include "game/player/progress/hunt/TreasureHuntData.h"
#include "game/player/progress/missions/AchievementData.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/progress/shop/wheel/LuckyWheelData.h"
#include "game/player/save/inventory/ConsumableItemData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/frame/Place.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// Breaks JSON and makes up numbers from a seeded generator, so the same seed and the same calls
// give the same damage.
class Damage {
  public:
    explicit Damage(uint64_t seed) : chance(seed) {}

    // Walks down from the root through random children and stops early at one in twelve steps, so
    // mostly the leaves are hit. The root is never hurt, and a walk that stops there is not made
    // up for, so fewer than the given times may take effect. The result is written from a tree and
    // stays well-formed.
    std::string To(const std::string& json, int times) {
        JsonValue tree = JsonValue::Parse(json);
        for (int i = 0; i < times; ++i) {
            JsonValue* at = &tree;
            while (!at->items.empty() && chance.Below(12) != 0)
                at = &at->items[chance.Below(static_cast<uint32_t>(at->items.size()))];
            if (at != &tree) Hurt(*at);
        }
        return ToJson(tree);
    }
    std::string Number() {
        // Holds both ends of the 32-bit range and one number beyond it, as text because remote
        // values are set as text.
        constexpr const char* numbers[] = {"0",  "-1", "1",   "2147483647", "-2147483648",
                                           "77", "5",  "999", "1000000000", "3000000000"};
        return numbers[chance.Below(std::size(numbers))];
    }

  private:
    // Of its own kind: a save with words in place of a date is refused as a whole.
    void Hurt(JsonValue& value) {
        using Kind = JsonValue::Kind;
        switch (value.kind) {
            case Kind::Bool:
                value.truth = !value.truth;
                break;
            case Kind::Int:
            case Kind::Float:
                value.number = std::stod(Number());
                // Keeps the whole number within 32 bits while the other keeps its size: for
                // 3000000000 the number stays as it is and whole becomes 2147483647.
                value.whole = static_cast<int64_t>(std::clamp(value.number, -2147483648.0, 2147483647.0));
                break;
            case Kind::Text:
                // A colon marks what is left alone: times, and also JSON that is kept inside a
                // text.
                if (value.text.find(':') != value.text.npos) break;
                // Half of the texts become a number, a quarter become empty and a quarter very
                // long.
                value.text = chance.Below(2) ? Number() : chance.Below(2) ? "" : std::string(500, 'w');
                break;
            case Kind::List:
            case Kind::Object:
                if (value.items.empty()) break;
                // A list grows or shrinks with equal chance, an object can only lose a member.
                // What is added is a copy of one of the list's own items two times in three,
                // otherwise a default value.
                if (const uint32_t i = chance.Below(static_cast<uint32_t>(value.items.size()));
                    value.kind == Kind::List && chance.Below(2)) {
                    value.items.push_back(chance.Below(3) ? JsonValue(value.items[i]) : JsonValue());
                } else {
                    value.items.erase(value.items.begin() + i);
                    // Keys and items share their indices, so both lose the same one; otherwise
                    // each later key would name its neighbour's value. Lists have no keys.
                    if (!value.keys.empty()) value.keys.erase(value.keys.begin() + i);
                }
                break;
            case Kind::Null:
                break;
        }
    }

    Random chance;
};

class DamageTest : public MenuTest {
  protected:
    // Static, so it goes on counting over tests and repeats within one run; every fixture gets a
    // new round.
    static inline uint64_t repeat = 0;
    // Seed 7 makes the first fixture round 700001. It must be declared before the two generators,
    // which are started from it.
    const uint64_t round = ++repeat + 100'000 * static_cast<uint64_t>(GTEST_FLAG_GET(random_seed));
    Damage damage{round};
    Random chance{round};

    // Puts the round into the test report, from which the seed and the position in the run can be
    // worked out again.
    DamageTest() { RecordProperty("round", static_cast<int>(round)); }

    template <class Area>
    void DamageValuesOf() {
        // Replaces about one field in four with a number, whatever kind of value the field
        // expects.
        TypeOf<Area>().fields().ForEach([this](const Field& field, size_t) {
            if (chance.Below(4) == 0) RemoteConfig::Current().Set(field.key, damage.Number());
        });
    }
    void DamageRemoteValues() {
        // Each event is damaged zero to three times, so some of them stay whole among the broken
        // ones.
        for (const auto& [key, value] : WrittenEvents(Clock::Local(), 7))
            RemoteConfig::Current().Set(key, damage.To(value, static_cast<int>(chance.Below(4))));
        DamageValuesOf<AdsConfig>();
        DamageValuesOf<BattleConfig>();
        DamageValuesOf<OfferConfig>();
        DamageValuesOf<RunConfig>();
        DamageValuesOf<ShopConfig>();
        DamageValuesOf<VideoConfig>();
    }
    // False where nobody could read it, which the player is told.
    static bool Play(const std::function<std::unique_ptr<DataManager>()>& read) {
        std::unique_ptr<DataManager> game;
        try {
            game = read();
        } catch (const std::exception&) {
            return false;
        }
        DataManager::Install(std::move(game));
        return true;
    }
    void VisitAll() {
        Open(2.5);
        for (const std::string& name : Place::Names()) {
            SCOPED_TRACE(name);
            // Asked for anew in each turn, since the visit before may have left the menu.
            auto* const menu = MainMenuScreenController::Instance();
            if (!menu) return;  // something led on, such as a lesson
            menu->GoTo(name);
            Pass(0.4);
            // Popups and screens are cleared so that the next place is entered from the bare menu
            // and not from underneath whatever this one opened.
            PopupManager::Instance().UnActiveAllPopups();
            MenuScreen::CloseAll();
            Pass(0.1);
        }
        // What the visits made of the damaged game must itself be a save that can be read.
        EXPECT_NO_THROW(DataManager::Load(Save().GenerateDataJsonString()));
    }
};

TEST_F(DamageTest, ASaveLeadsToTheMenu) {
    MakeRegularPlayer();
    // Taken before the remote values are broken, so the damage to the save starts from a sound
    // one.
    const std::string save = Save().GenerateDataJsonString();
    DamageRemoteValues();
    if (Play([&] {
            auto game = DataManager::Load(damage.To(save, 40));
            game->ValidateDataAfterLoading();
            // Set after validation, because a damaged stage could lead into the tutorial and away
            // from the menu.
            game->stepByStepTutorialStageV2 = StepByStepTutorialStageV2::None;
            return game;
        }))
        VisitAll();
}

TEST_F(DamageTest, AnAccountLeadsToTheMenu) {
    MakeRegularPlayer();
    WSLoginResponse account;
    account.mountData = std::make_shared<WSMountData>();
    for (const auto& ship : Save().mountData->listMountDetail)
        account.mountData->listMountDetail.push_back(
            {.level = ship->level, .levelEvolution = 2, .mountType = ship->mountType, .hasSummoned = true});
    account.petData = std::make_shared<WSPetData>();
    // Pets travel as JSON inside a text, which the damage to the whole reply passes over because
    // of its colons, so they are damaged here on their own.
    account.petData->listPetDetailStr = damage.To(
        R"([{"id": "4", "petType": 9, "level": 7, "levelEvolution": 2}, {"id": "5", "petType": 3, "level": 1}])",
        2);
    account.playerData = std::make_shared<PlayerData>(Player());
    account.missionData = std::make_shared<MissionData>();
    account.achievementData = std::make_shared<AchievementData>();
    account.shopData = std::make_shared<ShopData>();
    account.inventoryData = std::make_shared<InventoryData>(*Save().inventoryData);
    account.treasureHuntData = std::make_shared<TreasureHuntData>();
    account.storyModeData = std::make_shared<WSStoryModeData>();
    account.storyModeData->currentMap = 15;
    const std::string reply = damage.To(ToJson(account), 12);
    // The reply is parsed inside the function handed to Play, so one that cannot be parsed counts
    // as refused, just like one that cannot be imported.
    if (Play([&] { return ImportDataFromServer::GameOf(FromJson<WSLoginResponse>(reply)); })) VisitAll();
}

}  // namespace
}  // namespace game
