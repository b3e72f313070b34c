#include "engine/base/Md5.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Md5Test, GivesTheDigestsOfItsStandard) {
    EXPECT_EQ(Md5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(Md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(Md5("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789"),
              "d174ab98d277d9f5a5611c2c9f419d9f")
        << "more than a block";
}

}  // namespace
}  // namespace engine
