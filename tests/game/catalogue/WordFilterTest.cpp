#include "game/catalogue/words/WordFilterInfo.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace game {
namespace {

TEST(WordFilterTest, ListsAreTidyHoweverTheyAreWritten) {
    WordFilterInfo words{.listWordBaned = {"Rascal ", "", "OAF", " \t", "oaf", "ÉCLAIR"},
                         .listWebBaned = {" WWW."}};
    words.Tidy();
    EXPECT_EQ(words.listWordBaned, (std::vector<std::string>{"oaf", "rascal", "éclair"}));
    EXPECT_EQ(words.listWebBaned, (std::vector<std::string>{"www."}));
}

TEST(WordFilterTest, NamesMayNotPretendToBeTheStaff) {
    const auto bans = [](const WordFilterInfo& filter, const char* word) {
        return std::ranges::binary_search(filter.listWordBaned, word);
    };
    EXPECT_TRUE(bans(WordFilterInfo::ForNames(), "admin"));
    EXPECT_FALSE(bans(WordFilterInfo::ForChat(), "admin"));
    EXPECT_TRUE(bans(WordFilterInfo::ForChat(), "idiot"));
    EXPECT_TRUE(bans(WordFilterInfo::ForNames(), "idiot"));
    EXPECT_EQ(WordFilterInfo::ForNames().listWebBaned, WordFilterInfo::ForChat().listWebBaned);
    EXPECT_FALSE(WordFilterInfo::ForChat().listWebBaned.empty());
}

}  // namespace
}  // namespace game
