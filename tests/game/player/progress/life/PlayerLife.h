#pragma once
// Somebody who plays for months. On each day that they come they take what is ready, fly, make ships and pets
// better, and buy what is worth its price: all by the rules and tables of the game. Only what a flight brings
// is told here, as `build/maps` and `build/trials` measured it.
//
//     PlayerLife life({.name = "comes daily", .luck = 1});
//     life.LiveThrough(90);
//     std::cout << life.diary;

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/Kinds.h"
#include "game/player/save/DataManager.h"

namespace game {

struct MapInfo;
struct PetDetail;
struct PostedRun;
using Pets = std::vector<std::shared_ptr<PetDetail>>;
enum class StoryDifficulty : int32_t;

struct Habits {
    const char* name = "";
    uint64_t luck = 1;
    int restsBetween = 0;  // days
    int flights = 7;       // in each of the two visits of a day, as long as there is stamina
    float skill = 0.94f;   // the share of maps that they win on easy with a ship that is made for it
    int videos = 4;        // that they watch in a visit
    enum class Pays { Nothing, Little, Much } pays = Pays::Nothing;
    bool savesForPets = false;  // diamonds go to banners
};

class PlayerLife {
  public:
    explicit PlayerLife(const Habits& who);  // begins with a new save

    void LiveThrough(int days);
    float Strength() const;  // of the team that flies

    std::string diary;                   // a line for each day
    int longestWait = 0;                 // in days of playing, for anything to become better
    int daysInVain = 0;                  // of playing, after three on which nothing had become better
    int mostGold = 0, mostDiamonds = 0;  // that were left in the evening
    int paid = 0;                        // in VIP points: five come with a euro

    // On which day something was new, as the diary calls it: "tower", "chapter 5"; 1000 for never.
    int DayOf(const std::string& news) const {
        const auto found = firstDays.find(news);
        return found == firstDays.end() ? 1000 : found->second;
    }

    // What came from where, and what went where; hearts are those of the ship that flies. Events have rows of
    // their own, and so has what money bought.
    struct Ledger {
        int gold = 0, diamonds = 0, hearts = 0;
        double worth = 0;  // of all that there is, in diamonds
    };
    std::map<std::string, Ledger> ledger;
    std::string Accounts() const;

    struct Week {
        double ofGame = 0, ofEvents = 0;  // what they brought, in diamonds
        std::vector<std::string> news;    // met for the first time: "pet Emberfox", "chapter 5"
        int map = 0;                      // of the story, at its end
    };
    std::vector<Week> weeks;

  private:
    void Live(int day);
    void Visit(bool isFirst);  // of the day

    // ---- what is ready
    void TakeWhatIsReady();
    void Take(const std::vector<WSRewardData>& rewards);
    void ClaimMissions();
    void TakeFromSeason();
    void ReadLetters();
    void TendEggs();
    void SendHunters();
    void OpenChapterChests();

    // ---- flights; false when there is no stamina left, or nothing of the kind to fly
    bool FlyStory();
    bool FlyDungeon();
    bool FlyTower();
    bool FlyEndless();
    bool Fly(PostedRun run, int stamina, int gold);
    float ChanceToWin(const MapInfo& map, StoryDifficulty difficulty) const;

    // ---- growing
    void Grow();
    void GrowShips();
    int GoldKeptForStar() const;
    void GrowPets();
    bool RaisePet(const std::shared_ptr<PetDetail>& pet);
    void GrowEquipment();
    static Pets FlyingPets();  // the first ship's are the first two
    int Steps() const;         // that somebody took who only looks at stars and skills

    // ---- the shop
    bool WatchesVideo();
    void TakeGifts();
    void BuyInDailyShop();
    void SpendDiamonds();
    void TakeOffers();
    void BuyForMoney();
    void Pay(const char* product);

    // ---- events
    void MeetEvents();
    void TradeInEvents();
    void BuyEventEggs();
    bool FlyScoreEvent();

    void HearFromLeague();
    void LookAround();  // for what is new
    void Meet(const std::string& kind, const std::string& name);
    void Note(const std::string& news) {
        Meet("", news);
        today += (today.empty() ? "" : ", ") + news;
    }
    void CountWeek();

    const Habits who;
    int day = 0, videosLeft = 0, lostInARow = 0, waited = 0;
    int flown = 0, won = 0;  // today
    std::string today;       // what was new
    std::map<std::string, int> firstDays;
};

}  // namespace game
