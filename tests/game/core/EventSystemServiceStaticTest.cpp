/*
 * Checks EventSystemServiceStatic: who is told of an event, in which order, and what happens when
 * listeners are added or removed during a dispatch. Listeners write their object's name into a
 * shared string, which the tests compare with the expected sequence. An event can go to all its
 * listeners, as Dispatched() sends it after emptying the string, or to a single one.
 */
#include "game/core/EventSystemServiceStatic.h"

#include <gtest/gtest.h>

#include "engine/scene/Component.h"

namespace game {
namespace {

std::string heard;

class BusListener : public Component {
    COMPONENT(BusListener, Component)

  public:
    Ref<BusListener> silenced, invited;
    void Hear() {
        heard += GetObject().name;
        // Runs in the middle of a dispatch, so the list changes under the loop that called this
        // method. Both pointers may be null, and then nothing changes.
        if (silenced)
            EventSystemServiceStatic::RemoveListener(silenced.Get(), GameEvent::OnEquipDrone,
                                                     &BusListener::Hear);
        if (invited)
            EventSystemServiceStatic::AddListener(invited.Get(), GameEvent::OnEquipDrone, &BusListener::Hear);
        // An invitation is good for one round; a second one would be reported as a duplicate.
        invited = nullptr;
    }
    void HearMore() { heard += "+"; }
};
DESCRIBE(BusListener) {}

class EventSystemServiceStaticTest : public testing::Test {
  protected:
    EventSystemServiceStaticTest() {
        heard.clear();
        // Added from a to c, which makes c the newest and the first to hear.
        for (BusListener* listener : {&a, &b, &c})
            EventSystemServiceStatic::AddListener(listener, GameEvent::OnEquipDrone, &BusListener::Hear);
    }
    std::string Dispatched() {
        heard.clear();
        EventSystemServiceStatic::DispatchAll(GameEvent::OnEquipDrone);
        return heard;
    }

    // Has to stand above the listeners: their objects are created while the members are being
    // made, and need the world by then.
    World world;
    BusListener &a = Object::Create("a").Add<BusListener>(), &b = Object::Create("b").Add<BusListener>(),
                &c = Object::Create("c").Add<BusListener>();
};

TEST_F(EventSystemServiceStaticTest, TheNewestListenerHearsFirst) {
    EXPECT_EQ(Dispatched(), "cba");
    EventSystemServiceStatic::DispatchAll(GameEvent::OnPlayerLevelUp);  // nobody listens
    EXPECT_EQ(heard, "cba");
    // Tells b alone. The string was not emptied since the last round, so its name lands behind
    // "cba".
    EventSystemServiceStatic::Dispatch(b, GameEvent::OnEquipDrone);
    EXPECT_EQ(heard, "cbab");
}

TEST_F(EventSystemServiceStaticTest, AListenerHearsOnceHoweverOftenItIsAdded) {
    LogCapture log;
    EventSystemServiceStatic::AddListener(&b, GameEvent::OnEquipDrone, &BusListener::Hear);
    EXPECT_TRUE(log.Has("Duplicate Add found event name OnEquipDrone"));
    // The pair of object and method is what may not repeat, so b can listen with both methods and
    // lose one of them.
    EventSystemServiceStatic::AddListener(&b, GameEvent::OnEquipDrone, &BusListener::HearMore);
    EXPECT_EQ(Dispatched(), "+cba");
    EventSystemServiceStatic::RemoveListener(&b, GameEvent::OnEquipDrone, &BusListener::Hear);
    EXPECT_EQ(Dispatched(), "+ca");
}

TEST_F(EventSystemServiceStaticTest, AnEventCanLoseAllItsListeners) {
    // The second event has no listeners here, which is allowed. An emptied event takes new ones as
    // before.
    EventSystemServiceStatic::RemoveAll({GameEvent::OnEquipDrone, GameEvent::OnPlayerLevelUp});
    EXPECT_EQ(Dispatched(), "");
    EventSystemServiceStatic::AddListener(&a, GameEvent::OnEquipDrone, &BusListener::Hear);
    EXPECT_EQ(Dispatched(), "a");
}

TEST_F(EventSystemServiceStaticTest, ListenersMayComeAndGoWhileTheyAreTold) {
    c.silenced = &a;  // older, so it would still be told
    b.invited = &Object::Create("e").Add<BusListener>();
    // c hears first and silences a in time; e joins too late for this round and leads the next.
    EXPECT_EQ(Dispatched(), "cb");
    EXPECT_EQ(Dispatched(), "ecb");
    c.silenced = &c;
    EXPECT_EQ(Dispatched(), "ecb");
    b.GetObject().Destroy();
    world.Frame(false);
    // Neither b, whose object was destroyed, nor c, which took itself off the list during the last
    // round, is left.
    EXPECT_EQ(Dispatched(), "e");
}

}  // namespace
}  // namespace game
