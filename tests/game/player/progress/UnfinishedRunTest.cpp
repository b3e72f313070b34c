// A flight that ended with the game: what was found on the way is paid at the next start.

#include "game/player/progress/runs/UnfinishedRun.h"

#include "game/catalogue/rewards/WSRewardData.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/events/EventsInGame.h"
#include "game/player/progress/runs/CollectionInfo.h"
#include "game/player/progress/runs/PostedRun.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

using UnfinishedRunTest = ProfileTest;

TEST_F(UnfinishedRunTest, ItsGoldIsPaidOnceAndToldAsGold) {
    Save().lettersEvent = std::make_shared<LettersEvent>();
    Save().lettersEvent->wordEvent = "MOON";
    CollectionInfo run;
    run.wordEventCollected = "ON";
    run.SetScore(5000);
    run.SetGold(120);
    UnfinishedRun::Keep(run, "cut short");
    const int gold = Player().gold;

    const std::vector<WSRewardData> brought = UnfinishedRun::Pay().TakeAnswer();
    ASSERT_FALSE(brought.empty());
    EXPECT_EQ(brought[0].item->infoId, ItemID::gold) << "it has a name and a picture";
    EXPECT_EQ(brought[0].item->quantity, 120);
    EXPECT_EQ(Player().gold, gold + 120);

    EXPECT_TRUE(UnfinishedRun::Pay().TakeAnswer().empty());
    EXPECT_EQ(Player().gold, gold + 120);
    // A letter counts at its first place in the word: of MOON, the O at 1 and not at 2, and the N
    // at 3. They are still single after the second Pay.
    EXPECT_EQ(Save().lettersEvent->myWordQuantity, (std::vector{0, 1, 0, 1}));
}

TEST_F(UnfinishedRunTest, ALateAnswerPaysTheRunThatWasAskedForAndNoOtherOne) {
    using Reply = WSReply<WSPostScoreResponse>;
    std::vector<Answer<Reply>> answers;
    // Keeps each request open until the test answers it, so that several can be under way at once.
    WebserviceHelper::Current().postScore = [&answers](const PostedRun&) {
        return Request(answers.emplace_back());
    };
    const auto keep = [](const char* id, int gold) {
        CollectionInfo run;
        run.SetScore(5000);
        run.SetGold(gold);
        UnfinishedRun::Keep(run, id);
    };
    const int gold = Player().gold;
    keep("first", 100);
    UnfinishedRun::Pay();
    keep("second", 30);  // the player didn't wait
    // An id that isn't kept must leave the waiting runs alone.
    UnfinishedRun::Forget("another");
    UnfinishedRun::Pay();  // nor was the first one answered
    // Both requests were for the first run, as it was unanswered when Pay came again. The second
    // answer finds it paid and adds nothing, nor does it pay the 30 of the run that waits behind
    // it.
    for (const auto& answer : answers) answer(Reply(WSPostScoreResponse()));
    EXPECT_EQ(Player().gold, gold + 100) << "once";
    UnfinishedRun::Pay();
    answers.back()(Reply(WSPostScoreResponse()));
    EXPECT_EQ(Player().gold, gold + 130);
    keep("third", 7);
    UnfinishedRun::Forget("third");  // it has come to its end
    UnfinishedRun::Pay();
    // Two requests for the first run, one for the second, and none for the third, which was
    // forgotten before Pay.
    EXPECT_EQ(answers.size(), 3u);
}

}  // namespace
}  // namespace game
