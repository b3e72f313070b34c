/*
 * Plays lists of dialogue lines in a small world and reads what the boxes show after a given time.
 * Tests start a list through DialogueManager, run frames with Play and compare the typed text, the
 * visibility and the time scale. Taps and slides are only noted by the helpers; a hook in the
 * input moment of the next frame turns them into finger events.
 */
#include "game/shell/dialogues/DialogueManager.h"

#include <gtest/gtest.h>

#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/shell/PressBackKeyController.h"

namespace game {
namespace {

class DialogueTest : public testing::Test {
  protected:
    // Terms that nobody wrote are shown themselves.
    static Dialogue Line(std::string message, Dialogue::DialogPosition height = Dialogue::DialogPosition::Top,
                         bool alone = false) {
        return {.avatar = "pets/emberfox",
                .name = {"Jack"},
                .message = {std::move(message)},
                .dialogPosition = height,
                .isDestroyLastDialogue = alone};
    }
    void Play(double seconds) {
        // The millisecond taken off keeps a rounding error in the sum of frame times from costing
        // one frame more. Real time is used, so this also ends while the game's time stands still.
        for (double end = world.time.realNow + seconds - 0.001; world.time.realNow < end;) world.Frame(false);
    }
    void SetUp() override {
        world.Get<Input>();
        world.Join(Moment::Input, [this] {
            // Exchanging the flag clears it, so one request makes one tap. The finger goes down
            // and up within the same frame.
            if (std::exchange(taps, false))
                world.Get<Input>().Down(1, {100, 100}), world.Get<Input>().Up(1, {100, 100});
            // Moves the first finger that is down, so a test must put one down before it calls
            // Slide.
            if (const float way = std::exchange(slides, 0.0f); way > 0)
                world.Get<Input>().Move(1, world.Get<Input>().Fingers()[0].place + Vec2(way, 0));
        });
    }
    // The whole way is covered in the first frame; the rest of the 0.1 s lets the dialogue react.
    void Slide(float way) {
        slides = way;
        Play(0.1);
    }
    void Tap() {
        taps = true;
        world.Frame(false);
    }
    Object& Box(const char* name) { return *dialogues.GetObject().FindChild(name); }
    // Gives the letters typed so far, or nothing if the box is hidden. The count may exceed the
    // length of the text, as substr stops at its end.
    std::string Typed(const char* box = "top-left") {
        const Label& label = Box(box).FindDescendant("message")->Get<Label>();
        return Box(box).IsActive() ? label.Text().substr(0, label.lettersShown) : "";
    }

