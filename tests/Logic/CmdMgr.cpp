#include "Classes/Logic/Game/CmdMgr.h"

namespace {

std::string s_heard;

struct Listener {
    void A() { s_heard += "A"; }
    void RaisesTwo() {
        s_heard += "a";
        NC::Notify(2);
        NC::Notify(3);
    }
    void RaisesFour() {
        s_heard += "b";
        NC::Notify(4);
    }
    void Three() { s_heard += "c"; }
    void Four() { s_heard += "d"; }
    void Once() {
        s_heard += "o";
        NC::RemoveListener(5, this);
        NC::AddListener(5, this, &Listener::A);
    }
    void Takes(i32 number, const std::string& text) { s_heard += std::to_string(number) + text; }
};

}  // namespace

TEST(CmdMgr, EventsRaisedDuringADeliveryFollowInOrder) {
    Listener listener;
    NC::AddListener(1, &listener, &Listener::RaisesTwo);
    NC::AddListener(1, &listener, &Listener::A);
    NC::AddListener(2, &listener, &Listener::RaisesFour);
    NC::AddListener(3, &listener, &Listener::Three);
    NC::AddListener(4, &listener, &Listener::Four);
    NC::Notify(1);
    EXPECT_EQ(s_heard, "aAbdc");
}

TEST(CmdMgr, ListenersComeAndGoWhileCalled) {
    Listener listener;
    NC::AddListener(5, &listener, &Listener::Once);
    NC::Notify(5);
    EXPECT_EQ(s_heard, "o");
    NC::Notify(5);
    EXPECT_EQ(s_heard, "oA");
}

TEST(CmdMgr, OneRemovalTakesOneOfTheOwnersListeners) {
    Listener listener, other;
    for (Listener* owner : {&listener, &other, &listener}) NC::AddListener(6, owner, &Listener::A);
    NC::RemoveListener(6, &listener);
    NC::Notify(6);
    EXPECT_EQ(s_heard, "AA");
    NC::RemoveListener(6, nullptr);
    NC::Notify(6);
    EXPECT_EQ(s_heard, "AA");
}

TEST(CmdMgr, ArgumentsMustBeOfTheRaisedType) {
    Listener listener;
    NC::AddListener(7, &listener, &Listener::Takes);
    NC::Notify(7, 5, std::string("x"), 9.0);
    EXPECT_EQ(s_heard, "5x");
    EXPECT_THROW(NC::Notify(7, 5u, std::string("x")), std::bad_any_cast);
}

TEST(CmdMgr, TooFewArgumentsAreAnError) {
    Listener listener;
    NC::AddListener(7, &listener, &Listener::Takes);
    EXPECT_THROW(NC::Notify(7, 5), std::out_of_range);
}
