/*
 * Passes values through both ways of waiting for a request, a routine that awaits it and a handler
 * given to Then, and notes what each hears in one static string. The fixture's Heard runs a frame
 * and then takes that string, so a test can tell what arrived inside a call from what needed a
 * frame. Letting an Answer go unanswered, or throwing in a handler, reaches the listener behind it
 * as 0.
 */
#include "engine/base/Request.h"

#include <gtest/gtest.h>

#include "engine/scene/Component.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

class Asking : public Component {
    COMPONENT(Asking, Component)

  public:
    Routine Ask(Request<int> request) {
        // Written before the wait, so "asked " without a number shows a routine that has started
        // and is still suspended.
        heard += "asked ";
        heard += std::to_string(co_await request) + " ";
    }
    static inline std::string heard;
};
DESCRIBE(Asking) {}

class RequestTest : public testing::Test {
  protected:
    // The string is static and outlives the world of each test, so what an earlier test left in it
    // has to go.
    RequestTest() { Asking::heard.clear(); }
    std::string Heard() {
        world.Frame(false);
        return std::exchange(Asking::heard, {});
    }

    World world;
    Asking& asking = Object::Create("asking").Add<Asking>();
    std::function<void(int)> hears = [](int answer) { Asking::heard += std::to_string(answer) + " "; };
};

TEST_F(RequestTest, ARoutineHearsWhatIsKnownAtOnceAndWhatComesLate) {
    asking.StartRoutine(asking.Ask(7));
    EXPECT_EQ(Asking::heard, "asked 7 ") << "before the call returns";
    Heard();

    const Answer<int> answer;
    asking.StartRoutine(asking.Ask(answer));
    EXPECT_EQ(Heard(), "asked ");
    answer(8);
    answer(9);
    EXPECT_EQ(Asking::heard, "") << "not inside the call of who answers";
    EXPECT_EQ(Heard(), "8 ");
    EXPECT_EQ(Heard(), "");
}

TEST_F(RequestTest, AHandlerHearsOnceAndWithItsOwnerOnly) {
    Request<int>(7).Then(&asking, hears);
    const Answer<int> answer, late;
    Request<int>(answer).Then(&asking, hears);
    Request<int>(late).Then(&asking, hears);
    answer(8);
    answer(9);
    EXPECT_EQ(Heard(), "7 8 ");
    // The frame after Destroy lets the owner go before the late answer comes. The 10 then finds
    // nobody to hear it.
    asking.GetObject().Destroy();
    world.Frame(false);
    late(10);
    EXPECT_EQ(Heard(), "");
}

TEST_F(RequestTest, WhatNobodyAnswersHasFailed) {
    {
        const Answer<int> lost;
        asking.StartRoutine(asking.Ask(lost));
        Request<int>(lost).Then(&asking, hears);
    }
    // The block's end destroyed the Answer while two were waiting, so one 0 is the routine's and
    // the other the handler's.
    EXPECT_EQ(Heard(), "asked 0 0 ");

    LogCapture log;
    const auto fails = [](int) -> int { throw std::runtime_error("no reply"); };
    Request<int>(7).Then(&asking, fails).Then(&asking, hears);
    EXPECT_EQ(Heard(), "0 ") << "and so has what was asked on behalf of another";
    EXPECT_TRUE(log.Has("no reply"));
}

TEST_F(RequestTest, OneCanAskForAnother) {
    const Answer<std::unique_ptr<int>> copy;
    Request(copy)
        .Then(&asking, [](std::unique_ptr<int> found) { return found ? *found : -1; })
        .Then(&asking, hears);
    // The value can only be moved, so it must pass through the request without a copy. A null
    // pointer on the way would show as -1.
    copy(std::make_unique<int>(5));
    EXPECT_EQ(Heard(), "5 ");
}

}  // namespace
}  // namespace engine
