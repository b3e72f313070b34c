/*
 * Tests the lists of banned words and the censor that stars them out. Tidying brings a list into
 * the form that lookups rely on: trimmed, in lower case, sorted and without doubles. The lists for
 * names and for chat are checked for what they share and where they differ.
 */
#include "game/catalogue/words/WordFilterInfo.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "game/catalogue/words/WordCensor.h"

namespace game {
namespace {

TEST(WordFilterTest, ListsAreTidyHoweverTheyAreWritten) {
    // Blank entries vanish, and the two spellings of oaf become one. Lower case has to work beyond
    // ASCII too, as the É shows.
    WordFilterInfo words{.listWordBaned = {"Rascal ", "", "OAF", " \t", "oaf", "ÉCLAIR"},
                         .listWebBaned = {" WWW."}};
    words.Tidy();
    EXPECT_EQ(words.listWordBaned, (std::vector<std::string>{"oaf", "rascal", "éclair"}));
    EXPECT_EQ(words.listWebBaned, (std::vector<std::string>{"www."}));
}

TEST(WordFilterTest, NamesMayNotPretendToBeTheStaff) {
    const auto bans = [](const WordFilterInfo& filter, const char* word) {
        // A binary search finds words only in a sorted list, so this also depends on the lists
        // having been tidied.
        return std::ranges::binary_search(filter.listWordBaned, word);
    };
    EXPECT_TRUE(bans(WordFilterInfo::ForNames(), "admin"));
    EXPECT_FALSE(bans(WordFilterInfo::ForChat(), "admin"));
    EXPECT_TRUE(bans(WordFilterInfo::ForChat(), "idiot"));
    EXPECT_TRUE(bans(WordFilterInfo::ForNames(), "idiot"));
    EXPECT_EQ(WordFilterInfo::ForNames().listWebBaned, WordFilterInfo::ForChat().listWebBaned);
    EXPECT_FALSE(WordFilterInfo::ForChat().listWebBaned.empty());
}

TEST(WordFilterTest, OnlyWhatIsBannedIsStarred) {
    const WordFilterInfo words{.listWordBaned = {"bad word", "oaf", "word salad", "été"},
                               .listWebBaned = {"www."}};
    // Words match whole, so loafers stays, but a web part stars the entire word around it, as with
    // xwww.y. Overlapping entries are both starred: "bad word" and "word salad" together cover all
    // 14 characters. Stars count letters and not bytes, so ÉTÉ becomes three. Two spaces in a row
    // do not match an entry with one.
    const struct {
        const char *typed, *shown;
    } cases[] = {
        {"", ""},
        {"a fine day", "a fine day"},
        {"a BAD word here", "a ******** here"},
        {"bad  word", "bad  word"},
        {"bad word salad", "**************"},
        {"loafers and an Oaf", "loafers and an ***"},
        {"see xwww.y oaf", "see ****** ***"},
        {"ÉTÉ đẹp", "*** đẹp"},
    };
    for (const auto& [typed, shown] : cases) {
        const auto censored = WordCensor(words).CensorText(typed);
        EXPECT_EQ(censored.text, shown);
        EXPECT_EQ(censored.isClean, std::string_view(typed) == shown) << typed;
    }
}

}  // namespace
}  // namespace game
