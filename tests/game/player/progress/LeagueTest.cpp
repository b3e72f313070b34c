/*
 * Checks how a league board is put together from the service's answer, the made-up players and the
 * player's own best score, and when a league ends and another begins. A test sets reply, isOnline,
 * the clock or the best score and then calls Load(), which builds the board in the save. Ids()
 * turns that board into one line of text and checks its ranks, its order and that nobody is there
 * twice. What one Load() leaves in the save is where the next one starts, so the order of the
 * steps within a test matters.
 */
#include <algorithm>
#include <map>
#include <set>

#include "engine/base/Json.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/LeagueReplies.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/progress/league/LeagueBoard.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

class LeagueTest : public ProfileTest {
  protected:
    using Reply = WSLeagueLeaderboardV2Response;

    // Both this and Best() return references into the save, so a test can assign through them as
    // well as read.
    LeaderboardDataV2& League() { return *Save().leaderboardDataV2; }
    int& Best() { return Save().bestScoreInWeek2; }

    void Load() {
        // The lambda reads reply and isOnline when it is called, so a test may change them between
        // two loads without setting it again. Without a service the answer is an empty WSReply.
        WebserviceHelper::Current().loadLeagueLeaderboardV2 = [this](int score) {
            askedWith = score;
            return isOnline ? WSReply<Reply>(reply) : WSReply<Reply>();
        };
        bool isBuilt = false;
        // The callback writes to a local variable, so it has to run before Load() returns; the
        // check below shows that it did.
        CheckAndLoadLeaderboard().Then(nullptr, [&](bool built) { isBuilt = built; });
        EXPECT_TRUE(isBuilt);
    }
    // The score goes beside the team and not into its JSON, so the board has to take it from
    // there.
    void Tell(const std::string& id, int score) {
        WSLeaderBoardItem player;
        player.playerId = id;
        reply.leaderboards.push_back({score, ToJson(player)});
    }
    // "NPC1002 NPC1001 me", and checks what holds for every board.
    std::string Ids() {
        std::string ids;
        // The rank is raised before it is compared, so the first must have 1 and none may be left
        // out. Equal scores are allowed, as they may follow each other in either order.
        int rank = 0, last = std::numeric_limits<int>::max();
        std::set<std::string> seen;
        for (const auto& player : League().leaderboards) {
            ids += (ids.empty() ? "" : " ") + (player->IsMe() ? "me" : player->playerId);
            EXPECT_EQ(player->rank, ++rank);
            EXPECT_LE(player->score, last);
            EXPECT_TRUE(seen.insert(player->playerId).second) << player->playerId << " is there twice";
            last = player->score;
        }
        return ids;
    }
    // Made-up players with 100, 200 ... points.
    void MakeNpcs(int count) {
        // This has to come first: a league that exists already is left alone, so the later load
        // does not replace the players made here. They are stored from the best down, as
        // GenerateNPC() does it.
        League().InitValueOfflineIfNeeded();
        League().npcs.clear();
        for (int i = count; i > 0; --i) {
            League().npcs.push_back(std::make_shared<WSLeaderBoardItem>());
            League().npcs.back()->playerId = std::to_string(i);
            League().npcs.back()->score = 100 * i;
        }
    }

    bool isOnline = false;
    Reply reply;
    int askedWith = -1;
};

TEST_F(LeagueTest, MadeUpPlayersLookReal) {
    League().GenerateNPC();
    const auto& npcs = League().npcs;
    ASSERT_EQ(npcs.size(), 50u);
    EXPECT_EQ(npcs.front()->playerId + npcs.back()->playerId, "NPC1050NPC1001");
    EXPECT_TRUE(std::ranges::is_sorted(npcs, std::greater(), &WSLeaderBoardItem::score));
    // The list runs from NPC1050 down to NPC1001, so the number is turned into an index: 1003 is
    // at 1050 - 1003 = 47.
    const auto isWithin = [&](int number, int from, int below) {
        const int score = npcs[static_cast<size_t>(1050 - number)]->score;
        EXPECT_TRUE(score >= from && score < below) << number << ": " << score;
    };
    isWithin(1001, 50, 100);
    isWithin(1003, 200, 400);
    isWithin(1012, 1200, 2400);
    isWithin(1018, 2500, 5000);
    isWithin(1040, 23500, 47000);
    std::set<std::string> names;
    for (const auto& npc : npcs) {
        const IMountInfo* ship = DOListShip::GetMountInfo(static_cast<MountType>(npc->tambletType));
        ASSERT_TRUE(ship && ship->canEnable);
        EXPECT_LE(ship->basicLevelEvolution, npc->tambletLevelEvolution);
        EXPECT_TRUE(npc->tambletLevel > 0 && npc->leftPetLevel > 0 && npc->rightPetLevel > 0);
        EXPECT_LT(npc->leftPetType, static_cast<int>(PetType::PetFoodExp)) << "nobody flies with food";
        EXPECT_EQ(npc->weaponType, -1);
        EXPECT_FALSE(npc->NameShown().starts_with("NPC"));
        names.insert(npc->NameShown());
    }
    EXPECT_EQ(names.size(), 50u);
}

