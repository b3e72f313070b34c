// The story book: what can be read at which level, and how far its pages turn.

#include "engine/ui/PageView.h"
#include "game/catalogue/progress/LevelUpInfo.h"
#include "game/player/net/replies/WSHomeScreenResponse.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/frame/Place.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// Opens the story book at a chosen player level and checks how many pictures, which text and which
// pages that level gives. Reading sets the level first, opens the main menu if there is none yet
// and then goes to the book. The other helpers look into the uppermost menu screen, so they work
// only while the book is open.
class StoryBookTest : public MenuTest {
  protected:
    void Read(int level) {
        Player().level = level;
        if (!MainMenuScreenController::Instance()) Open();
        Menu().StartRoutine(Go("StoryBook"));
        Pass(3);
    }
    static Object& Book() { return MenuScreen::Uppermost()->GetObject(); }
    static PageView& Pages() { return *Book().FindBelow<PageView>(); }
    // Objects are named from 1, while the page view counts from 0: its page 1 is the object "page
    // 2".
    static Object& Page(int page) { return *Book().FindDescendant("page " + std::to_string(page)); }
    static std::string Story(int page) { return Text(Page(page), "txt content"); }
    static int Pictures(int page) {
        int count = 0;
        // Each page has four pieces, and a piece that is switched on adds 1. Pages other than the
        // open one can be counted too.
        for (int i = 1; i <= 4; ++i)
            count += Page(page).FindDescendant("piece " + std::to_string(i))->IsSwitchedOn();
        return count;
    }
};

TEST_F(StoryBookTest, EachLevelBringsAPicture) {
    EXPECT_FALSE(Place::IsOpen("StoryBook", WSHomeScreenResponse())) << "a new player has none";
    Read(7);
    // Level 7 gives six pictures: four fill the first page and two begin the second, so the book
    // opens at index 1.
    EXPECT_EQ(Pages().Page(), 1);
    EXPECT_EQ(Pictures(1), 4);
    EXPECT_EQ(Pictures(2), 2);
    EXPECT_EQ(Pictures(3), 0);
    EXPECT_EQ(Story(1), Texts::Of("StoryBook/Page1"));
    // A page that isn't complete shows a hint in place of its story.
    EXPECT_EQ(Story(2), Texts::Of("UI/StoryBook Collect All"));
    EXPECT_EQ(Text(Book(), "page-index"), "Page 2/10");
    EXPECT_EQ(static_cast<size_t>(Pages().PageCount()), LevelUpInfo::Instance().storyPages.size());
}

TEST_F(StoryBookTest, PagesTurnAsFarAsTheStoryIsKnown) {
    Read(7);
    Tap(*Book().FindDescendant("after"));
    EXPECT_EQ(Pages().Page(), 1) << "the third page has no picture yet";
    Tap(*Book().FindDescendant("before"));
    EXPECT_EQ(Pages().Page(), 0);
    EXPECT_FALSE(Book().FindDescendant("before")->IsActive());
    // The book is left first, so that the next reading opens it afresh and picks its page by the
    // new level.
    MenuScreen::Uppermost()->GoBack();
    Pass(1);

    Read(60);
    // Index 9 is the last of ten pages, so there is nothing to turn to and the button goes away.
    EXPECT_EQ(Pages().Page(), 9);
    EXPECT_EQ(Story(10), Texts::Of("StoryBook/Page10"));
    EXPECT_FALSE(Book().FindDescendant("after")->IsActive());
}

}  // namespace
}  // namespace game
