/*
 * Checks the order in which EventBus tells its listeners, and that the list may change while they
 * are being told. Each listener adds its object's name to one shared string, so a dispatch can be
 * read as a word: "cba" means that c heard first. The fixture adds a, b and c in that order, and
 * Dispatched() empties the string before it sends the event.
 */
#include "game/core/EventBus.h"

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
        // This stays set, so later rounds remove a listener that is already gone, which must do no
        // harm.
        if (silenced) EventBus::RemoveListener(silenced.Get(), GameEvent::OnEquipDrone, &BusListener::Hear);
        if (invited) EventBus::AddListener(invited.Get(), GameEvent::OnEquipDrone, &BusListener::Hear);
        // Forgotten after one use, or the next round would add the same listener twice.
        invited = nullptr;
    }
    void HearMore() { heard += "+"; }
};
DESCRIBE(BusListener) {}

class EventBusTest : public testing::Test {
  protected:
    EventBusTest() {
        heard.clear();
        for (BusListener* listener : {&a, &b, &c})
            EventBus::AddListener(listener, GameEvent::OnEquipDrone, &BusListener::Hear);
    }
    std::string Dispatched() {
        heard.clear();
        EventBus::DispatchAll(GameEvent::OnEquipDrone);
        return heard;
    }

    // Members are made in the order they stand here, so the world exists before the objects are
    // created.
    World world;
    BusListener &a = Object::Create("a").Add<BusListener>(), &b = Object::Create("b").Add<BusListener>(),
                &c = Object::Create("c").Add<BusListener>();
};

TEST_F(EventBusTest, TheNewestListenerHearsFirst) {
    EXPECT_EQ(Dispatched(), "cba");
    EventBus::DispatchAll(GameEvent::OnPlayerLevelUp);  // nobody listens
    EXPECT_EQ(heard, "cba");
}

TEST_F(EventBusTest, AListenerHearsOnceHoweverOftenItIsAdded) {
    LogCapture log;
    EventBus::AddListener(&b, GameEvent::OnEquipDrone, &BusListener::Hear);
    EXPECT_TRUE(log.Has("Duplicate Add found event name OnEquipDrone"));
    // Another method of the same object counts as a listener of its own, and taking one away
    // leaves the other.
    EventBus::AddListener(&b, GameEvent::OnEquipDrone, &BusListener::HearMore);
    EXPECT_EQ(Dispatched(), "+cba");
    EventBus::RemoveListener(&b, GameEvent::OnEquipDrone, &BusListener::Hear);
    EXPECT_EQ(Dispatched(), "+ca");
}

TEST_F(EventBusTest, ListenersMayComeAndGoWhileTheyAreTold) {
    c.silenced = &a;  // older, so it would still be told
    b.invited = &Object::Create("e").Add<BusListener>();
    // a is silenced before its turn comes, and e, added in mid-round, has to wait for the next
    // one.
    EXPECT_EQ(Dispatched(), "cb");
    EXPECT_EQ(Dispatched(), "ecb");
    c.silenced = &c;
    EXPECT_EQ(Dispatched(), "ecb");
    b.GetObject().Destroy();
    world.Frame(false);
    // c removed itself while it was being told, and b went with its object.
    EXPECT_EQ(Dispatched(), "e");
}

}  // namespace
}  // namespace game