// A league that begins on a Monday lasts the whole week, from the 15th to the 22nd, while one that
// begins on Sunday the 21st is over the next day.
TEST_F(LeagueTest, TheDevicesOwnLeagueEndsOnTheNextMonday) {
    const struct {
        DateTime now, end;
    } days[] = {{{2026, 6, 15, 16}, {2026, 6, 22, 12}},   // a Monday, at noon of the game's clock
                {{2026, 6, 21, 16}, {2026, 6, 22, 12}}};  // a Sunday
    for (const auto& [now, end] : days) {
        Clock::Set(now);
        // An empty league is needed here, or the second day would keep the end date of the first.
        League() = {};
        League().InitValueOfflineIfNeeded();
        EXPECT_EQ(League().leagueEndDate, end);
    }
    League().npcs.clear();
    League().InitValueOfflineIfNeeded();
    EXPECT_TRUE(League().npcs.empty()) << "there is one already";
}

// With a score of 0 everybody is above, so the sixteen lowest are shown and the player makes
// seventeen.
TEST_F(LeagueTest, ANewPlayerSeesTheNextSixteen) {
    Load();
    const std::string ids = Ids();
    EXPECT_TRUE(ids.starts_with("NPC1016 NPC1015") && ids.ends_with("NPC1001 me")) << ids;
    EXPECT_EQ(League().leaderboards.size(), 17u);
    Load();
    EXPECT_EQ(Ids(), ids) << "and they are still there the next time";
}

TEST_F(LeagueTest, SomeAreAboveAndSomeBelow) {
    MakeNpcs(30);
    // Sixteen places are to be filled. Ten players are below 1050, so three from above leave three
    // places, and these go to the next ones above: 11 to 16 in all.
    Best() = 1050;
    Load();
    EXPECT_EQ(Ids(), "16 15 14 13 12 11 me 10 9 8 7 6 5 4 3 2 1")
        << "three above, all below, and more from above for the places that are left";
    // Twenty are below 2050, more than there is room for. The three above keep their places and
    // the thirteen nearest from below, 20 down to 8, get the rest.
    Best() = 2050;
    Load();
    EXPECT_EQ(Ids(), "23 22 21 me 20 19 18 17 16 15 14 13 12 11 10 9 8");
    Best() = 50;  // everybody is better
    Load();
    EXPECT_TRUE(Ids().ends_with("3 2 1 me"));
}