    LogCapture log;
    World world;
    bool taps = false;
    float slides = 0;
    // Declared after world, since members are initialised in order and the manager must be fetched
    // once this world exists.
    DialogueManager& dialogues = DialogueManager::Instance();
};

TEST_F(DialogueTest, ALineIsTypedAndEndsByItself) {
    DialogueManager::StartShowDialogueList({{Line("0123456789"), Line("end")}, {}});
    // A letter takes about 0.03 s, so ten are complete after some 0.3 s. The line still stands at
    // 2.1 s and has given way to the next at 2.8 s.
    Play(0.1);
    EXPECT_GE(Typed().size(), 2u);
    EXPECT_LE(Typed().size(), 5u);
    Play(0.5);
    EXPECT_EQ(Typed(), "0123456789");
    Play(1.5);
    EXPECT_EQ(Typed(), "0123456789");
    Play(0.7);
    EXPECT_EQ(Typed(), "end");
    Play(2);
    EXPECT_TRUE(dialogues.IsShowing()) << "the last line stays longer";
    Play(1);
    EXPECT_FALSE(dialogues.IsShowing());
    EXPECT_FALSE(Box("top-left").IsActive());
}

TEST_F(DialogueTest, ATapShowsTheWholeLineAndTheNextEndsIt) {
    DialogueManager::StartShowDialogueList({{Line(std::string(100, 'a')), Line("b")}, {}});
    // Only a few of the 100 letters are typed by now. The first tap completes the line without
    // leaving it, and the second moves on to the next.
    Play(0.15);
    Tap();
    Play(0.05);
    EXPECT_EQ(Typed(), std::string(100, 'a')) << "3 s without the tap";
    Tap();
    Play(0.1);
    EXPECT_EQ(Typed(), "b");
}

TEST_F(DialogueTest, TheRestCanBeSkippedAndWhatIsCutShortWasntTold) {
    const DialogueList list{{Line("a"), Line("b"), Line("c")}, {}};
    // The back key and the skip button must leave the same state behind, and skipping counts as
    // told to the end.
    const std::function<void()> ways[]{[&] { world.Get<PressBackKeyController>().Press(); },
                                       [&] { Box("skip").Get<Button>().tapped(); }};
    for (const auto& skip : ways) {
        DialogueManager::StartShowDialogueList(list);
        Play(1);
        EXPECT_TRUE(Box("skip").IsActive());
        skip();
        Play(0.1);
        EXPECT_FALSE(dialogues.IsShowing());
        EXPECT_FALSE(Box("skip").IsActive());
        EXPECT_TRUE(DialogueManager::IsToldToTheEnd());
    }
    DialogueManager::StartShowDialogueList(list);
    Play(1);
    // The skipped showings left the mark of being told set, so a new showing has to clear it and
    // hiding must not set it.
    DialogueManager::HideDialogueList();
    EXPECT_FALSE(DialogueManager::IsToldToTheEnd());
}

TEST_F(DialogueTest, TimeThatWasStoppedAlwaysGoesOn) {
    // A scale other than 1 shows that the earlier value is restored, not merely the usual one.
    world.time.scale = 2;
    DialogueManager::StartShowDialogueList({{Line("a")}, {}}, true);
    Play(20);
    EXPECT_EQ(Typed(), "a") << "only a tap ends it";
    EXPECT_EQ(world.time.scale, 0);
    Tap();
    // The scale is back in the very frame of the tap, with no further time played.
    EXPECT_EQ(world.time.scale, 2);
    DialogueManager::StartShowDialogueList({{Line("a")}, {}}, true);
    EXPECT_EQ(world.time.scale, 0);
    // Hiding from outside has to restore the scale too, or the game would stand still for good.
    DialogueManager::HideDialogueList();
    EXPECT_EQ(world.time.scale, 2);
    EXPECT_FALSE(Box("top-left").IsActive());
}

TEST_F(DialogueTest, WhoeverSteersGoesOnWithoutLiftingTheFinger) {
    // The finger is down before the dialogue opens, as it is for somebody steering, and it isn't
    // lifted in this test.
    world.Get<Input>().Down(1, {100, 100});
    Play(0.1);
    DialogueManager::StartShowDialogueList({{Line("a")}, {}}, true);
    Play(3);
    EXPECT_TRUE(dialogues.IsShowing()) << "a finger that rests";
    // Moving by 1 counts as trembling, while moving by 20 ends the line once it has been up for a
    // while.
    Slide(1);
    EXPECT_TRUE(dialogues.IsShowing()) << "one that trembles";
    Slide(20);
    EXPECT_FALSE(dialogues.IsShowing());
    EXPECT_EQ(world.time.scale, 1);

    DialogueManager::StartShowDialogueList({{Line("a")}, {}}, true);
    Play(0.5);
    // The same 20 have no effect after half a second, so a steering finger can't wipe away a line
    // that has just appeared.
    Slide(20);
    EXPECT_TRUE(dialogues.IsShowing()) << "nobody has read it yet";
}

TEST_F(DialogueTest, WhoSpokeAtTheOtherHeightListens) {
    using Height = Dialogue::DialogPosition;
    // The two heights have separate boxes, so the first line stays visible while the second is
    // spoken below. The third sets isDestroyLastDialogue, which clears the lower box.
    DialogueManager::StartShowDialogueList(
        {{Line("a"), Line("b", Height::Bottom), Line("c", Height::Top, true)}, {}});
    Play(2.3);
    EXPECT_EQ(Typed("top-left"), "a");
    EXPECT_EQ(Typed("bottom-left"), "b");
    Play(2.3);
    EXPECT_EQ(Typed("top-left"), "c");
    EXPECT_EQ(Typed("bottom-left"), "");
}

TEST_F(DialogueTest, APartOfAListCanBeShown) {
    const DialogueList list{{Line("a"), Line("b"), Line("c")}, {}};
    // A start of 5 is brought back to the last line, and an end of -1 or 9 means the end of the
    // list. An end before the start shows just the starting line. The times are those of one last
    // line, 3.2 s, and of two lines, 5.1 s.
    const struct {
        int from, to;
        const char* first;
        double seconds;
    } cases[] = {{5, -1, "c", 3.2}, {1, 0, "b", 3.2}, {1, 9, "b", 5.1}};
    for (const auto& c : cases) {
        DialogueManager::StartShowDialogueList(list, false, c.from, c.to);
        Play(0.2);
        EXPECT_EQ(Typed(), c.first);
        // Checks 0.2 s before the expected end and again 0.4 s after it.
        Play(c.seconds - 0.4);
        EXPECT_TRUE(dialogues.IsShowing());
        Play(0.6);
        EXPECT_FALSE(dialogues.IsShowing());
    }
    // An empty list must not open anything that would then wait for a line.
    DialogueManager::StartShowDialogueList({});
    EXPECT_FALSE(dialogues.IsShowing());
}

TEST_F(DialogueTest, ThePlayerIsCalledByNameAndABraceIsABrace) {
    dialogues.playerName = [] { return "Mimi"; };
    // The name Jack is replaced wherever it stands, also between tags and as the speaker, while
    // {0} is left as it is.
    DialogueManager::StartShowDialogueList({{Line("Jack, {0} <color=red>Jack!</color>")}, {}});
    Play(1);
    EXPECT_EQ(Typed(), "Mimi, {0} <color=red>Mimi!</color>");
    EXPECT_EQ(Box("top-left").FindDescendant("speaker")->Get<Label>().Text(), "Mimi");
    dialogues.playerName = [] { return std::string(); };
    // Without a name the word goes together with a comma beside it. The next letter is made a
    // capital if the name opened the sentence, also for đ, but not after "Up there,". The wide
    // commas of Chinese and Japanese count as well.
    for (const auto& [text, said] : {std::pair("Steady, Jack!", "Steady!"),
                                     {"Up there, Jack, it is dark.", "Up there, it is dark."},
                                     {"¡Jack, allá vamos!", "¡Allá vamos!"},
                                     {"Jack, đông quá!", "Đông quá!"},
                                     {"ほらね、Jack、あそこ", "ほらね、あそこ"},
                                     {"Jack，上面！", "上面！"}})
        EXPECT_EQ(dialogues.WithPlayerName(text), said) << "there is no name yet";
}

TEST_F(DialogueTest, IsOverOnceWhatItGivesWasSeen) {
    std::string given;
    // A static function with parameters keeps the rewards inside the routine itself. Captures of a
    // lambda would live in the lambda object and could be gone when the routine resumes.
    struct Give {
        static Routine Away(std::string* to, std::vector<DialogueReward> rewards) {
            for (const auto& [item, count] : rewards) *to += std::to_string(count);
            co_await Seconds(1);
        }
    };
    dialogues.giveRewards = [&](auto rewards) { return Give::Away(&given, std::move(rewards)); };
    DialogueManager::StartShowDialogueList({{Line("a")}, {{ItemID::gold, 5}, {ItemID::diamond, 7}}});
    Play(0.2);
    EXPECT_EQ(given, "");
    // The line is fully typed, so this tap ends it and the rewards are given in the same frame.
    // The dialogue then counts as showing until the routine's second is over.
    Tap();
    EXPECT_EQ(given, "57");
    Play(0.8);
    EXPECT_TRUE(dialogues.IsShowing());
    Play(0.4);
    EXPECT_FALSE(dialogues.IsShowing());
}

}  // namespace
}  // namespace game
