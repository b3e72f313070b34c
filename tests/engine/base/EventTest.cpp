#include "engine/base/Event.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

struct Listener : Referable {
    std::string heard;
    void Hear(std::string word) { heard += word; }
    void Shout(std::string word) { heard += word + "!"; }
    void GoBackToPool() { EndLife(); }
};

class EventTest : public testing::Test {
  protected:
    std::string told;
    Event<> event;

    auto Say(std::string word) {
        return [this, word] { told += word; };
    }
    std::string Raise() {
        told.clear();
        event();
        return told;
    }
};

TEST_F(EventTest, ChangesWhileItIsRaisedCountFromTheNextHandlerOn) {
    Listener first, removed;
    event.Add(&first, [&] {
        told += "a";
        event.Remove(&removed);
        event.Add(&first, Say("d"));
    });
    event.Add(&removed, Say("b"));
    event.Add(Say("c"));
    EXPECT_EQ(Raise(), "ac");
    EXPECT_EQ(Raise(), "acd");
    event.Remove(&first);
    EXPECT_EQ(Raise(), "c");
}

TEST_F(EventTest, CanBeRaisedFromWithinAndHandlersMayRemoveThemselves) {
    Listener once;
    event.Add(&once, [&] {
        told += "(";
        event.Remove(&once);  // its own function is still running
        event();
        told += ")";
    });
    event.Add(Say("b"));
    EXPECT_EQ(Raise(), "(b)b");
    EXPECT_EQ(Raise(), "b");
}

TEST_F(EventTest, SubscriptionsEndWithTheirOwner) {
    Listener pooled;
    auto gone = std::make_unique<Listener>();
    event.Add(gone.get(), Say("a"));
    event.Add(&pooled, Say("b"));
    EXPECT_EQ(Raise(), "ab");
    gone.reset();
    EXPECT_EQ(Raise(), "b");
    pooled.GoBackToPool();
    EXPECT_TRUE(event.Empty());
    event.Add(&pooled, Say("c"));  // taken out again
    EXPECT_EQ(Raise(), "c");
}

TEST_F(EventTest, TellsAnOwnersMethodsApart) {
    Listener listener;
    Event<std::string> spoken;
    spoken.Add(&listener, &Listener::Hear);
    spoken.Add(&listener, &Listener::Shout);
    spoken("a");
    spoken.NewestFirst("b");
    spoken.Remove(&listener, &Listener::Hear);
    EXPECT_FALSE(spoken.Has(&listener, &Listener::Hear));
    EXPECT_TRUE(spoken.Has(&listener, &Listener::Shout));
    spoken("c");
    EXPECT_EQ(listener.heard, "aa!b!bc!");
}

TEST_F(EventTest, AHandlerThatThrowsDoesNotStopTheOthers) {
    event.Add([] { throw std::runtime_error("no such pet"); });
    event.Add(Say("b"));
    LogCapture log;
    EXPECT_EQ(Raise(), "b");
    EXPECT_TRUE(log.Has("no such pet"));
}

TEST_F(EventTest, CanBeDestroyedByItsOwnHandler) {
    auto closed = std::make_unique<Event<>>();
    closed->Add([&, word = std::string("a word too long to be kept in place")] {
        closed.reset();
        told += word;
    });
    closed->Add(Say("b"));
    (*closed)();
    EXPECT_EQ(told, "a word too long to be kept in place");
}

TEST_F(EventTest, ACopiedRecordStartsWithoutListeners) {
    event.Add(Say("a"));
    Event<> copy = event;
    copy();
    EXPECT_EQ(told, "");
    const Event<> moved = std::move(event);
    EXPECT_FALSE(moved.Empty());
}

}  // namespace
}  // namespace engine