TEST_F(LeagueTest, TheBestPlayersHaveRivalsAsWell) {
    // The scores climb to 3,000,000. There the best rival must stay below 12,000,000, and the one
    // right behind the player must have more than 1,000,000.
    for (const int best : {90'000, 300'000, 900'000, 3'000'000}) {
        Best() = best;
        Load();
        // Called for the checks within it; the text is not needed.
        Ids();
        const auto& board = League().leaderboards;
        const auto me = std::ranges::find_if(board, [](const auto& one) { return one->IsMe(); });
        EXPECT_GE(me - board.begin(), 3) << best;
        EXPECT_LT(board.front()->score, best * 4.0);
        EXPECT_GT((*(me + 1))->score, best / 3) << "and somebody is close behind";
        for (const auto& player : board) EXPECT_FALSE(player->NameShown().starts_with("NPC"));
    }
}

TEST_F(LeagueTest, PlayersWhomTheServiceTellsOfComeFirst) {
    MakeNpcs(30);
    isOnline = true;
    reply = {.leagueId = "summer"};
    reply.timeLeft = 3600;
    reply.hasNewVersion = true;
    Best() = 1050;
    Tell("Ada", 900);
    // This id is also that of a made-up player with 500 points. The one from the service wins, so
    // "5" stands at the top with 5000 and is missing between 6 and 4.
    Tell("5", 5000);
    // The service knows a better score of the player than the 1050 in the save, and the higher one
    // is taken.
    Tell(Player().UserId(), 1250);
    Load();
    EXPECT_EQ(askedWith, 1050);
    EXPECT_EQ(Best(), 1250) << "from another device";
    // Ada and the made-up 9 both have 900 points, and Ada is placed first.
    EXPECT_EQ(Ids(), "5 14 13 me 12 11 10 Ada 9 8 7 6 4 3 2 1");
    EXPECT_EQ(League().currentLeagueId, "summer");
    EXPECT_EQ(League().leagueEndDate, DateTimeHelper::GetTimeNow() + TimeSpan::Seconds(3600));
    EXPECT_TRUE(League().hasNewVersion);
    EXPECT_FALSE(League().hasReward) << "the week went on";

    Best() = 1300;  // that the service does not know yet
    // The time left in a cached answer has aged, so this one second must not replace the end date
    // that is already known.
    reply.isLoadedFromCache = true;
    reply.timeLeft = 1;
    Load();
    EXPECT_EQ(Best(), 1300);
    EXPECT_GT(League().leagueEndDate, DateTimeHelper::GetTimeNow() + TimeSpan::Seconds(1));

    reply.leaderboards.clear();
    // Nineteen of the twenty are above 1300 and P1 is below. P1 and the fifteen nearest above, P2
    // to P16, fill the sixteen places, so no made-up player is needed.
    for (int i = 1; i <= 20; ++i) Tell("P" + std::to_string(i), 1000 * i);
    Load();
    EXPECT_EQ(Ids(), "P16 P15 P14 P13 P12 P11 P10 P9 P8 P7 P6 P5 P4 P3 P2 me P1") << "the best are left out";
}

TEST_F(LeagueTest, OnlyWhatIsNewIsWorthASave) {
    // Saving first clears what was due, so that afterwards only the changes of this one load
    // count.
    const auto isWorthOne = [this] {
        DataManager::SaveNow();
        Load();
        return DataManager::IsSaveDue();
    };
    EXPECT_TRUE(isWorthOne()) << "there was no board";
    EXPECT_FALSE(isWorthOne());
    isOnline = true;
    reply.leagueId = "summer";
    reply.timeLeft = 3600;
    Tell("Ada", 900);
    EXPECT_TRUE(isWorthOne());
    // The end date is worked out from the time left, so a slower answer moves it by a moment. Two
    // seconds are no reason to save; the hour that follows is.
    reply.timeLeft = 3598;  // its way took longer
    EXPECT_FALSE(isWorthOne());
    reply.timeLeft = 7200;
    EXPECT_TRUE(isWorthOne());
    // She has as many points as Ada, so it is the new name alone that makes the difference.
    Tell("Bea", 900);
    EXPECT_TRUE(isWorthOne());
    Tell(Player().UserId(), 1250);
    EXPECT_TRUE(isWorthOne()) << "a better flight, from another device";
    EXPECT_FALSE(isWorthOne());
}

TEST_F(LeagueTest, WhatTheServiceGetsWrongIsLeftOut) {
    const LogCapture log;
    isOnline = true;
    reply.leagueId = "summer";
    // Nothing, broken JSON, JSON that is no object, an id of the wrong type and a team without an
    // id: each is skipped without spoiling the rest of the answer.
    for (const std::string& team : {"", "{", "[]", "null", R"({"playerId": 7})", R"({"score": 7})"})
        reply.leaderboards.push_back({900, team});
    // More than a million open brackets. A reader that goes one call deeper for each of them would
    // run out of stack.
    reply.leaderboards.push_back({900, std::string(1 << 20, '[')});
    WSLeaderBoardItem ada;
    ada.playerId = "Ada";
    ada.name = "A\nd\ta" + std::string(5000, 'a');
    ada.avatar = "https://" + std::string(5000, 'a');
    ada.listIAP.emplace_back();
    reply.leaderboards.push_back({50'000'000, ToJson(ada)});
    // Ada is told of a second time, now without a long name. The name checked below shows that the
    // first entry is the one that stays.
    Tell("Ada", 900);
    Load();
    const WSLeaderBoardItem& read = *League().leaderboards[0];
    // Line breaks and tabs become spaces, and the name is cut to 30 characters: the 5 of "A d a"
    // and 25 more.
    EXPECT_EQ(read.name, "A d a" + std::string(25, 'a')) << "one line, as long as there is room";
    EXPECT_TRUE(read.avatar.empty() && read.listIAP.empty());
    EXPECT_TRUE(Ids().starts_with("Ada NPC1")) << Ids();
    // Ada takes one of the sixteen places, so the board is no longer than usual.
    EXPECT_EQ(League().leaderboards.size(), 17u);
}

TEST_F(LeagueTest, ALeagueEndsWhenTheServiceBeginsAnother) {
    isOnline = true;
    reply.leagueId = "spring";
    // Puts the same state in place before each load, so that the calls do not depend on each
    // other, and tells whether the load ended a league.
    const auto isNew = [&] {
        League().hasReward = false;
        League().currentLeagueRank = LeagueV2::Knights;
        Best() = 700;
        Save().cachedBestTeam = std::make_shared<WSLeaderBoardItem>();
        Load();
        EXPECT_EQ(Save().cachedBestTeam == nullptr, League().hasReward)
            << "its score is none of the next one";
        // Without a reward the score has to be untouched. If it is not, this returns true and the
        // caller's EXPECT_FALSE fails.
        if (!League().hasReward) return Best() != 700;
        EXPECT_EQ(League().scoreOfLastLeague, 700);
        EXPECT_EQ(Best(), 0);
        EXPECT_EQ(League().currentLeagueRank, LeagueV2::Noob);
        return true;
    };
    // The device has a league of its own before the service is heard for the first time. Its first
    // id is taken on without ending anything; a different id later does end the league.
    League().InitValueOfflineIfNeeded();
    EXPECT_FALSE(isNew()) << "it takes over that of the device";
    EXPECT_FALSE(isNew());
    reply.leagueId = "summer";
    EXPECT_TRUE(isNew());

    isOnline = false;
    // Eight days are longer than a week, so a league of the device would have ended by now. This
    // one came from the service and stays.
    Clock::Set(Clock::Utc() + TimeSpan::Days(8));
    EXPECT_FALSE(isNew()) << "the service says when its own one ends";
}

TEST_F(LeagueTest, WithoutAServiceEachWeekHasALeagueOfItsOwn) {
    Load();
    const DateTime first = League().leagueEndDate;
    // Moves the clock by some days, which may be negative, and tells whether the load ended a
    // league. However far it moved, the end date must then lie ahead, by a week at most.
    const auto after = [&](double days) {
        Clock::Set(Clock::Utc() + TimeSpan::Days(days));
        Best() = 700;
        League().hasReward = false;
        Load();
        EXPECT_EQ(Best(), League().hasReward ? 0 : 700);
        EXPECT_GT(League().leagueEndDate, DateTimeHelper::GetTimeNow());
        EXPECT_LE(League().leagueEndDate, DateTimeHelper::GetTimeNow() + TimeSpan::Days(7));
        return League().hasReward;
    };
    EXPECT_TRUE(after(8));
    EXPECT_EQ(League().scoreOfLastLeague, 700);
    EXPECT_GT(League().leagueEndDate, first);
    EXPECT_FALSE(after(0.1));
    EXPECT_TRUE(after(30)) << "one end, however many weeks nobody was there";
    // Now the end date lies more than a week ahead. It is brought closer without a reward, so
    // turning the clock back earns nothing.
    EXPECT_FALSE(after(-30)) << "the clock was put back, and the week stays one";
    EXPECT_TRUE(after(8));
}

TEST_F(LeagueTest, OpponentsGetBetterThroughTheWeek) {
    Best() = 3000;
    std::map<std::string, int> first, last;
    // The seventh load comes six days after the first, so a whole week has not yet passed.
    for (int day = 0; day < 7; ++day) {
        Load();
        Ids();
        for (const auto& player : League().leaderboards) {
            if (player->IsMe()) continue;
            // An id not seen before starts at 0 in the map and passes. Players may join the board
            // later, so each is compared with the last day it was seen.
            EXPECT_GE(player->score, last[player->playerId]) << player->playerId << " on day " << day;
            last[player->playerId] = player->score;
            // emplace() leaves an existing entry alone, so this stays the score of the first day.
            first.emplace(player->playerId, player->score);
        }
        Clock::Set(Clock::Utc() + TimeSpan::Days(1));
    }
    int better = 0;
    for (const auto& [id, score] : first) {
        better += last[id] > score;
        // A score may grow by two fifths, with one point for rounding: 1000 may become 1401 at
        // most.
        EXPECT_LE(last[id], score + score * 2 / 5 + 1) << id;
    }
    EXPECT_GT(better, 10);
}

TEST_F(LeagueTest, OthersSeeTheTeamThatFlies) {
    const auto pet = Save().petData->AddNewPet(PetType::Pet_00, 3);
    // Only the right side gets a pet, so the left one has to be reported as -1.
    Save().petData->rightPetDetails[0] = pet->id;
    const auto me = GenerateLeaderboardItemOfCurrentUser();
    EXPECT_TRUE(me->IsMe());
    EXPECT_EQ(me->tambletType, static_cast<int>(Save().mountData->CurrentMountDetail()->mountType));
    EXPECT_EQ(me->rightPetType, static_cast<int>(PetType::Pet_00));
    EXPECT_EQ(me->rightPetLevelEvolution, 3);
    EXPECT_EQ(me->leftPetType, -1);
    EXPECT_EQ(me->weaponType, -1);
}

}  // namespace
}  // namespace game
