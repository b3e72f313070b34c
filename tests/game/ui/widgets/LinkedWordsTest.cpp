/*
 * Follows links in a text from their tags to the tap that opens them. The first test sends raw
 * words through MarkLinks and MarkedText, then compares the letters that are left and the number
 * of links. The second puts addresses straight into the tapped event of an object with LinkedWords
 * and reads what the platform opened last.
 */
#include "game/ui/widgets/LinkedWords.h"

#include <gtest/gtest.h>

#include "engine/base/Strings.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/ui/Interface.h"
#include "platform/Links.h"

namespace game {
namespace {

std::string Shown(std::string_view words) {
    std::u32string letters;
    for (const auto& letter : MarkedText(MarkLinks(words), true).letters) letters += letter.code;
    return ToUtf8(letters);
}

TEST(LinkedWordsTest, ShowOnlyWhatWasSaid) {
    // An address that is no web page loses its tags but makes no link, and so does one with angle
    // brackets in it. A tag that is never closed stays in the text as it was typed.
    const struct {
        std::string_view words, shown;
        size_t links;
    } cases[] = {
        {"hello", "hello", 0},
        {"see [url=https://a.b/c]this[/url] & [url=http://d]that[/url].", "see this & that.", 2},
        {"[link_player=3]Mimi[/link_player] gave [link_item=9]an egg[/link_item]", "Mimi gave an egg", 0},
        {"[url=market://details?id=x]free gems[/url]", "free gems", 0},
        {"[url=https://a.b]open", "[url=https://a.b]open", 0},
        {"[url=https://a.b", "[url=https://a.b", 0},
        {"[url=https://a><link=tel:1]x[/url]", "x", 0},
        {"<color=yellow>New:</color> [url=https://a.b]eggs[/url]", "New: eggs", 1},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(Shown(c.words), c.shown);
        EXPECT_EQ(MarkedText(MarkLinks(c.words), true).links.size(), c.links) << c.words;
    }
}

TEST(LinkedWordsTest, ATapOpensWebPagesAndNothingElse) {
    World world;
    Object& object = Object::Create("row");
    object.Add<LinkedWords>();
    world.Frame(false);
    Event<const std::string&>& tapped = object.Get<LinkTaps>().tapped;
    // The address to be refused goes first, while lastOpened is still empty. After a page had been
    // opened, the check would need another value to compare with.
    tapped("file:///data/save");
    EXPECT_EQ(platform::Links::Current().lastOpened, "");
    tapped("https://example.com");
    EXPECT_EQ(platform::Links::Current().lastOpened, "https://example.com");
}

}  // namespace
}  // namespace game
