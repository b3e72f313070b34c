// Announcements run over the screen as often as they ask for, and never again while the program runs.

#include "engine/scene/Template.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "game/player/net/WebserviceHelper.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// Checks how announcements repeat, show colours and links, and resume after being switched off.
// The constructor puts its own answer in place of the web service, and that answer reads the
// announced text anew at each request, so a test must set it before it calls Show. Each Show
// builds a further screen, yet what has been told so far carries over from one to the next.
class AnnouncementTest : public MenuTest {
  protected:
    AnnouncementTest() {
        auto& service = WebserviceHelper::Current();
        service.serviceBaseURL = "https://service.example/api";
        service.send = [this](const HttpRequest&) -> Request<HttpReply> {
            return HttpReply{.outcome = HttpReply::Outcome::Answered,
                             .status = 200,
                             .body = "{\"s\": 200, \"data\": {\"announcement\": [" + announced + "]}}"};
        };
    }
    const Object& Show() {
        Object& screen = Object::Create("screen", &world->Scene());
        screen.Add<Box>();
        screen.Add<Canvas>();
        Object& shown = Template::Load("ui/menu/chat/announcements")->Create(&screen);
        Pass(0.5);
        return shown;
    }
    static size_t Count(const Object& shown) { return shown.FindDescendant("strip")->ChildCount(); }
    static bool IsSeen(const Object& shown) { return shown.FindDescendant("view")->IsActive(); }

    std::string announced;
};

TEST_F(AnnouncementTest, EachComesAsOftenAsItAsks) {
    announced = R"({"_id": "a", "message": "Two times", "repeat": 2}, {"_id": "b", "message": "Always"})";
    const Object& shown = Show();
    EXPECT_EQ(Count(shown), 2u);
    Pass(12);  // the first pass takes 11 s
    EXPECT_EQ(Count(shown), 2u);
    // With the half second in Show, 24.5 s have gone by: more than two passes of 11 s, so the
    // message that asked for two is done.
    Pass(12);
    EXPECT_EQ(Count(shown), 1u);
    EXPECT_TRUE(IsSeen(shown));
    EXPECT_EQ(Count(Show()), 1u) << "the other was told often enough";
    announced = R"({"_id": "a", "message": "Two times", "repeat": 2})";
    EXPECT_FALSE(IsSeen(Show()));
}

TEST_F(AnnouncementTest, HasColoursAndLinks) {
    announced = R"({"_id": "d", "message": "[url=https://a.example]Come[/url] <color=red>along</color>"})";
    const TextLayout& words = Show().FindDescendant("strip")->FindBelow<Label>()->Layout();
    // Ten letters, the space among them: the tags are not counted.
    EXPECT_EQ(words.letters.size(), std::string_view("Come along").size());
    EXPECT_EQ(words.links.size(), 1u);
    EXPECT_EQ(words.colors.size(), 2u);
}

TEST_F(AnnouncementTest, GoesOnWhereItWasSwitchedOff) {
    announced = R"({"_id": "c", "message": "Once", "repeat": 1})";
    auto& shown = const_cast<Object&>(Show());
    Pass(4);
    const float at = shown.FindDescendant("strip")->Get<Box>().Offset().x;
    shown.SetActive(false);
    Pass(20);
    shown.SetActive(true);
    EXPECT_NEAR(shown.FindDescendant("strip")->Get<Box>().Offset().x, at, 5);
    EXPECT_TRUE(IsSeen(shown));
    // Only time spent switched on counts: 4.5 s before the break and these 8 s see the single pass
    // through, while the 20 s between add nothing.
    Pass(8);
    EXPECT_FALSE(IsSeen(shown));
}

}  // namespace
}  // namespace game
